import { EvalError } from '../../comun/errores';
import { grafemas } from '../../comun/texto';
import type { Nodo, NodoCall } from '../../lenguaje/tipos';
import { mcd } from '../../numerico/racional';
import { scalar } from '../../unidades/magnitud';
import { esLetraSuelta, hazConjunto } from '../conjuntos';
import { type Ambito, avisa, type Contexto } from '../contexto';
import { evaluate } from '../despacho';
import { mismoElemento } from '../igualdad';
import {
  Dibujo,
  type DibujoGrupos,
  isConjunto,
  isLetra,
  isMatrix,
  isQuantity,
  isTexto,
  Letra,
  type Valor,
} from '../valores';
import { factorial } from './enteros';
import { circulares, combinaciones, permutaciones, rondas, variaciones } from './grupos';
import { entero, type Perezosa } from './tipos';

/** An argument of a count: a name that nobody defined is one of the objects to arrange. */
function argCombina(nodo: Nodo, ambito: Ambito | null, ctx: Contexto): Valor {
  if (esLetraSuelta(nodo, ambito)) return new Letra(nodo.name);
  const antes = ctx.sinAvisoLetras;
  ctx.sinAvisoLetras = true;
  try {
    return evaluate(nodo, ambito, ctx);
  } finally {
    ctx.sinAvisoLetras = antes;
  }
}

/** The objects that a value holds, or null for a number, which only counts them. */
function elementosDe(v: Valor, repetidos: boolean): Valor[] | null {
  if (isConjunto(v)) return [...v.elems];
  if (isTexto(v)) {
    const letras = grafemas(v.texto).filter((s) => s.trim());
    return repetidos ? letras.map((l) => new Letra(l)) : hazConjunto(letras.map((l) => new Letra(l))).elems;
  }
  if (!isMatrix(v)) return null;
  const celdas: Valor[] = v.data.flat();
  return repetidos ? celdas : hazConjunto(celdas).elems;
}

interface Pedido {
  /** The objects, when they are given and not only counted. */
  elems: Valor[] | null;
  n: number;
  r: number | null;
  /** Every argument that is a number. */
  numeros: number[];
}

const cuenta = (v: Valor, nombre: string): number => entero(v, `cada argumento de ${nombre}`, 0);

/** perm(5, 2), perm({a, b, c}, 2) and perm(a, b, c, 2) all ask the same. */
function pedido({ args, rawName, name }: NodoCall, ambito: Ambito | null, ctx: Contexto, repetidos: boolean): Pedido {
  const nombre = rawName ?? name;
  const valores = args.map((a) => argCombina(a, ambito, ctx));
  if (!valores.length) throw new EvalError(`${nombre} necesita decir de cuántos, o de qué, elementos se trata.`);
  const sueltas = valores.some(isLetra);
  const primero = valores[0]!;
  const elems = sueltas ? valores.filter((v) => !isQuantity(v)) : elementosDe(primero, repetidos);
  const numeros = valores.filter(isQuantity).map((v) => cuenta(v, nombre));
  if (elems) {
    if (numeros.length > 1) throw new EvalError(`${nombre} lleva los elementos y, si acaso, un solo número detrás.`);
    return { elems: repetidos ? elems : hazConjunto(elems).elems, n: elems.length, r: numeros[0] ?? null, numeros };
  }
  if (!valores.every(isQuantity)) cuenta(valores.find((v) => !isQuantity(v))!, nombre);
  return { elems: null, n: numeros[0]!, r: numeros[1] ?? null, numeros };
}

type Clase = DibujoGrupos['clase'];
const ORDENADAS: ReadonlySet<Clase> = new Set(['V', 'VR', 'P', 'PR', 'PC', 'PCR']);
/** As many as a drawing shows; the rest is only counted. */
const MAX_GRUPOS = 120;

const dibuja = (clase: Clase, elems: Valor[], grupos: Iterable<number[]>, total: number): Dibujo => {
  const listados: number[][] = [];
  for (const grupo of grupos) {
    if (listados.length === MAX_GRUPOS) break;
    listados.push(grupo);
  }
  return new Dibujo({
    tipo: 'grupos',
    clase,
    elems,
    grupos: listados,
    total,
    conOrden: ORDENADAS.has(clase),
    circular: clase === 'PC' || clase === 'PCR',
  });
};

const sinRepetir = (n: number, r: number): number => {
  let total = 1;
  for (let k = 0; k < r && total !== 0 && Number.isFinite(total); k++) total *= n - k;
  return total;
};

/** C(n, r) with exact steps: each partial product is itself a count. */
function deNEnR(n: number, r: number): number {
  if (r > n) return 0;
  const menor = Math.min(r, n - r);
  let total = 1;
  for (let k = 1; k <= menor && Number.isFinite(total); k++) total = Math.round((total * (n - menor + k)) / k);
  return total;
}

/** Groups this long say nothing in a drawing. */
const MAX_LARGO = 1000;

