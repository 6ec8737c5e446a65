/*
 * Paints a picture of the program's window onto a canvas and hands back a record of where its
 * parts landed. The window is built from top to bottom: title bar, tabs, ribbon, then the sheet
 * with an optional side panel, the status line and last the paper. Painters note the rectangle of
 * what they draw in that record under the text or id of the thing, so a later painter can aim at a
 * button or group without measuring again. The ribbon, the side panel and the paper's content can
 * each be replaced by a painter from the options, which receives the same record.
 */
import type { Caja, Lienzo, Zonas } from '../tipos';
import { type Articulo, type Boton, GRUPOS, rotuloReal } from './cinta';
import { ESCENARIO, F } from './escenario';
import { cuadricula } from './fondo';
import { box, circulo, linea, recorte, rr } from './formas';
import { conComa, formula } from './formula';
import { icono } from './iconos';
import { A, type Paleta } from './paletas';
import { piezasDe } from './piezas-de';
import { con } from './pincel';
import { ancho, txt } from './texto';
import type { OpcionesVentana, PintaZona, Ventana } from './tipos';

/** Sizes of the drawn window: the height of its ribbon, and a step of the paper's grid. */
export const AP = { cinta: 50, paso: 13 } as const;

/** Every tab of the ribbon; «Texto» stands there only while a text is chosen. */
const PESTANAS = [
  'Inicio',
  'Texto',
  'Diseño',
  'Matemáticas',
  'Laboratorios',
  'Unidades',
  'Constantes',
  'Ver',
  'Ayuda',
] as const;

/**
 * The first entry becomes the key of the button's rectangle in the window's record. The row is set
 * from the right edge by the length of this list, so one more entry pushes the earlier ones 19
 * further left.
 */
const BOTONES = [
  ['nuevo', 'fa-solid fa-file'],
  ['abrir', 'fa-solid fa-folder-open'],
  ['guardar', 'fa-solid fa-floppy-disk'],
  ['exportar', 'fa-solid fa-file-export'],
  ['imprimir', 'fa-solid fa-print'],
  ['deshacer', 'fa-solid fa-rotate-left'],
  ['rehacer', 'fa-solid fa-rotate-right'],
  ['tema', 'fa-solid fa-circle-half-stroke'],
  ['video', 'fa-solid fa-clapperboard'],
  ['ayuda', 'fa-solid fa-circle-question'],
  ['pantalla', 'fa-solid fa-expand'],
] as const;

/** The program's sign. */
export function logo(c: Lienzo, x: number, y: number, s: number, P: Paleta = A): void {
  // The point given is the centre and all measures are shares of s: with s = 15 the corners have
  // radius 3 and the letter has size 10.8.
  box(c, x - s / 2, y - s / 2, s, s, { r: 0.2 * s, fill: P.accent });
  txt(c, 'Σ', x, y + 0.04 * s, { size: 0.72 * s, w: 700, font: 'Georgia, serif', color: '#ffffff', align: 'center' });
}

function barra(c: Lienzo, [x, y, w, h]: Caja, o: OpcionesVentana, P: Paleta): Zonas {
  const medio = y + h / 2;
  logo(c, x + 17, medio, 15, P);
  const nombre = o.titulo ?? 'Hoja de trabajo';
  txt(c, nombre, x + 31, medio + 0.5, { size: 10.5, w: 600, color: P.ink, max: 260 });
  // The name is measured with the size and weight it is drawn in and capped at the same 260, so a
  // long title moves the engine lights no further than that.
  let mx = x + 31 + Math.min(260, ancho(c, nombre, 10.5, 600)) + 16;
  // Only the third light depends on the options; the first two are lit in each case. Without
  // motores it is grey.
  for (const [motor, verde] of [
    ['KaTeX', true],
    ['MathLive', true],
    ['SymPy', o.motores?.sympy === 'verde'],
  ] as const) {
    circulo(c, mx, medio, 2, { fill: verde ? P.ok : P.ink4 });
    txt(c, motor, mx + 6, medio + 0.5, { size: 8, w: 500, color: P.ink3 });
    mx += ancho(c, motor, 8, 500) + 16;
  }
  const zonas: Zonas = {};
  for (const [i, [id, ic]] of BOTONES.entries()) {
    // With 11 buttons of 19 each the first begins 223 from the right edge and the last ends 15
    // from it.
    const bx = x + w - 14 - (BOTONES.length - i) * 19;
    zonas[id] = [bx, medio - 9, 18, 18];
    icono(c, ic, bx + 9, medio, 10, P.ink2);
  }
  return zonas;
}

