import { determinanteJuzgado, inversaJuzgada } from '../../../../core/numerico/condicion';
import { transpuesta, traza } from '../../matrices/basicas';
import { determinante, laplace } from '../../matrices/determinante';
import { rango, rref } from '../../matrices/escalonada';
import { propiedades } from '../../matrices/etiquetas';
import { nucleo } from '../../matrices/sistemas';
import { factor, num, palabras, tex } from './escribe';
import { numero } from './lee';
import { columnaTex, leeMatriz, matrizTex } from './matriz';
import { type Ejecuta, paso, type Respuesta } from './respuesta';

type Matriz = number[][];

const esCuadrada = (A: Matriz): boolean => A.length === A[0]!.length;

function elDeterminante(A: Matriz): Respuesta {
  if (!esCuadrada(A)) {
    throw new Error(`El determinante solo existe para matrices cuadradas (esta es ${A.length}×${A[0]!.length}).`);
  }
  const { aviso } = determinanteJuzgado(A, true);
  const det = determinante(A);
  return {
    latex: `\\det A = ${tex(det, 8)}`,
    texto: num(det, 8),
    numero: det,
    nota: aviso,
    pasos: [
      paso('Matriz', `A = ${matrizTex(A)}`),
      paso('Triangular superior: el determinante es el producto de la diagonal', matrizTex(triangular(A), 5)),
    ],
  };
}

/** Elimination with the largest pivot, for the step that shows it. */
function triangular(A: Matriz): Matriz {
  const U = A.map((f) => [...f]);
  for (let c = 0; c < U.length; c++) {
    const p = U.reduce((mejor, f, i) => (i > c && Math.abs(f[c]!) > Math.abs(U[mejor]![c]!) ? i : mejor), c);
    if (U[p]![c] === 0) continue;
    // with its sign changed, so that the product stays the determinant
    if (p !== c) [U[c], U[p]] = [U[p]!, U[c]!.map((x) => 0 - x)];
    for (let i = c + 1; i < U.length; i++) {
      const k = U[i]![c]! / U[c]![c]!;
      U[i] = U[i]!.map((x, j) => (j <= c ? 0 : limpia(x - k * U[c]![j]!, x, k * U[c]![j]!)));
    }
  }
  return U;
}

const limpia = (x: number, ...terminos: number[]): number =>
  Math.abs(x) <= 1e-14 * Math.max(...terminos.map(Math.abs)) ? 0 : x;

const numerica: Ejecuta = (d, ctx) => {
  const A = leeMatriz(d.A, ctx);
  if (d.que === 'transpuesta') {
    return {
      latex: `A^{T} = ${matrizTex(transpuesta(A))}`,
      texto: 'transpuesta',
      pasos: [paso('Matriz', `A = ${matrizTex(A)}`)],
    };
  }
  if (d.que === 'inversa') {
    if (!esCuadrada(A)) throw new Error('Solo las matrices cuadradas tienen inversa.');
    const { X, aviso } = inversaJuzgada(A);
    const inversa = X as Matriz;
    return {
      latex: `A^{-1} = ${matrizTex(inversa)}`,
      texto: 'inversa',
      nota: aviso,
      pasos: [
        paso(
          'Junto a la identidad',
          matrizTex(
            A.map((f, i) => [...f, ...f.map((_, j) => Number(i === j))]),
            6,
            A.length,
          ),
        ),
        paso(
          'Con operaciones de filas, la identidad pasa a la izquierda',
          matrizTex(
            A.map((f, i) => [...f.map((_, j) => Number(i === j)), ...inversa[i]!]),
            6,
            A.length,
          ),
        ),
      ],
    };
  }
  if (d.que === 'rango') {
    const r = rango(A);
    return {
      latex: `\\operatorname{rango}(A) = ${r}`,
      texto: String(r),
      numero: r,
      pasos: [
        paso('Escalonada reducida: se cuentan las filas que no son cero', matrizTex(rref(A, { pasos: false }).R)),
      ],
    };
  }
  return elDeterminante(A);
};

