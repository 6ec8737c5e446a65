import { EvalError } from '../comun/errores';
import { coma, volado } from '../comun/texto';
import * as C from './complejo';
import {
  aPares,
  COMPLEJOS,
  type Cuerpo,
  escalona,
  esReal,
  type Filas,
  faltaPivote,
  iguala,
  type Numero,
  REALES,
  RESIDUO,
} from './eliminacion';
import { determinanteEntero, esEntera, faltanCifras, inversaEntera } from './enteras';

/** How far an inverse, a solution or a determinant can be trusted, and the words that say so. */

const CONDICION_SINGULAR = 1e15;
export const CONDICION_ERROR = 1e12;
const CONDICION_AVISO = 1e9;

export interface Condicion {
  /** Bauer's condition number: no scaling of rows or columns changes it. */
  k: number;
  /** That of the determinant. */
  kDet: number;
  /** The inverse used, or null. */
  X: Numero[][] | null;
  singular: boolean;
}

export interface Veredicto {
  nivel: 'error' | 'aviso';
  texto: string;
}

const porMatriz = (P: number[][], Q: number[][]): number[][] =>
  P.map((f) => Q[0]!.map((_, j) => f.reduce((s, x, k) => s + x * Q[k]![j]!, 0)));

const abs = <T>(K: Cuerpo<T>, A: Filas<T>): number[][] => A.map((f) => f.map(K.modulo));

/**
 * One step of Newton on an inverse, X + X·(1 − A·X). An entry that its correction wipes out, or that is no more than
 * the rounding of |X|·|A|·|X|, is a zero: 1/6 and 0 are what the class expects, not 1/6 and 3·10⁻¹⁷.
 */
function afina<T>(K: Cuerpo<T>, A: Filas<T>, X: T[][]): T[][] {
  const menosPor = (P: Filas<T>, Q: Filas<T>, desde: (i: number, j: number) => T): T[][] =>
    P.map((f, i) => {
      const fila = f.map((_, j) => desde(i, j));
      for (let k = 0; k < f.length; k++) if (K.modulo(f[k]!) !== 0) K.resta(fila, Q[k]!, f[k]!, 0);
      return fila;
    });
  const resto = menosPor(A, X, (i, j) => (i === j ? K.uno : K.cero));
  const cambio = menosPor(X, resto, () => K.cero);
  const [x, a] = [abs(K, X), abs(K, A)];
  const talla = porMatriz(porMatriz(x, a), x);
  return X.map((f, i) => {
    const fila = [...f];
    K.resta(fila, cambio[i]!, K.uno, 0);
    return fila.map((y, j) => {
      const tam = K.modulo(y);
      if (!Number.isFinite(tam)) return f[j]!;
      return tam <= Math.max(K.modulo(cambio[i]![j]!), RESIDUO * talla[i]![j]!) ? K.cero : y;
    });
  });
}

/** Below this a pivot may be the rounding of a zero. */
const PEQUENO = 1e-12;

function invierteEn<T>(K: Cuerpo<T>, A: Filas<T>): T[][] | null {
  const n = A.length;
  const { M, filas, columnas } = iguala(K, A);
  for (let i = 0; i < n; i++) M[i]!.push(...filas.map((d, j) => (i === j ? K.escala(K.uno, d) : K.cero)));
  const { rango, menor } = escalona(K, M, n);
  if (rango < n || (menor < PEQUENO && faltaPivote(K, iguala(K, A).M))) return null;
  for (let i = n - 1; i >= 0; i--) {
    const fila = M[i]!;
    const p = fila[i]!;
    for (let j = i; j < 2 * n; j++) fila[j] = K.entre(fila[j]!, p);
    for (let r = 0; r < i; r++) K.resta(M[r]!, fila, M[r]![i]!, i);
  }
  return afina(
    K,
    A,
    M.map((f, i) => f.slice(n).map((x) => K.escala(x, columnas[i]!))),
  );
}

/** The inverse by elimination on equal scales; null at an exactly zero pivot. It says nothing of its trust. */
function inversaIgualada(A: Filas): Numero[][] | null {
  return esReal(A) ? invierteEn(REALES, A) : invierteEn(COMPLEJOS, aPares(A));
}

const tam = (x: Numero): number => (typeof x === 'number' ? Math.abs(x) : C.modulo(x));

