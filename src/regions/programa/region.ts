/*
 * Keeps a working copy of a block program, draws it as cards with formula fields, and has the
 * graph run it. Edits land in the copy, then go to the saved data either after a pause or at once;
 * a change from elsewhere is spotted because saved data and copy differ. Whether to compute again
 * is decided by comparing one text of program and trial input with the one the graph last took,
 * and a slow program waits longer. Each result comes back through onResult, which may hold an
 * error back while somebody writes, then hands it to the header, cards and side views.
 */
import type { Bloque } from '../../core/documento/contenido';
import type { OpcionMenu } from '../../core/documento/tipos';
import type { EspecGrafo, Resultado } from '../../core/grafo/tipos';
import { isUnit } from '../../core/unidades/lee';
import { mismosDatos } from '../../kits/comun';
import { el, focoDentro, porFotograma } from '../../kits/dom';
import {
  type ArbolPrograma,
  type Corrida,
  type NodoPrograma,
  Programa,
  type TextoCampo,
} from '../../math/programa/bloques';
import { nombresDe } from '../../math/programa/bloques/nombres';
import { pide } from '../../torv';
import { BaseRegion, textoDeTecla } from '../base';
import { bienvenida, estaVacio } from './bienvenida';
import { Cabecera } from './cabecera';
import { Caja } from './caja';
import { creaCampo } from './campo';
import { conserva } from './conserva';
import { contenido } from './contenido';
import { recogeCorto } from './corto';
import { leeDatos } from './datos';
import { alPulsarFlecha } from './edita';
import { enTexto } from './en-texto';
import { especDe } from './grafo';
import { enciende, figuraDe, marca, pintaSalida, señala, tarjetaDe } from './marcas';
import { alMenuDeTeclado } from './menus/bloque';
import { alTabular } from './tabula';
import { pintaLista } from './tarjetas';
import type { CampoBloque, DatosPrograma, OpcionesCampo, PanelAbierto } from './tipos';
import { abreAsistente } from './ventanas/asistente';
import { abreEjemplos } from './ventanas/galeria';
import { apilaFlujo } from './vistas/flujo';
import { Panel } from './vistas/panel';
import { Prueba } from './vistas/prueba';
import { Traza } from './vistas/traza';

/**
 * A new region is never wider than this nor narrower than 340: a window of 390 px gives round(390
 * / 0.85) - 44 = 415, one of 1200 px stays at 520.
 */
const ANCHO = 520;
/** On a phone a new one is as wide as what is seen of the paper while somebody writes there. */
const anchoNuevo = (): number => Math.max(340, Math.min(ANCHO, Math.round(innerWidth / 0.85) - 44));
/** From the last key until the result, in ms. */
const PAUSA = 160;
/** A program that takes longer would hold up whoever goes on writing it: its result waits this many times as long. */
const LENTO = 50;
/**
 * After a run of 200 ms the next one waits 600 ms.
 */
const VECES = 3;
/** What is wrong where somebody writes is told once the keys have rested this long. */
const CALMA = 900;

/** What a flowchart has at its sides, and what a printer leaves free. */
const LADOS_FLUJO = 30;
const BORDE_PAPEL = 40;

