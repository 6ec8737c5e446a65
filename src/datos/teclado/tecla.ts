import type { OpcionesTecla, Tecla } from './tipos';

export const K = (l: string, i = l, o: OpcionesTecla = {}): Tecla => ({ l, i, o });

/** Keys that write the letters or digits they show, as if typed. */
export const tecleadas = (signos: string, o: OpcionesTecla = {}): Tecla[] =>
  signos.split(' ').map((s) => K(s, s, { t: true, txt: true, ...o }));

export const cifras = (signos: string): Tecla[] => tecleadas(signos, { num: true });

/** An operator: its face and what is typed for it. */
export const signo = (l: string, i = l): Tecla => K(l, i, { op: true, t: true });

/** Keys that write the LaTeX they show. */
export const signos = (latex: string): Tecla[] => latex.split(' ').map((s) => K(s));

/** Functions that LaTeX knows by themselves. */
const ORDENES = new Set('cos tan cot sec csc arccos arctan cosh tanh ln log det arg'.split(' '));

/** A function with an empty argument. */
export const funcion = (nombre: string): Tecla =>
  K(nombre, `${ORDENES.has(nombre) ? `\\${nombre}` : `\\operatorname{${nombre}}`}\\left(#0\\right)`, {
    fn: true,
    txt: true,
  });

/** A function of two slots. */
export const deDos = (nombres: string): Tecla[] =>
  nombres.split(' ').map((n) => K(n, `\\operatorname{${n}}\\left(#?,#?\\right)`, { fn: true, txt: true }));

export const funciones = (nombres: string): Tecla[] => nombres.split(' ').map((n) => funcion(n));

/** An operation with its boxes and steps. */
export const operacion = (rotulo: string, id: string): Tecla => K(rotulo, '', { op4: id, txt: true, fn: true });
