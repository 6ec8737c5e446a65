import { TablaRejilla } from '../../math/textos/tabla-rejilla';
import { tablasDe } from '../../regions/text/tabla';
import { banda, lineaDeFrontera, ocultaBanda, ocultaLinea } from './capas';
import { estado, ocultaLineas } from './estado';
import { type FronteraBajo, fronteraBajo, type Geometria, geometriaFresca, type Texto } from './geometria';

/** A strip at the edge of a table where a press chooses a whole column or row. */
export interface ZonaElegir {
  tipo: 'col' | 'fila';
  tabla: HTMLTableElement;
  g: Geometria;
  i: number;
}

/** The interval that holds a place; the last line belongs to none. */
const tramo = (v: readonly number[], x: number): number => {
  const i = v.findLastIndex((inicio) => inicio <= x);
  return i < v.length - 1 ? i : -1;
};

function zonaDe(tabla: HTMLTableElement, x: number, y: number): ZonaElegir | null {
  const c = tabla.getBoundingClientRect();
  if (!c.width || x < c.left - 12 || x > c.right + 2 || y < c.top - 12 || y > c.bottom + 2) return null;
  const g = geometriaFresca(tabla);
  if (!g) return null;
  const { X, Y } = g;
  const [x0, xn, y0, yn] = [X[0]!, X.at(-1)!, Y[0]!, Y.at(-1)!];
  if (y >= y0 - 8 && y <= y0 + 5 && x >= x0 + 8 && x <= xn - 2) {
    const i = tramo(X, x);
    if (i >= 0) return { tipo: 'col', tabla, g, i };
  }
  if (x >= x0 - 4 && x <= x0 + 7 && y >= y0 + 5 && y <= yn - 2) {
    const i = tramo(Y, y);
    if (i >= 0) return { tipo: 'fila', tabla, g, i };
  }
  return null;
}

/** The strip under a point: just above a table its columns, along its left edge its rows. */
export function zonaElegir(r: Texto, x: number, y: number): ZonaElegir | null {
  for (const tabla of tablasDe(r)) {
    const zona = zonaDe(tabla, x, y);
    if (zona) return zona;
  }
  return null;
}

/** Shows the columns or rows from that of the zone to another one. */
export function bandaDe({ tipo, g: { X, Y }, i }: ZonaElegir, hasta = i): void {
  const [a, b] = [Math.min(i, hasta), Math.max(i, hasta) + 1];
  const [cols, filas] =
    tipo === 'col'
      ? [
          [a, b],
          [0, Y.length - 1],
        ]
      : [
          [0, X.length - 1],
          [a, b],
        ];
  const [x0, x1, y0, y1] = [X[cols[0]!]!, X[cols[1]!]!, Y[filas[0]!]!, Y[filas[1]!]!];
  banda({ left: x0, top: y0, width: x1 - x0, height: y1 - y0 });
}

const enFrontera = { col: 'is-col-resize', fila: 'is-row-resize' } as const;
const enZona = { col: 'is-elige-col', fila: 'is-elige-fila' } as const;

function marca(r: Texto, clases: Record<'col' | 'fila', string>, tipo?: 'col' | 'fila'): void {
  for (const [clave, clase] of Object.entries(clases)) r.cuerpo.classList.toggle(clase, clave === tipo);
}

let conLinea = false;

/** Shows what a press at the pointer would do. Without an event the pointer has left. */
export function alPasar(r: Texto, ev?: PointerEvent): FronteraBajo | null {
  if (!r.cuerpo || estado.arrastre) return null;
  const ocioso = !ev || r.locked || r.cuerpo.classList.contains('is-pincel');
  const zona = ocioso || estado.eligiendo ? null : zonaElegir(r, ev.clientX, ev.clientY);
  marca(r, enZona, zona?.tipo);
  if (zona) {
    marca(r, enFrontera);
    ocultaLinea();
    bandaDe(zona);
    return null;
  }
  if (!estado.eligiendo) ocultaBanda();
  const bajo = ocioso ? null : fronteraBajo(r, ev.clientX, ev.clientY);
  marca(r, enFrontera, bajo?.fr.tipo);
  if (bajo) lineaDeFrontera(bajo.g, bajo.fr, 'is-frontera');
  else if (conLinea || !ev) ocultaLineas();
  conLinea = bajo !== null;
  return bajo;
}

export const anchosDe = (g: Geometria, k: number): number[] => TablaRejilla.anchosDe(g.X).map((w) => w / k);
