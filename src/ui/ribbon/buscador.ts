import type { CintaAbierta } from '../../core/cinta';
import { el, focoHondo, icono, oyentes } from '../../kits/dom';
import { alcanzable, cuando } from '../../torv';
import { devuelveFoco } from '../campo-con-foco';

/** Where Ctrl+K belongs to what is being edited: a spreadsheet, a header or a footer. */
const enOtroEditor = (): boolean => focoHondo()?.closest('.torv-hc-rejilla, .torv-hf.is-editando') != null;

/** Ctrl+K, before anybody else. */
function conAtajo(cinta: CintaAbierta, campo: HTMLInputElement): void {
  const atajo = (ev: KeyboardEvent): void => {
    if (!(ev.ctrlKey || ev.metaKey) || ev.altKey || ev.key.toLowerCase() !== 'k' || cinta.app.modalOpen()) return;
    ev.preventDefault();
    if (enOtroEditor()) return;
    ev.stopImmediatePropagation();
    campo.focus();
    campo.select();
  };
  document.addEventListener('keydown', atajo, { capture: true });
}

/** The search comes after the ribbon. What is typed until then waits for it, the key that chooses too. */
function conEspera(cinta: CintaAbierta, sitio: HTMLElement, campo: HTMLInputElement): void {
  const espera = oyentes();
  let antes: EventTarget | null = null;
  let elige = false;
  espera.en(campo, 'focus', (ev) => {
    antes = ev.relatedTarget;
  });
  espera.en(campo, 'keydown', (ev) => {
    ev.stopPropagation();
    if (ev.key === 'Escape') {
      campo.value = '';
      campo.blur();
      devuelveFoco(antes as Element | null);
    } else if (ev.key === 'Enter') elige = true;
    else if (!elige) return;
    ev.preventDefault();
  });
  cuando('Buscador', (buscador) => {
    espera.termina();
    buscador.monta(cinta, sitio);
    if (document.activeElement !== campo) return;
    campo.dispatchEvent(new FocusEvent('focus', { relatedTarget: antes }));
    if (elige) campo.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }));
  });
}

/** The box of the command search, with its key. */
export function cajaDeOrdenes(cinta: CintaAbierta, sitio: HTMLElement): void {
  if (!alcanzable('Buscador')) return;
  const campo = el('input', {
    type: 'search',
    placeholder: '¿Qué quieres hacer?',
    autocomplete: 'off',
    spellcheck: 'false',
    role: 'combobox',
    aria: { label: '¿Qué quieres hacer?', expanded: false, controls: 'torv-rfind', autocomplete: 'list' },
  });
  const tecla = el('kbd', { class: 'torv-tecla', 'aria-hidden': 'true' }, 'Ctrl K');
  sitio.append(el('label', { class: 'torv-caja-busca' }, icono('fa-solid fa-magnifying-glass'), campo, tecla));
  conAtajo(cinta, campo);
  conEspera(cinta, sitio, campo);
}
