import { esNumero, recorre } from '../lenguaje/arbol';
import type { Nodo, Sentencia } from '../lenguaje/tipos';
import { isUnit } from '../unidades/lee';

const esUnidad = (n: Nodo): boolean => {
  if (n.type === 'id') return isUnit(n.name);
  if (n.type === 'pow') return esUnidad(n.base) && esNumero(n.exp);
  if (n.type === 'group') return esUnidad(n.arg);
  return n.type === 'bin' && (n.op === '*' || n.op === '/') && esUnidad(n.left) && esUnidad(n.right);
};

/** A number with its unit behind it: 4 s, 25 m/s. */
function esMedida(n: Nodo): boolean {
  if (n.type === 'group') return esMedida(n.arg);
  if (n.type !== 'bin' || !esUnidad(n.right)) return false;
  if (n.op === '/') return esMedida(n.left);
  return n.op === '*' && n.implicit === true && (esNumero(n.left) || esMedida(n.left));
}

/** The names that a formula reads only as units of its numbers, as «v := 25 m/s» does with s. */
export function unidadesDeNumeros(s: Sentencia | null): ReadonlySet<string> {
  const unidades = new Set<string>();
  const otras = new Set<string>();
  if (!s || !('expr' in s) || !s.expr) return unidades;
  recorre(s.expr, (n) => {
    if (n.type === 'id') otras.add(n.name);
    if (!esMedida(n)) return undefined;
    recorre(n, (m) => void (m.type === 'id' && unidades.add(m.name)));
    return [];
  });
  for (const nombre of otras) unidades.delete(nombre);
  return unidades;
}
