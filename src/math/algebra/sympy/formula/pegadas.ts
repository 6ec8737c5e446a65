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

/** Glued letters as products, with a notice for each name that was read so. Below m := 2 kg nobody doubts ½mv². */
export function partePegadas(st: Sentencia, region: Lugar): { st: Sentencia; avisos: string[] } {
  const valorDe = miraHoja(region);
  const { st: separada, partidas } = separaPegadas(st, valorDe);
  const dudosas = partidas.filter((n) => isUnit(n) || !letrasDe(n)!.some((l) => valorDe(l) !== undefined));
  return { st: separada, avisos: dudosas.map(aviso) };
}
