import { UNIDADES_DE_LETRA } from '../../kits/unidades-de-letra';
import { DependencyError } from '../comun/errores';
import { Fn, isFn, type Valor } from '../evaluador/valores';
import { leeTrasNumero } from '../evaluador/variables';
import { isUnit } from '../unidades/registro';
import type { NodoGrafo, Resuelto } from './nodo';
import type { Hallado, Resultado } from './tipos';

/**
 * How the values that equations have found count in the lines below them. A found value takes the place of an older one.
 * For a letter that has no other it counts only where the line fails without it: E := h·f below a height h keeps Planck's
 * constant.
 */
export interface Prueba {
  /** Whether a letter counts that nothing else gives a value. `enRegla`: it stands in a function that is asked. */
  suelta(nombre: string, enRegla: boolean): boolean;
  /**
   * Which answer counts, of a line that has several; null where none of several does. `SE_ELIGE`: the name has no value until
   * somebody has chosen one.
   */
  cual: ReadonlyMap<NodoGrafo, number> | typeof SE_ELIGE | null;
  tomados: Map<string, Hallado>;
  ofrecidos: Map<string, Hallado>;
  /** Lines with several answers that were asked for one. */
  varias: Set<NodoGrafo>;
  /** The answers among which somebody has to choose. */
  porElegir: Hallado[][] | null;
  espera: boolean;
}

export const SE_ELIGE = 'se elige';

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

/** What is said of names that have several answers above. */
export const pideElegir = (...nombres: string[]): string =>
  `${nombres.map((n) => `«${n}»`).join(', ')} tiene más arriba varios valores: elige con cuál se cuenta.`;

const enSistema = ({ hallazgo }: NodoGrafo): { enSistema?: true } => (hallazgo?.enSistema ? { enSistema: true } : {});

/** What is said of letters that a system above looks for. */
const pideSistema = (...nombres: string[]): string =>
  `Las ecuaciones de arriba forman un sistema sin resolver, y de él sale ${nombres.map((n) => `«${n}»`).join(', ')}.`;

/** Why a name that was found above has no value until somebody says which one counts. */
export const porElegirEntre = (varias: readonly (readonly Hallado[])[]): string => {
  const nombres = [...new Set(varias.flat().map((h) => h.nombre))];
  return (varias.flat().some((h) => h.enSistema) ? pideSistema : pideElegir)(...nombres);
};

/** The answers of a line as values of those names that a reader takes from it. */
export const comoValores = (de: NodoGrafo, toma: (nombre: string) => boolean, lector?: NodoGrafo | null): Hallado[][] =>
  de.hallazgo!.soluciones!.map((valores) =>
    Object.entries(valores).flatMap(([nombre, valor]) =>
      toma(nombre) ? [{ nombre, valor, de: de.id, ...(lector && { lee: lector.id }), ...enSistema(de) }] : [],
    ),
  );

/** Of the values in a text one may ask for a choice, or wait: the region does, too. */
export function anotaDeParte({ varias, espera }: Resultado): void {
  if (prueba && varias) prueba.porElegir ??= varias;
  if (prueba && espera) prueba.espera = true;
}

let quienCalcula: NodoGrafo | null = null;

/** Calculates a node: a function that it calls asks it for the letters that its own rule leaves open. */
export function comoLector<T>(n: NodoGrafo, calcula: () => T): T {
  const antes = quienCalcula;
  quienCalcula = n;
  try {
    return calcula();
  } finally {
    quienCalcula = antes;
  }
}

/** What was found for a letter of a function's rule above the formula that calls it: by that rule, or whatever else. */
export function deQuienLlama(nombre: string, porSuRegla = false): Valor | undefined {
  const resuelto = quienCalcula?.resuelto.get(nombre);
  const vale = resuelto?.hallado && (porSuRegla ? resuelto.deRegla : !resuelto.nodo);
  return vale ? deHallado(nombre, resuelto, quienCalcula, true) : undefined;
}

/** What computes without reading anything above gives what a hand or the clock moves, and keeps it. */
const seMueve = (n: NodoGrafo): boolean => n.evalFn !== null && [...n.nombres()].length === 0;

/** Whether a name is being read where it may be the unit of a number: the m of 5 m. */
export const puedeSerUnidad = (nombre: string): boolean =>
  leeTrasNumero() && (nombre.length === 1 ? UNIDADES_DE_LETRA.has(nombre) : isUnit(nombre));

/** What was found above for a name, where it counts in what is being calculated. */
export function deHallado(
  nombre: string,
  { nodo, hallado }: Pick<Resuelto, 'nodo' | 'hallado'>,
  lector: NodoGrafo | null,
  enRegla = !!lector?.funciones.length,
): Valor | undefined {
  // m := lim f(x)/x, which the algebra engine has answered with a number
  if (nodo && nodo === hallado) return nodo.hallazgo?.soluciones?.[0]?.[nombre];
  if (!prueba) {
    // a plot that is moved asks a function once more, and somebody types a letter as the limit of a slider
    if (!lector?.resuelto.has(nombre) || lector.funciones.length > 0)
      return bajoPrueba(
        nuevaPrueba((l) => l !== 'e' && !puedeSerUnidad(l), SE_ELIGE),
        () => deHallado(nombre, { nodo, hallado }, lector, enRegla),
      );
    if (lector.suelta?.(nombre, enRegla) === false) return undefined;
    const tomado = lector.tomados?.get(nombre);
    if (tomado === null) throw new DependencyError(pideElegir(nombre), hallado?.id);
    return tomado;
  }
  if (!hallado?.hallazgo || !(nodo || prueba.suelta(nombre, enRegla))) return undefined;
  const { soluciones, porque } = hallado.hallazgo;
  const fija = nodo !== null && seMueve(nodo);
  if (!soluciones) {
    if (fija) return undefined;
    prueba.espera = true;
    throw new DependencyError(`«${nombre}» todavía se está calculando más arriba.`, hallado.id, false, true);
  }
  const { cual } = prueba;
  if (cual === SE_ELIGE && (soluciones.length > 1 || hallado.hallazgo.enSistema) && !fija) {
    const suyo = (n: string): boolean =>
      n === nombre || (!!lector?.reads.has(n) && lector.resuelto.get(n)?.hallado === hallado);
    prueba.porElegir ??= comoValores(hallado, suyo, lector);
    throw new DependencyError(porElegirEntre(prueba.porElegir), hallado.id);
  }
  const valor = soluciones[(cual !== SE_ELIGE && cual?.get(hallado)) || 0]?.[nombre];
  if (valor === undefined || (soluciones.length > 1 && !cual)) return undefined;
  const r = nodo?.result;
  const antes = r?.valores?.[nombre] ?? r?.value;
  const dicho: Hallado = {
    nombre,
    valor,
    de: hallado.id,
    ...(lector && { lee: lector.id }),
    ...(antes && { antes }),
    ...(porque && { porque }),
    ...enSistema(hallado),
  };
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
  porElegir: null,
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

/**
 * A function for a region that draws again what it has calculated, as a plot that is moved: with the letters that counted then.
 */
export function paraRegion(f: Fn, n: NodoGrafo): Fn {
  const { scope } = f;
  if (prueba || !scope || !n.suelta) return f;
  const suya = nuevaPrueba(n.suelta, SE_ELIGE);
  const get = (nombre: string): Valor | undefined => {
    const valor = comoLector(n, () => bajoPrueba(suya, () => scope.get(nombre)));
    return isFn(valor) ? paraRegion(valor, n) : valor;
  };
  return Object.assign(new Fn(f.name, f.params, f.body), f, { scope: { ...scope, get } });
}
