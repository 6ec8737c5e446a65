/*
 * Shows the notable points of a triangle with draggable vertices. conVertices reads and checks the
 * vertices and calls back with them and their analysis; the callback turns the tick boxes into
 * drawing options and builds the result. The closing note depends on the kind of triangle, first
 * by angles and then by sides.
 */
import type { ResultadoLab } from '../../../regions/lab';
import type { TriangulosLab } from '..';
import type { Analisis } from '../calculo/analiza';
import { resultadosDe, resultadosNotables } from '../calculo/fichas';
import { pasosNotables } from '../calculo/pasos';
import { dibuja, leyendaDe, type Tinta, vistaDe } from '../dibuja';
import { conVertices } from './vertices';

const POR_ANGULOS: Record<Analisis['tipoA'], string> = {
  rectángulo:
    'En el triángulo RECTÁNGULO el ortocentro H es el vértice del ángulo recto y el circuncentro O es el punto medio de la hipotenusa.',
  obtusángulo:
    'En el OBTUSÁNGULO el ortocentro H y el circuncentro O caen FUERA del triángulo (las alturas se cortan en sus prolongaciones); G e I siempre quedan dentro.',
  acutángulo: 'En el ACUTÁNGULO los cuatro puntos quedan dentro del triángulo.',
};

/**
 * These texts follow directly on the sentence about the angles, hence their leading space; a
 * scalene triangle adds nothing.
 */
const POR_LADOS: Record<Analisis['tipoL'], string> = {
  equilátero: ' En el equilátero G, H, O e I coinciden y la recta de Euler se reduce a un punto.',
  isósceles: ' En el isósceles los cuatro están sobre el eje de simetría, que es la recta de Euler.',
  escaleno: '',
};

export const notables = (lab: TriangulosLab, T: Tinta): ResultadoLab =>
  conVertices(lab, T, (P, X) => {
    // The same options go to dibuja and to leyendaDe, so that the legend speaks of what is drawn.
    const opc = {
      notables: true,
      medianas: lab.val('nG') === '1',
      ortocentro: lab.val('nH') === '1',
      mediatrices: lab.val('nO') === '1',
      bisectrices: lab.val('nI') === '1',
      euler: lab.val('nE') === '1',
      nueve: lab.val('n9') === '1',
      circunscrita: lab.val('nCc') === '1',
      inscrita: lab.val('nIn') === '1',
      arrastrar: true,
      alphaRelleno: 0.08,
    };
    const objetos = dibuja(P, X, T, opc);
    return {
      resultados: [...resultadosNotables(X), ...resultadosDe(X)],
      pasos: pasosNotables(P, X),
      objetos,
      vista: vistaDe(objetos, undefined, Object.values(P)),
      nota: `${POR_ANGULOS[X.tipoA]}${POR_LADOS[X.tipoL]} ${leyendaDe(opc)}`,
    };
  });
