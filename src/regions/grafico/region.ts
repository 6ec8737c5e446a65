import { numEs } from '../../core/comun/texto';
import type { FormatoTexto } from '../../core/documento/contenido';
import type { Documento, OpcionMenu, Region, RegionRecord } from '../../core/documento/tipos';
import { texEscapa } from '../../core/evaluador/muestra/escrito';
import { motivoDe } from '../../kits/comun';
import { el, esPapel, type Repinta, repinta, vigilaAspecto } from '../../kits/dom';
import { cifrasHabladas } from '../../kits/hablada';
import { pasosDe } from '../../math/hojacalc/grafico/datos';
import { limpia } from '../../math/hojacalc/grafico/limpia';
import { svg } from '../../math/hojacalc/grafico/svg';
import { enTonos } from '../../math/hojacalc/grafico/svg/marca';
import { type Datos, type DatosGrafico, TIPOS, type TipoGrafico } from '../../math/hojacalc/grafico/tipos';
import { TORV } from '../../torv';
import { BaseRegion } from '../base';
import { icono } from '../base/piezas';
import { construye, type Pantalla } from './barra';
import { enPalabras } from './en-palabras';
import { fuenteDe, leeDatos } from './fuente';
import { type Reproduccion, reproduce, SIN_REPRODUCIR } from './reproduce';

const CON_TENDENCIA: ReadonlySet<TipoGrafico> = new Set(['dispersion', 'lineas']);
const sinMovimiento = matchMedia('(prefers-reduced-motion: reduce)');

/** What the bars above and below the drawing take of the region. */
const BARRAS = 70;

type Hoja = Region & { cambiaPestana?(i: number): void; eligeRangoTxt?(texto: string): boolean };

const cuantos = (n: number, uno: string, varios: string): string => `${n} ${n === 1 ? uno : varios}`;

/** A chart of some cells of a spreadsheet, which follows them. */
export class GraficoRegion extends BaseRegion<DatosGrafico> {
  static validateData = limpia;

  private ui: Pantalla | null = null;
  private datos: Datos | null = null;
  private reproduccion: Reproduccion | null = null;
  /** The next drawing comes in with movement. */
  private entra: boolean;
  private bajas: (() => void)[] = [];
  private alDia = true;
  private mira: IntersectionObserver | null = null;
  private aLaVista = true;
  private readonly luego: Repinta = repinta(() => this.pinta());

  constructor(doc: Documento, registro: RegionRecord) {
    super(doc, registro);
    this.w ??= 520;
    this.h ??= 360;
    this.entra = this.data.animar;
  }

  nombreDe(): string {
    return this.data.titulo || 'Gráfico';
  }

  // --- drawing -------------------------------------------------------------------------------------------------

  override render(): void {
    this.ui = construye(this.body!, {
      tipo: (tipo) => this.ponTipo(tipo),
      tendencia: (tendencia) => this.commit({ tendencia }, 'Línea de tendencia'),
      reproduce: () => this.reproduce(),
      titulo: () => void this.pideTitulo(),
      leyenda: () => this.commit({ leyenda: !this.data.leyenda }, 'Leyenda'),
      datos: () => this.irALosDatos(),
    });
  }

  protected override mounted(): void {
    const deLaFuente = (r: Region | null): void => {
      if (r?.id === this.data.fuente) this.caduca();
    };
    this.bajas = (['update', 'add', 'remove', 'reemplaza'] as const).map((ev) =>
      this.doc.on(ev, (r) => deLaFuente(r && 'region' in r ? r.region : (r as Region | null))),
    );
    this.mira = new IntersectionObserver(([entrada]) => {
      this.aLaVista = entrada?.isIntersecting ?? true;
      if (this.aLaVista && !this.alDia) this.luego();
    });
    this.mira.observe(this.el!);
    // paper has colours of its own; in another theme the drawing has those of the page
    this.bajas.push(vigilaAspecto(({ cambio }) => cambio === 'papel' && this.pinta()));
    this.pinta();
  }

  protected override beforeUnmount(): void {
    for (const baja of this.bajas) baja();
    this.bajas = [];
    this.mira?.disconnect();
    this.luego.cancela();
    this.paraReproduccion();
  }

  /** The cells changed. One that is out of sight is drawn when it comes back. */
  private caduca(): void {
    this.entra = false;
    this.alDia = false;
    if (this.aLaVista) this.luego();
  }

