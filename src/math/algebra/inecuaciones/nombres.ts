import { exacto, suelto } from './punto';
import { type Rac, rAbs, rac, rDiv, rEs0, rLargo, rMul, rNeg, rNum, rRes, rSig, rSuma } from './rac';
import type { Escrito, Punto } from './tipos';

/** The whole part of a square root. */
function raizEntera(m: bigint): bigint {
  if (m < 2n) return m;
  let x = 1n << BigInt(Math.ceil(m.toString(2).length / 2));
  for (let y = (x + m / x) >> 1n; y < x; y = (x + m / x) >> 1n) x = y;
  return x;
}

/** The exact square root of a fraction that has one, else null. */
function raizExacta(q: Rac): Rac | null {
  if (q.n < 0n) return null;
  const [n, d] = [raizEntera(q.n), raizEntera(q.d)];
  return n * n === q.n && d * d === q.d ? { n, d } : null;
}

const PRIMOS_HASTA = 1e5;

/** m = k²·r, with every square of a number up to 10⁵ taken out of r. */
function sacaCuadrado(m: bigint): { k: bigint; r: bigint } {
  let [k, r] = [1n, m];
  for (let p = 2; p <= PRIMOS_HASTA; p += p === 2 ? 1 : 2) {
    const cuadrado = BigInt(p) ** 2n;
    if (cuadrado > r) break;
    while (r % cuadrado === 0n) [k, r] = [k * BigInt(p), r / cuadrado];
  }
  return { k, r };
}

/** Beyond it a radicand says less than the decimals. */
const RADICANDO_MAX = 10n ** 9n;

/** a + c·√r over l, as a classroom writes it: "(1 − √5)/2", "−√2". */
function nombreRadical(a: bigint, c: bigint, r: bigint, l: bigint): Escrito {
  const cAbs = c < 0n ? -c : c;
  const menos = c < 0n;
  const raiz = { txt: `${cAbs === 1n ? '' : cAbs}√${r}`, tex: `${cAbs === 1n ? '' : cAbs}\\sqrt{${r}}` };
  const cuerpo = a
    ? { txt: `${a} ${menos ? '−' : '+'} ${raiz.txt}`.replace(/^-/, '−'), tex: `${a}${menos ? '-' : '+'}${raiz.tex}` }
    : { txt: (menos ? '−' : '') + raiz.txt, tex: (menos ? '-' : '') + raiz.tex };
  if (l === 1n) return cuerpo;
  // A lone root over a number needs no parentheses, and its minus stands before the fraction.
  const solo = a === 0n;
  return {
    txt: solo ? `${cuerpo.txt}/${l}` : `(${cuerpo.txt})/${l}`,
    tex: solo && menos ? `-\\dfrac{${raiz.tex}}{${l}}` : `\\dfrac{${cuerpo.tex}}{${l}}`,
  };
}

function mcm(a: bigint, b: bigint): bigint {
  let [x, y] = [a, b];
  while (y) [x, y] = [y, x % y];
  return (a / x) * b;
}

/** The two real roots of a·x² + b·x + c, ascending, or none; the discriminant decides which form they take. */
export function raicesCuadratica(a: Rac, b: Rac, c: Rac): Punto[] {
  const disc = rRes(rMul(b, b), rMul(rac(4), rMul(a, c)));
  if (rSig(disc) < 0) return [];
  const dosA = rMul(rac(2), a);
  const centro = rDiv(rNeg(b), dosA);
  const s = raizExacta(disc);
  if (s) {
    const medio = rAbs(rDiv(s, dosA));
    return [exacto(rRes(centro, medio)), exacto(rSuma(centro, medio))];
  }
  // √(n/d) = √(n·d)/d
  const { k, r } = sacaCuadrado(disc.n * disc.d);
  const factor = rAbs(rDiv(rac(k, disc.d), dosA));
  return valores(a, b, c, disc).map((x, i) => {
    const B = i === 0 ? rNeg(factor) : factor;
    const l = mcm(centro.d, B.d);
    const nombre = r > RADICANDO_MAX ? null : nombreRadical((centro.n * l) / centro.d, (B.n * l) / B.d, r, l);
    const punto: Punto = { ...suelto(x, nombre), radical: !rLargo(disc) };
    return rEs0(centro) ? { ...punto, cuadrado: rMul(rMul(B, B), rac(r)) } : punto;
  });
}

/** The roots as doubles: the smaller one from the product of both, or its digits would cancel. */
function valores(a: Rac, b: Rac, c: Rac, disc: Rac): [number, number] {
  const raiz = Math.sqrt(rNum(disc));
  const [a1, b1] = [rNum(a), rNum(b)];
  if (b1 === 0) {
    const x = Math.sqrt(rNum(rAbs(rDiv(c, a))));
    return [-x, x];
  }
  const q = -(b1 + Math.sign(b1) * raiz) / 2;
  const [x, y] = [q / a1, rNum(c) / q];
  return x < y ? [x, y] : [y, x];
}
