/*
 * Checks the description of a block on an inclined plane and works out the constant forces on it.
 * A set-up first passes through `normaliza`, which fills in the defaults and throws a Spanish
 * message at the first rule that is broken. `fuerzas` then splits the weight and the applied force
 * along the plane and across it, and from these gets the normal force and both friction limits.
 * Nothing is kept between calls.
 */
import { numEs } from '../../../core/comun/texto';
import { sinRuido } from '../../../core/numerico/ruido';
import type { Fuerzas, Montaje, MontajeEntero } from './tipos';

const GRADO = Math.PI / 180;
/**
 * Pairs of sine and cosine, keyed by degrees already brought into 0 to 360: −90 becomes 270 and
 * gives [−1, 0]. Through radians the cosine of 90° would come out near 6e−17 and leave a small
 * normal force on a wall.
 */
const EJES: Record<number, [number, number]> = { 0: [0, 1], 90: [1, 0], 180: [0, -1], 270: [-1, 0] };

/** Sine and cosine of degrees, exact at right angles: a wall presses on nothing. */
export const senCos = (grados: number): [sen: number, cos: number] =>
  [...(EJES[((grados % 360) + 360) % 360] ?? [Math.sin(grados * GRADO), Math.cos(grados * GRADO)])] as [number, number];

/**
 * `normaliza` walks these keys in this order, so the first one that is not a finite number gives
 * its name to the error.
 */
const NOMBRES = {
  m: 'la masa m',
  g: 'la gravedad g',
  theta: 'el ángulo θ',
  mus: 'μs',
  muk: 'μk',
  v0: 'la velocidad inicial v₀',
  s0: 'la posición inicial s₀',
  L: 'la longitud del plano L',
  F: 'la fuerza F',
  phi: 'el ángulo φ de la fuerza',
  m2: 'la masa colgante m₂',
  sMin: 'el borde de abajo',
  sMax: 'el borde de arriba',
} as const;

const cifra = (x: number): string => numEs(x, 4);
const exige = (condicion: boolean, texto: string): void => {
  if (!condicion) throw new Error(texto);
};

/** A set-up whole and sound, or the first thing that is wrong with it. */
export function normaliza(p: Montaje): MontajeEntero {
  const { g = 9.8, v0 = 0, F = 0, phi = 0, m2 = 0, sMin = 0, sMax = p.L } = p;
  const { motivoMin = 'pie', motivoMax = 'cima' } = p;
  // The spread goes first so that a default also replaces a key that is present but undefined. An
  // absent s0 becomes L and not sMax, so a set-up with a lower sMax has to give its own s0.
  const q: MontajeEntero = { ...p, g, v0, F, phi, m2, sMin, sMax, motivoMin, motivoMax, s0: p.s0 ?? p.L };
  for (const [k, nombre] of Object.entries(NOMBRES)) {
    exige(Number.isFinite(q[k as keyof typeof NOMBRES]), `Falta ${nombre} o no es un número.`);
  }
  exige(q.m > 0, 'La masa m del bloque tiene que ser positiva.');
  exige(q.g > 0, 'La gravedad g tiene que ser positiva.');
  exige(
    q.theta >= 0 && q.theta <= 90,
    'El ángulo θ del plano tiene que estar entre 0° (horizontal) y 90° (una pared vertical).',
  );
  exige(q.mus >= 0 && q.muk >= 0, 'Los coeficientes de rozamiento μs y μk no pueden ser negativos.');
  exige(
    q.muk <= q.mus,
    `μk = ${cifra(q.muk)} es mayor que μs = ${cifra(q.mus)}. El rozamiento cinético no puede pasar del estático: cuesta más ARRANCAR un bloque que mantenerlo deslizando. Baja μk o sube μs (con μk = μs el bloque arranca y sigue con el mismo rozamiento).`,
  );
  exige(q.L > 0, 'La longitud del plano L tiene que ser positiva.');
  exige(q.m2 >= 0, 'La masa colgante m₂ no puede ser negativa.');
  exige(
    q.F >= 0,
    'El módulo de la fuerza F no puede ser negativo: para empujar hacia abajo del plano, cambia su ángulo φ (φ = 180° empuja hacia abajo).',
  );
  exige(q.sMin <= q.sMax + 1e-12, 'No cabe el recorrido: el borde de abajo queda por encima del de arriba.');
  // With L = 5 the slack is 5e−9 m: an s0 of 5.000000001 passes here and the last line brings it
  // back to 5.
  const casi = 1e-9 * Math.max(1, q.L);
  exige(
    q.s0 >= q.sMin - casi && q.s0 <= q.sMax + casi,
    `La posición inicial s₀ = ${cifra(q.s0)} m tiene que estar sobre el plano (entre ${cifra(q.sMin)} y ${cifra(q.sMax)} m).`,
  );
  return { ...q, s0: Math.min(q.sMax, Math.max(q.sMin, q.s0)) };
}

export function fuerzas(p: Montaje): Fuerzas {
  const q = normaliza(p);
  const [[senT, cosT], [senF, cosF]] = [senCos(q.theta), senCos(q.phi)];
  const [P, P2] = [q.m * q.g, q.m2 * q.g];
  const [Ppar, Pperp, Fpar, Fperp] = [P * senT, P * cosT, q.F * cosF, q.F * senF];
  // P is part of the scale so that the tolerance stays above 0 on a wall, where Pperp is 0.
  exige(
    Pperp - Fperp >= -1e-12 * (Pperp + Math.abs(Fperp) + P),
    `La fuerza F tira del bloque hacia FUERA del plano con F·sen φ = ${cifra(Fperp)} N, más que lo que lo aprieta el peso (m·g·cos θ = ${cifra(Pperp)} N): el bloque se despega del plano y este modelo ya no vale. Baja F o su ángulo φ.`,
  );
  // The check above lets a tiny negative through, and a negative N would turn both friction limits
  // round.
  const N = Math.max(0, Pperp - Fperp);
  return {
    P,
    Ppar,
    Pperp,
    Fpar,
    Fperp,
    P2,
    N,
    // forces in balance leave only rounding
    D: sinRuido(P2 + Fpar - Ppar, P2 + Math.abs(Fpar) + Ppar),
    M: q.m + q.m2,
    fsMax: q.mus * N,
    fk: q.muk * N,
    q,
  };
}

/** Whether static friction holds the block; exactly at the limit it does. */
export const loSostiene = (D: number, fsMax: number): boolean => Math.abs(D) <= fsMax + 1e-12 * (Math.abs(D) + fsMax);

/** The block alone begins to slide beyond it. */
export const anguloCritico = (mus: number): number => Math.atan(mus) / GRADO;
