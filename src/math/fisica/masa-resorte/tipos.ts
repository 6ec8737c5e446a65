import type { Regimen } from '../oscilador-exacto';

/** In SI units, x from the equilibrium and positive where the spring stretches. */
export interface Montaje {
  m: number;
  k: number;
  b?: number;
  x0?: number;
  v0?: number;
  g?: number;
  colgado?: boolean;
  mus?: number;
  muk?: number;
  tf?: number;
}

export interface TramoResorte {
  t0: number;
  t1: number;
  x0: number;
  v0: number;
  /** What it swings round. */
  c: number;
  /** Where it goes: 1, −1, or 0 at rest. */
  sigma: number;
  tipo: 'libre' | 'desliza' | 'reposo';
  /** Heat of dry friction before it. */
  Q0: number;
  /** The position and the velocity after a time. */
  f?(t: number): [x: number, v: number];
}

export interface DatosResorte {
  m: number;
  k: number;
  b: number;
  g: number;
  w0: number;
  T0: number;
  f0: number;
  gam: number;
  D: number;
  regimen: Regimen;
  bc: number;
  wd?: number;
  Td?: number;
  A0: number;
  fase: number;
  /** How much the weight stretches the spring. */
  dl: number;
  colgado: boolean;
  fs: number;
  fk: number;
  conSeco: boolean;
  /** It rests wherever |x| is at most this. */
  zonaMuerta: number;
  /** The amplitude that each half swing costs, without a damper. */
  caidaSemiciclo?: number;
  E0: number;
}

export interface EstadoResorte {
  t: number;
  x: number;
  v: number;
  a: number;
  Fe: number;
  Fb: number;
  Fr: number;
  tipo: TramoResorte['tipo'];
  tramo: number;
  Qseco: number;
}

export interface EnergiaResorte {
  K: number;
  Ue: number;
  Ug: number;
  /** Lost so far, to the damper and to dry friction, which is `Eseco`. */
  dis: number;
  total: number;
  Eseco: number;
  Emec: number;
}

export type FinalResorte = { motivo: 'fin'; t: number } | { motivo: 'reposo'; t: number; x: number };

export interface ModeloResorte {
  datos: DatosResorte;
  tramos: TramoResorte[];
  final: FinalResorte;
  tf: number;
  estado(t: number): EstadoResorte;
  energia(t: number): EnergiaResorte;
  serie(n?: number): Record<'t' | 'x' | 'v' | 'a' | 'K' | 'Ue' | 'Ug' | 'dis' | 'total', number[]>;
  q: Required<Montaje>;
}
