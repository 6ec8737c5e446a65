import type { Region } from '../../../core/documento/tipos';
import { conDedo, el, masDespejado, porFotograma, sinFoco } from '../../../kits/dom';
import { REGLA } from '../constantes';
import { hayGesto, regionDe, sueltaFoco } from '../gestos/comun';
import { ponCruz } from '../gestos/marco';
import { clicSinArrastre, empiezaMover } from '../gestos/mueve';
import { sigue } from '../gestos/sigue';
import { cajasDeRegiones, SUELO } from '../papel';
import type { Sheet } from '../sheet';
import { hayVelo } from '../velo';
import { alternaBloqueo, borraSeleccion } from './seleccion';

const SEPARACION = 10;
/** Its width until somebody reaches for it; so in the style sheet too. */
const PLEGADA = 50;

function boton(icono: string, titulo: string, run: (ev: MouseEvent) => void, clase?: string): HTMLElement {
  return sinFoco(
    el(
      'button',
      {
        type: 'button',
        class: ['torv-ibtn', clase],
        title: titulo,
        'aria-label': titulo,
        onclick: (ev) => {
          ev.preventDefault();
          run(ev);
        },
      },
      el('i', { class: icono, 'aria-hidden': 'true' }),
    ),
  );
}

const separador = (): HTMLElement => el('span', { class: 'torv-vsep', role: 'separator' });

/** The folded bar often lies where the next line begins: who presses there and drags nothing means the paper below. */
function pulsaPapel(hoja: Sheet, r: Region, ev: PointerEvent): void {
  const { ctxbar, paper, canvas } = hoja.els;
  const debajo = document.elementsFromPoint(ev.clientX, ev.clientY).find((n) => !ctxbar.contains(n));
  if (ev.pointerType === 'touch' || !debajo || !paper.contains(debajo) || regionDe(hoja, debajo)) {
    clicSinArrastre(hoja, r, ev);
    return;
  }
  sueltaFoco();
  canvas.focus({ preventScroll: true });
  ponCruz(hoja, ev);
}

/** Moves the selected region: a handle for those whose body takes the pointer. */
function agarre(hoja: Sheet): HTMLElement {
  const titulo = 'Arrastra para mover la región';
  const nodo = el(
    'span',
    { class: 'torv-grip torv-ctx-region', title: titulo, 'aria-hidden': 'true' },
    el('i', { class: 'fa-solid fa-up-down-left-right' }),
  );
  nodo.addEventListener('pointerdown', (ev) => {
    const r = hoja.doc.selected()[0];
    if (!r || ev.button !== 0) return;
    ev.preventDefault();
    empiezaMover(hoja, ev, r, true, r.el ?? nodo, pulsaPapel);
  });
  return nodo;
}

function mover(hoja: Sheet): HTMLElement {
  const nodo = el('span', {
    class: 'torv-grip torv-ctx-mover',
    title: 'Arrastra para apartar esta barra',
    'aria-hidden': 'true',
  });
  nodo.addEventListener('pointerdown', (ev) => arrastraCtxbar(hoja, ev));
  return nodo;
}

/** Drags the bar away from the selection; it stays there until it is anchored again. */
function arrastraCtxbar(hoja: Sheet, ini: PointerEvent): void {
  if (ini.button !== 0) return;
  ini.preventDefault();
  const barra = hoja.els.ctxbar;
  const caja = barra.getBoundingClientRect();
  const [dx, dy] = [ini.clientX - caja.left, ini.clientY - caja.top];
  barra.classList.add('is-moviendo');
  sigue(hoja, ini, null, {
    mueve(ev) {
      hoja._ctxLibre = { x: Math.round(ev.clientX - dx), y: Math.round(ev.clientY - dy) };
      pon(barra, hoja._ctxLibre);
    },
    acaba() {
      barra.classList.remove('is-moviendo');
      marcaLibre(hoja);
    },
  });
}

interface Sitio {
  x: number;
  y: number;
  /** At the right edge of the sheet it unfolds to the left. */
  atras?: boolean;
  /** Which side of the selection it is; none: the usual one. */
  lado?: number;
}