/** A program built out of blocks, whose lines are formulas like those of the sheet. */
export class ProgramaRegion extends BaseRegion<DatosPrograma> {
  protected override readonly marco = 'tarjeta';
  static validateData = leeDatos;
  protected override readonly alEscribir = 'Editar programa';
  /**
   * A clone of the saved program, so that edits made here leave this.data alone until they are
   * written, and the two can be compared.
   */
  prog: ArbolPrograma;
  /**
   * The run as the views show it: null while there is none, and without its error while that is
   * held back.
   */
  _res: Corrida | null = null;
  _falta: string | null = null;
  readonly bloques = new Map<string, HTMLElement>();
  /**
   * Kept in document order, since pasa takes the neighbour by its index.
   */
  readonly campos: CampoBloque[] = [];
  readonly cuerpo = el('div', { class: 'torv-pr-cuerpo torv-interactive' });
  private readonly salida = el('div', { class: 'torv-pr-salida', hidden: true });
  private readonly saluda = bienvenida(this);
  /**
   * Set in render, not in the constructor. Until then it is undefined, and onResult, reemplaza and
   * alCambiar read that as "nothing is drawn yet".
   */
  private cabecera!: Cabecera;
  private prueba!: Prueba;
  private panel!: Panel;
  private traza!: Traza;
  private caja!: Caja;
  /**
   * One timer for both the pause after a key and the longer wait of a slow program, so starting
   * one has to cancel the other.
   */
  private reloj: ReturnType<typeof setTimeout> | undefined;
  private calma: ReturnType<typeof setTimeout> | undefined;
  /** The last result has an error that is not told while somebody builds there. */
  private callado = false;
  /** How long the last run took. */
  private tardo = 0;
  /** What the graph computes with. */
  private registrado: unknown = null;
  /** What waits for its turn, since it would take long. */
  private enEspera: string | null = null;

  constructor(...args: ConstructorParameters<typeof BaseRegion>) {
    super(...args);
    // A width that came with the saved data wins.
    this.w ??= anchoNuevo();
    this.prog = structuredClone(this.data.prog);
  }

  get esFuncion(): boolean {
    return Programa.esFuncionProg(this.prog);
  }

