import type { LecturaComando, PiezaGrafica, SerieTrazo, TrazoGrafica, VistaGrafica } from '../../../core/ajenos';
import { mismosDatos } from '../../../kits/comun';
import type { Estilo, OpcionesPlano, Ventana } from '../../../kits/plano/tipos';
import { desdeSuCero, ventanaDeFuncion, ventanaDeLey } from '../../../math/curvas/funciones';
import { PlotComando } from '../../../math/curvas/plot-comando';
import { esNombreDeValor, nombreDelValor } from '../../../math/curvas/plot-comando/curva';
import { DE_DATOS } from '../../../math/curvas/plot-comando/trazo';
import { vistaDe } from '../../../math/curvas/plot-comando/ventana';
import { DISTRIB } from '../../../math/estadistica/distribuciones/catalogo';
import { conUnidadEnNumero } from '../../../math/formulas/dato-llano';
import { type UnidadDicha, unidadPorSuValor, valoresEnUso } from '../../../math/formulas/unidad-de-variable';
import { variableSugerida } from '../../../math/formulas/variable-sugerida';
import { ventanaDeConicas } from '../conicas';
import { type Ejemplo, ejemploDe, plantillaDe } from '../ejemplos';
import { rangoY, seVe, ventanaDeCurvas, ventanaDeTodo } from '../encuadra';
import { vistaDeLey } from '../ley';
import { dominio, muestrea, paraVariable, puedeCorrer } from '../muestrea';
import { localesDe, nodoDe, SOBRE_X } from '../muestrea/lee';
import type { Sonda } from '../muestrea/sonda';
import { sondaDe } from '../pinta/marcador';
import type { PlotRegion } from '../region';
import { conEjemplo, conOtroContenido, esEjemploODeNada, saneaTrazo, trazoNuevo, VISTA } from '../registro';
import type { DatosPlot, Lugar, Marcador } from '../tipos';
import { ventanaTras } from '../ventana';
import { conTrazo } from './campos';

const SEPARA = 1e-6;
/** What says where a curve is; its range does once it has both ends. */
const SITUAN = ['tipo', 'expr', 'expr2', 'datos', 'piezas', 'par1', 'par2', 'par3'] as const;

function union(cajas: readonly Ventana[]): Ventana {
  const lado = (k: keyof Ventana, cual: 'min' | 'max'): number => Math[cual](...cajas.map((c) => c[k]));
  return { x0: lado('x0', 'min'), x1: lado('x1', 'max'), y0: lado('y0', 'min'), y1: lado('y1', 'max') };
}

/** The unit that a variable lacks, and those of the numbers beside it. */
export const conFalta = (t: TrazoGrafica, { unidad, datos = [] }: UnidadDicha): TrazoGrafica => ({
  ...t,
  expr: datos.reduce(conUnidadEnNumero, t.expr),
  xunit: unidad,
});

/** A law that has no value for plain numbers, or another than its name says, takes the unit that its variable lacks. */
function conSuUnidad(t: TrazoGrafica, s: SerieTrazo, nombre: string | null, lugar: Lugar): TrazoGrafica {
  if (t.tipo !== 'fx' || t.xunit) return t;
  if (s.falta) return conFalta(t, s.falta);
  const nodo = nombre && s.unidad ? nodoDe(t.expr, localesDe(t), lugar) : null;
  const xunit = nodo && unidadPorSuValor(nodo, localesDe(t)[0]!, nombre!, lugar.ambito, lugar.ctx);
  return xunit ? { ...t, xunit } : t;
}

/** Where the unit in which a curve answers has its 0. */
function ceroDe(f: Sonda): number {
  f.en(1);
  return f.medida?.offset ?? 0;
}

/** The window of a law whose variable is counted in a unit. */
function ventanaCon(f: Sonda, unidad: string, r: PlotRegion): Ventana {
  const { ambito, ctx } = r.lugar();
  return ventanaDeLey(f.en, valoresEnUso(r.doc.graph, unidad, f.nodo, ambito, ctx), ceroDe(f));
}

