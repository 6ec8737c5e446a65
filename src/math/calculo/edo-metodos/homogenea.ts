/*
 * Finds by sampling whether a function of two variables is homogeneous, and from that whether M dx
 * + N dy = 0 is. gradoHomogeneo takes finite values at fixed places of the window, turns the
 * growth of f under scaling into exponents and accepts a degree when they agree. homogenea does
 * this for M and N and compares the degrees, and explica words the outcome. A positive answer
 * rests on the sampled points and is no proof. Failures come back as a Grado with its reason,
 * while a bad window throws.
 */
import { compruebaVentana } from './malla';
import type { Funcion2, Ventana } from './tipos';

/** f(t·x, t·y) = t^grado·f(x, y), or why not. */
export interface Grado {
  ok: boolean;
  grado: number | null;
  detalle: string | null;
}

export interface Homogenea {
  homogenea: boolean;
  grado: number | null;
  gradoM: number | null;
  gradoN: number | null;
  detalle: string;
}

/** Where in the window to look, as fractions of its sides; none of them on an axis of a usual window. */
const FRACS = [0.07, 0.19, 0.34, 0.58, 0.73, 0.94].flatMap((fx) =>
  [0.11, 0.37, 0.62, 0.89].map((fy) => [fx, fy] as const),
);
/**
 * The factor 1 is useless here, as its logarithm is 0. A function that repeats its pattern at each
 * doubling could satisfy 2 and 0.5, which 3 tends to expose.
 */
const T_ESCALA = [2, 0.5, 3];

const fallo = (detalle: string): Grado => ({ ok: false, grado: null, detalle });
const cifras4 = (x: number): number => Number(x.toPrecision(4));

interface Muestra {
  x: number;
  y: number;
  f: number;
}

/**
 * Up to 24 points; those on an axis are left out, since a quotient such as y/x may have no value
 * there.
 */
function muestrea(f: Funcion2, { x0, x1, y0, y1 }: Ventana): Muestra[] {
  return FRACS.map(([fx, fy]) => ({ x: x0 + fx * (x1 - x0), y: y0 + fy * (y1 - y0) }))
    .filter(({ x, y }) => x !== 0 && y !== 0)
    .map(({ x, y }) => ({ x, y, f: f(x, y) }))
    .filter((p) => Number.isFinite(p.f));
}

/** The exponent that each point and factor gives; null when f changes its sign on the way. */
function exponentes(f: Funcion2, puntos: readonly Muestra[]): number[] | null {
  const lista: number[] = [];
  let cambia = false;
  for (const p of puntos) {
    for (const t of T_ESCALA) {
      const ft = f(t * p.x, t * p.y);
      // The point's remaining factors are skipped, but the exponents it has already given stay.
      if (!Number.isFinite(ft)) break;
      if (Math.sign(ft) !== Math.sign(p.f)) {
        cambia = true;
        break;
      }
      // For x² − y² and t = 2 the value grows by 4, and log 4 / log 2 = 2. The caller has removed
      // points with f = 0, so the division holds.
      lista.push(Math.log(Math.abs(ft / p.f)) / Math.log(t));
    }
  }
  return cambia ? null : lista;
}

export function gradoHomogeneo(f: Funcion2, ventana: Ventana): Grado {
  compruebaVentana(ventana);
  const puntos = muestrea(f, ventana);
  const escala = puntos.reduce((m, p) => Math.max(m, Math.abs(p.f)), 0);
  if (escala === 0) return fallo('la función vale 0 en todos los puntos de muestra');
  // The threshold is relative to the largest sample, so tiny functions pass, while values near a
  // zero of f, where rounding spoils the quotient, do not.
  const ks = exponentes(
    f,
    puntos.filter((p) => Math.abs(p.f) > 1e-9 * escala),
  );
  if (!ks) return fallo('f(tx, ty) cambia de signo respecto a f(x, y): no es t^k·f(x, y)');
  if (ks.length < 6) return fallo('no hay puntos suficientes donde f sea finita y distinta de cero');
  const k = ks.reduce((s, x) => s + x, 0) / ks.length;
  const [menor, mayor] = [Math.min(...ks), Math.max(...ks)];
  if (mayor - menor > 2e-6 * Math.max(1, Math.abs(k))) {
    const entre = `entre ${cifras4(menor)} y ${cifras4(mayor)}`;
    return fallo(`el exponente k sale distinto según el punto (${entre}): no es homogénea`);
  }
  // Math.round gives −0 for a tiny negative k; adding 0 makes it a plain 0.
  const entero = Math.round(k) + 0;
  // A degree such as 0.5 is kept as measured; 1.9999999 becomes 2.
  return { ok: true, grado: Math.abs(k - entero) <= 1e-6 ? entero : k, detalle: null };
}

function explica(m: Grado, n: Grado, iguales: boolean): string {
  if (iguales) {
    return (
      `M y N son homogéneas del mismo grado ${m.grado}: la ecuación es homogénea y la sustitución y = u·x la hace ` +
      'separable.'
    );
  }
  if (m.ok && n.ok) {
    return `M es homogénea de grado ${m.grado} pero N de grado ${n.grado}: grados distintos, la ecuación no es homogénea.`;
  }
  if (n.ok) return `N es homogénea de grado ${n.grado} pero M no (${m.detalle}).`;
  if (m.ok) return `M es homogénea de grado ${m.grado} pero N no (${n.detalle}).`;
  return `Ni M ni N son homogéneas (M: ${m.detalle}; N: ${n.detalle}).`;
}

/** Whether M dx + N dy = 0 is homogeneous, with the reason. */
export function homogenea(M: Funcion2, N: Funcion2, ventana: Ventana): Homogenea {
  const [m, n] = [gradoHomogeneo(M, ventana), gradoHomogeneo(N, ventana)];
  // A failed degree is null and rules out equality. The tolerance serves degrees that were not
  // rounded to a whole number.
  const iguales =
    m.grado !== null && n.grado !== null && Math.abs(m.grado - n.grado) <= 1e-6 * Math.max(1, Math.abs(m.grado));
  return {
    homogenea: iguales,
    grado: iguales ? m.grado : null,
    gradoM: m.grado,
    gradoN: n.grado,
    detalle: explica(m, n, iguales),
  };
}
