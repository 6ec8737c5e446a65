/*
 * Solves linear systems numerically, by rank analysis, or by Gauss-Jordan elimination with its row
 * operations shown. The first two share lee, which reads a matrix and a vector, and clasifica,
 * whose verdict decides which result is built. The third reads written equations into a matrix of
 * fractions and formats the steps that resuelve returns. Each path collects its steps before
 * branching on the kind of system, so an incompatible one still shows its matrices and ranks. No
 * state is kept between calls.
 */
import type { Paso } from '../../../../core/ajenos';
import { nombreTex } from '../../../../core/evaluador/muestra';
import { isQuantity } from '../../../../core/evaluador/valores';
import { motivoDe } from '../../../../kits/comun';
import { valor as valorLlano } from '../../../formulas/lectura-llana';
import { esUno, tex as fraccion, type MatrizQ, neg, type Q, texto, valor } from '../../gauss-jordan/fraccion';
import { leeSistema } from '../../gauss-jordan/lee';
import { nombreOpTex, type OperacionFila } from '../../gauss-jordan/operaciones';
import { resuelve, type SolucionLibre } from '../../gauss-jordan/reduce';
import { determinante } from '../../matrices/determinante';
import { clasifica } from '../../matrices/sistemas';
import { enFilas, num, palabras, tex } from './escribe';
import { lista } from './lee';
import { columnaTex, leeMatriz, matrizTex } from './matriz';
import { type Ejecuta, paso } from './respuesta';

const LETRAS = ['x', 'y', 'z', 'w', 'u', 'v'];
/**
 * The index is zero-based but the fallback names count from one: index 5 is «v» and index 6 is
 * «x_7».
 */
const incognita = (i: number): string => LETRAS[i] ?? `x_${i + 1}`;

/** Above this size the work does not fit in a frame. */
const ECUACIONES_MAX = 40;

/** A letter that has no value may be a parameter, and only equations can have one. */
function conNumeros<T>(escrito: string | undefined, como: () => T): T {
  try {
    return como();
  } catch (error) {
    // The advice about parameters makes sense only if the text holds a letter. Other errors go on
    // unchanged, and the reworded one keeps the original as its cause.
    if (!/\p{L}/u.test(escrito ?? '')) throw error;
    throw new Error(
      `${motivoDe(error)} Si es un parámetro, escribe las ecuaciones en la pestaña «Ecuaciones»: ahí pueden llevar letras.`,
      { cause: error },
    );
  }
}

function lee(d: { A?: string; b?: string }, ctx: Parameters<Ejecuta>[1]): { A: number[][]; b: number[] } {
  const A = conNumeros(d.A, () => leeMatriz(d.A, ctx));
  const b = conNumeros(d.b, () => lista(d.b, ctx));
  // ampliadaTex reads b[i] for each row of A without a check, so the lengths have to agree before
  // anything is drawn or classified.
  if (b.length !== A.length) {
    throw new Error(
      `Hay ${A.length} ${A.length === 1 ? 'ecuación' : 'ecuaciones'} y ${b.length} ${b.length === 1 ? 'término independiente' : 'términos independientes'}: tienen que coincidir.`,
    );
  }
  return { A, b };
}

const ampliadaTex = (A: number[][], b: number[]): string =>
  matrizTex(
    A.map((f, i) => [...f, b[i]!]),
    6,
    A[0]!.length,
  );

const rangos = (rA: number, rAb: number, n: number): Paso =>
  paso(
    'Rangos (Rouché-Frobenius)',
    `\\operatorname{rango}(A) = ${rA},\\quad \\operatorname{rango}(A|b) = ${rAb},\\quad n = ${n}`,
  );

