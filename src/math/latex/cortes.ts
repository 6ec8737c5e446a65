import { argumento, casa, hastaNivel, saltaAire } from './lectores';
import type { Lectura, Llamada, Trozo } from './tipos';

const RELACION =
  /:=|->|=|<|>|≤|≥|≠|→|\\(?:le|leq|leqslant|ge|geq|geqslant|ne|neq|lt|gt|approx|equiv|to|rightarrow|longrightarrow|Rightarrow|implies|iff|Leftrightarrow|coloneqq?|assign)(?![A-Za-z])/y;
/** A product or cross sign, or another sum: ∇f·u is (∇f)·u, and ΣxΣy is (Σx)(Σy). */
const PRODUCTO = /[*·×]|\\(?:cdot|times|sum)(?![A-Za-z])/y;

const separa = (s: string, k: number): boolean => s[k] === ',' || s[k] === ';' || casa(RELACION, s, k) !== null;

/** The body of a sum, a product or a limit: all that follows, up to a relation or the end of the group around it. */
export function cortaEnRelacion(s: string, i: number): Trozo {
  const fin = hastaNivel(s, i, (k) => separa(s, k));
  return { txt: s.slice(i, fin), fin };
}

/** The operand of a derivative or of ∇: one term, since d/dx y + y is y′ + y. */
export function cortaTermino(s: string, i: number, hastaProducto = false): Trozo {
  const ini = saltaAire(s, i);
  const fin = hastaNivel(
    s,
    ini,
    (k) =>
      separa(s, k) || (k > ini && (s[k] === '+' || s[k] === '-')) || (hastaProducto && casa(PRODUCTO, s, k) !== null),
  );
  return { txt: s.slice(ini, fin), fin };
}

/** The scripts of a large operator, in either order. */
export function guiones(s: string, i: number): { sub: string | null; sup: string | null; fin: number } {
  const r: { sub: string | null; sup: string | null; fin: number } = { sub: null, sup: null, fin: i };
  for (let n = 0; n < 2; n++) {
    const k = saltaAire(s, r.fin);
    const cual = s[k] === '_' ? 'sub' : s[k] === '^' ? 'sup' : null;
    if (!cual || r[cual] !== null) break;
    const a = argumento(s, k + 1);
    r[cual] = a.txt;
    r.fin = a.fin;
  }
  return r;
}

/** Writes a call, up to the first argument that is missing. */
export const llamada = (c: Lectura, nombre: string, partes: (string | null)[]): void => {
  const escritas = partes.slice(0, partes.indexOf(null) < 0 ? undefined : partes.indexOf(null));
  c.sal.operando(`${nombre}(${escritas.join(', ')})`, 'llamada');
};

export const traduce = (ll: Llamada, txt: string | null): string | null => (txt === null ? null : ll.conv(txt).trim());
