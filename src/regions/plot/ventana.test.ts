import { expect, test } from 'vitest';
import type { VistaGrafica } from '../../core/ajenos';
import { VISTA } from './registro';
import { type Suceso, ventanaTras } from './ventana';

const vista = (x0: number, x1: number, y0: number, y1: number, mas: Partial<VistaGrafica> = {}): VistaGrafica => ({
  ...VISTA,
  x0,
  x1,
  y0,
  y1,
  auto: false,
  ...mas,
});

const ajusta = (cambios: Partial<VistaGrafica>): Suceso => ({ que: 'ajusta', cambios, alto: 1 });
const mueve = (x0: number, x1: number, y0: number, y1: number): Suceso => ({
  que: 'mueve',
  a: { x0, x1, y0, y1 },
  iguales: undefined,
  casa: null,
});
/** A function that lies between two heights wherever one looks; the program would show it from −4 to 4. */
const funcion = (y0: number, y1: number, mas: Partial<VistaGrafica> = {}): Suceso => ({
  que: 'escribe',
  suya: () => vista(-4, 4, y0, y1, { crece: true, ...mas }),
  alturas: () => [y0, y1],
  seVe: (v) => v.y0 <= y1 && v.y1 >= y0,
});
const datos = (x0: number, x1: number, y1: number): Suceso => ({
  que: 'escribe',
  suya: () => vista(x0, x1, 0, y1, { auto: true, crece: true }),
  alturas: null,
  seVe: () => true,
});

const { aMano: _, ...DE_ANTES } = vista(-6, 6, -2, 2, { auto: true });
const PARABOLA = vista(-3, 3, -1, 9, { crece: true });

test.each<[string, VistaGrafica, Suceso[], [number, number, number, number], string]>([
  // what the program chose follows what is written
  ['another formula', PARABOLA, [funcion(-5, 20)], [-4, 4, -5, 20], ''],
  ['a formula in the example of an older sheet', DE_ANTES, [funcion(-5, 20)], [-4, 4, -5, 20], ''],
  ['one in another window of an older sheet', { ...DE_ANTES, x0: 1 }, [funcion(-5, 20)], [1, 6, -2, 2], 'auto'],
  // one edge holds, and the others follow
  ['a lower edge', PARABOLA, [ajusta({ y0: 0 }), funcion(-5, 20)], [-4, 4, 0, 20], ''],
  ['an upper edge', PARABOLA, [ajusta({ y1: 50 }), funcion(-5, 20)], [-4, 4, -5, 50], ''],
  ['a left edge', PARABOLA, [ajusta({ x0: 0 }), funcion(-5, 20)], [0, 4, -5, 20], 'auto'],
  ['a left edge beyond the new window', PARABOLA, [ajusta({ x0: 10 }), funcion(-5, 20)], [10, 18, -5, 20], 'auto'],
  ['both sides', PARABOLA, [ajusta({ x0: 0 }), ajusta({ x1: 9 }), funcion(-5, 20)], [0, 9, -5, 20], 'auto'],
  ['both heights', PARABOLA, [ajusta({ y0: 0 }), ajusta({ y1: 5 }), funcion(-5, 20)], [-4, 4, 0, 5], ''],
  ['a height of data', PARABOLA, [ajusta({ y1: 12 }), datos(50, 90, 4)], [50, 90, 0, 12], ''],
  // unless nothing would be seen
  ['heights below the formula', PARABOLA, [ajusta({ y0: 0 }), ajusta({ y1: 5 }), funcion(10, 20)], [-4, 4, 10, 20], ''],
  ['a lower edge above it', PARABOLA, [ajusta({ y0: 8 }), funcion(-5, 5)], [-4, 4, -5, 5], ''],
  // heights are given back with their mark
  ['automatic heights', PARABOLA, [ajusta({ y0: 0 }), ajusta({ auto: true }), funcion(-5, 20)], [-4, 4, -5, 20], ''],
  ['heights that are to hold', PARABOLA, [ajusta({ auto: false }), funcion(-5, 20)], [-4, 4, -1, 9], ''],
  // a plane that somebody moved
  ['a moved plane', PARABOLA, [mueve(0, 1, 0, 1), funcion(-5, 20)], [0, 1, 0, 1], ''],
  // scales
  ['equal scales', PARABOLA, [ajusta({ iguales: true }), funcion(-5, 20)], [-4, 4, -5, 20], 'iguales'],
  ['a circle’s scales', PARABOLA, [funcion(-5, 5, { iguales: true }), funcion(-5, 20)], [-4, 4, -5, 20], ''],
  ['an axis of powers', PARABOLA, [ajusta({ logx: true }), funcion(-5, 20)], [-3, 3, -1, 9], 'logx'],
])('the window after %s', (_nombre, antes, sucesos, bordes, marcas) => {
  const v = sucesos.reduce((w, s) => ventanaTras(w, 'fx', s), antes);
  const puestas = (['auto', 'iguales', 'logx', 'logy'] as const).filter((k) => v[k]).join(' ');
  expect([v.x0, v.x1, v.y0, v.y1, puestas]).toEqual([...bordes, marcas]);
});
