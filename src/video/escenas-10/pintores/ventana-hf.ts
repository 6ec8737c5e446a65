/*
 * Draws the dialog for headers and footers: a rolling form on the left and two preview pages on
 * the right, all worked out from one EstadoVentana. The section painters walk down the form with a
 * running y and write the boxes they draw into a shared zonas object, which is answered at the
 * end. The designs section also draws the page-number section below itself, but hands it a
 * throwaway object, so those zones exist only when that section stands alone. The list of formats
 * comes after the form because it hangs from the zone of its field.
 */
import { EncabezadoPie } from '../../../math/textos/encabezado-pie';
import { F } from '../../kit/escenario';
import { box, circulo, recorte } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A, C } from '../../kit/paletas';
import { botonApp, menuApp, modalApp } from '../../kit/piezas';
import { con } from '../../kit/pincel';
import { ancho, txt } from '../../kit/texto';
import type { Caja, Lienzo, Zonas } from '../../tipos';
import { adorno } from './adorno';
import { escudo } from './escudo';
import { type NumeroPagina, numeroDe, PAGINA } from './paginas';

export interface EstadoVentana {
  a?: number;
  /** How far the form is rolled. */
  sube?: number;
  /**
   * Without it the form starts with the designs; with it the page-number section stands alone.
   */
  seccion?: 'num';
  /** The open category of designs, and the chosen design. */
  cat?: string;
  sel?: string;
  logo?: number;
  /**
   * When it is missing the preview pages carry no number, while the form still shows Abajo and
   * Derecha as chosen.
   */
  num?: NumeroPagina;
  /** The list of formats, and what is chosen and pointed at in it. */
  abierto?: number;
  /**
   * An index into EncabezadoPie.FORMATOS that must be in range, since the label is read from that
   * entry without a check.
   */
  formato?: number;
  marca?: number;
}

/**
 * The form is drawn at cuerpo + 12, not at the y given here, but the designs section uses this y
 * to decide which cards to skip. The two have to agree, or cards would be missing near the edges.
 */
const FORM: Caja = [166, 201, 450, 330];
const X = 178;
const CATEGORIAS = EncabezadoPie.galeria();

const titulo = (c: Lienzo, s: string, y: number): void => txt(c, s, X, y, { size: 11, w: 600, color: A.ink });
const rotulo = (c: Lienzo, s: string, y: number, x = X): void => txt(c, s, x, y, { size: 9, w: 400, color: A.ink2 });

/** A choice among others; answers its box. */
function opcion(c: Lienzo, s: string, x: number, y: number, activa: boolean, r: number): Caja {
  // Here y is the middle of the box. The text is measured in the weight it is drawn with, so a
  // chosen option may differ in width, and callers place the next one from the answered width.
  const caja: Caja = [x, y - 9, ancho(c, s, 9, activa ? 600 : 500) + 16, 18];
  box(c, ...caja, { r, fill: activa ? A.accentSoft : A.surface, stroke: activa ? A.accent : A.line, lw: 1 });
  txt(c, s, x + 8, y + 0.5, { size: 9, w: activa ? 600 : 500, color: activa ? A.accent : A.ink });
  return caja;
}

function campo(
  c: Lienzo,
  x: number,
  y: number,
  w: number,
  dice: string,
  o: { activo?: boolean; lista?: boolean } = {},
): Caja {
  const caja: Caja = [x, y - 9, w, 18];
  box(c, ...caja, { r: 3, fill: A.surface, stroke: o.activo ? A.accent : A.line, lw: 1 });
  txt(c, dice, x + 7, y + 0.5, { size: 9, w: 400, color: A.ink, max: w - 20 });
  if (o.lista) icono(c, 'fa-solid fa-caret-down', x + w - 10, y, 8, A.ink3);
  return caja;
}

