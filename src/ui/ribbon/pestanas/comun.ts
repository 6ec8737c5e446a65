import type { OpcionMenu } from '../../../core/documento/tipos';
import { el } from '../../../kits/dom';
import { TORV } from '../../../torv';
import type { CintaPropia, OpcionesBoton } from '../tipos';

/** The region type can be inserted on this page. */
export const hayTipo = (tipo: string): boolean => TORV.Document?.types().includes(tipo) ?? false;

/** Where a menu of a button opens. */
export function bajo(boton: HTMLElement): [x: number, y: number] {
  const { left, bottom } = boton.getBoundingClientRect();
  return [left, bottom + 4];
}

export const menuBajo = (cinta: CintaPropia, boton: HTMLElement, opciones: OpcionMenu[]): void =>
  void cinta.app.menu(opciones, ...bajo(boton));

/** Puts buttons into a group: large ones alone, small ones in pairs. */
export function coloca(cinta: CintaPropia, grupo: HTMLElement, botones: OpcionesBoton[]): void {
  const sueltos: HTMLElement[] = [];
  const cierraPila = (): void => {
    if (sueltos.length > 0) cinta._pila(grupo, ...sueltos.splice(0));
  };
  for (const o of botones) {
    const b = cinta._btn(o);
    if (!o.cls?.includes('is-row')) {
      cierraPila();
      grupo.append(b);
    } else if (sueltos.push(b) === 2) cierraPila();
  }
  cierraPila();
}

/** A list of the ribbon, with its name for screen readers and the tooltip. */
export function lista(nombre: string, opciones: [valor: string, rotulo: string][], alElegir: (valor: string) => void) {
  const nodo = el(
    'select',
    { 'aria-label': nombre, 'data-tip': nombre, class: 'torv-rlista' },
    opciones.map(([value, rotulo]) => el('option', { value }, rotulo)),
  );
  nodo.addEventListener('change', () => alElegir(nodo.value));
  return nodo;
}

export function casilla(rotulo: string, tip: string, alCambiar: (on: boolean) => void) {
  const caja = el('input', { type: 'checkbox', onchange: () => alCambiar(caja.checked) });
  return { caja, el: el('label', { class: 'torv-opcion torv-rcasilla', 'data-tip': tip }, caja, rotulo) };
}
