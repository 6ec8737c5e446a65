/*
 * Builds the sign table of a factored quotient: the factors of numerator and denominator become
 * rows, and the pieces between critical points become columns. `mapa` fixes the column order for
 * everything, so it must run from left to right. With n critical points each row holds n + 1 signs
 * and n marks at the points. The total row is written from the `signos` handed in, not multiplied
 * from the rows.
 */
import { polEscrito } from './poli';
import { igual, MINF, PINF } from './punto';
import { escribe, rEs1, rSig } from './rac';
import type { Raices, Raiz } from './raices';
import type { Escrito, FilaSignos, Punto, TablaSignos } from './tipos';

/** A critical point with its multiplicity as a root of the numerator and of the denominator. */
export interface Entrada {
  pt: Punto;
  mP: number;
  mQ: number;
}

const signo = (s: number): string => (s < 0 ? '−' : '+');

/** The inside of the factor that vanishes at a point: "x − 2", "x + √3", "x − (1 − √2)". */
export function binomio(v: string, pt: Punto): Escrito {
  if (pt.x === 0) return { txt: v, tex: v };
  // This test comes before the one for a leading minus: −1 + √2 would otherwise turn into x + 1 +
  // √2. Reading stops at the first parenthesis, so a sum inside a function's argument does not
  // count.
  if (/^[^(]* [+−] /.test(pt.txt)) return { txt: `${v} − (${pt.txt})`, tex: `${v}-\\left(${pt.tex}\\right)` };
  // The first character is cut from both writings, so `tex` must begin with its minus too.
  return pt.txt.startsWith('−')
    ? { txt: `${v} + ${pt.txt.slice(1)}`, tex: `${v}+${pt.tex.slice(1)}` }
    : { txt: `${v} − ${pt.txt}`, tex: `${v}-${pt.tex}` };
}

/** A factor with its power. A letter needs no parentheses, nor does what stands alone. */
export function potencia({ txt, tex }: Escrito, mult: number, sola = false): Escrito {
  const abierta = sola || /^\p{L}+$/u.test(txt);
  return {
    txt: (abierta ? txt : `(${txt})`) + (mult > 1 ? `^${mult}` : ''),
    tex: (abierta ? tex : `\\left(${tex}\\right)`) + (mult > 1 ? `^{${mult}}` : ''),
  };
}

function filaRaiz(raiz: Raiz, i: number, mapa: readonly Entrada[], v: string, denominador: boolean): FilaSignos {
  const { txt: rot, tex } = potencia(binomio(v, raiz.pt), raiz.mult);
  const impar = raiz.mult % 2 === 1;
  // An odd power is negative up to its own point: for x − 2 with critical points 1 and 2, i is 1
  // and the signs are −, −, +. An even power is + on both sides.
  const signos = Array.from({ length: mapa.length + 1 }, (_, j) => signo(impar && j <= i ? -1 : 1));
  return {
    rot,
    tex,
    signos,
    ceros: mapa.map((_, j) => (j === i ? (denominador ? '∄' : '0') : signos[j]!)),
    denominador,
  };
}

function filasDe(r: Raices, mapa: readonly Entrada[], v: string, denominador: boolean): FilaSignos[] {
  const fija = (s: number, resto: Pick<FilaSignos, 'rot' | 'tex' | 'constante' | 'sinRaices'>): FilaSignos => ({
    ...resto,
    signos: Array.from({ length: mapa.length + 1 }, () => signo(s)),
    ceros: mapa.map(() => signo(s)),
    denominador,
  });
  const filas: FilaSignos[] = [];
  if (!rEs1(r.lead)) {
    const rot = denominador ? 'coef. del denominador' : 'coeficiente principal';
    filas.push(fija(rSig(r.lead), { rot, tex: escribe(r.lead).tex, constante: true }));
  }
  for (const raiz of r.raices) {
    const suya = mapa.findIndex((e) => e.pt === raiz.pt);
    const i = suya >= 0 ? suya : mapa.findIndex((e) => igual(e.pt, raiz.pt));
    filas.push(filaRaiz(raiz, i, mapa, v, denominador));
  }
  if (r.irreducible) {
    const { txt, tex } = polEscrito(r.irreducible, v);
    // The row is + throughout, which holds only while the leading coefficient carries the sign and
    // this factor stays positive.
    filas.push(fija(1, { rot: txt, tex, sinRaices: true }));
  }
  return filas;
}

/** One row for each factor, one column for each piece of the line; the last row is their product. */
export function tablaDeSignos(
  factP: Raices,
  factQ: Raices,
  mapa: readonly Entrada[],
  signos: readonly number[],
  v: string,
): TablaSignos {
  const cortes = [MINF, ...mapa.map((e) => e.pt), PINF];
  // `slice(1)` shifts the list by one, so b is the right end of piece j and `cortes[j]` its left
  // end.
  const columnas = cortes.slice(1).map((b, j) => {
    const a = cortes[j]!;
    // A decimal comma in either end calls for a semicolon: (0,5; 2).
    const separa = `${a.txt}${b.txt}`.includes(',') ? '; ' : ', ';
    return { txt: `(${a.txt}${separa}${b.txt})`, tex: `\\left(${a.tex},\\ ${b.tex}\\right)` };
  });
  const hayQ = factQ.raices.length > 0 || !rEs1(factQ.lead) || factQ.irreducible !== null;
  const total: FilaSignos = {
    rot: 'signo del resultado',
    tex: null,
    signos: signos.map(signo),
    ceros: mapa.map((e) => (e.mQ ? '∄' : '0')),
    total: true,
  };
  return {
    columnas,
    filas: [...filasDe(factP, mapa, v, false), ...(hayQ ? filasDe(factQ, mapa, v, true) : [])],
    total,
    puntos: mapa.map(({ pt, mQ }) => ({ txt: pt.txt, tex: pt.tex, x: pt.x, polo: mQ > 0 })),
  };
}
