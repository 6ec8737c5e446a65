/*
 * Looks through the laboratories at places 1, 4, 7 and so on.
 */
import { revisaParte } from './todos.prueba';

revisaParte(1);
