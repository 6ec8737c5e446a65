import { numeroLlano } from '../../../core/comun/texto';
import { Estadistica, type Ley } from '../distribuciones';
import { asimetria, simetrica } from './sesgo';
import { sumaDe } from './sumas';
import type { Analisis, Calidad } from './tipos';

/** Skewness of the mean below which its bell no longer looks lopsided. */
export const UMBRAL_SESGO = 0.2;
/** The rule of thumb. */
export const N_BOLSILLO = 30;

const NO_SE_APLICA = 'el teorema central del límite NO se aplica';

function sinMedia({ nombre }: Ley, mu: number): string {
  const ley = `La ${nombre} con estos parámetros`;
  if (!Number.isNaN(mu)) return `${ley} tiene media INFINITA, así que X̄ no se acerca a ningún número: ${NO_SE_APLICA}.`;
  return `${ley} NO tiene media: la integral que la define no converge. El teorema central del límite NO se aplica, y promediar n datos no se acerca a nada.`;
}

const sinVarianza = ({ nombre }: Ley, mu: number): string =>
  `La ${nombre} con estos parámetros tiene media μ = ${numeroLlano(mu)} pero la varianza es INFINITA. La media de la muestra sigue valiendo μ, pero σ/√n no significa nada (σ = ∞) y la forma de X̄ no tiende a una normal: el teorema central del límite, tal como se enuncia en clase, NO se aplica.`;

/** The size at which the skewness of the mean falls to the threshold; a hair above a whole number counts as it. */
function sugerido(g1: number): number {
  const b = (g1 / UMBRAL_SESGO) ** 2;
  return Math.max(N_BOLSILLO, Math.ceil(b - 1e-6 * Math.max(1, b)));
}

function calidadDe({ normal, n, nSugerido, d, pars, mu, sigma }: Analisis): Calidad {
  if (normal) return 'exacta';
  if (n < N_BOLSILLO) return 'dudosa';
  // Without a skewness the bell is good only where nothing makes it lean.
  const buena = nSugerido === null ? simetrica(d!, pars, mu, sigma) : n >= nSugerido;
  return buena ? 'buena' : 'aceptable';
}

function inicial(clave: string, pars: readonly number[], n: number): Analisis {
  const nada = Number.NaN;
  return {
    clave,
    d: Estadistica.DISTRIB[clave],
    pars,
    n,
    aplica: false,
    motivo: null,
    mu: nada,
    varianza: nada,
    sigma: nada,
    muX: nada,
    ee: nada,
    asimetria: nada,
    asimetriaX: nada,
    nSugerido: null,
    calidad: 'no',
    exacta: null,
    normal: clave === 'normal',
  };
}

/** What the mean of n values of a law is like, and whether the central limit theorem holds for it. */
export function tcl(clave: string, pars: readonly number[], n: number): Analisis {
  const r = inicial(clave, pars, n);
  const { d } = r;
  r.motivo = Estadistica.valida(d, pars);
  if (!d || r.motivo) return r;
  if (!(n >= 1 && n < Number.POSITIVE_INFINITY)) {
    r.motivo = 'El tamaño de la muestra n tiene que ser un entero mayor o igual que 1.';
    return r;
  }
  r.n = Math.round(n);
  r.mu = d.media(...pars);
  r.varianza = d.varianza(...pars);
  r.sigma = Math.sqrt(r.varianza);
  r.exacta = sumaDe(clave, pars, r.n);
  if (!Number.isFinite(r.mu)) r.motivo = sinMedia(d, r.mu);
  else if (!Number.isFinite(r.varianza)) r.motivo = sinVarianza(d, r.mu);
  if (r.motivo) return r;
  r.aplica = true;
  r.muX = r.mu;
  r.ee = r.sigma / Math.sqrt(r.n);
  r.asimetria = asimetria(clave, pars);
  r.asimetriaX = r.asimetria / Math.sqrt(r.n);
  if (!Number.isNaN(r.asimetria)) r.nSugerido = sugerido(r.asimetria);
  r.calidad = calidadDe(r);
  return r;
}