function porVector(M: number[][], v: number[]): number[] {
  const r = new Array<number>(M.length);
  for (let i = 0; i < M.length; i++) {
    const fila = M[i]!;
    let s = 0;
    for (let j = 0; j < fila.length; j++) s += fila[j]! * v[j]!;
    r[i] = s;
  }
  return r;
}

/** Passes without a better upper bound after which the search ends. */
const SIN_MEJORA = 10;

/**
 * The spectral radius of |X|·|A| by power iteration between the Collatz-Wielandt bounds. A matrix with zeros may have
 * parts that do not reach one another: there the bounds never meet, and what is left of the vector fades away.
 */
function radio(a: number[][], x: number[][]): number {
  let v = a.map(() => 1);
  let [alto, bajo] = [Number.POSITIVE_INFINITY, 0];
  for (let pasada = 0, quieto = 0; pasada < 1000 && quieto < SIN_MEJORA; pasada++) {
    const s = porVector(x, porVector(a, v));
    const razones = s.map((y, i) => y / v[i]!);
    const cota = Math.max(...razones);
    if (!Number.isFinite(cota)) break;
    quieto = cota < alto * (1 - 1e-6) ? 0 : quieto + 1;
    alto = Math.min(alto, cota);
    bajo = Math.max(bajo, Math.min(...razones));
    if (alto - bajo <= 1e-10 * alto) break;
    const w = v.map((y, i) => y + s[i]!);
    const m = Math.max(...w);
    v = w.map((y) => y / m);
  }
  return alto;
}

const INFINITA = { k: Number.POSITIVE_INFINITY, kDet: Number.POSITIVE_INFINITY };

function condicionDe(A: Filas, X: Filas): { k: number; kDet: number } {
  const a = A.map((f) => f.map(tam));
  const x = X.map((f) => f.map(tam));
  const kDet = x.reduce((s, f, i) => f.reduce((t, y, j) => t + y * a[j]![i]!, s), 0);
  return Number.isFinite(kDet) ? { k: radio(a, x), kDet } : INFINITA;
}

/** The condition of a square matrix; a caller that already has its inverse passes it. */
export function condicionNumerica(A: Filas, inversa?: Filas | null): Condicion {
  const n = A.length;
  if (!n || A.some((f) => f?.length !== n)) {
    throw new EvalError('El número de condición es de matrices CUADRADAS.');
  }
  const exacta = inversa ? null : inversaEntera(A);
  const X = inversa ? inversa.map((f) => [...f]) : exacta ? exacta.X : inversaIgualada(A);
  if (!X) return { ...INFINITA, X: null, singular: true };
  const { k, kDet } = condicionDe(A, X);
  if (exacta) return { k, kDet, X, singular: false };
  // No true inverse has a condition below 1: its entries were wiped out as noise.
  return { k, kDet, X, singular: !(k < CONDICION_SINGULAR) || k < 1 - 1e-6 };
}

/** How many significant digits survive a condition number. */
const cifrasFiables = (k: number): number => (k < CONDICION_SINGULAR ? Math.round(15 - Math.log10(k)) : 0);

/** A short power of ten: 8×10⁹, 3,1×10¹². */
function aproxPotencia(k: number): string {
  if (!Number.isFinite(k)) return '∞';
  const [mantisa, exponente] = k.toExponential(1).split('e') as [string, string];
  return `${coma(mantisa.replace(/\.0$/, ''))}×10${volado(Number(exponente))}`;
}

const fiables = (c: number): string =>
  c === 1 ? 'solo es fiable, más o menos, la primera' : `solo son fiables unas ${c}`;

function textoCasiSingular(k: number, c: number): string {
  const n = c > 1 ? 'n' : '';
  const s = c > 1 ? 's' : '';
  const quedan =
    c < 1 ? 'no quedaría ninguna correcta' : `quedaría${n} como mucho ${c} correcta${s} (y a menudo menos)`;
  return `La matriz es CASI singular: su número de condición vale ${aproxPotencia(k)}. Con eso, de las seis cifras que se enseñan ${quedan}, así que no se da una inversa en la que no se puede confiar. Revisa los datos: casi siempre una fila es (casi) combinación de otras; en un circuito, una impedancia que se anula.`;
}

