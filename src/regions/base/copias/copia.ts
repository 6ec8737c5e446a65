import { RE_NOMBRE } from '../../../core/documento';
import type { Documento, Region, RegionRecord } from '../../../core/documento/tipos';

/** Lines that a region has written onto the sheet with values of its own: once it changes they are those of before. */
export interface Copia {
  /** Who wrote them: a duplicate of that region has written nothing. */
  de: string;
  /** What was asked for, in the words of its writer. */
  que: readonly string[];
  lineas: readonly string[];
  /** What they were written from, and what each said then. */
  valores: string;
  tal: readonly string[];
}

export interface DatosConCopias {
  copias?: readonly Copia[];
}

/** A region that writes such lines. */
export interface ConCopias extends Region {
  readonly data: RegionRecord & DatosConCopias;
  comoPropio<T>(cambia: () => T): T;
  /** The values of the region that such lines hold. */
  valoresCopiados(que: readonly string[]): unknown;
  /** Writes what was asked for in the place of these lines. */
  escribeDeNuevo(que: readonly string[], enLugarDe: readonly string[]): unknown;
}

const MAX_COPIAS = 20;
const MAX_LINEAS = 2000;

const textos = (v: unknown, vale: (t: string) => boolean = () => true): string[] =>
  (Array.isArray(v) ? v : []).filter((t): t is string => typeof t === 'string' && vale(t)).slice(0, MAX_LINEAS);

/** The key of the record, from any; absent where nothing was written. */
export function leeCopias(copias: unknown): DatosConCopias {
  const leidas = (Array.isArray(copias) ? copias : []).slice(-MAX_COPIAS).flatMap((c): Copia[] => {
    const { de, que, lineas, valores, tal } = Object(c) as Record<string, unknown>;
    const [suya, desde] = textos([de, valores]);
    const suyas = textos(lineas, (id) => RE_NOMBRE.test(id));
    if (suya === undefined || desde === undefined || suyas.length === 0) return [];
    return [{ de: suya, que: textos(que), lineas: suyas, valores: desde, tal: textos(tal) }];
  });
  return leidas.length > 0 ? { copias: leidas } : {};
}

/** A short text that is another one whenever the data are others. */
export function huella(datos: unknown): string {
  let h = 0x811c9dc5;
  for (const letra of JSON.stringify(datos)) h = Math.imul(h ^ letra.charCodeAt(0), 0x01000193);
  return (h >>> 0).toString(36);
}

/** What a line says and how its letters look: what somebody would miss. Frames and defaults come once a type is loaded. */
export function dice({ data, style: { tam, color, negrita, cursiva } }: Region): string {
  const { latex, html, formato, traces } = data;
  const curvas = Array.isArray(traces) && traces.map((t) => t?.expr);
  return huella([latex, html, formato, tam, color, negrita, cursiva, curvas]);
}

/** Those that are still there. */
export const estan = ({ regions }: Documento, { lineas }: Pick<Copia, 'lineas'>): Region[] =>
  lineas.flatMap((id) => regions.get(id) ?? []);

const cambiadas = (doc: Documento, { lineas, tal }: Copia): Region[] =>
  lineas.flatMap((id, i) => {
    const linea = doc.regions.get(id);
    return linea && dice(linea) !== tal[i] ? linea : [];
  });

/** Somebody goes on calculating there, maybe with the new values. */
export const esDeOtro = (doc: Documento, c: Copia): boolean => cambiadas(doc, c).some((l) => l.type === 'math');

/** All lines are there as they were written, and nobody else's stands among them. */
export function intacta(doc: Documento, c: Copia): boolean {
  const lineas = estan(doc, c);
  if (lineas.length < c.lineas.length || cambiadas(doc, c).length > 0) return false;
  const cajas = lineas.map((l) => l.bounds());
  const [arriba, abajo] = [Math.min(...cajas.map((b) => b.y)), Math.max(...cajas.map((b) => b.y + b.h))];
  return [...doc.regions.values()].every((otra) => {
    const { y, h } = otra.bounds();
    return lineas.includes(otra) || y + h <= arriba || y >= abajo;
  });
}
