export { pintaAlinear } from './alinear';
export { pintaCapas } from './capas';
