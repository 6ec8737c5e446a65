/** How a series circuit with coil and capacitor comes to rest; rates in 1/s. */
export type Regimen =
  /** Without resistance it never does. */
  | { tipo: 'libre'; alfa: 0; w0: number; wd: number }
  | { tipo: 'sub'; alfa: number; w0: number; wd: number }
  | { tipo: 'critico'; alfa: number; w0: number }
  | { tipo: 'sobre'; alfa: number; w0: number; beta: number };

/** A critical resistance of twelve digits is recognised; one of six is not critical. */
const CRITICO = 1e-9;

export function parametros(R: number, L: number, C: number): Regimen {
  const alfa = R / (2 * L);
  const w0 = 1 / Math.sqrt(L * C);
  if (R === 0) return { tipo: 'libre', alfa: 0, w0, wd: w0 };
  if (Math.abs(alfa - w0) <= CRITICO * w0) return { tipo: 'critico', alfa, w0 };
  const raiz = Math.sqrt(Math.abs(alfa - w0) * (alfa + w0));
  return alfa < w0 ? { tipo: 'sub', alfa, w0, wd: raiz } : { tipo: 'sobre', alfa, w0, beta: raiz };
}

/** The slow one of the two exponentials of an overdamped circuit. */
const lento = (p: { alfa: number; w0: number; beta: number }): number => (p.w0 * p.w0) / (p.alfa + p.beta);

/** Two solutions of x″ + 2αx′ + ω₀²x = 0: E(0) = 1, E′(0) = −α; F(0) = 0, F′(0) = 1. */
export function modos(p: Regimen, t: number): { E: number; F: number } {
  const caida = Math.exp(-p.alfa * t);
  if (p.tipo === 'critico') return { E: caida, F: caida * t };
  if (p.tipo !== 'sobre') return { E: caida * Math.cos(p.wd * t), F: (caida * Math.sin(p.wd * t)) / p.wd };
  const b = p.beta;
  if (b * t < 1) return { E: caida * Math.cosh(b * t), F: (caida * Math.sinh(b * t)) / b };
  // the product of a tiny and a huge exponential would overflow
  const [lenta, rapida] = [Math.exp(-t * lento(p)), Math.exp(-t * (p.alfa + b))];
  return { E: (lenta + rapida) / 2, F: (lenta - rapida) / (2 * b) };
}

/** What x does by itself from x₀ and v₀, with its first two derivatives. */
export function libre(p: Regimen, x0: number, v0: number, t: number): { x: number; v: number; a: number } {
  const { E, F } = modos(p, t);
  const w2 = p.w0 * p.w0;
  const x = x0 * E + (v0 + p.alfa * x0) * F;
  const v = v0 * E - (p.alfa * v0 + w2 * x0) * F;
  return { x, v, a: -2 * p.alfa * v - w2 * x };
}

/** Time constants until less than a thousandth is left. */
const CONSTANTES = 7;
const CONSTANTES_CRITICO = 9;
const OSCILACIONES = 12;
const OSCILACIONES_LIBRE = 6;

/** How long to show a transient, in s; `completa` when it is over by then. */
export function ventana(circuito: string, R: number, L: number, C: number): { t: number; completa: boolean } {
  if (circuito === 'rc') return { t: CONSTANTES * R * C, completa: true };
  if (circuito === 'rl') return { t: (CONSTANTES * L) / R, completa: true };
  const p = parametros(R, L, C);
  switch (p.tipo) {
    case 'libre':
      return { t: (OSCILACIONES_LIBRE * 2 * Math.PI) / p.w0, completa: false };
    case 'sub': {
      const [apagada, tope] = [CONSTANTES / p.alfa, (OSCILACIONES * 2 * Math.PI) / p.wd];
      return { t: Math.min(apagada, tope), completa: apagada <= tope };
    }
    case 'critico':
      return { t: CONSTANTES_CRITICO / p.alfa, completa: true };
    case 'sobre':
      return { t: CONSTANTES / lento(p), completa: true };
  }
}
