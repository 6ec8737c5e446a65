/*
 * Keeps a Python program on the sheet and joins three things: the graph that supplies its values,
 * the card that shows it, and the runs that fill its outputs. The graph evaluates the cell from
 * its saved outputs and never runs Python itself; it only compares the present inputs with those
 * of the last run, and then marks the cell as stale or schedules a run. A run commits the text,
 * recalculates the sheet, gathers the inputs and hands them over. `guardaSalidas` stores outputs,
 * repaints the card and registers the cell again so that formulas see the new value. Text is
 * written first in a plain area, which the full editor replaces once loaded.
 */
import type { Bloque } from '../../core/documento/contenido';
import type { Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import type { EspecGrafo, Resultado } from '../../core/grafo/tipos';
import { textoHasta } from '../../core/hoja';
import { conModulo } from '../../core/modulos';
import { motivoDe } from '../../kits/comun';
import { focoDentro, oyentes } from '../../kits/dom';
import type { DatoPy, ResultadoPython } from '../../math/algebra/sympy/celdas/tipos';
import { nombreDeHoja } from '../../math/formulas/lectura-llana';
import { alcanzable, TORV } from '../../torv';
import { BaseRegion } from '../base';
import { creaArea, ponEnArea } from './area';
import { arrancaAsistente, pintaAsistente } from './asistente';
import { alternaEjecuta, type Cara, construye } from './cara';
import { cargaEditor, enSuFotograma } from './carga';
import { contenido } from './contenido';
import { corre, para } from './corrida';
import { claveDe, entradas, nombresDeLaHoja, tomaHallados, traeTraductor } from './entradas';
import { comoPython } from './escribe';
import { accionesDeMenu } from './menu';
import { nombreEscrito, nombreInicial } from './nombre';
import { lineasDePapel } from './papel';
import { pintaSalidas } from './pinta';
import { publica, respuesta } from './publica';
import { leeSalidas } from './salida';
import type { DatosCodigo, EditorPy, Entradas, Salidas } from './tipos';

/** Characters of a program: thousands of lines. */
const MAX_CODIGO = 100_000;
const ANCHO = 520;
const ALTO = 300;
/** A longer message takes a line of its own in a narrow cell. */
const LARGO_MENSAJE = 14;

/** A program's text with the line ends that the editor has. */
const renglones = (v: unknown): string => (typeof v === 'string' ? v.replace(/\r\n?/g, '\n') : '');

/** A Python program on the sheet: it reads the values defined above it and may publish one of its own. */
export class CodeRegion extends BaseRegion<DatosCodigo> {
  protected override readonly marco = 'tarjeta';
  protected override readonly alEscribir = 'Editar código';
  /**
   * At most one of `editor` and `textarea` holds the text once the cell is drawn: the area until
   * `montaEditor`, the editor after it.
   */
  editor: EditorPy | null = null;
  textarea: HTMLTextAreaElement | null = null;
  corriendo = false;
  /**
   * A run was asked for, or the inputs changed, while another was going; `run` starts once more
   * when that one ends.
   */
  pendienteAuto = false;
  /**
   * Key of the inputs that the present ones are compared with. While it is null, `compara` does
   * nothing.
   */
  ranInputsKey: string | null = null;
  /**
   * Key seen by the latest comparison, so that recalculating with the same values does not
   * schedule a second run.
   */
  lastInputsKey: string | null = null;
  /**
   * Null until `render`; methods that may be called earlier test it first.
   */
  private cara: Cara | null = null;
  /** What the cell listens to while it is on the sheet. */
  private vida = oyentes();
  /** The names that its node in the graph was told of. */
  private leidos = new Set<string>();

  static validateData(r: RegionRecord, avisa?: (texto: string) => void): DatosCodigo {
    return {
      code: renglones(textoHasta(r.code, MAX_CODIGO, 'el programa de una celda', avisa)),
      lang: 'python',
      name: textoHasta(r.name, 100, 'el nombre de una celda', avisa),
      auto: r.auto === true,
      outputs: leeSalidas(r.outputs),
    };
  }

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    // A record without a size gets the default one; a saved size stays.
    this.w ??= ANCHO;
    this.h ??= ALTO;
    this.data.name = nombreInicial(doc, this.data.name, this.id);
  }

  get code(): string {
    return this.ahora.code;
  }

  get name(): string {
    return this.data.name;
  }

  get auto(): boolean {
    return this.data.auto;
  }

  get outputs(): Salidas | null {
    return this.data.outputs;
  }

  /**
   * Null both before a first run and after one that left no result.
   */
  get resultado(): DatoPy {
    return this.outputs?.resultado ?? null;
  }

  get status(): HTMLElement | null {
    return this.cara?.estado ?? null;
  }

  // --- the graph -----------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo {
    // This same set goes to the graph as `posibles` and is what `alCalcular` checks against, so
    // the two must be renewed together.
    this.leidos = nombresDeLaHoja(this);
    return {
      writes: publica(this.code) ? nombreDeHoja(this.name) : null,
      posibles: this.leidos,
      // What equations have found is taken in before the comparison, as it can change the inputs.
      // The answer comes from the saved outputs, so it is ready at once.
      evalFn: (ambito, ctx) => {
        if (tomaHallados(this, this.leidos, ambito)) this.compara();
        return respuesta(this, ctx);
      },
    };
  }

  /** Whether the sheet's values are still those of the last run; an automatic cell runs again when they are not. */
  private compara(): void {
    if (this.ranInputsKey === null) return;
    const clave = claveDe(this.variables());
    const cambiaron = this.ranInputsKey !== clave;
    this.el?.classList.toggle('is-stale', cambiaron);
    // With a last run on key A, a change to B schedules a run; a further recalculation that still
    // gives B does not. A return to A clears the stale mark and runs nothing.
    const nuevas = this.lastInputsKey !== clave;
    this.lastInputsKey = clave;
    if (!cambiaron) return;
    if (!this.auto) {
      if (!this.corriendo) this.di('los datos cambiaron: vuelve a ejecutar');
    } else if (this.corriendo) this.pendienteAuto = true;
    // Not from inside the calculation of the sheet.
    else if (nuevas) setTimeout(() => void this.run());
  }

  /** A name that the sheet did not have before may be one that the program reads. */
  private alCalcular({ id, result }: { id: string; result: Resultado }): void {
    // The cell's own result must not register it again. `writes` may be one name, several or none;
    // with none, the list is empty and the method ends here.
    if (id === this.id || [result.writes ?? []].flat().every((n) => this.leidos.has(n))) return;
    // Registering is what renews `leidos`, through `graphSpec`; a name that stayed unknown would
    // bring the cell back here with every result.
    this.doc._registra(this);
    this.doc.scheduleRecompute();
  }

  _evalua(): ReturnType<typeof respuesta> {
    this.compara();
    return respuesta(this);
  }

  variables(): Entradas {
    return entradas(this);
  }

  // --- screen --------------------------------------------------------------------------------------------------

  override render(): void {
    const cara = construye(this, {
      nombra: (texto) => this.nombra(texto),
      pideAuto: (auto) => this.commit({ auto }, 'Ejecución automática'),
      asiste: arrancaAsistente,
      ejemplos: () => this.abreEjemplos(),
      ejecuta: () => void this.run(),
      para: () => para(this),
    });
    this.cara = cara;
    // Listens on the whole cell, so the shortcut works from the editor, the plain area and the
    // buttons alike.
    this.el!.addEventListener('keydown', (ev) => this.alTeclear(ev));
    this.el!.addEventListener('focusin', () => this.el!.classList.toggle('is-editing', focoDentro(this.el)));
    // During `focusout` the new element does not have the focus yet, so the check waits a turn.
    this.el!.addEventListener('focusout', () => setTimeout(() => this.alSalir()));
    this.textarea = creaArea(this);
    cara.editor.append(this.textarea);
    pintaSalidas(cara.salida, this, this.outputs);
    this.vigilaCrecimiento();
  }

  protected override mounted(): void {
    // `beforeUnmount` ended the former set; a cell that is shown again needs one whose signal is
    // not aborted.
    this.vida = oyentes();
    this.vida.alAcabar(this.doc.on('result', (r) => this.alCalcular(r)));
    // Without SymPy there is nothing to listen to, and then no function to stop it with.
    const calla = TORV.SymPy?.python.escucha((estado) => {
      pintaAsistente(this.cara!);
      if (estado === 'listo') this.editor?.revisa(0);
    });
    if (calla) this.vida.alAcabar(calla);
    pintaAsistente(this.cara!);
    if (!this.editor) void this.traeEditor();
  }

  private async traeEditor(): Promise<void> {
    // Taken before the waits: if the cell is removed and shown again meanwhile, `this.vida` is
    // another one, and this load must still see that its own has ended.
    const { signal } = this.vida;
    try {
      const { creaEditor } = await cargaEditor();
      await enSuFotograma();
      if (!signal.aborted && !this.editor) this.montaEditor(creaEditor);
    } catch (error) {
      // The plain area is still there when loading fails, so the program can be written and run
      // without the editor.
      this.di(`editor básico (${motivoDe(error)})`);
    }
  }

  private montaEditor(crea: typeof import('./editor').creaEditor): void {
    const { textarea } = this;
    // Focus and selection are read before the area is removed, since removal loses them; the
    // editor then takes both over.
    const enfocada = textarea !== null && textarea === document.activeElement;
    const seleccion = textarea ? ([textarea.selectionStart, textarea.selectionEnd] as const) : undefined;
    this.editor = crea(this.cara!.editor, this, seleccion);
    textarea?.remove();
    this.textarea = null;
    if (enfocada) this.editor.foco();
    this.editor.revisa(0);
  }

  di(mensaje: string, breve = false): void {
    if (!this.cara) return;
    this.cara.estado.textContent = mensaje;
    // Unless the caller calls it brief, a message of 15 characters or more gets its own line. The
    // title holds the full text in either case.
    this.cara.estado.classList.toggle('es-larga', !breve && mensaje.length > LARGO_MENSAJE);
    this.cara.estado.title = mensaje;
  }

  private alTeclear(ev: KeyboardEvent): void {
    const ejecuta = ev.key === 'Enter' && (ev.ctrlKey || ev.metaKey) && !ev.altKey && !ev.isComposing;
    // Leaves alone a key that the editor has already handled, and Enter in the name field, which
    // is not part of the program.
    if (!ejecuta || ev.defaultPrevented || ev.target === this.cara?.nombre) return;
    ev.preventDefault();
    ev.stopPropagation();
    void this.run();
  }

  private alSalir(): void {
    // Moving from the editor to a button of the same cell is not leaving it; only a real exit
    // commits the text.
    if (focoDentro(this.el)) return;
    this.el?.classList.remove('is-editing');
    this._commitNow();
  }

  sal(): void {
    // Losing the focus sets off `alSalir`, which commits what was written.
    if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
    if (this.viva) this.doc.select([this.id]);
  }

  override focus(): void {
    if (this.editor) this.editor.foco();
    else this.textarea?.focus({ preventScroll: true });
  }

  enTexto(campo: Element, latex: string): { texto: string } | null {
    // A formula has no place in the name field; elsewhere it goes in as Python.
    return campo === this.cara?.nombre ? null : comoPython(latex);
  }

  private abreEjemplos(): void {
    const { App } = TORV;
    if (App && alcanzable('Recetario')) conModulo('Recetario', (r) => r.abre(App, { celda: this }));
    else this.di('faltan los ejemplos: recarga la página');
  }

  // --- size: at least as tall as the user made it, and never less than what it shows --------------------------

  override onGeometry(): void {
    if (!this.el) return;
    this.el.style.height = '';
    // The height is a lower limit, so long outputs make the cell grow instead of being cut.
    this.el.style.minHeight = `${this.h}px`;
  }

  override bounds(): { x: number; y: number; w: number; h: number } {
    // The height on screen may exceed the saved one. It is 0 while the cell is not laid out, and
    // then the saved one counts.
    return { ...super.bounds(), h: this.el?.offsetHeight || this.h! };
  }

  muestraPapel(): (() => void) | undefined {
    return lineasDePapel(this);
  }

  override contenido(o?: { taller?: boolean }): Bloque[] {
    return contenido(this, o);
  }

  resizable(): boolean {
    return true;
  }

  minSize(): { w: number; h: number } {
    if (!this.el) return { w: 300, h: 140 };
    // The limit is lifted just to measure what the content needs; `onGeometry` must follow to put
    // it back.
    this.el.style.minHeight = '0';
    const h = this.el.offsetHeight;
    this.onGeometry();
    return { w: 300, h };
  }

  // --- editing -------------------------------------------------------------------------------------------------

  codigo(): string {
    return this.code;
  }

  /** Replaces the program and leaves the caret at its end. */
  ponCodigo(codigo: string): void {
    if (this.editor) {
      this.editor.pon(codigo);
      this.editor.foco();
    } else if (this.textarea) ponEnArea(this.textarea, codigo);
    // If the editor has already reported this text, `_cambia` finds no difference and writes
    // nothing.
    this._cambia(codigo);
  }

  _cambia(code: string): void {
    if (code !== this.code) this.escribe({ code });
  }

  /** A program gives something new when it runs, not while it is written. */
  override recalcula(): void {}

  protected override recoge(): void {
    const campo = this.cara?.nombre;
    // A name still being typed has not been handed over yet, so it is picked up here.
    if (campo && campo === document.activeElement && campo.value !== this.name) this.nombra(campo.value);
  }

  private nombra(texto: string): void {
    const name = nombreEscrito(this.doc, texto);
    if (name === null) {
      this.di(`«${texto.trim()}» no sirve como nombre en la hoja: letras, números y «_», empezando por letra`);
    }
    // The field shows the accepted form of the name, or goes back to the present one when the text
    // cannot be used.
    this.cara!.nombre.value = name ?? this.name;
    if (name !== null && name !== this.name) this.commit({ name }, 'Renombrar resultado');
  }

  protected override alCambiar(claves: ReadonlySet<string>, antes: DatosCodigo): void {
    // The text is put in only when it differs from before, so a change of name or outputs does not
    // touch the editor.
    if (this.code !== antes.code) this.ponTexto(this.code);
    if (!this.cara) return;
    this.cara.nombre.value = this.name;
    this.cara.auto.checked = this.auto;
    if (claves.has('outputs') || claves.has('name')) pintaSalidas(this.cara.salida, this, this.outputs);
  }

  /**
   * Unlike `ponCodigo`, this follows a change already made: it takes no focus and reports nothing
   * back.
   */
  private ponTexto(codigo: string): void {
    this.editor?.pon(codigo);
    if (this.textarea) ponEnArea(this.textarea, codigo);
  }

  // --- running -------------------------------------------------------------------------------------------------

  async run(): Promise<ResultadoPython | null> {
    this._commitNow();
    if (this.corriendo) {
      // The caller gets null at once; the run in progress will start another with the newest text
      // and values.
      this.pendienteAuto = true;
      return null;
    }
    // Before the cell is shown there is nowhere to tell what it gives.
    if (!this.cara) return null;
    // Must come before the recalculation: while `corriendo` is true, an automatic cell whose
    // inputs changed only sets `pendienteAuto` instead of scheduling a run of its own.
    this.enMarcha(true);
    // The formula that was just written counts.
    this.doc.recompute();
    // Whatever the recalculation asked for is covered by this run, which reads the values after
    // it.
    this.pendienteAuto = false;
    const traductor = traeTraductor(this);
    if (traductor) await traductor;
    // The inputs are gathered after the wait for the translator, so they are those of this moment.
    const r = await corre(this, this.cara, this.variables());
    this.enMarcha(false);
    // Changes that came during the run need another. The caller still gets the result of this one.
    if (this.pendienteAuto) {
      this.pendienteAuto = false;
      void this.run();
    }
    return r;
  }

  para(): void {
    para(this);
  }

  private enMarcha(on: boolean): void {
    this.corriendo = on;
    this.el?.classList.toggle('is-running', on);
    alternaEjecuta(this.cara!, on);
  }

  /** What a run gave is saved with the sheet and is no step to undo. */
  guardaSalidas(salidas: Salidas, codigo: string): void {
    // Written straight into the data instead of through `commit`, which would make it a step to
    // undo.
    this.data.outputs = salidas;
    this.el?.classList.remove('is-stale');
    if (this.cara) pintaSalidas(this.cara.salida, this, salidas);
    // What was written meanwhile has other lines.
    this.editor?.marcaFallo(codigo === this.code ? salidas.error : null);
    this.editor?.revisa(0);
    // A run can end after the cell has left the sheet; its outputs are kept, but the document is
    // told nothing.
    if (!this.viva) return;
    this.doc.emit('update', this);
    this.doc._registra(this);
    // Formulas that use the cell's name read the new value in this recalculation.
    this.doc.scheduleRecompute();
  }

  override contextActions(): OpcionMenu[] {
    return accionesDeMenu(this);
  }

  protected override beforeUnmount(): void {
    // Nobody could stop it any more, and all else would wait for it.
    para(this);
    // Ends the subscriptions and aborts the signal that a pending `traeEditor` looks at, so no
    // editor is mounted afterwards.
    this.vida.termina();
    this.editor?.destruye();
    this.editor = null;
  }
}
