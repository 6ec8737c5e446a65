import { vigilaAspecto } from '../../../kits/dom';
import { partesRotulo } from '../../../math/vectores/base/nombre';
import type { RotuloOperacion } from '../../../math/vectores/resultados/tipos';

const SANS = '"IBM Plex Sans", system-ui, sans-serif';

/** The letters of a vector's label. Whoever paints it and whoever finds it room use the same. */
export const LETRA = {
  base: 'italic 700 14px "IBM Plex Serif", "Times New Roman", serif',
  sub: `600 10px ${SANS}`,
  cola: `500 12px ${SANS}`,
};
export const letra = (tam: number, negrita = false): string => `${negrita ? 600 : 500} ${tam}px ${SANS}`;

let lienzo: CanvasRenderingContext2D | null | undefined;
let anchos = new Map<string, number>();

/** The width of a text. The letters that stand in for late fonts are wider: then all is measured again. */
export function mide(texto: string, fuente: string): number {
  if (!texto) return 0;
  const clave = `${fuente}|${texto}`;
  const sabido = anchos.get(clave);
  if (sabido !== undefined) return sabido;
  if (lienzo === undefined) {
    lienzo = document.createElement('canvas').getContext('2d');
    vigilaAspecto(({ cambio }) => {
      if (cambio === 'letras') anchos = new Map();
    });
  }
  if (lienzo) lienzo.font = fuente;
  const ancho =
    lienzo?.measureText(texto).width || [...texto].length * Number(/(\d+)px/.exec(fuente)?.[1] ?? 13) * 0.56;
  if (anchos.size > 2000) anchos.clear();
  anchos.set(clave, ancho);
  return ancho;
}

export const rotuloEje = (eje: 'x' | 'y', unidad: string): string => (unidad ? `${eje} (${unidad})` : eje);

export interface AnchosRotulo {
  pre: number;
  base: number;
  sub: number;
  cola: number;
}

export function anchosDe(nombre: string, cola: string, pre = ''): AnchosRotulo {
  const { base, sub } = partesRotulo(nombre);
  return {
    pre: mide(pre, LETRA.cola),
    base: mide(base, LETRA.base),
    sub: sub ? mide(sub, LETRA.sub) + 1 : 0,
    cola: mide(cola, LETRA.cola),
  };
}

export interface Talla {
  w: number;
  h: number;
}

/** The room that a vector's label takes, its small arrow included. */
export function medidaVector(nombre: string, cola = '', pre = ''): Talla {
  const a = anchosDe(nombre, cola, pre);
  return { w: Math.max(10, a.pre + a.base + a.sub + a.cola) + 4, h: 26 };
}

/** The room that the label of an operation takes. */
export function medidaOp(rotulo: RotuloOperacion | undefined, tam = 13): Talla {
  if (!rotulo) return { w: 10, h: 16 };
  const { texto, base, pre = '', sub, vec, sombrero } = rotulo;
  if (texto && !base) return { w: mide(texto, letra(tam - 1, true)) + 6, h: tam + 4 };
  const bajo = sub ? mide(sub === '⊥' ? 'x' : sub, letra(Math.round(tam * 0.72), true)) : 0;
  return { w: mide(`${pre}${base ?? ''}`, letra(tam, true)) + bajo + 6, h: vec || sombrero ? 2 * tam : tam + 6 };
}
