// `npm test`: sets up what is missing, then runs every check and every test. The last line counts them.
import { spawn } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { aseguraChromium } from './chromium.mjs';
import { aseguraPantalla } from './pantalla.mjs';
import { construye, instala, raiz } from './prepara.mjs';

const taller = mkdtempSync(join(tmpdir(), 'torv-pruebas-'));

const COMPROBACIONES = [
  { nombre: 'Tipos', orden: ['tsc', '--noEmit'] },
  { nombre: 'Estilo', orden: ['biome', 'check', '--error-on-warnings', '--colors=off'] },
  { nombre: 'Capas', orden: ['node', 'tools/capas.mjs'] },
];

/** Each project of Vitest has a process of its own: one alone can't hand out modules as fast as both ask for them. */
function deVitest(nombre, proyecto) {
  const orden = [
    'vitest',
    'run',
    `--project=${proyecto}`,
    '--reporter=minimal',
    '--reporter=./tools/informes/vitest.mjs',
  ];
  const aSolas = (ficheros) => [...orden, '--no-file-parallelism', ...ficheros];
  return { nombre, orden, aSolas };
}

/** They need no build. */
const POR_PIEZAS = [deVitest('Pruebas en Node', 'node'), deVitest('Pruebas en el navegador', 'navegador')];

const DEL_PROGRAMA = ['playwright', 'test', '--reporter=dot,./tools/informes/playwright.mjs'];

const CON_TODO = [
  {
    nombre: 'El programa entero',
    orden: DEL_PROGRAMA,
    aSolas: () => [...DEL_PROGRAMA, '--last-failed', '--workers=1'],
  },
  { nombre: 'Las medidas corren', orden: ['node', 'tools/mide.mjs'], entorno: { TORV_MIDE_POCO: '1' } },
];

/** Runs a command with the project's own tools on its path; what it says is kept. */
function corre([orden, ...argumentos], entorno) {
  const PATH = `${join(raiz, 'node_modules/.bin')}${process.platform === 'win32' ? ';' : ':'}${process.env.PATH}`;
  const env = { ...process.env, ...entorno, PATH, NO_COLOR: '1', FORCE_COLOR: undefined };
  return new Promise((acaba) => {
    const proceso = spawn(orden, argumentos, {
      cwd: raiz,
      env,
      shell: process.platform === 'win32',
      stdio: ['ignore', 'pipe', 'pipe'],
    });
    let texto = '';
    for (const salida of [proceso.stdout, proceso.stderr]) salida.on('data', (trozo) => (texto += trozo));
    proceso.on('error', (error) => acaba({ bien: false, texto: error.message }));
    proceso.on('close', (codigo) => acaba({ bien: codigo === 0, texto: texto.trim() }));
  });
}

/**
 * How many passed and were left out, and what failed: `{ fichero, prueba }`, without a test what went wrong in the file
 * around them, and without a file what belongs to none.
 */
async function pasa({ nombre, orden, aSolas, entorno }) {
  const inicio = performance.now();
  const TORV_INFORME = join(taller, `${nombre}.json`);
  const { bien, texto } = await corre(orden, { ...entorno, TORV_INFORME });
  let cuenta = { bien: Number(bien), omitidas: 0, fallan: [] };
  try {
    if (aSolas) cuenta = JSON.parse(readFileSync(TORV_INFORME, 'utf8'));
  } catch {
    // it ended before writing its report
  }
  const { fallan } = cuenta;
  if (!bien && fallan.length === 0) fallan.push({ prueba: `${nombre}: terminó mal` });
  const segundos = ((performance.now() - inicio) / 1000).toFixed(1);
  const cuantas = aSolas ? `: ${cuenta.bien} bien, ${fallan.length} mal` : '';
  console.log(`${fallan.length ? '✗' : '✓'} ${nombre}${cuantas} (${segundos} s)`);
  if (!bien) console.log(`\n${texto}\n`);
  return cuenta;
}

function lista(titulo, fallos) {
  if (fallos.length === 0) return;
  console.log(`${titulo}:`);
  for (const { fichero, prueba } of fallos) console.log(`  ${[fichero, prueba].filter(Boolean).join(' › ')}`);
}

/** A file in which something else went wrong speaks for all its tests. */
const esElMismo = (a) => (b) => a.fichero === b.fichero && (!a.prueba || !b.prueba || a.prueba === b.prueba);

/**
 * What failed while all cores were busy runs once more, alone: who only missed a pause passes then, and a fault fails
 * again. Both are told, as what fails at times may be a fault that a user meets at times.
 */
async function repite(prueba, primera) {
  const ficheros = [...new Set(primera.fallan.map(({ fichero }) => fichero).filter(Boolean))];
  if (!prueba.aSolas || ficheros.length === 0) return primera;
  const nombre = `${prueba.nombre}, otra vez y a solas`;
  const segunda = await pasa({ ...prueba, nombre, orden: prueba.aSolas(ficheros) });
  // what belongs to no file was not asked again, nor was anything if the second time ended so
  const sigue = (fallo) => !fallo.fichero || segunda.fallan.some((otro) => !otro.fichero || esElMismo(fallo)(otro));
  const fallan = primera.fallan.filter(sigue);
  const aVeces = [
    ...primera.fallan.filter((fallo) => !sigue(fallo)),
    ...segunda.fallan.filter((fallo) => !primera.fallan.some(esElMismo(fallo))),
  ];
  return { ...primera, bien: primera.bien + primera.fallan.length - fallan.length, fallan, aVeces };
}

try {
  await instala();
  aseguraChromium();
  aseguraPantalla();
  const comprobadas = COMPROBACIONES.map(pasa);
  // The build, which keeps one core busy, takes place beside the tests that need none; those need the Python runtime.
  const armado = await corre(['node', 'tools/python/index.mjs']);
  if (!armado.bien) throw new Error(armado.texto);
  const construido = construye();
  // what went wrong is told once the tests have ended, as the count comes last
  construido.catch(() => {});
  const primeras = await Promise.all(POR_PIEZAS.map(pasa));
  await construido;
  const ultimas = await Promise.all(CON_TODO.map(pasa));
  const cuentas = await Promise.all(comprobadas);
  for (const [i, prueba] of [...POR_PIEZAS, ...CON_TODO].entries()) {
    cuentas.push(await repite(prueba, [...primeras, ...ultimas][i]));
  }
  lista(
    'Fallaron una vez y pasaron otra; arriba se lee cómo',
    cuentas.flatMap(({ aVeces = [] }) => aVeces),
  );
  const fallan = cuentas.flatMap((cuenta) => cuenta.fallan);
  lista('Fallan', fallan);
  const [bien, omitidas] = ['bien', 'omitidas'].map((cual) => cuentas.reduce((suma, cuenta) => suma + cuenta[cual], 0));
  console.log(`${bien} passed, ${fallan.length} failed${omitidas ? `, ${omitidas} skipped` : ''}`);
  process.exitCode = fallan.length ? 1 : 0;
} catch (error) {
  console.error(error.message);
  console.log('0 passed, 1 failed');
  process.exitCode = 1;
} finally {
  rmSync(taller, { recursive: true, force: true });
}
