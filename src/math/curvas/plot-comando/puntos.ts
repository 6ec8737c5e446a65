import { punto } from '../../../core/comun/texto';

/** What may stand behind the digits of a number: 3/4, 2,5·10⁻³, 25e-4. */
export const CON_ORDEN = String.raw`(?:[eE][+\-−]?\d+|\s*[·×*]\s*10(?:\^[+\-−]?\d+|[⁻⁰¹²³⁴-⁹]+)|/\d+)?`;
const con = (decimal: string): string => String.raw`\s*([+\-−]?\d+(?:${decimal}\d+)?${CON_ORDEN})\s*`;

/** (1,5; 2), and (1,5, 2), whose second comma has a blank behind it; (2,3) has two whole numbers. */
const PAR = new RegExp(
  String.raw`\(${con('[.,]')}(?:;|,(?=\s))${con('[.,]')}\)|\(${con(String.raw`\.`)},${con(String.raw`\.`)}\)`,
  'g',
);

/** «(2, 3), (4, 5)» as data: its commas separate coordinates. Null when anything else stands there. */
export function puntosEscritos(texto: string): string | null {
  const pares = [...texto.matchAll(PAR)].map(([, a, b, c, d]) =>
    [a ?? c, b ?? d].map((n) => punto(n!).replaceAll('−', '-')).join(', '),
  );
  return pares.length > 0 && /^[\s,;]*$/.test(texto.replace(PAR, '')) ? pares.join('; ') : null;
}
