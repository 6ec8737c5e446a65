import { identidad } from './basicas';
import { type Filas, type MatrizNumerica, mayor } from './revisa';

/** One rotation that clears D[p][q], written so that small eigenvalues beside large ones keep their digits. */
function rota(D: MatrizNumerica, V: MatrizNumerica, p: number, q: number): void {
  const a = D[p]![q]!;
  const theta = (D[q]![q]! - D[p]![p]!) / (2 * a);
  const t = (theta < 0 ? -1 : 1) / (Math.abs(theta) + Math.hypot(theta, 1));
  const c = 1 / Math.hypot(t, 1);
  const s = t * c;
  D[p]![p]! -= t * a;
  D[q]![q]! += t * a;
  D[p]![q] = D[q]![p] = 0;
  for (let k = 0; k < D.length; k++) {
    if (k !== p && k !== q) {
      const [x, y] = [D[k]![p]!, D[k]![q]!];
      D[k]![p] = D[p]![k] = c * x - s * y;
      D[k]![q] = D[q]![k] = s * x + c * y;
    }
    const [x, y] = [V[k]![p]!, V[k]![q]!];
    V[k]![p] = c * x - s * y;
    V[k]![q] = s * x + c * y;
  }
}

/** Eigenvalues and orthogonal eigenvectors (the columns of V) of a symmetric matrix. */
export function jacobi(A: Filas, barridos = 60): { valores: number[]; V: MatrizNumerica } {
  const n = A.length;
  const D = A.map((f) => [...f]);
  const V = identidad(n);
  const minimo = mayor(A) * 1e-300;
  for (let b = 0; b < barridos; b++) {
    let quieto = true;
    for (let p = 0; p < n; p++) {
      for (let q = p + 1; q < n; q++) {
        const a = Math.abs(D[p]![q]!);
        if (a <= minimo || a <= 1e-17 * Math.sqrt(Math.abs(D[p]![p]! * D[q]![q]!))) continue;
        rota(D, V, p, q);
        quieto = false;
      }
    }
    if (quieto) break;
  }
  return { valores: D.map((f, i) => f[i]!), V };
}
