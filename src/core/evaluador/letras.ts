import { EvalError } from '../comun/errores';
import { comoLista, letrasDe, trasSigma } from '../lenguaje/letras';
import { SIN_DIMENSION } from '../unidades/dimension';
import { scalar } from '../unidades/magnitud';
import { lecturaDudosa, resolveSym } from '../unidades/registro';
import { avisaTemperaturas } from './absolutas';
import { type Ambito, avisa, type Contexto } from './contexto';
import { esCorriente, PREFIJADAS_CORRIENTES, PREFIJADAS_SABIDAS } from './corrientes';
import { evaluate } from './despacho';
import { comoConstante, constanteFisica } from './fisicas';
import { producto } from './operaciones';
import { nombreUnidad } from './unidad';
import { Cx, isFn, isMatrix, type Valor } from './valores';
import { masAbajo, variableOFallo } from './variables';

const VARIAS = /^[A-Za-z]{2,}$/;
const FALLO = Symbol('fallo');

const conPuntos = (nombre: string): string => (letrasDe(nombre) ?? [...nombre]).join('·');

export const IMAGINARIA = new Cx(0, 1, SIN_DIMENSION);

type DeLetra = (letra: string) => Valor | undefined;

/** What the sheet says of a letter written alone: its value, nothing, or why it has none. */
function laVariable(letra: string, ambito: Ambito): Valor | undefined | Error {
  try {
    const valor = ambito.get(letra);
    return valor !== undefined && isFn(valor) ? undefined : valor;
  } catch (error) {
    if (error instanceof Error) return error;
    throw error;
  }
}

/**
 * The values of the name's letters when every one of them has one. Where one is defined and cannot be read, the product
 * fails as it does with its dots; `esUnidad`: but what is only defined further down leaves the unit as it is. `trasNumero`:
 * also when the other letter has its value, since the 50 mg below a mass m wait for no g.
 */
function valoresDeLetras(
  nombre: string,
  ambito: Ambito | null,
  sinVariable: DeLetra,
  esUnidad = false,
  trasNumero = false,
): Valor[] | null {
  const letras = ambito && letrasDe(nombre);
  if (!letras) return null;
  const leidas = letras.map((letra) => laVariable(letra, ambito) ?? sinVariable(letra));
  if (leidas.includes(undefined)) return null;
  const fallos = leidas.filter((v) => v instanceof Error);
  if (esUnidad && fallos.length > 0 && (trasNumero ? fallos : leidas).every(masAbajo)) return null;
  if (fallos[0]) throw fallos[0];
  return leidas as Valor[];
}

/** The product of the letters. A power written on the name belongs to its last letter only. */
function multiplicadas(nombre: string, trozos: Valor[], ctx: Contexto): Valor {
  ctx._pegada = { name: nombre, trozos };
  avisaTemperaturas(trozos, ctx);
  return trozos.reduce((a, b) => producto(a, b));
}

/** Σx of a list x. */
function sumaDeLista(nombre: string, ambito: Ambito | null, ctx: Contexto): Valor | undefined {
  const lista = comoLista(nombre).find((n) => {
    const v = ambito?.get(n);
    return v !== undefined && isMatrix(v);
  });
  if (lista === undefined) return undefined;
  return evaluate({ type: 'call', name: 'Sum', args: [{ type: 'id', name: lista }] }, ambito, ctx);
}

/**
 * Glued letters as the product of their variables; nothing when one of them is missing. A letter may also be a
 * constant: mc², nRT.
 */
export function productoDeLetras(nombre: string, ambito: Ambito | null, ctx: Contexto): Valor | undefined {
  const sumada = trasSigma(nombre);
  if (sumada !== null) return sumaDeLista(sumada, ambito, ctx);
  const constantes: string[] = [];
  const trozos = valoresDeLetras(nombre, ambito, (letra) => {
    // R + iX, and a + bi with the letters that books give to complex numbers: v_i is more often typed as vi
    if (letra === 'i' && (nombre.startsWith('i') || /^[abcdky]i$/.test(nombre))) return IMAGINARIA;
    if (letra === 'pi') return scalar(Math.PI);
    constantes.push(letra);
    return constanteFisica(letra);
  });
  if (!trozos) return undefined;
  for (const letra of constantes) comoConstante(letra, ctx);
  return multiplicadas(nombre, trozos, ctx);
}

/** The same for a name that is also a unit: the variables win, with a notice. */
export function productoDeLetrasUnidad(
  nombre: string,
  ambito: Ambito | null,
  ctx: Contexto,
  trasNumero: boolean,
): Valor | undefined {
  if (trasNumero && esCorriente(nombre)) return undefined;
  const trozos = valoresDeLetras(nombre, ambito, () => undefined, true, trasNumero);
  if (!trozos) return undefined;
  const unidad = nombreUnidad(nombre).replace(/\s*\(.*\)$/, '');
  avisa(
    ctx,
    `unidad-pegada:${nombre}`,
    `«${nombre}» se leyó como ${conPuntos(nombre)} (tus variables), no como la unidad ${unidad}. Si querías la unidad, escríbela en redonda (elígela en la lista de unidades).`,
    {},
  );
  return multiplicadas(nombre, trozos, ctx);
}

/** Checks a prefixed unit whose letters may have been meant as variables: a notice, or a failure that tells both ways. */
export function unidadJunta(nombre: string, ambito: Ambito | null, ctx: Contexto): void {
  const unidad = VARIAS.test(nombre) && !lecturaDudosa(nombre) ? resolveSym(nombre) : null;
  if (!unidad?.prefijado) return;
  const letras = [...new Set(nombre)];
  const definidas = letras.every((letra) => variableOFallo(letra, ambito, FALLO) !== undefined);
  const corriente = PREFIJADAS_CORRIENTES.has(nombre) || PREFIJADAS_CORRIENTES.has(unidad.sym);
  if (!definidas && corriente) return;
  const ninguna = letras.every((letra) => variableOFallo(letra, ambito, FALLO) === undefined);
  if (ninguna && PREFIJADAS_SABIDAS.has(nombre)) return;
  const leida = `«${nombre}» se leyó como ${nombreUnidad(nombre)}`;
  if (!definidas) {
    avisa(
      ctx,
      `rara:${nombre}`,
      `${leida}, una unidad poco corriente. Si querías un producto de variables, escribe el punto: ${conPuntos(nombre)}.`,
    );
    return;
  }
  const variables = letras.map((letra) => `«${letra}»`).join(' y ');
  if (!corriente) {
    throw new EvalError(
      `«${nombre}» se leería como ${nombreUnidad(nombre)}, pero tienes las variables ${variables}. Si es su producto, escribe el punto: ${conPuntos(nombre)}. Si de verdad es la unidad, elígela en la lista de unidades (se escribe en redonda).`,
    );
  }
  avisa(
    ctx,
    `junta:${nombre}`,
    `${leida} aunque tienes las variables ${variables}. Si es su producto, escribe el punto: ${conPuntos(nombre)}.`,
  );
}
