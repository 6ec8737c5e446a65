import { GRIEGA_A_LATEX } from '../../../core/lenguaje/griegas';
import { TORV } from '../../../torv';
import type { Caracter, Expansion } from './tipos';

/** Choices that fit in the cell's line of messages. */
const MAX_OPCIONES = 12;

/** Other names of LaTeX for a character that the table knows by one. */
const TAMBIEN: ReadonlyMap<string, string> = new Map([
  ['\\leq', '\\le'],
  ['\\geq', '\\ge'],
  ['\\ne', '\\neq'],
]);

/** The Greek letters, for a page without the table of Unicode symbols. */
const griegas = (): Caracter[] =>
  [...GRIEGA_A_LATEX].map(([c, orden]) => {
    const tex = `\\${orden}`;
    const hex = `U+${c.codePointAt(0)!.toString(16).toUpperCase().padStart(4, '0')}`;
    return { tex, c, es: TORV.NombresSimbolos?.de(tex)?.n ?? orden, hex };
  });

function fichas(): readonly Caracter[] {
  try {
    return TORV.SimbolosUnicode?.todas() ?? griegas();
  } catch {
    return griegas();
  }
}

/** The characters whose LaTeX name begins so, the shortest name first. */
export function unicodeTrasBarra(prefijo: string): Caracter[] {
  const empieza = `\\${prefijo.replace(/^\\/, '')}`;
  const halladas = new Map<string, Caracter>();
  for (const { tex, c, es, hex } of fichas()) {
    if (/^\\[A-Za-z]+$/.test(tex) && tex.startsWith(empieza) && !halladas.has(c)) halladas.set(c, { tex, c, es, hex });
  }
  return [...halladas.values()].sort((a, b) => a.tex.length - b.tex.length || (a.tex < b.tex ? -1 : 1));
}

/** What Tab makes of the name after a backslash at the end of a text; the only name that begins so is meant. */
export function expandeBarra(antes: string): Expansion | null {
  const escrito = /\\[A-Za-z]+$/.exec(antes)?.[0];
  if (!escrito) return null;
  const nombre = TAMBIEN.get(escrito) ?? escrito;
  const opciones = unicodeTrasBarra(nombre);
  const elegida = opciones.find(({ tex }) => tex === nombre) ?? (opciones.length === 1 ? opciones[0] : null);
  if (elegida) return { c: elegida.c, tex: elegida.tex, borrar: escrito.length };
  return opciones.length ? { opciones: opciones.slice(0, MAX_OPCIONES) } : null;
}
