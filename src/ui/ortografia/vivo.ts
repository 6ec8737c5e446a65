/*
 * Keeps the rule findings of all texts underlined in the sheet and offers their corrections on a
 * right click. `pinta` collects the findings, reusing those of unchanged texts, and `marca`
 * highlights the ones near the view, again after a scroll without reading the texts anew. The menu
 * searches the same collected findings, so clearing them takes away both marks and menu.
 * Dictionary words are left out here; they belong to the panel.
 */
import type { RegionTexto } from '../../core/ajenos';
import type { OpcionMenu } from '../../core/documento/tipos';
import { Ortografia, type Sugerencia } from '../../math/textos/ortografia';
import { cercaDeVista, indice, marca, rangoDe, textos } from '../textos';
import type { AvisoTexto, Revision } from './revision';

const MARCA = 'torv-orto-vivo';
const LARGO = 70;
/** After this a scroll has come to rest. */
const REPOSO = 120;

interface Vivo {
  aviso: AvisoTexto;
  /**
   * A Range is live: the browser moves it along as the text around it is edited, while the offsets
   * in `aviso` stay as they were found.
   */
  rango: Range;
}

interface Visto {
  /** What the findings hang on. */
  clave: string;
  vivos: Vivo[];
}

/**
 * Counts the ellipsis in: a text of 100 characters becomes its first 68 and the sign, 69 in all.
 */
const corto = (texto: string): string => (texto.length > LARGO ? `${texto.slice(0, LARGO - 2)}…` : texto);

/** Underlines what the rules find while somebody writes; a right click there offers the change. */
export class Subrayado {
  /**
   * Held weakly, so that a text removed from the sheet does not stay in memory for its findings.
   */
  private vistos = new WeakMap<RegionTexto, Visto>();
  /**
   * Findings of the whole sheet, in view or not, in reading order.
   */
  private vivos: Vivo[] = [];

  constructor(
    private readonly r: Revision,
    private readonly abrePanel: () => void,
  ) {
    // the text keeps the event for the browser's own menu
    document.addEventListener('contextmenu', (ev) => this.alMenu(ev), { capture: true });
    let reloj: ReturnType<typeof setTimeout> | undefined;
    r.app.sheet.els.canvas.addEventListener('scroll', () => {
      clearTimeout(reloj);
      reloj = setTimeout(() => this.vivos.length > 0 && this.marca(), REPOSO);
    });
  }

  quita(): void {
    // Emptied as well as unmarked; otherwise the next scroll would bring the marks back.
    this.vivos = [];
    marca(MARCA, []);
  }

  pinta(): void {
    // Without the browser's Highlight there is nothing to draw with, and so no menu on invisible
    // marks either.
    if (!this.r.opciones.subrayar || typeof Highlight === 'undefined') {
      this.quita();
      return;
    }
    this.vivos = textos(this.r.app.doc).flatMap((reg) => this.deTexto(reg));
    this.marca();
  }

  /** With every key the browser looks at all marks again: only those in view are made. */
  private marca(): void {
    const { canvas } = this.r.app.sheet.els;
    const aLaVista = new Map<RegionTexto, boolean>();
    const visto = (reg: RegionTexto): boolean => {
      // Asked once for each text and marking. A remembered `false` counts as an answer, since `??`
      // passes over just null and undefined.
      const ya = aLaVista.get(reg) ?? cercaDeVista(canvas, reg.cuerpo);
      aLaVista.set(reg, ya);
      return ya;
    };
    marca(
      MARCA,
      this.vivos.flatMap(({ aviso, rango }) => (visto(aviso.reg) ? rango : [])),
    );
  }

  /** Of a text that has not changed, what was found before. */
  private deTexto(reg: RegionTexto): Vivo[] {
    // Changes with each omission, with the `normas` option and with the text: 3 omissions, the
    // option on and `<p>Hola</p>` give `3true<p>Hola</p>`.
    const clave = `${this.r.omisiones}${this.r.opciones.normas}${reg.html}`;
    const visto = this.vistos.get(reg);
    // Equal HTML is not enough: if the nodes were built again, the old ranges hang on nodes
    // outside the page.
    if (visto?.clave === clave && visto.vivos.every(({ rango }) => rango.startContainer.isConnected))
      return visto.vivos;
    const i = indice(reg.cuerpo);
    const vivos = this.r.deTexto(reg, false, i).flatMap((aviso) => {
      const rango = rangoDe(i, aviso.a, aviso.b);
      return rango ? [{ aviso, rango }] : [];
    });
    this.vistos.set(reg, { clave, vivos });
    return vivos;
  }

  private en(x: number, y: number): Vivo | undefined {
    const dentro = ({ left, right, top, bottom }: DOMRect): boolean =>
      x >= left && x <= right && y >= top && y <= bottom;
    // A finding broken over two lines has several rectangles, each tested by itself. Both they and
    // the pointer are measured from the window.
    return this.vivos.find(({ rango }) => Array.from(rango.getClientRects()).some(dentro));
  }

  private alMenu(ev: MouseEvent): void {
    if (!(ev.target instanceof Element && ev.target.closest('.torv-tx-body'))) return;
    const vivo = this.en(ev.clientX, ev.clientY);
    if (!vivo) return;
    ev.preventDefault();
    ev.stopImmediatePropagation();
    const { aviso, rango } = vivo;
    const opciones: OpcionMenu[] = [
      ...aviso.sugerencias.map((s) => ({
        label: `Cambiar por «${s.ver}»`,
        icon: 'fa-solid fa-wand-magic-sparkles',
        run: () => this.cambia(aviso, s),
      })),
      {
        label: 'Omitir',
        icon: 'fa-solid fa-eye-slash',
        hint: corto(aviso.mensaje),
        run: () => {
          // The live range is handed over because the offsets may be out of date by now.
          this.r.omite(aviso, rango);
          this.pinta();
        },
      },
      { sep: true },
      { label: 'Revisar ortografía…', icon: 'fa-solid fa-spell-check', hint: 'F7', run: this.abrePanel },
    ];
    this.r.app.menu(opciones, ev.clientX, ev.clientY);
  }

  /** The text may have moved since: the same fault is looked for again, the nearest one. */
  private cambia(aviso: AvisoTexto, s: Sugerencia): void {
    const { reg, regla, texto, a } = aviso;
    const t = indice(reg.cuerpo).texto;
    const iguales = Ortografia.revisa(t, { normas: this.r.opciones.normas }).filter(
      (h) => h.regla === regla && t.slice(h.a, h.b) === texto,
    );
    // With the fault found at 10 and now present at 14 and 60, the distances are 4 and 50, so the
    // one at 14 is taken.
    const ahora = iguales.toSorted((x, y) => Math.abs(x.a - a) - Math.abs(y.a - a))[0];
    if (ahora) {
      reg.commitNow();
      // The rules have just been run again, so the suggestion comes with offsets that fit the
      // present text; the old one could hit the wrong characters.
      this.r.cambia(reg, [ahora.sugerencias.find(({ por }) => por === s.por) ?? ahora.sugerencias[0]!]);
    } else this.r.app.toast('Ese texto cambió; vuelve a intentarlo.', { tipo: 'info' });
    this.pinta();
  }
}
