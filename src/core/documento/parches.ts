import type { Documento, Region } from './tipos';

/** As a before-value: the key did not exist and is to be deleted. */
export const BORRAR = Symbol('borrar');

export type Parche = Record<string, unknown>;

// Texts go by reference: an image's data can be megabytes, and the history keeps many steps.
const copia = (v: unknown): unknown => (typeof v === 'object' && v !== null ? JSON.parse(JSON.stringify(v)) : v);

/** The values that a patch is about to replace. */
export function valoresAntes(region: Region, parche: Parche): Parche {
  const antes: Parche = {};
  for (const clave of Object.keys(parche)) {
    const valor = region.data[clave] === undefined ? region._porOmision?.[clave] : region.data[clave];
    antes[clave] = valor === undefined ? BORRAR : copia(valor);
  }
  return antes;
}

/**
 * Remembers what a region was born with for the keys its record does not hold, so that undoing the first edit of one
 * of them gives that value back.
 */
export function apuntaPorOmision(region: Region): void {
  if (region._porOmision) return;
  const nacida = region.serialize();
  region._porOmision = { type: region.type };
  for (const clave of Object.keys(nacida)) {
    if (region.data[clave] === undefined) region._porOmision[clave] = copia(nacida[clave]);
  }
}

/** Applies a patch to a region's data, lets the region show it and brings its graph node up to date. */
export function aplicaParche(doc: Documento, region: Region, parche: Parche): void {
  const vivas: Parche = {};
  for (const [clave, valor] of Object.entries(parche)) {
    if (valor === BORRAR) delete region.data[clave];
    else vivas[clave] = valor;
  }
  const nodoVale = region.applyPatch(vivas) === false;
  if ('style' in parche) region._patchStyle({ style: region.data.style ?? {} });
  if (!nodoVale) doc._registra(region);
  doc.emit('update', region);
  doc.scheduleRecompute();
}
