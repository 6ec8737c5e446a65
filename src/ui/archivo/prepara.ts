import { Document, type Documento } from '../../core/documento';
import { TORV } from '../../torv';

/** Longer than this nobody waits for a picture: the paper gets what the screen has. */
const PACIENCIA = 8000;

async function regionesEnteras(doc: Documento): Promise<void> {
  const regiones = [...doc.regions.values()];
  await Document.asegura([...new Set(regiones.filter((r) => r.pendiente).map((r) => r.type))]).catch(() => {});
  // what has just come is calculated before anybody reads it
  if (doc.reemplazaPendientes() > 0) doc.recompute();
  const partes = [TORV.Encabezados?.preparaPapel(), ...[...doc.regions.values()].map((r) => r.preparaPapel?.())];
  await Promise.allSettled(partes);
}

/**
 * What printing and every export wait for: what is still being typed is taken in, and each region is there and ready for
 * white paper.
 */
export async function preparaExporta(doc: Documento): Promise<void> {
  TORV.Encabezados?.cierra();
  doc.asienta();
  await Promise.race([regionesEnteras(doc), new Promise((sigue) => setTimeout(sigue, PACIENCIA))]);
}
