import { leeRango } from '../../math/hojacalc/libro/rangos';
import type { HojaCal, Libro, Rango, Rectangulo } from '../../math/hojacalc/libro/tipos';
import { valores } from '../../math/hojacalc/libro/valores';
import type { Enlace } from './puro/enlaces';

/** So many colours mark the linked cells and their chips in turn. */
export const COLORES = 8;

/** Of a whole column, only the cells that the link really reads. */
function caja(libro: Libro, hoja: HojaCal, rango: Rango): Rectangulo {
  if (!rango.columnaEntera) return rango;
  try {
    return leeRango(valores(libro, rango).rango);
  } catch {
    return { ...rango, r0: 0, r1: hoja.nfil - 1 };
  }
}

export type Marcas = (r: number, c: number) => number;

function hazMarcas(libro: Libro, activa: number, enlaces: readonly Enlace[]): Marcas {
  const hoja = libro.hojas[activa]!;
  const cajas = enlaces.flatMap(({ rango: texto }, i) => {
    try {
      const rango = leeRango(texto);
      const aqui = rango.hoja === null ? activa === 0 : rango.hoja === hoja.nombre;
      return aqui ? [{ i, ...caja(libro, hoja, rango) }] : [];
    } catch {
      return [];
    }
  });
  return (r, c) => cajas.find((R) => r >= R.r0 && r <= R.r1 && c >= R.c0 && c <= R.c1)?.i ?? -1;
}

const hechas = new WeakMap<Libro, { activa: number; enlaces: readonly Enlace[]; marcas: Marcas }>();

/** Tells of a cell which link reads it; −1 for none. Worked out once for each state of the workbook and the links. */
export function marcasDe(libro: Libro, activa: number, enlaces: readonly Enlace[]): Marcas {
  const hecha = hechas.get(libro);
  if (hecha?.activa === activa && hecha.enlaces === enlaces) return hecha.marcas;
  const marcas = enlaces.length > 0 ? hazMarcas(libro, activa, enlaces) : () => -1;
  hechas.set(libro, { activa, enlaces, marcas });
  return marcas;
}
