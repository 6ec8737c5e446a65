/*
 * Answers for a single matrix: rank and reduced form for whatever shape it has, plus determinant,
 * trace and inverse when it is square. The row reduction runs first, because its rank decides
 * whether the determinant counts as zero and whether an inverse is attempted. A second judgement,
 * from the condition number, can overrule that rank in the wording. Each part returns tiles and
 * steps, which the exported function joins in reading order. Eigenvalues from the symbolic engine
 * arrive later, through a promise that extends the same list of tiles.
 */
import { motivoDeError } from '../../core/comun/errores';
import { condicionNumerica, juzgaInversa } from '../../core/numerico/condicion';
import { motivoDe } from '../../kits/comun';
import { Matrices } from '../../math/algebra/matrices';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { conDecimal, exacto, par, simbolico } from '../comun';
import type { AlgebraLab } from '.';
import { dims, dtex, mtex, opTex } from './escribe';
import { leeMatriz, paraMotorMatriz, pivoteoDe, rotuloDe } from './lee';

type Matriz = number[][];

const { cif } = LabRegion;

/** Above it the row operations are too many to be read. */
export const MAX_PASOS = 10;
export const SIN_PASOS = 'Con más de 10 filas o columnas no se escriben una a una las operaciones de fila.';

/**
 * Shared by both routes to this verdict: the check of the condition beforehand and the error
 * thrown while inverting.
 */
const CASI = 'casi singular: la inversa no tendría ninguna cifra cierta';

/** The determinant of a small matrix, written out. */
function desarrollo(A: Matriz, valor: string, ruido: string): PasoLab {
  const n = A.length;
  // Entries pass through par before they are put next to a product or minus sign.
  const a = (i: number, j: number): string => par(A[i]![j]!);
  if (n === 1) {
    return { tex: `\\det A = ${valor}`, nota: `Una matriz 1×1: el determinante es su único elemento.${ruido}` };
  }
  if (n === 2) {
    return {
      tex: `\\det A = ${dtex(A)} = ad - bc = ${a(0, 0)} \\cdot ${a(1, 1)} - ${a(0, 1)} \\cdot ${a(1, 0)} = ${valor}`,
      nota: `Determinante de 2×2: diagonal principal menos la secundaria.${ruido}`,
    };
  }
  // From 4×4 on the expansion is not written out, and the step gives only the value with a note on
  // elimination.
  if (n > 3) {
    return {
      tex: `\\det A = ${valor}`,
      nota: `Por eliminación gaussiana: el producto de los pivotes, con el signo de los intercambios.${ruido}`,
    };
  }
  // One minor for each entry of the first row. For rows 2 1 -1, -3 -1 2 and -2 1 2 they are -4, -2
  // and -5, so the sum is 2·(-4) - 1·(-2) + (-1)·(-5) = -1.
  const menores = [0, 1, 2].map((j) => Matrices.menor(A, 0, j));
  // The same signed sum is printed twice, first with the minors as determinants and then with
  // their values, so only the way to write a minor is passed in.
  const suma = (de: (M: Matriz) => string): string =>
    menores.map((M, j) => `${['', ' - ', ' + '][j]}${a(0, j)} \\cdot ${de(M)}`).join('');
  return {
    tex: `\\begin{aligned}\\det A &= ${suma(dtex)} \\\\ &= ${suma((M) => par(Matrices.determinante(M)))} = ${valor}\\end{aligned}`,
    nota: `Desarrollo por cofactores en la primera fila: cada a₁ⱼ por el menor que queda al tachar su fila y su columna, con el signo (−1)^(1+j): +, −, +.${ruido}`,
  };
}

interface Juicio {
  chip: ChipLab;
  pasos: PasoLab[];
  aviso?: string;
}

/** The inverse with the way to it, or why there is none. */
function inversa(A: Matriz, rango: number, det: number, casi: string | null): Juicio {
  const n = A.length;
  const no = (txt: string, por: string): Juicio => ({
    chip: { rot: 'invertible', txt, clase: 'bad' },
    pasos: [{ txt: por }],
  });
  // Asked before the rank: elimination works with a tolerance and can give a rank below n for a
  // matrix that is not singular, and the next branch would then state that its determinant is
  // zero.
  if (casi) return no(CASI, casi);
  if (rango < n) {
    return no(
      'no (det = 0)',
      `A no tiene inversa: su determinante es cero (las filas son linealmente dependientes; el rango ${rango} es menor que ${n}).`,
    );
  }
  let X: ReturnType<typeof Matrices.inversa>;
  try {
    X = Matrices.inversa(A);
  } catch (error) {
    // Only the near-singular failure becomes an answer on the card. Anything else is thrown on, so
    // that a different error is not shown as a missing inverse.
    if (motivoDeError(error)?.clase === 'casi-singular') return no(CASI, motivoDe(error));
    throw error;
  }
  const pasos: PasoLab[] = [];
  // The adjugate is shown up to 3×3 only. The inverse printed at its end is still X, computed
  // above, and not the quotient worked out again.
  if (n <= 3) {
    const adj = mtex(Matrices.adjunta(A));
    pasos.push(
      {
        tex: `\\operatorname{adj}(A) = ${adj}`,
        nota:
          n === 2
            ? 'Adjunta de 2×2: se intercambian a y d y se cambia el signo a b y c.'
            : 'Adjunta: la transpuesta de la matriz de cofactores C_{ij} = (−1)^(i+j)·M_{ij}.',
      },
      {
        tex: `A^{-1} = \\frac{1}{\\det A}\\operatorname{adj}(A) = \\frac{1}{${exacto(det)}}${adj} = ${mtex(X)}`,
        nota: 'Inversa por la adjunta. También sale por Gauss-Jordan sobre [A | I].',
      },
    );
  } else pasos.push({ tex: `A^{-1} = ${mtex(X)}`, nota: 'Por Gauss-Jordan sobre [A | I].' });
  // An inverse can exist and still carry a warning. It is written as a step here and also
  // returned, to become a tile of its own.
  if (X.aviso) pasos.push({ txt: X.aviso });
  return { chip: { rot: 'invertible', txt: 'sí (det ≠ 0)', clase: 'ok' }, pasos, aviso: X.aviso };
}

