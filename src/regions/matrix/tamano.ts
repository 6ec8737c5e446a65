import { el, junto, oyentes, ventanaLibre } from '../../kits/dom';
import { MAX } from './datos';
import { redimensiona } from './edita';
import type { RegionMatriz } from './tipos';

/** Rows and columns that the picker draws. */
const LADO = 12;

let cierra: (() => void) | null = null;

/** A square of cells to choose the size with the pointer, below the button that opened it; pressed again, it closes. */
export function abreTamano(r: RegionMatriz, ancla: HTMLElement): void {
  if (cierra) {
    cierra();
    return;
  }
  const vida = oyentes();
  const rotulo = el('output', { class: 'torv-mz-tamano' });
  const botones = Array.from({ length: LADO * LADO }, (_, n) => {
    const [i, j] = [Math.floor(n / LADO) + 1, (n % LADO) + 1];
    return el('button', {
      type: 'button',
      'aria-label': `${i} por ${j}`,
      onpointerenter: () => pinta(i, j),
      onfocus: () => pinta(i, j),
      onclick: () => {
        vida.termina();
        redimensiona(r, i, j);
      },
    });
  });
  const pinta = (filas: number, columnas: number): void => {
    rotulo.value = `${filas} × ${columnas}`;
    for (const [n, b] of botones.entries()) {
      b.classList.toggle('is-on', Math.floor(n / LADO) < filas && n % LADO < columnas);
    }
  };
  const caja = el(
    'div',
    { class: 'torv-popover torv-mz-elige', role: 'group', 'aria-label': 'Tamaño de la matriz' },
    rotulo,
    el('div', { class: 'torv-rtam' }, botones),
    el('small', null, `Hasta ${LADO}×${LADO} con el ratón; para más, escribe el número (tope ${MAX}).`),
  );
  pinta(r.ahora.rows, r.ahora.cols);
  document.body.append(caja);
  const { left, top } = junto(
    ancla.getBoundingClientRect(),
    { w: caja.offsetWidth, h: caja.offsetHeight },
    ventanaLibre(),
  );
  Object.assign(caja.style, { left: `${left}px`, top: `${top}px` });
  cierra = vida.termina;
  vida.alAcabar(() => {
    caja.remove();
    cierra = null;
  });
  r.flotante(caja, vida.termina);
  const fuera = (ev: Event): void => {
    const nodo = ev.target as Node;
    if (!caja.contains(nodo) && !ancla.contains(nodo)) vida.termina();
  };
  vida.en(window, 'pointerdown', fuera, { capture: true });
  vida.en(window, 'keydown', (ev) => ev.key === 'Escape' && vida.termina(), { capture: true });
}
