/*
 * Registers the shared «Bloques» group in the maths tab, at order 10.
 */
import { registraGrupo } from '../../tipos';
import { compartido } from '../comun';

registraGrupo({ tab: 'mates', orden: 10, ...compartido('Bloques') });