  override onGeometry(): void {
    if (!this.ui) return;
    this.entra = false;
    this.luego();
  }

  protected override alCambiar(): boolean {
    this.pinta();
    return false;
  }

  private medida(): [W: number, H: number] {
    const { lienzo } = this.ui!;
    const W = lienzo.clientWidth || (this.w ?? 520) - 16;
    const H = lienzo.clientHeight || (this.h ?? 360) - BARRAS;
    return [Math.max(200, Math.round(W)), Math.max(140, Math.round(H))];
  }

  pinta(): void {
    const { ui, data } = this;
    if (!ui) return;
    this.luego.cancela();
    this.alDia = true;
    ui.tipo.value = data.tipo;
    ui.tendencia.value = data.tendencia;
    ui.tendencia.hidden = !CON_TENDENCIA.has(data.tipo);
    ui.play.hidden = SIN_REPRODUCIR.has(data.tipo);
    ui.rango.textContent = data.rango && (data.hoja ? `${data.hoja}!${data.rango}` : data.rango);
    ui.rango.title = ui.rango.textContent;
    try {
      this.datos = leeDatos(this.doc, data);
      this.el?.classList.remove('torv-no-imprime');
    } catch (error) {
      this.datos = null;
      // without data there is nothing to print
      this.el?.classList.add('torv-no-imprime');
      ui.lienzo.replaceChildren(
        el('p', { class: 'torv-gr-fallo' }, icono('fa-solid fa-triangle-exclamation'), motivoDe(error)),
      );
      ui.pie.textContent = '';
      return;
    }
    // first its foot, which takes room from the drawing
    this.pintaPie(ui.pie, this.datos);
    this.dibuja(ui, this.datos);
  }

  private dibuja({ lienzo }: Pantalla, datos: Datos): void {
    const hasta = this.reproduccion?.hasta;
    const texto = svg(datos, { ...this.data, ...(hasta !== undefined && { hasta }) }, ...this.medida());
    const dibujo = new DOMParser().parseFromString(esPapel() ? enTonos(texto) : texto, 'text/html').body
      .firstElementChild!;
    if (this.entra && this.data.animar && !sinMovimiento.matches && !this.reproduccion) {
      dibujo.classList.add('anim');
      this.entra = false;
    }
    lienzo.replaceChildren(dibujo);
    dibujo.ariaLabel = cifrasHabladas(enPalabras(this.data, datos));
  }

  private pintaPie(pie: HTMLElement, { x, series, huecos }: Datos): void {
    const partes = [cuantos(x.length, 'fila', 'filas'), cuantos(series.length, 'serie', 'series')];
    if (huecos === 1) partes.push('1 celda sin número (queda un hueco, no cuenta como cero)');
    else if (huecos > 1) partes.push(`${huecos} celdas sin número (quedan huecos, no cuentan como cero)`);
    pie.textContent = `${partes.join(' · ')} · se actualiza solo al cambiar los datos`;
  }

  // --- playback ------------------------------------------------------------------------------------------------

  reproduce(): void {
    if (this.reproduccion) {
      this.paraReproduccion();
      this.pinta();
      return;
    }
    const filas = this.datos ? pasosDe(this.datos) : 0;
    if (filas === 0 || SIN_REPRODUCIR.has(this.data.tipo)) return;
    this.icono('fa-stop');
    const dibuja = (): void => {
      if (this.ui && this.datos) this.dibuja(this.ui, this.datos);
    };
    this.reproduccion = reproduce(filas, dibuja, () => {
      this.paraReproduccion();
      this.pinta();
    });
  }

  private paraReproduccion(): void {
    this.reproduccion?.para();
    this.reproduccion = null;
    this.icono('fa-play');
  }

  private icono(nombre: string): void {
    const i = this.ui?.play.querySelector('i');
    if (i) i.className = `fa-solid ${nombre}`;
  }

  // --- what the user asks for ----------------------------------------------------------------------------------

  private ponTipo(tipo: TipoGrafico): void {
    this.entra = true;
    this.paraReproduccion();
    this.commit({ tipo }, `Tipo de gráfico: ${TIPOS.find((t) => t.id === tipo)?.nombre}`);
  }

