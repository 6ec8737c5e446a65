// Limits for tests and measurements that wait for a page or an engine. They end what hangs, so they grow with how long the
// machine takes for a known piece of work: beside others it may need ten times as long for the same.

/** What the work takes on an idle laptop, in ms. */
const EN_CALMA = 25;
const VUELTAS = 1_500_000;
/** No slower than this is believed: the machine may have stopped for a moment. */
const MAXIMO = 20;
/**
 * A limit that is set beforehand leaves several times what an idle machine needs. Five times as much is enough for one that
 * is ten times as slow, and what hangs there is told in minutes. Who can waits again as long as the machine is slow instead.
 */
const CRECE = 5;

/** The browser is slowed so many times on purpose; see `tools/lento.ts`. */
const FRENO = Number(globalThis.process?.env.LENTO) || 1;

// the real clock, also where a test stops the one that it sees
const ahora = performance.now.bind(performance);

/** How many times as long as an idle laptop the machine takes now: 1 or more. */
export function lentitud() {
  const desde = ahora();
  let x = 1;
  for (let i = 0; i < VUELTAS; i++) x = (x * 16_807) % 2_147_483_647;
  // the result is used, or nothing would be calculated
  return Math.min(MAXIMO, Math.max(1, (ahora() - desde + (x ? 0 : 1)) / EN_CALMA));
}

/** A limit of so many seconds for an idle machine, in ms for this one as it is now. @param {number} cuantos */
export const segundos = (cuantos) => Math.ceil(1000 * cuantos * Math.min(CRECE, FRENO * lentitud()));
