import { createHash } from 'node:crypto';
import { basename } from 'node:path';
import type { Plugin, Rollup } from 'vite';
import { compila } from './compila';

type Trozo = Rollup.OutputChunk;

const esDelArranque = (id: string) => /\/src\/arranque\/(index|lista)\.ts$/.test(id);

/** The chunks that every start needs: the entry, what the start imports by itself, and all they share. */
function trozosDelArranque(contexto: Rollup.PluginContext, trozos: Map<string, Trozo>): Set<Trozo> {
  const pedidos = new Set([...contexto.getModuleIds()].filter(esDelArranque));
  for (const id of [...pedidos]) {
    for (const cargado of contexto.getModuleInfo(id)?.dynamicallyImportedIds ?? []) pedidos.add(cargado);
  }
  const elegidos = new Set<Trozo>();
  const toma = (trozo: Trozo | undefined) => {
    if (!trozo || elegidos.has(trozo)) return;
    elegidos.add(trozo);
    for (const importado of trozo.imports) toma(trozos.get(importado));
  };
  for (const trozo of trozos.values()) if (trozo.moduleIds.some((id) => pedidos.has(id))) toma(trozo);
  return elegidos;
}

/**
 * Most that the start script may weigh, in bytes: everybody waits for it, on a school's network too. What shows itself
 * at the start belongs there; the rest comes when it is asked for. Raise it on purpose, or not at all.
 */
const TOPE = 1_600_000;

/** What weighs most among the modules of the start, in words. */
function loQuePesa(trozos: Iterable<Trozo>): string {
  const pesos = new Map<string, number>();
  for (const trozo of trozos) {
    for (const [id, { renderedLength }] of Object.entries(trozo.modules)) {
      const carpeta = /(?:src|node_modules)\/((?:@[^/]+\/)?[^/]+(?:\/[^/]+)?)/.exec(id)?.[1] ?? id;
      pesos.set(carpeta, (pesos.get(carpeta) ?? 0) + renderedLength);
    }
  }
  const mayores = [...pesos].sort((a, b) => b[1] - a[1]).slice(0, 40);
  return mayores.map(([carpeta, peso]) => `${String(Math.round(peso / 1000)).padStart(6)} kB  ${carpeta}`).join('\n');
}

/**
 * Puts the loader and every chunk of the start into one classic script, which the page loads in place of
 * the entry module. Each optional module still stands or fails by itself; chunks asked for later stay apart.
 */
export function empaqueta(): Plugin {
  return {
    name: 'torv-empaqueta',
    apply: 'build',
    enforce: 'post',
    async generateBundle(_, paquete) {
      const trozos = new Map(
        Object.values(paquete)
          .filter((salida) => salida.type === 'chunk')
          .map((trozo) => [trozo.fileName, trozo]),
      );
      const entrada = [...trozos.values()].find((trozo) => trozo.isEntry);
      const html = paquete['index.html'];
      if (!entrada || html?.type !== 'asset') throw new Error('the build has no page or no entry');

      const piezas: string[] = [];
      const delArranque = trozosDelArranque(this, trozos);
      for (const trozo of delArranque) {
        // The parentheses tell the browser to compile the function at once instead of reading it twice.
        piezas.push(`${JSON.stringify(basename(trozo.fileName))}:(function(System){${trozo.code}\n})`);
        delete paquete[trozo.fileName];
      }
      const cargador = await compila('src/arranque/cargador.ts');
      const source = `${cargador}System.piezas={${piezas.join(',\n')}};System.import("./${entrada.fileName}");\n`;
      if (source.length > TOPE) {
        const pasa = `The start script weighs ${Math.round(source.length / 1000)} kB, more than the ${TOPE / 1000} allowed.`;
        throw new Error(`${pasa} Before minifying:\n${loQuePesa(delArranque)}`);
      }
      const huella = createHash('sha256').update(source).digest('hex').slice(0, 8);
      const fileName = `assets/programa-${huella}.js`;
      this.emitFile({ type: 'asset', fileName, source });

      html.source = String(html.source)
        .replace(/<script type="module"[^>]*><\/script>/, `<script defer src="./${fileName}"></script>`)
        // From disk nothing may be asked for across origins.
        .replaceAll(' crossorigin', '');
    },
  };
}
