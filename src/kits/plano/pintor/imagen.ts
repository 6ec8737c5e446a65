import type { ImagenPlano } from '../tipos';

type Lienzo = HTMLCanvasElement | OffscreenCanvas;

/** Weak, by the array: who changes a picture gives a new one. */
const hechos = new WeakMap<object, Lienzo>();

/** The picture of an image object as a canvas; null when there is none to draw. */
export function lienzoDe(o: Partial<ImagenPlano>): Lienzo | null {
  const { lienzo, rgba, ancho = 0, alto = 0 } = o;
  if (lienzo && lienzo.width > 0 && lienzo.height > 0 && typeof lienzo.getContext === 'function') return lienzo;
  if (!rgba || !(ancho > 0) || !(alto > 0) || rgba.length !== ancho * alto * 4) return null;
  const ya = hechos.get(rgba);
  if (ya) return ya;
  const nuevo = document.createElement('canvas');
  nuevo.width = ancho;
  nuevo.height = alto;
  const ctx = nuevo.getContext('2d');
  if (!ctx) return null;
  const datos = ctx.createImageData(ancho, alto);
  datos.data.set(rgba);
  ctx.putImageData(datos, 0, 0);
  hechos.set(rgba, nuevo);
  return nuevo;
}

/** The picture as an address that a document can hold; a canvas that may not be read has none. */
export function direccionDe(lienzo: Lienzo): string | null {
  try {
    if (lienzo instanceof HTMLCanvasElement) return lienzo.toDataURL('image/png');
    const copia = document.createElement('canvas');
    copia.width = lienzo.width;
    copia.height = lienzo.height;
    copia.getContext('2d')?.drawImage(lienzo, 0, 0);
    return copia.toDataURL('image/png');
  } catch {
    return null;
  }
}
