import { registra } from '../../torv';
import { abierta, acepta, cierra, conecta, marcado } from './sigue';

export const AutoFormula = { conecta, abierta, cierra, acepta, marcado };

registra('AutoFormula', AutoFormula);
