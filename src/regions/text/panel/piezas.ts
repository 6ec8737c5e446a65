import { el, sinFoco } from '../../../kits/dom';
import { cajaNumero } from '../../base/caja-numero';
import type { TextRegion } from '../region';

/** A control that leaves the focus and the choice in the text. */
export function bt(icono: string, titulo: string, run: (boton: HTMLElement) => void, clase?: string): HTMLElement {
  const boton = el(
    'button',
    { type: 'button', class: ['torv-ibtn', clase], title: titulo, aria: { label: titulo } },
    el('i', { class: `fa-solid ${icono}`, 'aria-hidden': 'true' }),
  );
  boton.addEventListener('click', () => run(boton));
  return sinFoco(boton);
}

/** A list. Without a value of its own it is one of commands, and goes back to its first option. */
export function selecta(
  r: TextRegion,
  rotulo: string,
  opciones: readonly (readonly [valor: string, texto: string])[],
  run: (valor: string) => void,
  valor?: string,
): HTMLSelectElement {
  const lista = el(
    'select',
    {
      class: 'torv-tx-sel',
      title: rotulo,
      value: valor,
      aria: { label: rotulo },
      onpointerdown: () => r.guardaRango(),
      onchange: () => {
        run(lista.value);
        if (valor === undefined) lista.selectedIndex = 0;
      },
    },
    opciones.map(([v, texto]) => el('option', { value: v }, texto)),
  );
  return lista;
}

export const numerico = (
  r: TextRegion,
  corto: string,
  rotulo: string,
  run: (px: number) => void,
  [min, max] = [-200, 400],
): HTMLInputElement =>
  cajaNumero([min, max, 2], run, {
    class: 'torv-tx-num',
    placeholder: corto,
    title: rotulo,
    aria: { label: rotulo },
    onpointerdown: () => r.guardaRango(),
  });

/** Colours at hand for the chosen letters, and a button for all the others. */
export function muestras(
  r: TextRegion,
  colores: readonly (readonly [valor: string, nombre: string])[],
  propiedad: 'color' | 'background-color',
  mas: string,
): HTMLElement[] {
  const chips = colores.map(([valor, nombre]) =>
    sinFoco(
      el(
        'button',
        {
          type: 'button',
          class: 'torv-ibtn is-color',
          title: nombre,
          aria: { label: nombre },
          onclick: () => r.aplicaInline(propiedad, valor),
        },
        el('span', { class: ['torv-swatch', !valor && 'es-ninguno'], style: { background: valor || null } }),
      ),
    ),
  );
  const clase = propiedad === 'color' ? 'color' : 'fondo';
  return [...chips, bt('fa-ellipsis', mas, (b) => r.abrePaleta(clase, b), 'is-mascolor')];
}

/** A row of the panel: what it is for, and its controls. */
export const fila = (rotulo: string, ...controles: (HTMLElement | HTMLElement[])[]): HTMLElement =>
  el(
    'div',
    { class: 'torv-tx-panfila', role: 'group', aria: { label: rotulo } },
    el('span', { class: 'torv-tx-panrotulo' }, rotulo),
    el('div', { class: 'torv-tx-pancontroles' }, controles),
  );
