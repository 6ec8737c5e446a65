import type { TrazoGrafica, VistaGrafica } from '../../core/ajenos';
import type { P2, Ventana } from '../../kits/plano/tipos';
import { analiza } from '../../math/curvas/conicas/analiza';
import { coefDe } from '../../math/curvas/conicas/lee';
import type { AnalisisConica, Coeficientes, Recta } from '../../math/curvas/conicas/tipos';
import { localesDe, nodoImplicito } from './muestrea/lee';
import { nuevoGasto, Sonda } from './muestrea/sonda';
import type { Lugar } from './tipos';

/** What stands nearer than this to the edge of the usual window is not seen well there. */
const DENTRO = 0.95;
/** Room around a round curve: with one scale on both axes a plot shows less height than width. */
const AIRE = { ancho: 1.25, alto: 1.7 };
/** From how many times its own size away the origin is no longer shown beside a curve. */
const CERCA = 2;
/** How far a parabola is followed, in distances from its vertex to its focus: there it is twice as wide as long. */
const BRAZOS = 4;
/** And how far to where it cuts the axes. */
const LEJOS = 40;

interface Conica {
  c: AnalisisConica;
  k: Coeficientes;
}

/** Where a straight line cuts the axes. */
const cortesDe = ({ a, b, c }: Recta): P2[] => [
  ...(a ? [[-c / a + 0, 0] as P2] : []),
  ...(b ? [[0, -c / b + 0] as P2] : []),
];

/** Where a·u² + b·u + c is 0. */
const raices = (a: number, b: number, c: number): number[] => {
  if (!a) return b ? [-c / b] : [];
  const d = Math.sqrt(b * b - 4 * a * c);
  return [(-b - d) / (2 * a), (-b + d) / (2 * a)].filter(Number.isFinite);
};

/** The points of a conic that tell where it is. */
function sitio({ c, k }: Conica): P2[] {
  if (c.tipo === 'noConica') return (c.rectas ?? []).flatMap(cortesDe);
  if (c.vertice) {
    const [[x, y], [fx, fy]] = [c.vertice, c.focos[0] ?? c.vertice];
    const [dx, dy] = [BRAZOS * (fx - x), BRAZOS * (fy - y)];
    const ejes: P2[] = [
      ...raices(k.A, k.D, k.F).map((u): P2 => [u, 0]),
      ...raices(k.C, k.E, k.F).map((u): P2 => [0, u]),
    ];
    const lejos = LEJOS * Math.hypot(fx - x, fy - y);
    const cerca = ejes.filter((p) => Math.hypot(p[0] - x, p[1] - y) < lejos);
    return [c.vertice, [x + dx - dy, y + dy + dx], [x + dx + dy, y + dy - dx], ...cerca];
  }
  if (!c.centro) return [];
  const [x, y] = c.centro;
  if (c.tipo === 'circunferencia') {
    const r = c.a ?? 0;
    return [
      [x - r, y - r],
      [x + r, y + r],
    ];
  }
  if (c.tipo !== 'elipse') return [c.centro, ...c.vertices];
  const [u, v] = [c.vertices[0] ?? c.centro, c.covertices[0] ?? c.centro];
  const [ancho, alto] = [Math.hypot(u[0] - x, v[0] - x), Math.hypot(u[1] - y, v[1] - y)];
  return [
    [x - ancho, y - alto],
    [x + ancho, y + alto],
  ];
}

/** A lying curve as the equation that it is. */
const deDosLetras = (t: TrazoGrafica): TrazoGrafica =>
  t.tipo === 'gy' && t.t0 === null && t.t1 === null
    ? { ...t, tipo: 'implicita', variable: 'x', variable2: t.variable, expr: `x = ${t.expr}` }
    : t;

function conicaDe(escrita: TrazoGrafica, lugar: Lugar): Conica | null {
  const t = deDosLetras(escrita);
  if (t.tipo !== 'implicita') return null;
  try {
    const locales = localesDe(t);
    const nodo = nodoImplicito(t.expr, locales, lugar);
    const k = nodo && coefDe(new Sonda(nodo, lugar, nuevoGasto(), locales).en);
    return k && { c: analiza(k), k };
  } catch {
    // another curve, or one that cannot be read: its row tells
    return null;
  }
}

const caja = (pts: readonly P2[]): Ventana => {
  const [xs, ys] = [pts.map((p) => p[0]), pts.map((p) => p[1])];
  return { x0: Math.min(...xs), x1: Math.max(...xs), y0: Math.min(...ys), y1: Math.max(...ys) };
};

/** The window for conics and straight lines that the usual one would cut, miss or flatten; null when it serves. */
export function ventanaDeConicas(traces: readonly TrazoGrafica[], lugar: Lugar, v: VistaGrafica): VistaGrafica | null {
  const conicas = traces.map((t) => conicaDe(t, lugar));
  const suyos = conicas.flatMap((c) => (c ? sitio(c) : [])).filter(([x, y]) => Number.isFinite(x + y));
  if (!suyos.length) return null;
  const redonda = conicas.some((c) => c?.c.tipo === 'circunferencia');
  const cabe = ([x, y]: P2): boolean =>
    x > v.x0 * DENTRO && x < v.x1 * DENTRO && y > v.y0 * DENTRO && y < v.y1 * DENTRO;
  if ((!redonda || v.iguales) && suyos.every(cabe)) return null;
  // what the others draw is seen too
  if (conicas.includes(null)) suyos.push([v.x0, v.y0], [v.x1, v.y1]);
  const sola = caja(suyos);
  const talla = Math.max(sola.x1 - sola.x0, sola.y1 - sola.y0) || 1;
  const origen = Math.hypot(sola.x0 + sola.x1, sola.y0 + sola.y1) / 2 < CERCA * talla;
  const { x0, x1, y0, y1 } = origen ? caja([...suyos, [0, 0]]) : sola;
  const iguales = redonda || conicas.some((c) => c && c.c.tipo !== 'noConica');
  const [cx, cy] = [(x0 + x1) / 2, (y0 + y1) / 2];
  const [ancho, alto] = [(x1 - x0) / 2 || talla / 2, (y1 - y0) / 2 || talla / 2];
  const rx = iguales ? Math.max(AIRE.ancho * ancho, AIRE.alto * alto) : AIRE.ancho * ancho;
  const ry = iguales ? 0.75 * rx : AIRE.ancho * alto;
  const redondo = (x: number): number => Number(x.toPrecision(3));
  return {
    ...v,
    x0: redondo(cx - rx),
    x1: redondo(cx + rx),
    y0: redondo(cy - ry),
    y1: redondo(cy + ry),
    iguales,
    auto: false,
  };
}
