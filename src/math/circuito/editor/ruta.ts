import type { P2 } from '../comun/tipos';
import { type Fondo, fondoDe } from './fondo';
import type { Dibujo } from './indice';
import { Monton } from './monton';
import { normaliza } from './polilinea';

/** Right, down, left, up; the opposite of each is two places on. */
const DIRS = [
  [1, 0],
  [0, 1],
  [-1, 0],
  [0, -1],
] as const;
/** The state of the first cell, from which every direction is free. */
const SALIDA = 4;
const ESTADOS = 5;

/** What a step costs, and what a turn and stepping onto a wire add to it. */
const C_LARGO = 1;
const C_CODO = 4;
const C_CRUCE = 3;
/** Cells around the drawing where a route may go. */
const MARGEN = 6;
const TOPE_CELDAS = 160_000;

const PROHIBIDA = 1;
const CON_CABLE = 2;
/** The edge to the next cell on the right, or below, runs along something. */
const CIERRA_DERECHA = 4;
const CIERRA_ABAJO = 8;

/** What a search notes for each state. It is kept for the next one: only what bears its number counts. */
const notas = { vez: 0, de: new Uint32Array(0), coste: new Float64Array(0), previo: new Int32Array(0) };

function notasPara(estados: number): typeof notas {
  if (notas.de.length < estados) {
    notas.de = new Uint32Array(estados);
    notas.coste = new Float64Array(estados);
    notas.previo = new Int32Array(estados);
  }
  notas.vez++;
  return notas;
}

/** The grid around a drawing, with what a route must keep clear of. */
export class Tablero {
  private readonly x0: number;
  private readonly y0: number;
  private readonly w: number;
  private readonly h: number;
  private readonly marcas: Uint8Array;

  private constructor(caja: readonly [number, number, number, number], marcas?: Uint8Array) {
    [this.x0, this.y0] = caja;
    this.w = caja[2] - caja[0] + 1;
    this.h = caja[3] - caja[1] + 1;
    this.marcas = marcas ?? new Uint8Array(this.w * this.h);
  }

  /** Null when the drawing is too large to search in. */
  static de(f: Fondo, puntos: readonly P2[], margen = MARGEN): Tablero | null {
    let [x0, y0, x1, y1] = [Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY, -1 / 0, -1 / 0];
    const abarca = ([x, y]: P2): void => {
      x0 = Math.min(x0, x);
      y0 = Math.min(y0, y);
      x1 = Math.max(x1, x);
      y1 = Math.max(y1, y);
    };
    puntos.forEach(abarca);
    for (const { p } of f.bornes) abarca(p);
    for (const { p } of f.codos) abarca(p);
    if ((x1 - x0 + 1 + 2 * margen) * (y1 - y0 + 1 + 2 * margen) > TOPE_CELDAS) return null;
    const t = new Tablero([x0 - margen, y0 - margen, x1 + margen, y1 + margen]);
    for (const { a, b } of f.piezas) t.tramo(a, b, PROHIBIDA);
    for (const p of [...f.tierras, ...f.rotulos]) t.marca(p, PROHIBIDA);
    for (const { A, B } of f.tramos) t.tramo(A, B, CON_CABLE);
    for (const { p } of f.codos) t.marca(p, PROHIBIDA);
    return t;
  }

  /** The same with a wire more. */
  con(f: Pick<Fondo, 'tramos' | 'codos'>): Tablero {
    const { x0, y0, w, h } = this;
    const t = new Tablero([x0, y0, x0 + w - 1, y0 + h - 1], this.marcas.slice());
    for (const { A, B } of f.tramos) t.tramo(A, B, CON_CABLE);
    for (const { p } of f.codos) t.marca(p, PROHIBIDA);
    return t;
  }

  private celda([x, y]: P2): number {
    const [i, j] = [x - this.x0, y - this.y0];
    return i < 0 || j < 0 || i >= this.w || j >= this.h ? -1 : j * this.w + i;
  }

  private marca(p: P2, que: number): void {
    const c = this.celda(p);
    if (c >= 0) this.marcas[c]! |= que;
  }