function pon(barra: HTMLElement, { x, y, atras = false }: Sitio): void {
  barra.classList.toggle('es-atras', atras);
  barra.style.left = atras ? 'auto' : `${Math.round(x)}px`;
  barra.style.right = atras ? `${Math.round(document.documentElement.clientWidth - x - PLEGADA)}px` : '';
  barra.style.top = `${Math.round(y)}px`;
}

function marcaLibre(hoja: Sheet): void {
  const libre = hoja._ctxLibre !== null;
  hoja.els.ctxbar.classList.toggle('is-libre', libre);
  const ancla = hoja.els.ctxbar.querySelector<HTMLElement>('.torv-ctx-anclar');
  if (ancla) ancla.hidden = !libre;
}

/** What the bar offers depends only on this: it is built again when it changes. */
const firma = (r: Region, n: number): string => [r.id, r.locked, n].join('|');

function contenido(hoja: Sheet, r: Region): HTMLElement[] {
  const { app, doc } = hoja;
  const ids = (): string[] => [...doc.selection];
  const ancla = boton(
    'fa-solid fa-thumbtack',
    'Volver a seguir la selección',
    () => {
      hoja._ctxLibre = null;
      marcaLibre(hoja);
      updateCtxbar(hoja);
    },
    'torv-ctx-anclar',
  );
  const propias = doc.selection.size === 1 && !r.locked && r.barraRegion?.();
  return [
    agarre(hoja),
    mover(hoja),
    separador(),
    boton('fa-solid fa-copy', 'Copiar (Ctrl+C)', () => app.clipboard('copy')),
    boton('fa-regular fa-clone', 'Duplicar (Ctrl+D)', () => hoja.duplicate(ids())),
    boton(
      r.locked ? 'fa-solid fa-lock-open' : 'fa-solid fa-lock',
      r.locked ? 'Desbloquear (Ctrl+L)' : 'Bloquear (Ctrl+L)',
      () => alternaBloqueo(hoja),
    ),
    separador(),
    boton('fa-solid fa-angles-up', 'Traer al frente', () => hoja.setZ(ids(), 'frente')),
    boton('fa-solid fa-angles-down', 'Enviar al fondo', () => hoja.setZ(ids(), 'fondo')),
    separador(),
    boton('fa-solid fa-trash-can', 'Eliminar (Supr)', () => borraSeleccion(hoja), 'is-danger'),
    boton('fa-solid fa-ellipsis', 'Más acciones', (ev) => {
      const caja = (ev.currentTarget as HTMLElement | null)?.getBoundingClientRect();
      app.menu(hoja._menuItems(doc.selected()[0] ?? r), caja?.left ?? ev.clientX, (caja?.bottom ?? ev.clientY) + 4);
    }),
    ...(propias ? [separador(), propias] : []),
    ancla,
  ];
}

interface Talla {
  /** Of the selection. */
  clave: string;
  ancho: number;
  alto: number;
}
const tallas = new WeakMap<HTMLElement, Talla>();

/** Builds the bar for this selection when it showed another one, and measures it: scrolling only moves it. */
function construye(hoja: Sheet, r: Region): Talla {
  const { ctxbar } = hoja.els;
  const clave = firma(r, hoja.doc.selection.size);
  ctxbar.hidden = false;
  let talla = tallas.get(ctxbar);
  if (talla?.clave !== clave) {
    ctxbar.replaceChildren(...contenido(hoja, r));
    marcaLibre(hoja);
    // unfolded: it opens in its place
    ctxbar.classList.add('is-midiendo');
    talla = { clave, ancho: ctxbar.offsetWidth, alto: ctxbar.offsetHeight };
    ctxbar.classList.remove('is-midiendo');
    ctxbar.style.setProperty('--ancho', `${talla.ancho}px`);
    tallas.set(ctxbar, talla);
  }
  return talla;
}