  /** Other programs get the numbers that it draws. */
  enClaro(): string {
    const { titulo } = this.data;
    if (!this.datos) return titulo;
    const { x, xNombre, series } = this.datos;
    const dice = (v: number | string | null | undefined): string => (typeof v === 'number' ? numEs(v) : (v ?? ''));
    const filas = x.map((v, i) => [dice(v), ...series.map((s) => dice(s.y[i]))]);
    const tabla = [[xNombre, ...series.map((s) => s.nombre)], ...filas].map((fila) => fila.join('\t'));
    return [titulo, ...tabla].filter(Boolean).join('\n');
  }

  async pideTitulo(): Promise<void> {
    if (this.locked) return;
    const titulo = await TORV.App?.prompt({
      title: 'Título del gráfico',
      label: 'Título (vacío: sin título)',
      value: this.data.titulo,
    });
    if (typeof titulo === 'string') this.commit({ titulo: titulo.slice(0, 200) }, 'Título del gráfico');
  }

  /** Shows the spreadsheet with the cells that are drawn. */
  irALosDatos(): void {
    const origen = fuenteDe(this.doc, this.data);
    const hoja = origen && (this.doc.regions.get(origen.id) as Hoja | undefined);
    if (!hoja) {
      TORV.App?.toast('La hoja de cálculo de los datos ya no está.', { tipo: 'warn' });
      return;
    }
    hoja.cambiaPestana?.(origen.i);
    this.doc.select([hoja.id]);
    hoja.eligeRangoTxt?.(this.data.rango);
    hoja.el?.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
  }

  /** A locked chart keeps its looks. */
  override commit(parche: Partial<DatosGrafico>, label?: string): void {
    if (!this.locked || !('tipo' in parche || 'tendencia' in parche || 'leyenda' in parche || 'animar' in parche)) {
      super.commit(parche, label);
    } else this.pinta();
  }

  // --- what the sheet asks of it -------------------------------------------------------------------------------

  override contextActions(): OpcionMenu[] {
    return [
      {
        label: 'Tipo de gráfico',
        icon: 'fa-solid fa-chart-column',
        disabled: this.locked,
        sub: TIPOS.map(({ id, nombre, icono: icon }) => ({ label: nombre, icon, run: () => this.ponTipo(id) })),
      },
      {
        label: 'Reproducir (los datos uno a uno)',
        icon: 'fa-solid fa-play',
        disabled: SIN_REPRODUCIR.has(this.data.tipo),
        run: () => this.reproduce(),
      },
      { label: 'Título…', icon: 'fa-solid fa-heading', disabled: this.locked, run: () => void this.pideTitulo() },
      { label: 'Ir a los datos', icon: 'fa-solid fa-table', run: () => this.irALosDatos() },
      {
        label: this.data.animar ? 'Sin animación al dibujar' : 'Animar al dibujar',
        icon: 'fa-solid fa-wand-magic-sparkles',
        disabled: this.locked,
        run: () => this.commit({ animar: !this.data.animar }, 'Animación del gráfico'),
      },
    ];
  }

  quedaFuera(formato: FormatoTexto): string[] {
    return formato === 'latex' || formato === 'md' ? ['sin su imagen'] : [];
  }

  exportHTML({ taller = false } = {}): string {
    let dibujo = '';
    try {
      // the line of tendency has its equation beside it
      const data = taller ? { ...this.data, tendencia: '' as const, taller } : this.data;
      dibujo = enTonos(svg(leeDatos(this.doc, data), data, this.w ?? 520, this.h ? this.h - 60 : 360));
    } catch {
      // a chart without its data has nothing to show
    }
    return `<div class="reg grafico">${dibujo}</div>`;
  }

  private rotulo(): string {
    return ['Gráfico', this.data.titulo || this.data.rango].filter(Boolean).join(': ');
  }

  exportLatex(): string {
    return `\\par\\noindent\\textit{[${texEscapa(this.rotulo())} — va como imagen en «Página web» y en el PDF.]}\\par\n`;
  }

  exportMarkdown(): string {
    return `> *[${this.rotulo()}; la imagen va en «Página web» y en el PDF.]*`;
  }

  resizable(): boolean {
    return true;
  }

  resizeAxes(): 'xy' {
    return 'xy';
  }

  minSize(): { w: number; h: number } {
    return { w: 260, h: 200 };
  }
}
