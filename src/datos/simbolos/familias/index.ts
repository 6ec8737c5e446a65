import type { FuenteSimbolos } from '../tipos';
import { CALCULO, VECTORES } from './calculo';
import { CONSTANTES, ESTADISTICA, MAGNITUDES, QUIMICA } from './ciencias';
import { CONJUNTOS, LOGICA } from './conjuntos';
import { CALOR, ELECTRICIDAD, MOVIMIENTO, NUCLEAR, ONDAS } from './fisica';
import { FLECHAS } from './flechas';
import { GEOMETRIA } from './geometria';
import { GRIEGAS, GRIEGAS_MAYUSCULAS, LETRAS_ESPECIALES } from './letras';
import { FUNCIONES, INTERVALOS } from './notacion';
import { EXPONENTES, OPERACIONES, PARENTESIS, RELACIONES } from './operaciones';
import { UNIDADES } from './unidades';

/** Every family of symbols, in the order in which the panels show them. */
export const FUENTES_SIMBOLOS: readonly FuenteSimbolos[] = [
  OPERACIONES,
  RELACIONES,
  GRIEGAS,
  GRIEGAS_MAYUSCULAS,
  EXPONENTES,
  PARENTESIS,
  FUNCIONES,
  INTERVALOS,
  CONJUNTOS,
  LOGICA,
  CALCULO,
  VECTORES,
  GEOMETRIA,
  FLECHAS,
  MAGNITUDES,
  MOVIMIENTO,
  ONDAS,
  ELECTRICIDAD,
  CALOR,
  NUCLEAR,
  CONSTANTES,
  UNIDADES,
  QUIMICA,
  ESTADISTICA,
  LETRAS_ESPECIALES,
];
