export { idLibre } from './ids';
export { colocacion, nuevaPieza } from './nueva';
export { MAX_CABLES, MAX_PIEZAS, MAX_PUNTOS, PASO, sanea } from './sanea';
