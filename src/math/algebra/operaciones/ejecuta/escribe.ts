import { texEscapa } from '../../../../core/evaluador/muestra/escrito';
import { escribeNumero } from '../../../formulas/lectura-llana';

/**
 * A number with at most so many significant digits and a decimal point, which plots and fields read back. Whole digits
 * are dropped only where a power of ten takes their place: 1234.5 with one digit is 1235.
 */
export function num(x: number, cifras = 6): string {
  if (Number.isNaN(x)) return 'indefinido';
  if (!Number.isFinite(x)) return x > 0 ? '∞' : '-∞';
  const talla = Math.abs(x);
  const enteras = talla >= 1 && talla < 1e15 ? Math.floor(Math.log10(talla)) + 1 : 1;
  const corto = Number(x.toPrecision(Math.max(cifras, enteras))) + 0;
  const escrito = Math.abs(corto);
  return escrito !== 0 && (escrito < 1e-4 || escrito >= 1e15) ? corto.toExponential() : String(corto);
}

/** The digits of a coordinate, with two decimals beside its whole ones: the corner (700.5, 299.5) is not (701, 300). */
export const conDecimales = (x: number, cifras = 4): number =>
  Math.max(cifras, Math.floor(Math.log10(Math.abs(x))) + 3);

/** The same for formulas: 1.5e-7 is 1.5·10⁻⁷ there. */
export function tex(x: number, cifras = 6): string {
  const [mantisa, exponente] = num(x, cifras).split('e') as [string, string?];
  if (exponente) return `${mantisa}\\times 10^{${Number(exponente)}}`;
  return mantisa.replace('∞', '\\infty ').replace('indefinido', '\\text{indefinido}');
}

/** A negative number between parentheses, as a factor or a term needs it. */
export const factor = (x: number, cifras = 6): string => (x < 0 ? `(${tex(x, cifras)})` : tex(x, cifras));

/** Twelve digits, as short as they can be written: 0.1 + 0.2 is 0.3. The sheet reads them back. */
export const exacto = (x: number): string => escribeNumero(x, 12);

/** Words inside a formula. */
export const palabras = (texto: string): string => `\\text{${texEscapa(texto)}}`;

/** More than these rows take the page seconds to typeset. */
const FILAS_MAX = 60;

const cuerpo = (filas: readonly (readonly string[])[]): string => filas.map((f) => f.join(' & ')).join(' \\\\ ');

const recortada = (tabla: string, hay: number): string =>
  hay <= FILAS_MAX
    ? tabla
    : `\\begin{array}{c} ${tabla} \\\\ ${palabras(`Se muestran ${FILAS_MAX} filas de ${hay}.`)} \\end{array}`;

/** A table with its header. Of a long one the first rows are shown, and how many there are. */
export function tabla(cabecera: readonly string[], filas: readonly (readonly string[])[], columnas?: string): string {
  const alinea = columnas ?? cabecera.map(() => 'c').join('|');
  const vistas = cuerpo([cabecera, ...filas.slice(0, FILAS_MAX)]).replace(' \\\\ ', ' \\\\ \\hline ');
  return recortada(`\\begin{array}{${alinea}} ${vistas} \\end{array}`, filas.length);
}

/** Formulas one under the other. */
export const enFilas = (filas: readonly string[], hueco = ''): string =>
  filas.length === 1 ? filas[0]! : `\\begin{array}{l} ${filas.join(` \\\\${hueco} `)} \\end{array}`;

/** Aligned cells without rules. */
export const rejilla = (columnas: string, filas: readonly (readonly string[])[]): string =>
  recortada(`\\begin{array}{${columnas}} ${cuerpo(filas.slice(0, FILAS_MAX))} \\end{array}`, filas.length);

/** A long enumeration in several lines, as wide as the sheet. */
export const enCuadro = (celdas: readonly string[], columnas: number): string =>
  rejilla(
    'l'.repeat(Math.min(columnas, celdas.length)),
    Array.from({ length: Math.ceil(celdas.length / columnas) }, (_, i) =>
      celdas.slice(i * columnas, (i + 1) * columnas).map(palabras),
    ),
  );

/** A sum of signed terms: "a + -b" is "a - b". */
export const suma = (terminos: readonly string[]): string => terminos.join(' + ').replaceAll('+ -', '- ') || '0';
