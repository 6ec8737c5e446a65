const LETRAS = 26;

/** «AA» is 26. */
export function colNum(letras: string): number {
  let n = 0;
  for (const letra of letras.toUpperCase()) n = n * LETRAS + letra.charCodeAt(0) - 64;
  return n - 1;
}

export function colLetras(c: number): string {
  let letras = '';
  for (let n = c + 1; n > 0; n = Math.floor((n - 1) / LETRAS)) {
    letras = String.fromCharCode(65 + ((n - 1) % LETRAS)) + letras;
  }
  return letras;
}

/** «B7» */
export const ref = (c: number, r: number): string => `${colLetras(c)}${r + 1}`;
