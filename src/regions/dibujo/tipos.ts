import type { AlgunTrazo, CapaInstrumentos } from '../../core/ajenos';
import type { P2 } from '../../kits/plano/tipos';
import { TORV } from '../../torv';
import type { RegionDe } from '../base';

export interface DatosDibujo {
  trazos: AlgunTrazo[];
}

/** A sheet of paper as the files of this folder see it. */
export interface Papel extends RegionDe<DatosDibujo> {
  /** As they are seen now: while something is dragged, ahead of the record. */
  readonly trazos: readonly AlgunTrazo[];
  /** The chosen stroke, when it is one alone; else −1. */
  readonly sel: number;
  /** The chosen strokes, when they are several. */
  readonly multi: readonly number[];
  readonly svg: SVGSVGElement;
  readonly svgAsas: SVGSVGElement;
  /** By finger: every touch adds a stroke to the chosen ones, or takes it out. */
  varias: boolean;
  elegidos(): number[];
  eligeVarios(indices: readonly number[]): void;
  alternaEnSeleccion(i: number): void;
  alternaVarias(on?: boolean): void;
  /** Shows strokes that are no step yet; null: the record again. */
  muestra(trazos: readonly AlgunTrazo[] | null): void;
  editaTexto(i: number): boolean;
  /** Where an event is on this paper. */
  local(ev: { clientX: number; clientY: number }): P2;
}

/** The layer of pencils and instruments; null while its code, or the sheet, is missing. */
export const capa = (): CapaInstrumentos | null => (TORV.App ? (TORV.Instrumentos?.para(TORV.App) ?? null) : null);

export const zoom = (): number => TORV.App?.sheet.zoom ?? 1;

export const avisa = (texto: string, ms: number, tipo: 'info' | 'ok' | 'warn' = 'info'): void =>
  void TORV.App?.toast(texto, { tipo, ms });
