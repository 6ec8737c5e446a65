import { VIDEO_PARTES } from '../../datos/partes-video';

export const PARTE = VIDEO_PARTES[3]!.nombre;

/** Left edge of what stands beside the card. */
export const CX = 706;