const sistemaNumerico: Ejecuta = (d, ctx) => {
  const { A, b } = lee(d, ctx);
  const s = clasifica(A, b);
  const n = A[0]!.length;
  // The determinant is computed only when there are as many equations as unknowns; otherwise its
  // step just says that the matrix is not square.
  const pasos = [
    paso('Matriz ampliada', ampliadaTex(A, b)),
    paso('Determinante', A.length === n ? tex(determinante(A), 8) : palabras('no cuadrada')),
    rangos(s.rangoA, s.rangoAb, n),
  ];
  if (s.tipo === 'ninguna') {
    return { latex: '\\text{sistema incompatible: no tiene solución}', texto: 'incompatible', pasos };
  }
  if (s.tipo === 'infinitas') {
    const libres = s.gradosLibertad === 1 ? '1 grado' : `${s.gradosLibertad} grados`;
    return {
      latex: `\\text{sistema compatible indeterminado: } \\infty \\text{ soluciones (${libres} de libertad)}`,
      texto: 'indeterminado',
      pasos,
      nota: 'Con «Discutir un sistema (Rouché-Frobenius)» se ven las soluciones con sus parámetros.',
    };
  }
  // The two returns above leave only the unique solution, which is what makes s.x available. A
  // single number is reported only when there is one unknown; with more, numero is null.
  return {
    latex: enFilas(s.x.map((v, i) => `${nombreTex(incognita(i))} = ${tex(v, 8)}`)),
    texto: s.x.map((v, i) => `${incognita(i)} = ${num(v, 8)}`).join(', '),
    numero: s.x.length === 1 ? s.x[0]! : null,
    pasos,
    nota: s.aviso,
  };
};

const rouche: Ejecuta = (d, ctx) => {
  const { A, b } = lee(d, ctx);
  const s = clasifica(A, b);
  const n = A[0]!.length;
  const pasos = [
    paso('Matriz ampliada [A|b]', ampliadaTex(A, b)),
    paso('Escalonada reducida', matrizTex(s.R, 6, n)),
    rangos(s.rangoA, s.rangoAb, n),
  ];
  if (s.tipo === 'ninguna') return { latex: '\\text{sistema incompatible}', texto: s.texto, pasos, nota: s.texto };
  // Here numero is the first unknown even when there are several, unlike in sistemaNumerico.
  if (s.tipo === 'unica') {
    return {
      latex: enFilas(s.x.map((v, i) => `${nombreTex(incognita(i))} = ${tex(v, 8)}`)),
      texto: s.texto,
      numero: s.x[0]!,
      pasos,
      nota: [s.texto, s.aviso].filter(Boolean).join(' '),
    };
  }
  // Each basis vector gets its own λ, numbered from 1. The answer is the particular solution plus
  // these terms: a system with two degrees of freedom reads x = p + λ₁v₁ + λ₂v₂.
  const direcciones = s.base.map((v, i) => `\\lambda_{${i + 1}} ${columnaTex(v)}`);
  const nombres = s.libres.map(incognita);
  // The replacement turns the last comma into the Spanish «y»: «y, z, w» becomes «y, z y w».
  const libres =
    nombres.length === 1
      ? `La incógnita libre es ${nombres[0]}`
      : `Las incógnitas libres son ${nombres.join(', ').replace(/, ([^,]*)$/, ' y $1')}`;
  // With infinitely many solutions, numero carries the degrees of freedom and not the value of an
  // unknown.
  return {
    latex: `\\vec{x} = ${[columnaTex(s.particular), ...direcciones].join(' + ')}`,
    texto: s.texto,
    numero: s.gradosLibertad,
    pasos: [
      ...pasos,
      paso('Una solución particular (las libres a cero)', columnaTex(s.particular)),
      paso(libres, `\\dim = ${s.gradosLibertad}`),
    ],
    nota: s.texto,
  };
};

type EscribeQ = (q: Q) => string;

const decimales: EscribeQ = (q) => tex(valor(q));

const filasCambiadas = (op: OperacionFila | null): readonly number[] => {
  if (!op) return [];
  // A swap changes both rows; for the other operations only row i is highlighted, even if another
  // row was used to compute it.
  return op.tipo === 'intercambio' ? [op.i, op.j] : [op.i];
};

/** The augmented matrix, with the rows that the last operation changed in bold. */
function aumentada(M: MatrizQ, cambiadas: readonly number[], escribe: EscribeQ): string {
  const filas = M.map((f, i) =>
    f.map((q) => (cambiadas.includes(i) ? `\\mathbf{${escribe(q)}}` : escribe(q))).join(' & '),
  );
  // The last column is the right-hand side, so the bar goes before it: a matrix with four columns
  // gets «ccc|c».
  return `\\left[\\begin{array}{${'c'.repeat(M[0]!.length - 1)}|c} ${filas.join(' \\\\ ')} \\end{array}\\right]`;
}

const PARAMETROS = ['t', 's', 'r', 'q', 'p', 'm', 'k', 'h'];

