// Writes src/datos/simbolos-unicode/oficial.ts: what Unicode, HTML and the formula typesetter call each sign of the table.
// Run it after a change of the signs: node tools/simbolos.mjs
import { readFileSync, writeFileSync } from 'node:fs';
import { join, resolve } from 'node:path';
import { build } from 'esbuild';
import { validateLatex } from 'mathlive/ssr';
import { loadPyodide } from 'pyodide';

const raiz = resolve(import.meta.dirname, '..');
const carpeta = join(raiz, 'src/datos/simbolos-unicode');

/** The signs of the table, each once. */
async function signos() {
  // Each list in FUENTES is cut at the bars, and of each entry only what stands before the first
  // space is kept: "α alfa|β beta" would give α and β.
  const fuente = `import { alfabetos } from './alfabetos'; import { FUENTES } from './familias';
    export default [...FUENTES.flatMap((f) => f.signos.split('|').map((s) => s.trim().split(' ')[0])), ...alfabetos().map((l) => l.signo)]`;
  const { outputFiles } = await build({
    stdin: { contents: fuente, resolveDir: carpeta, loader: 'ts' },
    bundle: true,
    write: false,
    format: 'esm',
  });
  // The bundle stays in memory and is imported as a data URL, so no temporary file is written.
  const modulo = await import(`data:text/javascript;base64,${Buffer.from(outputFiles[0].contents).toString('base64')}`);
  return [...new Set(modulo.default)];
}

/** By sign, the shortest command that draws it in a formula. */
function ordenes() {
  const lee = (nombre) => readFileSync(join(raiz, 'node_modules/katex/src', nombre), 'utf8');
  const signo = '"((?:\\\\u[\\da-f]{4}|[^"\\\\]))"';
  const orden = '"\\\\\\\\([a-zA-Z]+)"';
  const definidas = [
    ...lee('symbols.ts').matchAll(
      new RegExp(`defineSymbol\\(\\s*math,\\s*\\w+,\\s*\\w+,\\s*${signo},\\s*${orden}`, 'gi'),
    ),
    ...lee('macros.ts').matchAll(new RegExp(`defineMacro\\(${signo},\\s*${orden}`, 'gi')),
  ];
  const tabla = new Map();
  for (const [, escrito, nombre] of definidas) {
    const c = JSON.parse(`"${escrito}"`);
    // Of \leq and \le for one sign, \le stays; at equal length the first one found does.
    const antes = tabla.get(c);
    // a formula field must know it too
    if ((!antes || nombre.length < antes.length) && validateLatex(`\\${nombre}`).length === 0) tabla.set(c, nombre);
  }
  return tabla;
}

const python = await loadPyodide();
/**
 * The last expression hands the function itself to JavaScript, and JSON strings go in and out of
 * it. Among the HTML names of a sign, lowercase ones win, then shorter ones, then alphabetical
 * order: "amp" has the key (False, 3, 'amp') and so comes before "AMP". A sign without a Unicode
 * name raises an error, which stops the run before anything is written.
 */
const oficiales = python.runPython(`
import html.entities, json, unicodedata
def oficial(texto):
    entidades = {}
    for nombre, signo in html.entities.html5.items():
        if nombre.endswith(';') and len(signo) == 1:
            mejor = entidades.get(signo)
            nombre = nombre[:-1]
            clave = (not nombre.islower(), len(nombre), nombre)
            if mejor is None or clave < mejor[0]:
                entidades[signo] = (clave, nombre)
    nombre = lambda s: entidades[s][1] if s in entidades else ''
    return json.dumps({'version': unicodedata.unidata_version,
                       'filas': [[s, unicodedata.name(s), nombre(s)] for s in json.loads(texto)]})
oficial`);

const { version, filas } = JSON.parse(oficiales(JSON.stringify(await signos())));
const deFormula = ordenes();
/**
 * Bars at the end are dropped, but an empty command before an HTML name keeps its place, as in
 * "sign|NAME||entity".
 */
const texto = filas
  .map(([s, nombre, entidad]) => [s, nombre, deFormula.get(s) ?? '', entidad].join('|').replace(/\|+$/, ''))
  .join('\n');
writeFileSync(
  join(carpeta, 'oficial.ts'),
  `// Written by tools/simbolos.mjs.
export const VERSION = '${version}';

/** Each sign with its official name, its command in formulas and its name in HTML. */
export const OFICIAL = \`${texto}\`;
`,
);
console.log(`${filas.length} signos, Unicode ${version}`);
