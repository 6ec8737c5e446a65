import type { P2, Ventana } from '../../../kits/plano/tipos';
import { type Carga, escalaDe } from './campo';

/** The straight line on which all charges lie. */
export interface Eje {
  ox: number;
  oy: number;
  ux: number;
  uy: number;
}

export function ejeAlineado(cargas: readonly Carga[]): Eje | null {
  const [una] = cargas;
  if (!una) return null;
  if (cargas.length === 1) return { ox: una.x, oy: una.y, ux: 1, uy: 0 };
  let lejos = 0;
  let eje: Eje | null = null;
  for (const [i, a] of cargas.entries()) {
    for (const b of cargas.slice(i + 1)) {
      const d = Math.hypot(b.x - a.x, b.y - a.y);
      if (d <= lejos) continue;
      lejos = d;
      eje = { ox: a.x, oy: a.y, ux: (b.x - a.x) / d, uy: (b.y - a.y) / d };
    }
  }
  const holgura = 1e-9 * escalaDe(cargas);
  const e = eje;
  return e && cargas.every((c) => Math.abs((c.x - e.ox) * e.uy - (c.y - e.oy) * e.ux) <= holgura) ? e : null;
}

/** Along a field line of charges on one axis this value stays the same. */
export function psi(cargas: readonly Carga[], eje: Eje, x: number, y: number): number {
  return cargas.reduce((s, c) => {
    const r = Math.hypot(x - c.x, y - c.y);
    return r ? s + (c.q * ((x - c.x) * eje.ux + (y - c.y) * eje.uy)) / r : s;
  }, 0);
}

export type FinLinea = 'carga' | 'caja' | 'pasos' | 'nulo';

export interface LineaTrazada {
  pts: P2[];
  fin: FinLinea;
  /** The charge reached. */
  carga?: number;
}

const TOPE = 3000;
/** Of the sum of the single fields: where less is left, they cancel. */
const NULO = 1e-6;
const GIRO = -0.5;
const ATASCO = 40;

type Trazador = (x0: number, y0: number, sentido: number, caja: Ventana, paso: number) => LineaTrazada;

/** What is known at the point of a line, by its place in a flat array: a variable shared by functions would be made anew each time. */
const UX = 0;
const UY = 1;
/** How strong the field is, and how strong it would be if nothing cancelled. */
const MODULO = 2;
const TALLA = 3;
/** To the nearest charge, and to the nearest that ends the line. */
const CERCA = 4;
const AL_FIN = 5;
/** Which one that is. */
const CUAL = 6;

/** Follows the field by its direction alone. A drag traces hundreds of lines a frame. */
function trazador(cargas: readonly Carga[]): Trazador {
  const activas = cargas.flatMap((c, i) => (c.q ? [{ ...c, i }] : []));
  const n = activas.length;
  const qs = Float64Array.from(activas, (c) => c.q);
  const xs = Float64Array.from(activas, (c) => c.x);
  const ys = Float64Array.from(activas, (c) => c.y);
  const camino = new Float64Array(2 * (TOPE + 2));
  const aqui = new Float64Array(7);

  const apunta = (ex: number, ey: number): void => {
    const modulo = Math.sqrt(ex * ex + ey * ey);
    aqui[UX] = modulo > 0 ? ex / modulo : 0;
    aqui[UY] = modulo > 0 ? ey / modulo : 0;
    aqui[MODULO] = modulo;
  };

  /** Only the direction. */
  const rumbo = (x: number, y: number): void => {
    let ex = 0;
    let ey = 0;
    for (let i = 0; i < n; i++) {
      const dx = x - xs[i]!;
      const dy = y - ys[i]!;
      const inversa = 1 / (dx * dx + dy * dy);
      const k = qs[i]! * inversa * Math.sqrt(inversa);
      ex += k * dx;
      ey += k * dy;
    }
    apunta(ex, ey);
  };

  /** All that there is to know, for a line that goes along the field (s 1) or against it. */
  const mira = (x: number, y: number, s: number): void => {
    let ex = 0;
    let ey = 0;
    let talla = 0;
    let cerca = 0;
    let alFin = 0;
    let cual = -1;
    for (let i = 0; i < n; i++) {
      const dx = x - xs[i]!;
      const dy = y - ys[i]!;
      const inversa = 1 / (dx * dx + dy * dy);
      const e = qs[i]! * inversa;
      const k = e * Math.sqrt(inversa);
      ex += k * dx;
      ey += k * dy;
      talla += Math.abs(e);
      if (inversa > cerca) cerca = inversa;
      if (s * e < 0 && inversa > alFin) {
        alFin = inversa;
        cual = i;
      }
    }
    apunta(ex, ey);
    aqui[TALLA] = talla;
    aqui[CERCA] = 1 / Math.sqrt(cerca);
    aqui[AL_FIN] = 1 / Math.sqrt(alFin);
    aqui[CUAL] = cual;
  };

  const acaba = (cuantos: number, fin: FinLinea, carga?: number): LineaTrazada => {
    const pts: P2[] = [];
    for (let k = 0; k < cuantos; k++) pts.push([camino[2 * k]!, camino[2 * k + 1]!]);
    return carga === undefined ? { pts, fin } : { pts, fin, carga };
  };

  return (x0, y0, sentido, caja, paso) => {
    const s = sentido < 0 ? -1 : 1;
    let x = x0;
    let y = y0;
    let ax = 0;
    let ay = 0;
    let quieto = 0;
    let rx = x0;
    let ry = y0;
    camino[0] = x;
    camino[1] = y;
    mira(x, y, s);
    for (let k = 1; k <= TOPE; k++) {
      const h = Math.min(paso, Math.max(0.08 * paso, 0.25 * aqui[CERCA]!)) * s;
      if (aqui[MODULO]! <= NULO * aqui[TALLA]! && k > 3) return acaba(k, 'nulo');
      const k1x = aqui[UX]!;
      const k1y = aqui[UY]!;
      if (k1x * ax + k1y * ay < GIRO) return acaba(k, 'nulo');
      rumbo(x + (h / 2) * k1x, y + (h / 2) * k1y);
      const k2x = aqui[UX]!;
      const k2y = aqui[UY]!;
      rumbo(x + (h / 2) * k2x, y + (h / 2) * k2y);
      const k3x = aqui[UX]!;
      const k3y = aqui[UY]!;
      rumbo(x + h * k3x, y + h * k3y);
      x += (h * (k1x + 2 * (k2x + k3x) + aqui[UX]!)) / 6;
      y += (h * (k1y + 2 * (k2y + k3y) + aqui[UY]!)) / 6;
      ax = k1x;
      ay = k1y;
      camino[2 * k] = x;
      camino[2 * k + 1] = y;
      mira(x, y, s);
      if (k > 2 && aqui[AL_FIN]! < 0.6 * paso) {
        const cual = aqui[CUAL]!;
        camino[2 * k + 2] = xs[cual]!;
        camino[2 * k + 3] = ys[cual]!;
        return acaba(k + 2, 'carga', activas[cual]!.i);
      }
      if (x < caja.x0 || x > caja.x1 || y < caja.y0 || y > caja.y1) return acaba(k + 1, 'caja');
      if (++quieto === ATASCO) {
        if (Math.hypot(x - rx, y - ry) < 4 * paso) return acaba(k + 1, 'nulo');
        quieto = 0;
        rx = x;
        ry = y;
      }
    }
    return acaba(TOPE + 1, 'pasos');
  };
}

