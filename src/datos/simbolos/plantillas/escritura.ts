/*
 * Holds the templates that are mostly for writing: marks over and under an expression, and
 * chemical notation. The words «Solo se escribe» in a description are more than help for the user:
 * the tests search for them, ignoring case, and expect the sheet to reject just those rows. Adding
 * or removing the phrase thus changes what is required of the parser.
 */
import type { FuentePlantillas } from '../tipos';
import { TITULOS } from './titulos';

/**
 * Marks without the phrase, such as the box, the hat or the strike, must still parse with x
 * inside. In the rows with \left. the dot is an invisible delimiter, needed because \right| has to
 * have a partner. The note above or below a sign comes first in the LaTeX, so its slot is visited
 * before the sign itself.
 */
export const ADORNOS: FuentePlantillas = {
  id: 'adornos',
  t: TITULOS.adornos,
  ic: '\\underbrace{x}_{a}',
  kw: 'marca acento raya llave anotar tachar recuadro texto color segmento arco',
  filas: [
    ['Recuadro', '\\boxed{#0}', 'Encierra el resultado que quieres destacar.'],
    ['Raya encima', '\\overline{#@}', 'El conjugado de un complejo, una media o un segmento.'],
    ['Barra de la media', '\\bar{#@}', 'El promedio de unos datos.'],
    ['Gorro', '\\hat{#@}', 'Un vector de módulo 1, o un valor estimado.'],
    ['Tilde', '\\tilde{#@}', 'Un valor aproximado o cambiado.'],
    ['Punto encima', '\\dot{#@}', 'La derivada respecto del tiempo.'],
    ['Dos puntos encima', '\\ddot{#@}', 'La segunda derivada respecto del tiempo.'],
    ['Flecha larga encima', '\\overrightarrow{#@}', 'El vector que va de un punto a otro.'],
    ['Llave debajo con nota', '\\underbrace{#0}_{#?}', 'Explica una parte de la fórmula. Solo se escribe.'],
    ['Llave encima con nota', '\\overbrace{#0}^{#?}', 'Explica una parte de la fórmula. Solo se escribe.'],
    ['Tachado', '\\cancel{#0}', 'Lo que se simplifica.'],
    ['Algo encima de un signo', '\\overset{#?}{#@}', 'Una nota sobre un signo. Solo se escribe.'],
    ['Algo debajo de un signo', '\\underset{#?}{#@}', 'Una nota bajo un signo. Solo se escribe.'],
    ['Evaluado entre dos valores', '\\left.#0\\right|_{#?}^{#?}', 'El último paso de una integral. Solo se escribe.'],
    ['Raya debajo', '\\underline{#@}', 'Subraya una parte de la fórmula.'],
    ['Arco encima', '\\overset{\\frown}{#@}', 'El arco entre dos puntos de una circunferencia. Solo se escribe.'],
    ['En un punto', '\\left.#0\\right|_{#?}', 'El valor de la expresión en ese punto. Solo se escribe.'],
    ['Flecha con nota', '\\xrightarrow{#?}', 'Dice cómo se pasa de un lado al otro. Solo se escribe.'],
  ],
};

/**
 * Symbols sit inside \mathrm so that they print upright, unlike variables. The isotope opens with
 * an empty group that carries both numbers, which puts them before the symbol. Only the last two
 * rows have examples, and their units are part of the expected text: 36 g over 18 g/mol leaves 2
 * mol, and 2 mol over 4 L gives 0.5 mol/L.
 */
export const QUIMICA: FuentePlantillas = {
  id: 'quimica',
  t: TITULOS.quimica,
  ic: '{}^{A}_{Z}\\mathrm{X}',
  kw: 'quimica reaccion isotopo ion compuesto equilibrio concentracion nucleo',
  filas: [
    [
      'Reacción',
      '\\mathrm{#?}+\\mathrm{#?}\\rightarrow\\mathrm{#?}',
      'Reactivos a la izquierda y productos a la derecha, para los textos de la hoja.',
    ],
    [
      'Reacción en equilibrio',
      '\\mathrm{#?}+\\mathrm{#?}\\rightleftharpoons\\mathrm{#?}',
      'La reacción va en los dos sentidos. Solo se escribe.',
    ],
    [
      'Flecha con condiciones',
      '\\xrightarrow[#?]{#?}',
      'Temperatura, catalizador o luz sobre la flecha. Solo se escribe.',
    ],
    ['Isótopo', '{}^{#?}_{#?}\\mathrm{#?}', 'El número másico arriba, el atómico abajo y el símbolo. Solo se escribe.'],
    ['Ion', '\\mathrm{#?}^{#?}', 'El símbolo y su carga.'],
    ['Fórmula con subíndice', '\\mathrm{#?}_{#?}', 'El símbolo y cuántos átomos hay.'],
    ['Concentración', '\\left[\\mathrm{#?}\\right]', 'Los moles por litro de una sustancia.'],
    [
      'Reacción con dos productos',
      '\\mathrm{#?}+\\mathrm{#?}\\rightarrow\\mathrm{#?}+\\mathrm{#?}',
      'Reactivos a la izquierda y productos a la derecha, para los textos de la hoja.',
    ],
    ['Compuesto de dos elementos', '\\mathrm{#?}_{#?}\\mathrm{#?}_{#?}', 'Cada símbolo con cuántos átomos tiene.'],
    ['Ion de varios átomos', '\\mathrm{#?}_{#?}^{#?}', 'El símbolo, cuántos átomos hay y su carga.'],
    [
      'Moles de una masa',
      '\\frac{#?\\,\\mathrm{g}}{#?\\,\\mathrm{g/mol}}',
      'Los gramos y la masa molar.',
      '36 | 18',
      '2 mol',
    ],
    [
      'Molaridad',
      '\\frac{#?\\,\\mathrm{mol}}{#?\\,\\mathrm{L}}',
      'Los moles y los litros de disolución.',
      '2 | 4',
      '0.5 mol/L',
    ],
  ],
};
