import { abre, MAX_PX } from '../../math/documentos/imagen/importa';
import { comoDatos, lienzo } from '../../math/documentos/imagen/lienzo';

const ALTO = 240;
const ANCHO = 720;
/** In characters, as it stands in the file of the sheet. */
const TOPE = 380_000;
const FOTOS = ['image/png', 'image/jpeg', 'image/webp', 'image/gif'];
const SVG = 'image/svg+xml';

export const TIPOS_LOGO = [...FOTOS, SVG, '.svg'].join(',');

const TIPO = 'El logo tiene que ser una imagen PNG, JPEG, WebP, GIF o SVG.';
const GRANDE = 'El logo es demasiado grande aun reducido: pruebe con una imagen más sencilla.';
const DIBUJO = 'Ese SVG no se pudo dibujar: pruebe a guardarlo como PNG.';
const ABRIR = 'Esa imagen no se pudo abrir.';
const CONVERTIR = 'Esa imagen no se pudo convertir para el logo: pruebe a guardarla como PNG.';

/** The size in which a picture is kept. A drawing may grow, a photo would only get blurred. */
function medidas(w: number, h: number, dibujo: boolean): [number, number] {
  const [ancho, alto] = w > 0 && h > 0 ? [w, h] : [300, 150];
  const f = Math.min(dibujo ? Number.POSITIVE_INFINITY : 1, ALTO / alto, ANCHO / ancho);
  return [Math.max(1, Math.round(ancho * f)), Math.max(1, Math.round(alto * f))];
}

function convierte(img: HTMLImageElement, dibujo: boolean): string {
  const { canvas, ctx } = lienzo(...medidas(img.naturalWidth, img.naturalHeight, dibujo));
  ctx.drawImage(img, 0, 0, canvas.width, canvas.height);
  const png = canvas.toDataURL('image/png');
  if (png.length <= TOPE) return png;
  // what lets something through would be black in a photo
  ctx.globalCompositeOperation = 'destination-over';
  ctx.fillStyle = '#fff';
  ctx.fillRect(0, 0, canvas.width, canvas.height);
  return canvas.toDataURL('image/jpeg', 0.85);
}

/**
 * A picture file as a logo: small, and always a bitmap. What it throws is meant for the user. A drawing is only ever
 * shown as a picture, so nothing in it runs.
 */
export async function reduceLogo(file: File): Promise<string> {
  const dibujo = file.type === SVG || /\.svg$/i.test(file.name);
  if (!dibujo && !FOTOS.includes(file.type)) throw new Error(TIPO);
  const datos = await comoDatos(file);
  const img = await abre(dibujo ? datos.replace(/^data:[^;,]*/, `data:${SVG}`) : datos, dibujo ? DIBUJO : ABRIR);
  if (!dibujo && img.naturalWidth * img.naturalHeight > MAX_PX) throw new Error(GRANDE);
  let logo: string;
  try {
    logo = convierte(img, dibujo);
  } catch {
    throw new Error(CONVERTIR);
  }
  if (logo.length > TOPE) throw new Error(GRANDE);
  return logo;
}