const elNucleo: Ejecuta = (d, ctx) => {
  const A = leeMatriz(d.A, ctx);
  const n = A[0]!.length;
  const base = nucleo(A);
  const r = rango(A);
  const pasos = [
    paso('Escalonada reducida', matrizTex(rref(A, { pasos: false }).R)),
    paso(
      'Teorema del rango',
      `\\operatorname{rango}(A) + \\dim\\ker(A) = ${r} + ${base.length} = ${n} = \\text{nº de columnas}`,
    ),
  ];
  if (base.length === 0) {
    const texto = `solo el vector cero: las ${n} columnas son linealmente independientes`;
    return { latex: '\\ker(A) = \\{\\vec{0}\\}', texto, numero: 0, pasos };
  }
  const resto = Math.max(...base.flatMap((v) => A.map((f) => Math.abs(f.reduce((s, x, j) => s + x * v[j]!, 0)))));
  return {
    latex: `\\dim\\ker(A) = ${base.length}\\qquad \\ker(A) = \\operatorname{gen}\\left\\{${base.map((v) => columnaTex(v)).join(',\\ ')}\\right\\}`,
    texto: `dimensión ${base.length} · ${base.map((v) => `(${v.map((x) => num(x)).join(', ')})`).join(' y ')}`,
    numero: base.length,
    pasos: [
      ...pasos,
      paso(
        'Comprobación A·v = 0',
        resto === 0 ? 'A \\vec{v} = \\vec{0}' : palabras(`el mayor resto vale ${num(resto, 3)}, que es cero`),
      ),
    ],
  };
};

const porCofactores: Ejecuta = (d, ctx) => {
  const A = leeMatriz(d.A, ctx);
  const porColumna = d.por === 'columna';
  const k = Math.round(numero(d.k, ctx, { omision: 1 })) || 1;
  const { terminos, determinante: det } = laplace(A, k - 1, porColumna);
  const [suma, lugar] = porColumna ? [`\\sum_{i}`, `{i${k}}`] : [`\\sum_{j}`, `{${k}j}`];
  return {
    latex: `\\det A = ${terminos.map((t) => `(${tex(t.valor)})\\cdot(${tex(t.cofactor)})`).join(' + ')} = ${tex(det, 8)}`,
    texto: num(det, 8),
    numero: det,
    pasos: [
      paso(
        `Se desarrolla por la ${porColumna ? 'columna' : 'fila'} ${k}`,
        `\\det A = ${suma} a_${lugar}\\, C_${lugar}`,
      ),
      ...terminos.map((t) => {
        const [i, j] = [t.i + 1, t.j + 1];
        return paso(
          `término (${i},${j})`,
          `a_{${i}${j}} = ${tex(t.valor)}\\qquad M_{${i}${j}} = ${tex(t.menor)}\\qquad C_{${i}${j}} = (-1)^{${i + j}}\\cdot ${factor(t.menor)} = ${tex(t.cofactor)}\\qquad a\\cdot C = ${tex(t.producto)}`,
        );
      }),
    ],
  };
};

const clase: Ejecuta = (d, ctx) => {
  const A = leeMatriz(d.A, ctx);
  const etiquetas = propiedades(A).join(', ');
  const r = rango(A);
  const det = esCuadrada(A) ? determinante(A) : null;
  const cuadrada =
    det === null
      ? []
      : [
          paso('Determinante', `\\det A = ${tex(det, 8)}`),
          paso('Traza', `\\operatorname{tr}(A) = ${tex(traza(A), 8)}`),
          paso(
            'Por qué importa el determinante',
            palabras(
              det === 0
                ? 'vale cero: la matriz NO tiene inversa y sus columnas son linealmente dependientes'
                : 'no es cero: la matriz tiene inversa y sus columnas son linealmente independientes',
            ),
          ),
        ];
  return {
    latex: palabras(etiquetas),
    texto: etiquetas,
    numero: det ?? r,
    pasos: [paso('Rango', `\\operatorname{rango}(A) = ${r}`), ...cuadrada],
  };
};

export const lineal: Readonly<Record<string, Ejecuta>> = {
  matriz_numerica: numerica,
  matriz_nucleo: elNucleo,
  determinante_laplace: porCofactores,
  matriz_propiedades: clase,
};
