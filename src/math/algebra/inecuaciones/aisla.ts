import { largoBits, type PolZ } from './enteros';
import { Crecido } from './error';
import { type Rac, rac, rCmp } from './rac';

/** A root without a repeated one: exactly c·2^s, or strictly between c·2^s and (c + 1)·2^s. */
export interface Casilla {
  c: bigint;
  s: number;
  justa: boolean;
}

const corre = (a: bigint, bits: number): bigint => (bits >= 0 ? a << BigInt(bits) : a >> BigInt(-bits));

/** The sign of p at c·2^s. */
function signoEn(p: PolZ, c: bigint, s: number): number {
  const n = p.length - 1;
  let r = 0n;
  for (let i = n; i >= 0; i--) {
    // With s < 0 everything is multiplied by 2^(−s·n) to stay whole.
    r = s >= 0 ? r * corre(c, s) + p[i]! : r * c + corre(p[i]!, -s * (n - i));
  }
  return r > 0n ? 1 : r < 0n ? -1 : 0;
}

/** p(x + 1) */
function traslada(p: bigint[]): bigint[] {
  const r = [...p];
  for (let i = 0; i < r.length; i++) for (let j = r.length - 2; j >= i; j--) r[j]! += r[j + 1]!;
  return r;
}

/** An upper bound, by Descartes, of the roots strictly between 0 and 1; 0 and 1 are exact. */
function variaciones(p: bigint[]): number {
  const q = traslada([...p].reverse());
  let [cambios, ultimo] = [0, 0];
  for (const c of q) {
    if (c === 0n) continue;
    const signo = c > 0n ? 1 : -1;
    if (ultimo && signo !== ultimo) cambios++;
    ultimo = signo;
  }
  return cambios;
}

/** 2^k above every root of p, by the size of the coefficients. */
function cota(p: PolZ): number {
  const n = p.length - 1;
  const lead = largoBits(p[n]!) - 4;
  return 1 + Math.max(...p.slice(0, n).map((c, i) => (c ? Math.ceil((largoBits(c) - lead) / (n - i)) : -1e9)));
}

/** The work that one polynomial may ask for, in digits moved: only roots that all but touch come near. */
const TRABAJO = 1e9;

/** The positive roots of a polynomial without repeated roots and with p(0) ≠ 0, ascending, each in a place of its own. */
function positivas(p: PolZ): Casilla[] {
  const n = p.length - 1;
  const k = cota(p);
  // p(2^k·x), whole: its roots of interest lie in (0, 1).
  const unidad = p.map((c, i) => corre(c, k >= 0 ? k * i : -k * (n - i)));
  const halladas: Casilla[] = [];
  const pila: { q: bigint[]; c: bigint; h: number }[] = [{ q: unidad, c: 0n, h: 0 }];
  let trabajo = 0;
  for (let t = pila.pop(); t; t = pila.pop()) {
    const { q, c, h } = t;
    trabajo += q.length ** 2 * (20 + largoBits(q[0]!) / 32);
    if (trabajo > TRABAJO) throw new Crecido();
    const v = variaciones(q);
    if (v === 1) halladas.push({ c, s: k - h, justa: false });
    if (v <= 1) continue;
    const m = q.length - 1;
    const izquierda = q.map((x, i) => x << BigInt(m - i));
    const derecha = traslada(izquierda);
    if (derecha[0] === 0n) {
      halladas.push({ c: 2n * c + 1n, s: k - h - 1, justa: true });
      derecha.shift();
    }
    pila.push({ q: izquierda, c: 2n * c, h: h + 1 }, { q: derecha, c: 2n * c + 1n, h: h + 1 });
  }
  return halladas;
}

const BITS = 58;

/** Halves the place until it is narrower than 2^−58 of the root, and than 1/(2·leading coefficient). */
function afina(p: PolZ, casilla: Casilla): Casilla {
  let { c, s } = casilla;
  if (casilla.justa) return casilla;
  const fino = -largoBits(p[p.length - 1]!) - 1;
  // The ends may be roots themselves: the sign just inside tells on which side a midpoint lies.
  const arriba = signoJunto(p, c, s);
  while (s > fino || largoBits(c) < BITS + 4) {
    [c, s] = [2n * c + 1n, s - 1];
    const signo = signoEn(p, c, s);
    if (signo === 0) return { c, s, justa: true };
    if (signo !== arriba) c -= 1n;
  }
  return { c, s, justa: false };
}

/** The sign of p immediately to the right of c·2^s. */
function signoJunto(p: PolZ, c: bigint, s: number): number {
  const signo = signoEn(p, c, s);
  // Without repeated roots the derivative decides at a root.
  return (
    signo ||
    signoEn(
      p.slice(1).map((x, i) => x * BigInt(i + 1)),
      c,
      s,
    )
  );
}

const aRac = (c: bigint, s: number): Rac => {
  const [n, d] = s >= 0 ? [corre(c, s), 1n] : [c, corre(1n, -s)];
  return { n, d };
};

export interface RaizZ {
  /** Its value, or one that no double tells apart from it. */
  valor: Rac;
  racional: boolean;
}

/** The root of a place: rational when leading coefficient times root is whole, as it must be then. */
function raizDe(p: PolZ, casilla: Casilla): RaizZ {
  const { c, s, justa } = afina(p, casilla);
  if (justa) {
    const { n, d } = aRac(c, s);
    return { valor: rac(n, d), racional: true };
  }
  const lead = p[p.length - 1]!;
  const medio = aRac(2n * c + 1n, s - 1);
  const doble = (2n * lead * medio.n) / medio.d;
  const candidata = rac((doble + 1n) / 2n, lead);
  const dentro = rCmp(aRac(c, s), candidata) < 0 && rCmp(candidata, aRac(c + 1n, s)) < 0;
  return dentro && esRaiz(p, candidata) ? { valor: candidata, racional: true } : { valor: medio, racional: false };
}

function esRaiz(p: PolZ, { n, d }: Rac): boolean {
  let r = 0n;
  let escala = 1n;
  for (let i = p.length - 1; i >= 0; i--) {
    r = r * n + p[i]! * escala;
    escala *= d;
  }
  return r === 0n;
}

/** Every real root of a polynomial with whole coefficients and without repeated roots, in no order. */
export function raicesZ(p: PolZ): RaizZ[] {
  const conCero = p[0] === 0n;
  const q = conCero ? p.slice(1) : p;
  if (q.length <= 1) return conCero ? [{ valor: rac(0), racional: true }] : [];
  // p(−x), with a positive leading coefficient.
  const espejo = q.map((c, i) => ((q.length - 1 - i) % 2 ? -c : c));
  const negativas = positivas(espejo).map((casilla) => raizDe(espejo, casilla));
  return [
    ...negativas.map(({ valor, racional }) => ({ valor: { n: -valor.n, d: valor.d }, racional })),
    ...(conCero ? [{ valor: rac(0), racional: true }] : []),
    ...positivas(q).map((casilla) => raizDe(q, casilla)),
  ];
}
