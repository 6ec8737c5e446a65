import type { Visto } from '../storage';

/** What each linked file held when this window last read or wrote it. */
const vistos = new WeakMap<FileSystemFileHandle, Visto>();

async function huella(datos: Blob): Promise<string> {
  const bytes = new Uint8Array(await crypto.subtle.digest('SHA-256', await datos.arrayBuffer()));
  return bytes.join();
}

export async function anotaVisto(handle: FileSystemFileHandle, file: File): Promise<void> {
  vistos.set(handle, { fecha: file.lastModified, huella: await huella(file) });
}

export const vistoDe = (handle: FileSystemFileHandle): Visto | undefined => vistos.get(handle);
/** For a handle that was kept from one visit to the next. */
export const reponVisto = (handle: FileSystemFileHandle, visto: Visto): void => void vistos.set(handle, visto);

/** Whether another window, or another program, wrote the file since. The date alone says little: cloud folders touch it. */
export async function cambioFuera(handle: FileSystemFileHandle): Promise<boolean> {
  const visto = vistos.get(handle);
  if (!visto) return false;
  let file: File;
  try {
    file = await handle.getFile();
  } catch {
    // it is gone: the write itself will tell
    return false;
  }
  return file.lastModified !== visto.fecha && (await huella(file)) !== visto.huella;
}
