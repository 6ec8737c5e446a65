import { punto } from '../../../core/comun/texto';

/** (1,5; 2), and (1,5, 2), whose second comma has a blank behind it; (2,3) has two whole numbers. */
const PAR =
  /\(\s*([+\-−]?\d+(?:[.,]\d+)?)\s*(?:;\s*|,\s+)([+\-−]?\d+(?:[.,]\d+)?)\s*\)|\(\s*([+\-−]?\d+(?:\.\d+)?)\s*,\s*([+\-−]?\d+(?:\.\d+)?)\s*\)/g;

/** «(2, 3), (4, 5)» as data: its commas separate coordinates. Null when anything else stands there. */
export function puntosEscritos(texto: string): string | null {
  const pares = [...texto.matchAll(PAR)].map(([, a, b, c, d]) =>
    [a ?? c, b ?? d].map((n) => punto(n!).replace('−', '-')).join(', '),
  );
  return pares.length > 0 && /^[\s,;]*$/.test(texto.replace(PAR, '')) ? pares.join('; ') : null;
}
