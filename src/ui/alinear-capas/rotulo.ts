import { Document, tituloTipo } from '../../core/documento';
import type { Region } from '../../core/documento/tipos';

export const icono = (r: Region): string => Document.tarjetaDe(r.type)?.icono ?? 'fa-solid fa-shapes';

const corta = (v: unknown): string =>
  String(v ?? '')
    .trim()
    .slice(0, 40);

/** How a region is called in a list: its type, and what tells it from others of its type. */
export function rotulo(r: Region): string {
  const nombre = tituloTipo(r.type);
  let detalle = '';
  try {
    detalle = corta(r.data.name) || corta(Document.tarjetaDe(r.type)?.detalle?.(r));
  } catch {
    // the type's name is enough
  }
  return detalle ? `${nombre} · ${detalle}` : nombre;
}
