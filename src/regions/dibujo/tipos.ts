import type { AlgunTrazo, CapaInstrumentos } from '../../core/ajenos';
import { TORV } from '../../torv';

export interface DatosDibujo {
  trazos: AlgunTrazo[];
}

/** The layer of pencils and instruments; null while its code, or the sheet, is missing. */
export const capa = (): CapaInstrumentos | null => (TORV.App ? (TORV.Instrumentos?.para(TORV.App) ?? null) : null);

export const zoom = (): number => TORV.App?.sheet.zoom ?? 1;

export const avisa = (texto: string, ms: number, tipo: 'info' | 'ok' | 'warn' = 'info'): void =>
  void TORV.App?.toast(texto, { tipo, ms });
