import { registra } from '../../torv';
import { Instrumentos } from './capa';
import './panel';

registra('Instrumentos', Instrumentos);
