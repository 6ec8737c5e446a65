import { registra } from '../../torv';
import { Ribbon } from './cinta';
import './pestanas/inicio';

registra('Ribbon', Ribbon);
