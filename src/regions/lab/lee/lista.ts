import { filasConComas } from '../../../math/formulas/lectura-llana';

/** A named vector of a field: its components as typed, and the token of its colour. */
export interface VectorCampo {
  n: string;
  c: [string, string, string];
  k: string;
}

/** A named matrix of a field: its rows as typed. */
export interface MatrizCampo {
  n: string;
  t: string;
}

const texto = (v: unknown): string => (typeof v === 'string' || typeof v === 'number' ? String(v) : '');

function filas(guardado: string): Record<string, unknown>[] {
  try {
    const lista: unknown = JSON.parse(guardado);
    return Array.isArray(lista) ? lista.filter((f) => typeof f === 'object' && f !== null && !Array.isArray(f)) : [];
  } catch {
    return [];
  }
}

/** The vectors of a field, complete whatever its text holds. */
export const leeVectores = (guardado: string): VectorCampo[] =>
  filas(guardado).map(({ n, c, k }) => {
    const [x, y, z] = Array.isArray(c) ? c : [];
    return { n: texto(n), c: [texto(x), texto(y), texto(z)], k: texto(k) };
  });

export const leeMatrices = (guardado: string): MatrizCampo[] =>
  filas(guardado).map(({ n, t }) => ({ n: texto(n), t: texto(t) }));

/** The rows of a matrix, each cut into its entries. */
export const filasDe = ({ t }: MatrizCampo): string[][] =>
  filasConComas(t)
    .split(/[\n;]/)
    .map((fila) => fila.split(/[,\t ]+/).filter(Boolean))
    .filter((fila) => fila.length > 0);
