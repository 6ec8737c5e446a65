import { F } from '../../kit/escenario';
import { box, linea } from '../../kit/formas';
import { icono } from '../../kit/iconos';
import { C } from '../../kit/paletas';
import { con } from '../../kit/pincel';
import { ancho, txt } from '../../kit/texto';
import { clamp } from '../../kit/tiempo';
import type { Caja, Lienzo } from '../../tipos';

/** Comment, command, brace, or anything else; a lone backslash at a line's end too, so that nothing is left over. */
const FICHAS = /(%.*$)|(\\[A-Za-z]+\*?)|([{}[\]])|(?:[^%\\{}[\]]|\\[^A-Za-z]|\\$)+/g;

/** The pieces of a line, each with its colour. */
export const fichas = (s: string): [ficha: string, color: string][] =>
  Array.from(s.matchAll(FICHAS), ([ficha, ...clase]) => [ficha, colorDe(...clase)]);

const colorDe = (comentario?: string, orden?: string, llave?: string): string => {
  if (comentario) return C.tenue;
  if (orden) return C.acentoHi;
  return llave ? C.cobre : C.ink;
};

export interface OpcionesLatex {
  a?: number;
  tam?: number;
  /** How much of it is there: its lines come one after the other. */
  p?: number;
  /** What is framed wherever a line first says it, and how much of the frames is seen. */
  marca?: readonly string[];
  aMarca?: number;
  icono?: string;
}

/** A file of LaTeX on a dark card, rising into its place. */
export function tarjetaLatex(
  c: Lienzo,
  [x, y0, w, h]: Caja,
  nombre: string,
  lineas: readonly string[],
  o: OpcionesLatex = {},
): void {
  const { a = 1, tam = 11.5, p = 1 } = o;
  const letra = { size: tam, w: 400, font: F.mono };
  const paso = 1.55 * tam;
  con(c, a, () => {
    const y = y0 + 12 * (1 - Math.min(1, a));
    const sombra = { sombra: 26, sombraColor: 'rgba(0,0,0,.55)' };
    box(c, x, y, w, h, { fill: '#0F161E', stroke: C.linea, lw: 1.5, ...sombra });
    box(c, x + 1, y + 1, w - 2, 29, { r: 11, fill: C.bg2 });
    linea(c, x, y + 30, x + w, y + 30, { color: C.linea, w: 1, cap: 'butt' });
    icono(c, o.icono ?? 'fa-solid fa-file-code', x + 18, y + 15, 13, C.acento);
    txt(c, nombre, x + 32, y + 15.5, { size: 12, w: 400, font: F.mono, color: C.mut });
    for (const [i, s] of lineas.entries()) {
      const medio = y + 44 + i * paso;
      con(c, clamp(p * lineas.length - i, 0, 1), () => {
        for (const marca of o.marca ?? []) {
          const en = s.indexOf(marca);
          if (en < 0) continue;
          const antes = ancho(c, s.slice(0, en), tam, 400, F.mono);
          const largo = ancho(c, marca, tam, 400, F.mono) + 6;
          const marco = { r: 4, fill: 'rgba(224,144,78,.22)', stroke: C.cobre, lw: 1.5, a: o.aMarca ?? 1 };
          box(c, x + 13 + antes, medio - 0.8 * tam, largo, 1.6 * tam, marco);
        }
        let dx = x + 16;
        for (const [ficha, color] of fichas(s)) {
          txt(c, ficha, dx, medio, { ...letra, color });
          dx += ancho(c, ficha, tam, 400, F.mono);
        }
      });
    }
  });
}
