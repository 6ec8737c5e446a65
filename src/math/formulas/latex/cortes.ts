import { argumento, casa, hastaNivel, orden, saltaAire } from './lectores';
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

const OTRA_SUMA = /^(?:sum|prod)$/;

/** Whether a letter stands in the text otherwise than as the index of a sum there. */
function estaLibre(txt: string, letra: string): boolean {
  for (let k = 0; k < txt.length; ) {
    const palabra = orden(txt, k);
    if (palabra && OTRA_SUMA.test(palabra)) {
      const { sub, sup, fin } = guiones(txt, k + palabra.length + 1);
      if (sup && estaLibre(sup, letra)) return true;
      k = sub?.trimStart().startsWith(letra) ? hastaNivel(txt, fin, () => false) : fin;
    } else if (txt[k] === letra) return true;
    else k += palabra ? palabra.length + 1 : 1;
  }
  return false;
}

/**
 * The body of a sum with limits: up to a relation, as its index may stand in any term. But Σi² − (Σi)²/3 are two sums:
 * where another one begins behind a sign and nothing more has the index, the first has ended.
 */
export function cortaSuma(s: string, i: number, indice: string): Trozo {
  const todo = cortaEnRelacion(s, i);
  const [letra] = indice.trim();
  for (let k = i; letra && k < todo.fin; k++) {
    k = hastaNivel(s, k, (p) => p > i && (s[p] === '+' || s[p] === '-'));
    if (k >= todo.fin) break;
    const termino = cortaTermino(s, k + 1);
    const conSuma = /\\(?:sum|prod)(?![A-Za-z])/.test(termino.txt);
    if (conSuma && s.slice(i, k).trim() && !estaLibre(s.slice(k, todo.fin), letra))
      return { txt: s.slice(i, k), fin: k };
  }
  return todo;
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

/** One value, as the limit of an integral: a comma between two digits parts nothing there. */
export const traduce = (ll: Llamada, txt: string | null): string | null =>
  txt === null ? null : ll.conv(txt.replace(/,(?<=^[^([_]*\d,)(?=\d)/g, '.')).trim();
