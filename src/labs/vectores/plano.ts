import type { P2, Ventana } from '../../kits/plano/tipos';
import type { ObjetoPlano } from '../../regions/lab';
import * as comun from '../comun';

interface Opciones {
  grosor?: number;
  estilo?: string;
  grupo?: string;
  leyenda?: boolean;
  seleccionable?: boolean;
  encuadrar?: boolean;
}

/** Out of the way of the pointer, the legend and the window. */
const SUELTO = { seleccionable: false, encuadrar: false, leyenda: false } as const;

const RAD = Math.PI / 180;

export const mas = ([x, y]: readonly number[], [u, v]: readonly number[], k = 1): P2 => [x! + k * u!, y! + k * v!];

/** A vector from its tail. */
export const flecha = (
  id: string,
  cola: P2,
  v: readonly number[],
  color: string,
  nombre = '',
  o: Opciones = {},
): ObjetoPlano =>
  comun.flecha(id, cola, mas(cola, v), color, {
    ...{ grosor: 2.6, punta: 'tri', estilo: 'solid', leyenda: nombre !== '' },
    ...(nombre && { nombre }),
    ...o,
  });

export const area = (id: string, pts: P2[], color: string, alfa = 0.12, nombre = '', o: Opciones = {}): ObjetoPlano =>
  comun.area(id, pts, color, {
    ...{ fill: comun.rgba(color, alfa, color), borde: false, leyenda: nombre !== '', encuadrar: false },
    ...(nombre && { nombre }),
    ...o,
  });

/** `giro` degrees from the direction `desde`, counterclockwise when positive. */
export const arcoDirector = (
  id: string,
  centro: P2,
  desde: number,
  giro: number,
  r: number,
  color: string,
): ObjetoPlano =>
  comun.linea(id, comun.ptsArco(centro, r, desde * RAD, (desde + giro) * RAD, 32), color, { ...SUELTO, grosor: 1.4 });

/** The corner of a right angle between two unit directions. */
export const angRecto = (id: string, esquina: P2, u1: P2, u2: P2, s: number, color: string): ObjetoPlano => {
  const [uno, dos] = [mas(esquina, u1, s), mas(esquina, u2, s)];
  return comun.linea(id, [uno, mas(uno, u2, s), dos], color, { ...SUELTO, grosor: 1.2 });
};

export const punteada = (id: string, a: P2, b: P2, color: string, nombre = '', grupo = ''): ObjetoPlano =>
  comun.linea(id, [a, b], color, {
    ...{ grosor: 1.4, estilo: 'dot', leyenda: false },
    ...(nombre && { nombre }),
    ...(grupo && { grupo }),
  });

export const texto = (id: string, p: readonly number[], txt: string, color: string, o = {}): ObjetoPlano =>
  comun.texto(id, [p[0]!, p[1]!], txt, color, { ...SUELTO, size: 12.5, ...o });

/** The name of an arrow beside its tip, where there is room. */
export const enPunta = (id: string, cola: P2, v: readonly number[], txt: string, color: string): ObjetoPlano =>
  texto(id, mas(cola, v), txt, color, { colocar: 'punta', de: cola });

/** The largest component: below 1, everything of a fixed size shrinks with it. */
export const tallaDe = (...vs: readonly (readonly number[])[]): number => {
  const m = Math.max(0, ...vs.flat().map(Math.abs));
  return m > 0 && m < 1 ? m : 1;
};

/** The window of some points and the origin, with air around them. */
export function vistaPara(pts: readonly (readonly number[])[]): Ventana {
  const [xs, ys] = [0, 1].map((i) => [0, ...pts.map((p) => p[i]!)]) as [number[], number[]];
  const lado = (vs: readonly number[]): [number, number] => {
    const [lo, hi] = [Math.min(...vs), Math.max(...vs)];
    const aire = Math.max(0.2 * (hi - lo), tallaDe(...pts));
    return [lo - aire, hi + aire];
  };
  const [[x0, x1], [y0, y1]] = [lado(xs), lado(ys)];
  return { x0, x1, y0, y1 };
}
