import { isFn, type Valor } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
import { pela } from './derivadas';

/** f⁻¹(x) is read as a power of f times x. Of a function of the sheet it is the y for which f(y) = x. */
interface Inversa {
  f: string;
  de: Nodo;
}

type Busca = (nombre: string) => Valor | undefined;

const esMenosUno = (n: Nodo): boolean => {
  const e = pela(n);
  return e.type === 'neg' && e.arg.type === 'num' && e.arg.value === 1;
};

function inversa(nodo: Nodo, valorDe: Busca): Inversa | null {
  const n = pela(nodo);
  if (n.type !== 'bin' || !n.implicit || n.right.type !== 'group') return null;
  const potencia = n.left.type === 'bin' && n.left.implicit ? n.left.right : n.left;
  if (potencia.type !== 'pow' || potencia.base.type !== 'id' || !esMenosUno(potencia.exp)) return null;
  const { name } = potencia.base;
  const f = valorDe(name);
  return f && isFn(f) ? { f: name, de: pela(n.right) } : null;
}

/** Whether a formula has the inverse of a function somewhere: the function's name. */
export function llevaInversa(nodo: Nodo, valorDe: Busca): string | null {
  let f: string | null = null;
  recorre(nodo, (n) => {
    f ??= inversa(n, valorDe)?.f ?? null;
    return f ? [] : undefined;
  });
  return f;
}

/** «f⁻¹(x)» and «y = f⁻¹(x)» as the equation f(y) = x, with the letter that it is solved for. */
export function porSuInversa(
  nodo: Nodo,
  valorDe: Busca,
): { ecuacion: NodoCmp; letra: string; de: readonly string[] } | null {
  const n = pela(nodo);
  const nombrada = n.type === 'cmp' && n.op === '=' ? pela(n.left) : null;
  const suya = inversa(nombrada && n.type === 'cmp' ? n.right : n, valorDe);
  if (!suya || (nombrada && nombrada.type !== 'id')) return null;
  const usadas = nombresLibres(suya.de).letras;
  const letra = nombrada?.type === 'id' ? nombrada.name : usadas.has('y') ? 'x' : 'y';
  if (usadas.has(letra)) return null;
  const left: Nodo = { type: 'call', name: suya.f, args: [{ type: 'id', name: letra }], rawName: suya.f };
  // the x of f⁻¹(x) is a letter, also below a value of x
  const de = suya.de.type === 'id' ? [suya.de.name] : [];
  return { letra, de, ecuacion: { type: 'cmp', op: '=', left, right: suya.de } };
}