function pestanas(c: Lienzo, x: number, y: number, o: OpcionesVentana, P: Paleta): Zonas {
  const zonas: Zonas = {};
  let px = x + 8;
  for (const nombre of PESTANAS) {
    // The tab also stays when it is the chosen one, even without conTexto, so that the active tab
    // is not missing from the row.
    if (nombre === 'Texto' && !o.conTexto && o.pestana !== 'Texto') continue;
    // The width is measured with weight 500 even for the active tab, which is written in 600;
    // choosing another tab therefore moves none of them.
    const w = ancho(c, nombre, 9.5, 500) + 16;
    const activa = nombre === (o.pestana ?? 'Inicio');
    zonas[nombre] = [px, y, w, 20];
    const color = activa || nombre === 'Texto' ? P.accent : P.ink2;
    txt(c, nombre, px + w / 2, y + 10, { size: 9.5, w: activa ? 600 : 500, color, align: 'center' });
    if (activa) box(c, px + 5, y + 18, w - 10, 2, { r: 1, fill: P.accent });
    px += w;
  }
  return zonas;
}

/** Draws one large button, or two small ones, and answers how wide it is. */
function articulo(
  c: Lienzo,
  item: Articulo,
  x: number,
  y: number,
  marcar: string | undefined,
  P: Paleta,
  z: Zonas,
): number {
  // A single button begins with its label, a pair begins with another button, so the type of the
  // first element tells the two shapes apart.
  const pareja = typeof item[0] !== 'string';
  if (!pareja) {
    const [rotulo, ic] = item as Boton;
    const real = rotuloReal(rotulo);
    // Short labels still get 34, which leaves the icon room.
    const w = Math.max(34, ancho(c, real, 8.5, 500) + 10);
    const activo = rotulo === marcar;
    const color = activo ? P.accent : P.ink2;
    if (activo) box(c, x, y + 3, w, 33, { r: 4, fill: P.accentSoft, stroke: P.accent, lw: 1 });
    icono(c, ic, x + w / 2, y + 14, 13, color);
    txt(c, real, x + w / 2, y + 30, { size: 8.5, w: 500, color, align: 'center' });
    // Both the mark and the rectangle go by the ribbon's own label, not by the text that
    // rotuloReal gives for display. A label used twice would keep only its last rectangle.
    z[rotulo] = [x, y + 3, w, 33];
    return w;
  }
  const dos = item as readonly [Boton, Boton];
  // Both buttons take the width of the longer label, so their marks line up. The 22 are 16 for the
  // icon before the text and 6 after it.
  const w = Math.max(...dos.map(([rotulo]) => ancho(c, rotuloReal(rotulo), 8, 500))) + 22;
  for (const [i, [rotulo, ic]] of dos.entries()) {
    // The rows cover 3 to 19 and 20 to 36, which together fill the same height as one large
    // button, 3 to 36.
    const by = y + (i ? 20 : 3);
    const activo = rotulo === marcar;
    const color = activo ? P.accent : P.ink2;
    if (activo) box(c, x, by, w, 16, { r: 3, fill: P.accentSoft, stroke: P.accent, lw: 1 });
    icono(c, ic, x + 8, by + 8, 9, color);
    txt(c, rotuloReal(rotulo), x + 16, by + 8.5, { size: 8, w: 500, color });
    z[rotulo] = [x, by, w, 16];
  }
  return w;
}

/** The end of a group of the ribbon: its name below it and the rule after it; answers where the next one begins. */
export function cierraGrupo(c: Lienzo, nombre: string, x: number, y: number, w: number, P: Paleta): number {
  // The rule stands 2 after the group and the next group 4 after the rule. Both ribbon painters
  // count on this when they take 4 off the last answer to find where the ribbon ends.
  const letra = { size: 7, w: 500, color: P.ink3 };
  txt(c, nombre.toUpperCase(), x + w / 2, y + AP.cinta - 7, { ...letra, align: 'center' });
  linea(c, x + w + 2, y + 6, x + w + 2, y + AP.cinta - 6, { color: P.line, w: 1, cap: 'butt' });
  return x + w + 6;
}

/**
 * Takes the options first and gives back a painter, so it has the same shape as a ribbon handed
 * over by the caller. A tab without groups draws nothing and ends the ribbon at x + 4.
 */
const cinta =
  (o: OpcionesVentana): PintaZona =>
  (c, [x, y], P, z) => {
    let gx = x + 8;
    for (const { nombre, items } of GRUPOS[o.pestana ?? 'Inicio'] ?? []) {
      let ix = gx;
      for (const item of items) ix += articulo(c, item, ix, y, o.marcar, P, z.cintaBoton) + 2;
      // The gap of 2 after the last button is taken off again. A group narrower than its name is
      // widened to the name plus 8, so that neighbouring names do not run together.
      const w = Math.max(ix - 2 - gx, ancho(c, nombre.toUpperCase(), 7, 500) + 8);
      z.grupo[nombre] = [gx, y + 2, w, AP.cinta - 4];
      gx = cierraGrupo(c, nombre, gx, y, w, P);
    }
    z.cintaFin = gx - 4;
  };

