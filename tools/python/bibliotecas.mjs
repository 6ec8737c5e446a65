// Where the Python libraries come from. Each source gives a folder that holds them, or throws.
import { execFileSync } from 'node:child_process';
import { cpSync, existsSync, mkdirSync, readdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import { join, relative, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';
import { pythonArmado } from './armado.mjs';

/** The versions that the runtime's own catalogue names. */
export const BIBLIOTECAS = { sympy: '1.13.3', mpmath: '1.3.0', jedi: '0.19.2', parso: '0.8.4' };

const nombres = Object.keys(BIBLIOTECAS);

/** Where they wait when they came before the runtime that compiles them. */
const adelantadas = resolve(import.meta.dirname, '../../.cache/bibliotecas');

function corre(cwd, orden, argumentos) {
  return execFileSync(orden, argumentos, { cwd, encoding: 'utf8', stdio: ['ignore', 'pipe', 'pipe'] });
}

function dePip(taller) {
  const sitio = join(taller, 'pip');
  const pedidas = Object.entries(BIBLIOTECAS).map(([nombre, version]) => `${nombre}==${version}`);
  const opciones = ['--quiet', '--retries', '0', '--timeout', '10', '--no-deps', '--no-compile', '--target', sitio];
  corre(taller, process.platform === 'win32' ? 'python' : 'python3', ['-m', 'pip', 'install', ...opciones, ...pedidas]);
  return sitio;
}

// The release of Debian whose packages suit the runtime's Python, read with lists of its own:
// the system's settings and packages stay as they are.
function deDebian(taller) {
  const [fuente] = corre(taller, 'apt-get', ['indextargets', '--format', '$(REPO_URI)', 'Created-By: Packages']).split(
    '\n',
  );
  const firma = '/usr/share/keyrings/debian-archive-keyring.gpg';
  mkdirSync(join(taller, 'listas/partial'), { recursive: true });
  writeFileSync(join(taller, 'fuentes.list'), `deb [signed-by=${firma}] ${fuente} trixie main\n`);
  const ajustes = [
    `Dir::Etc::SourceList=${taller}/fuentes.list`,
    'Dir::Etc::SourceParts=/dev/null',
    `Dir::State::Lists=${taller}/listas`,
    'Dir::Cache::pkgcache=',
    'Dir::Cache::srcpkgcache=',
    'APT::Sandbox::User=root',
  ].flatMap((ajuste) => ['-o', ajuste]);
  corre(taller, 'apt-get', [...ajustes, 'update']);
  corre(taller, 'apt-get', [...ajustes, 'download', ...nombres.map((nombre) => `python3-${nombre}`)]);
  for (const paquete of readdirSync(taller).filter((nombre) => nombre.endsWith('.deb'))) {
    corre(taller, 'dpkg-deb', ['-x', paquete, 'debian']);
  }
  return join(taller, 'debian/usr/lib/python3/dist-packages');
}

// The runtime fetches its own packages and checks them against its catalogue: needs nothing but Node.
async function delMotor(taller) {
  const { loadPyodide } = await import('pyodide');
  const sitio = join(taller, 'motor');
  mkdirSync(sitio);
  const python = await loadPyodide({ packageCacheDir: taller });
  await python.loadPackage(nombres, { messageCallback() {}, errorCallback() {}, checkIntegrity: true });
  const faltan = nombres.filter((nombre) => !(nombre in python.loadedPackages));
  if (faltan.length) throw new Error(`no se pudo descargar ${faltan.join(', ')}`);
  python.mountNodeFS('/sitio', sitio);
  python.runPython(`
import importlib.util, pathlib, shutil
for nombre in ${JSON.stringify(nombres)}:
    carpeta = pathlib.Path(importlib.util.find_spec(nombre).origin).parent
    shutil.copytree(carpeta, f'/sitio/{nombre}')
    for ficha in carpeta.parent.glob(f'{nombre}-*.dist-info'):
        shutil.copytree(ficha, f'/sitio/{ficha.name}')
`);
  return sitio;
}

async function trae(taller, fuentes) {
  const motivos = [];
  for (const [fuente, busca] of Object.entries(fuentes)) {
    try {
      return await busca(taller);
    } catch (error) {
      const texto = String(error.stderr || error.message).trim();
      motivos.push(`${fuente}: ${texto.split('\n').at(-1)}`);
    }
  }
  throw new Error(motivos.join('; '));
}

/** Fetches them ahead of the build. The runtime, which is one of the sources, may still be on its way itself. */
async function adelanta(conMotor) {
  if (pythonArmado()) return;
  const taller = `${adelantadas}-${process.pid}`;
  mkdirSync(taller, { recursive: true });
  try {
    const sitio = relative(
      taller,
      await trae(taller, { pip: dePip, apt: deDebian, ...(conMotor && { pyodide: delMotor }) }),
    );
    writeFileSync(join(taller, 'ficha.json'), JSON.stringify({ sitio, BIBLIOTECAS }));
    rmSync(adelantadas, { recursive: true, force: true });
    renameSync(taller, adelantadas);
  } finally {
    rmSync(taller, { recursive: true, force: true });
  }
}

/** The libraries that came before, moved to the folder given; null when there are none, or other versions. */
function lasAdelantadas(taller) {
  if (!existsSync(adelantadas)) return null;
  const aqui = join(taller, 'adelantadas');
  cpSync(adelantadas, aqui, { recursive: true });
  rmSync(adelantadas, { recursive: true, force: true });
  const { sitio, BIBLIOTECAS: suyas } = JSON.parse(readFileSync(join(aqui, 'ficha.json'), 'utf8'));
  return JSON.stringify(suyas) === JSON.stringify(BIBLIOTECAS) ? join(aqui, sitio) : null;
}

/** A folder with the libraries, from the first source that has them. */
export const consigueBibliotecas = async (taller) =>
  lasAdelantadas(taller) ?? trae(taller, { pip: dePip, apt: deDebian, pyodide: delMotor });

if (import.meta.url === pathToFileURL(process.argv[1]).href) await adelanta(process.argv.includes('--todas'));
