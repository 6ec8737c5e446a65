/*
 * Reads a network typed as an expression and builds a tree of series and parallel groups with
 * resistors as leaves. fichas first cuts the text into tokens, looking names up in the list and
 * reading values with leeResistencia; analizaRed then walks the tokens by recursive descent, with
 * one function per level of precedence. Those functions share a cursor, a leaf counter and a
 * nesting depth, so each call starts where the last one stopped. Errors are thrown as sentences
 * that can be shown to the user.
 */
import { principio } from '../../../../core/comun/texto';
import { leeResistencia } from '../lee';
import type { GrupoRed, HojaRed, Red } from './tipos';

type Signo = '+' | '∥' | '(' | ')';
/**
 * en is where the token starts in the text, kept for quoting that spot in errors. The leaf lacks k
 * until the parser numbers it.
 */
type Ficha = { en: number } & ({ signo: Signo } | { signo: 'R'; hoja: Omit<HojaRed, 'k'> });

/**
 * Sticky, like the two below: it matches exactly at lastIndex or not at all, so nothing unreadable
 * is skipped over.
 */
const SIGNO = /[([]|[)\]]|\+|\/\/|\|\|?|[∥‖]/y;
const NOMBRE = /[Rr](\d+)/y;
// a letter behind a blank is a prefix, unless it begins the name of another resistor
const VALOR =
  /[\d.,]*\d[\d.,]*(?:[eE][+-]?\d+)?(?:[pnuµμmkKMGR]\d*|\s*[pnuµμmkKMG](?![\d\p{L}])|\s*[pnuµμmkKMG](?=Ω|ohm))?(?:\s*(?:Ω|ohm(?:s|ios?)?))?/uy;

/**
 * Signs that are not in this table, such as // or |, all mean parallel.
 */
const IGUALES: Readonly<Record<string, Signo>> = { '(': '(', '[': '(', ')': ')', ']': ')', '+': '+' };

/**
 * Names count from 1 and the list from 0. R0 looks up index -1, finds undefined and is refused
 * like a number past the end; R01 becomes R1.
 */
function deLaLista(digitos: string, lista: readonly number[]): Omit<HojaRed, 'k'> {
  const n = Number(digitos);
  const valor = lista[n - 1];
  if (valor !== undefined) return { tipo: 'R', valor, nombre: `R${n}`, idx: n - 1 };
  const hay = lista.length ? `(hay ${lista.length}: de R1 a R${lista.length})` : '(está vacía)';
  throw new Error(`R${digitos} no está en la lista ${hay}.`);
}

function fichas(texto: string, lista: readonly number[]): Ficha[] {
  const halladas: Ficha[] = [];
  const prueba = (que: RegExp, en: number): RegExpExecArray | null => {
    que.lastIndex = en;
    return que.exec(texto);
  };
  for (let en = 0; en < texto.length; ) {
    if (/\s/.test(texto[en]!)) {
      en++;
      continue;
    }
    // Signs, then names, then values; the first that matches decides. R4 is therefore a name,
    // while 4R7 begins with a digit and is a value.
    const signo = prueba(SIGNO, en);
    const nombre = signo ?? prueba(NOMBRE, en);
    const m = nombre ?? prueba(VALOR, en);
    if (!m) {
      throw new Error(
        `No entiendo «${principio(texto.slice(en), 8).trim()}…» en la red. Usa + para serie, ∥ o // para paralelo, paréntesis, R1…R${Math.max(1, lista.length)} o valores como 4,7k.`,
      );
    }
    if (signo) halladas.push({ en, signo: IGUALES[m[0]] ?? '∥' });
    else if (nombre) halladas.push({ en, signo: 'R', hoja: deLaLista(m[1]!, lista) });
    else {
      const escrito = m[0].trim();
      halladas.push({
        en,
        signo: 'R',
        hoja: { tipo: 'R', valor: leeResistencia(escrito), nombre: null, idx: null, texto: escrito },
      });
    }
    // The untrimmed length, to stay in step with the text. No pattern matches an empty string, so
    // the loop moves on.
    en += m[0].length;
  }
  return halladas;
}