/** The sides of the selection where the bar may stand, above its left edge first; null when that is out of view. */
function lados(hoja: Sheet, ancho: number, alto: number): Sitio[] | null {
  const { canvas, paper } = hoja.els;
  const cajas = hoja.doc.selected().map((s) => s.bounds());
  const papel = paper.getBoundingClientRect();
  const vista = canvas.getBoundingClientRect();
  const z = hoja.zoom;
  const techo = vista.top + (hoja.rulers ? REGLA : 0);
  const arriba = papel.top + Math.min(...cajas.map((b) => b.y)) * z;
  const abajo = papel.top + Math.max(...cajas.map((b) => b.y + b.h)) * z;
  const izq = papel.left + Math.min(...cajas.map((b) => b.x)) * z;
  const dcha = papel.left + Math.max(...cajas.map((b) => b.x + b.w)) * z;
  if (abajo < techo || arriba > vista.bottom) return null;
  const encima = arriba - alto - SEPARACION;
  const debajo = abajo + SEPARACION;
  const pie = vista.bottom - alto - 8;
  // For fingers the bar is large: above the selection it would hide the line that is pressed next.
  const [unica, otra] = hoja.doc.selected();
  if (conDedo() && (abajo <= pie || (unica?.barraAlPie && !otra))) {
    return [{ x: (vista.left + vista.right - ancho) / 2, y: pie }];
  }
  const alLado = dcha + 2 * SEPARACION;
  if (unica?.barraAlLado && !otra && arriba >= techo && alLado + ancho <= vista.right - 4) {
    return [{ x: alLado, y: Math.min((arriba + abajo - alto) / 2, pie) }];
  }
  const usual = {
    x: Math.max(vista.left + 4, Math.min(izq, vista.right - ancho - 4)),
    y: encima >= techo + 2 ? encima : Math.min(debajo, vista.bottom - alto - 4),
  };
  if (conDedo()) return [usual];
  const medio = Math.max(techo + 2, Math.min(arriba, vista.bottom - alto - 4));
  const [x0, x1, y1] = [vista.left, vista.right - PLEGADA, vista.bottom - alto];
  const otros = [
    { x: dcha - PLEGADA, y: encima },
    { x: dcha + SEPARACION, y: medio },
    { x: izq, y: debajo },
    { x: dcha - PLEGADA, y: debajo },
    { x: izq - SEPARACION - PLEGADA, y: medio },
    { x: x1 - 4, y: medio },
  ].map((l, i): Sitio => ({ ...l, lado: i + 1, atras: l.x + ancho > vista.right - 4 }));
  return [usual, ...otros.filter(({ x, y }) => x >= x0 && x <= x1 && y >= techo && y <= y1)];
}

/** Which side each bar took last, and for which selection. */
const elegidos = new WeakMap<HTMLElement, { clave: string; lado: Sitio['lado'] }>();

/** Beside the selection, where the bar hides nothing that is pressed or read. */
function sitio(hoja: Sheet, { clave, ancho, alto }: Talla): Sitio | null {
  const { canvas, ctxbar } = hoja.els;
  const lugares = lados(hoja, ancho, alto);
  if (!lugares || lugares.length === 1) return lugares && lugares[0]!;
  const antes = elegidos.get(ctxbar);
  const suyo = (antes?.clave === clave && lugares.find((l) => l.lado === antes.lado)) || null;
  // nothing can be asked while the sheet moves: the bar stays on its side, or waits until it has one
  if (hayVelo(canvas)) return suyo;
  // below a dialog every place looks taken, and nobody asks again when it closes
  if (hoja.app.modalOpen()) return suyo ?? lugares[0]!;
  const donde = masDespejado(lugares, { w: PLEGADA, h: alto }, ctxbar, SUELO, cajasDeRegiones());
  if (donde) elegidos.set(ctxbar, { clave, lado: donde.lado });
  return donde;
}

function coloca(hoja: Sheet): void {
  const { ctxbar } = hoja.els;
  const r = hoja.doc.selected()[0];
  if (!r || r.sinBarra || hayGesto()) {
    ctxbar.hidden = true;
    return;
  }
  const talla = construye(hoja, r);
  const donde = hoja._ctxLibre ?? sitio(hoja, talla);
  if (donde) pon(ctxbar, donde);
  else ctxbar.hidden = true;
}

const pendientes = new WeakMap<Sheet, () => void>();

export function construyeCtxbar(hoja: Sheet): void {
  // a press between two buttons would start to select the text of the whole page
  sinFoco(hoja.els.ctxbar);
  pendientes.set(
    hoja,
    porFotograma(() => coloca(hoja)),
  );
}

/** Shows the bar where it belongs now, on the next frame. */
export function updateCtxbar(hoja: Sheet): void {
  pendientes.get(hoja)?.();
}
