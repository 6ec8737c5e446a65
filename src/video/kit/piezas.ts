import type { Caja, Lienzo } from '../tipos';
import { F } from './escenario';
import { box, linea } from './formas';
import { anchoFormula, formula } from './formula';
import { icono } from './iconos';
import { A, type Paleta } from './paletas';
import { piezasDe } from './piezas-de';
import { con } from './pincel';
import { ancho, txt } from './texto';
import type { Pieza } from './tipos';

const BOTONES = {
  primario: (P: Paleta) => ({ fill: P.accent, color: '#ffffff', stroke: undefined }),
  sec: (P: Paleta) => ({ fill: P.surface, color: P.ink, stroke: P.line }),
  suave: (P: Paleta) => ({ fill: P.accentSoft, color: P.accent, stroke: undefined }),
  cobre: (P: Paleta) => ({ fill: P.copper, color: '#ffffff', stroke: undefined }),
};

export interface OpcionesBoton {
  a?: number;
  P?: Paleta;
  tipo?: keyof typeof BOTONES;
  icono?: string;
  size?: number;
  h?: number;
  /** A fixed width. */
  wd?: number;
  press?: boolean;
}

/** A button of the program. */
export function botonApp(c: Lienzo, s: string, x: number, y: number, o: OpcionesBoton = {}): Caja {
  const P = o.P ?? A;
  const size = o.size ?? 11;
  const h = o.h ?? 24;
  const delIcono = o.icono ? size + 6 : 0;
  const w = o.wd ?? ancho(c, s, size, 600) + 20 + delIcono;
  con(c, o.a, () => {
    const { fill, color, stroke } = BOTONES[o.tipo ?? 'primario'](P);
    const baja = o.press ? 1 : 0;
    const sombra = o.press ? undefined : 3;
    box(c, x, y + baja, w, h, { r: 5, fill, stroke, lw: 1, sombra, sombraColor: 'rgba(20,30,45,.16)' });
    const medio = y + baja + h / 2;
    if (o.icono) icono(c, o.icono, x + 10 + size / 2, medio, size + 1, color);
    txt(c, s, x + w / 2 + delIcono / 2, medio + 0.5, { size, w: 600, color, align: 'center' });
  });
  return [x, y, w, h];
}

/** A dialog, rising into its place; answers the room for what stands in it. */
export function modalApp(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  h: number,
  t: string,
  o: { a?: number; P?: Paleta; icono?: string; color?: string } = {},
): Caja {
  const a = o.a ?? 1;
  if (!(a > 0)) return [x, y + 40, w, h - 40];
  const P = o.P ?? A;
  const y0 = y + 16 * (1 - Math.min(1, a));
  con(c, a, () => {
    box(c, x, y0, w, h, {
      r: 10,
      fill: P.surface,
      stroke: P.line,
      lw: 1,
      sombra: 28,
      sombraColor: 'rgba(11,17,24,.45)',
    });
    if (o.icono) icono(c, o.icono, x + 20, y0 + 20, 13, o.color ?? P.accent);
    txt(c, t, x + (o.icono ? 34 : 16), y0 + 20, { size: 12.5, w: 600, color: P.ink, max: w - 60 });
    icono(c, 'fa-solid fa-xmark', x + w - 18, y0 + 20, 11, P.ink3);
    linea(c, x, y0 + 38, x + w, y0 + 38, { color: P.lineSoft, w: 1, cap: 'butt' });
  });
  return [x, y0 + 39, w, h - 39];
}

/** An order, the heading of a group, or a rule. */
export type ArticuloMenu = readonly [icono: string | null, rotulo: string, atajo?: string] | string | null;

