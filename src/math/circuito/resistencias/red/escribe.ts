import type { HojaRed, Red } from './tipos';

/** The resistors of a network in the order of writing. */
export const hojasDe = <T extends Red>(red: T): Extract<T, { tipo: 'R' }>[] =>
  (red.tipo === 'R' ? [red] : red.hijos.flatMap((h) => hojasDe(h))) as Extract<T, { tipo: 'R' }>[];

const hoja = (r: HojaRed): string => r.nombre ?? r.texto ?? String(r.valor);

/** A network in the notation in which it is read. */
export function escribeRed(red: Red): string {
  if (red.tipo === 'R') return hoja(red);
  if (red.tipo === 'serie') return red.hijos.map(escribeRed).join(' + ');
  return red.hijos.map((h) => (h.tipo === 'serie' ? `(${escribeRed(h)})` : escribeRed(h))).join(' ∥ ');
}
