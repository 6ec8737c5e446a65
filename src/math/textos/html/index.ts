export { htmlDeTexto, texHTML } from './html';
export { quitaDelims, type Trozo, trozosLatex } from './trozos';
