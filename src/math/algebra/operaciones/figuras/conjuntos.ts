/*
 * Draws two pictures of sets as SVG strings: a Venn diagram with chosen regions shaded, and an
 * arrow diagram of a relation. The Venn geometry is fixed and worked out once when the module
 * loads, and only the shading and the element lists change between calls. The arrow diagram
 * instead grows with the larger of its two sets. Both build their shapes as strings and pass them
 * in painting order to the shared canvas helper.
 */
import { elemento } from '../../../../core/evaluador/muestra/svg';
import { diferencia, interseccion, union } from '../../conjuntos/conjuntos';
import type { Relacion } from '../../conjuntos/relaciones';
import { dibujo, disco, flecha, letrero, trazo } from './lienzo';

export type Zona = 'soloA' | 'soloB' | 'ambos' | 'fuera';

const [ANCHO, ALTO] = [460, 270];
const R = 88;
/**
 * The centres are 124 apart, less than two radii, so the circles cross.
 */
const [AX, BX, CY] = [168, 292, 138];
/** Where the two circles cross. */
const CRUCE = (AX + BX) / 2;
/**
 * Half the height of the lens, by Pythagoras: sqrt(88² - 62²) ≈ 62.45.
 */
const DY = Math.sqrt(R * R - (CRUCE - AX) ** 2);

/**
 * An arc always ends on the vertical line through both crossings; 'grande' picks the long way
 * round and 'sentido' 1 is clockwise on screen.
 */
const arco = (grande: 0 | 1, sentido: 0 | 1, y: number): string => `A${R},${R} 0 ${grande} ${sentido} ${CRUCE},${y}`;
const [ARRIBA, ABAJO] = [CY - DY, CY + DY].map((y) => Math.round(y * 100) / 100) as [number, number];
/**
 * One pixel inside the border rectangle, so the shading does not run over its line.
 */
const MARCO = `M9,9 H${ANCHO - 9} V${ALTO - 9} H9 Z`;
/**
 * From the upper crossing round the left of A to the lower one; FUERA_B mirrors it on the right.
 */
const FUERA_A = arco(1, 0, ABAJO);
const FUERA_B = arco(1, 1, ABAJO);

/** Each region by its own outline, so that nothing has to be painted over. */
const CONTORNO: Readonly<Record<Zona, string>> = {
  soloA: `M${CRUCE},${ARRIBA} ${FUERA_A} ${arco(0, 1, ARRIBA)} Z`,
  soloB: `M${CRUCE},${ARRIBA} ${FUERA_B} ${arco(0, 0, ARRIBA)} Z`,
  ambos: `M${CRUCE},${ARRIBA} ${arco(0, 1, ABAJO)} ${arco(0, 1, ARRIBA)} Z`,
  fuera: `${MARCO} M${CRUCE},${ARRIBA} ${FUERA_A} ${arco(1, 0, ARRIBA)} Z`,
};

/**
 * A ninth element is replaced by an ellipsis.
 */
const CABEN = 8;
const elementos = (lista: readonly string[]): string =>
  lista.slice(0, CABEN).join(', ') + (lista.length > CABEN ? '…' : '');

/** Two sets in their universe, with their elements and the painted regions. */
export function venn(
  A: readonly string[],
  B: readonly string[],
  U: readonly string[],
  pintadas: readonly Zona[],
): string {
  const circulo = (x: number): string =>
    disco([x, CY], R, { fill: 'none', stroke: 'currentColor', 'stroke-width': 2.2 });
  // Allows about 6 pixels per character: '1, 2, 3, 4' needs 60, so it shrinks to size 9 in the
  // 50-wide lens but keeps 12 in the side regions.
  const dentro = (x: number, y: number, lista: readonly string[], ancho: number): string =>
    letrero([x, y], elementos(lista), { size: elementos(lista).length * 6 > ancho ? 9 : 12 });
  // Shading goes first, so outlines and text stay on top. The even-odd rule makes the circles a
  // hole in the frame for 'fuera'.
  return dibujo(ANCHO, ALTO, 'Diagrama de Venn', [
    elemento('rect', {
      x: 8,
      y: 8,
      width: ANCHO - 16,
      height: ALTO - 16,
      rx: 10,
      fill: 'none',
      stroke: 'currentColor',
      'stroke-opacity': 0.5,
      'stroke-width': 1.5,
    }),
    ...pintadas.map((z) => trazo(CONTORNO[z], { 'fill-opacity': 0.2, 'fill-rule': 'evenodd' })),
    circulo(AX),
    circulo(BX),
    letrero([20, 28], 'U', { size: 13, peso: 700 }),
    letrero([92, 54], 'A', { size: 15, peso: 700 }),
    letrero([368, 54], 'B', { size: 15, peso: 700 }),
    dentro(126, 143, diferencia(A, B), 100),
    dentro(334, 143, diferencia(B, A), 100),
    dentro(230, 143, interseccion(A, B), 50),
    letrero([ANCHO - 22, ALTO - 20], elementos(diferencia(U, union(A, B))), { size: 12, ancla: 'end' }),
  ]);
}

const PASO = 32;

/** The arrows of a relation from one set to another. */
export function sagital(
  A: readonly string[],
  B: readonly string[],
  pares: Relacion,
  nombres: readonly [string, string],
): string {
  // At least one row, so two empty sets still get a drawing.
  const filas = Math.max(A.length, B.length, 1);
  const alto = Math.max(180, 60 + PASO * filas);
  const centro = alto / 2 + 8;
  // Six rows give 16 · 6 + 14 = 110; small sets keep the minimum of 52.
  const ry = Math.max(52, (PASO / 2) * filas + 14);
  // Centres each column on its own length, so sets of different sizes line up by their middles.
  const y = (i: number, de: readonly string[]): number => centro - (PASO / 2) * (de.length - 1) + PASO * i;
  // Labels go on the outer side of the dots, clear of the arrows.
  const lado = (x: number, lista: readonly string[], nombre: string, ancla: 'start' | 'end'): string[] => [
    elemento('ellipse', {
      cx: x,
      cy: centro,
      rx: 62,
      ry,
      fill: 'none',
      stroke: 'currentColor',
      'stroke-width': 2,
      'stroke-opacity': 0.7,
    }),
    letrero([x, centro - ry - 8], nombre, { size: 14, peso: 700 }),
    ...lista.flatMap((texto, i) => [
      disco([x, y(i, lista)], 4),
      letrero([ancla === 'end' ? x - 10 : x + 10, y(i, lista) + 4], texto, { size: 12, ancla }),
    ]),
  ];
  const flechas = pares.flatMap(([a, b]) => {
    const [i, j] = [A.indexOf(a), B.indexOf(b)];
    // A pair with an element missing from its set draws nothing. Arrows start and end 8 pixels
    // from the dot centres, so they do not touch the dots.
    return i < 0 || j < 0 ? [] : [flecha([126, y(i, A)], [304, y(j, B)], 1.4, 0.75)];
  });
  return dibujo(430, alto + 16, 'Diagrama sagital', [
    ...lado(118, A, nombres[0], 'end'),
    ...lado(312, B, nombres[1], 'start'),
    ...flechas,
  ]);
}
