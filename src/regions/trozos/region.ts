import type { FormatoTexto } from '../../core/documento/contenido';
import type { OpcionMenu } from '../../core/documento/tipos';
import { nameToLatex } from '../../core/escritura';
import type { Contexto } from '../../core/evaluador/contexto';
import type { EspecGrafo, Resultado } from '../../core/grafo/tipos';
import type { Sentencia } from '../../core/lenguaje/tipos';
import { motivoDe } from '../../kits/comun';
import { copiaTexto, el, repinta } from '../../kits/dom';
import type { Plano, Ventana } from '../../kits/plano/tipos';
import { tex } from '../../kits/tipografia';
import { type Hoja, lee, nombreDeHoja } from '../../math/formulas/lectura-llana';
import { TORV } from '../../torv';
import { BaseRegion, teclaEnTarjeta } from '../base';
import { icono } from '../math/piezas';
import { normaliza, TOPES } from './datos';
import { dibuja } from './dibujo';
import { Editor } from './editor';
import { cuerpoDe, desarrolladaLatex, escalonesLatex, escritas, llaveLatex, sentenciaDe } from './formas';
import type { DatosTrozos } from './tipos';

const ANCHO = 520;
const DEBAJO = 24;

const FORMAS = [
  [llaveLatex, 'La función con su llave: pulsa para escribir los tramos'],
  [
    escalonesLatex,
    'Con escalones: cada tramo multiplicado por su ventana H(t − a) − H(t − b). Es la forma que sirve para la transformada de Laplace.',
  ],
  [desarrolladaLatex, 'La misma, desarrollada: cada tramo entra con su escalón y sale con el siguiente.'],
] as const;

/** A function written by branches: with a brace, with steps, drawn, and defined for the sheet below. */
export class TrozosRegion extends BaseRegion<DatosTrozos> {
  static validateData = normaliza;
  static porReferencia = ['ramas'];
  static TOPES = TOPES;
  static cuerpoDe = cuerpoDe;
  static sentenciaDe = sentenciaDe;
  static llaveLatex = llaveLatex;
  static escalonesLatex = escalonesLatex;
  static desarrolladaLatex = desarrolladaLatex;

  private plano: Plano | null = null;
  /** The window that the user moved the plane to. */
  private mia: Ventana | null = null;
  private readonly editor = new Editor(this);
  private readonly pinta = repinta(() => this.pintaYa());
  private readonly formas = FORMAS.map(([, title]) => el('div', { class: 'torv-tz-forma', title }));
  private readonly fallo = el('div', {
    class: 'torv-tz-fallo torv-dice-fallo torv-no-imprime',
    role: 'status',
    hidden: true,
  });
  private readonly lienzo = el('div', { class: 'torv-tz-lienzo' });
  /** Under the plane: over it, the palette would hide the curve that is being styled. */
  private readonly paleta = el('div', { class: 'torv-tz-paleta torv-no-imprime' });

  constructor(...args: ConstructorParameters<typeof BaseRegion>) {
    super(...args);
    this.w ||= ANCHO;
  }

  // --- the sheet -------------------------------------------------------------------------------------------------

  private get hoja(): Hoja {
    return this.doc.graph;
  }

  sentencia(): string {
    const { name, variable, ramas, modo } = this.ahora;
    return sentenciaDe(name, variable, ramas, modo);
  }

  /** Each text by itself first: whoever wrote it hears which one is wrong. */
  private lee(): Sentencia {
    for (const [i, { expr, desde, hasta }] of escritas(this.ahora.ramas).entries()) {
      for (const texto of [expr, desde, hasta]) {
        if (!texto) continue;
        try {
          if (lee(texto, this.hoja).type !== 'eval') throw new Error('escribe solo la expresión, sin «:=» ni «=».');
        } catch (error) {
          throw new Error(`en el tramo ${i + 1}, «${texto}»: ${motivoDe(error)}`);
        }
      }
    }
    return lee(this.sentencia(), this.hoja);
  }

  override graphSpec(): EspecGrafo | null {
    if (!this.sentencia()) return null;
    try {
      return { statement: this.lee(), reanaliza: () => lee(this.sentencia(), this.hoja) };
    } catch (error) {
      const dice = `No se pudo leer la función a trozos: ${motivoDe(error)}`;
      return { writes: nombreDeHoja(this.ahora.name), evalFn: () => ({ error: dice }) };
    }
  }

  override onResult(r: Resultado): void {
    this.lastResult = r;
    this.pinta();
  }

