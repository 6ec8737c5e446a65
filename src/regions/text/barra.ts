import { conDedo, el, icono, sinFoco } from '../../kits/dom';
import { TORV } from '../../torv';
import { rangoActual } from './kit/seleccion';
import type { TextRegion } from './region';

type Accion = (r: TextRegion, boton: HTMLElement) => void;
type Boton = readonly [icono: string, titulo: string, accion: Accion];

const orden =
  (nombre: string): Accion =>
  (r) =>
    r.cmd(nombre);

/** The bar over a selection. Null stands for a line between groups. */
const DE_ELECCION: readonly (Boton | null)[] = [
  ['fa-bold', 'Negrita (Ctrl+B)', orden('bold')],
  ['fa-italic', 'Cursiva (Ctrl+I)', orden('italic')],
  ['fa-underline', 'Subrayado (Ctrl+U)', orden('underline')],
  ['fa-strikethrough', 'Tachado (Ctrl+Mayús+X)', orden('strikeThrough')],
  null,
  ['fa-superscript', 'Superíndice (Ctrl+.)', orden('superscript')],
  ['fa-subscript', 'Subíndice (Ctrl+,)', orden('subscript')],
  null,
  ['fa-palette', 'Color de la letra', (r, b) => r.abrePaleta('color', b)],
  ['fa-highlighter', 'Relleno del texto', (r, b) => r.abrePaleta('fondo', b)],
  null,
  ['fa-align-left', 'Alinear (Ctrl+Mayús+L/E/R/J)', (r, b) => r.menuAlineacion(b)],
  ['fa-list-ul', 'Listas y viñetas', (r, b) => r.abreSelectorListas(b)],
  null,
  ['fa-square-root-variable', 'Insertar fórmula ($ … $)', (r) => r.pideFormula()],
  ['fa-bolt', 'Valor vivo de la hoja', (r, b) => r.pideValorVivo(b)],
  ['fa-link', 'Enlace', (r) => r.pideEnlace()],
  ['fa-table-cells', 'Insertar tabla', (r, b) => r.abreRejillaTabla?.(b)],
  null,
  ['fa-sliders', 'Más opciones de formato', (r) => r.togglePanel(true)],
];

function boton([nombre, titulo]: Boton, run: (boton: HTMLElement) => void): HTMLElement {
  const b = el(
    'button',
    { type: 'button', class: 'torv-ibtn', title: titulo, aria: { label: titulo } },
    icono(`fa-solid ${nombre}`),
  );
  b.addEventListener('click', (ev) => {
    ev.preventDefault();
    run(b);
  });
  return b;
}

const linea = (): HTMLElement => el('span', { class: 'torv-vsep', 'aria-hidden': 'true' });

let barra: HTMLElement | null = null;
/** The text that the bar serves. */
let servida: TextRegion | null = null;

function creaBarra(): HTMLElement {
  const botones = DE_ELECCION.map((b) => (b ? boton(b, (nodo) => servida && b[2](servida, nodo)) : linea()));
  const nodo = el(
    'div',
    { class: 'torv-fmtbar torv-tx-bar2', role: 'toolbar', aria: { label: 'Formato de texto' }, hidden: true },
    botones,
  );
  document.body.append(nodo);
  return sinFoco(nodo);
}

const MARGEN = 8;

type Sitio = readonly [x: number, y: number];

/**
 * Over the selection; where the sheet's own bar is in the way, beside or above that one. Below, it hides the line that
 * is read next: only where nothing else is free.
 */
function sitio(eleccion: DOMRect, w: number, h: number): Sitio {
  const x = Math.max(MARGEN, Math.min(eleccion.left + eleccion.width / 2 - w / 2, innerWidth - w - MARGEN));
  const y = eleccion.top - h - MARGEN;
  const ctx = TORV.Sheet?.instancia?.els.ctxbar;
  const otra = ctx && !ctx.hidden ? ctx.getBoundingClientRect() : null;
  const libre = ([x, y]: Sitio): boolean =>
    x >= MARGEN &&
    y >= MARGEN &&
    (x + w + MARGEN <= innerWidth || x === MARGEN) &&
    !(otra && y < otra.bottom && y + h > otra.top && x < otra.right && x + w > otra.left);
  const lugares: Sitio[] = [[x, y]];
  if (otra) lugares.push([otra.right + MARGEN, y], [otra.left - w - MARGEN, y], [x, otra.top - h - MARGEN]);
  return lugares.find(libre) ?? [x, eleccion.bottom + MARGEN];
}

/** Shows the bar over what is chosen in a text, or hides it. */
export function colocaBarra(r: TextRegion): void {
  const rango = rangoActual(r.cuerpo);
  const caja = rango && !rango.collapsed ? rango.getBoundingClientRect() : null;
  // on a phone the ribbon holds the same, and the system shows a bar of its own
  const sobra = conDedo() && innerWidth < 600;
  if (!caja || (!caja.width && !caja.height) || r.locked || sobra) {
    ocultaBarra();
    return;
  }
  barra ??= creaBarra();
  servida = r;
  barra.hidden = false;
  const [x, y] = sitio(caja, barra.offsetWidth, barra.offsetHeight);
  barra.style.left = `${Math.round(x)}px`;
  barra.style.top = `${Math.round(y)}px`;
}

/** Hides the bar; with a text, only when it serves that one. */
export function ocultaBarra(r?: TextRegion): void {
  if (barra && (!r || r === servida)) barra.hidden = true;
}
