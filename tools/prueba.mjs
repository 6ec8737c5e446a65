// `npm test`: sets up what is missing, then runs every check and every test. The last line counts them.
import { spawn } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { aseguraChromium } from './chromium.mjs';
import { construye, instala, raiz } from './prepara.mjs';

const taller = mkdtempSync(join(tmpdir(), 'torv-pruebas-'));
const informe = (nombre) => join(taller, `${nombre}.json`);

const COMPROBACIONES = [
  { nombre: 'Tipos', orden: ['tsc', '--noEmit'] },
  { nombre: 'Estilo', orden: ['biome', 'check', '--error-on-warnings', '--colors=off'] },
  { nombre: 'Capas', orden: ['node', 'tools/capas.mjs'] },
];

const vitest = (proyecto, ...resto) => [
  ...['vitest', 'run', `--project=${proyecto}`, ...resto],
  ...['--reporter=minimal', '--reporter=json', `--outputFile.json=${informe(proyecto)}`],
];

/** Each project of Vitest has a process of its own: one alone can't hand out modules as fast as both ask for them. */
const deVitest = (nombre, proyecto) => ({
  nombre,
  orden: vitest(proyecto),
  aSolas: () => {
    const mal = lee(proyecto).testResults.filter(({ status }) => status === 'failed');
    return mal.length > 0 && vitest(proyecto, '--no-file-parallelism', ...mal.map(({ name }) => name));
  },
  cuenta: () => {
    const { numPassedTests, numFailedTests, numPendingTests, testResults } = lee(proyecto);
    // A file that cannot even be loaded counts no test: it is one failure by itself.
    const rotos = testResults.filter((fichero) => fichero.status === 'failed' && !fichero.assertionResults.length);
    return [numPassedTests, numFailedTests + rotos.length, numPendingTests];
  },
});

/** They need no build. */
const POR_PIEZAS = [deVitest('Pruebas en Node', 'node'), deVitest('Pruebas en el navegador', 'navegador')];

const CON_TODO = [
  {
    nombre: 'El programa entero',
    orden: ['playwright', 'test'],
    aSolas: () => ['playwright', 'test', '--last-failed', '--workers=1'],
    cuenta: () => {
      const { expected, unexpected, flaky, skipped } = lee('playwright').stats;
      return [expected + flaky, unexpected, skipped];
    },
  },
  { nombre: 'Las medidas corren', orden: ['node', 'tools/mide.mjs'], entorno: { TORV_MIDE_POCO: '1' } },
];

const lee = (nombre) => JSON.parse(readFileSync(informe(nombre), 'utf8'));

/** Runs a command with the project's own tools on its path; what it says is kept. */
function corre([orden, ...argumentos], entorno) {
  const PATH = `${join(raiz, 'node_modules/.bin')}${process.platform === 'win32' ? ';' : ':'}${process.env.PATH}`;
  const env = {
    ...process.env,
    ...entorno,
    PATH,
    PLAYWRIGHT_JSON_OUTPUT_FILE: informe('playwright'),
    NO_COLOR: '1',
    FORCE_COLOR: undefined,
  };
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

async function pasa({ nombre, orden, cuenta, entorno }) {
  const inicio = performance.now();
  const { bien, texto } = await corre(orden, entorno);
  let cuentas = [Number(bien), Number(!bien), 0];
  try {
    if (cuenta) cuentas = cuenta();
  } catch {
    // it ended before writing its report: one failure
  }
  // Ended badly although no test failed, as after an error outside any test.
  if (!bien && !cuentas[1]) cuentas[1] = 1;
  const segundos = ((performance.now() - inicio) / 1000).toFixed(1);
  console.log(
    `${bien ? '✓' : '✗'} ${nombre}${cuenta ? `: ${cuentas[0]} bien, ${cuentas[1]} mal` : ''} (${segundos} s)`,
  );
  if (!bien) console.log(`\n${texto}\n`);
  return cuentas;
}

/**
 * What failed while all cores were busy runs once more, alone: who only missed a pause passes then, and a fault fails
 * again. Both are told, as what fails at times may be a fault that a user meets at times.
 */
async function repite(prueba, cuentas) {
  const [bien, mal, omitidas] = cuentas;
  let orden;
  try {
    orden = mal && prueba.aSolas?.();
  } catch {
    // it ended before writing its report, which would name them
  }
  if (!orden) return cuentas;
  const [, aun] = await pasa({ ...prueba, orden, nombre: `${prueba.nombre}, otra vez y a solas` });
  const fallan = Math.min(mal, aun);
  if (fallan < mal)
    console.log(`! Pasaron solo a la segunda, sin nada al lado: ${mal - fallan}. Arriba se lee cuáles.`);
  return [bien + mal - fallan, fallan, omitidas];
}

try {
  await instala();
  aseguraChromium();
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
  const [bien, mal, omitidas] = [0, 1, 2].map((i) => cuentas.reduce((suma, cuenta) => suma + cuenta[i], 0));
  console.log(`${bien} passed, ${mal} failed${omitidas ? `, ${omitidas} skipped` : ''}`);
  process.exitCode = mal ? 1 : 0;
} catch (error) {
  console.error(error.message);
  console.log('0 passed, 1 failed');
  process.exitCode = 1;
} finally {
  rmSync(taller, { recursive: true, force: true });
}
