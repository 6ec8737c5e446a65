/*
 * Solves an inequality in one exponential or logarithm by naming it t, solving a quotient of
 * polynomials in t, and carrying that set back to the variable. resuelveExpLog chooses the route:
 * division by one exponential, which calls it again, the substitution, or a sum of logarithms.
 * After the substitution, exponencial or logaritmica maps the set of t through the inverse
 * function with mapaMonotono, and preimagen takes it back through the polynomial in the exponent
 * or argument. Ends stay exact where an exact power can be proved.
 */
import { escrito } from './arbol';
import { type Atomo, buscaAtomos, type Cambio, divideEntreUna, enT, unificaAtomos } from './atomos';
import { SinFormula } from './error';
import { corta, dentro, esTodo, iv, norm, TODO } from './intervalos';
import { resuelveSumaDeLogs } from './logaritmos';
import { conCero, texIntervalos, txtIntervalos } from './notacion';
import { type Pol, polEscrito } from './poli';
import { bordes, preimagen } from './preimagen';
import { exacto, finito, MINF, PINF, suelto } from './punto';
import { CTES, escribe, R0, R1, type Rac, rac, rDiv, rEntero, rEs, rEs0, rNum, rPot, rPotSiCabe, rRes } from './rac';
import { type FraccionResuelta, resuelveFraccion, solucionPol } from './racional';
import type { Base, Escrito, Estima, Intervalo, Nodo, Paso, Punto, Rel } from './tipos';

const nombreBase = ({ baseR }: Pick<Cambio, 'baseR'>): Escrito => (baseR ? escribe(baseR) : { txt: 'e', tex: 'e' });

const POSITIVOS = [iv(exacto(R0), false, PINF, false)];

/** An index or an exponent with more than one sign is held together. */
const junto = (texto: string): string => (/^−?[\wπ]+$/.test(texto) ? texto : `(${texto})`);

/** The exponent r/s of b that gives p exactly, with s up to 12; null when there is none. */
function exponenteExacto(p: Punto, y: number, b: Rac): Rac | null {
  // A root ±√q is compared through its square.
  const q = p.exacta ?? p.cuadrado;
  if (!q) return null;
  // For p = √2 and b = 2, q is 2 and y is 0.5: with s = 1, r is 1, both powers are 2, and the
  // result is 1/2.
  const doble = p.exacta ? 1 : 2;
  for (let s = 1; s <= 12; s++) {
    const r = Math.round(y * s * doble);
    // The double y only proposes r; the exact powers below decide. For p = 8 and b = 4, y = 1.5
    // fails at s = 1, and s = 2 gives r = 3, where 8² = 4³ and the exponent is 3/2.
    if (Math.abs(y * s * doble - r) > 1e-9) continue;
    const [izq, der] = [rPotSiCabe(q, s), rPotSiCabe(b, r)];
    if (izq && der && rEs(izq, der)) return rac(r, s * doble);
  }
  return null;
}

/** n when p is eⁿ to more digits than anybody types. */
function exponenteDeE({ exacta }: Punto, y: number): Rac | null {
  const n = Math.round(y);
  const potencia = exacta && n !== 0 && Math.abs(y - n) < 1e-12 ? rPotSiCabe(CTES.e.v, n) : null;
  // p/eⁿ − 1 is worked out on rationals and made a double at the end, because a double near 1
  // cannot show a difference of 1e-20.
  return potencia && Math.abs(rNum(rRes(rDiv(exacta!, potencia), R1))) < 1e-20 ? rac(n) : null;
}

/** log_b(p), with its name. */
function etiquetaLog(p: Punto, cambio: Cambio): Punto {
  if (p.exacta && rEs(p.exacta, R1)) return exacto(R0);
  // Near 1 the digits of the logarithm are those of p − 1.
  const ln = p.exacta && Math.abs(p.x - 1) < 0.1 ? Math.log1p(rNum(rRes(p.exacta, R1))) : Math.log(p.x);
  const y = ln / (cambio.baseR ? Math.log(cambio.base) : 1);
  const r = cambio.baseR ? exponenteExacto(p, y, cambio.baseR) : exponenteDeE(p, y);
  if (r) return exacto(r);
  const b = nombreBase(cambio);
  const de = ({ txt, tex }: Escrito): Escrito => ({
    txt: `${cambio.baseR ? `log_${junto(b.txt)}` : 'ln'}(${txt})`,
    tex: `${cambio.baseR ? `\\log_{${b.tex}}` : '\\ln'}\\left(${tex}\\right)`,
  });
  const punto = suelto(y, de(p));
  // The logarithm of 1/k is minus that of k, so log_2(1/3) also carries the name log_2(3) for its
  // opposite.
  return p.exacta?.n === 1n ? { ...punto, opuesto: de(escribe(rDiv(R1, p.exacta))) } : punto;
}

