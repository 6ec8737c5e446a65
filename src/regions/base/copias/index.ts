import { ponEstilo } from '../../../kits/dom';
import estilo from './estilo.css?inline';

export { AvisoCopias } from './aviso';
export { type DatosConCopias, leeCopias } from './copia';
export { ponCopia } from './pon';

ponEstilo(estilo, 'regiones');
