/** x = Aₓ·sin(2πfₓt), y = A_y·sin(2πf_yt + δ): δ in radians, frequencies in hertz. */
export interface ParLissajous {
  Ax: number;
  Ay: number;
  fx: number;
  fy: number;
  delta: number;
}

/** The simple figure that seems to turn. */
export interface FiguraCercana {
  p: number;
  q: number;
  error: number;
}

export interface RelacionLissajous {
  caso: 'quieta' | 'una' | 'racional' | 'nocierra' | 'error';
  /** fₓ : f_y */
  p: number | null;
  q: number | null;
  /** The frequency of which both are multiples. */
  s: number | null;
  /** Until the figure closes. */
  T: number | null;
  sencilla: boolean;
  /** `Tforma`: the time in which it passes through all its shapes. */
  cerca: (FiguraCercana & { df: number; Tforma: number | null }) | null;
}

export interface Tangencia {
  x: number;
  y: number;
  t: number;
  esquina: boolean;
}

export interface TangenciasLissajous {
  derecha: Tangencia[];
  izquierda: Tangencia[];
  arriba: Tangencia[];
  abajo: Tangencia[];
  nVertical: number;
  nHorizontal: number;
  /** It goes back on its own way. */
  abierta: boolean;
  p: number;
  q: number;
}

export interface ElipseLissajous {
  tipo: 'punto' | 'segmento' | 'recta' | 'circunferencia' | 'elipse';
  a: number;
  b: number;
  angulo: number | null;
  pendiente?: number;
  sentido: 'horario' | 'antihorario' | null;
  /** With the axes, from the centre. */
  cortes: { y0: number; x0: number };
}
