import type { ValorGgb } from '../../math/documentos/geogebra/mensajes';
import type { Applet } from './servicio';

const MAX_OBJETOS = 300;

function deObjeto(api: Applet, nombre: string): ValorGgb | null {
  switch (api.getObjectType(nombre).toLowerCase()) {
    case 'numeric':
    case 'angle':
      return api.getValue(nombre);
    case 'boolean':
      return api.getValue(nombre) ? 1 : 0;
    case 'point':
      return [api.getXcoord(nombre), api.getYcoord(nombre)];
    default:
      return null;
  }
}

/** The answer of one question to GeoGebra; one that fails stops nothing. */
export function intenta<T>(pregunta: () => T): T | null {
  try {
    return pregunta();
  } catch {
    return null;
  }
}

/** What the numbers, points and yes or no of a construction are worth. */
export function valoresDe(api: Applet | null): Record<string, ValorGgb> {
  const nombres = (api && intenta(() => api.getAllObjectNames())) ?? [];
  const pares = nombres.slice(0, MAX_OBJETOS).flatMap((n): [string, ValorGgb][] => {
    const v = intenta(() => deObjeto(api!, n));
    return v !== null && [v].flat().every(Number.isFinite) ? [[n, v]] : [];
  });
  return Object.fromEntries(pares);
}
