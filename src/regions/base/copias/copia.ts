import { RE_NOMBRE } from '../../../core/documento';
import type { Region, RegionRecord } from '../../../core/documento/tipos';

/** Lines that a region has written onto the sheet with values of its own: once it changes they are those of before. */
export interface Copia {
  /** Who wrote them: a duplicate of that region has written nothing. */
  de: string;
  /** What was asked for, in the words of its writer. */
  que: readonly string[];
  lineas: readonly string[];
  /** What they were written from, and what they said then. */
  valores: string;
  tal: string;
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
    const [suya, desde, decia] = textos([de, valores, tal]);
    const suyas = textos(lineas, (id) => RE_NOMBRE.test(id));
    if (suya === undefined || desde === undefined || decia === undefined || suyas.length === 0) return [];
    return [{ de: suya, que: textos(que), lineas: suyas, valores: desde, tal: decia }];
  });
  return leidas.length > 0 ? { copias: leidas } : {};
}

/** A short text that is another one whenever the data are others. */
export function huella(datos: unknown): string {
  let h = 0x811c9dc5;
  for (const letra of JSON.stringify(datos)) h = Math.imul(h ^ letra.charCodeAt(0), 0x01000193);
  return (h >>> 0).toString(36);
}

/** What lines say and how their letters look: what somebody would miss. Frames and defaults come once a type is loaded. */
export const dicen = (lineas: readonly Region[]): string =>
  huella(
    lineas.map(({ data: { latex, html, formato, traces }, style: { tam, color, negrita, cursiva } }) => [
      ...[latex, html, formato, tam, color, negrita, cursiva],
      Array.isArray(traces) && traces.map((t) => t?.expr),
    ]),
  );
