import { comoPaso } from '../../regions/text/tabla';
import { registra } from '../../torv';
import type { FormatoRaya, Texto } from '../tabla-word';
import { hazBarra, pintaBarra } from './barra';
import { pintaRaya } from './bordes';
import { cierra, coloca, colocaLuego, defineBarra, reabre, sigueHoja } from './coloca';
import { ponDiagonal } from './diagonales';
import { describe, estado } from './estado';
import { alCambiarModo } from './modos';

defineBarra(hazBarra, pintaBarra);
alCambiarModo(pintaBarra);
sigueHoja();

/** The toolbar for the tables of texts: one for the page, beside the table at hand. */
export const TablaDisenno = {
  get estilo(): FormatoRaya {
    return estado.estilo;
  },
  get cerrada(): boolean {
    return estado.cerrada;
  },
  coloca,
  colocaLuego,
  cierra,
  reabre,
  pintaRaya,
  ponDiagonal,
  _describe: describe,
  /** Takes what was changed in the tables of a text into its record, as one step. */
  guarda: (region: Texto): void => void comoPaso(region, () => undefined),
};

declare module '../../torv' {
  interface Modulos {
    TablaDisenno: typeof TablaDisenno;
  }
}
registra('TablaDisenno', TablaDisenno);
