/**
 * What the program relies on of modules that may be missing from a page. Each is reached through `TORV` at call time;
 * the module itself registers an object that satisfies the type given here.
 */

export interface PaletaColor {
  /** The ink that reads well on a background, or null when the colour cannot be read. */
  contraste(fondo: string): string | null;
  RE_COLOR: RegExp;
}

export interface Cuadros {
  /** A clean copy of a coloured box, or null when it is not one. */
  sanea(cuadro: unknown): Record<string, unknown> | null;
}

export type SaneaHTML = (html: string, opciones?: { recorta?: (nota: string) => void; externo?: boolean }) => string;

export interface EncabezadoPie {
  /** A clean header and footer record with defaults for what is missing. */
  sanea(hf: unknown): Record<string, unknown> & { num: { activo: boolean } };
}

export interface Encabezados {
  pinta(hoja: unknown, capa: HTMLElement, medidas: { pages: number; ph: number; W: number }): boolean;
  zonaEn(hoja: unknown, punto: { x: number; y: number }): 'enc' | 'pie' | null;
  paginaEn(hoja: unknown, punto: { x: number; y: number }): number;
  editar(zona: 'enc' | 'pie', pagina: number, tercio: 'izq' | 'centro' | 'der'): boolean;
  abrir(o: { zona: 'enc' | 'pie' }): void;
  conservar(): HTMLElement | null;
}

/** The laser and highlighter of a class. */
export interface PunteroClase {
  activo: boolean;
  apaga(): void;
}

declare module '../torv' {
  interface Modulos {
    PaletaColor: PaletaColor;
    Cuadros: Cuadros;
    sanitizeHTML: SaneaHTML;
    EncabezadoPie: EncabezadoPie;
    Encabezados: Encabezados;
    PunteroClase: PunteroClase;
  }
}
