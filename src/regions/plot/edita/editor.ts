import type { SerieTrazo, TrazoGrafica } from '../../../core/ajenos';
import { el } from '../../../kits/dom';
import type { BaseRegion } from '../../base';
import { icono } from '../../base/piezas';
import { enfocaClave, type Marco, marco, rehaz } from '../../base/tarjeta';
import { ejemploDe, TIPOS } from '../ejemplos';
import { cuentaY } from '../pinta/escala';
import type { PlotRegion } from '../region';
import { esEjemploODeNada } from '../registro';
import type { DatosPlot } from '../tipos';
import { ajustes } from './ajustes';
import { abreAsistente } from './asistente';
import { Cambios } from './cambios';
import { abreColores, pegaTabla } from './campos';
import { detalle } from './detalle';
import { type Fila, fila } from './fila';
import { formulas, parametros } from './formulas';

const AYUDA =
  'Una línea y listo. Entiende las diecinueve clases de gráfica, el rango entre corchetes [0, 2pi], el color y el trazo por su nombre (rojo, trazos, grueso) y el rótulo entre comillas. Varias curvas, separadas por «;». Enter para dibujar.';
/** Until what stands in the line is drawn by itself, in ms. */
const PAUSA_LINEA = 1500;
/** What the linked fields of a row show by themselves. */
const DE_CAMPOS = new Set(
  'expr expr2 datos label variable xunit t0 t1 n clases par1 par2 par3 desde hasta piezas'.split(' '),
);

/** The card beside a plot in which its curves are written. */
export class Editor {
  private tarjeta: Marco | null = null;
  private filas: Fila[] = [];
  private abierta = -1;
  private conAjustes = false;
  private clave = '';
  /** What of the line is drawn already, the curves that came of it, and whether they took a look that was chosen. */
  private tomada: { texto: string; traces: readonly TrazoGrafica[]; vestidas: boolean } | null = null;
  private reloj: ReturnType<typeof setTimeout> | undefined;
  /** The curves that were there when what waits in the line was begun. */
  private previas: readonly TrazoGrafica[] | null = null;
  private series: readonly SerieTrazo[] = [];
  private readonly aviso = el('p', { class: 'torv-plot-aviso es-grave', role: 'status', hidden: true });
  /** What the kind of the curve at hand is for. It stands last: nothing moves away from the pointer. */
  private readonly ayuda = el('p', { class: 'torv-plot-ayuda', hidden: true });
  /** That curve. */
  private aMano = 0;
  private readonly linea = el('input', {
    type: 'text',
    class: 'torv-lab-in torv-plot-linea',
    placeholder: 'Escribe la gráfica: sin(x) · r = 1+cos(θ) · x²+y² = 25',
    title: AYUDA,
    'aria-label': 'Escribe la gráfica en una línea',
    spellcheck: 'false',
    autocomplete: 'off',
    dataset: { clave: 'linea' },
  });

  constructor(private readonly r: PlotRegion & BaseRegion<DatosPlot>) {
    this.linea.addEventListener('input', () => {
      this.aviso.hidden = true;
      this.previas ??= this.r.ahora.traces;
      clearTimeout(this.reloj);
      this.reloj = setTimeout(() => this.recoge(), PAUSA_LINEA);
    });
    this.linea.addEventListener('paste', pegaTabla);
    this.linea.addEventListener('keydown', (ev) => {
      if (ev.isComposing) return;
      // the card closes, and takes in what stands in the line
      if (ev.key === 'Escape') this.olvida();
      if (ev.key !== 'Enter') return;
      ev.preventDefault();
      const hecha = this.tomada?.texto === this.linea.value;
      this.tomada = null;
      if (hecha) this.linea.value = '';
      else this.r.aplicaLinea(this.linea.value);
    });
  }

  /**
   * Draws what stands in the line without waiting for Enter, and leaves it there. Curves that somebody has written are
   * not replaced so.
   */
  recoge(): void {
    clearTimeout(this.reloj);
    const texto = this.linea.value;
    const { traces } = this.r.ahora;
    const vestidas = this.tomada?.vestidas || (this.previas !== null && traces !== this.previas);
    this.previas = null;
    const libre = traces.every(esEjemploODeNada) || (this.tomada !== null && traces === this.tomada.traces);
    // what a closed card kept for its next time is nobody's wish now
    if (!this.tarjeta || !texto.trim() || texto === this.tomada?.texto || !libre) return;
    // a colour chosen meanwhile was meant for the curve in the line
    if (!this.r.aplicaLinea(texto, vestidas)) return;
    this.linea.value = texto;
    this.tomada = { texto, traces: this.r.ahora.traces, vestidas };
  }

  /** The line is empty again, and the plot stays as it is seen. */
  private olvida(): void {
    clearTimeout(this.reloj);
    this.tomada = null;
    this.dice('', true);
  }

  /** Where writing begins: several curves would all make room for what is typed in the line. */
  private primera(): string {
    const { traces } = this.r.ahora;
    const conTexto = !['trozos', 'distribucion'].includes(traces[0]!.tipo);
    return conTexto && traces.length > 1 && !traces.every(esEjemploODeNada) ? 'expr0' : 'linea';
  }