/** A typed curve with its variable: the reader knows no sheet, and a letter that has a value there is none. */
function enLaHoja(t: TrazoGrafica, { hoja }: Lugar, nombrada: boolean): TrazoGrafica {
  const suyo = saneaTrazo({ ...t });
  const tomada = !nombrada && (hoja.esVariable?.(suyo.variable) || hoja.isFunction?.(suyo.variable));
  const actual = !tomada ? suyo.variable : suyo.tipo === 'polar' ? 'θ' : 'x';
  if (!SOBRE_X.has(suyo.tipo) && !(suyo.tipo === 'polar' && tomada)) return suyo;
  if (nombrada && suyo.tipo !== 'fx') return suyo;
  const [texto, suHoja] = paraVariable({ ...suyo, variable: actual }, hoja);
  const variable = variableSugerida(texto, actual, suHoja, nombrada);
  return { ...suyo, variable: puedeCorrer(suyo.tipo, variable) ? variable : actual };
}

/** A typed curve in the look that was chosen for the one in its place, where its text names none. */
function conAspecto(nuevo: TrazoGrafica, antes: TrazoGrafica | undefined): TrazoGrafica {
  if (!antes) return nuevo;
  const { color, label, style, grosor, alpha, visible } = antes;
  const dicho = { color: nuevo.color ?? color, label: nuevo.label || label };
  return { ...nuevo, style: nuevo.style === 'solid' ? style : nuevo.style, grosor, alpha, visible, ...dicho };
}

/** The branches that a formula becomes: itself, and room for another. */
const ramasDe = (expr: string): PiezaGrafica[] => [
  { expr, a: -3, b: 0, ia: true, ib: false },
  { expr: '', a: 0, b: 3, ia: true, ib: true },
];

const vistaDeEjemplo = ({ vista, iguales }: Ejemplo): Ventana & Pick<VistaGrafica, 'iguales'> => {
  const [x0, x1, y0, y1] = vista;
  return { x0, x1, y0, y1, iguales: iguales === true };
};

/** What the buttons, fields and gestures of a plot do to its record. */
export class Cambios {
  constructor(private readonly r: PlotRegion) {}

  private con(i: number, cambios: Partial<TrazoGrafica>): TrazoGrafica[] {
    return conTrazo(this.r, i, cambios).traces;
  }

  /** The window of an example, when its curve stands alone. */
  private ejemplar(tipo: string, solo: boolean): Partial<DatosPlot> {
    const e = ejemploDe(tipo);
    const { view, opts } = this.r.ahora;
    const polar = e?.polar ?? (solo ? false : opts.polar);
    if (!e || !solo) return { opts: { ...opts, polar } };
    return { opts: { ...opts, polar }, view: { ...view, ...vistaDeEjemplo(e), auto: false, aMano: undefined } };
  }

  agrega(tipo: string): void {
    const traces = [...this.r.ahora.traces, conEjemplo(trazoNuevo(tipo))];
    this.r.commit({ traces, ...this.ejemplar(tipo, traces.length === 1) }, 'Añadir trazo');
  }

  /** A card of the assistant for a curve that is there. */
  elige(i: number, tipo: string): void {
    const { traces } = this.r.ahora;
    const t = traces[i];
    if (!t) return;
    const nuevos = traces.with(i, conEjemplo(t, tipo));
    this.r.commit({ traces: nuevos, ...this.ejemplar(tipo, traces.length === 1) }, 'Elegir clase de gráfica');
  }

  quita(i: number): void {
    const { traces } = this.r.ahora;
    if (traces.length === 1) {
      const nuevo = conEjemplo(trazoNuevo());
      this.r.commit({ traces: [nuevo], marker: null, ...this.ejemplar('fx', true) }, 'Vaciar trazo');
      return;
    }
    this.r.commit(this.conMarcador(traces.toSpliced(i, 1)), 'Quitar trazo');
  }

  mueve(i: number, d: number): void {
    const { traces } = this.r.ahora;
    const t = traces[i];
    const j = i + d;
    if (!t || j < 0 || j >= traces.length) return;
    this.r.commit(this.conMarcador(traces.toSpliced(i, 1).toSpliced(j, 0, t)), 'Reordenar trazos');
  }

  /** The same curves in another order, or fewer: the marker stays on its own, and goes to the first when that is gone. */
  private conMarcador(traces: TrazoGrafica[]): Partial<DatosPlot> {
    const { marker, traces: antes } = this.r.ahora;
    return { traces, marker: marker && { ...marker, trace: Math.max(0, traces.indexOf(antes[marker.trace]!)) } };
  }

