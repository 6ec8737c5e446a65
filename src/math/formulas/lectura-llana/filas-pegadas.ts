import { bloqueDeNumeros, conPunto } from '../../../core/comun/bloque';
import { punto } from '../../../core/comun/texto';
import { juntaMilesSeguros } from './miles';

/** Brackets and bars around a line. A PDF builds tall ones of pieces. */
const ABRE = /^[\s([|│⎛-⎭\uf8e6-\uf8fe]+/;
const CIERRA = /(?:[)\]|│⎛-⎭\uf8e6-\uf8fe][\s,;]*)+$/;
const CELDA = /^-?\d+(?:[.,]\d+)?(?:\/\d+)?$/;
/** The sign of «-1», and of «- 1» where blanks part the numbers. */
const MENOS = /(?<=^|\s)[-−–]\s*(?=\d)/g;
const DOS = /\d[,;]?\s+[-−–]?\d/;

/** «12 500», «1 250 000»: the blanks of each line part thousands. */
const DE_MILES = /^-?(?:\d+|[1-9]\d{0,2}(?:\s\d{3})+)(?:[.,]\d+)?$/;
/** «165 170 172 168» on each line: no column has only such thousands. */
const DE_TRES = /^[1-9]\d\d(?:\s[1-9]\d\d)+$/;
const DE_CUATRO = /(?:\s\d{3}){3}$/;
/** A, B and M are matrices: there also «120 150» are two numbers. Behind P or C they may be prices or costs. */
const A_MATRIZ = /(?<![\p{L}\d}])[ABM]\\coloneq\s*$/u;

function sonMiles(lineas: readonly string[], antes: string): boolean {
  const largas = lineas.filter((l) => /\s/.test(l));
  const deTres =
    largas.every((l) => DE_TRES.test(l)) && (largas.some((l) => DE_CUATRO.test(l)) || A_MATRIZ.test(antes));
  return lineas.every((l) => DE_MILES.test(l)) && !deTres;
}

/**
 * Numbers on several lines, as a spreadsheet, a text or a PDF gives them: the rows of a matrix, or one column where the lines
 * are of different lengths. `antes`: what stands before them in the formula. Null when the text is anything else.
 */
export function filasPegadas(texto: string, antes = ''): string[][] | null {
  const lineas = texto
    .split(/[\r\n]+/)
    .map((l) => l.replace(ABRE, '').trim().replace(CIERRA, '').trim())
    .filter(Boolean);
  if (lineas.length > 2 && !/\d/.test(lineas[0]!)) lineas.shift();
  const deCeldas = texto.includes('\t') ? bloqueDeNumeros(texto) : null;
  // «12 - 5» and «- 2 - 1» are one calculation
  if (deCeldas || lineas.length < 2 || !lineas.some((l) => DOS.test(l))) return deCeldas ?? bloqueDeNumeros(texto);
  const limpias = lineas.map((l) => l.replace(MENOS, '-'));
  if (sonMiles(limpias, antes)) return bloqueDeNumeros(limpias.join('\n'));
  const filas = juntaMilesSeguros(limpias.join('\n'))
    .split('\n')
    .map((l) => l.split(/[,;]?\s+/));
  const [celdas, columnas] = [filas.flat(), filas[0]!.length];
  const iguales = filas.every((f) => f.length === columnas);
  if (!celdas.every((c) => CELDA.test(c)) || (!iguales && /\t|\s[-−–]\s/.test(texto))) return null;
  const numeros = conPunto(celdas) ?? celdas.map(punto);
  return iguales ? filas.map((_, i) => numeros.slice(i * columnas, (i + 1) * columnas)) : numeros.map((n) => [n]);
}
