/*
 * Finds numbers written against the conventions for units, degrees, percentages, products and
 * powers, and yields a message with one replacement for each. The generators share a path: a
 * pattern matches right after a digit, `numeroAntes` walks back to where that number starts, and
 * -1 drops the match because the digits belong to a name such as x25m. The triple given to `aviso`
 * is start, end and new text, so equal ends mean an insertion.
 */
import { aviso } from './aviso';
import { HUECO, LET, NBSP, numeroAntes } from './letras';
import type { Aviso } from './tipos';
import { alguna, PEGABLES } from './unidades';

/**
 * The lookahead drops a symbol that goes on: the m of «5m/s» or «3m2» is no match.
 */
const PEGADO = new RegExp(`(?<=\\d)(?:${alguna(PEGABLES)})(?![${LET}\\d_²³/])`, 'g');
const DE_ALGEBRA = new RegExp(`^(?:${HUECO}*[+*^(·]|[⁰¹²³⁴-⁹₀-₉])`);

/** Where the sentence before a place begins, for signs of a calculation. */
const formulaAntes = (t: string, a: number): boolean => /=[^.;:\n]*$/.test(t.slice(Math.max(0, a - 200), a));

/** Letters after a figure that are no unit: orbitals, decades, factors. */
function noEsUnidad(t: string, a: number, num: string, unidad: string, b: number): boolean {
  // Decades need this line: 1990s has four digits, so the digit count below would let it through
  // as seconds.
  if (unidad === 's' && /^(?:[1-7]|[12]\d{3})$/.test(num)) return true;
  if (DE_ALGEBRA.test(t.slice(b, b + 10))) return true;
  // «2mg» is twice a weight
  if ((unidad.length > 1 && unidad !== 'mg') || unidad === 'Ω') return false;
  // One letter, or mg, needs at least two digits: «5m» is skipped, while «2,5m» has the digits 25
  // and is reported unless a bracket or a calculation comes before it.
  return num.replace(/\D/g, '').length < 2 || t[a - 1] === '(' || formulaAntes(t, a);
}

const GRADOS = new RegExp(`(?<=\\d)(${HUECO}?)([°º])(${HUECO}?)([CF])(?![A-Za-z])`, 'g');

export function* numeroUnidad(t: string): Generator<Aviso> {
  for (const { 0: unidad, index: fin } of t.matchAll(PEGADO)) {
    const a = numeroAntes(t, fin, false);
    // When `a` is -1 this slice means nothing; the next line leaves before `num` is used.
    const [num, b] = [t.slice(a, fin), fin + unidad.length];
    if (a < 0 || noEsUnidad(t, a, num, unidad, b)) continue;
    const mensaje = `Entre el número y la unidad va un espacio (norma del SI y de la RAE): «${num} ${unidad}».`;
    yield aviso(t, a, b, mensaje, [fin, fin, NBSP]);
  }
  for (const m of t.matchAll(GRADOS)) {
    const [escrito, antes, signo, despues, letra] = m;
    const a = numeroAntes(t, m.index, false);
    // «20 °C» is already right and stops here; «20°C», «20° C» and «20 ° C» go on.
    if (a < 0 || (antes && signo === '°' && !despues)) continue;
    const [num, b] = [t.slice(a, m.index), m.index + escrito.length];
    // «2º C» is a class at school
    if (signo === 'º' && num.length === 1) continue;
    const mensaje = `Se escribe «${num} °${letra}»: espacio entre el número y el grado, y el «°» pegado a la ${letra}.`;
    yield aviso(t, a, b, mensaje, [m.index, b, `${NBSP}°${letra}`]);
  }
}

export function* porcentaje(t: string): Generator<Aviso> {
  for (const { index: i } of t.matchAll(/(?<=\d)%(?![A-Za-z\d_])/g)) {
    const a = numeroAntes(t, i, false);
    if (a < 0) continue;
    yield aviso(t, a, i + 1, `Entre el número y «%» va un espacio (RAE y SI): «${t.slice(a, i)} %».`, [i, i, NBSP]);
  }
}

/** In one line: in a table of values, the row of x comes after the last number of another. */
const POR = new RegExp(`(?<=\\d)(${HUECO}+)[xX](?=${HUECO}+\\d)`, 'g');

export function* por(t: string): Generator<Aviso> {
  for (const m of t.matchAll(POR)) {
    // Steps over the blanks, so that only the letter is replaced.
    const i = m.index + m[1]!.length;
    if (numeroAntes(t, m.index, false) < 0) continue;
    yield aviso(t, i, i + 1, 'El signo de multiplicar es «×» (la «x» es una letra).', [i, i + 1, '×']);
  }
}

const VOLADAS = '⁰¹²³⁴⁵⁶⁷⁸⁹';
/**
 * A minus sign gives NaN as index, finds nothing and falls back to «⁻»: -3 becomes ⁻³.
 */
const volado = (exponente: string): string => exponente.replace(/./g, (c) => VOLADAS[Number(c)] ?? '⁻');

export function* potencia(t: string): Generator<Aviso> {
  // The lookahead keeps 10^3.5 whole instead of raising only its 3.
  for (const m of t.matchAll(/(?<=\d)\^(-?\d{1,3})(?![A-Za-z\d_.,])/g)) {
    const a = numeroAntes(t, m.index, false);
    if (a < 0) continue;
    const [bien, b] = [volado(m[1]!), m.index + m[0].length];
    const mensaje = `Con el exponente volado se lee como en el libro: «${t.slice(a, m.index)}${bien}».`;
    yield aviso(t, m.index, b, mensaje, [m.index, b, bien]);
  }
}
