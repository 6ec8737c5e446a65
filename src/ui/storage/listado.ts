import type { Autoguardada, HojaLimpia } from '../../core/documento';
import { enBlanco } from '../../core/documento/en-blanco';
import { traeLimpieza, valida } from '../../core/hoja';
import { escritorio } from '../../core/puentes';
import { antiguedad, fichas } from './almacen';
import { guardaDoc, leeDoc, siEstaLibre } from './docs';
import { leeTexto } from './fichero';
import { RE_AUTO } from './nombres';
import { leeRespaldo, repone } from './respaldo';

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
    const [gana, pierde] = !ya || antiguedad(item.saved) > antiguedad(ya.saved) ? [item, ya] : [ya, item];
    porClave.set(clave, gana.resumen ? gana : { ...gana, ...(pierde?.resumen && { resumen: pierde.resumen }) });
  }
  if (respaldo) {
    const suya = porClave.get(respaldo.sesion ?? '');
    // Written just before the store's copy: it is newer only when that write did not finish.
    if (!suya || antiguedad(respaldo.saved) > antiguedad(suya.saved)) porClave.set('respaldo', respaldo);
  }
  return [...porClave.values()].toSorted((a, b) => antiguedad(b.saved) - antiguedad(a.saved));
}

/**
 * All windows share the emergency copy, and the next sheet writes over it. What it alone holds goes to the store, where
 * its session goes on; while something heavy is missing in it, it stays what it is.
 */
async function rescata(item: Autoguardada): Promise<Autoguardada> {
  const { sesion, saved } = item;
  if (!sesion || !RE_AUTO.test(sesion)) return item;
  try {
    const { falta, hoja, ...entera } = repone(item, (await leeDoc(sesion))?.json);
    if (falta || !(await siEstaLibre(sesion, () => guardaDoc(sesion, hoja, { saved })))) return entera;
    return { ...entera, id: sesion, donde: 'navegador' };
  } catch (error) {
    console.warn('respaldo', error);
    return item;
  }
}

/** The autosaved sheets of every place, newest first. */
export async function autoguardados(): Promise<Autoguardada[]> {
  const [navegador, disco] = await Promise.all([delNavegador(), delEscritorio()]);
  const lista = junta([...navegador, ...disco], leeRespaldo());
  const respaldo = lista.find((item) => item.donde === 'respaldo');
  if (!respaldo) return lista;
  const suya = await rescata(respaldo);
  const atrasada = ({ id, donde }: Autoguardada): boolean => id === suya.id && donde !== 'recuperada';
  return lista.flatMap((item) => (item === respaldo ? suya : atrasada(item) ? [] : item));
}

async function lee(item: Autoguardada): Promise<unknown> {
  if (item.donde === 'respaldo') return item._texto ?? null;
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
    await traeLimpieza(crudo);
    const hoja = typeof crudo === 'string' ? await leeTexto(crudo) : crudo ? valida(crudo) : null;
    return hoja && !enBlanco(hoja) ? hoja : null;
  } catch (error) {
    console.warn('autoguardado ilegible', error);
    return null;
  }
}
