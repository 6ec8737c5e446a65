/*
 * Draws a drop-down panel of fonts, with a search box, a fold button and headed groups, and
 * answers the boxes of what can be pressed. The catalogue is filtered and grouped, then laid out
 * as one flat run of headings and rows. Both the painting and the answered zones read that same
 * layout, so a row is pressed where it is drawn. Nothing is kept between calls: search text,
 * folding, scroll and highlights come in with the options.
 */
import { filtra, grupos } from '../../../kits/selector-letra/opciones';
import { FAMILIAS } from '../../../regions/text/catalogo';
import { box, linea, recorte } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { botonApp } from '../../kit/piezas';
import { con } from '../../kit/pincel';
import { ancho, txt } from '../../kit/texto';
import type { Caja, Lienzo, Zonas } from '../../tipos';
import { letraDe } from './letra';

/** How many fonts a group of the program has. */
export const cuantasHay = (grupo: string): number => FAMILIAS.filter(([, , suyo]) => suyo === grupo).length;

const primera = (valor: string): string => FAMILIAS.find(([v]) => v === valor)?.[3] ?? '';

export interface OpcionesSelector {
  a?: number;
  busca?: string;
  plegados?: boolean;
  scroll?: number;
  /** The names of the font that is pointed at, and of that of the text. */
  marca?: string;
  actual?: string;
}

const CABEZA = 20;
/**
 * This is the step from row to row; the box of a row is 2 shorter, which leaves a gap between
 * highlights.
 */
const FILA = 24;

type Fila = ReturnType<typeof grupos>[number]['filas'][number];
type Renglon = { r: Caja; nombre: string; cuantas: number } | { r: Caja; fila: Fila; grupo: string };

/** Headings and rows one below the other, as far as they are unfolded. */
function renglones([x, y, w]: Caja, o: OpcionesSelector): Renglon[] {
  const salen: Renglon[] = [];
  // The 40 clears the search box and the rule at y + 37. With y = 0 and no scroll, a group of two
  // rows has its heading at 40, its rows at 60 and 84, and the next heading at 112. Folded, the
  // next heading comes at 60, as the closing gap of 4 is skipped too.
  let fy = y + 40 - (o.scroll ?? 0);
  for (const { nombre, filas } of grupos(filtra(FAMILIAS, o.busca ?? ''))) {
    salen.push({ r: [x, fy, w, CABEZA], nombre, cuantas: filas.length });
    fy += CABEZA;
    if (o.plegados) continue;
    for (const fila of filas) {
      salen.push({ r: [x + 4, fy, w - 8, FILA - 2], fila, grupo: nombre });
      fy += FILA;
    }
    fy += 4;
  }
  return salen;
}

/** The list of fonts, each written in itself; answers where its rows stand, by their names, also before it is seen. */
export function selector(c: Lienzo, caja: Caja, o: OpcionesSelector = {}): Zonas {
  const [x, y, w] = caja;
  const buscador: Caja = [x + 8, y + 8, w - 72, 22];
  const todos = renglones(caja, o);
  const ultimo = todos.at(-1)?.r ?? buscador;
  // The panel ends 6 below its last row, with the height of caja as the upper limit. Without rows,
  // the search box stands in for the last one.
  const h = Math.min(caja[3], ultimo[1] + ultimo[3] + 6 - y);
  con(c, o.a, () => {
    box(c, x, y, w, h, { r: 6, fill: A.surface, stroke: A.line, lw: 1, sombra: 18, sombraColor: 'rgba(11,17,24,.3)' });
    box(c, ...buscador, { r: 4, fill: A.surface, stroke: o.busca ? A.accent : A.line, lw: 1 });
    icono(c, 'fa-solid fa-magnifying-glass', x + 19, y + 19, 9, A.ink3);
    const escrito = o.busca ? { size: 10.5, w: 500, color: A.ink } : { size: 9.5, w: 400, color: A.ink3 };
    txt(c, o.busca || 'Buscar letra…', x + 30, y + 19.5, escrito);
    const plegar = { tipo: 'sec', size: 8.5, h: 22, wd: 52 } as const;
    botonApp(c, o.plegados ? 'Desplegar' : 'Plegar', x + w - 60, y + 8, plegar);
    linea(c, x, y + 37, x + w, y + 37, { color: A.lineSoft, w: 1, cap: 'butt' });
    recorte(c, [x, y + 38, w, h - 40], () => {
      for (const uno of todos) {
        const [, fy, , fh] = uno.r;
        // What lies wholly outside the band is skipped; a row that is partly inside is drawn whole
        // and cut by the clip.
        if (fy + fh < y + 38 || fy > y + h) continue;
        if ('fila' in uno) pintaFila(c, uno.r, uno.fila, uno.grupo, o);
        else pintaCabeza(c, uno.r, uno.nombre, uno.cuantas, o.plegados);
      }
    });
  });
  // Headings get no zone. Rows scrolled out of view keep theirs, and of two rows with the same
  // rotulo the later one wins.
  const filas = todos.flatMap((uno) => ('fila' in uno ? [[uno.fila.rotulo, uno.r] as const] : []));
  // The box of plegar repeats the place and size given to botonApp above, so the two must change
  // together.
  return { buscador, plegar: [x + w - 60, y + 8, 52, 22], ...Object.fromEntries(filas) };
}

function pintaCabeza(c: Lienzo, [x, y, w, h]: Caja, nombre: string, cuantas: number, plegado = false): void {
  const medio = y + h / 2;
  icono(c, `fa-solid fa-caret-${plegado ? 'right' : 'down'}`, x + 14, medio, 8, A.ink3);
  txt(c, nombre, x + 24, medio + 0.5, { size: 10, w: 600, color: A.ink2 });
  txt(c, cuantas, x + w - 12, medio + 0.5, { size: 9.5, w: 500, color: A.ink3, align: 'right' });
}

function pintaFila(c: Lienzo, [x, y, w, h]: Caja, f: Fila, grupo: string, o: OpcionesSelector): void {
  const medio = y + h / 2;
  const actual = f.rotulo === o.actual;
  if (actual || f.rotulo === o.marca) box(c, x, y, w, h, { r: 3, fill: A.accentSoft });
  if (actual) box(c, x, y, 2.5, h, { r: 0, fill: A.accent });
  const letra = { size: 13, w: 400, font: letraDe(primera(f.valor), grupo) };
  if (f.accion) {
    icono(c, 'fa-solid fa-wand-magic-sparkles', x + 14, medio, 9, A.accent);
    txt(c, f.rotulo, x + 24, medio + 0.5, { size: 11, w: 600, color: A.accent });
  } else txt(c, f.rotulo, x + 10, medio + 0.5, { ...letra, color: A.ink, max: w / 2 });
  // The note gets what the name leaves, and the name counts for at most half the row. With w =
  // 200, a name 60 wide leaves 110, and one 150 wide is held to 100 and leaves 70.
  const libre = w - 30 - Math.min(w / 2, ancho(c, f.rotulo, letra.size, 400, letra.font));
  txt(c, f.nota, x + w - 8, medio + 0.5, { size: 8.5, w: 400, color: A.ink3, align: 'right', max: libre });
}
