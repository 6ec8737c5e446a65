import type { Ambito } from './contexto';
import { type Fn, isFn, type Valor } from './valores';

/** The name is defined only further down the sheet. */
export const masAbajo = (error: unknown): boolean => (error as { masAbajo?: boolean } | null)?.masAbajo === true;

/** Whether a name is defined, and only further down. */
export function soloAbajo(nombre: string, ambito: Ambito | null): boolean {
  try {
    ambito?.get(nombre);
    return false;
  } catch (error) {
    return masAbajo(error);
  }
}

/** What can be read of a sheet: a name that is defined further down, or could not be calculated, has no value. */
export const loQueVale =
  (ambito: Pick<Ambito, 'get'> | null) =>
  (nombre: string): Valor | undefined => {
    try {
      return ambito?.get(nombre);
    } catch {
      return undefined;
    }
  };

/** The sheet as it is read from top to bottom: what stands further down is not there. */
export const desdeArriba = (ambito: Ambito): Ambito => ({
  get: (nombre) => (soloAbajo(nombre, ambito) ? undefined : ambito.get(nombre)),
  isLocal: (nombre) => ambito.isLocal?.(nombre) ?? false,
  hint: (nombre) => ambito.hint?.(nombre),
});

/** A law such as s := v·t above leaves the seconds alone: it gives its letter no value. */
const noTapa = (error: unknown): boolean =>
  masAbajo(error) || (error as { sinValor?: boolean } | null)?.sinValor === true;

/**
 * The variable visible from here that hides a unit or a constant of the same name. A definition further down does not
 * hide, since the sheet is read from top to bottom; neither does a function. Any other failure of the variable is what
 * the user must see.
 */
export function variableQueTapa(nombre: string, ambito: Ambito | null): Valor | undefined {
  if (!ambito) return undefined;
  try {
    const valor = ambito.get(nombre);
    return valor !== undefined && isFn(valor) ? undefined : valor;
  } catch (error) {
    if (noTapa(error)) return undefined;
    throw error;
  }
}

let trasNumero = false;

/** Whether a name is being read where units stand: the m of 5 m. */
export const leeTrasNumero = (): boolean => trasNumero;

/** The same for a name behind a number. */
export function variableTrasNumero(nombre: string, ambito: Ambito | null): Valor | undefined {
  const antes = trasNumero;
  trasNumero = true;
  try {
    return variableQueTapa(nombre, ambito);
  } finally {
    trasNumero = antes;
  }
}

/** The variable's value, or `fallo` when it exists but cannot be read. */
export function variableOFallo<T>(nombre: string, ambito: Ambito | null, fallo: T): Valor | T | undefined {
  try {
    return variableQueTapa(nombre, ambito);
  } catch {
    return fallo;
  }
}

/** The function that the sheet has by that name, seen from here. */
export function funcionDeLaHoja(nombre: string, ambito: Ambito | null): Fn | null {
  try {
    const valor = ambito?.get(nombre);
    return valor !== undefined && isFn(valor) ? valor : null;
  } catch {
    return null;
  }
}