  override recalcula(): void {
    super.recalcula();
    this.pinta();
  }

  protected override guarda(parche: Partial<DatosTrozos>): void {
    const label = parche.ramas ? 'Editar tramo' : parche.name ? 'Renombrar la función' : 'Cambiar la variable';
    this.commit(parche, label);
  }

  protected override alCambiar(claves: ReadonlySet<string>, antes: Readonly<DatosTrozos>): boolean {
    this.editor.alDia(antes);
    if (this.el) this.pinta();
    return ['name', 'variable', 'ramas', 'modo'].some((k) => claves.has(k));
  }

  // --- screen ----------------------------------------------------------------------------------------------------

  override render(): void {
    const edita = el(
      'button',
      {
        type: 'button',
        class: 'torv-btn is-sm torv-tz-edita torv-no-imprime torv-util',
        title: 'Escribir los tramos, el nombre y la variable',
        onclick: () => this.editor.abre(),
      },
      icono('fa-pen'),
      'Editar',
    );
    this.formas[0]!.addEventListener('click', () => {
      if (this.selected) this.editor.abre();
    });
    this.body!.append(...this.formas, this.fallo, this.lienzo, this.paleta, edita);
    this.pintaYa();
    this.vigilaCrecimiento();
  }

  private pintaYa(): void {
    if (!this.el) return;
    const { name, variable, ramas, dibujo } = this.ahora;
    for (const [i, [escribe]] of FORMAS.entries()) {
      const latex = escribe(name, variable, ramas, this.hoja);
      const forma = this.formas[i]!;
      forma.hidden = !latex;
      if (!latex) continue;
      tex(forma, latex, { display: true });
      // a narrow region has one term in each line
      if (forma.scrollWidth > forma.clientWidth + 1) {
        tex(forma, escribe(name, variable, ramas, this.hoja, 1), { display: true });
      }
    }
    this.lienzo.hidden = !dibujo;
    this.paleta.hidden = !dibujo;
    const aviso = dibujo ? this.dibuja() : null;
    const error = this.lastResult?.error ?? aviso;
    this.fallo.textContent = error;
    this.fallo.hidden = !error;
  }

  private dibuja(): string | null {
    const { name, variable } = this.ahora;
    const { graph } = this.doc;
    const lugar = { ambito: graph.scopeFor(this.id), ctx: graph.ctx as Contexto, hoja: graph };
    const { objetos, ventana, aviso } = dibuja(this.ahora, lugar, this.mia);
    const plano = (this.plano ??= this.creaPlano(ventana));
    if (!plano) return null;
    plano.setOpts({ xlab: variable, ylab: `${name}(${variable})` });
    plano.setObjects(objetos);
    if (this.mia) plano.setHome(ventana);
    else plano.muestra(ventana, { casa: true });
    return aviso;
  }

  private creaPlano(view: Ventana): Plano | null {
    const plano = globalThis.VOZEV?.(this.lienzo, {
      view,
      pista: false,
      paletaEn: this.paleta,
      nombre: 'Gráfica de la función a trozos',
      onView: (v, _, extra) => {
        this.mia = extra.reset ? null : v;
        this.pinta();
      },
    });
    plano?.setOpts({ reglas: false, leyenda: false, iguales: false, menor: false, ejes: true, rejilla: true });
    return plano ?? null;
  }

  protected override beforeUnmount(): void {
    this.pinta.cancela();
    this.plano?.destroy();
    this.plano = null;
  }

  protected override mounted(): void {
    if (!this.plano) this.pintaYa();
  }

  override onGeometry(): void {
    this.el?.classList.toggle('es-alta', Boolean(this.h));
    this.pinta();
  }

  // --- editing ---------------------------------------------------------------------------------------------------

  override focus(): void {
    this.editor.abre();
  }

  agregaTramo(): void {
    this._commitNow();
    const { ramas } = this.data;
    if (ramas.length >= TOPES.tramos) return;
    this.commit({ ramas: [...ramas, { expr: '0', desde: ramas.at(-1)?.hasta ?? '', hasta: '' }] }, 'Añadir tramo');
    this.editor.abre(`expr${ramas.length}`);
  }

  quitaTramo(i: number): void {
    this._commitNow();
    const { ramas } = this.data;
    if (ramas.length > 1) this.commit({ ramas: ramas.toSpliced(i, 1) }, 'Quitar tramo');
    else TORV.App?.toast('Una función a trozos necesita al menos un tramo.', { tipo: 'warn' });
  }

