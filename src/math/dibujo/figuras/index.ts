/*
 * Gathers the figure builders, the catalogue and the polygon measures in one object. Importing the
 * module also registers that object under the name 'Figuras'.
 */
import { registra } from '../../../torv';
import { caja, elipse } from './caja';
import { FIGURAS, figura } from './catalogo';
import { flecha, flechaDoble } from './flechas';
import { engranaje, estrella, medidasPoligono, nombrePoligono, poligonoRegular } from './regulares';

export type { FiguraCatalogo, OpcionesFigura } from './catalogo';

export const Figuras = {
  FIGURAS,
  figura,
  caja,
  elipse,
  flecha,
  flechaDoble,
  poligonoRegular,
  estrella,
  engranaje,
  medidasPoligono,
  nombrePoligono,
};

registra('Figuras', Figuras);
