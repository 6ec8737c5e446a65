import type { Hoja } from '../../core/documento';
import { put } from './almacen';
import { resumenDeHoja } from './resumen';

/** Stores a sheet as the document gave it, with what lists need to show it. */
export function guardaDoc(id: string, hoja: Hoja, sesion?: string): Promise<boolean> {
  return put('docs', {
    id,
    json: hoja,
    saved: Date.now(),
    title: hoja.title,
    regiones: hoja.regions.length,
    resumen: resumenDeHoja(hoja),
    ...(sesion && { sesion }),
  });
}