  /** Marks every point from A to B and closes the way along them; an oblique stretch has only its two ends. */
  private tramo(A: P2, B: P2, que: number): void {
    const [dx, dy] = [Math.sign(B[0] - A[0]), Math.sign(B[1] - A[1])];
    this.marca(A, que);
    this.marca(B, que);
    if (dx && dy) return;
    const cierra = dx ? CIERRA_DERECHA : CIERRA_ABAJO;
    for (let [x, y] = A; x !== B[0] || y !== B[1]; x += dx, y += dy) {
      this.marca([x, y], que);
      this.marca([dx < 0 ? x - 1 : x, dy < 0 ? y - 1 : y], cierra);
    }
  }

  private cerrada(c: number, d: number): boolean {
    // the edge on the left is noted in the cell before, and the one above in the cell over it
    const desde = d === 2 ? c - 1 : d === 3 ? c - this.w : c;
    return (this.marcas[desde]! & (d % 2 === 0 ? CIERRA_DERECHA : CIERRA_ABAJO)) !== 0;
  }

  /** The cheapest way with lying and standing legs, as its corners; null when there is none. */
  busca(desde: P2, hasta: P2): P2[] | null {
    const { w, h, marcas } = this;
    const [ini, fin] = [this.celda(desde), this.celda(hasta)];
    if (ini < 0 || fin < 0) return null;
    const [fx, fy] = [fin % w, Math.floor(fin / w)];
    const { vez, de, coste, previo } = notasPara(w * h * ESTADOS);
    const anota = (estado: number, cuanto: number, desdeCual: number): void => {
      de[estado] = vez;
      coste[estado] = cuanto;
      previo[estado] = desdeCual;
    };

    /** Never more than what is still to be paid: the distance, and one turn when it is sure to come. */
    const falta = (c: number, d: number): number => {
      const [dx, dy] = [fx - (c % w), fy - Math.floor(c / w)];
      if (dx === 0 && dy === 0) return 0;
      const recto =
        d === SALIDA
          ? dx === 0 || dy === 0
          : dx * DIRS[d]![1] === dy * DIRS[d]![0] && dx * DIRS[d]![0] + dy * DIRS[d]![1] > 0;
      return C_LARGO * (Math.abs(dx) + Math.abs(dy)) + (recto ? 0 : C_CODO);
    };

    const cola = new Monton();
    anota(ini * ESTADOS + SALIDA, 0, -1);
    cola.mete(ini * ESTADOS + SALIDA, falta(ini, SALIDA));
    for (let estado = cola.saca(); estado !== undefined; estado = cola.saca()) {
      const f = cola.prioridad;
      const [c, d] = [Math.floor(estado / ESTADOS), estado % ESTADOS];
      if (f > coste[estado]! + falta(c, d) + 1e-6) continue;
      if (c === fin) return this.camino(previo, estado);
      const x = c % w;
      for (let nd = 0; nd < 4; nd++) {
        const gira = d !== SALIDA && nd !== d;
        // a turn on a wire would join it
        if (gira && (nd === (d + 2) % 4 || (c !== ini && (marcas[c]! & CON_CABLE) !== 0))) continue;
        const nc = c + DIRS[nd]![0] + DIRS[nd]![1] * w;
        const fuera = nc < 0 || nc >= w * h || Math.abs((nc % w) - x) > 1;
        if (fuera || this.cerrada(c, nd)) continue;
        const llega = nc === fin;
        if (!llega && (marcas[nc]! & PROHIBIDA) !== 0) continue;
        const cruza = !llega && (marcas[nc]! & CON_CABLE) !== 0;
        const total = coste[estado]! + C_LARGO + (gira ? C_CODO : 0) + (cruza ? C_CRUCE : 0);
        const nuevo = nc * ESTADOS + nd;
        if (de[nuevo] === vez && total >= coste[nuevo]!) continue;
        anota(nuevo, total, estado);
        cola.mete(nuevo, total + falta(nc, nd));
      }
    }
    return null;
  }

  private camino(previo: Int32Array, ultimo: number): P2[] {
    const pts: P2[] = [];
    for (let e = ultimo; e >= 0; e = previo[e]!) {
      const c = Math.floor(e / ESTADOS);
      pts.push([(c % this.w) + this.x0, Math.floor(c / this.w) + this.y0]);
    }
    return normaliza(pts.reverse());
  }
}

/** The way of a new wire around parts and other wires, which it may only cross; null when there is none. */
export const ruta = (m: Dibujo, desde: P2, hasta: P2): P2[] | null =>
  Tablero.de(
    fondoDe(m, (ref) => ref),
    [desde, hasta],
  )?.busca(desde, hasta) ?? null;
