// The laboratories' cards, written while the program is built: their descriptions come with their code.
import { join, resolve } from 'node:path';
import { type Plugin, runnerImport } from 'vite';

const carpeta = resolve(import.meta.dirname, '../src/labs/catalogo').replaceAll('\\', '/');
/** These files are run here, and give way to what they export. */
const LISTAS = ['tarjetas', 'breves', 'letreros'].map((nombre) => `${carpeta}/${nombre}.ts`);

/** A description may import code that brings its style sheet, which means nothing here. */
const SIN_ESTILOS: Plugin = {
  name: 'torv-sin-estilos',
  enforce: 'pre',
  resolveId: (id) => (/\.css\b/.test(id) ? '\0sin-estilos' : null),
  load: (id) => (id === '\0sin-estilos' ? "export default ''" : null),
};

export function catalogoLabs(): Plugin {
  return {
    name: 'torv-catalogo-labs',
    apply: 'build',
    async load(id) {
      if (!LISTAS.includes(id)) return null;
      const { module } = await runnerImport<Record<string, unknown>>(id, {
        configFile: false,
        root: join(import.meta.dirname, '..'),
        logLevel: 'error',
        plugins: [SIN_ESTILOS],
      });
      return Object.entries(module)
        .map(([nombre, valor]) => `export const ${nombre} = ${JSON.stringify(valor)};`)
        .join('\n');
    },
  };
}
