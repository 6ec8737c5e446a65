import type { Elegida } from '../../../math/circuito/comun/tipos';
import { nombresDeOtros } from '../../base/filas';
import { avisa } from '../avisa';
import { AVISO_W, leeOmega } from '../omega';
import type { CircuitoRegion } from '../region';

/** What writes a circuit onto the sheet starts from. */
export interface Listo {
  /** In rad/s; null in direct current. */
  w: number | null;
  /** The names that the rest of the sheet defines. */
  ocupados: Set<string>;
}

/** Selects the parts at fault. */
export const senala = (r: CircuitoRegion, donde: readonly string[]): void => {
  const piezas = r.modelo.piezas.filter((p) => donde.includes(p.id));
  if (piezas.length > 0) r.elige(piezas.map((p): Elegida => ({ k: 'pieza', id: p.id })));
};

/** An alternating source has no place in direct current: the analysis changes, as a step of its own. */
function pasaAAlterna(r: CircuitoRegion): string {
  const { piezas, analisis } = r.modelo;
  if (analisis.modo === 'ca' || !piezas.some((p) => p.tipo === 'sV')) return '';
  r.cambiaAnalisis({ modo: 'ca' });
  r.doc.recompute();
  return 'El circuito tiene una fuente alterna: pasé el análisis de continua (CC) a alterna (CA). ';
}

function omega(r: CircuitoRegion): number | null {
  const { graph } = r.doc;
  const { w } = leeOmega(r.modelo, graph.scopeFor(r.id), graph);
  return w !== null && w > 0 ? w : null;
}

/**
 * Makes a circuit ready to be written, in the place of some lines or of none; null when something has to be mended first,
 * which the user is told.
 */
export function prepara(r: CircuitoRegion, enLugarDe?: readonly string[]): Listo | null {
  // its engines took their time, and another sheet may be open by now
  if (r.doc.regions.get(r.id) !== r) return null;
  r._commitNow();
  if (r.modelo.piezas.length === 0) {
    avisa('Primero dibuje el circuito: no hay ninguna pieza.');
    return null;
  }
  const cambio = pasaAAlterna(r);
  const falla = (texto: string, donde: readonly string[] = [], enOmega = false): null => {
    avisa(cambio + texto);
    senala(r, donde);
    if (enOmega) r.enfocaOmega();
    return null;
  };
  const [error] = r.evaluado.errores;
  if (error?.w) return falla(error.texto, [], true);
  if (error) return falla(`Antes de resolver el circuito, arregle esto: ${error.texto}`, error.id ? [error.id] : []);
  const ca = r.modelo.analisis.modo === 'ca';
  const w = ca ? omega(r) : null;
  if (ca && w === null) return falla(AVISO_W, [], true);
  const { res } = r.evaluado;
  if (res && !res.ok) return falla(res.error, res.donde);
  if (cambio) avisa(`${cambio}Ctrl+Z lo devuelve.`, 'ok');
  return { w, ocupados: nombresDeOtros(r, enLugarDe).definidos };
}
