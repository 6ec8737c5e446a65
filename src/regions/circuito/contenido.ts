/*
 * Turns a circuit region into document blocks: the drawing, then the values as typed, then the
 * solved voltages and currents. A circuit without parts yields only a figure marked empty.
 */
import type { Bloque } from '../../core/documento/contenido';
import { comaEnTexto } from '../../math/formulas/texfmt/coma';
import { exporta } from './ordenes/exporta';
import { tex } from './ordenes/tex';
import { valor } from './pie';
import { nombrePieza } from './pinta/nombres';
import type { CircuitoRegion } from './region';

/** The drawing, its parts as they were given, and the voltages and currents that the sheet shows. */
export function contenido(r: CircuitoRegion): Bloque[] {
  const { modelo, nombres, lienzo } = r;
  const { res } = r.evaluado;
  if (modelo.piezas.length === 0) return [{ es: 'figura', vacia: true }];
  const ca = modelo.analisis.modo === 'ca';
  // Rows need a solved result, the results view switched on and names to label them. If one is
  // lacking the list stays empty, and its block is left out below.
  const filas =
    res?.ok && modelo.vista.resultados && nombres
      ? [
          ...nombres.nodos.map(({ n, nombre }) => ({ rot: nombre, valor: valor(res.V[n], 'V', ca) })),
          ...nombres.corrientes.map((c) => ({ rot: `${c.nombre} (${c.de})`, valor: valor(res.I[c.id], 'A', ca) })),
        ]
      : [];
  // A part with an empty value gives no pair.
  const pares = modelo.piezas.flatMap((p): [string, string][] =>
    p.valor ? [[nombrePieza(p), comaEnTexto(p.valor)]] : [],
  );
  // The figure carries functions, so the SVG and the TeX are produced only when a reader of the
  // block calls them.
  return [
    { es: 'figura', svg: () => exporta(lienzo), tex: () => tex(r, false) },
    ...(pares.length > 0 ? [{ es: 'datos' as const, pares }] : []),
    ...(filas.length > 0 ? [{ es: 'lista' as const, filas }] : []),
  ];
}
