import { conAcentos, porFotograma } from '../../kits/dom';
import { type Puntero, pulsacionLarga, sigue } from '../../kits/gestos';
import { LIM } from '../../math/hojacalc/libro/limites';
import { TORV } from '../../torv';
import { apunta, puedeApuntar } from './editor';
import { nombraColumna } from './estructura';
import { filasPintadas, mideLienzo } from './filas';
import { anchoJusto, cambiaMedida } from './medidas';
import type { Pantalla } from './pantalla';
import { alCopiar, alPegar } from './portapapeles';
import { type Cual, geometria, HEAD, MEDIDA } from './puro/geometria';
import type { Lugar } from './puro/rellena';
import type { HojaCalcRegion } from './region';
import { rellenaHasta, rellenaJunto } from './relleno';
import { columnas, dentro, eligeTodo, extendida, filas, muestraSeleccion, unaCelda } from './seleccion';
import { tecla } from './teclado';

/** What of the grid a press has met. */
type Parte = { tipo: 'celda' | 'col' | 'fila' | 'borde-c' | 'borde-f'; i: number } | { tipo: 'todo' };

/** A place of the window on the canvas, as near as the visible cells are. */
function enLienzo({ rejilla, lienzo }: Pantalla, { clientX, clientY }: { clientX: number; clientY: number }) {
  const ventana = rejilla.getBoundingClientRect();
  const caja = lienzo.getBoundingClientRect();
  const zoom = caja.width / lienzo.offsetWidth || 1;
  const x = Math.max(ventana.left + 1, Math.min(ventana.right - 2, clientX));
  const y = Math.max(ventana.top + 1, Math.min(ventana.bottom - 2, clientY));
  return { x: (x - caja.left) / zoom, y: (y - caja.top) / zoom, zoom, alto: (y - ventana.top) / zoom };
}

/** The cell below the pointer, or the nearest one in sight. */
function celdaEn(r: HojaCalcRegion, ev: { clientX: number; clientY: number }): Lugar {
  const geo = geometria(r.hoja());
  const { x, y, alto } = enLienzo(r.ui!, ev);
  const enTitulos = r.hoja().titulos && alto < HEAD + geo.alto(0);
  return {
    r: enTitulos ? 0 : Math.min(LIM.filas - 1, geo.filaEn(y)),
    c: Math.min(LIM.cols - 1, geo.colEn(x)),
  };
}

function parteDe({ target, clientX, clientY }: MouseEvent): Parte | null {
  // A click that ends a drag goes to the grid, which had taken the pointer.
  const enRejilla = target instanceof Element && target.matches('.torv-hc-rejilla');
  const blanco = enRejilla ? document.elementFromPoint(clientX, clientY) : target;
  const nodo = blanco instanceof Element ? blanco.closest<HTMLElement>('[data-c], [data-r], .torv-hc-esq') : null;
  if (!nodo) return null;
  const { c, r } = nodo.dataset;
  if (nodo.matches('.torv-hc-esq')) return { tipo: 'todo' };
  if (nodo.matches('.torv-hc-borde-c')) return { tipo: 'borde-c', i: Number(c) };
  if (nodo.matches('.torv-hc-borde-f')) return { tipo: 'borde-f', i: Number(r) };
  if (nodo.matches('.torv-hc-col')) return { tipo: 'col', i: Number(c) };
  return nodo.matches('.torv-hc-num') ? { tipo: 'fila', i: Number(r) } : { tipo: 'celda', i: 0 };
}

/** Drags the edge of a column or a row; a line shows where it will stand. */
function arrastraBorde(r: HojaCalcRegion, ev: PointerEvent, cual: Cual, i: number): void {
  const { guia, rejilla } = r.ui!;
  const geo = geometria(r.hoja());
  const { zoom } = enLienzo(r.ui!, ev);
  const antes = cual === 'col' ? geo.ancho(i) : geo.alto(i);
  const inicio = cual === 'col' ? geo.x(i) : geo.y(i);
  const { min, max } = MEDIDA[cual];
  let ahora = antes;
  const pinta = (): void => {
    guia.className = `torv-hc-guia ${cual === 'col' ? 'es-v' : 'es-h'}`;
    Object.assign(
      guia.style,
      cual === 'col' ? { left: `${inicio + ahora}px`, top: '' } : { top: `${inicio + ahora}px`, left: '' },
    );
  };
  guia.hidden = false;
  pinta();
  sigue(ev, rejilla, {
    mueve({ clientX, clientY }) {
      const d = (cual === 'col' ? clientX - ev.clientX : clientY - ev.clientY) / zoom;
      ahora = Math.min(max, Math.max(min, antes + d));
      pinta();
    },
    acaba(_, anula) {
      guia.hidden = true;
      if (!anula && Math.round(ahora) !== antes) cambiaMedida(r, cual, i, ahora);
    },
  });
}

