import type { ClaseRegion, Documento, Region } from './tipos';

/** As a before-value: the key did not exist and is to be deleted. */
export const BORRAR = Symbol('borrar');

export type Parche = Record<string, unknown>;

/** A copy that nobody else changes. Texts go by reference: an image's data can be megabytes. */
export const copia = <T>(v: T): T => (typeof v === 'object' && v !== null ? JSON.parse(JSON.stringify(v)) : v);

/** Whether a key's value is only ever replaced, so that a reference to it is as good as a copy. */
export const porReferencia = (region: object, clave: string): boolean =>
  (region.constructor as Partial<ClaseRegion>).porReferencia?.includes(clave) ?? false;

/** The values that a patch is about to replace. */
export function valoresAntes(region: Region, parche: Parche): Parche {
  const antes: Parche = {};
  for (const clave of Object.keys(parche)) {
    const valor = region.data[clave];
    antes[clave] = valor === undefined ? BORRAR : porReferencia(region, clave) ? valor : copia(valor);
  }
  return antes;
}

/** Applies a patch to a region's data, lets the region show it and brings its graph node up to date. */
export function aplicaParche(doc: Documento, region: Region, parche: Parche): void {
  const { x, y, w, h } = region;
  const quedan = Object.entries(parche).map(([clave, valor]) => [clave, valor === BORRAR ? undefined : valor]);
  const nodoVale = region.applyPatch(Object.fromEntries(quedan)) === false;
  if ('style' in parche) region._patchStyle({ style: region.data.style ?? {} });
  const movida = region.x !== x || region.y !== y;
  if (!nodoVale || movida) doc._registra(region);
  doc.emit('update', region);
  if (movida) doc.emit('move', region);
  if (region.w !== w || region.h !== h) doc.emit('resize', region);
  doc.scheduleRecompute();
}