/** Designs by category, colours and texts, and the logos. */
function disenos(c: Lienzo, y0: number, st: EstadoVentana, zonas: Zonas): void {
  let y = y0;
  titulo(c, 'Diseño', y);
  y += 20;
  box(c, X, y - 10, 426, 20, { r: 4, fill: A.surface, stroke: A.line, lw: 1 });
  icono(c, 'fa-solid fa-magnifying-glass', X + 11, y, 8, A.ink3);
  txt(c, 'Buscar un diseño…', X + 22, y + 0.5, { size: 9, w: 400, color: A.ink3 });
  y += 24;
  let x = X;
  for (const { id, nombre, disenos } of CATEGORIAS) {
    const dice = `${nombre} ${disenos.length}`;
    // The width is taken at weight 600 whether or not the category is chosen, so the test is the
    // same for both. The limit is 166 + 450 - 10 = 606: a label 60 wide at x = 540 would reach
    // 616, so it starts a new line at X.
    if (x + ancho(c, dice, 9, 600) + 16 > FORM[0] + FORM[2] - 10) {
      x = X;
      y += 22;
    }
    zonas[`cat.${id}`] = opcion(c, dice, x, y, id === st.cat, 9);
    x += zonas[`cat.${id}`]![2] + 5;
  }
  y += 18;
  // With no category, or an unknown one, there are no cards and the colours move up.
  const suyos = CATEGORIAS.find(({ id }) => id === st.cat)?.disenos ?? [];
  for (const [i, { id, nombre }] of suyos.entries()) {
    // Three cards to a line: the fifth, i = 4, lands in the second column of the second line, at X
    // + 144 and y + 48.
    const r: Caja = [X + (i % 3) * 144, y + Math.floor(i / 3) * 48, 138, 42];
    // The zone is noted before the skip below, so a design that is rolled out of sight can still
    // be located.
    zonas[`dis.${id}`] = r;
    if (r[1] > FORM[1] + FORM[3] || r[1] + r[3] < FORM[1]) continue;
    const elegido = id === st.sel;
    box(c, ...r, { r: 4, fill: A.surface, stroke: elegido ? A.accent : A.line, lw: elegido ? 1.6 : 1 });
    adorno(c, id, r[0] + 8, r[1] + 6, r[2] - 16, 14);
    txt(c, nombre, r[0] + r[2] / 2, r[1] + 32, { size: 8.5, w: 500, color: A.ink, align: 'center' });
  }
  // A line that is begun counts as full: four designs take two lines, 96, plus the gap of 14.
  y += Math.ceil(suyos.length / 3) * 48 + 14;
  rotulo(c, 'Color', y);
  opcion(c, 'Tema', X + 48, y, true, 9);
  for (const [i, [color]] of EncabezadoPie.COLORES.entries()) circulo(c, X + 108 + 20 * i, y, 7, { fill: color });
  y += 30;
  titulo(c, 'Textos', y);
  for (const [dice, valor] of [
    ['Izquierda', 'Guía 7 · Energía y ondas'],
    ['Derecha', 'V = I·R'],
  ] as const) {
    y += 24;
    rotulo(c, dice, y);
    campo(c, X + 70, y, 300, valor);
  }
  y += 32;
  titulo(c, 'Logos', y);
  const nota = 'Hasta 4, en el encabezado o en el pie, a la izquierda, en el centro o a la derecha.';
  txt(c, nota, X, y + 18, { size: 8.5, w: 400, color: A.ink3 });
  y += 32;
  const icono1 = { tipo: 'sec', icono: 'fa-solid fa-image', size: 9.5, h: 20 } as const;
  zonas.logo = botonApp(c, 'Añadir un logo…', X, y, icono1);
  y += 30;
  // What follows is placed at a fixed distance below, so the form does not jump as the logo row
  // appears.
  con(c, st.logo ?? 0, () => {
    box(c, X, y, 426, 30, { r: 4, fill: A.chassis });
    escudo(c, X + 16, y + 15, 22);
    campo(c, X + 36, y + 15, 150, 'Encabezado, izquierda', { lista: true });
    rotulo(c, 'Alto', y + 15, X + 204);
    campo(c, X + 226, y + 15, 40, '34');
  });
  // the next section, which is worked in when it stands alone
  numeros(c, y + 60, st, {});
}

/** Where the page's number stands and how it is written. */
function numeros(c: Lienzo, y0: number, st: EstadoVentana, zonas: Zonas): void {
  const { num } = st;
  titulo(c, 'Número de página', y0);
  let y = y0 + 24;
  box(c, X, y - 6, 12, 12, { r: 2, fill: A.accent });
  icono(c, 'fa-solid fa-check', X + 6, y, 8, '#ffffff');
  txt(c, 'Numerar las páginas', X + 19, y + 0.5, { size: 9.5, w: 500, color: A.ink });
  // Without a number the defaults are Abajo and Derecha. Exterior and Interior are drawn but not
  // marked, because the search runs over the first three alignments.
  for (const [nombre, lista, activa] of [
    ['Dónde', ['Arriba', 'Abajo'], num?.donde === 'enc' ? 0 : 1],
    [
      'Alineación',
      ['Izquierda', 'Centro', 'Derecha', 'Exterior', 'Interior'],
      ['izq', 'centro', 'der'].indexOf(num?.alinea ?? 'der'),
    ],
  ] as const) {
    y += 28;
    rotulo(c, nombre, y);
    let x = X + 80;
    for (const [i, s] of lista.entries()) {
      const r = opcion(c, s, x, y, i === activa, 3);
      // Keyed by the visible label, as in op.Abajo, so a change of wording changes the name of the
      // zone.
      zonas[`op.${s}`] = r;
      x += r[2] + 3;
    }
  }
  y += 28;
  rotulo(c, 'Formato', y);
  const dicho = EncabezadoPie.FORMATOS[st.formato ?? 0]![1];
  zonas.formato = campo(c, X + 80, y, 150, dicho, { lista: true, activo: (st.abierto ?? 0) > 0 });
  y += 28;
  rotulo(c, 'Empezar en', y);
  campo(c, X + 80, y, 40, '1');
}