/** Letters for the free unknowns that are not unknowns themselves. */
const parametros = (variables: readonly string[], cuantos: number): string[] => {
  // A parameter must not share its letter with an unknown. With unknowns x, y and t, two
  // parameters become s and r; once the letters run out, names such as λ₉ follow, numbered by
  // position.
  const libres = PARAMETROS.filter((p) => !variables.includes(p));
  return Array.from({ length: cuantos }, (_, i) => libres[i] ?? `\\lambda_{${i + 1}}`);
};

const sinSigno = (q: Q): Q => (q.n < 0n ? neg(q) : q);

/**
 * Writes the general solution: free unknowns are set equal to their parameters, and each pivot
 * unknown becomes its constant plus its coefficients times those parameters. The coefficients are
 * matched to the letters by position, so coef has to follow the order of libres.
 */
function conParametros({ libres, pivotes }: SolucionLibre, variables: readonly string[], escribe: EscribeQ): string {
  const letras = parametros(variables, libres.length);
  const dadas = libres.map((c, i) => `${nombreTex(variables[c]!)} = ${letras[i]}`);
  const halladas = pivotes.map(({ col, cte, coef }) => {
    const terminos = coef.flatMap((q, i) => {
      if (q.n === 0n) return [];
      const k = sinSigno(q);
      // The sign is kept apart from the magnitude so that terms join as « - 2t» and not « + -2t».
      // A coefficient of 1 is left out, which turns 1t into t.
      return [{ signo: q.n < 0n ? '-' : '+', escrito: `${esUno(k) ? '' : escribe(k)}${letras[i]}` }];
    });
    const resto = terminos.map((t) => ` ${t.signo} ${t.escrito}`).join('');
    // A zero constant is hidden only if some term follows it. Then « - 2t + s» becomes «-2t + s»
    // and « + t» becomes «t»; with no terms left, the constant is written as 0.
    const empieza = cte.n === 0n && terminos.length > 0;
    return `${nombreTex(variables[col]!)} = ${empieza ? resto.trim().replace(/^\+ /, '').replace(/^- /, '-') : escribe(cte) + resto}`;
  });
  return `${enFilas([...dadas, ...halladas])}\\quad (${letras.join(', ')} \\in \\mathbb{R})`;
}

const gaussJordan: Ejecuta = ({ ecuaciones = '', numeros }, ctx) => {
  const escribe = numeros === 'decimales' ? decimales : fraccion;
  const evalua = (t: string): number => {
    const v = valorLlano(t, { ambito: ctx.scope });
    // A value that is not a quantity is handed to the reader as NaN instead of throwing here.
    return isQuantity(v) ? v.si : Number.NaN;
  };
  const { M, variables } = leeSistema(ecuaciones.replaceAll(';', '\n'), evalua);
  // Checked before resuelve, so an oversized system costs neither the elimination nor the
  // formatting of a matrix for each step.
  if (M.length > ECUACIONES_MAX) throw new Error(`Hasta ${ECUACIONES_MAX} ecuaciones; hay ${M.length}.`);
  const r = resuelve(M, { variables });
  // A step may come without an operation; it then shows the matrix alone, with no row in bold.
  const pasos = r.pasos.map(({ op, matriz, titulo }) =>
    paso(titulo, `${op ? `${nombreOpTex(op, escribe)}\\qquad ` : ''}${aumentada(matriz, filasCambiadas(op), escribe)}`),
  );
  pasos.push(rangos(r.rangoA, r.rangoAb, variables.length));
  if (r.clase === 'incompatible') {
    return { latex: '\\text{incompatible: no tiene solución}', texto: 'incompatible', pasos };
  }
  if (r.clase === 'infinitas') {
    return {
      latex: conParametros(r.solucion as SolucionLibre, variables, escribe),
      texto: 'infinitas soluciones',
      pasos,
    };
  }
  // The shape of solucion depends on clase: a SolucionLibre in the branch above, and here one
  // fraction for each variable, in the same order. The choice of decimals affects the LaTeX only;
  // the plain text is written by texto in either case.
  const valores = r.solucion as Q[];
  return {
    latex: enFilas(valores.map((q, i) => `${nombreTex(variables[i]!)} = ${escribe(q)}`)),
    texto: valores.map((q, i) => `${variables[i]} = ${texto(q)}`).join(', '),
    numero: valores.length === 1 ? valor(valores[0]!) : null,
    pasos,
  };
};

export const sistemas: Readonly<Record<string, Ejecuta>> = {
  sistema_lineal_js: sistemaNumerico,
  sistema_rouche: rouche,
  sistema_gj_js: gaussJordan,
};
