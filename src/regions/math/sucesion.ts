/** The a of «aₙ := a₁ + 2(n − 1)», when n has no value: here a sequence is a function of n. «aₙ₋₁ + 2» is none. */
export function nombreDeSucesion(latex: string, sinValor: string | null): string | null {
  const [, a, valor] = /^([a-zA-Z])_(?:n|\{n\})\s*\\coloneq(.*)$/s.exec(latex) ?? [];
  return a && sinValor === 'n' && !valor!.includes(`${a}_{n`) ? a : null;
}

/** «a₅ + aₙ» with the terms of that sequence as a(5) + a(n); a term that is a variable of the sheet stays. */
export const conTerminos = (latex: string, a: string, esVariable: (nombre: string) => boolean): string =>
  latex.replace(
    new RegExp(`(?<![a-zA-Z\\\\])${a}_(?:\\{(n|\\d+)\\}|([n\\d]))`, 'g'),
    (escrito, largo?: string, corto?: string) => {
      const k = largo ?? corto!;
      return esVariable(`${a}_${k}`) && k !== 'n' ? escrito : `${a}\\left(${k}\\right)`;
    },
  );
