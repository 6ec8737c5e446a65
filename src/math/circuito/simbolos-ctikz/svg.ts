import { escapaXml } from '../../../core/comun/texto';
import type { P2 } from '../comun/tipos';
import { G_CABLE, LETRA, LETRA_FAMILIA } from './medidas';

export type Atributos = Readonly<Record<string, string | number | false | undefined>>;

/** What stands behind the whole part: nothing, «.05», «.5». */
const CENTESIMAS = Array.from({ length: 100 }, (_, n) => (n ? String(n / 100).slice(1) : ''));

/** A number with at most two decimals. A drawing has thousands, and whole numbers are written much faster. */
export function cifra(x: number): string {
  const n = Math.round(x * 100);
  const talla = Math.abs(n);
  if (!(talla < 1e9)) return String(n / 100);
  const resto = talla % 100;
  return `${n < 0 ? '-' : ''}${(talla - resto) / 100}${CENTESIMAS[resto]!}`;
}

/** The one way in which drawings write an element: texts, ids and colours come from files. */
export function marca(nombre: string, atributos: Atributos, dentro = ''): string {
  let escritos = '';
  for (const clave in atributos) {
    const v = atributos[clave];
    if (v !== undefined && v !== false) escritos += ` ${clave}="${typeof v === 'number' ? cifra(v) : escapaXml(v)}"`;
  }
  return `<${nombre}${escritos}>${dentro}</${nombre}>`;
}

export function puntos(pts: readonly P2[], paso: number): string {
  let escritos = '';
  for (const [x, y] of pts) escritos += `${escritos && ' '}${cifra(x * paso)},${cifra(y * paso)}`;
  return escritos;
}

export interface OpcionesDibujo {
  /** Pixels of a grid unit. */
  paso?: number;
  /** What the lines are multiplied by. */
  grosor?: number;
  /** The size of labels, in pixels. */
  letra?: number;
}

export type Pluma = Required<OpcionesDibujo>;

export function opcionesDe({ paso = 24, grosor = 1, letra = LETRA * paso }: OpcionesDibujo = {}): Pluma {
  return { paso, grosor, letra };
}

export type Ancla = 'start' | 'middle' | 'end';
/** The edge of a text that stands at its point: its top, its middle or its bottom. */
export type BaseTexto = 'arriba' | 'medio' | 'abajo';

export interface SitioTexto {
  x: number;
  y: number;
  ancla: Ancla;
  vbase: BaseTexto;
}

const BAJADA: Readonly<Record<BaseTexto, number>> = { arriba: 0.75, medio: 0.35, abajo: -0.2 };

/** Where the letters of a text stand. */
const lineaBase = (y: number, vbase: BaseTexto, letra: number): number => y + BAJADA[vbase] * letra;

/** A text at its place in grid units; `contenido` is written already. */
export const textoEn = (
  { x, y, ancla, vbase }: SitioTexto,
  contenido: string,
  letra: number,
  color: string,
  paso: number,
  extra: Atributos = {},
): string =>
  marca(
    'text',
    {
      x: x * paso,
      y: lineaBase(y * paso, vbase, letra),
      'text-anchor': ancla,
      'font-size': letra,
      'font-family': LETRA_FAMILIA,
      fill: color,
      ...extra,
    },
    contenido,
  );

export const linea = (pts: readonly P2[], color: string, ancho: number, paso: number, extra: Atributos = {}): string =>
  marca('polyline', { points: puntos(pts, paso), fill: 'none', stroke: color, 'stroke-width': ancho, ...extra });

/** A + or − that stands upright on the screen. */
export function signoSvg(
  [x, y]: P2,
  s: number,
  signo: '+' | '-',
  color: string,
  { paso, grosor }: Pluma,
  clase = 'torv-cir-signo',
): string {
  const ancho = 0.6 * G_CABLE * paso * grosor;
  const raya = (dx: number, dy: number): string =>
    linea(
      [
        [x - dx, y - dy],
        [x + dx, y + dy],
      ],
      color,
      ancho,
      paso,
      { class: clase },
    );
  return raya(s, 0) + (signo === '+' ? raya(0, s) : '');
}
