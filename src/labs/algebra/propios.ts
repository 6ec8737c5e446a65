/*
 * Finds the eigenvalues of a square matrix, a basis for each real one, and from these decides
 * whether the matrix is diagonalizable. Three lists carry the work: the sorted values, the bases
 * in that same order, and the flattened pairs P and D, which hold one entry per vector. The
 * verdict, the written steps and the 2×2 drawing all read from them, so their order must stay in
 * step. Numeric results are returned at once, and the exact ones from the symbolic engine are
 * added when its promise settles.
 */
import type { P2 } from '../../kits/plano/tipos';
import { Matrices } from '../../math/algebra/matrices';
import type { ChipLab, ObjetoPlano, PasoLab, ResultadoLab } from '../../regions/lab';
import { type Colores, conDecimal, exacto, flecha, linea, llano, PLANO, puntos, simbolico, suma } from '../comun';
import type { AlgebraLab } from '.';
import { mtex, vtex } from './escribe';
import { leeMatriz, paraMotorMatriz, rotuloDe } from './lee';
import { complejoTex } from './transforma';

type Matriz = number[][];
type Valor = ReturnType<typeof Matrices.eigen>['valores'][number];

const MAX = 8;

/**
 * Euclid's algorithm. The absolute value at the end keeps the divisor positive, so dividing by it
 * never flips a vector.
 */
const mcd = (a: number, b: number): number => (b === 0 ? Math.abs(a) : mcd(b, a % b));

/** The vector in small whole numbers, when there are such; else with length 1. */
export function bonito(v: readonly number[]): number[] {
  // Tries multipliers 1 to 12 and takes the first that makes every component whole within 1e-9.
  // For (0.5, -1.5) that is 2, giving (1, -3).
  for (let d = 1; d <= 12; d++) {
    const w = v.map((x) => d * x);
    if (!w.every((x) => Math.abs(x - Math.round(x)) < 1e-9)) continue;
    // Adding 0 turns a rounded -0 into 0, which would otherwise stay as a negative zero.
    const enteros = w.map((x) => Math.round(x) + 0);
    // Divides out what is common: (2, 4) already passes with d = 1 and becomes (1, 2). A zero
    // vector has divisor 0, and the 1 stands in for it.
    const comun = enteros.reduce(mcd, 0) || 1;
    return enteros.map((x) => x / comun);
  }
  const largo = Math.hypot(...v) || 1;
  return v.map((x) => Matrices.limpio(x / largo));
}

/**
 * Digit by digit, so 12 becomes ₁₂.
 */
const sub = (k: number): string => [...String(k)].map((c) => '₀₁₂₃₄₅₆₇₈₉'[Number(c)]).join('');

/** (A − λI) with the value of λ. */
const menosLambda = (x: number): string =>
  x === 0 ? 'A' : `\\left(A ${x < 0 ? '+' : '-'} ${Math.abs(x) === 1 ? '' : exacto(Math.abs(x), 5)}I\\right)`;

function polinomio(A: Matriz): PasoLab[] {
  const n = A.length;
  const [tr, det] = [Matrices.traza(A), Matrices.determinante(A)];
  if (n === 2) {
    const diagonal = (x: number): string => (x === 0 ? '-\\lambda' : `${exacto(x)} - \\lambda`);
    const [[a, b], [c, d]] = A as [[number, number], [number, number]];
    const fuera = `\\begin{vmatrix}${diagonal(a)} & ${exacto(b)} \\\\ ${exacto(c)} & ${diagonal(d)}\\end{vmatrix}`;
    // For rows 4 1 and 2 3 the trace is 7 and the determinant 10, which gives λ² - 7λ + 10.
    const p = suma([
      [1, '\\lambda^{2}'],
      [-tr, '\\lambda'],
      [det, ''],
    ]);
    return [
      {
        tex: `\\det(A - \\lambda I) = ${fuera} = ${p} = 0`,
        nota: `Polinomio característico de 2×2: λ² − (traza)·λ + det, con traza = ${llano(tr)} y det = ${llano(det)}.`,
      },
    ];
  }
  // Larger sizes get no written polynomial, and neither does 1×1.
  if (n !== 3) return [];
  // Deletes row and column i together, for each i. With rows 2 1 -1, -3 -1 2 and -2 1 2 the minors
  // are -4, 2 and 1, sum -1; trace 3 and determinant -1 then give -λ³ + 3λ² + λ - 1.
  const menores = [0, 1, 2].reduce((s, i) => s + Matrices.determinante(Matrices.menor(A, i, i)), 0);
  const p = suma([
    [-1, '\\lambda^{3}'],
    [tr, '\\lambda^{2}'],
    [-menores, '\\lambda'],
    [det, ''],
  ]);
  return [
    {
      tex: `\\det(A - \\lambda I) = ${p} = 0`,
      nota: 'Polinomio característico de 3×3: −λ³ + (traza)·λ² − (suma de los menores principales de orden 2)·λ + det.',
    },
  ];
}

