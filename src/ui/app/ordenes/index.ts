import type { Aplicacion } from '../app';
import { closeMenus } from '../avisos';
import { command } from './command';

export { command } from './command';

export function clipboard(_app: Aplicacion, _accion: string, _ev?: ClipboardEvent): void {}
export function clipboardTecla(_app: Aplicacion, _accion: string): void {}

export function enlazaOrdenes(app: Aplicacion): void {
  document.getElementById('torv-topbar')?.addEventListener('click', (ev) => {
    const boton = (ev.target as Element).closest<HTMLElement>('[data-cmd]');
    if (boton) command(app, boton.dataset.cmd!, boton);
  });
  document.addEventListener(
    'pointerdown',
    (ev) => {
      if (!(ev.target as Element).closest?.('.torv-menu')) closeMenus();
    },
    { capture: true },
  );
}
