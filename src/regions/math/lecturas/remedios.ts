import { registra } from '../../../torv';
import { datosSinContar } from '../definiciones/sin-contar';
import { pesaDudas } from './a-la-vista';
import { DUDOSAS } from './dudosas';
import { ESCRITURAS } from './escrituras';
import { FALLIDAS } from './fallidas';
import { comoGrados } from './grados';
import { comoSeQuiso } from './probable';

/** What is said and offered beside a result. It comes with the first formula. */
export const Remedios = { DUDOSAS, FALLIDAS, comoGrados, comoSeQuiso, datosSinContar, pesaDudas, ESCRITURAS };

declare module '../../../torv' {
  interface Modulos {
    Remedios: typeof Remedios;
  }
}
registra('Remedios', Remedios);
