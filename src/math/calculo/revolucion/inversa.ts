/*
 * Finds the volume swept round a vertical line x = k by slicing in y instead of x. The curve is
 * first sampled to see that it is finite, not negative and monotone; then each height gets its x
 * by bisection, and the ring there is integrated. A refusal comes back as a value, with its reason
 * and a NaN volume.
 */
import { TexFmt } from '../../formulas/texfmt';
import { exacta } from './exacta';
import { integra } from './integra';
import type { Funcion, Opciones, PorInversa, SinInversa } from './tipos';

const niega = (porque: string): SinInversa => ({ vale: false, porque, V: Number.NaN });

/** The heights that f passes through, or why it has no inverse there. */
function recorre(f: Funcion, a: number, b: number): { creciente: boolean } | SinInversa {
  const y = Array.from({ length: 161 }, (_, i) => f(a + ((b - a) * i) / 160));
  if (!y.every(Number.isFinite)) return niega('La función no está definida en todo el intervalo.');
  const talla = Math.max(...y.map(Math.abs));
  if (Math.min(...y) < -1e-9 * talla) {
    return niega('Para este camino hace falta que f no baje del eje: aquí f se hace negativa.');
  }
  // Steps within 1e-12 of the largest height count as flat, so rounding noise does not break
  // monotony; a constant f passes as rising.
  const saltos = y.slice(1).map((v, i) => v - y[i]!);
  const sube = saltos.filter((d) => d > 1e-12 * talla).length;
  const baja = saltos.filter((d) => d < -1e-12 * talla).length;
  if (!sube || !baja) return { creciente: sube >= baja };
  return niega(
    `f NO es monótona en [${TexFmt.txt(a)}, ${TexFmt.txt(b)}]: a una misma altura y le corresponden varios x, así que no hay una sola función inversa x = f⁻¹(y) y el método de los discos no se puede plantear directamente. Es exactamente el caso donde las capas salvan el ejercicio.`,
  );
}

/** The region under y = f(x) turns round x = k, outside it, and is cut in discs: through the inverse of f. */
export function discosPorInversa(
  f: Funcion,
  a: number,
  b: number,
  k: number,
  op: Opciones = {},
): PorInversa | SinInversa {
  const visto = recorre(f, a, b);
  if ('vale' in visto) return visto;
  const { creciente } = visto;
  const [yBajo, yAlto] = [Math.min(f(a), f(b)), Math.max(f(a), f(b))];
  const inversa: Funcion = (y) => {
    let [lo, hi] = [a, b];
    for (let i = 0; i < 80; i++) {
      const m = (lo + hi) / 2;
      // On a rising f a value below y means the answer lies to the right of m; on a falling f, to
      // the left.
      if (f(m) < y === creciente) lo = m;
      else hi = m;
    }
    return (lo + hi) / 2;
  };
  /** The ring that a strip from x = p to x = q sweeps, over π. */
  const corona = (p: number, q: number): number => Math.abs((p - k) ** 2 - (q - k) ** 2);
  // The region at height y reaches from the inverse to b if f rises, and from a if it falls.
  const anillo: Funcion = (y) => (creciente ? corona(inversa(y), b) : corona(a, inversa(y)));
  const [R, r] = [Math.max(Math.abs(a - k), Math.abs(b - k)), Math.min(Math.abs(a - k), Math.abs(b - k))];
  const integral = integra(anillo, yBajo, yAlto, { tol: 1e-10, ...op });
  // Below the lowest height every slice spans the whole interval: a plain ring, which needs no
  // integral.
  const base = Math.PI * (R * R - r * r) * yBajo;
  const superior = Math.PI * integral.valor;
  return {
    vale: true,
    porque: '',
    exacta: Math.abs(yBajo) <= 1e-14 * yAlto ? exacta(anillo, yBajo, yAlto, Math.PI, op) : null,
    V: base + superior,
    error: Math.PI * integral.error,
    base,
    superior,
    creciente,
    R,
    r,
    yBajo,
    yAlto,
    integral,
    inversa,
  };
}
