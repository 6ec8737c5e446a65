import type { Bloque } from '../../core/documento/contenido';
import type { OpcionMenu } from '../../core/documento/tipos';
import type { Resultado as DelGrafo, EspecGrafo } from '../../core/grafo/tipos';
import { copiaTexto, el, focoDentro, oyentes } from '../../kits/dom';
import { nombreDeHoja } from '../../math/formulas/lectura-llana';
import { comaEnTexto } from '../../math/formulas/texfmt/coma';
import { TORV } from '../../torv';
import { BaseRegion, textoDeTecla } from '../base';
import { fueraDelPapel } from '../base/piezas';
import { textoLlano } from '../math/a-texto';
import { contenido } from './contenido';
import { normaliza } from './datos';
import { ModoEcuacion } from './modo-ecuacion';
import { ModoOperacion } from './modo-operacion';
import { planteo } from './papel';
import { icono } from './piezas';
import { type Evaluada, fallida } from './respuesta';
import { Resultado } from './resultado';
import type { DatosResolver, ExtraResolver, Modo } from './tipos';

const ANCHO = 460;
/** What undo calls the edits of each form. */
const EDITA = ['Editar bloque de resolución', 'Editar la operación'] as const;

/** Solves equations, or runs an operation of the catalogue, and gives the sheet what it finds. */
export class SolveRegion extends BaseRegion<DatosResolver> {
  protected override readonly marco = 'tarjeta';
  static validateData = normaliza;
  protected override alEscribir: string = EDITA[0];
  private readonly resultado = new Resultado(this);
  readonly ecuacion = new ModoEcuacion(this);
  private readonly operacion = new ModoOperacion(this);
  private formulario: HTMLElement = el('div');
  private pestanas: HTMLButtonElement[] = [];
  private vida = oyentes();

  /** «Buscar» follows the equations: in a new block, while nobody has written there. */
  sigueBuscar: boolean;

  constructor(...args: ConstructorParameters<typeof BaseRegion>) {
    super(...args);
    this.sigueBuscar = !('find' in args[1]) && this.data.given.every((g) => !g.trim());
    // a block that was added before this code came has none yet
    this.w ||= ANCHO;
  }

  private get modo(): Modo {
    return this.ahora.modo === 'operacion' && TORV.Operaciones ? this.operacion : this.ecuacion;
  }

  // --- the graph -----------------------------------------------------------------------------------------------

  override graphSpec(): EspecGrafo {
    return {
      ...this.modo.espec(),
      busca: true,
      evalFn: (ambito) => this.nombreMalo() ?? this.modo.calcula(ambito),
      relee: () => this.graphSpec(),
    };
  }

  private nombreMalo(): Evaluada | null {
    const { name } = this.ahora;
    return name && !nombreDeHoja(name)
      ? fallida(`«${name}» no sirve como nombre en la hoja: letras, números y «_», empezando por letra.`)
      : null;
  }

  override onResult(r: DelGrafo): void {
    this.lastResult = r;
    if (this.body) this.pinta();
  }

  protected override recoge(): void {
    if (this.el?.isConnected) this.modo.recoge?.();
  }

  alLlegar(): void {
    if (!this.viva) return;
    this.doc._registra(this);
    this.doc.scheduleRecompute();
  }

  resuelve(): void {
    this._commitNow();
    this.modo.olvida();
    this.recalcula();
  }

  // --- screen --------------------------------------------------------------------------------------------------

