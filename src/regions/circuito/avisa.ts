import type { TipoAviso } from '../../core/servicios';
import { TORV } from '../../torv';

/** A notice of the region. */
export const avisa = (texto: string, tipo: TipoAviso = 'warn', ms = 6500): void =>
  void TORV.App?.toast(texto, { tipo, ms });
