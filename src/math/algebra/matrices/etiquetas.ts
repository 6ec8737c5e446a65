import { multiplica, transpuesta } from './basicas';
import { determinante } from './determinante';
import { esAntisimetrica, esSimetrica, type Filas, medidas, revisa, sinMotas } from './revisa';

const columnasOrtonormales = (A: Filas): boolean =>
  multiplica(transpuesta(A), A).every((f, i) => f.every((x, j) => Math.abs(x - (i === j ? 1 : 0)) <= 1e-9));

function forma(A: Filas): string | null {
  const nulo = (donde: (i: number, j: number) => boolean) =>
    A.every((f, i) => f.every((x, j) => x === 0 || !donde(i, j)));
  if (nulo((i, j) => i !== j)) return A.every((f, i) => Math.abs(f[i]! - 1) < 1e-14) ? 'identidad' : 'diagonal';
  if (nulo((i, j) => i > j)) return 'triangular superior';
  return nulo((i, j) => i < j) ? 'triangular inferior' : null;
}

/** What kind of matrix it is, in Spanish, in a fixed order. */
export function propiedades(M: Filas): string[] {
  const A = sinMotas(revisa(M, 'Las propiedades'));
  if (A.length !== A[0]!.length) {
    if (A.length === 1) return ['matriz fila'];
    return [A[0]!.length === 1 ? 'matriz columna' : `rectangular ${medidas(A)}`];
  }
  if (A.every((f) => f.every((x) => x === 0))) return ['matriz nula'];
  const f = forma(A);
  const singular = determinante(A) === 0;
  const todas: [string, boolean][] = [
    [f ?? '', f !== null],
    ['simétrica', f !== 'identidad' && f !== 'diagonal' && esSimetrica(A)],
    ['antisimétrica', esAntisimetrica(A)],
    ['singular (no tiene inversa)', singular],
    ['invertible', !singular],
    ['ortogonal (Aᵀ = A⁻¹)', !singular && columnasOrtonormales(A)],
  ];
  return todas.filter(([, vale]) => vale).map(([nombre]) => nombre);
}
