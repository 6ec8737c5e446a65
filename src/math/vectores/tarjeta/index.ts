import { registra } from '../../../torv';
import { partesRotulo, rotuloTex } from '../base/nombre';
import { anguloDeRumbo, forma, rumboDe, trozosDeHoja } from './forma';
import { ajusta, ajustaPunto, asaBajo, encuadre, flecha, mapa } from './geometria';
import { interpreta } from './interpreta';
import { nombreValido, plano, siguiente, unidadValida } from './nombres';
import { cifrasJustas, coma, num, rangoDeslizador } from './numeros';
import { componentes, legible, polar } from './polar';
import { enCorchetes, reescribe, textoCart, textoPolar, textoRumbo } from './textos';

export type { RumboTarjeta } from './forma';
export type { Agarrable } from './geometria';
export type { OpInterpreta } from './interpreta';
export type { NombreRevisado, OpNombre } from './nombres';
export type { Polar } from './polar';
export type { AsaVector, Flecha, MapaPlano } from './tipos';

/** What stands behind the card of a vector and its region: how texts are read and rewritten, names, and arrows in pixels. */
export const TarjetaVector = {
  forma,
  trozosDeHoja,
  interpreta,
  polar,
  rumboDe,
  anguloDeRumbo,
  legible,
  componentes,
  reescribe,
  textoCart,
  textoPolar,
  textoRumbo,
  enCorchetes,
  unidadValida,
  nombreValido,
  plano,
  partesRotulo,
  siguiente,
  rotuloTex,
  num,
  coma,
  cifrasJustas,
  rangoDeslizador,
  ajusta,
  ajustaPunto,
  encuadre,
  flecha,
  asaBajo,
  mapa,
};

declare module '../../../torv' {
  interface Modulos {
    TarjetaVector: typeof TarjetaVector;
  }
}
registra('TarjetaVector', TarjetaVector);
