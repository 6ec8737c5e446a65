import type { OpcionMenu } from '../../../core/documento/tipos';
import { copiaTexto } from '../../../kits/dom';
import { TORV } from '../../../torv';
import type { TextRegion } from '../region';
import { di } from './di';
import { ponCaretEnCelda, tablaDeSeleccion, tablasDe } from './lugar';
import { tsvDeTabla } from './texto';

async function copia(tabla: HTMLTableElement): Promise<void> {
  if (await copiaTexto(tsvDeTabla(tabla))) di('Tabla copiada como TSV.', 'ok');
  else di('El navegador no dejó copiar.', 'warn');
}

function muestraBarra(r: TextRegion, tabla: HTMLTableElement): void {
  if (!tablaDeSeleccion(r)) {
    r.cuerpo.focus({ preventScroll: true });
    ponCaretEnCelda(tabla.rows[0]?.cells[0]);
    r.guardaRango();
  }
  TORV.TablaDisenno?.reabre();
}

/** What the menu of a text offers for its tables. */
export function accionesDeTabla(r: TextRegion): OpcionMenu[] {
  const tabla = tablaDeSeleccion(r) ?? tablasDe(r)[0];
  const barra = TORV.TablaDisenno;
  const copiar = {
    label: 'Copiar la tabla como TSV',
    icon: 'fa-solid fa-table-cells',
    run: () => (tabla ? void copia(tabla) : di('Esta región no tiene ninguna tabla.', 'info')),
  };
  if (!tabla || !barra) return [copiar];
  return [
    copiar,
    {
      label: barra.cerrada ? 'Mostrar la barra de la tabla' : 'Cerrar la barra de la tabla',
      icon: 'fa-solid fa-table-list',
      run: () => (barra.cerrada ? muestraBarra(r, tabla) : barra.cierra()),
    },
  ];
}
