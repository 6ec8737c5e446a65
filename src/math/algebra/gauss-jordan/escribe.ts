/*
 * Writes augmented matrices as readable equations, leaving out terms with coefficient 0.
 */
import { absoluto, esCero, esUno, type MatrizQ, type Q, texto } from './fraccion';

function fila(f: readonly Q[], variables: readonly string[]): string {
  let escrita = '';
  for (const [j, x] of variables.entries()) {
    const c = f[j]!;
    if (esCero(c)) continue;
    // The sign is written apart, so the coefficient goes in without it and a 1 disappears: 1, −1
    // gives «x − y».
    const negativo = c.n < 0n;
    if (escrita) escrita += negativo ? ' − ' : ' + ';
    else if (negativo) escrita = '−';
    escrita += `${esUno(absoluto(c)) ? '' : texto(absoluto(c))}${x}`;
  }
  return `${escrita || '0'} = ${texto(f.at(-1)!)}`;
}

/** The equations of an augmented matrix, one per line: "2x − y + z = 8". */
export const escribeSistema = (M: MatrizQ, variables: readonly string[]): string =>
  M.map((f) => fila(f, variables)).join('\n');