const rotuloLateral = (c: Lienzo, s: string, x: number, y: number, P: Paleta): void =>
  txt(c, s, x, y, { size: 7.5, w: 600, color: P.ink3 });

type Variables = NonNullable<OpcionesVentana['variables']>;

/** The sheet's variables and their values, below their heading. */
export function listaVariables(c: Lienzo, x: number, y: number, w: number, P: Paleta, variables: Variables): void {
  rotuloLateral(c, 'VARIABLES DE LA HOJA', x, y + 4, P);
  if (!variables.length) txt(c, 'Aún no hay variables.', x, y + 22, { size: 9, w: 400, color: P.ink3 });
  for (const [i, [nombre, valor, a]] of variables.entries()) {
    // Rows are 19 high in steps of 22, so the third one begins at y + 60. Each has its own alpha,
    // which lets a variable fade in while the others stay.
    const fila = y + 16 + 22 * i;
    con(c, a, () => {
      box(c, x, fila, w, 19, { r: 4, fill: P.surface, stroke: P.lineSoft, lw: 1 });
      formula(c, piezasDe(nombre), x + 7, fila + 13.5, { tam: 11, color: P.ink });
      formula(c, conComa(piezasDe(valor)), x + w - 7, fila + 13.5, { tam: 11, color: P.result, align: 'right' });
    });
  }
}

export const panelVariables =
  (variables: Variables): PintaZona =>
  (c, [x, y, w], P) =>
    listaVariables(c, x, y, w, P, variables);

/**
 * A row may be a string, one key for each character, or a list where a key has more than one, such
 * as ":=". Each row needs seven keys, since the key size is worked out for seven.
 */
const TECLAS = ['789÷×()', '456+−[]', ['1', '2', '3', 'x²', '√', '▫', 'xₙ'], ['0', '.', ',', '=', ':=', '→', '±']];
const DIARIAS = ['π', 'e', '∞', '%', '°', '|▫|', 'x²'];

/** A row of the small keyboard. */
function filaTeclas(
  c: Lienzo,
  x: number,
  y: number,
  k: number,
  teclas: Iterable<string>,
  diaria: boolean,
  P: Paleta,
): void {
  for (const [i, s] of [...teclas].entries()) {
    const tx = x + i * (k + 3);
    box(c, tx, y, k, k, { r: 4, fill: P.key, stroke: P.keyLine, lw: 1 });
    // In the rows of signs the first three keys keep the ink colour and the rest take the accent,
    // which sets the digits apart from the operators.
    txt(c, s, tx + k / 2, y + k / 2 + 1, {
      size: 9.5,
      w: 400,
      font: diaria ? F.math : F.main,
      style: diaria ? 'italic' : undefined,
      color: !diaria && i > 2 ? P.accent : P.ink,
      align: 'center',
    });
  }
}

/** The first rows of the keyboard of signs; answers their height. */
export function teclasSimbolos(c: Lienzo, x: number, y: number, w: number, P: Paleta, filas = TECLAS.length): number {
  // Seven keys and six gaps of 3 fill the width: w = 158 gives keys of 20.
  const k = (w - 18) / 7;
  for (const [i, una] of TECLAS.slice(0, filas).entries()) filaTeclas(c, x, y + i * (k + 3), k, una, false, P);
  // The gap after the last row is not counted: four rows of 20 give 89. The height follows filas,
  // so filas must not exceed the rows there are.
  return filas * (k + 3) - 3;
}

/** The small keyboard of signs. */
export const tecladoLateral: PintaZona = (c, [x, y, w], P) => {
  const bajo = y + teclasSimbolos(c, x, y, w, P);
  rotuloLateral(c, 'DE USO DIARIO', x, bajo + 10, P);
  filaTeclas(c, x, bajo + 18, (w - 18) / 7, DIARIAS, true, P);
};

/**
 * A painter of the caller's own comes first, then the two named panels. An undefined answer means
 * no panel, and the window then gives its whole width to the sheet.
 */
function pintaLateral(o: OpcionesVentana): PintaZona | undefined {
  const { lateral = false } = o;
  if (typeof lateral === 'function') return lateral;
  if (lateral === 'Variables') return panelVariables(o.variables ?? []);
  return lateral === 'Símbolos' ? tecladoLateral : undefined;
}

