/*
 * Writes and reads numbers in Roman letters and other bases, and calculates with matrices. In the
 * first half aBase and deBase are opposites that share the same limits in bits, and lee does the
 * reading for deBase and DECIMAL. In the second, deMatrices has matriz check each argument and
 * turn it into rows before the calculation, and deFilas makes a range of rows again.
 */
import { multiplica } from '../../../algebra/matrices/basicas';
import { determinante } from '../../../algebra/matrices/determinante';
import { inversa } from '../../../algebra/matrices/inversa';
import { ROMANOS, romano } from '../../../textos/encabezado-pie/numero';
import { aTexto, type ErrorHC, esError, esRango, num, RangoHC, type ValorHC } from '../valores';
import { conArgs, de1, deNumeros, type Funcion, NUM, VALOR } from './base';

function arabe(texto: string): number | ErrorHC {
  const letras = texto.trim().toUpperCase();
  let [i, n] = [0, 0];
  // One walk along ROMANOS, taking each piece as often as it repeats; i never goes back. Letters
  // that come in another order stay unread, and the text is then refused. Empty text is read to
  // its end at once and gives 0.
  for (const [vale, trozo] of ROMANOS) for (; letras.startsWith(trozo, i); i += trozo.length) n += vale;
  return i === letras.length ? n : VALOR(`«${texto}» no es un número romano`);
}

/** Ten digits of the base, of which the upper half are negative numbers. */
const aBase = (base: number, bits: number): Funcion =>
  conArgs(1, 2, ([x, ancho]) => {
    const valor = de1(Math.trunc)([x!]);
    if (typeof valor !== 'number') return valor;
    // Half of the range is for negatives: with 10 bits, from -512 to 511.
    const tope = 2 ** (bits - 1);
    if (valor < -tope || valor >= tope) return NUM('el número no cabe en diez cifras');
    // A negative moves up by the whole range: -1 in 10 bits is 1023, written 1111111111.
    const texto = (valor < 0 ? valor + 2 * tope : valor).toString(base).toUpperCase();
    const cifras = ancho === undefined ? 0 : de1(Math.trunc)([ancho]);
    // Negatives already fill ten digits, so the width asked for applies to the others only: 5 with
    // width 8 is 00000101. A width that is too small cuts nothing.
    return typeof cifras === 'number' ? texto.padStart(valor < 0 ? 0 : cifras, '0') : cifras;
  });

/**
 * The position of a digit is its value, so the order must stay.
 */
const CIFRAS = '0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ';

function lee(texto: string, base: number): number | ErrorHC {
  const limpio = texto.trim().toUpperCase();
  let n = 0;
  for (const cifra of limpio) {
    const valor = CIFRAS.indexOf(cifra);
    if (valor < 0 || valor >= base) return NUM(`«${texto}» no está escrito en base ${base}`);
    // Moves what is read one place left and adds the digit: 1F in base 16 is 1 · 16 + 15 = 31.
    n = n * base + valor;
  }
  return n;
}

const deBase = (base: number, bits: number): Funcion =>
  conArgs(1, 1, ([v]) => {
    const texto = aTexto(v!);
    if (typeof texto !== 'string') return texto;
    if (texto.trim().length > 10) return NUM('tiene más de diez cifras');
    const n = lee(texto, base);
    // Ten digits at most keep n below 2 ** bits, so taking that away from the upper half gives the
    // negatives: 1111111111 in base 2 is 1023 - 1024 = -1.
    return typeof n === 'number' && n >= 2 ** (bits - 1) ? n - 2 ** bits : n;
  });

/** The rows of a range that holds only numbers. */
function matriz(v: ValorHC): number[][] | ErrorHC {
  const rango = esRango(v) ? v : new RangoHC(1, 1, [v]);
  const malo = rango.v.find((x) => typeof x !== 'number');
  // The first cell that is no number decides: its own error if it is one, else a general one.
  if (malo !== undefined) return esError(malo) ? malo : VALOR('la matriz tiene celdas sin número');
  return Array.from({ length: rango.nfil }, (_, r) =>
    Array.from({ length: rango.ncol }, (__, c) => rango.en(r, c) as number),
  );
}

