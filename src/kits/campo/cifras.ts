import { tomaDatos } from '../coma-decimal';
import { anotaEspacio, trasBlanco, trasElBlanco } from './atajos';
import { esCifra, esDecimal, esHueco, esLetra, esMenos } from './atomos';
import { tomaHasta } from './funcion';
import { type Atomo, type Campo, type Nucleo, nucleo } from './nucleo';

/**
 * Blanks between digits. They part the thousands of one number, «12 500», or two numbers, «media(5 7 8)», and only what
 * follows tells: until then, and whenever it is not clear, a thin space keeps them apart.
 */

type Modelo = Nucleo['model'];

/** The number that ends at an atom, with its decimals; none where the digits belong to a name, «x1». */
function numeroHasta(ultimo: Atomo): string {
  let numero = '';
  let a: Atomo | undefined = ultimo;
  for (; a; a = a.leftSibling) {
    const signo = esDecimal(a) ? ',' : (a.value ?? '');
    if (!/^[\d.,]$/.test(signo)) break;
    numero = signo + numero;
  }
  return esLetra(a) ? '' : numero;
}

/** Whether the atom stands among values that blanks may part: «[1 2», «media(1 2». */
function enLista({ parent: par }: Atomo): boolean {
  if (par?.type !== 'leftright') return false;
  if (/^(?:\[|\{|\\lbrack|\\lbrace|\\\{)$/.test(par.leftDelim ?? '')) return true;
  return tomaDatos(tomaHasta(par.leftSibling));
}

/** Whether something else parts the values before the atom: «media(3; 12 500», «media(3, 12 500». */
const conSeparador = (atomo: Atomo): boolean =>
  atomo.siblings
    .slice(0, atomo.siblings.indexOf(atomo))
    .some((a) => a.value === ';' || (a.value === ',' && esHueco(a.rightSibling)));

/** «12 500», «3,141 592 65»; but not «5 7», and «6,022 10» may go on to a power. */
function esUnNumero(numero: string, grupo: string): boolean {
  const [entera = '', decimales] = numero.split(/[.,]/);
  if (decimales === undefined) return grupo.length === 3 && !entera.startsWith('0');
  return decimales.length % 3 === 0 && (grupo.length === 3 || (grupo.length < 3 && decimales.length > 3));
}

/** In a list three digits are as often a value of their own: «media(150 160 170)». None begins with 0. */
const esUnValor = (ultimo: Atomo, numero: string, grupo: string): boolean =>
  /^[1-9]\d*$/.test(numero) &&
  grupo.length === 3 &&
  (grupo.startsWith('0') || (numero.length < 3 && conSeparador(ultimo)));

/** Writes something else between two places; the caret stays where it was. */
function cambia(mf: Campo, desde: number, hasta: number, latex: string): void {
  const hastaElFinal = mf.lastOffset - mf.position;
  if (desde === hasta) mf.position = desde;
  else mf.selection = { ranges: [[desde, hasta]] };
  mf.insert(latex, { silenceNotifications: true, insertionMode: 'replaceSelection', selectionMode: 'after' });
  mf.position = mf.lastOffset - hastaElFinal;
}

const pega = (mf: Campo, modelo: Modelo, hueco: number): void =>
  cambia(mf, hueco - 1, hueco + 1, modelo.at(hueco + 1).value!);

interface Grupo {
  /** Where the number before the blank ends. */
  blanco: number;
  numero: string;
  /** Whether the thin space stands between them. */
  aparte: boolean;
  cifras: string;
}

/** The digits typed since the last blank, when a number stands before it. */
function grupoEscrito(mf: Campo, modelo: Modelo): Grupo | undefined {
  const blanco = trasElBlanco(mf);
  if (blanco === undefined || blanco > mf.position || !esCifra(modelo.at(blanco))) return undefined;
  const aparte = blanco < mf.position && esHueco(modelo.at(blanco + 1));
  let cifras = '';
  for (let i = blanco + (aparte ? 2 : 1); i <= mf.position; i++) {
    const a = modelo.at(i);
    if (!esCifra(a)) return undefined;
    cifras += a.value;
  }
  const numero = numeroHasta(modelo.at(blanco));
  return numero ? { blanco, numero, aparte, cifras } : undefined;
}

/** «[1 -2», «media(1/2 3/4»: the blank parts values there too, though they make one when they stand together. */
function separaDelAnterior(mf: Campo, modelo: Modelo): void {
  const blanco = trasElBlanco(mf);
  const ultimo = modelo.at(mf.position);
  const conSigno = esMenos(ultimo) && blanco === mf.position - 1 && esCifra(ultimo.leftSibling);
  const trasFraccion = blanco === mf.position && ultimo.type === 'genfrac';
  if ((conSigno || trasFraccion) && enLista(ultimo)) cambia(mf, blanco, blanco, '\\,');
}

/** Before a digit. */
export function separaCifras(mf: Campo, tecla: string): void {
  const modelo = nucleo(mf)?.model;
  if (modelo) separaDelAnterior(mf, modelo);
  const grupo = modelo && grupoEscrito(mf, modelo);
  if (!grupo) return;
  const { blanco, numero, aparte, cifras } = grupo;
  const ultimo = modelo.at(blanco);
  const juntas = enLista(ultimo) ? esUnValor(ultimo, numero, cifras + tecla) : esUnNumero(numero, cifras + tecla);
  if (juntas && aparte) pega(mf, modelo, blanco + 1);
  else if (!juntas && !aparte) cambia(mf, blanco, blanco, '\\,');
}

/** Before "/": «3 1/2» is a number with its fraction, and «12 500/2» one number above the line. */
export function juntaMixto(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const grupo = modelo && grupoEscrito(mf, modelo);
  if (grupo?.aparte && grupo.cifras) pega(mf, modelo!, grupo.blanco + 1);
}

/** Before "^": the 10 of «6,626 070 10^-34» was no decimals. */
export function separaPotencia(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  const grupo = modelo && grupoEscrito(mf, modelo);
  if (grupo?.cifras === '10' && !grupo.aparte) cambia(mf, grupo.blanco, grupo.blanco, '\\,');
}

/** Before ";" and behind «, »: other signs part the values, so the blank of «media(12 500; 3)» is of thousands. */
export function juntaValores(mf: Campo, tecla: string): void {
  const modelo = nucleo(mf)?.model;
  const ultimo = modelo?.at(mf.position);
  const trasComa = ultimo?.value === ',' && trasBlanco(mf);
  const separa = tecla === ';' || trasComa;
  if (!modelo || !ultimo || !separa || !enLista(ultimo)) return;
  const deMiles = (): Atomo | undefined =>
    ultimo.parent!.branch('body')?.find((a) => {
      if (!esHueco(a) || !/^[1-9]\d?$/.test(numeroHasta(a.leftSibling!)) || esHueco(a.leftSibling)) return false;
      let cifras = 0;
      for (let b = a.rightSibling; esCifra(b); b = b.rightSibling) cifras++;
      return cifras === 3;
    });
  for (let hueco = deMiles(); hueco; hueco = deMiles()) pega(mf, modelo, modelo.offsetOf(hueco));
  // the comma stands elsewhere now
  if (trasComa) anotaEspacio(mf);
}
