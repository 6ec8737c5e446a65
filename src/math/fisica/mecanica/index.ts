import { agm, elipticaE } from '../../../core/numerico/elipticas';
import { registra } from '../../../torv';
import { acoplados } from './acoplados';
import { braquistocrona } from './carrera';
import { circular } from './circular';
import { tautocrona } from './cuenco';
import { pendDoble } from './doble';
import { doppler } from './doppler';
import { energia, muestrea } from './modelo';
import { raicesCuadratica, raiz } from './numerico';
import { ondaLongitudinal, ondaTransversal } from './ondas';
import { amplitudForzada, oscilador } from './oscilador';
import { pendulo } from './pendulo';
import { mru, mrua } from './recto';
import { cicloideRueda } from './rueda';
import { tiro } from './tiro';

export type { DatosAcoplados } from './acoplados';
export type { Carrera, CurvaCarrera } from './carrera';
export type { DatosCircular } from './circular';
export type { BolaCuenco, Cuenco } from './cuenco';
export type { DatosDoble, Modo } from './doble';
export type { DatosDoppler, Frente, ModeloDoppler, Oida } from './doppler';
export type { OndaEstacionaria, OndaLongitudinal, OndaViajera } from './ondas';
export type { DatosOscilador } from './oscilador';
export type { DatosPendulo } from './pendulo';
export type { DatosMru, DatosMrua } from './recto';
export type { DatosRueda } from './rueda';
export type * from './tipos';
export type { DatosTiro } from './tiro';

/** Motions of bodies, each a function of time, in SI units. */
export const Mecanica = {
  mru,
  mrua,
  tiro,
  circular,
  oscilador,
  amplitudForzada,
  pendulo,
  pendDoble,
  acoplados,
  ondaTransversal,
  ondaLongitudinal,
  doppler,
  cicloideRueda,
  braquistocrona,
  tautocrona,
  energia,
  muestrea,
  agm,
  elipticaE,
  raiz,
  raicesCuadratica,
};

declare module '../../../torv' {
  interface Modulos {
    Mecanica: typeof Mecanica;
  }
}
registra('Mecanica', Mecanica);
