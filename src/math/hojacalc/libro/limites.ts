import type { TipoNumero } from './tipos';

export const LIM = { hojas: 50, filas: 20_000, cols: 256, celdas: 500_000, texto: 32_767, formula: 8192 } as const;

/** Cells with a look of their own that a sheet may have. */
export const MAX_FORMATOS = 50_000;

export const ANCHO = { min: 24, max: 800 } as const;
export const ALTO = { min: 16, max: 400 } as const;

export const NF: readonly TipoNumero[] = ['num', 'mil', 'pct', 'cien'];

export const EXT: readonly string[] = ['xlsx', 'xlsm', 'xls', 'ods', 'csv', 'txt'];
export const MEGA = 1_048_576;
export const MAX_BYTES = 15 * MEGA;

/** In lower case; empty without one. */
export const extDe = (nombre: string): string => /\.([^.\\/]+)$/.exec(nombre)?.[1]?.toLowerCase() ?? '';
