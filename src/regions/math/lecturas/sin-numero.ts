import { conArticulo } from '../../../core/evaluador/unidad';
import { isQuantity } from '../../../core/evaluador/valores';
import { hijos, recorre } from '../../../core/lenguaje/arbol';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { UNIDADES_DE_LETRA } from '../../../kits/unidades-de-letra';
import { type Sitio, valorAqui } from '../definiciones/sitio';

/** The factors of a product or quotient, in the order in which they are written. */
function factores(n: Nodo): Nodo[] {
  if (n.type === 'group') return factores(n.arg);
  if (n.type === 'pow') return factores(n.base);
  return n.type === 'bin' && (n.op === '*' || n.op === '/') ? [...factores(n.left), ...factores(n.right)] : [n];
}

/** The letters of one product that were read as units though no number stands before them, as the m of «½·F·m». */
function deUnProducto(n: Nodo, sitio: Sitio, leidas: readonly string[]): string[] {
  const todos = factores(n);
  const valor = (f: Nodo) => (f.type === 'id' ? valorAqui(f.name, sitio) : undefined);
  const conMagnitud = todos.some((f) => {
    const v = valor(f);
    return isQuantity(v) && !v.isDimensionless();
  });
  if (!conMagnitud) return [];
  let trasNumero = false;
  return todos.flatMap((f) => {
    const comoUnidad = f.type === 'id' && leidas.includes(f.name);
    const suelta = comoUnidad && !f.unitHint && UNIDADES_DE_LETRA.has(f.name) && valor(f) === undefined;
    trasNumero = f.type === 'num' || (trasNumero && comoUnidad);
    return suelta && !trasNumero ? [f.name] : [];
  });
}

/** Letters without a value that a formula took for units among its quantities; `leidas` are all its units. */
export function letrasComoUnidades(expr: Nodo, sitio: Sitio, leidas: readonly string[]): string[] {
  const letras = new Set<string>();
  recorre(expr, (n) => {
    if (n.type !== 'bin' || (n.op !== '*' && n.op !== '/')) return undefined;
    for (const l of deUnProducto(n, sitio, leidas)) letras.add(l);
    return factores(n).flatMap((f) => hijos(f));
  });
  return [...letras];
}

export const avisoDeLetra = (letra: string): string =>
  `«${letra}» no tiene valor más arriba y se leyó como ${conArticulo(letra)}.`;
