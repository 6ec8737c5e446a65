import { coma } from '../../../core/comun/texto';
import { continuas } from './continuas';
import { discretas } from './discretas';
import { positivas } from './positivas';
import type { Catalogo, Ley, Soporte, TipoPar } from './tipos';

/** The mass of a count law, only on whole numbers; one that rounding left beside a whole number counts as it. */
function soloEnteros(ley: Ley): Ley {
  return {
    ...ley,
    disc: true,
    d(x, ...pars) {
      const k = Math.round(x);
      return Number.isFinite(x) && Math.abs(x - k) <= 1e-9 * Math.max(1, Math.abs(x)) ? ley.d(k, ...pars) : 0;
    },
  };
}

const { normal, t, uniforme, triangular, cauchy, laplace, logistica, gumbel, vonmises, beta } = continuas;
const { chi2, chi, F, exponencial, erlang, lognormal, gamma, weibull, rayleigh, maxwell, seminormal, wald, pareto } =
  positivas;

const ORDENADAS: readonly (readonly [id: string, ley: Ley])[] = [
  ...Object.entries<Ley>({
    normal,
    t,
    chi2,
    chi,
    F,
    exponencial,
    erlang,
    uniforme,
    triangular,
    lognormal,
    gamma,
    beta,
    weibull,
    rayleigh,
    maxwell,
    seminormal,
    wald,
    cauchy,
    laplace,
    logistica,
    gumbel,
    pareto,
    vonmises,
  }),
  ...Object.entries<Ley>(discretas).map(([id, ley]) => [id, soloEnteros(ley)] as const),
];

/** The ids in the order in which the laws are offered: continuous ones first. */
export const DISTRIB_ORDEN: readonly string[] = ORDENADAS.map(([id]) => id);

/** The laws by id. Without a prototype: an id that no law has gives undefined. */
export const DISTRIB: Catalogo = Object.assign(
  Object.create(null) as Record<string, Ley>,
  Object.fromEntries(ORDENADAS),
);

/** What each kind of parameter accepts, in words. */
export const TIPO_TEXTO: Readonly<Record<TipoPar, string>> = {
  real: 'un número cualquiera',
  pos: 'un número mayor que 0',
  prob: 'un número entre 0 y 1',
  ent: 'un número entero',
  entpos: 'un número entero mayor o igual que 1',
};

const esEntero = (v: number): boolean => Math.abs(v - Math.round(v)) <= 1e-9;

const ACEPTA: Readonly<Record<TipoPar, (v: number) => boolean>> = {
  real: () => true,
  pos: (v) => v > 0,
  prob: (v) => v >= 0 && v <= 1,
  ent: esEntero,
  entpos: (v) => esEntero(v) && Math.round(v) >= 1,
};

/** What is wrong with the parameters, in one sentence, or null. It never changes a value. */
export function valida(d: Ley | null | undefined, pars: readonly unknown[]): string | null {
  if (!d) return 'No hay ninguna distribución elegida.';
  const valores: number[] = [];
  for (const [i, simbolo] of d.p.entries()) {
    const tipo = d.tipoPar[i] ?? 'real';
    const v = pars[i];
    if (typeof v !== 'number' || !Number.isFinite(v)) {
      return `${d.nombre}: falta el parámetro ${simbolo}. Escribe ${TIPO_TEXTO[tipo]}.`;
    }
    if (!ACEPTA[tipo](v))
      return `${d.nombre}: ${simbolo} = ${coma(String(v))} no vale; tiene que ser ${TIPO_TEXTO[tipo]}.`;
    valores.push(v);
  }
  return d.valida?.(...valores) ?? null;
}

export const soporte = (d: Ley, pars: readonly number[]): Soporte =>
  d.soporteDe?.(...pars) ?? d.soporte ?? [Number.NEGATIVE_INFINITY, Number.POSITIVE_INFINITY];

export const densidad = (d: Ley, pars: readonly number[], x: number): number => d.d(x, ...pars);

/** Where to start looking for a law's mass. */
export function centro(d: Ley, pars: readonly number[]): number {
  const media = d.media(...pars);
  if (Number.isFinite(media)) return media;
  return Number.isFinite(pars[0]) ? pars[0]! : 0;
}

/** How wide a law is around its centre. */
export function anchura(d: Ley, pars: readonly number[]): number {
  const varianza = d.varianza(...pars);
  if (varianza > 0 && varianza < Number.POSITIVE_INFINITY) return Math.sqrt(varianza);
  const escala = pars[1];
  return escala !== undefined && escala > 0 && escala < Number.POSITIVE_INFINITY ? escala : 1;
}
