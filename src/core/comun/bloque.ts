import { bajado } from './texto';

const NUMERO = /^([+\-−]?)(?=[.,]?\d)([\d.,]*)((?:[eE][+\-−]?\d+)?)$/;

/** A sign that stands twice parts thousands: 1.234.567. */
const REPETIDO = /([.,])\d{3}\1/;

/**
 * The decimal sign of some numbers. Where a number has both signs, the last one, and never one that a number has twice;
 * 1,250 alone has a decimal comma.
 */
function signoDecimal(celdas: readonly string[]): string {
  const miles = celdas.map((c) => REPETIDO.exec(c)?.[1]).find(Boolean);
  if (miles) return miles === '.' ? ',' : '.';
  const mixta = celdas.find((c) => c.includes('.') && c.includes(','));
  if (mixta) return mixta.lastIndexOf(',') > mixta.lastIndexOf('.') ? ',' : '.';
  return celdas.some((c) => c.includes(',')) ? ',' : '.';
}

/** Digits in groups of three, each after the sign that parts them. */
const bienAgrupada = (entera: string, miles: string): boolean => {
  const [primero = '', ...grupos] = entera.split(miles);
  return grupos.length === 0 || (/^[1-9]\d{0,2}$/.test(primero) && grupos.every((g) => g.length === 3));
};

/** The numbers as the sheet writes them, with a decimal point; null when one of them is no number. */
export function conPunto(celdas: readonly string[], decimal = signoDecimal(celdas)): string[] | null {
  const miles = decimal === ',' ? '.' : ',';
  const limpias = celdas.map((c) => {
    const [, signo, cifras = '', exponente = ''] = NUMERO.exec(c) ?? [];
    const [entera = '', decimales, ...mas] = cifras.split(decimal);
    if (signo === undefined || mas.length > 0 || !bienAgrupada(entera, miles) || decimales?.includes(miles)) return '';
    const valor = `${entera.replaceAll(miles, '')}${decimales === undefined ? '' : `.${decimales}`}`;
    return `${signo.replace('+', '')}${valor}${exponente}`.replaceAll('−', '-');
  });
  return limpias.every((c) => c !== '' && Number.isFinite(Number(c))) ? limpias : null;
}

/** Blanks that part thousands: 12 500,5. */
const CON_BLANCOS = /^[+\-−]?[1-9]\d{0,2}(?:[ \u00a0\u2009\u202f]\d{3})+(?!\d)/;
const FRACCION = /^([^/]+)\/([^/]+)$/;
/** Results are shown so: 1,5×10⁻³. */
const POTENCIA = /(?<=\d)\s*[·×*]\s*10(?:\^([+\-−]?\d+)|([⁰¹²³⁴-⁹⁻]+))$/;

/** «3/4·10^-2»: the power multiplies a fraction of whole numbers, as formula fields draw it; 2,5/4,5·10³ has it below. */
const FRACCION_POR_DIEZ = /^([+\-−]?\d+)(\s*\/\s*\d+)(\s*[·×*]\s*10(?:\^[+\-−]?\d+|[⁰¹²³⁴-⁹⁻]+))$/;

/** The value of a number written in figures: 2,5, −3, 1.234,5, 12 500, 3·10^8, 1/3. NaN for anything else. */
export function numeroEscrito(texto: string): number {
  const escrito = texto
    .trim()
    .replace(CON_BLANCOS, (cifras) => cifras.replace(/\s/g, ''))
    .replace(FRACCION_POR_DIEZ, '$1$3$2')
    .replace(POTENCIA, (_, llano: string | undefined, alto: string | undefined) => `e${llano ?? bajado(alto!)}`);
  const [, arriba, abajo] = FRACCION.exec(escrito) ?? [];
  if (arriba && abajo) return numeroEscrito(abajo) === 0 ? Number.NaN : numeroEscrito(arriba) / numeroEscrito(abajo);
  return Number(conPunto([escrito])?.[0] ?? Number.NaN);
}

/**
 * The numbers of some cells copied from a spreadsheet, row by row. Headings above them are left out. Null when the text
 * is anything else: a single number too.
 */
export function bloqueDeNumeros(texto: string): string[][] | null {
  const filas = texto
    .replace(/\r\n?/g, '\n')
    .replace(/\n+$/, '')
    .split('\n')
    .map((f) => f.split('\t').map((c) => c.replace(/[\s\u00a0\u202f]/g, '')));
  if (filas.length > 2 && !filas[0]!.some((c) => NUMERO.test(c))) filas.shift();
  const columnas = filas[0]!.length;
  if (filas.length * columnas < 2 || filas.some((f) => f.length !== columnas)) return null;
  const numeros = conPunto(filas.flat());
  return numeros && filas.map((_, i) => numeros.slice(i * columnas, (i + 1) * columnas));
}
