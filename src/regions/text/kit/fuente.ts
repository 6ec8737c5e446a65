import { FAMILIAS, TAMANOS } from '../catalogo';
import { elementoDe } from './atomos';
import { rangoActual } from './seleccion';

const pelada = (familia: string): string => familia.replace(/["']/g, '').trim().toLowerCase();

/** A stack of fonts as an entry of the list: by its first font, else by its kind. */
function familiaDe(pila: string): string {
  const primera = pelada(pila.split(',')[0] ?? '');
  const exacta = FAMILIAS.find(([, , , nombre]) => nombre?.toLowerCase() === primera);
  if (exacta) return exacta[0];
  const toda = pila.toLowerCase();
  if (/plex mono|monospace/.test(toda)) return 'var(--mono)';
  if (/plex sans|system-ui/.test(toda)) return 'var(--sans)';
  return toda.includes('serif') ? 'var(--serif)' : '';
}

/** Font and size at the caret of a text, as the lists name them; empty when none fits. */
export function fuenteEnCursor({ cuerpo }: { readonly cuerpo: HTMLElement }): { familia: string; tamano: string } {
  const nodo = elementoDe(rangoActual(cuerpo)?.startContainer ?? null);
  if (!nodo) return { familia: '', tamano: '' };
  const { fontFamily, fontSize } = getComputedStyle(nodo);
  const px = `${Math.round(Number.parseFloat(fontSize))}px`;
  return { familia: familiaDe(fontFamily), tamano: TAMANOS.includes(px) ? px : '' };
}
