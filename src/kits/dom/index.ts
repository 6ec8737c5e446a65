export { anuncia } from './anuncia';
export { conDedo } from './dedo';
export { el, type Hijo, type Propiedades, svg } from './elementos';
export { campoDe, campoDeTexto, campoFormulaDe, daLaVuelta, focoHondo, sinFoco } from './foco';
export { type PorFotograma, porFotograma, type Repinta, repinta } from './fotograma';
export { type Oyentes, oyentes } from './oyentes';
export { copiaTexto } from './portapapeles';
export { prefs } from './prefs';
export { descarga, pela, vacio } from './varios';
