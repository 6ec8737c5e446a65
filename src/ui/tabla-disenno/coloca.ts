import type { Region } from '../../core/documento/tipos';
import { acota } from '../../kits/comun';
import { el, focoDentro, porFotograma, prefs, ventanaLibre } from '../../kits/dom';
import { sigue } from '../../kits/gestos';
import { di, tablaDeSeleccion, tablasDe } from '../../regions/text/tabla';
import { TORV } from '../../torv';
import { REGLA } from '../sheet/constantes';
import { CERRADA, estado } from './estado';
import { donde, type LugarTabla } from './lugar';
import { cuidaModo, modoPincel, regionDelModo } from './modos';
import { sitioDeBarra } from './sitio';

const POS = 'torv-ttbar-pos';

interface Punto {
  x: number;
  y: number;
}

function leePos(): Punto | null {
  const { x, y } = (prefs.leeDatos(POS) ?? {}) as Partial<Punto>;
  return Number.isFinite(x) && Number.isFinite(y) ? { x: x!, y: y! } : null;
}

/** Where the user left the bar; null: beside its table. */
let pos = leePos();

/** The bar, and how it is painted: whoever builds it says so. */
let barra: HTMLElement | null = null;
let hazla: () => HTMLElement = () => el('div');
let pinta = (): void => undefined;

export function defineBarra(haz: () => HTMLElement, repinta: () => void): void {
  hazla = haz;
  pinta = repinta;
}

const seVe = (nodo: Element): boolean => nodo.getClientRects().length > 0 && nodo.getBoundingClientRect().width > 0;

/** The room of the sheet beside panels that float over it. */
function libre(): [number, number] {
  const lienzo = document.getElementById('torv-canvas')?.getBoundingClientRect();
  const izq = lienzo?.left ?? 0;
  let der = lienzo?.right ?? innerWidth;
  for (const panel of document.querySelectorAll('.torv-side, .torv-docks')) {
    const { left } = panel.getBoundingClientRect();
    if (seVe(panel) && left > izq + 200 && left < der) der = left;
  }
  return [izq, der];
}

/** Keeps the bar inside the window. */
function encaja({ x, y }: Punto): Punto {
  const { w, h } = ventanaLibre();
  const { offsetWidth, offsetHeight } = barra!;
  return {
    x: Math.round(acota(x, 4, w - Math.min(offsetWidth, w - 8) - 4)),
    y: Math.round(acota(y, 4, h - Math.min(offsetHeight, h - 8) - 4)),
  };
}

function ponEn(nodo: HTMLElement, x: number, y: number): void {
  nodo.style.left = `${Math.round(x)}px`;
  nodo.style.top = `${Math.round(y)}px`;
}

/** Higher ones that begin above the window are rare, and only cost a better place. */
const ALTA = 1500;

/** The other regions that are in sight. */
function aLaVista({ doc, id }: LugarTabla['region'], alto: number): DOMRect[] {
  const { sheet } = TORV.App ?? {};
  if (!sheet) return [];
  const [desde, hasta] = [0, alto].map((clientY) => sheet.paperPoint({ clientX: 0, clientY }).y) as [number, number];
  return [...doc.regions.values()].flatMap((r) =>
    r.el && r.id !== id && !r.calco && r.y > desde - ALTA && r.y < hasta ? r.el.getBoundingClientRect() : [],
  );
}

function situa(nodo: HTMLElement, { region, tabla }: LugarTabla): void {
  const [izq, der] = libre();
  nodo.style.maxWidth = `${Math.max(260, Math.round(der - izq - 16))}px`;
  nodo.classList.toggle('is-fija', pos !== null);
  if (pos) {
    const { x, y } = encaja(pos);
    ponEn(nodo, acota(x, izq + 4, der - 4 - nodo.offsetWidth), y);
    return;
  }
  const barras = '.torv-ctxbar:not([hidden]), .torv-fmtbar:not([hidden]), .torv-tt-tira';
  const otras = [...document.querySelectorAll(barras)].filter(seVe);
  const { h: alto } = ventanaLibre();
  const hueco = {
    tabla: tabla.getBoundingClientRect(),
    texto: region.el!.getBoundingClientRect(),
    otras: otras.map((otra) => otra.getBoundingClientRect()),
    regiones: aLaVista(region, alto),
    libre: [izq, der] as const,
    cima: (document.getElementById('torv-canvas')?.getBoundingClientRect().top ?? 0) + REGLA,
    alto,
  };
  ponEn(nodo, ...sitioDeBarra(hueco, nodo.offsetWidth, nodo.offsetHeight));
}

