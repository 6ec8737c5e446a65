// Assembles public/python/<digest>/: the Python runtime with SymPy, mpmath, jedi and parso, all precompiled.
// What it made is kept until a version or this recipe changes.
import { createHash } from 'node:crypto';
import { cpSync, mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { gzipSync } from 'node:zlib';
import { loadPyodide } from 'pyodide';
import { archivaBibliotecas, archivaEstandar } from './archiva.mjs';
import { guardaPythonArmado, pythonArmado } from './armado.mjs';
import { BIBLIOTECAS, consigueBibliotecas } from './bibliotecas.mjs';

const raiz = resolve(import.meta.dirname, '../..');
const motor = join(raiz, 'node_modules/pyodide');
const destino = join(raiz, 'public/python');

const lee = (...ruta) => readFileSync(join(...ruta));
const resumen = (texto, algoritmo, forma) => createHash(algoritmo).update(texto).digest(forma);

/** What the folder depends on. */
function clave() {
  const partes = ['archiva.mjs', 'archiva.py', 'bibliotecas.mjs', 'index.mjs', 'retrata.py'].map((nombre) =>
    lee(import.meta.dirname, nombre),
  );
  return resumen([lee(motor, 'package.json'), ...partes].join('\n'), 'sha256', 'hex');
}

function copiaMotor(salida) {
  for (const nombre of ['pyodide.js', 'pyodide.asm.js', 'pyodide.asm.wasm'])
    cpSync(join(motor, nombre), join(salida, nombre));
  // Named in the catalogue, the libraries that stand here would be downloaded again when a cell imports them.
  const catalogo = JSON.parse(lee(motor, 'pyodide-lock.json'));
  for (const nombre of Object.keys(BIBLIOTECAS)) delete catalogo.packages[nombre];
  writeFileSync(join(salida, 'pyodide-lock.json'), JSON.stringify(catalogo));
}

/** Where the runtime keeps the address of a function that this browser, or this Node, may not have. */
function olvidaFuncionPropia({ _module: m }) {
  m.HEAP32[(m.__PyRuntime + m.HEAP32[m.__PyEM_EMSCRIPTEN_COUNT_ARGS_OFFSET / 4]) / 4] = 0;
}

/**
 * Keeps the memory of an interpreter that has SymPy already imported: who starts from it has neither to start Python nor to
 * import anything. The runtime offers it for its own use only, so it is tried here, and a start without it stays possible.
 */
async function retrata(salida) {
  const opciones = {
    stdLibURL: join(salida, 'python_stdlib.zip'),
    lockFileURL: join(salida, 'pyodide-lock.json'),
    env: { PYTHONHASHSEED: '0' },
  };
  const libs = lee(salida, 'libs.zip');
  try {
    const python = await loadPyodide({ ...opciones, _makeSnapshot: true });
    python.FS.writeFile('/libs.zip', libs);
    python.runPython(lee(import.meta.dirname, 'retrata.py').toString());
    olvidaFuncionPropia(python);
    const memoria = python.makeMemorySnapshot();
    const otro = await loadPyodide({ ...opciones, _loadSnapshot: memoria });
    otro.FS.writeFile('/libs.zip', libs);
    const primos = otro.runPython('str(sympy.factorint(sympy.Integer(2**31 + 1)))');
    if (primos !== '{3: 1, 715827883: 1}') throw new Error(`responde ${primos}`);
    writeFileSync(join(salida, 'memoria.bin'), gzipSync(memoria, { level: 8 }));
  } catch (error) {
    console.log(`El motor arrancará sin memoria guardada, más despacio. (${error.message})`);
  }
}

function copiaLicencias(taller, sitio, salida) {
  const carpeta = join(salida, 'licencias');
  cpSync(join(import.meta.dirname, 'licencias'), carpeta, { recursive: true });
  const todos = readdirSync(taller, { recursive: true }).map((ruta) => ruta.replaceAll('\\', '/'));
  for (const nombre of Object.keys(BIBLIOTECAS)) {
    const licencia = new RegExp(`/(${nombre}-[^/]+\\.dist-info/(.*/)?LICENSE[^/]*|python3-${nombre}/copyright)$`);
    const ruta = todos.find((candidata) => licencia.test(candidata));
    if (!ruta) throw new Error(`${nombre} llegó sin su licencia (${sitio})`);
    cpSync(join(taller, ruta), join(carpeta, `${nombre}.txt`));
  }
}

// From disk a page may run scripts but read no file, and its workers neither: each file gets a twin, a script that
// hands over its bytes as text. Not the stored memory: there, reading it takes as long as a start without it.
function escribeGemelos(salida, nombres) {
  for (const nombre of nombres) {
    const texto = lee(salida, nombre).toString('base64');
    writeFileSync(join(salida, `${nombre}.js`), `(self.TORV_GEMELOS??={})[${JSON.stringify(nombre)}]="${texto}";\n`);
  }
}

async function arma() {
  const taller = mkdtempSync(join(tmpdir(), 'torv-python-'));
  try {
    const salida = join(taller, 'salida');
    mkdirSync(salida);
    const estandar = archivaEstandar(salida);
    // told below: until then the libraries are on their way
    estandar.catch(() => {});
    const sitio = await consigueBibliotecas(taller);
    copiaMotor(salida);
    await archivaBibliotecas(sitio, Object.keys(BIBLIOTECAS), join(salida, 'libs.zip'));
    const paquetes = await estandar;
    copiaLicencias(taller, sitio, salida);
    await retrata(salida);
    const ficha = (nombre) => {
      const contenido = lee(salida, nombre);
      return { nombre, bytes: contenido.length, sri: `sha384-${resumen(contenido, 'sha384', 'base64')}` };
    };
    const archivos = readdirSync(salida, { withFileTypes: true })
      .filter((entrada) => entrada.isFile())
      .map(({ name }) => ficha(name));
    const fijos = archivos.filter(({ nombre }) => nombre !== 'memoria.bin');
    escribeGemelos(
      salida,
      fijos.map(({ nombre }) => nombre),
    );
    // The memory is never twice the same, but one is as good as another: what makes it stands for it, so that the same
    // sources always give the same folder.
    const contenido = [JSON.stringify(fijos), lee(import.meta.dirname, 'retrata.py')].join('\n');
    const carpeta = `python/${resumen(contenido, 'sha256', 'hex').slice(0, 12)}/`;
    rmSync(destino, { recursive: true, force: true });
    cpSync(salida, join(raiz, 'public', carpeta), { recursive: true });
    guardaPythonArmado({ clave: clave(), carpeta, paquetes, archivos });
  } finally {
    rmSync(taller, { recursive: true, force: true });
  }
}

/** Assembles the runtime when it is missing or out of date. Without its libraries the program has no algebra engine. */
export async function preparaPython() {
  if (pythonArmado()?.clave === clave()) return;
  console.log('Preparando el motor de álgebra (una sola vez, cerca de medio minuto)…');
  try {
    await arma();
  } catch (error) {
    console.log('Sin motor de álgebra: faltan sus bibliotecas. El próximo arranque las vuelve a buscar.');
    console.log(`(${error.message})`);
  }
}

if (import.meta.url === pathToFileURL(process.argv[1]).href) await preparaPython();
