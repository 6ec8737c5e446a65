import { registra } from '../../../torv';
import { type GlifoDibujo, Pintor, type Raya } from './dibuja';
import { letra, SYMBOL } from './letras';
import { LIM, leeMetarchivo } from './registros';

export type { GlifoDibujo } from './dibuja';

export interface DibujoWmf {
  /** A document of its own, which browsers show as a picture. */
  svg: string;
  /** In px. */
  ancho: number;
  alto: number;
  glifos: GlifoDibujo[];
  rayas: Raya[];
  /** What was not drawn; half a formula would be a false one. */
  problemas: string[];
}

const PX_POR_PULGADA = 96;
const TWIPS = 1440;
const LETRAS = "'Times New Roman','Liberation Serif','STIX Two Math',serif";

function convierte(entrada: Uint8Array | ArrayBuffer): DibujoWmf {
  const bytes = entrada instanceof Uint8Array ? entrada : new Uint8Array(entrada);
  const { marco, registros, cortado } = leeMetarchivo(bytes);
  const pintor = new Pintor();
  for (const registro of registros) pintor.sigue(registro);
  const { ventana: v, glifos, rayas, problemas } = pintor;
  if (cortado) problemas.push('un dibujo que no acaba');
  const caja = v.w && v.h ? v : (marco ?? { x: 0, y: 0, w: 100, h: 100 });
  const [w, h] = [Math.abs(caja.w), Math.abs(caja.h)];
  const px = (unidades: number, pulgada: number): number =>
    Math.max(1, Math.round((Math.abs(unidades) * PX_POR_PULGADA) / pulgada));
  const [ancho, alto] =
    marco?.w && marco.h ? [px(marco.w, marco.pulgada), px(marco.h, marco.pulgada)] : [px(w, TWIPS), px(h, TWIPS)];
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${ancho}" height="${alto}" viewBox="${Math.min(caja.x, caja.x + caja.w)} ${Math.min(caja.y, caja.y + caja.h)} ${w} ${h}" preserveAspectRatio="none" font-family="${LETRAS}"><rect x="${Math.min(caja.x, caja.x + caja.w)}" y="${Math.min(caja.y, caja.y + caja.h)}" width="${w}" height="${h}" fill="#fff"/>${pintor.svg.join('')}</svg>`;
  return { svg, ancho, alto, glifos, rayas, problemas };
}

/** The drawings of old office programs, as SVG and as the letters that they show. */
export const WmfSvg = { convierte, letra, SYMBOL, LIM };

declare module '../../../torv' {
  interface Modulos {
    WmfSvg: typeof WmfSvg;
  }
}
registra('WmfSvg', WmfSvg);
