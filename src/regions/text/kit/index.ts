import { texHTML, trozosLatex } from '../../../math/textos/html';
import { registra } from '../../../torv';
import { ESTILOS, ESTILOS_TABLA, FAMILIAS, TAMANOS } from '../catalogo';
import { sanitizeHTML } from '../limpia';
import { componeTex } from './formulas';
import { fuenteEnCursor } from './fuente';
import { anchoPagina, margenes, tabs } from './medidas';
import { textoPlano } from './plano';
import { rejillaDe } from './rejilla';

/** What the text region shares with the controls that format it and with who writes texts. */
export const TextKit = {
  FAMILIAS,
  TAMANOS,
  ESTILOS,
  ESTILOS_TABLA,
  fuenteEnCursor,
  sanitizeHTML,
  componeTex,
  trozosLatex,
  texHTML,
  textoPlano,
  margenes,
  anchoPagina,
  tabs,
  rejillaDe,
};
registra('TextKit', TextKit);
