import { simpson } from '../../../core/numerico/cuadratura';
import { type Avance, sumaAgotada, TOPE_TERMINOS } from './agotada';
import { anchura, centro, soporte } from './catalogo';
import type { Ley, Probabilidad } from './tipos';

/** At most so many whole numbers are added one by one. */
const SUMA_DIRECTA = 5000;
/** A difference of two probabilities counts only when it keeps more than this part of them. */
const EPS_RESTA = 1e-8;
/** Beyond so many widths from the centre a density counts as zero. */
const LEJOS = 60;

/** Into [0, 1]; what is not a number stays so. */
const recorta = (v: number): number => (Number.isNaN(v) ? v : Math.min(1, Math.max(0, v)));

const VACIO: Probabilidad = { p: 0, completa: true, camino: 'vacio', terminos: 0, aviso: null };

const sinNumero = (d: Ley): string =>
  `${d.nombre}: con estos parámetros alguna de las probabilidades se sale del rango de la máquina y no hay número honesto que dar. Prueba con valores más pequeños.`;

/** P(a < X ≤ b) from the exact function of the law, by whichever tail keeps its digits; null when neither does. */
function porResta(d: Ley, pars: readonly number[], a: number, b: number): number | null {
  const tramos = [
    [a === Number.NEGATIVE_INFINITY ? 0 : d.F?.(a, ...pars), b === Number.POSITIVE_INFINITY ? 1 : d.F?.(b, ...pars)],
    [b === Number.POSITIVE_INFINITY ? 0 : d.S?.(b, ...pars), a === Number.NEGATIVE_INFINITY ? 1 : d.S?.(a, ...pars)],
  ] as const;
  const validos = tramos.filter(
    (t): t is readonly [number, number] =>
      Number.isFinite(t[0]) && Number.isFinite(t[1]) && t[1]! - t[0]! > EPS_RESTA * t[1]!,
  );
  const mejor = validos.sort((x, y) => x[1] - y[1])[0];
  return mejor ? mejor[1] - mejor[0] : null;
}

function sumaLlana(d: Ley, pars: readonly number[], k0: number, k1: number): number {
  let s = 0;
  for (let k = k0; k <= k1; k++) s += d.d(k, ...pars);
  return s;
}

const sumada = (d: Ley, p: number, camino: 'suma' | 'agotada', terminos: number): Probabilidad => ({
  p: recorta(p),
  completa: !Number.isNaN(p),
  camino,
  terminos,
  aviso: Number.isNaN(p) ? sinNumero(d) : null,
});

function discreta(d: Ley, pars: readonly number[], a: number, b: number): Probabilidad {
  const [s0, s1] = soporte(d, pars);
  const k0 = Math.max(Math.ceil(a - 1e-9), Math.round(s0));
  const k1 = Math.min(Math.floor(b + 1e-9), Math.round(s1));
  if (!(k1 >= k0) || k0 === Number.POSITIVE_INFINITY || k1 === Number.NEGATIVE_INFINITY) return { ...VACIO };
  const cuantos = k1 - k0 + 1;
  if (cuantos <= SUMA_DIRECTA) return sumada(d, sumaLlana(d, pars, k0, k1), 'suma', cuantos);
  const resta = porResta(d, pars, k0 - 1, k1);
  if (resta !== null) return { ...VACIO, p: recorta(resta), camino: 'resta' };
  const avance: Avance = { completo: true, terminos: 0 };
  const r = sumada(d, sumaAgotada(d, pars, k0, k1, avance), 'agotada', 0);
  r.terminos = avance.terminos;
  if (avance.completo || r.aviso) return r;
  r.completa = false;
  r.aviso = `${d.nombre}: el tramo pedido tiene más de ${TOPE_TERMINOS} valores y la masa no se agota en ellos. El número que se enseña es lo sumado hasta ahí, así que la probabilidad de verdad es esa o MAYOR. Estrecha el tramo o baja los parámetros.`;
  return r;
}

/** The density summed with a step that follows the width of the law, so that no narrow bell is stepped over. */
function integrada(d: Ley, pars: readonly number[], a: number, b: number): number {
  const ancho = anchura(d, pars);
  const c = centro(d, pars);
  const [s0, s1] = soporte(d, pars);
  const lo = Math.max(a, s0, c - LEJOS * ancho);
  const hi = Math.min(b, s1, c + LEJOS * ancho);
  if (!(hi > lo)) return 0;
  const n = Math.min(24000, Math.max(200, Math.round((hi - lo) / (ancho / 40))));
  return simpson(
    (x) => {
      const y = d.d(x, ...pars);
      return Number.isFinite(y) ? y : 0;
    },
    lo,
    hi,
    n,
  );
}

function continua(d: Ley, pars: readonly number[], a: number, b: number): Probabilidad {
  const integral = integrada(d, pars, a, b);
  const exacta = porResta(d, pars, a, b);
  if (exacta !== null && Math.abs(exacta - integral) > 1e-9 * exacta) {
    return { ...VACIO, p: recorta(exacta), camino: 'resta' };
  }
  return integral === 0 ? { ...VACIO } : { ...VACIO, p: recorta(integral), camino: 'simpson' };
}

/** P(a ≤ X ≤ b), how it was obtained, and a sentence when it is not all of it. */
export function probEntreConAviso(
  d: Ley | null | undefined,
  pars: readonly number[],
  a: number,
  b: number,
): Probabilidad {
  if (!d) return { ...VACIO, p: Number.NaN, completa: false, aviso: 'No hay ninguna distribución elegida.' };
  if (!(b >= a)) return { ...VACIO };
  return d.disc ? discreta(d, pars, a, b) : continua(d, pars, a, b);
}

export const probEntre = (d: Ley | null | undefined, pars: readonly number[], a: number, b: number): number =>
  probEntreConAviso(d, pars, a, b).p;

/** P(X ≤ x). */
export function acumulada(d: Ley, pars: readonly number[], x: number): number {
  const [lo, hi] = soporte(d, pars);
  if (x === Number.POSITIVE_INFINITY || x === Number.NEGATIVE_INFINITY) return x > 0 ? 1 : 0;
  const exacta = d.F?.(x, ...pars);
  if (Number.isFinite(exacta)) return recorta(exacta!);
  if (d.disc) return probEntre(d, pars, lo, x);
  const [c, ancho] = [centro(d, pars), LEJOS * anchura(d, pars)];
  if (x >= c + ancho && hi === Number.POSITIVE_INFINITY) return 1;
  return x <= lo ? 0 : probEntre(d, pars, Math.max(lo, c - ancho), x);
}
