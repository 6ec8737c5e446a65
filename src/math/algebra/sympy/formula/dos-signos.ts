import { isNumber } from '../../../../core/evaluador/valores';
import { conHijos, recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { pela } from '../tareas/derivadas';
import { type Lugar, miraHoja } from '../texto/prepara';

const con = (n: Nodo, op: '+' | '-'): Nodo => {
  const otro = conHijos(n, (h) => con(h, op));
  return otro.type === 'bin' && otro.op === '+-' ? { ...otro, op } : otro;
};

/**
 * x = (−b ± √(b² − 4ac))/2a below the values of its letters has two answers, which the engine finds as those of
 * (x − x₁)·(x − x₂) = 0: by itself it knows one sign at a time.
 */
export function conAmbosSignos(n: Nodo, lugar: Lugar): Nodo {
  const x = n.type === 'cmp' && n.op === '=' ? pela(n.left) : null;
  if (n.type !== 'cmp' || x?.type !== 'id') return n;
  let hay = false;
  recorre(n.right, (h) => void (hay ||= h.type === 'bin' && h.op === '+-'));
  const valorDe = miraHoja(lugar);
  const sonNumeros = [...nombresLibres(n.right).letras].every((l) => isNumber(valorDe(l)));
  if (!hay || !sonNumeros) return n;
  const [a, b] = (['+', '-'] as const).map(
    (op): Nodo => ({
      type: 'group',
      arg: { type: 'bin', op: '-', left: x, right: { type: 'group', arg: con(n.right, op) } },
    }),
  );
  const producto: Nodo = { type: 'bin', op: '*', left: a!, right: b! };
  const ecuacion: Nodo = { type: 'cmp', op: '=', left: producto, right: { type: 'num', value: 0, text: '0' } };
  return { type: 'call', name: 'resolver', args: [ecuacion, x], rawName: 'resolver' };
}
