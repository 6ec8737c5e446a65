export { htmlDeTexto, texHTML } from './html';
export { ABRE_DOLAR, quitaDelims, type Trozo, trozosLatex } from './trozos';
