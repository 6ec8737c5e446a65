import { TORV } from '../../torv';

interface Pintable {
  readonly y: number;
  _paint(): void;
}

/**
 * What painting may take of a frame, in ms, while a hand moves something and when it rests. Laying out and drawing what
 * changed costs the browser several times that.
 */
const CON_MANO = 4;
const EN_CALMA = 12;
/**
 * A frame that calculates shows no results besides: they come in the next one. When no other calculation has followed after
 * so long, every frame has them.
 */
const ENTRE_CUENTAS = 50;
/** A hand that has not moved for so long rests. */
const REPOSO = 150;
/** A result that stands this high above what is seen may reach into it. */
const ALTO = 200;

const cola = new Set<Pintable>();
let conMano = false;
let movida = Number.NEGATIVE_INFINITY;
let recienContada = false;

const trasPintar = (fn: () => void): void => void requestAnimationFrame(() => setTimeout(fn));

/**
 * What the sheet shows, in its own measures. To ask the page for it in the middle of a movement has it laid out once more,
 * so the answer holds for a while.
 */
let vista = { y: 0, alto: 0, zoom: 0, hasta: 0 };
const VALE = 250;

const alDesplazar = (): void => {
  vista.hasta = 0;
};

function enPantalla(): (r: Pintable) => boolean {
  const hoja = TORV.Sheet?.instancia;
  if (!hoja) return () => true;
  const { zoom } = hoja;
  const ahora = performance.now();
  if (ahora > vista.hasta || zoom !== vista.zoom) {
    const { canvas } = hoja.els;
    const { left, top, height } = canvas.getBoundingClientRect();
    const { y } = hoja.paperPoint({ clientX: left, clientY: top });
    vista = { y, alto: height / zoom, zoom, hasta: ahora + VALE };
    canvas.addEventListener('scroll', alDesplazar, { passive: true, once: true });
  }
  const { y, alto } = vista;
  return (r) => r.y > y - ALTO && r.y < y + alto;
}

/** A region that throws, or whose calculation does, costs only itself its picture: the others come all the same. */
function aSalvo(hazlo: () => void): void {
  try {
    hazlo();
  } catch (error) {
    reportError(error);
  }
}

/** While a hand moves, only what can be seen is painted. */
function atiende(): void {
  const inicio = performance.now();
  const cuentaAhora = !recienContada && inicio - movida < ENTRE_CUENTAS;
  recienContada = false;
  if (cuentaAhora) {
    trasPintar(atiende);
    return;
  }
  const seVe = seMueve() ? enPantalla() : () => true;
  const fin = inicio + (seMueve() ? CON_MANO : EN_CALMA);
  for (const r of cola) {
    if (!seVe(r)) continue;
    cola.delete(r);
    aSalvo(() => r._paint());
    if (performance.now() > fin) break;
  }
  if (cola.size > 0) trasPintar(atiende);
}

/**
 * Paints a region in one of the next frames. What a whole sheet hangs on shows its own result first, and the others
 * follow as they get time.
 */
export function enSuTurno(r: Pintable): void {
  if (cola.size === 0) trasPintar(atiende);
  cola.add(r);
}

/**
 * In ms. What moves must be seen moving: a calculation that is felt comes every second frame, and a longer one leaves as
 * much time free after it.
 */
const SE_NOTA = 2;
const DOS_FOTOGRAMAS = 25;
/** A frame that has been painted so soon after it began leaves room for another calculation in the next one. */
const HOLGADO = 13;

const aplazadas = new Map<object, () => void>();
let libre = 0;

/** Calculates now, and shows what comes of it in the next frames: where much changes, no line is painted with each step. */
export function pintaLuego(calcula: () => void): void {
  conMano = true;
  try {
    calcula();
  } finally {
    conMano = false;
    recienContada = true;
  }
}

function corre(calcula: () => void): void {
  const inicio = performance.now();
  movida = inicio;
  try {
    pintaLuego(calcula);
  } finally {
    const tarda = performance.now() - inicio;
    libre = inicio + (tarda > SE_NOTA ? Math.max(DOS_FOTOGRAMAS, 2 * tarda) : 0);
    if (tarda > SE_NOTA && tarda < HOLGADO) setTimeout(adelanta);
  }
}

/** The timers of a frame come when it has been laid out and painted. */
function adelanta(): void {
  if (performance.now() - Number(document.timeline.currentTime) < HOLGADO) libre = 0;
}

function retoma(): void {
  const [primera] = aplazadas;
  if (!primera) return;
  aplazadas.delete(primera[0]);
  aSalvo(() => corre(primera[1]));
  if (aplazadas.size > 0) setTimeout(retoma, libre - performance.now());
}

/**
 * Calculates for a hand or a player that goes on moving: the results that come meanwhile wait for their turn, and so does
 * the next calculation of a slow sheet. `quien` has one waiting at most, the last.
 */
export function sinEsperar(quien: object, calcula: () => void): void {
  const falta = libre - performance.now();
  if (falta <= 0 && aplazadas.size === 0) {
    corre(calcula);
    return;
  }
  if (aplazadas.size === 0) setTimeout(retoma, falta);
  aplazadas.set(quien, calcula);
}

/** What it shows is older than its result, or nothing yet. */
export const esperaTurno = (r: object): boolean => (cola as ReadonlySet<object>).has(r);

/** For who reads one region now. */
export function pintaYa(r: Pintable): void {
  if (cola.delete(r)) r._paint();
}

/** For who reads the whole sheet now: what waits for its turn is calculated and painted at once. */
export function ponAlDia(): void {
  const porCalcular = [...aplazadas.values()];
  aplazadas.clear();
  for (const calcula of porCalcular) aSalvo(() => corre(calcula));
  const porPintar = [...cola];
  cola.clear();
  for (const r of porPintar) aSalvo(() => r._paint());
}

/** Somebody types: the results of other formulas leave the frames to what is being written. */
export function mueve(): void {
  movida = performance.now();
}

/** A hand or a player is moving something on the sheet. */
export const seMueve = (): boolean => performance.now() - movida < REPOSO;

/** Whether a result that comes now may wait. */
export const puedeEsperar = (): boolean => conMano;