/** Ctrl on a cell that is chosen already takes it out of the choice. */
function desmarca(r: HojaCalcRegion, { r: fila, c }: Lugar): boolean {
  const es = (R: { r0: number; r1: number; c0: number; c1: number }): boolean =>
    R.r0 === fila && R.r1 === fila && R.c0 === c && R.c1 === c;
  const i = r.otros.findIndex(es);
  if (i >= 0) r.otros = r.otros.toSpliced(i, 1);
  else if (es(r.sel) && r.otros.length > 0) {
    const ultimo = r.otros.at(-1)!;
    r.otros = r.otros.slice(0, -1);
    r.sel = { ...ultimo, ar: ultimo.r0, ac: ultimo.c0 };
  } else return false;
  return true;
}

/** Chooses what was pressed; answers how the choice grows while the pointer moves. */
function empieza(r: HojaCalcRegion, parte: Parte, ev: MouseEvent): ((p: Lugar) => void) | null {
  const { shiftKey: mayus } = ev;
  const ctrl = (ev.ctrlKey || ev.metaKey) && !mayus;
  const lugar = celdaEn(r, ev);
  if (ctrl && parte.tipo === 'celda' && r.otros.length > 0 && desmarca(r, lugar)) return null;
  const { sel } = r;
  if (ctrl) r.otros = [...r.otros, sel];
  else if (!mayus) r.otros = [];
  if (parte.tipo === 'todo') {
    eligeTodo(r);
    return null;
  }
  if (parte.tipo === 'col') {
    const a = mayus && sel.columnaEntera ? sel.ac : parte.i;
    r.sel = columnas(r, a, parte.i);
    return ({ c }) => {
      r.sel = columnas(r, a, c);
    };
  }
  if (parte.tipo === 'fila') {
    const a = mayus ? sel.ar : parte.i;
    r.sel = filas(r, a, parte.i);
    return (p) => {
      r.sel = filas(r, a, p.r);
    };
  }
  r.sel = mayus ? extendida(sel, lugar.r, lugar.c) : unaCelda(lugar.r, lugar.c);
  return (p) => {
    r.sel = extendida(r.sel, p.r, p.c);
  };
}

const EJE = { col: 'x', fila: 'y' } as const;

const esBorde = (parte: Parte): parte is { tipo: 'borde-c' | 'borde-f'; i: number } => parte.tipo.startsWith('borde');

function alPulsar(r: HojaCalcRegion, ev: PointerEvent): void {
  if (ev.button !== 0 || r.editor?.campo.contains(ev.target as Node)) return;
  const parte = parteDe(ev);
  if (!parte) return;
  if (esBorde(parte) && !r.locked && (ev.pointerType !== 'touch' || r.selected)) {
    ev.preventDefault();
    r.terminaEdicion(true);
    arrastraBorde(r, ev, parte.tipo === 'borde-c' ? 'col' : 'fila', parte.i);
  }
  // A finger that moves scrolls; what it taps is chosen by the click.
  else if (ev.pointerType !== 'touch') eligeArrastrando(r, ev, parte);
}

/** Chooses cells, or points at them in a formula, from here to where the pointer goes. */
function eligeArrastrando(r: HojaCalcRegion, ev: PointerEvent, parte: Parte): void {
  const { rejilla } = r.ui!;
  ev.preventDefault();
  if (parte.tipo === 'celda' && puedeApuntar(r)) {
    const a = celdaEn(r, ev);
    apunta(r, a.r, a.c, a.r, a.c);
    sigue(ev, rejilla, {
      rueda: rejilla,
      mueve(p) {
        const b = celdaEn(r, p);
        apunta(r, a.r, a.c, b.r, b.c);
      },
      acaba() {},
    });
    return;
  }
  r.terminaEdicion(true);
  const crece = empieza(r, parte, ev);
  rejilla.focus({ preventScroll: true });
  muestraSeleccion(r);
  if (!crece) return;
  const eje = EJE[parte.tipo as 'col'];
  sigue(ev, rejilla, {
    rueda: rejilla,
    ...(eje && { soloEje: eje }),
    mueve(p: Puntero) {
      crece(celdaEn(r, p));
      muestraSeleccion(r);
    },
    acaba() {},
  });
}

