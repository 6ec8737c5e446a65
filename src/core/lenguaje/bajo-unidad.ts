import { Nombre } from './nodos';
import type { Nodo } from './tipos';

/** Two units below the stroke that are one symbol elsewhere, by what stands above: W/mK is no watt per millikelvin. */
const JUNTAS: ReadonlyMap<string, readonly [sobre: RegExp, letras: readonly [string, string]]> = new Map([
  ['mK', [/^[mk]?W$/, ['m', 'K']]],
  ['ms', [/^kg$/, ['m', 's']]],
  ['hm', [/^k?cal$/, ['h', 'm']]],
]);

/** The unit that an expression ends with. */
function ultima(n: Nodo): string {
  if (n.type === 'id') return n.name;
  return n.type === 'group' ? ultima(n.arg) : n.type === 'bin' ? ultima(n.right) : '';
}

/** What divides a unit, with its own units apart; the same node where there is nothing to part. */
export function bajoUnidad(arriba: Nodo, abajo: Nodo): Nodo {
  if (abajo.type === 'group') {
    const arg = bajoUnidad(arriba, abajo.arg);
    return arg === abajo.arg ? abajo : { ...abajo, arg };
  }
  if (abajo.type === 'bin' && abajo.op === '*') {
    const left = bajoUnidad(arriba, abajo.left);
    return left === abajo.left ? abajo : { ...abajo, left };
  }
  const [sobre, letras] = (abajo.type === 'id' && !abajo.unitHint && JUNTAS.get(abajo.name)) || [];
  if (!sobre?.test(ultima(arriba))) return abajo;
  const [left, right] = letras!.map((letra) => new Nombre(letra)) as [Nodo, Nodo];
  return { type: 'group', arg: { type: 'bin', op: '*', left, right } };
}
