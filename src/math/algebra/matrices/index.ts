import { durandKerner } from '../../../core/numerico/polinomio';
import { registra } from '../../../torv';
import {
  aleatoria,
  ceros,
  diagonal,
  escalar,
  identidad,
  menor,
  multiplicaFila,
  producto,
  secuencia,
  suma,
  sumaFilaMultiplo,
  transpuesta,
  traza,
  unos,
} from './basicas';
import { polinomioLatex, polinomioTexto } from './caracteristico';
import { adjunta, cofactores, determinante, laplace, menores } from './determinante';
import { diagonaliza, eigen, espacioPropio, residuoPropio, vectorBonito } from './diagonaliza';
import { rango, rref } from './escalonada';
import { propiedades } from './etiquetas';
import { inversa, potencia } from './inversa';
import { jacobi } from './jacobi';
import { aLatex } from './latex';
import { eigen2, polinomioCaracteristico, valoresPropios } from './propios';
import { limpio, revisa } from './revisa';
import { ampliada, clasifica, nucleo, parteAmpliada, resolver } from './sistemas';

export const Matrices = {
  revisa,
  limpio,
  ceros,
  unos,
  secuencia,
  identidad,
  diagonal,
  aleatoria,
  transpuesta,
  traza,
  escalar,
  suma,
  producto,
  potencia,
  multiplicaFila,
  sumaFilaMultiplo,
  rref,
  rango,
  determinante,
  menor,
  cofactores,
  menores,
  adjunta,
  laplace,
  inversa,
  aLatex,
  resolver,
  clasifica,
  ampliada,
  parteAmpliada,
  nucleo,
  propiedades,
  polinomioCaracteristico,
  polinomioTexto,
  polinomioLatex,
  raicesPolinomio: durandKerner,
  jacobi,
  valoresPropios,
  espacioPropio,
  vectorBonito,
  residuoPropio,
  eigen,
  diagonaliza,
  eigen2,
};

declare module '../../../torv' {
  interface Modulos {
    Matrices: typeof Matrices;
  }
}
registra('Matrices', Matrices);
