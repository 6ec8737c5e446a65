/*
 * Turns a partial mass-spring set-up into a complete one, or throws with the first rule that it
 * breaks. Missing values get their defaults first, then all the numbers must be finite, and only
 * then are signs and ranges compared, so no later check meets a NaN.
 */
import { numEs } from '../../../core/comun/texto';
import type { Montaje } from './tipos';

const NOMBRES = {
  m: 'la masa m',
  k: 'la constante k',
  b: 'el amortiguamiento b',
  x0: 'x₀',
  v0: 'v₀',
  g: 'g',
  mus: 'μs',
  muk: 'μk',
  tf: 'la duración',
} as const;

const exige = (condicion: boolean, texto: string): void => {
  if (!condicion) throw new Error(texto);
};

/** A set-up whole and sound, or the first thing that is wrong with it. */
export function normaliza(p: Montaje): Required<Montaje> {
  // The defaults replace undefined alone: a null or a NaN passes through here and is refused by
  // the finite check below.
  const { m, k, b = 0, x0 = 0, v0 = 0, g = 9.8, mus = 0, muk = 0, tf = 10 } = p;
  const q = { m, k, b, x0, v0, g, mus, muk, tf, colgado: p.colgado === true };
  for (const [clave, nombre] of Object.entries(NOMBRES)) {
    exige(Number.isFinite(q[clave as keyof typeof NOMBRES]), `Falta ${nombre} o no es un número.`);
  }
  exige(q.m > 0, 'La masa m tiene que ser positiva.');
  exige(q.k > 0, 'La constante del resorte k tiene que ser positiva.');
  exige(q.b >= 0, 'El amortiguamiento b no puede ser negativo: el amortiguador frena, no empuja.');
  exige(q.mus >= 0 && q.muk >= 0, 'Los coeficientes de rozamiento no pueden ser negativos.');
  exige(
    q.muk <= q.mus,
    `μk = ${numEs(q.muk, 4)} es mayor que μs = ${numEs(q.mus, 4)}: el rozamiento cinético no puede pasar del estático. Baja μk o sube μs.`,
  );
  exige(q.tf > 0 && q.tf <= 10_000, 'La duración tiene que ser positiva (y no más de 10 000 s).');
  exige(!q.colgado || q.g > 0, 'La gravedad g tiene que ser positiva.');
  // A hanging mass loses its friction coefficients only after they were checked, so a negative μ
  // is refused there too.
  return q.colgado ? { ...q, mus: 0, muk: 0 } : q;
}
