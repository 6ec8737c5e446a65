/** Engine text and how tightly it binds. */
export interface Escrito {
  t: string;
  p: number;
}
export const [LOGICO, COMPARA, SUMA, PRODUCTO, POTENCIA, ATOMO] = [0, 1, 2, 3, 4, 5];

export const atomo = (t: string): Escrito => ({ t, p: ATOMO });

/** A name, a number, a call, or what one pair of parentheses holds. */
function unaPieza(t: string): boolean {
  const abre = /^[\p{L}\p{N}_.]*/u.exec(t)![0].length;
  let hondo = 0;
  for (let k = abre; k < t.length; k++) {
    if (t[k] === '(') hondo++;
    else if (t[k] === ')') hondo--;
    if (hondo === 0) return k === t.length - 1 && t[k] === ')';
  }
  return abre === t.length;
}

/** A text made elsewhere. */
export const ajeno = (t: string): Escrito => atomo(unaPieza(t) ? t : `(${t})`);
export const con = ({ t, p }: Escrito, minimo: number): string => (p < minimo ? `(${t})` : t);
