import type { VistaHoja } from '../../../core/servicios';
import { abajoDe, arribaDe, COLA, type Hueco, type Pagina, paginaDe } from './reparte';

/** Where something stands on the paper, in the paper's own pixels whatever the zoom. */
export interface Tramo {
  y: number;
  h: number;
}

/** What can be moved on the paper. */
export type Caja = HTMLElement | SVGSVGElement;

/** Beyond any paper. */
const FUERA = 4000;
/** Lines and borders that end a body belong to it. */
const ROCE = 2;
/** Of a card's paper below the last that it shows on a page. */
const BORDE = 10;

/** The pages while they are being filled: measures, and keeps how everything was. */
export class Papel {
  private readonly deshacer: (() => void)[] = [];
  /** Room made in the piece that is being opened, where it was made. */
  private hechos: { y: number; alto: number }[] = [];

  constructor(
    private readonly hoja: VistaHoja,
    readonly pagina: Pagina,
  ) {}

  mide(n: Element | Range): Tramo {
    const { paper } = this.hoja.els;
    const papel = paper.getBoundingClientRect();
    const escala = papel.width / paper.offsetWidth || 1;
    const { top, height } = n.getBoundingClientRect();
    return { y: (top - papel.top) / escala, h: height / escala };
  }

  /** How far down something has to go to leave the margins; 0 when it stands well. */
  falta({ y, h }: Tramo): number {
    const k = paginaDe(y, this.pagina);
    const arriba = arribaDe(k, this.pagina);
    if (y < arriba - 1) return arriba - y;
    return y + h > abajoDe(k, this.pagina) + 1 ? arribaDe(k + 1, this.pagina) - y : 0;
  }

  /**
   * Shows nothing of a piece in the margins: neither its frame nor its paper covers a page's number there. `justa`: nor
   * of what it leaves empty at a page's end.
   */
  recorta(pieza: HTMLElement, justa: boolean): void {
    const { y, h } = this.mide(pieza);
    const [k0, k1] = [paginaDe(y, this.pagina), paginaDe(y + h, this.pagina)];
    const fines = justa ? this.finesDe(pieza) : null;
    const hojas = Array.from({ length: k1 - k0 + 1 }, (_, i) => {
      const arriba = i > 0 ? arribaDe(k0 + i, this.pagina) - y - ROCE : -FUERA;
      const pie = abajoDe(k0 + i, this.pagina);
      const fin = i < k1 - k0 ? (fines?.get(k0 + i) ?? pie) : pie;
      return `M${-FUERA} ${arriba}H${FUERA}V${Math.min(pie, fin) - y + ROCE}H${-FUERA}Z`;
    });
    this.estilo(pieza, 'clip-path', `path("${hojas.join('')}")`);
  }

  /** Where what a piece shows ends on each page, with a little of its paper below. */
  private finesDe(pieza: HTMLElement): Map<number, number> {
    const fines = new Map<number, number>();
    for (const n of pieza.querySelectorAll('*')) {
      const { y, h } = this.mide(n);
      const k = paginaDe(y, this.pagina);
      if (h > 0 && y + h <= abajoDe(k, this.pagina) + ROCE) fines.set(k, Math.max(fines.get(k) ?? 0, y + h + BORDE));
    }
    return fines;
  }

  otraPagina(a: Element, b: Element): boolean {
    return paginaDe(this.mide(a).y, this.pagina) !== paginaDe(this.mide(b).y, this.pagina);
  }

  /** Until everything goes back. */
  estilo(nodo: HTMLElement | SVGElement, propiedad: string, valor: string): void {
    const antes = nodo.style.getPropertyValue(propiedad);
    const peso = nodo.style.getPropertyPriority(propiedad);
    nodo.style.setProperty(propiedad, valor, 'important');
    this.alVolver(() => nodo.style.setProperty(propiedad, antes, peso));
  }

  alVolver(fn: () => void): void {
    this.deshacer.push(fn);
  }

  anota(desde: number, alto: number): void {
    this.hechos.push({ y: desde, alto });
  }

  /** Opens a piece, and tells the room made in it: at each page's end once, whatever stands side by side there. */
  huecosDe(pieza: HTMLElement, abre: () => void): Hueco[] {
    this.hechos = [];
    const antes = this.mide(pieza);
    abre();
    const porPagina = new Map<number, { y: number; alto: number }>();
    for (const { y, alto } of this.hechos) {
      const k = paginaDe(y, this.pagina);
      const ya = porPagina.get(k);
      porPagina.set(k, ya ? { y: Math.min(y, ya.y), alto: Math.max(alto, ya.alto) } : { y, alto });
    }
    let suma = 0;
    const huecos = Array.from(porPagina.values(), ({ y, alto }) => {
      const hueco = { y: y - antes.y - suma, alto };
      suma += alto;
      return hueco;
    });
    const resto = this.mide(pieza).h - antes.h - suma;
    // what touches its last line stands below it too
    return resto > 1 ? [...huecos, { y: antes.h - COLA, alto: resto }] : huecos;
  }

  vuelve(): void {
    for (const fn of this.deshacer.splice(0).reverse()) fn();
  }
}

const CORRECCIONES = 8;

/** Puts an element that much lower, whatever its margins do with those of its neighbours. */
export function baja(nodo: Caja, cuanto: number, p: Papel): void {
  const { y } = p.mide(nodo);
  const { marginTop, display } = getComputedStyle(nodo);
  const suyo = Number.parseFloat(marginTop) || 0;
  // among words a margin above has no effect
  if (display === 'inline') p.estilo(nodo, 'display', 'inline-block');
  p.estilo(nodo, 'margin-top', `${suyo + cuanto}px`);
  let margen = suyo + cuanto;
  // in a table that is written smaller, so is its margin: each time less is missing
  for (let veces = 0; veces < CORRECCIONES; veces++) {
    const resto = y + cuanto - p.mide(nodo).y;
    if (Math.abs(resto) <= 0.5) break;
    margen += resto;
    nodo.style.setProperty('margin-top', `${margen}px`, 'important');
  }
  p.anota(y, cuanto);
}