/** A direction that stays, with one of its vectors before and after. */
function dibuja(v: readonly number[], lambda: number, k: number, i: number, lejos: number, T: Colores): ObjetoPlano[] {
  const largo = Math.hypot(...v);
  // The direction scaled to length l. A negative eigenvalue therefore points its image arrow the
  // opposite way along the same line.
  const u = (l: number): P2 => v.map((x) => (l * x) / largo) as P2;
  const nombre = `A·v${sub(k)} = λ${sub(k)}·v${sub(k)}`;
  const color = i % 2 ? T.b : T.a;
  const fina = { leyenda: false, encuadrar: false, seleccionable: false } as const;
  // The image of the unit vector has length |λ|. When λ is 0 it shrinks to the origin, where an
  // arrow would have no direction, so a point is drawn.
  return [
    linea(`l${i}`, [u(-lejos), u(lejos)], T.s, { grosor: 1, estilo: 'dot', ...fina }),
    lambda === 0
      ? puntos(`v${i}`, [[0, 0]], color, { nombre: `A·v${sub(k)} = 0` })
      : flecha(`v${i}`, [0, 0], u(lambda), color, { nombre }),
    flecha(`u${i}`, [0, 0], u(1), T.s, {
      grosor: 1.4,
      estilo: 'dash',
      nombre: 'vectores propios vₖ',
      grupo: 'propios',
      leyenda: false,
    }),
  ];
}

/** How the vectors of one eigenvalue are found, and whether there are enough. */
function espacio({ re, multiplicidad }: Valor, base: readonly number[][], k: number): PasoLab[] {
  const valor = `λ${sub(k)} = ${llano(re)}`;
  // A value can be real and still come without vectors, when the numeric root is too rough for the
  // null space to be found.
  if (!base.length) {
    return [
      {
        txt: `${valor}: no se pudo calcular el vector propio (la raíz no es bastante precisa); SymPy lo da exacto.`,
      },
    ];
  }
  // Letters are added only if the space has several vectors: v₁ alone, but v₁a and v₁b for two.
  const pasos = base.map((v, q): PasoLab => {
    const nombre = `v_{${k}${base.length > 1 ? String.fromCharCode(97 + q) : ''}}`;
    const cual = q ? 'Otro vector independiente del mismo espacio propio' : `Vector propio de ${valor}`;
    return {
      tex: `${menosLambda(re)}\\,v = 0\\ \\Rightarrow\\ ${nombre} = ${vtex(v)}`,
      nota: `${cual}: cualquier múltiplo también vale.`,
    };
  });
  if (multiplicidad === 1) return pasos;
  // Rows 1 1 and 0 1 have λ = 1 twice but a single independent vector, so geometric 1 < algebraic
  // 2 and no diagonal form exists.
  const falta =
    base.length < multiplicidad
      ? ' → faltan vectores independientes: A NO es diagonalizable.'
      : ` → el espacio propio tiene dimensión ${base.length}.`;
  return [...pasos, { txt: `${valor}: multiplicidad algebraica ${multiplicidad}, geométrica ${base.length}${falta}` }];
}

/** Σλ = tr A and Πλ = det A, each value as often as it counts. */
function comprobacion(A: Matriz, valores: readonly Valor[]): PasoLab {
  // Multiplicity is a factor in the sum and an exponent in the product. With 2 counted twice and 5
  // once, the trace is 2·2 + 5 = 9 and the determinant 2²·5 = 20.
  const veces = (v: Valor, i: number): string => `${v.multiplicidad > 1 ? v.multiplicidad : ''}\\lambda_{${i + 1}}`;
  const alta = (v: Valor, i: number): string =>
    `\\lambda_{${i + 1}}${v.multiplicidad > 1 ? `^{${v.multiplicidad}}` : ''}`;
  return {
    tex: `${valores.map(veces).join(' + ')} = ${exacto(Matrices.traza(A), 5)} = \\operatorname{tr}A,\\qquad ${valores.map(alta).join(' \\cdot ')} = ${exacto(Matrices.determinante(A), 5)} = \\det A`,
    nota: 'Comprobación: la suma de los valores propios (con multiplicidad) es la traza y su producto el determinante.',
  };
}

/** What a turning matrix leaves on its line: the axis of a rotation in space. */
function quietas(P: readonly number[][]): string {
  const ejes = P.map((v) => `(${v.map((x) => llano(x, 4)).join('; ')})`);
  if (!ejes.length) return 'no hay direcciones reales invariantes';
  if (ejes.length === 1) return `y la única dirección real invariante es la de ${ejes[0]}`;
  return `y las direcciones reales invariantes salen de ${ejes.slice(0, -1).join(', ')} y ${ejes.at(-1)}`;
}