  abre(pedido?: string): void {
    const { r } = this;
    const foco = pedido ?? this.primera();
    if (r.locked || !r.el) return;
    if (!this.tarjeta) {
      this.tarjeta = marco(r, r.el, {
        clase: 'torv-plot-tarjeta',
        nombre: 'Curvas de la gráfica',
        alCerrar: (guarda) => {
          if (guarda) r._commitNow();
          if (this.tomada) this.olvida();
          this.tarjeta = null;
          this.clave = '';
          queueMicrotask(() => r.sueltaViejas());
        },
      });
    }
    this.pinta();
    enfocaClave(this.tarjeta.el, foco);
    const campo = document.activeElement;
    if (!(campo instanceof HTMLInputElement) || campo.type !== 'text') return;
    // a key pressed there must not take a whole curve away, which nobody chose
    if (pedido || foco === 'linea') campo.select();
    else campo.setSelectionRange(campo.value.length, campo.value.length);
  }

  cierra(): void {
    this.tarjeta?.cierra();
  }

  /** What the command line answers; `vacia`: it was read whole. */
  dice(texto: string, vacia: boolean): void {
    this.aviso.textContent = texto;
    this.aviso.hidden = !texto;
    if (!vacia) return;
    this.linea.value = '';
    this.previas = null;
  }

  /** The record changed. Fields follow by themselves; menus, marks and the number of rows are made anew. */
  alDia(claves: ReadonlySet<string>): void {
    if (this.tarjeta && (claves.has('traces') || claves.has('opts') || claves.has('view'))) this.pinta();
  }

  private firma(): string {
    const { traces, opts, view } = this.r.ahora;
    const suyos = traces.map((t) => Object.entries(t).filter(([k]) => !DE_CAMPOS.has(k)));
    const piezas = traces.map((t) => t.piezas.map((p) => [p.ia, p.ib]));
    const { titulo: _t, xlab: _x, ylab: _y, ...marcas } = opts;
    const unidades = [this.r.xunidad, cuentaY(this.r.series, this.r.vista)];
    return JSON.stringify([suyos, piezas, this.abierta, this.conAjustes && [marcas, view, unidades]]);
  }

  private pinta(): void {
    const { r, tarjeta } = this;
    for (const nodo of tarjeta?.el.querySelectorAll<HTMLElement>('[data-letra]') ?? []) {
      nodo.textContent = r.ahora.traces[Number(nodo.dataset.letra)]?.variable ?? '';
    }
    const clave = this.firma();
    if (!tarjeta || clave === this.clave) return;
    this.clave = clave;
    this.filas = r.ahora.traces.map((t, i) =>
      fila(r, i, t, {
        tipos: TIPOS,
        formulas: formulas(r, i, t),
        parametros: parametros(r, i, t),
        detalle: i === this.abierta ? detalle(r, i, t) : null,
        colores: (marca) => abreColores(r, i, t, marca),
        alterna: () => {
          this.abierta = this.abierta === i ? -1 : i;
          this.pinta();
        },
      }),
    );
    const orden = (nombre: string, texto: string, run: () => void, puesto?: boolean): HTMLElement =>
      el(
        'button',
        {
          type: 'button',
          class: 'torv-btn is-sm',
          onclick: run,
          'aria-expanded': puesto === undefined ? null : String(puesto),
        },
        icono(nombre),
        texto,
      );
    rehaz(tarjeta.el, [
      this.linea,
      this.aviso,
      ...this.filas.map((f) => f.el),
      el(
        'div',
        { class: 'torv-plot-ordenes' },
        orden('fa-solid fa-plus', 'Otra curva', () => r.agregarTrazo()),
        orden('fa-solid fa-wand-magic-sparkles', 'Clases', () => this.asistente()),
        orden(
          'fa-solid fa-sliders',
          'Ajustes',
          () => {
            this.conAjustes = !this.conAjustes;
            this.pinta();
          },
          this.conAjustes,
        ),
      ),
      ...(this.conAjustes ? [ajustes(r)] : []),
      this.ayuda,
    ]);
    this.explica(Math.min(this.aMano, r.ahora.traces.length - 1));
    for (const [i, f] of this.filas.entries()) f.el.addEventListener('focusin', () => this.explica(i));
    this.avisa(this.series);
    tarjeta.coloca();
  }

  private explica(i: number): void {
    this.aMano = i;
    const { como } = ejemploDe(this.r.ahora.traces[i]?.tipo ?? '') ?? {};
    this.ayuda.hidden = !como;
    if (como) this.ayuda.replaceChildren(icono('fa-solid fa-circle-info'), como);
  }

  private asistente(): void {
    const [t, otra] = this.r.ahora.traces;
    const solo = t && !otra && esEjemploODeNada(t);
    abreAsistente((tipo) => (solo ? new Cambios(this.r).elige(0, tipo) : this.r.agregarTrazo(tipo)));
  }

  /** Says under each row what went wrong with its curve. */
  avisa(series: readonly SerieTrazo[]): void {
    this.series = series;
    // the limits are written in the units of the axes
    if (this.conAjustes) this.pinta();
    for (const [i, f] of this.filas.entries()) {
      const s = series[i];
      f.avisa(s?.error ?? s?.aviso ?? '', Boolean(s?.error));
    }
  }
}