function delModo(): LugarTabla | null {
  const region = regionDelModo();
  const tabla = region && (tablaDeSeleccion(region) ?? tablasDe(region)[0]);
  return region && tabla ? { region, tabla } : null;
}

/** The text that Escape has left, until it is pressed or written again: the next line goes where its bar would lie. */
let dejada: Region | null = null;

/** Shows the bar beside the table at hand, or hides it. */
export function coloca(): void {
  cuidaModo();
  const aMano = estado.cerrada ? null : (donde() ?? delModo());
  if (aMano?.region !== dejada) dejada = null;
  const lugar = dejada && !estado.pincel && !focoDentro(dejada.el) ? null : aMano;
  if (!lugar || lugar.region.locked) {
    if (barra) barra.hidden = true;
    return;
  }
  if (!barra?.isConnected) {
    barra = hazla();
    document.body.append(barra);
  }
  pinta();
  barra.hidden = false;
  situa(barra, lugar);
}

const colocaLuego = porFotograma(coloca);

/** The user closes the bar: it stays away until it is asked for. */
export function cierra(): void {
  estado.cerrada = true;
  prefs.guarda(CERRADA, '1');
  if (estado.pincel) modoPincel(estado.pincel);
  coloca();
  di(
    'Barra de la tabla cerrada. Para volver a abrirla: el botón «⋯» de la región › «Mostrar la barra de la tabla», o la pestaña Texto › «Barra de la tabla».',
  );
}

export function reabre(): void {
  estado.cerrada = false;
  dejada = null;
  prefs.borra(CERRADA);
  coloca();
  if (!donde()) di('Haz clic dentro de una tabla: la barra sale a su lado.');
}

const QUIETO = 3;

/** Dragged by its handle, the bar stays where it is left; a double click sends it back beside its table. */
export function montaAsa(asa: HTMLElement, nodo: HTMLElement): void {
  asa.addEventListener('pointerdown', (ini) => {
    if (ini.button !== 0) return;
    ini.preventDefault();
    const { left, top } = nodo.getBoundingClientRect();
    let movida = false;
    sigue(ini, asa, {
      mueve({ clientX, clientY }) {
        const [dx, dy] = [clientX - ini.clientX, clientY - ini.clientY];
        if (!movida && Math.hypot(dx, dy) < QUIETO) return;
        movida = true;
        nodo.classList.add('is-moviendo');
        pos = encaja({ x: left + dx, y: top + dy });
        ponEn(nodo, pos.x, pos.y);
      },
      acaba() {
        nodo.classList.remove('is-moviendo');
        if (!movida || !pos) return;
        nodo.classList.add('is-fija');
        prefs.guardaDatos(POS, pos);
      },
    });
  });
  asa.addEventListener('dblclick', (ev) => {
    ev.preventDefault();
    ev.stopPropagation();
    pos = null;
    prefs.borra(POS);
    coloca();
  });
}

/** The bar follows the caret, the choice and the sheet. */
export function sigueHoja(): void {
  const oye = { capture: true, passive: true };
  const escape = ({ key }: KeyboardEvent): void => {
    const region = key === 'Escape' ? donde()?.region : null;
    if (!region || !focoDentro(region.el)) return;
    dejada = region;
    colocaLuego();
  };
  const pulsa = ({ target }: PointerEvent): void => {
    if (!dejada?.el?.contains(target as Node)) return;
    dejada = null;
    colocaLuego();
  };
  document.addEventListener('keydown', escape, oye);
  document.addEventListener('pointerdown', pulsa, oye);
  document.addEventListener('selectionchange', () => colocaLuego());
  window.addEventListener('resize', () => colocaLuego());
  document.addEventListener('scroll', () => colocaLuego(), { capture: true, passive: true });
  const { doc, sheet } = TORV.App ?? {};
  for (const ev of ['select', 'update', 'remove', 'load'] as const) doc?.on(ev, () => colocaLuego());
  for (const ev of ['zoom', 'view'] as const) sheet?.on(ev, () => colocaLuego());
}
