/*
 * Places the styles of Cuadros.ESTILOS in a grid of five columns under a heading for each group,
 * and paints them as cards in a window that can be scrolled. The layout is worked out once, before
 * any drawing; the same map then guides the painting and is the answer, so both agree. Head and
 * foot are drawn outside the clip and stay put while the grid moves.
 */
import { Cuadros } from '../../../math/textos/cuadros';
import { box, linea, recorte } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { A } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { txt } from '../../kit/texto';
import { clamp } from '../../kit/tiempo';
import type { Caja, Lienzo, Zonas } from '../../tipos';
import { cuadro } from './cuadro';

const GRUPOS = [
  ['didactico', 'Didácticos: el tipo da el nombre, el icono y el número'],
  ['forma', 'De forma: el aspecto (a un cuadro con tipo le cambia solo la forma)'],
] as const;

const COLUMNAS = 5;
const ALTO = 60;
const HUECO = 6;
/** Height of the window's head and of its foot. */
const CABEZA = 47;
const PIE = 28;

const delGrupo = (grupo: string) => Cuadros.ESTILOS.filter((estilo) => estilo.grupo === grupo);

/** Where each style stands, by its name, and the tops of the groups' headings. */
function sitios(x: number, y: number, w: number): { fichas: Zonas; cabezas: number[] } {
  // Takes off 12 at both sides and the four gaps between five cards: a width of 548 leaves (548 -
  // 24 - 24) / 5 = 100.
  const ancha = (w - 24 - (COLUMNAS - 1) * HUECO) / COLUMNAS;
  const fichas: Zonas = {};
  const cabezas: number[] = [];
  let gy = y;
  for (const [grupo] of GRUPOS) {
    cabezas.push(gy);
    gy += 16;
    const suyos = delGrupo(grupo);
    for (const [i, { id }] of suyos.entries()) {
      const fila = Math.floor(i / COLUMNAS);
      fichas[id] = [x + 12 + (i % COLUMNAS) * (ancha + HUECO), gy + fila * (ALTO + HUECO), ancha, ALTO];
    }
    // A row that is only partly filled still takes its full height: seven styles need two rows, so
    // the next heading comes 2 × 66 + 8 = 140 further down.
    gy += Math.ceil(suyos.length / COLUMNAS) * (ALTO + HUECO) + 8;
  }
  return { fichas, cabezas };
}

function ficha(c: Lienzo, [x, y, w, h]: Caja, id: string, nombre: string, sinTipo: boolean, marcada: boolean): void {
  const borde = { stroke: marcada ? A.accent : A.lineSoft, lw: marcada ? 1.6 : 1 };
  box(c, x, y, w, h, { r: 6, fill: marcada ? A.accentSoft : A.surface, ...borde });
  cuadro(c, x + 8, y + 6, w - 16, 32, id, { s: 0.6, mini: true, titulo: sinTipo ? 'Título' : undefined });
  txt(c, nombre, x + w / 2, y + h - 10, { size: 9.5, w: 500, color: A.ink, align: 'center', max: w - 14 });
}

/** The window in which a coloured box is chosen, rising into its place. Answers where each style stands. */
export function galeria(
  c: Lienzo,
  [x, y0, w, h]: Caja,
  o: { a?: number; titulo?: string; scroll?: number; marca?: string } = {},
): Zonas {
  const { a = 1, scroll = 0 } = o;
  // Starts 10 below its place and arrives as the opacity reaches 1; the clamp keeps a larger value
  // from lifting it past that.
  const y = y0 + 10 * (1 - clamp(a, 0, 1));
  // Scrolling is already in these boxes, and so is the rise. The answer therefore also holds cards
  // that are scrolled out of view, with boxes above or below the visible part.
  const { fichas, cabezas } = sitios(x, y + CABEZA + 10 - scroll, w);
  con(c, a, () => {
    const sombra = { sombra: 26, sombraColor: 'rgba(11,17,24,.4)' };
    box(c, x, y, w, h, { r: 10, fill: A.surface, stroke: A.line, lw: 1, ...sombra });
    const titulo = { size: 12.5, w: 600, color: A.ink };
    txt(c, o.titulo ?? 'Insertar un cuadro de colores', x + 16, y + 18, titulo);
    const dice = 'Como los tcolorbox de LaTeX: el texto se escribe dentro, con fórmulas, listas y tablas.';
    txt(c, dice, x + 16, y + 34, { size: 9.5, w: 400, color: A.ink3, max: w - 70 });
    icono(c, 'fa-solid fa-xmark', x + w - 23, y + 21, 12, A.ink2);
    linea(c, x, y + CABEZA - 1, x + w, y + CABEZA - 1, { color: A.lineSoft, w: 1, cap: 'butt' });
    const vista: Caja = [x, y + CABEZA, w, h - CABEZA - PIE];
    recorte(c, vista, () => {
      for (const [i, [grupo, nombre]] of GRUPOS.entries()) {
        // The tops were pushed in the order of GRUPOS, so the same index finds the heading's
        // place.
        txt(c, nombre.toUpperCase(), x + 14, cabezas[i]!, { size: 8.5, w: 600, color: A.ink3 });
        for (const estilo of delGrupo(grupo)) {
          const r = fichas[estilo.id]!;
          // Leaves out cards that lie wholly above or below the view; one that is partly inside is
          // drawn and cut by the clip.
          if (r[1] + r[3] < vista[1] || r[1] > vista[1] + vista[3]) continue;
          ficha(c, r, estilo.id, estilo.nombre, grupo === 'forma', estilo.id === o.marca);
        }
      }
    });
    linea(c, x, y + h - PIE, x + w, y + h - PIE, { color: A.lineSoft, w: 1, cap: 'butt' });
    const pie =
      'Clic en el título del cuadro para escribirlo (con $…$ para fórmulas). Tipo, forma, colores, grosor y numeración: en el panel de formato del texto.';
    txt(c, pie, x + 14, y + h - 14, { size: 8.5, w: 400, color: A.ink3, max: w - 28 });
  });
  return fichas;
}
