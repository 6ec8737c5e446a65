export { colocacion, nuevaPieza } from './nueva';
export { MAX_PIEZAS, sanea } from './sanea';
