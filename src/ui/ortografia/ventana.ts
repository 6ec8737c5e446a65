/*
 * Drives the panel that takes the user through a sheet's findings one at a time. `revisa` fetches
 * a fresh list from the Revision, chooses an index and hands over to `pinta`, which fills the
 * panel and marks the ranges in the sheet. Changes, omissions and new dictionary words go to the
 * Revision first and then to `sigue`, which fetches the list again and goes on after the place
 * just dealt with. List, index and chosen suggestion belong together: a new list brings a new
 * index and sets the suggestion back to the first. The panel is built on the first opening and
 * afterwards just hidden and shown.
 */
import type { RegionTexto } from '../../core/ajenos';
import type { ServiciosApp } from '../../core/servicios';
import { focoHondo } from '../../kits/dom';
import { TORV } from '../../torv';
import { devuelveFocoSiSeVe } from '../campo-con-foco';
import { acerca, indice, marca, rangoDe, textos } from '../textos';
import { creaPanel, type Panel } from './panel';
import { pintaAviso, pintaModo, pintaOpciones, pintaSugerencias } from './pinta';
import type { AvisoTexto, Revision } from './revision';

const TODOS = 'torv-orto';
/**
 * The current finding has a group of its own and is left out of the other, so one range is not
 * marked twice.
 */
const ACTUAL = 'torv-orto-actual';

/**
 * Escape pressed inside one of these is left to it and does not close the panel.
 */
const EN_OTRO = 'input, textarea, select, math-field, [contenteditable="true"], .torv-modal, .torv-menu';

/** The panel that goes with the user from one fault to the next. */
export class Ventana {
  private panel: Panel | null = null;
  private lista: AvisoTexto[] = [];
  /**
   * Position in the list, or -1 when the list is empty, which makes `aviso` undefined.
   */
  private actual = -1;
  /**
   * Position among the suggestions of the current finding; back to 0 whenever another finding is
   * shown.
   */
  private sel = 0;
  /** What had the focus when it was opened. */
  private antes: Element | null = null;
  /** The panel is changing texts: they need not be looked at again for it. */
  private cambiando = false;

  constructor(
    private readonly r: Revision,
    private readonly alCerrar: () => void,
  ) {}

  private get app(): ServiciosApp {
    return this.r.app;
  }

  /**
   * Before the first opening there is no panel, and `undefined === false` makes that count as
   * closed.
   */
  get abierta(): boolean {
    return this.panel?.el.hidden === false;
  }

  /**
   * Also runs from the panel's own button for looking again, so it has to work while the panel is
   * already open.
   */
  async abre(): Promise<void> {
    if (textos(this.app.doc).length === 0) {
      const nada = 'No hay textos en la hoja que revisar: la revisión de ortografía mira las regiones de texto.';
      this.app.toast(nada, { tipo: 'info' });
      return;
    }
    TORV.BuscarUI?.cierra();
    // Built once and kept, because `crea` also adds listeners to the document and the window that
    // would otherwise pile up.
    const panel = (this.panel ??= this.crea());
    // When the focus is already in the panel the earlier element is kept; otherwise closing would
    // try to return to the panel itself.
    if (!panel.el.contains(document.activeElement)) this.antes = focoHondo();
    panel.el.hidden = false;
    this.coloca();
    panel.cuenta.textContent = 'Revisando…';
    await this.r.vocabulario.lee();
    // closed while the dictionary was thinking
    if (!this.abierta) return;
    this.r.vocabulario.olvida();
    pintaModo(panel, this.r);
    this.revisa();
    this.pintaOpciones();
    // A disabled button cannot take the focus, so with nothing to change it goes to the closing
    // button.
    (panel.cambia.disabled ? panel.cierra : panel.cambia).focus({ preventScroll: true });
  }

  cierra(): void {
    if (!this.panel || !this.abierta) return;
    // Read before hiding, since a hidden element can lose the focus. Somebody who was writing in
    // the sheet, outside the panel, keeps the focus there.
    const conFoco = this.panel.el.contains(document.activeElement);
    this.panel.el.hidden = true;
    for (const nombre of [TODOS, ACTUAL]) marca(nombre, []);
    if (conFoco && !devuelveFocoSiSeVe(this.app, this.antes)) this.app.sheet.enfoca();
    this.alCerrar();
  }

