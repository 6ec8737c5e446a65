import { filasConComas } from '../../math/formulas/lectura-llana';

/** Whether the bracket at the beginning is closed by the one at the end, and not before. */
function envuelta(fila: string): boolean {
  if (!/^[[(].*[\])]$/s.test(fila)) return false;
  let abiertas = 0;
  for (const c of fila.slice(0, -1)) {
    if ('[('.includes(c)) abiertas++;
    else if ('])'.includes(c) && --abiertas === 0) return false;
  }
  return true;
}

export function sinCorchetes(escrita: string): string {
  const fila = escrita.trim();
  return envuelta(fila) ? fila.slice(1, -1).trim() : fila;
}

/** Blanks separate, but not inside parentheses. */
function porBlancos(fila: string): string[] {
  const celdas = [''];
  let abiertas = 0;
  for (const c of fila) {
    if (c === '(') abiertas++;
    else if (c === ')') abiertas--;
    if (/\s/.test(c) && abiertas <= 0) celdas.push('');
    else celdas[celdas.length - 1] += c;
  }
  return celdas.filter(Boolean);
}

/** The cells of a typed row. A comma always separates: a decimal number has its point. */
export function celdasDe(escrita: string): string[] {
  const fila = sinCorchetes(escrita);
  if (!/[,\t]/.test(fila)) return porBlancos(fila);
  return fila
    .split(/[,\t]+/)
    .map((c) => c.trim())
    .filter(Boolean);
}

/** A whole matrix may come in brackets, «[1, 2; 3, 4]» or «[[1, 2], [3, 4]]», as other programs write it. */
function sinMarco(escrito: string): string {
  const texto = escrito.trim();
  if (!/[\n\r;]|\]\s*,/.test(texto) || !envuelta(texto)) return texto;
  return texto.slice(1, -1).replace(/\]\s*,/g, ']\n');
}

/** The typed rows of a matrix, one a line or between semicolons. */
export const filasDeMatriz = (texto: string): string[] =>
  filasConComas(sinMarco(texto))
    .split(/[\n\r;]/)
    .map((f) => f.trim())
    .filter(Boolean);
