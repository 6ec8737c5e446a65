import type { BloqueImagen, LecturaDocx, Recorte } from '../../math/documentos/docx';
import { importa } from '../../math/documentos/imagen';
import type { ZipAbierto } from '../../math/documentos/zip';

/** What the author of a document had cut away stays away. */
async function recortada(file: Blob, r: Recorte): Promise<Blob> {
  const mapa = await createImageBitmap(file);
  const [x, y] = [Math.round(mapa.width * r.izq), Math.round(mapa.height * r.arr)];
  const w = Math.max(1, Math.round(mapa.width * (1 - r.izq - r.der)));
  const h = Math.max(1, Math.round(mapa.height * (1 - r.arr - r.aba)));
  const lienzo = new OffscreenCanvas(w, h);
  lienzo.getContext('2d')!.drawImage(mapa, -x, -y);
  mapa.close();
  return lienzo.convertToBlob({ type: file.type === 'image/jpeg' ? file.type : 'image/png', quality: 0.95 });
}

/** The file of a picture; null when the document has lost it. */
async function archivoDe(
  { ruta, mime, svg, recorte }: BloqueImagen,
  zip: ZipAbierto,
): Promise<(() => Promise<Blob>) | null> {
  const nombre = ruta.replace(/^.*\//, '');
  if (svg) return async () => new File([svg], nombre.replace(/\.wmf$/i, '.svg'), { type: 'image/svg+xml' });
  const bytes = await zip.lee(ruta);
  const file = bytes && new File([bytes as BlobPart], nombre, { type: mime });
  return file ? async () => (recorte && mime !== 'image/svg+xml' ? recortada(file, recorte) : file) : null;
}

/**
 * Gets the pictures of a document ready for the sheet, one after another. What is no picture stays without one; a part
 * that cannot be unpacked ends the import.
 */
export async function preparaImagenes(lectura: LecturaDocx, zip: ZipAbierto): Promise<void> {
  for (const bloque of lectura.bloques) {
    if (bloque.tipo !== 'imagen' || !bloque.dibujable) continue;
    const archivo = await archivoDe(bloque, zip);
    const img = await archivo?.()
      .then((file) => importa(file, { avisa: false }))
      .catch(() => null);
    if (img?.src) bloque.img = img;
  }
}