  private crea(): Panel {
    const panel = creaPanel({
      cambia: (todas) => this.cambia(todas),
      omite: (todas) => this.omite(todas),
      anade: () => void this.anade(),
      mueve: (paso) => this.mueve(paso),
      denuevo: () => void this.abre(),
      cierra: () => this.cierra(),
    });
    panel.el.addEventListener('keydown', (ev) => this.tecla(ev, panel));
    document.body.append(panel.el);
    // For Escape pressed outside the panel. Keys pressed inside do not get here, because `tecla`
    // stops them on their way up.
    document.addEventListener('keydown', (ev) => {
      if (ev.key !== 'Escape' || ev.defaultPrevented || !this.abierta) return;
      if (!(ev.target instanceof Element && ev.target.closest(EN_OTRO))) this.cierra();
    });
    window.addEventListener('resize', () => this.abierta && this.coloca());
    return panel;
  }

  /** Beside the paper where there is room for it; on a telephone, at the foot. */
  private coloca(): void {
    // Eight pixels below the top of the canvas: a top of 63.6 rounds to 64 and gives 72px. It
    // depends on the layout, so it is measured again on each resize.
    const { top } = this.app.sheet.els.canvas.getBoundingClientRect();
    this.panel!.el.style.setProperty('--orto-top', `${Math.round(top) + 8}px`);
  }

  private tecla(ev: KeyboardEvent, panel: Panel): void {
    ev.stopPropagation();
    const blanco = ev.target as HTMLElement;
    // Tested before the fields are let through, so Escape closes the panel from an input too,
    // while Enter and the arrows stay with the field.
    if (ev.key === 'Escape') this.cierra();
    else if (blanco.matches('input, summary')) return;
    else if (ev.key === 'Enter') {
      // Other buttons keep their own Enter. On the change button and on a suggestion it applies
      // the chosen suggestion, and `preventDefault` below stops the button's own click from doing
      // it a second time.
      const otro = blanco.closest('button');
      if (otro && otro !== panel.cambia && !otro.matches('.torv-orto-sug')) return;
      this.cambia(false);
    } else if (ev.key === 'ArrowDown') this.elige(this.sel + 1);
    else if (ev.key === 'ArrowUp') this.elige(this.sel - 1);
    else return;
    ev.preventDefault();
  }

  // --- what is shown -------------------------------------------------------------------------------------------------

  private get aviso(): AvisoTexto | undefined {
    return this.lista[this.actual];
  }

  /** Looks at the sheet again and goes to one of its findings. */
  private revisa({ cual = (): number => 0, muestra = true } = {}): void {
    this.lista = this.r.deHoja();
    // `cual` is a function because it searches the list that was just replaced. When it finds
    // nothing it gives -1, which becomes 0: the round starts again at the first finding.
    this.actual = this.lista.length === 0 ? -1 : Math.max(0, cual());
    this.sel = 0;
    this.pinta(muestra);
  }

  private pinta(muestra: boolean): void {
    const { panel, aviso, lista, actual } = this;
    if (!panel) return;
    panel.cuenta.textContent = aviso ? `${actual + 1} de ${lista.length}` : '';
    panel.cuenta.title = aviso ? `Aviso ${actual + 1} de ${lista.length} en toda la hoja` : '';
    pintaAviso(panel, aviso, textos(this.app.doc).length, this.r.vocabulario.hay);
    if (aviso) this.pintaSugerencias(panel, aviso);
    this.marca(muestra);
    // keys must still reach the panel when its button can no longer be pressed
    const foco = document.activeElement;
    if (!foco || foco === document.body || (foco instanceof HTMLButtonElement && foco.disabled)) panel.cierra.focus();
  }

  private pintaSugerencias(panel: Panel, aviso: AvisoTexto): void {
    pintaSugerencias(panel, aviso, this.r, this.sel, {
      elige: (i) => this.elige(i),
      cambia: () => this.cambia(false),
    });
  }

  private elige(i: number): void {
    const { panel, aviso } = this;
    const n = aviso ? this.r.sugerenciasDe(aviso).length : 0;
    if (!panel || !aviso || n === 0) return;
    // Goes round at both ends: with 3 suggestions, down from 2 gives (3 + 3) % 3 = 0, and up from
    // 0 gives (-1 + 3) % 3 = 2.
    this.sel = (i + n) % n;
    this.pintaSugerencias(panel, aviso);
  }

  private marca(muestra: boolean): void {
    const { aviso, lista } = this;
    // One index for each text, shared by all its findings, and built anew because the texts may
    // have changed since the last marking.
    const indices = new Map([...new Set(lista.map(({ reg }) => reg))].map((reg) => [reg, indice(reg.cuerpo)]));
    const rango = ({ reg, a, b }: AvisoTexto): Range | null => rangoDe(indices.get(reg)!, a, b);
    // A finding whose range can no longer be made gives an empty list, which `flatMap` drops.
    marca(
      TODOS,
      lista.flatMap((otro) => (otro === aviso ? [] : (rango(otro) ?? []))),
    );
    const aqui = aviso && rango(aviso);
    marca(ACTUAL, aqui ? [aqui] : [], 1);
    if (aqui && muestra) acerca(this.app.sheet.els.canvas, aqui);
  }

