import { UNIDADES_DE_LETRA } from '../../kits/unidades-de-letra';
import { EvalError } from '../comun/errores';
import { recorre } from '../lenguaje/arbol';
import { ALIAS, BUILTIN_FUNCTIONS } from '../lenguaje/funciones';
import { letrasDe } from '../lenguaje/letras';
import { sigueMedida } from '../lenguaje/mezcladas';
import type { Nodo, NodoBin, NodoId } from '../lenguaje/tipos';
import { PEGADAS } from '../unidades/alias';
import { scalar } from '../unidades/magnitud';
import { lecturaDudosa } from '../unidades/registro';
import type { Quantity } from '../unidades/tipos';
import { CONSTANTES, SOLO_NOTACION } from './constantes';
import { type Ambito, avisa, type Contexto } from './contexto';
import { esNumeroConUnidad, SIN_PREFIJO_CORRIENTES, sinGrupo, soloUnidades } from './corrientes';
import { comoConstante, constanteFisica } from './fisicas';
import { IMAGINARIA, productoDeLetras, productoDeLetrasUnidad, unidadJunta } from './letras';
import { pideArgumento } from './sueltas';
import { conArticulo, nombreUnidad, unaUnidad } from './unidad';
import { Bool, isComplex, isFn, isMatrix, isQuantity, type Matrix, type Valor } from './valores';
import { soloAbajo, variableOFallo, variableQueTapa, variableTrasNumero } from './variables';

export const VALOR_LOGICO: ReadonlyMap<string, boolean> = new Map([
  ['verdadero', true],
  ['true', true],
  ['falso', false],
  ['false', false],
]);

const AUREO = scalar((1 + Math.sqrt(5)) / 2);
const INFINITO = scalar(Number.POSITIVE_INFINITY);
/** Names that are numbers wherever no variable has them. */
const NUMEROS: ReadonlyMap<string, Valor> = new Map<string, Valor>([
  ['pi', scalar(Math.PI)],
  ['π', scalar(Math.PI)],
  ['e', scalar(Math.E)],
  ['i', IMAGINARIA],
  ['iu', IMAGINARIA],
  ['inf', INFINITO],
  ['oo', INFINITO],
  ['infty', INFINITO],
  ['∞', INFINITO],
  ['phi', AUREO],
  ['varphi', AUREO],
  ['φ', AUREO],
]);

/** e, π or φ, where no variable has the name. */
export const esNumeroReal = (nombre: string): boolean => {
  const v = NUMEROS.get(nombre);
  return isQuantity(v) && Number.isFinite(v.si);
};

/** Whether a name is a number, a constant or a unit where no variable has it. */
export const significaAlgo = (nombre: string): boolean =>
  NUMEROS.has(nombre) || constanteFisica(nombre) !== undefined || unaUnidad(nombre) !== null;

/** The numbers of mathematics stay what they are above a variable of their name: e^x above e := 20 cm. */
const DE_SIEMPRE = new Set(['e', 'pi', 'π', 'i']);

/**
 * Where a name stands: in the chain of a number and what multiplies or divides it, given by its top; behind another
 * factor, where a unit is no surprise; or anywhere else.
 */
export type Cadena = NodoBin | 'factor' | null;
const cimaDe = (cadena: Cadena): NodoBin | null => (cadena === 'factor' ? null : cadena);

/** True when something that is no unit is glued to the number's chain: "3 h" is a time, "2 h f" may be an energy. */
function conLetrasPegadas(cima: NodoBin): boolean {
  for (let nodo: Nodo = cima; nodo.type === 'bin'; nodo = sinGrupo(nodo.left)) {
    if (nodo.implicit && soloUnidades(nodo.right, []) === null) return true;
  }
  return false;
}

/** Years are written behind their number, 3 a; in a x, a·x and 1/a the letter is a variable that has no value yet. */
function sonAnos(cima: NodoBin | null): boolean {
  if (!cima || conLetrasPegadas(cima)) return false;
  for (let nodo: Nodo = cima; nodo.type === 'bin'; nodo = sinGrupo(nodo.left)) if (nodo.implicit) return true;
  return false;
}

