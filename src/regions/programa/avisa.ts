import { TORV } from '../../torv';

/** Tells the user why something was not done. */
export const avisa = (texto: string): void => void TORV.App?.toast(texto, { tipo: 'warn', ms: 6000 });
