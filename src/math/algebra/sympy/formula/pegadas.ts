import { nombreUnidad } from '../../../../core/evaluador/unidad';
import { letrasDe } from '../../../../core/lenguaje/letras';
import type { Sentencia } from '../../../../core/lenguaje/tipos';
import { isUnit } from '../../../../core/unidades/lee';
import { separaPegadas } from '../texto/pegadas';
import { type Lugar, miraHoja } from '../texto/prepara';

function aviso(nombre: string): string {
  const unidad = isUnit(nombre) ? `, no como la unidad ${nombreUnidad(nombre).replace(/\s*\([^)]*\)$/, '')}` : '';
  return `«${nombre}» se leyó como ${letrasDe(nombre)!.join('·')}${unidad} (si es una variable llamada ${nombre}, defínela más arriba en la hoja).`;
}

/** Glued letters as products, with a notice for each name that was read so. */
export function partePegadas(st: Sentencia, region: Lugar): { st: Sentencia; avisos: string[] } {
  const { st: separada, partidas } = separaPegadas(st, miraHoja(region));
  return { st: separada, avisos: partidas.map(aviso) };
}