const deFilas = (filas: readonly (readonly number[])[]): RangoHC =>
  new RangoHC(filas.length, filas[0]?.length ?? 0, filas.flat());

const deMatrices = (n: number, fn: (...A: number[][][]) => ValorHC): Funcion =>
  conArgs(n, n, (args) => {
    const matrices: number[][][] = [];
    for (const arg of args) {
      const A = matriz(arg);
      if (!Array.isArray(A)) return A;
      matrices.push(A);
    }
    return fn(...matrices);
  });

/**
 * Looking at the first row is enough, as matriz gives them all the same length. Without rows it is
 * false.
 */
const cuadrada = (A: readonly (readonly number[])[]): boolean => A.length === A[0]?.length;

function invierte(A: readonly (readonly number[])[]): ValorHC {
  // Here inversa may throw; the catch turns that into an error value like the others.
  try {
    return deFilas(inversa(A));
  } catch {
    return NUM('la matriz no tiene inversa');
  }
}

const NO_CUADRADA = VALOR('la matriz no es cuadrada');

export const numeracion: Record<string, Funcion> = {
  ROMAN: conArgs(1, 2, ([v]) => {
    const n = de1((x) => (x < 0 || x >= 4000 ? NUM('hace falta un número de 0 a 3999') : x))([v!]);
    // There is no Roman zero, so anything from 0 up to 1 gives empty text.
    return typeof n === 'number' ? (n < 1 ? '' : romano(Math.trunc(n))) : n;
  }),
  ARABIC: conArgs(1, 1, ([v]) => {
    const texto = aTexto(v!);
    return typeof texto === 'string' ? arabe(texto) : texto;
  }),
  BASE: conArgs(2, 3, (args) => {
    // Checks number and base together but hands back only the number; the base is read again
    // below.
    const leidos = deNumeros(2, 3, (n, base) => (n! < 0 || base! < 2 || base! > 36 ? NUM('la base va de 2 a 36') : n!))(
      args,
    );
    if (typeof leidos !== 'number') return leidos;
    const [base = 10, ancho = 0] = args.slice(1).map(Number);
    return Math.trunc(leidos).toString(Math.trunc(base)).toUpperCase().padStart(ancho, '0');
  }),
  DECIMAL: conArgs(2, 2, ([v, b]) => {
    const texto = aTexto(v!);
    const base = de1((x) => (x < 2 || x > 36 ? NUM('la base va de 2 a 36') : Math.trunc(x)))([b!]);
    if (typeof base !== 'number') return base;
    return typeof texto === 'string' ? lee(texto, base) : texto;
  }),
  DEC2BIN: aBase(2, 10),
  DEC2OCT: aBase(8, 30),
  DEC2HEX: aBase(16, 40),
  BIN2DEC: deBase(2, 10),
  OCT2DEC: deBase(8, 30),
  HEX2DEC: deBase(16, 40),
  MDETERM: deMatrices(1, (A) => (cuadrada(A!) ? num(determinante(A!)) : NO_CUADRADA)),
  MINVERSE: deMatrices(1, (A) => (cuadrada(A!) ? invierte(A!) : NO_CUADRADA)),
  MMULT: deMatrices(2, (A, B) =>
    A![0]?.length === B!.length ? deFilas(multiplica(A!, B!)) : VALOR('las medidas no casan'),
  ),
  TRANSPOSE: conArgs(1, 1, ([v]) => {
    if (!esRango(v!)) return v!;
    // Fills the new range row by row, and its rows are v.nfil long. With 2 rows and 3 columns,
    // places 0 and 1 take the first old column, 2 and 3 the second.
    const volteadas = Array.from(v.v, (_, i) => v.en(i % v.nfil, Math.floor(i / v.nfil)));
    return new RangoHC(v.ncol, v.nfil, volteadas);
  }),
};
