/**
 * Turns a compact table into a lookup from Spanish search word to LaTeX commands, and tests
 * whether a formula holds a command. Each row lists its words separated by spaces, with and
 * without accent, so "raiz" and "raíz" both give "sqrt". A word repeated in a later row would
 * replace the earlier one.
 */
const POR_VALOR: readonly (readonly [valor: string, claves: string])[] = [
  ['sqrt', 'raiz raíz'],
  ['frac', 'fraccion fracción'],
  ['sum', 'suma sumatoria'],
  ['int', 'integral area área iterada'],
  ['lim', 'limite límite'],
  ['frac partial', 'derivada'],
  ['matrix', 'matriz'],
  ['vec', 'vector'],
  ['arrow', 'flecha'],
  ['angle', 'angulo ángulo'],
  ['infty', 'infinito'],
  ['in', 'pertenece'],
  ['cup', 'union unión'],
  ['cap', 'interseccion intersección'],
  ['emptyset', 'vacio vacío'],
  ['ge gg', 'mayor'],
  ['le ll', 'menor'],
  ['ne', 'distinto'],
  ['approx', 'aproximado'],
  ['circ', 'grado'],
  ['times', 'por'],
  ['div', 'entre'],
  ['pm', 'mas más'],
  ['mathbb{R}', 'reales'],
  ['mathbb{Z}', 'enteros'],
  ['mathbb{N}', 'naturales'],
  ['mathbb{C}', 'complejos'],
  ['mathcal{L}', 'laplace'],
  ['mathcal{F}', 'fourier'],
  ['set', 'conjunto'],
  ['forall exists', 'logica lógica'],
  ['partial', 'parcial jacobiano jacobiana hessiano hessiana'],
  ['nabla', 'nabla gradiente divergencia rotacional laplaciano rotor'],
  ['iint', 'doble'],
  ['iiint', 'triple volumen'],
  ['theta', 'polares polar cilindricas cilíndricas esfericas esféricas'],
  ['oiint', 'flujo'],
  ['oint', 'contorno circulacion circulación'],
];

/** Spanish search words and the LaTeX commands, without backslash, that they stand for. */
export const SEARCH_ALIASES: Readonly<Record<string, string>> = Object.fromEntries(
  POR_VALOR.flatMap(([valor, claves]) => claves.split(' ').map((clave) => [clave, valor])),
);

/** Whether a formula holds a command of the table. One of two letters counts only whole: "in" is not in \int. */
export function llevaOrden(latex: string, orden: string): boolean {
  const texto = latex.toLowerCase();
  const buscada = orden.toLowerCase();
  // Longer commands match as substrings, so "int" is also found in \iint, and "mathbb{R}" can
  // match despite its braces.
  if (buscada.length > 2) return texto.includes(buscada);
  // The split keeps each backslash with its command: "x\in A" gives "x" and "\in A", whose letters
  // are read whole as "in".
  return texto.split(/(?=\\)/).some((trozo) => /^\\([a-z]+)/.exec(trozo)?.[1] === buscada);
}