/** In ½ g t² below a value of g the t is a time that is looked for: no tonne follows a variable. */
function trasVariable(cima: NodoBin | null, ambito: Ambito | null): boolean {
  for (let nodo: Nodo | null = cima; nodo?.type === 'bin'; nodo = sinGrupo(nodo.left)) {
    const nombre = nodo.implicit ? nombreDe(nodo.right) : null;
    if (nombre !== null && variableOFallo(nombre, ambito, undefined) !== undefined) return true;
  }
  return false;
}

/** 1,00728 u is the mass of a particle, to more figures than anybody gives the factor of a vector u. */
function esMasaAtomica(nombre: string, cima: NodoBin): boolean {
  let nodo: Nodo = cima;
  while (nodo.type === 'bin') nodo = sinGrupo(nodo.left);
  return nombre === 'u' && nodo.type === 'num' && /\.\d{3}/.test(String(nodo.value));
}

/** Whether the reader may have meant a variable that the sheet does not have. */
function sorprende(nombre: string, donde: Cadena): boolean {
  if (nombre === 'Ω' || nombre === 'Å') return false;
  if (donde === null) return true;
  if (nombre.length > 1 || (donde !== 'factor' && esMasaAtomica(nombre, donde))) return false;
  return !UNIDADES_DE_LETRA.has(nombre) || (donde !== 'factor' && !esNumeroConUnidad(donde) && conLetrasPegadas(donde));
}

/** Tells what the unit was taken for, where the reader may have meant something else by its name. */
function avisaUnidad(nombre: string, ctx: Contexto, donde: Cadena): void {
  const cadena = cimaDe(donde);
  const constante = cadena && CONSTANTES[nombre];
  if (constante && (!SIN_PREFIJO_CORRIENTES.has(nombre) || conLetrasPegadas(cadena))) {
    avisa(
      ctx,
      `no-constante:${nombre}`,
      `«${nombre}» detrás de un número se leyó como ${conArticulo(nombre)}. Si querías la constante (${constante.desc}), escribe el punto: 2·${nombre}.`,
    );
  } else if (!constante && sorprende(nombre, donde)) {
    avisa(
      ctx,
      `suelta:${nombre}`,
      `«${nombre}» no es una variable de la hoja: se leyó como la unidad (${nombreUnidad(nombre)}). Si querías una variable, dale un valor más arriba.`,
      donde === null ? { suelta: true } : undefined,
    );
  }
}

export function anotaUnidad({ marcas }: Contexto, nombre: string): void {
  if (!marcas) return;
  const unidades = (marcas.unidades ??= []);
  // a sum reads it at every step
  if (!unidades.includes(nombre)) unidades.push(nombre);
}

function comoUnidad(nodo: NodoId, una: Quantity, ambito: Ambito | null, ctx: Contexto, donde: Cadena): Quantity {
  const { name, unitHint } = nodo;
  anotaUnidad(ctx, name);
  const dudosa = lecturaDudosa(name);
  if (dudosa) avisa(ctx, `dudosa:${name}`, dudosa);
  const juntas = PEGADAS.get(name);
  if (juntas) ctx._pegada = { name, trozos: juntas.map((sym) => unaUnidad(sym)!) };
  if (unitHint) return una;
  unidadJunta(name, ambito, ctx);
  if (ctx.avisos) avisaUnidad(name, ctx, donde);
  return una;
}

const nombreDe = (nodo: Nodo): string | null =>
  nodo.type === 'id' ? nodo.name : nodo.type === 'pow' ? nombreDe(nodo.base) : null;

/** True when two variables or more are glued to the number and nothing else: nobody takes ½ m v² for metres. */
function soloVariables(cima: NodoBin, ambito: Ambito | null): boolean {
  let cuantas = 0;
  for (let nodo: Nodo = cima; nodo.type === 'bin'; nodo = sinGrupo(nodo.left)) {
    const nombre = nodo.implicit ? nombreDe(nodo.right) : null;
    if (nombre === null) continue;
    if (variableOFallo(nombre, ambito, undefined) === undefined) return false;
    cuantas++;
  }
  return cuantas > 1;
}

