import { cadenaNumerica } from '../lenguaje/nombres';
import type { Nodo, NodoBin } from '../lenguaje/tipos';
import { marcado } from './corrientes';

/** Names that are numbers on every sheet. */
export const FIJOS: ReadonlySet<string> = new Set(['pi', 'π', 'e', 'i', 'iu']);

export const esProducto = (n: Nodo): n is NodoBin => n.type === 'bin' && (n.op === '*' || n.op === '/');

/** The factors of a product. Those that go on with the measure of a number, as the s of 3 m/s, are added to `unidades`. */
export function factores(producto: NodoBin, unidades: Set<Nodo>): Nodo[] {
  const espina: NodoBin[] = [];
  let hoja: Nodo = producto;
  for (; esProducto(hoja); hoja = hoja.left) espina.push(hoja);
  const todos = unidades.has(producto);
  let sigue = cadenaNumerica(hoja);
  const derechos = espina.reverse().map(({ op, right, implicit }) => {
    sigue &&= op === '/' || implicit === true || marcado(right);
    if (sigue || todos) unidades.add(right);
    return right;
  });
  if (todos) unidades.add(hoja);
  return [hoja, ...derechos];
}