/** A menu; answers the box of each order. */
export function menuApp(
  c: Lienzo,
  x: number,
  y: number,
  items: readonly ArticuloMenu[],
  o: { a?: number; P?: Paleta; w?: number; fh?: number; marca?: number } = {},
): (Caja | undefined)[] {
  if (!((o.a ?? 1) > 0)) return [];
  const P = o.P ?? A;
  const w = o.w ?? 200;
  const fh = o.fh ?? 20;
  const cajas = items.map((item, i): Caja | undefined =>
    Array.isArray(item) ? [x + 3, y + 4 + i * fh, w - 6, fh] : undefined,
  );
  con(c, o.a, () => {
    box(c, x, y, w, items.length * fh + 8, {
      r: 6,
      fill: P.surface,
      stroke: P.line,
      lw: 1,
      sombra: 16,
      sombraColor: 'rgba(11,17,24,.3)',
    });
    for (const [i, item] of items.entries()) {
      const medio = y + 4 + (i + 0.5) * fh;
      if (!item) {
        linea(c, x + 6, medio, x + w - 6, medio, { color: P.lineSoft, w: 1, cap: 'butt' });
        continue;
      }
      if (typeof item === 'string') {
        txt(c, item, x + 10, medio + 0.5, { size: 9.5, w: 600, color: P.ink3, max: w - 20 });
        continue;
      }
      const [ic, rotulo, atajo] = item;
      const marcada = i === o.marca;
      if (marcada) box(c, x + 3, medio - fh / 2, w - 6, fh, { r: 4, fill: P.accentSoft });
      icono(c, ic, x + 14, medio, 10, marcada ? P.accent : P.ink2);
      txt(c, rotulo, x + 28, medio + 0.5, {
        size: 10.5,
        w: 500,
        color: marcada ? P.accent : P.ink,
        max: w - (atajo ? 80 : 36),
      });
      if (atajo) {
        txt(c, atajo, x + w - 10, medio + 0.5, { size: 9.5, w: 400, font: F.mono, color: P.ink3, align: 'right' });
      }
    }
  });
  return cajas;
}

export interface OpcionesChip {
  a?: number;
  P?: Paleta;
  tam?: number;
  color?: string;
  fill?: string;
  marca?: boolean;
}

const valorDe = (val: string | readonly Pieza[]): readonly Pieza[] => (typeof val === 'string' ? piezasDe(val) : val);

export const anchoChip = (c: Lienzo, etq: string, val: string | readonly Pieza[], tam = 13): number =>
  ancho(c, etq, 9.5, 500) + anchoFormula(c, valorDe(val), tam) + 26;

/** A result of a laboratory: its name and its value. */
export function chipRes(
  c: Lienzo,
  etq: string,
  val: string | readonly Pieza[],
  x: number,
  y: number,
  o: OpcionesChip = {},
): Caja {
  const P = o.P ?? A;
  const tam = o.tam ?? 13;
  const caja: Caja = [x, y, anchoChip(c, etq, val, tam), tam + 14];
  con(c, o.a, () => {
    box(c, ...caja, { r: 5, fill: o.fill ?? P.surface, stroke: o.marca ? P.copper : P.line, lw: o.marca ? 2 : 1 });
    const medio = y + caja[3] / 2;
    txt(c, etq, x + 9, medio, { size: 9.5, w: 500, color: P.ink2 });
    const x1 = x + 17 + ancho(c, etq, 9.5, 500);
    formula(c, valorDe(val), x1, medio + 0.36 * tam, { tam, color: o.color ?? P.result });
  });
  return caja;
}

const AVISOS = {
  ok: (P: Paleta) => [P.ok, 'fa-solid fa-circle-check'],
  warn: (P: Paleta) => [P.copper, 'fa-solid fa-triangle-exclamation'],
  bad: (P: Paleta) => [P.bad, 'fa-solid fa-circle-exclamation'],
  info: (P: Paleta) => [P.accent, 'fa-solid fa-circle-info'],
} satisfies Record<string, (P: Paleta) => [string, string]>;

/** A notice that floats in; its right edge stands at x. */
export function aviso(
  c: Lienzo,
  s: string,
  x: number,
  y: number,
  a = 1,
  tipo: keyof typeof AVISOS = 'ok',
  o: { P?: Paleta } = {},
): void {
  con(c, a, () => {
    const P = o.P ?? A;
    const [color, ic] = AVISOS[tipo]?.(P) ?? [P.ok, null];
    const w = ancho(c, s, 11, 500) + 50;
    const x0 = x - w;
    const y0 = y + 12 * (1 - Math.min(1, a));
    box(c, x0, y0, w, 32, { r: 8, fill: P.surface, sombra: 16, sombraColor: 'rgba(11,17,24,.3)' });
    box(c, x0, y0, 4, 32, { r: 2, fill: color });
    icono(c, ic, x0 + 20, y0 + 16, 12, color);
    txt(c, s, x0 + 34, y0 + 16.5, { size: 11, w: 500, color: P.ink });
  });
}
