import { el } from '../../../kits/dom';

/** Rows and columns that the grid draws; typing reaches further. */
const LADO = 12;
export const TOPE = 20;

export interface Tamano {
  filas: number;
  columnas: number;
}

export const acota = (n: number): number => Math.min(TOPE, Math.max(1, Math.round(n) || 1));

const TECLAS: Record<string, (t: Tamano) => Tamano> = {
  ArrowDown: (t) => ({ ...t, filas: t.filas + 1 }),
  ArrowUp: (t) => ({ ...t, filas: t.filas - 1 }),
  ArrowRight: (t) => ({ ...t, columnas: t.columnas + 1 }),
  ArrowLeft: (t) => ({ ...t, columnas: t.columnas - 1 }),
  Home: () => ({ filas: 1, columnas: 1 }),
  End: () => ({ filas: LADO, columnas: LADO }),
};

/** The size that a key leads to; null for the keys that mean nothing here. */
export function conTecla(tecla: string, t: Tamano): Tamano | null {
  if (!Object.hasOwn(TECLAS, tecla)) return null;
  const { filas, columnas } = TECLAS[tecla]!(t);
  return { filas: acota(filas), columnas: acota(columnas) };
}

export interface Rejilla {
  el: HTMLElement;
  pinta(t: Tamano): void;
  /** Focuses the cell where the arrows go on. */
  enfoca(): void;
  /** The size was given: the grid no longer follows the pointer. */
  fija(): void;
}

/** A grid of cells to choose a size with the pointer: it follows the pointer until a press fixes the size. */
export function rejilla(elige: (t: Tamano) => void): Rejilla {
  let fija = false;
  const pon = (): void => {
    fija = true;
    caja.classList.add('is-fija');
  };
  const celdas = Array.from({ length: LADO * LADO }, (_, i) => {
    const t = { filas: Math.floor(i / LADO) + 1, columnas: (i % LADO) + 1 };
    return el('button', {
      type: 'button',
      tabindex: -1,
      'aria-label': `${t.filas} × ${t.columnas}`,
      onpointerenter: (ev) => {
        if (!fija && ev.pointerType === 'mouse') elige(t);
      },
      onclick: () => {
        pon();
        elige(t);
      },
    });
  });
  const caja = el('div', { class: 'torv-rtam', role: 'group', 'aria-label': 'Filas y columnas' }, celdas);
  let parada = celdas[0]!;
  return {
    el: caja,
    pinta({ filas, columnas }) {
      celdas.forEach((celda, i) => {
        const dentro = Math.floor(i / LADO) < filas && i % LADO < columnas;
        celda.classList.toggle('is-on', dentro);
        celda.setAttribute('aria-pressed', String(dentro));
      });
      caja.classList.toggle('sigue-filas', filas > LADO);
      caja.classList.toggle('sigue-columnas', columnas > LADO);
      parada.tabIndex = -1;
      parada = celdas[(Math.min(filas, LADO) - 1) * LADO + Math.min(columnas, LADO) - 1]!;
      parada.tabIndex = 0;
    },
    enfoca: () => parada.focus(),
    fija: pon,
  };
}
