import type { SerieTrazo, TrazoGrafica, VistaGrafica } from '../../core/ajenos';
import type { Pts, Ventana } from '../../kits/plano/tipos';
import { desdeSuCero, muestreo, ventanaDeFuncion, ventanaDeLey } from '../../math/curvas/funciones';
import { DE_DATOS } from '../../math/curvas/plot-comando/trazo';
import { ventanaDeConicas } from './conicas';
import { rangoY, ventanaDeCurvas, ventanaDeTodo } from './encuadra';
import { Obra } from './muestrea/obra';
import { nuevoGasto } from './muestrea/sonda';
import { VISTA } from './registro';
import type { Lugar } from './tipos';
import { conBordes } from './ventana';

/** Curves whose every point has a height of its own, and no arm that runs out of the window. */
const ENTERAS: ReadonlySet<string> = new Set([...DE_DATOS, 'distribucion', 'hline']);
/** New heights that share less than this part with the old ones are elsewhere. */
const COMUN = 0.25;
/** A curve so many times as high as the window cannot be followed in it. */
const VECES = 20;
/** How much room is left when the heights grow, so that the next steps are seen too. */
const DE_MAS = 0.5;
/** So much of the first heights is left free, where a window had grown, when it goes back to them. */
const HOLGURA = 0.02;
/** Turns nearer to the middle than this part of the way to the sides are seen better in a narrower window. */
const CERCA = 0.15;
/** How many times as high as a line the window is at least, and at most, that it gets when it leaves its level. */
const [POCAS, MUCHAS] = [3, 10];
/** A curve that changes less than this part of the window's height, over the last tenth of its way, has come to a level. */
const NIVEL = 0.02;

/** Heights at which a curve turns round, comes to a level, or begins at 0, in a window so high. */
function vueltas(pts: Pts, alto: number): number[] {
  const vivos = pts.filter((p) => p !== null);
  const ys = vivos.map((p) => p[1]);
  const n = ys.length - 1;
  if (n < 2) return ys;
  const giros = ys.filter((y, i) => i > 0 && i < n && (ys[i - 1]! - y) * (ys[i + 1]! - y) >= 0);
  const llega = (i: number, antes: number): number[] => (Math.abs(ys[i]! - ys[antes]!) < NIVEL * alto ? [ys[i]!] : []);
  const decima = Math.round(n / 10);
  // what begins with time is seen from its beginning
  const inicio = Math.abs(vivos[0]![0]) <= 1e-9 * Math.abs(vivos[n]![0]) ? [ys[0]!] : [];
  return [...giros, ...inicio, ...llega(0, decima), ...llega(n, n - decima)];
}

/** The drawn heights that have to be seen whatever the values are: a throw's top, but not where a line leaves the window. */
function cimas(t: TrazoGrafica, { xs, ys, formas }: SerieTrazo, alto: number): number[] {
  if (xs && ys)
    return vueltas(
      xs.flatMap((x, i): Pts => (Number.isFinite(ys[i]) ? [[x, ys[i]!]] : [])),
      alto,
    );
  return formas.flatMap((f): number[] => {
    if (f.leyenda === false || f.f === 'texto') return [];
    if (ENTERAS.has(t.tipo)) return (f.f === 'vector' ? [f.de, f.a] : f.pts).flatMap((p) => (p ? [p[1]] : []));
    // the outline of a sum's bars turns at each of them
    return f.f === 'linea' && (f.rotula || t.tipo === 'trozos') ? vueltas(f.pts, alto) : [];
  });
}

/**
 * An axis while only values of the sheet change: a steeper line has to look steeper. It grows when one of these points would
 * be cut off, or when what it would be now, a…b, is elsewhere or far larger. Null: it stays.
 */
