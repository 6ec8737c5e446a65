import type { Pestana } from '../tipos';
import { pendulosAcoplados } from './acoplados';
import { penduloDoble } from './doble';
import { penduloSimple } from './simple';

const MONTAJES = { simple: penduloSimple, doble: penduloDoble, acoplados: pendulosAcoplados };

export const pendulos: Pestana = (lab, T) => MONTAJES[lab.val('peCaso')](lab, T);
