/*
 * Draws a whole region of vectors on a canvas: two bars of buttons, the drawing, and under it an
 * optional table and optional results. The height is added up first, because frame, shadow and
 * clip need it before anything inside is drawn. The parts follow from top to bottom and answer the
 * boxes they took, which are gathered in one record of zones. The drawing comes from the caller,
 * as a callback that gets the canvas and the box to fill.
 */
import { box, linea, recorte, rr } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { ancho, txt } from '../../kit/texto';
import type { Caja, Lienzo, Zonas } from '../../tipos';
import { altoResultados, altoTabla, casilla, type LineaRes, type OpcionesTabla, resultados, tabla } from './tabla';

/**
 * The id is the key of the button in the zones and in on; an empty icon leaves a button of letters
 * alone.
 */
type Boton = readonly [id: string, icono: string, texto?: string];

/** Size of the letters on the bars. */
const LETRA = 12;

const PRINCIPAL: readonly Boton[] = [
  ['vector', 'plus', 'Vector'],
  ['dibujar', 'pen', 'Dibujar'],
  ['plantilla', 'book-open'],
  ['deHoja', 'link', 'De la hoja'],
  ['operar', 'square-root-variable', 'Operar'],
  ['fisica', 'weight-hanging', 'Física'],
  ['tikz', 'copy', 'TikZ'],
];

/**
 * The set for space is taken whenever modo is '3d'; barra chooses between the other two.
 */
const VISTA: Readonly<Record<'plano' | 'fisica' | 'espacio', readonly Boton[]>> = {
  plano: [
    ['mano', 'hand'],
    ['acercar', 'magnifying-glass-plus'],
    ['alejar', 'magnifying-glass-minus'],
    ['encuadrar', 'expand'],
    ['restablecer', 'rotate-left'],
    ['iguales', 'equals'],
    ['rejilla', 'border-all'],
    ['menor', 'table-cells'],
    ['ejes', 'ruler-combined'],
  ],
  fisica: [
    ['mano', 'hand'],
    ['acercar', 'magnifying-glass-plus'],
    ['alejar', 'magnifying-glass-minus'],
    ['encuadrar', 'expand'],
    ['restablecer', 'rotate-left'],
  ],
  espacio: [
    ['plano', '', 'Plano'],
    ['ejez', '', 'Eje z'],
    ['figuras', 'book-open', 'Figuras'],
    ['girar', 'rotate', 'Girar'],
    ['desplazar', 'up-down-left-right'],
    ['acercar', 'magnifying-glass-plus'],
    ['alejar', 'magnifying-glass-minus'],
    ['encuadrar', 'expand'],
    ['vistas', 'cube'],
    ['paralela', 'grip-lines'],
    ['centro', 'crosshairs'],
  ],
};

/**
 * Lit unless on says otherwise: an explicit false puts them out.
 */
const SIEMPRE = new Set(['iguales', 'rejilla', 'menor', 'ejes', 'paralela']);

/** A button of a bar; answers its place. */
function bt(c: Lienzo, x: number, y: number, h: number, ic: string, s: string, on = false): Caja {
  // Room for the icon: 22 px beside a text, 18 alone, none without an icon. An icon alone makes a
  // button 18 + 10 = 28 px wide, and its centre falls at x + 6 + 6 + 2 = x + 14, the middle.
  const antes = ic ? (s ? LETRA + 10 : LETRA + 6) : 0;
  const caja: Caja = [x, y + 2, antes + 10 + (s ? ancho(c, s, LETRA, 500) : 0), h - 4];
  if (on) box(c, ...caja, { r: 4, fill: A.accentSoft, stroke: A.accent, lw: 1 });
  if (ic) icono(c, `fa-solid fa-${ic}`, x + 6 + LETRA / 2 + (s ? 0 : 2), y + h / 2, LETRA, on ? A.accent : A.ink2);
  txt(c, s, x + antes + 5, y + h / 2 + 0.5, { size: LETRA, w: on ? 600 : 500, color: on ? A.accent : A.ink });
  return caja;
}

export interface OpcionesRegionVec {
  modo?: '2d' | '3d';
  barra?: 'plano' | 'fisica';
  /** Buttons that are held or on. */
  on?: Readonly<Record<string, boolean>>;
  /** Newtons for each unit of the drawing, and whether the drawing chose them. */
  escala?: { valor: string; auto: boolean };
  alto?: number;
  alturaPlano?: number;
  plano(c: Lienzo, r: Caja): void;
  tabla?: OpcionesTabla;
  res?: readonly LineaRes[];
  tam?: number;
  a?: number;
}

/** The force scale of a drawing whose arrows don't measure on its axes. */
function escalaDe(c: Lienzo, x: number, y: number, o: NonNullable<OpcionesRegionVec['escala']>, zonas: Zonas): void {
  let bx = x + 8;
  txt(c, 'Fuerzas', bx, y + 13.5, { size: LETRA, w: 500, color: A.ink2 });
  bx += ancho(c, 'Fuerzas', LETRA, 500) + 4;
  zonas.menos = bt(c, bx, y, 26, 'minus', '');
  bx += zonas.menos[2] + 2;
  // The field ends at bx + 40; the N at bx + 44 and the plus button at bx + 56 hang on the same
  // bx, so a wider field has to move them too.
  zonas.escala = casilla(c, [bx, y + 4, 40, 18], o.valor, { tam: LETRA });
  txt(c, 'N', bx + 44, y + 13.5, { size: LETRA, w: 500, color: A.ink2 });
  zonas.mas = bt(c, bx + 56, y, 26, 'plus', '');
  zonas.auto = bt(c, bx + 58 + zonas.mas[2], y, 26, '', 'Auto', o.auto);
}

