import { registra } from '../../../torv';
import { rozamientoCuerpo } from './cuerpo';
import { equilibrio, lamy } from './equilibrio';
import { escalona } from './escalona';
import { momento, momentos } from './momento';
import { angulo, coma, dirDe, papelDe } from './numeros';
import { planoDoble } from './plano-doble';
import { rozamiento } from './rozamiento';
import { desdeEje, rumboDe, rumbos, velocidadRelativa } from './rumbo';
import { iman, veredicto } from './veredicto';

/** The mechanics behind drawn forces: newtons, kilograms, metres, degrees. No screen, no state. */
export const VectoresFisica = {
  planoDoble,
  equilibrio,
  lamy,
  rozamiento,
  rozamientoCuerpo,
  momento,
  momentos,
  velocidadRelativa,
  rumbos,
  rumboDe,
  desdeEje,
  veredicto,
  iman,
  papelDe,
  angulo,
  dirDe,
  coma,
  _internos: { escalona },
};

declare module '../../../torv' {
  interface Modulos {
    VectoresFisica: typeof VectoresFisica;
  }
}
registra('VectoresFisica', VectoresFisica);
