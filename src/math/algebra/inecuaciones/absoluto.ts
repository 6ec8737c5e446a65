/*
 * Solves an expression with absolute values compared with 0 by splitting the real line into cases.
 * Casos cuts the line where the innermost arguments may change sign, replaces each bar by its
 * argument or the opposite, and repeats on every piece until no bars are left. Each bar-free case
 * is then solved over the whole line and cut down to its own piece. resuelveAbsoluto joins the
 * pieces and writes the explanation, so it reads the state of Casos only after the walk has ended.
 */
import { escrito, evalNodo, nodosFn, nodoTxt, sustituye } from './arbol';
import { buscaAtomos } from './atomos';
import { Crecido, InecuacionError, SinFormula } from './error';
import { resuelveExpLog } from './expolog';
import { aRac } from './fraccion';
import { corta, dentro, iv, norm, TODO, union, VACIO } from './intervalos';
import { conCero, relTxt, texIntervalos, txtIntervalos } from './notacion';
import { type Pol, pEval } from './poli';
import { finito, MINF, PINF, sinRepetir } from './punto';
import { rDeDoble, rSig } from './rac';
import { marca, resuelveFraccion } from './racional';
import { resuelveRadical } from './radical';
import { raicesReales } from './raices';
import type { Base, Caso, Estima, Intervalo, Nodo, NodoFn, Paso, Punto, Rel } from './tipos';

/**
 * Four nested levels pass; a fifth is refused.
 */
const NIVELES = 4;
/** Every case is written out for the reader: more than these say nothing. */
const CASOS_MAX = 200;

/** Where the argument of an absolute value may change its sign. */
function quiebros(a: Nodo, v: string, estima: Estima): Punto[] {
  // For a quotient the sign can change at the zeros of the denominator as well as of the
  // numerator. Constants have no roots to look for.
  const f = aRac(a, v, estima);
  if (f) return [f.P, f.Q].flatMap((p) => (p.length > 1 ? raicesReales(p).raices.map((r) => r.pt) : []));
  const ceros = igualaACero(a, v, estima);
  if (!ceros) {
    throw new SinFormula(
      `Para partir en casos hay que saber dónde cambia de signo «${nodoTxt(a)}», lo de dentro del valor absoluto, y no consigo localizar sus ceros de forma exacta. Prueba a despejarlo.`,
    );
  }
  // The ends of the domain count too: the argument may have opposite signs on the two sides of a
  // gap.
  return [...ceros.solucion, ...ceros.dominio].flatMap((i) => [i.a, i.b]).filter(finito);
}

function igualaACero(a: Nodo, v: string, estima: Estima): SinBarras | null {
  try {
    return sinBarras(a, '=', v, estima);
  } catch (error) {
    // A refusal to solve becomes null, so that quiebros can explain it in its own words. Crecido
    // and foreign errors go on up.
    if (error instanceof InecuacionError && !(error instanceof Crecido)) return null;
    throw error;
  }
}

type SinBarras = Pick<Base, 'solucion' | 'dominio' | 'aprox'>;

/** An expression without absolute values, over the whole line, by algebra alone. */
function sinBarras(nodo: Nodo, rel: Rel, v: string, estima: Estima): SinBarras {
  // The order matters: quotients of polynomials go first, and an expression with a root goes to
  // the radical solver even if it also holds exponentials or logarithms.
  const f = aRac(nodo, v, estima);
  if (f) return resuelveFraccion(f.P, f.Q, rel, v);
  if (nodosFn(nodo, 'sqrt').length) return resuelveRadical(nodo, rel, v, estima);
  const atomos = buscaAtomos(nodo, v);
  if (atomos.length) return resuelveExpLog(nodo, rel, v, estima, atomos);
  throw new SinFormula(
    `Dentro del caso «${conCero(escrito(nodo), rel).txt}» queda algo que no sé resolver: el motor parte en casos y luego resuelve polinomios, cocientes, raíces, exponenciales y logaritmos.`,
  );
}

