import { escapaXml } from '../../../core/comun/texto';
import { recuerda } from '../../../core/unidades/memo';
import { marca } from './svg';

/** Units that follow a number, with or without prefix; micro may be written u. */
const RX_UNIDAD = /^(?:[pnumkMGµμ]?(?:Ω|Ω|V|A|F|H|S|W|Hz|VA|ohm(?:io)?s?)|rad|s|ms|[µμ]s)$/;

export const esUnidad = (nombre: string): boolean => RX_UNIDAD.test(nombre);

const ANCHOS: readonly (readonly [RegExp, number])[] = [
  [/[0-9]/, 0.5],
  [/\s/, 0.3],
  [/[A-ZÀ-ÖØ-Þ]/, 0.7],
  [/[a-zß-öø-ÿ]/, 0.5],
  [/[Α-Ωα-ωµ]/, 0.6],
  [/[=+−\-∠×·]/, 0.78],
  [/[.,;:'°()]/, 0.3],
];

const anchoDe = (c: string): number => ANCHOS.find(([que]) => que.test(c))?.[1] ?? 0.6;

/** How many characters from `i` on are small, after a «_» or «^», and how many of them to skip. */
function pequenas(letras: readonly string[], i: number): [cuantas: number, salta: number] {
  const hasta = (c: string, tras: number): number => {
    const fin = letras.indexOf(c, i);
    return fin < 0 ? 1 : fin - i + tras;
  };
  if (letras[i] === '{') return [letras.includes('}', i) ? hasta('}', -1) : 1, 1];
  if (letras[i] === '(') return [hasta(')', 1), 0];
  const numero = /^[-−+]?\d+(?:[.,]\d+)?/.exec(letras.slice(i).join(''));
  return [numero && /\d/.test(letras[i]!) ? numero[0].length : 1, 0];
}

/** About how wide a label is, in ems: for boxes, never for drawing. */
export const anchoTexto = recuerda((texto): number => {
  const letras = [...texto];
  let [ancho, chicas] = [0, 0];
  for (let i = 0; i < letras.length; i++) {
    const c = letras[i]!;
    if (c === '_' || c === '^') {
      if (i + 1 === letras.length) break;
      const [cuantas, salta] = pequenas(letras, i + 1);
      chicas = cuantas;
      i += salta;
    } else if (c !== '{' && c !== '}') {
      ancho += anchoDe(c) * (chicas > 0 ? 0.7 : 1);
      if (chicas > 0) chicas--;
    }
  }
  return Math.round(ancho * 1e6) / 1e6;
});

const LETRA = 'A-Za-zÀ-ÖØ-öø-ÿͰ-Ͽἀ-῿µΩ';
const RX_NOMBRE = new RegExp(`^([${LETRA}]+)(?:_(?:\\{([^{}]*)\\}|([A-Za-z0-9Ͱ-Ͽ]+)))?`);
const RX_EXPONENTE = new RegExp(`^\\^(?:\\(([^()]*)\\)|([-−+]?\\d+(?:[.,]\\d+)?)|([${LETRA}]))`);
const FUNCIONES = new Set(['sen', 'cos', 'tan', 'exp', 'ln', 'log', 'sqrt']);

const tramo = (texto: string, letra?: number, dy?: number, cursiva = false, negrita = false): string =>
  marca(
    'tspan',
    {
      'font-size': letra,
      dy,
      'font-style': cursiva ? 'italic' : undefined,
      'font-weight': negrita ? 'bold' : undefined,
    },
    escapaXml(texto),
  );

/** A small piece above or below the line; what follows an invisible space is back on it. */
const volada = (texto: string, letra: number, dy: number, cursiva: boolean): string =>
  tramo(texto, 0.7 * letra, dy, cursiva) + tramo('\u200b', letra, -dy);

const RX_LETRA = new RegExp(`[${LETRA}]`);

/**
 * A label as LaTeX would write it: variables slanted, units and functions upright, true subscripts and exponents.
 * `negrita` is for the name of a phasor, `recta` slants nothing.
 */
export function textoSvg(texto: string, letra: number, { negrita = false, recta = false } = {}): string {
  let salida = '';
  let [trasNumero, primero] = [false, true];
  for (let resto = texto; resto; ) {
    const nombre = RX_NOMBRE.exec(resto);
    const exponente = RX_EXPONENTE.exec(resto);
    if (nombre) {
      const [todo, base, conLlaves, sub = conLlaves] = nombre as unknown as [string, string, string?, string?];
      const suelto = sub === undefined;
      const imaginaria = suelto && trasNumero && base === 'j';
      const unidad = suelto && trasNumero && (esUnidad(base) || base === 'i');
      const fasor = negrita && primero;
      const cursiva = !recta && !fasor && !unidad && !(suelto && FUNCIONES.has(base));
      salida += tramo(base, undefined, undefined, cursiva, fasor);
      if (sub) salida += volada(sub, letra, 0.28 * letra, !recta && RX_LETRA.test(sub));
      trasNumero = imaginaria || unidad;
      resto = resto.slice(todo.length);
    } else if (exponente) {
      const dentro = exponente[1] ?? exponente[2] ?? exponente[3]!;
      salida += volada(dentro, letra, -0.38 * letra, !recta && RX_LETRA.test(dentro));
      trasNumero = true;
      resto = resto.slice(exponente[0].length);
    } else {
      const c = String.fromCodePoint(resto.codePointAt(0)!);
      salida += escapaXml(c);
      if (/[\d)]/.test(c)) trasNumero = true;
      else if (!/[\s,.°]/.test(c)) trasNumero = false;
      resto = resto.slice(c.length);
    }
    primero = false;
  }
  return salida;
}
