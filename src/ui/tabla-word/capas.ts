import { el, svg } from '../../kits/dom';
import type { Frontera } from '../../math/textos/tabla-rejilla';
import type { Geometria } from './geometria';

/** How a line of a table looks. */
export interface FormatoRaya {
  grosor: number;
  tipo: 'solid' | 'dashed' | 'dotted' | 'double';
  color: string;
}

export type Segmento = readonly [x1: number, y1: number, x2: number, y2: number];

/** What a stroke that is only shown means; without one it looks as it will. */
export type ModoTrazo = 'tenue' | 'guia' | 'borra';

const hechas = new Map<string, HTMLElement>();

/** What is drawn over all tables, in window pixels: made once, shown and hidden. */
function capa(clase: string, props: Record<string, string> = { 'aria-hidden': 'true' }): HTMLElement {
  const hecha = hechas.get(clase);
  if (hecha?.isConnected) return hecha;
  const nueva = el('div', { ...props, class: clase, hidden: true });
  document.body.append(nueva);
  hechas.set(clase, nueva);
  return nueva;
}

const oculta = (clase: string): void => {
  const nodo = hechas.get(clase);
  if (nodo) nodo.hidden = true;
};

interface Caja {
  left: number;
  top: number;
  width: number;
  height: number;
}

function ponCaja(nodo: HTMLElement, caja: Caja): void {
  for (const [lado, px] of Object.entries(caja)) nodo.style.setProperty(lado, `${px}px`);
  nodo.hidden = false;
}

const LINEA = 'torv-tt-linea';
const BANDA = 'torv-tt-banda';
const MEDIDA = 'torv-tt-medida';
const TRAZO = 'torv-tt-trazo';

/** A line across a table: upright at `a` from `b` to `d` when `c` is null, else flat at `b` from `a` to `c`. */
export function linea(a: number, b: number, c: number | null, d: number, clase: string): void {
  const nodo = capa(LINEA);
  nodo.className = `${LINEA} ${clase}`;
  ponCaja(
    nodo,
    c === null
      ? { left: a - 1, top: b, width: 2, height: Math.max(0, d - b) }
      : { left: a, top: b - 1, width: Math.max(0, c - a), height: 2 },
  );
}

export function lineaDeFrontera({ X, Y }: Geometria, fr: Frontera, clase: string, pos?: number): void {
  if (fr.tipo === 'col') linea(pos ?? X[fr.j]!, Y[0]!, null, Y.at(-1)!, clase);
  else linea(X[0]!, pos ?? Y[fr.i]!, X.at(-1)!, 0, clase);
}

export const ocultaLinea = (): void => oculta(LINEA);

/** Whole columns or rows, as they will be chosen. */
export function banda(caja: Caja): void {
  ponCaja(capa(BANDA), caja);
}
export const ocultaBanda = (): void => oculta(BANDA);

/** A small label beside the pointer, inside the window. */
export function etiqueta(x: number, y: number, texto: string): void {
  const nodo = capa(MEDIDA, { role: 'status' });
  nodo.textContent = texto;
  nodo.hidden = false;
  const dentro = (v: number, max: number): number => Math.max(4, Math.min(v, max - 4));
  nodo.style.left = `${dentro(x + 14, innerWidth - nodo.offsetWidth)}px`;
  nodo.style.top = `${dentro(y - nodo.offsetHeight - 12, innerHeight - nodo.offsetHeight)}px`;
}
export const ocultaEtiqueta = (): void => oculta(MEDIDA);

interface Pasada {
  ancho: number;
  color: string;
  trazos?: string;
  opacidad?: number;
  redonda?: boolean;
}

const PASADAS: Record<ModoTrazo, readonly Pasada[]> = {
  tenue: [{ ancho: 1.5, color: 'var(--ink-3)', trazos: '4 4', opacidad: 0.8 }],
  guia: [
    { ancho: 5, color: 'var(--paper)', opacidad: 0.7 },
    { ancho: 2, color: 'var(--accent)', trazos: '5 3' },
  ],
  borra: [
    { ancho: 7, color: 'var(--paper)', opacidad: 0.7, redonda: true },
    { ancho: 3, color: 'var(--bad)', trazos: '6 4', redonda: true },
  ],
};

/** The line as it will be, on a light halo that parts it from what lies under it. */
function comoSera({ grosor, tipo, color }: FormatoRaya, k: number): Pasada[] {
  const w = Math.max(1, grosor * k);
  const doble = Math.max(3, grosor) * k;
  const halo: Pasada = {
    ancho: (tipo === 'double' ? doble : w) + 5,
    color: 'var(--paper)',
    opacidad: 0.75,
    redonda: true,
  };
  if (tipo === 'double') {
    return [halo, { ancho: doble, color }, { ancho: doble / 3, color: 'var(--paper)' }];
  }
  if (tipo === 'dashed') return [halo, { ancho: w, color, trazos: `${3 * w + 3} ${2 * w + 2}` }];
  if (tipo === 'dotted') return [halo, { ancho: w, color, trazos: `0.1 ${2 * w + 1.5}`, redonda: true }];
  return [halo, { ancho: w, color }];
}

/** Draws strokes over the tables. `k` is the sheet's zoom. */
export function trazo(
  segmentos: readonly Segmento[],
  formato: FormatoRaya | null = null,
  k = 1,
  modo?: ModoTrazo | null,
): void {
  const estilo = formato ?? { grosor: 1, tipo: 'solid', color: 'var(--ink)' };
  const pasadas = modo ? PASADAS[modo] : comoSera(estilo, k);
  const rayas = pasadas.flatMap(({ ancho, color, trazos, opacidad, redonda }) =>
    segmentos.map(([x1, y1, x2, y2]) =>
      svg('line', {
        x1,
        y1,
        x2,
        y2,
        style: {
          stroke: color,
          'stroke-width': `${ancho}px`,
          'stroke-dasharray': trazos,
          'stroke-linecap': redonda ? 'round' : null,
          opacity: opacidad,
        },
      }),
    ),
  );
  const nodo = capa(TRAZO);
  nodo.replaceChildren(svg('svg', { width: '100%', height: '100%' }, rayas));
  nodo.hidden = false;
}
export const ocultaTrazo = (): void => oculta(TRAZO);