/** A page of the preview. */
function miniatura(c: Lienzo, [x, y, w, h]: Caja, k: number, st: EstadoVentana): void {
  // The inside of the page is drawn in units of PAGINA and scaled down to the width of the
  // thumbnail; h / e gives its height in those same units, from which the footer is placed.
  const e = w / PAGINA.w;
  box(c, x, y, w, h, { r: 2, fill: A.paper, stroke: A.line, lw: 1, sombra: 6, sombraColor: 'rgba(20,30,45,.15)' });
  const enPie = st.num?.donde === 'pie';
  const dicho = st.num && numeroDe(k, st.num);
  con(c, 1, () => {
    c.translate(x, y);
    c.scale(e, e);
    const alto = h / e;
    if (st.sel) {
      adorno(c, st.sel, 75, 22, 490, 34, {
        logo: st.logo,
        izq: 'GUÍA 7 · ENERGÍA Y ONDAS',
        der: 'V = I·R',
        letra: 'ancha',
      });
      adorno(c, st.sel, 75, alto - 56, 490, 34, { izq: 'Física · grado 10.°' });
    } else {
      box(c, 75, 36, 120, 6, { r: 2, fill: A.ink2 });
      box(c, 495, 36, 70, 5, { r: 2, fill: A.ink4 });
    }
    // Every fifth line is short, at i = 4, 9 and 14, which makes the bars read as paragraphs.
    for (let i = 0; i < 16; i++)
      box(c, 75, 100 + 38 * i, i % 5 === 4 ? 300 : 490, 6, { r: 2, fill: A.lineStrong, a: 0.6 });
  });
  if (!st.num || !dicho) return;
  const align = ({ izq: 'left', centro: 'center', der: 'right' } as const)[st.num.alinea];
  // The number is written in window coordinates, outside the scaled drawing, so it keeps its size
  // of 9. The side margin of 75 page units is therefore multiplied by e here.
  const nx = { izq: x + 75 * e, centro: x + w / 2, der: x + w - 75 * e }[st.num.alinea];
  const ny = enPie ? y + h - 12 : y + 11;
  txt(c, dicho, nx, ny, { size: 9, w: 700, color: st.sel && enPie ? C.cobre : A.copper, align });
}

/** The window for headers and footers; answers where what is pressed in it stands. */
export function ventanaHF(c: Lienzo, st: EstadoVentana): Zonas {
  const { a = 1 } = st;
  const zonas: Zonas = {};
  // Written as a negation so that NaN is turned away along with zero and negative values; the
  // answer is then empty and nothing is drawn.
  if (!(a > 0)) return zonas;
  const [, cuerpo] = modalApp(c, 150, 150, 900, 432, 'Encabezado y pie de página', {
    a,
  });
  c.save();
  // Multiplying keeps a fade that is already set on the canvas, and the cap stops a value above 1
  // from raising it.
  c.globalAlpha *= Math.min(1, a);
  const form: Caja = [FORM[0], cuerpo + 12, FORM[2], FORM[3]];
  box(c, ...form, { r: 6, fill: A.surface, stroke: A.lineSoft, lw: 1 });
  // A larger sube moves the content up, and the clip to the form hides what leaves it.
  const y0 = form[1] + 18 - (st.sube ?? 0);
  recorte(c, form, () => (st.seccion === 'num' ? numeros : disenos)(c, y0, st, zonas));
  txt(c, 'Vista previa', 636, cuerpo + 22, { size: 9.5, w: 600, color: A.ink });
  for (const k of [0, 1]) {
    const r: Caja = [636 + 204 * k, cuerpo + 36, 184, 238];
    miniatura(c, r, k, st);
    const letra = { size: 9, w: 400, font: F.sans, color: A.ink3, align: 'center' } as const;
    txt(c, `Página ${k + 1}`, r[0] + 92, cuerpo + 286, letra);
  }
  // Drawn after the clip has ended and after the previews, so the open list may reach past the
  // form and lies on top.
  if (zonas.formato) {
    const [fx, fy] = zonas.formato;
    const lista = EncabezadoPie.FORMATOS.map(([, muestra]) => [null, muestra] as const);
    const filas = menuApp(c, fx, fy + 20, lista, { a: st.abierto ?? 0, w: 150, fh: 17, marca: st.marca });
    // Formats for which menuApp gave no row get no zone.
    for (const [i, [id]] of EncabezadoPie.FORMATOS.entries()) if (filas[i]) zonas[`fmt.${id}`] = filas[i];
  }
  botonApp(c, 'Quitar todo', 786, 546, { tipo: 'sec', wd: 90 });
  botonApp(c, 'Cancelar', 882, 546, { tipo: 'sec', wd: 76 });
  // Of the three buttons at the foot, this one alone gets a zone.
  zonas.aplicar = botonApp(c, 'Aplicar', 964, 546, { wd: 70 });
  c.restore();
  return zonas;
}
