import { oyentes } from '../dom';

export interface Puntero {
  clientX: number;
  clientY: number;
  altKey: boolean;
  shiftKey: boolean;
}

export interface Seguimiento {
  /**
   * Once per frame, with the latest position; also when `rueda` scrolls below a pointer that stands still. `todos`: every
   * place where the pointer has been since the last call, for ink; empty when only the paper moved.
   */
  mueve(ev: Puntero, todos: readonly PointerEvent[]): void;
  /** Exactly once. `anula`: Escape, a second finger or a change from elsewhere ended it, and what was dragged goes back. */
  acaba(ev: PointerEvent, anula: boolean): void;
  /** Scrolls when the pointer comes near its edge. */
  rueda?: HTMLElement;
  /** It scrolls along this axis alone. */
  soloEje?: 'x' | 'y';
  /** Where what is dragged can fall: it scrolls no farther than until the ends of this can be reached. */
  destino?: HTMLElement;
  /** Whether it is a drag yet: before, nothing scrolls and Escape belongs to others. Without it, at once. */
  arrastra?(): boolean;
}

/** This close to the edge, a drag scrolls. */
const ORILLA = 32;
const PRISA = 0.6;

type Borde = Pick<DOMRect, 'left' | 'right' | 'top' | 'bottom'>;

/**
 * Between which edges a pointer does not scroll. A finger that was put down close to one, as on the bar at the foot of a
 * phone, does so only once it has gone some way towards it.
 */
function quieta(caja: DOMRect, { pointerType, clientX: x, clientY: y }: PointerEvent): Borde {
  if (pointerType !== 'touch') return caja;
  const { left, right, top, bottom } = caja;
  const lejos = 2 * ORILLA;
  return {
    left: Math.min(left, x - lejos),
    right: Math.max(right, x + lejos),
    top: Math.min(top, y - lejos),
    bottom: Math.max(bottom, y + lejos),
  };
}

/** Ends each gesture of the page as annulled. */
const vivos = new Set<() => void>();

/** A pointer is being followed: the browser must not scroll with it. */
export const sigueAlguno = (): boolean => vivos.size > 0;

/** Ends what is being dragged, and it goes back. Whoever is about to change the same things from elsewhere calls it first. */
export function cortaGestos(): void {
  for (const corta of [...vivos]) corta();
}

/** How far to scroll along an axis for a pointer at `p`: from `ini` to `fin` is in view, from `a` to `b` it can fall. */
function paso(p: number, ini: number, fin: number, a = -Infinity, b = Infinity): number {
  const pide = PRISA * (Math.min(0, p - ini - ORILLA) + Math.max(0, p - fin + ORILLA));
  // its ends come so far in that they do not lie where it scrolls
  const atras = Math.max(-ORILLA, Math.min(0, a - ini - 2 * ORILLA));
  const adelante = Math.min(ORILLA, Math.max(0, b - fin + 2 * ORILLA));
  return Math.max(atras, Math.min(adelante, pide));
}

/** Scrolls towards the edge that the pointer is near; false when it is near none. */
function empuja(
  rueda: HTMLElement,
  caja: Borde,
  ev: Puntero,
  { soloEje, destino }: Pick<Seguimiento, 'soloEje' | 'destino'>,
): boolean {
  const d = destino?.getBoundingClientRect();
  const dx = soloEje === 'y' ? 0 : paso(ev.clientX, caja.left, caja.right, d?.left, d?.right);
  const dy = soloEje === 'x' ? 0 : paso(ev.clientY, caja.top, caja.bottom, d?.top, d?.bottom);
  if (dx || dy) rueda.scrollBy(dx, dy);
  return dx !== 0 || dy !== 0;
}

const paradas = (ev: PointerEvent): PointerEvent[] => {
  const todas = ev.getCoalescedEvents?.() ?? [];
  return todas.length > 0 ? todas : [ev];
};

/**
 * Follows one pointer over the whole window, from its press until it is released or taken away. `captura` keeps the
 * pointer, so that nothing else reacts to it. The answer ends the gesture as annulled.
 *
 * On the sheet a finger that is followed does not scroll; elsewhere what it presses needs `touch-action: none`.
 */
export function sigue(
  ini: PointerEvent,
  captura: Element | null,
  { mueve, acaba, rueda, soloEje, destino, arrastra = () => true }: Seguimiento,
): () => void {
  const caja = rueda && quieta(rueda.getBoundingClientRect(), ini);
  const vida = oyentes();
  let ultimo: PointerEvent | null = null;
  let todos: PointerEvent[] = [];
  let fotograma = 0;
  const avanza = (ev: PointerEvent): void => {
    const pasados = todos;
    todos = [];
    mueve(ev, pasados);
  };
  const pide = (): void => {
    fotograma ||= requestAnimationFrame(corre);
  };
  const corre = (): void => {
    fotograma = 0;
    if (!ultimo) return;
    avanza(ultimo);
    if (rueda && caja && arrastra() && empuja(rueda, caja, ultimo, { soloEje, destino })) pide();
  };
  const termina = (ev: PointerEvent, anula: boolean): void => {
    if (vida.signal.aborted) return;
    if (fotograma) cancelAnimationFrame(fotograma);
    if (fotograma && ultimo && !anula) avanza(ultimo);
    vida.termina();
    acaba(ev, anula);
  };
  const corta = (): void => termina(ultimo ?? ini, true);
  const propio = (fn: (ev: PointerEvent) => void) => (ev: PointerEvent) => {
    if (ev.pointerId === ini.pointerId) fn(ev);
  };

  vivos.add(corta);
  vida.alAcabar(() => vivos.delete(corta));
  try {
    captura?.setPointerCapture(ini.pointerId);
    vida.alAcabar(() => {
      if (captura?.hasPointerCapture(ini.pointerId)) captura.releasePointerCapture(ini.pointerId);
    });
  } catch {
    // the window's listeners follow it all the same
  }
  vida.en(
    window,
    'pointermove',
    propio((ev) => {
      ultimo = ev;
      todos.push(...paradas(ev));
      pide();
    }),
  );
  for (const fin of ['pointerup', 'pointercancel'] as const) {
    vida.en(
      window,
      fin,
      propio((ev) => termina(ev, false)),
    );
  }
  // A second finger means to zoom: what the first one took along goes back.
  vida.en(
    window,
    'pointerdown',
    (ev) => {
      const otroDedo = ev.pointerType === 'touch' && ini.pointerType === 'touch' && ev.pointerId !== ini.pointerId;
      if (otroDedo) termina(ini, true);
    },
    { capture: true },
  );
  if (rueda) vida.en(rueda, 'scroll', () => ultimo && pide());
  vida.en(
    window,
    'keydown',
    (ev) => {
      if (ev.key !== 'Escape' || !arrastra()) return;
      ev.preventDefault();
      ev.stopImmediatePropagation();
      corta();
    },
    { capture: true },
  );
  return corta;
}