  override render(): void {
    const pestana = (modo: DatosResolver['modo'], clase: string, texto: string, title: string): HTMLButtonElement =>
      el('button', { type: 'button', title, onclick: () => this.cambia(modo) }, icono(clase), texto);
    this.pestanas = [
      pestana(undefined, 'fa-equals', 'Ecuaciones', 'Resolver ecuaciones'),
      pestana('operacion', 'fa-list', 'Operaciones', 'Catálogo de operaciones'),
    ];
    this.body!.append(
      el(
        'div',
        { class: 'torv-solve-head' },
        TORV.Operaciones &&
          el('div', { class: 'torv-segmento', role: 'group', 'aria-label': 'Qué resuelve' }, this.pestanas),
        this.resultado.estado,
      ),
      this.formulario,
      this.resultado.el,
    );
    this.ponFormulario();
    this.pinta();
    this.body!.addEventListener('keydown', (ev) => {
      if (ev.key !== 'Enter' || !(ev.ctrlKey || ev.metaKey)) return;
      ev.preventDefault();
      ev.stopPropagation();
      this.resuelve();
    });
    this.el!.addEventListener('focusin', () => this.el!.classList.toggle('is-editing', focoDentro(this.el)));
    this.el!.addEventListener('focusout', () =>
      setTimeout(() => focoDentro(this.el) || this.el!.classList.remove('is-editing')),
    );
    this.vigilaCrecimiento();
  }

  private ponFormulario(): void {
    const enOperacion = this.modo === this.operacion;
    this.alEscribir = EDITA[enOperacion ? 1 : 0];
    for (const [i, p] of this.pestanas.entries()) p.ariaPressed = String(enOperacion === (i === 1));
    const nuevo = this.modo.construye();
    this.formulario.replaceWith(nuevo);
    this.formulario = nuevo;
  }

  private pinta(): void {
    const extra = this.lastResult?.extra as ExtraResolver | undefined;
    // what the graph itself refuses: a circle of definitions
    const error = this.lastResult?.error;
    if (extra) this.resultado.muestra(extra.vista);
    else if (error) this.resultado.muestra({ error });
  }

  private cambia(modo: DatosResolver['modo']): void {
    if (modo !== this.ahora.modo) this.commit({ modo }, 'Cambiar el modo del bloque');
  }

  protected override alCambiar(claves: ReadonlySet<string>): void {
    if (!this.body) return;
    if (claves.has('modo') || !this.modo.alDia(claves)) this.ponFormulario();
  }

  protected override mounted(): void {
    this.vida = oyentes();
    const calla = TORV.SymPy?.escucha(() => this.resultado.avanza());
    if (calla) this.vida.alAcabar(calla);
  }

  protected override beforeUnmount(): void {
    this.vida.termina();
  }

  // --- what the sheet asks of it -------------------------------------------------------------------------------

  override focus(): void {
    this.modo.enfoca();
  }

  insert(latex: string): void {
    this.modo.insert?.(latex);
  }

  enTexto(_campo: Element, latex: string): ReturnType<typeof textoDeTecla> {
    return textoDeTecla(latex);
  }

  /** What was asked and the answer, in a line each. */
  enClaro(): string {
    const lineas = this.contenido().flatMap((b) =>
      b.es === 'texto'
        ? [b.trozos.map((t) => (typeof t === 'string' ? t : 'tex' in t ? textoLlano(t.tex) : '')).join('')]
        : [],
    );
    return comaEnTexto([...lineas, this.lastResult?.display?.texto ?? ''].filter(Boolean).join('\n'));
  }

  override contextActions(): OpcionMenu[] {
    const latex = this.lastResult?.display?.latex;
    return [
      { icon: 'fa-solid fa-play', label: 'Resolver ahora', run: () => this.resuelve() },
      ...(latex
        ? [{ icon: 'fa-solid fa-copy', label: 'Copiar LaTeX del resultado', run: () => void copiaTexto(latex) }]
        : []),
      {
        icon: 'fa-solid fa-rotate-right',
        label: 'Reiniciar el motor simbólico',
        run: () => {
          TORV.SymPy?.reinicia('reinicio manual');
          this.resuelve();
        },
      },
    ];
  }

  get aunCalcula(): boolean {
    return !!(this.lastResult?.extra as ExtraResolver | undefined)?.pending;
  }

  muestraPapel(): (() => void) | undefined {
    const dicho = planteo(this);
    if (!dicho) return fueraDelPapel(this.el!);
    this.resultado.el.before(dicho);
    return () => dicho.remove();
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
    return { w: 280, h: 80 };
  }
}
