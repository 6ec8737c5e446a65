import type { Margenes } from '../../core/ajenos';
import { el } from '../../kits/dom';
import type { Papel } from './fondos';

const vertical = (x: number): HTMLElement => el('div', { class: 'is-v', style: { left: `${x}px` } });
const horizontal = (y: number): HTMLElement => el('div', { class: 'is-h', style: { top: `${y}px` } });

/** Dashed lines along the margins of every page; a free canvas ends nowhere and has none at the bottom. */
export function lineasMargen({ W, H, ph }: Papel, m: Margenes, libre: boolean): HTMLElement[] {
  if (!m.arriba && !m.abajo && !m.izq && !m.der) return [];
  const paginas = libre ? 1 : Math.max(1, Math.round(H / ph));
  return [
    ...(m.izq ? [vertical(m.izq)] : []),
    ...(m.der ? [vertical(W - m.der)] : []),
    ...Array.from({ length: paginas }, (_, k) => [
      horizontal(k * ph + m.arriba),
      ...(libre ? [] : [horizontal((k + 1) * ph - m.abajo)]),
    ]).flat(),
  ];
}
