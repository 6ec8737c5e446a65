export { ponEncima } from './encima';
export { nombresDeOtros } from './nombres';
export { ponFilas } from './pon';
