// An error that nobody catches fails the test in which it comes, and so does one that the program only logs.
import { afterAll, afterEach, beforeAll } from 'vitest';
import { anota, salda } from './fallos';

const { error, warn } = console;
const espera = setTimeout;

const esError = (dicho: unknown): dicho is Error => dicho instanceof Error;
const texto = (dicho: unknown): string => (esError(dicho) ? dicho.message : String(dicho));

/** The test tool logs uncaught errors once others listen too, without saying where from. */
const yaSeOyo = (): boolean => globalThis.event !== undefined && globalThis.event.target === globalThis;

function oye(...dicho: unknown[]): void {
  if (!yaSeOyo()) anota(`En la consola: ${dicho.map(texto).join(' ')}`, dicho.find(esError), oye);
}

function sinCapturar(ev: ErrorEvent | PromiseRejectionEvent): void {
  const causa = 'reason' in ev ? ev.reason : ev.error;
  // a size that has to be looked at again in the next frame comes as an event without an error
  if (causa != null) anota(`Sin capturar: ${texto(causa)}`, causa, sinCapturar);
}

beforeAll(() => {
  console.error = oye;
  // a warning is a fault when it tells of an error
  console.warn = (...dicho) => (dicho.some(esError) ? oye : warn)(...dicho);
  globalThis.addEventListener?.('error', sinCapturar);
  globalThis.addEventListener?.('unhandledrejection', sinCapturar);
});

async function cobra(): Promise<void> {
  // what nobody caught is told a moment later
  for (let i = 0; i < 2; i++) await new Promise((sigue) => espera(sigue));
  const fallos = salda();
  if (fallos.length > 0) throw new AggregateError(fallos);
}

afterEach(cobra);

afterAll(async () => {
  await cobra();
  Object.assign(console, { error, warn });
  // from here on the test tool tells them
  globalThis.removeEventListener?.('error', sinCapturar);
  globalThis.removeEventListener?.('unhandledrejection', sinCapturar);
});
