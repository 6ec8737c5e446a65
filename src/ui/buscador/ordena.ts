import type { EntradaIndice } from '../../core/cinta';
import { otrosNombres } from '../../datos/otros-nombres';
import { pela } from '../../kits/dom';

/** An entry's texts as they are compared. */
interface Pelada {
  q: string;
  rot: string;
  ali: string;
  bus: string;
  /** What classrooms call it. */
  otros: readonly string[];
  /** The words of its name and its synonyms, once somebody makes a typing error. */
  palabras?: string[];
}

const peladas = new WeakMap<EntradaIndice, Pelada>();

function pelada(e: EntradaIndice): Pelada {
  let p = peladas.get(e);
  if (!p) {
    const rot = pela(e.rot);
    const otros = otrosNombres(rot);
    p = { q: [pela(e.q), ...otros].join(' '), rot, ali: pela(e.ali), bus: pela(e.bus ?? ''), otros };
    peladas.set(e, p);
  }
  return p;
}

const palabras = (texto: string): string[] => texto.split(/\s+/).filter(Boolean);

/** Whether some word of the text begins with the query. */
const palabraEmpieza = (texto: string, q: string): boolean => texto.startsWith(q) || texto.includes(` ${q}`);

/** What a name scores for a query: being called so, beginning so, having a word that does, holding it. */
function notaNombre(rot: string, q: string): number {
  if (rot === q) return 100;
  // "masa resorte" is the tab "Masa-resorte"
  const suelto = q.includes(' ') && rot.includes('-') ? rot.replaceAll('-', ' ') : rot;
  if (suelto === q) return 100;
  if (suelto.startsWith(q)) return 80;
  if (palabraEmpieza(rot, q)) return 70;
  return rot.includes(q) ? 60 : 0;
}

/** The entry only speaks of it. */
const MENCION = 10;

/** How well a query that an entry's search text holds names the entry: from 100, its name, to 10, a mention. */
function nota(e: EntradaIndice, q: string): number {
  const { rot, ali, bus, otros } = pelada(e);
  const nombre = notaNombre(rot, q);
  if (nombre === 100) return 100;
  if (` ${ali} `.includes(` ${q} `) || otros.includes(q)) return 90;
  if (nombre) return nombre;
  if (bus && palabraEmpieza(bus, q)) return 55;
  return palabraEmpieza(ali, q) || otros.some((o) => o.startsWith(q)) ? 50 : MENCION;
}

/** A loose set of words never beats the phrase: the most it reaches is 80. */
const PARTE_SUELTAS = 0.8;

/** Words that join others: where the whole phrase is not found, they need not be there. */
const ENLACES = new Set('a al con de del el en la las lo los para por que un una y'.split(' '));

/** How people begin when they say what they want to do. */
const PEDIR = new Set(
  (
    'quiero necesito puedo como hago hacer poner pon pongo escribir escribo insertar inserto meter anadir agregar ' +
    'crear cambiar calcular calculo sacar abrir ver usar'
  ).split(' '),
);

/** Words that say what kind of thing is meant: they must be there, and tell nothing of which one it is. */
const CLASES = new Set('simbolo signo letra tecla boton formula unidad constante'.split(' '));

/** One way to understand what was typed. */
interface Lectura {
  /** The query, and with two words the other way round too. */
  frases: string[];
  palabras: string[];
  /** How sure it is that this was meant. */
  peso: number;
}

/** "fracciones" as "fraccion", "raices" as "raiz". */
const enSingular = (palabra: string): string =>
  palabra.length > 4
    ? palabra
        .replace(/ces$/, 'z')
        .replace(/(?<=[lnrd])es$/, '')
        .replace(/s$/, '')
    : palabra;

function lectura(escritas: string[], peso: number): Lectura {
  const llenas = escritas.filter((p) => !ENLACES.has(p));
  const frases = [escritas.join(' ')];
  if (escritas.length === 2) frases.push(`${escritas[1]} ${escritas[0]}`);
  return { frases, palabras: llenas.length > 0 ? llenas : escritas, peso };
}

/** What is asked for, without the words of asking and what joined them to it: "calcular la media" is "media". */
function loPedido(escritas: string[]): string[] {
  const quedan = escritas.filter((p) => !PEDIR.has(p) && !CLASES.has(p));
  const primera = quedan.findIndex((p) => !ENLACES.has(p));
  return primera < 0 ? [] : quedan.slice(primera);
}

