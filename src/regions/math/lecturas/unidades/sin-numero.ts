import { conArticulo } from '../../../../core/evaluador/unidad';
import { esNumero, hijos, recorre } from '../../../../core/lenguaje/arbol';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { UNIDADES_DE_LETRA } from '../../../../kits/unidades-de-letra';
import { medidaAqui, type Sitio, valorAqui } from '../../definiciones/sitio';

/** The factors of a product or quotient, in the order in which they are written, and whether a sign stands before them. */
function factores(n: Nodo, trasSigno = false): [Nodo, trasSigno: boolean][] {
  if (n.type === 'group') return factores(n.arg, trasSigno);
  if (n.type === 'pow') return factores(n.base, trasSigno);
  return n.type === 'bin' && (n.op === '*' || n.op === '/')
    ? [...factores(n.left, trasSigno), ...factores(n.right, !n.implicit)]
    : [[n, trasSigno]];
}

/** The letters of one product that were read as units though no number stands before them, as the m of «½·F·m». */
function deUnProducto(n: Nodo, sitio: Sitio, leidas: readonly string[], aMedias: boolean): string[] {
  const todos = factores(n);
  const valor = (f: Nodo) => (f.type === 'id' ? valorAqui(f.name, sitio) : undefined);
  if (!todos.some(([f]) => f.type === 'id' && medidaAqui(f.name, sitio))) return [];
  let trasNumero = false;
  return todos.flatMap(([f, trasSigno], i) => {
    // the s of √(2·s/a), which comes out in half metres
    if (aMedias && trasSigno && todos[i - 1]?.[0].type === 'num') trasNumero = false;
    const comoUnidad = f.type === 'id' && leidas.includes(f.name);
    const suelta = comoUnidad && !f.unitHint && UNIDADES_DE_LETRA.has(f.name) && valor(f) === undefined;
    trasNumero = esNumero(f) || (trasNumero && comoUnidad);
    return suelta && !trasNumero ? [f.name] : [];
  });
}

/**
 * Letters without a value that a formula took for units among its quantities; `leidas` are all its units, and `aMedias` says
 * that the result is measured in halves of them.
 */
export function letrasComoUnidades(expr: Nodo, sitio: Sitio, leidas: readonly string[], aMedias: boolean): string[] {
  const letras = new Set<string>();
  recorre(expr, (n) => {
    if (n.type !== 'bin' || (n.op !== '*' && n.op !== '/')) return undefined;
    for (const l of deUnProducto(n, sitio, leidas, aMedias)) letras.add(l);
    return factores(n).flatMap(([f]) => hijos(f));
  });
  return [...letras];
}

export const avisoDeLetra = (letra: string): string =>
  `«${letra}» no tiene valor más arriba y se leyó como ${conArticulo(letra)}.`;
