/*
 * Describes the element families and the properties that can be drawn along the table, and
 * arranges elements in the grid that the table is drawn from. The two descriptions are fixed data:
 * a family is looked up by its key, as the element's card does with `el.familia`, and the `k` of a
 * property tells `propiedad` which number to fetch. `HUECOS` and the grid count rows and columns
 * from 0, so the two must change together: its entries point at the group 3 cells of periods 6 and
 * 7, whose elements go to rows 8 and 9.
 */
import type { ClaveFamilia, ElementoQuimico } from './tipos';

/**
 * `FAMILIAS` is a Record over `ClaveFamilia`, so a new key there does not compile until it has an
 * entry with these fields.
 */
export interface FamiliaQuimica {
  nombre: string;
  /**
   * Shown whole as the note under the family's name on an element's card, so it has to read as
   * complete sentences.
   */
  desc: string;
  /** All equally bright, so that each can be read on light and on dark paper. */
  color: string;
}

/** In the order in which they are listed. */
export const FAMILIAS: Readonly<Record<ClaveFamilia, FamiliaQuimica>> = {
  alcalino: {
    nombre: 'Alcalino',
    desc: 'Metales blandos con un solo electrón de valencia, que sueltan enseguida: reaccionan con el agua y se guardan en aceite.',
    color: '#D8381F',
  },
  alcalinoterreo: {
    nombre: 'Alcalinotérreo',
    desc: 'Metales con dos electrones de valencia. Algo menos reactivos que los alcalinos; están en las rocas, los huesos y las conchas.',
    color: '#AC620E',
  },
  transicion: {
    nombre: 'Metal de transición',
    desc: 'Los metales del centro de la tabla, que van llenando el subnivel d: duros, con varias valencias y con sales de colores.',
    color: '#3474CC',
  },
  postransicion: {
    nombre: 'Metal del bloque p',
    desc: 'Metales blandos y de fusión fácil, a la derecha de los de transición: aluminio, estaño, plomo…',
    color: '#637785',
  },
  metaloide: {
    nombre: 'Metaloide',
    desc: 'La frontera entre metales y no metales. Conducen poco, y más cuanto más se calientan: de ellos se hacen los semiconductores.',
    color: '#707A11',
  },
  nometal: {
    nombre: 'No metal',
    desc: 'Ganan o comparten electrones. De carbono, hidrógeno, oxígeno y nitrógeno está hecha casi toda la materia viva.',
    color: '#278536',
  },
  halogeno: {
    nombre: 'Halógeno',
    desc: 'Les falta un solo electrón para completar la capa: son muy reactivos y forman sales con los metales.',
    color: '#0E827E',
  },
  noble: {
    nombre: 'Gas noble',
    desc: 'Tienen la capa de valencia completa y apenas reaccionan. Dan luz de colores en los tubos de descarga.',
    color: '#865FCA',
  },
  lantanido: {
    nombre: 'Lantánido',
    desc: 'Van llenando el subnivel 4f y se parecen mucho entre sí. Son las «tierras raras» de los imanes y las pantallas.',
    color: '#B048BA',
  },
  actinido: {
    nombre: 'Actínido',
    desc: 'Van llenando el subnivel 5f. Todos son radiactivos; desde el neptunio en adelante se fabrican.',
    color: '#CE397E',
  },
};

/**
 * A property carries no values, only how to name, label and explain them; the numbers come from
 * the elements one by one.
 */
export interface PropiedadPeriodica {
  /**
   * Each key except 'valencia' is also a field of the element, read as `el[k]`. 'valencia' is
   * worked out from the electron configuration, so a new key needs either a field of that name or
   * a branch of its own in `propiedad`.
   */
  k: 'masa' | 'electronegatividad' | 'fusion' | 'ebullicion' | 'densidad' | 'valencia' | 'anio';
  rot: string;
  /**
   * Empty for what has no unit: electronegativity, a count of electrons, a year.
   */
  uni: string;
  desc: string;
}

/** What can be drawn along the table. */
export const PROPIEDADES: readonly PropiedadPeriodica[] = [
  {
    k: 'masa',
    rot: 'Masa atómica',
    uni: 'u',
    desc: 'Crece casi siempre con Z, pero no siempre: Ar pesa más que K, Co más que Ni y Te más que I. Fue una de las pistas de que el orden bueno es el número atómico y no la masa, en contra de lo que creía quien dibujó la primera tabla.',
  },
  {
    k: 'electronegatividad',
    rot: 'Electronegatividad (Pauling)',
    uni: '',
    desc: 'Cuánto tira un átomo de los electrones de un enlace. Sube hacia la derecha y hacia arriba: el flúor (3,98) es el que más tira de todos y el francio (0,70) el que menos.',
  },
  {
    k: 'fusion',
    rot: 'Punto de fusión',
    uni: 'K',
    desc: 'Los picos caen en el centro del bloque d —wolframio, 3695 K— porque ahí los enlaces metálicos son los más fuertes; los valles, en los gases nobles.',
  },
  {
    k: 'ebullicion',
    rot: 'Punto de ebullición',
    uni: 'K',
    desc: 'Mismo dibujo que la fusión, y siempre por encima de ella (menos en el arsénico, que pasa de sólido a gas sin fundirse).',
  },
  {
    k: 'densidad',
    rot: 'Densidad',
    uni: 'g/cm³',
    desc: 'Los máximos son el osmio y el iridio (≈ 22,6). Los gases están del orden de 10⁻³ porque se miden a 0 °C y 1 atm.',
  },
  {
    k: 'valencia',
    rot: 'Electrones de valencia',
    uni: '',
    desc: 'La periodicidad más limpia de todas: en cada periodo vuelve a empezar en 1 y acaba en la capa completa. Los metales del bloque d se quedan en 1 o 2; solo el paladio se sale, porque su 5s está vacío y cuentan los 18 de la capa anterior. Es LA razón de que la tabla tenga filas.',
  },
  {
    k: 'anio',
    rot: 'Año del descubrimiento',
    uni: '',
    desc: 'Los que se conocen desde la Antigüedad salen con año negativo (antes de Cristo). El salto de 1789 a 1900 es la química moderna.',
  },
];

/** The places of group 3 whose elements stand below the table. */
export const HUECOS: readonly { fila: number; col: number; txt: string }[] = [
  { fila: 5, col: 2, txt: '57–71' },
  { fila: 6, col: 2, txt: '89–103' },
];

/** Ten rows of eighteen places: the seven periods, an empty row, and the two that would not fit on a sheet. */
export function rejillaDe(elementos: readonly ElementoQuimico[]): (ElementoQuimico | null)[][] {
  // The callback builds a new array for each row; one shared array would make an element appear in
  // all ten. Row 7 is the empty one between the periods and the two rows below.
  const filas = Array.from({ length: 10 }, () => new Array<ElementoQuimico | null>(18).fill(null));
  // The order of the list does not matter, as each place follows from the element itself. Two
  // elements with the same place would leave only the later one.
  for (const el of elementos) {
    // The column comes from z because these elements may have no group: 57 goes to column 2 and 71
    // to column 16, and below, 89 and 103 do the same. The other families need a group: period 1,
    // group 18 lands in row 0, column 17.
    if (el.familia === 'lantanido') filas[8]![el.z - 57 + 2] = el;
    else if (el.familia === 'actinido') filas[9]![el.z - 89 + 2] = el;
    else filas[el.periodo - 1]![el.grupo! - 1] = el;
  }
  return filas;
}
