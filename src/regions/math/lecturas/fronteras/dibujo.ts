import { isUnit } from '../../../../core/unidades/lee';
import { argumento, grupo } from '../../../../math/formulas/latex/lectores';

/** A formula as it is drawn: what stands in a row, and the rows that hang on it. */
export type Fila = readonly Pieza[];
export type Pieza =
  | { tipo: 'texto' | 'signo' | 'aire' | 'funcion'; tex: string }
  | { tipo: 'sube'; de: Fila }
  | { tipo: 'raiz'; indice: string; de: Fila }
  | { tipo: 'raya'; arriba: Fila; abajo: Fila }
  | { tipo: 'grupo'; abre: string; de: Fila; cierra: string };

const FUNCION =
  /^\\(?:(?:a?(?:sin|cos|tan|cot)h?|ln|log|exp|arc(?:sin|cos|tan)|lg)(?![a-zA-Z])|operatorname\{(?:\\mathrm\{)?(?:a?(?:sen|tg|ctg|cotg)h?|arc(?:sen|tg)|log|ln)\}+)(?:_(?:\d|\{[^{}]*\}))?/;
const SIGNO =
  /^(?:[-+=<>,;:|!?]|\\(?:coloneqq?|cdot|times|div|to|pm|mp|le|ge|leq|geq|ne|approx|land|lor|Rightarrow|in|bmod)(?![a-zA-Z])\s*)/;
const LIMITES =
  /^(?:(?:\\lim|l[ií]m)(?:_\{[^{}]*\}|\\left\((?:(?!\\right).)*\\right\))|\\int(?![a-z])(?:[_^](?:\{[^{}]*\}|\\[a-z]+|\w))*)/;
/** Where what is integrated ends. */
const DIFERENCIAL = /^d[a-z](?![a-zA-Z])/;
const AIRE = /^(?:\s|\\[,;:! ]|\\quad)+/;
const NOMBRE =
  /^(?:\\(?:mathrm|operatorname|mathbf|vec|bar|overline|hat|text)\{[^{}]*\}|\\[a-zA-Z]+\s*|\p{L}\d*|\\?[\s\S])/u;
const NUMERO = /^(?:\d|\{,\}|\.(?=\d))+/;
/** What belongs to what it follows: a subscript, a degree, a factorial, a percentage, a prime. */
const COLA = /^(?:_(?:\{[^{}]*\}|\w)|\\degree(?![a-zA-Z])\s*[CFK]?|!|\\?%|'|\^\{?\\prime\}?|\^\\circ)+/;

/** Reads a row; null where something stands that this reader does not know, as a matrix. */
export function filaDe(latex: string): Fila | null {
  const fila: Pieza[] = [];
  for (let t = latex; t; ) {
    if (/^\\(?:begin|sum|prod|binom|placeholder|overset)/.test(t)) return null;
    const entero = /^\\left(\\?\S|\\[a-z]+\s*)/.exec(t);
    let pieza: Pieza | null = null;
    let largo = 0;
    if (entero) {
      const fin = cierre(t);
      const [cierra = ''] = /^\\right(?:\\[a-zA-Z]+\s*|\\?\S)/.exec(t.slice(fin)) ?? [];
      const de = filaDe(t.slice(entero[0].length, fin));
      if (!de || !cierra) return null;
      [pieza, largo] = [{ tipo: 'grupo', abre: entero[0], de, cierra }, fin + cierra.length];
    } else if (/^\\[dt]?frac/.test(t)) {
      const a = argumento(t, t.indexOf('frac') + 4);
      const b = argumento(t, a.fin);
      const [arriba, abajo] = [filaDe(a.txt), filaDe(b.txt)];
      if (!arriba || !abajo) return null;
      [pieza, largo] = [{ tipo: 'raya', arriba, abajo }, b.fin];
    } else if (t.startsWith('\\sqrt')) {
      const indice = t[5] === '[' ? grupo(t, 5) : { txt: '', fin: 5 };
      const a = argumento(t, indice.fin);
      const de = filaDe(a.txt);
      if (!de) return null;
      [pieza, largo] = [{ tipo: 'raiz', indice: indice.txt, de }, a.fin];
    } else if (t[0] === '^') {
      const a = argumento(t, 1);
      const de = filaDe(a.txt);
      if (!de) return null;
      [pieza, largo] = [{ tipo: 'sube', de }, a.fin];
    } else {
      const f = FUNCION.exec(t);
      const aire = AIRE.exec(t);
      const enIntegral = fila.some((p) => 'tex' in p && p.tex.startsWith('\\int'));
      const signo = LIMITES.exec(t) ?? SIGNO.exec(t) ?? (enIntegral ? DIFERENCIAL.exec(t) : null);
      const letras = /^[a-zA-Z]{2,}/.exec(t)?.[0] ?? '';
      const unidad = letras && isUnit(letras) ? letras : '';
      const tex = (f ?? aire ?? signo)?.[0] ?? (NUMERO.exec(t)?.[0] || unidad || NOMBRE.exec(t)![0]);
      const tipo = f ? 'funcion' : aire ? 'aire' : signo ? 'signo' : 'texto';
      [pieza, largo] = [{ tipo, tex }, tex.length];
    }
    t = t.slice(largo);
    const [cola = ''] = pieza.tipo === 'texto' ? (COLA.exec(t) ?? []) : [];
    if (cola && 'tex' in pieza) pieza = { ...pieza, tex: pieza.tex + cola };
    t = t.slice(cola.length);
    fila.push(pieza);
  }
  return fila;
}

function cierre(t: string): number {
  let hondo = 0;
  for (const m of t.matchAll(/\\left(?![a-z])|\\right(?![a-z])/g)) {
    hondo += m[0] === '\\left' ? 1 : -1;
    if (hondo === 0) return m.index;
  }
  return t.length;
}

/** Two numbers that come together are a product still. */
const une = (a: string, b: string): string =>
  /\d$/.test(a) && /^\d/.test(b)
    ? `${a}\\cdot ${b}`
    : /\\[a-zA-Z]+$/.test(a) && /^[a-zA-Z]/.test(b)
      ? `${a} ${b}`
      : a + b;

export const texDe = (fila: Fila): string => fila.map(texDePieza).reduce(une, '');

function texDePieza(p: Pieza): string {
  switch (p.tipo) {
    case 'sube':
      return `^{${texDe(p.de)}}`.replace(/^\^\{(\d)\}$/, '^$1');
    case 'raiz':
      return `\\sqrt${p.indice && `[${p.indice}]`}{${texDe(p.de)}}`;
    case 'raya':
      return `\\frac{${texDe(p.arriba)}}{${texDe(p.abajo)}}`;
    case 'grupo':
      return `${p.abre}${texDe(p.de)}${p.cierra}`;
    default:
      return p.tex;
  }
}