  alternaDibujo(): void {
    const { dibujo } = this.data;
    this.commit({ dibujo: !dibujo }, dibujo ? 'Ocultar la gráfica' : 'Mostrar la gráfica');
  }

  private escribeDebajo(latex: string): void {
    this.editor.cierra();
    const { x, y, h } = this.bounds();
    this.doc.add({ type: 'math', latex, x, y: y + h + DEBAJO }, { focus: true });
  }

  /** The function applied to something, as formulas write it. */
  private llamada(a: string): string {
    const { name } = this.ahora;
    return `${nameToLatex(nombreDeHoja(name) ?? name).trim()}\\left(${a}\\right)`;
  }

  insertaLaplace(): void {
    const { variable, modo } = this.ahora;
    const v = nameToLatex(nombreDeHoja(variable) ?? variable).trim();
    this.escribeDebajo(`\\mathcal{L}\\left(${this.llamada(v)},${v},s\\right)\\rightarrow`);
    if (modo === 'escalones') return;
    const aviso = 'Para la transformada conviene el modo «con escalones»: SymPy la resuelve con sus e^{−as}.';
    TORV.App?.toast(aviso, { tipo: 'warn' });
  }

  insertaEvaluacion(): void {
    this.escribeDebajo(`${this.llamada('2')}=`);
  }

  // --- what the sheet asks of it ---------------------------------------------------------------------------------

  private copiaDefinicion(): void {
    const texto = this.sentencia();
    void copiaTexto(texto).then((hecho) => {
      if (hecho) TORV.App?.toast(`Copiado: ${texto.slice(0, 60)}${texto.length > 60 ? '…' : ''}`, { tipo: 'ok' });
    });
  }

  override contextActions(): OpcionMenu[] {
    return [
      { icon: 'fa-solid fa-pen', label: 'Editar los tramos', run: () => this.editor.abre() },
      { icon: 'fa-solid fa-square-root-variable', label: 'Insertar ℒ(f) debajo', run: () => this.insertaLaplace() },
      {
        icon: 'fa-solid fa-chart-line',
        label: this.ahora.dibujo ? 'Ocultar la gráfica' : 'Mostrar la gráfica',
        run: () => this.alternaDibujo(),
      },
      {
        icon: 'fa-solid fa-copy',
        label: 'Copiar la definición como texto',
        run: () => this.copiaDefinicion(),
      },
    ];
  }

  /** The forms that travel in documents: the brace, and the steps where there are any. */
  private latexDeDocumento(): string[] {
    const { name, variable, ramas } = this.ahora;
    return [llaveLatex, escalonesLatex].map((f) => f(name, variable, ramas, this.hoja)).filter(Boolean);
  }

  exportLatex(): string {
    return this.latexDeDocumento()
      .map((l) => `\\[${l}\\]`)
      .join('\n');
  }

  exportMarkdown(): string {
    return this.latexDeDocumento()
      .map((l) => `$$${l}$$`)
      .join('\n\n');
  }

  quedaFuera(formato: FormatoTexto): string[] {
    return this.ahora.dibujo && (formato === 'latex' || formato === 'md') ? ['sin su gráfica'] : [];
  }

  exportHTML(): string {
    const formas = this.latexDeDocumento().map((l) => htmlDe(l));
    return `<div class="reg trozos">${formas.join('')}</div>${this.svgDeDocumento()}`;
  }

  toSVG(): string {
    if (!this.plano) return '';
    const { clientWidth } = this.plano.el;
    const sinMedir = { w: Math.max(240, Math.round((this.w ?? ANCHO) - 24)), h: 300 };
    return this.plano.toSVG({ claro: true, ...(clientWidth > 0 ? {} : sinMedir) });
  }

  private svgDeDocumento(): string {
    try {
      const svg = this.ahora.dibujo ? this.toSVG() : '';
      return svg && `<div class="reg plot">${svg}</div>`;
    } catch {
      return '';
    }
  }

  resizable(): boolean {
    return true;
  }

  minSize(): { w: number; h: number } {
    return { w: 260, h: 160 };
  }

  enTexto(campo: Element, latex: string): ReturnType<typeof teclaEnTarjeta> {
    return teclaEnTarjeta(campo, latex);
  }
}

function htmlDe(latex: string): string {
  const caja = el('div');
  tex(caja, latex, { display: true });
  return caja.innerHTML;
}
