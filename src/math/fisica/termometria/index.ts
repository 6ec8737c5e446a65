/*
 * Brings the scales, the reader of typed text, the invented scale and the thermometer marks
 * together in one object, and registers it on loading. Helpers such as the check of a temperature
 * in °C stay out of it.
 */
import { registra } from '../../../torv';
import { aCelsius, CERO_ABS, coincidencia, deCelsius, ESCALAS, REFERENCIAS } from './escalas';
import { escalaInventada } from './inventada';
import { lee } from './lee';
import { amplia, deslizadorAC, deslizadorDeC, marcas, pasosMarcas, RANGOS, rango } from './marcas';

export type { Coincidencia, Escala, IdEscala } from './escalas';
export type { EscalaInventada } from './inventada';
export type { Lectura } from './lee';
export type { Marca, PasosMarcas, Rango } from './marcas';

/** Thermometric scales: conversions, what people type, a scale of one's own, and how a thermometer is marked. */
export const Termometria = {
  ESCALAS,
  REFERENCIAS,
  RANGOS,
  aCelsius,
  deCelsius,
  lee,
  coincidencia,
  escalaInventada,
  amplia,
  rango,
  pasosMarcas,
  marcas,
  deslizadorAC,
  deslizadorDeC,
  CERO_ABS,
};

/**
 * The key added here has the same spelling as the name registered below; keep the two in step.
 */
declare module '../../../torv' {
  interface Modulos {
    Termometria: typeof Termometria;
  }
}
registra('Termometria', Termometria);
