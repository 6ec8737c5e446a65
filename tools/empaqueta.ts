import { createHash } from 'node:crypto';
import { basename } from 'node:path';
import type { Plugin, Rollup } from 'vite';
import { compila } from './compila';

type Trozo = Rollup.OutputChunk;
type Trozos = ReadonlyMap<string, Trozo>;

/**
 * Most that a file of every start may weigh, in bytes: everybody waits for it, on a school's network too. What shows
 * itself at the start belongs in `lista.ts`, what may come a moment later in `luego.ts`, and the rest comes when it is
 * asked for. Raise one on purpose, or not at all.
 */
const TOPES = { programa: 1_085_000, luego: 630_000, estilo: 250_000 };

const ARRANQUE = /\/src\/arranque\/(index|lista)\.ts$/;
const LUEGO = /\/src\/arranque\/luego\.ts$/;

/** The typesetter changes more rarely than the program: a file of its own stays with the browser when that is renewed. */
const APARTE = 'katex';

/** What the program cannot start without is one chunk: parted by who else uses it, it would be a hundred that name each other. */
const NECESARIOS = /\/src\/arranque\/necesarios\.ts$/;

/** Some modules and all that they import by themselves. */
function conSusImportes(raices: RegExp, { getModuleIds, getModuleInfo }: Rollup.ManualChunkMeta): Set<string> {
  const todos = new Set([...getModuleIds()].filter((id) => raices.test(id)));
  for (const id of todos) for (const importado of getModuleInfo(id)?.importedIds ?? []) todos.add(importado);
  return todos;
}

/** The chunks that some modules bring when they load: what they import by themselves, and all that shares. */
function trozosDe(contexto: Rollup.PluginContext, trozos: Trozos, raices: RegExp, sin: ReadonlySet<Trozo>): Set<Trozo> {
  const pedidos = new Set([...contexto.getModuleIds()].filter((id) => raices.test(id)));
  for (const id of [...pedidos]) {
    for (const cargado of contexto.getModuleInfo(id)?.dynamicallyImportedIds ?? []) {
      if (!LUEGO.test(cargado)) pedidos.add(cargado);
    }
  }
  const elegidos = new Set<Trozo>();
  const toma = (trozo: Trozo | undefined) => {
    if (!trozo || elegidos.has(trozo) || sin.has(trozo)) return;
    elegidos.add(trozo);
    for (const importado of trozo.imports) toma(trozos.get(importado));
  };
  for (const trozo of trozos.values()) if (trozo.moduleIds.some((id) => pedidos.has(id))) toma(trozo);
  return elegidos;
}

/** What weighs most among the modules of some chunks, in words. */
function loQuePesa(trozos: Iterable<Trozo>): string {
  const pesos = new Map<string, number>();
  for (const trozo of trozos) {
    for (const [id, { renderedLength }] of Object.entries(trozo.modules)) {
      const carpeta = /(?:src|node_modules)\/((?:@[^/]+\/)?[^/]+(?:\/[^/]+){0,2})/.exec(id)?.[1] ?? id;
      pesos.set(carpeta, (pesos.get(carpeta) ?? 0) + renderedLength);
    }
  }
  const mayores = [...pesos].sort((a, b) => b[1] - a[1]).slice(0, 40);
  return mayores.map(([carpeta, peso]) => `${String(Math.round(peso / 1000)).padStart(6)} kB  ${carpeta}`).join('\n');
}

function comprueba(nombre: keyof typeof TOPES, source: string | Uint8Array, trozos: Iterable<Trozo> = []): void {
  const [bytes, tope] = [Buffer.byteLength(source), TOPES[nombre]];
  if (bytes <= tope) return;
  const pasa = `«${nombre}» weighs ${Math.round(bytes / 1000)} kB, more than the ${tope / 1000} that every start may fetch.`;
  throw new Error(`${pasa} Before minifying:\n${loQuePesa(trozos)}`);
}

const huella = (texto: string): string => createHash('sha256').update(texto).digest('hex').slice(0, 8);
const nombreDe = (trozo: Trozo): string => basename(trozo.fileName);

// The parentheses tell the browser to compile the function at once instead of reading it twice.
const piezas = (trozos: Iterable<Trozo>): string =>
  `{${[...trozos].map((t) => `${JSON.stringify(nombreDe(t))}:(function(System){${t.code}\n})`).join(',\n')}}`;

/**
 * Puts the loader and every chunk of the start into one classic script, which the page loads in place of the entry
 * module, and the chunks of `luego.ts` into a second one. Each optional module still stands or fails by itself; chunks
 * asked for later stay apart.
 */
export function empaqueta(): Plugin {
  let necesarios: ReadonlySet<string> | undefined;
  return {
    name: 'torv-empaqueta',
    apply: 'build',
    enforce: 'post',
    config: () => ({
      build: {
        rollupOptions: {
          output: {
            // its fonts as data belong to who writes pages that stand alone
            manualChunks: (id, modulos) => {
              if (id.includes(`/node_modules/${APARTE}/`) && !id.includes('?')) return APARTE;
              necesarios ??= conSusImportes(NECESARIOS, modulos);
              return necesarios.has(id) ? 'necesarios' : undefined;
            },
          },
        },
      },
    }),
    configResolved({ plugins }) {
      // It wraps each `import()` in a call that preloads what comes with it, of which there is nothing here.
      delete plugins.find(({ name }) => name === 'vite:build-import-analysis')?.transform;
    },
    async generateBundle(_, paquete) {
      const trozos = new Map(
        Object.values(paquete)
          .filter((salida) => salida.type === 'chunk')
          .map((trozo) => [trozo.fileName, trozo]),
      );
      const entrada = [...trozos.values()].find((trozo) => trozo.isEntry);
      const aparte = [...trozos.values()].find((trozo) => trozo.name === APARTE);
      const html = paquete['index.html'];
      if (!entrada || !aparte || html?.type !== 'asset')
        throw new Error('the build lacks its page, entry or typesetter');

      const delArranque = trozosDe(this, trozos, ARRANQUE, new Set([aparte]));
      const deLuego = trozosDe(this, trozos, LUEGO, new Set([aparte, ...delArranque]));
      for (const trozo of [...delArranque, ...deLuego]) delete paquete[trozo.fileName];
      const escribe = (nombre: 'programa' | 'luego', source: string, suyos: Iterable<Trozo>): string => {
        comprueba(nombre, source, suyos);
        const fileName = `assets/${nombre}-${huella(source)}.js`;
        this.emitFile({ type: 'asset', fileName, source });
        return fileName;
      };

      const segundo = escribe(
        'luego',
        `Object.assign(System.piezas,${piezas(deLuego)});System.register([],()=>({}));\n`,
        deLuego,
      );
      const luego = JSON.stringify([`./${segundo}`, [...deLuego].map(nombreDe)]);
      const primero = escribe(
        'programa',
        `${await compila('src/arranque/cargador.ts')}System.luego=${luego};System.piezas=${piezas(delArranque)};System.import("./${entrada.fileName}");\n`,
        delArranque,
      );
      for (const salida of Object.values(paquete)) {
        if (salida.type === 'asset' && salida.fileName.endsWith('.css')) comprueba('estilo', salida.source);
      }

      html.source = String(html.source)
        .replace(
          /<script type="module"[^>]*><\/script>/,
          `<link rel="preload" as="script" href="./${aparte.fileName}"><script defer src="./${primero}"></script>`,
        )
        // From disk nothing may be asked for across origins.
        .replaceAll(' crossorigin', '');
    },
  };
}