export function conSitio(
  [v0, v1]: readonly [number, number],
  [a, b]: readonly [number, number],
  puntos: readonly number[],
): [number, number] | null {
  const [alto, suyo] = [v1 - v0, b - a];
  const fuera = Math.min(v1, b) - Math.max(v0, a) < COMUN * Math.min(alto, suyo) || suyo >= VECES * alto;
  const vistos = fuera ? [a, b] : puntos;
  const y0 = vistos.reduce((m, y) => Math.min(m, y), v0);
  const y1 = vistos.reduce((m, y) => Math.max(m, y), v1);
  const lados = Number(y0 < v0) + Number(y1 > v1);
  if (lados === 0) return null;
  const mas = (DE_MAS * (y1 - y0)) / lados;
  return [y0 < v0 ? y0 - mas : y0, y1 > v1 ? y1 + mas : y1];
}

type Rango = readonly [number, number];

const altoDe = ([a, b]: Rango): number => b - a;

/**
 * The heights of a window while only values of the sheet change. What has grown goes back to the heights that it had at first,
 * `casa`, once they show everything again, and comes nearer when half of it would do. Null: they stay.
 */
function sostenido(
  traces: readonly TrazoGrafica[],
  series: readonly SerieTrazo[],
  v: VistaGrafica,
  [a, b]: Rango,
  casa: Rango,
): Rango | null {
  const puntos = series
    .flatMap((s, i) => cimas(traces[i]!, s, b - a))
    .map((y) => (v.logy ? Math.log10(y) : y))
    // a top beyond an edge that a person chose stands at that edge
    .map((y) => (v.aMano?.includes('y0') && y < a ? a : v.aMano?.includes('y1') && y > b ? b : y))
    // beside a pole a curve turns far from all that is looked at
    .filter((y) => y >= a && y <= b);
  const ahora: Rango = [v.y0, v.y1];
  // a top that left at the side says nothing of how high it stands
  if (altoDe(ahora) <= altoDe(casa) || !puntos.length) return conSitio(ahora, [a, b], puntos);
  // where it grew, a step to and fro at the old edge would make it jump
  const aire = HOLGURA * altoDe(casa);
  const dentro: Rango = [casa[0] + (v.y0 < casa[0] ? aire : 0), casa[1] - (v.y1 > casa[1] ? aire : 0)];
  if (!conSitio(dentro, [a, b], puntos)) return casa;
  const justo = conSitio(casa, [a, b], puntos);
  return justo && altoDe(justo) < altoDe(ahora) / 2 ? justo : conSitio(ahora, [a, b], puntos);
}

/** Whether nothing drawn has more than one height: m·x + 1 where m is 0. */
function esLlana(series: readonly SerieTrazo[]): boolean {
  const ys = series.flatMap((s) =>
    (s.ys ?? s.formas.flatMap((f) => ('pts' in f ? f.pts.map((p) => p?.[1] ?? Number.NaN) : []))).filter(
      Number.isFinite,
    ),
  );
  const [a, b] = [ys.reduce((m, y) => Math.min(m, y), Infinity), ys.reduce((m, y) => Math.max(m, y), -Infinity)];
  return b - a <= 1e-9 * Math.max(Math.abs(a), Math.abs(b));
}

/** A level says nothing about how steep its line may get: the first slope is seen small, and as it is where y counts like x. */
function alSalirDeLlana(v: VistaGrafica, [a, b]: readonly [number, number]): [number, number] {
  const alto = Math.max(POCAS * (b - a), Math.min(MUCHAS * (b - a), v.x1 - v.x0));
  return [(a + b - alto) / 2, (a + b + alto) / 2];
}

/** Data that stand beside the first window, `casa`, widen it for as long as they do. Null: the sides stay. */
function ladosConDatos(
  traces: readonly TrazoGrafica[],
  series: readonly SerieTrazo[],
  v: VistaGrafica,
  casa: VistaGrafica,
): VistaGrafica | null {
  // what cannot be read may still show the curve that was there
  const datos = series.filter((s, i) => DE_DATOS.has(traces[i]!.tipo) && !s.error);
  const n = v.logx ? null : ventanaDeTodo(datos, v);
  if (!n) return null;
  const [x0, x1] = [Math.min(casa.x0, n.x0), Math.max(casa.x1, n.x1)];
  if (x0 === v.x0 && x1 === v.x1) return null;
  // with equal scales nothing else takes the heights back with them
  return { ...v, x0, x1, ...(v.iguales && { y0: Math.min(casa.y0, n.y0), y1: Math.max(casa.y1, n.y1) }) };
}

