/*
 * Shows one page in a dialog and returns the piece the user marks on it. Drags and arrow keys both
 * end in pon, which keeps the mark as shares from 0 to 1, moves the frame and decides whether the
 * piece is big enough. After the dialog closes, the shares are turned into points of the page, so
 * the result does not depend on how large the page was shown.
 */
import type { ServiciosApp } from '../../core/servicios';
import { el } from '../../kits/dom';
import type { PdfAbierto } from './lector';
import { type Marco, medidas, pintaVista } from './pinta';

/** A smaller mark is a slip of the hand. */
const MINIMO = 8;
const PASO = 12;

/**
 * A window 700 px wide gives 540; wide ones stop at 640, narrow ones at 320.
 */
const anchoVista = (): number => Math.min(640, Math.max(320, (innerWidth || 900) - 160));

/** A page on which a piece is marked, by dragging or with the arrows. The mark is a share of the page. */
class Marcador {
  /**
   * Kept even when too small, so that the arrows can go on from it.
   */
  private marca: Marco | null = null;
  /** The piece that may be brought; null when what is marked is too small. */
  trozo: Marco | null = null;
  private readonly cuadro = el('div', { class: 'torv-pdf-marca', hidden: true });
  readonly el: HTMLElement;

  constructor(
    private readonly canvas: HTMLCanvasElement,
    k: number,
  ) {
    const nombre = `Página ${k}. Con las flechas se mueve el trozo marcado, y con Mayús y las flechas cambia de tamaño`;
    this.el = el(
      'div',
      { class: 'torv-pdf-recorte', tabindex: 0, role: 'group', 'aria-label': nombre },
      canvas,
      this.cuadro,
    );
    this.el.addEventListener('pointerdown', (ev) => this.arrastra(ev));
  }

  private pon(marca: Marco): void {
    const { width, height } = this.canvas.getBoundingClientRect();
    this.marca = marca;
    // Measured in px on the screen: on a page shown 600 px wide, a share of 0.01 is 6 px and
    // leaves no trozo.
    this.trozo = marca.w * width >= MINIMO && marca.h * height >= MINIMO ? marca : null;
    const tanto = (n: number): string => `${(100 * n).toFixed(3)}%`;
    const { x, y, w, h } = marca;
    Object.assign(this.cuadro.style, { left: tanto(x), top: tanto(y), width: tanto(w), height: tanto(h) });
    this.cuadro.hidden = false;
  }

  private arrastra(ev: PointerEvent): void {
    if (ev.button !== 0) return;
    ev.preventDefault();
    this.el.focus({ preventScroll: true });
    this.el.setPointerCapture(ev.pointerId);
    const caja = this.canvas.getBoundingClientRect();
    const dentro = (n: number): number => Math.min(1, Math.max(0, n));
    const punto = (e: PointerEvent): [number, number] => [
      dentro((e.clientX - caja.left) / caja.width),
      dentro((e.clientY - caja.top) / caja.height),
    ];
    const [x0, y0] = punto(ev);
    const mueve = (e: PointerEvent): void => {
      const [x, y] = punto(e);
      this.pon({ x: Math.min(x, x0), y: Math.min(y, y0), w: Math.abs(x - x0), h: Math.abs(y - y0) });
    };
    // Marks at once with no size, so a mere click discards the trozo of an earlier drag.
    mueve(ev);
    // One signal holds the listeners of this drag; letting go or losing the pointer removes them
    // together.
    const fin = new AbortController();
    this.el.addEventListener('pointermove', mueve, { signal: fin.signal });
    for (const acaba of ['pointerup', 'pointercancel'] as const) {
      this.el.addEventListener(acaba, () => fin.abort(), { signal: fin.signal });
    }
  }

  tecla(ev: KeyboardEvent): void {
    const sentido = { ArrowLeft: [-1, 0], ArrowRight: [1, 0], ArrowUp: [0, -1], ArrowDown: [0, 1] }[ev.key];
    if (!sentido || ev.target !== this.el) return;
    ev.preventDefault();
    const { width, height } = this.canvas.getBoundingClientRect();
    // A step is the same on the screen whatever the page: 12 px of 600 are a share of 0.02.
    const [dx, dy] = [(sentido[0]! * PASO) / width, (sentido[1]! * PASO) / height];
    // Without a mark the first arrow starts from this one and already moves or resizes it.
    const { x, y, w, h } = this.marca ?? { x: 0.25, y: 0.25, w: 0.5, h: 0.25 };
    const entre = (n: number, min: number, max: number): number => Math.min(max, Math.max(min, n));
    // The upper limit wins over the lower, so resizing stops at the edge of the page even with
    // less than 0.02 left.
    if (ev.shiftKey) this.pon({ x, y, w: entre(w + dx, 0.02, 1 - x), h: entre(h + dy, 0.02, 1 - y) });
    else this.pon({ x: entre(x + dx, 0, 1 - w), y: entre(y + dy, 0, 1 - h), w, h });
  }
}

/** Lets the user mark a piece of a page; null when there is none to bring. */
export async function recorta(app: ServiciosApp, { pdf }: PdfAbierto, k: number): Promise<Marco | null> {
  const pagina = await pdf.getPage(k);
  const { w, h } = medidas(pagina);
  const marcador = new Marcador(await pintaVista(pagina, anchoVista()), k);
  const teclas = new AbortController();
  // a dialog keeps the keys from what is in it
  addEventListener('keydown', (ev) => marcador.tecla(ev), { capture: true, signal: teclas.signal });
  const respuesta = await app.modal({
    title: `Recortar la página ${k}`,
    wide: true,
    body: [
      el('p', { class: 'torv-pdf-guia' }, `Arrastra sobre la página ${k} para marcar el trozo que quieres traer.`),
      marcador.el,
    ],
    buttons: [
      { label: 'Cancelar', value: null },
      { label: 'Traer el recorte', value: 'si', primary: true },
    ],
    focus: marcador.el,
  });
  teclas.abort();
  pagina.cleanup();
  if (respuesta !== 'si') return null;
  const { trozo } = marcador;
  if (!trozo) {
    app.toast('No se marcó ningún trozo: arrastra sobre la página para elegirlo.', { tipo: 'warn' });
    return null;
  }
  // A share of 0.25 on a page 600 points wide begins at 150.
  return { x: trozo.x * w, y: trozo.y * h, w: trozo.w * w, h: trozo.h * h };
}
