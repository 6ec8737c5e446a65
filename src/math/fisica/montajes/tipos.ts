import type { P2 } from '../../../kits/plano/tipos';

/** A square block resting on a surface. */
export interface Bloque {
  /** The middle of its lower face. */
  S: P2;
  CM: P2;
  /** Where the rope is tied. */
  A: P2;
  /** Up the surface, and out of it. */
  u: P2;
  n: P2;
  h: number;
  /** The lower face first. */
  esquinas: [P2, P2, P2, P2];
}

/** The part of the wheel that the rope wraps, in radians. */
export interface Arco {
  O: P2;
  r: number;
  desde: number;
  barrido: number;
  angulo: number;
  largo: number;
}

/** A plane as it is drawn: where its slope ends below, and where its angle is marked. */
export interface Falda {
  pie: P2;
  /** Its slope is cut off behind the block: going on, it would meet the floor far away. */
  cortada: boolean;
}

/** A set-up with a rope over a pulley. The origin is the summit, or the upper corner of the one plane; y grows upwards. */
export interface MontajeCuerdas {
  ok: boolean;
  error: string | null;
  tipo: 'doble' | 'polea';
  C: P2;
  /** Where each plane meets the floor: of two planes, and of one. */
  B1?: P2;
  B2?: P2;
  B?: P2;
  esquina?: P2;
  /** The height of the floor. */
  suelo: number;
  /** The body of the planes. */
  cuerpo: P2[];
  faldas: Falda[];
  O: P2;
  r: number;
  h: number;
  bloques: Bloque[];
  /** Where the rope touches the wheel. */
  T: [P2, P2];
  arco: Arco;
  colgante?: { gancho: P2; CM: P2; hc: number; esquinas: [P2, P2, P2, P2] };
  soporte: [P2, P2];
  tramos: [P2, P2][];
  largo: number;
  theta: number[];
}

export type ResultadoMontaje = MontajeCuerdas | { ok: false; error: string; bloques?: undefined };
