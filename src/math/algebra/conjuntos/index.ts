/*
 * Collects the operations on sets, relations, functions and propositional logic into one object
 * and hands it to registra under the name 'Conjuntos'. The registration runs when the module is
 * loaded, so a bare import is enough to make it happen. The types are re-exported apart because
 * they have no value to put in the object.
 */
import { registra } from '../../../torv';
import {
  cardinal,
  cartesiano,
  complemento,
  diferencia,
  disjuntos,
  escribe,
  iguales,
  inclusionExclusion,
  interseccion,
  lee,
  potencia,
  simetrica,
  subconjunto,
  union,
} from './conjuntos';
import { clasificaFuncion, esFuncion } from './funciones';
import { CONECTIVOS } from './lexico';
import { analiza, aTexto, evalua } from './proposicion';
import { clases, compuesta, dominio, enR, inversa, leePares, propiedades, rango } from './relaciones';
import { argumentoValido, equivalentes, tablaVerdad } from './tablas';

export type { Conjunto, InclusionExclusion } from './conjuntos';
export type { Clasificacion, Funcion } from './funciones';
export type { Conectivo } from './lexico';
export type { Arbol, Proposicion, Valores } from './proposicion';
export type { Par, Propiedades, Relacion } from './relaciones';
export type { Argumento, Equivalencia, Fila, TablaVerdad } from './tablas';

export const Conjuntos = {
  lee,
  leePares,
  union,
  interseccion,
  diferencia,
  simetrica,
  complemento,
  cardinal,
  iguales,
  subconjunto,
  disjuntos,
  escribe,
  potencia,
  cartesiano,
  inclusionExclusion,
  enR,
  inversa,
  dominio,
  rango,
  compuesta,
  propiedades,
  clases,
  esFuncion,
  clasificaFuncion,
  CONECTIVOS,
  analiza,
  evalua,
  aTexto,
  tablaVerdad,
  equivalentes,
  argumentoValido,
};

/**
 * Merges the key into the Modulos interface; it must stay the same word as the string given to
 * registra below.
 */
declare module '../../../torv' {
  interface Modulos {
    Conjuntos: typeof Conjuntos;
  }
}
registra('Conjuntos', Conjuntos);
