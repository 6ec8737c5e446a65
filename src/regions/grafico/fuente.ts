import type { Documento } from '../../core/documento/tipos';
import { motivoDe } from '../../kits/comun';
import { datosDe } from '../../math/hojacalc/grafico/datos';
import type { Datos, DatosGrafico } from '../../math/hojacalc/grafico/tipos';
import { colLetras } from '../../math/hojacalc/libro/notacion';
import { bloqueDe, leeRangos } from '../../math/hojacalc/libro/rangos';
import type { HojaCal, Libro } from '../../math/hojacalc/libro/tipos';

/** The sheet that a chart draws. */
export interface Fuente {
  id: string;
  hoja: HojaCal;
  /** Its place in the workbook. */
  i: number;
}

/** The sheet of a chart's data, or the workbook's first when that one is gone; null without a workbook. */
export function fuenteDe(doc: Documento, { fuente, hoja }: Pick<DatosGrafico, 'fuente' | 'hoja'>): Fuente | null {
  const region = doc.regions.get(fuente);
  const libro = region?.type === 'hojacalc' ? (region.data.libro as Libro | null) : null;
  if (!libro) return null;
  const i = Math.max(
    0,
    libro.hojas.findIndex((h) => h.nombre === hoja),
  );
  return libro.hojas[i] ? { id: fuente, hoja: libro.hojas[i], i } : null;
}

/** What a chart draws now. Throws in words when there is nothing to draw from. */
export function leeDatos(doc: Documento, g: DatosGrafico): Datos {
  const origen = fuenteDe(doc, g);
  if (!origen) throw new Error('La hoja de cálculo de donde salían los datos ya no está en el documento.');
  const { hoja } = origen;
  let rangos: ReturnType<typeof leeRangos>;
  try {
    rangos = leeRangos(g.rango);
  } catch (error) {
    throw new Error(`El rango «${g.rango}» no se entiende: ${motivoDe(error)}`);
  }
  const bloque = bloqueDe(hoja, rangos);
  if (!bloque) {
    throw new Error(
      `Los rangos «${g.rango}» no están alineados (tienen que compartir filas o columnas, como en Excel).`,
    );
  }
  // whoever chose the numbers alone still has their heading above them
  const encima = (c: number): string => {
    const celda = hoja.celdas[bloque.r0 - 1]?.[c];
    return celda?.[0] === 's' ? String(celda[1]) : '';
  };
  const nombres = rangos
    .toSorted((a, b) => a.c0 - b.c0)
    .flatMap(({ c0, c1 }) => Array.from({ length: c1 - c0 + 1 }, (_, k) => c0 + k))
    .map((c) => (hoja.nombresCol?.[c]?.n ?? encima(c)) || `columna ${colLetras(c)}`);
  const titulos = !!hoja.titulos && rangos.every((R) => R.r0 === 0);
  return datosDe(bloque.celdas, nombres, { titulos, sinX: g.tipo === 'caja' });
}
