import { isQuantity } from '../../core/evaluador/valores';
import { valorAqui } from './asigna';
import type { Duda } from './lecturas';
import type { EstadoFormula } from './vista';

/** s′ in a formula, but not s″ nor s′(x). */
export const primaDe = (letra: string): RegExp => {
  const escrita = letra.replace(/_(\w+)/, '_(?:$1|\\{$1\\})');
  return new RegExp(
    `(?<![a-zA-Z\\\\])${escrita}\\s*(?:\\^\\{\\\\prime\\}|\\^\\\\prime(?![a-z])|['′’](?!['′’]))(?!\\()`,
    'g',
  );
};

/** The textbook's s′ as s₂, or the next number that is free; null when none is. */
export function sinPrima(letra: string, ocupada: (nombre: string) => boolean): string | null {
  const base = letra.replace(/_.*/, '');
  return [2, 3, 4, 5, 6, 7, 8, 9].map((n) => `${base}_${n}`).find((nombre) => !ocupada(nombre)) ?? null;
}

const CON_PRIMA = /(?<![a-zA-Z\\])([a-zA-Z])\^(?:\{\\prime\}|\\prime(?![a-z]))(?!\\left\()/g;

/** «1/s′ = 1/f − 1/s»: a length that the sheet gives has no derivative there, and no slope is written below a 1. */
export function otraConPrima(e: EstadoFormula): Duda[] | null {
  const { latex, lastResult } = e;
  if (!lastResult?.needsSymbolic) return null;
  for (const [, letra] of latex.matchAll(CON_PRIMA)) {
    const valor = valorAqui(letra!, e);
    const esMedida = isQuantity(valor) && !valor.isDimensionless();
    if (!esMedida && !latex.includes(`\\frac{1}{${letra}^{\\prime}}`)) continue;
    const otra = sinPrima(letra!, (n) => latex.includes(n) || valorAqui(n, e) !== undefined);
    if (!otra) continue;
    return [
      {
        aviso: `«${letra}′» se leyó como la derivada de «${letra}».`,
        aLaVista: true,
        otra: {
          boton: `Es otra letra: ${otra}`,
          latex: latex.replace(primaDe(letra!), otra),
          ayuda: `Escribe ${otra} donde dice ${letra}′`,
        },
      },
    ];
  }
  return null;
}
