import { registra } from '../../../torv';
import { calcula, todas } from './calcula';
import { COLORES } from './colores';
import { disponibles } from './disponibles';
import { escalarDe } from './lee';
import { TITULO } from './marco';
import { bonito } from './numeros';

export type * from './tipos';

/** Operations between vectors: their value, the steps that lead to it, and what shows them on a drawing. */
export const VectoresResultados = { calcula, todas, disponibles, escalarDe, bonito, TITULO, COLORES };

declare module '../../../torv' {
  interface Modulos {
    VectoresResultados: typeof VectoresResultados;
  }
}
registra('VectoresResultados', VectoresResultados);
