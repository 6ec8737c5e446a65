/*
 * Builds the set and logic families by joining two kinds of rows: the symbols shared with the
 * calculating list, converted to the row format of the families, and rows written here by hand.
 * The shared ones come first in each family. Their order is the order of the items that the names
 * module derives from them. That module also indexes the rows by their LaTeX, so the first column
 * works as a key: if two rows repeat it, the later one supplies the name and the meaning.
 */
import { SIMBOLOS_CONJUNTOS, SIMBOLOS_LOGICA } from '../conjuntos-logica';
import type { FilaSimbolo, FuenteSimbolos, SimboloEs } from '../tipos';

/**
 * Drops the space that ends the shared LaTeX, because the index tries the text as given and then
 * trimmed: a key stored with its space would not be found by a lookup without it. The example
 * joins the description, so '\\in ' becomes '\\in', «Pertenece» and «El elemento está en el
 * conjunto. Ejemplo: 2 ∈ {1, 2, 3}».
 */
const fila = ({ tex, rot, desc, ej }: SimboloEs): FilaSimbolo => [tex.trimEnd(), rot, `${desc} Ejemplo: ${ej}`];

/**
 * «Solo se escribe» is the text that tells the user a symbol is notation and not something the
 * sheet calculates, so it has to follow what the sheet can do. Only rows that are a bare command,
 * such as \ni, pass their name on to the spoken names; \mathbb{N} has braces and stays out.
 */
export const CONJUNTOS: FuenteSimbolos = {
  id: 'conjuntos',
  t: 'Conjuntos',
  ic: '\\cup',
  kw: 'conjunto elemento subconjunto venn',
  filas: [
    ...SIMBOLOS_CONJUNTOS.map(fila),
    ['\\supseteq', 'Contiene o es igual', 'El primero tiene todos los elementos del segundo, y pueden ser iguales.'],
    ['\\nsubseteq', 'No está contenido', 'Algún elemento del primero no está en el segundo.'],
    ['\\ni', 'Tiene como elemento', 'Como ∈ leído al revés: {1, 2} ∋ 2.'],
    ['\\mathbb{N}', 'Números naturales', '1, 2, 3, … Solo se escribe: la hoja calcula con conjuntos finitos.'],
    ['\\mathbb{Z}', 'Números enteros', '…, −2, −1, 0, 1, 2, … Solo se escribe: la hoja calcula con conjuntos finitos.'],
    ['\\mathbb{Q}', 'Números racionales', 'Los que son una fracción de enteros. Solo se escribe.'],
    ['\\mathbb{R}', 'Números reales', 'Todos los de la recta numérica. Solo se escribe.'],
    ['\\mathbb{C}', 'Números complejos', 'Los de la forma a + b·i. Solo se escribe.'],
    ['\\mathbb{I}', 'Números irracionales', 'Los reales que no son una fracción, como √2. Solo se escribe.'],
    ['\\mathbb{R}^{+}', 'Reales positivos', 'Los reales mayores que cero. Solo se escribe.'],
    ['\\mathbb{R}^{2}', 'El plano', 'Los pares de números reales. Solo se escribe.'],
    ['\\mathbb{R}^{3}', 'El espacio', 'Las ternas de números reales. Solo se escribe.'],
    [
      'A^{c}',
      'Complemento',
      'Lo que no está en A. Solo se escribe; para calcularlo resta del conjunto universal: U ∖ A.',
    ],
    ['\\mid', 'Tal que', 'La condición de un conjunto: {x | x > 0}. Solo se escribe.'],
    ['\\subsetneq', 'Contenido y distinto', 'Otra forma de escribir el subconjunto propio. Solo se escribe.'],
    ['\\bigcup', 'Unión de muchos', 'Reúne una familia de conjuntos. Solo se escribe.'],
    ['\\bigcap', 'Intersección de muchos', 'Lo que comparte una familia de conjuntos. Solo se escribe.'],
    ['A\\times B', 'Producto cartesiano', 'Todos los pares con uno de A y otro de B. Solo se escribe.'],
    ['\\mathcal{U}', 'Conjunto universal', 'Todo lo que se está estudiando. Solo se escribe.'],
    ['n(A)', 'Cardinal de A', 'Cuántos elementos tiene. Para calcularlo escribe cardinal(A).'],
    ['\\mathbb{N}_{0}', 'Naturales con el cero', '0, 1, 2, 3, … Solo se escribe.'],
    ['\\mathbb{Z}^{+}', 'Enteros positivos', '1, 2, 3, … Solo se escribe.'],
    ['\\mathbb{Z}^{-}', 'Enteros negativos', '−1, −2, −3, … Solo se escribe.'],
    ['\\mathbb{R}^{-}', 'Reales negativos', 'Los reales menores que cero. Solo se escribe.'],
    ['\\mathbb{R}^{*}', 'Reales sin el cero', 'Todos los reales, menos el cero. Solo se escribe.'],
    ['\\mathbb{R}^{n}', 'Espacio de dimensión n', 'Las listas de n números reales. Solo se escribe.'],
  ],
};

/**
 * A row may also be just a string, as \leftrightarrow is: it appears among the items but adds no
 * name or meaning to the index from this family. The exclamation mark makes \exists! a key of its
 * own, apart from \exists.
 */
export const LOGICA: FuenteSimbolos = {
  id: 'logica',
  t: 'Lógica y demostraciones',
  ic: '\\forall',
  kw: 'logica proposicion demostracion cuantificador verdad',
  filas: [
    ...SIMBOLOS_LOGICA.map(fila),
    ['\\forall', 'Para todo', 'Vale para cualquiera: ∀x, x² ≥ 0. Solo se escribe.'],
    ['\\exists', 'Existe', 'Hay al menos uno. Solo se escribe.'],
    ['\\nexists', 'No existe', 'No hay ninguno. Solo se escribe.'],
    ['\\exists!', 'Existe un único', 'Hay uno y solo uno. Solo se escribe.'],
    ['\\top', 'Verdadero', 'La proposición que siempre se cumple.'],
    ['\\bot', 'Falso', 'La proposición que nunca se cumple, o una contradicción.'],
    ['\\therefore', 'Por lo tanto', 'Lo que sigue es la conclusión. Solo se escribe.'],
    ['\\because', 'Porque', 'Lo que sigue es la razón. Solo se escribe.'],
    ['\\blacksquare', 'Fin de la demostración', 'Marca que ya quedó demostrado. Solo se escribe.'],
    ['\\vdash', 'Se deduce', 'Lo de la derecha se demuestra con lo de la izquierda. Solo se escribe.'],
    ['\\models', 'Es consecuencia', 'Se cumple siempre que se cumple lo de la izquierda. Solo se escribe.'],
    ['\\nRightarrow', 'No implica', 'La primera puede cumplirse sin la segunda. Solo se escribe.'],
    '\\leftrightarrow',
    ['\\text{V}', 'V de verdadero', 'La de las tablas de verdad. Solo se escribe.'],
    ['\\text{F}', 'F de falso', 'La de las tablas de verdad. Solo se escribe.'],
  ],
};
