import type { OpcionMenu } from '../../../core/documento/tipos';
import { TORV } from '../../../torv';
import { muevelo, quita } from '../edita';
import type { RegionPrograma } from '../tipos';

/** What can be done with a block without a keyboard. */
export function menuBloque(r: RegionPrograma, id: string, ancla: HTMLElement): void {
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
    { icon: 'fa-solid fa-trash-can', label: 'Quitar bloque', danger: true, run: () => quita(r, id) },
  ];
  TORV.App?.menu(opciones, left, bottom + 4);
}
