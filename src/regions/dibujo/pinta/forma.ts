import type { Trazo, TrazoDe } from '../../../core/ajenos';
import { svg } from '../../../kits/dom';
import type { P2 } from '../../../kits/plano/tipos';
import { proyecta } from '../../../math/dibujo/solidos';
import { cajaBase, colorCSS, FUENTE_EMOJI, FUENTE_ETIQUETA, rayaPara } from '../../../math/dibujo/trazos';
import { dArco, dRecto, dSuave, n2 } from './camino';

export type Hoja = Exclude<Trazo, { t: 'grupo' }>;

/** Writes the reference of a texture's pattern, which it makes when it is missing. */
export type Trama = (tex: string, color: string) => string | null;

const centrado = ([x, y]: P2, resto: Record<string, string | number>): Record<string, string | number> => ({
  x: n2(x),
  y: n2(y),
  'text-anchor': 'middle',
  'dominant-baseline': 'central',
  ...resto,
});

/** Faces that look at the viewer, each with the light that it gets, and behind them the hidden edges. */
function solido(t: TrazoDe<'solido'>): SVGElement {
  const p = proyecta(t.s, t);
  const color = colorCSS(t.c);
  const raya = { stroke: color, 'stroke-linecap': 'round', 'stroke-linejoin': 'round' };
  const ocultas = (t.ocultas && p ? p.aristas : [])
    .filter((a) => !a.visible)
    .map(({ a, b }) =>
      svg('path', {
        ...raya,
        d: dRecto([a, b]),
        'stroke-width': Math.max(0.6, 0.6 * t.g),
        'stroke-dasharray': '5 4',
        'stroke-opacity': 0.55 * t.a,
        fill: 'none',
      }),
    );
  const caras = (p?.caras ?? [])
    .filter((c) => c.visible)
    .map((c) =>
      svg('path', {
        ...raya,
        d: dRecto(c.pts, true),
        fill: t.relleno ? colorCSS(t.relleno) : 'none',
        'fill-opacity': t.relleno ? n2(Math.min(1, t.ra * (0.35 + 0.95 * c.luz))) : null,
        'stroke-width': t.g,
        'stroke-dasharray': rayaPara(t.d, t.g),
        'stroke-opacity': t.a,
      }),
    );
  return svg('g', { class: 'torv-dib-solido' }, ocultas, caras);
}

/** The bare shape of a stroke. What it needs to look right is written on it: exports take no style sheet along. */
function forma(t: Hoja): SVGElement {
  switch (t.t) {
    case 'trazo':
      return svg('path', { d: t.suave ? dSuave(t.pts) : dRecto(t.pts) });
    case 'poli':
      return svg('path', { d: dRecto(t.pts, t.cerrado) });
    case 'seg':
      return svg('line', { x1: n2(t.p[0]), y1: n2(t.p[1]), x2: n2(t.p[2]), y2: n2(t.p[3]) });
    case 'circ':
      return svg('circle', { cx: n2(t.o[0]), cy: n2(t.o[1]), r: n2(t.r) });
    case 'arco':
      return svg('path', { d: dArco(t) });
    case 'elipse':
      return svg('ellipse', { cx: n2(t.o[0]), cy: n2(t.o[1]), rx: n2(t.rx), ry: n2(t.ry) });
    case 'solido':
      return solido(t);
    case 'emoji':
      return svg('text', centrado(t.o, { 'font-size': n2(t.s * 0.84), 'font-family': FUENTE_EMOJI }), t.ch);
    case 'texto': {
      const letra = { 'font-size': t.tam, 'font-family': FUENTE_ETIQUETA, 'font-weight': t.negrita ? 700 : 400 };
      const rotulo = svg('text', centrado(t.o, letra), t.txt);
      rotulo.style.whiteSpace = 'pre';
      return rotulo;
    }
  }
}

/** Filled colour, pattern or nothing, and the line. */
function viste(nodo: SVGElement, t: Hoja, trama: Trama): void {
  const pon = (atributos: Record<string, string | number | null>): void => {
    for (const [k, v] of Object.entries(atributos)) if (v !== null) nodo.setAttribute(k, String(v));
  };
  if (t.t === 'solido') return;
  if (t.t === 'emoji' || t.t === 'texto') {
    // of an emoji only devices without coloured ones show the fill
    pon({ fill: t.t === 'texto' ? colorCSS(t.c) : 'var(--ink)', opacity: t.a < 1 ? t.a : null });
    return;
  }
  const color = 'relleno' in t ? t.relleno : null;
  const patron = color && 'tex' in t ? trama(t.tex, color) : null;
  pon({
    fill: patron ?? (color ? colorCSS(color) : 'none'),
    'fill-opacity': color && !patron && 'ra' in t ? t.ra : null,
    stroke: colorCSS(t.c),
    'stroke-width': t.g,
    'stroke-dasharray': rayaPara(t.d, t.g),
    'stroke-opacity': t.a < 1 ? t.a : null,
    'stroke-linecap': 'round',
    'stroke-linejoin': 'round',
  });
}

const CERRADAS = new Set(['elipse', 'circ', 'solido', 'emoji', 'texto']);
const esCerrada = (t: Hoja): boolean => CERRADAS.has(t.t) || (t.t === 'poli' && t.cerrado);

/** The shape that takes the press: as wide as a finger needs, and never seen. */
function agarre(t: Hoja): SVGElement {
  if (t.t === 'solido') return svg('circle', { cx: n2(t.o[0]), cy: n2(t.o[1]), r: n2(t.r) });
  if (t.t !== 'emoji' && t.t !== 'texto') return forma(t);
  const [x0, y0, x1, y1] = cajaBase(t)!;
  return svg('rect', { x: n2(x0), y: n2(y0), width: n2(x1 - x0), height: n2(y1 - y0) });
}

export interface Par {
  visible: SVGElement;
  agarre: SVGElement;
}

/** A stroke that is no group: what is seen, and what is pressed. */
export function pintaHoja(t: Hoja, clase: string, transformado: boolean, trama: Trama): Par {
  const visible = forma(t);
  viste(visible, t, trama);
  const deClase = t.t === 'solido' || t.t === 'emoji' || t.t === 'texto' ? ` is-${t.t}` : '';
  visible.setAttribute('class', `${clase}${deClase}`);
  const blanco = agarre(t);
  const cerrada = esCerrada(t);
  // The inside of a frame without fill belongs to what is framed, until the frame is chosen.
  const llena = CERRADAS.has(t.t) && t.t !== 'elipse' && t.t !== 'circ' ? true : 'relleno' in t && t.relleno !== null;
  const atributos: Record<string, string | number> = {
    class: `torv-dib-hit${cerrada ? ' is-cerrada' : ''}${t.t === 'solido' ? ' is-solido' : ''}`,
    fill: 'none',
    stroke: 'none',
    'stroke-width': Math.max(14, ('g' in t ? t.g : 2) + 12),
    'stroke-linecap': 'round',
    'pointer-events': cerrada && llena ? 'all' : 'stroke',
  };
  for (const [k, v] of Object.entries(atributos)) blanco.setAttribute(k, String(v));
  if (transformado) {
    const lineas = t.t === 'solido' ? [...visible.children] : [visible];
    for (const nodo of [...lineas, blanco]) nodo.setAttribute('vector-effect', 'non-scaling-stroke');
  }
  return { visible, agarre: blanco };
}
