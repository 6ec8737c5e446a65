import type { P2, Ventana } from '../../../kits/plano/tipos';
import { type Carga, escalaDe } from './campo';
import { type FinLinea, type LineaTrazada, trazador } from './traza';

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
        const [x, y] = [c.x + r * Math.cos(t), c.y + r * Math.sin(t)];
        const { pts, fin, carga = -1 } = traza(x, y, signo, amplia, lado / 160, caja);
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
