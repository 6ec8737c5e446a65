import { Document, type Tarjeta } from '../../core/documento';
import type { ClaseRegion, Documento, RegionRecord } from '../../core/documento/tipos';
import { tarjetaDeLab } from './ficha';
import type { LabRegion } from './region';
import type { MetaLab } from './tipos';

/** A laboratory's class, as its file hands it over. */
export interface ClaseLab {
  new (doc: Documento, registro: RegionRecord): LabRegion;
  readonly META: MetaLab;
  validateData: ClaseRegion['validateData'];
}

/** Makes a laboratory a region type of the sheet. Its card takes the place of the one that the page came with. */
export function registra(Clase: ClaseLab): void {
  const tarjeta: Tarjeta = tarjetaDeLab(Clase.META);
  Document.register(`lab-${Clase.META.id}`, Clase, tarjeta);
}
