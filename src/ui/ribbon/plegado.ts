import { prefs } from '../../kits/dom';
import { Iconos } from '../../kits/iconos';
import type { CintaPropia } from './tipos';

const CLAVE = 'torv-ribbon-plegada';
/** A window this low keeps its height for the sheet until the user says otherwise. */
const BAJA = 480;

/** Folded by what needs its room, and not by the user. */
const cedidas = new WeakSet<CintaPropia>();

export function cede(cinta: CintaPropia, on: boolean): void {
  if (on && !cinta.colapsada) {
    cedidas.add(cinta);
    pliega(cinta, true);
  } else if (!on && cedidas.delete(cinta)) pliega(cinta, false);
}

export function colapsa(cinta: CintaPropia, on: boolean): void {
  cedidas.delete(cinta);
  pliega(cinta, on);
  prefs.guarda(CLAVE, on ? '1' : '0');
}

function pliega(cinta: CintaPropia, on: boolean): void {
  cinta.colapsada = on;
  cinta.el.classList.toggle('is-colapsada', on);
  if (!on) cinta._abreFlotante(false);
  const b = cinta.btnColapsar;
  const texto = on ? 'Fijar la cinta' : 'Plegar la cinta';
  b.replaceChildren(Iconos.svg('flecha', { tam: 14, clase: on ? '' : 'es-arriba' }));
  b.dataset.tip = texto;
  b.dataset.key = 'Ctrl+F1';
  b.setAttribute('aria-label', texto);
  b.setAttribute('aria-expanded', String(!on));
  requestAnimationFrame(() => cinta._pintaFlechas());
}

export function abreFlotante(cinta: CintaPropia, on: boolean): void {
  cinta.el.classList.toggle('is-abierta', on && cinta.colapsada);
  if (!on) cinta._cierraPopover();
  else requestAnimationFrame(() => cinta._pintaFlechas());
}

const estaFlotando = (cinta: CintaPropia): boolean => cinta.el.classList.contains('is-abierta');

/** Ctrl+F1 folds; what floats over the sheet goes with a press or a key on the sheet, and with Escape. */
export function conPlegado(cinta: CintaPropia): void {
  const guardada = prefs.lee(CLAVE);
  pliega(cinta, guardada === null ? innerHeight < BAJA : guardada === '1');
  document.addEventListener('keydown', (ev) => {
    if (ev.key !== 'F1' || !(ev.ctrlKey || ev.metaKey) || ev.shiftKey || ev.altKey) return;
    ev.preventDefault();
    cinta.colapsa();
  });
  const dejaVer = (ev: Event): void => {
    const enHoja = ev.target instanceof Element && ev.target.closest('#torv-main');
    if (enHoja && estaFlotando(cinta)) cinta._abreFlotante(false);
  };
  document.addEventListener('pointerdown', dejaVer);
  // in the capture phase: a formula keeps its keys to itself
  document.addEventListener('keydown', dejaVer, { capture: true });
  cinta.el.addEventListener('keydown', (ev) => {
    if (ev.key !== 'Escape' || ev.defaultPrevented || !estaFlotando(cinta)) return;
    ev.preventDefault();
    ev.stopPropagation();
    cinta._abreFlotante(false);
    cinta.tabs.get(cinta.tab ?? '')?.focus();
  });
}
