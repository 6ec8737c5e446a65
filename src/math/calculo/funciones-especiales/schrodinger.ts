import { type Disparo, dispara, funcionDeOnda, type Onda } from './disparo';
import { type Pozo, type Red, tiende } from './pozo';

export interface Nivel extends Onda {
  E: number;
  /** A bound of what the grid changes in E. */
  error: number;
}

export interface Solucionador {
  xs: number[];
  dispara(E: number, guardar?: boolean, atras?: boolean, hasta?: number): Disparo;
  funcionDeOnda(E: number): Onda;
  /** The level whose wave function has n nodes, with ∫ψ² = 1 and ψ > 0 at its start. */
  nivel(n: number): Nivel;
}

/** The energy up to which the solution has n nodes, to the last digit: as many nodes, as many levels below. */
function energia(r: Red, n: number): number {
  let bajo = r.Vs.reduce((m, v) => Math.min(m, v));
  let salto = ((n + 1) * Math.PI) ** 2 / (r.c * (r.N * r.h) ** 2);
  let alto = bajo + salto;
  while (dispara(r, alto).nodos <= n) {
    bajo = alto;
    salto *= 2;
    alto += salto;
    if (!Number.isFinite(alto)) throw new Error(`En esta malla el pozo no tiene el nivel ${n}.`);
  }
  for (;;) {
    const m = bajo + (alto - bajo) / 2;
    if (m <= bajo || m >= alto) return m;
    if (dispara(r, m).nodos <= n) bajo = m;
    else alto = m;
  }
}

function normaliza(psi: number[], h: number): number[] {
  const talla = psi.reduce((m, y) => Math.max(m, Math.abs(y)), 0);
  const norma = Math.sqrt(h * psi.reduce((s, y) => s + (y / talla) ** 2, 0));
  return psi.map((y) => y / talla / norma);
}

/** Whether the potential is the same from right to left, but for rounding. */
function esSimetrico({ N, Vs }: Red): boolean {
  const talla = Vs.reduce((m, v) => (Number.isFinite(v) ? Math.max(m, Math.abs(v)) : m), 0);
  return Vs.every((v, k) => v === Vs[N - k] || Math.abs(v - Vs[N - k]!) <= 1e-9 * talla);
}

const cuadrados = (psi: readonly number[]): number => psi.reduce((s, y) => s + y * y, 0);

/**
 * The even or odd part of a wave between two equal halves. Where two levels nearly coincide, as in a deep double well, any
 * mixture of their waves passes for one, also one that stands in a single well.
 */
function conParidad(psi: readonly number[], n: number): number[] {
  const signo = n % 2 ? -1 : 1;
  const parte = (ys: readonly number[]): number[] => ys.map((y, k) => y + signo * ys[ys.length - 1 - k]!);
  const suya = parte(psi);
  if (cuadrados(suya) > 0.5 * cuadrados(psi)) return suya;
  // what was found is the other one of the two: they differ in the sign of one half
  return parte(psi.map((y, k) => (2 * k < psi.length ? y : -y)));
}

/** Bound states of a particle between two walls, by shooting and counting nodes. */
export function schrodinger(pozo: Pozo): Solucionador {
  const r = tiende(pozo);
  const simetrico = esSimetrico(r);
  let gruesa: Red | undefined;

  function nivel(n: number): Nivel {
    if (!(Number.isInteger(n) && n >= 0)) throw new Error('El número del nivel tiene que ser un entero ≥ 0.');
    if (n >= r.N / 8) throw new Error(`Para el nivel ${n} hace falta una malla de más de ${8 * n} partes.`);
    gruesa ??= tiende({ ...pozo, N: Math.max(16, Math.floor(r.N / 2)) });
    const E = energia(r, n);
    // Twice the step changes E by more than this one does; the rest is the rounding of each step.
    const error = Math.abs(E - energia(gruesa, n)) + Number.EPSILON / (r.c * r.h * r.h);
    const onda = funcionDeOnda(r, E);
    const psi = normaliza(onda.psi, r.h);
    return { E, error, ...onda, psi: simetrico ? normaliza(conParidad(psi, n), r.h) : psi };
  }

  return {
    xs: r.xs,
    dispara: (E, guardar, atras, hasta) => dispara(r, E, guardar, atras, hasta),
    funcionDeOnda: (E) => funcionDeOnda(r, E),
    nivel,
  };
}
