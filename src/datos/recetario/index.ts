import { registra } from '../../torv';
import { ALGEBRA, ECUACIONES, NUMEROS } from './algebra';
import { DERIVADAS, DIFERENCIALES, INTEGRALES, SERIES } from './calculo';
import { FISICA, QUIMICA } from './ciencias';
import { ESTADISTICA, FINANZAS, PROBABILIDAD } from './datos';
import { GEOMETRIA, TRIGONOMETRIA } from './geometria';
import { COMPLEJOS, CONJUNTOS, MATRICES } from './matrices';
import { PROGRAMACION } from './programar';
import type { AreaRecetas, Receta } from './tipos';

export type { AreaRecetas, Receta } from './tipos';

const AREAS: readonly AreaRecetas[] = [
  NUMEROS,
  ALGEBRA,
  ECUACIONES,
  GEOMETRIA,
  TRIGONOMETRIA,
  MATRICES,
  DERIVADAS,
  INTEGRALES,
  SERIES,
  DIFERENCIALES,
  ESTADISTICA,
  PROBABILIDAD,
  CONJUNTOS,
  COMPLEJOS,
  FINANZAS,
  FISICA,
  QUIMICA,
  PROGRAMACION,
];

/** Short worked examples, from number theory to chemistry. */
export const RecetarioDatos = {
  areas: AREAS.map(({ id, t }) => ({ id, t })),
  recetas: AREAS.flatMap(({ id, recetas }): Receta[] => recetas.map((receta) => ({ ...receta, area: id }))),
  /** What computed the results. */
  verdad: 'el mismo Python que lleva el programa',
};

declare module '../../torv' {
  interface Modulos {
    RecetarioDatos: typeof RecetarioDatos;
  }
}
registra('RecetarioDatos', RecetarioDatos);