/** The verdict on an inverse or on a system's solution; null when there is nothing to say. */
export function juzgaCondicion(k: number): Veredicto | null {
  const c = cifrasFiables(k);
  if (!(k < CONDICION_ERROR)) return { nivel: 'error', texto: textoCasiSingular(k, Math.max(0, c)) };
  if (k < CONDICION_AVISO) return null;
  return {
    nivel: 'aviso',
    texto: `La matriz está mal condicionada (número de condición ${aproxPotencia(k)}): de las cifras que se enseñan ${fiables(Math.max(1, c))}.`,
  };
}

/** What is thrown where no figure could be trusted. */
export const casiSingular = ({ texto }: Veredicto): EvalError =>
  new EvalError(texto, undefined, { clase: 'casi-singular' });

/** The verdict on a determinant: never an error, since a value near zero is then the right answer. */
export function juzgaDeterminante(kDet: number): Veredicto | null {
  if (!(kDet >= CONDICION_AVISO)) return null;
  const c = cifrasFiables(kDet);
  const vale = aproxPotencia(kDet);
  const texto =
    c >= 1
      ? `El determinante es muy sensible al redondeo (su número de condición vale ${vale}): de las cifras que se enseñan ${fiables(c)}. La matriz está casi singular.`
      : `La matriz es CASI singular: el número de condición de su determinante vale ${vale}, y con él NINGUNA de las cifras que se enseñan es fiable. Ese determinante está al nivel del ruido del redondeo: en la práctica, cero.`;
  return { nivel: 'aviso', texto };
}

/**
 * An inverse that was found without rounding has all its digits. What is calculated with it may lose some, unless all its
 * numbers are whole.
 */
const juzgaExacta = (k: number, X: Filas): string | null =>
  k < CONDICION_AVISO || X.every((f) => f.every(Number.isSafeInteger))
    ? null
    : `La inversa es exacta, pero lo que se calcule con ella puede perder cifras: el número de condición de la matriz vale ${aproxPotencia(k)}.`;

/** What is said of an inverse: nothing, a warning, or a verdict by which it is not given. */
export function juzgaInversa(A: Filas, { k, X }: Condicion): Veredicto | null {
  if (!X || !esEntera(A)) return juzgaCondicion(k);
  const texto = juzgaExacta(k, X);
  return texto === null ? null : { nivel: 'aviso', texto };
}

/** The inverse with its warning, if any. A singular matrix, or one too near to it, is an error in words. */
export function inversaJuzgada(A: Filas): { X: Numero[][]; aviso: string | null } {
  const condicion = condicionNumerica(A);
  const { X, singular } = condicion;
  if (!X || singular) {
    throw new EvalError(
      'La matriz no tiene inversa: sus filas no son independientes (el determinante es cero). Revisa si una fila es múltiplo de otra.',
    );
  }
  const veredicto = juzgaInversa(A, condicion);
  if (veredicto?.nivel === 'error') throw casiSingular(veredicto);
  return { X, aviso: veredicto?.texto ?? null };
}

function determinanteEn<T>(K: Cuerpo<T>, A: Filas<T>): { det: T; dudoso: boolean } {
  const n = A.length;
  const { M, filas, columnas } = iguala(K, A);
  const { rango, signo, menor } = escalona(K, M, n);
  if (rango < n) return { det: K.cero, dudoso: false };
  let det = K.escala(K.uno, signo);
  for (let i = 0; i < n; i++) det = K.escala(K.escala(K.por(det, M[i]![i]!), 1 / filas[i]!), 1 / columnas[i]!);
  return { det, dudoso: menor < n * 1e-12 };
}

/** The determinant; with `juzga`, also the warning on its digits, which costs an inverse. */
export function determinanteJuzgado(A: Filas, juzga = false): { det: Numero; aviso: string | null } {
  const entero = determinanteEntero(A);
  if (entero !== null) return { det: entero, aviso: null };
  const { det, dudoso } = esReal(A) ? determinanteEn(REALES, A) : determinanteEn<C.Complejo>(COMPLEJOS, aPares(A));
  if (!dudoso && !juzga) return { det, aviso: null };
  const { kDet, singular } = condicionNumerica(A);
  if (singular) {
    const perdidas = faltanCifras(A, A.length - 1);
    return { det: 0, aviso: perdidas ? juzgaDeterminante(Number.POSITIVE_INFINITY)!.texto : null };
  }
  return { det, aviso: juzga ? (juzgaDeterminante(kDet)?.texto ?? null) : null };
}
