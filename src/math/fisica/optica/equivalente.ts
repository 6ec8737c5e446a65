import type { ElementoOptico } from './tipos';

/** The matrix that takes height and angle from the first vertex to the last. */
interface Matriz {
  A: number;
  B: number;
  C: number;
  D: number;
}

export type SistemaEquivalente =
  | { error: string }
  | (Matriz & { x1: number; x2: number; nIni: number; nFin: number; error?: undefined } & (
        | { afocal: true; aumentoAngular: number }
        | {
            afocal?: false;
            /** Towards the image, and towards the object. */
            f: number;
            fObj: number;
            /** From the last vertex to the image focus, and from the object focus to the first. */
            bfd: number;
            ffd: number;
            /** The principal planes, of the image and of the object. */
            H2: number;
            H1: number;
          }
      ));

const por = (m: Matriz, n: Matriz): Matriz => ({
  A: m.A * n.A + m.B * n.C,
  B: m.A * n.B + m.B * n.D,
  C: m.C * n.A + m.D * n.C,
  D: m.C * n.B + m.D * n.D,
});

function matrizDe(e: ElementoOptico): Matriz {
  if (e.tipo === 'lente') return { A: 1, B: 0, C: -1 / e.f, D: 1 };
  if (e.tipo === 'dioptrio') return { A: 1, B: 0, C: -(e.n2 - e.n1) / (e.n2 * e.R), D: e.n1 / e.n2 };
  return { A: 1, B: 0, C: 0, D: 1 };
}

/** The one lens that does the same as all that the light crosses. */
export function equivalente(elementos: readonly ElementoOptico[]): SistemaEquivalente {
  const todos = elementos.filter((e) => e.tipo !== 'pantalla').sort((a, b) => a.x - b.x);
  const [primero, ultimo] = [todos[0], todos.at(-1)];
  if (!primero || !ultimo) return { error: 'no hay elementos' };
  if (todos.some((e) => e.tipo === 'espejo')) {
    return {
      error: 'con espejos la luz vuelve: la lente equivalente solo tiene sentido para lo que se cruza hacia delante',
    };
  }
  const M = todos.reduce<Matriz>(
    (m, e, k) => por(matrizDe(e), por({ A: 1, B: e.x - (todos[k - 1]?.x ?? e.x), C: 0, D: 1 }, m)),
    { A: 1, B: 0, C: 0, D: 1 },
  );
  const nIni = primero.tipo === 'dioptrio' ? primero.n1 : 1;
  const nFin = todos.findLast((e) => e.tipo === 'dioptrio')?.n2 ?? 1;
  const comun = { ...M, x1: primero.x, x2: ultimo.x, nIni, nFin };
  if (Math.abs(M.C) < 1e-12) return { ...comun, afocal: true, aumentoAngular: M.D };
  const f = -1 / M.C;
  const fObj = (f * nIni) / nFin;
  const [bfd, ffd] = [-M.A / M.C, -M.D / M.C];
  return { ...comun, f, fObj, bfd, ffd, H2: ultimo.x + bfd - f, H1: primero.x - ffd + fObj };
}
