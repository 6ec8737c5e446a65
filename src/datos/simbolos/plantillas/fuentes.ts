import type { FuentePlantillas } from '../tipos';
import { ALGEBRA, COMPLEJOS, CONJUNTOS, MATRICES, VECTORES } from './algebra';
import { AGRUPAR, DEFINIR, FRACCIONES } from './basicas';
import { DERIVADAS, DIFERENCIALES, INTEGRALES, SUMAS, TRANSFORMADAS } from './calculo';
import { DINERO } from './dinero';
import { ADORNOS, QUIMICA } from './escritura';
import { DATOS, ENTEROS, EXPONENCIALES, TRIGONOMETRIA } from './funciones';
import { ANALITICA, GEOMETRIA } from './geometria';
import { CONVERSIONES } from './unidades';

/** Every family of templates, in the order in which the panels show them. */
export const FUENTES_PLANTILLAS: readonly FuentePlantillas[] = [
  FRACCIONES,
  AGRUPAR,
  DEFINIR,
  CONVERSIONES,
  DINERO,
  TRIGONOMETRIA,
  GEOMETRIA,
  ANALITICA,
  EXPONENCIALES,
  ALGEBRA,
  DERIVADAS,
  INTEGRALES,
  SUMAS,
  DIFERENCIALES,
  TRANSFORMADAS,
  MATRICES,
  VECTORES,
  COMPLEJOS,
  CONJUNTOS,
  ENTEROS,
  DATOS,
  ADORNOS,
  QUIMICA,
];
