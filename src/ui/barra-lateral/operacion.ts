import type { Documento, Region } from '../../core/documento/tipos';
import type { ServiciosApp } from '../../core/servicios';
import { TORV } from '../../torv';

const HUECO = 24;
const MARGEN = 60;
/** Height taken for a region that has none yet. */
const ALTO = 80;

/** The first free height under every region. */
function debajoDeTodo(doc: Documento): number {
  let y = MARGEN;
  for (const r of doc.regions.values()) {
    const caja = r.bounds();
    y = Math.max(y, caja.y + (caja.h || ALTO) + HUECO);
  }
  return y;
}

/** Opens an operation of the catalogue in a new Resolver region, below everything. */
export function abreOperacion(app: ServiciosApp, doc: Documento, id: string): Region | null {
  if (!TORV.Operaciones?.get(id)) {
    app.toast('Esa operación no está disponible en esta versión.', { tipo: 'warn' });
    return null;
  }
  const region = doc.add({ type: 'solve', x: MARGEN, y: debajoDeTodo(doc), modo: 'operacion', op: id });
  doc.select([region.id]);
  app.sheet.scrollToRegion(region);
  return region;
}
