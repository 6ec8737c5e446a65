import type { Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import type { EspecGrafo, Resultado } from '../../core/grafo/tipos';
import { copiaTexto } from '../../kits/dom';
import { type Hoja, nombreDeHoja } from '../../math/lectura-llana';
import { TORV } from '../../torv';
import { BaseRegion } from '../base';
import { aplicaAspecto, colocaGrips, construyeGrips } from './anchos';
import { construyeCabecera, marcaExport, ponVariable, refrescaCabecera, sigueColumna } from './cabecera';
import { textoParaCopiar } from './copia';
import { pintaResultado } from './cuerpo';
import { admite, anchoInicial, conColumna, copiaColumnas, normaliza, sinColumna } from './datos';
import { textoDeTecla } from './escribe';
import { evaluar, lecturasDe, leeNumero } from './evalua';
import { listaEscrita } from './filas';
import { sigueHistoria } from './historia';
import { accionesDeMenu, eligeExport, menuEstilo } from './menus';
import { construye, type PantallaTabla } from './pantalla';
import type { CampoBarra, Columna, DatosTabla, ExtraTabla, RegionTabla } from './tipos';

/** A pause in typing shows fresh rows. */
const PAUSA = 150;
/** What an edit changes and `confirmar` compares with the record. */
const EDITABLES = ['name', 'variable', 'from', 'to', 'step', 'values', 'columns'] as const;
const CLAVES = [...EDITABLES, 'exportCol', 'estilo', 'anchos', 'fija', 'editorPlegado'] as const;
const NUMEROS = ['from', 'to', 'step'] as const;

const esNumero = (clave: CampoBarra): clave is (typeof NUMEROS)[number] => NUMEROS.includes(clave as 'from');

/** A table that runs one variable over some values and shows expressions of it, and whose column may be a vector. */
export class TableRegion extends BaseRegion implements RegionTabla {
  name!: string;
  variable!: string;
  from!: number;
  to!: number;
  step!: number;
  values!: string;
  columns!: Columna[];
  exportCol!: number | null;
  estilo!: string;
  anchos!: number[];
  fija!: boolean;
  editorPlegado!: boolean;
  ui: PantallaTabla | null = null;
  private escrita: () => number | null = () => null;
  private reloj: ReturnType<typeof setTimeout> | undefined;
  private readonly hoja: Hoja;

  static anchoInicial = anchoInicial;
  static validateData = admite;

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    Object.assign(this, normaliza(registro));
    Object.assign(this.data, this.datos());
    if (!('w' in registro)) this.w = anchoInicial(this.columns.length);
    this.hoja = { isFunction: (n) => doc.graph.isFunction(n), esVariable: (n) => doc.graph.esVariable(n) };
  }

  /** A copy of the table's own keys, as they are now. */
  private datos(): DatosTabla {
    const datos = Object.fromEntries(CLAVES.map((k) => [k, this[k]])) as unknown as DatosTabla;
    return { ...datos, columns: copiaColumnas(this.columns), anchos: [...this.anchos] };
  }

  override serialize(): RegionRecord {
    return { ...super.serialize(), ...this.datos() };
  }

  // --- calculation ---------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo {
    return {
      writes: nombreDeHoja(this.name),
      ...lecturasDe(this, this.hoja),
      evalFn: (ambito, ctx) => evaluar(this, ambito, ctx, this.hoja),
    };
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    if (this.ui) pintaResultado(this.ui, this.name, r);
  }

  private paraReloj(): void {
    clearTimeout(this.reloj);
    this.reloj = undefined;
  }

  /** Computes what is being typed, without an undo step, after a pause. */
  vivo(): void {
    this.paraReloj();
    this.reloj = setTimeout(() => this.recalculaVivo(), PAUSA);
  }

  private recalculaVivo(): void {
    this.paraReloj();
    if (this.doc.regions.get(this.id) !== this) return;
    this.doc._registra(this);
    this.doc.recompute();
  }

  // --- screen --------------------------------------------------------------------------------------------------

  override render(): void {
    const ui = construye(this);
    this.ui = ui;
    this.montaCabecera(ui);
    this.sincronizaCampos(ui);
    this.aplicaPlegado(ui);
    pintaResultado(ui, this.name, this.lastResult);
    this.vigilaCrecimiento();
    this.escrita = sigueColumna(this.body!, ui);
    sigueHistoria(this);
  }

  private montaCabecera(ui: PantallaTabla): void {
    construyeCabecera(this, ui);
    construyeGrips(this, ui);
    aplicaAspecto(this, ui);
    this.vigilaAnchos(ui);
  }

  private ro: ResizeObserver | null = null;

  /** The grips follow the columns whatever moves them: typing, rows, the region's width, a face that arrives. */
  private vigilaAnchos(ui: PantallaTabla): void {
    this.ro?.disconnect();
    this.ro = new ResizeObserver(() => colocaGrips(ui));
    for (const nodo of [ui.tabla, ...ui.columnas.map((c) => c.th)]) this.ro.observe(nodo);
  }

  override onGeometry(): void {
    this.el?.classList.toggle('es-natural', !this.w);
    this.el?.classList.toggle('es-alta', Boolean(this.h));
  }

  private aplicaPlegado(ui: PantallaTabla): void {
    ui.barra.hidden = this.editorPlegado;
    ui.reabre.hidden = !this.editorPlegado;
  }

  private textoDe(clave: CampoBarra): string {
    return esNumero(clave) ? String(Number(this[clave].toPrecision(8))) : this[clave];
  }

  private sincronizaCampos(ui: PantallaTabla): void {
    for (const [clave, campo] of Object.entries(ui.campos) as [CampoBarra, HTMLInputElement][]) {
      const texto = this.textoDe(clave);
      if (campo !== document.activeElement && campo.value !== texto) campo.value = texto;
      if (esNumero(clave)) campo.disabled = this.values.trim() !== '';
    }
  }

  // --- editing -------------------------------------------------------------------------------------------------

  /** The user writes in a field of the bar. What cannot be taken changes nothing. */
  cambiaCampo(clave: CampoBarra, texto: string, vivo: boolean): void {
    this.toma(clave, texto);
    if (vivo) {
      this.vivo();
      return;
    }
    const campo = this.ui?.campos[clave];
    if (campo) campo.value = this.textoDe(clave);
    this.confirmar();
  }

  private toma(clave: CampoBarra, texto: string): void {
    if (esNumero(clave)) {
      const n = leeNumero(texto);
      if (n !== null && (clave !== 'step' || n > 0)) this[clave] = n;
    } else if (clave !== 'variable') {
      this[clave] = clave === 'name' ? texto.trim() : listaEscrita(texto);
    } else if (nombreDeHoja(texto.trim())) this.cambiaVariable(texto.trim());
  }

  /** The column that shows the variable itself goes on showing it. */
  private cambiaVariable(nueva: string): void {
    const vieja = this.variable;
    this.variable = nueva;
    const sigue = (t: string): string => (t.trim() === vieja ? nueva : t);
    this.columns = this.columns.map((c) => (c.expr.trim() === vieja ? { head: sigue(c.head), expr: nueva } : c));
    if (!this.ui) return;
    ponVariable(this, this.ui);
    refrescaCabecera(this, this.ui);
  }

  /** Ends an edit: one undo step with all that it changed. */
  confirmar(label = 'Editar tabla'): void {
    this.paraReloj();
    const ahora = this.datos();
    const cambiadas = EDITABLES.filter((k) => JSON.stringify(ahora[k]) !== JSON.stringify(this.data[k]));
    if (cambiadas.length === 0) this.recalculaVivo();
    else this.commit(Object.fromEntries(cambiadas.map((k) => [k, ahora[k]])), label);
  }

  override applyPatch(parche: Record<string, unknown>): true {
    super.applyPatch(parche);
    const suyas = CLAVES.filter((k) => k in parche);
    const limpias = normaliza(this.data);
    for (const k of suyas) Object.assign(this, { [k]: limpias[k] });
    if (this.ui) this.refresca(this.ui);
    return true;
  }

  private refresca(ui: PantallaTabla): void {
    if (ui.columnas.length !== this.columns.length) this.montaCabecera(ui);
    else refrescaCabecera(this, ui);
    ponVariable(this, ui);
    this.sincronizaCampos(ui);
    marcaExport(this, ui);
    aplicaAspecto(this, ui);
    this.aplicaPlegado(ui);
  }

  quitaColumna(j: number): void {
    if (this.columns.length > 1) this.commit(sinColumna(this, j), 'Quitar columna');
  }

  /** To the right of the column that is being written in; else the last. */
  agregaColumna(): void {
    const j = Math.min((this.escrita() ?? Number.POSITIVE_INFINITY) + 1, this.columns.length);
    const crece = this.w === anchoInicial(this.columns.length);
    this.doc.history.batch('Añadir columna', () => {
      this.commit(conColumna(this, j), 'Añadir columna');
      if (crece) this.doc.resize(this.id, anchoInicial(this.columns.length), this.h);
    });
    this.ui?.columnas[j]?.expr.focus({ preventScroll: true });
  }

  alternaFija(): void {
    this.commit({ fija: !this.fija }, this.fija ? 'Soltar el encabezado' : 'Fijar el encabezado');
  }

  plegaEditor(plegado: boolean): void {
    this.commit({ editorPlegado: plegado }, plegado ? 'Cerrar el editor de la tabla' : 'Abrir el editor de la tabla');
    // The button that was pressed is hidden now.
    if (plegado) this.ui?.reabre.focus({ preventScroll: true });
    else this.ui?.campos.name.focus({ preventScroll: true });
  }

  eligeExport(): void {
    eligeExport(this);
  }

  menuEstilo(ancla: Element | null = this.el): void {
    if (ancla) menuEstilo(this, ancla);
  }

  textoParaCopiar(): string {
    return textoParaCopiar(this.columns, (this.lastResult?.extra as ExtraTabla | undefined) ?? null);
  }

  copiarCSV(): void {
    void copiaTexto(this.textoParaCopiar()).then((hecho) => {
      if (hecho) TORV.App?.toast('Tabla copiada: pégala en una hoja de cálculo', { tipo: 'ok' });
      else TORV.App?.toast('No se pudo copiar', { tipo: 'bad' });
    });
  }

  // --- what the sheet asks of it -------------------------------------------------------------------------------

  /** Writing goes on in the first column that has no expression yet. */
  override focus(): void {
    const vacia = this.ui?.columnas.find((c) => c.expr.value === '') ?? this.ui?.columnas[0];
    vacia?.expr.focus({ preventScroll: true });
  }

  enTexto(campo: Element, latex: string): ReturnType<typeof textoDeTecla> | null {
    const conExpresion = campo === this.ui?.campos.values || this.ui?.columnas.some((c) => c.expr === campo);
    return conExpresion ? textoDeTecla(latex) : null;
  }

  override contextActions(): OpcionMenu[] {
    return accionesDeMenu(this);
  }

  resizable(): boolean {
    return true;
  }

  minSize(): { w: number; h: number } {
    return { w: 200, h: 120 };
  }

  /** A height of its own, or as tall as its rows. */
  alternaTamanoFijo(): void {
    this.doc.resize(this.id, this.w, this.h ? null : (this.el?.offsetHeight ?? null));
  }

  protected override beforeUnmount(): void {
    this.paraReloj();
  }
}
