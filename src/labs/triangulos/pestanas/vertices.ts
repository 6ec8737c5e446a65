/*
 * Computes a triangle from its three vertices and holds the reading step shared with the tab of
 * notable points. conVertices reads the fields, analyses the triangle and only then calls the
 * tab's own function, which can thus count on a valid analysis. When the analysis fails, the
 * result carries the reason and a sketch that can still be dragged.
 */
import { motivoDe } from '../../../kits/comun';
import type { P2 } from '../../../kits/plano/tipos';
import { TexFmt } from '../../../math/formulas/texfmt';
import { LabRegion, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import { linea, puntos } from '../../comun';
import type { TriangulosLab } from '..';
import { type Analisis, analiza } from '../calculo/analiza';
import { resultadosDe, resultadosNotables } from '../calculo/fichas';
import { comprobacion, cosenoTex, pasosHeron } from '../calculo/pasos';
import { grados, VERTICES, type Vertices } from '../calculo/tipos';
import { dibuja, letrero, leyendaDe, type Tinta, vistaDe } from '../dibuja';
import { leeVertices, opciones } from './lee';

const { cifTex } = LabRegion;
const { par } = TexFmt;

const NOTA =
  ' Arrastra cualquier vértice. Con la circunscrita se ve que un ángulo inscrito que abarca un diámetro es recto.';

function distanciaTex([x1, y1]: P2, [x2, y2]: P2, c: number): string {
  // The end point comes first and the start is subtracted. From (1, 1) to (7, 1) this writes (7 −
  // 1)² + (1 − 1)², so c = 6.
  const resta = (p: number, q: number): string => `(${cifTex(q)} - ${par(p)})^2`;
  return `c = |AB| = \\sqrt{(x_B - x_A)^2 + (y_B - y_A)^2} = \\sqrt{${resta(x1, x2)} + ${resta(y1, y2)}} = ${cifTex(c)}`;
}

const primeros = (P: Vertices, X: Analisis): PasoLab[] => [
  {
    tex: distanciaTex(P.A, P.B, X.c),
    nota: 'Distancia entre dos puntos (Pitágoras). Igual para a = |BC| y b = |AC|.',
  },
  {
    tex: `${cosenoTex('A', X)},\\quad B = ${grados(X.B)},\\quad C = 180^{\\circ} - A - B = ${grados(X.C)}`,
    nota: 'Ley del coseno para los ángulos (con los tres lados, caso LLL).',
  },
];

/** What can be dragged stays in sight when it is no triangle: nobody could mend it otherwise. */
export function conVertices(
  lab: TriangulosLab,
  T: Tinta,
  hazlo: (P: Vertices, X: Analisis) => ResultadoLab,
): ResultadoLab {
  // Stays outside the try: a field that cannot be read yields no points to draw, so its error goes
  // on to the caller.
  const P = leeVertices(lab);
  let X: Analisis;
  try {
    X = analiza(P);
  } catch (error) {
    // The points get the ids VA, VB and VC, which alArrastrar maps back to the fields vA, vB and
    // vC.
    const objetos = [
      linea('lados', [P.A, P.B, P.C, P.A], T.alt, { grosor: 2, estilo: 'dash' }),
      ...VERTICES.map((V) => letrero(`tv${V}`, P[V], V, T[V], { dx: 8, dy: 12, size: 13.5 })),
      ...VERTICES.map((V) => puntos(`V${V}`, [P[V]], T[V], { drag: true, radio: 7 })),
    ];
    return { error: motivoDe(error), objetos, vista: vistaDe(objetos) };
  }
  // Also outside the try, so an error in the tab's own function is not taken for a bad triangle.
  return hazlo(P, X);
}

export const porVertices = (lab: TriangulosLab, T: Tinta): ResultadoLab =>
  conVertices(lab, T, (P, X) => {
    const opc = { ...opciones(lab), arrastrar: true };
    const objetos = dibuja(P, X, T, opc);
    return {
      resultados: [...resultadosDe(X), ...resultadosNotables(X)],
      pasos: [...primeros(P, X), ...pasosHeron(X), ...comprobacion(X)],
      objetos,
      vista: vistaDe(objetos, undefined, Object.values(P)),
      nota: leyendaDe(opc) + NOTA,
    };
  });
