/** A system of equations in reduced echelon form. */
export interface FormaEscalonada {
  /** The augmented matrix. */
  M: number[][];
  /** The column of each pivot. */
  pivotes: number[];
  rango: number;
  /** One more than `rango` when the equations contradict each other. */
  rangoAmpliado: number;
  tol: number;
}

/** Reduces A·x = b. What is negligible beside the largest entry counts as zero. */
export function escalona(A: readonly (readonly number[])[], b: readonly number[] = []): FormaEscalonada {
  const M = A.map((fila, i) => [...fila, b[i] ?? 0]);
  const [m, n] = [M.length, A[0]?.length ?? 0];
  const tol = 1e-10 * Math.max(1, ...M.flat().map(Math.abs)) * Math.max(m, n, 1);
  const pivotes: number[] = [];
  for (let c = 0; c < n && pivotes.length < m; c++) {
    const r = pivotes.length;
    let p = r;
    for (let i = r + 1; i < m; i++) if (Math.abs(M[i]![c]!) > Math.abs(M[p]![c]!)) p = i;
    const pivote = M[p]![c]!;
    if (Math.abs(pivote) <= tol) continue;
    const fila = M[p]!.map((x) => x / pivote);
    M[p] = M[r]!;
    M[r] = fila;
    for (let i = 0; i < m; i++) {
      const k = M[i]![c]!;
      if (i !== r && k !== 0) M[i] = M[i]!.map((x, j) => x - k * fila[j]!);
    }
    pivotes.push(c);
  }
  const rango = pivotes.length;
  const choca = M.slice(rango).some((fila) => Math.abs(fila[n]!) > tol);
  return { M, pivotes, rango, rangoAmpliado: rango + Number(choca), tol };
}
