import { nombreUnico } from '../../../core/grafo/nombres';
import { GRIEGA_A_LATEX, NOMBRE_GRIEGO } from '../../../core/lenguaje/griegas';
import { recuerda } from '../../../core/unidades/memo';
import { BRVLATEX } from '../../formulas/latex';
import { plano as limpio } from '../tarjeta/nombres';

/** A name that a written solution reads or defines. */
export interface Nombre {
  /** One or two letters, or the LaTeX name of a Greek one. */
  base: string;
  sub: string;
  /** An arrow over a vector, a hat over a unit one; a scalar has neither. */
  sobre?: 'vec' | 'hat';
  /** The same without the letter that ends it: names made from it get theirs once. */
  crudo?: Nombre;
}

export const escalar = (base: string, sub = ''): Nombre => ({ base, sub });
export const vector = (base: string, sub = ''): Nombre => ({ base, sub, sobre: 'vec' });

const GRIEGAS: ReadonlySet<string> = new Set([...GRIEGA_A_LATEX.values(), ...NOMBRE_GRIEGO.values()]);

const letras = (base: string): string =>
  GRIEGAS.has(base) ? `\\${base}` : base.length > 1 ? `\\mathrm{${base}}` : base;

export const tex = ({ base, sub, sobre }: Nombre): string =>
  `${sobre ? `\\${sobre}{${letras(base)}}` : letras(base)}${sub ? `_{${sub}}` : ''}`;

const llano = recuerda((latex: string) => nombreUnico(BRVLATEX.aPlano(latex)));

/** The name as the sheet knows it. */
export const plano = (n: Nombre): string => llano(tex(n));

/** Letters and digits alone: the subscript of what belongs to it. */
export const marca = ({ crudo, base, sub }: Nombre): string => (crudo ? marca(crudo) : base + sub);

export const con = (n: Nombre, cola: string): Nombre => ({ ...n, sub: n.sub + cola });

const NOMBRE = /^(\p{L}[A-Za-z]*)(?:_([A-Za-z\d]+))?$/u;

/** The name that a vector or a result carries; null when formulas could not read it. */
export function nombreDe(texto: string, sobre?: Nombre['sobre']): Nombre | null {
  const [, letra = '', sub = ''] = NOMBRE.exec(limpio(texto)) ?? [];
  const base = GRIEGA_A_LATEX.get(letra) ?? letra;
  if (!/^[A-Za-z]+$/.test(base) || (base.length > 2 && !GRIEGAS.has(base))) return null;
  return { base, sub, ...(sobre && { sobre }) };
}