function veredicto(
  n: number,
  complejos: boolean,
  P: readonly number[][],
  D: readonly number[],
): [ChipLab, ...PasoLab[]] {
  const rot = 'diagonalizable';
  // Complex values are handled first: they bring no vectors into P, so the count below would
  // otherwise blame a lack of independent vectors.
  if (complejos) return [{ rot, txt: `no en ℝ (valores complejos: A gira, ${quietas(P)})`, clase: 'warn' }];
  // P stores one vector per row, hence the transpose to put them in columns. D was built vector by
  // vector, which keeps each λ above its own column.
  if (P.length === n) {
    return [
      { rot, txt: 'sí: n vectores propios independientes', clase: 'ok' },
      {
        tex: `A = P D P^{-1},\\quad P = ${mtex(Matrices.transpuesta(P))},\\quad D = ${mtex(Matrices.diagonal(D))}`,
        nota: 'P lleva los vectores propios en columnas y D los valores propios en la diagonal, en el mismo orden.',
      },
    ];
  }
  // Spanish plural endings: 1 vector propio, but 2 vectores propios.
  const [es, s] = P.length === 1 ? ['', ''] : ['es', 's'];
  return [
    {
      rot,
      txt: `no: solo ${P.length} vector${es} propio${s} independiente${s} para n = ${n}`,
      clase: 'bad',
    },
  ];
}

/** Eigenvalues, the directions that belong to them, and whether they are enough for a diagonal form. */
export function propios(lab: AlgebraLab, T: Colores): ResultadoLab {
  const A = leeMatriz(lab, 'PA', { cuadrada: true });
  const n = A.length;
  // Checked before the eigenvalues are computed, so an oversized matrix costs no more than its
  // reading.
  if (n > MAX) throw new Error(`Hasta ${MAX}×${MAX}: los valores propios de matrices mayores no caben en la tarjeta.`);
  // numbered as the algebra engine does
  const valores = Matrices.eigen(A).valores.toSorted((x, y) => Number(y.real) - Number(x.real) || x.re - y.re);
  // The sort puts real values first, in ascending order. Complex ones keep an empty basis so that
  // the indices of both lists still match.
  const bases = valores.map((v) => (v.real ? Matrices.espacioPropio(A, v.re).map(bonito) : []));
  // Half the side of the view: 15 % beyond the longest image arrow and at least 4. Eigenvalues 2
  // and 5 give 5.75.
  const lado = Math.max(4, ...valores.map((v) => 1.15 * Math.abs(v.re)));
  // A value is repeated for each of its vectors: if 2 has two and 5 has one, D is [2, 2, 5].
  const [P, D] = [bases.flat(), bases.flatMap((b, i) => b.map(() => valores[i]!.re))];
  const [chip, ...diagonal] = veredicto(
    n,
    valores.some((v) => !v.real),
    P,
    D,
  );
  // The title shows the multiplicity, as in λ₁ (×2), while pide keeps the bare λ₁.
  const resultados: ChipLab[] = [
    ...valores.map((v, i) => ({
      rot: `λ${sub(i + 1)}${v.multiplicidad > 1 ? ` (×${v.multiplicidad})` : ''}`,
      pide: `λ${sub(i + 1)}`,
      tex: v.real ? conDecimal(v.re) : complejoTex(v.re, v.im),
    })),
    chip as ChipLab,
  ];
  // k is the number of the eigenvalue, shared by the vectors of one space; the position in this
  // list is what matches D.
  const donde = bases.flatMap((b, i) => b.map((v) => ({ v, k: i + 1 })));
  // Only 2×2 is drawn, with lines running to four times the half side so that they cross the whole
  // view. If the symbolic request fails the promise gives undefined, and the failure is not passed
  // on.
  return {
    resultados,
    pasos: [
      { tex: `A = ${mtex(A)}` },
      ...polinomio(A),
      ...valores.flatMap((v, i) => (v.real ? espacio(v, bases[i]!, i + 1) : [])),
      comprobacion(A, valores),
      ...(diagonal as PasoLab[]),
    ],
    objetos: n === 2 ? donde.flatMap(({ v, k }, i) => dibuja(v, D[i]!, k, i, 4 * lado, T)) : [],
    vista: { x0: -lado, x1: lado, y0: -lado, y1: lado },
    aviso: n > 2 ? 'El dibujo de las direcciones propias es para 2×2.' : undefined,
    opcionesPlano: PLANO,
    pendiente: simbolico(lab, 'propios', { A: paraMotorMatriz(lab, 'PA') }).then(
      ({ latex }) => ({
        resultados: [
          ...resultados,
          { rot: rotuloDe(latex, 'exactos (SymPy)'), pide: false, tex: latex, clase: 'ancho' },
        ],
      }),
      () => undefined,
    ),
  };
}
