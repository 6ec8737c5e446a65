import type { Documento, Hoja, HojaLimpia } from '../../core/documento';
import { valida } from '../../core/hoja';
import { all, del, get, poda, put } from './almacen';
import { idDeCopia } from './nombres';

const MAX_REC = 12;

/** A recent file. Its browser copy has the same id and, so that sheets of one title are told apart, the same session. */
export interface Reciente {
  id: string;
  title: string;
  saved?: number;
  nombre?: string;
  ruta?: string;
  handle?: FileSystemFileHandle;
  sesion?: string;
}

export async function addRecent(item: Reciente): Promise<void> {
  const registro = { ...item, saved: item.saved && item.saved > 0 ? item.saved : Date.now() };
  if (!(await put('recientes', registro)) && registro.handle) {
    // Some browsers cannot keep file handles.
    const { handle: _, ...sinHandle } = registro;
    await put('recientes', sinHandle);
  }
  await poda('recientes', MAX_REC);
}

/** Newest first. */
export async function recents(): Promise<Reciente[]> {
  return (await all<Reciente>('recientes')).toSorted((a, b) => (b.saved ?? 0) - (a.saved ?? 0));
}

export const delRecent = async (id: string): Promise<void> => void (await del('recientes', id));

/** Keeps a copy of the sheet in the browser, under its title. */
export async function saveNamed(doc: Documento, sesion?: string): Promise<boolean> {
  const texto = JSON.stringify(doc.serialize());
  const id = idDeCopia(doc.title);
  return put('docs', { id, json: JSON.parse(texto), saved: Date.now(), title: doc.title, sesion });
}

/** A named copy; null when there is none, or when another sheet of the same title took its place. */
export async function loadNamed(id: string, sesion?: string): Promise<HojaLimpia | null> {
  const registro = await get<{ json?: Hoja; sesion?: string }>('docs', id);
  if (!registro?.json || (sesion && registro.sesion && registro.sesion !== sesion)) return null;
  try {
    return valida(registro.json);
  } catch (error) {
    console.warn('copia ilegible', error);
    return null;
  }
}