function deCuadrada(A: Matriz, rango: number): { resultados: ChipLab[]; pasos: PasoLab[] } {
  const n = A.length;
  const det = Matrices.determinante(A);
  const cond = condicionNumerica(A);
  // An exactly singular condition gets no verdict, which leaves the explanation to the rank. Only
  // the level 'error' counts as nearly singular below.
  const veredicto = cond.singular ? null : juzgaInversa(A, cond);
  const casi = veredicto?.nivel === 'error' ? veredicto.texto : null;
  const nulo = rango < n || casi !== null;
  // A computed 0 is printed as plain 0, while a tiny remainder such as 1e-16 with rank 2 of 3 is
  // printed as ≈ 0. The digits of that remainder go into the note instead.
  const valor = nulo ? (det === 0 ? '0' : '\\approx 0') : exacto(det);
  const ruido = (): string => {
    if (casi) {
      return rango < n
        ? ` La eliminación, con su tolerancia, ve un pivote cero, pero la matriz NO es singular: ${casi}`
        : ` ${casi}`;
    }
    // Nothing to explain when the rank is full or the determinant came out as exactly 0.
    if (rango === n || det === 0) return '';
    return ` En coma flotante sale ${cif(det, 3)}: es ruido de redondeo. La eliminación da rango ${rango} < ${n}, así que las filas son dependientes y el determinante vale 0.`;
  };
  const { chip, pasos, aviso } = inversa(A, rango, det, casi);
  return {
    resultados: [
      { rot: 'det A', tex: nulo ? valor : conDecimal(det), clase: nulo ? 'bad' : 'ok' },
      { rot: 'traza', tex: conDecimal(Matrices.traza(A)) },
      chip,
      ...(aviso ? [{ rot: 'condición', txt: aviso, clase: 'warn' }] : []),
    ],
    pasos: [
      desarrollo(A, valor, ruido()),
      { tex: `A^{T} = ${mtex(Matrices.transpuesta(A))}`, nota: 'Transpuesta: filas por columnas.' },
      ...pasos,
    ],
  };
}

/** Where the echelon form has its pivots. */
function dondePivotes(pivotes: readonly number[]): string {
  // The zero matrix gets here with an empty list. Pivot columns count from 0, so [0, 2] is told as
  // columns 1 and 3.
  if (!pivotes.length) return 'no hay pivotes';
  const columnas = pivotes.map((c) => c + 1).join(', ');
  return pivotes.length > 1 ? `pivotes en las columnas ${columnas}` : `un pivote, en la columna ${columnas}`;
}

/** Everything that can be asked of one matrix. */
export function matriz(lab: AlgebraLab): ResultadoLab {
  const A = leeMatriz(lab, 'A');
  const cuadrada = A.length === A[0]!.length;
  // The longer side decides: 10×10 still gets its steps, 10×11 does not. Reduced form and rank are
  // computed either way.
  const grande = Math.max(A.length, A[0]!.length) > MAX_PASOS;
  const pivoteo = pivoteoDe(lab);
  const { R, pasos: filas, pivotes, rango } = Matrices.rref(A, { pivoteo, pasos: !grande });
  const suyo = cuadrada
    ? deCuadrada(A, rango)
    : {
        resultados: [],
        pasos: [
          {
            tex: `A^{T} = ${mtex(Matrices.transpuesta(A))}`,
            nota: 'No es cuadrada: no hay determinante ni inversa, pero sí rango y escalonada.',
          },
        ],
      };
  const resultados: ChipLab[] = [
    { rot: 'tamaño', txt: dims(A) + (cuadrada ? ' (cuadrada)' : '') },
    { rot: 'rango', txt: String(rango) },
    ...suyo.resultados,
  ];
  const como =
    pivoteo === 'escolar'
      ? 'Como en el cuaderno: se usa la fila que toca y solo se intercambia cuando el pivote es cero.'
      : 'Pivoteo parcial: en cada columna se sube la fila de mayor valor absoluto.';
  // Switching the steps off only hides them. The notice about size needs both a large matrix and a
  // user who asked for steps.
  const ver = lab.val('verPasos') === '1';
  // The note on pivoting goes with the first row operation only. The late answer repeats the tiles
  // already shown and adds one, and a failed request resolves to undefined instead of rejecting.
  // It is requested for square matrices up to 4×4.
  return {
    resultados,
    aviso: ver && grande ? SIN_PASOS : undefined,
    pasos: [
      { tex: `A = ${mtex(A)}` },
      ...suyo.pasos,
      {
        tex: `\\operatorname{rref}(A) = ${mtex(R)}`,
        nota: `Forma escalonada reducida: ${dondePivotes(pivotes)}. El rango es el número de pivotes: ${rango}.`,
      },
      ...(ver ? filas.map((p, i) => ({ tex: opTex(i + 1, p) + mtex(p.matriz), nota: i ? undefined : como })) : []),
    ],
    pendiente:
      cuadrada && A.length <= 4
        ? simbolico(lab, 'propios', { A: paraMotorMatriz(lab, 'A') }).then(
            ({ latex }) => ({
              resultados: [
                ...resultados,
                { rot: rotuloDe(latex, 'valores propios (SymPy)'), tex: latex, clase: 'ancho' },
              ],
            }),
            () => undefined,
          )
        : undefined,
  };
}
