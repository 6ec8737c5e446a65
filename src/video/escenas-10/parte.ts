import { VIDEO_PARTES } from '../../datos/partes-video';

export const PARTE = VIDEO_PARTES[9]!.nombre;
