// The engine's Python texts, compiled while the program is built: in the browser that costs a second of the first answer.
import { createHash } from 'node:crypto';
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join, resolve } from 'node:path';
import { loadPyodide, version } from 'pyodide';
import type { Plugin } from 'vite';
import { une } from '../../src/workers/sympy/py/une';

const carpeta = resolve(import.meta.dirname, '../../src/workers/sympy/py');
const guardado = resolve(import.meta.dirname, '../../.cache/catalogo.json');

const COMPILA = `
import base64, marshal, zlib
base64.b64encode(zlib.compress(marshal.dumps(compile(texto, "<catalogo>", "exec")), 9)).decode()
`;

function lee(): string {
  const rutas = readdirSync(carpeta, { recursive: true }).map((ruta) => String(ruta).replaceAll('\\', '/'));
  const textos = rutas.filter((ruta) => ruta.endsWith('.py'));
  return une(Object.fromEntries(textos.map((ruta) => [`./${ruta}`, readFileSync(join(carpeta, ruta), 'utf8')])));
}

/** The compiled text of an earlier build, when nothing has changed since. */
function deAntes(clave: string): string | null {
  try {
    const antes = JSON.parse(readFileSync(guardado, 'utf8')) as { clave: string; compilado: string };
    return antes.clave === clave ? antes.compilado : null;
  } catch {
    return null;
  }
}

async function compila(texto: string): Promise<string> {
  const clave = createHash('sha256').update(`${version}\n${texto}`).digest('hex');
  const hecho = deAntes(clave);
  if (hecho) return hecho;
  const py = await loadPyodide();
  py.globals.set('texto', texto);
  const compilado = py.runPython(COMPILA) as string;
  mkdirSync(dirname(guardado), { recursive: true });
  writeFileSync(guardado, JSON.stringify({ clave, compilado }));
  return compilado;
}

/** Python that runs its own compiled form. */
const arranque = (compilado: string): string =>
  `import base64, marshal, zlib\nexec(marshal.loads(zlib.decompress(base64.b64decode("${compilado}"))), globals())`;

export function catalogoPython(): Plugin {
  return {
    name: 'torv-catalogo-python',
    apply: 'build',
    async load(id) {
      if (id !== join(carpeta, 'catalogo.ts').replaceAll('\\', '/')) return null;
      return `export const CATALOGO_PY = ${JSON.stringify(arranque(await compila(lee())))};`;
    },
  };
}