/** Numbers inside a piece, from the plainest on. */
function candidatas({ a, b }: Intervalo): number[] {
  // From 5 to infinity this gives 10, 5.5, 5.000005 and lastly 5; between 2 and 4 it gives 2.2,
  // 2.4 and so on. The ends come last because an argument may be zero there, which tells nothing
  // about the sign inside.
  const [p, q] = [a.x, b.x];
  if (!finito(a) && !finito(b)) return [0, 1, -1];
  const paso = (x: number): number[] => [1, 0.1, 1e-6].map((k) => k * Math.max(1, Math.abs(x)));
  if (!finito(a)) return [...paso(q).map((d) => q - d), q];
  if (!finito(b)) return [...paso(p).map((d) => p + d), p];
  const ancho = q - p;
  return [...[1, 2, 3, 4, 5, 6, 7, 8, 9].map((i) => p + (ancho * i) / 10), p + ancho * 1e-6, q - ancho * 1e-6, p, q];
}

/** A number of the piece where every argument has a value, so that its sign there is the sign on the piece. */
function muestra(trozo: Intervalo, barras: readonly NodoFn[], v: string): number {
  const xs = candidatas(trozo);
  // If no candidate suits every argument the first one serves. An argument that evaluates to NaN
  // there compares as not negative, so its bars are simply dropped.
  return xs.find((x) => barras.every((b) => Number.isFinite(evalNodo(b.a, v, x)))) ?? xs[0]!;
}

/** Whether the argument is negative at x: exactly, when it is a quotient of polynomials. */
function esNegativo(a: Nodo, v: string, x: number, estima: Estima): boolean {
  const f = aRac(a, v, estima);
  if (!f) return evalNodo(a, v, x) < 0;
  const q = rDeDoble(x);
  // Multiplying the two signs gives the sign of the quotient without dividing.
  const signo = (p: Pol): number => rSig(pEval(p, q));
  return signo(f.P) * signo(f.Q) < 0;
}

/** The cases found so far, while the line is split again and again. */
class Casos {
  /**
   * Filled in by the recursion, from left to right within each split. One approximate case is
   * enough to make aprox true for the whole result.
   */
  casos: Caso[] = [];
  fronteras: Punto[] = [];
  dominio: Intervalo[] = VACIO;
  aprox = false;

  constructor(
    private readonly rel: Rel,
    private readonly v: string,
    private readonly estima: Estima,
  ) {}

  recorre(nodo: Nodo, rango: Intervalo[], historia: string[], hondo = 0): void {
    if (hondo > NIVELES) throw new SinFormula('Hay demasiados valores absolutos anidados para partir en casos.');
    // Only bars with no others inside, since quiebros needs an argument free of them. In ||x| − 1|
    // the first round cuts at 0, and the second meets |−x − 1| on the left and |x − 1| on the
    // right, cutting at −1 and 1.
    const barras = nodosFn(nodo, 'abs').filter((b) => !nodosFn(b.a, 'abs').length);
    if (!barras.length) {
      this.hoja(nodo, rango, historia);
      return;
    }
    const puntos = sinRepetir(
      barras.flatMap((b) => quiebros(b.a, this.v, this.estima)),
      (p) => p,
    );
    this.fronteras.push(...puntos);
    // The loop pairs neighbours, so puntos must be in ascending order and without repeats.
    const cortes = [MINF, ...puntos, PINF];
    for (let i = 1; i < cortes.length; i++) {
      const [a, b] = [cortes[i - 1]!, cortes[i]!];
      // Finite ends belong to both neighbouring pieces, so no boundary is lost. Where the argument
      // is zero, A and −A agree, and the final union absorbs the double.
      const trozo = iv(a, finito(a), b, finito(b));
      const comun = corta([trozo], rango);
      // A piece outside the range inherited from the earlier splits opens no case.
      if (comun.length) this.abre(nodo, barras, trozo, comun, historia, hondo);
    }
  }

  /** Drops the innermost bars on one piece, each argument with the sign that it has there. */
  private abre(
    nodo: Nodo,
    barras: NodoFn[],
    trozo: Intervalo,
    rango: Intervalo[],
    historia: string[],
    hondo: number,
  ): void {
    // Sampled on the whole piece, not on its cut with the range: no argument changes sign anywhere
    // inside it.
    const x = muestra(trozo, barras, this.v);
    // Keyed by node, so all the bars of this round are replaced in a single pass.
    const cambios = new Map<Nodo, Nodo>();
    // A set, so that an absolute value written twice is explained once.
    const dicho = new Set<string>();
    for (const b of barras) {
      const negativo = esNegativo(b.a, this.v, x, this.estima);
      cambios.set(b, negativo ? { t: 'neg', a: b.a } : b.a);
      const a = nodoTxt(b.a);
      dicho.add(`|${a}| = ${negativo ? `−(${a})` : a}`);
    }
    // The history is copied and never extended in place, because sibling branches start from the
    // same one.
    this.recorre(sustituye(nodo, cambios), rango, [...historia, ...dicho], hondo + 1);
  }

