import { registra } from '../../torv';

/** The text of the worker of spreadsheet files, fetched with the first file. */
export const PiezasHojaCalc = (): Promise<{ default: string }> => import('./trabajador?guion');

declare module '../../torv' {
  interface Modulos {
    PiezasHojaCalc: typeof PiezasHojaCalc;
  }
}
registra('PiezasHojaCalc', PiezasHojaCalc);
