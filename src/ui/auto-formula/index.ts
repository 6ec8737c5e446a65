import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import estilo from './estilo.css?inline';
import { abierta, acepta, cierra, conecta, marcado } from './sigue';

ponEstilo(estilo, 'pantallas');

export const AutoFormula = { conecta, abierta, cierra, acepta, marcado };

registra('AutoFormula', AutoFormula);
