/** What many laboratories need beside the framework. */
export { type Colores, colores } from './colores';
export { escena, type OpcionesEscena } from './escena';
export { area, curva, flecha, linea, puntos, rangoY, texto, vistaDe } from './objetos';
export { simbolico } from './simbolico';
