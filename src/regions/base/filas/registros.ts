import type { Bloque } from '../../../core/ajenos';
import type { RegionRecord } from '../../../core/documento/tipos';
import { comaTex } from '../../../kits/comun';
import type { Medida } from './reparte';

/** Width of a slider and of a plot that brings none. */
export const ANCHO_DESLIZADOR = 380;
const ANCHO_GRAFICA = 460;

/** The region that shows a piece; the texts of a row of `n` share its width. */
export function registroDe(b: Bloque, n: number, ancho: number): RegionRecord {
  switch (b.tipo) {
    case 'math':
      return { type: 'math', latex: comaTex(b.latex), ...(b.formato && { formato: b.formato }) };
    case 'text': {
      const w = n === 1 || b.ancho === 'todo' ? ancho : Math.round(ancho / n) - 10;
      return { type: 'text', w, caja: 'libre', html: b.html, ...(b.cuadro && { cuadro: b.cuadro }) };
    }
    case 'slider':
      return { w: ANCHO_DESLIZADOR, ...b.datos, type: 'slider' };
    case 'plot':
      return { ...structuredClone(b.datos), type: 'plot' };
  }
}

const cuenta = (texto: string, trozo: string): number => texto.split(trozo).length - 1;

function altoDe(b: Bloque): number {
  switch (b.tipo) {
    case 'math':
      return b.latex.includes('bmatrix') ? 18 + 26 * (cuenta(b.latex, '\\\\') + 1) : 34;
    case 'text':
      return 40 + 22 * cuenta(b.html, '<p>');
    case 'slider':
      return 52;
    case 'plot':
      return Number(b.datos.h) || 260;
  }
}

/** What a piece takes until it is drawn. */
export function medidaPrevista(b: Bloque, n: number, ancho: number): Medida {
  const propio = Number(registroDe(b, n, ancho).w);
  const titulo = b.tipo === 'text' && b.cuadro?.tipo === 'ejemplo';
  return { w: propio || (b.tipo === 'plot' ? ANCHO_GRAFICA : Math.round(ancho / n)), h: altoDe(b), titulo };
}
