import type { AlgunTrazo, Trazo } from '../../../core/ajenos';
import { svg } from '../../../kits/dom';
import { conocido } from '../../../math/dibujo/trazos';
import type { Trama } from './forma';
import { tramasDe } from './trama';
import { pintaPar, transformDe } from './trazo';

interface Pintado {
  t: Trazo;
  el: SVGGElement;
  linea: SVGElement;
  sel: boolean;
}

const BORDE = 'Borde del papel: pulsa para elegirlo, arrastra para moverlo';

/**
 * Paints the strokes of a paper. A stroke is never changed in place, so that its element stays as long as its record
 * does: with ten thousand of them only what is new costs anything.
 */
export class Pintor {
  private readonly trama: Trama;
  private readonly marco = svg('rect', { class: 'torv-dib-marco', x: 0.5, y: 0.5, rx: 3, fill: 'none' });
  private readonly borde = svg(
    'rect',
    { class: 'torv-dib-marco-hit', x: 0.5, y: 0.5, rx: 3, fill: 'none' },
    svg('title', null, BORDE),
  );
  pintados: readonly Pintado[] = [];
  private conMarcas = false;

  constructor(
    readonly lienzo: SVGSVGElement,
    id: string,
  ) {
    this.trama = tramasDe(lienzo, id);
    lienzo.append(this.marco, this.borde);
  }

  tamano(w: number, h: number): void {
    for (const rect of [this.marco, this.borde]) {
      rect.setAttribute('width', String(Math.max(1, w - 1)));
      rect.setAttribute('height', String(Math.max(1, h - 1)));
    }
  }

  private hace(t: Trazo): Pintado {
    const { visible, agarre } = pintaPar(t, this.trama, 'torv-dib-linea', true);
    const clase = t.t === 'grupo' ? 'torv-dib-obj is-grupo' : 'torv-dib-obj';
    const el = svg('g', { class: clase, transform: transformDe(t) || null }, visible, agarre);
    return { t, el, linea: visible, sel: false };
  }

  pinta(trazos: readonly AlgunTrazo[], elegidos: readonly number[]): void {
    const antes = this.pintados;
    let sueltos: Map<Trazo, Pintado> | null = null;
    const marcados = new Set(elegidos.map((i) => trazos[i]));
    const ahora: Pintado[] = [];
    // so many at the back are as before: a new stroke comes after all of them
    let igual = 0;
    for (const t of trazos) {
      if (!conocido(t)) continue;
      let p = antes[ahora.length];
      if (p?.t === t && igual === ahora.length) igual++;
      else if (p?.t !== t) {
        if (igual < antes.length) sueltos ??= new Map(antes.map((x) => [x.t, x]));
        p = sueltos?.get(t) ?? this.hace(t);
      }
      ahora.push(p);
    }
    this.pintados = ahora;
    if (igual < ahora.length || igual < antes.length) this.ordena(antes, igual);
    this.marca(marcados);
  }

  private marca(marcados: ReadonlySet<AlgunTrazo | undefined>): void {
    if (marcados.size === 0 && !this.conMarcas) return;
    this.conMarcas = marcados.size > 0;
    for (const p of this.pintados) {
      const sel = marcados.has(p.t);
      if (sel === p.sel) continue;
      p.sel = sel;
      p.linea.classList.toggle('is-sel', sel);
    }
  }

  /** Takes away what is gone, and puts what is new or moved in its place. */
  private ordena(antes: readonly Pintado[], igual: number): void {
    const quedan = new Set(this.pintados.slice(igual));
    for (const p of antes.slice(igual)) if (!quedan.has(p)) p.el.remove();
    let previo: Element = this.pintados[igual - 1]?.el ?? this.borde;
    for (const { el } of this.pintados.slice(igual)) {
      if (previo.nextSibling !== el) previo.after(el);
      previo = el;
    }
  }

  atenua(t: AlgunTrazo, on: boolean): void {
    this.pintados.find((p) => p.t === t)?.el.classList.toggle('is-borrando', on);
  }

  /** The stroke that a pressed element belongs to. */
  trazoDe(nodo: EventTarget | null): Trazo | null {
    const el = nodo instanceof Element ? nodo.closest('.torv-dib-obj') : null;
    return this.pintados.find((p) => p.el === el)?.t ?? null;
  }
}