/** One member stands for itself; what is of the same kind is joined. */
function junta(tipo: GrupoRed['tipo'], miembros: Red[]): Red {
  // Without this, a lone resistor would be wrapped in a group at each level. Joining makes «1 + (2
  // + 3)» one series of three; one level is enough, as the members were joined when they were
  // built.
  if (miembros.length === 1) return miembros[0]!;
  return { tipo, hijos: miembros.flatMap((m) => (m.tipo === tipo ? (m as GrupoRed).hijos : [m])) };
}

/**
 * Bounds the recursion, since each parenthesis goes through red, termino and factor again. It
 * limits depth, not number: the count drops at each close.
 */
const TOPE_PARENTESIS = 100;

/**
 * A network written as an expression over the resistors R1, R2… of a list: «R1 + (R2 ∥ R3)». Parallel binds tighter than
 * series. Throws a sentence when it cannot be read.
 */
export function analizaRed(expresion: string, lista: readonly number[] = []): Red {
  // One character for one, so token positions still fit the text.
  const texto = expresion.replaceAll('\u2126', 'Ω');
  if (!texto.trim()) throw new Error('Escribe la red: por ejemplo R1 + (R2 ∥ R3), o 100 + 220 // 330.');
  const todas = fichas(texto, lista);
  let i = 0;
  let hojas = 0;
  let hondo = 0;

  const faltaOperador = (f: Ficha): Error =>
    new Error(`Falta un + o un ∥ entre dos resistencias (antes de «${principio(texto.slice(f.en), 6).trim()}»).`);

  const factor = (): Red => {
    const f = todas[i++];
    if (!f) throw new Error(`La red termina en «${todas.at(-1)!.signo}»: falta una resistencia después.`);
    // k numbers the leaves in reading order. In «R1 + R1» both share idx 0 but have k 0 and 1.
    if (f.signo === 'R') return { ...f.hoja, k: hojas++ };
    if (f.signo !== '(') throw new Error(`Sobra «${f.signo}»: antes hace falta una resistencia.`);
    if (++hondo > TOPE_PARENTESIS) {
      throw new Error(`La red tiene más de ${TOPE_PARENTESIS} paréntesis unos dentro de otros.`);
    }
    // red is declared further down; that works because nothing calls factor before both exist.
    const dentro = red();
    const cierre = todas[i++];
    if (!cierre) throw new Error('Falta cerrar un paréntesis.');
    if (cierre.signo !== ')') throw faltaOperador(cierre);
    hondo--;
    return dentro;
  };
  const miembros = (signo: Signo, uno: () => Red): Red[] => {
    const lista = [uno()];
    while (todas[i]?.signo === signo) {
      i++;
      lista.push(uno());
    }
    return lista;
  };
  // Parallel is gathered below series, which makes it bind tighter: «R1 + R2 ∥ R3» is a series of
  // R1 and the pair R2 ∥ R3.
  const termino = (): Red => junta('paralelo', miembros('∥', factor));
  const red = (): Red => junta('serie', miembros('+', termino));

  const entera = red();
  // Reading stops at the first token that fits nowhere: for «100 220» that is 220, which lacks an
  // operator before it.
  const sobra = todas[i];
  if (!sobra) return entera;
  throw sobra.signo === ')' ? new Error('Sobra un paréntesis de cierre.') : faltaOperador(sobra);
}

/** The resistors of a list, all in series or all in parallel. */
export const redDeLista = (lista: readonly number[], tipo: GrupoRed['tipo']): Red =>
  junta(
    tipo,
    lista.map((valor, k) => ({ tipo: 'R', valor, nombre: `R${k + 1}`, idx: k, k })),
  );
