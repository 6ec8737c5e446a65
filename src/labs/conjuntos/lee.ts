import { punto } from '../../core/comun/texto';
import { Conjuntos } from '../../math/algebra/conjuntos';

const VACIO = /^(?:∅|Ø|\{\s*\}|vac[ií]o)$/i;
/** «2, 4, …, 20»: the number before the last one, if any, tells the step. */
const SIGUE = /(?<!\d)(?:(-?\d+)\s*[,;]\s*)?(-?\d+)\s*[,;]?\s*(?:…|\.{2,3})\s*[,;]?\s*(-?\d+)/g;
const MAX_RELLENO = 500;

function rellena(todo: string, previo: string | undefined, desde: string, hasta: string): string {
  const [a, b] = [Number(desde), Number(hasta)];
  const paso = previo === undefined ? Math.sign(b - a) || 1 : a - Number(previo);
  const cuantos = (b - a) / paso;
  if (!(cuantos >= 0)) throw new Error(`«${todo.trim()}»: de ${desde} no se llega a ${hasta} así.`);
  if (cuantos > MAX_RELLENO) throw new Error(`«${todo.trim()}» son más de ${MAX_RELLENO} elementos.`);
  const lista = Array.from({ length: Math.floor(cuantos) + 1 }, (_, i) => a + i * paso);
  return [...(previo === undefined ? [] : [previo]), ...lista].join(', ');
}

/** A set as it is typed, also with dots: {1, …, 9}. */
export function leeConjunto(texto: string): string[] {
  const t = texto.trim().replaceAll('−', '-');
  const solo = t.replace(/^[\p{L}_][\p{L}\d_]*\s*=\s*/u, '');
  if (VACIO.test(solo)) return [];
  const elementos = Conjuntos.lee(t.replace(SIGUE, rellena));
  if (elementos.some((x) => /^(?:…|\.{2,3})$/.test(x))) {
    throw new Error(`«${t}»: los puntos suspensivos solo completan números enteros. Escribe todos los elementos.`);
  }
  if (elementos.some((x) => /[<>≤≥]/.test(x))) {
    throw new Error(`«${t}»: aquí un conjunto se escribe con sus elementos, uno a uno: {1, 2, 3} o {1, …, 9}.`);
  }
  // 1,5 between semicolons is the 1.5 of another set
  return [...new Set(elementos.map((x) => (/^-?\d+,\d+$/.test(x) ? punto(x) : x)))];
}

/** The number that an element is: 1/2 and 0.5 are the same one. */
function valorDe(elemento: string): number | null {
  const [, arriba, abajo = '1'] = /^(-?\d+(?:\.\d+)?)(?:\/(\d+(?:\.\d+)?))?$/.exec(elemento) ?? [];
  return arriba === undefined || Number(abajo) === 0 ? null : Number(arriba) / Number(abajo);
}

/** Several sets read together, in which each number is written as it came first. */
export function leeConjuntos(textos: readonly string[]): string[][] {
  const escrito = new Map<number, string>();
  const una = (elemento: string): string => {
    const valor = valorDe(elemento);
    if (valor === null) return elemento;
    if (!escrito.has(valor)) escrito.set(valor, elemento);
    return escrito.get(valor)!;
  };
  return textos.map((texto) => [...new Set(leeConjunto(texto).map(una))]);
}
