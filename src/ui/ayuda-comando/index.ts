/*
 * Registers the command help under one name and, on import, installs its key and pointer
 * listeners.
 */
import { registra } from '../../torv';
import { abre, cierra, conecta } from './abre';
import { nombreEn } from './nombre';
import { EXPLICA } from './tarjeta';

export const AyudaComando = { abre, cierra, conecta, EXPLICA, _nombreEn: nombreEn };

registra('AyudaComando', AyudaComando);
conecta();
