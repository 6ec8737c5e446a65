/*
 * Holds the table of what a button can do: for each action its id, the text that names it and,
 * where the action needs a target, a test of which control classes it can act on. The class lists
 * feed those tests and are exported for other modules too. A map built once from the table answers
 * look-ups by id.
 */
import type { Accion, ClaseControl } from './tipos';

export const SINO: readonly ClaseControl[] = ['casilla', 'interruptor'];
export const DE_OPCIONES: readonly ClaseControl[] = ['lista', 'opciones'];
/** One number between two ends. */
export const NUMERICAS: readonly ClaseControl[] = ['deslizador', 'numero', 'perilla', 'tiempo', 'onda'];

interface Sirve {
  vale(clase: ClaseControl): boolean;
  /** Follows «solo sirve para». */
  para: string;
}

const con = (clases: readonly ClaseControl[], para: string): Sirve => ({ vale: (c) => clases.includes(c), para });

/** What a button can do, and with which controls. */
export const ACCIONES: readonly (readonly [id: Accion, nombre: string, sirve?: Sirve])[] = [
  ['reiniciar', 'Reiniciar todos los controles'],
  ['poner', 'Poner un valor', { vale: (c) => c !== 'boton', para: 'otros controles' }],
  ['sumar', 'Sumar', con([...NUMERICAS, 'rango', 'pad'], 'controles con números')],
  ['alternar', 'Cambiar sí / no', con(SINO, 'casillas e interruptores')],
  ['azar', 'Valor al azar', { vale: (c) => c !== 'boton' && c !== 'texto', para: 'controles con valores que elegir' }],
  ['inicial', 'Volver al valor inicial', { vale: (c) => c !== 'boton', para: 'otros controles' }],
  ['siguiente', 'Opción siguiente', con(DE_OPCIONES, 'listas y botones de opción')],
  ['reproducir', 'Reproducir o pausar', con(['tiempo'], 'reproductores de tiempo')],
];

const POR_ID = new Map(ACCIONES.map(([id, nombre, sirve]) => [id, { nombre, sirve }]));

/**
 * The table needs a row for each id of `Accion`: `!` only silences the compiler, so an id without
 * one throws here.
 */
export const claseDeAccion = (id: Accion): string => POR_ID.get(id)!.nombre;
/**
 * Undefined for `reiniciar`, the one row without a condition.
 */
export const sirveDe = (id: Accion): Sirve | undefined => POR_ID.get(id)!.sirve;
