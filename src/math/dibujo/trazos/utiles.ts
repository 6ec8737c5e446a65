import type { ClaveInstrumento, HerramientaDibujo } from '../../../core/ajenos';

/** The drawing instruments, in the order of their menus. */
export const INSTRUMENTOS: readonly [clave: ClaveInstrumento, nombre: string, icono: string][] = [
  ['regla', 'Regla', 'fa-solid fa-ruler-horizontal'],
  ['transportador', 'Transportador', 'fa-solid fa-circle-half-stroke'],
  ['escuadra', 'Escuadra', 'fa-solid fa-ruler-combined'],
  ['cartabon', 'Cartabón', 'fa-solid fa-draw-polygon'],
  ['compas', 'Compás', 'fa-solid fa-compass-drafting'],
];

/** The tools of the pencil case, with what each does. */
export const HERRAMIENTAS: readonly [modo: HerramientaDibujo, nombre: string, icono: string, pista: string][] = [
  ['puntero', 'Puntero', 'fa-solid fa-arrow-pointer', 'seleccionar y mover'],
  ['lapiz', 'Lápiz libre', 'fa-solid fa-pencil', 'trazo a mano alzada'],
  ['pluma', 'Pluma', 'fa-solid fa-pen-nib', 'trazo libre suavizado'],
  ['borrador', 'Borrador', 'fa-solid fa-eraser', 'borra trazos del dibujo'],
];
