import type { FormaTrazo, SerieTrazo, TrazoGrafica } from '../../../core/ajenos';
import { numeroEscrito } from '../../../core/comun/bloque';
import { numEs } from '../../../core/comun/texto';
import type { Nodo } from '../../../core/lenguaje/tipos';
import { format } from '../../../core/unidades/formato';
import { quantity } from '../../../core/unidades/magnitud';
import { parseUnit } from '../../../core/unidades/registro';
import type { Unit } from '../../../core/unidades/tipos';
import { motivoDe } from '../../../kits/comun';
import type { P2, Ventana } from '../../../kits/plano/tipos';
import { DE_DATOS } from '../../../math/curvas/plot-comando/trazo';
import type { Lugar } from '../tipos';
import type { DudaDeComas } from './comas';
import { localesDe, nodoDe, nodoImplicito } from './lee';
import { type Lugares, Sonda } from './sonda';

export const serieVacia = (): SerieTrazo => ({ formas: [], error: null, aviso: null, unidad: '', xunidad: '' });

/** The marks of a curve for which people chose one. */
const MARCAS = 40;

/** One curve while it is sampled. */
export class Obra {
  readonly serie: SerieTrazo = { ...serieVacia(), xs: null, ys: null };
  readonly locales: string[];
  private readonly unidades: Record<string, Unit> = {};
  private coste = '';

  constructor(
    readonly t: TrazoGrafica,
    /** Its place in the list. */
    readonly i: number,
    /** The window in the numbers of the data. */
    readonly D: Ventana,
    readonly lugar: Lugar,
    private readonly gasto: { n: number },
    readonly logx: boolean,
  ) {
    this.locales = localesDe(t);
    if (t.xunit) this.ponUnidad(t.xunit);
  }

  private ponUnidad(texto: string): void {
    try {
      const u = parseUnit(texto);
      this.unidades[this.locales[0] ?? this.t.variable] = u;
      this.serie.xunidad = format(quantity(1, u)).unidad;
    } catch (error) {
      const motivo = motivoDe(error);
      throw new Error(`La unidad «${texto}» de ${this.t.variable} no es válida: ${motivo}`);
    }
  }

  get alto(): number {
    return this.D.y1 - this.D.y0;
  }

  get ancho(): number {
    return this.D.x1 - this.D.x0;
  }

  pon(...formas: FormaTrazo[]): void {
    this.serie.formas.push(...formas);
  }

  private sondaDe(nodo: Nodo | null): Sonda | null {
    return nodo && new Sonda(nodo, this.lugar, this.gasto, this.locales, this.unidades);
  }

  /** The function that a text is; null when it is empty. */
  sonda(texto: string): Sonda | null {
    return this.sondaDe(nodoDe(texto, this.locales, this.lugar));
  }

  sondaImplicita(texto: string): Sonda | null {
    return this.sondaDe(nodoImplicito(texto, this.locales, this.lugar));
  }

  /** The first notice stays, but what can be mended is said before what a curve costs. */
  private avisa(texto: string): void {
    if (!this.serie.aviso || this.serie.aviso === this.coste) this.serie.aviso = texto;
  }

  /** Data that were read otherwise than they may be meant. */
  avisaDe(duda: DudaDeComas | null): void {
    this.serie.aviso = duda?.aviso ?? null;
    if (duda?.corregidos.length) this.serie.corregidos = duda.corregidos;
  }

