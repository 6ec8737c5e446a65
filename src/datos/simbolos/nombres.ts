import { ensenaNombres } from '../../kits/hablada';
import { FUENTES_SIMBOLOS } from './familias';
import type { FamiliaSimbolos } from './tipos';

export const SYMBOL_FAMILIES: readonly FamiliaSimbolos[] = FUENTES_SIMBOLOS.map(({ filas, ...familia }) => ({
  ...familia,
  items: filas.map((fila) => (typeof fila === 'string' ? fila : fila[0])),
}));

/** A symbol's name, and what it means. */
export interface NombreSimbolo {
  n: string;
  d: string;
}

const simbolos = new Map<string, NombreSimbolo>();
for (const fila of FUENTES_SIMBOLOS.flatMap((familia) => familia.filas))
  if (typeof fila !== 'string') simbolos.set(fila[0], { n: fila[1], d: fila[2] });

/** «Flecha doble» in the middle of a formula is «flecha doble»; Δ and δ keep what tells them apart. */
const enFrase = (nombre: string): string => nombre.charAt(0).toLowerCase() + nombre.slice(1);
ensenaNombres(
  [...simbolos].flatMap(([latex, { n }]) => {
    const orden = /^\\([a-zA-Z]+)\s*$/.exec(latex)?.[1];
    return orden ? [[orden, enFrase(n)] as const] : [];
  }),
);

/** Buttons that insert a command behind which a letter may follow write it with a space. */
const deSimbolo = (latex: string): NombreSimbolo | null => simbolos.get(latex) ?? simbolos.get(latex.trimEnd()) ?? null;

/** A line with the command, for who wants to learn it: only short commands without slots. */
const lineaLatex = (latex: string): string =>
  latex.startsWith('\\') && !/#[?@0]/.test(latex) && latex.length <= 24 ? `\nLaTeX: ${latex}` : '';

/** What each symbol is called and what it means. */
export const NombresSimbolos = {
  tabla: simbolos as ReadonlyMap<string, NombreSimbolo>,
  cuantos: simbolos.size,
  de: deSimbolo,
  /** Text of the tooltip. */
  globo(latex: string, etiqueta?: string): string {
    const entrada = deSimbolo(latex);
    return entrada ? `${entrada.n}\n${entrada.d}${lineaLatex(latex)}` : etiqueta || latex;
  },
  /** Accessible name of the button. */
  aria: (latex: string, etiqueta?: string): string => `Insertar ${deSimbolo(latex)?.n ?? (etiqueta || latex)}`,
  faltan: (lista: readonly string[]): string[] => lista.filter((latex) => !deSimbolo(latex)),
};
