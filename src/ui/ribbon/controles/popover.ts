import {
  campoDeTexto,
  cierraConTeclas,
  daLaVuelta,
  el,
  focoDentro,
  focoHondo,
  junto,
  oyentes,
  prestaFoco,
  recuerdaFoco,
  sinFoco,
} from '../../../kits/dom';
import { devuelveFoco } from '../../campo-con-foco';
import { conGlobos, escondeGlobo } from '../../globo';
import type { CintaPropia, OpcionesPopover } from '../tipos';
import { encaja } from './fichas';

function coloca(caja: HTMLElement, ancla: HTMLElement): void {
  const { left, top } = junto(
    ancla.getBoundingClientRect(),
    { w: caja.offsetWidth, h: caja.offsetHeight },
    { w: innerWidth, h: innerHeight },
    { hueco: 4 },
  );
  caja.style.left = `${left}px`;
  caja.style.top = `${top}px`;
}

/** A floating window under a control of the ribbon. There is one at most. */
export function popover(
  cinta: CintaPropia,
  ancla: HTMLElement,
  contenido: Node,
  { cls, titulo, foco }: OpcionesPopover = {},
): HTMLElement {
  cinta._cierraPopover();
  const caja = el(
    'div',
    { class: ['torv-popover torv-rpop', cls], role: 'dialog', 'aria-label': titulo ?? 'Galería' },
    titulo && el('div', { class: 'torv-popover-titulo' }, titulo),
    contenido,
  );
  sinFoco(caja);
  conGlobos(caja, 'debajo');
  document.body.append(caja);
  encaja(caja);
  coloca(caja, ancla);
  const control = ancla.matches('button') ? ancla : ancla.querySelector<HTMLElement>('[aria-haspopup]');
  control?.setAttribute('aria-expanded', 'true');
  escondeGlobo();

  const vida = oyentes();
  // Who pressed with the mouse was writing a formula, and goes on with it.
  const antes = focoHondo();
  const devuelve = campoDeTexto(antes) && recuerdaFoco();
  if (devuelve) prestaFoco(vida, caja);
  const cierra = (): void => {
    devuelve?.(caja);
    vida.termina();
    // The card under the pointer goes with the popover and never tells that the pointer left it.
    escondeGlobo();
    caja.remove();
    control?.setAttribute('aria-expanded', 'false');
    if (cinta._pop?.el === caja) cinta._pop = null;
  };
  const deja = (): void => {
    cierra();
    if (!devuelveFoco(antes)) control?.focus();
  };
  const vuelve = (): void => {
    devuelve?.(caja);
    if (focoDentro(caja)) devuelveFoco(antes);
  };
  cinta._pop = { el: caja, ancla, cierra, deja, vuelve };
  caja.addEventListener('keydown', (ev) => {
    if (ev.key === 'Tab') daLaVuelta(ev, caja);
  });

  // From the next turn on: the press that opened it does not close it.
  const espera = setTimeout(() => {
    const fuera = (ev: Event): boolean => !ev.composedPath().some((n) => n === caja || n === ancla);
    vida.en(document, 'pointerdown', (ev) => void (fuera(ev) && cierra()), { capture: true });
    // the keyboard of a phone comes for the search box
    vida.en(window, 'resize', () => (focoDentro(caja) ? coloca(caja, ancla) : cierra()));
  });
  cierraConTeclas(vida, (n) => !caja.contains(n) && !ancla.contains(n), cierra);
  vida.en(
    window,
    'keydown',
    (ev) => {
      if (ev.key !== 'Escape') return;
      ev.preventDefault();
      ev.stopImmediatePropagation();
      deja();
    },
    { capture: true },
  );
  vida.alAcabar(() => clearTimeout(espera));
  // At once: who opened it with the keys is already typing what to look for.
  foco?.focus();
  return caja;
}
