/*
 * Writes the worked solution of a triangle as TeX steps with its own numbers in them. The results
 * shown are read from the analysis, while the intermediate sums, factors and line equations are
 * worked out here from the same sides and vertices. Small helpers build the equations of
 * perpendicular bisectors and altitudes from a normal vector. The number of digits grows where the
 * triangle lies far from the origin compared with its size.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { TexFmt } from '../../../math/formulas/texfmt';
import { LabRegion, type PasoLab } from '../../../regions/lab';
import type { Analisis } from './analiza';
import { cos, frac, grados, rincon, sen, type Triangulo, VERTICES, type Vertice, type Vertices } from './tipos';

const { cifTex } = LabRegion;
const { base, par, terminos } = TexFmt;

const parTex = ([x, y]: P2, n?: number): string => `(${cifTex(x, n)},\\ ${cifTex(y, n)})`;

/** The usual digits, and more where a number is many times larger than the differences that count. */
const cifrasLejos = (veces: number): number => 6 + Math.max(0, Math.ceil(Math.log10(veces)) - 1);

/** A point of a triangle. Where its corners are far out, as on a map, it keeps the digits that tell it from them. */
export function puntoTex({ G, a, b, c }: Analisis, P: P2): string {
  // G stands for where the triangle is. With G at 1,000,000 and a longest side of 10 the ratio is
  // 100,000, so 6 + 5 − 1 = 10 digits are kept; up to a ratio of 10, also at 0, it stays at 6.
  return parTex(P, cifrasLejos(Math.max(...G.map(Math.abs)) / Math.max(a, b, c)));
}

/** An angle from the three sides, with the numbers in it. */
export function cosenoTex(V: Vertice, t: Triangulo): string {
  // `lado` is the side opposite V, the one subtracted in the law of cosines, and `lados` the two
  // that meet there.
  const { lado, lados } = rincon(V);
  const [m, n] = lados;
  const [l, p, q] = [lado, m, n].map((k) => cifTex(t[k]));
  // Taken from the angle, not from the rounded sides that the line displays, so their rounding
  // does not reach the result. Below 1e-13 it is written as 0, as at a right angle.
  const coseno = cos(t[V]);
  return `\\cos ${V} = ${frac(`${m}^2 + ${n}^2 - ${lado}^2`, `2${m}${n}`)} = ${frac(`${base(p!)}^2 + ${base(q!)}^2 - ${base(l!)}^2`, `2 \\cdot ${p} \\cdot ${q}`)} = ${cifTex(Math.abs(coseno) < 1e-13 ? 0 : coseno)}\\ \\Rightarrow\\ ${V} = ${grados(t[V])}`;
}

/** The angle that is left. */
export const restoTex = (V: Vertice, t: Triangulo): string => {
  // The other two angles must already be known to the reader, so this step belongs after the ones
  // that find them.
  const [P, Q] = rincon(V).otros;
  return `${V} = 180^{\\circ} - ${P} - ${Q} = 180^{\\circ} - ${grados(t[P])} - ${grados(t[Q])} = ${grados(t[V])}`;
};

/**
 * The three ratios are each computed from their own side and angle, and 2R from the area, so their
 * agreement is a real check. The sum of the angles holds by construction, since C is the
 * remainder.
 */
export const comprobacion = (X: Analisis): PasoLab[] => [
  {
    tex: `A + B + C = ${VERTICES.map((V) => grados(X[V])).join(' + ')} = ${grados(X.A + X.B + X.C)}`,
    nota: 'Comprobación: los tres ángulos suman 180°.',
  },
  {
    tex: `${VERTICES.map((V) => `${frac(rincon(V).lado, `\\sen ${V}`)} = ${cifTex(X[rincon(V).lado] / sen(X[V]))}`).join(',\\quad ')},\\quad 2R = ${cifTex(2 * X.R)}`,
    nota: 'Comprobación con la ley del seno: las tres razones coinciden y valen el diámetro 2R de la circunferencia circunscrita.',
  },
];

export function pasosHeron(X: Analisis): PasoLab[] {
  // The arrow passes one argument on purpose: giving cifTex straight to map would hand it the
  // index as the number of digits.
  const [a, b, c, s, area] = [X.a, X.b, X.c, X.s, X.area].map((x) => cifTex(x)) as [
    string,
    string,
    string,
    string,
    string,
  ];
  // each difference with digits of its own: in a thin triangle those of the sides do not reach
  const factores = [X.a, X.b, X.c].map((l) => cifTex(X.s - l)).join(' \\cdot ');
  // For 3, 4, 5 this reads s = 6 and √(6 · 3 · 2 · 1) = 6. The area printed is that of the
  // analysis, worked out from the vertices and not from the digits under the root.
  return [
    { tex: `s = ${frac('a + b + c', '2')} = ${frac(`${a} + ${b} + ${c}`, '2')} = ${s}`, nota: 'Semiperímetro.' },
    {
      tex: `\\text{Área} = \\sqrt{s(s-a)(s-b)(s-c)} = \\sqrt{${s} \\cdot ${factores}} = ${area}`,
      nota: 'Fórmula de Herón: el área solo con los tres lados.',
    },
    {
      tex: `\\text{Área} = \\tfrac{1}{2}\\,a\\,b\\,\\sen C = \\tfrac{1}{2} \\cdot ${a} \\cdot ${b} \\cdot \\sen ${grados(X.C)} = ${cifTex(X.areaSen)},\\quad \\tfrac{1}{2}\\,c\\,h_c = \\tfrac{1}{2} \\cdot ${c} \\cdot ${cifTex(X.hC)} = ${cifTex(X.areaBase)}`,
      nota: 'Las tres fórmulas del área dan lo mismo: con dos lados y el ángulo entre ellos, y con base por altura.',
    },
    {
      tex: `h_a = ${frac('2\\,\\text{Área}', 'a')} = ${cifTex(X.hA)},\\quad r = ${frac('\\text{Área}', 's')} = ${cifTex(X.r)},\\quad R = ${frac('a\\,b\\,c', '4\\,\\text{Área}')} = ${cifTex(X.R)}`,
      nota: 'Altura, radio de la circunferencia inscrita (tangente a los tres lados) y de la circunscrita (pasa por los tres vértices).',
    },
  ];
}

