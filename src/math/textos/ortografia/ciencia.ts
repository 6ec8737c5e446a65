/*
 * Finds badly written units in a text and yields a warning with its correction for each. Every
 * generator scans with its own pattern, drops matches that the words around them excuse, and hands
 * the range and the replacement to the same helper. The shared global patterns keep no position
 * between calls, because matchAll works on a copy.
 */
import { aviso } from './aviso';
import { esLetra, finPalabra, HUECO, LET, numeroAntes, renglonEnMayusculas } from './letras';
import type { Aviso } from './tipos';
import { alguna, NOMBRES, SIMB, SIMBOLOS_SI } from './unidades';

const RE_SIMB = new RegExp(`(?<![${LET}])(?:${alguna(SIMB.keys())})(?![${LET}\\d_])`, 'g');
const GRADOS_K = new RegExp(`[°º]${HUECO}?K(?![A-Za-z])`, 'g');
const GRADOS_KELVIN = new RegExp(`(?<![${LET}])(grados?)\\s+[Kk]elvins?(?![${LET}])`, 'gi');

export function* unidadSimbolo(t: string): Generator<Aviso> {
  for (const { 0: simbolo, index: a } of t.matchAll(RE_SIMB)) {
    // A negative position means no number before it, so the letters may be no unit. In a line all
    // in capitals, a symbol in capitals proves nothing.
    if (numeroAntes(t, a) < 0 || (/^[A-Z]+$/.test(simbolo) && renglonEnMayusculas(t, a))) continue;
    const b = a + simbolo.length;
    const { que, bien } = SIMB.get(simbolo)!;
    yield aviso(t, a, b, `El símbolo ${que}.`, ...bien.map((s) => [a, b, s] as const));
  }
  for (const { 0: escrito, index: a } of t.matchAll(GRADOS_K)) {
    const b = a + escrito.length;
    yield aviso(t, a, b, 'El kelvin no lleva «°»: se escribe «K» (300 K).', [a, b, 'K']);
  }
  for (const m of t.matchAll(GRADOS_KELVIN)) {
    const b = m.index + m[0].length;
    // The plural follows the word «grados», not the number before it.
    const bien = m[1]!.toLowerCase() === 'grados' ? 'kelvins' : 'kelvin';
    yield aviso(t, m.index, b, 'La unidad es el «kelvin», sin «grados» (desde 1967).', [m.index, b, bien]);
  }
}

const NOMBRE = new RegExp(`(?<=${HUECO})(?:${alguna(NOMBRES)})(?![${LET}])`, 'g');

export function* unidadNombre(t: string): Generator<Aviso> {
  for (const { 0: nombre, index: a } of t.matchAll(NOMBRE)) {
    if (numeroAntes(t, a) < 0 || renglonEnMayusculas(t, a)) continue;
    const b = a + nombre.length;
    const mensaje = 'El nombre de una unidad va en minúscula, aunque venga de una persona («5 newtons», «20 kelvins»).';
    yield aviso(t, a, b, mensaje, [a, b, nombre.toLowerCase()]);
  }
}

/**
 * The slash before the unit is excluded, so the «m2» of «N/m2» is left alone.
 */
const AREA = new RegExp(`(?<![${LET}_/])(km|cm|mm|dm|m)\\^?([23])(?![A-Za-z\\d_])`, 'g');
const ACELERACION = new RegExp(`(?<![${LET}_])((?:km|cm|mm|m|rad)/[sh])\\^?2(?![A-Za-z\\d_])`, 'g');

export function* unidadExponente(t: string): Generator<Aviso> {
  // The whole unit is replaced, caret included: «km^2» becomes «km²».
  const volado = (a: number, escrito: string, bien: string): Aviso =>
    aviso(t, a, a + escrito.length, `El exponente de la unidad va volado: «${bien}».`, [a, a + escrito.length, bien]);
  for (const m of t.matchAll(AREA)) {
    if (numeroAntes(t, m.index) >= 0) yield volado(m.index, m[0], `${m[1]}${m[2] === '2' ? '²' : '³'}`);
  }
  // No number is required here: the slash already shows that it is a unit.
  for (const m of t.matchAll(ACELERACION)) yield volado(m.index, m[0], `${m[1]}²`);
}

const CON_PUNTO = new RegExp(`(?<=${HUECO})(?:${alguna(SIMBOLOS_SI)})\\.(?=${HUECO}[a-záéíóúüñ])`, 'g');

export function* unidadPunto(t: string): Generator<Aviso> {
  for (const { 0: escrito, index: a } of t.matchAll(CON_PUNTO)) {
    if (numeroAntes(t, a) < 0) continue;
    const b = a + escrito.length;
    // The count from the dot includes the gap, so under 3 means a word of one letter: «5 km. de»
    // gives 3 and is reported.
    const fin = finPalabra(t, b + 1);
    // «2 m. d/a = …» begins another sentence
    if (fin - b < 3 || !/^(?:[\s,;:.)»]|$)/.test(t.slice(fin, fin + 1)) || !esLetra(t[b + 1])) continue;
    const mensaje = 'Los símbolos de unidades no llevan punto (no son abreviaturas).';
    // The warning covers symbol and dot, but the change takes out the dot alone.
    yield aviso(t, a, b, mensaje, [b - 1, b, '']);
  }
}
