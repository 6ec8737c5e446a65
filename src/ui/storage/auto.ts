import type { Documento, Hoja } from '../../core/documento';
import { escritorio } from '../../core/puentes';
import { poda, put } from './almacen';
import { RE_AUTO, SIN_SESION } from './nombres';
import { guardaRespaldo } from './respaldo';

const MAX_AUTOS = 30;

async function enDisco(id: string, texto: string): Promise<boolean> {
  try {
    return (await escritorio()?.autoguardar?.({ id, texto }))?.ok === true;
  } catch {
    return false;
  }
}

async function enNavegador(id: string, title: string, texto: string): Promise<boolean> {
  const escrito = await put('docs', { id, json: JSON.parse(texto), saved: Date.now(), title });
  if (escrito) void poda('docs', MAX_AUTOS, (r) => r.id.startsWith('auto_'));
  return escrito;
}

/**
 * Copies the sheet under its session id. True when some store took it, "vacia" when there is nothing to write, null
 * when nowhere could be written. The sheet is copied before this returns: it may be replaced at once.
 */
export async function autosave(doc: Documento, sesion: string): Promise<true | 'vacia' | null> {
  let hoja: Hoja;
  let texto: string;
  try {
    hoja = doc.serialize();
    texto = JSON.stringify(hoja);
  } catch (error) {
    console.warn('autosave', error);
    return null;
  }
  if (hoja.regions.length === 0) return 'vacia';
  const id = RE_AUTO.test(sesion) ? sesion : SIN_SESION;
  guardaRespaldo(hoja, id);
  const escritos = await Promise.all([enDisco(id, texto), enNavegador(id, hoja.title, texto)]);
  return escritos.includes(true) ? true : null;
}
