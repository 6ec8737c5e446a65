/*
 * Turns the description of a box into what the screen needs: class names, style variables and text
 * colours. `css` resolves the description once, and `variables` and `tintas` read that one result,
 * so frame, ground and ink agree. Mixed colours are worked out here as finished values.
 */
import { contraste, legible, luminancia, mezcla, rgba } from './color';
import { OSCURO, type Resuelto, resuelve } from './resuelve';
import { rotulo } from './titulo';

export interface Pintura {
  clases: string[];
  /** Style variables of the region. */
  vars: Record<string, string>;
  /** Theme colours for the text in the box. */
  tinta: Record<string, string>;
  /** The theme whose other colours can be read on the box. */
  tema: 'light' | 'dark';
  rotulo: string;
  icono: string;
  fin: string;
  r: Resuelto;
}

const px = (n: number): string => `${Math.round(n * 100) / 100}px`;

/**
 * The inner radius follows the inside of the border: radius 12 with borders of 3 and 5 leaves 7,
 * and never less than 0. Without a second ground the first is repeated, so the variable is always
 * set.
 */
const variables = (r: Resuelto): Record<string, string> => ({
  '--cq-marco': r.marco,
  '--cq-fondo': r.fondo,
  '--cq-fondo2': r.fondo2 ?? r.fondo,
  '--cq-banda': r.banda,
  '--cq-letra-banda': r.letraBanda,
  '--cq-letra-tit': r.letraTitulo,
  '--cq-tinta': r.tinta,
  '--cq-deco': r.deco,
  '--cq-deco-suave': rgba(r.deco, 0.18),
  '--cq-radio': px(r.radio),
  '--cq-radio-in': px(Math.max(0, r.radio - Math.max(r.bordes.t, r.bordes.l))),
  '--cq-grosor': px(r.grosor),
  '--cq-linea': r.linea,
  '--cq-bt': px(r.bordes.t),
  '--cq-br': px(r.bordes.r),
  '--cq-bb': px(r.bordes.b),
  '--cq-bl': px(r.bordes.l),
  '--cq-sombra': r.sombra,
});

function tintas(r: Resuelto): Record<string, string> {
  const { tinta, fondo, marco } = r;
  const oscuro = luminancia(fondo) < OSCURO;
  // The number is the share of the first colour: 14% frame on 86% ground, a faint tint.
  const vivo = mezcla(marco, fondo, 0.14);
  const rojo = oscuro ? '#ef7a72' : '#b8322a';
  // The red is mixed into its own ground first and then checked against it, because the tint
  // changes the contrast.
  const mal = mezcla(rojo, fondo, 0.14);
  // Fades the ink towards the ground; a smaller share gives a fainter colour.
  const parte = (t: number): string => mezcla(tinta, fondo, t);
  return {
    '--ink': tinta,
    '--result': tinta,
    '--ink-2': parte(0.84),
    '--ink-3': parte(0.7),
    '--ink-4': parte(0.55),
    '--line': parte(0.26),
    '--line-soft': parte(0.16),
    ...(oscuro && { '--accent': legible('#9cc4ff', [fondo]).color }),
    '--vivo-fondo': vivo,
    '--vivo-tinta': legible(tinta, [vivo]).color,
    '--vivo-raya': mezcla(marco, fondo, 0.4),
    '--vivo-mal-fondo': mal,
    '--vivo-mal': legible(rojo, [mal]).color,
  };
}

/** How a box is drawn on the screen; no colour is left for the style sheet to mix. */
export function css(v: unknown, noche = false): Pintura {
  const r = resuelve(v, noche);
  return {
    clases: [
      'torv-cq',
      `cq-a-${r.forma.id}`,
      `cq-t-${r.modo}`,
      `cq-p-${r.pestana}`,
      ...(r.verTitulo ? [] : ['cq-sin-titulo']),
      ...(r.fin ? ['cq-con-fin'] : []),
      ...(r.fondo2 ? ['cq-con-degradado'] : []),
    ],
    vars: variables(r),
    tinta: tintas(r),
    tema: contraste('#ffffff', r.fondo) > contraste('#000000', r.fondo) ? 'dark' : 'light',
    rotulo: rotulo(r.c),
    icono: r.tipo.icono,
    fin: r.fin,
    r,
  };
}
