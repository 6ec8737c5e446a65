import type { Reparto } from '../../../core/servicios';

export interface Item {
  /** Start and size on the axis. */
  ini: number;
  tam: number;
}

const suma = (items: Item[]): number => items.reduce((s, i) => s + i.tam, 0);

function seguidos(items: Item[], desde: number, hueco: number): number[] {
  let p = desde;
  return items.map((i) => {
    const aqui = p;
    p += i.tam + hueco;
    return aqui;
  });
}

/** The point of an item that is distributed, from its start. */
const PUNTO: Record<string, number> = { inicio: 0, centro: 0.5, fin: 1 };

/**
 * New starts of items sorted by start, spread between A and B. With a frame the outer items reach its edges; without
 * one they stay where they are.
 */
export function posicionesReparto(
  items: Item[],
  modo: Reparto,
  A: number,
  B: number,
  conMarco: boolean,
  hueco = 0,
): number[] {
  const n = items.length;
  if (n === 0) return [];
  if (modo === 'fijo') return seguidos(items, A, hueco || 0);
  if (modo === 'espacio') return seguidos(items, A, n > 1 ? (B - A - suma(items)) / (n - 1) : 0);
  const parte = PUNTO[modo] ?? 0.5;
  const [primero, ultimo] = [items[0]!, items[n - 1]!];
  const p0 = (conMarco ? A : primero.ini) + primero.tam * parte;
  const p1 = conMarco ? B - ultimo.tam * (1 - parte) : ultimo.ini + ultimo.tam * parte;
  const paso = n > 1 ? (p1 - p0) / (n - 1) : 0;
  return items.map((i, k) => p0 + k * paso - i.tam * parte);
}
