import type { Hoja } from '../../core/documento';
import { put } from './almacen';
import { resumenDeHoja } from './resumen';

/**
 * What the sheet's text would give back, sharing its long texts: the copy of a sheet full of pictures costs nothing.
 * The document hands out live objects, and a store takes them only after a wait.
 */
export function copiaJson(v: unknown): unknown {
  if (Array.isArray(v)) return v.map((e) => copiaJson(e) ?? null);
  if (typeof v === 'function' || typeof v === 'symbol') return undefined;
  if (typeof v !== 'object' || v === null) return v;
  if ('toJSON' in v) return JSON.parse(JSON.stringify(v) ?? 'null');
  return Object.fromEntries(
    Object.entries(v).flatMap(([clave, valor]) => {
      const copia = copiaJson(valor);
      return copia === undefined ? [] : [[clave, copia]];
    }),
  );
}

/** Stores a copy of the sheet, taken before this returns, with what lists need to show it. */
export function guardaDoc(id: string, hoja: Hoja, sesion?: string): Promise<boolean> {
  return put('docs', {
    id,
    json: copiaJson(hoja),
    saved: Date.now(),
    title: hoja.title,
    regiones: hoja.regions.length,
    resumen: resumenDeHoja(hoja),
    ...(sesion && { sesion }),
  });
}
