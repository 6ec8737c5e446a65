import { recorta } from '../../../kits/plano/geometria';
import type { P2, Ventana } from '../../../kits/plano/tipos';
import type { ObjetoPlano } from '../../../regions/lab';
import { flecha, linea } from '../../comun';
import type { Imagen } from './imagen';
import { menos, unidad } from './vectores';

/** One of the notable rays from the tip of the object. */
export interface Rayo {
  id: string;
  /** Its direction; null when it would be vertical. */
  d: P2 | null;
  color: string;
  nombre: string;
  n: number;
}

/** The direction of a ray from O that goes through a point of the axis, or as if: light travels to the right. */
export function hacia(O: P2, x: number): P2 | null {
  if (Math.abs(x - O[0]) <= 1e-9 * Math.max(Math.abs(x), Math.abs(O[0]), Number.MIN_VALUE)) return null;
  const d = unidad([x - O[0], -O[1]]);
  return d[0] > 0 ? d : [-d[0], -d[1]];
}

/** The way on from Q of a ray that meets at the image point, or seems to come from it when the image is virtual. */
export const segunImagen = (Q: P2, Ip: P2, { q }: Imagen): P2 => unidad(q > 0 ? menos(Ip, Q) : menos(Q, Ip));

/** Why a ray is missing: light that goes straight up or down never arrives. */
export const seriaVertical = (nombre: string): string =>
  `el rayo «${nombre}» sería vertical (el objeto está justo sobre ese punto) y no se dibuja`;

/** A remark as a sentence of its own. */
export const frase = (t: string): string => `${t[0]!.toUpperCase()}${t.slice(1)}.`;

interface Camino {
  O: P2;
  /** Where it meets the element, once or more. */
  toques: readonly P2[];
  fin: P2;
  /** The real image that it goes through on its way. */
  imagen?: P2 | null;
  /** How far it is drawn backwards, for a virtual image. */
  atras?: P2 | null;
  vista: Ventana;
}

const [GROSOR, TENUE] = [1.8, 0.42];
/** What a ray's number needs of the window. */
const SITIO = 0.2;

/** Whether so much of a piece is in sight that its number can stand on it. */
function luce(de: P2, a: P2, { x0, y0, x1, y1 }: Ventana): boolean {
  const visto = recorta(...de, ...a, x0, y0, x1, y1);
  if (!visto) return false;
  return Math.max(Math.abs(visto[2] - visto[0]) / (x1 - x0), Math.abs(visto[3] - visto[1]) / (y1 - y0)) > SITIO;
}

/** A ray as it is drawn: to the element, from there on, faintly behind a real image, and backwards to a virtual one. */
export function piezas(
  { id, color, nombre, n }: Rayo,
  { O, toques, fin, imagen, atras, vista }: Camino,
): ObjetoPlano[] {
  const [Q, ultimo] = [toques[0]!, toques.at(-1)!];
  const comunes = { grosor: GROSOR, grupo: id };
  const lejos = { ...comunes, encuadrar: false };
  const numero = { distintivo: String(n) };
  const enCola = imagen && luce(imagen, fin, vista);
  const sale: ObjetoPlano[] = imagen
    ? [
        linea(`${id}r`, [ultimo, imagen], color, { ...comunes, sentido: true, ...(!enCola && numero) }),
        linea(`${id}c`, [imagen, fin], color, { ...lejos, alpha: TENUE, ...(enCola && numero) }),
      ]
    : [linea(`${id}r`, [...toques, fin], color, { ...lejos, sentido: true, ...numero })];
  return [
    flecha(`${id}i`, O, Q, color, { ...comunes, punta: 'ninguna', sentido: true, nombre }),
    ...sale,
    ...(atras ? [linea(`${id}v`, [Q, atras], color, { ...lejos, grosor: 1.4, trazo: [5, 4], alpha: 0.75 })] : []),
  ];
}
