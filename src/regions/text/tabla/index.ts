/** Tables inside texts. `comoPaso` makes a change to one a single undo step, `di` tells of it. */

import { alcanzable, pide, TORV } from '../../../torv';
import type { TextRegion } from '../region';
import { tablasDe } from './lugar';
import { ponHojaDeEstilos } from './papeles';

export { ponAnchos } from './anchos';
export { ocultaTablaTools, recolocaTablaTools } from './asas';
export { combinaCeldas } from './combina';
export { di } from './di';
export { alternaCabecera } from './encabezado';
export { cambiaDeCelda, enlazaTablas, miraCelda, sigueCeldas, teclaEnTabla } from './enlaza';
export { insertaColumna, insertaFila, quitaColumna, quitaFila, separa } from './estructura';
export { funcionDeLinea, textoDeCelda, vigilaFormulas } from './formulas';
export { abreRejillaTabla, insertaTabla } from './inserta';
export {
  type Celda,
  celdaDe,
  celdaDeSeleccion,
  escala,
  marcadas,
  ponCaretEnCelda,
  seccionesDe,
  tablaDe,
  tablaDeSeleccion,
  tablasDe,
} from './lugar';
export { accionesDeTabla } from './menu';
export { aplicaPapeles } from './papeles';
export { parteConRaya } from './parte';
export { comoPaso, sePuede } from './paso';
export { copiaCeldas, pegaEnTabla } from './pega';
export { alDia } from './prepara';
export { eligeCeldas, marcaCeldas } from './seleccion';
export { tablaDeTexto } from './texto';

let trayendo = false;

/** The tools for tables come with the first table that is shown. */
async function traeHerramientas(r: TextRegion): Promise<void> {
  if (trayendo || !alcanzable('TablaWord')) return;
  trayendo = true;
  ponHojaDeEstilos();
  try {
    await Promise.all([pide('TablaWord'), pide('TablaDisenno')]);
    TORV.TablaDisenno?.coloca();
    trasCambio(r);
  } catch (error) {
    // until the network is back, tables are written without them
    window.addEventListener('online', () => (trayendo = false), { once: true });
    console.error('herramientas de las tablas', error);
  }
}

/** With more cells than this, browsers take seconds to paint a text that has the caret, unless it is cut off at its edge. */
const GRANDE = 1000;

/** The text changed: what is drawn over its tables follows. */
export function trasCambio(r: TextRegion): void {
  const tablas = tablasDe(r);
  const celdas = tablas.length > 0 ? r.cuerpo.querySelectorAll('td, th').length : 0;
  r.ui.env.classList.toggle('es-grande', celdas > GRANDE);
  if (tablas.length === 0) return;
  if (TORV.TablaWord) TORV.TablaWord.tras(r);
  else void traeHerramientas(r);
}
