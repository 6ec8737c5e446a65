import { unitLatex } from '../../core/unidades/rotulo';
import { LabRegion } from '../../regions/lab';

const PREFIJOS = [
  [1e9, 'G'],
  [1e6, 'M'],
  [1e3, 'k'],
  [1, ''],
  [1e-3, 'm'],
  [1e-6, 'µ'],
  [1e-9, 'n'],
  [1e-12, 'p'],
] as const;

/** What rounds up to the next prefix takes it: 999,6 Ω with three digits are 1 kΩ. */
const CASI = 0.9995;

/** The number to write, and the prefix before its unit. */
function conPrefijo(x: number, cifras: number): [mantisa: number, prefijo: string] {
  if (x === 0) return [0, ''];
  const [factor, prefijo] = PREFIJOS.find(([f]) => Math.abs(x) >= f * CASI) ?? PREFIJOS.at(-1)!;
  return [Number((x / factor).toPrecision(cifras)), prefijo];
}

/** A quantity with the prefix that suits it: «4,7 kΩ». */
export function si(x: number, unidad: string, cifras = 4): string {
  if (!Number.isFinite(x)) return '—';
  const [mantisa, prefijo] = conPrefijo(x, cifras);
  return `${LabRegion.cif(mantisa, cifras)} ${prefijo}${unidad}`;
}

/** The same in a formula. */
export function siTex(x: number, unidad: string, cifras = 4): string {
  if (!Number.isFinite(x)) return '\\text{—}';
  const [mantisa, prefijo] = conPrefijo(x, cifras);
  return `${LabRegion.cifTex(mantisa, cifras)}\\ ${unitLatex((prefijo + unidad).replace('Ω', 'ohm')).replace(/^\\,/, '')}`;
}

/** Both sides of a «<» in a formula, with as many digits as it takes to see that they differ. */
export function comparadasTex(a: number, b: number, cifras: number): [a: string, b: string] {
  const con = (n: number): [string, string] => [LabRegion.cifTex(a, n), LabRegion.cifTex(b, n)];
  for (let n = cifras; n <= 12; n++) {
    const [x, y] = con(n);
    if (x !== y) return [x, y];
  }
  return con(cifras);
}

/** Numbers of an axis that are read at a glance. */
const [POCO, MUCHO] = [0.1, 1e4];

/** What counts a magnitude on an axis that goes up to `x`, and how many of it make one: 12 mA, and not 0,012 A. */
export function unidadEje(x: number, unidad: string): [por: number, unidad: string] {
  const talla = Math.abs(x);
  if (!Number.isFinite(talla) || talla === 0 || (talla >= POCO && talla < MUCHO)) return [1, unidad];
  const [factor, prefijo] = PREFIJOS.find(([f]) => talla >= f) ?? PREFIJOS.at(-1)!;
  return [1 / factor, prefijo + unidad];
}

const TIEMPOS = [
  [1, 's'],
  [1e3, 'ms'],
  [1e6, 'µs'],
  [1e9, 'ns'],
  [1e12, 'ps'],
] as const;
/** A graph of fewer units is in the next smaller one. */
const POCAS = 2;

/** What counts a time on the axis, and how many of it make a second. */
export const unidadTiempo = (tFin: number): (typeof TIEMPOS)[number] =>
  TIEMPOS.find(([por]) => tFin * por >= POCAS) ?? TIEMPOS.at(-1)!;
