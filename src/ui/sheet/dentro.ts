import type { Documento, Region, RegionRecord } from '../../core/documento/tipos';
import { porFotograma } from '../../kits/dom';
import { ENFOCABLES } from '../../kits/dom/foco';

/**
 * What one presses to do something inside a region; `data-dentro` marks parts that are pressed to be chosen. A press on
 * anything else, also on a drawing, means the region.
 */
const MANDOS =
  'input, textarea, select, button, a[href], label, summary, math-field, .torv-mf-sitio, [data-dentro], [contenteditable]:not([contenteditable="false"])';

const COMUNES = new Set(['id', 'x', 'y', 'w', 'h', 'z', 'locked', 'style']);

/** An element that had the focus, with what stood beside it and beside all that it stood in. */
type Rastro = { nodo: Element; antes: Element | null; despues: Element | null }[];

const idDe = (nodo: Element | null | undefined): string | null => {
  const suyo = nodo?.closest<HTMLElement>('.torv-region, [data-region]');
  return suyo?.dataset.region ?? suyo?.dataset.id ?? null;
};

/** The region that has the focus, in itself or in a card of its own. */
export const regionDelFoco = (): string | null => idDe(document.activeElement);

function rastroDe(nodo: Element): Rastro {
  const rastro: Rastro = [];
  for (let n: Element | null = nodo; n && !n.matches('.torv-region, [data-region]'); n = n.parentElement) {
    rastro.push({ nodo: n, antes: n.previousElementSibling, despues: n.nextElementSibling });
  }
  return rastro;
}

const seVe = (n: HTMLElement): boolean => n.isConnected && n.checkVisibility() && !n.matches(':disabled');

function enfocables(donde: Element | null): HTMLElement[] {
  if (!donde?.isConnected) return [];
  const todos = [...donde.querySelectorAll<HTMLElement>(ENFOCABLES)];
  return [...(donde.matches(ENFOCABLES) ? [donde as HTMLElement] : []), ...todos].filter(seVe);
}

/** The place of an element among all that can have the focus in its region or card, and what tells it from the others. */
interface Puesto {
  caja: Element;
  i: number;
  senas: string;
}

const senasDe = (n: HTMLElement): string => [n.localName, n.dataset.clave, n.ariaLabel, n.title, n.className].join('|');

const paradas = (caja: Element): HTMLElement[] => [...caja.querySelectorAll<HTMLElement>(ENFOCABLES)];

function puestoDe(nodo: Element): Puesto | null {
  const caja = nodo.closest('.torv-region, [data-region]');
  const todas = caja ? paradas(caja) : [];
  return caja && { caja, i: todas.indexOf(nodo as HTMLElement), senas: senasDe(nodo as HTMLElement) };
}

/** What has taken its place in a content made anew, or what stands `pasos` farther on. */
function enPuesto({ caja, i, senas }: Puesto, pasos = 0): HTMLElement | undefined {
  const todas = paradas(caja);
  const iguales = [...todas.keys()].filter((k) => senasDe(todas[k]!) === senas);
  const j = iguales.sort((a, b) => Math.abs(a - i) - Math.abs(b - i))[0];
  if (i < 0 || j === undefined) return undefined;
  const desde = pasos < 0 ? todas.slice(0, j).reverse() : todas.slice(j + pasos);
  return desde.find((p) => seVe(p) && p.tabIndex >= 0);
}

/** What stands now nearest to something that has gone: after it, before it, around it. */
function cercaDe(rastro: Rastro): HTMLElement | undefined {
  for (const { nodo, antes, despues } of rastro) {
    const hallado = enfocables(despues)[0] ?? enfocables(antes).at(-1) ?? enfocables(nodo)[0];
    if (hallado) return hallado;
  }
  return undefined;
}

/**
 * Where the user is busy: inside the chosen region, or with it as a whole. A button, a field or a card of it that is used
 * often goes away, and the focus with it; the next key is still meant for what is inside.
 */
export class Dentro {
  private id: string | null = null;
  /** What the chosen region held when it was last looked at. */
  private visto: RegionRecord | null = null;
  private rastro: Rastro = [];
  private puesto: Puesto | null = null;
  /** The drawing that was pressed last: it takes the focus, and is the region all the same. */
  private pulsado: Element | null = null;
  /** What a press of Tab has still to do. */
  private porAcabar: (() => void) | null = null;
  private readonly repasa = porFotograma(() => this.recobraFoco());

