import { registra } from '../../../torv';
import { aHoja, distancia, ejeCortaElIntervalo, ejeK, giraPunto, metodoQueToca, rectaDelEje } from './eje';
import { exacta, integraPolinomio, monomiosPorPuntos, polinomioDesde } from './exacta';
import { fr, fraccion, frNum, frPor, frSuma } from './fracciones';
import { gk15, impropiaEnExtremos, integra, integraTramos } from './integra';
import { discosPorInversa } from './inversa';
import { pappus } from './pappus';
import { cambiaDeSigno, ceros, revisa } from './revisa';
import { areaSuperficie, tangenteVertical } from './superficie';
import { areaUnaVez } from './una-vez';
import { arandelas, capas, discos } from './volumen';

export type * from './tipos';

/** Volumes and areas of solids of revolution, with their error and, where there is one, their exact value. */
export const Revolucion = {
  revisa,
  discos,
  arandelas,
  capas,
  pappus,
  areaSuperficie,
  areaUnaVez,
  discosPorInversa,
  ejeCortaElIntervalo,
  metodoQueToca,
  giraPunto,
  ejeK,
  rectaDelEje,
  distancia,
  aHoja,
  ceros,
  cambiaDeSigno,
  tangenteVertical,
  gk15,
  integra,
  integraTramos,
  impropiaEnExtremos,
  exacta,
  polinomioDesde,
  monomiosPorPuntos,
  integraPolinomio,
  fraccion,
  fr,
  frNum,
  frPor,
  frSuma,
};

declare module '../../../torv' {
  interface Modulos {
    Revolucion: typeof Revolucion;
  }
}
registra('Revolucion', Revolucion);
