import type { Autoguardada, Enlazado, Hoja, HojaLimpia } from '../../core/documento';
import { TORV } from '../../torv';
import { escritorio } from './estado';
import { reponVisto } from './visto';

const contenido = ({ title, meta, regions }: Hoja): string => JSON.stringify([title, meta, regions]);

async function leeRuta(ruta: string): Promise<Hoja | null> {
  try {
    const r = await escritorio()?.leerArchivo?.(ruta);
    return r?.ok ? TORV.Storage!.validate(r.texto ?? '') : null;
  } catch {
    return null;
  }
}

/**
 * The file in which an autosaved sheet was last opened or saved; null when there is none, or when it may hold something
 * newer. `entera`: all of the sheet is in it.
 */
export async function archivoDe(
  { id, saved }: Pick<Autoguardada, 'id' | 'saved'>,
  hoja: HojaLimpia,
): Promise<{ origen: Enlazado; entera: boolean } | null> {
  const suyo = (await TORV.Storage!.recents()).find((r) => r.sesion === id);
  const copia = suyo && (await TORV.Storage!.loadNamed(suyo.id, id));
  if (!copia || !suyo.nombre) return null;
  const { nombre, ruta, handle, visto } = suyo;
  const igual = contenido(copia) === contenido(hoja);
  if (!igual && saved < (suyo.saved ?? 0)) return null;
  const entera = igual && !suyo.incompleto;
  if (handle && visto) {
    // what was written there since is noticed when the sheet is saved: only then may the file be read
    reponVisto(handle, visto);
    return { origen: { nombre, handle }, entera };
  }
  const enDisco = ruta && (await leeRuta(ruta));
  return enDisco && contenido(enDisco) === contenido(copia) ? { origen: { nombre, ruta }, entera } : null;
}