/** The line n·(x, y) = k. */
const recta = ([nx, ny]: P2, k: number): string =>
  `${terminos([
    [nx, 'x'],
    [ny, 'y'],
  ])} = ${cifTex(k, cifrasLejos(Math.abs(k) / (nx * nx + ny * ny)))}`;

/**
 * The vector from P to Q. The lines below use it as their normal, so it must not be zero: recta
 * divides by its squared length to choose the digits.
 */
const entre = (P: P2, Q: P2): P2 => [Q[0] - P[0], Q[1] - P[1]];
/**
 * The first number stands bare; the others follow a plus sign and go through `par`, which receives
 * their sign with them.
 */
const suma = (xs: readonly number[]): string => xs.map((x, i) => (i ? ` + ${par(x)}` : cifTex(x))).join('');

function mediatriz(P: P2, Q: P2): string {
  const n = entre(P, Q);
  // A point on the bisector has the same product with n as the midpoint. From (0, 0) to (4, 0), n
  // = (4, 0) and k = 16 / 2 = 8, which is 4x = 8.
  return recta(n, (n[0] * (P[0] + Q[0]) + n[1] * (P[1] + Q[1])) / 2);
}

/** The altitude through P, across the side from Q to R. */
function altura(P: P2, Q: P2, R: P2): string {
  const n = entre(Q, R);
  // The side is the normal and k makes the line pass through P. With P = (1, 3) over the side from
  // (0, 0) to (4, 0), it is 4x = 4.
  return recta(n, n[0] * P[0] + n[1] * P[1]);
}

function incentro({ A, B, C }: Vertices, X: Analisis): string {
  // In the order a, b, c to match A, B, C below: each vertex is weighted by its opposite side.
  const lados = [X.a, X.b, X.c].map((l) => cifTex(l));
  const sumando = [A, B, C].map((P, i) => `${lados[i]}\\,${parTex(P)}`).join(' + ');
  return `I = ${frac('a\\,A + b\\,B + c\\,C', 'a + b + c')} = ${frac(sumando, lados.join(' + '))} = ${puntoTex(X, X.inc)}`;
}

/**
 * P and X must belong to the same triangle: the equations are built from the vertices, and the
 * points they lead to are read from the analysis.
 */
export function pasosNotables(P: Vertices, X: Analisis): PasoLab[] {
  const { A, B, C } = P;
  const eje = (i: 0 | 1): string => frac(suma([A[i], B[i], C[i]]), '3');
  // With the three centres in one point there is no Euler line to describe, so the last step
  // becomes a plain sentence without a formula.
  const unPunto = X.tipoL === 'equilátero';
  return [
    {
      tex: `G = ${frac('A + B + C', '3')} = \\left(${eje(0)},\\ ${eje(1)}\\right) = ${puntoTex(X, X.G)}`,
      nota: 'Baricentro: el promedio de los tres vértices. Está en las tres medianas, a dos tercios de cada una desde el vértice.',
    },
    {
      tex: `\\text{de } AB:\\ ${mediatriz(A, B)},\\qquad \\text{de } AC:\\ ${mediatriz(A, C)}\\ \\Rightarrow\\ O = ${puntoTex(X, X.cc)}`,
      nota: 'Circuncentro: donde se cortan las mediatrices. Está a la misma distancia R de los tres vértices.',
    },
    {
      tex: `\\text{desde } A:\\ ${altura(A, B, C)},\\qquad \\text{desde } B:\\ ${altura(B, A, C)}\\ \\Rightarrow\\ H = ${puntoTex(X, X.H)}`,
      nota: 'Ortocentro: donde se cortan las alturas, cada una perpendicular al lado opuesto.',
    },
    {
      tex: incentro(P, X),
      nota: 'Incentro: donde se cortan las bisectrices. Cada vértice pesa lo que mide su lado opuesto; está a la misma distancia r de los tres lados.',
    },
    unPunto
      ? { txt: 'G, H y O son el mismo punto: no hay recta de Euler.' }
      : {
          tex: `|HG| = ${cifTex(X.GH)} = 2 \\cdot ${cifTex(X.OG)} = 2\\,|GO|`,
          nota: 'Recta de Euler: O, G y H están alineados, y G queda al doble de distancia de H que de O. En el punto medio de O y H está N, el centro de la circunferencia de los nueve puntos, de radio R/2.',
        },
  ];
}
