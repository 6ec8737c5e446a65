import { motivoDe } from '../../kits/comun';
import { LIM } from '../../math/hojacalc/libro/limites';
import { ref } from '../../math/hojacalc/libro/notacion';
import { type Elegido, leeRangos, rangoTxt, ultimaFila } from '../../math/hojacalc/libro/rangos';
import type { Rango, Rectangulo } from '../../math/hojacalc/libro/tipos';
import { filasPintadas, mideLienzo } from './filas';
import { geometria, HEAD, RW } from './puro/geometria';
import type { HojaCalcRegion } from './region';
import type { Sel } from './tipos';

export const dentro = (R: Elegido, r: number, c: number): boolean =>
  r >= R.r0 && (R.columnaEntera || r <= R.r1) && c >= R.c0 && c <= R.c1;

/** Shows on the painted cells what is chosen, and puts its frame and the fill handle in their places. */
export function pintaSeleccion(r: HojaCalcRegion): void {
  const { ui, sel } = r;
  if (!ui) return;
  const rangos = r.rangos();
  for (const nodo of ui.cabecera.querySelectorAll<HTMLElement>('.torv-hc-col')) {
    const c = Number(nodo.dataset.c);
    nodo.classList.toggle(
      'sel',
      rangos.some((R) => c >= R.c0 && c <= R.c1),
    );
  }
  for (const [i, fila] of filasPintadas(ui)) {
    const suyos = rangos.filter((R) => i >= R.r0 && (R.columnaEntera || i <= R.r1));
    for (const nodo of fila.children) {
      const { dataset, classList } = nodo as HTMLElement;
      if (dataset.c === undefined) {
        classList.toggle('sel', suyos.length > 0);
        continue;
      }
      const c = Number(dataset.c);
      classList.toggle(
        'sel',
        suyos.some((R) => c >= R.c0 && c <= R.c1),
      );
      const activa = i === sel.ar && c === sel.ac;
      classList.toggle('activa', activa);
      if (activa) ui.rejilla.setAttribute('aria-activedescendant', marcaActiva(nodo, r));
    }
  }
  colocaRelleno(r);
}

/** The grid keeps the focus; its active cell is what screen readers tell, with its place. */
function marcaActiva(nodo: Element, { id, sel }: HojaCalcRegion): string {
  const nombre = `hc-${id}`;
  const antes = document.getElementById(nombre);
  antes?.removeAttribute('id');
  antes?.removeAttribute('aria-label');
  nodo.id = nombre;
  nodo.ariaLabel = `${ref(sel.ac, sel.ar)}: ${nodo.textContent || 'vacía'}`;
  return nombre;
}

export function colocaRelleno(r: HojaCalcRegion): void {
  const { ui, sel } = r;
  if (!ui) return;
  const geo = geometria(r.hoja());
  const r1 = ultimaFila(r.hoja(), sel);
  const { style } = ui.marco;
  const [x, y] = [geo.x(sel.c0), geo.y(sel.r0)];
  style.left = `${x}px`;
  style.top = `${y}px`;
  style.width = `${geo.x(sel.c1 + 1) - x}px`;
  style.height = `${geo.y(r1 + 1) - y}px`;
  ui.marco.classList.toggle('en-titulos', !!r.hoja().titulos && sel.r0 === 0);
  ui.asa.hidden = !!sel.columnaEntera || !!r.editor || r.locked || r.otros.length > 0;
}

/** Scrolls until a cell is in sight. */
export function alaVista(r: HojaCalcRegion, fila: number, col: number): void {
  const { ui } = r;
  if (!ui) return;
  const geo = geometria(r.hoja());
  const { rejilla } = ui;
  const fijas = r.hoja().titulos ? geo.alto(0) : 0;
  const eje = (desde: number, hasta: number, cabeza: number, scroll: number, talla: number): number => {
    if (desde - cabeza < scroll) return desde - cabeza;
    return hasta > scroll + talla ? Math.min(desde - cabeza, hasta - talla) : scroll;
  };
  const [y, x] = [geo.y(fila), geo.x(col)];
  // The pinned row is always in sight, and covers what would stand below it.
  if (!(fijas && fila === 0)) {
    rejilla.scrollTop = eje(y, y + geo.alto(fila), HEAD + fijas, rejilla.scrollTop, rejilla.clientHeight);
  }
  rejilla.scrollLeft = eje(x, x + geo.ancho(col), RW, rejilla.scrollLeft, rejilla.clientWidth);
}

const acota = (i: number, tope: number): number => Math.max(0, Math.min(tope - 1, i));

export const unaCelda = (r: number, c: number): Sel => {
  const [i, j] = [acota(r, LIM.filas), acota(c, LIM.cols)];
  return { r0: i, r1: i, ar: i, c0: j, c1: j, ac: j };
};

/** The rectangle from the active cell to another one. */
export const extendida = ({ ar, ac }: Sel, r: number, c: number): Sel => {
  const [i, j] = [acota(r, LIM.filas), acota(c, LIM.cols)];
  return { r0: Math.min(ar, i), r1: Math.max(ar, i), c0: Math.min(ac, j), c1: Math.max(ac, j), ar, ac };
};

