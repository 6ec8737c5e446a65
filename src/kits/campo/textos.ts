import { type Campo, nucleo } from './nucleo';

const ESCAPES: Readonly<Record<string, string>> = {
  '\\': '\\textbackslash',
  '^': '\\textasciicircum',
  '~': '\\textasciitilde',
};

const escapa = (letra: string): string => ESCAPES[letra] ?? (/[{}#$%&_]/.test(letra) ? `\\${letra}` : letra);

/**
 * Of a text that was typed, the field writes some signs as commands: «{k} son» as «{k}son», since a command swallows the
 * blank behind it, and «5 €» as «5 \\euro». They are written as they are.
 */
export function escapaTextos(mf: Campo): void {
  const modelo = nucleo(mf)?.model;
  if (!modelo) return;
  for (let i = 1; i <= mf.lastOffset; i++) {
    const atomo = modelo.at(i);
    const { mode, type, value } = atomo;
    if (mode !== 'text' || !/^(?:text|mord)$/.test(type) || !value || /^[a-zA-Z\d]$/.test(value)) continue;
    const trasOrden = Object.hasOwn(ESCAPES, modelo.at(i - 1).value ?? '');
    // a command swallows any blank but a hard one
    atomo.verbatimLatex = /\s/.test(value) ? (trasOrden ? '\u00a0' : ' ') : escapa(value);
  }
}

/** In a text the field takes «$» for the beginning of a formula. */
export const escribeDolar = (mf: Campo): boolean =>
  mf.insert('\\text{\\$}', { format: 'latex', selectionMode: 'after', mode: 'math' });
