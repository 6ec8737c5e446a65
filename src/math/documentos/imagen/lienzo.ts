import { bordesUtiles, convieneRecortar } from './recorte';

/** A picture that lets something through is kept as PNG: as a photo it would get a black ground. */
const OPACO = 250;
const FOTO = /jpe?g|webp|avif|hei[cf]/i;
const CALIDAD = 0.9;
/** In characters. */
const PNG_LIGERO = 1_500_000;

export interface Lienzo {
  canvas: HTMLCanvasElement;
  ctx: CanvasRenderingContext2D;
}

export function lienzo(width: number, height: number): Lienzo {
  const canvas = document.createElement('canvas');
  Object.assign(canvas, { width, height });
  const ctx = canvas.getContext('2d', { willReadFrequently: true })!;
  // The fast filter leaves circuits and text jagged.
  Object.assign(ctx, { imageSmoothingEnabled: true, imageSmoothingQuality: 'high' });
  return { canvas, ctx };
}

const pixeles = ({ canvas, ctx }: Lienzo): Uint8ClampedArray =>
  ctx.getImageData(0, 0, canvas.width, canvas.height).data;

/** The picture without its empty margins; the same canvas when there are none. */
export function sinMargenes(entero: Lienzo): Lienzo {
  const { width, height } = entero.canvas;
  const util = bordesUtiles(pixeles(entero), width, height);
  if (!convieneRecortar(util, width, height)) return entero;
  const recorte = lienzo(util.w, util.h);
  recorte.ctx.drawImage(entero.canvas, -util.x, -util.y);
  return recorte;
}

export function comoDatos(blob: Blob): Promise<string> {
  return new Promise((resuelve, rechaza) => {
    const lector = new FileReader();
    lector.onload = () => resuelve(String(lector.result));
    lector.onerror = () => rechaza(new Error('No se pudo leer la imagen.'));
    lector.readAsDataURL(blob);
  });
}

/** Encoded beside the page, which goes on answering. */
const comoArchivo = ({ canvas }: Lienzo, tipo: string): Promise<Blob> =>
  new Promise((resuelve, rechaza) =>
    canvas.toBlob((b) => (b ? resuelve(b) : rechaza(new Error('No se pudo leer la imagen.'))), tipo, CALIDAD),
  );

const deja = (datos: Uint8ClampedArray): boolean => {
  for (let i = 3; i < datos.length; i += 4) if (datos[i]! < OPACO) return true;
  return false;
};

/** Sharp drawings as PNG, photos as JPEG, whatever the file was. */
export async function codifica(l: Lienzo, tipo: string): Promise<string> {
  const transparente = deja(pixeles(l));
  if (!transparente && FOTO.test(tipo)) return comoDatos(await comoArchivo(l, 'image/jpeg'));
  const png = await comoDatos(await comoArchivo(l, 'image/png'));
  if (transparente || png.length < PNG_LIGERO) return png;
  const jpeg = await comoDatos(await comoArchivo(l, 'image/jpeg'));
  return jpeg.length < 0.6 * png.length ? jpeg : png;
}
