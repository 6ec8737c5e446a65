/** The colours of what operations draw. All can be read as text on white. */
export const COLORES = {
  resultante: '#0e7490',
  A: '#4338ca',
  B: '#b8322a',
  auxiliar: '#64748b',
  perpendicular: '#7c3aed',
  proyeccion: '#c2410c',
  angulo: '#c2410c',
  compX: '#c81e3a',
  compY: '#0f766e',
  compZ: '#1d4ed8',
  area: '#0e7490',
  equilibrante: '#a1201f',
} as const;

/** Widths of lines in pixels. */
export const GROSOR = { vector: 2.2, resultante: 3, auxiliar: 1.6, componente: 2.2 } as const;
