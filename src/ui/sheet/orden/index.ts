export { align, distribute, marcoRef, nudge, ponerEn } from './alinea';
export { ponAspecto } from './aspecto';
export { aplicaOrdenCapas, ordenCapas, reordenaCapas, setZ } from './capas';
export { construyeCtxbar, updateCtxbar } from './ctxbar';
export { menuRegion } from './menu';
export { posicionesReparto } from './reparto';
export { duplicate, editSelected, selectNext } from './seleccion';
export { enlazaTeclas } from './teclas';