  private hoja(nodo: Nodo, rango: Intervalo[], historia: string[]): void {
    if (this.casos.length >= CASOS_MAX) throw new SinFormula('Salen demasiados casos: simplifica la inecuación.');
    // For |x − 1| − 3 < 0, the case x ≤ 1 gives x > −2, cut to (−2, 1], and the case x ≥ 1 gives x
    // < 4, cut to [1, 4). Together they make (−2, 4).
    const r = sinBarras(nodo, this.rel, this.v, this.estima);
    const trozo = corta(r.solucion, rango);
    this.aprox ||= r.aprox;
    // The domain is cut to the range as well: what the expression of one case allows says nothing
    // about the others.
    this.dominio = union(this.dominio, corta(r.dominio, rango));
    this.casos.push({
      rango,
      rangoTxt: txtIntervalos(rango),
      rangoTex: texIntervalos(rango),
      historia,
      expresion: nodoTxt(nodo),
      expresionTex: nodoTxt(nodo, true),
      parcial: r.solucion,
      parcialTxt: txtIntervalos(r.solucion),
      trozo,
      trozoTxt: txtIntervalos(trozo),
    });
  }
}

function pasosDe(nodo: Nodo, rel: Rel, v: string, fronteras: readonly Punto[], casos: readonly Caso[]): Paso[] {
  const pasos: Paso[] = [
    {
      tex: conCero(escrito(nodo), rel).tex,
      nota: 'Con valor absoluto no hay más remedio que partir en casos: |A| vale A cuando A ≥ 0 y vale −A cuando A < 0. Los puntos donde cada A se anula son las fronteras.',
    },
  ];
  if (fronteras.length) {
    pasos.push({
      txt: `Fronteras: ${fronteras.map((p) => p.txt).join(', ')}`,
      nota: 'Ahí es donde lo de dentro de algún valor absoluto cambia de signo.',
    });
  }
  // Shows the solution before and after the cut, which is why a case keeps both parcial and trozo.
  casos.forEach((c, k) => {
    pasos.push({
      tex: `\\text{Caso ${k + 1}: } ${v} \\in ${c.rangoTex} \\;\\Rightarrow\\; ${c.expresionTex} ${relTxt(rel, true)} 0`,
      nota: `${c.historia.length ? `${c.historia.join('; ')}. ` : ''}Solución de este caso: ${c.parcialTxt}; cortada con el propio caso queda ${c.trozoTxt}.`,
    });
  });
  pasos.push({
    txt: 'Se unen los casos',
    nota: 'La solución total es la UNIÓN de lo que aporta cada caso (no la intersección: cada x está en un caso u otro).',
  });
  return pasos;
}

/** An inequality with absolute values: the line is split where their arguments change sign. */
export function resuelveAbsoluto(nodo: Nodo, rel: Rel, v: string, estima: Estima): Base {
  const hallado = new Casos(rel, v, estima);
  hallado.recorre(nodo, TODO, []);
  // Different branches can find the same boundary, so repeats are removed once more over the whole
  // walk.
  const fronteras = sinRepetir(hallado.fronteras, (p) => p);
  const solucion = norm(hallado.casos.flatMap((c) => c.trozo));
  // Each boundary is marked according to whether it falls outside the joined solution, not outside
  // that of a single case.
  return {
    tipo: 'absoluto',
    variable: v,
    solucion,
    dominio: hallado.dominio,
    criticos: fronteras.map((p) => marca(p, 'frontera', !dentro(solucion, p))),
    tablaSignos: null,
    pasos: pasosDe(nodo, rel, v, fronteras, hallado.casos),
    casos: hallado.casos,
    aprox: hallado.aprox || estima.aprox,
    normalizada: conCero(escrito(nodo), rel),
    nota: 'Atajo que conviene saber: |A| < k (k > 0) equivale a −k < A < k, y |A| > k equivale a A < −k o A > k. Los dos casos, siempre.',
  };
}
