/*
 * Picks one of three builders by the value of `ciCaso` and runs it.
 */
import type { Pestana } from '../tipos';
import { braquistocrona } from './carrera';
import { tautocrona } from './cuenco';
import { rueda } from './rueda';

const CASOS = { rueda, braquistocrona, tautocrona };

export const cicloide: Pestana = (lab, T) => CASOS[lab.val('ciCaso')](lab, T);
