import type { RegionRecord } from '../../core/documento';
import { comoTexto, corta, esObjeto } from '../../core/hoja/copia';
import { leeRango } from '../../math/hojacalc/libro/rangos';
import { valida } from '../../math/hojacalc/libro/valida';
import { type Enlace, esNombre, esUnidad, MAX_ENLACES } from './puro/enlaces';
import type { DatosHojaCalc } from './tipos';

/** A file's name without folders or signs that no name holds. */
export const limpiaArchivo = (v: unknown): string =>
  corta(
    comoTexto(v)
      .replace(/^.*[\\/]/, '')
      .replace(/[\p{Cc}<>:"|?*]/gu, '')
      .trim(),
    120,
  );

function enlace(v: unknown): Enlace | null {
  if (!esObjeto(v)) return null;
  const [nombre, unidad] = [comoTexto(v.nombre), comoTexto(v.unidad).trim()];
  const rango = comoTexto(v.rango).slice(0, 160);
  try {
    leeRango(rango);
  } catch {
    return null;
  }
  return esNombre(nombre) ? { nombre, rango, unidad: esUnidad(unidad) ? unidad : '' } : null;
}

/** The links that can be read; of two with one name the first. */
function enlaces(v: unknown): Enlace[] {
  const lista = new Map<string, Enlace>();
  for (const cruda of Array.isArray(v) ? v.slice(0, MAX_ENLACES) : []) {
    const limpio = enlace(cruda);
    if (limpio && !lista.has(limpio.nombre)) lista.set(limpio.nombre, limpio);
  }
  return [...lista.values()];
}

/** The region's own keys, complete and clean, out of any record. */
export function leeDatos(r: RegionRecord): DatosHojaCalc {
  const leido = esObjeto(r.libro) ? valida(r.libro) : null;
  const libro = leido && leido.hojas.length > 0 ? leido : null;
  const activa = Math.floor(Number(r.activa)) || 0;
  return {
    archivo: limpiaArchivo(r.archivo),
    titulo: comoTexto(r.titulo).slice(0, 200),
    cinta: r.cinta !== false,
    activa: Math.max(0, Math.min((libro?.hojas.length ?? 1) - 1, activa)),
    libro,
    enlaces: enlaces(r.enlaces),
  };
}
