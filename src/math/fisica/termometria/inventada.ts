/*
 * Builds a linear scale from two fixed points and returns it with its conversions both ways. The
 * points are checked first, then slope and offset are worked out once, and the two closures keep
 * using them. Both conversions refuse temperatures below absolute zero.
 */
import { CERO_ABS, coma, compruebaCelsius, EPS, finito } from './escalas';

export interface EscalaInventada {
  /** The two fixed points: in °C, and in the new scale. */
  C1: number;
  X1: number;
  C2: number;
  X2: number;
  /** X = a·C + b. */
  a: number;
  b: number;
  cero: number;
  /** Where it reads the same as Celsius. */
  conCelsius: { paralelas: boolean; identicas?: boolean; existe: boolean; c: number | null };
  deC(c: number): number;
  aC(x: number): number;
}

/**
 * The tolerance is relative for large numbers and 1e-12 flat for those up to 1 in size.
 */
const iguales = (x: number, y: number): boolean => Math.abs(y - x) < 1e-12 * Math.max(1, Math.abs(x));

function conCelsius(a: number, b: number): EscalaInventada['conCelsius'] {
  if (Math.abs(a - 1) < 1e-12) {
    return { paralelas: true, identicas: Math.abs(b) < 1e-12, existe: false, c: null };
  }
  // Solves C = a·C + b. With a = 1.8 and b = 32 it gives 32 / −0.8 = −40. A slope of 1 would
  // divide by zero, which is why it is handled above.
  const c = b / (1 - a);
  return { paralelas: false, existe: c >= CERO_ABS - EPS, c: Math.abs(c) < 1e-12 ? 0 : c };
}

/** A scale of one's own, from the numbers that it gives to two temperatures. */
export function escalaInventada(C1: number, X1: number, C2: number, X2: number): EscalaInventada {
  if (![C1, X1, C2, X2].every(Number.isFinite)) {
    throw new Error('Los dos puntos fijos necesitan sus dos números (en °C y en la escala nueva).');
  }
  // The marks may be any numbers up to the limit, negative ones included; only the temperatures
  // must lie above absolute zero.
  for (const x of [X1, X2]) finito(x);
  const [c1, c2] = [compruebaCelsius(C1), compruebaCelsius(C2)];
  if (iguales(c1, c2)) {
    throw new Error(
      `Los dos puntos fijos son la MISMA temperatura (${coma(C1)} °C): con un solo punto no queda definida la escala. Elige dos puntos distintos.`,
    );
  }
  if (iguales(X1, X2)) {
    throw new Error(
      `Las dos marcas valen lo mismo en la escala nueva (${coma(X1)}): todas las temperaturas se leerían igual y eso no es una escala. Pon dos valores distintos.`,
    );
  }
  const a = (X2 - X1) / (c2 - c1);
  const b = X1 - a * c1;
  const cero = a * CERO_ABS + b;
  return {
    C1: c1,
    X1,
    C2: c2,
    X2,
    a,
    b,
    cero,
    conCelsius: conCelsius(a, b),
    deC: (c) => a * compruebaCelsius(c) + b,
    aC(x) {
      // a is not 0 here, since equal marks were refused; it may be negative, on a scale that falls
      // as it gets warmer.
      const c = (finito(x) - b) / a;
      if (c >= CERO_ABS - EPS) return Math.max(CERO_ABS, c);
      throw new Error(
        `${coma(x)} en la escala nueva no existe: corresponde a ${coma(c)} °C, por debajo del cero absoluto (que en ella vale ${coma(cero)}).`,
      );
    },
  };
}
