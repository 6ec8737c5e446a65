/*
 * Finds two faults that depend on Spanish vocabulary: a question word without its accent after an
 * opening sign, and a month or weekday with a capital inside a date. Both generators match a word,
 * look at a bounded stretch of text around it, and give up when the context allows another
 * reading. What remains is yielded with the corrected word as the replacement.
 */
import { aviso } from './aviso';
import { empiezaFrase, HUECO, LET, mayus, renglonEnMayusculas } from './letras';
import type { Aviso } from './tipos';

/** Words that ask, without their accent and with it. */
const INTERROG = new Map(
  Object.entries({
    que: 'qué',
    como: 'cómo',
    cuando: 'cuándo',
    donde: 'dónde',
    adonde: 'adónde',
    cual: 'cuál',
    cuales: 'cuáles',
    quien: 'quién',
    quienes: 'quiénes',
    cuanto: 'cuánto',
    cuanta: 'cuánta',
    cuantos: 'cuántos',
    cuantas: 'cuántas',
    porque: 'por qué',
  }),
);
/** «¡Que aproveche!» and «¡Como si nada!» are right. */
const TRAS_EXCLAMACION = new Set(['cuanto', 'cuanta', 'cuantos', 'cuantas']);
/** «¿Cuando llegues, me avisas?», «¿Como en casa, o mejor?» */
const DUDOSOS = new Set(['que', 'como', 'cuando', 'donde', 'adonde', 'quien', 'quienes', 'cuanto', 'porque']);
/**
 * The edges are spelt out with `LET` because `\b` does not count accented letters as part of a
 * word. Without the `g` flag, `test` keeps no position between calls.
 */
const CON_TILDE = new RegExp(
  `(?<![${LET}])(?:qué|cómo|cuándo|dónde|cuáles|cuál|quiénes|quién|cuánt[oa]s?)(?![${LET}])`,
  'i',
);

/**
 * Carries over a capital on the first letter only: «Como» gives «Cómo», and «Porque» gives «Por
 * qué».
 */
const comoEra = (nueva: string, vieja: string): string =>
  mayus(vieja) ? nueva[0]!.toUpperCase() + nueva.slice(1) : nueva;

const TRAS_SIGNO = new RegExp(`([¿¡])\\s*([${LET}]+)`, 'g');

export function* interrogativo(t: string): Generator<Aviso> {
  for (const m of t.matchAll(TRAS_SIGNO)) {
    const [, signo, palabra = ''] = m;
    const sin = palabra.toLowerCase();
    const con = INTERROG.get(sin);
    // A word already accented is no key of the map and stops here. So does one with capitals after
    // its first letter, such as «COMO».
    if (!con || palabra.slice(1) !== sin.slice(1) || (signo === '¡' && !TRAS_EXCLAMACION.has(sin))) continue;
    const b = m.index + m[0].length;
    // Counted back from the end, since the sign and any blanks after it are part of the match but
    // not of the word.
    const a = b - palabra.length;
    // The rest of the question, up to 400 characters; the pattern also matches nothing, so `exec`
    // cannot give null.
    const resto = /^[^?!\n]*/.exec(t.slice(b, b + 400))![0];
    // A comma or a second, accented question word suggests that this one only introduces a clause:
    // «¿Cuando llegues, me avisas?» is left alone, «¿Como estás?» is reported.
    if (DUDOSOS.has(sin) && (resto.includes(',') || CON_TILDE.test(resto))) continue;
    const bien = comoEra(con, palabra);
    const mensaje =
      sin === 'porque'
        ? 'En una pregunta es «por qué», separado y con tilde («porque» responde).'
        : `«${bien}» lleva tilde cuando pregunta o exclama.`;
    yield aviso(t, a, b, mensaje, [a, b, bien]);
  }
}

const MESES =
  'Enero|Febrero|Marzo|Abril|Mayo|Junio|Julio|Agosto|Septiembre|Setiembre|Octubre|Noviembre|Diciembre'.split('|');
const DIAS = 'Lunes|Martes|Miércoles|Miercoles|Jueves|Viernes|Sábado|Sabado|Domingo'.split('|');
/**
 * Case counts here: «marzo» and «MARZO» do not match, only the capital followed by small letters.
 */
const FECHA = new RegExp(`(?<![${LET}])(?:${[...MESES, ...DIAS].join('|')})(?![${LET}])`, 'g');

/** A street, a square, a school or a feast that bears the name. */
const LUGAR = new RegExp(
  `(?<![${LET}])(?:c/|(?:calle|plaza|plazuela|avenida|avda|av|paseo|parque|puente|estación|barrio|colegio|escuela|instituto|hospital|fiestas?|revolución|movimiento)(?![${LET}]))`,
  'i',
);

/**
 * Anchored at the end of the text before the name, so the word must stand right next to it; the
 * lookbehind keeps «papel» from passing as «el».
 */
const tras = (palabras: string): RegExp => new RegExp(`(?<![${LET}])(?:${palabras})${HUECO}+$`, 'i');
const DETERMINA = tras('el|los|este|cada|pr[óo]ximo|pasado|al|del|todos los');
/** «el Domingo» may be the day of a feast. */
const DETERMINA_DOMINGO = tras('cada|este|pr[óo]ximo|pasado|los|todos los');
const FIESTA = /^\s+(?:Santo|de (?:Ramos|Resurrecci[óo]n|Ceniza|Pascua|Pentecost[ée]s))(?!\p{L})/u;

/**
 * One side is enough: «5 de» before the month, or «de 2024» after it.
 */
const mesEnFecha = (antes: string, despues: string): boolean =>
  /(?<!\d)\d{1,2}\s+de\s+$/i.test(antes) || /^\s+de\s+\d{4}(?!\d)/.test(despues);
/**
 * «el Lunes» is reported, but «el Domingo» needs a clearer word before it, such as «cada» or
 * «este».
 */
const diaEnFecha = (dia: string, antes: string, despues: string): boolean =>
  !FIESTA.test(despues) && (dia === 'Domingo' ? DETERMINA_DOMINGO : DETERMINA).test(antes);

export function* mayusculaFecha(t: string): Generator<Aviso> {
  for (const { 0: nombre, index: a } of t.matchAll(FECHA)) {
    const b = a + nombre.length;
    // These windows bound the work for each match; a street name farther back than 40 characters
    // is not seen.
    const [antes, despues] = [t.slice(Math.max(0, a - 40), a), t.slice(b, b + 30)];
    if (empiezaFrase(t, a) || renglonEnMayusculas(t, a) || LUGAR.test(antes)) continue;
    const mes = MESES.includes(nombre);
    if (!(mes ? mesEnFecha(antes, despues) : diaEnFecha(nombre, antes, despues))) continue;
    const quienes = mes ? 'Los meses' : 'Los días de la semana';
    const mensaje = `${quienes} se escriben con minúscula en español (salvo al empezar una frase, o en el nombre de una fiesta o de una calle).`;
    yield aviso(t, a, b, mensaje, [a, b, nombre.toLowerCase()]);
  }
}
