/*
 * Defines the six handles of the rulers, four margins and two indents, and turns drags, arrow keys
 * and double clicks into changes of their values. ASAS says for each handle how to read, write,
 * place and bound its value, so creaAsa can wire them all in the same way. A drag writes silently
 * as it goes and leaves one labelled undo step at its end; a key or a double click writes with a
 * label at once. While a drag lasts, regla.arrastrando holds back anunciaSiCambio.
 */
import type { Margenes } from '../../core/ajenos';
import { coma } from '../../core/comun/texto';
import { PX_CM } from '../../core/medidas';
import { el } from '../../kits/dom';
import { arrastra } from '../../kits/gestos';
import { TORV } from '../../torv';
import { ajustes, anuncia, cambia, margenes, regla } from './estado';
import { type Geo, geo } from './geo';
import { MAX_SANGRIA, MIN_PRIMERA } from './registro';

interface OpcionesPon {
  label?: string;
  silencioso?: boolean;
}

/** One handle of the rulers. Its value is in centimetres. */
interface Asa {
  clase: string;
  eje: 'x' | 'y';
  /** -1: the value grows against the axis. */
  signo: 1 | -1;
  titulo: string;
  /** What a double click restores. */
  normal: number;
  /** Names of the undo step: a drag, and a key or double click. */
  paso: string;
  golpe: string;
  lee(): number;
  pon(cm: number, o: OpcionesPon): void;
  donde(g: Geo): number;
  /** Bounds of a drag, and of the keys. */
  tope(g: Geo): [number, number];
  /**
   * Fixed, whereas tope follows the paper and the zoom-free geometry; pinta also gives these out
   * as the slider's minimum and maximum.
   */
  teclas: [number, number];
}

const NORMAL = 2.54;
/** Paper left between opposite margins, on each side of the middle; and between an indent and the right margin. */
const CENTRO = 40;
const LINEA = 24;

const margen = (
  lado: keyof Margenes,
  nombre: string,
  eje: Asa['eje'],
  signo: Asa['signo'],
  donde: (g: Geo) => number,
): Asa => ({
  clase: `es-margen es-${lado}`,
  eje,
  signo,
  titulo: `Margen ${nombre} · arrastra (doble clic: 2,54 cm)`,
  normal: NORMAL,
  paso: 'Márgenes',
  golpe: 'Margen',
  lee: () => margenes()[lado],
  // The page takes millimetres and the handles count in centimetres: 2.54 is written as 25.4.
  // Without Pagina nothing is written.
  pon: (cm, o) => TORV.Pagina?.set({ margenes: { [lado]: cm * 10 } }, o),
  donde,
  // Each margin may take half the paper less CENTRO. On paper 816 pixels wide that is 408 - 40 =
  // 368 pixels, so two opposite margins at their bounds still leave 80 between them.
  tope: (g) => [0, ((eje === 'x' ? g.W : (TORV.Pagina?.medidas().hpx ?? g.H)) / 2 - CENTRO) / PX_CM],
  teclas: [0, 10],
});

const sangria = (clave: 'primera' | 'sangria', nombre: string, resto: Pick<Asa, 'donde' | 'tope' | 'teclas'>): Asa => ({
  clase: `es-${clave}`,
  eje: 'x',
  signo: 1,
  titulo: `${nombre} · arrastra (doble clic: sin sangría)`,
  normal: 0,
  paso: 'Sangría',
  golpe: nombre,
  lee: () => ajustes()[clave],
  // cambia passes the value through limpia, so what is kept is bounded and rounded to three
  // decimals and may differ from cm.
  pon: (cm, { label, silencioso }) => cambia({ [clave]: cm }, label, silencioso),
  ...resto,
});

/**
 * Widest indent, in centimetres. With 624 paper pixels between the margins it stands for 600; in
 * the narrowest case anchoUtil is 24, the same as LINEA, and the result is 0.
 */
const util = (g: Geo): number => Math.max(0, (g.anchoUtil - LINEA) / PX_CM);
/**
 * Only the distance is scaled by the zoom, since c0 is already a screen position.
 */
const enPapel = (g: Geo, cm: number): number => g.c0 + cm * PX_CM * g.z;

export const ASAS: Asa[] = [
  margen('izq', 'izquierdo', 'x', 1, (g) => g.c0),
  margen('der', 'derecho', 'x', -1, (g) => g.c1),
  sangria('sangria', 'Sangría izquierda', {
    donde: (g) => enPapel(g, ajustes().sangria),
    tope: (g) => [0, util(g)],
    teclas: [0, MAX_SANGRIA],
  }),
  sangria('primera', 'Sangría de primera línea', {
    // primera is counted from sangria, not from the margin: 2 and -0.5 put this handle 1.5 cm to
    // the right of the margin.
    donde: (g) => enPapel(g, ajustes().sangria + ajustes().primera),
    // It may reach the paper's left edge.
    tope: (g) => [-ajustes().sangria - g.mi / PX_CM, Math.max(0, util(g) - ajustes().sangria)],
    teclas: [MIN_PRIMERA, MAX_SANGRIA],
  }),
  margen('arriba', 'superior', 'y', 1, (g) => g.r0),
  margen('abajo', 'inferior', 'y', -1, (g) => g.r1),
];

