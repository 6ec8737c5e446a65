import { registra } from '../../../torv';
import { paraleloAC, serieAC, serieInstante } from './alterna';
import { rcDC, rlcDC, rlDC } from './continua';
import { modos, ventana } from './regimen';

export type { InstanteAC, ParaleloAC, RamaAC, SerieAC } from './alterna';
export type { EstadoDC } from './continua';
export type { Regimen } from './regimen';

/** Circuits of resistor, coil and capacitor in closed form, at any instant: switched on, discharging, or in alternating current. */
export const Circuitos = { modos, rlcDC, rlDC, rcDC, ventana, serieAC, paraleloAC, serieInstante };

declare module '../../../torv' {
  interface Modulos {
    Circuitos: typeof Circuitos;
  }
}
registra('Circuitos', Circuitos);
