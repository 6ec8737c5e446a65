import type { Campo } from '../../math/calculo/edo-metodos';
import { LabRegion } from '../../regions/lab';

const { cif } = LabRegion;
const MAX_PASOS = 20_000;

type Estado = readonly number[];

/** One step: the new state, and the slopes that were used, the first being the field where the step begins. */
interface Paso {
  u: number[];
  k: number[][];
}

interface Metodo {
  nombre: string;
  paso(F: Campo, x: number, u: Estado, h: number): Paso;
}

const avanza = (u: Estado, k: Estado, h: number): number[] => u.map((y, i) => y + h * k[i]!);
const media = (ks: readonly Estado[], pesos: readonly number[]): number[] =>
  ks[0]!.map((_, i) => ks.reduce((s, k, j) => s + pesos[j]! * k[i]!, 0));

export const METODOS: Readonly<Record<string, Metodo>> = {
  rk4: {
    nombre: 'Runge-Kutta 4',
    paso(F, x, u, h) {
      const k1 = F(x, u);
      const k2 = F(x + h / 2, avanza(u, k1, h / 2));
      const k3 = F(x + h / 2, avanza(u, k2, h / 2));
      const k4 = F(x + h, avanza(u, k3, h));
      const k = [k1, k2, k3, k4];
      return { u: avanza(u, media(k, [1 / 6, 1 / 3, 1 / 3, 1 / 6]), h), k };
    },
  },
  heun: {
    nombre: 'Euler mejorado (Heun)',
    paso(F, x, u, h) {
      const k1 = F(x, u);
      const k = [k1, F(x + h, avanza(u, k1, h))];
      return { u: avanza(u, media(k, [1 / 2, 1 / 2]), h), k };
    },
  },
  euler: {
    nombre: 'Euler',
    paso(F, x, u, h) {
      const k1 = F(x, u);
      return { u: avanza(u, k1, h), k: [k1] };
    },
  },
};

export const metodoDe = (id: string): Metodo => (Object.hasOwn(METODOS, id) ? METODOS[id]! : METODOS.rk4!);

export interface Nodo {
  x: number;
  u: number[];
  /** The slopes of the step that starts here. */
  k?: number[][];
}

export interface Recorrido {
  nodos: Nodo[];
  /** The real step, and how many were planned. */
  h: number;
  n: number;
  /** The next step was no number any more. */
  explota: boolean;
}

const sano = (u: Estado): boolean => u.every(Number.isFinite);

/** u′ = F(x, u) in equal steps of about h from x0 to xf, which may lie before it. */
export function integra(metodo: string, F: Campo, x0: number, u0: readonly number[], xf: number, h: number): Recorrido {
  if (!(h > 0)) throw new Error('El paso h debe ser positivo.');
  const L = Math.abs(xf - x0);
  if (!(L > 0)) throw new Error('El intervalo es nulo: «hasta x» debe ser distinto del punto inicial.');
  const n = Math.round(L / h);
  if (n > MAX_PASOS) {
    throw new Error(`Son ${n} pasos: demasiados. Aumenta h o acorta el intervalo (máximo 20 000).`);
  }
  if (n < 1) {
    throw new Error(
      `El intervalo es más corto que un paso (h = ${cif(h, 4)} y el intervalo mide ${cif(L, 4)}): baja h.`,
    );
  }
  if (!sano(F(x0, u0))) {
    throw new Error(
      `f no está definida en el punto inicial (${[x0, ...u0].map((v) => cif(v, 4)).join(', ')}): revisa la fórmula o cambia el punto (por ejemplo, una raíz de algo negativo).`,
    );
  }
  const { paso } = metodoDe(metodo);
  const hh = (xf - x0) / n;
  const nodos: Nodo[] = [{ x: x0, u: [...u0] }];
  for (let i = 0; i < n; i++) {
    const nodo = nodos[i]!;
    const { u, k } = paso(F, nodo.x, nodo.u, hh);
    if (!sano(u)) return { nodos, h: Math.abs(hh), n, explota: true };
    nodo.k = k;
    nodos.push({ x: x0 + (i + 1) * hh, u });
  }
  return { nodos, h: Math.abs(hh), n, explota: false };
}