export const enCm = (v: number): string => `${coma(v.toFixed(2)).replace('-', '−')} cm`;
const entre = (v: number, [min, max]: [number, number]): number => Math.min(max, Math.max(min, v));

/** The label beside what is being dragged. */
export interface Rotulo {
  pinta(texto: string, junto: HTMLElement): void;
  quita(): void;
}

function conArrastre(nodo: HTMLElement, asa: Asa, rotulo: Rotulo): void {
  let inicio: { g: Geo; cm: number } | null = null;
  arrastra(nodo, {
    umbral: 2,
    empieza(ev) {
      ev.stopPropagation();
      const g = geo();
      // Null when geo finds no canvas or paper to measure; mueve and acaba then write no value.
      inicio = g && { g, cm: asa.lee() };
      return inicio !== null;
    },
    mueve({ dx, dy }) {
      if (!inicio) return;
      regla.arrastrando = true;
      nodo.classList.add('is-moviendo');
      // From screen pixels to centimetres, turned round where the value grows against the axis. At
      // zoom 2, moving the right margin 48 pixels to the left gives -48 * -1 / 2 = 24 paper pixels
      // more.
      const d = ((asa.eje === 'x' ? dx : dy) * asa.signo) / inicio.g.z / PX_CM;
      // Added to the value and geometry of the start, not to the last write, so bounding and
      // rounding do not pile up along the drag.
      asa.pon(entre(inicio.cm + d, asa.tope(inicio.g)), { silencioso: true });
      rotulo.pinta(enCm(asa.lee()), nodo);
    },
    acaba({ movido, cancelado }) {
      regla.arrastrando = false;
      nodo.classList.remove('is-moviendo');
      rotulo.quita();
      if (!inicio || !movido) return;
      // The order matters. The final value is read before the starting one is put back, and that
      // one must be back before the labelled write, because cambia compares with the current
      // settings and takes them as the state to undo to. A cancelled drag ends with the starting
      // value.
      const final = asa.lee();
      asa.pon(inicio.cm, { silencioso: true });
      if (!cancelado) asa.pon(final, { label: asa.paso });
      anuncia();
    },
  });
}

const SENTIDO: Record<string, number> = { ArrowLeft: -1, ArrowUp: -1, ArrowRight: 1, ArrowDown: 1 };

function conTeclas(nodo: HTMLElement, asa: Asa): void {
  nodo.addEventListener('dblclick', (ev) => {
    ev.stopPropagation();
    asa.pon(asa.normal, { label: asa.golpe });
  });
  nodo.addEventListener('keydown', (ev) => {
    const sentido = SENTIDO[ev.key];
    // Combinations with Ctrl, Meta or Alt are left alone; Shift is let through because it picks
    // the larger step.
    if (!sentido || ev.ctrlKey || ev.metaKey || ev.altKey) return;
    ev.preventDefault();
    ev.stopPropagation();
    // signo makes the handle follow the arrow: ArrowRight on the right margin lowers its value by
    // 0.05 cm, which moves the handle to the right.
    const paso = (ev.shiftKey ? 0.5 : 0.05) * sentido * asa.signo;
    asa.pon(entre(asa.lee() + paso, asa.teclas), { label: asa.golpe });
  });
}

export interface AsaPuesta {
  el: HTMLElement;
  eje: 'x' | 'y';
  /** Puts the handle where its value is; out of the band it hides. */
  pinta(g: Geo, largo: number): void;
}

/**
 * Screen pixels that a handle may lie beyond either end of the band and still be shown: at -8 it
 * is visible, at -9 hidden.
 */
const FUERA = 8;

/** Places something on a band, or hides it when it lies outside. */
export function coloca(nodo: HTMLElement, eje: 'x' | 'y', p: number, largo: number): void {
  nodo.hidden = p < -FUERA || p > largo + FUERA;
  nodo.style[eje === 'x' ? 'left' : 'top'] = `${p}px`;
}

export function creaAsa(asa: Asa, rotulo: Rotulo): AsaPuesta {
  const nodo = el('div', {
    class: ['torv-regla-asa', asa.clase],
    role: 'slider',
    tabindex: 0,
    title: asa.titulo,
    aria: { label: asa.titulo.split(' · ')[0], orientation: asa.eje === 'x' ? 'horizontal' : 'vertical' },
  });
  conArrastre(nodo, asa, rotulo);
  conTeclas(nodo, asa);
  return {
    el: nodo,
    eje: asa.eje,
    pinta(g, largo) {
      const cm = asa.lee();
      coloca(nodo, asa.eje, asa.donde(g), largo);
      nodo.ariaValueMin = String(asa.teclas[0]);
      nodo.ariaValueMax = String(asa.teclas[1]);
      nodo.ariaValueNow = cm.toFixed(2);
      nodo.ariaValueText = enCm(cm);
    },
  };
}
