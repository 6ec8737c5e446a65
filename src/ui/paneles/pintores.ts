import { registra } from '../../torv';
import { pintaAlinear, pintaCapas } from '../alinear-capas';
import { pintaFormulas, pintaPlantillas, pintaSimbolos } from './catalogo';
import { pintaComandos } from './comandos';
import { pintaFisica } from './fisica';
import { pintaHistorial } from './historial';
import { pintaMatematicas } from './matematicas';
import { pintaProgramacion } from './programacion';
import { pintaVariables } from './variables';

/** What fills each panel of the side bar, by its id. */
export const PintoresPanel = {
  simbolos: pintaSimbolos,
  plantillas: pintaPlantillas,
  formulas: pintaFormulas,
  matematicas: pintaMatematicas,
  variables: pintaVariables,
  fisica: pintaFisica,
  alinear: pintaAlinear,
  capas: pintaCapas,
  comandos: pintaComandos,
  programacion: pintaProgramacion,
  historial: pintaHistorial,
};

declare module '../../torv' {
  interface Modulos {
    PintoresPanel: typeof PintoresPanel;
  }
}
registra('PintoresPanel', PintoresPanel);
