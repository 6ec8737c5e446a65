export { regionEn } from './comun';
export { enlazaGestos } from './pulsa';
