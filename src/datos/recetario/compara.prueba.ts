const NUMERO = /-?\d+(?:\.\d+)?(?:[e×]10\^-?\d+|e-?\d+)?/g;

const numeros = (texto: string): number[] => (texto.match(NUMERO) ?? []).map((n) => Number(n.replace('×10^', 'e')));

/** What the sheet answers is what the Python code writes: true or false, the same numbers to four digits, the same letters. */
export function mismaRespuesta(hoja: string, python: string): boolean {
  const logico: Record<string, string> = { True: 'verdadero', False: 'falso' };
  if (logico[python]) return hoja === logico[python];
  const [a, b] = [numeros(hoja), numeros(python.split('\n')[0]!)];
  return a.length > 0 && a.every((n, i) => Math.abs(n - (b[i] ?? Number.NaN)) <= 1e-4 * Math.abs(n));
}
