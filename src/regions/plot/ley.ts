import type { TrazoGrafica, VistaGrafica } from '../../core/ajenos';
import { DISTRIB, soporte } from '../../math/estadistica/distribuciones/catalogo';
import { leyDe, parametrosDe } from './muestrea/distribucion';

const o = (...valores: number[]): number => valores.find(Number.isFinite) ?? 0;
const positivo = (v: number | undefined): number => (v !== undefined && v > 0 && Number.isFinite(v) ? v : Number.NaN);

const intenta = (f: () => number): number => {
  try {
    return f();
  } catch {
    return Number.NaN;
  }
};

/** Up to half of its power of ten: 0.46 is 0.5, 1.3 is 1.5. */
function redondea(alto: number): number {
  const p = 10 ** Math.floor(Math.log10(alto));
  return (Math.ceil((alto / p) * 2) / 2) * p;
}

/** The window that shows a law: four deviations around its mean, as far as it has values. */
export function vistaDeLey(t: TrazoGrafica): Pick<VistaGrafica, 'x0' | 'x1' | 'y0' | 'y1'> {
  const ley = DISTRIB[leyDe(t)]!;
  const pars = ley.p.map((_, j) => {
    const v = parametrosDe(t)[j];
    return o(typeof v === 'string' && !v.trim() ? Number.NaN : Number(v ?? Number.NaN), ley.def[j]!);
  });
  const media = o(
    intenta(() => ley.media(...pars)),
    pars[0]!,
  );
  const s = o(Math.sqrt(positivo(intenta(() => ley.varianza(...pars)))), positivo(pars[1]), 1);
  const [lo, hi] = soporte(ley, pars);
  let [x0, x1] = [media - 4 * s, media + 4 * s];
  const margen = (): number => (ley.disc ? 1 : (0.15 * (x1 - x0)) / 8);
  if (Number.isFinite(lo)) x0 = Math.max(x0, lo) - margen();
  if (Number.isFinite(hi)) x1 = Math.min(x1, hi) + margen();
  if (!(x1 > x0)) [x0, x1] = [media - 1, media + 1];
  const alturas = Array.from({ length: 201 }, (_, k) => {
    const x = x0 + ((x1 - x0) * k) / 200;
    return ley.d(ley.disc ? Math.round(x) : x, ...pars);
  });
  const alto = Math.max(...alturas.filter(Number.isFinite), 0) || 1;
  return { x0, x1, y0: -0.08 * alto, y1: redondea(1.15 * alto) };
}
