import { conHijos } from '../../../../core/lenguaje/arbol';
import type { Nodo, Sentencia } from '../../../../core/lenguaje/tipos';
import { pela } from '../texto/pegadas';
import type { Busca } from '../texto/prepara';

/** «y dy = x dx» and «(x + y) dx + x dy = 0»: divided by dx, they are equations for y′. */

const PEGADO = /^([a-zA-Z]{0,2})d([a-zA-Z])$/;

/** What is added and subtracted on a side. */
const terminos = (n: Nodo): Nodo[] => {
  const p = pela(n);
  if (p.type === 'neg') return terminos(p.arg);
  return p.type === 'bin' && '+-'.includes(p.op) ? [...terminos(p.left), ...terminos(p.right)] : [p];
};

/** The names that multiply a term above its stroke. */
const factores = (n: Nodo): string[] => {
  const p = pela(n);
  if (p.type === 'neg') return factores(p.arg);
  if (p.type === 'id') return p.unitHint ? [] : [p.name];
  if (p.type !== 'bin' || !'*/'.includes(p.op)) return [];
  return [...factores(p.left), ...(p.op === '*' ? factores(p.right) : [])];
};

/** The letters derived in each term, exactly one in each; null for every other equation. */
function derivadas(lados: readonly Nodo[], valorDe: Busca): string[] | null {
  const letras = new Set<string>();
  for (const termino of lados.flatMap(terminos)) {
    if (termino.type === 'num' && termino.value === 0) continue;
    const suyas = factores(termino).flatMap((n) => (valorDe(n) === undefined && PEGADO.exec(n)?.[2]) || []);
    if (suyas.length !== 1) return null;
    letras.add(suyas[0]!);
  }
  return letras.size === 2 ? [...letras] : null;
}

/** The equation with y′ in the place of dy, and 1 in that of dx; the same statement where there are none. */
export function sobreDx(s: Sentencia, valorDe: Busca): Sentencia {
  const letras = s.type === 'equation' ? derivadas([s.left, s.right], valorDe) : null;
  if (s.type !== 'equation' || !letras) return s;
  const x = ['t', 'x'].find((l) => letras.includes(l)) ?? letras[1]!;
  const id = (name: string): Nodo => ({ type: 'id', name });
  const va = (n: Nodo): Nodo => {
    const [, antes, letra] =
      (n.type === 'id' && !n.unitHint && valorDe(n.name) === undefined && PEGADO.exec(n.name)) || [];
    if (!letra || !letras.includes(letra)) return conHijos(n, va);
    const d: Nodo =
      letra === x ? { type: 'num', value: 1, text: '1' } : { type: 'prime', arg: id(letra), orden: 1, args: [id(x)] };
    const todos = [...[...antes!].map(id), d];
    return todos.reduce((left, right): Nodo => ({ type: 'bin', op: '*', left, right }));
  };
  return { ...s, left: va(s.left), right: va(s.right) };
}
