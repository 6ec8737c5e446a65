/*
 * Writes one box as a block of HTML whose look sits in inline styles, so it needs no stylesheet
 * for its colours and frame. The record is settled by resuelve, bloque styles the outer frame,
 * deTitulo the heading, and etiqueta turns each style table into an element. Body and given title
 * go in as they come; the title from the record and the label are escaped first.
 */
import { escapaXml } from '../../../core/comun/texto';
import { rgba } from './color';
import { type Resuelto, resuelve } from './resuelve';
import { rotulo } from './titulo';

/**
 * A value of false means the property is left out when written.
 */
type Estilo = Record<string, string | false>;

const EXACTO: Estilo = { '-webkit-print-color-adjust': 'exact', 'print-color-adjust': 'exact' };
const LETRA = "'IBM Plex Sans',sans-serif";

const escribe = (estilo: Estilo): string =>
  Object.entries(estilo)
    .flatMap(([p, v]) => (v === false ? [] : `${p}:${v}`))
    .join(';');

const etiqueta = (tag: string, estilo: Estilo, dentro: string, clase = ''): string =>
  `<${tag}${clase && ` class="${clase}"`} style="${escribe(estilo)}">${dentro}</${tag}>`;

/** The red margin of a notebook, and its lines. */
const rayado = (r: Resuelto): string =>
  [
    'linear-gradient(90deg,transparent 30px,#e57373 30px,#e57373 31.5px,transparent 31.5px)',
    `repeating-linear-gradient(180deg,transparent 0,transparent 1.425em,${r.deco} 1.425em,${r.deco} 1.5em)`,
    r.fondo,
  ].join(',');

/**
 * The notebook comes first because its lines are a background of their own, with the ground colour
 * as the bottom layer.
 */
function fondo(r: Resuelto): string {
  if (r.forma.id === 'cuaderno') return rayado(r);
  return r.fondo2 ? `linear-gradient(135deg,${r.fondo},${r.fondo2})` : r.fondo;
}

/**
 * Positioned so that the tab and the quotation mark are placed against it. A tab hangs outside the
 * frame and takes no room, hence the larger top margin when there is one.
 */
const bloque = (r: Resuelto, conTitulo: boolean): Estilo => ({
  position: 'relative',
  margin: `${r.modo === 'pestana' && conTitulo ? '2.2em' : '1.1em'} 0 .9em`,
  'break-inside': 'avoid',
  color: r.tinta,
  background: fondo(r),
  'border-style': r.linea,
  'border-color': r.marco,
  'border-width': [r.bordes.t, r.bordes.r, r.bordes.b, r.bordes.l].map((n) => `${n}px`).join(' '),
  'border-radius': r.forma.id === 'recortada' ? `0 ${r.radio}px` : `${r.radio}px`,
  'box-shadow': r.sombra !== 'none' && r.sombra,
  ...EXACTO,
});

function deTitulo(r: Resuelto): Estilo {
  const banda = { background: r.banda, color: r.letraBanda };
  // The band sits inside the border, so its corners are rounder by less: radius 8 with a border of
  // 1 gives 7px.
  const arriba = Math.max(0, r.radio - r.bordes.t);
  switch (r.modo) {
    case 'banda':
      return { ...banda, padding: '.45em .9em', 'border-radius': `${arriba}px ${arriba}px 0 0` };
    case 'etiqueta':
      // Raised onto the frame; the negative bottom margin takes back the space it leaves behind.
      return {
        ...banda,
        display: 'inline-block',
        position: 'relative',
        top: '-.85em',
        left: '12px',
        'margin-bottom': '-.6em',
        padding: '.25em .8em',
        'border-radius': '6px',
      };
    // Shifted left by the width of the border, so that it lines up with the outer edge of the
    // frame.
    case 'pestana':
      return {
        ...banda,
        display: 'inline-block',
        position: 'absolute',
        bottom: '100%',
        left: `${-r.bordes.l}px`,
        padding: '.3em .9em',
        'border-radius': '7px 7px 0 0',
      };
    default:
      return { color: r.letraTitulo, padding: '.7em 1em 0' };
  }
}

const COMILLA = (r: Resuelto): Estilo => ({
  position: 'absolute',
  top: '0',
  left: '.2em',
  font: '700 3.2em/1 Georgia,serif',
  color: rgba(r.marco, 0.3),
});

/**
 * Wider left padding for the quotation mark, and for the notebook's red line, which ends at
 * 31.5px.
 */
const SANGRIA: Readonly<Record<string, string>> = { cita: '2.3em', cuaderno: '42px' };

/** One box as a block that carries its whole look; its text and its title come already as HTML. */
export function html(c: unknown, cuerpo: string, titulo?: string, n = 0): string {
  const r = resuelve(c);
  // An empty string counts as a given title; the record's own is used when titulo is null or
  // undefined.
  const suyo = titulo ?? escapaXml(r.c.titulo);
  const nombre = escapaXml(rotulo(r.c, n));
  // The full stop joins label and title, so a label alone has none: "Teorema 3. Suma" but "Teorema
  // 3".
  const cabeza = [nombre && `<b>${nombre}${suyo && '.'}</b>`, suyo].filter(Boolean).join(' ');
  const conTitulo = r.verTitulo && cabeza !== '';
  const comun = { 'font-weight': '600', 'font-size': '.92em', 'line-height': '1.35', 'font-family': LETRA };
  const dentro: Estilo = {
    padding: `${conTitulo && r.modo === 'banda' ? '.7em' : '.55em'} 1em .75em ${SANGRIA[r.forma.id] ?? '1em'}`,
    'font-style': r.forma.id === 'cita' && 'italic',
  };
  const fin = r.fin && etiqueta('p', { 'text-align': 'right', margin: '0', color: r.marco }, escapaXml(r.fin));
  return etiqueta(
    'div',
    bloque(r, conTitulo),
    (r.forma.id === 'cita' ? etiqueta('div', COMILLA(r), '“') : '') +
      (conTitulo ? etiqueta('div', { ...comun, ...deTitulo(r), ...EXACTO }, cabeza) : '') +
      etiqueta('div', dentro, cuerpo + fin),
    `reg cuadro cq-${r.forma.id}`,
  );
}
