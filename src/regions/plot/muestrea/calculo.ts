import type { P2, Pts } from '../../../kits/plano/tipos';
import { type Integral, integra } from '../../../math/calculo/integral/integra';
import { contornos } from '../../../math/calculo/riemann/contornos';
import { METODOS, riemann } from '../../../math/calculo/riemann/sumas';
import { muestreo } from '../../../math/curvas/funciones';
import { comoExplicita, type Explicita, type Trazada } from './curvas';
import type { Obra } from './obra';

const LADO = 200;
/** How far from the axis, in parts of the window's height, words can be read that would lie on it. */
const APARTE = 0.05;

/** The interval of an area or a sum: its own ends, or the window's edges. */
const intervalo = ({ t, D }: Obra): [number, number] => [t.t0 ?? D.x0, t.t1 ?? D.x1];

/** At how many places the poles of an integrand are looked for: a plot is calculated again at every step of a slider. */
const VISTAS = 500;

/** The value of an integral as the picture tells it; nothing where numbers can't decide. */
function valorDe(o: Obra, { valor, impropias }: Integral): string {
  if (valor !== null) return `∫ = ${o.y(valor)}`;
  return impropias.some((i) => i.fin === 'diverge') ? '∫ diverge' : '';
}

/** The area between two curves, with the value of the integral. */
export function area(o: Obra): null {
  const [arriba, abajo] = [o.sonda(o.t.expr), o.sonda(o.t.expr2 || '0')];
  if (!arriba || !abajo) return null;
  const [a, b] = intervalo(o);
  if (!(b > a)) {
    o.serie.aviso = 'El intervalo va al revés: «desde» debe ser menor que «hasta».';
    return null;
  }
  const n = o.cuantos(arriba, o.t.n || 2 * LADO, (a + b) / 2);
  const [f, g] = [muestreo(arriba.en, a, b, n, o.alto), muestreo(abajo.en, a, b, n, o.alto)];
  const vivos = f.xs.flatMap((x, i) => (Number.isNaN(f.ys[i]! + g.ys[i]!) ? [] : [[x, f.ys[i]!, g.ys[i]!] as const]));
  if (vivos.length > 1) {
    const pts: P2[] = [...vivos.map(([x, y]): P2 => [x, y]), ...vivos.map(([x, , y]): P2 => [x, y]).reverse()];
    o.pon({ f: 'area', pts }, { f: 'linea', pts: f.pts, rotula: true });
    if (g.ys.some((y) => y !== 0)) o.pon({ f: 'linea', pts: g.pts, rotula: false });
  }
  o.cierra(arriba);
  o.cierra(abajo);
  const resta = (x: number): number => arriba.en(x) - abajo.en(x);
  const I = integra(resta, a, b, VISTAS);
  const dice = valorDe(o, I);
  if (vivos.length > 1 && dice) {
    const medios = vivos.map(([x, y, z]) => [x, (y + z) / 2, y, z] as const);
    // beside a pole nobody would see it
    if (I.impropias.length) medios.sort((p, q) => Math.abs(p[1]) - Math.abs(q[1]));
    const [x, medio, ...lados] = medios[medios.length >> 1]!;
    // and what a pole leaves of the area elsewhere is too low for words: they go to its other side
    const fuera = medio < 0 ? Math.max(...lados) + APARTE * o.alto : Math.min(...lados) - APARTE * o.alto;
    const y = I.valor === null && Math.abs(lados[0]! - lados[1]!) < 2 * APARTE * o.alto ? fuera : medio;
    // where the curves cross, or the lower one was written first, what is shaded is not the integral
    const bajo = I.valor !== null && vivos.some(([, p, q]) => p < q);
    const total = bajo ? integra((u) => Math.abs(resta(u)), a, b, VISTAS).valor : null;
    const txt = total ? `${dice} · área ${o.y(total)}` : dice;
    o.pon({ f: 'texto', x, y, txt, size: 12, align: 'center', apoyo: 'ink', leyenda: false });
  }
  return null;
}

export function suma(o: Obra): null {
  const s = o.sonda(o.t.expr);
  if (!s) return null;
  const [a, b] = intervalo(o);
  const r = riemann(s.en, a, b, o.t.n || 8, o.t.metodo);
  const contorno: Pts = [];
  for (const pts of contornos(r, s.en)) {
    o.pon({ f: 'area', pts });
    contorno.push(...pts, pts[0]!, null);
  }
  if (contorno.length) o.pon({ f: 'linea', pts: contorno, rotula: false, grosor: 1 });
  const [x0, x1] = [Math.min(a, o.D.x0), Math.max(b, o.D.x1)];
  o.pon({ f: 'linea', pts: muestreo(s.en, x0, x1, o.cuantos(s, 720, a), o.alto).pts, rotula: true });
  o.cierra(s);
  const I = integra(s.en, a, b, VISTAS);
  const exacta = valorDe(o, I);
  const cima = Math.max(...r.rects.map((p) => p.y), 0);
  const bajo = I.valor === null && cima < APARTE * o.alto;
  const txt = `${r.n} ${METODOS[r.metodo]}: ${o.y(r.suma)}${exacta && ` · ${exacta}`}`;
  o.pon({
    f: 'texto',
    x: a + 0.03 * o.ancho,
    y: bajo ? (r.suma < 0 ? 1 : -1) * APARTE * o.alto : cima,
    txt,
    apoyo: 'ink',
    leyenda: false,
  });
  return null;
}

