import { punto } from '../../../core/comun/texto';
import { junta } from '../libro/csv';
import { diaEscrito, horaEscrita } from '../libro/fechas';
import { LIM } from '../libro/limites';
import { ERROR_ES, logicoEs, numeroRedondo } from '../libro/texto';
import type { CeldaCal } from '../libro/tipos';

/** An empty cell or argument: neither 0 nor the empty text. */
export const VACIO: unique symbol = Symbol('vacío');

/** Cells of a range that a formula reads, at most. */
export const MAX_RANGO = 200_000;

export interface ErrorHC {
  readonly e: string;
  readonly porque?: string;
}

/** The values of a rectangle of cells, row by row. */
export class RangoHC {
  /** What functions of this range alone have given: many formulas ask the same of it. */
  readonly hechas = new Map<string, ValorHC>();
  constructor(
    readonly nfil: number,
    readonly ncol: number,
    readonly v: readonly ValorHC[],
  ) {}

  en(r: number, c: number): ValorHC {
    return this.v[r * this.ncol + c] ?? VACIO;
  }
}

export type ValorHC = number | string | boolean | typeof VACIO | ErrorHC | RangoHC;

export const error = (e: string, porque?: string): ErrorHC => ({ e, ...(porque !== undefined && { porque }) });
export const esError = (v: ValorHC): v is ErrorHC => typeof v === 'object' && !(v instanceof RangoHC);
export const esRango = (v: ValorHC): v is RangoHC => v instanceof RangoHC;

const CODIGOS = new Map(Object.entries(ERROR_ES).map(([codigo, es]) => [es, codigo]));

/** The code of an error however it is written. */
export const codigoError = (escrito: string): string => CODIGOS.get(escrito) ?? escrito;

/** What other programs give and this one does not: a result that came with a file stays. */
export const AJENO = error('#NAME?', 'otro libro, o un criterio con comodines (* y ?), no se calcula aquí');

export const solo = (v: ValorHC): ValorHC => (esRango(v) ? (v.v[0] ?? VACIO) : v);
export const plano = (v: ValorHC): readonly ValorHC[] => (esRango(v) ? v.v : [v]);

/** A value in its place of a rectangle; what has one row or column stands for all of them. */
function enSitio(v: ValorHC, r: number, c: number): ValorHC {
  if (!esRango(v)) return v;
  const [y, x] = [v.nfil === 1 ? 0 : r, v.ncol === 1 ? 0 : c];
  return y < v.nfil && x < v.ncol ? v.en(y, x) : error('#N/A', 'los rangos no tienen el mismo tamaño');
}

/**
 * Of ranges, what `fn` gives of each of their cells: SUMAPRODUCTO((A1:A9="sí")*B1:B9) adds them all. Whoever wants a single
 * value takes the first.
 */
export function porCeldas(args: readonly ValorHC[], fn: (args: ValorHC[]) => ValorHC): ValorHC {
  const rangos = args.filter(esRango).filter(({ v }) => v.length > 1);
  if (rangos.length === 0) return fn([...args]);
  const [nfil, ncol] = [Math.max(...rangos.map((r) => r.nfil)), Math.max(...rangos.map((r) => r.ncol))];
  if (nfil * ncol > MAX_RANGO) return error('#REF!', 'el rango es demasiado grande');
  const de = (_: unknown, i: number): ValorHC => solo(fn(args.map((v) => enSitio(v, Math.floor(i / ncol), i % ncol))));
  return new RangoHC(nfil, ncol, Array.from({ length: nfil * ncol }, de));
}

/** The result of a calculation; what is no number has none. */
export const num = (n: number): number | ErrorHC =>
  Number.isFinite(n) ? n + 0 : error('#NUM!', 'el resultado no es un número finito');

