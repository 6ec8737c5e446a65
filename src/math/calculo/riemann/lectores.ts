import { punto } from '../../../core/comun/texto';
import type { Vector } from './vectores';

/** Readers of lists written by hand. They never throw: what they cannot read is listed. */

export interface ListaComplejos {
  z: { re: number; im: number; txt: string }[];
  malos: string[];
}

export interface ListaVectores {
  v: Vector[];
  malos: string[];
  /** Hints for the items refused as ambiguous. */
  dudas: string[];
}

const DECIMAL = String.raw`(?:\d+\.?\d*|\.\d+)(?:[eE]\d+)?`;
const TERMINO = new RegExp(`^([+-]?)(?:(${DECIMAL})(i?)|i(${DECIMAL})?)$`);
const NUMERO = /^[+-]?(?:\d+\.?\d*|\.\d+)(?:[eE][+-]?\d+)?$/;

/** The minus sign that results are written with, and the dashes that word processors make of it. */
const conGuion = (t: string): string => t.replace(/[−–]/g, '-');

const apartados = (texto: string): string[] =>
  texto
    .split(/[;\r\n]+/)
    .map((t) => t.trim())
    .filter(Boolean);

/** 3-4i, 2j, -i or 3,5+2i as [real part, imaginary part]. */
export function unComplejo(texto: string): [number, number] | null {
  const t = punto(conGuion(texto)).replace(/\s+/g, '').replaceAll('j', 'i').replaceAll('+-', '-');
  const terminos = t.match(/[+-]?[^+-]+/g) ?? [];
  if (!t || terminos.join('') !== t) return null;
  let [re, im] = [0, 0];
  for (const termino of terminos) {
    const partes = TERMINO.exec(termino);
    if (!partes) return null;
    const [, signo, delante, i, detras] = partes;
    const valor = Number(`${signo}${delante ?? detras ?? 1}`);
    if (!Number.isFinite(valor)) return null;
    if (delante !== undefined && !i) re += valor;
    else im += valor;
  }
  return [re, im];
}

export function leeComplejos(texto: string): ListaComplejos {
  const lista: ListaComplejos = { z: [], malos: [] };
  for (const txt of apartados(texto)) {
    const z = unComplejo(txt);
    if (z) lista.z.push({ re: z[0], im: z[1], txt });
    else lista.malos.push(txt);
  }
  return lista;
}

const esAmbiguo = (t: string): boolean => /\d,\d/.test(t) && /,\s/.test(t);
const duda = (t: string): string =>
  `La coma de «${t}» es ambigua: puede ser coma decimal o separar componentes. ` +
  'Escriba los decimales con punto (1.5, 2) o las componentes sin coma decimal.';

function unVector(t: string): Vector | null {
  const piezas = conGuion(t)
    .split(/[,\s]+/)
    .filter(Boolean);
  if (piezas.length < 2 || piezas.length > 3 || !piezas.every((p) => NUMERO.test(p))) return null;
  const v = piezas.map(Number);
  return v.every(Number.isFinite) ? v : null;
}

/** Vectors parted by ";" or line breaks, their components by commas or blanks; decimals have a point. */
export function leeVectores(texto: string): ListaVectores {
  const lista: ListaVectores = { v: [], malos: [], dudas: [] };
  for (const t of apartados(texto)) {
    const ambiguo = esAmbiguo(t);
    const v = ambiguo ? null : unVector(t);
    if (v) lista.v.push(v);
    else lista.malos.push(t);
    if (ambiguo) lista.dudas.push(duda(t));
  }
  return lista;
}
