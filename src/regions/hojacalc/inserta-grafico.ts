import type { OpcionMenu, Region } from '../../core/documento/tipos';
import { datosDe } from '../../math/hojacalc/grafico/datos';
import { TIPOS, type TipoGrafico } from '../../math/hojacalc/grafico/tipos';
import { bloqueDe, type Elegido, rangoTxt, ultimaFila } from '../../math/hojacalc/libro/rangos';
import { TORV } from '../../torv';
import { regionActual } from './puro/ordena';
import type { HojaCalcRegion } from './region';

/** Between the spreadsheet and its chart. */
const HUECO = 24;
/** Between the chart and what it pushes down. */
const MARGEN = 14;
const ALTO = 360;

/** Draws the chosen cells below the spreadsheet; of a single cell, all the data around it. */
export function insertaGrafico(r: HojaCalcRegion, tipo?: TipoGrafico): Region | null {
  r.terminaEdicion(true);
  if (!r.data.libro) return null;
  const hoja = r.hoja();
  const elegidos = r.rangos();
  const [unico] = elegidos;
  const una = elegidos.length === 1 && unico!.r0 === unico!.r1 && unico!.c0 === unico!.c1 && !unico!.columnaEntera;
  const rangos: readonly Elegido[] = una ? [regionActual(hoja, unico!.r0, unico!.c0)] : elegidos;
  const bloque = bloqueDe(hoja, rangos);
  if (!bloque) {
    r.avisa(
      'Para un gráfico, los rangos elegidos con Ctrl tienen que ocupar las mismas filas (A1:A20 y C1:C20), como en Excel.',
      'warn',
      5000,
    );
    return null;
  }
  if (!bloque.celdas.some((fila) => fila.some((celda) => celda?.[0] === 'n'))) {
    r.avisa(
      'En lo elegido no hay números que dibujar. Elige las columnas con los datos (con su título, si lo tienen).',
      'warn',
      5000,
    );
    return null;
  }
  const adecuado = datosDe(bloque.celdas).xTexto ? 'columnas' : 'dispersion';
  const texto = rangos.map((R) =>
    rangoTxt(
      R.columnaEntera ? { ...R, columnaEntera: true } : { c0: R.c0, c1: R.c1, r0: R.r0, r1: ultimaFila(hoja, R) },
    ),
  );
  const grafico = r.doc.history.batch('Insertar gráfico', () => {
    const abajo = r.y + (r.h ?? 420);
    const nuevo = r.doc.add({
      type: 'grafico',
      x: r.x,
      y: abajo,
      w: r.w ? Math.min(620, Math.max(420, r.w)) : 560,
      h: ALTO,
      fuente: r.id,
      hoja: hoja.nombre,
      rango: texto.join(', '),
      tipo: tipo ?? adecuado,
      animar: true,
    });
    // From the spreadsheet's edge on: what begins in the gap would end up behind the chart.
    r.doc.apartaDebajo(nuevo, HUECO + MARGEN);
    r.doc.move(nuevo.id, r.x, abajo + HUECO);
    return nuevo;
  });
  // the keys are for what is chosen now
  TORV.Sheet?.instancia?.enfoca();
  TORV.Sheet?.instancia?.scrollToRegion(grafico);
  return grafico;
}

export const opcionesGrafico = (r: HojaCalcRegion): OpcionMenu[] => [
  {
    label: 'El más adecuado a los datos',
    icon: 'fa-solid fa-wand-magic-sparkles',
    run: () => insertaGrafico(r),
  },
  { sep: true },
  ...TIPOS.map(
    ({ id, nombre, icono }): OpcionMenu => ({ label: nombre, icon: icono, run: () => insertaGrafico(r, id) }),
  ),
];
