import type { Conjunto, Valor } from '../valores';
import { type Escrito, escrito, junta, lista } from './escrito';

/** A set of more elements than this is shown cut, with their number. */
const MAX_MOSTRADOS = 40;
const PRIMEROS = 30;

/** How a value is written; the drawings and sets that hold values take it from whoever writes them. */
export type Escritor = (v: Valor) => Escrito;

/** The elements to show, with a mark for those left out of a long set. */
function recorta(elems: readonly Valor[], escribe: Escritor): Escrito[] {
  if (elems.length <= MAX_MOSTRADOS) return elems.map(escribe);
  return [...elems.slice(0, PRIMEROS).map(escribe), escrito('…', '\\ldots'), escribe(elems.at(-1)!)];
}

export function muestraConjunto({ elems }: Pick<Conjunto, 'elems'>, escribe: Escritor): Escrito {
  if (elems.length === 0) return escrito('∅', '\\varnothing');
  const dentro = lista(recorta(elems, escribe), escrito(', ', ',\\ '));
  const cuantos = elems.length > MAX_MOSTRADOS ? `(${elems.length} elementos)` : '';
  return junta(
    escrito('{', '\\left\\{'),
    dentro,
    escrito('}', '\\right\\}'),
    cuantos ? escrito(` ${cuantos}`, `\\quad\\text{${cuantos}}`) : escrito(''),
  );
}
