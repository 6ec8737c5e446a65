/** Curves as numbers: what a plot draws of functions and equations. */

export { type Asintotas, asintotas } from './asintotas';
export { desdeSuCero, empieza, ventanaDeFuncion, ventanaDeLey } from './encuadre';
export { type Funcion, type Muestreo, muestreo } from './explicita';
export { type Campo, implicita } from './implicita';
export { type ClaseNotable, cerosDeBorde, cortes, type Notable, notables } from './notables';
