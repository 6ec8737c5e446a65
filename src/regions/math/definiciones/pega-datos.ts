import { ajustaCampo, antesDelCursor, type Campo, teclea } from '../../../kits/campo';
import { el } from '../../../kits/dom';
import { enLista, juntaCifras } from '../../../math/formulas/lectura-llana/cifras';
import { comoCampo } from '../../../math/formulas/lectura-llana/como-campo';
import { filasPegadas } from '../../../math/formulas/lectura-llana/filas-pegadas';
import { datosPegados } from '../../base/datos-pegados';

/**
 * Plain text in which only the keys tell where a root, a stroke or a word ends: «∛3V/4π», «12 % de 350», and the numbers of a
 * chain such as «T=2π·√L/g=2π·√1/9,8=» and «n=PV/RT=2·10/0,082·300=».
 */
const COMO_TECLAS = /^(?:(?=.*(?:[√/][^(]|\^[^(\d]))[^=\r\n]*=[^=\r\n]+=.*|.*(?:[∛∜][\d,.]*\p{L}|% ?de ).*)$/u;
const DE_LATEX = /[\\{}$]/;

/** «t = ln 2/0,05»: typed, all of it would be the logarithm's. */
const FUNCION_SUELTA = /(?<!\p{L})(?:ln|log|lg|sen|sin|cos|tan|tg)\s*\d/u;

/** `antes`: what stands in the field before it, as the «n=» of a chain. */
const paraTeclear = (texto: string, antes = ''): string | null =>
  COMO_TECLAS.test(antes + texto.trim()) && !DE_LATEX.test(texto) && !FUNCION_SUELTA.test(texto)
    ? // typed below a stroke, the blank of «7 139» would end the fraction
      juntaCifras(texto.trim())
    : null;

/** What a field would hold if such a text were pasted there; null for any other, and while there is no field. */
export function formulaTecleada(texto: string): string | null {
  const llano = paraTeclear(texto);
  if (llano === null || !customElements.get('math-field')) return null;
  const mf = el('math-field') as Campo;
  ajustaCampo(mf);
  document.body.append(mf);
  teclea(mf, llano);
  const { value } = mf;
  mf.remove();
  return value;
}

/** «15%» below «25%»: a per cent sign behind every number of a column or a row. */
const TANTOS = /^(?=.*[\t\r\n])(?:\s*[+\-−]?\d[\d.,]*\s*%)+\s*$/s;

const EN_CORCHETE = /(?:\\lbrack|\[)\s*$/;

/** «165 170 172 168» where data are wanted: so long a number has an end of its own, and groups that are less alike. */
const CUATRO = /^\s*[1-9]\d\d(?: [1-9]\d\d){3,}\s*$/;
function listaDeTres(texto: string, antes: string): string[][] | null {
  if (!CUATRO.test(texto) || !(/\\coloneq\s*$/.test(antes) || enLista(antes))) return null;
  const valores = texto.trim().split(' ');
  return Math.max(...valores.map(Number)) < 5 * Math.min(...valores.map(Number)) ? [valores] : null;
}

const pon = (mf: Campo, ev: ClipboardEvent, latex: string): void => {
  ev.preventDefault();
  ev.stopPropagation();
  mf.insert(latex, { format: 'latex', insertionMode: 'replaceSelection', selectionMode: 'after', feedback: false });
};

/**
 * Numbers copied from a spreadsheet come in as a list, «[1.42;1.79;2.1]»: the field would take the lines for one long
 * number with commas. A formula with «4,5» in it comes in with its decimal comma.
 */
export function pegaDatos(mf: Campo, ev: ClipboardEvent): void {
  const { texto } = datosPegados(ev);
  const antes = antesDelCursor(mf, mf.selection.ranges[0]?.[0]);
  const tantos = TANTOS.test(texto);
  const filas = filasPegadas(tantos ? texto.replace(/%|^\s*\n/gm, '') : texto, antes) ?? listaDeTres(texto, antes);
  if (filas) {
    const celda = (n: string): string => (tantos ? `${n}\\%` : n.replace(/(\d+)\/(\d+)/, '\\frac{$1}{$2}'));
    const lista = filas.map((f) => f.map(celda).join(',')).join(';');
    pon(mf, ev, EN_CORCHETE.test(antes) ? lista : `\\left\\lbrack${lista}\\right\\rbrack`);
    return;
  }
  const llano = paraTeclear(texto, antes);
  if (llano !== null) {
    ev.preventDefault();
    ev.stopPropagation();
    teclea(mf, llano);
    return;
  }
  const formula = comoCampo(texto);
  if (formula !== ev.clipboardData?.getData('text/plain') && !/[\r\n]/.test(texto.trim())) pon(mf, ev, formula.trim());
}
