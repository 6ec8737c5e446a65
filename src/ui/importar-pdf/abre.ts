/*
 * Opens a PDF, lets the user choose what to take from it, and hands the choice to the part that
 * brings a clipping, text or pictures. The reader and the bytes are fetched together, and a
 * damaged file is turned away before the reader sees it. The open document belongs to abre, which
 * closes it however the choice ends, so what runs in between must not keep it.
 */
import { Document } from '../../core/documento';
import type { ServiciosApp } from '../../core/servicios';
import { PdfPaginas } from '../../math/documentos/pdf-paginas';
import { avisaApertura, cabe } from '../importar';
import { lector, PLAZO_MS, TiempoAgotado } from './lector';
import { recorta } from './recorta';
import { type Traida, traeImagenes, traeRecorte, traeTexto } from './trae';
import { ventana } from './ventana';

function motivo(error: unknown, nombre: string): string {
  // Something thrown that is no Error leaves both empty and is told through String(error) at the
  // end.
  const { name = '', message = '' } = error instanceof Error ? error : {};
  if (name === 'PasswordException') {
    return `«${nombre}» tiene contraseña: ábrelo en tu lector de PDF, guárdalo sin contraseña y vuelve a traerlo.`;
  }
  if (name === 'InvalidPDFException') return `«${nombre}» no es un PDF válido, o está dañado.`;
  if (error instanceof TiempoAgotado) {
    return `«${nombre}» tardó más de ${PLAZO_MS / 1000} s en abrirse y se detuvo: puede estar dañado o ser demasiado grande por dentro.`;
  }
  return `No se pudo abrir «${nombre}»: ${message || String(error)}`;
}

async function trae(t: Traida): Promise<void> {
  const { app, abierto, nombre } = t;
  const eleccion = await ventana(app, abierto, nombre);
  if (!eleccion) return;
  if (eleccion.que === 'recorte') {
    const marco = await recorta(app, abierto, eleccion.pagina);
    if (marco) await traeRecorte(t, eleccion.pagina, marco);
    return;
  }
  // A range with an error brings nothing, not even the pages that could be read from it.
  const { paginas, error } = PdfPaginas.leeRango(eleccion.rango, abierto.pdf.numPages);
  if (error) app.toast(error, { tipo: 'warn', ms: 7000 });
  else if (eleccion.que === 'texto') await traeTexto(t, paginas);
  else await traeImagenes(t, paginas);
}

/** Opens a PDF and brings what the user chooses of it. Whatever fails is told. */
export async function abre(file: File, app: ServiciosApp): Promise<void> {
  const nombre = file.name || 'documento.pdf';
  if (!cabe(app, file, nombre)) return;
  const abierto = avisaApertura(app, nombre);
  try {
    const [pdfjs, datos] = await Promise.all([lector(), file.arrayBuffer(), Document.asegura('image')]);
    const bytes = new Uint8Array(datos);
    if (PdfPaginas.guardadoComoTexto(bytes).danado) {
      app.toast(
        `«${nombre}» está estropeado: algún programa lo abrió como texto y lo guardó encima, y así sus páginas salen en blanco. Busca el original, o pide que te lo envíen otra vez comprimido en un .zip.`,
        { tipo: 'bad', ms: 15_000 },
      );
      return;
    }
    const pdf = await pdfjs.abre(bytes);
    abierto();
    try {
      // The same bytes can be opened again because the reader works on a copy made for each
      // opening.
      await trae({ app, nombre, abierto: pdf, reabre: (maxImageSize) => pdfjs.abre(bytes, { maxImageSize }) });
    } finally {
      await pdf.cierra();
    }
  } catch (error) {
    // Stopping from the toast arrives here as an AbortError; the user asked for it, so nothing is
    // told.
    if (error instanceof DOMException && error.name === 'AbortError') return;
    app.toast(motivo(error, nombre), { tipo: 'bad', ms: 9000 });
  } finally {
    abierto();
  }
}