  constructor(private readonly doc: Documento) {
    const opciones = { capture: true };
    document.addEventListener('pointerdown', (ev) => this.alPulsar(ev), opciones);
    document.addEventListener('focusin', ({ target }) => this.alEnfocar(target as Element), opciones);
    document.addEventListener(
      'keydown',
      (ev) => {
        this.acabaTab();
        this.recobraFoco();
        if (ev.key === 'Tab') this.sigueTab(ev);
        this.repasa();
      },
      opciones,
    );
    document.addEventListener('click', () => this.repasa(), opciones);
    document.addEventListener('keyup', (ev) => {
      this.acabaTab();
      if (ev.key === 'Escape' && !this.conFoco()) this.sale();
    });
    doc.on('update', (r) => {
      if (r?.selected && this.cambiaDentro(r) && !doc.history.recorriendo) this.id = r.id;
    });
    doc.on('select', (ids) => {
      if (ids.length !== 1 || ids[0] !== this.id) this.sale();
      this.visto = { ...doc.selected()[0]?.data } as RegionRecord;
    });
    doc.history.onChange(() => this.repasa());
  }

  /** The region that is chosen and in which the user is doing something; null when it is meant as a whole, or none is. */
  get region(): string | null {
    return this.id !== null && this.doc.selection.has(this.id) ? this.id : null;
  }

  /** From now on the chosen region is meant as a whole. */
  sale(): void {
    this.id = null;
    this.rastro = [];
  }

  /** Something changed that is the region's own, not its place or look. */
  private cambiaDentro({ data }: Region): boolean {
    const antes = this.visto;
    this.visto = { ...data };
    return antes !== null && Object.keys(data).some((k) => !COMUNES.has(k) && data[k] !== antes[k]);
  }

  private conFoco(): boolean {
    return regionDelFoco() !== null && !document.activeElement!.matches('.torv-region');
  }

  private alPulsar({ target }: PointerEvent): void {
    const nodo = target as Element;
    const id = idDe(nodo);
    this.pulsado = null;
    const enHoja = nodo.closest?.('.torv-canvas');
    if (id === null && !enHoja) return;
    const asa = nodo.closest('.torv-handle');
    const mando = nodo.closest(MANDOS) || nodo.closest('[data-region]');
    this.id = id !== null && !asa && mando ? id : null;
    if (!mando) this.pulsado = nodo;
  }

  private alEnfocar(nodo: Element): void {
    const id = idDe(nodo);
    if (id === null || nodo.matches('.torv-region')) return;
    if (nodo === this.pulsado) return;
    this.id = id;
    this.rastro = rastroDe(nodo);
    this.puesto = puestoDe(nodo);
  }

  /** A field that is left with Tab tells of its change, and the next one may be made anew before the focus gets there. */
  private sigueTab({ target, shiftKey }: KeyboardEvent): void {
    const nodo = target as Element;
    const puesto = idDe(nodo) === null ? null : puestoDe(nodo);
    if (!puesto) return;
    const acaba = (): void => {
      if (nodo.isConnected) return;
      // who makes its fields anew gives the focus back to the one that has just been left
      const foco = puesto.caja.querySelector(':focus');
      if (foco && foco !== enPuesto(puesto)) return;
      const otro = enPuesto(puesto, shiftKey ? -1 : 1);
      otro?.focus({ preventScroll: true });
      if (otro instanceof HTMLInputElement) otro.select();
    };
    // keys that follow at once come before any timer
    this.porAcabar = acaba;
    setTimeout(() => this.porAcabar === acaba && this.acabaTab());
  }

  private acabaTab(): void {
    const acaba = this.porAcabar;
    this.porAcabar = null;
    acaba?.();
  }

  /** The focus of something that has gone stays near it, inside the region. */
  private recobraFoco(): void {
    const [primero] = this.rastro;
    if (!primero || this.region === null || seVe(primero.nodo as HTMLElement)) return;
    const foco = document.activeElement;
    if (foco && foco !== document.body && !foco.matches('.torv-region, .torv-canvas')) return;
    const cerca = (this.puesto && enPuesto(this.puesto)) ?? cercaDe(this.rastro);
    this.rastro = [];
    cerca?.focus({ preventScroll: true });
  }
}
