import type { Region } from '../documento/tipos';

export interface Cuadros {
  /** A clean copy of a coloured box, or null when it is not one. */
  sanea(cuadro: unknown): Record<string, unknown> | null;
}

export type SaneaHTML = (html: string, opciones?: { recorta?: (nota: string) => void; externo?: boolean }) => string;

/** A paragraph style with a name; its id is also its class. */
export interface EstiloParrafo {
  id: string;
  nombre: string;
  tag: string;
}

/** The rich text region, as the ribbon formats what is chosen in it. Each step can be undone. */
export interface RegionTexto extends Region {
  /** The editable body. */
  readonly cuerpo: HTMLElement;
  /** Remembers the chosen text, which the next operation takes up again. */
  guardaRango(): void;
  cmd(orden: string, valor?: string): void;
  aplicaInline(propiedad: string, valor: string): void;
  aplicaEstiloNombre(id: string): void;
  abrePaleta(clase: 'color' | 'fondo', ancla: HTMLElement): void;
  abreSelectorListas(ancla: HTMLElement): void;
  pideFormula(clase?: 'block'): void;
  pideValorVivo(ancla: HTMLElement): void;
  abreRejillaTabla(ancla: HTMLElement): void;
  ponColumnas(cuantas: number, hueco?: number, raya?: boolean): void;
  limpiaFormato(): void;
  togglePanel(abierto?: boolean): void;
}

/** What the text region shares with the controls that format it. */
export interface TextKit {
  /** What each list of fonts offers: the value, the caption, and what only the font picker reads. */
  FAMILIAS: readonly (readonly [valor: string, rotulo: string, ...resto: unknown[]])[];
  /** "12px" … */
  TAMANOS: readonly string[];
  ESTILOS: readonly EstiloParrafo[];
  /** Values of those lists; empty when none fits. */
  fuenteEnCursor(r: Region): { familia: string; tamano: string };
}

declare module '../../torv' {
  interface Modulos {
    Cuadros: Cuadros;
    sanitizeHTML: SaneaHTML;
    CuadrosGaleria: {
      /** Gives the chosen text a coloured box, or inserts a new one. */
      desdeCinta(app: unknown, boton: HTMLElement): void;
      convierte(app: unknown, boton: HTMLElement): void;
    };
    TextKit: TextKit;
    TablaDisenno: { reabre(): void };
    TablaUnicode: { abre(app: unknown): void };
    /** The cards of all Unicode symbols; throws when their table is missing. */
    SimbolosUnicode: { todas(): readonly { c: string; hex: string; es: string; tex: string }[] };
    OrtografiaUI: { abre(app: unknown): void };
    BuscarUI: { abre(app: unknown, o?: { reemplazar?: boolean }): void; hayTextos(app: unknown): boolean };
  }
}
