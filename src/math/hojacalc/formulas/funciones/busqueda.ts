import {
  AJENO,
  aLogico,
  compara,
  error,
  esError,
  esRango,
  plano,
  RangoHC,
  solo,
  VACIO,
  type ValorHC,
} from '../valores';
import { conArgs, de1, type Funcion, ND, VALOR } from './base';

const NO_ESTA = ND('el valor buscado no está');
const FUERA = error('#REF!', 'el índice queda fuera del rango');

/** What a value is looked up by: case and the last digits do not matter. */
const clave = (v: ValorHC): unknown => {
  if (typeof v === 'number') return Number(v.toPrecision(12));
  return typeof v === 'string' ? v.toLowerCase() : v;
};

/** Where each value stands first, worked out once for ranges that many formulas search. */
const indices = new WeakMap<readonly ValorHC[], Map<unknown, number>>();

function exacto(lista: readonly ValorHC[], valor: ValorHC): number {
  let indice = indices.get(lista);
  if (!indice) {
    indice = new Map();
    for (let i = lista.length - 1; i >= 0; i--) if (lista[i] !== VACIO) indice.set(clave(lista[i]!), i);
    indices.set(lista, indice);
  }
  return indice.get(clave(valor)) ?? -1;
}

const mismoTipo = (a: ValorHC, b: ValorHC): boolean => typeof a === typeof b;

/** The last one that does not pass the value, in a list in order; -1 when all do. */
function cercano(lista: readonly ValorHC[], valor: ValorHC, op: '<=' | '>='): number {
  let mejor = -1;
  lista.forEach((v, i) => {
    if (mismoTipo(v, valor) && compara(op, v, valor) === true) mejor = i;
  });
  return mejor;
}

const columnas = new WeakMap<RangoHC, (readonly ValorHC[])[]>();

/** One column of a range; the same list each time. */
function columna(rango: RangoHC, c: number): readonly ValorHC[] {
  if (rango.ncol === 1) return rango.v;
  const hechas = columnas.get(rango) ?? [];
  columnas.set(rango, hechas);
  return (hechas[c] ??= Array.from({ length: rango.nfil }, (_, r) => rango.en(r, c)));
}

/** What is looked for exactly is a pattern to other programs, unless it stands there as it is. */
const noEsta = (valor: ValorHC): ValorHC => (typeof valor === 'string' && /[*?]/.test(valor) ? AJENO : NO_ESTA);

const fila = (rango: RangoHC, r: number): readonly ValorHC[] => rango.v.slice(r * rango.ncol, (r + 1) * rango.ncol);
const comoRango = (v: ValorHC): RangoHC => (esRango(v) ? v : new RangoHC(1, 1, [v]));

const enTabla = (vertical: boolean): Funcion =>
  conArgs(3, 4, ([que, donde, cual, orden = true]) => {
    const tabla = comoRango(donde!);
    const i = de1(Math.trunc)([solo(cual!)]);
    const cerca = aLogico(orden);
    if (typeof i !== 'number') return i;
    if (typeof cerca !== 'boolean') return cerca;
    if (i < 1) return VALOR('las columnas se cuentan desde 1');
    if (i > (vertical ? tabla.ncol : tabla.nfil)) return FUERA;
    const lista = vertical ? columna(tabla, 0) : fila(tabla, 0);
    const valor = solo(que!);
    const k = cerca ? cercano(lista, valor, '<=') : exacto(lista, valor);
    if (k < 0) return cerca ? NO_ESTA : noEsta(valor);
    return vertical ? tabla.en(k, i - 1) : tabla.en(i - 1, k);
  });

const buscar: Funcion = conArgs(2, 3, ([que, donde, resultados]) => {
  const tabla = comoRango(donde!);
  const alto = tabla.nfil >= tabla.ncol;
  const lista = alto ? columna(tabla, 0) : fila(tabla, 0);
  const k = cercano(lista, solo(que!), '<=');
  if (k < 0) return NO_ESTA;
  if (resultados !== undefined) return plano(resultados)[k] ?? FUERA;
  return alto ? tabla.en(k, tabla.ncol - 1) : tabla.en(tabla.nfil - 1, k);
});

const coincidir: Funcion = conArgs(2, 3, ([que, donde, como = 1]) => {
  const modo = de1(Math.sign)([solo(como)]);
  if (typeof modo !== 'number') return modo;
  const lista = plano(donde!);
  const valor = solo(que!);
  const k = modo === 0 ? exacto(lista, valor) : cercano(lista, valor, modo > 0 ? '<=' : '>=');
  if (k >= 0) return k + 1;
  return modo === 0 ? noEsta(valor) : NO_ESTA;
});

/** The nearest one on a side, in a list without order. */
function vecino(lista: readonly ValorHC[], valor: ValorHC, lado: number): number {
  let mejor = -1;
  lista.forEach((v, i) => {
    if (!mismoTipo(v, valor) || compara(lado < 0 ? '<=' : '>=', v, valor) !== true) return;
    if (mejor < 0 || compara(lado < 0 ? '>' : '<', v, lista[mejor]!) === true) mejor = i;
  });
  return mejor;
}

const buscarX: Funcion = conArgs(3, 5, ([que, donde, resultados, siNo, como = 0]) => {
  const modo = de1(Math.sign)([solo(como)]);
  if (typeof modo !== 'number') return modo;
  const lista = plano(donde!);
  const valor = solo(que!);
  const k = exacto(lista, valor);
  const hallado = k < 0 && modo !== 0 ? vecino(lista, valor, modo) : k;
  if (hallado < 0) return siNo === undefined || siNo === VACIO ? NO_ESTA : siNo;
  const salida = comoRango(resultados!);
  if (salida.nfil === lista.length && salida.ncol > 1) return new RangoHC(1, salida.ncol, fila(salida, hallado));
  return salida.v[hallado] ?? FUERA;
});

const indice: Funcion = conArgs(2, 3, ([de, r = 0, c]) => {
  const rango = comoRango(de!);
  const i = de1(Math.trunc)([solo(r)]);
  const j = de1(Math.trunc)([solo(c ?? 0)]);
  if (typeof i !== 'number') return i;
  if (typeof j !== 'number') return j;
  // A single row is counted along.
  const [y, x] = c === undefined && rango.nfil === 1 ? [1, i] : [i, j || (rango.ncol === 1 ? 1 : 0)];
  if (y < 0 || x < 0 || y > rango.nfil || x > rango.ncol) return FUERA;
  if (y === 0 && x === 0) return rango;
  if (y === 0) return new RangoHC(rango.nfil, 1, columna(rango, x - 1));
  return x === 0 ? new RangoHC(1, rango.ncol, fila(rango, y - 1)) : rango.en(y - 1, x - 1);
});

export const busqueda: Record<string, Funcion> = {
  VLOOKUP: enTabla(true),
  HLOOKUP: enTabla(false),
  LOOKUP: buscar,
  XLOOKUP: buscarX,
  MATCH: coincidir,
  INDEX: indice,
  ROWS: conArgs(1, 1, ([v]) => (esError(v!) ? v : comoRango(v!).nfil)),
  COLUMNS: conArgs(1, 1, ([v]) => (esError(v!) ? v : comoRango(v!).ncol)),
};