/** b^p, with its name. */
function etiquetaPot(p: Punto, cambio: Cambio): Punto {
  const y = cambio.base ** p.x;
  const b = nombreBase(cambio);
  if (p.exacta && rEs0(p.exacta)) return exacto(R1);
  // The limit keeps exact powers short: 2⁵ gives the exact 32, while 2⁵⁰ goes on as a double with
  // its name.
  if (p.exacta && cambio.baseR && rEntero(p.exacta) && Math.abs(p.x) < 40) return exacto(rPot(cambio.baseR, p.x));
  // Reached with base e, since a rational base to the first power has already returned as exact.
  if (p.exacta && rEs(p.exacta, R1)) return suelto(y, b);
  const abajo = { txt: junto(b.txt), tex: /^\w+$/.test(b.tex) ? b.tex : `\\left(${b.tex}\\right)` };
  return suelto(y, { txt: `${abajo.txt}^${junto(p.txt)}`, tex: `${abajo.tex}^{${p.tex}}` });
}

/** The image of a set under a monotone function; a decreasing one turns every interval round. */
function mapaMonotono(S: readonly Intervalo[], f: (p: Punto) => Punto, creciente: boolean): Intervalo[] {
  return norm(
    S.map(({ a, ai, b, bi }) => {
      // A closed end opens when its image is infinite: 2²⁰⁰⁰ overflows a double, so under aPot
      // with base 2 the interval [0, 2000] becomes [1, +∞).
      const [p, q] = [f(a), f(b)];
      const [pi, qi] = [ai && finito(p), bi && finito(q)];
      // Under the logarithm in base 1/2, (1, 4] becomes [−2, 0): the ends change places and each
      // takes its own bracket along. norm then restores the ascending order of the list.
      return creciente ? iv(p, pi, q, qi) : iv(q, qi, p, pi);
    }),
  );
}

const aLog = (cambio: Cambio) => {
  // The set has been cut to t > 0 before this runs, so an end at 0 stands for a limit: −∞ with a
  // base above 1, +∞ with one below. A negative p would give NaN.
  const [enCero, enInf] = cambio.base > 1 ? [MINF, PINF] : [PINF, MINF];
  return (p: Punto): Punto => (p.x === 0 ? enCero : finito(p) ? etiquetaLog(p, cambio) : enInf);
};

const aPot = (cambio: Cambio) => {
  // Base 1/2 tends to +∞ at −∞ and to 0 at +∞; a base above 1 does the opposite.
  const enInf = (x: number): Punto => (x > 0 === cambio.base > 1 ? PINF : exacto(R0));
  return (p: Punto): Punto => {
    if (!finito(p)) return enInf(p.x);
    const r = etiquetaPot(p, cambio);
    // Past the range of doubles the power cannot be told from where it tends.
    return r.x === 0 || !finito(r) ? enInf(p.x) : r;
  };
};

/**
 * What both solvers hand back; resuelveExpLog takes the edges of imagen back through the
 * polynomial to get the critical points.
 */
interface Resuelta {
  pasos: Paso[];
  solucion: Intervalo[];
  dominio: Intervalo[];
  /** The set of values of the exponent, or of the argument. */
  imagen: Intervalo[];
}

/** The step that solves in t, when there is something to solve. */
function pasoEnT(t: FraccionResuelta, escrita: Escrito, rel: Rel, nota: string): Paso[] {
  if (t.gradoP < 1 && t.gradoQ < 1) return [];
  const tex = `${conCero(escrita, rel).tex} \\;\\Rightarrow\\; t \\in ${texIntervalos(t.solucion)}`;
  return [{ tex, nota }];
}