  tipo(i: number, tipo: string): void {
    const { traces } = this.r.ahora;
    const t = traces[i];
    if (!t || t.tipo === tipo) return;
    // the arrow keys pass every kind on their way
    if (esEjemploODeNada(t) && !conOtroContenido(t)) {
      const nuevos = traces.with(i, conEjemplo(t, tipo));
      this.r.commit({ traces: nuevos, ...this.ejemplar(tipo, traces.length === 1) }, 'Clase de trazo');
      return;
    }
    const { variable, variable2 = 'y', t0 = null, t1 = null } = plantillaDe(tipo);
    const cambios: Partial<TrazoGrafica> = { tipo, variable, variable2, t0, t1 };
    if (tipo === 'trozos' && !t.piezas.length) cambios.piezas = ramasDe(t.expr);
    // branches that nobody has touched are made anew, of what the formula is then
    if (t.tipo === 'trozos' && mismosDatos(t.piezas, ramasDe(t.expr))) cambios.piezas = [];
    const [texto, hoja] = paraVariable({ ...t, ...cambios }, this.r.lugar().hoja);
    // v(t) = 3t² goes on over its t
    if (/\p{L}/u.test(texto)) cambios.variable = variableSugerida(texto, t.variable, hoja, true);
    this.r.commit(this.conVentana(this.con(i, cambios)), 'Clase de trazo');
  }

  /** A law that stands alone is seen in its own window. */
  private conVentana(traces: TrazoGrafica[]): Partial<DatosPlot> {
    const [t, otro] = traces;
    const suya = t?.tipo === 'distribucion' && !otro;
    return suya ? { traces, view: { ...VISTA, ...vistaDeLey(t), auto: false, crece: true } } : { traces };
  }

  /** The window for functions that somebody typed, when they have a place where one would look. */
  private ventana(traces: readonly TrazoGrafica[]): VistaGrafica | null {
    if (!traces.length || traces.some((t) => t.tipo !== 'fx' || t.t0 !== null || t.xunit)) return null;
    const lugar = this.r.lugar();
    try {
      const cajas = traces.map((t) => {
        const f = sondaDe(t, lugar);
        return f && desdeSuCero(f.en, ceroDe(f), ventanaDeFuncion);
      });
      // one that goes on for ever is seen in the usual window, and the others with it
      if (!cajas.every((c) => c !== null)) return null;
      return { ...VISTA, ...union(cajas), auto: false, crece: true };
    } catch {
      return null;
    }
  }

  /** Where a law whose variable has a unit is drawn, when nobody gave its range. */
  private ventanaDeUnidad(traces: readonly TrazoGrafica[]): VistaGrafica | null {
    if (!traces.every((t) => t.xunit && t.t0 === null && t.xunit === traces[0]!.xunit)) return null;
    const cajas = traces.flatMap((t) => {
      const f = sondaDe(t, this.r.lugar());
      return f ? [ventanaCon(f, t.xunit, this.r)] : [];
    });
    return cajas.length ? { ...VISTA, ...union(cajas), auto: false, crece: true } : null;
  }

  /** The curves that lack this unit take it, in the window where such a law is drawn. */
  ponUnidad(unidad: string, rotulo: string): void {
    const { r } = this;
    const traces = r.ahora.traces.map((t, i) => {
      const falta = r.series[i]?.falta;
      return falta?.unidad === unidad ? conFalta(t, falta) : t;
    });
    const primera = traces.find((t, i) => t !== r.ahora.traces[i]);
    const f = primera && sondaDe(primera, r.lugar());
    if (!f) return;
    const caja = ventanaCon(f, unidad, r);
    r.commit({ traces, view: { ...r.ahora.view, ...caja, auto: false, crece: true, aMano: [] } }, rotulo);
    // the button that was pressed is gone
    r.el?.focus({ preventScroll: true });
  }

  /** The window for curves that come without one. */
  private encuadre(traces: readonly TrazoGrafica[]): VistaGrafica {
    const lugar = this.r.lugar();
    const corriente = vistaDe(traces);
    const base = { ...VISTA, ...corriente };
    const series = (): SerieTrazo[] => muestrea(traces, base, lugar);
    const [ley, otra] = traces;
    const suya = corriente
      ? (this.ventanaDeUnidad(traces) ??
        this.ventana(traces) ??
        ventanaDeConicas(traces, lugar, base) ??
        ventanaDeCurvas(traces, series(), base))
      : ley?.tipo === 'distribucion' && !otra
        ? { ...base, ...vistaDeLey(ley), auto: false }
        : ventanaDeTodo(series(), base);
    const view = suya ?? base;
    return view.auto && !traces.some((t) => DE_DATOS.has(t.tipo)) ? view : { ...view, crece: true };
  }

