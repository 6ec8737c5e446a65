/*
 * Paints formulas together with what surrounds them: chips, buttons, notes, a card of steps and a
 * long error notice. The painters take a position and an opacity and answer with the boxes they
 * occupied, which callers can use to place or point at things; puntos only draws. In region a
 * running right edge, fin, starts at the end of the formula row and is pushed on by the chip and
 * each button, so their order in the code is their order on screen. pasos does the same downwards,
 * with valor filling the right column of each row.
 */
import { F } from '../../kit/escenario';
import { box, circulo, linea, recorte } from '../../kit/formas';
import { formula } from '../../kit/formula';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { ancho, lineas, txt } from '../../kit/texto';
import { clamp } from '../../kit/tiempo';
import type { Pieza } from '../../kit/tipos';
import { type CajasFila, type Fila, fila } from '../../pintores/fila';
import { type Entrada, matriz } from '../../pintores/matriz';
import type { Caja, Lienzo } from '../../tipos';

/** The small button beside an exact result. */
export function boton(c: Lienzo, ic: string, s: string, x: number, y: number, a: number, on = false): Caja {
  // The text starts 17 from the left, after the icon, and the other 8 are the right margin.
  const w = ancho(c, s, 8.5, 500) + 25;
  con(c, a, () => {
    box(c, x, y, w, 15, { r: 7.5, fill: on ? A.accent : A.surface, stroke: on ? A.accent : A.line, lw: 1 });
    icono(c, ic, x + 9, y + 7.5, 7.5, on ? '#ffffff' : A.ink2);
    txt(c, s, x + 17, y + 8, { size: 8.5, w: 500, color: on ? '#ffffff' : A.ink2 });
  });
  return [x, y, w, 15];
}

export interface OpcionesRegion extends Omit<Fila, 'izq' | 'signo'> {
  op?: '=' | '→';
  /** Its answer is exact: the arrow stands in it. */
  sim?: boolean;
  /** What a definition has defined. */
  chip?: string;
  botones?: readonly (readonly [icono: string, rotulo: string])[];
  aBot?: number;
  /**
   * Index of the button drawn as pressed; left out, no button matches it.
   */
  on?: number;
  /** A warning, and the width in which it is written. */
  nota?: string;
  pNota?: number;
  notaW?: number;
}

export interface ZonasRegion extends CajasFila {
  chip?: Caja;
  bot: Caja[];
  nota?: Caja;
}

const NOTA = { size: 9, w: 500 };

/** A formula with all that the program sets beside it. */
export function region(c: Lienzo, pz: readonly Pieza[], x: number, y: number, o: OpcionesRegion = {}): ZonasRegion {
  // The arrow becomes the first piece of the result, so it is passed on as part of res and not as
  // the row's sign. Without a result there is no arrow either.
  const res = o.res && (o.sim ? [{ op: '→' }, ...o.res] : o.res);
  const una = fila(c, x, y, { ...o, izq: pz, signo: o.op, res });
  const a = o.a ?? 1;
  // The chip shares the result's opacity, yet its width is added to fin even while it is
  // invisible, so the buttons do not jump when it appears.
  const aRes = a * clamp(o.pRes ?? 1, 0, 1);
  const z: ZonasRegion = { ...una, bot: [] };
  let fin = una.fin;
  if (o.chip) {
    const w = ancho(c, o.chip, 8.5, 500) + 24;
    const caja: Caja = [fin + 12, y - 11, w, 15];
    z.chip = caja;
    con(c, aRes, () => {
      box(c, ...caja, { r: 7.5, fill: A.defineBg });
      icono(c, 'fa-solid fa-check', caja[0] + 9, y - 3.5, 7, A.define);
      txt(c, o.chip!, caja[0] + 16, y - 3, { size: 8.5, w: 500, color: A.define });
    });
    fin = caja[0] + w;
  }
  for (const [i, [ic, s]] of (o.botones ?? []).entries()) {
    const caja = boton(c, ic, s, fin + (i ? 5 : 9), y - 11, a * (o.aBot ?? 1), i === o.on);
    z.bot.push(caja);
    fin = caja[0] + caja[2];
  }
  if (o.nota) {
    const escritas = o.notaW ? lineas(c, o.nota, o.notaW - 12, NOTA) : [o.nota];
    const n = escritas.length - 1;
    const nx = fin + 10;
    const w = 12 + Math.max(...escritas.map((s) => ancho(c, s, NOTA.size, NOTA.w)));
    // The lines are 12 apart and centred on y − 4. With three of them n is 2: they stand at y −
    // 16, y − 4 and y + 8, and the box runs from y − 24 to y + 16.
    z.nota = [nx - 3, y - 4 - 6 * n - 8, w + 6, 16 + 12 * n];
    con(c, a * clamp(o.pNota ?? 1, 0, 1), () => {
      icono(c, 'fa-solid fa-circle-info', nx + 5, y - 4 - 6 * n, 8.5, A.copper);
      for (const [i, s] of escritas.entries()) {
        txt(c, s, nx + 12, y - 4 - 6 * n + 12 * i, { ...NOTA, color: A.copper });
      }
    });
  }
  // The note does not move fin, so this box ends 8 after the last button, chip or result; the
  // note's own box is in z.nota.
  return { ...z, caja: [una.caja[0], una.caja[1], fin - x + 8, una.caja[3]] };
}

