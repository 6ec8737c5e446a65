import { enPosicion } from '../../../core/numerico/orden';
import { casiIguales } from './escala';

type Valores = readonly (number | null | undefined)[];

const finitos = (vals: Valores): number[] => vals.filter((v): v is number => Number.isFinite(v));

/** Where the classes begin and end: as many as asked for, or by the rule for so many values. */
function bordesDe(valores: readonly number[], clases: number): number[] {
  const n = clases > 0 ? clases : Math.max(1, Math.ceil(Math.log2(valores.length) + 1));
  let [lo, hi] = [Number.POSITIVE_INFINITY, Number.NEGATIVE_INFINITY];
  for (const v of valores) {
    lo = Math.min(lo, v);
    hi = Math.max(hi, v);
  }
  if (lo === hi || casiIguales(lo, hi)) {
    // Half a unit is nothing beside a number with 24 digits.
    const margen = Math.max(0.5, Math.abs(lo) * 1e-9);
    [lo, hi] = [lo - margen, hi + margen];
  }
  return Array.from({ length: n + 1 }, (_, i) => (i === n ? hi : lo + (i * (hi - lo)) / n));
}

/** How many values each class holds; the last one also takes its upper end. */
export function cuentaEn(bordes: readonly number[], vals: Valores): number[] {
  const n = bordes.length - 1;
  const cuentas = new Array<number>(Math.max(0, n)).fill(0);
  const [lo, ancho] = [bordes[0]!, (bordes.at(-1)! - bordes[0]!) / n];
  // a value on a border belongs to the class that it opens, also when rounding leaves it a hair below
  for (const v of finitos(vals)) cuentas[Math.max(0, Math.min(n - 1, Math.floor((v - lo) / ancho + 1e-9)))]!++;
  return cuentas;
}

export function histograma(vals: Valores, clases = 0): { bordes: number[]; cuentas: number[] } {
  const valores = finitos(vals);
  if (valores.length === 0) return { bordes: [], cuentas: [] };
  const bordes = bordesDe(valores, clases);
  return { bordes, cuentas: cuentaEn(bordes, valores) };
}

export interface Cuartiles {
  q1: number;
  mediana: number;
  q3: number;
  /** Where the whiskers end. */
  min: number;
  max: number;
  atipicos: number[];
}

export function cuartiles(vals: Valores): Cuartiles | null {
  const v = Float64Array.from(finitos(vals)).sort();
  if (v.length === 0) return null;
  const [q1, mediana, q3] = [0.25, 0.5, 0.75].map((p) => enPosicion(v, (v.length - 1) * p)) as [number, number, number];
  const valla = 1.5 * (q3 - q1);
  const dentro = v.filter((x) => x >= q1 - valla && x <= q3 + valla);
  return {
    q1,
    mediana,
    q3,
    min: dentro[0]!,
    max: dentro.at(-1)!,
    atipicos: [...v.filter((x) => x < q1 - valla || x > q3 + valla)],
  };
}
