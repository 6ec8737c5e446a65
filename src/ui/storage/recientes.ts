import type { Documento, HojaLimpia } from '../../core/documento';
import { traeLimpieza, valida } from '../../core/hoja';
import { all, antiguedad, del, fichas, put } from './almacen';
import { guardaDoc, leeDoc } from './docs';
import { idDeCopia } from './nombres';

const MAX_REC = 12;
/** More than the list shows: a download leaves a copy too, and no entry. */
const MAX_COPIAS = 24;

/** What a file held when it was last read or written here. */
export interface Visto {
  fecha: number;
  huella: string;
}

/** A recent file. Its browser copy has the same id and, so that sheets of one title are told apart, the same session. */
export interface Reciente {
  id: string;
  title: string;
  saved?: number;
  nombre?: string;
  ruta?: string;
  handle?: FileSystemFileHandle;
  sesion?: string;
  visto?: Visto;
  /** The sheet had changed again by the time it was written. */
  incompleto?: boolean;
}

async function mismoArchivo(a: Reciente, b: Reciente): Promise<boolean> {
  if (a.ruta || b.ruta) return a.ruta === b.ruta;
  if (!a.handle || !b.handle) return false;
  return a.handle.isSameEntry(b.handle).catch(() => false);
}

/** A sheet that was renamed is still the same file, and stands once in the list. */
async function quitaRepetidas(nueva: Reciente, todas: Reciente[]): Promise<void> {
  for (const otra of todas) if (otra.id !== nueva.id && (await mismoArchivo(otra, nueva))) await delRecent(otra.id);
}

export async function addRecent(item: Reciente): Promise<void> {
  const registro = { ...item, saved: item.saved && item.saved > 0 ? item.saved : Date.now() };
  if (!(await put('recientes', registro)) && registro.handle) {
    // Some browsers cannot keep file handles.
    const { handle: _, ...sinHandle } = registro;
    await put('recientes', sinHandle);
  }
  await quitaRepetidas(registro, await recents());
  for (const vieja of (await recents()).slice(MAX_REC)) await delRecent(vieja.id);
}

/** Newest first. */
export async function recents(): Promise<Reciente[]> {
  return (await all<Reciente>('recientes')).toSorted((a, b) => antiguedad(b.saved) - antiguedad(a.saved));
}

export const delRecent = async (id: string): Promise<void> => void (await del('recientes', id));

async function podaCopias(): Promise<void> {
  const copias = (await fichas()).filter((f) => f.id.startsWith('copia_'));
  await Promise.all(copias.slice(MAX_COPIAS).map((f) => del('docs', f.id)));
}

/** Keeps a copy of the sheet in the browser, under its title and the name of its file. */
export async function saveNamed(doc: Documento, sesion?: string, archivo?: string): Promise<boolean> {
  const escrita = await guardaDoc(idDeCopia(doc.title, archivo), doc.serialize(), { sesion });
  if (escrita) void podaCopias();
  return escrita;
}

/** A named copy; null when there is none, or when another sheet of the same title took its place. */
export async function loadNamed(id: string, sesion?: string): Promise<HojaLimpia | null> {
  try {
    const registro = await leeDoc(id);
    if (!registro?.json || (sesion && registro.sesion && registro.sesion !== sesion)) return null;
    await traeLimpieza(registro.json);
    return valida(registro.json);
  } catch (error) {
    console.warn('copia ilegible', error);
    return null;
  }
}
