import { oyentes, porFotograma } from '../dom';

/** Where the pointer is, in window pixels, and how far from where it was pressed. */
export interface Movimiento {
  x: number;
  y: number;
  dx: number;
  dy: number;
  /** The pointer has gone beyond the threshold at some time: this is a drag, not a click. */
  movido: boolean;
  /** Only at the end: the system or the program took the gesture away. What was dragged goes back. */
  cancelado: boolean;
  ev: PointerEvent;
}

export interface Arrastre {
  /** False leaves this press alone. */
  empieza?(ev: PointerEvent): unknown;
  /** At most once per frame. */
  mueve?(m: Movimiento): void;
  /** Always comes after `empieza`, exactly once, and after the last `mueve`. */
  acaba?(m: Movimiento): void;
  /** Pixels that the pointer may wander before `mueve` is called; 0 when absent. */
  umbral?: number;
  /** What a finger may still do to the page from here (`touch-action`); "none" when absent. */
  toque?: string;
}

/** Drags that start on an element, with mouse, pen or finger. The answer takes the gesture away again. */
export function arrastra(blanco: HTMLElement | SVGElement, gesto: Arrastre): () => void {
  const vida = oyentes();
  const umbral = gesto.umbral ?? 0;
  let acabaEsta: ((cancelado: boolean) => void) | null = null;
  blanco.style.touchAction = gesto.toque ?? 'none';

  const pulsa = (ev: PointerEvent): void => {
    if (acabaEsta || ev.button !== 0 || !ev.isPrimary || gesto.empieza?.(ev) === false) return;
    const inicio = ev;
    let ultimo = ev;
    let movido = umbral === 0;
    const estado = (cancelado: boolean): Movimiento => ({
      x: ultimo.clientX,
      y: ultimo.clientY,
      dx: ultimo.clientX - inicio.clientX,
      dy: ultimo.clientY - inicio.clientY,
      movido,
      cancelado,
      ev: ultimo,
    });
    const mueve = porFotograma(() => gesto.mueve?.(estado(false)));
    const esta = oyentes();
    acabaEsta = (cancelado) => {
      acabaEsta = null;
      esta.termina();
      if (cancelado) mueve.cancela();
      else mueve.termina();
      if (blanco.hasPointerCapture(inicio.pointerId)) blanco.releasePointerCapture(inicio.pointerId);
      gesto.acaba?.(estado(cancelado));
    };
    const oye = (tipo: string, fn: (e: PointerEvent) => void): void =>
      blanco.addEventListener(
        tipo,
        (e) => {
          if ((e as PointerEvent).pointerId === inicio.pointerId) fn(e as PointerEvent);
        },
        { signal: esta.signal },
      );
    oye('pointermove', (e) => {
      ultimo = e;
      movido ||= Math.hypot(e.clientX - inicio.clientX, e.clientY - inicio.clientY) > umbral;
      if (movido) mueve();
    });
    oye('pointerup', (e) => {
      ultimo = e;
      acabaEsta?.(false);
    });
    oye('pointercancel', () => acabaEsta?.(true));
    oye('lostpointercapture', () => acabaEsta?.(true));
    // Dragging must not select the text that it passes over.
    esta.en(document, 'selectstart', (e) => e.preventDefault(), { capture: true });
    blanco.setPointerCapture(inicio.pointerId);
  };

  blanco.addEventListener('pointerdown', (ev) => pulsa(ev as PointerEvent), { signal: vida.signal });
  return () => {
    acabaEsta?.(true);
    vida.termina();
  };
}
