const ABREN = '([{';
const CIERRAN = ')]}';

/** A written form taken apart: "integral(f, x): la primitiva" → "integral", ["f", "x"], ": la primitiva". */
export interface Forma {
  nombre: string;
  casillas: string[];
  /** What follows the closing parenthesis. */
  resto: string;
}

/** Takes a written form, or an example, apart at its first call. Commas inside other brackets separate nothing. */
export function leeForma(forma: string): Forma {
  const abre = forma.indexOf('(');
  if (abre < 0) return { nombre: forma.trim(), casillas: [], resto: '' };
  const casillas: string[] = [];
  let hondo = 0;
  let desde = abre + 1;
  let i = desde;
  for (; i < forma.length; i++) {
    const c = forma[i]!;
    if (ABREN.includes(c)) hondo++;
    else if (CIERRAN.includes(c) && hondo-- === 0) break;
    else if (c === ',' && hondo === 0) {
      casillas.push(forma.slice(desde, i).trim());
      desde = i + 1;
    }
  }
  const ultima = forma.slice(desde, i).trim();
  if (ultima || casillas.length) casillas.push(ultima);
  return { nombre: forma.slice(0, abre).trim(), casillas, resto: forma.slice(i + 1) };
}
