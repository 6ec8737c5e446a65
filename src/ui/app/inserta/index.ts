export { activeMathField, campoLlanoActivo, recuerdaCampo, regionOf } from './campos';
export { createMathAt, insertFormula, insertLatex, insertUnit, mathCommand } from './formula';
export { leeImagen, pickImage } from './imagen';
export { insertRegion, nuevaRegion } from './region';
