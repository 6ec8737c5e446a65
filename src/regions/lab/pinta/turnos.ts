/** What a list may take of a frame: so many new entries, and so many ms. */
export interface Plazo {
  entradas: number;
  ms: number;
}

/** While a hand moves something: laying entries out costs more than writing them, and new formulas more than new numbers. */
export const CON_MANO: Plazo = { entradas: 4, ms: 3 };

interface Ranura {
  nodo: HTMLElement;
  /** What made the element: entries of another kind need another one. */
  hace: () => HTMLElement;
  /** What it shows, as text; null until it shows something. */
  clave: string | null;
}

const ranuras = new WeakMap<HTMLElement, Ranura[]>();
/** Where the last hurried painting of a box stopped. */
const turno = new WeakMap<HTMLElement, number>();

/** One element for each entry: those that stand there already, and nothing else. */
function ajusta(caja: HTMLElement, fabricas: readonly (() => HTMLElement)[]): Ranura[] {
  const antes = ranuras.get(caja) ?? [];
  const lista = fabricas.map((hace, i): Ranura => {
    const puesta = antes[i];
    return puesta?.hace === hace ? puesta : { nodo: hace(), hace, clave: null };
  });
  ranuras.set(caja, lista);
  const sigue = lista.length === caja.childNodes.length && lista.every((r, i) => r.nodo === caja.childNodes[i]);
  if (!sigue) caja.replaceChildren(...lista.map((r) => r.nodo));
  return lista;
}

/** Whether a list is being written a part at a time. */
export const aMedias = (caja: HTMLElement): boolean => turno.has(caja);

/**
 * Shows a list in a box, and touches only the entries that changed. What does not fit into its `plazo` is left for the
 * next call, which goes on from there. Answers whether all is shown. `fabrica` tells what makes the element of an
 * entry.
 */
export function alDia<T>(
  caja: HTMLElement,
  lista: readonly T[],
  fabrica: (dato: T) => () => HTMLElement,
  pon: (nodo: HTMLElement, dato: T, i: number) => void,
  plazo: Plazo | null,
): boolean {
  const puestas = ajusta(caja, lista.map(fabrica));
  const fin = plazo ? performance.now() + plazo.ms : Infinity;
  const desde = plazo ? (turno.get(caja) ?? 0) : 0;
  let quedan = plazo?.entradas ?? Infinity;
  for (let paso = 0; paso < lista.length; paso++) {
    const i = (desde + paso) % lista.length;
    const ranura = puestas[i]!;
    const clave = JSON.stringify(lista[i]);
    if (ranura.clave === clave) continue;
    if (quedan-- <= 0 || performance.now() > fin) {
      turno.set(caja, i);
      return false;
    }
    ranura.clave = clave;
    pon(ranura.nodo, lista[i]!, i);
  }
  turno.delete(caja);
  return true;
}
