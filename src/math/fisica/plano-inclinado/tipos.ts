/** Angles in degrees, the rest in SI units; s runs up the plane from its foot. */
export interface Montaje {
  m: number;
  g?: number;
  theta: number;
  mus: number;
  muk: number;
  v0?: number;
  /** The top when absent. */
  s0?: number | null;
  L: number;
  /** A force, at an angle from the plane and away from it. */
  F?: number;
  phi?: number;
  /** What hangs from the rope over the pulley. */
  m2?: number;
  sMin?: number;
  sMax?: number;
  motivoMin?: string;
  motivoMax?: string;
}

export type MontajeEntero = { [K in keyof Montaje]-?: NonNullable<Montaje[K]> };

export interface Fuerzas {
  /** The weight, and its parts along the plane and across it. */
  P: number;
  Ppar: number;
  Pperp: number;
  Fpar: number;
  Fperp: number;
  P2: number;
  N: number;
  /** Everything along the plane but friction, and what it moves. */
  D: number;
  M: number;
  fsMax: number;
  fk: number;
  q: MontajeEntero;
}

export interface TramoPlano {
  t0: number;
  t1: number;
  s0: number;
  v0: number;
  a: number;
  /** Friction, positive up the plane. */
  f: number;
  tipo: 'reposo' | 'desliza';
  sentido: number;
  Q0: number;
}

export interface FinalPlano {
  /** `reposo`, `sin-fin` or the reason of the edge that was reached. */
  motivo: string;
  t: number;
  s: number;
  v: number;
}

export interface EstadoPlano {
  t: number;
  s: number;
  v: number;
  a: number;
  f: number;
  N: number;
  tipo: TramoPlano['tipo'];
  sentido: number;
  tramo: number;
  /** Of the rope. */
  T: number;
  Q: number;
  fin: boolean;
}

export interface EnergiaPlano {
  K: number;
  U: number;
  Q: number;
  W: number;
  E: number;
  total: number;
}

export interface DatosPlano extends Fuerzas {
  /** The angle at which it would begin to slide by itself. */
  thc: number;
  sostiene: boolean;
  cU: number;
}

export interface ModeloPlano {
  datos: DatosPlano;
  tramos: TramoPlano[];
  final: FinalPlano;
  tFin: number;
  /** With `izq`, just before the instant: a and f jump where a slide ends. */
  estado(t: number, izq?: boolean): EstadoPlano;
  energia(t: number): EnergiaPlano;
  serie(tf: number, n?: number): Record<'t' | 's' | 'v' | 'a' | 'f' | 'K' | 'U' | 'Q' | 'W' | 'total', number[]>;
  q: MontajeEntero;
}
