export { cuandoFue } from './fecha';
export { programaBienvenida } from './programa';
export { prontoOLuego } from './pronto';
