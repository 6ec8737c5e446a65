import type { Autoguardada, HojaLimpia } from '../../core/documento';
import { enBlanco } from '../../core/documento/en-blanco';
import { valida } from '../../core/hoja';
import { escritorio } from '../../core/puentes';
import { fichas } from './almacen';
import { leeDoc } from './docs';
import { RE_AUTO } from './nombres';
import { leeRespaldo } from './respaldo';

async function delNavegador(): Promise<Autoguardada[]> {
  const suyas = (await fichas()).filter((f) => RE_AUTO.test(f.id) && f.regiones > 0);
  return suyas.map((f) => ({ ...f, title: f.title || 'Hoja de trabajo', donde: 'navegador' }));
}

async function delEscritorio(): Promise<Autoguardada[]> {
  try {
    const lista = (await escritorio()?.autoguardados?.()) ?? [];
    return lista.map((a) => ({
      id: a.id,
      title: a.titulo,
      saved: Number.isFinite(a.fecha) ? a.fecha : 0,
      regiones: a.regiones,
      donde: a.origen === 'recuperada' ? 'recuperada' : 'disco',
    }));
  } catch {
    return [];
  }
}

/** One entry for each session: the newest copy, with a summary if any copy has one. */
export function junta(items: Autoguardada[], respaldo: Autoguardada | null): Autoguardada[] {
  const porClave = new Map<string, Autoguardada>();
  for (const item of items) {
    const clave = item.donde === 'recuperada' ? `rec:${item.id}` : item.id;
    const ya = porClave.get(clave);
    const [gana, pierde] = !ya || item.saved > ya.saved ? [item, ya] : [ya, item];
    porClave.set(clave, gana.resumen ? gana : { ...gana, ...(pierde?.resumen && { resumen: pierde.resumen }) });
  }
  if (respaldo) {
    const suya = porClave.get(respaldo.sesion ?? '');
    // Written just before the store's copy: it is newer only when that write did not finish.
    if (!suya || respaldo.saved > suya.saved) porClave.set('respaldo', respaldo);
  }
  return [...porClave.values()].toSorted((a, b) => b.saved - a.saved);
}

/** The autosaved sheets of every place, newest first. */
export async function autoguardados(): Promise<Autoguardada[]> {
  const [navegador, disco] = await Promise.all([delNavegador(), delEscritorio()]);
  return junta([...navegador, ...disco], leeRespaldo());
}

async function lee(item: Autoguardada): Promise<unknown> {
  if (item.donde === 'respaldo') return leeRespaldo()?._texto ?? null;
  if (item.donde === 'disco' || item.donde === 'recuperada') {
    const origen = item.donde === 'recuperada' ? 'recuperada' : 'auto';
    const r = await escritorio()?.leerAutoguardado?.({ id: item.id, origen });
    return r?.ok ? (r.texto ?? null) : null;
  }
  return (await leeDoc(item.id))?.json ?? null;
}

/** The sheet of a listed autosave, or null when it cannot be read or is empty. */
export async function cargaAutoguardado(item: Autoguardada | null): Promise<HojaLimpia | null> {
  if (!item) return null;
  try {
    const crudo = await lee(item);
    const hoja = crudo ? valida(crudo) : null;
    return hoja && !enBlanco(hoja) ? hoja : null;
  } catch (error) {
    console.warn('autoguardado ilegible', error);
    return null;
  }
}
