import { finito } from './punto';
import type { Intervalo, Marca, PuntoRecta, Recta } from './tipos';

/** A window around the values with room on both sides. */
function ventana(xs: readonly number[]): [number, number] {
  if (!xs.length) return [-5, 5];
  const [mn, mx] = [Math.min(...xs), Math.max(...xs)];
  // A lone point, or points closer than a unit can show, get a window of their own size.
  const talla = mx - mn || Math.abs(mx);
  const d = 0.35 * (talla > 0 && talla < 1e-3 ? talla : Math.max(mx - mn, 2));
  const r: [number, number] = [mn - d, mx + d];
  if (r.every(Number.isFinite) && r[1] > r[0]) return r;
  return [-5, 5];
}

/** The solution as it is drawn on the number line. */
export function rectaDe(solucion: readonly Intervalo[], criticos: readonly Marca[]): Recta {
  const marcas = criticos.filter(finito);
  const extremos = solucion.flatMap((i) => [i.a, i.b]).filter(finito);
  const [x0, x1] = ventana([...marcas, ...extremos].map((p) => p.x));
  const puntos: PuntoRecta[] = [];
  for (const { a, ai, b, bi } of solucion) {
    if (finito(a)) puntos.push({ x: a.x, lleno: ai, txt: a.txt, tex: a.tex });
    if (finito(b) && a.x !== b.x) puntos.push({ x: b.x, lleno: bi, txt: b.txt, tex: b.tex });
  }
  for (const { x, txt, tex, tipo, fuera } of marcas) {
    const ya = puntos.filter((p) => Math.abs(p.x - x) <= 1e-11 * Math.abs(x));
    for (const p of ya) Object.assign(p, { tipo, fuera: tipo === 'polo' || tipo === 'hueco' });
    // A border inside the solution belongs to it.
    if (!ya.length) puntos.push({ x, lleno: !fuera, txt, tex, tipo, fuera });
  }
  return {
    x0,
    x1,
    trozos: solucion.map(({ a, ai, b, bi }) => ({
      a: Math.max(a.x, x0),
      b: Math.min(b.x, x1),
      ai,
      bi,
      infA: !finito(a),
      infB: !finito(b),
    })),
    puntos: puntos.sort((p, q) => p.x - q.x),
    marcas: marcas.map(({ x, txt, tex, tipo }) => ({ x, txt, tex, tipo })),
  };
}
