import { Document, type Documento } from '../../core/documento';
import { ponAlDia } from '../../regions/base/turno';
import { TORV } from '../../torv';
import { HASTA_ACABAR } from '../app/avisos/toast';
import { estado } from './estado';

/** Longer than this nobody waits for a picture: the paper gets what the screen has. */
const PACIENCIA = 8000;
/** The algebra engine may have to start first. After this the user is asked whether to wait on. */
export const plazos = { respuestas: 30_000 };
const MIRA = 50;
/** A wait that is felt is explained. */
const SE_NOTA = 600;

const pausa = (ms: number): Promise<void> => new Promise((sigue) => setTimeout(sigue, ms));

/** What waits for the sheet. */
interface Pedido {
  /** What writes only text needs no region on the paper. */
  enPapel?: boolean;
  senal?: AbortSignal;
}

async function regionesEnteras(doc: Documento, { enPapel = true, senal }: Pedido): Promise<void> {
  const codigo = Document.asegura([
    ...new Set([...doc.regions.values()].filter((r) => r.pendiente).map((r) => r.type)),
  ]);
  await Promise.race([codigo.catch(() => {}), pausa(PACIENCIA)]);
  // however long it takes, nothing that the sheet holds stays behind
  await doc.llegan();
  if (enPapel) await doc.muestraPorTurnos(senal);
  const partes = [TORV.Encabezados?.preparaPapel(), ...[...doc.regions.values()].map((r) => r.preparaPapel?.())];
  await Promise.race([Promise.allSettled(partes), pausa(PACIENCIA)]);
}

const faltan = (doc: Documento): number => [...doc.regions.values()].filter((r) => r.aunCalcula).length;

/** Asks whether to wait on; nothing to ask is left once all answers are there. True: they are, or are waited for. */
async function espera(doc: Documento): Promise<boolean> {
  const { app } = estado;
  const n = faltan(doc);
  const reloj = setInterval(() => faltan(doc) === 0 && app._cierraModal('espera'), MIRA);
  const elige = await app.modal({
    title: 'Faltan resultados',
    body: `${n === 1 ? 'Un resultado se está calculando' : `${n} resultados se están calculando`} todavía. Si no se esperan, su sitio sale vacío.`,
    buttons: [
      { label: 'Cancelar', value: null },
      { label: 'Seguir sin ellos', value: 'sigue' },
      { label: 'Esperar', value: 'espera', primary: true },
    ],
  });
  clearInterval(reloj);
  if (elige === null) throw new DOMException('Cancelado', 'AbortError');
  return elige === 'espera';
}

/** One answer may be what another region waits for: all are looked at until none is on its way. */
async function respuestas(doc: Documento): Promise<void> {
  let inicio = performance.now();
  let aviso: HTMLElement | undefined;
  while (faltan(doc) > 0) {
    const lleva = performance.now() - inicio;
    if (lleva > plazos.respuestas) {
      aviso?.remove();
      aviso = undefined;
      if (!(await espera(doc))) return;
      inicio = performance.now();
    } else if (lleva > SE_NOTA) {
      aviso ??= estado.app.toast('Esperando los resultados que se están calculando…', {
        tipo: 'info',
        ms: plazos.respuestas,
      });
    }
    await pausa(MIRA);
  }
  aviso?.remove();
}

/** Nobody writes on paper: what is being written comes to rest. The answer goes on there, if nobody is elsewhere by then. */
export function dejaDeEscribir(): () => void {
  const campo = document.activeElement;
  if (!(campo instanceof HTMLElement) || campo === document.body) return () => {};
  campo.blur();
  return () => {
    if (document.activeElement === document.body) campo.focus({ preventScroll: true });
  };
}

/**
 * What printing and every export wait for: what is still being typed is taken in, each region is there and ready for
 * white paper, and has its answer. Fails with an AbortError when the user would rather not go on without them.
 */
export async function preparaExporta(doc: Documento, pedido: Pedido = {}): Promise<void> {
  TORV.Encabezados?.cierra();
  doc.asienta();
  // what was taken in is calculated after a pause
  doc.recompute();
  ponAlDia();
  const faltaAlguna = [...doc.regions.values()].some((r) => r.pendiente || r.lejana);
  const aviso = faltaAlguna && estado.app.toast('Preparando toda la hoja…', { tipo: 'info', ms: HASTA_ACABAR });
  try {
    await regionesEnteras(doc, pedido);
  } finally {
    if (aviso) aviso.remove();
  }
  await respuestas(doc);
  // a hand or a player may have moved on meanwhile
  ponAlDia();
}
