import { FUN, PEREZOSAS, RECIBEN_ERRORES } from './funciones';
import { type Aqui, de1 } from './funciones/base';
import { nombreEs } from './nombres';
import type { Extremo, NodoHC } from './tipos';
import {
  AJENO,
  aNumero,
  aTexto,
  codigoError,
  compara,
  type ErrorHC,
  error,
  esError,
  esRango,
  num,
  porCeldas,
  solo,
  VACIO,
  type ValorHC,
} from './valores';

/** Where formulas read their cells. */
export interface Celdas {
  celda(a: Extremo): ValorHC;
  /** `sinTotales`: cells that are subtotals themselves count as empty. */
  rango(a: Extremo, b: Extremo, sinTotales?: boolean): ValorHC;
  /** What the numbers of a range add up to, and how many they are. */
  total(a: Extremo, b: Extremo): Total | ErrorHC;
}

export interface Total {
  suma: number;
  n: number;
}

/** A column of running sums asks for ranges that grow by one cell; these functions need none of them whole. */
const DE_TOTAL: Readonly<Record<string, (t: Total) => ValorHC>> = {
  SUM: ({ suma }) => num(suma),
  AVERAGE: ({ suma, n }) => (n > 0 ? num(suma / n) : error('#DIV/0!', 'no hay números que promediar')),
};

const ENTRE_CERO = error('#DIV/0!', 'dividir entre 0');

function opera(op: string, a: number, b: number): number | ErrorHC {
  switch (op) {
    case '+':
      return a + b;
    case '-':
      return a - b;
    case '*':
      return a * b;
    case '/':
      return b === 0 ? ENTRE_CERO : a / b;
    default:
      return num(a ** b);
  }
}

function binario(op: string, l: ValorHC, r: ValorHC): ValorHC {
  const a = solo(l);
  const b = solo(r);
  if (op === '&') {
    const [p, q] = [aTexto(a), aTexto(b)];
    if (typeof p !== 'string') return p;
    return typeof q === 'string' ? p + q : q;
  }
  if ('=<>'.includes(op[0]!)) return compara(op, a, b);
  const [x, y] = [aNumero(a), aNumero(b)];
  if (typeof x !== 'number') return x;
  return typeof y === 'number' ? opera(op, x, y) : y;
}

/** Gives the value of a formula, or of a part of it, in its place on its sheet. */
export function evalua(nodo: NodoHC, celdas: Celdas, aqui: Aqui): ValorHC {
  switch (nodo.t) {
    case 'num':
    case 'str':
    case 'bool':
      return nodo.v;
    case 'ref':
      return celdas.celda(nodo.a);
    case 'rng':
      return celdas.rango(nodo.a, nodo.b);
    case 'bin':
      return porCeldas([evalua(nodo.l, celdas, aqui), evalua(nodo.r, celdas, aqui)], ([l, r]) =>
        binario(nodo.op, l!, r!),
      );
    case 'fn':
      return llama(nodo.n, nodo.args, celdas, aqui);
    case 'par':
      return evalua(nodo.a, celdas, aqui);
    case 'neg':
      return porCeldas(
        [evalua(nodo.a, celdas, aqui)],
        de1((n) => -n),
      );
    case 'pct':
      return porCeldas(
        [evalua(nodo.a, celdas, aqui)],
        de1((n) => n / 100),
      );
    case 'vacio':
      return VACIO;
    case 'errlit':
      return error(codigoError(nodo.v));
    case 'nombre':
      return error('#NAME?', `«${nodo.v}» no es una función ni una celda`);
  }
}

/** Functions with a criterion, and where their criteria stand: the first place, and the step to the next. */
const CRITERIOS: Readonly<Record<string, readonly [desde: number, paso: number]>> = {
  COUNTIF: [1, 9],
  SUMIF: [1, 9],
  AVERAGEIF: [1, 9],
  COUNTIFS: [1, 2],
  SUMIFS: [2, 2],
  AVERAGEIFS: [2, 2],
  MINIFS: [2, 2],
  MAXIFS: [2, 2],
};

/** Other programs take such a criterion for a pattern. «¿Sí?» is a question, and counts the cells that hold it. */
function conComodines(nombre: string, args: readonly ValorHC[]): boolean {
  if (!Object.hasOwn(CRITERIOS, nombre)) return false;
  const [desde, paso] = CRITERIOS[nombre]!;
  return args.some(
    (v, i) => i >= desde && (i - desde) % paso === 0 && /[*?]/.test(String(solo(v)).replace(/¿[^?]*\?/g, '')),
  );
}

function llama(nombre: string, nodos: NodoHC[], celdas: Celdas, aqui: Aqui): ValorHC {
  const da = (nodo: NodoHC): ValorHC =>
    nombre === 'SUBTOTAL' && nodo.t === 'rng' ? celdas.rango(nodo.a, nodo.b, true) : evalua(nodo, celdas, aqui);
  if (Object.hasOwn(PEREZOSAS, nombre)) return PEREZOSAS[nombre]!(nodos, da, aqui);
  if (!Object.hasOwn(FUN, nombre)) {
    return error('#NAME?', `«${nombreEs(nombre)}» es una función que aquí no se calcula`);
  }
  const [unoSolo] = nodos;
  if (nodos.length === 1 && unoSolo?.t === 'rng' && Object.hasOwn(DE_TOTAL, nombre)) {
    const total = celdas.total(unoSolo.a, unoSolo.b);
    return 'e' in total ? total : DE_TOTAL[nombre]!(total);
  }
  const args = nodos.map(da);
  if (args.includes(AJENO) || conComodines(nombre, args)) return AJENO;
  const malo = RECIBEN_ERRORES.has(nombre) ? undefined : args.find(esError);
  if (malo) return malo;
  const unico = args.length === 1 ? args[0]! : VACIO;
  if (!esRango(unico)) return FUN[nombre]!(args);
  const hecho = unico.hechas.get(nombre) ?? FUN[nombre]!(args);
  unico.hechas.set(nombre, hecho);
  return hecho;
}
