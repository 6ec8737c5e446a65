import { soloDatos } from '../../core/comun/solo-datos';
import type { Bloque } from '../../core/documento/contenido';
import type { Documento, OpcionMenu, Region, RegionRecord } from '../../core/documento/tipos';
import type { EspecGrafo, Resultado } from '../../core/grafo/tipos';
import { coma } from '../../kits/comun';
import { anuncia, copiaTexto } from '../../kits/dom';
import { cifrasHabladas } from '../../kits/hablada';
import {
  avisoDeMiles,
  botonDeMiles,
  type Hoja,
  milesDudosos,
  nombreDeHoja,
  sinSignoDeMiles,
} from '../../math/formulas/lectura-llana';
import { variableSeguida } from '../../math/formulas/variable-sugerida';
import { TORV } from '../../torv';
import { BaseRegion, textoDeTecla } from '../base';
import { signosDecimales } from '../math/lecturas/escrituras/signo-decimal';
import { avisoDeRadianes } from '../math/lecturas/grados/sin-pulsar';
import { aplicaAspecto, colocaGrips, construyeGrips } from './anchos';
import { construyeCabecera, ejemplo, marcaExport, sigueColumna } from './cabecera';
import { contenido } from './contenido';
import { textoParaCopiar } from './copia';
import { pintaResultado } from './cuerpo';
import { anchoInicial, conColumna, conVariable, normaliza, sinColumna } from './datos';
import { diceDondeVanLosDatos } from './datos-escritos';
import { enPalabras } from './en-palabras';
import { evaluar, lecturasDe, leeNumero } from './evalua';
import { esListaDeNumeros, listaEscrita } from './filas';
import { accionesDeMenu, eligeExport, menuEstilo } from './menus';
import { construye, type PantallaTabla } from './pantalla';
import { sinNombre } from './sin-nombre';
import { conUnidadEnVariable, numeroConUnidad, unidadEscrita, unidadTecleada } from './sin-valores';
import type { CampoBarra, Columna, DatosTabla, ExtraTabla } from './tipos';

const NUMEROS = ['from', 'to', 'step'] as const;

const esNumero = (clave: CampoBarra): clave is (typeof NUMEROS)[number] => NUMEROS.includes(clave as 'from');

/** A table that runs one variable over some values and shows expressions of it, and whose column may be a vector. */
export class TableRegion extends BaseRegion<DatosTabla> {
  ui: PantallaTabla | null = null;
  protected override readonly alEscribir = 'Editar tabla';
  private escrita: () => number | null = () => null;
  /** The last press in it was on a calculated cell. */
  private enCelda = false;
  readonly hoja: Hoja;

