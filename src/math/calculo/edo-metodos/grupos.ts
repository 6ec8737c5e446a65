import * as C from '../../../core/numerico/complejo';
import { deriva, evaluaC } from '../../../core/numerico/polinomio';
import { limpiaCoefs } from './raices';

/** Of a conjugate pair only the member with im > 0. */
export interface RaizAgrupada {
  re: number;
  im: number;
  mult: number;
}

const TOL = 1e-5;

/** How far apart the m copies of a root may come out: floating point cannot tell them better than ε^(1/m). */
const tolGrupo = (tol: number, m: number, modulo: number): number =>
  Math.max(tol, 4 * Number.EPSILON ** (1 / m)) * Math.max(1, modulo);

/** Whether the polynomial and its first m − 1 derivatives vanish at z, beside the size of their terms. */
function esMultiple(p: readonly number[], z: C.Complejo, m: number): boolean {
  const modulo = C.modulo(z);
  let q = p;
  for (let k = 0; k < m; k++) {
    const talla = q.reduce((s, c, i) => s + Math.abs(c) * modulo ** i, 0);
    if (!(C.modulo(evaluaC(q, z)) <= 1e-9 * talla)) return false;
    q = deriva(q);
  }
  return true;
}

/** An m-fold root is a simple one of the derivative m − 1, where Newton's method finds all its digits. */
function pule(p: readonly number[], g: RaizAgrupada, tol: number): RaizAgrupada {
  let q = p;
  for (let k = 1; k < g.mult; k++) q = deriva(q);
  const dq = deriva(q);
  let z: C.Complejo = g;
  for (let i = 0; i < 60; i++) {
    const paso = C.entre(evaluaC(q, z), evaluaC(dq, z));
    if (!Number.isFinite(paso.re + paso.im)) break;
    z = C.resta(z, paso);
    if (C.modulo(paso) <= Number.EPSILON * C.modulo(z)) break;
  }
  const cerca = C.modulo(C.resta(z, g)) <= 2 * tolGrupo(tol, g.mult, C.modulo(g));
  // Across the real axis lies the conjugate.
  return cerca && z.im > 0 === g.im > 0 ? { re: z.re, im: z.im, mult: g.mult } : g;
}

function centro(raices: readonly C.Complejo[], tol: number): RaizAgrupada {
  const mult = raices.length;
  const re = raices.reduce((s, z) => s + z.re, 0) / mult;
  const im = raices.reduce((s, z) => s + z.im, 0) / mult;
  return { re, im: Math.abs(im) <= tolGrupo(tol, mult, Math.abs(re)) ? 0 : im, mult };
}

/**
 * The distinct roots with their multiplicities, by real part and then by imaginary part. With the coefficients
 * (highest degree first) a group counts only where the polynomial confirms it.
 */
export function agrupaRaices(raices: readonly C.Complejo[], tol = TOL, coefs?: readonly number[]): RaizAgrupada[] {
  const t = tol > 0 ? tol : TOL;
  const p = coefs && limpiaCoefs(coefs, 'agrupaRaices').reverse();
  const grupos: RaizAgrupada[] = [];
  let libres = [...raices];
  for (let m = raices.length; m > 1; m--) {
    for (const z of raices) {
      if (!libres.includes(z)) continue;
      const radio = tolGrupo(t, m, C.modulo(z));
      const juntas = libres.filter((otra) => C.modulo(C.resta(otra, z)) <= radio);
      if (juntas.length < m) continue;
      let grupo = centro(juntas, t);
      if (p) grupo = pule(p, grupo, t);
      if (p && !esMultiple(p, grupo, grupo.mult)) continue;
      libres = libres.filter((otra) => !juntas.includes(otra));
      grupos.push(grupo);
    }
  }
  return [...grupos, ...libres.map(({ re, im }) => ({ re, im, mult: 1 }))]
    .filter((g) => g.im >= 0)
    .sort((a, b) => a.re - b.re || a.im - b.im);
}
