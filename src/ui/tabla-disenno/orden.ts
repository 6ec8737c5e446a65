import type { MapaDom } from '../../core/ajenos';
import { coma } from '../../core/comun/texto';
import { TablaEstilos } from '../../math/textos/tabla-estilos';
import { TablaRejilla } from '../../math/textos/tabla-rejilla';
import { cambiaDeCelda, di, escala, funcionDeLinea, ponAnchos, textoDeCelda } from '../../regions/text/tabla';
import { elegidas, elegidasOTodas, enTabla } from './lugar';

export type Horizontal = 'left' | 'center' | 'right';
export type Vertical = 'top' | 'middle' | 'bottom';

export function alinea(hz: Horizontal, vt: Vertical): void {
  enTabla((lugar, m) => {
    for (const k of elegidasOTodas(m, lugar)) {
      m.els[k]!.style.textAlign = hz;
      m.els[k]!.style.verticalAlign = vt;
    }
  });
}

export function distribuyeColumnas(): void {
  let ancho = '';
  const hecho = enTabla(({ tabla }, { cols }) => {
    ponAnchos(tabla, Array<number>(cols).fill(100 / cols));
    ancho = coma((100 / cols).toFixed(2));
  });
  if (hecho) di(`Todas las columnas miden lo mismo (${ancho}%).`, 'ok');
}

export function igualaFilas(): void {
  let alto = 0;
  const hecho = enTabla(({ region }, { trs }) => {
    for (const tr of trs) tr.style.height = '';
    alto = Math.round(Math.max(...trs.map((tr) => tr.getBoundingClientRect().height)) / escala(region));
    for (const tr of trs) tr.style.height = `${alto}px`;
  });
  if (hecho) di(`Todas las filas miden ${alto} px (lo que pide la más alta).`, 'ok');
}

const esTitulo = (tr: HTMLTableRowElement): boolean =>
  tr.cells.length > 0 && Array.from(tr.cells).every((celda) => celda.localName === 'th');

/** A row that sums up those above it. */
function esTotal(tabla: HTMLTableElement, tr: HTMLTableRowElement): boolean {
  const deDiseno = TablaEstilos.leeClases(tabla.classList).ops.tot && tr === Array.from(tabla.rows).at(-1);
  const suma = (celda: HTMLTableCellElement): boolean =>
    funcionDeLinea((celda.dataset.f ?? '').slice(1).trim())?.dir === 'arriba';
  return !!deDiseno || Array.from(tr.cells).some(suma);
}

/** The rows that can change places, and those that stay below them. Null when merged cells tie some together. */
function filasLibres(
  tabla: HTMLTableElement,
  m: MapaDom,
): { libres: HTMLTableRowElement[]; final: HTMLTableRowElement[] } | null {
  const todas = Array.from(tabla.tBodies[0]?.rows ?? []);
  const desde = todas.findIndex((tr) => !esTitulo(tr));
  const cuerpo = desde < 0 ? [] : todas.slice(desde);
  const hasta = cuerpo.findLastIndex((tr) => !esTotal(tabla, tr)) + 1;
  const libres = cuerpo.slice(0, hasta);
  const [f0, f1] = [m.trs.indexOf(libres[0]!), m.trs.indexOf(libres.at(-1)!)];
  const ata = ({ f, rs }: { f: number; rs: number }): boolean => rs > 1 && f <= f1 && f + rs > f0;
  return libres.length > 0 && m.celdas.some(ata) ? null : { libres, final: cuerpo.slice(hasta) };
}

/** Sorts the rows by the column with the caret; headings stay above them and totals below. */
export function ordena(asc: boolean): void {
  enTabla((lugar, antes) => {
    const { region, tabla } = lugar;
    const k = elegidas(antes, lugar)[0];
    if (k === undefined) {
      di('Pon el cursor en la columna por la que quieres ordenar.');
      return;
    }
    const { c } = antes.celdas[k]!;
    const filas = filasLibres(tabla, antes);
    if (!filas) {
      di('Hay celdas combinadas entre filas: sepáralas antes de ordenar (ordenar las partiría).', 'warn');
      return;
    }
    // a formula that is being edited would be the key itself
    cambiaDeCelda(region, null);
    const clave = (tr: HTMLTableRowElement): string[] => {
      const celda = antes.els[antes.ocupa[antes.trs.indexOf(tr)]?.[c] ?? -1];
      return [celda ? textoDeCelda(celda) : ''];
    };
    const orden = TablaRejilla.ordena(filas.libres.map(clave), 0, asc);
    // a row that moves in the page loses the caret
    const seleccion = getSelection();
    const [nodo, letra] = [seleccion?.anchorNode, seleccion?.anchorOffset ?? 0];
    tabla.tBodies[0]!.append(...orden.map((i) => filas.libres[i]!), ...filas.final);
    if (nodo && tabla.contains(nodo)) seleccion?.setPosition(nodo, letra);
    const sentido = asc ? 'de menor a mayor' : 'de mayor a menor';
    di(`Filas ordenadas por la columna ${c + 1} (${sentido}). Ctrl+Z lo deshace.`, 'ok');
  });
}

/** Puts the numbers of the column with the caret under one another. */
export function numerosDerecha(): void {
  enTabla((lugar, m) => {
    const k = elegidas(m, lugar)[0];
    if (k === undefined) return;
    const { c } = m.celdas[k]!;
    const numeros = m.els.filter((celda, i) => {
      const sitio = m.celdas[i]!;
      return sitio.c === c && sitio.cs === 1 && TablaRejilla.numero(textoDeCelda(celda)) !== null;
    });
    for (const celda of numeros) {
      celda.style.textAlign = 'right';
      celda.style.fontVariantNumeric = 'tabular-nums';
    }
    if (numeros.length === 0) di('En esa columna no hay números.');
    else {
      di(`${numeros.length} números de la columna ${c + 1} alineados a la derecha, con cifras del mismo ancho.`, 'ok');
    }
  });
}