/** A variable that has the name of a unit, standing where a unit could stand. */
function comoVariable(
  nodo: NodoId,
  valor: Valor,
  una: Quantity,
  ambito: Ambito | null,
  ctx: Contexto,
  cadena: NodoBin,
): Valor {
  const { name } = nodo;
  if (ctx.valorPieza) return una;
  const rara = name.length === 1 && !UNIDADES_DE_LETRA.has(name) && !'td'.includes(name);
  // 2A − B: nobody takes a matrix for amperes, as one may a list of times for seconds
  const esTabla = isMatrix(valor) && valor.rows > 1 && valor.cols > 1;
  if (!ctx.avisos || rara || esTabla || soloVariables(cadena, ambito)) return valor;
  avisa(
    ctx,
    `variable:${name}`,
    `«${name}» se leyó como tu variable, no como ${conArticulo(name)}. Si querías la unidad, elígela en la lista de unidades (se escribe en redonda).`,
    { nombre: name, unidad: conArticulo(name) },
  );
  return valor;
}

/** 3h20min typed in one go: how to write the measure. */
function comoMedida(nombre: string): string {
  const [, antes, numero, despues] = /^([A-Za-z]+)(\d+)([A-Za-z]+)$/.exec(nombre) ?? [];
  if (!antes || !despues || !sigueMedida(antes, despues)) return '';
  return ` Si es una medida, separa sus partes: ${antes} ${numero} ${despues}.`;
}

const tieneValor = (nombre: string, ambito: Ambito | null): boolean =>
  variableOFallo(nombre, ambito, undefined) !== undefined;

function sinValor(nombre: string, ambito: Ambito | null, nodo: NodoId): EvalError {
  if (BUILTIN_FUNCTIONS.has(nombre) || ALIAS.has(nombre)) {
    return new EvalError(pideArgumento(nombre), nodo);
  }
  const pista = ambito?.hint?.(nombre);
  // engineers write it so, but «3i + 4j» is a vector
  const imaginaria = nombre === 'j' ? ' (la unidad imaginaria se escribe i)' : '';
  const letras = letrasDe(nombre);
  // the ax of f(x) := ax + 2 lacks its a
  const suya =
    letras?.some((l) => ambito?.isLocal?.(l)) && letras.find((l) => !NUMEROS.has(l) && !tieneValor(l, ambito));
  if (suya) return sinValor(suya, ambito, nodo);
  const producto = letras ? ` Si es un producto, escribe el punto: ${letras.join('·')}.` : '';
  return new EvalError(
    `«${nombre}» todavía no tiene un valor definido${imaginaria}${pista ? `: ${pista}.` : `. Dáselo más arriba, por ejemplo ${nombre} := 2.`}${producto}${comoMedida(nombre)}`,
    nodo,
    { clase: 'sin-valor', nombre },
  );
}

/** A name that no variable has. */
function sinVariable(
  nodo: NodoId,
  unidad: Quantity | null,
  ambito: Ambito | null,
  ctx: Contexto,
  donde: Cadena,
): Valor {
  const { name } = nodo;
  const cadena = cimaDe(donde);
  const esLetra = (name === 'a' && !sonAnos(cadena)) || (name === 't' && trasVariable(cadena, ambito));
  const una = esLetra ? null : unidad;
  if (una) {
    const letras = productoDeLetrasUnidad(name, ambito, ctx, cadena !== null);
    if (letras !== undefined) return letras;
    if (cadena) return comoUnidad(nodo, una, ambito, ctx, cadena);
  }
  const fijo = NUMEROS.get(name);
  if (fijo === AUREO && ctx.marcas) ctx.marcas.aureo = true;
  if (fijo) return fijo;
  const constante = comoConstante(name, ctx);
  if (constante) return constante;
  if (una) return comoUnidad(nodo, una, ambito, ctx, donde);
  const letras = productoDeLetras(name, ambito, ctx);
  if (letras !== undefined) return letras;
  const notacion = SOLO_NOTACION.get(name);
  throw notacion ? new EvalError(notacion, nodo) : sinValor(name, ambito, nodo);
}

