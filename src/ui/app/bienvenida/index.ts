export { loadDemo } from './demo';
export { cuandoFue } from './fecha';
export { prontoOLuego } from './pronto';
export { abreAutoguardado, recuperar } from './recuperar';
export { bienvenida, programaBienvenida } from './tarjeta';
