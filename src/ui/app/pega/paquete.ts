import type { HojaLimpia, RegionRecord } from '../../../core/documento';
import { valida } from '../../../core/hoja';
import { escapaXml } from '../../../kits/dom';

/** Recognised by how it begins, before any parsing. */
const RE_PAQUETE = /^\s*\{\s*"torv"\s*:\s*"clip-1"/;

/** Regions as text that this program reads back. */
export const empaqueta = (regiones: RegionRecord[]): string => JSON.stringify({ torv: 'clip-1', regiones });

const MARCA = 'data-torv-clip';

/** What other programs paste, with the package beside it where only this one looks. */
export const conPaquete = (texto: string, paquete: string): string =>
  `<div ${MARCA}="${escapaXml(paquete)}">${texto.split('\n').map(escapaXml).join('<br>')}</div>`;

/** The regions that travel beside a text; null when there are none. */
export function paqueteDe(html: string): RegionRecord[] | null {
  if (!html.includes(MARCA)) return null;
  const hoja = new DOMParser().parseFromString(html, 'text/html');
  return desempaqueta(hoja.querySelector(`[${MARCA}]`)?.getAttribute(MARCA) ?? '');
}

/** The regions of a package, or null when the text is not one. They still have to be cleaned. */
export function desempaqueta(texto: string): RegionRecord[] | null {
  if (!RE_PAQUETE.test(texto)) return null;
  try {
    const { regiones } = JSON.parse(texto) as { regiones?: unknown };
    const lista = Array.isArray(regiones) ? regiones.filter((r) => typeof r?.type === 'string') : [];
    return lista.length > 0 ? lista : null;
  } catch {
    return null;
  }
}

/** The records as an opened file would let them in; `recortes` tells what was cut, `omitidas` how many cannot be had. */
export const sanea = (regions: RegionRecord[]): Pick<HojaLimpia, 'regions' | 'omitidas' | 'recortes'> =>
  valida({ formato: 'torv-1', title: 'clip', regions });
