import type { Linea, Relleno, Trazo } from '../../../core/ajenos';
import { el, oyentes, porFotograma, sinFoco, svg, ventanaLibre } from '../../../kits/dom';
import { cajaDe, conocido, RAYAS, RAYAS_N, rayaPara, TEXTURAS, TEXTURAS_N, xfDe } from '../../../math/dibujo/trazos';
import { TORV } from '../../../torv';
import { estuche } from '../barra';
import { agrupa, borraElegidos, desagrupa, duplica, endereza, esGrupo, gira, ordena, refleja } from '../ediciones';
import { cambiaEstilo, referencia } from '../estilo';
import { boton, marca, muestras, rango } from '../piezas';
import type { DibujoRegion } from '../region';
import { zoom } from '../tipos';
import { Forma } from './forma';

const MARGEN = 8;
/** Below what is chosen stand its round buttons; above it, the handle that turns it. */
const BAJO = 48;
const SOBRE = 44;

type Accion = readonly [icono: string, titulo: string, run: (r: DibujoRegion) => unknown, clase?: string];
const TRANSFORMAR: readonly Accion[] = [
  ['fa-solid fa-left-right', 'Reflejar ↔ (tecla H)', (r) => refleja(r, 'h')],
  ['fa-solid fa-up-down', 'Reflejar ↕ (tecla V)', (r) => refleja(r, 'v')],
  ['fa-solid fa-rotate-left', 'Girar 90° a la izquierda', (r) => gira(r, -90)],
  ['fa-solid fa-rotate-right', 'Girar 90° a la derecha', (r) => gira(r, 90)],
  ['fa-solid fa-arrows-rotate', 'Quitar el giro y la escala', endereza],
];
const FIGURA: readonly Accion[] = [
  ['fa-regular fa-clone', 'Duplicar la figura (Ctrl+D)', duplica],
  ['fa-regular fa-object-group', 'Agrupar las figuras elegidas (Ctrl+G)', agrupa, 'is-agrupa'],
  ['fa-regular fa-object-ungroup', 'Desagrupar (Ctrl+Mayús+G)', desagrupa, 'is-desagrupa'],
  [
    'fa-regular fa-hand-pointer',
    'Elegir varias (con el dedo): cada toque suma o quita una figura, como Mayús + clic',
    (r) => r.alternaVarias(),
    'is-varias',
  ],
  ['fa-solid fa-angles-up', 'Traer al frente ( ] )', (r) => ordena(r, 1)],
  ['fa-solid fa-angles-down', 'Enviar al fondo ( [ )', (r) => ordena(r, -1)],
  ['fa-solid fa-trash-can', 'Borrar la figura', borraElegidos, 'is-danger'],
  ['fa-solid fa-xmark', 'Dejar de editar esta figura', (r) => r.eligeVarios([])],
];

const porCien = (v: number): number => Math.round(Math.abs(v) * 100);

/** Turn and scales in words; empty for a stroke as it was drawn. */
function comoEsta(r: DibujoRegion, t: Trazo | null): string {
  if (r.multi.length > 0) return `${r.multi.length} figuras`;
  if (!t?.xf) return '';
  const { rot, sx, sy } = xfDe(t);
  const espejos = `${sx < 0 ? ' · ↔' : ''}${sy < 0 ? ' · ↕' : ''}`;
  return `${Math.round(rot)}° · ${porCien(sx)} % × ${porCien(sy)} %${espejos}`;
}

/** A window beside what is chosen, with its colours, lines, fill and numbers. */
class Inspector {
  private r: DibujoRegion | null = null;
  private vida: ReturnType<typeof oyentes> | null = null;

