import type { OpcionMenu } from '../../../core/documento/tipos';
import { cine, sinFoco } from '../../../kits/dom';
import { alcanzable } from '../../../torv';
import { devuelveFocoSiSeVe, escritoAntes } from '../../campo-con-foco';
import type { Aplicacion } from '../app';

export interface AccionPlegada {
  label: string;
  hint: string;
  icon?: string;
  disabled: boolean;
  comando: string;
  boton: HTMLElement;
}

/** "Rehacer (Ctrl+Y, Ctrl+R)" → label and its first shortcut. */
function rotuloYAtajo(titulo: string): { label: string; hint: string } {
  const partes = /^(.*?)\s*\(([^()]*)\)$/.exec(titulo);
  return partes ? { label: partes[1]!.trim(), hint: partes[2]!.split(',')[0]!.trim() } : { label: titulo, hint: '' };
}

/** The buttons of the top bar that do not fit now; null marks the border of a group. */
function accionesPlegadas(): (AccionPlegada | null)[] {
  const salida: (AccionPlegada | null)[] = [];
  let frontera = false;
  for (const nodo of document.querySelector('#torv-topbar .torv-topbar-actions')?.children ?? []) {
    if (!(nodo instanceof HTMLElement) || nodo.hidden || nodo.dataset.cmd === 'mas') continue;
    if (nodo.getAttribute('role') === 'separator') frontera = salida.length > 0;
    const { cmd } = nodo.dataset;
    if (!cmd || nodo.offsetParent !== null) continue;
    if (frontera) salida.push(null);
    frontera = false;
    salida.push({
      ...rotuloYAtajo(nodo.title || nodo.getAttribute('aria-label') || cmd),
      icon: nodo.querySelector('i')?.className,
      disabled: nodo instanceof HTMLButtonElement && nodo.disabled,
      comando: cmd,
      boton: nodo,
    });
  }
  return salida;
}

const compartir = (app: Aplicacion): OpcionMenu => ({
  label: 'Compartir',
  icon: 'fa-solid fa-share-nodes',
  run: () => app.command('compartir'),
});

/** The menu of what does not fit in the top bar. */
export function menuMas(app: Aplicacion, boton?: HTMLElement): void {
  const entradas = accionesPlegadas().flatMap((a): OpcionMenu[] => {
    if (!a) return [{ sep: true }];
    const { label, hint, icon, disabled } = a;
    const entrada: OpcionMenu = { label, hint, icon, disabled, run: () => app.command(a.comando, a.boton) };
    // the ribbon has its button two tabs away, out of sight on a phone
    return a.comando === 'imprimir' && alcanzable('Compartir') ? [compartir(app), entrada] : [entrada];
  });
  if (entradas.length === 0) return;
  const caja = boton?.getBoundingClientRect();
  app.menu(entradas, (caja?.right ?? innerWidth) - 220, caja ? caja.bottom + 4 : 48);
}

/** The title field and the buttons of the top bar. */
export function enlazaBarraSuperior(app: Aplicacion): void {
  const titulo = document.getElementById('torv-title');
  if (titulo instanceof HTMLInputElement) {
    const antes = escritoAntes(titulo);
    titulo.addEventListener('input', () => cine(titulo));
    titulo.addEventListener('change', () => app.setTitle(titulo.value));
    titulo.addEventListener('keydown', (ev) => {
      ev.stopPropagation();
      if (ev.key !== 'Enter' && ev.key !== 'Escape') return;
      // the key is not for what takes the focus now
      ev.preventDefault();
      if (!devuelveFocoSiSeVe(app, antes())) app.sheet.els.canvas.focus({ preventScroll: true });
    });
  }
  const barra = document.getElementById('torv-topbar');
  if (!barra) return;
  const video = barra.querySelector<HTMLElement>('[data-cmd="video-tutorial"]');
  if (video) video.hidden = !alcanzable('VideoTutorial');
  // its title names formats that the module of exports writes
  const exporta = barra.querySelector<HTMLElement>('[data-cmd="exportar"]');
  if (exporta && !alcanzable('Export')) exporta.title = 'Exportar (Ctrl+Mayús+E)';
  sinFoco(barra);
  barra.addEventListener('click', (ev) => {
    const boton = ev.target instanceof Element ? ev.target.closest<HTMLElement>('[data-cmd]') : null;
    if (boton) app.command(boton.dataset.cmd!, boton);
  });
}
