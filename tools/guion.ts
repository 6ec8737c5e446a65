import type { Plugin } from 'vite';
import { compila } from './compila';

const MARCA = '?guion';

/** `import texto from './x?guion'`: a source and all that it imports as the text of one classic script. */
export function guion(): Plugin {
  return {
    name: 'torv-guion',
    enforce: 'pre',
    async load(id) {
      if (!id.endsWith(MARCA)) return null;
      const fichero = id.slice(0, -MARCA.length);
      this.addWatchFile(fichero);
      return `export default ${JSON.stringify(await compila(fichero))};`;
    },
  };
}
