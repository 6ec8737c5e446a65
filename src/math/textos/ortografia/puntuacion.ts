/*
 * Finds repeated words, misplaced blanks around punctuation and questions or exclamations that
 * lack their opening sign. Each generator scans the whole text with one pattern, discards matches
 * by the characters next to them, and yields a stretch to mark together with the edit, which is
 * often narrower than the stretch. Missing neighbours at the ends of the text are read as empty
 * strings or undefined, so the edges need no separate branch. The exceptions matter as much as the
 * patterns: they keep file names, notation and tables from being reported.
 */
import { aviso } from './aviso';
import {
  cierraFrase,
  esDigito,
  esEspacio,
  esLetra,
  finPalabra,
  HUECO,
  inicioPalabra,
  LET,
  mayus,
  minus,
  OBJ,
  pareceDireccion,
  sinBlancos,
} from './letras';
import type { Aviso } from './tipos';

/** Words that nobody writes twice on purpose. Those of one letter are names too: «de A a B», «en y y en z». */
const FUNCIONALES = new Set(
  `al ante con contra cual cuando de del desde donde el en entre es esta este esto estos la las le les lo los mi muy ni para
   pero por porque que se según si sin sobre son su sus tan también te tu un una unas unos ya`.split(/\s+/),
);

const PALABRA = new RegExp(`[${LET}]+`, 'g');
/**
 * A comma or a line break between two equal words makes them no repetition.
 */
const SOLO_HUECO = new RegExp(`^${HUECO}+$`);

export function* repetida(t: string): Generator<Aviso> {
  let antes: { p: string; a: number; b: number } | null = null;
  for (const { 0: p, index: a } of t.matchAll(PALABRA)) {
    const b = a + p.length;
    const doble: boolean =
      antes !== null &&
      antes.p.toLowerCase() === p.toLowerCase() &&
      FUNCIONALES.has(p.toLowerCase()) &&
      SOLO_HUECO.test(t.slice(antes.b, a)) &&
      !esDigito(t[antes.a - 1]) &&
      !esDigito(t[b]) &&
      // «de De Moivre»
      !(minus(antes.p) && mayus(p));
    // Removes from the end of the first word to the end of the second, so the first copy keeps its
    // capital: in «de de la» the edit is 2 to 5.
    if (antes && doble) yield aviso(t, antes.a, b, `«${p}» está dos veces seguidas.`, [antes.b, b, '']);
    // Forgetting the pair keeps findings apart: in «de de de» the third word starts afresh instead
    // of overlapping the first finding.
    antes = doble ? null : { p, a, b };
  }
}

const TRAS_CIERRE = /[\s.,;:)»"”]/;

/** A sign that is named in the text, or one of a formula, keeps its blank. */
function cierra(signo: string, antes: string, despues: string, luego: string): boolean {
  // Leaves alone « .5», « ...» and « .txt», where the sign belongs to what follows.
  if (signo === ',' || signo === '.') return !/[\d.]/.test(despues) && !(signo === '.' && esLetra(despues));
  if (signo === ';') return true;
  if (!esLetra(antes) || (despues && !TRAS_CIERRE.test(despues))) return false;
  // A small letter after the sign means that the sentence goes on, as in «el botón ? de cada
  // ficha»; in «¿Qué es ? Nada» the capital lets it be reported.
  return !(esEspacio(despues) && despues !== '\n' && minus(luego));
}

/**
 * The lookbehind lets a match start only at the first blank of a run. Without it, a long run with
 * no sign after it would be scanned again from each of its blanks.
 */
const HUECO_Y_SIGNO = new RegExp(`(?<!${HUECO})${HUECO}+([,.;?!])`, 'g');

export function* espacioAntes(t: string): Generator<Aviso> {
  for (const m of t.matchAll(HUECO_Y_SIGNO)) {
    const [a, b] = [m.index, m.index + m[0].length];
    const antes = t[a - 1] ?? '';
    if (!esLetra(antes) && !/[\d)\]»"”]/.test(antes)) continue;
    if (!cierra(m[1]!, antes, t[b] ?? '', t[b + 1] ?? '')) continue;
    // The edit stops at `b - 1` to keep the sign itself.
    yield aviso(t, a, b, `Antes de «${m[1]}» no va espacio.`, [a, b - 1, '']);
  }
}

const NOTACION = /:\/\/|[@\\/{}[\]=<>]/;

