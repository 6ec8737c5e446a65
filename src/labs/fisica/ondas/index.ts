/*
 * Runs the longitudinal wave if onCaso asks for it, otherwise the transversal.
 */
import type { Pestana } from '../tipos';
import { longitudinal } from './longitudinal';
import { transversal } from './transversal';

export const ondas: Pestana = (lab, T) => (lab.val('onCaso') === 'longitudinal' ? longitudinal : transversal)(lab, T);
