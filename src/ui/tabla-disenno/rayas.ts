import { el } from '../../kits/dom';
import { type Diagonal, type Lado, TablaRejilla } from '../../math/textos/tabla-rejilla';
import { comoPaso, di, tablaDe } from '../../regions/text/tabla';
import type { FormatoRaya, Texto } from '../tabla-word';
import { pintaRaya } from './bordes';
import { estiloDeDiagonal, ponDiagonal, segmentoDe } from './diagonales';
import { describe } from './estado';
import { estiloDeRaya } from './lee-raya';
import { mapaDe } from './lugar';

/** A line of a table: a side of a cell, or one of its diagonals. */
export type Raya = { td: HTMLTableCellElement } & (
  | { lado: Lado; diag?: undefined }
  | { diag: Diagonal; lado?: undefined }
);

let lista: Raya[] = [];
let capa: HTMLElement | null = null;

/** The chosen lines that are still there. */
export function elegidas(): readonly Raya[] {
  lista = lista.filter(({ td }) => td.isConnected);
  return lista;
}

/** Names a line by where it is seen: two cells share it. */
export function claveDe({ td, lado, diag }: Raya): string {
  const { left, right, top, bottom } = td.getBoundingClientRect();
  const entero = (...v: (number | string)[]): string =>
    v.map((x) => (typeof x === 'number' ? Math.round(x) : x)).join(':');
  if (diag) return entero('d', left, top, diag);
  return lado === 'top' || lado === 'bottom'
    ? entero('h', lado === 'top' ? top : bottom, left, right)
    : entero('v', lado === 'left' ? left : right, top, bottom);
}

export const estaElegida = (raya: Raya): boolean => elegidas().some((otra) => claveDe(otra) === claveDe(raya));

export function formatoDe(raya: Raya): FormatoRaya | null {
  const tabla = tablaDe(raya.td);
  if (raya.diag) return estiloDeDiagonal(raya.td);
  return tabla && raya.lado ? estiloDeRaya(tabla, raya.td, raya.lado) : null;
}

const GRUESO = 6;

/** Where the mark of a chosen line goes, turned about its start. */
function marcaDe({ td, lado, diag }: Raya): HTMLElement {
  const c = td.getBoundingClientRect();
  const [x0, y0, x1, y1] = diag
    ? segmentoDe(td, diag)
    : {
        top: [c.left, c.top, c.right, c.top],
        bottom: [c.left, c.bottom, c.right, c.bottom],
        left: [c.left, c.top, c.left, c.bottom],
        right: [c.right, c.top, c.right, c.bottom],
      }[lado!];
  const [dx, dy] = [x1! - x0!, y1! - y0!];
  return el('i', {
    class: 'torv-tt-sel-raya',
    style: {
      left: `${x0}px`,
      top: `${y0! - GRUESO / 2}px`,
      width: `${Math.hypot(dx, dy)}px`,
      rotate: `${Math.atan2(dy, dx)}rad`,
    },
  });
}

/** Marks the chosen lines where they are now. */
export function pintaElegidas(): void {
  const rayas = elegidas();
  if (!capa?.isConnected) {
    if (rayas.length === 0) return;
    capa = el('div', { class: 'torv-tt-elegidas', 'aria-hidden': 'true' });
    document.body.append(capa);
  }
  capa.replaceChildren(...rayas.map(marcaDe));
  capa.hidden = rayas.length === 0;
}

/** Makes these the chosen lines; the same line is chosen once. */
export function eligeRayas(rayas: readonly Raya[]): void {
  const porClave = new Map(rayas.filter(({ td }) => td.isConnected).map((raya) => [claveDe(raya), raya]));
  lista = [...porClave.values()];
  pintaElegidas();
}

/** All sides along the line of the grid that a side lies on. */
export function lineaEntera({ td, lado }: { td: HTMLTableCellElement; lado: Lado }): Raya[] {
  const tabla = tablaDe(td);
  const m = tabla && mapaDe(tabla);
  const sitio = m?.celdas[m.de(td)];
  if (!m || !sitio) return [];
  const { f, c, cs, rs } = sitio;
  const j = { top: f, bottom: f + rs, left: c, right: c + cs }[lado];
  const rects = m.els.map((celda) => celda.getBoundingClientRect());
  const { X, Y } = TablaRejilla.fronterasMedidas(m, rects);
  const vert = lado === 'left' || lado === 'right';
  return TablaRejilla.bordesEnLinea(m, X, Y, vert, j, -1e9, 1e9).map((b) => ({ td: m.els[b.k]!, lado: b.lado }));
}

function cambia(r: Texto, quita: boolean): number {
  const rayas = elegidas();
  const hecho = comoPaso(r, () => {
    for (const { td, lado, diag } of rayas) {
      const tabla = tablaDe(td);
      if (diag) ponDiagonal(td, diag, quita);
      else if (tabla && lado) pintaRaya(tabla, td, lado, quita);
    }
  });
  return hecho ? rayas.length : 0;
}

/** Gives the chosen lines the format of the toolbar; how many there were. */
export function restilaRayas(r: Texto | null): number {
  if (!r || elegidas().length === 0) {
    di(
      `Así pintarán el pincel y el lápiz: ${describe()}. Para cambiar rayas que ya hay, haz clic en ellas (Mayús+clic: varias; doble clic: la línea entera).`,
    );
    return 0;
  }
  const n = cambia(r, false);
  pintaElegidas();
  if (n > 0) di(`${n === 1 ? 'Raya cambiada' : `${n} rayas cambiadas`} a ${describe()}. Ctrl+Z lo deshace.`, 'ok');
  return n;
}

export function quitaRayas(r: Texto): void {
  const n = cambia(r, true);
  eligeRayas([]);
  if (n > 0) di(`${n === 1 ? 'Raya quitada' : `${n} rayas quitadas`}. Ctrl+Z las devuelve.`, 'ok');
}
