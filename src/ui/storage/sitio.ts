import { del, faltaSitio, fichas, get } from './almacen';
import { siEstaLibre } from './docs';
import { RE_AUTO } from './nombres';

const UN_ANO = 366 * 86_400_000;
/** So many copies go at a time: with some luck that is room enough. */
const TANDA = 5;

/**
 * The oldest autosaved sheets that may go when the browser has no more room: those that are in a file too, and those of more
 * than a year ago. None while there is room, and never this one.
 */
export async function prescindibles(salvo: string): Promise<string[]> {
  if (!faltaSitio()) return [];
  const sobran: string[] = [];
  for (const { id, saved } of (await fichas()).reverse()) {
    if (sobran.length === TANDA) break;
    if (!RE_AUTO.test(id) || id === salvo) continue;
    if (Date.now() - saved > UN_ANO || (await get<{ enArchivo?: boolean }>('docs', id))?.enArchivo) sobran.push(id);
  }
  return sobran;
}

/** Removes them, but for those that are open in another window. Whether there was any. */
export async function hazSitio(salvo: string): Promise<boolean> {
  let hecho = false;
  for (const id of await prescindibles(salvo)) {
    const quita = (): Promise<boolean> => del('docs', id);
    // a page that is served without encryption cannot know who has it open
    hecho = (await (navigator.locks ? siEstaLibre(id, quita) : quita())) || hecho;
  }
  return hecho;
}
