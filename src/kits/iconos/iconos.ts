import { el, svg as nodoSvg } from '../dom';
import { CIENCIA } from './ciencia';
import { CONTENIDO } from './contenido';
import type { Icono } from './formas';
import { PROGRAMA } from './programa';

const ICONOS = new Map<string, Icono>(Object.entries({ ...PROGRAMA, ...CONTENIDO, ...CIENCIA }));

/** Shown for a name that the set lacks: a mark, never a gap. */
const FALTA: Icono = 'M4 12a8 8 0 1 0 16 0a8 8 0 1 0-16 0zM8 12h8';

type Atributos = { d: string; fill?: string; stroke?: string; 'stroke-width'?: number };

function formas(icono: Icono): Atributos[] {
  return [icono].flat().map((t) => {
    if (typeof t === 'string') return { d: t };
    if (t.lleno) return { d: t.d, fill: 'currentColor', stroke: 'none' };
    return t.trazo ? { d: t.d, 'stroke-width': t.trazo } : { d: t.d };
  });
}

export interface OpcionesIcono {
  /** Pixels; 20 when absent. */
  tam?: number;
  clase?: string;
  /** Stroke width on the 24-unit grid; 1.6 when absent. */
  trazo?: number;
}

/** A new element with the icon, in the colour of the text around it. */
export function svg(nombre: string, { tam = 20, clase = '', trazo = 1.6 }: OpcionesIcono = {}): SVGSVGElement {
  return nodoSvg(
    'svg',
    {
      class: `torv-ico ${clase}`.trim(),
      'data-ico': nombre,
      viewBox: '0 0 24 24',
      width: tam,
      height: tam,
      fill: 'none',
      stroke: 'currentColor',
      'stroke-width': trazo,
      'stroke-linecap': 'round',
      'stroke-linejoin': 'round',
      'aria-hidden': 'true',
      focusable: 'false',
    },
    formas(ICONOS.get(nombre) ?? FALTA).map((atributos) => nodoSvg('path', atributos)),
  );
}

export const tiene = (nombre: string): boolean => ICONOS.has(nombre);

/** The icon's shapes as markup, for who draws them on a surface of its own; empty for a name that the set lacks. */
export const html = (nombre: string): string =>
  formas(ICONOS.get(nombre) ?? [])
    .map(
      (forma) =>
        `<path ${Object.entries(forma)
          .map(([clave, valor]) => `${clave}="${valor}"`)
          .join(' ')}/>`,
    )
    .join('');

/** Every icon with its name, to look the whole set over. */
export const contactos = (): HTMLElement =>
  el(
    'div',
    { style: { display: 'grid', 'grid-template-columns': 'repeat(10, 1fr)', gap: '18px 4px' } },
    [...ICONOS.keys()]
      .sort((a, b) => a.localeCompare(b, 'es'))
      .map((nombre) =>
        el(
          'div',
          { style: { display: 'grid', 'justify-items': 'center', gap: '4px', 'font-size': '11px' } },
          svg(nombre, { tam: 28 }),
          nombre,
        ),
      ),
  );
