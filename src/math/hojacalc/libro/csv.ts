import { conPunto } from '../../../core/comun/bloque';
import { esMesPrimero } from './fechas';

export interface Convenio {
  decimal: ',' | '.';
  /** Every number that tells says the same. */
  seguro: boolean;
  /** Some say one thing and some the other. */
  mezcla: boolean;
  /** Its dates begin with the month: they stay texts. */
  mesPrimero?: true;
}

/** «1.250»: one thousand two hundred and fifty, or one and a quarter. */
export const AMBIGUO = /^\s*[+-]?[1-9]\d{0,2}[.,]\d{3}\s*$/;

const EXPONENTE = '(?:e[+-]?\\d+)?';
const numero = (miles: string, decimal: string): RegExp =>
  new RegExp(`^[+-]?(?:[1-9]\\d{0,2}(?:${miles}\\d{3})+|\\d+)(?:${decimal}\\d+)?${EXPONENTE}$`, 'i');
const NUMERO = { ',': numero('\\.', ','), '.': numero(',', '\\.') };

/** Blanks that part groups of thousands; any other blank inside makes it a text. */
const CON_BLANCOS = /^[+-]?[1-9]\d{0,2}(?:[ \u00a0\u2009\u202f]\d{3})+(?!\d)/;

export const junta = (texto: string): string =>
  texto.trim().replace(CON_BLANCOS, (cifras) => cifras.replace(/\s/g, ''));

/** The number that a text is with this decimal mark, or null. `estricto` refuses what reads two ways. */
export function numeroCsv(texto: string, decimal: ',' | '.', estricto = false): number | null {
  const junto = junta(texto.replace(/^\s*[−–](?=\d)/, '-'));
  if (!NUMERO[decimal].test(junto) || (estricto && AMBIGUO.test(junto))) return null;
  const n = Number(conPunto([junto], decimal)?.[0] ?? Number.NaN);
  return Number.isFinite(n) ? n : null;
}

/** Digits that are a name and no amount: a postal code with its zero, a code longer than a number can hold. */
export function esCodigo(texto: string): boolean {
  const cifras = texto.trim();
  return /^[+-]?0\d/.test(cifras) || (/^[+-]?\d{16,}$/.test(cifras) && !Number.isSafeInteger(Number(cifras)));
}

const finDeLinea = (texto: string, i: number): number => (texto[i] === '\r' && texto[i + 1] === '\n' ? i + 2 : i + 1);

/**
 * A field between quotes, and where it ends. Null when the quote at its start closes nothing that ends there: then it is
 * part of the text.
 */
function entreComillas(texto: string, i: number, sep: string): [campo: string, fin: number] | null {
  for (let j = i + 1; ; j += 2) {
    j = texto.indexOf('"', j);
    if (j < 0) return null;
    const sigue = texto[j + 1];
    if (sigue === '"') continue;
    const acaba = sigue === undefined || sigue === sep || sigue === '\n' || sigue === '\r';
    return acaba ? [texto.slice(i + 1, j).replaceAll('""', '"'), j + 1] : null;
  }
}

/** The records of a text, each a list of fields; at most `max` of them. */
export function registrosCsv(texto: string, sep: string, max = Number.POSITIVE_INFINITY): string[][] {
  const registros: string[][] = [];
  const corte = new RegExp(`[${sep === '\t' ? '\\t' : sep}\\r\\n]`, 'g');
  let sinCerrar = false;
  for (let i = 0; i < texto.length && registros.length < max; ) {
    const registro: string[] = [];
    for (;;) {
      const citado: [string, number] | null = texto[i] === '"' && !sinCerrar ? entreComillas(texto, i, sep) : null;
      // Once no quote closes, none after it does.
      sinCerrar ||= texto[i] === '"' && !citado && texto.indexOf('"', i + 1) < 0;
      corte.lastIndex = i;
      const fin = citado?.[1] ?? corte.exec(texto)?.index ?? texto.length;
      registro.push(citado?.[0] ?? texto.slice(i, fin));
      i = fin;
      if (texto[i] !== sep) break;
      i++;
    }
    registros.push(registro);
    i = finDeLinea(texto, i);
  }
  return registros;
}

/** The separator that gives every record as many fields. */
export function separadorCsv(texto: string): string {
  let mejor = { sep: ',', puntos: 0 };
  for (const sep of ['\t', ';', ',']) {
    const largos = registrosCsv(texto, sep, 200).map((r) => r.length);
    const m = Math.max(0, ...largos);
    if (m < 2) continue;
    const parte = largos.filter((n) => n === m).length / largos.length;
    const puntos = Math.round(parte * 1000) * 1000 + m;
    if (puntos > mejor.puntos) mejor = { sep, puntos };
  }
  return mejor.sep;
}

/** Whether digits can only be read with this decimal mark. */
function pista(cifras: string, decimal: ',' | '.'): boolean {
  const miles = decimal === ',' ? '.' : ',';
  const [entera = '', decimales, ...mas] = cifras.split(decimal);
  if (mas.length > 0) return false;
  const grupos = entera.split(miles);
  const bienAgrupada = /^\d{1,3}$/.test(grupos[0]!) && grupos.slice(1).every((g) => g.length === 3);
  if (grupos.length > 1) return bienAgrupada && (decimales !== undefined ? /^\d+$/.test(decimales) : grupos.length > 2);
  if (!decimales || !entera || decimales.includes(miles)) return false;
  return decimales.length !== 3 || /^0+$/.test(entera) || entera.length > 3;
}

/** How a block of fields writes its decimals. */
export function convenioCsv(registros: readonly (readonly string[])[], sep: string): Convenio {
  let [comas, puntos] = [0, 0];
  let mesPrimero = false;
  for (const registro of registros) {
    for (const campo of registro) {
      mesPrimero ||= esMesPrimero(campo);
      const cifras = /^[+-]?([\d.,]+)(?:e[+-]?\d+)?$/i.exec(junta(campo))?.[1];
      if (!cifras) continue;
      if (pista(cifras, ',')) comas++;
      if (pista(cifras, '.')) puntos++;
    }
  }
  const mezcla = comas > 0 && puntos > 0;
  const porSeparador = sep === ',' ? '.' : ',';
  return {
    decimal: comas === puntos ? porSeparador : comas > puntos ? ',' : '.',
    seguro: !mezcla && comas + puntos > 0,
    mezcla,
    ...(mesPrimero && { mesPrimero }),
  };
}
