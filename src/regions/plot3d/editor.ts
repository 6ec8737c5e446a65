import { el } from '../../kits/dom';
import type { BaseRegion } from '../base';
import { enfocaClave, type Marco, marco, rehaz } from '../base/tarjeta';
import { icono } from '../math/piezas';
import { entrada, marca, medidas, menu, rotulado } from '../plot/edita/campos';
import { type Fila, fila } from '../plot/edita/fila';
import { detalle, formula } from './detalle';
import { plantillaDe, TIPOS } from './plantillas';
import type { Plot3DRegion } from './region';
import type { DatosPlot3D, Opciones3D, Serie3D, Trazo3D } from './tipos';

/** What the linked fields show by themselves. */
const DE_CAMPOS = new Set(
  'expr expr2 expr3 datos ejemplos label u v u0 u1 v0 v1 nu nv w0 w1 nivel0 nivel1 nivelPaso grosor tamPunto escalaCono opacidad'.split(
    ' ',
  ),
);

const TITULOS = [
  ['titulo', 'Título'],
  ['xlab', 'Eje x'],
  ['ylab', 'Eje y'],
  ['zlab', 'Eje z'],
] as const;
const MARCAS = [
  ['ejes', 'Ejes y números'],
  ['leyenda', 'Leyenda'],
  ['barra', 'Barra de color'],
  ['mismaEscala', 'Misma escala de color para todas las superficies'],
] as const;
const PROYECCIONES = [
  ['perspective', 'perspectiva'],
  ['orthographic', 'ortogonal'],
] as const;
const ASPECTOS = [
  ['cube', 'cubo'],
  ['data', 'según los datos'],
  ['auto', 'automático'],
] as const;

/** The card beside a chart in space in which its traces are written. */
export class Editor {
  private tarjeta: Marco | null = null;
  private filas: Fila[] = [];
  private series: readonly Serie3D[] = [];
  private abierta = -1;
  private conAjustes = false;
  private clave = '';

  constructor(private readonly r: Plot3DRegion & BaseRegion<DatosPlot3D>) {}

  abre(foco = 'expr0'): void {
    const { r } = this;
    if (r.locked || !r.el) return;
    this.tarjeta ??= marco(r, r.el, {
      clase: 'torv-plot-tarjeta',
      nombre: 'Trazos de la gráfica 3D',
      alCerrar: (guarda) => {
        if (guarda) r._commitNow();
        this.tarjeta = null;
        this.clave = '';
      },
    });
    this.alDia();
    enfocaClave(this.tarjeta.el, foco);
    if (document.activeElement instanceof HTMLInputElement) document.activeElement.select();
  }

  /** The record changed: menus, marks and rows are made anew when they are others. */
  alDia(): void {
    if (!this.tarjeta) return;
    const { traces, opts } = this.r.ahora;
    const suyos = traces.map((t) => Object.entries(t).filter(([k]) => !DE_CAMPOS.has(k)));
    const marcas = this.conAjustes && Object.values(opts).filter((v) => typeof v === 'boolean');
    const clave = JSON.stringify([suyos, marcas, opts.aspecto, opts.proyeccion, this.abierta]);
    if (clave !== this.clave) this.pinta(clave);
  }

  /** What is wrong with each trace, under its row. */
  avisa(series: readonly Serie3D[]): void {
    this.series = series;
    for (const [i, f] of this.filas.entries()) {
      const s = series[i];
      f.avisa(s?.error ?? s?.aviso ?? '', Boolean(s?.error));
    }
  }

  private fila(i: number, t: Trazo3D): Fila {
    const { r } = this;
    return fila(r, i, t, {
      tipos: TIPOS,
      formulas: plantillaDe(t.tipo).campos.map(({ campo, nombre, ejemplo }) => formula(r, i, campo, nombre, ejemplo)),
      detalle: i === this.abierta ? detalle(r, i, t) : null,
      alterna: () => this.despliega(i),
    });
  }

  private despliega(i: number): void {
    this.abierta = this.abierta === i ? -1 : i;
    this.alDia();
  }

  private ajustes(): HTMLElement {
    const { r } = this;
    const { opts } = r.ahora;
    const pon = (cambios: Partial<Opciones3D>): void =>
      r.commit({ opts: { ...r.ahora.opts, ...cambios } }, 'Opciones de la gráfica 3D');
    return el(
      'div',
      { class: 'torv-plot-ajustes' },
      TITULOS.map(([clave, etiqueta]) =>
        rotulado(
          etiqueta,
          entrada(r, {
            clave,
            etiqueta,
            texto: () => r.ahora.opts[clave],
            toma: (t) => ({ opts: { ...r.ahora.opts, [clave]: t } }),
          }),
        ),
      ),
      rotulado(
        'Proyección',
        menu('Proyección', 'proyeccion', opts.proyeccion, PROYECCIONES, (v) =>
          pon({ proyeccion: v as Opciones3D['proyeccion'] }),
        ),
      ),
      rotulado(
        'Aspecto',
        menu('Aspecto', 'aspecto', opts.aspecto, ASPECTOS, (v) => pon({ aspecto: v as Opciones3D['aspecto'] })),
      ),
      MARCAS.map(([clave, texto]) => marca(texto, clave, opts[clave], (si) => pon({ [clave]: si }))),
      el('div', null, medidas(r)),
    );
  }

  private pinta(clave: string): void {
    const { r, tarjeta } = this;
    if (!tarjeta) return;
    this.clave = clave;
    this.filas = r.ahora.traces.map((t, i) => this.fila(i, t));
    const orden = (clase: string, texto: string, run: () => void): HTMLElement =>
      el('button', { type: 'button', class: 'torv-btn is-sm', onclick: run }, icono(clase), texto);
    rehaz(tarjeta.el, [
      ...this.filas.map((f) => f.el),
      el(
        'div',
        { class: 'torv-plot-ordenes' },
        orden('fa-plus', 'Otro trazo', () => r.agregarTrazo()),
        orden('fa-sliders', 'Ajustes', () => {
          this.conAjustes = !this.conAjustes;
          this.clave = '';
          this.alDia();
        }),
      ),
      ...(this.conAjustes ? [this.ajustes()] : []),
    ]);
    this.avisa(this.series);
    tarjeta.coloca();
  }
}