/** The corner that moves when a selection grows. */
export const esquina = ({ r0, r1, c0, c1, ar, ac }: Sel): { r: number; c: number } => ({
  r: r0 === ar ? r1 : r0,
  c: c0 === ac ? c1 : c0,
});

export const columnas = (r: HojaCalcRegion, a: number, b: number, activa = a): Sel => ({
  c0: Math.min(a, b),
  c1: Math.max(a, b),
  r0: 0,
  r1: Math.max(0, r.hoja().nfil - 1),
  ac: activa,
  ar: 0,
  columnaEntera: true,
});

export const filas = (r: HojaCalcRegion, a: number, b: number, activa = a): Sel => ({
  r0: Math.min(a, b),
  r1: Math.max(a, b),
  c0: 0,
  c1: Math.max(0, r.hoja().ncol - 1),
  ar: activa,
  ac: 0,
  filaEntera: true,
});

export function eligeTodo(r: HojaCalcRegion): void {
  const { nfil, ncol } = r.hoja();
  const { ar, ac } = r.sel;
  const R: Rectangulo = { r0: 0, c0: 0, r1: Math.max(0, nfil - 1), c1: Math.max(0, ncol - 1) };
  const activa = dentro(R, ar, ac) ? { ar, ac } : { ar: 0, ac: 0 };
  r.elige({ ...R, ...activa });
}

/** Shows another selection on cells that are painted already. */
export function muestraSeleccion(r: HojaCalcRegion): void {
  mideLienzo(r);
  r.pintaFilas();
  r.pintaSeleccion();
  r.pintaCaja();
}

/** Moves the active cell, or with `extiende` the far corner of the selection. */
export function mueve(r: HojaCalcRegion, dr: number, dc: number, extiende = false): void {
  const { sel } = r;
  if (extiende) {
    const desde = esquina(sel);
    const hasta = { r: acota(desde.r + dr, LIM.filas), c: acota(desde.c + dc, LIM.cols) };
    irA(r, hasta.r, hasta.c, true);
  } else irA(r, sel.ar + dr, sel.ac + dc);
}

/** The cell that Tab has come to, and the column where it set out. */
const tabulados = new WeakMap<HojaCalcRegion, { r: number; c: number; desde: number }>();

const tabuladoEn = (r: HojaCalcRegion): number | undefined => {
  const t = tabulados.get(r);
  return t?.r === r.sel.ar && t.c === r.sel.ac ? t.desde : undefined;
};

export function tabula(r: HojaCalcRegion, paso: 1 | -1): void {
  const desde = tabuladoEn(r) ?? r.sel.ac;
  mueve(r, 0, paso);
  tabulados.set(r, { r: r.sel.ar, c: r.sel.ac, desde });
}

/** After Enter: who filled a row with Tab goes on below its first cell. */
export function siguienteRenglon(r: HojaCalcRegion): void {
  irA(r, r.sel.ar + 1, tabuladoEn(r) ?? r.sel.ac);
}

export function irA(r: HojaCalcRegion, fila: number, col: number, extiende = false): void {
  r.sel = extiende ? extendida(r.sel, fila, col) : unaCelda(fila, col);
  if (!extiende) r.otros = [];
  mideLienzo(r);
  alaVista(r, acota(fila, LIM.filas), acota(col, LIM.cols));
  muestraSeleccion(r);
}

function deRango(r: HojaCalcRegion, { c0, c1, r0, r1, columnaEntera }: Rango): Elegido {
  const ultima = columnaEntera ? Math.max(0, r.hoja().nfil - 1) : r1;
  return {
    c0: acota(c0, LIM.cols),
    c1: acota(c1, LIM.cols),
    r0: acota(r0, LIM.filas),
    r1: acota(ultima, LIM.filas),
    ...(columnaEntera && { columnaEntera: true }),
  };
}

/** Chooses the ranges of a text such as «A2:A5, B1:D2»; false, with a notice, when it cannot be. */
export function eligeRangoTxt(r: HojaCalcRegion, texto: string): boolean {
  let lista: Rango[];
  try {
    lista = leeRangos(texto);
  } catch (error) {
    r.avisa(motivoDe(error), 'warn', 4000);
    return false;
  }
  const ultimo = lista.at(-1)!;
  if (lista.some(({ hoja }) => hoja !== null && ultimo.hoja !== null && hoja !== ultimo.hoja)) {
    r.avisa('Los rangos de una selección tienen que ser de la misma hoja.', 'warn', 4000);
    return false;
  }
  if (ultimo.hoja !== null) {
    const i = r.data.libro?.hojas.findIndex((h) => h.nombre === ultimo.hoja) ?? -1;
    if (i < 0) {
      r.avisa(`El libro no tiene ninguna hoja llamada «${ultimo.hoja}».`, 'warn', 4000);
      return false;
    }
    r.cambiaPestana(i);
  }
  const cajas = lista.map((rango) => deRango(r, rango));
  const actual = cajas.pop()!;
  r.elige({ ...actual, ar: actual.r0, ac: actual.c0 }, cajas);
  r.ui?.rejilla.focus({ preventScroll: true });
  return true;
}

/** All that is chosen as text, without the sheet's name. */
export const textoSeleccion = (r: HojaCalcRegion): string =>
  r
    .rangos()
    .map((R) => rangoTxt({ ...R, columnaEntera: R.columnaEntera || undefined }))
    .join(', ');