  private pintaOpciones(): void {
    const { panel, r } = this;
    if (!panel) return;
    // The word list must have changed before anything is drawn from it. `alCambiarHoja` then looks
    // at the sheet again without losing the place.
    const tras = async (hecho: Promise<void>): Promise<void> => {
      await hecho;
      pintaModo(panel, r);
      this.pintaOpciones();
      this.alCambiarHoja();
    };
    pintaOpciones(panel, r, {
      revisa: () => this.revisa(),
      quita: (palabra) => void tras(r.vocabulario.quita(palabra)),
      ciencias: (on) => void tras(r.vocabulario.ciencias(on)),
    });
  }

  // --- what the user does --------------------------------------------------------------------------------------------

  mueve(paso: 1 | -1): void {
    const n = this.lista.length;
    if (n === 0) return;
    // Adding n keeps the remainder from going negative: with 5 findings, back from 0 gives (0 - 1
    // + 5) % 5 = 4.
    this.actual = (this.actual + paso + n) % n;
    this.sel = 0;
    this.pinta(true);
  }

  /** Goes on from a place of a text, in reading order; from the end to the beginning. */
  private sigue(reg: RegionTexto, desde: number, muestra = true): void {
    const orden = textos(this.app.doc);
    const aqui = orden.indexOf(reg);
    // Relies on the list being in reading order, so the first match is the nearest one ahead. If
    // the text has left the sheet, `aqui` is -1 and the first finding of the list matches.
    const cual = (): number =>
      this.lista.findIndex((h) => (h.reg === reg ? h.a >= desde : orden.indexOf(h.reg) > aqui));
    this.revisa({ cual, muestra });
  }

  cambia(todas: boolean): void {
    const { aviso, r } = this;
    const s = aviso && r.sugerenciasDe(aviso)[this.sel];
    if (!aviso || !s) return;
    // Changing a text can bring a call to `alCambiarHoja`, which does nothing while this is set.
    // The `finally` clears it even when a change throws, or the panel would stop following the
    // sheet.
    this.cambiando = true;
    try {
      if (todas) {
        const n = r.cambiaIguales(this.lista, aviso, s);
        const cuantas = `${n} ${n === 1 ? 'aparición' : 'apariciones'}`;
        this.app.toast(`Se cambiaron ${cuantas}. Ctrl+Z lo deshace de una vez.`, { tipo: 'ok' });
      } else {
        // What was typed before becomes a step of its own; `cambiaIguales` does the same for its
        // texts.
        aviso.reg.commitNow();
        r.cambia(aviso.reg, [s]);
      }
    } finally {
      this.cambiando = false;
    }
    // Goes on behind the new text: five letters put in at 20 mean that the search starts at 25.
    this.sigue(aviso.reg, s.a + s.por.length);
  }

  omite(todas: boolean): void {
    const { aviso, r } = this;
    if (!aviso) return;
    if (todas) r.omiteTodas(aviso);
    else r.omite(aviso);
    // The text stays as it is, so one character past the start is enough to pass this finding and
    // still reach one that overlaps it.
    this.sigue(aviso.reg, aviso.a + 1);
  }

  async anade(): Promise<void> {
    const { aviso, r } = this;
    if (aviso?.tipo !== 'palabra') return;
    const { texto, reg, a } = aviso;
    const hecho = await r.vocabulario.anade(texto, aviso.inicio === true);
    if ('error' in hecho) {
      const porque = hecho.error ? `: ${hecho.error}` : '.';
      this.app.toast(`No se pudo añadir «${texto}» al diccionario${porque}`, { tipo: 'warn' });
      return;
    }
    const otra = hecho.formas[1] ? ` (también «${hecho.formas[1]}», para cuando empiece una frase)` : '';
    this.app.toast(`«${texto}» está en tu diccionario${otra}.`, { tipo: 'ok' });
    // The panel may have been closed during the wait; the word is added all the same.
    if (!this.abierta) return;
    this.sigue(reg, a + 1);
    this.pintaOpciones();
  }

  /** The sheet changed under the open panel: it stays at the same place. */
  alCambiarHoja(): void {
    if (this.cambiando || !this.abierta) return;
    const { aviso } = this;
    // While the text is still in the page, the search starts at the same finding. If it was
    // removed, the list starts from the top. Neither scrolls the sheet, which would pull it away
    // from somebody who is writing.
    if (aviso?.reg.cuerpo.isConnected) this.sigue(aviso.reg, aviso.a, false);
    else this.revisa({ muestra: false });
  }
}