/** Newton's dot over a letter, or two. */
export function puntos(c: Lienzo, [x, y, w, h]: Caja, tam: number, color: string, n: 1 | 2): void {
  // Below a size of about 18 the radius stays at 1, so that the dot remains visible in small
  // formulas.
  const r = Math.max(1, 0.055 * tam);
  for (const lado of n === 1 ? [0] : [-1, 1]) {
    circulo(c, x + 0.55 * w + lado * 0.1 * tam, y + 0.12 * h - 0.12 * tam, r, { fill: color });
  }
}

export interface Paso {
  /** Its name, in one line or two. */
  n: string;
  v?: readonly Pieza[];
  s?: string;
  m?: readonly (readonly Entrada[])[];
  h?: number;
  /** Height of a matrix's rows and size of its numbers. */
  af?: number;
  tm?: number;
}

/** The card «Paso a paso» of a formula. */
export function pasos(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  filas: readonly Paso[],
  o: { a?: number; col1?: number; tam?: number } = {},
): { caja: Caja; fila: Caja[] } {
  const { col1 = 140, tam = 11 } = o;
  // The 31 are 27 for the heading and 4 left under the last row. Three rows of the default height
  // give 31 + 66 = 97.
  const H = filas.reduce((suma, { h = 22 }) => suma + h, 31);
  const cajas: Caja[] = [];
  con(c, o.a, () => {
    const papel = { fill: A.surface, stroke: A.line, lw: 1, sombra: 18, sombraColor: 'rgba(11,17,24,.3)' };
    box(c, x, y, w, H, { r: 8, ...papel });
    icono(c, 'fa-solid fa-list-ol', x + 13, y + 13, 9, A.accent);
    txt(c, 'Paso a paso', x + 23, y + 13.5, { size: 9.5, w: 600, color: A.ink });
    icono(c, 'fa-solid fa-xmark', x + w - 13, y + 13, 9, A.accent);
    linea(c, x, y + 26, x + w, y + 26, { color: A.line, w: 1, cap: 'butt' });
    let fy = y + 27;
    // The default of 22 must equal the one used for H, or the rows would not fill the card
    // exactly.
    for (const [i, { h = 22, ...paso }] of filas.entries()) {
      const medio = fy + h / 2;
      if (i) linea(c, x + 8, fy, x + w - 8, fy, { color: A.lineSoft, w: 1, cap: 'butt' });
      circulo(c, x + 15, medio, 6.5, { fill: A.accentSoft });
      txt(c, i + 1, x + 15, medio + 0.5, { size: 7.5, w: 700, color: A.accent, align: 'center' });
      const nombres = paso.n.split('\n');
      for (const [j, s] of nombres.entries()) {
        // Centres the name on the row: one line falls on medio, two at 5.25 above and below it.
        const ny = medio + 10.5 * (j - (nombres.length - 1) / 2);
        txt(c, s, x + 27, ny, { size: 8.5, w: 500, color: A.ink3 });
      }
      valor(c, paso, [x + col1, fy, w - col1, h], tam);
      cajas.push([x + 4, fy + 1, w - 8, h - 2]);
      fy += h;
    }
  });
  return { caja: [x, y, w, H], fila: cajas };
}

/**
 * The three kinds of value are not exclusive: v, m and s are each drawn if present. The text comes
 * last because its checks leave the callback early.
 */
function valor(c: Lienzo, { v, s, m, af, tm = 8 }: Paso, [x, y, w, h]: Caja, tam: number): void {
  const medio = y + h / 2;
  recorte(c, [x - 2, y + 1, w - 6, h - 2], () => {
    if (v) formula(c, v, x, medio + 0.36 * tam, { tam, color: A.ink });
    if (m) {
      const o = { tam: tm, altF: af ?? 1.32 * tm, sep: 0.7 * tm, color: A.ink, align: 'left' } as const;
      matriz(c, x, medio, m, o);
    }
    if (!s) return;
    txt(c, s, x, medio, { size: 10.5, w: 400, font: F.serif, color: A.ink });
    const [columna, largo] = [w - 10, ancho(c, s, 10.5, 400, F.serif)];
    if (largo <= columna) return;
    box(c, x, y + h - 5, columna, 3, { r: 1.5, fill: A.sunk });
    // The thumb is to the column as the column is to the text: in a column of 300, a text of 400
    // gives 300 × 300 / 400 = 225. Text that fits gets no bar.
    box(c, x, y + h - 5, (columna * columna) / largo, 3, { r: 1.5, fill: A.lineStrong });
  });
}

/** The program's notice of an error that needs more than a line. */
export function avisoLargo(c: Lienzo, s: string, x: number, y: number, w: number, a: number): Caja {
  const letra = { size: 10.5, w: 500 };
  // The 70 kept free are 34 on the left for the icon and 36 on the right for the cross.
  const escritas = lineas(c, s, w - 70, letra);
  const h = 20 + 15 * escritas.length;
  // The notice rises into place, from 12 below at opacity 0 to y at 1. The box returned moves with
  // it.
  const y0 = y + 12 * (1 - clamp(a, 0, 1));
  con(c, a, () => {
    box(c, x, y0, w, h, { r: 8, fill: A.surface, sombra: 16, sombraColor: 'rgba(11,17,24,.3)' });
    box(c, x, y0, 4, h, { r: 2, fill: A.bad });
    icono(c, 'fa-solid fa-circle-xmark', x + 18, y0 + h / 2, 11, A.bad);
    for (const [i, una] of escritas.entries()) txt(c, una, x + 34, y0 + 17 + 15 * i, { ...letra, color: A.ink2 });
    icono(c, 'fa-solid fa-xmark', x + w - 18, y0 + h / 2, 10, A.bad);
  });
  return [x, y0, w, h];
}
