import { Document, type Documento } from '../../core/documento';
import { TORV } from '../../torv';
import { estado } from './estado';

/** Longer than this nobody waits for a picture: the paper gets what the screen has. */
const PACIENCIA = 8000;
/** The algebra engine may have to start first. What is not answered by then stays out. */
const PACIENCIA_RESPUESTAS = 30_000;
const MIRA = 50;
/** A wait that is felt is explained. */
const SE_NOTA = 600;

const pausa = (ms: number): Promise<void> => new Promise((sigue) => setTimeout(sigue, ms));

async function regionesEnteras(doc: Documento): Promise<void> {
  const regiones = [...doc.regions.values()];
  await Document.asegura([...new Set(regiones.filter((r) => r.pendiente).map((r) => r.type))]).catch(() => {});
  // what has just come is calculated before anybody reads it
  if (doc.reemplazaPendientes() > 0) doc.recompute();
  const partes = [TORV.Encabezados?.preparaPapel(), ...[...doc.regions.values()].map((r) => r.preparaPapel?.())];
  await Promise.allSettled(partes);
}

/** One answer may be what another region waits for: all are looked at until none is on its way. */
async function respuestas(doc: Documento): Promise<void> {
  const inicio = performance.now();
  let aviso: HTMLElement | undefined;
  while ([...doc.regions.values()].some((r) => r.aunCalcula)) {
    const lleva = performance.now() - inicio;
    if (lleva > PACIENCIA_RESPUESTAS) break;
    if (lleva > SE_NOTA) {
      aviso ??= estado.app.toast('Esperando los resultados que se están calculando…', {
        tipo: 'info',
        ms: PACIENCIA_RESPUESTAS,
      });
    }
    await pausa(MIRA);
  }
  aviso?.remove();
}

/**
 * What printing and every export wait for: what is still being typed is taken in, each region is there and ready for
 * white paper, and has its answer.
 */
export async function preparaExporta(doc: Documento): Promise<void> {
  TORV.Encabezados?.cierra();
  doc.asienta();
  await Promise.race([regionesEnteras(doc), pausa(PACIENCIA)]);
  await respuestas(doc);
}
