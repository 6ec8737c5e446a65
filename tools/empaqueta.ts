import type { Plugin } from 'vite';

export function empaqueta(): Plugin {
  return { name: 'torv-empaqueta' };
}
