import { PX_CM } from '../../core/medidas';
import type { VistaHoja } from '../../core/servicios';
import { el } from '../../kits/dom';
import { TORV } from '../../torv';
import { type CapaFondo, capaFondo, type Papel } from './fondos';
import { lineasMargen } from './guias';
import { margenesPx, medidas, type Registros, registrosDe } from './registro';

interface Vista {
  hoja: VistaHoja;
  fondo: CapaFondo;
  margenes: HTMLElement;
}

let vista: Vista | null = null;

export const hojaActual = (): VistaHoja | null => vista?.hoja ?? null;

/** The records of the open sheet; the default ones while there is no sheet. */
export const registros = (): Registros => registrosDe(vista?.hoja.doc.meta ?? {});

function papel({ hoja }: Vista): Papel {
  const W = hoja._W ?? 816;
  const H = hoja._H ?? 1056;
  return { W, H, ph: hoja.pageMode === 'libre' ? H : medidas(registros().pagina).hpx };
}

export function pintaMargenes(): void {
  if (!vista) return;
  const { pagina } = registros();
  const lineas = lineasMargen(papel(vista), margenesPx(pagina), pagina.tamano === 'libre');
  vista.margenes.replaceChildren(...lineas);
}

export function pintaFondo(): void {
  vista?.fondo.pinta(registros().fondo, papel(vista));
}

/** The printer's pages have their size in millimetres, and no whole number of pixels. */
export function parteFondo(): () => void {
  return vista?.fondo.parte(medidas(registros().pagina).h * PX_CM) ?? (() => {});
}

/** Shows the sheet's page settings. */
export function aplicar(): void {
  if (!vista) return;
  const { hoja } = vista;
  const { meta } = hoja.doc;
  const { fondo } = registros();
  const { paper } = hoja.els;
  hoja.pageMode = meta.page as VistaHoja['pageMode'];
  hoja.gridMode = meta.grid!;
  paper.dataset.fondo = fondo.id;
  paper.dataset.grid = meta.grid;
  hoja.fitPages();
  TORV.Regla?.dibujar();
  hoja.emit('view', undefined);
}

/** Binds page design to the sheet view, once. The view itself applies the settings of every sheet that it opens. */
export function init(hoja: VistaHoja): void {
  if (vista) return;
  vista = { hoja, fondo: capaFondo(), margenes: el('div', { class: 'torv-margenes' }) };
  const { paper, layer } = hoja.els;
  paper.prepend(vista.fondo.el);
  if (layer.parentElement === paper) layer.before(vista.margenes);
  else paper.append(vista.margenes);
  aplicar();
}