export function aNumero(valor: ValorHC): number | ErrorHC {
  const v = solo(valor);
  if (typeof v === 'number') return v;
  if (typeof v === 'boolean') return Number(v);
  if (v === VACIO) return 0;
  if (typeof v !== 'string') return v as ErrorHC;
  const junto = junta(v);
  const n = junto ? Number(/^[-+]?\d+,\d+(?:e[-+]?\d+)?$/i.test(junto) ? punto(junto) : junto) : Number.NaN;
  if (Number.isFinite(n)) return n;
  // A day or a time in a text counts as one: "12/02/2024" and seven more.
  return diaEscrito(v) ?? horaEscrita(v) ?? error('#VALUE!', `«${v}» es un texto, no un número`);
}

export function aLogico(valor: ValorHC): boolean | ErrorHC {
  const v = solo(valor);
  if (typeof v === 'boolean') return v;
  if (typeof v === 'number') return v !== 0;
  if (v === VACIO) return false;
  if (typeof v !== 'string') return v as ErrorHC;
  const mayusculas = v.toUpperCase();
  if (mayusculas === 'VERDADERO' || mayusculas === 'TRUE') return true;
  if (mayusculas === 'FALSO' || mayusculas === 'FALSE') return false;
  return error('#VALUE!', `«${v}» no es verdadero ni falso`);
}

/** As text, numbers with the decimal comma; an error stays one. */
export function aTexto(valor: ValorHC): string | ErrorHC {
  const v = solo(valor);
  if (typeof v === 'string') return v;
  if (typeof v === 'number') return numeroRedondo(v, 15);
  if (typeof v === 'boolean') return logicoEs(v);
  return v === VACIO ? '' : (v as ErrorHC);
}

/**
 * The numbers of some arguments, or the first error among them. Of a range only its numbers count; alone, also what can
 * be read as one.
 */
export function numerosDe(args: readonly ValorHC[]): number[] | ErrorHC {
  const lista: number[] = [];
  for (const arg of args) {
    if (esRango(arg)) {
      for (const v of arg.v) {
        if (typeof v === 'number') lista.push(v);
        else if (typeof v === 'object') return v as ErrorHC;
      }
    } else if (arg !== VACIO) {
      const n = aNumero(arg);
      if (typeof n !== 'number') return n;
      lista.push(n);
    }
  }
  return lista;
}

const rango = (v: ValorHC): number => (typeof v === 'number' ? 0 : typeof v === 'string' ? 1 : 2);

/** Below 0, 0 or above it, as the first stands to the second. Rounding does not part two numbers. */
function orden(a: ValorHC, b: ValorHC): number {
  const [x, y] = [
    a === VACIO ? (typeof b === 'string' ? '' : 0) : a,
    b === VACIO ? (typeof a === 'string' ? '' : 0) : b,
  ];
  if (rango(x) !== rango(y)) return rango(x) - rango(y);
  if (typeof x === 'string') {
    const [p, q] = [x.toLowerCase(), String(y).toLowerCase()];
    return p === q ? 0 : p < q ? -1 : 1;
  }
  const d = Number(x) - Number(y);
  return Math.abs(d) <= 1e-12 * Math.max(Math.abs(Number(x)), Math.abs(Number(y))) ? 0 : d;
}

export function compara(op: string, a: ValorHC, b: ValorHC): boolean | ErrorHC {
  if (esError(a)) return a;
  if (esError(b)) return b;
  const d = orden(a, b);
  switch (op) {
    case '=':
      return d === 0;
    case '<>':
      return d !== 0;
    case '<':
      return d < 0;
    case '>':
      return d > 0;
    case '<=':
      return d <= 0;
    default:
      return d >= 0;
  }
}

/** The cell that holds a formula's result. */
export function celdaConValor(valor: ValorHC, formula: string, texto: string | null = null): CeldaCal {
  if (valor === VACIO) return ['n', 0, null, formula];
  if (typeof valor === 'number') return ['n', valor, texto, formula];
  if (typeof valor === 'boolean') return ['b', valor, null, formula];
  if (typeof valor === 'string') return ['s', valor.slice(0, LIM.texto), null, formula];
  return esRango(valor) ? celdaConValor(solo(valor), formula) : ['e', valor.e, null, formula];
}
