import { type Cambio, tramoTras } from '../../../math/hojacalc/formulas/estructura';
import { LIM } from '../../../math/hojacalc/libro/limites';
import { type Elegido, leeRango, leeRangos, rangoTxt } from '../../../math/hojacalc/libro/rangos';
import { RE_NOMBRE, sugiere } from '../../../math/hojacalc/libro/sugiere';
import type { HojaCal, Rango } from '../../../math/hojacalc/libro/tipos';

/** A range that formulas of the worksheet read by name. */
export interface Enlace {
  nombre: string;
  rango: string;
  unidad: string;
}

export const MAX_ENLACES = 100;
export const esNombre = (nombre: string): boolean => RE_NOMBRE.test(nombre) && nombre.length <= 40;

/** The signs that a unit may hold before the registry reads it. */
export const esUnidad = (unidad: string): boolean => /^[\p{L}\d°µμΩ%‰'"·×∙*/^()²³⁰¹⁴-⁹⁻ .+-]{0,60}$/u.test(unidad);

const misma = (a: string, b: string): boolean => a.toLowerCase() === b.toLowerCase();

function lee(texto: string): Rango | null {
  try {
    return leeRango(texto);
  } catch {
    return null;
  }
}

const fuera = ({ franja, eje }: Cambio, { r0, r1, c0, c1 }: Rango): boolean => {
  if (!franja) return false;
  const [lo, hi] = eje === 'fila' ? [c0, c1] : [r0, r1];
  return lo < franja.a || hi > franja.b;
};

/**
 * A link's range after rows, columns or cells of a sheet were put in or taken away; null when nothing is left of it.
 * `primera`: the sheet that ranges without a name mean.
 */
export function enlaceTras(texto: string, primera: string, objetivo: string, cambio: Cambio): string | null {
  const rango = lee(texto);
  if (!rango || !misma(rango.hoja ?? primera, objetivo) || fuera(cambio, rango)) return texto;
  const { eje, en, n } = cambio;
  if (eje === 'fila' && rango.columnaEntera) return texto;
  const [a, b, tope] = eje === 'fila' ? (['r0', 'r1', LIM.filas] as const) : (['c0', 'c1', LIM.cols] as const);
  const tramo = tramoTras(rango[a], rango[b], en, n, tope);
  return tramo && rangoTxt({ ...rango, [a]: tramo[0], [b]: tramo[1] });
}

/** The same after a sheet got a new name, or none because it was taken away. */
export function enlaceTrasHoja(texto: string, vieja: string, nueva: string | null, eraPrimera: boolean): string | null {
  const rango = lee(texto);
  if (!rango || !(rango.hoja === null ? eraPrimera : misma(rango.hoja, vieja))) return texto;
  return nueva === null ? null : rangoTxt({ ...rango, hoja: nueva });
}

/** A list of ranges, such as a chart has, each of them changed; null when none is left. */
export function listaTras(texto: string, cambia: (rango: string) => string | null): string | null {
  try {
    const quedan = leeRangos(texto).flatMap((rango) => cambia(rangoTxt(rango)) ?? []);
    return quedan.length > 0 ? quedan.join(', ') : null;
  } catch {
    return texto;
  }
}

export interface Propuesta extends Enlace {
  encabezado: string;
}

/** The columns with numbers of a choice; the names of pupils beside them, and what counts these, are not meant. */
function conNumeros({ celdas }: HojaCal, { c0, c1, r0, r1 }: Elegido): Pick<Elegido, 'c0' | 'c1'> {
  const filas = celdas.slice(r0, r1 + 1);
  const hay = (tipo: string, c: number): number => filas.filter((f) => f[c]?.[0] === tipo).length;
  let mejor = { c0, c1: c0 - 1 };
  for (let c = c0, desde = c0; c <= c1; c++) {
    if (hay('s', c) > hay('n', c)) desde = c + 1;
    else if (c - desde >= mejor.c1 - mejor.c0) mejor = { c0: desde, c1: c };
  }
  return mejor.c1 < mejor.c0 ? { c0, c1 } : mejor;
}

/** What somebody who has chosen these cells wants to link, named after their heading or after their column. */
export function propuesta(hoja: HojaCal, sel: Elegido): Propuesta {
  const { r0, r1, columnaEntera } = sel;
  const { c0, c1 } = conNumeros(hoja, sel);
  const texto = (r: number): string | null => {
    const celda = hoja.celdas[r]?.[c0];
    return celda?.[0] === 's' ? String(celda[1]) : null;
  };
  const titulada =
    !columnaEntera &&
    r1 > r0 &&
    Array.from({ length: c1 - c0 + 1 }, (_, i) => hoja.celdas[r0]?.[c0 + i]).every((c) => c?.[0] === 's');
  const primera = hoja.celdas.findIndex((fila) => fila[c0]);
  const encima = primera >= 0 && (columnaEntera || primera < r0) ? texto(primera) : null;
  const encabezado = (titulada ? texto(r0) : encima) ?? hoja.nombresCol?.[c0]?.n ?? '';
  const rango = rangoTxt({
    hoja: hoja.nombre,
    c0,
    c1,
    r0: titulada ? r0 + 1 : r0,
    r1,
    ...(columnaEntera && { columnaEntera: true as const }),
  });
  return { ...sugiere(encabezado), rango, encabezado };
}
