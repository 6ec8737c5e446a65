import { EvalError, NecesitaSimbolico } from '../../comun/errores';
import { toText } from '../../lenguaje/imprime';
import { MAX_NUMERADA, sinIndice } from '../../lenguaje/letras';
import type { Nodo } from '../../lenguaje/tipos';
import { scalar } from '../../unidades/magnitud';
import type { Quantity } from '../../unidades/tipos';
import { type Ambito, avisa, type Contexto } from '../contexto';
import { evaluate } from '../despacho';
import { esEscalar } from '../escalares';
import { cifra } from '../frase';
import { esVectorM } from '../matriz/forma';
import { unIndice } from '../matriz/indexa';
import { producto, suma } from '../operaciones';
import { isMatrix, isQuantity, type Matrix, tipo, type Valor, vec } from '../valores';
import { conLimites } from './sin-limites';
import type { Perezosa } from './tipos';

/** More terms than this belong to the algebra engine. */
const MAX_SALTO = 200000;

/** One name whose value changes: the index of a sum, without a new scope for each term. */
class Indice implements Ambito {
  k = 0;
  constructor(
    private readonly nombre: string,
    private readonly fondo: Ambito | null,
  ) {}
  get(nombre: string): Valor | undefined {
    if (nombre === this.nombre) return scalar(this.k);
    const base = sinIndice(nombre, this.nombre);
    return base === null ? this.fondo?.get(nombre) : this.elemento(nombre, base);
  }
  /** x_i: an element of the list x_i or x, or else the variable x_2 when i is 2. */
  private elemento(nombre: string, base: string): Valor | undefined {
    const esLista = (v: Valor | undefined): v is Matrix => v !== undefined && isMatrix(v) && esVectorM(v);
    const propia = this.fondo?.get(nombre);
    if (propia !== undefined) return esLista(propia) ? unIndice(propia, this.k) : propia;
    const lista = this.fondo?.get(base);
    if (esLista(lista)) return unIndice(lista, this.k);
    return this.k >= 0 && this.k <= MAX_NUMERADA ? this.fondo?.get(`${base}_${this.k}`) : undefined;
  }
  isLocal(nombre: string): boolean {
    return nombre === this.nombre || (this.fondo?.isLocal?.(nombre) ?? false);
  }
  hint(nombre: string): string | undefined {
    return this.fondo?.hint?.(nombre);
  }
}

const esSuma = (n: Nodo): n is Extract<Nodo, { type: 'bin' }> => n.type === 'bin' && (n.op === '+' || n.op === '-');

/** Tells that an operator took everything up to the "=" as its body, when that is a sum without parentheses. */
export function avisoCuerpoSuelto(cuerpo: Nodo, simbolo: string, nombre: string, ctx: Contexto): void {
  if (!ctx.avisos || !esSuma(cuerpo)) return;
  let primero: Nodo = cuerpo;
  while (esSuma(primero)) primero = primero.left;
  const [todo, primerTexto] = [toText(cuerpo), toText(primero)];
  if (!primerTexto || !todo.startsWith(primerTexto)) return;
  const resto = todo.slice(primerTexto.length).trim();
  avisa(
    ctx,
    `cuerpo:${simbolo}`,
    `${simbolo} se aplicó a todo lo que le sigue: se calculó ${simbolo}(${todo}). Si querías (${simbolo} ${primerTexto}) ${resto}, encierra la ${nombre} entre paréntesis; si era ${simbolo}(${todo}), ponle paréntesis a lo de dentro y este aviso no sale.`,
  );
}

interface Operador {
  nombre: 'sumatoria' | 'productoria';
  simbolo: 'Σ' | 'Π';
  junta(a: Valor, b: Valor): Valor;
  vacio: number;
}
const SUMATORIA: Operador = { nombre: 'sumatoria', simbolo: 'Σ', junta: (a, b) => suma(a, b, '+'), vacio: 0 };
const PRODUCTORIA: Operador = { nombre: 'productoria', simbolo: 'Π', junta: producto, vacio: 1 };

function limite(v: Valor, nombre: string): number {
  if (!isQuantity(v) || !v.isDimensionless()) {
    throw new EvalError(`Los límites de la ${nombre} deben ser números enteros sin unidades.`);
  }
  // An infinite series has no last term to add.
  if (!Number.isFinite(v.si)) throw new NecesitaSimbolico();
  const n = Math.round(v.si);
  if (Math.abs(v.si - n) <= 1e-9 * Math.max(1, Math.abs(v.si))) return n;
  throw new EvalError(
    `Los límites de la ${nombre} tienen que ser números ENTEROS (llegó ${cifra(v.si)}): el índice va de uno en uno, de un entero al siguiente.`,
  );
}

