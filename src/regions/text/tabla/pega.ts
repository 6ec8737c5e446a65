import { mayorDe } from '../../../core/comun/mayor';
import { escapaXml } from '../../../core/comun/texto';
import { rejillaDe } from '../kit/rejilla';
import { enInerte, sanitizeHTML } from '../limpia';
import type { TextRegion } from '../region';
import { di } from './di';
import { insertaColumna, insertaFila } from './estructura';
import { sueltaFormula } from './formulas';
import { type Celda, celdaDeSeleccion, esVacia, marcadas, tablaDe } from './lugar';
import { comoPaso, sePuede } from './paso';
import { filasDeTsv, htmlDeCeldas, tsvDeCeldas } from './texto';

/** No table grows beyond this by what is pasted into it. */
const MAX_FILAS = 500;
const MAX_COLS = 40;

/** Rows of cells, each as clean HTML. */
type Filas = readonly (readonly string[])[];

/** The cells of a table copied here, with their formulas and formats. */
function filasPropias(html: string): Filas | null {
  const tabla = enInerte(sanitizeHTML(html))?.querySelector('table');
  return tabla ? Array.from(tabla.rows, (tr) => Array.from(tr.cells, (celda) => celda.innerHTML)) : null;
}

const enHtml = (texto: string): string => escapaXml(texto.trim()).replaceAll('\n', '<br>');

/** Makes room for so many rows and columns; true when the table grew. */
function crece(tabla: HTMLTableElement, filas: number, cols: number): boolean {
  const m = rejillaDe(tabla);
  const faltan = Math.max(0, Math.min(filas, MAX_FILAS) - m.filas);
  const anchura = Math.max(0, Math.min(cols, MAX_COLS) - m.cols);
  for (let c = 0; c < anchura; c++) insertaColumna(tabla, m.cols - 1 + c, 1);
  // one row is laid out on the grid, the others are like it
  const nueva = faltan > 0 ? insertaFila(m.trs.at(-1), 1) : null;
  for (let f = 1; nueva && f < faltan; f++) nueva.after(nueva.cloneNode(true));
  return anchura > 0 || faltan > 0;
}

interface Cuenta {
  puestas: number;
  saltadas: number;
  fuera: number;
}

function escribe(tabla: HTMLTableElement, desde: Celda, datos: Filas): Cuenta {
  const m = rejillaDe(tabla);
  const { f, c } = m.celdas[m.de(desde)]!;
  const cuenta: Cuenta = { puestas: 0, saltadas: 0, fuera: 0 };
  const vistas = new Set<number>();
  datos.forEach((fila, i) => {
    fila.forEach((dato, j) => {
      const k = m.ocupa[f + i]?.[c + j] ?? -1;
      if (k < 0) cuenta.fuera++;
      else if (vistas.has(k)) cuenta.saltadas++;
      else {
        vistas.add(k);
        cuenta.puestas++;
        sueltaFormula(m.els[k]!);
        m.els[k]!.innerHTML = dato || '<br>';
      }
    });
  });
  return cuenta;
}

function cuenta({ puestas, saltadas, fuera }: Cuenta, crecio: boolean): void {
  const frase = [
    `${puestas} ${puestas === 1 ? 'celda rellenada' : 'celdas rellenadas'} con lo pegado`,
    crecio ? ' (la tabla creció para que cupiera)' : '',
    saltadas > 0 ? `; ${saltadas} datos caían en celdas combinadas y no se pusieron` : '',
    fuera > 0 ? `; ${fuera} datos no cabían: una tabla llega a ${MAX_FILAS} filas y ${MAX_COLS} columnas` : '',
    '. Ctrl+Z lo deshace.',
  ];
  di(frase.join(''), saltadas + fuera > 0 ? 'warn' : 'ok');
}

/** Fills cells from one on; the table grows for what does not fit. */
function pegaEnCeldas(r: TextRegion, celda: Celda, datos: Filas): void {
  const tabla = tablaDe(celda);
  if (!tabla) return;
  comoPaso(r, () => {
    const m = rejillaDe(tabla);
    const { f, c } = m.celdas[m.de(celda)]!;
    const ancho = mayorDe(datos.map((fila) => fila.length));
    const crecio = crece(tabla, f + datos.length, c + ancho);
    const hecho = escribe(tabla, celda, datos);
    r.prepara();
    cuenta(hecho, crecio);
  });
}

/** One column of a spreadsheet or table, which comes without tabs: its table is all there is, a line for each row. */
function esColumna(html: string, txt: string): boolean {
  if (!/<table/i.test(html)) return false;
  const caja = enInerte(sanitizeHTML(html, { externo: true }));
  const tabla = caja?.querySelector('table');
  if (!caja || !tabla || caja.textContent?.trim() !== tabla.textContent?.trim()) return false;
  const filas = Array.from(tabla.rows);
  return filas.length === filasDeTsv(txt).length && filas.every((tr) => tr.cells.length === 1);
}

/** With the caret in a cell, what comes as cells fills those from there. False: it is no such thing. */
export function pegaEnTabla(r: TextRegion, html: string, txt: string, propio: boolean): boolean {
  const celda = celdaDeSeleccion(r);
  if (!celda || !tablaDe(celda) || !(txt.includes('\t') || esColumna(html, txt))) return false;
  if (!sePuede(r)) return true;
  const datos = (propio && filasPropias(html)) || filasDeTsv(txt).map((fila) => fila.map(enHtml));
  // a single one goes between the words that are there
  if (datos.length === 1 && datos[0]!.length === 1 && !esVacia(celda)) r.insertaHTML(datos[0]![0]!);
  else pegaEnCeldas(r, celda, datos);
  return true;
}

/** Leaves cells without words and formulas. */
export function vaciaCeldas(r: TextRegion, celdas: readonly Celda[]): void {
  comoPaso(r, () => {
    for (const celda of celdas) {
      sueltaFormula(celda);
      celda.replaceChildren(document.createElement('br'));
    }
  });
}

/** Puts the chosen cells on the clipboard, as a table and as text with tabs. False when none are chosen. */
export function copiaCeldas(
  r: TextRegion,
  ev: ClipboardEvent,
  corta: boolean,
  viste: (html: string) => string,
): boolean {
  const celdas = marcadas(r);
  if (celdas.length === 0 || !ev.clipboardData) return false;
  ev.preventDefault();
  ev.stopPropagation();
  ev.clipboardData.setData('text/plain', tsvDeCeldas(celdas));
  ev.clipboardData.setData('text/html', viste(htmlDeCeldas(celdas)));
  if (corta) vaciaCeldas(r, celdas);
  return true;
}
