/*
 * Gathers the functions on the distribution of a sample mean into one object and registers it as
 * Muestreo when the module loads, so importing it has that side effect.
 */
import { registra } from '../../../torv';
import { densidadMedia, probMedia, probMediaCorregida, probMediaExacta } from './media';
import { asimetria } from './sesgo';
import { aleatorio, histograma, simulaMedias } from './simula';
import { SUMA, sumaDe } from './sumas';
import { generador } from './tablas';
import { N_BOLSILLO, tcl, UMBRAL_SESGO } from './tcl';

export type { Histograma } from './simula';
export type { Analisis, Calidad, LeySuma, Simulacion } from './tipos';

export const Muestreo = {
  tcl,
  probMedia,
  probMediaCorregida,
  probMediaExacta,
  densidadMedia,
  sumaDe,
  asimetria,
  simulaMedias,
  histograma,
  aleatorio,
  generador,
  SUMA,
  UMBRAL_SESGO,
  N_BOLSILLO,
};

/**
 * Merges the key into the registry's interface, its type taken from the object itself.
 */
declare module '../../../torv' {
  interface Modulos {
    Muestreo: typeof Muestreo;
  }
}
registra('Muestreo', Muestreo);
