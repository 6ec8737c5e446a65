/*
 * Joins the five chapters into one flat list, drops the sections whose module cannot be reached,
 * and registers the result for the rest of the program.
 */
import type { SeccionManual } from '../../../core/ajenos/ayudas';
import { alcanzable, type Modulos, registra } from '../../../torv';
import { CONSULTA } from './consulta';
import { DIBUJAR } from './dibujar';
import { DOCUMENTO } from './documento';
import { EMPEZAR } from './empezar';
import { FORMULAS } from './formulas';

/** Sections of what a version may lack. */
const NECESITA: Readonly<Record<string, keyof Modulos>> = {
  clase: 'ModoClase',
  compartir: 'Compartir',
  video: 'VideoTutorial',
};

/**
 * The spread order is the order of the index and of the previous and next buttons. An id without
 * an entry in NECESITA is kept without asking alcanzable.
 */
export const SECCIONES: readonly SeccionManual[] = [
  ...EMPEZAR,
  ...FORMULAS,
  ...DIBUJAR,
  ...DOCUMENTO,
  ...CONSULTA,
].filter(({ id }) => !NECESITA[id] || alcanzable(NECESITA[id]));

// Registered after the filter, so whoever looks the list up by name gets the same sections as the
// manual's window.
registra('ManualSecciones', SECCIONES);
