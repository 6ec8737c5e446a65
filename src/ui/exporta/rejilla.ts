import { mapa } from '../../math/textos/tabla-rejilla/mapa';

/** A place in the grid of a table: `cs` columns wide, and empty where a cell from above covers it. */
export interface Hueco {
  t: string;
  cs: number;
  /** The cell that begins there. */
  celda?: HTMLTableCellElement;
}

export interface Rejilla {
  cols: number;
  filas: Hueco[][];
}

/** A table as a grid, merged cells included; null without rows. `texto` writes one cell. */
export function rejillaDeTabla(tabla: Element, texto: (celda: HTMLTableCellElement) => string): Rejilla | null {
  const tr = tabla.querySelectorAll<HTMLTableRowElement>(
    ':scope > tr, :scope > thead > tr, :scope > tbody > tr, :scope > tfoot > tr',
  );
  if (tr.length === 0) return null;
  const celdas = Array.from(tr, (fila) => Array.from(fila.cells));
  const m = mapa(
    celdas.map((fila) => fila.map((c) => ({ cs: c.getAttribute('colspan') ?? 1, rs: c.getAttribute('rowspan') ?? 1 }))),
  );
  const filas = m.ocupa.slice(0, tr.length).map((fila, f) => {
    const huecos: Hueco[] = [];
    for (let c = 0; c < m.cols; ) {
      const lugar = m.celdas[fila[c]!];
      const celda = lugar && celdas[lugar.i]![lugar.j]!;
      const empieza = celda && lugar.f === f && lugar.c === c;
      const cs = lugar ? Math.max(1, lugar.c + lugar.cs - c) : 1;
      huecos.push({ t: empieza ? texto(celda) : '', cs, ...(empieza && { celda }) });
      c += cs;
    }
    return huecos;
  });
  return { cols: Math.max(1, m.cols), filas };
}
