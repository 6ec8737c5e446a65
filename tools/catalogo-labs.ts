// The laboratories' cards, written while the program is built: their descriptions come with their code.
import { join, resolve } from 'node:path';
import { type Plugin, runnerImport } from 'vite';
import type { TARJETAS } from '../src/labs/catalogo/tarjetas';

const archivo = resolve(import.meta.dirname, '../src/labs/catalogo/tarjetas.ts').replaceAll('\\', '/');

export function catalogoLabs(): Plugin {
  return {
    name: 'torv-catalogo-labs',
    apply: 'build',
    async load(id) {
      if (id !== archivo) return null;
      const { module } = await runnerImport<{ TARJETAS: typeof TARJETAS }>(archivo, {
        configFile: false,
        root: join(import.meta.dirname, '..'),
        logLevel: 'error',
      });
      return `export const TARJETAS = ${JSON.stringify(module.TARJETAS)};`;
    },
  };
}
