import { type DependencyError, EvalError, NecesitaSimbolico } from '../../comun/errores';
import { COMANDOS, DE_LIBRO, TAPABLES } from '../../lenguaje/funciones';
import type { Nodo, NodoCall } from '../../lenguaje/tipos';
import type { Ambito, Contexto } from '../contexto';
import { loDeDentro } from '../corrientes';
import { evaluate } from '../despacho';
import { esEscalar } from '../escalares';
import { producto } from '../operaciones';
import { type Fn, isFn, isMatrix, isQuantity, type Valor } from '../valores';
import { masAbajo, variableOFallo, variableQueTapa } from '../variables';
import { aplicar } from './aplica';
import { CALCULO } from './calculo';
import { COMPLEJAS, conRaya, FASORES } from './complejas';
import { DE_CONJUNTOS, DIAGRAMAS } from './conjuntos';
import { CONTEO } from './conteo';
import { ENTEROS } from './enteros';
import { ESTADISTICA } from './estadistica';
import { LISTAS } from './listas';
import { MAGNITUDES } from './magnitudes';
import { MATRICES } from './matrices';
import { CONDICIONES, PASOS } from './pasos';
import { LOGARITMOS, POTENCIAS } from './potencias';
import { REDONDEO } from './redondeo';
import { porElementos, SERIES } from './series';
import { type Interna, MUCHOS, type Perezosa } from './tipos';
import { TRIGONOMETRIA } from './trigonometria';

/** The functions that take the values of their arguments. */
export const INTERNAS: ReadonlyMap<string, Interna> = new Map(
  [
    TRIGONOMETRIA,
    POTENCIAS,
    REDONDEO,
    ENTEROS,
    PASOS,
    LISTAS,
    ESTADISTICA,
    MAGNITUDES,
    COMPLEJAS,
    MATRICES,
    DE_CONJUNTOS,
  ].flatMap((tabla) => Object.entries(tabla)),
);

const PEREZOSAS: ReadonlyMap<string, Perezosa> = new Map(
  [LOGARITMOS, CONDICIONES, CONTEO, FASORES, DIAGRAMAS, SERIES, CALCULO].flatMap((tabla) => Object.entries(tabla)),
);

/** True when numbers answer a call of that name. */
export const contesta = (nombre: string): boolean => INTERNAS.has(nombre) || PEREZOSAS.has(nombre);

const FALLO = Symbol('fallo');

/** A matrix written in an argument, or the name of one: that system is solved with numbers. */
function llevaMatriz(nodo: Nodo, ambito: Ambito | null): boolean {
  switch (nodo.type) {
    case 'matrix':
      return true;
    case 'group':
    case 'neg':
      return llevaMatriz(nodo.arg, ambito);
    case 'bin':
      return llevaMatriz(nodo.left, ambito) || llevaMatriz(nodo.right, ambito);
    case 'call':
      return nodo.args.some((a) => llevaMatriz(a, ambito));
    case 'id': {
      const v = variableOFallo(nodo.name, ambito, FALLO);
      return v !== undefined && v !== FALLO && isMatrix(v);
    }
    default:
      return false;
  }
}

/** True when a call is work for the algebra engine. */
export function esComando(nodo: NodoCall, ambito: Ambito | null): boolean {
  const escrito = nodo.rawName ?? nodo.name;
  if (COMANDOS.has(escrito)) return true;
  return nodo.name === 'resolver' && !nodo.args.some((a) => llevaMatriz(a, ambito));
}

/** A block program takes its arguments unread: it has named ones, and a text may be one. */
function conNodos(fn: Fn, args: Nodo[], ambito: Ambito | null, ctx: Contexto): Valor {
  const evalua = (nodo: Nodo): Valor => {
    const antes = ctx.textoEn;
    ctx.textoEn = (ctx.depth ?? 0) + 1;
    try {
      return evaluate(nodo, ambito, ctx);
    } finally {
      ctx.textoEn = antes;
    }
  };
  return fn.nativoNodos!(args, evalua, ambito, ctx);
}

/** C(5, 2) below a variable C, which has no use for two numbers. A variable further down changes nothing. */
function exigeLibre(nodo: NodoCall, ambito: Ambito | null): void {
  const { name, rawName: letra = '' } = nodo;
  if (variableQueTapa(letra, ambito) === undefined) return;
  const motivo = { clase: 'letra-de-libro', letra } as const;
  throw new EvalError(`«${letra}» es aquí tu variable. Para contar, escribe ${name}(n, k).`, nodo, motivo);
}

/** Whether a call has the letter of a textbook for its name. */
export const esDeLibro = ({ name, rawName }: NodoCall): boolean =>
  rawName !== undefined && rawName !== name && DE_LIBRO.has(rawName);

/** Functions that are called with one number; to find the mean or the maximum it takes several. */
const DE_UN_NUMERO: ReadonlySet<string> = new Set([TRIGONOMETRIA, POTENCIAS, LOGARITMOS].flatMap(Object.keys));

/** What the sheet calls so. Above «media := 5», which is no function, media(x) is the mean. */
function loLlamado(nombre: string, esInterna: boolean, ambito: Ambito | null): Valor | undefined {
  try {
    return ambito?.get(nombre);
  } catch (error) {
    if (esInterna && masAbajo(error) && !(error as DependencyError).sinValor) return undefined;
    throw error;
  }
}

