import type { Fn, Valor } from '../../core/evaluador/valores';
import type { ArbolPrograma, Compilado, Condicion, Corrida, Firma, OpcionesCompila, OpcionesCorrida } from './tipos';

const falta = (): never => {
  throw new Error('Los programas todavía no se calculan en esta versión.');
};

export const compila: (prog: ArbolPrograma, o?: OpcionesCompila) => Compilado = falta;
export const ejecuta: (prog: ArbolPrograma, o: OpcionesCorrida) => Corrida = falta;
/** The function value that the sheet's formulas call. Throws when the signature does not read. */
export const comoFuncion: (prog: ArbolPrograma, scope: OpcionesCorrida['scope'], o?: OpcionesCorrida) => Fn = falta;
/** Binds the values of one call to the signature: the `args` of a run. */
export const preparaLlamada: (
  prog: ArbolPrograma,
  scope: OpcionesCorrida['scope'],
  o?: OpcionesCorrida,
) => (posicionales: Valor[], conNombre: [nombre: string, valor: Valor][]) => Record<string, Valor> = falta;
/** Cuts a text at a sign that stands outside texts and brackets. */
export const parteArriba: (s: string, separador: string) => string[] = falta;
/** Throws what is wrong with it. */
export const leeFirma: (params: readonly string[] | string) => Firma = falta;
/** "f(x, n = 2)". */
export const firmaTexto: (prog: Pick<ArbolPrograma, 'nombre' | 'params'>) => string = falta;
/** The content of a field that is one text between quotes, else null. */
export const literal: (t: string) => string | null = falta;
export const condicion: (txt: string) => Condicion = falta;
/** The plain text of what a field holds. `cond`: the field is a condition. */
export const textoDeCampo: (tex: string, o?: { cond?: boolean; isFunction?(n: string): boolean }) => string = falta;
/** What a field shows, from the LaTeX that the tree keeps. */
export const texParaCampo: (tex: string) => string = falta;
/** Fills in the LaTeX of every field that has none, in place. */
export const completaTex: (prog: ArbolPrograma, o?: OpcionesCompila) => ArbolPrograma = falta;
/** A program out of its text form. */
export const programaDe: (
  spec: { nombre?: string; params?: string[]; codigo: string; funcion?: boolean; doc?: string },
  o?: OpcionesCompila,
) => ArbolPrograma = falta;