export function* espacioDespues(t: string): Generator<Aviso> {
  for (const { 0: signo, index: i } of t.matchAll(/[,;:.]/g)) {
    const [a, b] = [inicioPalabra(t, i), finPalabra(t, i + 1)];
    // Asks for at least two letters on each side; `b - i` counts the sign too, hence the 3.
    if (i - a < 2 || b - i < 3 || esDigito(t[a - 1]) || /[\d_(]/.test(t[b] ?? '')) continue;
    if (signo === '.' && pareceDireccion(t, i)) continue;
    if (NOTACION.test(sinBlancos(t, i))) continue;
    // A point or a colon needs stronger proof than a comma: a small letter before, then a capital
    // and a small letter after, as in «casa.Luego».
    if (signo === '.' || signo === ':') {
      // «archivo.txt», «tocada:true», «p.ej.Tal»
      if (!minus(t[i - 1]) || !mayus(t[i + 1]) || !minus(t[i + 2]) || t[a - 1] === '.') continue;
    }
    yield aviso(t, a, b, `Después de «${signo}» va un espacio.`, [i + 1, i + 1, ' ']);
  }
}

const HUECOS = new RegExp(`${HUECO}{2,}`, 'g');

export function* dobleEspacio(t: string): Generator<Aviso> {
  for (const { 0: hueco, index: a } of t.matchAll(HUECOS)) {
    const b = a + hueco.length;
    const suelto = (c: string | undefined): boolean => c === undefined || c === '\n' || c === '\t' || c === OBJ;
    // Exactly two blanks count as a slip; longer runs, and those at the edge of a line or beside a
    // tab or a formula, stay.
    if (hueco.length !== 2 || suelto(t[a - 1]) || suelto(t[b])) continue;
    yield aviso(t, a, b, 'Hay dos espacios seguidos.', [a, b, ' ']);
  }
}

/** Whole words: «podéis» is no English. */
const INGLES = new RegExp(
  `(?<![${LET}])(?:the|is|are|was|what|who|how|why|when|where|does|did|you|your|this|that|with|and|of)(?![${LET}])`,
  'i',
);
const ANTES_DE_ABRIR = /[\s«"“'(—–-]/;
const PREGUNTA_DENTRO = new RegExp(
  `,\\s+(?=(?:por\\s?qu[eé]|qu[eé]|c[oó]mo|cu[aá]ndo|d[oó]nde|cu[aá]l(?:es)?|qui[eé]n(?:es)?|cu[aá]nt[oa]s?)(?![${LET}]))`,
  'gi',
);

/** Where the question that ends at a place begins. */
function inicioPregunta(frase: string): number {
  let k = 0;
  while (k < frase.length && ANTES_DE_ABRIR.test(frase[k]!)) k++;
  // The last asking word after a comma wins: in «Si llueve, qué hacemos?» the match ends at 11,
  // right before «qué», and the sign goes there.
  const ultima = [...frase.matchAll(PREGUNTA_DENTRO)].at(-1);
  return ultima ? Math.max(k, ultima.index + ultima[0].length) : k;
}

export function* apertura(t: string): Generator<Aviso> {
  for (const { 0: signo, index: i } of t.matchAll(/[?!]/g)) {
    const palabra = inicioPalabra(t, i);
    if (i - palabra < 2 || /[\d_]/.test(t[palabra - 1] ?? '') || /[,}\]:=]/.test(t[i + 1] ?? '')) continue;
    let inicio = i;
    // Walks back to the end of the previous sentence; the point of 3.5 does not stop it.
    while (inicio > 0 && !cierraFrase(t, inicio - 1)) inicio--;
    const frase = t.slice(inicio, i);
    // Either opening sign is enough, so «¡» also serves a sentence that ends in «?».
    if (/[¿¡]/.test(frase) || INGLES.test(frase) || pareceDireccion(t, i)) continue;
    const k = inicio + inicioPregunta(frase);
    const [que, abre] = signo === '?' ? ['la pregunta', '¿'] : ['la exclamación', '¡'];
    const mensaje = `En español ${que} se abre con «${abre}». Si empieza más adelante en la frase, ponlo allí.`;
    yield aviso(t, k, i + 1, mensaje, [k, k, abre]);
  }
}

const SIGNO_Y_HUECO = new RegExp(`([¿¡])${HUECO}+(?=[${LET}])`, 'g');

export function* espacioSigno(t: string): Generator<Aviso> {
  for (const m of t.matchAll(SIGNO_Y_HUECO)) {
    const b = m.index + m[0].length;
    // Starts one past the sign, so that only the blanks are removed.
    yield aviso(t, m.index, b, `Después de «${m[1]}» no va espacio.`, [m.index + 1, b, '']);
  }
}