  // --- the graph -----------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo {
    // Noted each time the graph gets a specification, also through relee, so later comparisons are
    // made with what it really has.
    this.registrado = this.loQueCalcula();
    const espec = especDe(this);
    return {
      ...espec,
      // Wrapped only to time the run: recalcula and alCambiar read tardo to choose between
      // computing now and waiting.
      evalFn: (ambito, ctx) => {
        const inicio = performance.now();
        const r = espec.evalFn!(ambito, ctx);
        this.tardo = performance.now() - inicio;
        return r;
      },
      relee: () => this.graphSpec(),
    };
  }

  /**
   * Text of all that a new run is asked for: program and trial input. Opening a panel or the trace
   * leaves it the same, so nothing is computed again.
   */
  private loQueCalcula(): string {
    return JSON.stringify([this.prog, this.ahora.prueba]);
  }

  override recalcula(): void {
    const ahora = this.loQueCalcula();
    // The same text is waiting already. Starting its timer afresh would put the result off with
    // every call.
    if (ahora === this.enEspera) return;
    clearTimeout(this.reloj);
    this.enEspera = null;
    // Comes after the timer is cleared: a change taken back before its turn must not run any more.
    if (ahora === this.registrado) return;
    // The trial run is made only if the last one took over 50 ms; a quick program goes straight to
    // the graph.
    if (this.tardo <= LENTO || this.acabaPronto()) {
      super.recalcula();
      return;
    }
    this.enEspera = ahora;
    // Calls the base method and not this one, which would find the last run still slow and wait
    // again.
    this.reloj = setTimeout(() => {
      this.enEspera = null;
      super.recalcula();
    }, VECES * this.tardo);
  }

  /** The last run was slow. Whoever has just mended an endless loop sees it at once all the same. */
  private acabaPronto(): boolean {
    // A trial run against the scope the graph would give, of which only the yes or no is kept.
    // Both fields are saved first, because evaluating may overwrite what the screen is showing.
    const { _res, _falta } = this;
    try {
      const { evalFn } = especDe(this);
      const ambito = this.doc.graph.scopeFor(this.id);
      return Programa.acabaEn(LENTO, () => evalFn!(ambito, {}));
    } finally {
      // Put back even if the trial throws; the exception then goes on to the caller.
      Object.assign(this, { _res, _falta });
    }
  }

  /**
   * Each call starts the 160 ms again, so a burst of keys ends in one recalcula. For a slow
   * program its own wait comes on top: after a run of 200 ms, 160 + 600 ms in all.
   */
  _enVivo(): void {
    // A slow program with this same text has its turn set; a shorter timer here would throw that
    // wait away.
    if (this.enEspera === this.loQueCalcula()) return;
    clearTimeout(this.reloj);
    this.enEspera = null;
    this.reloj = setTimeout(() => this.recalcula(), PAUSA);
  }

  override onResult(r: Resultado): void {
    // Stored before the check on the header, so that render can replay a result that came too
    // early and sigueFoco can judge it again.
    this.lastResult = r;
    clearTimeout(this.calma);
    if (!this.cabecera) return;
    this._res = (r.extra as { programa?: Corrida } | undefined)?.programa ?? null;
    this.callado = this._res !== null && this.aMedias(this._res);
    if (this.callado) {
      // A copy without the error. The one inside lastResult keeps it, and can be told when the
      // caret moves on.
      this._res = { ...this._res!, error: undefined };
      this.muestra({ ...r, error: null });
      return;
    }
    // An error in the very block being written waits 900 ms. The next result clears that timer, so
    // going on writing keeps it from showing.
    const bloque = this._res?.error?.bloque;
    // a formula that is half written is no mistake yet
    if (bloque && this.campoConFoco()?.id === bloque) this.calma = setTimeout(() => this.muestra(r), CALMA);
    else this.muestra(r);
  }

  /** What is still empty where somebody builds is no mistake: its hint says what goes there. */
  private aMedias({ error, visitas }: Corrida): boolean {
    // Without an error, or with the caret in no field, nothing is held back.
    const campo = this.campoConFoco();
    if (!error || !campo) return false;
    const vacio = ({ caja }: CampoBloque): boolean => caja.classList.contains('is-vacio');
    // An error tied to no block is held back only if the run got as far as visiting something and
    // some field is still empty.
    if (!error.bloque) return Object.keys(visitas).length > 0 && this.campos.some(vacio);
    // Otherwise the field with the caret must itself be empty and sit in the same card as the
    // error. A mistake in another card is told at once.
    return vacio(campo) && tarjetaDe(this, error.bloque) === tarjetaDe(this, campo.id);
  }

  private muestra(r: Resultado): void {
    this.cabecera.muestra(r);
    this.muestraCorrida();
  }

  private muestraCorrida(): void {
    this._marcaResultado();
    this.prueba.pinta();
    this.panel.pinta();
    this.traza.pinta();
  }

  /**
   * Needs no new result: _pintaBloques calls it because fresh cards carry no marks, and a change
   * of the open tables calls it too.
   */
  _marcaResultado(): void {
    marca(this, this._res);
    this.redondea();
    pintaSalida(this.salida, this._res);
  }

  private redondea(): void {
    const suyos = nombresDe(this.prog);
    // A name counts as a unit only if neither the program nor the graph uses it. With m among the
    // program's own names, m is a variable in every field.
    const esUnidad = (n: string): boolean => isUnit(n) && !suyos.has(n) && !this.doc.graph.esVariable(n);
    for (const campo of this.campos) campo.redondea(esUnidad);
  }

  // --- screen --------------------------------------------------------------------------------------------------

  override render(): void {
    // All five parts are made before anything is painted or listened to, since painting and the
    // focus handlers use them without checking.
    this.cabecera = new Cabecera(this);
    this.prueba = new Prueba(this);
    this.panel = new Panel(this);
    this.traza = new Traza(this);
    this.caja = new Caja(this);
    this.body!.append(
      ...this.cabecera.partes,
      this.saluda,
      this.prueba.el,
      this.traza.mandos,
      this.cuerpo,
      this.salida,
      this.panel.el,
      this.traza.el,
      this.caja.el,
    );
    // Caught on the way down, so arrows and Tab get here before any listener of the fields inside.
    this.cuerpo.addEventListener('keydown', (ev) => alPulsarFlecha(this, ev), { capture: true });
    this.cuerpo.addEventListener('keydown', (ev) => alTabular(this, ev), { capture: true });
    this.cuerpo.addEventListener('contextmenu', (ev) => alMenuDeTeclado(this, ev), { capture: true });
    this.el!.addEventListener('focusin', () => this.sigueFoco());
    // While focusout runs the new element does not have the focus yet. Waiting a turn keeps a step
    // from one field to the next from looking like leaving.
    this.el!.addEventListener('focusout', () => setTimeout(() => this.sigueFoco()));
    this._pintaBloques();
    this.pintaEntorno();
    this.traza.pinta();
    if (this.lastResult) this.onResult(this.lastResult);
    this.vigilaCrecimiento();
  }

  protected override mounted(): void {
    // Scroll events do not bubble; capture is what makes those of inner containers reach the
    // document.
    document.addEventListener('scroll', this.alRodar, { capture: true, passive: true });
  }

  /**
   * A field and not a method: beforeUnmount must remove the very same function that mounted added.
   */
  private readonly alRodar = (): void => {
    if (this.selected || this.el?.classList.contains('is-editing')) this.caja.sigueVista(this.el!);
    this.traza.sigueVista();
  };

  /** The page is laid out once for all that changes with a choice. */
  private readonly colocaCaja = porFotograma(() => this.caja.coloca(this.el!));

  protected override onSelect(on: boolean): void {
    if (on && this.el) this.colocaCaja();
  }

  private sigueFoco(): void {
    this.el!.classList.toggle('is-editing', focoDentro(this.el));
    this.colocaCaja();
    const campo = this.campoConFoco();
    this.caja.sigue(campo ?? null);
    // The caret has moved, so an error held back for the old place is judged again for the new
    // one.
    if (this.callado && this.lastResult) this.onResult(this.lastResult);
    // Only when the focus has left the whole region, not at each step between its fields.
    if (!focoDentro(this.el)) this._commitNow();
  }

  /**
   * Undefined also when the caret is in a plain input, such as a name, that belongs to no formula
   * field.
   */
  private campoConFoco(): CampoBloque | undefined {
    return this.campos.find((c) => c.caja.contains(document.activeElement));
  }

  /** All that hangs on the program and is no card. */
  private pintaEntorno(): void {
    this._pintaCabecera();
    this.prueba.pinta();
    this.panel.pinta();
  }

  _pintaCabecera(): void {
    this.cabecera.pinta();
    this.saluda.hidden = !estaVacio(this.prog);
  }

  _pintaBloques(enfocar?: string): void {
    this.bloques.clear();
    const lista = this._lista(this.prog.cuerpo);
    // A list that is in place already stays there: taking it out of the page would lose the caret.
    if (lista.parentElement !== this.cuerpo) this.cuerpo.replaceChildren(lista);
    // Must follow the insertion, as the order is read from the page. Focus comes last, once cards
    // and marks are settled.
    this.ordenaCampos();
    this._marcaResultado();
    if (enfocar) this.enfocaBloque(enfocar);
  }

  /** The cards that stayed have theirs already, and new ones may stand between them. */
  private ordenaCampos(): void {
    // Position of each box on the page. With A and B there and C added between them, the array
    // goes from A, B, C to A, C, B. Fields whose box is gone drop out.
    const lugares = new Map([...this.cuerpo.querySelectorAll('.torv-pb-campo')].map((caja, i) => [caja, i]));
    const quedan = this.campos.filter(({ caja }) => lugares.has(caja));
    // Changed in place, so whoever holds the array sees the new order.
    this.campos.splice(0, this.campos.length, ...quedan.sort((a, b) => lugares.get(a.caja)! - lugares.get(b.caja)!));
  }

  private enfocaBloque(id: string): void {
    // The first field of the block, in document order. A block without any gets its first input,
    // fallback or button focused instead.
    const campo = this.campos.find((c) => c.id === id);
    if (campo) campo.perezoso.enfoca();
    else this.bloques.get(id)?.querySelector<HTMLElement>('input, .torv-mf-fallback, button')?.focus();
  }

  _lista(lista: NodoPrograma[]): HTMLElement {
    return pintaLista(this, lista);
  }

  _campo(obj: TextoCampo, pista: string, o: OpcionesCampo): HTMLElement {
    return creaCampo(this, obj, pista, o);
  }

  pasa(desde: CampoBloque, sentido: 1 | -1): void {
    // Before the first and past the last there is no field, and the focus stays where it is.
    this.campos[this.campos.indexOf(desde) + sentido]?.perezoso.enfoca();
  }

  _tarjetaDe(id: string): HTMLElement | null {
    return tarjetaDe(this, id);
  }

  _encienda(id: string | null, rama?: string): void {
    enciende(this, id, rama);
    this.panel.enciende(id && figuraDe(this.prog, id, rama));
  }

  _señala(id: string): void {
    señala(this, id);
  }

  // --- editing -------------------------------------------------------------------------------------------------

  _cambia(): void {
    // Clones, because saved data sharing objects with the copy would always compare equal, and
    // later edits would slip into it.
    this.escribe({ prog: structuredClone(this.prog) }, PAUSA);
  }

  _guarda(label: string = this.alEscribir, repinta = false, enfocar?: string): void {
    // What is being typed is taken first, or the clone on the next line would lack it.
    this.campoConFoco()?.toma();
    const prog = structuredClone(this.prog);
    // the result finds the caret where it belongs
    if (repinta) this._pintaBloques(enfocar);
    // With nothing new to store there is no commit, but the graph may still be behind, so a run is
    // asked for.
    if (mismosDatos(prog, this.data.prog)) this._enVivo();
    else this.commit({ prog }, label);
    if (repinta) this.pintaEntorno();
  }

  protected override recoge(): void {
    this.campoConFoco()?.toma();
    if (this.body?.contains(document.activeElement)) recogeCorto();
  }

  protected override alCambiar(claves: ReadonlySet<string>): boolean {
    // The region's own writes come back equal to the copy and repaint nothing; only a program from
    // outside replaces it.
    if (claves.has('prog') && !mismosDatos(this.data.prog, this.prog)) this.reemplaza();
    if (this.cabecera) this.muestraCambios(claves);
    // True is returned only for something new to compute after a quick run. A slow program goes
    // through _enVivo and answers false.
    if (this.registrado === this.loQueCalcula()) return false;
    if (this.tardo <= LENTO) return true;
    this._enVivo();
    return false;
  }

  /** The program came from elsewhere: an undo, the wizard, an example. Who was writing goes on in the same place. */
  private reemplaza(): void {
    // Looked up before the repaint, while the old field still has the caret; its id leads back to
    // the same block.
    const campo = this.campoConFoco();
    const prog = structuredClone(this.data.prog);
    this.prog = { ...prog, cuerpo: conserva(this.prog.cuerpo, prog.cuerpo) };
    if (!this.cabecera) return;
    this._pintaBloques(campo?.id);
    this.pintaEntorno();
  }

  private muestraCambios(claves: ReadonlySet<string>): void {
    if (claves.has('verTraza')) this.traza.pinta();
    if (claves.has('prueba')) this.prueba.pinta();
    if (claves.has('panel') || claves.has('prog')) this.panel.pinta();
    if (claves.has('tablas')) this._marcaResultado();
    this._pintaCabecera();
  }

  _alternaTabla(id: string): void {
    const { tablas } = this.ahora;
    // Builds a new list and leaves the saved one as it was: with a and b open, a gives b alone,
    // and a again gives b, a.
    const estaba = tablas.includes(id);
    this.commit(
      { tablas: estaba ? tablas.filter((t) => t !== id) : [...tablas, id] },
      estaba ? 'Ocultar la tabla' : 'Ver la tabla',
    );
  }

  alternaPanel(panel: PanelAbierto): void {
    // One value holds the open panel, so asking for python while flujo is open swaps them in a
    // single commit.
    const abierto = this.ahora.panel === panel;
    if (!abierto) this.panel.asoma();
    this.commit({ panel: abierto ? null : panel }, abierto ? 'Cerrar el panel' : 'Abrir el panel');
  }

  alternaTraza(label?: string): void {
    const verTraza = !this.ahora.verTraza;
    this.commit({ verTraza }, label ?? (verTraza ? 'Ver la traza' : 'Ocultar la traza'));
  }

  abreAsistente(): void {
    void abreAsistente(this);
  }

  abreEjemplos(): void {
    void abreEjemplos(this);
  }

  // --- what the sheet asks of it -------------------------------------------------------------------------------

  override focus(): void {
    // The first empty field that has linea set, else the first of all; a program without fields
    // gets no focus.
    const vacio = this.campos.find((c) => c.linea && c.caja.classList.contains('is-vacio'));
    (vacio ?? this.campos[0])?.perezoso.enfoca();
  }

  enTexto(campo: Element, latex: string): ReturnType<typeof textoDeTecla> | null {
    return campo.classList.contains('torv-pr-valor') ? textoDeTecla(latex) : null;
  }

  enClaro(): string {
    return enTexto(this.prog);
  }

  /** An export writes the program in Python. */
  async preparaPapel(): Promise<void> {
    await pide('ProgramaPython');
  }

  override contextActions(): OpcionMenu[] {
    const { panel, verTraza } = this.ahora;
    return [
      { icon: 'fa-solid fa-wand-magic-sparkles', label: 'Asistente de programas…', run: () => this.abreAsistente() },
      { icon: 'fa-solid fa-book-open', label: 'Ejemplos de programas…', run: () => this.abreEjemplos() },
      {
        icon: 'fa-solid fa-diagram-project',
        label: panel === 'flujo' ? 'Ocultar el diagrama de flujo' : 'Ver el diagrama de flujo',
        run: () => this.alternaPanel('flujo'),
      },
      {
        icon: 'fa-brands fa-python',
        label: panel === 'python' ? 'Ocultar el Python' : 'Ver como Python',
        run: () => this.alternaPanel('python'),
      },
      {
        icon: 'fa-solid fa-shoe-prints',
        label: verTraza ? 'Ocultar la traza' : 'Ver la traza',
        run: () => this.alternaTraza('Traza'),
      },
    ];
  }

  protected override beforeUnmount(): void {
    // A timer left running would compute or paint a region that is no longer on the page.
    clearTimeout(this.reloj);
    this.enEspera = null;
    clearTimeout(this.calma);
    document.removeEventListener('scroll', this.alRodar, { capture: true });
    this.traza.para();
  }

  /** A flowchart goes as far as the paper does before its letters get smaller. */
  muestraPapel(): (() => void) | undefined {
    if (this.prog.cuerpo.length === 0) {
      // an empty card says nothing
      this.el?.classList.add('torv-no-imprime');
      return () => this.el?.classList.remove('torv-no-imprime');
    }
    const papel = this.doc.layer?.clientWidth;
    if (!papel) return undefined;
    // On paper 800 wide with the region at x = 100, the drawing gets 800 - 100 - 40 - 30 = 630.
    const desapila = apilaFlujo(this, papel - this.x - BORDE_PAPEL - LADOS_FLUJO);
    const flujo = this.el?.querySelector('.torv-pr-flujo');
    if (!flujo) return undefined;
    const { style } = this.el!;
    const antes = style.width;
    const quiere = Number(flujo.getAttribute('width')) + LADOS_FLUJO;
    // As wide as the drawing asks, within the paper, but never under the region's own width. With
    // 660 free and w at 520, a drawing of 700 gives 660 and one of 300 stays at 520.
    style.width = `${Math.max(this.w ?? 0, Math.min(quiere, papel - this.x - BORDE_PAPEL))}px`;
    // The caller runs this after printing to bring back the old width and unstack the chart.
    return () => {
      style.width = antes;
      desapila?.();
    };
  }

  override contenido(): Bloque[] {
    return contenido(this);
  }

  resizable(): boolean {
    return true;
  }

  resizeAxes(): 'x' {
    return 'x';
  }

  minSize(): { w: number; h: number } {
    return { w: 320, h: 80 };
  }
}