/** As it was typed, then in the singular, then only what is asked for. */
function lecturas(escritas: string[]): Lectura[] {
  const pedido = loPedido(escritas);
  const modos: [string[], number][] = [
    [escritas, 1],
    [escritas.map(enSingular), 0.85],
    [pedido, 0.6],
    [pedido.map(enSingular), 0.5],
  ];
  const vistas = new Set(['']);
  return modos.flatMap(([palabras, peso]) => {
    const texto = palabras.join(' ');
    if (vistas.has(texto)) return [];
    vistas.add(texto);
    return lectura(palabras, peso);
  });
}

function sueltas(e: EntradaIndice, palabras: string[]): number {
  const { q } = pelada(e);
  if (!palabras.every((p) => q.includes(p))) return 0;
  const dicen = palabras.filter((p) => !CLASES.has(p));
  const cuentan = dicen.length > 0 ? dicen : palabras;
  const media = cuentan.reduce((suma, p) => suma + nota(e, p), 0) / cuentan.length;
  return Math.max(1, Math.round(media * PARTE_SUELTAS));
}

function puntos(e: EntradaIndice, { frases, palabras, peso }: Lectura): number {
  const { q } = pelada(e);
  const frase = frases.find((f) => q.includes(f));
  const junta = frase ? nota(e, frase) : 0;
  // a phrase that is only mentioned may run from the name into a synonym: "abrir archivo"
  return peso * (junta > MENCION ? junta : Math.max(junta, sueltas(e, palabras)));
}

/** Whether two words differ by at most one typing error: a letter more, fewer or changed, or two that changed places. */
export function casiIgual(a: string, b: string): boolean {
  if (a === b) return true;
  if (Math.abs(a.length - b.length) > 1) return false;
  let i = 0;
  while (a[i] === b[i]) i++;
  const resto = (s: string, desde: number): string => s.slice(desde);
  if (a.length > b.length) return resto(a, i + 1) === resto(b, i);
  if (a.length < b.length) return resto(a, i) === resto(b, i + 1);
  const cruzadas = a[i] === b[i + 1] && a[i + 1] === b[i];
  return resto(a, i + 1) === resto(b, i + 1) || (cruzadas && resto(a, i + 2) === resto(b, i + 2));
}

/** Words this short are one error away from too many others. */
const CORTA = 3;

/** A word, or its beginning while it is still being typed, with one error at most. */
function parecida(escrita: string, palabra: string): boolean {
  const largo = escrita.length;
  if (casiIgual(escrita, palabra)) return true;
  return palabra.length >= largo && [-1, 0, 1].some((mas) => casiIgual(escrita, palabra.slice(0, largo + mas)));
}

/**
 * When nothing matches: the entries whose name, or a synonym, has a word one typing error away; first those with most of
 * what was typed.
 */
function rescata(entradas: readonly EntradaIndice[], escritas: string[]): EntradaIndice[] {
  const largas = escritas.filter((p) => p.length > CORTA);
  if (largas.length === 0) return [];
  // long words tell more of what is meant than short ones
  const letras = (e: EntradaIndice): number => {
    const p = pelada(e);
    p.palabras ??= palabras([p.rot, p.ali, p.bus, ...p.otros].join(' '));
    const suyas = p.palabras;
    const casi = largas.filter((l) => suyas.some((s) => parecida(l, s))).join('').length;
    return casi && escritas.reduce((n, t) => n + (suyas.includes(t) ? (ENLACES.has(t) ? 0.1 : 1) : 0), casi);
  };
  return entradas
    .map((e) => ({ e, n: letras(e) }))
    .filter(({ n }) => n > 0)
    .sort((a, b) => b.n - a.n)
    .map(({ e }) => e);
}

/** The entries that answer a query, the best first; equally good ones keep their order. */
export function ordenaBusqueda(
  entradas: readonly (EntradaIndice | null | undefined)[],
  consulta: string,
  cuantos = 9,
): EntradaIndice[] {
  const escritas = palabras(pela(consulta));
  if (escritas.length === 0) return [];
  const modos = lecturas(escritas);
  const hay = entradas.filter((e) => !!e);
  const halladas: { e: EntradaIndice; n: number }[] = [];
  for (const e of hay) {
    const n = Math.max(...modos.map((modo) => puntos(e, modo)));
    if (n > 0) halladas.push({ e, n });
  }
  if (halladas.length === 0) {
    const dichas = escritas.filter((p) => !PEDIR.has(p));
    return rescata(hay, dichas.length > 0 ? dichas : escritas).slice(0, cuantos);
  }
  return halladas
    .sort((a, b) => b.n - a.n)
    .slice(0, cuantos)
    .map(({ e }) => e);
}
