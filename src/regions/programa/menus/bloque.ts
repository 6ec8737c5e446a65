import type { OpcionMenu } from '../../../core/documento/tipos';
import { menuDeDedo } from '../../../kits/gestos';
import { TORV } from '../../../torv';
import { muevelo, quita } from '../edita';
import type { ProgramaRegion } from '../region';

const PROPIOS = '.torv-pb-mas:not(.es-fin), .torv-pb-quita';

/** The buttons that a card has of its own, as «+ si no»: Tab passes them by. */
function suyos(r: ProgramaRegion, id: string): OpcionMenu[] {
  const tarjeta = r.bloques.get(id);
  return [...(tarjeta?.querySelectorAll<HTMLButtonElement>(PROPIOS) ?? [])]
    .filter((b) => b.closest('.torv-pb') === tarjeta)
    .map((b) => ({ label: b.textContent || b.title, run: () => b.click() }));
}

/** The menu key, in any place of a card. */
export function alMenuDeTeclado(r: ProgramaRegion, ev: MouseEvent): void {
  const tarjeta = (ev.target as Element).closest<HTMLElement>('.torv-pb');
  const conPuntero = ev.button === 2 || ev.ctrlKey || menuDeDedo(ev);
  if (!tarjeta || conPuntero) return;
  ev.preventDefault();
  ev.stopPropagation();
  menuBloque(r, tarjeta.dataset.id!, tarjeta.querySelector<HTMLElement>('.torv-pb-cab')!);
}

/** What can be done with a block without a pointer and without knowing the keys. */
export function menuBloque(r: ProgramaRegion, id: string, ancla: HTMLElement): void {
  const { left, bottom } = ancla.getBoundingClientRect();
  const opciones: OpcionMenu[] = [
    { icon: 'fa-solid fa-arrow-up', label: 'Subir', hint: 'Alt+↑', run: () => muevelo(r, id, 'subir') },
    { icon: 'fa-solid fa-arrow-down', label: 'Bajar', hint: 'Alt+↓', run: () => muevelo(r, id, 'bajar') },
    {
      icon: 'fa-solid fa-arrow-right',
      label: 'Meter en el bloque de arriba',
      hint: 'Alt+→',
      run: () => muevelo(r, id, 'meter'),
    },
    {
      icon: 'fa-solid fa-arrow-left',
      label: 'Sacar del bloque que lo tiene',
      hint: 'Alt+←',
      run: () => muevelo(r, id, 'sacar'),
    },
    { sep: true },
    ...suyos(r, id),
    { icon: 'fa-solid fa-trash-can', label: 'Quitar bloque', danger: true, run: () => quita(r, id) },
  ];
  TORV.App?.menu(opciones, left, bottom + 4);
}