/**
 * The value of a name. A variable of the sheet wins over a unit and a constant; a name written upright is the unit, and so
 * is what the reader of measures marked behind a number.
 */
function lookup(nodo: NodoId, ambito: Ambito | null, ctx: Contexto, donde: Cadena = null): Valor {
  const { name } = nodo;
  const cadena = cimaDe(donde);
  const una = unaUnidad(name);
  if (una && nodo.unitHint) return comoUnidad(nodo, una, ambito, ctx, cadena);
  if (ctx.valorPieza && name === 'i') return IMAGINARIA;
  const propio = ambito?.isLocal?.(name) ? ambito.get(name) : undefined;
  if (propio !== undefined) return propio;
  const valor = deLaHoja(name, ambito, una !== null, cadena !== null, ctx);
  if (valor === undefined) return sinVariable(nodo, una, ambito, ctx, donde);
  if (name === 'i' && cadena) {
    avisa(
      ctx,
      'variable:i',
      '«i» se leyó como tu variable, no como la unidad imaginaria. Si querías la imaginaria, escribe iu.',
      {},
    );
  }
  return una && cadena ? comoVariable(nodo, valor, una, ambito, ctx, cadena) : valor;
}

/**
 * The sheet's value of a name. Behind a number the unit stands in for a definition further down, and so do the numbers of
 * mathematics; elsewhere nothing does.
 */
function deLaHoja(
  nombre: string,
  ambito: Ambito | null,
  esUnidad: boolean,
  trasNumero: boolean,
  { marcas }: Contexto,
): Valor | undefined {
  if (esUnidad && trasNumero) return variableTrasNumero(nombre, ambito);
  if (DE_SIEMPRE.has(nombre) && soloAbajo(nombre, ambito)) {
    if (marcas) marcas.abajo = true;
    return undefined;
  }
  const valor = ambito?.get(nombre);
  return esUnidad && valor !== undefined && isFn(valor) ? undefined : valor;
}

/** A sum over a long vector reads it once for each term; it is looked through once. */
const finitas = new WeakMap<Matrix, boolean>();

function matrizFinita(m: Matrix): boolean {
  const sabida = finitas.get(m);
  if (sabida !== undefined) return sabida;
  const es = m.data.every((fila) => fila.every(finita));
  finitas.set(m, es);
  return es;
}

function finita(v: Valor): boolean {
  if (isQuantity(v)) return Number.isFinite(v.si);
  if (isComplex(v)) return Number.isFinite(v.re) && Number.isFinite(v.im);
  return !isMatrix(v) || matrizFinita(v);
}

/** cos φ without a φ on the sheet: no angle is the golden ratio. */
export function exigeAngulo(nodo: Nodo, ambito: Ambito | null): void {
  recorre(nodo, (n) => {
    if (n.type === 'id' && NUMEROS.get(n.name) === AUREO && !ambito?.isLocal?.(n.name) && !ambito?.get(n.name))
      throw sinValor(n.name, ambito, n);
    return undefined;
  });
}

/** The value of a name node: a logic word, or what `lookup` finds. */
export function nombre(nodo: NodoId, ambito: Ambito | null, ctx: Contexto, cadena: Cadena = null): Valor {
  const logico = VALOR_LOGICO.get(nodo.name);
  if (logico !== undefined && !ambito?.isLocal?.(nodo.name) && variableQueTapa(nodo.name, ambito) === undefined) {
    return new Bool(logico);
  }
  const valor = lookup(nodo, ambito, ctx, cadena);
  if (ctx.marcas && !finita(valor)) ctx.marcas.infinito = true;
  return valor;
}
