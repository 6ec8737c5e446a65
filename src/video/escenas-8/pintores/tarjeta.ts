import { F } from '../../kit/escenario';
import { box, circulo, linea, rr } from '../../kit/formas';
import { anchoFormula, formula } from '../../kit/formula';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { ancho, txt } from '../../kit/texto';
import type { Pieza } from '../../kit/tipos';
import { valor } from '../../pintores/circuito/ejemplos';
import { pieza, sub, type TipoPieza } from '../../pintores/circuito/piezas';
import type { Caja, Lienzo, Zonas } from '../../tipos';

/** A field with its text; the caret stands in it while somebody types. */
export function casilla(
  c: Lienzo,
  [x, y, w, h]: Caja,
  s: string,
  o: { size?: number; foco?: boolean; derecha?: boolean } = {},
): void {
  const size = o.size ?? 14;
  box(c, x, y, w, h, { r: 6, fill: A.paper, stroke: o.foco ? A.accent : A.line, lw: o.foco ? 2 : 1 });
  const largo = ancho(c, s, size, 400);
  const tx = o.derecha ? x + w - 10 - largo : x + 10;
  txt(c, s, tx, y + h / 2 + 0.5, { size, w: 400, color: A.ink });
  if (o.foco) {
    linea(c, tx + largo + 2, y + h / 2 - 0.6 * size, tx + largo + 2, y + h / 2 + 0.6 * size, {
      color: A.accent,
      w: 1.4,
    });
  }
}

/** A button of the card. */
export function chip(
  c: Lienzo,
  s: string,
  x: number,
  y: number,
  o: { size?: number; h?: number; on?: boolean; icono?: string; colorIcono?: string; color?: string } = {},
): Caja {
  const { size = 13, h = 28 } = o;
  const w = o.on ? 600 : 500;
  const delIcono = o.icono ? size + 6 : 0;
  const caja: Caja = [x, y, ancho(c, s, size, w) + 24 + delIcono, h];
  box(c, ...caja, { r: 6, fill: o.on ? A.accentSoft : A.surface, stroke: o.on ? A.accent : A.line, lw: 1 });
  const color = o.on ? A.accent : (o.color ?? A.ink);
  icono(c, o.icono, x + 12 + size / 2, y + h / 2, size + 1, o.colorIcono ?? (o.on ? A.accent : A.ink2));
  txt(c, s, x + 12 + delIcono, y + h / 2 + 0.5, { size, w, color });
  return caja;
}

/** Chips side by side, of which one is chosen. */
export function chips(c: Lienzo, x: number, y: number, sep: number, lista: readonly string[], elegido: string): void {
  let cx = x;
  for (const s of lista) {
    const [, , w] = chip(c, s, cx, y, { on: s === elegido });
    cx += w + sep;
  }
}

/** The colours of the bands, by their names. */
const BANDA: Readonly<Record<string, string>> = {
  negro: '#1b1b1b',
  marrón: '#7a4a21',
  rojo: '#c8302b',
  naranja: '#e8822b',
  amarillo: '#efc92f',
  verde: '#3d9a4b',
  azul: '#2f62c4',
  violeta: '#7d48b5',
  gris: '#8b8f94',
  blanco: '#f5f5f2',
  dorado: '#c8a03c',
  plateado: '#b9bdc2',
};

/** A real resistor with its four bands. */
export function bandas(c: Lienzo, x: number, y: number, w: number, colores: readonly string[]): void {
  const [largo, alto] = [0.6 * w, 0.24 * w * 0.6];
  linea(c, x, y, x + w, y, { color: A.lineStrong, w: 3, cap: 'butt' });
  box(c, x + 0.2 * w, y - alto / 2, largo, alto, { r: alto / 2, fill: '#E9D7B0', stroke: '#B79A63', lw: 1.2 });
  for (const [i, f] of [0.17, 0.3, 0.43, 0.78].entries()) {
    const ancha = 0.07 * largo;
    const bx = x + 0.2 * w + f * largo - ancha / 2;
    box(c, bx, y - alto / 2 + 1, ancha, alto - 2, { r: 0, fill: BANDA[colores[i]!] });
  }
}

export interface Seccion {
  k: string;
  h: number;
  pinta(x: number, y: number, w: number): void;
}

/** The card of a part; answers where each of its sections stands, also what has rolled out of it. */
export function tarjetaPieza(
  c: Lienzo,
  [X, Y, W, H]: Caja,
  cabeza: { tipo: TipoPieza; nombre: string; letra: string },
  secciones: readonly Seccion[],
  sube: number,
  a: number,
): Zonas {
  const z: Zonas = {};
  const dx = 30 * (1 - Math.min(1, a));
  let top = Y + 60 - sube;
  const sitios = secciones.map((una) => {
    z[una.k] = [X + 8 + dx, top - 4, W - 16, una.h];
    top += una.h;
    return top - una.h;
  });
  con(c, a, () => {
    c.translate(dx, 0);
    const papel = { fill: A.surface, stroke: A.line, lw: 1, sombra: 30, sombraColor: 'rgba(0,0,0,.45)' };
    box(c, X, Y, W, H, { r: 12, ...papel });
    rr(c, X, Y, W, H, 12);
    c.clip();
    pieza(c, cabeza.tipo, [X + 18, Y + 26], [X + 54, Y + 26], { s: 0.8, color: A.accent });
    txt(c, cabeza.nombre, X + 66, Y + 26, { size: 16, w: 600, color: A.ink });
    const lx = X + 72 + ancho(c, cabeza.nombre, 16, 600);
    formula(c, sub(cabeza.letra, '1'), lx, Y + 31, { tam: 17, color: A.accent });
    icono(c, 'fa-solid fa-xmark', X + W - 24, Y + 26, 16, A.ink3);
    linea(c, X, Y + 50, X + W, Y + 50, { color: A.lineSoft, w: 1, cap: 'butt' });
    c.beginPath();
    c.rect(X, Y + 51, W, H - 51);
    c.clip();
    for (const [i, una] of secciones.entries()) {
      if (sitios[i]! + una.h > Y + 40 && sitios[i]! < Y + H) una.pinta(X + 16, sitios[i]!, W - 32);
    }
  });
  return z;
}

/** A slider of the sheet: its name, where its knob is and its value; answers its box. */
export function deslizador(
  c: Lienzo,
  x: number,
  y: number,
  nombre: readonly Pieza[],
  p: number,
  dice: string,
  a: number,
): Caja {
  const letra: readonly Pieza[] = [...nombre, { op: ':=' }];
  const w = anchoFormula(c, letra, 16);
  con(c, a, () => {
    formula(c, letra, x, y, { tam: 16, color: A.ink });
    const tx = x + w + 12;
    box(c, tx, y - 9, 220, 5, { r: 3, fill: A.lineSoft });
    box(c, tx, y - 9, 220 * p, 5, { r: 3, fill: A.accent });
    circulo(c, tx + 220 * p, y - 6.5, 8, { fill: A.surface, stroke: A.accent, lw: 2.5 });
    formula(c, valor(dice), tx + 234, y, { tam: 16, color: A.result });
  });
  return [x - 6, y - 22, w + 330, 32];
}

export const rotSec = (c: Lienzo, s: string, x: number, y: number): void =>
  txt(c, s, x, y + 8, { size: 13, w: 700, font: F.sans, color: A.ink2 });
