/*
 * Solves a triangle from three given data among its sides and angles. The fields are read with the
 * sides in one common unit, resuelve finds one or two solutions, and the chosen one is turned into
 * vertices, which analiza measures for the chips, the steps and the drawing.
 */
import type { ResultadoLab } from '../../../regions/lab';
import type { TriangulosLab } from '..';
import { analiza } from '../calculo/analiza';
import { resultadosDe } from '../calculo/fichas';
import { comprobacion, pasosHeron } from '../calculo/pasos';
import { resuelve, vertices } from '../calculo/resuelve';
import type { Datos } from '../calculo/tipos';
import { dibuja, dibujaFantasma, leyendaDe, SIN_EJES, type Tinta, vistaDe } from '../dibuja';
import { enUnaUnidad, opciones } from './lee';

const AMBIGUO =
  'Caso ambiguo: hay dos triángulos posibles (el otro va a trazos, en cobre). Elige «primera» o «segunda» en el campo «solución» para resolver el otro.';

function leeDatos(lab: TriangulosLab): { dados: Datos; nota: string } {
  const lados = ['a', 'b', 'c'] as const;
  const { largo, nota } = enUnaUnidad(lab, lados);
  const [a, b, c] = lados.map((k) => largo(k)) as [number, number, number];
  const [A, B, C] = (['A', 'B', 'C'] as const).map((k) => lab.numeroEn(k, '°', true)) as [number, number, number];
  return { dados: { a, b, c, A, B, C }, nota };
}

export function datos(lab: TriangulosLab, T: Tinta): ResultadoLab {
  const opc = opciones(lab);
  const { dados, nota } = leeDatos(lab);
  const { soluciones, ambiguo, caso, pasos } = resuelve(dados);
  // Choosing the second solution when there is only one gives min(1, 0) = 0, the first, instead of
  // an index past the end.
  const cual = Math.min(lab.val('sol') === '2' ? 1 : 0, soluciones.length - 1);
  const P = vertices(soluciones[cual]!);
  const X = analiza(P);
  const objetos = dibuja(P, X, T, opc);
  if (ambiguo) {
    // Ambiguous means two solutions, so 1 − cual is the index of the one not chosen.
    const otro = vertices(soluciones[1 - cual]!);
    objetos.push(...dibujaFantasma(otro, T, otro.B[0] > P.B[0]));
  }
  return {
    ...(ambiguo && { aviso: AMBIGUO }),
    resultados: resultadosDe(X, [{ rot: 'caso', txt: caso, clase: 'ok' }]),
    pasos: [...pasos, ...comprobacion(X), ...pasosHeron(X)],
    objetos,
    opcionesPlano: SIN_EJES,
    vista: vistaDe(objetos, undefined, Object.values(P)),
    nota: nota + leyendaDe(opc),
  };
}
