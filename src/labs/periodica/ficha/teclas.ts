import { daLaVuelta } from '../../../kits/dom';
import { TORV } from '../../../torv';
import type { PeriodicaLab } from '..';

const PASOS: Record<string, 1 | -1> = { ArrowLeft: -1, ArrowRight: 1 };
const CAMPOS = 'input, textarea, select';

/** The keys of an open card. What it takes nobody else hears: the class mode would close itself, too. */
export function atiende(lab: PeriodicaLab, raiz: HTMLElement, ev: KeyboardEvent): void {
  const blanco = ev.target as Element;
  const suya = blanco === document.body || blanco === document.documentElement || raiz.contains(blanco);
  if (!suya || ev.isComposing || TORV.App?.modalOpen(raiz)) return;
  if (ev.key === 'Tab') {
    if (blanco === document.body) raiz.focus();
    daLaVuelta(ev, raiz);
    return;
  }
  const paso = blanco.matches(CAMPOS) || ev.ctrlKey || ev.metaKey || ev.altKey ? undefined : PASOS[ev.key];
  if (ev.key !== 'Escape' && !paso) return;
  ev.preventDefault();
  ev.stopPropagation();
  if (paso) lab.pasaFicha(paso);
  else lab.cierraFicha();
}
