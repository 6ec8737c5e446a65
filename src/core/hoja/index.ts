export { FORMATO } from '../documento';
export { comoTexto, esObjeto, type Objeto, textoHasta } from './copia';
export * from './limites';
export { traeLimpieza } from './limpieza';
export { MIGRACIONES, migra } from './migra';
export { colorBueno } from './region';
export { valida } from './valida';
