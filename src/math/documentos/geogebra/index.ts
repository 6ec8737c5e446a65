import { aBase64 } from '../../../kits/comun';
import { registra } from '../../../torv';
import { APPS } from './apps';
import { leeArchivo } from './archivo';
import { escribeEnlaces, leeEnlaces } from './enlaces';
import { materialDe } from './material';
import { esFoto, esGgb, MAX_GGB, valida } from './registro';
import { visorUrl } from './visor';

export const GeoGebra = {
  APPS,
  materialDe,
  esGgb,
  esFoto,
  aBase64,
  visorUrl,
  leeEnlaces,
  escribeEnlaces,
  valida,
  MAX_GGB,
  leeArchivo,
};

declare module '../../../torv' {
  interface Modulos {
    GeoGebra: typeof GeoGebra;
  }
}
registra('GeoGebra', GeoGebra);