/** A finger must go this far to choose a block; held still it asks for the menu. */
const TEMBLOR = 8;

/** A finger that rests on a cell takes hold of it: from there it chooses a block. */
function alSostener(r: HojaCalcRegion, ini: PointerEvent): void {
  const parte = parteDe(ini);
  if (!r.selected || !parte || esBorde(parte) || r.editor?.campo.contains(ini.target as Node)) return;
  if (!puedeApuntar(r)) alMenu(r, ini);
  const suelta = sigue(ini, r.ui!.rejilla, {
    mueve({ clientX, clientY }) {
      if (Math.hypot(clientX - ini.clientX, clientY - ini.clientY) < TEMBLOR) return;
      suelta();
      eligeArrastrando(r, ini, parte);
    },
    acaba({ type }, anula) {
      if (anula || type !== 'pointerup' || r.editor) return;
      TORV.App?.menu(TORV.Sheet?.instancia?._menuItems(r) ?? r.contextActions(), ini.clientX, ini.clientY);
    },
  });
}

/** A tap chooses; on the cell that is chosen already it writes in it. */
function alTocar(r: HojaCalcRegion, ev: PointerEvent): void {
  if (ev.pointerType !== 'touch' || r.editor?.campo.contains(ev.target as Node)) return;
  const parte = parteDe(ev);
  if (!parte) return;
  if (parte.tipo === 'celda') {
    const p = celdaEn(r, ev);
    if (puedeApuntar(r)) {
      apunta(r, p.r, p.c, p.r, p.c);
      r.editor?.campo.focus({ preventScroll: true });
      return;
    }
    const { sel } = r;
    const otraVez = !r.editor && sel.ar === p.r && sel.ac === p.c && document.activeElement === r.ui!.rejilla;
    if (otraVez) {
      r.editaCelda(null);
      return;
    }
  }
  r.terminaEdicion(true);
  const [tipo, i] = parte.tipo === 'todo' ? ['todo' as const, 0] : [parte.tipo, parte.i];
  empieza(r, tipo === 'borde-c' ? { tipo: 'col', i } : tipo === 'borde-f' ? { tipo: 'fila', i } : parte, ev);
  r.ui!.rejilla.focus({ preventScroll: true });
  muestraSeleccion(r);
}

function alDobleClic(r: HojaCalcRegion, ev: MouseEvent): void {
  if (r.editor?.campo.contains(ev.target as Node)) return;
  const parte = parteDe(ev);
  if (!parte || parte.tipo === 'todo') return;
  if (parte.tipo === 'borde-c') cambiaMedida(r, 'col', parte.i, anchoJusto(r, parte.i));
  else if (parte.tipo === 'borde-f') cambiaMedida(r, 'fila', parte.i, null);
  else if (parte.tipo === 'col') void nombraColumna(r, parte.i);
  else if (parte.tipo === 'celda') r.editaCelda(null);
}

/** The menu that follows acts on what is below the pointer, or on all that is chosen when that is part of it. */
function alMenu(r: HojaCalcRegion, ev: MouseEvent): void {
  const parte = parteDe(ev);
  if (!parte || parte.tipo === 'todo' || r.editor?.campo.contains(ev.target as Node)) return;
  const { tipo, i } = parte;
  const rangos = r.rangos();
  const [esCol, esFila] = [tipo === 'col' || tipo === 'borde-c', tipo === 'fila' || tipo === 'borde-f'];
  const p = celdaEn(r, ev);
  const elegido = esCol
    ? rangos.some((R) => R.columnaEntera && i >= R.c0 && i <= R.c1)
    : esFila
      ? r.sel.filaEntera && rangos.some((R) => i >= R.r0 && i <= R.r1)
      : rangos.some((R) => dentro(R, p.r, p.c));
  if (!elegido) {
    r.terminaEdicion(true);
    r.elige(esCol ? columnas(r, i, i) : esFila ? filas(r, i, i) : unaCelda(p.r, p.c));
  }
  r.ui!.rejilla.focus({ preventScroll: true });
}

