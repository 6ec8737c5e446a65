import { Document } from '../../core/documento';
import { ponEstilo } from '../../kits/dom';
import { bloqueDe, leeRangos } from '../../math/hojacalc/libro/rangos';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import { HojaCalcRegion } from './region';
import { tarjeta } from './tarjeta';

export { HojaCalcRegion } from './region';

ponEstilo(estilo, 'regiones');

/** Lists of ranges and their cells, for who draws or lists what a spreadsheet holds. */
const HojaCalcDatos = { leeRangos, bloqueDe };

declare module '../../torv' {
  interface Modulos {
    HojaCalcRegion: typeof HojaCalcRegion;
    HojaCalcDatos: typeof HojaCalcDatos;
  }
}
registra('HojaCalcDatos', HojaCalcDatos);
registra('HojaCalcRegion', HojaCalcRegion);
Document.register('hojacalc', HojaCalcRegion, tarjeta);
