export interface Generador {
  forma?: string;
  A?: number;
  f?: number;
  offset?: number;
}

const numero = (x: unknown): number => (typeof x === 'number' && !Number.isNaN(x) ? x : 0);

function triangular(fase: number): number {
  if (fase < 0.25) return 4 * fase;
  return fase < 0.75 ? 2 - 4 * fase : 4 * fase - 4;
}

/** The signal at each instant; without shape, a sine. */
export function generador(g: Generador = {}): (t: number) => number {
  const [A, f, offset] = [numero(g.A), numero(g.f), numero(g.offset)];
  if (g.forma === 'continua' || !(f > 0)) return () => offset;
  const fase = (t: number): number => f * t - Math.floor(f * t);
  if (g.forma === 'cuadrada') return (t) => offset + (fase(t) < 0.5 ? A : -A);
  if (g.forma === 'triangular') return (t) => offset + A * triangular(fase(t));
  return (t) => offset + A * Math.sin(2 * Math.PI * f * t);
}