/** Where a fill goes: along the axis on which the pointer is further out. Null inside the selection. */
function destinoDe(r: HojaCalcRegion, ev: Puntero): Lugar | null {
  const { r0, r1, c0, c1 } = r.sel;
  const p = celdaEn(r, ev);
  const lejos = (i: number, a: number, b: number): number => Math.max(a - i, i - b, 0);
  const [df, dc] = [lejos(p.r, r0, r1), lejos(p.c, c0, c1)];
  if (df === 0 && dc === 0) return null;
  return df >= dc ? { r: p.r, c: c0 } : { r: r0, c: p.c };
}

function marcaRelleno(r: HojaCalcRegion, dest: Lugar | null): void {
  const { r0, r1, c0, c1 } = r.sel;
  const R = dest && {
    r0: Math.min(r0, dest.r),
    r1: Math.max(r1, dest.r),
    c0: Math.min(c0, dest.c),
    c1: Math.max(c1, dest.c),
  };
  for (const [i, fila] of filasPintadas(r.ui!)) {
    for (const nodo of fila.children) {
      const c = Number((nodo as HTMLElement).dataset.c);
      nodo.classList.toggle('relleno', !!R && dentro(R, i, c) && !dentro(r.sel, i, c));
    }
  }
}

function arrastraAsa(r: HojaCalcRegion, ev: PointerEvent): void {
  if (ev.button !== 0) return;
  ev.preventDefault();
  ev.stopPropagation();
  r.terminaEdicion(true);
  let dest: Lugar | null = null;
  sigue(ev, r.ui!.asa, {
    rueda: r.ui!.rejilla,
    mueve(p) {
      dest = destinoDe(r, p);
      r.pintaFilas();
      marcaRelleno(r, dest);
    },
    acaba(_, anula) {
      marcaRelleno(r, null);
      if (dest && !anula) rellenaHasta(r, dest);
    },
  });
}

/** Everything that the grid listens to. */
export function enlazaRejilla(r: HojaCalcRegion): void {
  const { rejilla, asa } = r.ui!;
  const alDesplazar = porFotograma(() => r.pintaFilas());
  rejilla.addEventListener('scroll', () => alDesplazar(), { passive: true });
  rejilla.addEventListener('pointerdown', (ev) => alPulsar(r, ev));
  pulsacionLarga(rejilla, (ev) => alSostener(r, ev), undefined, { soloToque: true });
  // The mouse press that follows a tap would take the focus from the formula, and store half of it.
  rejilla.addEventListener('mousedown', (ev) => {
    if (puedeApuntar(r) && parteDe(ev)?.tipo === 'celda' && !r.editor?.campo.contains(ev.target as Node)) {
      ev.preventDefault();
    }
  });
  rejilla.addEventListener('click', (ev) => alTocar(r, ev as PointerEvent));
  rejilla.addEventListener('dblclick', (ev) => alDobleClic(r, ev));
  rejilla.addEventListener('contextmenu', (ev) => alMenu(r, ev));
  const teclea = conAcentos((ev) => tecla(r, ev));
  rejilla.addEventListener('keydown', teclea);
  rejilla.addEventListener('keypress', teclea);
  rejilla.addEventListener('copy', (ev) => alCopiar(r, ev));
  rejilla.addEventListener('cut', (ev) => alCopiar(r, ev, true));
  rejilla.addEventListener('paste', (ev) => alPegar(r, ev));
  // The browser sends copy and paste to where the text selection stands, whatever has the focus.
  rejilla.addEventListener('focus', () => document.getSelection()?.collapse(rejilla, 0));
  asa.addEventListener('pointerdown', (ev) => arrastraAsa(r, ev));
  asa.addEventListener('dblclick', (ev) => {
    ev.stopPropagation();
    r.terminaEdicion(true);
    rellenaJunto(r);
  });
  const mira = new ResizeObserver(() => {
    mideLienzo(r);
    r.pintaFilas();
  });
  mira.observe(rejilla);
}
