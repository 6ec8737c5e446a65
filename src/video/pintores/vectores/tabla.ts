/*
 * Draws what stands under a drawing of vectors: a table with a row for each vector and one for a
 * new vector, and the results of operations. filaVec turns components into finished texts, which
 * the table then only places. The heights have functions of their own, because the caller needs
 * them before it draws; they repeat the offsets used in drawing, and both have to change together.
 * An a of 0 or less hides a row or a result, but a hidden row keeps its place while a hidden
 * result gives it up.
 */
import { box, circulo, linea } from '../../kit/formas';
import { anchoFormula, formula } from '../../kit/formula';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { ancho, txt } from '../../kit/texto';
import type { Pieza } from '../../kit/tipos';
import type { Caja, Lienzo, Zonas } from '../../tipos';
import { ang, coma, GR, nom } from './comun';

type Columna = readonly [id: string, ancho: number, rotulo: string];

/**
 * Widths are shares, not pixels: tabla scales them to the width it gets. Both sets add up to 586,
 * so at a w of 293 each column gets half its number. chk, dot, nombre, mod, ver and del are read
 * without a check and have to be in both sets.
 */
const COLS: Readonly<Record<2 | 3, readonly Columna[]>> = {
  2: [
    ['chk', 20, ''],
    ['dot', 18, ''],
    ['nombre', 64, 'Nombre'],
    ['x', 62, 'x'],
    ['y', 62, 'y'],
    ['u', 54, 'Unidad'],
    ['mod', 66, 'Módulo'],
    ['th', 62, 'θ'],
    ['al', 62, 'α'],
    ['be', 62, 'β'],
    ['ver', 30, 'Ver'],
    ['del', 24, ''],
  ],
  3: [
    ['chk', 20, ''],
    ['dot', 18, ''],
    ['nombre', 64, 'Nombre'],
    ['x', 58, 'x'],
    ['y', 58, 'y'],
    ['z', 58, 'z'],
    ['u', 54, 'Unidad'],
    ['mod', 62, 'Módulo'],
    ['th', 60, 'θ'],
    ['ph', 60, 'φ'],
    ['mas', 20, ''],
    ['ver', 30, 'Ver'],
    ['del', 24, ''],
  ],
};

const CONVENCION = {
  2: 'θ: desde +x, antihorario · ángulos en grados',
  3: 'θ: desde +x en el plano xy · φ: desde +z (0° arriba) · ángulos en grados',
};

/** Numbers in letters of 10 px that a column holds. */
const CABEN = 6;

/** A number with as many decimals as its column has room for. */
function cabe(v: number, decimales = 4): string {
  // The sign and the decimal mark count as characters too. With decimales at 2 it tries 2, then 1;
  // the whole number below is answered however long it is.
  for (let d = decimales; d > 0; d--) if (coma(v, d).length <= CABEN) return coma(v, d);
  return coma(v, 0);
}

/**
 * A key in celdas without a column in the table makes fila fail. So a row that filaVec made from
 * two components belongs in a table of dimension 2, and one made from three in dimension 3.
 */
export interface FilaVec {
  nombre: string;
  color: string;
  u?: string;
  /** Chosen for an operation. */
  sel?: boolean;
  /** The sheet defines it. */
  deHoja?: boolean;
  a?: number;
  /** What each column says. */
  celdas: Readonly<Record<string, string>>;
}

/**
 * Rounding can push a quotient such as x / r just past 1, where acos gives NaN; hence the clamp.
 */
const grados = (cos: number): number => Math.acos(Math.max(-1, Math.min(1, cos))) / GR;

/** A row with all that follows from the components. */
export function filaVec(
  nombre: string,
  color: string,
  comps: readonly number[],
  o: Partial<Pick<FilaVec, 'u' | 'sel' | 'deHoja' | 'a'>> = {},
): FilaVec {
  // Missing x and y count as 0, but a missing z makes the row one of the plane; a z of 0 is still
  // space.
  const [x = 0, y = 0, z] = comps;
  const r = Math.hypot(...comps);
  const celdas: Record<string, string> = { x: cabe(x), y: cabe(y), mod: cabe(r), th: r ? cabe(ang(x, y), 2) : '—' };
  if (z === undefined) {
    // For (3, 4) r is 5: α has the cosine 0.6 and β 0.8, about 53.13 and 36.87 degrees. A vector
    // of length 0 has no direction and gets a dash, which also avoids dividing by zero.
    celdas.al = r ? `${cabe(grados(x / r), 2)}°` : '—';
    celdas.be = r ? `${cabe(grados(y / r), 2)}°` : '—';
  } else {
    celdas.z = cabe(z);
    celdas.ph = r ? cabe(grados(z / r), 2) : '—';
  }
  return { nombre, color, celdas, ...o };
}