const exigeR = (r: number | null, nombre: string): number => {
  if (r !== null) return r;
  throw new EvalError(`${nombre} necesita también de cuántos en cuántos se toman: ${nombre}(5, 2).`);
};

/** A count of groups of r among n, which lists them when their elements are given. */
const deGrupos =
  (
    clase: Clase,
    total: (n: number, r: number) => number,
    grupos: (n: number, r: number) => Iterable<number[]>,
  ): Perezosa =>
  (nodo, ambito, ctx) => {
    const { elems, n, r } = pedido(nodo, ambito, ctx, false);
    const cuantos = exigeR(r, nodo.rawName ?? nodo.name);
    const lados = elems ? elems.length : n;
    if (elems && cuantos > MAX_LARGO) {
      const escrito = nodo.rawName ?? nodo.name;
      throw new EvalError(
        `Grupos de más de ${MAX_LARGO} elementos no se dibujan: escribe ${escrito} solo con números.`,
      );
    }
    const veces = total(lados, cuantos);
    return elems ? dibuja(clase, elems, grupos(lados, cuantos), veces) : scalar(veces);
  };

/** Without r all the elements are put in order. */
const perm: Perezosa = (nodo, ambito, ctx) => {
  const { elems, n, r } = pedido(nodo, ambito, ctx, false);
  const lados = elems ? elems.length : n;
  const todos = r === null;
  const total = todos ? factorial(lados) : sinRepetir(lados, r);
  return elems ? dibuja(todos ? 'P' : 'V', elems, variaciones(lados, r ?? lados), total) : scalar(total);
};

/** The different elements of a list and how often each one comes. */
function repetidos(elems: Valor[]): { distintos: Valor[]; veces: number[] } {
  const distintos: Valor[] = [];
  const veces: number[] = [];
  for (const e of elems) {
    const i = distintos.findIndex((d) => mismoElemento(d, e));
    if (i >= 0) veces[i]!++;
    else {
      distintos.push(e);
      veces.push(1);
    }
  }
  return { distintos, veces };
}

const multinomial = (veces: number[]): number => {
  let [total, n] = [1, 0];
  for (const k of veces) {
    n += k;
    total *= deNEnR(n, k);
  }
  return total;
};

const phi = (n: number): number => Array.from({ length: n }, (_, k) => k + 1).filter((k) => mcd(k, n) === 1).length;

const MAX_RONDA = 1000;

/** Arrangements around a table up to turning it, by Burnside's lemma. */
function rondasB(veces: number[]): number {
  const n = veces.reduce((s, k) => s + k, 0);
  if (n === 0) return 1;
  if (n > MAX_RONDA) throw new EvalError(`PCR cuenta hasta ${MAX_RONDA} elementos en la mesa.`);
  const g = veces.reduce((a, b) => mcd(a, b), 0);
  let total = 0;
  for (let d = 1; d <= g; d++) if (g % d === 0) total += phi(d) * multinomial(veces.map((k) => k / d));
  return Math.round(total / n);
}

/** PR(3, 2, 1) counts the orders of BANANA; PR(a, a, b) lists those of its elements. */
const conRepetidos =
  (
    clase: 'PR' | 'PCR',
    total: (veces: number[]) => number,
    grupos: (veces: number[]) => Iterable<number[]>,
  ): Perezosa =>
  (nodo, ambito, ctx) => {
    const { elems, numeros } = pedido(nodo, ambito, ctx, true);
    if (elems) {
      const { distintos, veces } = repetidos(elems);
      return dibuja(clase, distintos, grupos(veces), total(veces));
    }
    const [n, ...resto] = numeros;
    if (resto.length > 1 && n === resto.reduce((s, k) => s + k, 0)) {
      avisa(
        ctx,
        'repeticiones',
        `Se leyeron ${numeros.length} grupos de elementos iguales (${numeros.join(', ')}). Si ${n} era el total, escribe solo las repeticiones: ${nodo.name}(${resto.join(', ')}).`,
      );
    }
    return scalar(total(numeros));
  };

const PC: Perezosa = (nodo, ambito, ctx) => {
  const { elems, n } = pedido(nodo, ambito, ctx, false);
  const lados = elems ? elems.length : n;
  if (lados === 0) throw new EvalError('PC(0) no tiene sentido: no hay a quién sentar en la mesa.');
  const total = factorial(lados - 1);
  return elems ? dibuja('PC', elems, circulares(lados), total) : scalar(total);
};

export const CONTEO: Record<string, Perezosa> = {
  comb: deGrupos('C', deNEnR, (n, r) => combinaciones(n, r, false)),
  CR: deGrupos(
    'CR',
    (n, r) => (r === 0 ? 1 : deNEnR(n + r - 1, r)),
    (n, r) => combinaciones(n, r, true),
  ),
  VR: deGrupos(
    'VR',
    (n, r) => n ** r,
    (n, r) => variaciones(n, r, true),
  ),
  perm,
  PR: conRepetidos('PR', multinomial, permutaciones),
  PC,
  PCR: conRepetidos('PCR', rondasB, rondas),
};
