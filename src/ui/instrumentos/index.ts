import { registra } from '../../torv';
import { Instrumentos } from './capa';

registra('Instrumentos', Instrumentos);
