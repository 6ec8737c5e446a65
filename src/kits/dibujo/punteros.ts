type Px = [x: number, y: number];

/** Where an event is on a canvas. The sheet may show it larger or smaller than it is laid out. */
export function enLienzo(lienzo: HTMLElement, { clientX, clientY }: MouseEvent): Px {
  const r = lienzo.getBoundingClientRect();
  const escala = r.width > 0 ? lienzo.offsetWidth / r.width : 1;
  return [(clientX - r.left) * escala, (clientY - r.top) * escala];
}

/** Whether fingers scroll the page from here: they are not the drawing's then. */
export const ruedaLaPagina = (lienzo: HTMLElement): boolean => getComputedStyle(lienzo).touchAction.includes('pan');

export const esDeLaPagina = (lienzo: HTMLElement, { pointerType }: PointerEvent): boolean =>
  pointerType === 'touch' && ruedaLaPagina(lienzo);

/** Gives a pressed canvas the focus, without its frame: that is for who moves with the keys. */
export function enfocaConPuntero(lienzo: HTMLElement): void {
  lienzo.parentElement?.classList.add('ggl-raton');
  lienzo.focus({ preventScroll: true });
}

/** The pointers that press a canvas, by id, with the place of each. Until they are let go they belong to it alone. */
export class Punteros extends Map<number, Px> {
  constructor(private readonly lienzo: HTMLElement) {
    super();
  }

  toma(id: number, en: Px): void {
    this.set(id, en);
    try {
      this.lienzo.setPointerCapture(id);
    } catch {
      // an event without a pointer: a test, or a tool of the page
    }
  }

  /** Lets one go and tells where it was; nothing for one that does not press. */
  suelta(id: number): Px | undefined {
    const en = this.get(id);
    this.delete(id);
    // Made-up events have no pointer to let go.
    if (en && this.lienzo.hasPointerCapture(id)) this.lienzo.releasePointerCapture(id);
    return en;
  }
}
