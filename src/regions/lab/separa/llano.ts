import { cientificaVolada } from '../../../core/evaluador/frase';

// As the laboratories write them: thin spaces between thousands, decimal comma, powers of ten.
const NUMERO = String.raw`[+\-−]?\d[\d\u2009]*(?:,\d+)?(?:×10(?:\^−?\d+|[⁻⁰¹²³⁴-⁹]+))?`;
const SEGUIDOS = new RegExp(String.raw`(?<![\d\u2009,.\p{L}])${NUMERO}(?:, (?:\p{L}[₀-₉]? = )?${NUMERO})+`, 'gu');

/**
 * Numbers in a row, also as «x = 1,5, x = 2», are separated by semicolons as soon as one of them has a decimal comma,
 * and powers of ten are raised. Prose stays as it is.
 */
export const separaTxt = (texto: string): string =>
  cientificaVolada(texto.replace(SEGUIDOS, (fila) => (/\d,\d/.test(fila) ? fila.replaceAll(', ', '; ') : fila)));
