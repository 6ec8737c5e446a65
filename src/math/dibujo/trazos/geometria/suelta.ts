import type { AlgunTrazo, Trazo, TrazoDe } from '../../../../core/ajenos';
import type { P2 } from '../../../../kits/plano/tipos';
import { conocido } from '../limpia';
import { conXF, xfDe } from './asas';
import { aplica, aplicaXF, cajaBase, centroDe, extremos, type Matriz, matrizXF } from './cajas';
import { descompone, detL, type L2, linealDe, mulL, svd2 } from './lineal';
import { mueve } from './mueve';

type Grupo = TrazoDe<'grupo'>;

/** Groups of one that carry what their child could not take in; nothing that is saved. */
const envueltos = new WeakSet<object>();
export const esEnvuelto = (t: AlgunTrazo): boolean => envueltos.has(t);

function deformaCurva(h: TrazoDe<'elipse' | 'circ' | 'arco'>, L: L2, c: P2): Trazo {
  const [rx, ry] = h.t === 'elipse' ? [h.rx, h.ry] : [h.r, h.r];
  const { s1, s2, theta, phi } = svd2(mulL(L, { a: rx, b: 0, c: 0, d: ry }));
  const rot = (phi * 180) / Math.PI;
  if (h.t === 'arco') {
    return conXF({ ...h, o: c, r: s1, a0: h.a0 + theta, a1: h.a1 + theta }, { rot, sx: 1, sy: s2 / s1 });
  }
  const { c: color, g, a, d, tex, ra, relleno } = h;
  const forma = { t: 'elipse', o: c, rx: s1, ry: Math.abs(s2), relleno, c: color, g, a, d, tex, ra } as const;
  return conXF(forma, { rot, sx: 1, sy: 1 });
}

/** Keeps the group's transform in a group of its own: its shape cannot take it in. */
function envuelve(h: Trazo, g: Grupo, G: Matriz): Trazo {
  const [x, y] = centroDe(cajaBase({ t: 'grupo', hijos: [h] })!);
  const [nx, ny] = aplica(G, [x, y]);
  const grupo = conXF<Trazo>({ t: 'grupo', hijos: [mueve(h, nx - x, ny - y)] }, g.xf);
  envueltos.add(grupo);
  return grupo;
}

/** A child as it is seen, with the transform of its group folded in. */
function transformaHijo(h: AlgunTrazo, g: Grupo): AlgunTrazo {
  const G = matrizXF(g);
  const base = cajaBase(h);
  if (!G || !base || !conocido(h)) return h;
  if (h.t === 'texto') {
    const s = Math.sqrt(Math.abs(detL(G)));
    const { rot, sx, sy } = xfDe(h);
    return conXF({ ...h, o: aplica(G, h.o) }, { rot, sx: sx * s, sy: sy * s });
  }
  const c = centroDe(base);
  const c2 = aplica(G, c);
  const L = mulL(G, linealDe(xfDe(h)));
  const entera = descompone(L, xfDe(h).sx < 0 !== xfDe(g).sx < 0);
  if (entera) return conXF(mueve(h, c2[0] - c[0], c2[1] - c[1]), entera);
  const va = (p: P2): P2 => aplica(G, aplicaXF(h, p));
  if (h.t === 'trazo') return conXF({ ...h, pts: h.pts.map(va) }, null);
  if (h.t === 'poli') {
    // sheared, it is no regular figure any more
    const { fig: _, ...resto } = h;
    return conXF({ ...resto, pts: h.pts.map(va) }, null);
  }
  if (h.t === 'seg') {
    const [a, b] = extremos(h).map(va) as [P2, P2];
    return conXF({ ...h, p: [...a, ...b] }, null);
  }
  return h.t === 'elipse' || h.t === 'circ' || h.t === 'arco' ? deformaCurva(h, L, c2) : envuelve(h, g, G);
}

/** The children, each where it was seen. */
export const sueltaGrupo = (g: Grupo): AlgunTrazo[] => g.hijos.map((h) => transformaHijo(h, g));

/**
 * Something inside changed its size, and with it the middle about which the stroke is turned: it is moved so that the rest
 * is seen where it was.
 */
export function reancla<T extends Trazo>(viejo: Trazo, nuevo: T): T {
  const [antes, ahora] = [cajaBase(viejo), cajaBase(nuevo)];
  if (!nuevo.xf || !antes || !ahora) return nuevo;
  const [c, c1] = [centroDe(antes), centroDe(ahora)];
  const { a, b, c: k, d } = linealDe(nuevo.xf);
  const [x, y] = [c1[0] - c[0], c1[1] - c[1]];
  return mueve(nuevo, a * x + k * y - x, b * x + d * y - y);
}

/** The way to the one label of a stroke, by indices of children; null when it has none, or several. */
export function rutaTexto(t: AlgunTrazo | undefined): number[] | null {
  const rutas: number[][] = [];
  const baja = (x: AlgunTrazo | undefined, ruta: number[]): void => {
    if (!conocido(x) || rutas.length > 1) return;
    if (x.t === 'texto') rutas.push(ruta);
    else if (x.t === 'grupo') for (const [i, h] of x.hijos.entries()) baja(h, [...ruta, i]);
  };
  baja(t, []);
  return rutas.length === 1 ? rutas[0]! : null;
}
