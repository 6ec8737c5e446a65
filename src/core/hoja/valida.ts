import { Document, FORMATO, type HojaLimpia } from '../documento';
import { corta, esObjeto, type Objeto } from './copia';
import { ARCHIVO_VACIO, MAX_NOTAS, MAX_REGIONES, TOPE_TITULO } from './limites';
import { limpiaMeta } from './meta';
import { migra } from './migra';
import { limpiaRegion } from './region';

const RE_VERSION = /^\d{1,3}\.\d{1,3}\.\d{1,3}$/;

function lee(entrada: unknown): Objeto & { regions: unknown[] } {
  let valor = entrada;
  if (typeof entrada === 'string') {
    const texto = entrada.replace(/^\uFEFF/, '');
    if (texto.trim() === '') throw new Error(ARCHIVO_VACIO);
    try {
      valor = JSON.parse(texto);
    } catch {
      throw new Error('El archivo no es un JSON válido.');
    }
  }
  if (!esObjeto(valor) || !Array.isArray(valor.regions)) {
    throw new Error('El archivo no tiene el formato de Torvaly (falta la lista de regiones).');
  }
  return valor as Objeto & { regions: unknown[] };
}

/**
 * The one door for sheets from outside: a file's text or a parsed object in, a clean sheet out. What cannot be kept is
 * dropped and counted, and every cut is told in `recortes`. Throws a Spanish sentence when there is no sheet to read.
 */
export function valida(entrada: unknown): HojaLimpia {
  const hoja = lee(migra(lee(entrada)));
  const recortes: string[] = [];
  const recorta = (que: string): void => {
    if (recortes.length < MAX_NOTAS) recortes.push(String(que));
  };
  const titulo = typeof hoja.title === 'string' || typeof hoja.title === 'number' ? String(hoja.title) : '';
  if (titulo.length > TOPE_TITULO) {
    recorta(`el título tenía ${titulo.length} caracteres y se admiten ${TOPE_TITULO}`);
  }
  if (hoja.regions.length > MAX_REGIONES) {
    recorta(`la hoja tenía ${hoja.regions.length} regiones y se admiten ${MAX_REGIONES}`);
  }
  const limpia: HojaLimpia = {
    formato: FORMATO,
    title: corta(titulo, TOPE_TITULO) || 'Hoja de trabajo',
    meta: limpiaMeta(hoja.meta),
    regions: [],
    omitidas: Math.max(0, hoja.regions.length - MAX_REGIONES),
    desconocidas: 0,
    recortes,
    version: typeof hoja.version === 'string' && RE_VERSION.test(hoja.version) ? hoja.version : null,
  };
  const conocidos = { tipos: new Set(Document.types()), claseDe: Document.claseDe };
  for (const cruda of hoja.regions.slice(0, MAX_REGIONES)) {
    let leida: ReturnType<typeof limpiaRegion> = null;
    try {
      leida = limpiaRegion(cruda, conocidos, recorta);
    } catch {
      // counted below: one bad region never costs the others
    }
    if (!leida) limpia.omitidas++;
    else {
      limpia.regions.push(leida.region);
      if (leida.nuevo) limpia.desconocidas++;
    }
  }
  return limpia;
}
