/*
 * Gathers the functions and tables of the neighbouring modules into a single object and registers
 * it under its name. Registration happens as a side effect of importing the module.
 */
import { registra } from '../../../torv';
import { amortiza, cuotaConstante, tablaRedondeada } from './amortiza';
import { compuesto, simple } from './interes';
import {
  montanteCompuesto,
  montanteContinuo,
  montanteSimple,
  nombrePeriodo,
  PERIODOS,
  porcientoDeTasa,
  tasaDePorciento,
  tasas,
  UNIDADES,
} from './tasas';
import { avisoDePorciento, hay, moneda, porc, redondea } from './textos';
import { biseccion, cambiosDeSigno, raices, raicesTangentes, tir, van } from './tir';

export type { AmortizacionRedondeada, Sistema } from './amortiza';

export const Financiera = {
  redondea,
  avisoDePorciento,
  simple,
  compuesto,
  amortiza,
  cuotaConstante,
  tablaRedondeada,
  hay,
  tasaDePorciento,
  porcientoDeTasa,
  montanteSimple,
  montanteCompuesto,
  montanteContinuo,
  tasas,
  moneda,
  porc,
  nombrePeriodo,
  UNIDADES,
  PERIODOS,
  proyecto: { tir, van, cambiosDeSigno },
  biseccion,
  raices,
  raicesTangentes,
};

/**
 * Declaration merging adds the key to the interface for the type checker only; the call below does
 * the work at run time.
 */
declare module '../../../torv' {
  interface Modulos {
    Financiera: typeof Financiera;
  }
}
registra('Financiera', Financiera);
