/*
 * Turns scene objects into palette entries, named by etiqueta or else nombre, and decides which
 * objects a user may pick; a missing list counts as empty.
 */
import { entradasDe } from '../paleta/entradas';
import type { EntradaPaleta, ObjetoEscena, TipoEscena } from './tipos';

const CLASES: Record<TipoEscena, string> = {
  vector: 'vector',
  punto: 'punto',
  texto: 'texto',
  linea: 'línea',
  poligono: 'polígono',
  superficie: 'superficie',
  arco: 'arco',
};

/**
 * Leaving seleccionable out counts as yes.
 */
export const seEstiliza = (o: ObjetoEscena): boolean => o.seleccionable !== false;

/** What the palette offers for these objects. */
export const candidatosPaleta = (lista?: readonly ObjetoEscena[] | null): EntradaPaleta[] =>
  entradasDe(
    (lista ?? []).filter(seEstiliza),
    (o) => o.etiqueta || o.nombre,
    (tipo) => CLASES[tipo] ?? tipo,
  );
