import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion } from '../../regions/lab';

/** What was typed into a field, as LaTeX, in the way it is calculated. */
export const formulaTex = (escrito: string): string => TexFmt.texto(escrito);

/** A function's formula as it was typed, without the «y =» that may stand before it. */
export const funcionTex = (escrito: string): string => formulaTex(escrito.replace(/^[^=]*=/, ''));

const CONSTANTES = new Set(['pi', 'π', 'e', 'sqrt', 'raiz', 'ln']);

/** A number as it was typed where that says more than its digits, as π/2 does; names of the sheet show their value. */
export function numeroTex(lab: LabRegion, escrito: string, x: number): string {
  const nombres = escrito.match(/[\p{L}_][\p{L}\d_]*/gu) ?? [];
  const sabidos = nombres.every((n) => CONSTANTES.has(n) && !lab.doc.graph.esVariable(n));
  return nombres.length && sabidos ? formulaTex(escrito) : LabRegion.cifTex(x);
}
