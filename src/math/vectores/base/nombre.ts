import { GRIEGA_A_LATEX } from '../../../core/lenguaje/griegas';

/** A vector's name as its label shows it: F_{1} is F with the subscript 1. */
export function partesRotulo(nombre: string): { base: string; sub: string } {
  const [base = '', ...resto] = nombre.split('_');
  return { base: base.trim(), sub: resto.join('_').replace(/[{}]/g, '').trim() };
}

const baseTex = (base: string): string => {
  const griega = GRIEGA_A_LATEX.get(base);
  if (griega) return `\\${griega}`;
  return [...base].length > 1 ? `\\mathrm{${base}}` : base;
};

/** The name with its arrow: F_1 is \vec{F}_{1}. */
export function rotuloTex(nombre: string): string {
  const { base, sub } = partesRotulo(nombre);
  return `\\vec{${baseTex(base)}}${sub ? `_{${sub}}` : ''}`;
}