/**
 * A circle or a rose that a value makes larger takes its window along, with room for the next steps; data take its sides.
 * `casa`: the first window. Null: it fits.
 */
export function ventanaQueCrece(
  traces: readonly TrazoGrafica[],
  series: readonly SerieTrazo[],
  lugar: Lugar,
  v: VistaGrafica,
  casa: VistaGrafica,
): VistaGrafica | null {
  if (v.auto) return ladosConDatos(traces, series, v, casa);
  if (traces.some((t) => t.tipo === 'fx')) return null;
  const suya = ventanaDeConicas(traces, lugar, { ...v, iguales: true }) ?? ventanaDeCurvas(traces, series, v);
  if (!suya) return null;
  const n = conBordes(v, suya);
  const [x0, x1, y0, y1] = [Math.min(v.x0, n.x0), Math.max(v.x1, n.x1), Math.min(v.y0, n.y0), Math.max(v.y1, n.y1)];
  if (x0 === v.x0 && x1 === v.x1 && y0 === v.y0 && y1 === v.y1) return null;
  const [dx, dy] = [x1 - x0, y1 - y0].map((lado) => (DE_MAS / 2) * lado) as [number, number];
  return { ...v, x0: x0 - dx, x1: x1 + dx, y0: y0 - dy, y1: y1 + dy };
}

/** Where a curve turns round between two places, at some distance from them. */
function giros({ xs, ys }: Pick<SerieTrazo, 'xs' | 'ys'>, [a, b]: Rango, margen = HOLGURA): number[] {
  const aire = margen * (b - a);
  // a top in the middle between two samples makes them alike
  const baja = (i: number): number => ys![ys![i + 1] === ys![i] ? i + 2 : i + 1]! - ys![i]!;
  return (xs ?? []).filter((x, i) => x > a + aire && x < b - aire && (ys![i - 1]! - ys![i]!) * baja(i) > 0);
}

/** The window in which a teacher would draw a curve now; null when it turns nowhere there. */
function ventanaConGiro(t: TrazoGrafica, lugar: Lugar, cero: number): Ventana | null {
  try {
    const f = new Obra(t, 0, VISTA, lugar, nuevoGasto(), false).sonda(t.expr)?.en;
    const n = f && (t.xunit ? ventanaDeLey(f, [], cero) : desdeSuCero(f, cero, ventanaDeFuncion));
    return n && giros(muestreo(f, n.x0, n.x1, 200, n.y1 - n.y0), [n.x0, n.x1]).length > 0 ? n : null;
  } catch {
    // a curve that cannot be read: its row tells
    return null;
  }
}

/**
 * The sides of a window that the program chose around where its curves turn round. When a value takes the last turn of one out
 * of them, as the top of a ball thrown harder, they follow it; they come back when the first ones show it again.
 */
export class Lados {
  /** The curves that were seen turning; null before the first look. */
  private giraban: ReadonlySet<number> | null = null;

