import type { PDFPageProxy } from 'pdfjs-dist';
import type { ImagenImportada } from '../../core/ajenos';
import { importa, MAX_LADO } from '../../math/documentos/imagen';
import { PdfPaginas } from '../../math/documentos/pdf-paginas';

/** A piece of a page, in its points from the top left. */
export interface Marco {
  x: number;
  y: number;
  w: number;
  h: number;
}

export function medidas(pagina: PDFPageProxy): Marco {
  const { width: w, height: h } = pagina.getViewport({ scale: 1 });
  return { x: 0, y: 0, w, h };
}

/** Draws a piece of a page, and nothing of the rest: a whole poster in the size of its detail would take all memory. */
async function pinta(
  pagina: PDFPageProxy,
  escala: number,
  marco = medidas(pagina),
  senal?: AbortSignal,
): Promise<HTMLCanvasElement> {
  const canvas = document.createElement('canvas');
  canvas.width = Math.max(1, Math.floor(marco.w * escala + 1e-6));
  canvas.height = Math.max(1, Math.floor(marco.h * escala + 1e-6));
  const viewport = pagina.getViewport({ scale: escala, offsetX: -marco.x * escala, offsetY: -marco.y * escala });
  // meant for the screen, drawing would stop while the page is hidden
  const tarea = pagina.render({ canvas, viewport, intent: 'print', background: '#fff' });
  const para = (): void => tarea.cancel();
  senal?.addEventListener('abort', para);
  try {
    await tarea.promise;
  } finally {
    senal?.removeEventListener('abort', para);
  }
  return canvas;
}

/** A page to look at, so many px wide, and as sharp as the screen. */
export async function pintaVista(pagina: PDFPageProxy, ancho: number): Promise<HTMLCanvasElement> {
  const nitidez = Math.min(2, devicePixelRatio || 1);
  const canvas = await pinta(pagina, (nitidez * ancho) / Math.max(1, medidas(pagina).w));
  canvas.style.width = `${ancho}px`;
  return canvas;
}

/** Everything in one colour: an empty page, or one whose picture the reader left out. */
export function enBlanco(canvas: HTMLCanvasElement): boolean {
  const { width, height } = canvas;
  const datos = canvas.getContext('2d')!.getImageData(0, 0, width, height).data;
  const pixeles = new Uint32Array(datos.buffer);
  return pixeles.every((p) => p === pixeles[0]);
}

/** A drawing as a picture of the sheet. The drawing is gone then. */
export async function comoImagen(canvas: HTMLCanvasElement, nombre: string): Promise<ImagenImportada> {
  const blob = await new Promise<Blob | null>((listo) => canvas.toBlob(listo, 'image/png'));
  Object.assign(canvas, { width: 0, height: 0 });
  if (!blob) throw new Error('No se pudo convertir la página en imagen.');
  return importa(new File([blob], nombre, { type: 'image/png' }), { avisa: false });
}

/** A piece of a page with its longer side as large as the sheet keeps pictures. */
export const pintaGrande = (
  pagina: PDFPageProxy,
  marco = medidas(pagina),
  senal?: AbortSignal,
): Promise<HTMLCanvasElement> => pinta(pagina, PdfPaginas.escala(marco.w, marco.h, MAX_LADO), marco, senal);
