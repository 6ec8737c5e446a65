import { punto } from '../../../core/comun/texto';
import { colNum } from '../libro/notacion';
import { type Extremo, MARCAS, type Modo, type Token } from './tipos';

const LETRA = 'A-Za-z_\\u00c0-\\u024f';
const NOMBRE = `[${LETRA}][${LETRA}\\d.]*`;

const BLANCO = /\s+/y;
const TEXTO = /"((?:[^"]|"")*)"/y;
const HOJA_SUELTA = new RegExp(`(${NOMBRE})!`, 'y');
const HOJA_CITADA = /'((?:[^']|'')*)'/y;
const CELDA = /(\$?)([A-Za-z]{1,3})(\$?)(\d{1,7})/y;
/** What turns the beginning of a name into no reference: B7X, LOG10(. */
const SIGUE_NOMBRE = new RegExp(`[${LETRA}\\d(.]`);
const DOS_PUNTOS = /\s*:\s*/y;
const COLUMNAS = new RegExp(`(\\$?)([A-Za-z]{1,3})\\s*:\\s*(\\$?)([A-Za-z]{1,3})(?![${LETRA}\\d(.])`, 'y');
const NUMERO = {
  es: /(?:\d+(?:,\d+)?|,\d+)(?:[eE][+-]?\d+)?/y,
  en: /(?:\d+(?:\.\d+)?|\.\d+)(?:[eE][+-]?\d+)?/y,
};
const PALABRA = new RegExp(NOMBRE, 'y');
const ERROR = /#(?:¡?DIV\/0!|VALUE!|¡VALOR!|¡?REF!|NAME\?|¿NOMBRE\?|¡?NUM!|N\/A|NULL!|¡NULO!)/y;
const OPERADOR = /<>|<=|>=|[+\-*/^&%=<>():]/y;

/** Reads a formula's signs from left to right. */
class Lector {
  i = 0;
  constructor(readonly texto: string) {}

  toma(patron: RegExp): RegExpExecArray | null {
    patron.lastIndex = this.i;
    const partes = patron.exec(this.texto);
    if (partes) this.i = patron.lastIndex;
    return partes;
  }
}

const extremo = (hoja: string | null, [, ca, c, ra, r]: RegExpExecArray): Extremo => ({
  hoja,
  cAbs: ca === '$',
  c: colNum(c!),
  rAbs: ra === '$',
  r: Number(r) - 1,
});

const columna = (hoja: string | null, marca: string | undefined, letras: string, r: number): Extremo => ({
  hoja,
  cAbs: marca === '$',
  c: colNum(letras),
  rAbs: true,
  r,
});

/** The sheet's name in front of a reference, or null. */
function prefijo(lector: Lector): string | null {
  if (lector.texto[lector.i] !== "'") return lector.toma(HOJA_SUELTA)?.[1] ?? null;
  const citada = lector.toma(HOJA_CITADA);
  if (!citada) throw new Error("Falta cerrar el nombre de la hoja con «'».");
  if (lector.texto[lector.i++] !== '!') throw new Error('Tras el nombre de una hoja entre comillas va «!».');
  return citada[1]!.replaceAll("''", "'");
}

function referencia(lector: Lector): Token | null {
  const hoja = prefijo(lector);
  const desde = lector.i;
  const primera = lector.toma(CELDA);
  if (primera && !SIGUE_NOMBRE.test(lector.texto[lector.i] ?? '')) {
    const a = extremo(hoja, primera);
    const tras = lector.i;
    const segunda = lector.toma(DOS_PUNTOS) && lector.toma(CELDA);
    if (segunda) return { t: 'rng', a, b: extremo(hoja, segunda) };
    lector.i = tras;
    return { t: 'ref', a };
  }
  lector.i = desde;
  const cols = lector.toma(COLUMNAS);
  if (cols) {
    const [, ma, ca = '', mb, cb = ''] = cols;
    const infinita = Number.POSITIVE_INFINITY;
    return { t: 'rng', a: columna(hoja, ma, ca, 0), b: columna(hoja, mb, cb, infinita), cols: true };
  }
  if (hoja !== null) throw new Error(`Tras «${hoja}!» va una celda o un rango (A1, B2:B9).`);
  return null;
}

function siguiente(lector: Lector, modo: Modo): Token {
  const signo = lector.texto[lector.i]!;
  if (signo === '"') {
    const texto = lector.toma(TEXTO);
    if (!texto) throw new Error('Falta cerrar las comillas de un texto.');
    return { t: 'str', v: texto[1]!.replaceAll('""', '"') };
  }
  const ref = referencia(lector);
  if (ref) return ref;
  const txt = lector.toma(NUMERO[modo])?.[0];
  if (txt) return { t: 'num', v: Number(punto(txt)), txt };
  const nombre = lector.toma(PALABRA)?.[0];
  if (nombre) return { t: 'nom', v: nombre };
  const error = lector.toma(ERROR)?.[0];
  if (error) return { t: 'err', v: error };
  const op = lector.toma(OPERADOR)?.[0];
  if (op) return { t: 'op', v: op };
  if (signo === MARCAS[modo].lista) {
    lector.i++;
    return { t: 'op', v: ',' };
  }
  if (signo === ',') throw new Error('Sobra una coma');
  if (signo === ';') throw new Error('Sobra un punto y coma');
  throw new Error(`No reconozco «${String.fromCodePoint(lector.texto.codePointAt(lector.i)!)}» en la fórmula.`);
}

/** A formula's signs, without its «=». What cannot be read is an error in words. */
export function tokens(texto: string, modo: Modo): Token[] {
  const lector = new Lector(texto);
  const lista: Token[] = [];
  for (;;) {
    lector.toma(BLANCO);
    if (lector.i >= texto.length) break;
    lista.push(siguiente(lector, modo));
  }
  lista.push({ t: 'fin' });
  return lista;
}

const SUELTO = new RegExp(`^${NOMBRE}$`);
// Other programs take these for a cell when they stand bare.
const PARECE_CELDA = /^(?:[a-z]{1,3}\d+|r\d*(?:c\d*)?|c\d*)$/i;

/** The sheet's name as it stands in front of a reference. */
export function escribeHoja(hoja: string | null): string {
  if (hoja === null) return '';
  return SUELTO.test(hoja) && !PARECE_CELDA.test(hoja) ? `${hoja}!` : `'${hoja.replaceAll("'", "''")}'!`;
}
