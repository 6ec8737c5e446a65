import { F } from '../kit/escenario';
import { box } from '../kit/formas';
import { icono } from '../kit/iconos';
import { A, type Paleta } from '../kit/paletas';
import { con } from '../kit/pincel';
import { ancho, parrafo, txt } from '../kit/texto';
import type { Lienzo } from '../tipos';

export type CartaExporta = readonly [icono: string, titulo: string, dice: string, ext?: string, destacada?: boolean];

/** What the dialog «Exportar» offers. */
export const EXPORTA: readonly CartaExporta[] = [
  [
    'fa-solid fa-floppy-disk',
    'Archivo del programa',
    'La hoja completa, para volver a abrirla y seguir trabajando. Guardar como…',
    '.torv',
    true,
  ],
  [
    'fa-solid fa-file-pdf',
    'PDF fiel',
    'Calca la hoja tal como se ve: gráficas, dibujos, colores y fondo. Funciona sin conexión.',
    '.pdf',
    true,
  ],
  [
    'fa-solid fa-file-lines',
    'PDF de texto',
    'Fórmulas nítidas y texto seleccionable, con el tamaño de página de la hoja.',
    '.pdf',
  ],
  [
    'fa-solid fa-print',
    'Imprimir',
    'La hoja tal como se ve, en la impresora (o como PDF desde la ventana de impresión).',
  ],
  ['fa-solid fa-image', 'Imagen', 'Una foto de la hoja para pegar en una presentación o en un cuaderno.', '.png'],
  [
    'fa-brands fa-html5',
    'Página web',
    'Un HTML que se abre en cualquier navegador, con las fórmulas dibujadas.',
    '.html',
  ],
  [
    'fa-solid fa-clipboard-question',
    'Taller para repartir',
    'La misma hoja SIN los resultados: las fórmulas planteadas, la tabla vacía y una raya para responder.',
    '.html',
  ],
  ['fa-solid fa-file-code', 'LaTeX', 'El documento en código LaTeX, para un artículo o una guía.', '.tex'],
  ['fa-brands fa-markdown', 'Markdown', 'Texto con las fórmulas entre $…$, para GitHub, Obsidian o Notion.', '.md'],
];

/** A card of that dialog, around the origin. */
export function tarjetaExporta(
  c: Lienzo,
  [ic, titulo, dice, ext, destacada]: CartaExporta,
  w: number,
  h: number,
  P: Paleta = A,
  a = 1,
  marca = false,
): void {
  con(c, a, () => {
    const [x, y] = [-w / 2, -h / 2];
    const borde = marca ? P.copper : destacada ? P.accent : P.line;
    box(c, x, y, w, h, { r: 8, fill: P.surface, stroke: borde, lw: marca ? 2.5 : 1, sombra: 10 });
    box(c, x + 12, y + 12, 32, 32, { r: 6, fill: P.accentSoft });
    icono(c, ic, x + 28, y + 28, 15, P.accent);
    const delExt = ext ? ancho(c, ext, 9.5, 400, F.mono) + 10 : 0;
    txt(c, titulo, x + 54, y + 22, { size: 12.5, w: 600, color: P.ink, max: w - 72 - delExt });
    if (ext) {
      box(c, x + w - 12 - delExt, y + 12, delExt, 16, { r: 4, fill: P.sunk });
      txt(c, ext, x + w - 17, y + 20.5, { size: 9.5, w: 400, font: F.mono, color: P.ink3, align: 'right' });
    }
    parrafo(c, dice, x + 54, y + 42, w - 66, { size: 9.5, w: 400, lh: 12.5, color: P.ink2 });
  });
}
