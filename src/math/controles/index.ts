import { acota } from '../../kits/comun';
import { registra } from '../../torv';
import { ejecutaAccion } from './acciones';
import { ACCIONES, claseDeAccion, DE_OPCIONES, NUMERICAS, SINO } from './acciones-tabla';
import { CLASES, claseDe, esClase, esDoble, MAX, TOPE_ITEMS, TOPE_OPCIONES, TOPE_TEXTO, VELOCIDADES } from './clases';
import { RE_ID } from './nombres';
import { notasDeSaneo } from './notas';
import { ajustaPaso, decimalesDe, limpia, num, redondea } from './numeros';
import { escribeOpciones, leeOpciones } from './opciones';
import { anguloDePunto, aRad, perillaDesdeAngulo, perillaNormaliza, perillaPasos, vueltaDe } from './perilla';
import { PLANTILLAS, regionesDePlantilla } from './plantillas';
import { buscaDestino, leeDos, MSG_NOMBRE, problemaBoton, problemaDe } from './problemas';
import { padDesdeFraccion, rangoPon } from './rango';
import { CLAVES, limpiaTexto, nombresDe, saneaDatos, saneaItem } from './registro';
import { tiempoArranque, tiempoAvanza } from './tiempo';
import { unidadVale } from './unidad';
import { definiciones, EJEMPLOS, nacimiento, nombresPropuestos, PROPUESTAS, valoresDe } from './valores';

export type * from './tipos';
export type { Definida, Entrada } from './valores';

/** All that a panel of controls knows without a screen. */
export const ControlesUtil = {
  CLASES,
  CLAVES,
  MAX,
  TOPE_ITEMS,
  TOPE_TEXTO,
  TOPE_OPCIONES,
  VELOCIDADES,
  RE_ID,
  esClase,
  claseDe,
  esDoble,
  saneaItem,
  saneaDatos,
  notasDeSaneo,
  nombresDe,
  limpiaTexto,
  leeOpciones,
  escribeOpciones,
  num,
  limpia,
  redondea,
  acota,
  ajustaPaso,
  decimalesDe,
  valoresDe,
  definiciones,
  nacimiento,
  nombresPropuestos,
  PROPUESTAS,
  EJEMPLOS,
  vueltaDe,
  aRad,
  anguloDePunto,
  perillaNormaliza,
  perillaDesdeAngulo,
  perillaPasos,
  rangoPon,
  padDesdeFraccion,
  tiempoAvanza,
  tiempoArranque,
  ACCIONES,
  SINO,
  DE_OPCIONES,
  NUMERICAS,
  MSG_NOMBRE,
  claseDeAccion,
  problemaDe,
  problemaBoton,
  unidadVale,
  leeDos,
  buscaDestino,
  ejecutaAccion,
  PLANTILLAS,
  regionesDePlantilla,
};

declare module '../../torv' {
  interface Modulos {
    ControlesUtil: typeof ControlesUtil;
  }
}
registra('ControlesUtil', ControlesUtil);
