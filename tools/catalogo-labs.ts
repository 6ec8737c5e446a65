// The laboratories' cards, written while the program is built: their descriptions come with their code.
import { join, resolve } from 'node:path';
import { createRunnableDevEnvironment, type Plugin, resolveConfig } from 'vite';
import { ESModulesEvaluator, ModuleRunner } from 'vite/module-runner';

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

/** Runs sources here. Vite's own runner gives up after a minute, which a busy machine may need. */
async function abreCorredor() {
  const opciones = { configFile: false, root: join(import.meta.dirname, '..'), logLevel: 'error' } as const;
  const ajustes = await resolveConfig({ ...opciones, plugins: [SIN_ESTILOS] }, 'serve');
  const entorno = createRunnableDevEnvironment('ssr', ajustes, { hot: false });
  await entorno.init();
  const invoke = async ({ data: { name, data } }: { data: { name: string; data: unknown[] } }) => {
    const pedido = data as Parameters<typeof entorno.fetchModule>;
    return { result: name === 'fetchModule' ? await entorno.fetchModule(...pedido) : [] };
  };
  const transport = { invoke: invoke as never };
  const corredor = new ModuleRunner({ transport, hmr: false }, new ESModulesEvaluator());
  return {
    corre: (fuente: string): Promise<Record<string, unknown>> => corredor.import(fuente),
    cierra: () => Promise.all([corredor.close(), entorno.close()]),
  };
}

export function catalogoLabs(): Plugin {
  let corredor: ReturnType<typeof abreCorredor> | undefined;
  return {
    name: 'torv-catalogo-labs',
    apply: 'build',
    async load(id) {
      if (!LISTAS.includes(id)) return null;
      corredor ??= abreCorredor();
      return Object.entries(await (await corredor).corre(id))
        .map(([nombre, valor]) => `export const ${nombre} = ${JSON.stringify(valor)};`)
        .join('\n');
    },
    async buildEnd() {
      await (await corredor)?.cierra();
      corredor = undefined;
    },
  };
}
