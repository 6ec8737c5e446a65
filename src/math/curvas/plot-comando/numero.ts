const DECIMAL = String.raw`(?:\d+(?:\.\d*)?|\.\d+)(?:e[+-]?\d+)?`;
const INFINITO = /^([+-]?)\s*(?:inf|∞|infinito)$/i;
const SOLO = new RegExp(`^[+-]?${DECIMAL}$`, 'i');
const DE_PI = new RegExp(`^([+-]?)\\s*(${DECIMAL})?\\s*\\*?\\s*(?:pi|π)(?:\\s*/\\s*(${DECIMAL}))?$`, 'i');
const FRACCION = new RegExp(`^([+-]?${DECIMAL})\\s*/\\s*(${DECIMAL})$`, 'i');

/** A number as a teacher writes the end of an interval: 1,5, 3/4, -pi/2, 2π, ∞. Null when it is none. */
export function numero(escrito: string): number | null {
  const t = escrito.trim().replaceAll('−', '-').replaceAll(',', '.');
  const infinito = INFINITO.exec(t);
  if (infinito) return infinito[1] === '-' ? Number.NEGATIVE_INFINITY : Number.POSITIVE_INFINITY;
  if (SOLO.test(t)) return Number(t);
  const pi = DE_PI.exec(t);
  if (pi) return ((pi[1] === '-' ? -1 : 1) * Number(pi[2] ?? 1) * Math.PI) / Number(pi[3] ?? 1);
  const fraccion = FRACCION.exec(t);
  return fraccion ? Number(fraccion[1]) / Number(fraccion[2]) : null;
}
