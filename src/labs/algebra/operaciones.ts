/*
 * Reads a list of named matrices, tabulates them and evaluates one typed expression over them. The
 * whole list is validated first, so a fault in any matrix stops the card even if the expression
 * does not use it. The result is either a number or a matrix, and each kind has its own tiles and
 * closing step.
 */
import { Matrices } from '../../math/algebra/matrices';
import { LabRegion, leeMatrices, type ResultadoLab, type TablaLab } from '../../regions/lab';
import { conDecimal } from '../comun';
import type { AlgebraLab } from '.';
import { detDe, dims, mtex } from './escribe';
import { evaluaMatrices, nombreTex } from './expresion';
import { leeTexto } from './lee';

type Matriz = number[][];

function listaDe(lab: AlgebraLab): Map<string, Matriz> {
  const escritas = leeMatrices(lab.val('mats'));
  if (!escritas.length) throw new Error('Añade al menos una matriz con «Añadir matriz».');
  // A Map keeps the order of the list, which the table and the opening step then follow.
  const mats = new Map<string, Matriz>();
  for (const [i, m] of escritas.entries()) {
    const nombre = m.n.trim();
    if (!nombre) throw new Error(`La matriz ${i + 1} no tiene nombre.`);
    // Letter first, then letters, digits or underscores: M_2 passes, 2M does not. Operators cannot
    // be part of a name.
    if (!/^[A-Za-z][A-Za-z0-9_]*$/.test(nombre)) throw new Error(`El nombre «${nombre}» debe empezar por letra.`);
    if (mats.has(nombre)) throw new Error(`Hay dos matrices llamadas «${nombre}».`);
    if (!m.t.trim()) throw new Error(`La matriz ${nombre} está vacía.`);
    mats.set(nombre, leeTexto(lab, m.t, `Matriz ${nombre}`));
  }
  return mats;
}

/**
 * Looking at the first row is enough, because leeTexto refuses empty matrices and rows of unequal
 * length.
 */
const esCuadrada = (A: Matriz): boolean => A.length === A[0]!.length;

const tablaDe = (mats: ReadonlyMap<string, Matriz>): TablaLab => ({
  cab: ['matriz', 'tamaño', 'det', 'rango'],
  filas: [...mats].map(([n, A]) => [n, dims(A), esCuadrada(A) ? detDe(A).txt : '—', String(Matrices.rango(A))]),
});

/** Any expression over a list of named matrices. */
export function operaciones(lab: AlgebraLab): ResultadoLab {
  const mats = listaDe(lab);
  const tabla = tablaDe(mats);
  const lista = {
    tex: [...mats].map(([n, A]) => `${nombreTex(n)} = ${mtex(A)}`).join(',\\quad '),
    nota: [...mats].map(([n, A]) => `${n} es ${dims(A)}`).join(' · '),
  };
  const escrita = lab.val('expr').trim();
  if (!escrita) {
    return {
      pasos: [lista],
      tabla,
      aviso: 'Escribe una expresión con los nombres de las matrices: A*B, 2A - B, A^-1, det(A), |A|…',
    };
  }
  // Looks a name up among the values of the sheet. A failure is handed to the evaluator as NaN and
  // not as an exception.
  const escalar = (nombre: string): number => {
    try {
      return LabRegion.aNumero(lab.evalua(nombre));
    } catch {
      return Number.NaN;
    }
  };
  const { valor, pasos, tex } = evaluaMatrices(escrita, mats, escalar);
  const nota =
    'La tabla resume cada matriz de la lista. Prueba también A*B - B*A (¡no conmutan!), A^-1 * A o det(A*B) - det(A)*det(B).';
  // The key present tells the kind of result: s holds a number, m a matrix.
  if ('s' in valor) {
    const es = conDecimal(valor.s, 8);
    return {
      resultados: [{ rot: escrita, tex: es, clase: 'ok' }],
      pasos: [lista, ...pasos, { tex: `${tex} = ${es}` }],
      tabla,
      nota,
    };
  }
  // Determinant and trace are added only if the result is square; size and rank are given for any
  // shape.
  const M = valor.m;
  return {
    resultados: [
      { rot: escrita, tex: mtex(M), clase: 'ancho' },
      { rot: 'tamaño', txt: dims(M) },
      ...(esCuadrada(M)
        ? [
            { rot: 'det', tex: detDe(M).tex },
            { rot: 'traza', tex: conDecimal(Matrices.traza(M)) },
          ]
        : []),
      { rot: 'rango', txt: String(Matrices.rango(M)) },
    ],
    pasos: [
      lista,
      ...pasos,
      {
        tex: `${tex} = ${mtex(M)}`,
        nota: 'Se opera de izquierda a derecha respetando paréntesis y prioridad: primero potencias y transpuestas, luego productos, luego sumas.',
      },
    ],
    tabla,
    nota,
  };
}