/** The program's window; answers where things stand in it, or nothing while it is not there. */
export function ventana(c: Lienzo, o: OpcionesVentana = {}): Ventana | undefined {
  // Written as a negation so that NaN ends here too, not only zero and negative values. Callers
  // have to expect undefined.
  if (!((o.a ?? 1) > 0)) return undefined;
  const P = o.P ?? A;
  const [x, y, w, h] = ESCENARIO.ventana;
  const lado = pintaLateral(o);
  const finHoja = lado ? ESCENARIO.lateral[0] - 12 : x + w;
  const hoja: Caja = [x, ESCENARIO.hoja, finHoja - x, ESCENARIO.estado - ESCENARIO.hoja];
  const px = lado ? ESCENARIO.papelConLateral : ESCENARIO.papelSolo;
  const papelRect: Caja = [px, ESCENARIO.papel, ESCENARIO.anchoPapel, ESCENARIO.estado - ESCENARIO.papel];
  // The record exists before anything is drawn because the painters write into it. The places of
  // sheet, paper and panel are already final; the four maps are filled during the drawing.
  const z: Ventana = {
    P,
    hoja,
    papelRect,
    // Turns grid steps into canvas points from the paper's top left corner: (2, 3) lies 26 to the
    // right and 39 down.
    papel: (i, j) => [px + i * AP.paso, ESCENARIO.papel + j * AP.paso],
    lateral: lado && ESCENARIO.lateral,
    pestana: {},
    grupo: {},
    cintaBoton: {},
    boton: {},
  };
  con(c, o.a, () => {
    // The shadow has to come before the clip below, which would cut it off at the window's edge.
    box(c, x, y, w, h, { r: 10, fill: P.chassis, sombra: 30, sombraColor: 'rgba(0,0,0,.5)' });
    rr(c, x, y, w, h, 10);
    c.clip();
    z.boton = barra(c, [x, y, w, ESCENARIO.pestanas - y], o, P);
    z.pestana = pestanas(c, x, ESCENARIO.pestanas, o, P);

    const banda: Caja = [x, ESCENARIO.cinta, w, AP.cinta];
    c.fillStyle = P.surface;
    c.fillRect(...banda);
    // A ribbon from the options takes over the whole job, including the entries for buttons,
    // groups and the ribbon's end.
    recorte(c, banda, () => (o.cinta ?? cinta(o))(c, banda, P, z));
    // Drawn after the fill of the band, which would cover the lower half of the rule. The rules of
    // the sheet and the status line follow their fills for the same reason.
    linea(c, x, ESCENARIO.cinta, x + w, ESCENARIO.cinta, { color: P.line, w: 1, cap: 'butt' });

    c.fillStyle = P.ground;
    c.fillRect(...hoja);
    linea(c, x, ESCENARIO.hoja, x + w, ESCENARIO.hoja, { color: P.line, w: 1, cap: 'butt' });
    if (lado) {
      const [lx, ly, lw, lh] = ESCENARIO.lateral;
      linea(c, finHoja, ESCENARIO.hoja, finHoja, ESCENARIO.estado, { color: P.line, w: 1, cap: 'butt' });
      // The clip covers the whole strip right of the sheet, while the painter gets the narrower
      // panel box that begins 12 further in.
      recorte(c, [finHoja, ESCENARIO.hoja, x + w - finHoja, hoja[3]], () => lado(c, [lx, ly, lw, lh], P, z));
    }

    txt(c, o.estado ?? 'Pág. 1', x + 12, ESCENARIO.estado + 8.5, { size: 8.5, w: 500, color: P.ink3, max: 700 });
    txt(c, `${o.zoom ?? 100} %`, x + w - 12, ESCENARIO.estado + 8.5, {
      size: 8.5,
      w: 500,
      color: P.ink3,
      align: 'right',
    });
    linea(c, x, ESCENARIO.estado, x + w, ESCENARIO.estado, { color: P.line, w: 1, cap: 'butt' });

    recorte(c, hoja, () => {
      const [hx, hy, hw, hh] = papelRect;
      c.fillStyle = P.paper;
      c.fillRect(hx, hy, hw, hh);
      cuadricula(c, papelRect, P, AP.paso);
      c.strokeStyle = P.paperEdge;
      c.lineWidth = 1;
      // The half unit puts the line just outside the paper. The extra 10 push the bottom edge
      // below the sheet's clip, so the paper seems to go on under the status line.
      c.strokeRect(hx - 0.5, hy - 0.5, hw + 1, hh + 10);
      // Comes last, when the places of tabs, buttons and groups are all in the record and can be
      // pointed at.
      o.papel?.(c, papelRect, P, z);
    });
  });
  return z;
}

/** Draws only where the sheet is. */
export const enHoja = (c: Lienzo, z: Ventana, pinta: () => void): void => recorte(c, z.hoja, pinta);
