import { conEscala, derivadas } from './evalua';
import { FAMILIAS } from './familias';
import { regla } from './gauss';
import { matriz } from './jacobi';
import { normales } from './normales';
import { type Polinomio, polinomio } from './serie';
import { compruebaAlfa, compruebaN, normalizaTipo, type Tipo, TOPE_N } from './valida';

export interface Ecuacion {
  coefA: (x: number) => number;
  coefB: (x: number) => number;
  coefC: (x: number) => number;
}

export interface Familia {
  tipo: Tipo;
  alfa: number;
  /** The weight w(x) and the interval on which the members are orthogonal. */
  peso: (x: number) => number;
  intervalo: [number, number];
  poli: (k: number) => Polinomio;
  /** ∫ w·p_n² */
  norma: (n: number) => number;
  /** A·y″ + B·y′ + C·y = 0, the equation of p_n. */
  ecuacion: (n: number) => Ecuacion;
}

export function familia(tipo: string, alfa?: unknown): Familia {
  const t = normalizaTipo(tipo);
  const a = compruebaAlfa(alfa);
  const { peso, intervalo, norma, ecuacion } = FAMILIAS[t];
  return {
    tipo: t,
    alfa: a,
    peso: (x) => peso(x, a),
    intervalo: [...intervalo],
    poli: (k) => polinomio(t, k, a),
    norma: (n) => norma(compruebaN(n), a),
    ecuacion: (n) => {
      const [coefA, coefB, c] = ecuacion(compruebaN(n), a);
      return { coefA, coefB, coefC: () => c };
    },
  };
}

/** ∫ w·p_n·p_m over the interval of the family, by a quadrature that is exact for it. */
export function ortogonalidad(tipo: string, n: number, m: number, alfa?: unknown): number {
  const t = normalizaTipo(tipo);
  const mayor = Math.max(compruebaN(n, 'n'), compruebaN(m, 'm'));
  const a = compruebaAlfa(alfa);
  const N = 2 * mayor + 2;
  if (N > TOPE_N) {
    throw new Error(
      `Para ∫ w p_n p_m con n = ${n} y m = ${m} hacen falta 2·${mayor} + 2 = ${N} puntos de Gauss, y el tope del ` +
        `motor es ${TOPE_N}: baja el orden a ${Math.floor((TOPE_N - 2) / 2)} o menos.`,
    );
  }
  const J = matriz(t, N + 1, a);
  // Weight times members, each over the root of its norm: no factor of it can overflow.
  const coseno = regla(t, N, a).nodos.reduce((s, x) => {
    const { q, suma } = normales(J, x);
    return s + (q[n]! / suma) * q[m]!;
  }, 0);
  // What rounding leaves of 0 would be a large number beside the norms of high degrees.
  if (Math.abs(coseno) < 8 * N * Number.EPSILON) return 0;
  const { norma } = FAMILIAS[t];
  return coseno * Math.sqrt(norma(n, a)) * Math.sqrt(norma(m, a));
}

export interface Residuo {
  residuo: number;
  /** The sum of the sizes of the three terms. */
  escala: number;
  relativo: number;
  p: number;
  dp: number;
  d2p: number;
}

/** What p_n leaves at x in its differential equation. */
export function residuoEcuacion(tipo: string, n: number, x: number, alfa?: unknown): Residuo {
  const t = normalizaTipo(tipo);
  compruebaN(n);
  const a = compruebaAlfa(alfa);
  const { d, exp } = derivadas(t, a, n, x, 2);
  const [A, B, C] = FAMILIAS[t].ecuacion(n, a);
  const terminos = [A(x) * d[2]!, B(x) * d[1]!, C * d[0]!];
  const residuo = Math.abs(terminos.reduce((s, y) => s + y, 0));
  const escala = terminos.reduce((s, y) => s + Math.abs(y), 0);
  return {
    residuo: conEscala(residuo, exp),
    escala: conEscala(escala, exp),
    relativo: escala === 0 ? 0 : residuo / escala,
    p: conEscala(d[0]!, exp),
    dp: conEscala(d[1]!, exp),
    d2p: conEscala(d[2]!, exp),
  };
}