/** A text field of the program. */
export function casilla(
  c: Lienzo,
  [x, y, w, h]: Caja,
  s: string,
  o: { foco?: boolean; izq?: boolean; gris?: boolean; tam?: number; font?: string } = {},
): Caja {
  const size = o.tam ?? 10;
  box(c, x, y, w, h, { r: 3, fill: A.surface, stroke: o.foco ? A.accent : A.line, lw: o.foco ? 1.4 : 1 });
  const letra = { size, w: 400, font: o.font, color: o.gris ? A.ink4 : A.ink, max: w - 8 };
  txt(c, s, o.izq ? x + 5 : x + w - 5, y + h / 2 + 0.5, { ...letra, align: o.izq ? 'left' : 'right' });
  if (o.foco) {
    // The cursor follows a text set on the left and stands by the edge for one on the right; min
    // keeps it inside the field when the text is wider than its room.
    const fin = o.izq ? x + 6 + Math.min(w - 8, ancho(c, s, size, 400, o.font)) : x + w - 4;
    linea(c, fin, y + 3, fin, y + h - 3, { color: A.accent, w: 1.2, cap: 'butt' });
  }
  return [x, y, w, h];
}

export interface OpcionesTabla {
  filas: readonly FilaVec[];
  /** The cell that is being written. */
  marca?: readonly [fila: number, col: string];
  /** What is written in the row for a new vector. */
  nueva?: Readonly<Record<string, string>> & { readonly foco?: string };
}

const marcado = (c: Lienzo, x: number, medio: number, si: boolean): void => {
  box(c, x, medio - 6, 12, 12, {
    r: 2.5,
    fill: si ? A.accent : A.surface,
    stroke: si ? A.accent : A.lineStrong,
    lw: 1,
  });
  if (si) icono(c, 'fa-solid fa-check', x + 6, medio, 8, '#ffffff');
};

const IZQUIERDA = new Set(['nombre', 'u']);

function fila(c: Lienzo, f: FilaVec, col: Readonly<Record<string, Caja>>, t: number, marca?: string): void {
  const [x, y, , h] = col.chk!;
  const [fx, , fw] = col.del!;
  const medio = y + h / 2;
  if (f.sel) box(c, x, y, fx + fw - x, h, { r: 3, fill: A.accentSoft });
  linea(c, x, y + h, fx + fw, y + h, { color: A.lineSoft, w: 1, cap: 'butt' });
  marcado(c, x + 3, medio, !!f.sel);
  circulo(c, col.dot![0] + 8, medio, 5.5, { fill: f.color, stroke: '#ffffff', lw: 1.5 });
  const nombre = nom(f.nombre, false);
  formula(c, nombre, col.nombre![0] + 4, medio + 4, { tam: t + 1.5, color: A.ink });
  if (f.deHoja) {
    const fin = col.nombre![0] + 10 + anchoFormula(c, nombre, t + 1.5);
    icono(c, 'fa-solid fa-link', fin + t / 2, medio, t - 2, A.ink3);
  }
  // The unit joins the cells as one more column. marca works for these ids but not for nombre,
  // which was drawn above as a formula.
  for (const [id, s] of Object.entries({ ...f.celdas, u: f.u ?? '' })) {
    const [cx, cy, cw, ch] = col[id]!;
    if (id === marca) {
      casilla(c, [cx + 2, cy + 2, cw - 4, ch - 4], s, { foco: true, tam: t });
      continue;
    }
    const color = id === 'al' || id === 'be' ? A.ink3 : A.ink;
    const izq = IZQUIERDA.has(id);
    txt(c, s, izq ? cx + 4 : cx + cw - 6, medio + 0.5, { size: t, w: 400, color, align: izq ? 'left' : 'right' });
  }
  const tenue = { size: t - 2, w: 500, color: A.ink3, align: 'center' } as const;
  if (col.mas) txt(c, '▸', col.mas[0] + col.mas[2] / 2, medio, tenue);
  marcado(c, col.ver![0] + col.ver![2] / 2 - 6, medio, true);
  icono(c, 'fa-solid fa-xmark', fx + fw / 2, medio, t - 1, A.ink3);
}

