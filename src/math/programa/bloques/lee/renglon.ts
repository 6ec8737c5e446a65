import { nombreUnico } from '../../../../core/grafo/nombres';
import { recorre } from '../arbol';
import { NOMBRE } from '../nombre';
import type { NodoPrograma } from '../tipos';
import { cierraPrimero, fueraDeTextos, literal } from './comillas';

export interface Elemento {
  nombre: string;
  /** What stands between the brackets, as written. */
  indices: string;
  expr: string;
}

/** How a line of a program is read, in this order of preference. */
export type Renglon =
  | ({ tipo: 'elemento' } & Elemento)
  /** A text is given a name. */
  | { tipo: 'texto'; nombre: string; txt: string }
  /** `txt` as the sheet's own reader takes it. */
  | { tipo: 'formula'; txt: string };

const CON_INDICE = new RegExp(`^\\s*(${NOMBRE}′*)\\s*(?=\\[)`);
const SIMPLE = new RegExp(`^\\s*(${NOMBRE}′*)\\s*(?::=|←)\\s*(.*)$`, 's');

/** «v[i] := expresión». */
export function elementoDe(txt: string): Elemento | null {
  const [cabeza, nombre] = CON_INDICE.exec(txt) ?? [];
  if (!cabeza || !nombre) return null;
  const resto = txt.slice(cabeza.length);
  const fin = cierraPrimero(resto);
  const indices = resto.slice(1, fin);
  const expr = /^\s*(?::=|←)\s*(.*\S)\s*$/s.exec(resto.slice(fin + 1))?.[1];
  return fin > 0 && indices.trim() && expr ? { nombre: nombreUnico(nombre), indices, expr } : null;
}

export function leeRenglon(txt: string): Renglon {
  const elemento = elementoDe(txt);
  if (elemento) return { tipo: 'elemento', ...elemento };
  const [, nombre, derecha] = SIMPLE.exec(txt) ?? [];
  if (nombre && derecha && literal(derecha) !== null)
    return { tipo: 'texto', nombre: nombreUnico(nombre), txt: derecha };
  return { tipo: 'formula', txt: fueraDeTextos(txt, (t) => t.replaceAll('←', ':=')) };
}

/** The name to which a line gives a value; λ typed as a letter is lambda, as everywhere on the sheet. */
export function asignaA(txt: string): string | null {
  const nombre = elementoDe(txt)?.nombre ?? SIMPLE.exec(txt)?.[1];
  return nombre ? nombreUnico(nombre) : null;
}

/** The names that the lines of a body assign, each once, in the order of the text. */
export function asignados(lista: NodoPrograma[]): string[] {
  const nombres = new Set<string>();
  recorre(lista, (r) => {
    const nombre = 't' in r && r.t === 'linea' ? asignaA(r.txt) : null;
    if (nombre) nombres.add(nombre);
  });
  return [...nombres];
}
