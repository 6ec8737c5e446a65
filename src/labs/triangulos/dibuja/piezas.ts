import type { P2, Pts, Ventana } from '../../../kits/plano/tipos';
import type { ObjetoPlano } from '../../../regions/lab';
import { area, linea, ptsArco, ptsCirculo, rgba, texto } from '../../comun';

type Extra = Partial<Omit<Extract<ObjetoPlano, { tipo: 'linea' }>, 'tipo' | 'id' | 'pts' | 'color'>>;
type ExtraTexto = Partial<Pick<Extract<ObjetoPlano, { tipo: 'texto' }>, 'dx' | 'dy' | 'size' | 'align' | 'ancho'>>;

export const mas = ([x, y]: P2, k: number, [u, v]: P2): P2 => [x + k * u, y + k * v];

/** The direction from P to Q; 0 when they are one point. */
export function hacia(P: P2, Q: P2): P2 {
  const [x, y] = [Q[0] - P[0], Q[1] - P[1]];
  const l = Math.hypot(x, y) || 1;
  return [x / l, y / l];
}

/** Half way between the directions from V to P and to Q. */
export function bisectriz(V: P2, P: P2, Q: P2): P2 {
  return hacia([0, 0], mas(hacia(V, P), 1, hacia(V, Q)));
}

/** A label takes the colour of what it names, and never changes the window. */
export const letrero = (id: string, p: P2, txt: string, color: string, o: ExtraTexto = {}): ObjetoPlano =>
  texto(id, p, txt, color, { dx: 6, dy: 5, size: 11.5, seleccionable: false, leyenda: false, encuadrar: false, ...o });

/** Centred on its point. */
export const centrado = { align: 'center', dx: 0, dy: 0 } as const;

export const circulo = (id: string, c: P2, r: number, color: string, o: Extra = {}): ObjetoPlano =>
  linea(id, ptsCirculo(c, r), color, { grosor: 1.3, estilo: 'dash', ...o });

/** An arc about V from P to Q, the short way. */
export function arcoPts(V: P2, P: P2, Q: P2, r: number, n = 28): P2[] {
  const [a, b] = [P, Q].map((X) => Math.atan2(X[1] - V[1], X[0] - V[0])) as [number, number];
  const giro = Math.atan2(Math.sin(b - a), Math.cos(b - a));
  return ptsArco(V, r, a, a + giro, n);
}

/** Ticks across the middle of a segment. */
export function rayitas(id: string, P: P2, Q: P2, n: number, color: string, tl: number, o: Extra = {}): ObjetoPlano {
  const u = hacia(P, Q);
  const normal: P2 = [-u[1], u[0]];
  const medio: P2 = [(P[0] + Q[0]) / 2, (P[1] + Q[1]) / 2];
  const pts = Array.from({ length: n }, (_, i): Pts => {
    const c = mas(medio, (i - (n - 1) / 2) * 0.9 * tl, u);
    return [mas(c, -tl, normal), mas(c, tl, normal), null];
  });
  return linea(id, pts.flat(), color, { grosor: 1.6, encuadrar: false, ...o });
}

interface Marca {
  nombre: string;
  grupo: string;
}

export const fondo = (id: string, pts: P2[], color: string, alfa: number, o: Marca): ObjetoPlano =>
  area(id, pts, color, { fill: rgba(color, alfa, color), borde: false, encuadrar: false, leyenda: false, ...o });

/** The square that marks a right angle at V. */
export function cuadrito(V: P2, P: P2, Q: P2, lado: number): [P2, P2, P2] {
  const [u, v] = [hacia(V, P), hacia(V, Q)];
  return [mas(V, lado, u), mas(mas(V, lado, u), lado, v), mas(V, lado, v)];
}

const USUAL: Ventana = { x0: -6, x1: 6, y0: -4, y1: 4 };
/** What lies farther from the triangle, in its own sizes, is left outside: a centre runs away as the vertices line up. */
const LEJOS = 0.9;

const extremos = (pts: readonly P2[]): Ventana => {
  const [xs, ys] = [pts.map(([x]) => x), pts.map(([, y]) => y)];
  return { x0: Math.min(...xs), x1: Math.max(...xs), y0: Math.min(...ys), y1: Math.max(...ys) };
};

const talla = (v: Ventana): number => Math.max(v.x1 - v.x0, v.y1 - v.y0, Number.MIN_VALUE);

/** The window of some objects with air around them. `nucleo` is what must be seen large. */
export function vistaDe(objetos: readonly ObjetoPlano[], margen = 0.24, nucleo: readonly P2[] = []): Ventana {
  const cuentan = objetos.flatMap((o): Pts => {
    if (!('pts' in o) || (o.encuadrar === false && o.tipo !== 'puntos')) return [];
    return o.pts;
  });
  const pts = cuentan.filter((p) => p !== null);
  if (!pts.length) return USUAL;
  const dentro = nucleo.length ? extremos(nucleo) : extremos(pts);
  const aire = LEJOS * talla(dentro);
  const cerca = ([x, y]: P2): boolean =>
    x > dentro.x0 - aire && x < dentro.x1 + aire && y > dentro.y0 - aire && y < dentro.y1 + aire;
  const v = extremos([...nucleo, ...pts.filter(cerca)]);
  const m = margen * talla(v);
  return { x0: v.x0 - m, x1: v.x1 + m, y0: v.y0 - m, y1: v.y1 + m };
}
