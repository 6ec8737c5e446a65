import { registra } from '../../../torv';
import { AMBIGUO, convenioCsv, esCodigo, numeroCsv, registrosCsv, separadorCsv } from './csv';
import { aCsv } from './escribe';
import { decimalesDe, numeroConFormato, textoConFormato, validaFormato } from './formato';
import { EXT, extDe, LIM, MAX_BYTES } from './limites';
import { colLetras, colNum, ref } from './notacion';
import { bloqueDe, leeRango, leeRangos, rangoTxt } from './rangos';
import { sugiere } from './sugiere';
import { textoCelda } from './texto';
import { valida } from './valida';
import { valores } from './valores';
import { vista } from './vista';

export type * from './tipos';

/** Workbooks without a screen: what they are, how they are written and read. */
export const HojaCalc = {
  LIM,
  EXT,
  MAX_BYTES,
  AMBIGUO,
  extDe,
  colNum,
  colLetras,
  ref,
  leeRango,
  leeRangos,
  rangoTxt,
  bloqueDe,
  valida,
  validaFormato,
  decimalesDe,
  numeroConFormato,
  textoCelda,
  textoConFormato,
  vista,
  sugiere,
  numeroCsv,
  esCodigo,
  registrosCsv,
  separadorCsv,
  convenioCsv,
  aCsv,
  valores,
};

declare module '../../../torv' {
  interface Modulos {
    HojaCalc: typeof HojaCalc;
  }
}
registra('HojaCalc', HojaCalc);
