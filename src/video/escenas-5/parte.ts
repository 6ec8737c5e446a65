import { VIDEO_PARTES } from '../../datos/partes-video';

export const PARTE = VIDEO_PARTES[4]!.nombre;

/** The laboratory's card, and the column beside it. */
export const CARTA = [60, 132, 634, 456] as const;
export const DX = 730;
export const DW = 470;
