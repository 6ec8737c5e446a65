export { ponEncima } from './encima';
export { nombresDeOtros } from './nombres';
export { ponFilas, quitaFilas } from './pon';
