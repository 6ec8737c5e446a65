/** Where a body is at an instant, how it moves, and what else its motion tells. */
export interface Estado {
  t: number;
  x: number;
  y: number;
  vx: number;
  vy: number;
  ax: number;
  ay: number;
  [extra: string]: number;
}

/** Kinetic, potential and mechanical energy. */
export interface Energia {
  Ec: number;
  Ep: number;
  Em: number;
}

export interface Evento {
  id: 'detencion' | 'cima' | 'suelo' | 'vuelta';
  nombre: string;
  t: number;
  x: number;
  y: number;
  /** How many turns it completes. */
  n?: number;
}

/** A column for each quantity, from 0 to the end and with every event. */
export type Muestras = Record<string, number[]>;

/** A motion from 0 to tf. */
export interface Modelo<D = Record<string, unknown>> {
  tipo: string;
  dim: 1 | 2;
  tf: number;
  estado(t: number): Estado;
  eventos: Evento[];
  avisos: string[];
  /** What it was made of. */
  p: { m: number; g: number } & Record<string, unknown>;
  datos: D;
  /** The potential energy is m·g·y. */
  vertical?: true;
  energiaDe?(e: Estado): Energia;
  muestras(n?: number): Muestras;
  energiaEn(t: number): Energia;
}
