/*
 * Decides between values and asks what kind of value something is. The functions in logica receive
 * arguments already calculated; those in perezosas receive expressions with evalua, and so can
 * leave a branch uncalculated or look at an error without being stopped by it. Most of the latter
 * pass through perezosa, which checks the number of arguments first. AJENO is handed on as it is
 * by the error tests, never judged.
 */
import {
  AJENO,
  aLogico,
  aNumero,
  compara,
  type ErrorHC,
  error,
  esError,
  esRango,
  plano,
  porCeldas,
  solo,
  VACIO,
  type ValorHC,
} from '../valores';
import { conArgs, de1, type Funcion, ND, type Perezosa, VALOR } from './base';

/** Of ranges only what is true, false or a number counts. */
function logicos(args: readonly ValorHC[]): boolean[] | ErrorHC {
  const lista: boolean[] = [];
  for (const arg of args) {
    for (const v of plano(arg)) {
      // Text and empty cells are skipped only inside a range. Given directly they go through
      // aLogico, and the first result that is no boolean ends the walk.
      if (esRango(arg) && (typeof v === 'string' || v === VACIO)) continue;
      const b = aLogico(v);
      if (typeof b !== 'boolean') return b;
      lista.push(b);
    }
  }
  // An empty list must not reach the callers, since every would call it true.
  return lista.length > 0 ? lista : VALOR('no hay valores que comprobar');
}

const deLogicos =
  (fn: (lista: boolean[]) => boolean): Funcion =>
  (args) => {
    const lista = logicos(args);
    return Array.isArray(lista) ? fn(lista) : lista;
  };

const es = (fn: (v: ValorHC) => boolean): Funcion => conArgs(1, 1, (args) => porCeldas(args, ([v]) => fn(solo(v!))));

/**
 * The position is the answer of ERROR.TYPE, counted from 1: #DIV/0! gives 2 and #N/A gives 7.
 * Moving an entry changes results.
 */
const ORDEN = ['#NULL!', '#DIV/0!', '#VALUE!', '#REF!', '#NAME?', '#NUM!', '#N/A'];

/**
 * Whatever is none of the kinds tested counts as 1, together with numbers.
 */
const tipo = (v: ValorHC): number => {
  if (esRango(v)) return 64;
  if (typeof v === 'string') return 2;
  if (typeof v === 'boolean') return 4;
  return esError(v) ? 16 : 1;
};

export const logica: Record<string, Funcion> = {
  AND: deLogicos((l) => l.every(Boolean)),
  OR: deLogicos((l) => l.some(Boolean)),
  XOR: deLogicos((l) => l.filter(Boolean).length % 2 === 1),
  NOT: conArgs(1, 1, ([v]) => {
    const b = aLogico(v!);
    return typeof b === 'boolean' ? !b : b;
  }),
  TRUE: conArgs(0, 0, () => true),
  FALSE: conArgs(0, 0, () => false),
  ISNUMBER: es((v) => typeof v === 'number'),
  ISTEXT: es((v) => typeof v === 'string'),
  ISNONTEXT: es((v) => typeof v !== 'string'),
  ISLOGICAL: es((v) => typeof v === 'boolean'),
  ISBLANK: es((v) => v === VACIO),
  ISEVEN: conArgs(1, 1, ([v]) => {
    const n = aNumero(v!);
    return typeof n === 'number' ? Math.trunc(n) % 2 === 0 : n;
  }),
  ISODD: conArgs(1, 1, ([v]) => {
    const n = aNumero(v!);
    // Compared with 0 and not with 1, because -3 % 2 is -1.
    return typeof n === 'number' ? Math.trunc(n) % 2 !== 0 : n;
  }),
  N: conArgs(1, 1, ([v]) => {
    const valor = solo(v!);
    return typeof valor === 'number' || typeof valor === 'boolean' ? Number(valor) : 0;
  }),
  NA: conArgs(0, 0, () => ND('no hay valor')),
};

const FALTAN = VALOR('faltan valores');

/** Runs the choice only with as many arguments as it takes. */
const perezosa =
  (min: number, max: number, fn: Perezosa): Perezosa =>
  (args, evalua, aqui) =>
    args.length < min || args.length > max ? FALTAN : fn(args, evalua, aqui);

/**
 * The second expression is evaluated only when vale accepts the first value, so its own errors
 * cannot show otherwise.
 */
