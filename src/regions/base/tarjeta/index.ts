export { casilla, enfocaClave, jubila, llena, type OpcionesCasilla, recogeCasilla, rehaz, repon } from './casilla';
export type { Hueco } from './coloca';
export { type Ancla, type Marco, marco, type OpcionesMarco } from './marco';
