import type { Formato } from '../unidades/tipos';
import type { Cuadro } from './texto';

/** One piece of what a module writes on the sheet. `clave` tells its writer which result it holds. */
export type Bloque =
  | { tipo: 'math'; latex: string; clave?: string; formato?: Formato }
  | { tipo: 'text'; html: string; cuadro?: Pick<Cuadro, 'tipo' | 'titulo'> & Partial<Cuadro>; ancho?: 'todo' }
  | { tipo: 'slider'; datos: object; clave?: string }
  | { tipo: 'plot'; datos: Record<string, unknown> };

/** Rows from top to bottom; the pieces of one stand side by side. */
export type FilasDeBloques = Bloque[][];
