import { VIDEO_PARTES } from '../../datos/partes-video';

export const PARTE = VIDEO_PARTES[4]!.nombre;

/** The column beside the laboratory's card. */
export const DX = 730;
export const DW = 470;