/** The first free name for a new vector. */
const libre = (filas: readonly FilaVec[]): string => {
  // Hidden rows count as well: with v_1 and v_3 in the list it answers v_2.
  let n = 1;
  while (filas.some((f) => f.nombre === `v_${n}`)) n++;
  return `v_${n}`;
};

/** Height of a table with so many rows. */
export const altoTabla = (filas: number, t: number): number => Math.round(2 * t) * (filas + 2) + 1.6 * t + 6;

/** The table of vectors: answers its rows, its cells and the fields of the row for a new one. */
export function tabla(c: Lienzo, x: number, y: number, w: number, dim: 2 | 3, t: number, o: OpcionesTabla): Zonas {
  // The same rounding as in altoTabla, whose sum is this title row, a heading of 1.6 t, the rows,
  // the row for a new vector and 6 px to spare. Two rows at size 10 make 4 × 20 + 16 + 6 = 102.
  const fh = Math.round(2 * t);
  const cols = COLS[dim];
  const total = cols.reduce((suma, [, cw]) => suma + cw, 0);
  // The boxes of one row at a given height, by column id. The heading, the rows and the row for a
  // new vector share it, so their columns line up.
  const en = (top: number): Record<string, Caja> => {
    let dx = x;
    return Object.fromEntries(
      cols.map(([id, cw]): [string, Caja] => {
        const ancho = (cw * w) / total;
        dx += ancho;
        return [id, [dx - ancho, top, ancho, fh]];
      }),
    );
  };
  const zonas: Zonas = { tabla: [x, y, w, altoTabla(o.filas.length, t) - 4] };

  const nombre = '▾ Tabla de vectores';
  txt(c, nombre, x + 2, y + fh / 2, { size: t + 0.5, w: 600, color: A.ink });
  const tras = x + 16 + ancho(c, nombre, t + 0.5, 600);
  txt(c, CONVENCION[dim], tras, y + fh / 2, { size: t - 1, w: 400, color: A.ink3, max: x + w - tras });
  const cabeza = en(y + fh);
  for (const [id, , s] of cols) {
    const [cx, cy, cw] = cabeza[id]!;
    const lado = id === 'ver' ? 'center' : IZQUIERDA.has(id) ? 'left' : 'right';
    const px = lado === 'center' ? cx + cw / 2 : lado === 'left' ? cx + 4 : cx + cw - 6;
    txt(c, s, px, cy + 0.8 * t, { size: t - 1, w: 600, color: A.ink2, align: lado });
  }

  const y0 = y + fh + 1.6 * t;
  for (const [i, f] of o.filas.entries()) {
    const celdas = en(y0 + i * fh);
    if (!((f.a ?? 1) > 0)) continue;
    con(c, f.a, () => fila(c, f, celdas, t, o.marca?.[0] === i ? o.marca[1] : undefined));
    // i is the index in filas, hidden rows included, so the keys go on matching the list.
    zonas[`fila-${i}`] = [x, y0 + i * fh, w, fh];
    for (const [id, caja] of Object.entries(celdas)) zonas[`${id}-${i}`] = caja;
  }

  const nueva = en(y0 + o.filas.length * fh);
  const escrita = o.nueva ?? {};
  for (const id of ['nombre', 'x', 'y', 'z', 'u']) {
    if (!nueva[id]) continue;
    const [cx, cy, cw, ch] = nueva[id];
    const s = escrita[id];
    const hueco = id === 'nombre' ? libre(o.filas) : id === 'u' ? 'unidad' : '';
    const caja: Caja = [cx + 2, cy + 2, cw - 4, ch - 4];
    const foco = escrita.foco === id;
    // The hint shows where nothing was given and the field is not in focus; an empty string counts
    // as given and leaves the field blank.
    casilla(c, caja, s ?? (foco ? '' : hueco), { foco, gris: !s, izq: IZQUIERDA.has(id), tam: t });
    zonas[`nueva-${id}`] = caja;
  }
  const [bx, by, , bh] = nueva.mod!;
  zonas['nueva-boton'] = boton(c, '+ vector', bx, by + 2, bh - 4, 14, t, true);
  return zonas;
}

