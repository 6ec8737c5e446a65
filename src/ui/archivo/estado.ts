import type { Enlazado } from '../../core/documento';
import { escritorio } from '../../core/puentes';
import { motivoDe } from '../../kits/comun';
import { TORV } from '../../torv';
import type { Aplicacion } from '../app';
import { vistoDe } from './visto';

/** What every file of this folder shares: the application, the linked file and whether a write is running. */
export const estado: { app: Aplicacion; actual: Enlazado | null; ocupado: boolean } = {
  app: null as unknown as Aplicacion,
  actual: null,
  ocupado: false,
};

export const TIPOS = [{ description: 'Hojas de Torvaly', accept: { 'application/json': ['.torv'] as `.${string}`[] } }];
/** Mail and phones give files endings of their own. */
export const TIPOS_ABRIR = [
  { ...TIPOS[0], accept: { 'application/json': ['.torv', '.json'], 'text/plain': ['.txt'] } },
];
export const ID_SELECTOR = 'torv-hojas';

interface Selectores {
  showSaveFilePicker?(o: object): Promise<FileSystemFileHandle>;
  showOpenFilePicker?(o: object): Promise<FileSystemFileHandle[]>;
}
/** Inside the Android shell files go through its own dialog, also where the web view has pickers. */
export const selectores = (): Selectores =>
  isSecureContext && !TORV.Android?.activo ? (globalThis as Selectores) : {};

/** A dialog that the user closed is no failure. */
export const cancelado = (error: unknown): boolean => error instanceof DOMException && error.name === 'AbortError';

export function falla(error: unknown, prefijo: string): false {
  if (!cancelado(error)) estado.app.toast(`${prefijo}: ${motivoDe(error)}`, { tipo: 'bad', ms: 8000 });
  return false;
}

export const rutaDe = (e: { nombre?: string; ruta?: string } | Enlazado | null): string | undefined =>
  e && 'ruta' in e ? e.ruta : undefined;

export const handleDe = (e: object | null): FileSystemFileHandle | undefined =>
  e && 'handle' in e ? (e.handle as FileSystemFileHandle) : undefined;

/** Shows which file the sheet is linked to. */
export function pintaEstado(): void {
  const { actual, app } = estado;
  const titulo = document.getElementById('torv-title');
  if (titulo) titulo.title = actual ? `Archivo: ${rutaDe(actual) ?? actual.nombre}` : 'Título del documento';
  const guardar = document.querySelector<HTMLElement>('#torv-topbar [data-cmd="guardar"]');
  if (guardar) guardar.title = actual ? `Guardar en «${actual.nombre}» (Ctrl+S)` : 'Guardar (Ctrl+S)';
  app?._updateSaved();
}

export function vincula(origen: Enlazado | null): void {
  estado.actual = origen;
  pintaEstado();
}

/** Puts the sheet among the recent ones, with a copy to fall back on. It never makes a save or an opening fail. */
export async function recuerda(
  origen: Partial<{ nombre: string; ruta: string; handle: FileSystemFileHandle }>,
): Promise<void> {
  const { app } = estado;
  const { Storage } = TORV;
  if (!Storage) return;
  try {
    const title = app.doc.title;
    const { _sesion: sesion, _sinArchivo: incompleto } = app;
    const visto = origen.handle && vistoDe(origen.handle);
    await Storage.saveNamed(app.doc, sesion, origen.nombre);
    await Storage.addRecent({
      id: Storage.idDeCopia(title, origen.nombre),
      title,
      sesion,
      incompleto,
      ...(visto && { visto }),
      ...origen,
    });
  } catch (error) {
    console.warn('recientes', error);
  }
}

export { escritorio };