/** One field line, along E or (`sentido` negative) against it. */
export const lineaCampo = (
  cargas: readonly Carga[],
  x0: number,
  y0: number,
  sentido: number,
  caja: Ventana,
  paso: number,
): LineaTrazada => trazador(cargas)(x0, y0, sentido, caja, paso);

export interface LineaCampo {
  pts: P2[];
  /** The charges that it leaves and reaches; −1 for none. */
  de: number;
  a: number;
  fin: FinLinea;
}

export interface LineasCampo {
  lineas: LineaCampo[];
  alineadas: boolean;
  /** How many ran out of steps. */
  cortadas: number;
  /** Charges too small for a line, which got one all the same. */
  minimas: number[];
  nota: string | null;
}

const NOTA =
  'Las líneas SALEN de cada carga en número proporcional a su carga, pero las que LLEGAN a una carga no siempre lo son: el campo es tridimensional y el dibujo es un corte plano. Con las cargas en línea recta sí se puede sembrar exacto, y así se hace.';

/** In which directions lines leave a charge that has this share of the largest. */
function angulos(parte: number, N: number, eje: Eje | null): { lista: number[]; minima: boolean } {
  const suyas = Math.round(parte * (eje ? N / 2 : N));
  const m = Math.max(1, suyas);
  const minima = suyas < 1;
  if (!eje) return { lista: Array.from({ length: m }, (_, k) => (2 * Math.PI * (k + 0.5)) / m), minima };
  const recto = Math.atan2(eje.uy, eje.ux);
  // evenly spaced in ψ, so that as many lines arrive as the charge asks for
  const lista = Array.from({ length: m }, (_, k) => Math.acos(1 - (2 * (k + 0.5)) / m));
  return { lista: lista.flatMap((t) => [recto + t, recto - t]), minima };
}

/** The field lines of a set: the largest charge has n of them, the others their share. */
export function lineas(cargas: readonly Carga[], caja: Ventana, o: { n?: number } = {}): LineasCampo {
  const mayor = Math.max(0, ...cargas.map((c) => Math.abs(c.q)));
  if (!(mayor > 0)) return { lineas: [], alineadas: false, cortadas: 0, minimas: [], nota: null };
  const lado = Math.max(caja.x1 - caja.x0, caja.y1 - caja.y0);
  const amplia = { x0: caja.x0 - lado, x1: caja.x1 + lado, y0: caja.y0 - lado, y1: caja.y1 + lado };
  const activas = cargas.filter((c) => c.q);
  const eje = ejeAlineado(activas);
  const traza = trazador(cargas);
  const minimas: number[] = [];
  const halladas: LineaCampo[] = [];
  const siembra = (signo: 1 | -1): void => {
    for (const [i, c] of cargas.entries()) {
      if (!(signo * c.q > 0)) continue;
      const { lista, minima } = angulos(Math.abs(c.q) / mayor, o.n ?? 24, eje);
      if (minima) minimas.push(i);
      for (const t of lista) {
        const r = lado / 70;
        const { pts, fin, carga = -1 } = traza(c.x + r * Math.cos(t), c.y + r * Math.sin(t), signo, amplia, lado / 160);
        // drawn already, from its other end
        if (signo < 0 && fin === 'carga') continue;
        pts.unshift([c.x, c.y]);
        halladas.push(signo > 0 ? { pts, de: i, a: carga, fin } : { pts: pts.reverse(), de: -1, a: i, fin });
      }
    }
  };
  siembra(1);
  siembra(-1);
  return {
    lineas: halladas,
    alineadas: !!eje,
    cortadas: halladas.filter((l) => l.fin === 'pasos').length,
    minimas: minimas.sort((a, b) => a - b),
    nota: eje || activas.length < 2 ? null : NOTA,
  };
}
