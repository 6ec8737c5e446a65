import { pela } from '../../kits/dom/varios';
import { registra } from '../../torv';
import { type Categoria, CIENCIA } from './ciencia';
import { MUNDO } from './mundo';

export interface Emoji {
  ch: string;
  n: string;
  /** Search words. */
  k: string;
  /** Id of its category. */
  cat: string;
  /** What is searched: every word after a blank, without accents. */
  _q: string;
}

export interface CategoriaEmojis {
  id: string;
  nombre: string;
  icono: string;
  lista: Emoji[];
  /** Not every device draws them. */
  banderas?: true;
}

const palabras = (texto: string): string[] =>
  pela(texto)
    .split(/[^a-z0-9]+/)
    .filter(Boolean);

function lee([id, nombre, icono, filas]: Categoria): CategoriaEmojis {
  const lista = filas.split('\n').map((fila): Emoji => {
    const [, ch, n, k] = /^(\S+) (.+): (.+)$/.exec(fila)!;
    return { ch: ch!, n: n!, k: k!, cat: id, _q: ` ${palabras(`${n} ${k}`).join(' ')} ` };
  });
  return { id, nombre, icono, lista, ...(id === 'banderas' ? { banderas: true } : {}) };
}

const CATEGORIAS = [...CIENCIA, ...MUNDO].map(lee);
const TODOS = CATEGORIAS.flatMap((c) => c.lista);

/** 3 when the name begins with the word, 2 when one of its words does, 1 when only a search word does, 0 for none. */
function puntos(e: Emoji, palabra: string): number {
  if (!e._q.includes(` ${palabra}`)) return 0;
  const nombre = palabras(e.n);
  if (nombre[0]?.startsWith(palabra)) return 3;
  return nombre.some((p) => p.startsWith(palabra)) ? 2 : 1;
}

/** The emojis that each typed word begins a word of, best first. */
function buscar(texto: string, max = 60): Emoji[] {
  const escritas = palabras(texto);
  if (escritas.length === 0) return [];
  return TODOS.map((e) => ({ e, valen: escritas.map((p) => puntos(e, p)) }))
    .filter(({ valen }) => valen.every((v) => v > 0))
    .map(({ e, valen }) => ({ e, suma: valen.reduce((a, b) => a + b, 0) }))
    .sort((a, b) => b.suma - a.suma)
    .slice(0, max)
    .map(({ e }) => e);
}

const busca = (ch: string): Emoji | null => TODOS.find((e) => e.ch === ch) ?? null;

/** The list with an emoji put first. */
function anadeReciente(lista: unknown, ch: string, max = 18): string[] {
  const otros = (Array.isArray(lista) ? lista : []).filter((x): x is string => typeof x === 'string' && x !== ch);
  return [...(ch ? [ch] : []), ...otros].slice(0, max);
}

export const Emojis = { CATEGORIAS, TODOS, buscar, busca, pela, anadeReciente };

registra('Emojis', Emojis);
