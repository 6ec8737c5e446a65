import { registra } from '../../torv';
import { Clase } from './clase';

export const ModoClase = new Clase();
registra('ModoClase', ModoClase);
