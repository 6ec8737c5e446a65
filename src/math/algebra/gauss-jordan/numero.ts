import { deReal, entre, neg, Q, suma } from './fraccion';

/** The sheet's evaluation: a number, or anything else when the text has none. */
export type Evalua = (texto: string) => unknown;

/** What the sheet makes of a text, as a fraction. A refusal quotes what the user wrote. */
export function evaluado(texto: string, evalua?: Evalua, escrito = texto): Q {
  const v = evalua?.(texto);
  if (typeof v === 'number' && Number.isFinite(v)) return deReal(v);
  throw new Error(`«${escrito}» no es un número (escribe 3, -1/2, 1,5 o 1_1/2).`);
}

/** As far as doubles reach; an exact number of a million digits would hold the page. */
const POTENCIA_MAX = 400;

/** Digits with or without decimals and a power of ten, exactly: 1,05 is 21/20. */
export function exacto(escrito: string): Q {
  const [mantisa = '', potencia = '0'] = escrito.split(/e/i);
  if (Math.abs(Number(potencia)) > POTENCIA_MAX) {
    throw new Error(`«${escrito}» se sale del alcance de los números: cambia de unidades.`);
  }
  const [entera = '', decimales = ''] = mantisa.split(/[.,]/);
  const corre = Number(potencia) - decimales.length;
  const digitos = BigInt(entera + decimales);
  return corre < 0 ? Q(digitos, 10n ** BigInt(-corre)) : Q(digitos * 10n ** BigInt(corre));
}

const MIXTO = /^([+-]?)\s*(\d+)(?:_\s*|\s+)(\d+)\s*\/\s*(\d+)$/;
const FRACCION = /^([+-]?)(\d+)\/([+-]?)(\d+)$/;
const DECIMAL = /^([+-]?)(\d+|\d*[.,]\d+)$/;

const SEPARADOS = /\d\s+(?!\d{3}(?!\d))\d/;

/** Reads a number as a student writes it: 3/2, -1,5, 1_1/2, 1 1/2. What is none of these goes to the sheet. */
export function leeNumero(texto = '', evalua?: Evalua): Q {
  const limpio = texto.trim().replaceAll('−', '-');
  if (!limpio) throw new Error('Falta un número.');
  const conSigno = (q: Q, ...signos: (string | undefined)[]): Q =>
    signos.filter((s) => s === '-').length % 2 ? neg(q) : q;
  const mixto = MIXTO.exec(limpio);
  if (mixto) return conSigno(suma(exacto(mixto[2]!), entre(exacto(mixto[3]!), exacto(mixto[4]!))), mixto[1]);
  // 1 000 is a thousand; 2 3 are two numbers
  const junto = SEPARADOS.test(limpio) ? limpio : limpio.replace(/\s/g, '');
  const fraccion = FRACCION.exec(junto);
  if (fraccion) return conSigno(entre(exacto(fraccion[2]!), exacto(fraccion[4]!)), fraccion[1], fraccion[3]);
  const decimal = DECIMAL.exec(junto);
  return decimal ? conSigno(exacto(decimal[2]!), decimal[1]) : evaluado(limpio, evalua, texto);
}