  static anchoInicial = anchoInicial;
  static validateData = normaliza;

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    if (!('w' in registro)) this.w = anchoInicial(this.data.columns.length);
    this.hoja = {
      isFunction: (n) => doc.graph.isFunction(n),
      esVariable: (n) => doc.graph.esVariable(n),
      tieneValor: (n) => doc.graph.tieneValor(n),
    };
  }

  /** Typed on a cell, data went elsewhere. */
  alSeguirDebajo(formula: Region): void {
    if (this.enCelda) diceDondeVanLosDatos(this, formula);
  }

  // --- calculation ---------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo {
    const { ahora, hoja } = this;
    return {
      writes: nombreDeHoja(ahora.name),
      ...lecturasDe(ahora, hoja),
      evalFn: (ambito, ctx) =>
        evaluar({ ...ahora, escrita: this.tecleada }, ambito, ctx, hoja, (expr, variable) =>
          avisoDeRadianes(expr, [variable], this.id, this.doc.graph),
        ),
    };
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    if (this.ui) pintaResultado(this.ui, this.ahora.name, r, this.miles());
    // who writes in it hears what comes out
    if (this.ui?.barra.parentElement?.contains(document.activeElement)) anuncia(this.id, this.dicha());
  }

  private dicha(): string {
    const { error, extra } = this.lastResult ?? {};
    return error ?? (extra ? enPalabras(this.ahora, extra as ExtraTabla) : '');
  }

  protected override nombreHablado(): string {
    return [super.nombreHablado(), cifrasHabladas(this.dicha())].filter(Boolean).join('. ');
  }

  // --- screen --------------------------------------------------------------------------------------------------

  override render(): void {
    const ui = construye(this);
    this.ui = ui;
    this.montaCabecera(ui);
    this.refresca(ui);
    pintaResultado(ui, this.data.name, this.lastResult, this.miles());
    this.vigilaCrecimiento();
    this.escrita = sigueColumna(this.body!, ui);
    this.body!.addEventListener('pointerdown', ({ target }) => {
      this.enCelda = ui.cuerpo.contains(target as Node);
    });
  }

  private montaCabecera(ui: PantallaTabla): void {
    construyeCabecera(this, ui);
    construyeGrips(this, ui);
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

  // --- editing -------------------------------------------------------------------------------------------------

  textoDe(clave: CampoBarra): string {
    const { ahora } = this;
    return esNumero(clave) ? coma(String(Number(ahora[clave].toPrecision(8)))) : ahora[clave];
  }

  tomaCampo(clave: CampoBarra, texto: string): Partial<DatosTabla> | null {
    const parte = this.lee(clave, texto);
    const valor = parte?.[clave];
    if (valor !== undefined && clave !== 'name' && clave !== 'variable') this.escritos.set(clave, { texto, valor });
    return parte;
  }

  /** Numbers as they were typed, whose sign may have parted thousands: of those of the range only the value is kept. */
  private readonly escritos = new Map<CampoBarra, { texto: string; valor: string | number }>();

  private get dudosos(): [clave: CampoBarra, texto: string][] {
    const { ahora } = this;
    return [...this.escritos].flatMap(([k, { texto, valor }]) => (ahora[k] === valor ? [[k, texto]] : []));
  }

  /** The numbers of its fields and columns that may be thousands; in the list «100,200» a comma parts two values. */
  private get dudososDeMiles(): string[] {
    const esLista = ([k, texto]: [CampoBarra, string]): boolean => k === 'values' && !/;|,\s/.test(texto);
    const [lista] = this.dudosos.filter(esLista);
    const otros = this.dudosos.filter((d) => !esLista(d)).map(([, texto]) => texto);
    const juntos = [...otros, ...this.ahora.columns.map((c) => c.expr)].join(' ; ');
    return [...milesDudosos(lista?.[1] ?? ''), ...milesDudosos(juntos, signosDecimales(this))];
  }

  /** What to say of them, and how the press is called that writes them anew. */
  private miles(): { aviso: string; boton: string } | null {
    const miles = this.dudososDeMiles;
    return miles.length > 0 ? { aviso: avisoDeMiles(miles)!, boton: botonDeMiles(miles) } : null;
  }

  private quitaPuntos(): void {
    const miles = this.dudososDeMiles;
    const campos = this.dudosos.map(([k, texto]) => this.tomaCampo(k, sinSignoDeMiles(texto, miles)));
    const columns = this.ahora.columns.map((c) => ({ ...c, expr: sinSignoDeMiles(c.expr, miles) }));
    this.commit(Object.assign({ columns }, ...campos), 'Quitar el signo de los miles');
    this.el?.focus({ preventScroll: true });
  }

  /** The unit with which a number of the range was typed last: the range itself keeps plain numbers. */
  private tecleada = '';

  /** A column of numbers is what an empty table runs over. */
  tomaCeldas(copiado: string, deTabla = false): boolean {
    const { columns, variable, values } = this.ahora;
    const calcula = columns.some(({ expr }) => !['', variable].includes(expr.trim()));
    const { texto, fuera } = soloDatos(copiado, deTabla || copiado.includes('\t')) ?? { texto: copiado, fuera: '' };
    const lineas = texto.trim().split(/\s*\n\s*/);
    if (calcula || values.trim() !== '' || lineas.some((l) => /\s/.test(l)) || !esListaDeNumeros(lineas.join(' ')))
      return false;
    this.commit({ values: listaEscrita(lineas.join('; ')) }, 'Pegar valores');
    if (fuera) TORV.App?.toast(fuera, { ms: 6000 });
    return true;
  }

  private lee(clave: CampoBarra, texto: string): Partial<DatosTabla> | null {
    if (esNumero(clave)) {
      // «25 °C» was 25 degrees of an angle before its last letter
      const n = leeNumero(texto) ?? numeroConUnidad(texto);
      const unidad = unidadTecleada(texto);
      if (unidad && unidad !== this.tecleada) {
        this.tecleada = unidad;
        // the number may be the one that stood there
        queueMicrotask(() => this.recalcula());
      }
      return n !== null && (clave !== 'step' || n > 0) ? { [clave]: n } : null;
    }
    if (clave !== 'variable') return { [clave]: clave === 'name' ? texto.trim() : listaEscrita(texto) };
    return nombreDeHoja(texto.trim()) ? conVariable(this.ahora, texto.trim()) : null;
  }

  private readonly sigue = variableSeguida();

  tomaColumna(j: number, parte: Partial<Columna>): Partial<DatosTabla> {
    const { ahora } = this;
    const columns = ahora.columns.map((c, i) => (i === j ? { ...c, ...parte } : c));
    const sola = ahora.columns.every((c, i) => i === j || ['', ahora.variable].includes(c.expr.trim()));
    if (!parte.expr || !sola || parte.expr.trim() === ahora.variable) return { columns };
    const variable = this.sigue(sinNombre(parte.expr, ahora.variable, this.hoja), ahora.variable, this.hoja);
    return variable === ahora.variable ? { columns } : conVariable({ ...ahora, columns }, variable);
  }

  protected override alCambiar(): void {
    if (!this.ui) return;
    if (this.ui.columnas.length !== this.ahora.columns.length) this.montaCabecera(this.ui);
    this.refresca(this.ui);
  }

  private refresca(ui: PantallaTabla): void {
    const { ahora } = this;
    const calcula = ahora.columns.some(({ expr }) => !['', ahora.variable].includes(expr.trim()));
    this.el?.classList.toggle('es-vacia', !calcula);
    for (const { expr } of ui.columnas) expr.placeholder = ejemplo(ahora);
    for (const clave of NUMEROS) ui.campos[clave].disabled = ahora.values.trim() !== '';
    marcaExport(ahora, ui);
    aplicaAspecto(ahora, ui);
    ui.barra.hidden = ahora.editorPlegado;
    ui.reabre.hidden = !ahora.editorPlegado;
  }

  quitaColumna(j: number): void {
    if (this.ahora.columns.length > 1) this.commit(sinColumna(this.ahora, j), 'Quitar columna');
  }

  /** To the right of the column that is being written in; else the last. */
  agregaColumna(): void {
    const { ahora } = this;
    const n = ahora.columns.length;
    const j = Math.min((this.escrita() ?? Number.POSITIVE_INFINITY) + 1, n);
    const w = this.w === anchoInicial(n) ? anchoInicial(n + 1) : this.w;
    this.commit({ ...conColumna(ahora, j), w }, 'Añadir columna');
    this.ui?.columnas[j]?.expr.focus({ preventScroll: true });
  }

  /** Does what the line below the table advises. */
  remedia(): void {
    const { recorre } = (this.lastResult?.extra as ExtraTabla | undefined) ?? {};
    if (this.ui && this.ui.fallo.title === this.miles()?.aviso) this.quitaPuntos();
    else if (recorre) this.recorre(recorre);
    else this.ponUnidad();
  }

  private recorre(letra: string): void {
    this.commit(conVariable(this.ahora, letra), `Recorrer ${letra}`);
    this.el?.focus({ preventScroll: true });
  }

  /** The variable is counted in the unit that the laws of its columns ask for. */
  ponUnidad(): void {
    const { falta } = (this.lastResult?.extra as ExtraTabla | undefined) ?? {};
    if (!falta) return;
    const { variable, nombre, columnas, datos } = falta;
    const { hoja } = this;
    // by its whole name: an s or an m that the sheet defines later takes nothing from the table
    const unidad = unidadEscrita(falta.unidad, () => true);
    const conUnidad = (expr: string): string =>
      conUnidadEnVariable(sinNombre(expr, variable, hoja), variable, unidad, hoja, datos);
    const columns = this.ahora.columns.map((c, j) =>
      columnas.includes(j) || c.expr.trim() === variable ? { ...c, expr: conUnidad(c.expr) } : c,
    );
    this.commit({ columns }, `Contar ${variable} en ${nombre}`);
    // the button that was pressed is gone
    this.el?.focus({ preventScroll: true });
  }

  alternaFija(): void {
    const fija = !this.data.fija;
    this.commit({ fija }, fija ? 'Fijar el encabezado' : 'Soltar el encabezado');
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

  enClaro(): string {
    return this.textoParaCopiar();
  }

  textoParaCopiar(): string {
    return textoParaCopiar(this.ahora.columns, (this.lastResult?.extra as ExtraTabla | undefined) ?? null);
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
    const { campos, columnas = [] } = this.ui ?? {};
    const conExpresion = [campos?.from, campos?.to, campos?.step, campos?.values, ...columnas.map((c) => c.expr)];
    return conExpresion.some((suyo) => suyo === campo) ? textoDeTecla(latex) : null;
  }

  override contextActions(): OpcionMenu[] {
    return accionesDeMenu(this);
  }

  override contenido(o?: { taller?: boolean }): Bloque[] {
    return contenido(this, o);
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
}