function revisa(termino: Valor, total: Valor | null, { nombre }: Operador): void {
  if (!esEscalar(termino) && !isMatrix(termino)) {
    throw new EvalError(
      `Cada término de la ${nombre} debe ser una magnitud, un vector o una matriz (llegó ${tipo(termino)}).`,
    );
  }
  if (nombre === 'productoria' && isMatrix(termino) && termino.rows !== termino.cols) {
    throw new EvalError(
      `La productoria de matrices necesita matrices CUADRADAS (llegó una de ${termino.rows}×${termino.cols}). Multiplicar dos vectores columna no está definido: para la resultante de varios vectores usa la sumatoria Σ.`,
    );
  }
  if (total && isMatrix(total) !== isMatrix(termino)) {
    throw new EvalError(
      `Los términos de la ${nombre} no son todos de la misma clase: unos dan ${tipo(total)} y otros ${tipo(termino)}. Revisa el cuerpo de la ${nombre}.`,
    );
  }
}

const acumula =
  (operador: Operador): Perezosa =>
  ({ args }, ambito, ctx) => {
    const { nombre, simbolo, junta, vacio } = operador;
    const [cuerpo, indice, abajo, arriba] = (args.length === 1 && conLimites(args[0]!, ambito)) || args;
    if (!cuerpo || !indice || !abajo || !arriba) {
      throw new EvalError(
        `La ${nombre} necesita índice y límites: escribe el índice debajo (i=1) y el tope arriba (n).`,
      );
    }
    if (indice.type !== 'id') throw new EvalError(`El índice de la ${nombre} debe ser una letra.`);
    const [i0, i1] = [abajo, arriba].map((n) => limite(evaluate(n, ambito, ctx), nombre)) as [number, number];
    avisoCuerpoSuelto(cuerpo, simbolo, nombre, ctx);
    if (i1 - i0 > MAX_SALTO) throw new NecesitaSimbolico();
    const local = new Indice(indice.name, ambito);
    let total: Valor | null = null;
    for (let k = i0; k <= i1; k++) {
      local.k = k;
      const termino = evaluate(cuerpo, local, ctx);
      revisa(termino, total, operador);
      total = total === null ? termino : junta(total, termino);
    }
    return total ?? scalar(vacio);
  };

export const SERIES: Record<string, Perezosa> = { Sum: acumula(SUMATORIA), Product: acumula(PRODUCTORIA) };

/** What an expression is for each value of the lists in it; null where it has none, or would be a list for each. */
function deCadaValor(cuerpo: Nodo, ambito: Ambito | null, ctx: Contexto): Matrix | null {
  const [termino, indice, , largo] = conLimites(cuerpo, ambito) ?? [];
  if (indice?.type !== 'id' || largo?.type !== 'num') return null;
  const local = new Indice(indice.name, ambito);
  const valores = Array.from({ length: largo.value }, (_, k) => {
    local.k = k + 1;
    return evaluate(termino!, local, ctx);
  });
  return valores.every(esEscalar) ? vec(valores) : null;
}

/**
 * suma(x²), media((x − 2)²): what cannot be done with a list as a whole is done with each of its values. So is what would make
 * one number of it, since a single number has no mean: media(x·y) is that of the products, media(|x|) that of the distances.
 */
export function porElementos(cuerpo: Nodo, ambito: Ambito | null, ctx: Contexto): Valor {
  let entero: Valor;
  try {
    entero = evaluate(cuerpo, ambito, ctx);
  } catch (error) {
    const valores = error instanceof EvalError ? deCadaValor(cuerpo, ambito, ctx) : null;
    if (!valores) throw error;
    return valores;
  }
  return (esEscalar(entero) && deCadaValor(cuerpo, ambito, ctx)) || entero;
}

/** A point or a limit of calculus as a quantity. */
export function punto(nodo: Nodo, ambito: Ambito | null, ctx: Contexto, nombre: string): Quantity {
  const v = evaluate(nodo, ambito, ctx);
  if (isQuantity(v)) return v;
  throw new EvalError(`${nombre} necesita un número o una magnitud, no ${tipo(v)}.`);
}
