import { GaussJordan, type MatrizQ, type OperacionFila } from '../../math/algebra/gauss-jordan';

const { aplica, leeNumero, Q, texto } = GaussJordan;

const LETRAS = { suma: 's', escala: 'e', intercambio: 'i' } as const;

/** A fraction as a field holds it. */
export const enCampo = (q: MatrizQ[number][number]): string => texto(q).replace('−', '-');

/** «s,1,0,3/2»: to the second row 3/2 times the first. */
export function escribeOperacion(op: OperacionFila): string {
  const j = 'j' in op ? op.j : 0;
  return [LETRAS[op.tipo], op.i, j, enCampo('k' in op ? op.k : Q(1n))].join(',');
}

function leeOperacion(escrita: string): OperacionFila {
  const [letra, i, j, k] = escrita.split(',');
  const [fila, otra] = [Number(i), Number(j)];
  switch (letra) {
    case 's':
      return { tipo: 'suma', i: fila, j: otra, k: leeNumero(k ?? '1') };
    case 'e':
      return { tipo: 'escala', i: fila, k: leeNumero(k ?? '1') };
    case 'i':
      return { tipo: 'intercambio', i: fila, j: otra };
    default:
      throw new Error('Operación desconocida.');
  }
}

export const leeHistoria = (guardada: string): OperacionFila[] => guardada.split(';').filter(Boolean).map(leeOperacion);

/** What a board can hold: nobody works further than this, and a saved sheet must not hold up its user. */
const [MAX_OPERACIONES, MAX_CIFRAS] = [200, 100];

const cifras = (M: MatrizQ): number => Math.max(...M.flat().flatMap(({ n, d }) => [`${n}`.length, `${d}`.length]));

/** Why no more operations fit after these; null while they do. */
export function tope(M: MatrizQ, hechas: number): string | null {
  if (hechas >= MAX_OPERACIONES) return `Ya van ${MAX_OPERACIONES} operaciones: deshaz algunas o reinicia.`;
  if (cifras(M) > MAX_CIFRAS)
    return `Los números pasan de ${MAX_CIFRAS} cifras: deshaz la última operación o reinicia.`;
  return null;
}

export interface Recorrido {
  ops: OperacionFila[];
  /** After each of them. */
  matrices: MatrizQ[];
  /** The last one. */
  M: MatrizQ;
  /** Why the others are left out. */
  corte: string | null;
}

/** Does what a history says, as far as a board can hold it. */
export function recorre(M0: MatrizQ, todas: readonly OperacionFila[]): Recorrido {
  const matrices: MatrizQ[] = [];
  let M = M0;
  for (const op of todas) {
    const corte = tope(M, matrices.length);
    if (corte) return { ops: todas.slice(0, matrices.length), matrices, M, corte };
    M = aplica(M, op);
    matrices.push(M);
  }
  return { ops: [...todas], matrices, M, corte: null };
}
