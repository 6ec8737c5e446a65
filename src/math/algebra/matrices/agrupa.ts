import * as C from '../../../core/numerico/complejo';
import { type RaizExacta, razon } from '../../../core/numerico/enteros';

/** How far apart, relative to their size, rounding may drive the copies of one root. */
const LEJOS = 1e-3;

/** Whether p and its first m − 1 derivatives are, at z, no more than the noise of the coefficients. */
function esMultiple(c: readonly number[], z: C.Complejo, m: number, ruido: number): boolean {
  const t = C.modulo(z);
  for (let j = 0; j < m; j++) {
    let [valor, talla] = [C.complejo(0), 0];
    for (let k = c.length - 1; k >= j; k--) {
      let binomio = 1;
      for (let i = 0; i < j; i++) binomio = (binomio * (k - i)) / (i + 1);
      valor = C.suma(C.por(valor, z), C.complejo(binomio * c[k]!));
      talla = talla * t + binomio * Math.abs(c[k]!);
    }
    if (C.modulo(valor) > ruido * talla) return false;
  }
  return true;
}

function media(grupo: readonly RaizExacta[]): RaizExacta {
  const mult = grupo.reduce((s, z) => s + z.mult, 0);
  const suma = (parte: 're' | 'im') => grupo.reduce((s, z) => s + z[parte] * z.mult, 0) / mult;
  return { re: suma('re'), im: suma('im'), mult };
}

/** Joins the roots that only the rounding of the coefficients has split. */
export function junta(raices: readonly RaizExacta[], p: readonly bigint[], ruido: number): RaizExacta[] {
  const c = p.map((x) => razon(x, p.at(-1)!));
  const libres = [...raices];
  const distintas: RaizExacta[] = [];
  while (libres.length) {
    const z = libres.shift()!;
    const cerca = libres
      .filter((w) => C.modulo(C.resta(w, z)) <= LEJOS * C.modulo(z))
      .sort((a, b) => C.modulo(C.resta(a, z)) - C.modulo(C.resta(b, z)));
    // The largest group that stands as one root; a group of several is tried before its parts.
    while (cerca.length && !esMultiple(c, media([z, ...cerca]), cerca.length + z.mult, 1e3 * ruido)) cerca.pop();
    for (const w of cerca) libres.splice(libres.indexOf(w), 1);
    distintas.push(media([z, ...cerca]));
  }
  return distintas;
}
