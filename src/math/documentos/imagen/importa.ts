import type { ImagenImportada } from '../../../core/ajenos';
import { TORV } from '../../../torv';
import { codifica, comoDatos, type Lienzo, lienzo, sinMargenes } from './lienzo';

/** Longest side of a picture in a sheet, in px. */
export const MAX_LADO = 1600;
const MIB = 1_048_576;
const MAX_BYTES = 40 * MIB;
/** More than this takes hundreds of MB to open, however small the file. */
export const MAX_PX = 50e6;
/** An animated picture up to this size stays as it is. */
const MAX_GIF = 2 * MIB;

/** Opens a picture; its size is known before it is drawn. */
export function abre(src: string, fallo: string): Promise<HTMLImageElement> {
  return new Promise((resuelve, rechaza) => {
    const img = new Image();
    img.onload = () => resuelve(img);
    img.onerror = () => rechaza(new Error(fallo));
    img.src = src;
  });
}

async function reduce(file: Blob, img: HTMLImageElement): Promise<{ entero: Lienzo; reducida: boolean }> {
  const { naturalWidth: w, naturalHeight: h } = img;
  const f = Math.min(1, MAX_LADO / Math.max(w, h));
  const [ancho, alto] = [Math.round(w * f), Math.round(h * f)];
  if (!ancho || !alto) throw new Error('La imagen es una tira demasiado delgada para verse. Recórtala antes.');
  const entero = lienzo(ancho, alto);
  // A photo of many megapixels is made smaller beside the page, which would stand still for a second.
  const medidas = { resizeWidth: ancho, resizeHeight: alto, resizeQuality: 'high' } as const;
  const mapa = f < 1 ? await createImageBitmap(file, medidas).catch(() => null) : null;
  entero.ctx.drawImage(mapa ?? img, 0, 0, ancho, alto);
  mapa?.close();
  return { entero, reducida: f < 1 };
}

function cuenta({ recortada, reducida }: ImagenImportada): void {
  const partes = [
    recortada && 'se quitaron los márgenes vacíos',
    reducida && `se redujo a ${MAX_LADO} px de lado para no inflar el archivo`,
  ].filter(Boolean);
  if (partes.length > 0) TORV.App?.toast(`Imagen: ${partes.join(' y ')}.`, { tipo: 'info', ms: 3200 });
}

async function lee(file: Blob, avisa: boolean): Promise<ImagenImportada> {
  if (!file?.type.startsWith('image/')) throw new Error('El archivo no es una imagen.');
  if (file.size > MAX_BYTES) {
    const pesa = Math.round(file.size / MIB);
    throw new Error(
      `La imagen pesa ${pesa} MB y el tope es 40 MB. Redúcela antes (por ejemplo, en Paint: Cambiar tamaño).`,
    );
  }
  const direccion = URL.createObjectURL(file);
  try {
    const img = await abre(direccion, 'El navegador no pudo abrir esa imagen.');
    const { naturalWidth: w, naturalHeight: h } = img;
    const animada = file.type === 'image/gif' && file.size <= MAX_GIF;
    if (file.type === 'image/svg+xml' || animada || !w || !h) {
      return { src: await comoDatos(file), w, h, recortada: false, reducida: false };
    }
    if (w * h > MAX_PX) {
      const millones = Math.round((w * h) / 1e6);
      throw new Error(`La imagen tiene ${millones} megapíxeles y el tope es 50. Redúcela antes.`);
    }
    const { entero, reducida } = await reduce(file, img);
    const util = sinMargenes(entero);
    const { width, height } = util.canvas;
    const src = await codifica(util, file.type);
    const imagen = { src, w: width, h: height, recortada: util !== entero, reducida };
    if (avisa) cuenta(imagen);
    return imagen;
  } finally {
    URL.revokeObjectURL(direccion);
  }
}

let anterior: Promise<unknown> = Promise.resolve();

/**
 * A picture file as it goes into a sheet: small enough, without empty margins and without what the file tells of the
 * place where it was taken. One after another: each takes hundreds of MB while it is open. `avisa`: tells what it
 * changed, which is too much for a document with many.
 */
export function importa(file: Blob, { avisa = true } = {}): Promise<ImagenImportada> {
  const esta = anterior.then(() => lee(file, avisa));
  anterior = esta.catch(() => undefined);
  return esta;
}

/** A picture of the sheet without its empty margins; null when it has none. */
export async function recortaSrc(src: string): Promise<Pick<ImagenImportada, 'src' | 'w' | 'h'> | null> {
  const img = await abre(src, 'No se pudo leer la imagen.');
  const { naturalWidth: w, naturalHeight: h } = img;
  if (!w || !h) return null;
  const entero = lienzo(w, h);
  entero.ctx.drawImage(img, 0, 0, w, h);
  const util = sinMargenes(entero);
  if (util === entero) return null;
  const tipo = /^data:(image\/[\w.+-]+)/.exec(src)?.[1] ?? '';
  return { src: await codifica(util, tipo), w: util.canvas.width, h: util.canvas.height };
}