  /** What was written, and the window for it where nobody has chosen one. */
  enSuVentana(traces: TrazoGrafica[]): Partial<DatosPlot> {
    const view = this.sigueFormula(traces);
    return { traces, ...(view && { view }) };
  }

  private seVe(t: TrazoGrafica, v: VistaGrafica): boolean {
    // other kinds keep the window that somebody chose
    if (t.tipo !== 'fx') return true;
    const series = muestrea([t], v, this.r.lugar());
    return !!series[0]!.error || seVe(series, v);
  }

  /** Another formula, or other data, in a plot whose window nobody has touched. */
  private sigueFormula(traces: readonly TrazoGrafica[]): VistaGrafica | null {
    const { traces: antes } = this.r.data;
    // one that was moved a moment ago is not in the record yet
    const { view } = this.r.ahora;
    const [t, otro] = traces;
    if (!t || otro) return null;
    const cerrado = t.t0 !== null && t.t1 !== null;
    const claves = [...SITUAN, ...(cerrado ? (['t0', 't1'] as const) : [])];
    if (claves.every((k) => mismosDatos(t[k], antes[0]![k]))) return null;
    const suya = (): VistaGrafica | null => {
      const { error } = muestrea(traces, VISTA, this.r.lugar())[0]!;
      if (error) return t.tipo === 'fx' ? (this.ventana(traces) ?? VISTA) : null;
      const nueva = this.encuadre(traces);
      return { ...nueva, iguales: nueva.iguales || (view.iguales && ejemploDe(t.tipo)?.iguales === true) };
    };
    const alturas = (v: VistaGrafica) => rangoY(muestrea(traces, v, this.r.lugar()), v);
    const nueva = ventanaTras(view, t.tipo, {
      que: 'escribe',
      suya,
      alturas: t.tipo === 'fx' ? alturas : null,
      seVe: (v) => this.seVe(t, v),
    });
    return nueva === view ? null : nueva;
  }

  /** The whole plot from one typed line; `vestidas`: its curves take the look of those that were there. */
  linea(texto: string, vestidas = false): LecturaComando {
    const leida = PlotComando.lee(texto);
    if (leida.error) return leida;
    const lugar = this.r.lugar();
    const antes = vestidas ? this.r.ahora.traces : [];
    const escritos = leida.trazos.map((t, i) => conAspecto(enLaHoja(t, lugar, leida.nombradas.has(t)), antes[i]));
    const base = { ...VISTA, ...leida.vista };
    // x = y² and r = 2 name no height
    const nombre = escritos.length === 1 && escritos[0]!.tipo === 'fx' ? nombreDelValor(texto) : null;
    const series = muestrea(escritos, base, lugar);
    const traces = escritos.map((t, i) => conSuUnidad(t, series[i]!, nombre, lugar));
    const view = this.encuadre(traces);
    const { opts } = this.r.ahora;
    const polar = traces.some((t) => t.tipo === 'polar');
    const ylab = !opts.ylab || esNombreDeValor(opts.ylab) ? (nombre ?? '') : opts.ylab;
    const nuevas = { ...opts, polar, ylab: ylab === 'y' ? '' : ylab };
    this.r.commit({ traces, view, opts: nuevas, marker: null }, 'Escribir la gráfica');
    return leida;
  }

  /** The only curve, over another letter. */
  recorre(letra: string): void {
    const { r } = this;
    const { traces, opts } = r.ahora;
    const { expr, color } = traces[0]!;
    this.linea(`${esNombreDeValor(opts.ylab) ? opts.ylab : 'y'}(${letra}) = ${expr}`);
    if (color) r.commit({ traces: this.con(0, { color }) });
    // the button that was pressed is gone
    r.el?.focus({ preventScroll: true });
  }

  /** The same data, written as they are meant. */
  ponDatos(i: number, datos: string): void {
    this.r.commit(this.enSuVentana(this.con(i, { datos })), 'Leer los decimales');
    // the button that was pressed is gone
    this.r.el?.focus({ preventScroll: true });
  }

