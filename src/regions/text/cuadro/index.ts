export { type CambioCuadro, cambiaCuadro, ponCuadro, quitaCuadro } from './cambia';
export { renumeraCuadros, vigilaCuadros } from './numera';
export { filasCuadro, sincronizaPanelCuadro } from './panel';
export { pintaCuadro, pintaTituloCuadro, tituloEnClaro } from './pinta';