  /** `casa`: the first window. Null: the sides stay. */
  para(
    traces: readonly TrazoGrafica[],
    series: readonly SerieTrazo[],
    v: VistaGrafica,
    { x0, x1, y0, y1 }: VistaGrafica,
    lugar: Lugar,
  ): Ventana | null {
    if (!v.crece || v.auto || v.logx || v.logy) return null;
    const libres = traces.flatMap((t, i) =>
      t.tipo === 'fx' && t.t0 === null && t.t1 === null && series[i]!.xs ? [i] : [],
    );
    const vistos = new Map(libres.map((i) => [i, giros(series[i]!, [v.x0, v.x1])]));
    const giran = libres.filter((i) => vistos.get(i)!.length > 0);
    const salen = libres.filter((i) => !giran.includes(i) && (this.giraban?.has(i) ?? true));
    this.giraban = new Set(giran);
    const [medio, lejos] = [(x0 + x1) / 2, Math.max(v.x1 - (x0 + x1) / 2, (x0 + x1) / 2 - v.x0)];
    if (giran.length > 0 && salen.length === 0 && (v.x0 < x0 || v.x1 > x1)) {
      // a step to and fro at the old side would make it jump
      if (giran.every((i) => giros(series[i]!, [x0, x1], 3 * HOLGURA).length > 0)) return { x0, x1, y0, y1 };
      if ([...vistos.values()].flat().some((x) => Math.abs(x - medio) > CERCA * lejos)) return null;
    } else if (salen.length === 0) return null;
    const nuevas = [...salen, ...giran].flatMap(
      (i) => ventanaConGiro(traces[i]!, lugar, series[i]!.medida?.offset ?? 0) ?? [],
    );
    if (nuevas.length === 0) return null;
    // there they turn again, also for a value that takes them farther at once
    this.giraban = new Set([...giran, ...salen]);
    const [a, b] = [Math.min(...nuevas.map((n) => n.x0)), Math.max(...nuevas.map((n) => n.x1))];
    // beside all that lies between, a curve that turns far away would be a line
    const lejana = Math.max(a - x1, x0 - b) > 2 * (b - a);
    const todas = lejana ? nuevas : [...nuevas, { x0, x1, y0, y1 }];
    return {
      x0: Math.min(...todas.map((n) => n.x0)),
      x1: Math.max(...todas.map((n) => n.x1)),
      y0: Math.min(...todas.map((n) => n.y0)),
      y1: Math.max(...todas.map((n) => n.y1)),
    };
  }
}

/** The heights that a plot chooses by itself, and what it chose them for. */
export class Alturas {
  private de: readonly unknown[] = [];
  private dibujadas: ReadonlySet<number> = new Set();
  /** The first ones, before any value made them grow. */
  private casa: Rango = [0, 0];
  /** They were chosen for a level, which it still is. */
  private llana = false;

  /** The next ones are chosen anew. */
  olvida(): void {
    this.de = [];
  }

  /**
   * The heights for these curves; null when those of the window stay. `de`: what makes it another plot when it changes.
   * `tecleado`: somebody is typing, so that a value may have been wrong for a moment.
   */
  para(
    traces: readonly TrazoGrafica[],
    series: readonly SerieTrazo[],
    v: VistaGrafica,
    de: readonly unknown[],
    tecleado: boolean,
  ): Rango | null {
    const suyo = v.auto || v.crece ? rangoY(series, v) : null;
    if (!suyo) return null;
    // beyond an edge that a person chose nothing has to be seen
    const y0 = v.aMano?.includes('y0') ? Math.max(suyo[0], v.y0) : suyo[0];
    const y1 = v.aMano?.includes('y1') ? Math.min(suyo[1], v.y1) : suyo[1];
    const rango: Rango = y1 > y0 ? [y0, y1] : suyo;
    const hay = series.flatMap((s, i) => (s.formas.length ? [i] : []));
    const misma = de.length === this.de.length && de.every((x, i) => x === this.de[i]);
    const perdida = tecleado && VECES * (rango[1] - rango[0]) < v.y1 - v.y0;
    const siguen =
      misma &&
      !perdida &&
      hay.every((i) => this.dibujadas.has(i)) &&
      traces.some((t) => t.visible && !DE_DATOS.has(t.tipo));
    const llana = esLlana(series);
    const sale = misma && this.llana && !llana && !v.logy;
    const sigue = siguen || !v.auto;
    this.llana = llana && (this.llana || !misma || !sigue);
    this.de = de;
    if (sigue && !sale) {
      if (!misma) this.casa = [v.y0, v.y1];
      return sostenido(traces, series, v, rango, this.casa);
    }
    if (!sigue) this.dibujadas = new Set(hay);
    this.casa = sale ? alSalirDeLlana(v, rango) : rango;
    return this.casa;
  }
}