  private readonly borde = muestras('Borde', (c) => this.pon({ c: c ?? 'tinta' }));
  private readonly relleno = muestras('Relleno', (relleno) => this.pon({ relleno }), 'Sin relleno');
  private readonly grosor = rango(
    'Grosor',
    [0.5, 14, 0.5],
    (g, envivo) => this.pon({ g }, envivo),
    ' px',
    'Grosor del borde',
  );
  private readonly opacidad = rango(
    'Opacidad',
    [5, 100, 5],
    (v, envivo) => this.pon({ ra: v / 100 }, envivo),
    ' %',
    'Opacidad del relleno',
  );
  private readonly rayas = Object.keys(RAYAS).map((d) => {
    const linea = svg('path', {
      ...{ d: 'M3 5H33', stroke: 'currentColor', 'stroke-width': 2, 'stroke-linecap': 'round' },
      'stroke-dasharray': rayaPara(d, 2),
    });
    return this.eleccion(d, RAYAS_N[d]!, svg('svg', { width: 36, height: 10, 'aria-hidden': 'true' }, linea), { d });
  });
  private readonly tramas = TEXTURAS.map((tex) =>
    this.eleccion(tex, TEXTURAS_N[tex], el('span', { class: `torv-dib-trama is-${tex}` }), { tex }),
  );
  private readonly forma = new Forma();
  private readonly estado = el('output', { class: 'torv-dib-num' });
  private readonly rotulo = el('span', { class: 'torv-dib-il' }, 'Borde');
  private readonly filas = {
    borde: this.fila(this.rotulo, this.borde.el),
    relleno: this.fila('Relleno', this.relleno.el),
    lineas: this.fila(
      'Línea',
      el(
        'span',
        { class: 'torv-dib-ops' },
        this.rayas.map((x) => x.b),
      ),
      this.grosor.el,
    ),
    trama: this.fila(
      'Trama',
      el(
        'span',
        { class: 'torv-dib-ops' },
        this.tramas.map((x) => x.b),
      ),
      this.opacidad.el,
    ),
    forma: this.fila('Forma', this.forma.el),
    figura: this.fila('Figura', this.acciones(TRANSFORMAR), this.acciones(FIGURA), this.estado),
  };
  private readonly el = el(
    'div',
    { class: 'torv-dib-insp torv-no-imprime', role: 'dialog', aria: { label: 'Estilo de la figura' }, hidden: true },
    Object.values(this.filas),
  );

  constructor() {
    estuche.on(() => this.pinta());
    sinFoco(this.el);
  }

  private fila(rotulo: string | HTMLElement, ...dentro: HTMLElement[]): HTMLElement {
    const nombre = typeof rotulo === 'string' ? el('span', { class: 'torv-dib-il' }, rotulo) : rotulo;
    return el('div', { class: 'torv-dib-fila' }, nombre, el('div', { class: 'torv-dib-dentro' }, dentro));
  }

  private eleccion(clave: string, titulo: string, cara: Element, parche: Partial<Linea & Relleno>) {
    const props = { type: 'button', class: 'torv-ibtn is-sm torv-dib-op', title: titulo, 'aria-label': titulo };
    return { clave, b: el('button', { ...props, onclick: () => this.pon(parche) }, cara) };
  }

  private acciones(lista: readonly Accion[]): HTMLElement {
    const hace = ([icono, titulo, run, clase]: Accion): HTMLElement =>
      boton(icono, titulo, () => this.r && void run(this.r), `is-sm ${clase ?? ''}`);
    return el('span', { class: 'torv-dib-ig' }, lista.map(hace));
  }

  private pon(parche: Partial<Linea & Relleno>, envivo = false): void {
    if (this.r) cambiaEstilo(this.r, parche, envivo);
  }

  private pinta(): void {
    this.r = estuche.conEstilo;
    this.muestra(this.r !== null);
    this.el.classList.toggle('is-tapada', estuche.enArrastre);
    if (!this.r) return;
    this.llena(this.r);
    this.coloca();
  }

