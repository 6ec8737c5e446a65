export { enlazaGestos } from './pulsa';
