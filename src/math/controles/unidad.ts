import { isUnit, parseUnit } from '../../core/unidades/registro';

/** Whether the sheet reads a unit. None is one too. */
export function unidadVale(unidad = ''): boolean {
  if (unidad === '' || isUnit(unidad)) return true;
  try {
    parseUnit(unidad);
    return true;
  } catch {
    return false;
  }
}
