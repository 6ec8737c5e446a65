import { el, emerge, repliega } from '../../kits/dom';
import { MAX } from './datos';
import { redimensiona } from './edita';
import type { MatrixRegion } from './region';

/** Rows and columns that the picker draws. */
const LADO = 12;

/** A square of cells to choose the size with the pointer, below the button that opened it; pressed again, it closes. */
export function abreTamano(r: MatrixRegion, ancla: HTMLElement): void {
  if (repliega(ancla)) return;
  const rotulo = el('output', { class: 'torv-mz-tamano' });
  const botones = Array.from({ length: LADO * LADO }, (_, n) => {
    const [i, j] = [Math.floor(n / LADO) + 1, (n % LADO) + 1];
    return el('button', {
      type: 'button',
      'aria-label': `${i} por ${j}`,
      onpointerenter: () => pinta(i, j),
      onfocus: () => pinta(i, j),
      onclick: () => {
        cierra();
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
  const cierra = emerge(caja, { ancla });
  r.flotante(caja, cierra);
}
