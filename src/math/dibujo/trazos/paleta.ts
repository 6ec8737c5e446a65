export interface ColorDibujo {
  id: string;
  /** Spanish name. */
  t: string;
  /** As a style sheet or a drawing writes it: it follows the theme. */
  v: string;
}

/** The colours of drawings. Strokes keep their names, so that they follow the theme. */
export const COLORES: readonly ColorDibujo[] = [
  { id: 'tinta', t: 'Tinta', v: 'var(--ink)' },
  { id: 'suave', t: 'Gris', v: 'var(--ink-4)' },
  { id: 'acento', t: 'Azul', v: 'var(--accent)' },
  { id: 'celeste', t: 'Celeste', v: 'var(--torv-serie-7)' },
  { id: 'ok', t: 'Verde', v: 'var(--ok)' },
  { id: 'ocre', t: 'Ocre', v: 'var(--torv-serie-6)' },
  { id: 'cobre', t: 'Naranja', v: 'var(--copper)' },
  { id: 'malo', t: 'Rojo', v: 'var(--bad)' },
  { id: 'rosa', t: 'Rosa', v: 'var(--torv-serie-8)' },
  { id: 'morado', t: 'Morado', v: 'var(--torv-serie-5)' },
];

export const MAPA: ReadonlyMap<string, ColorDibujo> = new Map(COLORES.map((c) => [c.id, c]));

/** What to paint a colour name with; ink for a name of another palette. */
export const colorCSS = (id: string): string => (MAPA.get(id) ?? COLORES[0]!).v;

/** Dashes and gaps of a line one pixel wide. Its ends are round, and eat from the gaps. */
export const RAYAS: Readonly<Record<string, readonly number[]>> = {
  solida: [],
  trazos: [3.5, 3.5],
  puntos: [0, 2.6],
  trazopunto: [4.5, 3, 0, 3],
};
export const RAYAS_N: Readonly<Record<string, string>> = {
  solida: 'Línea continua',
  trazos: 'Línea a trazos',
  puntos: 'Línea de puntos',
  trazopunto: 'Línea de trazo y punto',
};

/** The dashes of a line so wide; null when it has none. */
export function rayaPara(raya: string, grosor: number): string | null {
  const partes = RAYAS[raya] ?? [];
  const ancho = Math.max(1.5, grosor);
  return partes.length > 0 ? partes.map((p) => Math.round(p * ancho * 10) / 10).join(' ') : null;
}

export const TEXTURAS = ['ninguna', 'rayado', 'rayado2', 'malla', 'puntos', 'ladrillo'] as const;
export const TEXTURAS_N: Readonly<Record<(typeof TEXTURAS)[number], string>> = {
  ninguna: 'Relleno liso',
  rayado: 'Rayado que sube',
  rayado2: 'Rayado que baja',
  malla: 'Malla',
  puntos: 'Puntos',
  ladrillo: 'Ladrillo',
};

export const FUENTE_EMOJI = '"Apple Color Emoji", "Segoe UI Emoji", "Noto Color Emoji", "Twemoji Mozilla", sans-serif';
/** It carries Greek letters, small numbers and arrows. Written out: an exported drawing has no style sheet. */
export const FUENTE_ETIQUETA = '"IBM Plex Sans", "Noto Sans", "DejaVu Sans", system-ui, sans-serif';
