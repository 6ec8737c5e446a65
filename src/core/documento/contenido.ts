import type { Region } from './tipos';

/** A plain text, or a formula as its field has it: only who writes a format escapes and cleans. */
export type Trozo = string | { tex: string };

/** One thing that a region holds. Whoever writes a format knows these kinds, and no region type. */
export type Bloque =
  /** What was asked, and in which unit; its result, which has the unit, and what the algebra engine answered. */
  | { es: 'formula'; tex: string; unidad?: string; da?: string; responde?: string; error?: string }
  | { es: 'texto'; trozos: Trozo[]; como?: 'titulo' | 'rotulo' | 'error' | 'aviso' }
  /** What was given: the fields of a card. A ticked box has no value. */
  | { es: 'datos'; pares: [rot: string, valor: string][] }
  /** Results. `dada`: it belongs to the task, and a handout keeps it. */
  | { es: 'lista'; filas: { rot?: string; valor: Trozo; dada?: true }[] }
  /** `dadas`: the columns that a handout keeps, since nobody has to work them out. */
  | { es: 'tabla'; cab?: Trozo[]; filas: Trozo[][]; numeros?: true; dadas?: number[] }
  /** A program, or (`text`) what it printed. */
  | { es: 'codigo'; texto: string; lengua: 'python' | 'text' }
  /** What a program left. */
  | { es: 'valor'; nombre: string; tex: string; texto: string }
  /**
   * Without `svg` and `src`, the addresses of its pictures, it travels nowhere; `tex` draws it in LaTeX. `que`: what it
   * shows; `vacia`: nothing.
   */
  | { es: 'figura'; svg?(): string; tex?(): string; src?: readonly string[]; que?: string; vacia?: true };

export type FormatoTexto = 'latex' | 'html' | 'taller' | 'md';

/** What an export could not take along: regions that became a label, and those that lost their picture. */
export interface Informe {
  formato: FormatoTexto;
  omitidas: string[];
  sinDibujo: string[];
  /** What went only in part, and what of it: «Hoja de cálculo (30 de 40 filas)». */
  partes?: string[];
}

/** Writes a format. */
export interface Escritor {
  formato: FormatoTexto;
  /** A text region: its words and what stands among them. */
  texto(r: Region): string;
  bloque(b: Bloque, r: Region): string;
  /** What stands in the place of something that cannot travel. */
  rotulo(dice: string): string;
  /** What a region wrote by itself for this format. */
  suyo?(texto: string, r: Region): string;
}