/**
 * With t = 2ˣ, 4ˣ − 3·2ˣ + 2 ≤ 0 leaves t in [1, 2], the logarithms give exponents in [0, 1], and
 * preimagen turns those into values of x.
 */
function exponencial(cambio: Cambio, u: Pol, t: FraccionResuelta, escrita: Escrito, rel: Rel, v: string): Resuelta {
  const b = nombreBase(cambio);
  const crece = cambio.base > 1;
  const uTex = polEscrito(u, v).tex;
  // The cut has to come before aLog, which has no value for negative ends.
  const positivas = corta(t.solucion, POSITIVOS);
  const imagen = mapaMonotono(positivas, aLog(cambio), crece);
  const pasos: Paso[] = [
    {
      tex: `t = ${/^\w+$/.test(b.tex) ? b.tex : `\\left(${b.tex}\\right)`}^{${uTex}} > 0`,
      nota: 'Cambio de variable. Una exponencial de base positiva SIEMPRE es positiva: t > 0, y eso hay que imponerlo.',
      clase: 'clave',
    },
    ...pasoEnT(t, escrita, rel, 'Se resuelve como una inecuación normal en t.'),
  ];
  if (t.solucion.length && !positivas.length) {
    pasos.push({
      txt: 'Ninguna t positiva sirve',
      nota: 'Las soluciones en t son todas ≤ 0 y una exponencial nunca vale eso: no hay solución.',
    });
  }
  pasos.push({
    tex: `${uTex} \\in ${texIntervalos(imagen)}`,
    nota: `Se toman logaritmos en base ${b.txt}. ${
      crece
        ? 'La base es mayor que 1: la función es creciente y el sentido se mantiene.'
        : '¡OJO! La base está entre 0 y 1: la función es DECRECIENTE y la desigualdad CAMBIA DE SENTIDO.'
    }`,
    ...(crece ? {} : { clase: 'clave' as const }),
  });
  const definidas = corta(t.dominio, POSITIVOS);
  // A denominator in t takes points away: 1/(2ˣ − 4) excludes t = 4, that is, exponent 2. When t
  // may be anything, so may the variable, and nothing is mapped.
  const dominio = esTodo(t.dominio) ? TODO : preimagen(u, mapaMonotono(definidas, aLog(cambio), crece));
  return { pasos, solucion: preimagen(u, imagen), dominio, imagen };
}

/**
 * For log_2(x − 1) < 3, t < 3 becomes an argument in (0, 8), hence x in (1, 9), which the cut with
 * x > 1 leaves as it is.
 */
function logaritmica(cambio: Cambio, w: Pol, t: FraccionResuelta, escrita: Escrito, rel: Rel, v: string): Resuelta {
  const b = nombreBase(cambio);
  const crece = cambio.base > 1;
  const wTex = polEscrito(w, v).tex;
  const positivo = solucionPol(w, '>');
  const escritoDom = txtIntervalos(positivo);
  const imagen = mapaMonotono(t.solucion, aPot(cambio), crece);
  const pasos: Paso[] = [
    {
      tex: `${wTex} > 0`,
      nota: `EL DOMINIO PRIMERO: solo se puede tomar logaritmo de un número ESTRICTAMENTE positivo. Dominio: ${escritoDom}.`,
      clase: 'clave',
    },
    {
      tex: `t = \\log_{${b.tex}}\\left(${wTex}\\right)`,
      nota: 'Cambio de variable; en t la inecuación es polinómica.',
    },
    ...pasoEnT(t, escrita, rel, 'Se resuelve en t.'),
    {
      tex: `${wTex} \\in ${texIntervalos(imagen)}`,
      nota: `Se deshace el logaritmo elevando la base. ${
        crece
          ? 'Base mayor que 1: el sentido se mantiene.'
          : '¡OJO! Base entre 0 y 1: al quitar el logaritmo la desigualdad CAMBIA DE SENTIDO.'
      }`,
      ...(crece ? {} : { clase: 'clave' as const }),
    },
    {
      txt: 'Se corta con el dominio',
      nota: `Las soluciones que se salen de ${escritoDom} se tiran: ahí el logaritmo no existe.`,
    },
  ];
  const definido = esTodo(t.dominio) ? TODO : preimagen(w, mapaMonotono(t.dominio, aPot(cambio), crece));
  return { pasos, solucion: corta(preimagen(w, imagen), positivo), dominio: corta(definido, positivo), imagen };
}

