import type { FuentePlantillas } from '../tipos';
import { FRACCIONES } from './basicas';

/** Every family of templates, in the order in which the panels show them. */
export const FUENTES_PLANTILLAS: readonly FuentePlantillas[] = [FRACCIONES];
