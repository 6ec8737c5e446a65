export { casilla, enfocaClave, jubila, llena, type OpcionesCasilla, rehaz } from './casilla';
export { desliza, type Hueco, lugarTarjeta } from './coloca';
export { type Ancla, type Marco, marco, type OpcionesMarco } from './marco';