/**
 * A constant Q is not written: resuelveExpLog has made it positive, so P alone has the sign of the
 * quotient.
 */
const escribeEnT = (P: Pol, Q: Pol): Escrito => {
  const [p, q] = [polEscrito(P, 't'), polEscrito(Q, 't')];
  return Q.length > 1 ? { txt: `(${p.txt})/(${q.txt})`, tex: `\\dfrac{${p.tex}}{${q.tex}}` } : p;
};

/** Two exponentials compared: dividing by one of them, which is positive, leaves one. */
function dividida(nodo: Nodo, una: Nodo, rel: Rel, v: string, estima: Estima): Base {
  const r = resuelveExpLog(una, rel, v, estima);
  const divide: Paso = {
    tex: conCero(escrito(una), rel).tex,
    nota: 'Se divide todo entre una de las dos exponenciales. Siempre es positiva, así que el sentido se mantiene.',
  };
  // The inner call normalised the divided inequality, so the undivided one is put back here.
  return { ...r, pasos: [divide, ...r.pasos], normalizada: conCero(escrito(nodo), rel) };
}

/** An inequality in one exponential or logarithm: solved in it, and carried back to the variable. */
export function resuelveExpLog(
  nodo: Nodo,
  rel: Rel,
  v: string,
  estima: Estima,
  atomos: readonly Atomo[] = buscaAtomos(nodo, v),
): Base {
  const cambio = unificaAtomos(atomos, v, estima);
  // 2^x > 2^(3 − x) compares exponents: no new letter is needed.
  const una = cambio?.pol && !cambio.fuera ? null : divideEntreUna(nodo, atomos, v, estima);
  if (una) return dividida(nodo, una, rel, v, estima);
  const f = cambio?.pol ? enT(nodo, atomos, cambio, estima) : null;
  // Sums of logarithms are tried before either error, because they may be solved without a common
  // change of variable.
  const junta = f ? null : resuelveSumaDeLogs(nodo, rel, v, estima);
  if (junta) return junta;
  if (!cambio?.pol) {
    throw new SinFormula(
      'Hay varias exponenciales o logaritmos que no comparten base ni cambio de variable. El motor resuelve los que se dejan escribir con UNO solo (por ejemplo t = 2ˣ en 4ˣ − 3·2ˣ + 2 ≤ 0, porque 4ˣ = (2ˣ)²). Prueba a igualar las bases.',
    );
  }
  const esExp = cambio.tipo === 'exp';
  if (!f) {
    throw new SinFormula(
      `No consigo escribir la inecuación como un polinomio en ${esExp ? `${nombreBase(cambio).txt}^(…)` : 'log(…)'} con coeficientes numéricos: los coeficientes tienen que ser números, no expresiones con ${v}.`,
    );
  }
  // A number below leaves the sign as it is only when it is positive.
  const alReves = f.Q.length === 1 && f.Q[0]!.n < 0n;
  // Changing both signs keeps the quotient: (t − 1)/(−2) becomes (1 − t)/2.
  const [P, Q] = alReves ? [f.P.map((c) => ({ n: -c.n, d: c.d })), f.Q.map((c) => ({ n: -c.n, d: c.d }))] : [f.P, f.Q];
  const t = resuelveFraccion(P, Q, rel, 't');
  const resuelve = esExp ? exponencial : logaritmica;
  const { pasos, solucion, dominio, imagen } = resuelve(cambio, cambio.pol, t, escribeEnT(P, Q), rel, v);
  return {
    tipo: esExp ? 'exponencial' : 'logaritmica',
    variable: v,
    solucion,
    dominio,
    criticos: bordes(cambio.pol, imagen).map((m) => ({ ...m, fuera: !dentro(solucion, m.punto) })),
    tablaSignos: null,
    pasos,
    normalizada: conCero(escrito(nodo), rel),
    aprox: true,
    nota:
      cambio.base < 1
        ? 'Con base entre 0 y 1 (0 < b < 1) la exponencial y el logaritmo son DECRECIENTES: cada vez que se aplican o se quitan, la desigualdad cambia de sentido. Con base > 1, no.'
        : undefined,
  };
}
