/**
 * The page's elements, and everything that belongs to the browser, each thing once. `el`, `svg`, `icono`: making them.
 * `oyentes`, `porFotograma`, `repinta`, `pintado`: listeners that end together, work once a frame. `emerge`, `junto`: a small window
 * under a button, the place of what floats; `masDespejado`: the place where that covers nothing that is pressed or read.
 * `comoPropuesta`: a field whose text the first key replaces. `conAcentos`: keys where there is no field. `lugarEn`: the place of a text under a point.
 * `sigueTamano`, `pincelDe`, `vigilaAspecto`: a canvas that stays sharp and follows theme, print and late fonts.
 * `segunManos`: a sentence that names keys or the mouse, as fingers need it. `anuncia`, `diceTexto`: telling screen readers what others see. `descarga`, `copiaTexto`, `prefs`: files to the user, the
 * clipboard, small settings. `eligeArchivo`: a file from disk. `enIndices`: v_0 and m/s^2 as they are written. `iguala`: a drawing anew, where only what differs is touched. `marco`,
 * `abreFuera`: pages of others inside ours, and addresses opened apart.
 */

export { conAcentos } from './acentos';
export { anuncia } from './anuncia';
export { type Aspecto, esPapel, ponComoPapel, vigilaAspecto } from './aspecto';
export { atajo, conDedo, segunManos, tecladoDeCifras } from './dedo';
export { masDespejado } from './despejado';
export { el, type Hijo, hazTabla, icono, type Propiedades, svg } from './elementos';
export { eligeArchivo } from './elige-archivo';
export { emerge, repliega } from './emerge';
export { escapaXml } from './escapa';
export { escribeEnCampo } from './escribe';
export {
  aparta,
  campoDe,
  campoDeTexto,
  campoFormulaDe,
  cierraConTeclas,
  conFlechas,
  daLaVuelta,
  focoDentro,
  focoHondo,
  recuerdaEleccion,
  recuerdaFoco,
  sinFoco,
} from './foco';
export { type PorFotograma, pintado, porFotograma, type Repinta, repinta } from './fotograma';
export { sentidoHistoria } from './historia';
export { iguala } from './iguala';
export { enIndices, ponIndices } from './indices';
export { junto, type Tamano, ventanaLibre } from './junto';
export { lugarEn } from './lugar';
export { abreFuera, cuandoSeVea, marco, type OpcionesMarco } from './marco';
export { type Oyentes, oyentes } from './oyentes';
export { ponEstilo } from './pon-estilo';
export { copiaTexto } from './portapapeles';
export { prefs } from './prefs';
export { conFocoDevuelto, DEL_FOCO, prestaFoco } from './presta-foco';
export { comoPropuesta } from './propuesta';
export { enRatos } from './ratos';
export { asientaEnPuntos, esSafari, pincelDe, ponTamano, sigueTamano } from './tamano';
export { diceTexto, diceValor, hablanLosDeslizadores } from './valor-de-asa';
export { cine, descarga, faltanLetras, pela, vacio } from './varios';
