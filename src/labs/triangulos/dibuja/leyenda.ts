/*
 * Writes the colour legend of a drawing as one sentence: the fixed part first, then the text of
 * each option that is on, in table order.
 */
import type { OpcionesDibujo } from '.';

const FIJA =
  'vértices A cobalto, B cobre, C verde (cada uno con su arco y su rótulo); rayitas iguales = lados iguales, arco doble = ángulos iguales';

/**
 * Colours are named in words, so a change in `colores` must be repeated here.
 */
const LEYENDA: readonly (readonly [clave: keyof OpcionesDibujo, texto: string])[] = [
  ['alturas', 'alturas en rojo, con su escuadra'],
  ['ortocentro', 'alturas y ortocentro H en rojo'],
  ['medianas', 'medianas en verde'],
  ['mediatrices', 'mediatrices y circuncentro O en gris'],
  ['bisectrices', 'bisectrices en cobre'],
  ['euler', 'recta de Euler gruesa'],
  ['inscrita', 'circunferencia inscrita en verde'],
  ['circunscrita', 'circunscrita en cobalto'],
  ['nueve', 'la de los nueve puntos en cobre'],
];

/** What the colours of a drawing mean. */
export const leyendaDe = (opc: OpcionesDibujo): string =>
  `Colores: ${[FIJA, ...LEYENDA.filter(([k]) => opc[k]).map(([, texto]) => texto)].join(' · ')}.`;
