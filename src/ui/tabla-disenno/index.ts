/*
 * Puts the table toolbar to work as soon as it is imported: it adds the styles, hands over the
 * functions that build and paint the bar, repaints it when the mode changes, and registers a
 * keyboard command and the public module.
 */
import { registraOrden } from '../../core/ordenes';
import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import type { FormatoRaya } from '../tabla-word';
import { enfocaBarra, hazBarra, pintaBarra } from './barra';
import { pintaRaya } from './bordes';
import { cierra, coloca, defineBarra, reabre, sigueHoja } from './coloca';
import { ponDiagonal } from './diagonales';
import { describe, estado } from './estado';
import estilo from './estilo.css?inline';
import { donde } from './lugar';
import { alCambiarModo } from './modos';

ponEstilo(estilo, 'regiones');

defineBarra(hazBarra, pintaBarra);
alCambiarModo(pintaBarra);
sigueHoja();

registraOrden({
  id: 'barra-tabla',
  rotulo: 'Barra de la tabla',
  alias: 'bordes combinar dividir celdas ordenar filas estilo relleno',
  desc: 'Lleva el foco a los botones de diseño de la tabla.',
  tecla: 'Alt+F10',
  atiende: () => donde() !== null,
  hace() {
    // The bar may have been closed, and it has to be back before it can take the focus.
    reabre();
    enfocaBarra();
  },
});

/** The toolbar for the tables of texts: one for the page, beside the table at hand. */
export const TablaDisenno = {
  // Read through a getter because choosing a format puts a new object in the state; a plain
  // property would keep the first one.
  get estilo(): FormatoRaya {
    return estado.estilo;
  },
  get cerrada(): boolean {
    return estado.cerrada;
  },
  coloca,
  cierra,
  reabre,
  pintaRaya,
  ponDiagonal,
  _describe: describe,
};

declare module '../../torv' {
  interface Modulos {
    TablaDisenno: typeof TablaDisenno;
  }
}
registra('TablaDisenno', TablaDisenno);
