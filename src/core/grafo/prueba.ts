import { DependencyError } from '../comun/errores';
import type { Valor } from '../evaluador/valores';
import type { NodoGrafo, Resuelto } from './nodo';
import type { Hallado } from './tipos';

/**
 * How the values that equations have found count in the lines below them. A found value takes the place of an older one.
 * For a letter that has no other it counts only where the line fails without it: E := h·f below a height h keeps Planck's
 * constant.
 */
export interface Prueba {
  /** Whether a letter counts that nothing else gives a value. */
  suelta(nombre: string): boolean;
  /** Which answer counts, of a line that has several; null where none of several does. */
  cual: ReadonlyMap<NodoGrafo, number> | null;
  tomados: Map<string, Hallado>;
  ofrecidos: Map<string, Hallado>;
  /** Lines with several answers that were asked for one. */
  varias: Set<NodoGrafo>;
  espera: boolean;
}

let prueba: Prueba | null = null;

let leeEspera = false;

/** What is being calculated reads a formula that still waits. */
export const anotaEspera = (): void => {
  leeEspera = true;
};

/** What a calculation comes to, and whether it reads one that still waits, be it through a function. */
export function conEspera<T>(calcula: () => T): [hecho: T, espera: boolean] {
  const antes = leeEspera;
  leeEspera = false;
  try {
    return [calcula(), leeEspera];
  } finally {
    leeEspera = antes;
  }
}

/** What computes without reading anything above gives what a hand or the clock moves, and keeps it. */
const seMueve = (n: NodoGrafo): boolean => n.evalFn !== null && [...n.nombres()].length === 0;

/** What was found above for a name, where it counts in what is being calculated. */
export function deHallado(nombre: string, { nodo, hallado }: Resuelto, lector: NodoGrafo | null): Valor | undefined {
  // m := lim f(x)/x, which the algebra engine has answered with a number
  if (nodo && nodo === hallado) return nodo.hallazgo?.soluciones?.[0]?.[nombre];
  if (!prueba) return lector?.tomados?.get(nombre);
  if (!hallado?.hallazgo || !(nodo || prueba.suelta(nombre))) return undefined;
  const { soluciones, porque } = hallado.hallazgo;
  const fija = nodo !== null && seMueve(nodo);
  if (!soluciones) {
    if (fija) return undefined;
    prueba.espera = true;
    throw new DependencyError(`«${nombre}» todavía se está calculando más arriba.`, hallado.id, false, true);
  }
  const valor = soluciones[prueba.cual?.get(hallado) ?? 0]?.[nombre];
  if (valor === undefined || (soluciones.length > 1 && !prueba.cual)) return undefined;
  const r = nodo?.result;
  const antes = r?.valores?.[nombre] ?? r?.value;
  const dicho: Hallado = { nombre, valor, de: hallado.id, ...(antes && { antes }), ...(porque && { porque }) };
  prueba[fija ? 'ofrecidos' : 'tomados'].set(nombre, dicho);
  if (fija) return undefined;
  if (soluciones.length > 1) prueba.varias.add(hallado);
  return valor;
}

export const nuevaPrueba = (suelta: Prueba['suelta'], cual: Prueba['cual']): Prueba => ({
  suelta,
  cual,
  tomados: new Map(),
  ofrecidos: new Map(),
  varias: new Set(),
  espera: false,
});

export function bajoPrueba<T>(suya: Prueba, calcula: () => T): T {
  const antes = prueba;
  prueba = suya;
  try {
    return calcula();
  } finally {
    prueba = antes;
  }
}

/** A value that is asked for at a place of the page, where no node stands. */
export function valorConHallados(calcula: () => Valor): Valor {
  const con = (suelta: Prueba['suelta']): Valor => bajoPrueba(nuevaPrueba(suelta, null), calcula);
  try {
    return con(() => false);
  } catch (error) {
    try {
      return con(() => true);
    } catch {
      throw error;
    }
  }
}
