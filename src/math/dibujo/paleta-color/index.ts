import { razon } from '../../../kits/color';
import { registra } from '../../../torv';
import { normalizaHex, RE_COLOR, rgbDe } from './codigo';
import { GRISES, grises, hslHex, NIVELES, TONOS, tonos } from './paleta';
import { apunta, recientes } from './recientes';
import { contraste, luminancia } from './tinta';

export { normalizaHex, RE_COLOR } from './codigo';
export type { Entrada } from './paleta';

/** The colours that the program offers, those that may be saved, and the ink that reads well on each. */
export const PaletaColor = {
  TONOS,
  NIVELES,
  GRISES,
  RE_COLOR,
  hslHex,
  tonos,
  grises,
  normalizaHex,
  rgbDe,
  luminancia,
  razon,
  contraste,
  recientes,
  apunta,
};

registra('PaletaColor', PaletaColor);
