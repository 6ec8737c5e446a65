import type { Sucesion } from './lecturas';

/** «aₙ := a₁ + 2(n − 1)», when n has no value: here a sequence is a function of n. «aₙ₋₁ + 2» is none. */
export function nombreDeSucesion(latex: string, sinValor: string | null): Sucesion | null {
  const [, a, corto, largo, valor] = /^([a-zA-Z])_(?:([a-z])|\{([a-z])\})\s*\\coloneq(.*)$/s.exec(latex) ?? [];
  const indice = corto ?? largo;
  return a && indice && sinValor === indice && !valor!.includes(`${a}_{${indice}`) ? { sucesion: a, indice } : null;
}

/** «a₅ + aₙ» with the terms of that sequence as a(5) + a(n); a term that is a variable of the sheet stays. */
export const conTerminos = (
  latex: string,
  { sucesion: a, indice }: Sucesion,
  esVariable: (n: string) => boolean,
): string =>
  latex.replace(
    new RegExp(`(?<![a-zA-Z\\\\])${a}_(?:\\{(${indice}|\\d+)\\}|([${indice}\\d]))`, 'g'),
    (escrito, largo?: string, corto?: string) => {
      const k = largo ?? corto!;
      return esVariable(`${a}_${k}`) && k !== indice ? escrito : `${a}\\left(${k}\\right)`;
    },
  );
