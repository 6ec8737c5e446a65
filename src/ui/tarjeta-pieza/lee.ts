import type { Ambito } from '../../core/evaluador/contexto';
import type { Pieza } from '../../math/circuito/comun/tipos';
import { type LecturaPieza, ValorCircuito } from '../../math/circuito/valor';
import { lectorEn } from '../../regions/circuito/lectura';
import { conOmega, leeOmega } from '../../regions/circuito/omega';
import type { CircuitoRegion } from '../../regions/circuito/region';

const NADA: Ambito = { get: () => undefined };

const ambitoDe = ({ doc, id }: CircuitoRegion): Ambito => doc.graph.scopeFor(id) ?? NADA;

/** Reads a value with what the circuit sees of the sheet, its own ω included. */
export function lector(r: CircuitoRegion): ReturnType<typeof lectorEn> {
  const ambito = ambitoDe(r);
  const { modo } = r.modelo.analisis;
  const w = modo === 'ca' ? leeOmega(r.modelo, ambito, r.doc.graph).valor : null;
  return lectorEn(conOmega(ambito, w), r.doc.graph);
}

/** How a value is understood. One that is saved was read by the circuit itself. */
export function interpreta(r: CircuitoRegion, p: Pieza, texto: string): LecturaPieza {
  const { info, textos } = r.evaluado;
  const suya = info[p.id] as LecturaPieza | undefined;
  if (suya && texto === p.valor && textos[p.id] === texto) return suya;
  const { convenio } = r.modelo.analisis;
  const leido = ValorCircuito.interpreta(texto, p.tipo, lector(r), { convenio });
  if (texto.trim()) return leido;
  return { ...leido, error: 'Sin valor: escriba un número con su unidad o el nombre de una variable de la hoja.' };
}

export function omegaDe(r: CircuitoRegion): number | null {
  if (r.modelo.analisis.modo !== 'ca') return null;
  const { w } = leeOmega(r.modelo, ambitoDe(r), r.doc.graph);
  return w && w > 0 ? w : null;
}
