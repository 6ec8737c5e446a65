import { registra } from '../../torv';
import { Ribbon } from './cinta';
import './pestanas';

registra('Ribbon', Ribbon);
