import type { Nodo } from './tipos';

export type NodoDeDosLados = Extract<Nodo, { left: Nodo }>;
export const tieneLados = (n: Nodo): n is NodoDeDosLados => 'left' in n;

/** The text of a tree, given that of each kind of node. Long sums lean left: their left side is written in a loop. */
export function escribeArbol(
  nodo: Nodo | null | undefined,
  unSolo: (n: Nodo) => string,
  dosLados: (padre: NodoDeDosLados, izquierda: Nodo, texto: string) => string,
): string {
  if (!nodo) return '';
  const espina: NodoDeDosLados[] = [];
  let n = nodo;
  for (; tieneLados(n); n = n.left) espina.push(n);
  let texto = unSolo(n);
  for (const padre of espina.reverse()) {
    texto = dosLados(padre, n, texto);
    n = padre;
  }
  return texto;
}

/** The nodes right below a node, in reading order. */
export function hijos(n: Nodo): readonly Nodo[] {
  switch (n.type) {
    case 'num':
    case 'id':
      return [];
    case 'group':
    case 'neg':
    case 'not':
      return [n.arg];
    case 'pow':
      return [n.base, n.exp];
    case 'prime':
      return n.args ? [n.arg, ...n.args] : [n.arg];
    case 'call':
      return n.args;
    case 'nombrado':
      return [n.value];
    case 'index':
      return [n.base, ...n.index];
    case 'matrix':
      return n.rows.flat();
    case 'set':
      return n.elems;
    default:
      return tieneLados(n) ? [n.left, n.right] : [];
  }
}

/** What is made of numbers alone: 5, 10^-7, (3 + 2), √2. `siguen` may leave out parts, such as units. */
export function esNumero(n: Nodo, siguen?: (n: Nodo) => readonly Nodo[] | undefined): boolean {
  let es = true;
  recorre(n, (x) => {
    es &&= x.type !== 'id';
    return es ? siguen?.(x) : [];
  });
  return es;
}

/** A copy of a node with each child changed by a function. */
export function conHijos(n: Nodo, cambia: (hijo: Nodo) => Nodo): Nodo {
  switch (n.type) {
    case 'num':
    case 'id':
    case 'texto':
      return n;
    case 'group':
    case 'neg':
    case 'not':
      return { ...n, arg: cambia(n.arg) };
    case 'pow':
      return { ...n, base: cambia(n.base), exp: cambia(n.exp) };
    case 'prime':
      return { ...n, arg: cambia(n.arg), args: n.args?.map(cambia) ?? null };
    case 'call':
      return { ...n, args: n.args.map(cambia) };
    case 'nombrado':
      return { ...n, value: cambia(n.value) };
    case 'index':
      return { ...n, base: cambia(n.base), index: n.index.map(cambia) };
    case 'matrix':
      return { ...n, rows: n.rows.map((fila) => fila.map(cambia)) };
    case 'set':
      return { ...n, elems: n.elems.map(cambia) };
    default:
      return { ...n, left: cambia(n.left), right: cambia(n.right) };
  }
}

/**
 * Visits a node and all below it in reading order. The visitor may answer which nodes to go on with, in place of
 * the node's children. Sums of thousands of terms lean left, so the walk keeps its own stack.
 */
export function recorre(raiz: Nodo, visita: (n: Nodo) => readonly Nodo[] | undefined): void {
  const pendientes = [raiz];
  for (let n = pendientes.pop(); n; n = pendientes.pop()) {
    const siguen = visita(n) ?? hijos(n);
    for (let i = siguen.length - 1; i >= 0; i--) pendientes.push(siguen[i]!);
  }
}

/** The 2 of a square or of a half. */
export const esDos = (n: Nodo): boolean => (n.type === 'group' ? esDos(n.arg) : n.type === 'num' && n.value === 2);

/** Whether something of that kind stands in an expression. */
export function contiene(raiz: Nodo, es: (n: Nodo) => boolean): boolean {
  let hay = false;
  recorre(raiz, (n) => ((hay ||= es(n)) ? [] : undefined));
  return hay;
}
