/** A sentence of Python and what it says in Spanish; the function receives what the pattern caught. */
export type Frase = readonly [patron: RegExp, dice: string | ((...partes: string[]) => string)];

/** The first sentence that fits gives the text; null when none does. */
export function traduce(frases: readonly Frase[], mensaje: string): string | null {
  for (const [patron, dice] of frases) {
    const hallado = patron.exec(mensaje);
    if (hallado) return typeof dice === 'string' ? dice : dice(...hallado.slice(1).map((parte) => parte ?? ''));
  }
  return null;
}
