import { bloqueDeNumeros, conPunto, numeroEscrito } from '../../core/comun/bloque';
import { punto } from '../../core/comun/texto';
import { el } from '../../kits/dom';
import { partirLista } from '../../math/formulas/lectura-llana';
import { filasPegadas } from '../../math/formulas/lectura-llana/filas-pegadas';
import { TORV } from '../../torv';
import { acota, aMedida, MAX, masLarga } from './datos';
import { avisa, avisaRecorte, cambia, vuelca } from './edita';
import type { MatrixRegion } from './region';
import type { Celdas, Lugar } from './tipos';

const SOLO_NUMEROS = /^[\d+\-−.,eE\s]+$/;
const CON_COMA = /^-?\d+,\d+$/;
/** Blanks between two values; those of "x + 1" are inside one. */
const ENTRE_VALORES = /\s+(?![\s*/·×÷^=)]|[+\-−]\s)(?<![+\-−*/·×÷^=(]\s+)/;

function celdasDe(linea: string): string[] {
  // 5,2·10^3
  if (/[·×*]/.test(linea) && !Number.isNaN(numeroEscrito(linea))) return [linea];
  if (SOLO_NUMEROS.test(linea) && /\s/.test(linea) && !/,\s/.test(linea)) {
    return linea.split(ENTRE_VALORES).map((t) => (CON_COMA.test(t) ? punto(t) : t));
  }
  return linea.includes(',') ? partirLista(linea) : linea.split(ENTRE_VALORES);
}

/** «( 2 3 )» on a line, «⎛2 3⎞», «- 1 4»: as a PDF gives the rows of a matrix. */
const DE_PDF = /^\s*(?:[([|│⎛-⎭\uf8e6-\uf8fe]|[-−–]\s)/m;

/**
 * The cells of a text: rows end with the line or a semicolon, values stand between tabs, commas or blanks. `deTabla`: it
 * was copied from a spreadsheet, where a comma can only be a decimal one.
 */
export function trocea(texto: string, deTabla = texto.includes('\t')): Celdas {
  const numeros = deTabla ? bloqueDeNumeros(texto) : DE_PDF.test(texto) ? filasPegadas(texto, 'A\\coloneq') : null;
  if (numeros) return numeros;
  if (deTabla) {
    const filas = texto.replace(/\r\n?/g, '\n').replace(/\n+$/, '').split('\n');
    return filas.map((f) => f.split('\t').map((t) => t.trim()));
  }
  return texto
    .split(/[\r\n;]+/)
    .map((l) => l.trim())
    .filter(Boolean)
    .map((l) => celdasDe(l).map((t) => t.trim()));
}

const UNO = /^[+\-−]?\d+(?:,\d+)?$/;
/** Lines whose commas are decimal: «7», «8,5» would be rows of different lengths, and «2,5», «3,75» a column of 5 and 75. */
function sonDecimales(texto: string): boolean {
  const lineas = texto.trim().split(/\s*\n\s*/);
  const conComa = lineas.filter((l) => l.includes(','));
  return (
    lineas.length > 1 &&
    conComa.length > 0 &&
    lineas.every((l) => UNO.test(l)) &&
    (conComa.length < lineas.length || lineas.every((l) => /,[27]?5$/.test(l)))
  );
}

/** A paste of several cells goes into the grid; a single value into its field, as anywhere. */
export function pegar(r: MatrixRegion, ev: ClipboardEvent, lugar: Lugar): void {
  const datos = ev.clipboardData;
  const texto = datos?.getData('text/plain') ?? '';
  // 1,5 is one number
  if (conPunto([texto.trim()])) return;
  const deTabla = texto.includes('\t') || /<table/i.test(datos?.getData('text/html') ?? '') || sonDecimales(texto);
  const bloque = trocea(texto, deTabla);
  if (bloque.length === 0 || (bloque.length === 1 && bloque[0]!.length < 2)) return;
  ev.preventDefault();
  ev.stopPropagation();
  vuelca(r, bloque, lugar, 'Pegar en la matriz');
}

function ponEntera(r: MatrixRegion, filas: Celdas, label: string): void {
  const largo = masLarga(filas);
  if (Math.max(filas.length, largo) > MAX) avisaRecorte();
  cambia(r, label, () => aMedida(filas, acota(filas.length), acota(largo)));
}

/** An empty matrix takes a block of numbers as its own, with its size; words are for the sheet. */
export function tomaBloque(r: MatrixRegion, texto: string, deTabla: boolean): boolean {
  if (r.ahora.cells.flat().some((t) => t.trim() !== '')) return false;
  const bloque = trocea(texto, deTabla || texto.includes('\t') || sonDecimales(texto));
  const celdas = bloque.flat();
  if (celdas.length < 2 || !celdas.every((t) => t === '' || /^[^\p{L}]*\d[^\p{L}]*$/u.test(t))) return false;
  ponEntera(r, bloque, 'Pegar en la matriz');
  return true;
}

/** A dialog that takes the whole matrix as text. */
export async function pegaDesdeTexto(r: MatrixRegion): Promise<void> {
  const area = el('textarea', {
    class: 'torv-campo is-mono',
    rows: 7,
    'aria-label': 'Números de la matriz',
    placeholder: '1 2 3\n4 5 6\n7 8 9',
    spellcheck: 'false',
  });
  const ayuda =
    'Una fila en cada línea (el punto y coma también termina la fila), y los valores separados por espacios, tabuladores o comas. Un bloque copiado de una hoja de cálculo se pega tal cual.';
  const poner = await TORV.App?.modal({
    title: 'Escribir la matriz de un tirón',
    body: [el('p', null, ayuda), area],
    buttons: [
      { label: 'Cancelar', value: false },
      { label: 'Poner en la matriz', value: true, primary: true },
    ],
    focus: area,
  });
  if (poner !== true) return;
  const filas = trocea(area.value);
  if (filas.length === 0) {
    avisa('No había nada que poner.');
    return;
  }
  ponEntera(r, filas, 'Escribir la matriz');
}