  private llena(r: DibujoRegion): void {
    const elegidos = r.elegidos();
    const uno = r.trazos[r.sel];
    const t = conocido(uno) ? uno : null;
    const { filas } = this;
    const ref = referencia(r);
    // rows that the one chosen stroke has no use for
    const sin = (clave: 'c' | 'g' | 'relleno'): boolean => t !== null && t.t !== 'grupo' && !(clave in t);
    filas.borde.hidden = sin('c');
    filas.lineas.hidden = sin('g');
    filas.relleno.hidden = sin('relleno');
    filas.trama.hidden = sin('relleno');
    filas.figura.hidden = elegidos.length === 0;
    const cuantas = elegidos.length === 0 ? ' (todas)' : elegidos.length > 1 ? ` (${elegidos.length})` : '';
    this.rotulo.textContent = t?.t === 'texto' ? 'Color' : `Borde${cuantas}`;
    this.forma.pinta(r, t);
    filas.forma.hidden = this.forma.el.hidden;
    this.estado.value = comoEsta(r, t);
    const busca = (clase: string): HTMLElement => filas.figura.querySelector<HTMLElement>(`.${clase}`)!;
    busca('is-agrupa').hidden = elegidos.length < 2;
    busca('is-desagrupa').hidden = !elegidos.some((i) => esGrupo(r.trazos[i]));
    marca(busca('is-varias'), r.varias);
    if (ref) this.estilo(ref);
  }

  private estilo(ref: NonNullable<ReturnType<typeof referencia>>): void {
    this.borde.marca('c' in ref ? ref.c : undefined);
    this.relleno.marca('relleno' in ref ? ref.relleno : null);
    if (document.activeElement !== this.grosor.campo) this.grosor.pon('g' in ref ? ref.g : 2);
    if (document.activeElement !== this.opacidad.campo) this.opacidad.pon('ra' in ref ? Math.round(ref.ra * 100) : 28);
    for (const { clave, b } of this.rayas) marca(b, ('d' in ref ? ref.d : 'solida') === clave);
    for (const { clave, b } of this.tramas) marca(b, ('tex' in ref ? ref.tex : 'ninguna') === clave);
  }

  private muestra(on: boolean): void {
    if (on !== this.el.hidden) return;
    this.el.hidden = !on;
    this.vida?.termina();
    this.vida = null;
    const lienzo = TORV.App?.sheet.els.canvas;
    if (!on || !lienzo) return;
    document.body.append(this.el);
    this.vida = oyentes();
    const coloca = porFotograma(() => this.coloca());
    this.vida.en(lienzo, 'scroll', coloca, { passive: true });
    this.vida.en(window, 'resize', coloca);
  }

  /** Below what is chosen, or else the whole paper; at its side or above it: the first place that is free. */
  private coloca(): void {
    const { r } = this;
    const lienzo = TORV.App?.sheet.els.canvas.getBoundingClientRect();
    if (!r || !lienzo) return;
    const papel = r.svg.getBoundingClientRect();
    const elegidos = r.elegidos();
    const m = cajaDe(elegidos.map((i) => r.trazos[i]!));
    const z = zoom();
    const [x0, y0, x1, y1] = m
      ? [papel.left + m[0] * z, papel.top + m[1] * z, papel.left + m[2] * z, papel.top + m[3] * z]
      : [papel.left, papel.top, papel.right, papel.bottom + MARGEN - BAJO];
    const { offsetWidth: w, offsetHeight: h } = this.el;
    const techo = lienzo.top + MARGEN;
    const pie = (estuche.caja?.top ?? Math.min(lienzo.bottom, ventanaLibre().h)) - MARGEN - h;
    const [izq, der] = [lienzo.left + MARGEN, lienzo.right - MARGEN - w];
    const dentro = (v: number, min: number, max: number): number => Math.max(min, Math.min(v, max));
    const sitios = [
      [dentro(x0, izq, der), y1 + BAJO],
      [x1 + BAJO, dentro(y0, techo, pie)],
      [x0 - BAJO - w, dentro(y0, techo, pie)],
      [dentro(x0, izq, der), y0 - SOBRE - h],
    ] as const;
    const cabe = sitios.find(([x, y]) => x >= izq && x <= der && y >= techo && y <= pie);
    const [left, top] = cabe ?? [dentro(x0, izq, der), Math.max(techo, pie)];
    Object.assign(this.el.style, { left: `${Math.round(left)}px`, top: `${Math.round(top)}px` });
  }
}

export const inspector = new Inspector();