const MAX_LADO = 60;
/** How much of its cell an arrow takes. */
const CABE = 0.8;

/** Arrows (P, Q), or the slopes of P alone. */
export function campo(o: Obra): null {
  const { t, D } = o;
  const [P, Q] = [o.sonda(t.expr), t.expr2.trim() ? o.sonda(t.expr2) : null];
  if (!P) return null;
  const pedidas = Math.min(MAX_LADO, Math.max(2, Math.round(t.n || 17)));
  const lado = Math.min(pedidas, Math.floor(Math.sqrt(o.cuantos(P, pedidas ** 2, D.x0, D.y0))));
  const [hx, hy] = [o.ancho / lado, o.alto / lado];
  const sitios = Array.from({ length: lado * lado }, (_, k): P2 => {
    return [D.x0 + hx * ((k % lado) + 0.5), D.y0 + hy * (Math.floor(k / lado) + 0.5)];
  });
  if (Q) ponFlechas(o, sitios, (x, y) => [P.en(x, y), Q.en(x, y)], hx, hy);
  else ponPendientes(o, sitios, P.en, hx, hy);
  o.cierra(P);
  o.cierra(Q);
  return null;
}

function ponFlechas(o: Obra, sitios: readonly P2[], en: (x: number, y: number) => P2, hx: number, hy: number): void {
  const flechas = sitios.map((p) => [p, en(...p)] as const).filter(([, [u, v]]) => Number.isFinite(u + v));
  const largo = ([u, v]: P2): number => Math.hypot(u / hx, v / hy);
  const mayor = Math.max(...flechas.map(([, v]) => largo(v)), 0);
  for (const [[x, y], v] of flechas) {
    const l = largo(v);
    // the length tells the size, and the smallest ones can still be seen
    const k = l > 0 ? (CABE * (0.3 + 0.7 * (l / mayor))) / (2 * l) : 0;
    const [dx, dy] = [v[0] * k, v[1] * k];
    o.pon({ f: 'vector', de: [x - dx, y - dy], a: [x + dx, y + dy], leyenda: false });
  }
}

function ponPendientes(
  o: Obra,
  sitios: readonly P2[],
  en: (x: number, y: number) => number,
  hx: number,
  hy: number,
): void {
  const pts = sitios.flatMap(([x, y]): Pts => {
    const m = en(x, y);
    if (Number.isNaN(m)) return [];
    const vertical = !Number.isFinite(m);
    const l = Math.hypot(1 / hx, m / hy);
    const [dx, dy] = vertical ? [0, (CABE * hy) / 2] : [CABE / 2 / l, (CABE * m) / 2 / l];
    return [[x - dx, y - dy], [x + dx, y + dy], null];
  });
  if (pts.length) o.pon({ f: 'linea', pts, rotula: false, leyenda: false });
}

/** Long enough to cross the window while it is being moved. */
const LARGO = 2;

/** From a to b with places inside the window, where the name of the line can stand. */
const cruzando = (a: number, b: number, desde: number, hasta: number): number[] => {
  const aire = 0.02 * (hasta - desde);
  return [a, desde + aire, hasta - aire, b];
};

export function vertical(o: Obra): Trazada | null {
  const x = o.par(o.t.expr, Number.NaN);
  const [y0, y1] = [o.D.y0 - LARGO * o.alto, o.D.y1 + LARGO * o.alto];
  const pts = cruzando(y0, y1, o.D.y0, o.D.y1).map((y): P2 => [x, y]);
  if (Number.isFinite(x)) o.pon({ f: 'linea', pts, rotula: true, leyenda: false });
  // the abscissa's unit is not the ordinates'
  Object.assign(o.serie, { unidad: '', medida: undefined });
  return Number.isFinite(x) ? { obra: o, pts, en: (u) => u - x } : null;
}

export function horizontal(o: Obra): Explicita | null {
  const y = o.par(o.t.expr, Number.NaN);
  if (!Number.isFinite(y)) return null;
  const [x0, x1] = [o.D.x0 - LARGO * o.ancho, o.D.x1 + LARGO * o.ancho];
  o.pon({
    f: 'linea',
    pts: cruzando(x0, x1, o.D.x0, o.D.x1).map((x) => [x, y]),
    rotula: true,
  });
  return comoExplicita(o, () => y);
}
