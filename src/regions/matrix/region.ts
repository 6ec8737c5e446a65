import type { Bloque } from '../../core/documento/contenido';
import type { Documento, OpcionMenu, RegionRecord } from '../../core/documento/tipos';
import type { EspecGrafo, Resultado } from '../../core/grafo/tipos';
import { repinta } from '../../kits/dom';
import { nombreDeHoja } from '../../math/formulas/lectura-llana';
import { comaEnTexto } from '../../math/formulas/texfmt/coma';
import { BaseRegion, textoDeTecla } from '../base';
import { avisoDeRadianes } from '../math/lecturas/grados/sin-pulsar';
import { contenido } from './contenido';
import { normaliza } from './datos';
import { evaluar, lecturas } from './evalua';
import { acciones } from './menus/contexto';
import { esFuncionDeLaHoja, motivoNombreMalo, nombreNuevo } from './nombre';
import { construye, type PantallaMatriz } from './pantalla';
import { tomaBloque } from './pega';
import { construyeRejilla } from './rejilla';
import { pintaAviso, pintaResultado } from './resultado';
import type { DatosMatriz, Lugar } from './tipos';

const DEL_GRAFO = ['name', 'cells', 'aug'];

/** A matrix typed cell by cell, which the sheet's formulas read under its name. */
export class MatrixRegion extends BaseRegion<DatosMatriz> {
  static validateData = normaliza;
  static porReferencia = ['cells'];

  activa: Lugar = { i: 0, j: 0 };
  readonly bitacora: string[] = [];
  private ui: PantallaMatriz | null = null;

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    this.data.name ||= nombreNuevo(doc);
  }

  // --- calculation ---------------------------------------------------------------------------------------------

  motivoNombre(): string | null {
    return motivoNombreMalo(this.ahora.name, (n) => esFuncionDeLaHoja(this.doc, n));
  }

  override graphSpec(): EspecGrafo {
    const { ahora, doc } = this;
    const { graph } = doc;
    const malo = this.motivoNombre();
    return {
      writes: malo ? null : nombreDeHoja(ahora.name),
      ...lecturas(ahora, graph),
      evalFn: (ambito, ctx) =>
        malo
          ? { error: malo }
          : evaluar(ahora, ambito, ctx, graph, (expr) => avisoDeRadianes(expr, [], this.id, graph)),
      relee: () => this.graphSpec(),
    };
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    this.pintaResultado();
  }

  /** Another matrix of its name may come or go anywhere. */
  private callaHoja?: () => void;

  protected override mounted(): void {
    this.callaHoja?.();
    this.callaHoja = this.doc.on(
      'change',
      repinta(() => {
        if (this.ui && this.el?.isConnected) pintaAviso(this, this.ui);
      }),
    );
  }

  protected override beforeUnmount(): void {
    this.callaHoja?.();
  }

  // --- editing -------------------------------------------------------------------------------------------------

  protected override guarda(parche: Partial<DatosMatriz>): void {
    this.commit(parche, 'cells' in parche ? 'Editar matriz' : 'Renombrar matriz');
  }

  protected override alCambiar(claves: ReadonlySet<string>, antes: Readonly<DatosMatriz>): boolean {
    const { ui, ahora } = this;
    if (ui) {
      const otraRejilla = (['rows', 'cols', 'aug'] as const).some((k) => antes[k] !== ahora[k]);
      if (otraRejilla) construyeRejilla(this, ui);
      this.muestra();
    }
    return DEL_GRAFO.some((k) => claves.has(k));
  }

  // --- screen --------------------------------------------------------------------------------------------------

  override render(): void {
    this.ui = construye(this);
    construyeRejilla(this, this.ui);
    this.muestra();
    this.pintaResultado();
    this.vigilaCrecimiento();
  }

  private muestra(): void {
    this.el!.dataset.vista = this.ahora.show;
  }

  pintaResultado(): void {
    if (this.ui) pintaResultado(this, this.ui, this.lastResult);
  }

  enfocaCelda(i: number, j: number): void {
    this.ui?.campos[i]?.[j]?.focus({ preventScroll: true });
  }

  /** Writing goes on in the first cell that is still empty. */
  override focus(): void {
    const todos = this.ui?.campos.flat() ?? [];
    (todos.find((c) => c.value === '') ?? todos[0])?.focus({ preventScroll: true });
  }

  // --- what the sheet asks of it -------------------------------------------------------------------------------

  enTexto(campo: Element, latex: string): ReturnType<typeof textoDeTecla> | null {
    return campo === this.ui?.nombre ? null : textoDeTecla(latex);
  }

  tomaCeldas(texto: string, deTabla: boolean): boolean {
    return tomaBloque(this, texto, deTabla);
  }

  /** Other programs get its cells as a table. */
  enClaro(): string {
    return this.ahora.cells.map((f) => f.map(comaEnTexto).join('\t')).join('\n');
  }

  override contextActions(): OpcionMenu[] {
    return acciones(this);
  }

  override contenido(): Bloque[] {
    return contenido(this);
  }

  resizable(): boolean {
    return false;
  }
}
