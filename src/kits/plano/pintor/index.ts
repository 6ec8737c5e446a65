export { anchoDeTexto } from './letra';
export { pintorCanvas } from './lienzo';
export { type PintorSvg, pintorSVG } from './svg';
