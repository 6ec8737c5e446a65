export { cerca, enCaja, type Hallazgo } from './cerca';
export { aparte, copia, pega, type Recorte } from './copia';
export { estira, gira, invierte, LARGO_MINIMO, mueve, refleja } from './gestos';
export { firma, puntaSuelta } from './indice';
export { salidasMalas } from './juicio';
export { nuevosIds } from './libre';
export { limpia } from './limpia';
export { ruta } from './ruta';
export { type Caja, type Clase, LISTA_DE, lugares } from './seleccion';