/** What the sheet makes of the called name: one of its functions, or a variable that multiplies. */
function deLaHoja(nodo: NodoCall, ambito: Ambito | null, ctx: Contexto): Valor | undefined {
  const { name, rawName, args } = nodo;
  if (esDeLibro(nodo)) {
    exigeLibre(nodo, ambito);
    return undefined;
  }
  // The name as the user wrote it wins: "media" may be a variable of the sheet, and H(t) is the step only without an H.
  const esTapable = rawName !== undefined && TAPABLES.has(rawName);
  const esInterna = contesta(name) && !esTapable;
  const escrito = rawName === undefined ? undefined : loLlamado(rawName, esInterna, ambito);
  const valor = escrito ?? (esTapable ? undefined : loLlamado(name, esInterna, ambito));
  if (valor === undefined) return undefined;
  if (isFn(valor)) {
    if (valor.nativoNodos) return conNodos(valor, args, ambito, ctx);
    const valores = args.map((a) => evaluate(a, ambito, ctx));
    return aplicar(valor, valores, ambito, ctx);
  }
  if (args.length !== 1 || !(isQuantity(valor) || isMatrix(valor))) return undefined;
  if (!esInterna) return producto(valor, evaluate(args[0]!, ambito, ctx));
  // media(notas) and log(100) are calls below «media := 5,3» and «log := 2» too; valor(1 + 0,21) is a product
  const factor = DE_UN_NUMERO.has(name) ? null : porElementos(args[0]!, ambito, ctx);
  return factor && esEscalar(factor) ? producto(valor, factor) : undefined;
}

/** In a Spanish message "sin" is the word for "without". */
const EN_ESPANOL = new Map([
  ['sin', 'sen'],
  ['asin', 'arcsen'],
  ['sinh', 'senh'],
  ['asinh', 'arcsenh'],
]);
export const enEspanol = (funcion: string): string => EN_ESPANOL.get(funcion) ?? funcion;

/** sen(0,5) with a decimal comma is a call with two numbers. */
function pistaDecimal([a, b, ...mas]: Nodo[]): string {
  const escritos = mas.length === 0 && a?.type === 'num' && b?.type === 'num' && Number.isInteger(a.value);
  return escritos ? ` En la hoja el decimal va con PUNTO: ${a.text}.${b.text}` : '';
}

const conSigno = ({ name, rawName }: NodoCall): boolean => rawName === undefined && name.startsWith('factorial');

const nombreEscrito = ({ name, rawName }: NodoCall): string => enEspanol(rawName ?? name);

/** Throws where a built-in function has got more values than it takes, or fewer. */
export function exigeCuantos(nodo: NodoCall): void {
  const { name, args } = nodo;
  const [minimo, maximo] = INTERNAS.get(name) ?? [0, Infinity];
  if (args.length >= minimo && args.length <= maximo) return;
  const espera = minimo === maximo ? `${minimo}` : maximo === Infinity ? `${minimo} o más` : `de ${minimo} a ${maximo}`;
  throw new EvalError(
    `${nombreEscrito(nodo)} espera ${espera} argumento(s) y recibió ${args.length}.${maximo === 1 ? pistaDecimal(args) : ''}`,
    nodo,
    { clase: 'argumentos', caben: maximo, hay: args.length },
  );
}

function interna([minimo, maximo, f]: Interna, nodo: NodoCall, ambito: Ambito | null, ctx: Contexto): Valor {
  const { args } = nodo;
  const nombre = nombreEscrito(nodo);
  exigeCuantos(nodo);
  // media(x²), and the data of cuartil(x², 1)
  const conDatos = maximo === MUCHOS && args.length === minimo;
  const valores = args.map((a, i) => (conDatos && i === 0 ? porElementos : evaluate)(a, ambito, ctx));
  const llamada = { nombre, nodo, ambito, ctx };
  const letras = conSigno(nodo) && args[0]?.type === 'id' && ctx._pegada?.name === args[0].name && ctx._pegada.trozos;
  // xy! is x·y!, as in xy² only the y is squared
  return letras ? [...letras.slice(0, -1), f(letras.slice(-1), llamada)].reduce(producto) : f(valores, llamada);
}

/** log[H] is log H, as 2·[H] is 2·H. */
function sinCorchetes(nodo: NodoCall): NodoCall {
  const args = nodo.args.map(loDeDentro);
  return args.every((a, i) => a === nodo.args[i]) ? nodo : { ...nodo, args };
}

/** The value of a call: a sheet function, a variable that multiplies, or a built-in function. */
export function call(escrita: NodoCall, ambito: Ambito | null, ctx: Contexto): Valor {
  const nodo = DE_UN_NUMERO.has(escrita.name) ? sinCorchetes(escrita) : escrita;
  // First of all, so that a command that shares its name with a numeric function is never computed with numbers.
  if (esComando(nodo, ambito)) throw new NecesitaSimbolico();
  const propio = deLaHoja(nodo, ambito, ctx);
  if (propio !== undefined) return propio;
  const raya = nodo.rawName === 'overline' ? conRaya(nodo, ambito) : undefined;
  if (raya !== undefined) return raya;
  const perezosa = PEREZOSAS.get(nodo.name);
  if (perezosa) return perezosa(nodo, ambito, ctx);
  const ficha = INTERNAS.get(nodo.name);
  if (ficha) return interna(ficha, nodo, ambito, ctx);
  throw new EvalError(`No conozco la función «${nodo.rawName ?? nodo.name}».`, nodo);
}
