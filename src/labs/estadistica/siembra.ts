import { numeroEscrito } from '../../core/comun/bloque';
import { Estadistica, type Ley } from '../../math/estadistica/distribuciones';
import type { EstadisticaLab } from '.';
import { type FAM_MUESTREO, type FAM_PROB, leyDe } from './parametros';

const { DISTRIB, cuantil, soporte, valida } = Estadistica;

export type Fam = typeof FAM_PROB | typeof FAM_MUESTREO;
type Clave = Fam['par'][number] | Fam['extra'][number];
type Tras = (lab: EstadisticaLab, d: Ley, vals: readonly number[]) => void;

/** How far from an end a value counts as beyond it. */
const BORDE = 1e-9;
/** So many standard errors away the probability is a round 0 or 1. */
const LEJOS = 8;

/** A calculated value as a field holds it; null leaves the field alone. */
export function paraCampo(v: number, entero = false): string | null {
  if (!Number.isFinite(v)) return null;
  // halving leaves −2·10⁻¹⁶ where the answer is 0
  if (Math.abs(v) < 1e-12) return '0';
  return String(entero ? Math.round(v) : Number(v.toPrecision(4)));
}

const lee = (texto: string): number => (texto.trim() ? numeroEscrito(texto) : Number.NaN);

/** Whether a value suits the j-th parameter of a law by itself. */
const sirve = (d: Ley, j: number, v: number): boolean =>
  Number.isFinite(v) &&
  valida({ ...d, p: d.p.slice(j, j + 1), tipoPar: d.tipoPar.slice(j, j + 1), valida: undefined } as Ley, [v]) === null;

function recuerda(lab: EstadisticaLab, d: Ley, fam: Fam): boolean {
  const guardado = lab._memoria[fam.sel][lab.val(fam.sel)];
  if (!guardado) return false;
  const vals = d.p.map((_, j) => Number(guardado[fam.par[j]!] ?? ''));
  if (!vals.every((v, j) => sirve(d, j, v)) || valida(d, vals)) return false;
  for (const [k, v] of Object.entries(guardado)) lab.pon(k as Clave, v);
  return true;
}

/**
 * The parameters of a law that was just chosen: those that it had when it was left, else the values of the law before it
 * that go by the same letter, else its own.
 */
export function siembra(lab: EstadisticaLab, anterior: string, fam: Fam, tras: Tras): void {
  const [antes, d] = [DISTRIB[anterior], leyDe(lab, fam)];
  if (!antes || antes === d) return;
  const claves: readonly Clave[] = [...fam.par, ...fam.extra];
  lab._memoria[fam.sel][anterior] = Object.fromEntries(claves.map((k) => [k, lab.val(k)]));
  if (recuerda(lab, d, fam)) return;
  const heredados = d.p.map((simbolo, j) => {
    const i = antes.p.indexOf(simbolo);
    const v = i < 0 ? Number.NaN : lee(lab.val(fam.par[i]!));
    return sirve(d, j, v) ? v : d.def[j]!;
  });
  const vals = valida(d, heredados) ? [...d.def] : heredados;
  vals.forEach((v, j) => {
    lab.pon(fam.par[j]!, String(v));
  });
  tras(lab, d, vals);
}

/** The point and the interval move only when the new law does not reach them. */
export function siembraX(lab: EstadisticaLab, d: Ley, vals: readonly number[]): void {
  const [lo, hi] = soporte(d, vals);
  const margen = d.disc ? -BORDE : BORDE;
  const fuera = (k: 'kx' | 'ka' | 'kb'): boolean => {
    const v = lee(lab.val(k));
    // half a success is no value of a law that counts
    return !(v > lo + margen && v < hi - margen) || (k === 'kx' && !!d.disc && !Number.isInteger(v));
  };
  const pon = (k: 'kx' | 'ka' | 'kb', p: number): void => {
    const texto = paraCampo(cuantil(d, vals, p), d.disc);
    if (texto !== null) lab.pon(k, texto);
  };
  if (fuera('kx')) pon('kx', 0.5);
  const escritos = (['ka', 'kb'] as const).filter((k) => lab.val(k).trim());
  // one alone might end on the wrong side of the other
  if (escritos.some(fuera)) for (const k of escritos) pon(k, k === 'ka' ? 0.25 : 0.75);
}

/** The interval of the mean moves only when it says nothing any more. */
export function siembraAB(lab: EstadisticaLab, d: Ley, vals: readonly number[]): void {
  const leido = Math.round(lee(lab.val('mn')));
  const n = Math.max(1, leido || 1);
  const [mu, varianza] = [d.media(...vals), d.varianza(...vals)];
  const ee = Math.sqrt(varianza / n);
  const hayError = Number.isFinite(mu) && ee > 0 && Number.isFinite(ee);
  const [a, b] = [lee(lab.val('ma')), lee(lab.val('mb'))];
  if (hayError && b >= a && [a, b].every((v) => Math.abs(v - mu) <= LEJOS * ee)) return;
  const nuevos = hayError
    ? [paraCampo(mu - ee), paraCampo(mu + ee)]
    : [0.25, 0.75].map((p) => paraCampo(cuantil(d, vals, p), d.disc));
  if (nuevos.includes(null)) return;
  lab.pon('ma', nuevos[0]!);
  lab.pon('mb', nuevos[1]!);
}
