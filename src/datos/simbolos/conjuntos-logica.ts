/*
 * Holds the set and logic symbols as compact rows and turns them into objects with named fields.
 * Two tables feed one converter, which gives a list for each subject and then a joint list with
 * sets first. The symbol families reuse the separate lists, so a change in a row reaches both
 * places.
 */
import type { SimboloEs } from './tipos';

/**
 * Columns go by position and all are strings, so the compiler won't notice two that are swapped.
 * The keys are one string of words separated by single spaces, in lower case and without accents.
 */
type Fila = readonly [signo: string, tex: string, rot: string, claves: string, desc: string, ej: string];

/**
 * The LaTeX ends in a space so that a letter typed next doesn't merge with the command: \in
 * followed by A would otherwise become \inA.
 */
const CONJUNTOS: readonly Fila[] = [
  ['∈', '\\in ', 'Pertenece', 'pertenece elemento esta', 'El elemento está en el conjunto.', '2 ∈ {1, 2, 3}'],
  ['∉', '\\notin ', 'No pertenece', 'no pertenece nopertenece', 'El elemento no está en el conjunto.', '5 ∉ {1, 2, 3}'],
  [
    '⊆',
    '\\subseteq ',
    'Contenido o igual',
    'subconjunto contenido incluido igual',
    'Todo elemento del primero está en el segundo, y pueden ser iguales.',
    '{1, 2} ⊆ {1, 2}',
  ],
  [
    '⊂',
    '\\subset ',
    'Subconjunto propio',
    'subconjunto propio contenido incluido',
    'Todo elemento del primero está en el segundo, que tiene alguno más.',
    '{1, 2} ⊂ {1, 2, 3}',
  ],
  [
    '⊃',
    '\\supset ',
    'Contiene',
    'contiene superconjunto incluye',
    'El primero tiene todos los elementos del segundo, y alguno más.',
    '{1, 2, 3} ⊃ {1, 2}',
  ],
  ['∪', '\\cup ', 'Unión', 'union une junta', 'Los elementos que están en uno o en el otro.', '{1, 2} ∪ {2, 3}'],
  [
    '∩',
    '\\cap ',
    'Intersección',
    'interseccion comunes',
    'Los elementos que están en los dos a la vez.',
    '{1, 2} ∩ {2, 3}',
  ],
  [
    '∖',
    '\\setminus ',
    'Diferencia A∖B',
    'diferencia menos resta',
    'Los elementos del primero que no están en el segundo.',
    '{1, 2, 3} ∖ {2}',
  ],
  [
    '△',
    '\\triangle ',
    'Diferencia simétrica',
    'diferencia simetrica triangulo',
    'Los elementos que están en uno solo de los dos.',
    '{1, 2} △ {2, 3}',
  ],
  ['∅', '\\emptyset ', 'Conjunto vacío', 'vacio conjunto', 'El conjunto que no tiene ningún elemento.', 'A ∩ B = ∅'],
];

/**
 * ⇔ and ⊻ are opposites: with p true and q false, the first is false and the second true.
 */
const LOGICA: readonly Fila[] = [
  [
    '∧',
    '\\land ',
    'Conjunción «y»',
    'conjuncion y and ademas',
    'Verdadera solo cuando las dos proposiciones lo son.',
    'p ∧ q',
  ],
  [
    '∨',
    '\\lor ',
    'Disyunción «o»',
    'disyuncion o or',
    'Verdadera cuando lo es al menos una de las dos proposiciones.',
    'p ∨ q',
  ],
  ['¬', '\\neg ', 'Negación «no»', 'negacion no not', 'Cambia verdadero por falso, y falso por verdadero.', '¬p'],
  [
    '⇒',
    '\\Rightarrow ',
    'Implica',
    'implica entonces condicional',
    'Si la primera, entonces la segunda. Falsa solo si la primera se cumple y la segunda no.',
    'p ⇒ q',
  ],
  [
    '⇔',
    '\\Leftrightarrow ',
    'Si y solo si',
    'si siysolosi equivale bicondicional equivalencia',
    'Verdadera cuando las dos proposiciones valen lo mismo.',
    'p ⇔ q',
  ],
  [
    '⊻',
    '\\veebar ',
    'O bien (disyunción exclusiva)',
    'exclusiva xor bien disyuncion',
    'Verdadera cuando lo es una sola de las dos proposiciones.',
    'p ⊻ q',
  ],
];

/**
 * Splits the keys at each space, so 'union une junta' gives three; a double space would add an
 * empty key.
 */
const simbolo = ([n, tex, rot, claves, desc, ej]: Fila): SimboloEs => ({
  n,
  tex,
  rot,
  claves: claves.split(' '),
  desc,
  ej,
});

export const SIMBOLOS_CONJUNTOS = CONJUNTOS.map(simbolo);
export const SIMBOLOS_LOGICA = LOGICA.map(simbolo);

/** Set and logic symbols that the sheet calculates with, found by their Spanish names. */
export const SIMBOLOS_ES: readonly SimboloEs[] = [...SIMBOLOS_CONJUNTOS, ...SIMBOLOS_LOGICA];
