import { hexDe, rgbaDe } from '../../color';
import { escapaXml } from '../../dom';
import type { Alinea, BaseTexto, OpcionesTexto, Pintor, Relleno } from '../tipos';
import { direccionDe, lienzoDe } from './imagen';
import { ANCHO_HALO, conSubindices, enLinea, guiones, peso, TAM } from './letra';

export interface PintorSvg extends Pintor {
  /** The elements written so far, in order. */
  svg(): string[];
}

type Atributos = [nombre: string, valor: string | number | null | undefined][];

const ANCLA: Record<Alinea, string> = { left: 'start', center: 'middle', right: 'end' };
const LINEA: Record<BaseTexto, string> = { top: 'hanging', middle: 'middle', bottom: 'alphabetic' };

const un = (n: number): string => n.toFixed(1);

function elemento(nombre: string, atributos: Atributos, dentro?: string): string {
  const escritos = atributos
    .filter(([, valor]) => valor !== null && valor !== undefined)
    .map(([clave, valor]) => ` ${clave}="${escapaXml(String(valor))}"`)
    .join('');
  return dentro === undefined ? `<${nombre}${escritos}/>` : `<${nombre}${escritos}>${dentro}</${nombre}>`;
}

/** A colour as drawing programs read it: they know no translucent one, only its opacity beside it. */
function tinta(clave: 'fill' | 'stroke', color: string | null | undefined, alpha = 1): Atributos {
  if (!color) return [[clave, 'none']];
  const rgba = rgbaDe(color);
  const opaco = rgba ? rgba[3] * alpha : alpha;
  return [
    [clave, rgba && rgba[3] < 1 ? hexDe(rgba.slice(0, 3)) : color],
    [`${clave}-opacity`, opaco < 1 ? Number(opaco.toFixed(3)) : null],
  ];
}

const borde = ({ stroke, width = 1 }: Relleno): Atributos =>
  stroke ? [...tinta('stroke', stroke), ['stroke-width', width]] : tinta('stroke', null);

function cuerpo(t: string, size: number, sub?: boolean): string {
  const trozos = conSubindices(t, sub);
  if (!trozos) return escapaXml(t);
  // each run counts from the height of the one before
  let antes = 0;
  return trozos
    .map((trozo) => {
      const { tam, baja } = enLinea(trozo, size);
      const atributos: Atributos = [
        ['font-size', tam === size ? null : un(tam)],
        ['dy', baja === antes ? null : un(baja - antes)],
      ];
      antes = baja;
      const dentro = escapaXml(trozo.t);
      return atributos.some(([, valor]) => valor !== null) ? elemento('tspan', atributos, dentro) : dentro;
    })
    .join('');
}

function textos(x: number, y: number, t: string, o: OpcionesTexto): string[] {
  const { size = TAM, halo } = o;
  const comunes: Atributos = [
    ['x', un(x)],
    ['y', un(y)],
    ['font-size', size],
    ['font-family', 'IBM Plex Sans,system-ui,sans-serif'],
    ['font-weight', peso(o.bold)],
    ['font-style', o.italic ? 'italic' : null],
    ['text-anchor', ANCLA[o.align ?? 'left']],
    ['dominant-baseline', LINEA[o.base ?? 'middle']],
  ];
  const dentro = cuerpo(t, size, o.sub);
  const letras = elemento('text', [...comunes, ...tinta('fill', o.color)], dentro);
  if (!halo) return [letras];
  const filo: Atributos = [
    ['stroke-width', ANCHO_HALO],
    ['stroke-linejoin', 'round'],
  ];
  return [elemento('text', [...comunes, ...tinta('fill', halo), ...tinta('stroke', halo), ...filo], dentro), letras];
}

const alAzar = (): string => Array.from({ length: 6 }, () => Math.floor(Math.random() * 36).toString(36)).join('');

/** Writes the elements of an SVG picture; the root element is the caller's. */
export function pintorSVG(): PintorSvg {
  const partes: string[] = [];
  // Pictures that share a page must not share the names of their clips.
  const prefijo = `g${alAzar()}`;
  let recortes = 0;
  const pon = (nombre: string, atributos: Atributos): void => void partes.push(elemento(nombre, atributos));
  return {
    svg: () => partes,
    line(pts, { color, width = 1, dash, dashOffset, cap = 'round', glow, alpha = 1 }) {
      let sigue = false;
      let d = '';
      for (const p of pts) {
        if (p) d += `${sigue ? 'L' : 'M'}${un(p[0])} ${un(p[1])} `;
        sigue = !!p;
      }
      if (!d) return;
      const trazo = (ancho: number, remate: string, opacidad: number): Atributos => [
        ['d', d],
        ['fill', 'none'],
        ...tinta('stroke', color),
        ['stroke-width', ancho],
        ['stroke-linecap', remate],
        ['stroke-linejoin', 'round'],
        ['opacity', opacidad < 1 ? opacidad : null],
      ];
      if (glow) pon('path', trazo(width + glow, 'round', 0.28 * alpha));
      const guion = guiones(dash, width);
      pon('path', [
        ...trazo(width, cap, alpha),
        ['stroke-dasharray', guion.length ? guion.join(' ') : null],
        ['stroke-dashoffset', guion.length && dashOffset ? un(dashOffset) : null],
      ]);
    },
    poly(pts, o) {
      if (pts.length < 2) return;
      const filo: Atributos = [
        ['stroke-linejoin', o.join],
        ['stroke-miterlimit', 8],
      ];
      pon('polygon', [
        ['points', pts.map(([x, y]) => `${un(x)},${un(y)}`).join(' ')],
        ...tinta('fill', o.fill),
        ...borde(o),
        ...(o.stroke && o.join ? filo : []),
      ]);
    },
    circle: (x, y, r, o) =>
      pon('circle', [['cx', un(x)], ['cy', un(y)], ['r', un(Math.max(0, r))], ...tinta('fill', o.fill), ...borde(o)]),
    rect: (x, y, w, h, o) =>
      pon('rect', [
        ['x', un(x)],
        ['y', un(y)],
        ['width', un(w)],
        ['height', un(h)],
        ...tinta('fill', o.fill),
        ...borde(o),
      ]),
    image(x, y, w, h, o) {
      const lienzo = lienzoDe(o);
      const href = lienzo && direccionDe(lienzo);
      if (!href) return;
      pon('image', [
        ['x', un(x)],
        ['y', un(y)],
        ['width', un(w)],
        ['height', un(h)],
        ['preserveAspectRatio', 'none'],
        ['style', o.suave === false ? 'image-rendering:pixelated' : null],
        ['opacity', (o.alpha ?? 1) < 1 ? o.alpha : null],
        ['href', href],
      ]);
    },
    text: (x, y, t, o) => void partes.push(...textos(x, y, String(t ?? ''), o)),
    clip(x, y, w, h) {
      recortes += 1;
      const id = `${prefijo}-c${recortes}`;
      const caja: Atributos = [
        ['x', x],
        ['y', y],
        ['width', w],
        ['height', h],
      ];
      partes.push(elemento('clipPath', [['id', id]], elemento('rect', caja)), `<g clip-path="url(#${id})">`);
    },
    unclip: () => void partes.push('</g>'),
  };
}
