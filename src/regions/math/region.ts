import type { RespuestaSimbolica } from '../../core/ajenos';
import type { Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import type { EspecGrafo, Resultado } from '../../core/grafo/tipos';
import type { Sentencia } from '../../core/lenguaje/tipos';
import type { Formato } from '../../core/unidades/tipos';
import { type Campo, irAHueco } from '../../kits/campo';
import { el } from '../../kits/dom';
import { TORV } from '../../torv';
import { BaseRegion } from '../base';
import { insertaPlantilla, primeraTecla } from './acciones';
import { pintaAvisos, pintaHueco } from './avisos';
import { creaCampo } from './campo';
import { leeFormula } from './lectura';
import { accionesDeMenu } from './menu';
import { pinta } from './pildora';
import { quitaAcciones } from './simbolico';
import type { RegionFormula } from './tipos';

/** A pause in typing shows a fresh result; a longer one makes an undo step. */
const PAUSA_CALCULO = 150;
const PAUSA_PASO = 700;
/** After leaving a blank formula: time to come back to it before it goes. */
const PAUSA_BORRAR = 30;

const VACIA: Sentencia = { type: 'empty' };

/** A formula on the paper: a field to write it and the pill with its result. */
export class MathRegion extends BaseRegion implements RegionFormula {
  latex: string;
  formato: Formato | null;
  pill!: HTMLElement;
  editing = false;
  parseError: string | null = null;
  _st: Sentencia | null = null;
  _symbolic: RespuestaSimbolica | null = null;
  _symbolicPedido: string | null = null;
  private _tRecalc: ReturnType<typeof setTimeout> | null = null;
  private _tCommit: ReturnType<typeof setTimeout> | null = null;
  private campo!: ReturnType<typeof creaCampo>;

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    this.latex = typeof registro.latex === 'string' ? registro.latex : '';
    this.data.latex = this.latex;
    this.formato = (registro.formato as Formato | null | undefined) ?? null;
  }

  /** The formula field; it is made the first time somebody needs it. */
  get mf(): Campo {
    return this.campo.mf;
  }

  override render(): void {
    this.el!.classList.add('torv-math');
    this.campo = creaCampo(this);
    this.pill = el('div', { class: 'torv-result', hidden: true, 'aria-live': 'polite' });
    this.body!.append(this.campo.el, this.pill);
  }

  // --- reading and calculation ---------------------------------------------------------------------------------

  _parse(): Sentencia | null {
    const { sentencia, error } = leeFormula(this.latex, (n) => this.doc.graph.isFunction(n));
    this._st = sentencia;
    this.parseError = error;
    return sentencia;
  }

  statement(): Sentencia | null {
    return this._st;
  }

  override graphSpec(): EspecGrafo {
    const relee = (): Sentencia => this._parse() ?? VACIA;
    return { statement: relee(), formato: this.formato, reanaliza: relee };
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    this._paint();
  }

  onSymbolic(respuesta: unknown): void {
    const s = respuesta as RespuestaSimbolica;
    this._symbolic = s;
    if (s && !s.pending && s.ok && this.lastResult) this.lastResult.symbolicLatex = s.latex;
    this._paint();
  }

  _recalc(): void {
    if (this.doc.regions.get(this.id) !== this) return;
    this.doc.graph.set(this.id, { ...this.graphSpec(), order: this.order() });
    this.doc.recompute();
    this._paint();
  }

  // --- editing -------------------------------------------------------------------------------------------------

  /** The field changed: a result after a short pause, an undo step after a longer one. */
  _onInput(): void {
    const valor = this.mf.value;
    if (valor === this.latex) return;
    this.latex = valor;
    this._symbolic = null;
    this.pintaHuecos();
    this.paraRelojes();
    this._tRecalc = setTimeout(() => {
      this._tRecalc = null;
      this._recalc();
    }, PAUSA_CALCULO);
    this._tCommit = setTimeout(() => this._commitNow(), PAUSA_PASO);
  }

  private paraRelojes(): boolean {
    const pendiente = this._tRecalc !== null;
    if (this._tRecalc !== null) clearTimeout(this._tRecalc);
    if (this._tCommit !== null) clearTimeout(this._tCommit);
    this._tRecalc = null;
    this._tCommit = null;
    return pendiente;
  }

  _commitNow(): void {
    const pendiente = this.paraRelojes();
    if (this.doc.regions.get(this.id) !== this) return;
    if (this.latex !== (this.data.latex ?? '')) this.commit({ latex: this.latex }, 'Editar fórmula');
    else if (pendiente) this._recalc();
  }

  /** Called by the field. */
  alEntrar(): void {
    this.editing = true;
    this.el?.classList.add('is-editing');
    this._paint();
  }

  alSalir(): void {
    this.editing = false;
    this.el?.classList.remove('is-editing');
    this._commitNow();
    this._paint();
    if (this.latex.trim() === '') setTimeout(() => this.borraSiVacia(), PAUSA_BORRAR);
  }

  private borraSiVacia(): void {
    const sigue = this.doc.regions.get(this.id) === this && this.latex.trim() === '';
    if (sigue && !this.el?.contains(document.activeElement)) this.doc.remove(this.id);
  }

  alIntro(): void {
    this._commitNow();
    if (TORV.App?.sheet) TORV.App.sheet.nextLine(this);
    else this.mf.blur();
  }

  alEscape(): void {
    this.mf.blur();
    if (this.doc.regions.get(this.id) === this) this.doc.select([this.id]);
  }

  ponLatex(latex: string): void {
    this.latex = latex;
    this.campo.pon(latex);
  }

  // --- painting ------------------------------------------------------------------------------------------------

  _paint(): void {
    if (!this.pill) return;
    quitaAcciones(this);
    pintaAvisos(this, this.parseError ? null : this.lastResult);
    this.pintaHuecos();
    pinta(this);
  }

  private pintaHuecos(): void {
    pintaHueco(this, () => {
      this.focus({ conservaCursor: true });
      irAHueco(this.mf);
    });
  }

  // --- what the rest of the program asks of it -----------------------------------------------------------------

  override focus({ conservaCursor = false } = {}): void {
    const desdeFuera = !this.el?.contains(document.activeElement);
    this.campo.enfoca();
    if (desdeFuera && !conservaCursor) this.campo.alFinal();
  }

  typeKey(tecla: string): void {
    primeraTecla(this, tecla);
  }

  insert(latex: string): void {
    this.focus({ conservaCursor: true });
    insertaPlantilla(this, latex);
  }

  setFormato(f: Formato | null, etiqueta = 'Formato del resultado'): void {
    const formato = f && { ...this.formato, ...f };
    if (JSON.stringify(formato) !== JSON.stringify(this.formato)) this.commit({ formato }, etiqueta);
  }

  override contextActions(): OpcionMenu[] {
    return accionesDeMenu(this);
  }

  abreMenu(x: number, y: number): void {
    if (!this.selected) this.doc.select([this.id]);
    TORV.App?.menu(this.contextActions(), x, y);
  }

  resizable(): boolean {
    return true;
  }

  resizeAxes(): 'x' {
    return 'x';
  }

  minSize(): { w: number; h: number } {
    return { w: 160, h: 30 };
  }

  override applyPatch(parche: Record<string, unknown>): true {
    super.applyPatch(parche);
    if ('w' in parche) {
      this.w = (parche.w as number | null) ?? null;
      this.applyGeometry();
    }
    if ('formato' in parche || !('formato' in this.data)) this.formato = (this.data.formato as Formato | null) ?? null;
    if (typeof parche.latex === 'string') {
      if (parche.latex !== this.latex) this._symbolic = null;
      this.latex = parche.latex;
      if (this.campo) this.campo.pon(parche.latex);
    }
    return true;
  }

  override serialize(): RegionRecord {
    const base = { ...super.serialize(), latex: this.latex };
    return this.formato ? { ...base, formato: this.formato } : base;
  }

  protected override beforeUnmount(): void {
    this.paraRelojes();
  }
}
