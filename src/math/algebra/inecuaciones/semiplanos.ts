import { R0, R1, type Rac, rAbs, rac, rCmp, rDiv, rEs, rEs0, rMul, rNeg, rRes, rSig, rSuma } from './rac';

/** a·x + b·y + c ≤ 0, or < 0: exact, so that no size of the numbers decides what meets. */
export interface Semiplano {
  a: Rac;
  b: Rac;
  c: Rac;
  estricto: boolean;
}

export interface PuntoQ {
  x: Rac;
  y: Rac;
}

export interface VerticeQ extends PuntoQ {
  /** The two borders that cross there. */
  de: [number, number];
}

const en = ({ a, b, c }: Semiplano, { x, y }: PuntoQ): number => rSig(rSuma(rSuma(rMul(a, x), rMul(b, y)), c));

export const contiene = (s: Semiplano, p: PuntoQ): boolean => (s.estricto ? en(s, p) < 0 : en(s, p) <= 0);

function cruce(p: Semiplano, q: Semiplano): PuntoQ | null {
  const det = rRes(rMul(p.a, q.b), rMul(q.a, p.b));
  if (rEs0(det)) return null;
  return {
    x: rDiv(rRes(rMul(p.b, q.c), rMul(q.b, p.c)), det),
    y: rDiv(rRes(rMul(q.a, p.c), rMul(p.a, q.c)), det),
  };
}

/** The corners of the region with its border, each once, in the order of their lines. */
export function vertices(lista: readonly Semiplano[]): VerticeQ[] {
  const hallados: VerticeQ[] = [];
  for (let j = 1; j < lista.length; j++) {
    for (let i = 0; i < j; i++) {
      const p = cruce(lista[i]!, lista[j]!);
      if (!p || lista.some((s) => en(s, p) > 0)) continue;
      if (!hallados.some((h) => rEs(h.x, p.x) && rEs(h.y, p.y))) hallados.push({ ...p, de: [i, j] });
    }
  }
  return hallados.sort((p, q) => p.de[0] - q.de[0] || p.de[1] - q.de[1]);
}

/** Half the side of a square that holds every crossing and the nearest point of every border. */
function alcance(lista: readonly Semiplano[]): Rac {
  let m = R1;
  const mira = (x: Rac): void => {
    if (rCmp(rAbs(x), m) > 0) m = rAbs(x);
  };
  lista.forEach((p, i) => {
    const norma = rSuma(rMul(p.a, p.a), rMul(p.b, p.b));
    mira(rDiv(rMul(p.a, p.c), norma));
    mira(rDiv(rMul(p.b, p.c), norma));
    for (const q of lista.slice(0, i)) {
      const x = cruce(p, q);
      if (x) [x.x, x.y].forEach(mira);
    }
  });
  return rMul(rac(2), m);
}

/** A point inside everything, borders apart wherever the region has room; null when it is empty. */
export function interior(lista: readonly Semiplano[]): PuntoQ | null {
  const m = rNeg(alcance(lista));
  const lado = (a: number, b: number): Semiplano => ({ a: rac(a), b: rac(b), c: m, estricto: false });
  const esquinas = vertices([...lista, lado(1, 0), lado(-1, 0), lado(0, 1), lado(0, -1)]);
  if (!esquinas.length) return null;
  const media = (de: (p: PuntoQ) => Rac): Rac =>
    rDiv(
      esquinas.reduce((s, p) => rSuma(s, de(p)), R0),
      rac(esquinas.length),
    );
  const centro = { x: media((p) => p.x), y: media((p) => p.y) };
  // The middle of a convex set touches a border only when the whole set lies on it.
  return lista.every((s) => contiene(s, centro)) ? centro : null;
}

/** Some direction, followed for ever, never leaves: if there is one, one along a border does it too. */
export const sinCota = (lista: readonly Semiplano[]): boolean =>
  lista.some((p) =>
    [1, -1].some((k) => {
      const d = { x: rMul(rac(k), p.b), y: rMul(rac(-k), p.a) };
      return lista.every((s) => en({ ...s, c: R0 }, d) <= 0);
    }),
  );
