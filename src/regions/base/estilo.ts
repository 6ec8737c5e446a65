import type { Estilo } from '../../core/documento/tipos';
import { luminancia } from '../../kits/color';
import { acota } from '../../kits/comun';
import { PaletaColor } from '../../math/dibujo/paleta-color';

const LINEAS = new Set(['solid', 'dashed', 'dotted', 'double']);
/** Tokens that follow a region's own ink, with the share of ink that each one mixes with the background. */
const TINTAS: [string, number][] = [
  ['--ink', 100],
  ['--result', 100],
  ['--ink-2', 82],
  ['--ink-3', 62],
  ['--ink-4', 45],
  ['--line', 26],
  ['--line-soft', 16],
];

const numero = (v: unknown): number => Number(v) || 0;
const puesto = (v: unknown): boolean => v !== undefined && v !== null && v !== '';

function pon(el: HTMLElement, propiedad: string, valor: string | null): void {
  if (valor === null) el.style.removeProperty(propiedad);
  else el.style.setProperty(propiedad, valor);
}

/** Width of the frame a style draws; it exists only with a colour. */
const anchoMarco = (e: Estilo): number => (e.borde ? acota(numero(e.bordeAncho) || 1, 0, 12) : 0);

function ponTamano(el: HTMLElement, tam: unknown): void {
  const px = tam || tam === '0' ? `${acota(numero(tam) || 18, 8, 96)}px` : null;
  for (const propiedad of ['--fs-math', '--fs-text', 'font-size']) pon(el, propiedad, px);
}

function ponTintas(el: HTMLElement, e: Estilo): void {
  const tinta = e.fondo ? PaletaColor.contraste(e.fondo) : null;
  // Notices and definitions keep their own colours, in the shades that go with such an ink.
  if (tinta) el.dataset.theme = luminancia(tinta)! > 0.5 ? 'dark' : 'light';
  else delete el.dataset.theme;
  const base = e.color || tinta;
  pon(el, 'background', e.fondo || null);
  pon(el, 'color', base);
  const papel = e.fondo || 'var(--paper)';
  for (const [token, parte] of TINTAS) {
    if (!base) pon(el, token, null);
    else pon(el, token, parte === 100 ? base : `color-mix(in srgb, ${base} ${parte}%, ${papel})`);
  }
}

function ponMarco(el: HTMLElement, e: Estilo): void {
  const ancho = anchoMarco(e);
  pon(el, 'border-width', ancho > 0 ? `${ancho}px` : null);
  pon(el, 'border-style', ancho > 0 ? (LINEAS.has(e.bordeEstilo ?? '') ? e.bordeEstilo! : 'solid') : null);
  pon(el, 'border-color', ancho > 0 ? e.borde! : null);
  pon(el, 'border-radius', puesto(e.radio) ? `${acota(numero(e.radio), 0, 48)}px` : null);
  // A background alone keeps the style sheet's own spacing.
  const aire = puesto(e.aire) ? acota(numero(e.aire), 0, 64) : ancho > 0 ? 8 : null;
  pon(el, 'padding', aire === null ? null : `${aire}px`);
}

/** Writes a region's style record on its element. Values out of range are brought into it. */
export function aplicaEstilo(el: HTMLElement, e: Estilo): void {
  ponTamano(el, e.tam);
  ponTintas(el, e);
  pon(el, 'font-weight', e.negrita ? '600' : null);
  pon(el, 'font-style', e.cursiva ? 'italic' : null);
  ponMarco(el, e);
  el.classList.toggle('tiene-fondo', Boolean(e.fondo));
  el.classList.toggle('tiene-marco', anchoMarco(e) > 0);
}

/** The style after a patch, without empty values; null removes it whole. */
export function mezclaEstilo(actual: Estilo, parche: Partial<Estilo> | null): Estilo {
  if (!parche) return {};
  const nuevo = Object.entries({ ...actual, ...parche });
  return Object.fromEntries(nuevo.filter(([, v]) => v !== null && v !== '' && v !== false && v !== undefined));
}