/** The two bars; answers their buttons. */
function barras(c: Lienzo, [x, y, w]: Caja, o: OpcionesRegionVec): Zonas {
  const zonas: Zonas = {};
  const espacio = o.modo === '3d';
  const raya = { color: A.lineSoft, w: 1, cap: 'butt' } as const;
  // The bars take 28 and 26 px with a line of 1 px under each, 56 in all: regionVec starts the
  // drawing there.
  c.fillStyle = A.chassis;
  c.fillRect(x, y, w, 28);
  c.fillStyle = A.chassis2;
  c.fillRect(x, y + 29, w, 26);
  linea(c, x, y + 28.5, x + w, y + 28.5, raya);
  linea(c, x, y + 55.5, x + w, y + 55.5, raya);
  icono(c, 'fa-solid fa-arrow-trend-up', x + 14, y + 14, 11, A.accent);
  let bx = x + 26;
  for (const [id, ic, s = ''] of PRINCIPAL) {
    // Neither button exists in space, so their ids are then absent from the zones.
    if (espacio && (id === 'dibujar' || id === 'plantilla')) continue;
    zonas[id] = bt(c, bx, y, 28, ic, s, o.on?.[id]);
    bx += zonas[id][2] + 2;
  }
  zonas['2D'] = bt(c, x + w - 76, y, 28, '', '2D', !espacio);
  zonas['3D'] = bt(c, x + w - 40, y, 28, '', '3D', espacio);
  bx = x + 8;
  for (const [id, ic, s = ''] of VISTA[espacio ? 'espacio' : (o.barra ?? 'plano')]) {
    zonas[id] = bt(c, bx, y + 29, 26, ic, s, o.on?.[id] ?? SIEMPRE.has(id));
    bx += zonas[id][2] + 2;
  }
  if (o.escala) escalaDe(c, bx, y + 29, o.escala, zonas);
  zonas.ajuste = [x + w - 100, y + 33, 70, 18];
  box(c, ...zonas.ajuste, { r: 3, fill: A.surface, stroke: A.line, lw: 1 });
  txt(c, 'Rejilla 1', x + w - 95, y + 42.5, { size: 11, w: 400, color: A.ink });
  icono(c, 'fa-solid fa-chevron-down', x + w - 38, y + 42, 7, A.ink2);
  icono(c, 'fa-solid fa-ellipsis', x + w - 15, y + 42, 11, A.ink2);
  return zonas;
}

/** A region of vectors: bars, drawing, table and results. It grows with them, as it does on the sheet. */
export function regionVec(c: Lienzo, x: number, y: number, w: number, o: OpcionesRegionVec): Zonas {
  const t = o.tam ?? 10;
  const hp = o.alturaPlano ?? 220;
  const deTabla = o.tabla ? altoTabla(o.tabla.filas.length, t) : 0;
  // The 60 are 56 px of bars and 4 px above the table. With 220 px of drawing, a table of two rows
  // at size 10 (102 px) and one visible result (64 px) it comes to 446. A given alto replaces the
  // sum, and the clip cuts what exceeds it.
  const h = o.alto ?? 60 + hp + deTabla + (o.res ? altoResultados(o.res) : 0);
  const plano: Caja = [x + 1, y + 56, w - 2, hp];
  const zonas: Zonas = { region: [x, y, w, h], plano };
  con(c, o.a, () => {
    // Filled before the clip is set, which would cut off the shadow; the outline comes last, over
    // the bars and the drawing that would cover it.
    box(c, x, y, w, h, { r: 6, fill: A.surface, sombra: 14, sombraColor: 'rgba(0,0,0,.45)' });
    c.save();
    rr(c, x, y, w, h, 6);
    c.clip();
    Object.assign(zonas, barras(c, [x, y, w, h], o));
    c.fillStyle = A.paper;
    c.fillRect(...plano);
    recorte(c, plano, () => o.plano(c, plano));
    const bajo = plano[1] + hp;
    linea(c, x, bajo + 0.5, x + w, bajo + 0.5, { color: A.lineSoft, w: 1, cap: 'butt' });
    if (o.tabla) Object.assign(zonas, tabla(c, x + 8, bajo + 4, w - 16, o.modo === '3d' ? 3 : 2, t, o.tabla));
    // Without a table deTabla is 0 and the results move up into its place. An empty list still
    // draws the operations and a hint.
    if (o.res) Object.assign(zonas, resultados(c, x + 8, bajo + 4 + deTabla, w - 16, t, o.res));
    c.restore();
    box(c, x, y, w, h, { r: 6, stroke: A.line, lw: 1 });
  });
  return zonas;
}
