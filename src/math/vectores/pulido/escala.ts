const SERIE = [1, 2, 5, 10];
const decena = (x: number): number => 10 ** Math.floor(Math.log10(x) + 1e-9);
const limpio = (x: number): number => Number(x.toPrecision(12));

/** The value of …, 0.1, 0.2, 0.5, 1, 2, 5, 10, … that is nearest by ratio. */
export function serie125(x: number): number {
  const e = decena(x);
  const lejos = (m: number): number => Math.abs(Math.log((m * e) / x));
  return limpio(SERIE.reduce((a, b) => (lejos(b) < lejos(a) ? b : a)) * e);
}

/** The next step of the series, up or down. */
export function paso125(q: number, dir: number): number {
  const x = Number.isFinite(q) && q > 0 ? q : 1;
  const e = decena(x);
  const m = Number((x / e).toFixed(6));
  const siguiente = dir > 0 ? SERIE.find((s) => s > m + 1e-9) : SERIE.findLast((s) => s < m - 1e-9);
  return limpio((siguiente ?? (dir > 0 ? 20 : 0.5)) * e);
}

export interface FuerzaEscala {
  F: number;
  /** Pixels of the arrow that a block hides. */
  tapa?: number;
}

/** Units of force per unit of the plane, so that every force that matters can be seen and none runs away. */
export function autoEscala(
  fuerzas: readonly FuerzaEscala[],
  pxPorU: number,
  { minPx = 30, capPx = 0 }: { minPx?: number; capPx?: number } = {},
): number | null {
  const vivas = fuerzas.filter(({ F }) => Number.isFinite(F) && F > 0);
  if (!vivas.length || !(pxPorU > 0)) return null;
  const mayor = Math.max(...vivas.map(({ F }) => F));
  const minimo = minPx > 0 ? minPx : 30;
  const cuentan = vivas.filter(({ F }) => F >= 0.1 * mayor);
  const qMax = Math.min(...cuentan.map(({ F, tapa = 0 }) => (F * pxPorU) / (tapa + minimo)));
  let q = serie125(qMax);
  if (q > qMax * (1 + 1e-9)) q = paso125(q, -1);
  if (!(capPx > 0) || (mayor * pxPorU) / q <= capPx) return q;
  const corta = serie125((mayor * pxPorU) / capPx);
  // The nearest step may still be a little long.
  return (mayor * pxPorU) / corta > 1.15 * capPx ? paso125(corta, 1) : corta;
}

/** On a bar: the largest force takes about a third of its length. */
export const escalaFuerzas = (maxF: number, largo: number): { q: number } => ({
  q: maxF > 0 && largo > 0 ? serie125((3 * maxF) / largo) : 1,
});

const BARRA = { min: 40, max: 110 };

/** A round force whose arrow is a good length for a scale bar, and that length. */
export function barritaEscala(k: number, pxPorU: number): { F: number; px: number } | null {
  const porFuerza = k * pxPorU;
  if (!(porFuerza > 0) || !Number.isFinite(porFuerza)) return null;
  let F = serie125((BARRA.min + BARRA.max) / 2 / porFuerza);
  if (F * porFuerza > BARRA.max) F = paso125(F, -1);
  else if (F * porFuerza < BARRA.min) F = paso125(F, 1);
  return { F, px: F * porFuerza };
}

/** The height that a region needs to show space. */
export const alto3d = (h: number, tactil: boolean): number => Math.max(h, tactil ? 560 : 500);