/** A small framed button, as wide as its text and some room. */
function boton(c: Lienzo, s: string, x: number, y: number, h: number, aire: number, t: number, fuerte = false): Caja {
  const peso = fuerte ? 600 : 500;
  const w = ancho(c, s, t, peso) + aire;
  box(c, x, y, w, h, { r: 4, fill: fuerte ? A.accentSoft : A.surface, stroke: fuerte ? A.accent : A.line, lw: 1 });
  txt(c, s, x + w / 2, y + h / 2 + 0.5, { size: t, w: peso, color: fuerte ? A.accent : A.ink, align: 'center' });
  return [x, y, w, h];
}

/**
 * These texts are also the keys of their zones in resultados.
 */
const OPERACIONES = ['A + B', 'A − B', 'A · B', 'A × B', 'Ángulo', 'Proyección'];
const PISTA =
  'Elija dos vectores (la casilla de la izquierda) y pulse una operación: se dibuja y aquí sale el resultado con sus números.';

export interface LineaRes {
  piezas: readonly Pieza[];
  nota?: string;
  a?: number;
}

const vistas = (lineas: readonly LineaRes[]): LineaRes[] => lineas.filter(({ a }) => (a ?? 1) > 0);

/**
 * With no visible line, 0 || 18 leaves room for the hint: 50 px in all, against 64 for one line
 * and 96 for two.
 */
export const altoResultados = (lineas: readonly LineaRes[]): number => 32 + (vistas(lineas).length * 32 || 18);

/** The operations for two chosen vectors, and what came out of them. */
export function resultados(c: Lienzo, x: number, y: number, w: number, t: number, lineas: readonly LineaRes[]): Zonas {
  const zonas: Zonas = {};
  linea(c, x - 8, y - 2, x + w + 8, y - 2, { color: A.lineSoft, w: 1, cap: 'butt' });
  txt(c, 'Resultados', x, y + 11, { size: t - 0.5, w: 600, color: A.ink2 });
  let bx = x + 10 + ancho(c, 'Resultados', t - 0.5, 600);
  for (const s of OPERACIONES) {
    zonas[s] = boton(c, s, bx, y + 1, 20, 14, t);
    bx += zonas[s][2] + 4;
  }
  if (vistas(lineas).length) {
    const largo = ancho(c, 'Resolver en la hoja', t, 600) + 16;
    // Follows the operations, or moves left until it ends at x + w. largo has to be measured as
    // boton does, with weight 600 and the same 16 px of room.
    zonas.resolver = boton(c, 'Resolver en la hoja', Math.min(bx, x + w - largo), y + 1, 20, 16, t, true);
  }
  let top = y + 28;
  for (const [i, { piezas, nota, a }] of lineas.entries()) {
    // A hidden result is passed over without moving top, but it keeps its number: of three with
    // the second hidden, the others read 1 and 3, the latter in the slot at y + 60.
    if (!((a ?? 1) > 0)) continue;
    const slot = top;
    con(c, a, () => {
      formula(c, [{ t: `${i + 1}. ` }, ...piezas], x + 4, slot + 12, { tam: t + 1, color: A.ink });
      txt(c, nota ?? '', x + 16, slot + 24, { size: t - 1.5, w: 400, color: A.ink3, max: w - 110 });
      icono(c, 'fa-solid fa-square-root-variable', x + w - 34, slot + 9, t, A.accent);
      icono(c, 'fa-solid fa-xmark', x + w - 11, slot + 9, t, A.ink3);
    });
    zonas[`linea-${i}`] = [x, slot - 2, w - 50, 30];
    top += 32;
  }
  if (top === y + 28) txt(c, PISTA, x, y + 35, { size: t - 1, w: 400, color: A.ink3, max: w - 4 });
  return zonas;
}
