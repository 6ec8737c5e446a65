import { corta, TODO, union, VACIO } from './intervalos';
import { type Pol, pConst, pRes } from './poli';
import { finito, sinRepetir } from './punto';
import { decimal, type Rac, rAbs, rDeDoble, rEs0, rEs1, rSig, rTex, rTxt } from './rac';
import { marca, resuelveFraccion } from './racional';
import { raicesReales } from './raices';
import type { Escrito, Intervalo, Marca, Punto, Rel } from './tipos';

/** A point's value as a fraction: its own, or that of its double. */
const valorDe = (p: Punto): Rac => p.exacta ?? rDeDoble(p.x);

/** The name of (t − b)/a, where t has one. */
function nombreLineal(t: Punto, b: Rac, a: Rac): Escrito {
  const alReves = rSig(a) < 0;
  const [m, d] = [rAbs(b), rAbs(a)];
  let r: Escrito = alReves ? (t.opuesto ?? { txt: `−${t.txt}`, tex: `-${t.tex}` }) : t;
  if (!rEs0(b)) {
    // (b − t)/|a| when a is negative.
    const signo = rSig(b) < 0 ? (alReves ? '−' : '+') : '−';
    const [izq, der]: Escrito[] = alReves ? [{ txt: rTxt(b), tex: rTex(b) }, t] : [t, { txt: rTxt(m), tex: rTex(m) }];
    r = { txt: `${izq!.txt} ${signo} ${der!.txt}`, tex: `${izq!.tex}${signo.replace('−', '-')}${der!.tex}` };
  }
  if (rEs1(d)) return r;
  const divisor = rTxt(d);
  return {
    txt: `${rEs0(b) ? r.txt : `(${r.txt})`}/${/^\d+$/.test(divisor) ? divisor : `(${divisor})`}`,
    tex: `\\dfrac{${r.tex}}{${rTex(d)}}`,
  };
}

const POTENCIA = /^([^\s^()]+)\^\(?(−?\d+)\)?$/;

/** The name of the positive k-th root of a named number: e for e², √(ln(2)). */
function nombreRaiz(c: Punto, k: number): Escrito {
  const [, base, exponente] = POTENCIA.exec(c.txt) ?? [];
  const e = Number(exponente?.replace('−', '-'));
  if (base && e % k === 0) {
    const n = e / k;
    return n === 1
      ? { txt: base, tex: base }
      : { txt: `${base}^${String(n).replace('-', '−')}`, tex: `${base}^{${n}}` };
  }
  if (k === 2) return { txt: `√(${c.txt})`, tex: `\\sqrt{${c.tex}}` };
  if (k === 3) return { txt: `∛(${c.txt})`, tex: `\\sqrt[3]{${c.tex}}` };
  return { txt: `(${c.txt})^(1/${k})`, tex: `\\sqrt[${k}]{${c.tex}}` };
}

/** How a root x of p(x) = c is written from the name of c; null when it has only its decimals. */
function nombrador(p: Pol, c: Punto): (x: number) => Escrito | null {
  if (p.length < 2) return () => null;
  const [b, a] = p;
  if (p.length === 2) return () => nombreLineal(c, b!, a!);
  const k = p.length - 1;
  if (!rEs1(p[k]!) || p.slice(0, k).some((x) => !rEs0(x)) || c.x <= 0) return () => null;
  const { txt, tex } = nombreRaiz(c, k);
  return (x) => (x < 0 ? { txt: `−${txt}`, tex: `-${tex}` } : { txt, tex });
}

/** Gives the roots of p(x) = c, computed with the double of c, the name that they get from c. */
function renombra(p: Pol, c: Punto): (x: Punto) => Punto {
  if (c.exacta) return (x) => x;
  const nombre = nombrador(p, c);
  return (punto) => {
    if (!finito(punto)) return punto;
    const n = nombre(punto.x);
    return { x: punto.x, exacta: null, ...(n ?? decimal(punto.x)) };
  };
}

/** {x : p(x) rel c} */
function semirrecta(p: Pol, rel: Rel, c: Punto): Intervalo[] {
  if (!finito(c)) return TODO;
  const pone = renombra(p, c);
  const { solucion } = resuelveFraccion(pRes(p, pConst(valorDe(c))), null, rel);
  return solucion.map((i) => ({ ...i, a: pone(i.a), b: pone(i.b) }));
}

/** {x : p(x) ∈ S} */
export function preimagen(p: Pol, S: readonly Intervalo[]): Intervalo[] {
  return union(
    VACIO,
    ...S.map(({ a, ai, b, bi }) => corta(semirrecta(p, ai ? '>=' : '>', a), semirrecta(p, bi ? '<=' : '<', b))),
  );
}

/** Where p reaches a finite end of S. */
export function bordes(p: Pol, S: readonly Intervalo[]): Marca[] {
  const extremos = sinRepetir(S.flatMap((i) => [i.a, i.b]).filter(finito), (x) => x);
  const puntos = extremos.flatMap((c) => {
    const q = pRes(p, pConst(valorDe(c)));
    return q.length > 1 ? raicesReales(q).raices.map((r) => renombra(p, c)(r.pt)) : [];
  });
  return sinRepetir(puntos, (x) => x).map((x) => marca(x, 'frontera', false));
}
