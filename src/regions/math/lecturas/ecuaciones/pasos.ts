import { mideComo } from '../../../../core/unidades/de-ley';
import { isUnit, parseUnit } from '../../../../core/unidades/lee';
import { recuerda } from '../../../../core/unidades/memo';
import { textoLlano } from '../../a-texto';
import { ASIGNA, ORDEN } from '../../definiciones/forma';
import { DE_ALGEBRA } from '../../definiciones/incognitas';
import { corta, OPERA, seguidoDeUnidad } from '../otra-lectura';

/** «v = d/t = 100 m/20 s»: what stands between the equals signs. */
export const lados = (latex: string): string[] =>
  corta(latex.replace('\\coloneq', '='), /^=$/).map((l, i) => (i > 0 ? l.slice(1) : l));

/** 3·(2 + 5) − 4, without any letter. */
export const sinLetras = (t: string): boolean =>
  !/\p{L}/u.test(t.replace(/\\(?:frac|cdot|times|div|sqrt|left|right|pi|l[no]g?|sin|cos|tan)(?![a-zA-Z])/g, ' '));

const SUMA = /[^({\s][-+]/;

/**
 * «v = d/t = 100 m/20 s =», as on the blackboard, without its steps: the name and what was written last, with the unit that is
 * asked for. «3·(2 + 5) − 4 = 3·7 − 4 =» has no name. Null when it has no steps, or the last one is no calculation.
 */
export const sinPasos = recuerda((latex: string): string | null => {
  if (!/=.*=/s.test(latex) || latex.includes('\\placeholder')) return null;
  const [cabeza = '', ...trozos] = lados(latex);
  // the signs of a system, and of Σ from i = 1, stand in its braces
  if (trozos.length < 2) return null;
  const conUnidad = seguidoDeUnidad(trozos.slice(-2).join('=')) !== null;
  const pedida = trozos.pop()!;
  const ultimo = trozos.at(-1) ?? '';
  const todos = [cabeza, ...trozos];
  if ((!conUnidad && pedida.trim()) || !todos.every((t) => t.trim()) || !OPERA.test(ultimo)) return null;
  if (/[<>;]|\\(?:to|rightarrow)(?![a-z])/.test(cabeza)) return null;
  // 3·(2 + 5) − 4 = 3·7 − 4 =, and b² − 4ac = 5² − 4·6 =
  if (sinLetras(cabeza) || (sinLetras(ultimo) && SUMA.test(cabeza) && SUMA.test(ultimo))) return `${ultimo}=${pedida}`;
  return trozos.length > 1 ? `${cabeza}${latex.includes('\\coloneq') ? '\\coloneq ' : '='}${ultimo}=${pedida}` : null;
});

/** «h² = a² + b² = 3² + 4² = 25», «½ = 0,5 = 50 %»: whether the numbers at the end are one and the same. */
export function numerosIguales(latex: string): string | null {
  if (/[<>;]|\\(?:to|rightarrow|begin|coloneq|placeholder)(?![a-z])/.test(latex)) return null;
  const todos = lados(latex);
  const numeros = todos.slice(todos.findLastIndex((t) => !t.trim() || !sinLetras(t)) + 1);
  // x = 6/2 = 3 gives x its value
  if (todos.length < 3 || numeros.length < 2 || ASIGNA.test(`${todos[0]}=`)) return null;
  // sen α = 2/3 = 0,67 is rounded
  const redonda = (t: string, i: number): string => {
    const cifras = /^\s*\d+\{,\}(\d+)\s*$/.exec(numeros[i + 1]!)?.[1]?.length;
    return cifras ? `redondea\\left(${t},${cifras}\\right)` : t;
  };
  const pares = numeros.slice(1).map((t, i) => `${redonda(numeros[i]!, i)}=${t}`);
  return pares.length > 1 ? pares.map((p) => `\\left(${p}\\right)`).join('\\land ') : pares[0]!;
}

/** Numbers come first, below the stroke of a fraction or the sign of a root too. */
const DE_NUMEROS = /^(?:[-+({\s]|\\[a-z]+)*\d/;

/** The numbers at the end of «v = d/t = 100 m/20 s» and «P = V·I = 230·5 = 1150 W». */
export function ultimosNumeros(latex: string): string | null {
  const trozos = lados(latex)
    .slice(1)
    .filter((t) => t.trim());
  const ultimo = trozos.length > 1 ? trozos.at(-1)!.trim() : '';
  return DE_NUMEROS.test(ultimo) ? ultimo : null;
}

/**
 * «t = d/v = 150 m/30 m/s» calculates with numbers: nobody looks for the d below a value of v, as in «k = d/v = 1/2». In
 * «A = [1, 2]; B = [3, 4]» another name begins.
 */
export const acabaEnCuenta = recuerda((latex: string): boolean => {
  const [cabeza = '', ...trozos] = lados(latex);
  const esUna = trozos.length === 2 && corta(trozos[0]!, /^[,;]$/).length === 1;
  const ultimo = esUna ? (ultimosNumeros(latex) ?? '') : '';
  const numeros = ultimo.replace(/\^(?:\d|\{[^{}]*\})/g, '').match(/\d+(?:\{,\}\d+)?/g) ?? [];
  return ASIGNA.test(`${cabeza}=`) && numeros.length > 1 && !/^\\frac\{?\d+\}?\{?\d+\}?$/.test(ultimo);
});

const SOLO_NUMERO =
  /^-?(?:\d|\{,\}|\.)+(?:\\cdot\s*10\^(?:\d|\{-?\d+\}))?(?!\d)(?:(?!\\(?:cdot|times|div|sqrt|to|placeholder)|[-+(]).)*$/;

const CALCULA = /\\(?:d?frac|cdot|times|div|sqrt)(?![a-z])|\^|[-+*/]/;
/** «F = m·a; a = 2», and the t of «v = 20 m/s t = 5 s»: another datum begins in the same line. */
const OTRO_DATO = /[;,]|[a-zA-Z}]\s+\\?[a-zA-Z]\w*\s*$/;

/** «A = b·h/2 = 12 cm²», «Q = 2·4 = 8 J»: the calculation above an answer that somebody has written himself. */
export const cuentaConResultado = recuerda((latex: string): string | null => {
  const [cabeza = '', ...trozos] = lados(latex);
  const cuenta = trozos.at(-2)?.trim() ?? '';
  const seguidos =
    trozos.length > 1 &&
    trozos.every(
      (t) => t.trim() && !OTRO_DATO.test(t.replace(/\{,\}|\\(?:cdot|times|div|d?frac)\s*/g, '·').replace(/\\,/g, ' ')),
    );
  const esResultado = seguidos && SOLO_NUMERO.test(trozos.at(-1)!.trim());
  return esResultado && ASIGNA.test(`${cabeza}=`) && CALCULA.test(cuenta) ? cuenta : null;
});

export const empiezaEnNumero = (latex: string): boolean => DE_NUMEROS.test(latex);

/**
 * The 20C of Q = C·V = 20C are coulombs, whatever the sheet calls C, and the 20m of P = 2a + 2b = 20m are metres. The t of
 * d = v·t = 5t is that of the law, and the V of y = 3x = 6V a letter of algebra.
 */
export const conSuUnidad = (nombre: string, ley: string, valor: string): string =>
  valor.replace(
    /^([\s\d.{,}-]+)([a-zA-Z])((?:\^\{?\d\}?)?)(?=\s*$)/,
    (todo, numero: string, letra: string, n: string) => {
      const [llano, unidad] = [textoLlano(nombre), letra + n.replace(/[{}]/g, '')];
      if (!isUnit(letra) || DE_ALGEBRA.test(llano)) return todo;
      const esDeLaLey = ley.replace(/\\[a-z]+/g, '').includes(letra);
      return !esDeLaLey || mideComo(llano, parseUnit(unidad).dim) ? `${numero}\\,${letra}${n}` : todo;
    },
  );

/** «F = m·a = 20 N»: its name, its law F = m·a, the equation m·a = 20 N, and the datum F := 20 N. */
export function leyConValor(latex: string): { nombre: string; ley: string; valor: string; dato: string } | null {
  const [cabeza = '', ley = '', escrito = '', otro] = ORDEN.test(latex) ? [] : lados(latex);
  const nombre = ASIGNA.exec(`${cabeza}=`)?.[1];
  if (!nombre || otro !== undefined || sinLetras(ley) || !DE_NUMEROS.test(escrito)) return null;
  const valor = conSuUnidad(nombre, ley, escrito);
  return { nombre, ley: `${cabeza}=${ley}`, valor: `${ley}=${valor}`, dato: `${nombre}\\coloneq ${valor}` };
}
