import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import { Clase } from './clase';
import estilo from './estilo.css?inline';

ponEstilo(estilo, 'pantallas');

export const ModoClase = new Clase();
registra('ModoClase', ModoClase);
