import { recorre } from './arbol';
import { BUILTIN_FUNCTIONS } from './funciones';
import type { Nodo, NombresLibres, Sentencia } from './tipos';

const NADA: ReadonlySet<string> = new Set();

/** Adds to the accumulator the names that a tree uses and does not bind. */
export function freeNames(
  nodo: Nodo | null | undefined,
  acumulado?: NombresLibres | null,
  ligados: ReadonlySet<string> = NADA,
): NombresLibres {
  const libres = acumulado ?? { vars: new Set(), funcs: new Set() };
  const { vars, funcs } = libres;
  if (!nodo) return libres;
  recorre(nodo, (n) => {
    if (n.type === 'id') {
      if (!ligados.has(n.name)) vars.add(n.name);
    } else if (n.type === 'call') {
      if (!BUILTIN_FUNCTIONS.has(n.name) && !ligados.has(n.name)) funcs.add(n.name);
    } else if (n.type === 'prime' && n.arg.type === 'id') {
      // f′ uses the function f
      if (!ligados.has(n.arg.name)) funcs.add(n.arg.name);
      return n.args ?? [];
    }
    return undefined;
  });
  return libres;
}

/** What a statement reads: its parameters are bound, its target unit is no read. */
export function statementReads(s: Sentencia | null | undefined): NombresLibres {
  const libres: NombresLibres = { vars: new Set(), funcs: new Set() };
  const ligados = new Set(s?.type === 'define' ? s.params : null);
  for (const nodo of nodosDe(s)) freeNames(nodo, libres, ligados);
  return libres;
}

/** The expressions of a statement, without its target unit. */
export function nodosDe(s: Sentencia | null | undefined): Nodo[] {
  if (!s || s.type === 'empty') return [];
  if (s.type === 'equation') return [s.left, s.right];
  return s.expr ? [s.expr] : [];
}

/** A number or a power of one, with its signs and parentheses: 8, 10^(-7). */
function esNumeroEscrito(nodo: Nodo): boolean {
  let n = nodo;
  while (n.type === 'group' || n.type === 'neg') n = n.arg;
  return n.type === 'num' || (n.type === 'pow' && esNumeroEscrito(n.base) && esNumeroEscrito(n.exp));
}

/** A number with what follows it in the same breath: 3 m, 9.8 m/s^2, and the 10^8 m/s of 3·10^8 m/s. */
export function cadenaNumerica(nodo: Nodo | null | undefined): boolean {
  let n = nodo;
  for (;;) {
    if (!n) return false;
    if (n.type === 'num') return true;
    if (n.type === 'group' || n.type === 'neg') n = n.arg;
    else if (n.type !== 'bin') return n.type === 'pow' && esNumeroEscrito(n);
    else if (n.op === '/' || (n.op === '*' && (n.implicit || (n.right.type === 'id' && n.right.unitHint)))) n = n.left;
    else return false;
  }
}
