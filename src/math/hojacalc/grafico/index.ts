import { registra } from '../../../torv';
import { ajuste } from './ajuste';
import { cuartiles, histograma } from './clases';
import { datosDe, pasosDe } from './datos';
import { escala, num } from './escala';
import { limpia } from './limpia';
import { svg } from './svg';
import { COLORES } from './svg/marca';
import { TIPOS } from './tipos';

/** Charts of cells without a page: their data, their scales and their drawing. */
export const GraficoDatos = {
  TIPOS,
  COLORES,
  limpia,
  datosDe,
  num,
  escala,
  ajuste,
  histograma,
  cuartiles,
  pasosDe,
  svg,
};

declare module '../../../torv' {
  interface Modulos {
    GraficoDatos: typeof GraficoDatos;
  }
}
registra('GraficoDatos', GraficoDatos);
