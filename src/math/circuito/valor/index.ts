import { registra } from '../../../torv';
import { interpreta } from './interpreta';
import { cifras, legible } from './legible';
import { normaliza } from './normaliza';
import { limpiaMensaje } from './revisa';

export type { LectorValor, LecturaPieza } from './interpreta';

/** What the value of a part says, as teachers type it: 4k7, 2,2 kΩ, 10∠30° V or a formula of the sheet. */
export const ValorCircuito = { interpreta, normaliza, legible, cifras, limpiaMensaje };

declare module '../../../torv' {
  interface Modulos {
    ValorCircuito: typeof ValorCircuito;
  }
}
registra('ValorCircuito', ValorCircuito);
