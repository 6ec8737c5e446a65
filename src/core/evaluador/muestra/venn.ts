/*
 * Describes and draws two sets as a Venn diagram. The elements are first shared out among three
 * zones by membership, and both the sentence and the SVG are built from that division. A value may
 * also be placed in the diagram: it is marked where it belongs but is not added to any zone.
 */
import { pertenece } from '../igualdad';
import type { DibujoVenn, Valor } from '../valores';
import { type Escritor, muestraConjunto } from './conjunto';
import { type Escrito, prosa } from './escrito';
import { elemento, imagen, rotulo } from './svg';

const RENGLON = 15;

interface Zonas {
  soloA: Valor[];
  ambos: Valor[];
  soloB: Valor[];
  /** Whether the value placed in the diagram, if any, is in each set. */
  xA: boolean;
  /**
   * Both are false when there is no value to place.
   */
  xB: boolean;
}

/**
 * Common elements are taken from A, so they keep A's order and its way of writing them.
 */
function zonas({ A, B, x }: DibujoVenn): Zonas {
  return {
    soloA: A.elems.filter((e) => !pertenece(e, B)),
    ambos: A.elems.filter((e) => pertenece(e, B)),
    soloB: B.elems.filter((e) => !pertenece(e, A)),
    xA: x !== undefined && pertenece(x, A),
    xB: x !== undefined && pertenece(x, B),
  };
}

function descripcion(d: DibujoVenn, escribe: Escritor): string {
  const z = zonas(d);
  const zona = (elems: Valor[]): string => muestraConjunto({ elems }, escribe).texto;
  const signo = (dentro: boolean): string => (dentro ? '∈' : '∉');
  const partes = [
    'diagrama de Venn',
    `solo ${d.nA}: ${zona(z.soloA)}`,
    `${d.nA} ∩ ${d.nB}: ${zona(z.ambos)}`,
    `solo ${d.nB}: ${zona(z.soloB)}`,
  ];
  if (d.x !== undefined) {
    const x = escribe(d.x).texto;
    partes.push(`${x} ${signo(z.xA)} ${d.nA}, ${x} ${signo(z.xB)} ${d.nB}`);
  }
  return partes.join(' · ');
}

export const muestraVenn = (d: DibujoVenn, escribe: Escritor): Escrito => ({
  texto: descripcion(d, escribe),
  latex: prosa(`diagrama de Venn de ${d.nA} y ${d.nB}`).latex,
});

/** The elements of a zone in lines, cut to so many. */
function renglones(elems: Valor[], porRenglon: number, max: number, escribe: Escritor): string[] {
  // An empty zone still gets a line, so it does not look forgotten.
  if (elems.length === 0) return ['∅'];
  const textos = elems.slice(0, max).map((e) => escribe(e).texto);
  const lineas: string[] = [];
  for (let i = 0; i < textos.length; i += porRenglon) lineas.push(textos.slice(i, i + porRenglon).join(', '));
  // This line comes on top of `max`: nine elements with a limit of eight give four lines of two
  // and then `… y 1 más`.
  if (elems.length > max) lineas.push(`… y ${elems.length - max} más`);
  return lineas;
}

/**
 * Centres the lines around `cy`: three of them fall at -15, 0 and 15, two at -7.5 and 7.5.
 */
const columna = (lineas: string[], x: number, cy: number): string =>
  lineas.map((l, i) => rotulo('v-el', x, cy + (i - (lineas.length - 1) / 2) * RENGLON, l, true)).join('');

function marca(d: DibujoVenn, { xA, xB }: Zonas, escribe: Escritor): string {
  if (d.x === undefined) return '';
  const texto = escribe(d.x).texto;
  const dentro = xA || xB;
  // Each x is that of the column of its zone, and 166 lies below the longest column. The circles
  // span 62 to 218 and 162 to 318, so 190 is the middle of what they share; (334, 186) is outside
  // both but within the universe.
  const [x, y] = dentro ? [xA && xB ? 190 : xA ? 108 : 272, 166] : [334, 186];
  return (
    elemento('circle', { class: dentro ? 'v-xd' : 'v-xf', cx: x, cy: y - 4, r: 5 }) +
    rotulo(dentro ? 'v-txd' : 'v-txf', x, y + 12, d.nx ? `${d.nx} = ${texto}` : texto, true)
  );
}

/** Two circles in their universe, with the elements in their zones. */
export function svgVenn(d: DibujoVenn, escribe: Escritor): string {
  const z = zonas(d);
  const circulo = (clase: string, cx: number): string => elemento('circle', { class: clase, cx, cy: 112, r: 78 });
  const dentro = [
    elemento('rect', { class: 'v-u', x: 4, y: 4, width: 372, height: 208, rx: 10 }),
    rotulo('v-un', 14, 22, 'U'),
    circulo('v-a', 140),
    circulo('v-b', 240),
    rotulo('v-na', 96, 30, d.nA, true),
    rotulo('v-nb', 284, 30, d.nB, true),
    columna(renglones(z.soloA, 2, 8, escribe), 108, 112),
    columna(renglones(z.ambos, 1, 5, escribe), 190, 112),
    columna(renglones(z.soloB, 2, 8, escribe), 272, 112),
    marca(d, z, escribe),
  ];
  // The whole description serves as the accessible name of the image.
  return imagen('torv-venn', 380, 216, descripcion(d, escribe), dentro.join(''));
}
