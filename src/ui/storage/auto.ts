import type { Documento, Hoja } from '../../core/documento';
import { enBlanco } from '../../core/documento/en-blanco';
import { escritorio } from '../../core/puentes';
import { guardaDoc } from './docs';
import { RE_AUTO, SIN_SESION } from './nombres';
import { guardaRespaldo } from './respaldo';

/** A shell that doesn't answer for so long, in ms, holds back no further copy. */
const ESPERA_DISCO = 20_000;

async function enDisco(id: string, hoja: Hoja): Promise<boolean> {
  const shell = escritorio();
  if (!shell?.autoguardar) return false;
  const tarde = new Promise<null>((listo) => setTimeout(listo, ESPERA_DISCO, null));
  try {
    return (await Promise.race([shell.autoguardar({ id, texto: JSON.stringify(hoja) }), tarde]))?.ok === true;
  } catch {
    return false;
  }
}

/**
 * Copies the sheet under its session id. True when some store took it, "vacia" when there is nothing to write, null
 * when nowhere could be written. The sheet is copied before this returns: it may be replaced at once. `enArchivo`: all of
 * it is in a file too.
 */
export async function autosave(
  doc: Documento,
  sesion: string,
  { enArchivo = false } = {},
): Promise<true | 'vacia' | null> {
  try {
    const hoja = doc.serialize();
    if (enBlanco(hoja)) return 'vacia';
    const id = RE_AUTO.test(sesion) ? sesion : SIN_SESION;
    guardaRespaldo(hoja, id);
    const escritos = await Promise.all([enDisco(id, hoja), guardaDoc(id, hoja, enArchivo ? { enArchivo } : {})]);
    return escritos.includes(true) ? true : null;
  } catch (error) {
    console.warn('autosave', error);
    return null;
  }
}