const siError = (vale: (v: ValorHC) => boolean): Perezosa =>
  perezosa(2, 2, ([a, b], evalua) => {
    const v = solo(evalua(a!));
    // AJENO goes back even where vale would accept it, so the replacement does not hide it.
    return vale(v) && v !== AJENO ? evalua(b!) : v;
  });

const prueba = (fn: (v: ValorHC) => ValorHC): Perezosa =>
  perezosa(1, 1, ([a], evalua) => {
    const v = evalua(a!);
    return v === AJENO ? v : fn(v);
  });
const esND = (v: ValorHC): boolean => esError(v) && v.e === '#N/A';

export const perezosas: Record<string, Perezosa> = {
  IF: perezosa(2, 3, ([condicion, si, no], evalua) => {
    const dicho = evalua(condicion!);
    if (esRango(dicho) && dicho.v.length > 1) {
      // Different cells may need different branches, so here both are calculated before choosing
      // cell by cell. A range of one cell takes the plain path below, where one branch is run.
      return porCeldas([dicho, evalua(si!), no ? evalua(no) : false], ([v, a, c]) => {
        const b = aLogico(v!);
        return typeof b === 'boolean' ? (b ? a! : c!) : b;
      });
    }
    const b = aLogico(dicho);
    if (typeof b !== 'boolean') return b;
    if (b) return evalua(si!);
    return no ? evalua(no) : false;
  }),
  IFERROR: siError(esError),
  IFNA: siError(esND),
  IFS: (args, evalua) => {
    // Takes condition and value in pairs and stops at the first true one; later pairs are not
    // evaluated.
    for (let i = 0; i + 1 < args.length; i += 2) {
      const b = aLogico(evalua(args[i]!));
      if (typeof b !== 'boolean') return b;
      if (b) return evalua(args[i + 1]!);
    }
    return ND('ninguna condición se cumple');
  },
  SWITCH: perezosa(3, 255, ([que, ...casos], evalua) => {
    const valor = solo(evalua(que!));
    // Returned before any comparison, so an error is not matched against the cases.
    if (esError(valor)) return valor;
    for (let i = 0; i + 1 < casos.length; i += 2) {
      const igual = compara('=', valor, solo(evalua(casos[i]!)));
      if (typeof igual !== 'boolean') return igual;
      if (igual) return evalua(casos[i + 1]!);
    }
    // An odd count leaves one expression without a partner, the default. SWITCH(2; 1; "a"; "b")
    // has the three casos 1, "a" and "b", and gives "b".
    return casos.length % 2 === 1 ? evalua(casos.at(-1)!) : ND('ningún caso es igual');
  }),
  CHOOSE: perezosa(2, 255, ([cual, ...opciones], evalua) => {
    const n = de1(Math.trunc)([solo(evalua(cual!))]);
    if (typeof n !== 'number') return n;
    // Options count from 1 and 2.9 has become 2. For 0 or a number too high the lookup is
    // undefined, which turns into the error below.
    const elegida = opciones[n - 1];
    return elegida ? evalua(elegida) : VALOR(`no hay opción ${n}`);
  }),
  ISERROR: prueba((v) => esError(solo(v))),
  ISERR: prueba((v) => esError(solo(v)) && !esND(solo(v))),
  ISNA: prueba((v) => esND(solo(v))),
  TYPE: prueba(tipo),
  'ERROR.TYPE': prueba((valor) => {
    const v = solo(valor);
    const i = esError(v) ? ORDEN.indexOf(v.e) : -1;
    return i < 0 ? ND('no es un error') : i + 1;
  }),
  // Reads the place from the expression itself and never evaluates it, so the content of the cell
  // does not matter. Rows are held from 0, hence the + 1. The corners of a range may come in
  // either order: rows 4 and 1 give 2.
  ROW: (args, _evalua, { r }) => {
    const [de] = args;
    if (!de) return r + 1;
    return de.t === 'ref'
      ? de.a.r + 1
      : de.t === 'rng'
        ? Math.min(de.a.r, de.b.r) + 1
        : error('#VALUE!', 'hace falta una celda');
  },
  COLUMN: (args, _evalua, { c }) => {
    const [de] = args;
    if (!de) return c + 1;
    return de.t === 'ref'
      ? de.a.c + 1
      : de.t === 'rng'
        ? Math.min(de.a.c, de.b.c) + 1
        : error('#VALUE!', 'hace falta una celda');
  },
};