  /**
   * One row as a whole line: «x = 2», «x² + y² = 4», «x² [0; 3]». What says nothing else than it did stays, and so does
   * the kind of a formula alone: a letter in it may still lack its value.
   */
  fila(i: number): void {
    const { traces } = this.r.ahora;
    const t = traces[i];
    if (!t || !['fx', 'gy', 'polar', 'implicita'].includes(t.tipo)) return;
    const leida = PlotComando.lee(t.expr, t);
    if (leida.error || leida.avisos.length) return;
    const nuevos = leida.trazos.map((n, k) => {
      const nuevo = enLaHoja(n, this.r.lugar(), leida.nombradas.has(n));
      return conAspecto(nuevo, k === 0 ? t : undefined);
    });
    const [n, otro] = nuevos;
    const igual = !otro && n!.tipo === t.tipo && n!.t0 === t.t0 && n!.t1 === t.t1;
    if (!igual) this.r.commit(this.enSuVentana(traces.toSpliced(i, 1, ...nuevos)), 'Escribir la gráfica');
  }

  /** Another law, with its own parameters and, when it stands alone, its own window. */
  ley(i: number, id: string): void {
    const ley = DISTRIB[id];
    if (!ley) return;
    const [par1 = null, par2 = null, par3 = null] = ley.def;
    const traces = this.con(i, { dist: id, expr: id, par1, par2, par3, desde: null, hasta: null, acumulada: false });
    this.r.commit(this.conVentana(traces), `Distribución ${ley.nombre}`);
  }

  // --- gestures on the plane -------------------------------------------------------------------------------------

  marcador(): void {
    const { marker, traces } = this.r.ahora;
    if (marker) {
      this.r.commit({ marker: null }, 'Quitar marcador');
      return;
    }
    const i = traces.findIndex((t) => t.tipo === 'fx' && t.visible);
    const { x0, x1 } = dominio(this.r.vista);
    this.r.commit({ marker: { trace: Math.max(0, i), x: (x0 + x1) / 2, derivada: true } }, 'Poner marcador');
  }

  alterna(que: 'tangente' | 'normal'): void {
    if (!this.r.ahora.marker) this.marcador();
    const m = this.r.ahora.marker;
    if (m) this.r.commit({ marker: { ...m, [que]: !m[que] } }, 'Punto sobre la curva');
  }

  arrastra(id: string, k: number, x: number): void {
    const { marker, traces } = this.r.ahora;
    if (id === 'mk' && marker) {
      const movido: Marcador = { ...marker, x };
      this.r.escribe({ marker: movido }, 0, true);
      return;
    }
    const i = Number(/^lim(\d+)$/.exec(id)?.[1] ?? -1);
    const t = traces[i];
    if (!t) return;
    const otro = Number(k === 0 ? t.hasta : t.desde);
    const tope = Number.isFinite(otro) ? otro : k === 0 ? Infinity : -Infinity;
    const libre = k === 0 ? Math.min(x, tope - SEPARA) : Math.max(x, tope + SEPARA);
    // never rounded past the other one
    const corto = Number(libre.toPrecision(5));
    const valor = k === 0 ? Math.min(corto, tope) : Math.max(corto, tope);
    this.r.escribe({ traces: this.con(i, k === 0 ? { desde: valor } : { hasta: valor }) }, 0, true);
  }

  opciones(tocado: Partial<Record<'rejilla' | 'menor' | 'ejes', OpcionesPlano['ejes']>>): void {
    const dichas = Object.entries(tocado).filter(([, v]) => v !== undefined);
    if (!dichas.length) return;
    const opts = { ...this.r.ahora.opts, ...Object.fromEntries(dichas.map(([k, v]) => [k, v !== false])) };
    const deEjes = tocado.ejes !== undefined && tocado.rejilla === undefined;
    this.r.commit({ opts }, deEjes ? 'Ejes de la gráfica' : 'Cuadrícula de la gráfica');
  }

  /** The style palette of the plane restyled one shape of a curve: the curve takes the look. */
  estilo(id: string, estilo: Partial<Estilo> | null): void {
    const i = Number(/^t(\d+)_\d+$/.exec(id)?.[1] ?? -1);
    const t = this.r.ahora.traces[i];
    if (!t || !estilo) return;
    const { color = t.color, estilo: style = t.style, grosor = t.grosor, alpha = t.alpha } = estilo;
    this.r.escribe({ traces: this.con(i, { color, style, grosor, alpha }) }, 0);
  }
}
