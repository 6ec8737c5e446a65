export { hojaDemo, loadDemo } from './demo';
export { cuandoFue } from './fecha';
export { abreAutoguardado, recuperar } from './recuperar';
export { bienvenida, programaBienvenida } from './tarjeta';
