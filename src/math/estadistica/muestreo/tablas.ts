import { Estadistica, type Ley } from '../distribuciones';
import { Memoria } from './memoria';

/** Intervals of the table of a continuous law. */
const TABLA_N = 2048;
/** Probability left out at each end of it. */
const COLA = 1e-6;
/** A wider count law would take too long to tabulate while somebody types. */
const MAX_VALORES = 300_000;

/** A sampled value for u in (0, 1). */
export type Generador = (u: number) => number;

/** The first place whose accumulated probability reaches u. */
function busca(acu: ArrayLike<number>, u: number): number {
  let [a, b] = [0, acu.length - 1];
  while (a < b) {
    const m = (a + b) >> 1;
    if (acu[m]! >= u) b = m;
    else a = m + 1;
  }
  return a;
}

function tablaDiscreta(d: Ley, pars: readonly number[]): Generador | null {
  const [s0, s1] = Estadistica.soporte(d, pars);
  const lo = Math.round(s0);
  const pedido = Number.isFinite(s1) ? Math.round(s1) : Math.ceil(Estadistica.cuantil(d, pars, 1 - 1e-13));
  const hi = pedido >= lo && pedido < Number.POSITIVE_INFINITY ? pedido : lo + 1000;
  if (hi - lo > MAX_VALORES) return null;
  const [val, acu]: [number[], number[]] = [[], []];
  let suma = 0;
  for (let k = lo; k <= hi; k++) {
    const p = d.d(k, ...pars);
    if (!(p > 0 && p < Number.POSITIVE_INFINITY)) continue;
    suma += p;
    val.push(k);
    acu.push(suma);
  }
  if (!(suma > 1 - 1e-6)) return null;
  const partes = acu.map((a) => a / suma);
  partes[partes.length - 1] = 1;
  return (u) => val[busca(partes, u)]!;
}

/** The places of the table, close together where the law has its mass and wider apart along its tails. */
function abscisas(d: Ley, pars: readonly number[]): Float64Array | null {
  const [s0, s1] = Estadistica.soporte(d, pars);
  const q = (p: number): number => Estadistica.cuantil(d, pars, p);
  const [lo, hi, mediana] = [Math.max(s0, q(COLA)), Math.min(s1, q(1 - COLA)), q(0.5)];
  const s = (q(0.75) - q(0.25)) / 8;
  if (!(hi > lo && s > 0 && Number.isFinite(hi - lo) && Number.isFinite(mediana))) return null;
  const [v0, v1] = [Math.asinh((lo - mediana) / s), Math.asinh((hi - mediana) / s)];
  const x = Float64Array.from(
    { length: TABLA_N + 1 },
    (_, i) => mediana + s * Math.sinh(v0 + ((v1 - v0) * i) / TABLA_N),
  );
  x[0] = lo;
  x[TABLA_N] = hi;
  return x;
}

function tablaContinua(d: Ley, pars: readonly number[]): Generador | null {
  const x = abscisas(d, pars);
  const f = x?.map((v) => Estadistica.acumulada(d, pars, v));
  if (!x || !f?.every(Number.isFinite)) return null;
  // Flat stretches left by rounding must still rise.
  for (let i = 1; i <= TABLA_N; i++) if (!(f[i]! > f[i - 1]!)) f[i] = f[i - 1]! + 1e-15;
  return (u) => {
    if (u <= f[0]!) return x[0]!;
    if (u >= f[TABLA_N]!) return x[TABLA_N]!;
    const i = busca(f, u);
    const [x0, f0] = [x[i - 1]!, f[i - 1]!];
    return x0 + ((x[i]! - x0) * (u - f0)) / (f[i]! - f0);
  };
}

const memoria = new Memoria<Generador | null>(24);

/** Values of a law by inversion: its closed quantile, or a table. Null when the law cannot be sampled. */
export function generador(clave: string, pars: readonly number[]): Generador | null {
  const d = Estadistica.DISTRIB[clave];
  if (!d) return null;
  if (d.Q) return (u) => d.Q!(u, ...pars);
  return memoria.de(clave, pars, () => (d.disc ? tablaDiscreta(d, pars) : tablaContinua(d, pars)));
}
