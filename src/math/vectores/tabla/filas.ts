import { modulo } from '../base/aritmetica';
import type { Lectura, Modelo, Vector } from '../base/modelo';
import { anguloEscrito } from '../tarjeta/forma';
import { directores, esfericas, polar2 } from './angulos';

interface Comun {
  id: string;
  nombre: string;
  color: string;
  oculto: boolean;
  deHoja: boolean;
}

/** A vector as a row of the table. */
export type FilaVector = Comun &
  (
    | { comps: null; error: string }
    | {
        /** In the unit as written. */
        comps: number[];
        unidad: string;
        /** Its text uses names of the sheet. */
        depende: boolean;
        mod: number;
        theta: number | null;
        phi: number | null;
        alfa: number | null;
        beta: number | null;
        gamma: number | null;
      }
  );

function fila(v: Vector, leido: Lectura | undefined, dim: number): FilaVector {
  const { id, nombre, color, deHoja } = v;
  const comun = { id, nombre, color, oculto: v.oculto === true, deHoja };
  if (!leido?.ok) return { ...comun, comps: null, error: leido ? leido.error || 'no se entiende' : 'aún sin leer' };
  const comps = Array.from({ length: dim === 3 ? 3 : 2 }, (_, i) => leido.comps[i] ?? 0);
  const { theta, phi } =
    dim === 3 ? esfericas(comps) : { theta: polar2(comps) ?? anguloEscrito(v.valor) ?? null, phi: null };
  const { alfa = null, beta = null, gamma = null } = directores(comps) ?? {};
  return {
    ...comun,
    comps,
    unidad: leido.unidad,
    depende: leido.deHoja,
    mod: modulo(comps),
    theta,
    phi,
    alfa,
    beta,
    gamma,
  };
}

export const filas = (
  m: Pick<Modelo, 'vectores'>,
  lecturas: Readonly<Record<string, Lectura>>,
  dim: number,
): FilaVector[] => m.vectores.map((v) => fila(v, lecturas[v.id], dim));
