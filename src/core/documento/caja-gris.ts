import { TORV } from '../../torv';
import type { Documento, Region, RegionRecord } from './tipos';

/** A box that keeps a record this version cannot show. */
export function cajaGris(doc: Documento, registro: RegionRecord): Region {
  const Clase = TORV.RegionDesconocida;
  if (!Clase) throw new Error(`Tipo de región desconocido: ${registro.type}`);
  return new Clase(doc, registro);
}
