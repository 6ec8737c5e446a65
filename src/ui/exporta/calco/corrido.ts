import type { CaptureResult } from '@zumer/snapdom';

export type Pinta = (desde: number, alto: number, escala?: number) => Promise<HTMLCanvasElement>;

const puntos = (lienzo: HTMLCanvasElement): Uint32Array => {
  const { data } = lienzo.getContext('2d')!.getImageData(0, 0, lienzo.width, lienzo.height);
  return new Uint32Array(data.buffer);
};

/** Letters may differ by a hair. */
const CASI = 0.001;

function iguales(a: HTMLCanvasElement, b: HTMLCanvasElement): boolean {
  if (a.width !== b.width || a.height !== b.height) return false;
  const [unos, otros] = [puntos(a), puntos(b)];
  let distintos = 0;
  for (let i = 0; i < unos.length; i++) if (unos[i] !== otros[i]) distintos++;
  return distintos <= CASI * unos.length;
}

/**
 * Paints page after page from one picture of all the paper, which the browser lays out once; by itself each page would
 * lay out the whole sheet. Not every browser draws parts of such a long one well: where the last page does not come out
 * as `pinta` has it, that paints them all.
 */
export async function deCorrido(
  haz: () => Promise<HTMLImageElement>,
  { contentX: x, contentY: y, w0, h0, vbW, vbH }: CaptureResult['meta'],
  pinta: Pinta,
  alto: number,
): Promise<Pinta> {
  const ultima = [Math.max(0, h0 - alto), Math.min(alto, h0)] as const;
  try {
    const foto = await haz();
    const escala = foto.naturalWidth / vbW;
    const rapida: Pinta = async (desde, suyo) => {
      const lienzo = document.createElement('canvas');
      lienzo.width = w0 * escala;
      lienzo.height = suyo * escala;
      lienzo.getContext('2d')!.drawImage(foto, -x * escala, -(y + desde) * escala, vbW * escala, vbH * escala);
      return lienzo;
    };
    return iguales(await rapida(...ultima), await pinta(...ultima)) ? rapida : pinta;
  } catch {
    return pinta;
  }
}
