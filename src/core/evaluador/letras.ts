import { EvalError } from '../comun/errores';
import { lecturaDudosa, resolveSym } from '../unidades/registro';
import { type Ambito, avisa, type Contexto } from './contexto';
import { PREFIJADAS_CORRIENTES, SIN_PREFIJO_CORRIENTES } from './corrientes';
import { producto } from './operaciones';
import { nombreUnidad } from './unidad';
import type { Valor } from './valores';
import { variableOFallo } from './variables';

const DOS_O_TRES = /^[A-Za-z]{2,3}$/;
const VARIAS = /^[A-Za-z]{2,}$/;
const FALLO = Symbol('fallo');

const conPuntos = (nombre: string): string => [...nombre].join('·');

/** The values of the name's letters when every one of them is a variable visible from here. */
function valoresDeLetras(nombre: string, ambito: Ambito | null): Valor[] | null {
  const trozos: Valor[] = [];
  for (const letra of nombre) {
    const valor = variableOFallo(letra, ambito, FALLO);
    if (valor === undefined || valor === FALLO) return null;
    trozos.push(valor as Valor);
  }
  return trozos;
}

/** A name of two or three letters as the product of its one-letter variables; nothing when one of them is missing. */
export function productoDeLetras(nombre: string, ambito: Ambito | null, ctx: Contexto): Valor | undefined {
  if (!ambito || !DOS_O_TRES.test(nombre)) return undefined;
  const trozos = valoresDeLetras(nombre, ambito);
  if (!trozos) return undefined;
  // A power written on the name belongs to its last letter only.
  ctx._pegada = { name: nombre, trozos };
  return trozos.reduce((a, b) => producto(a, b));
}

/** The same for a name that is also a unit: the variables win, with a notice. */
export function productoDeLetrasUnidad(
  nombre: string,
  ambito: Ambito | null,
  ctx: Contexto,
  trasNumero: boolean,
): Valor | undefined {
  if (trasNumero && (PREFIJADAS_CORRIENTES.has(nombre) || SIN_PREFIJO_CORRIENTES.has(nombre))) return undefined;
  const valor = productoDeLetras(nombre, ambito, ctx);
  if (valor === undefined) return undefined;
  const unidad = nombreUnidad(nombre).replace(/\s*\(.*\)$/, '');
  avisa(
    ctx,
    `unidad-pegada:${nombre}`,
    `«${nombre}» se leyó como ${conPuntos(nombre)} (tus variables), no como la unidad ${unidad}. Si querías la unidad, escríbela en redonda (elígela en la lista de unidades).`,
  );
  return valor;
}

/** Checks a prefixed unit whose letters may have been meant as variables: a notice, or a failure that tells both ways. */
export function unidadJunta(nombre: string, ambito: Ambito | null, ctx: Contexto): void {
  if (!VARIAS.test(nombre) || lecturaDudosa(nombre) || !resolveSym(nombre)?.prefijado) return;
  const letras = [...new Set(nombre)];
  const definidas = letras.every((letra) => variableOFallo(letra, ambito, FALLO) !== undefined);
  const corriente = PREFIJADAS_CORRIENTES.has(nombre);
  if (!definidas && corriente) return;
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
