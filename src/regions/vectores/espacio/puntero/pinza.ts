import { enLienzo } from '../../../../kits/dibujo/punteros';
import { oyentes } from '../../../../kits/dom';
import type { P2 } from '../../../../kits/plano/tipos';
import type { VistaEspacio } from '../espacio';

/** Closer than this two fingers tell no ratio. */
const MINIMO = 4;

/** The finger that the scene did not get, because it dragged something. */
export interface Dedo {
  id: number;
  en: P2;
}

/** A second finger came while the first one was dragging: together they zoom, until one is lifted. */
export function pinza(e: VistaEspacio, primero: Dedo, ev: PointerEvent, alAcabar: () => void): void {
  const lienzo = e.lienzo!;
  const dedos = new Map<number, P2>([
    [primero.id, primero.en],
    [ev.pointerId, enLienzo(lienzo, ev)],
  ]);
  const abertura = (): number => {
    const [a, b] = [...dedos.values()] as [P2, P2];
    return Math.hypot(a[0] - b[0], a[1] - b[1]);
  };
  const vida = oyentes();
  e.vida.alAcabar(vida.termina);
  vida.alAcabar(alAcabar);
  vida.en(window, 'pointermove', (m) => {
    if (!dedos.has(m.pointerId)) return;
    const antes = abertura();
    dedos.set(m.pointerId, enLienzo(lienzo, m));
    const ahora = abertura();
    const [a, b] = [...dedos.values()] as [P2, P2];
    if (antes > MINIMO && ahora > MINIMO) e.esc?.zoom(ahora / antes, (a[0] + b[0]) / 2, (a[1] + b[1]) / 2);
  });
  for (const fin of ['pointerup', 'pointercancel'] as const) {
    vida.en(window, fin, (m) => {
      if (dedos.has(m.pointerId)) vida.termina();
    });
  }
}