  /** Takes over what a probe learned, once its shapes are in. */
  cierra(s: Sonda | null): void {
    if (!s) return;
    const { serie, t } = this;
    // a law of physics asked for plain numbers: its variable has no unit yet
    const sinUnidad = (s.chocan || s.conRaiz) && t.tipo === 'fx' && !t.xunit;
    const remedio = sinUnidad
      ? ` Si ${t.variable} lleva unidad, escríbela en «Unidad de ${t.variable}», en «Más ajustes» (···) del trazo.`
      : '';
    if (sinUnidad) serie.falta = s.unidadQueFalta() ?? undefined;
    else if (t.tipo === 'fx' && !t.xunit && s.unidad === '°') {
      serie.falta = s.gradosQueFaltan() ?? undefined;
      if (serie.falta) this.avisa(`«${t.variable}» cuenta aquí radianes, junto a un ángulo en grados.`);
    } else if (t.tipo === 'fx' && !t.xunit && s.unidad) {
      serie.falta = s.unidadPorSuLetra() ?? undefined;
      if (serie.falta) this.avisa(`«${t.variable}» va aquí sin unidad, y la curva sale en ${s.unidad}.`);
    }
    const llanos = sinUnidad && !serie.falta && !serie.formas.length ? s.avisoDeDatos() : null;
    if (llanos) serie.error ??= llanos;
    if (s.conRaiz && serie.falta) this.avisa(`«${t.variable}» va aquí sin unidad, bajo una raíz.${remedio}`);
    if (s.tipoMal && !serie.formas.length) {
      serie.error ??= `La expresión no da un número sino ${s.tipoMal}; no se puede dibujar.`;
    } else if (s.imaginaria && !s.err && !serie.formas.length) {
      serie.error ??= 'La curva no tiene valores reales en esta ventana: muévela o aléjala.';
    } else if (s.err && !serie.error) {
      if (serie.formas.length) this.avisa(`En parte del intervalo no se pudo calcular: ${s.err}${remedio}`);
      else serie.error = s.err + remedio;
    }
    // nothing was drawn, with however many points
    if (serie.error && this.coste && serie.aviso === this.coste) serie.aviso = null;
    if (!serie.unidad && s.unidad) {
      serie.unidad = s.unidad;
      serie.medida = s.medida;
    }
  }

  /** How many samples a curve takes; a dear one takes fewer, and says so. */
  cuantos(s: Sonda, n: number, ...en: Lugares): number {
    const pedidos = Math.min(5000, Math.max(2, Math.round(n)));
    const caben = s.caben(pedidos, ...en);
    if (caben < pedidos) {
      this.coste = `Esta curva es muy costosa de calcular: se dibujó con ${caben} puntos.`;
      this.serie.aviso = this.coste;
    }
    return caben;
  }

  /** A number, or a formula of the sheet. */
  par(valor: string | number | null | undefined, omision: number): number {
    if (typeof valor === 'number') return valor;
    const texto = valor?.trim() ?? '';
    if (!texto) return omision;
    const n = numeroEscrito(texto);
    if (!Number.isNaN(n)) return n;
    const nodo = nodoDe(texto, [], this.lugar);
    if (!nodo) return omision;
    const s = new Sonda(nodo, this.lugar, this.gasto);
    const x = s.en();
    this.cierra(s);
    return x;
  }

  /** A height as people read it, in the unit of the axis. */
  y(si: number, cifras = 4): string {
    const { factor, offset } = this.serie.medida ?? { factor: 1, offset: 0 };
    return cerca((si - offset) / factor, this.alto / factor, cifras);
  }

  x(x: number, cifras = 4): string {
    return cerca(x, this.ancho, cifras);
  }

  /** The marks that the user asked for along a curve. */
  marcas(donde: readonly (P2 | null)[] | (() => readonly (P2 | null)[]), todas = false): void {
    const { marcador, tipo } = this.t;
    // data are marks
    if (marcador === 'ninguno' && !DE_DATOS.has(tipo)) return;
    const pts = typeof donde === 'function' ? donde() : donde;
    const vivos = pts.filter((p) => p !== null);
    const salto = todas ? 1 : Math.max(1, Math.ceil(vivos.length / MARCAS));
    const radio = vivos.length / salto > 200 ? 2.5 : 4.5;
    this.pon({
      f: 'puntos',
      pts: vivos.filter((_, k) => k % salto === 0),
      simbolo: marcador === 'ninguno' ? 'circle' : marcador,
      radio,
    });
  }
}

/** What is nothing at the scale of the window reads 0. */
const cerca = (v: number, tramo: number, cifras: number): string =>
  numEs(Math.abs(v) < 1e-7 * Math.abs(tramo) ? 0 : v, cifras);
