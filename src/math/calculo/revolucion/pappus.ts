/*
 * Gets a volume as the area between two curves times the circle that its centroid travels. Three
 * integrals over the same pieces, cut where the curves cross, give the area and its two moments,
 * whose quotients are the centroid. Samples of both curves set the scale for a zero area and tell
 * whether the region lies on one side of the axis; if not, V is still returned but vale is false.
 */
import { aHoja, distancia } from './eje';
import { integraTramos } from './integra';
import { ceros } from './revisa';
import type { Eje, Funcion, Opciones, Pappus } from './tipos';

const SIN_AREA = 'la región no tiene área: las dos curvas coinciden.';
const CRUZA =
  'la región cruza el eje de giro: la mitad de un lado y la del otro barren el mismo sitio, y ahí Pappus mide otra cosa.';

/** The area of the region times the way of its centroid. */
export function pappus(f: Funcion, g: Funcion | null, a: number, b: number, eje: Eje, op: Opciones = {}): Pappus {
  const base: Funcion = g ?? (() => 0);
  const alto: Funcion = (u) => Math.abs(f(u) - base(u));
  const { variable = 'x', ...resto } = op;
  const cortes = ceros((u) => f(u) - base(u), a, b, op.nodos);
  const de = (h: Funcion) => integraTramos(h, a, b, cortes, resto);
  const franjas = Array.from({ length: 201 }, (_, i) => {
    const u = a + ((b - a) * i) / 200;
    return [u, f(u), base(u)] as const;
  }).filter(([, p, q]) => Number.isFinite(p) && Number.isFinite(q));
  const talla = Math.max(...franjas.map(([, p, q]) => Math.max(Math.abs(p), Math.abs(q))));
  const integral = de(alto);
  const A = integral.valor;
  // Written as a negation so that a NaN area is refused as well.
  if (!(Math.abs(A) > 1e-14 * Math.abs(b - a) * talla)) {
    return { V: Number.NaN, error: Number.NaN, metodo: 'pappus', area: 0, vale: false, porque: SIN_AREA, integral };
  }
  const Mu = de((u) => u * alto(u));
  // A thin strip has its own centroid halfway between the curves, hence the mean of both heights.
  const Mv = de((u) => ((f(u) + base(u)) / 2) * alto(u));
  const [u, v] = [Mu.valor / A, Mv.valor / A];
  const [x, y] = aHoja(u, v, variable);
  const d = Math.abs(distancia(x, y, eje));
  const lados = franjas.flatMap(([w, p, q]) =>
    [p, q, (p + q) / 2].map((z) => distancia(...aHoja(w, z, variable), eje)),
  );
  // Distances this small count as 0, so a region that only touches the axis is not taken to cross
  // it.
  const nada = 1e-10 * Math.max(...lados.map(Math.abs));
  const cruza = lados.some((s) => s > nada) && lados.some((s) => s < -nada);
  return {
    V: 2 * Math.PI * d * Math.abs(A),
    error: 2 * Math.PI * (d * integral.error + Mu.error + Mv.error),
    metodo: 'pappus',
    area: Math.abs(A),
    centroide: { u, v, x, y },
    d,
    vale: !cruza,
    porque: cruza ? CRUZA : '',
    integral,
  };
}
