import { FUN, PEREZOSAS, RECIBEN_ERRORES } from './funciones';
import type { Aqui } from './funciones/base';
import { nombreEs } from './nombres';
import type { Extremo, NodoHC } from './tipos';
import {
  aNumero,
  aTexto,
  codigoError,
  compara,
  type ErrorHC,
  error,
  esError,
  esRango,
  num,
  solo,
  VACIO,
  type ValorHC,
} from './valores';

/** Where formulas read their cells. */
export interface Celdas {
  celda(a: Extremo): ValorHC;
  rango(a: Extremo, b: Extremo): ValorHC;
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
      return binario(nodo.op, evalua(nodo.l, celdas, aqui), evalua(nodo.r, celdas, aqui));
    case 'fn':
      return llama(nodo.n, nodo.args, celdas, aqui);
    case 'par':
      return evalua(nodo.a, celdas, aqui);
    case 'neg': {
      const n = aNumero(evalua(nodo.a, celdas, aqui));
      return typeof n === 'number' ? -n : n;
    }
    case 'pct': {
      const n = aNumero(evalua(nodo.a, celdas, aqui));
      return typeof n === 'number' ? n / 100 : n;
    }
    case 'vacio':
      return VACIO;
    case 'errlit':
      return error(codigoError(nodo.v));
    case 'nombre':
      return error('#NAME?', `«${nodo.v}» no es una función ni una celda`);
  }
}

function llama(nombre: string, nodos: NodoHC[], celdas: Celdas, aqui: Aqui): ValorHC {
  const da = (nodo: NodoHC): ValorHC => evalua(nodo, celdas, aqui);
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
  const malo = RECIBEN_ERRORES.has(nombre) ? undefined : args.find(esError);
  if (malo) return malo;
  const unico = args.length === 1 ? args[0]! : VACIO;
  if (!esRango(unico)) return FUN[nombre]!(args);
  const hecho = unico.hechas.get(nombre) ?? FUN[nombre]!(args);
  unico.hechas.set(nombre, hecho);
  return hecho;
}
