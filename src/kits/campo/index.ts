export { ajustaCampo } from './ajustes';
export { BRVMF } from './arreglos';
export { cargaCampo } from './carga';
export { antesDelCursor, cursorEnPunto, irAHueco } from './cursor';
export { enfocaCampo } from './foco';
export type { Campo } from './nucleo';
export { saleDelGrupo } from './salida';
export { teclea } from './teclas';
export { inserta, muestra, ponValor } from './valor';
