/*
 * Solves an inequality whose tree, compared with 0, holds one square root in the form A·√g + B.
 * The root is isolated as √g rel m with m = −B/A, the domain g ≥ 0 is solved first, and the
 * squared comparison g rel m² is then cut with that domain and with the sign of m. The same g, m
 * and domain feed the solution, the critical points and the written steps, so the three agree.
 * Trees with several roots, or with a root that cannot be isolated, go to resuelveCuadrados
 * instead.
 */
import { escrito, nodosFn, num, sustituye } from './arbol';
import { resuelveCuadrados } from './cuadrados';
import { Crecido, InecuacionError } from './error';
import { aPol } from './fraccion';
import { corta, dentro, resta, union } from './intervalos';
import { conCero, relTxt, txtIntervalos, voltea } from './notacion';
import { type Pol, pConst, pEsc, pIgual, pMul, polEscrito, pRes, pSuma } from './poli';
import { finito, sinRepetir } from './punto';
import { type Rac, rac, rDiv, rSig, rTxt } from './rac';
import { marca, resuelveFraccion, solucionPol as S } from './racional';
import type { Base, Estima, Intervalo, Marca, Nodo, NodoFn, Paso, Rel } from './tipos';

/** The tree as A·√g + B, with a number A ≠ 0 and a polynomial B; null when it has no such form. */
function separaRadical(nodo: Nodo, raiz: NodoFn, v: string, estima: Estima): { A: Rac; B: Pol } | null {
  // Puts the number k where the root stands and reads the remaining tree as a polynomial in v.
  const con = (k: number): Pol | null => {
    try {
      return aPol(sustituye(nodo, new Map([[raiz, num(rac(k))]])), v, estima);
    } catch (error) {
      // A root below a fraction bar: with 0 in its place nothing can be divided.
      if (error instanceof InecuacionError && !(error instanceof Crecido)) return null;
      // Crecido and foreign errors go on to the caller; taken as null they would pass for a tree
      // without the form and start resuelveCuadrados.
      throw error;
    }
  };
  // The root is treated as an unknown k and probed at 0 to 3. For x − √(x + 1) − 1 the probes give
  // x − 1, x − 2, x − 3 and x − 4, so B = x − 1 and A = −1.
  const [B, U, D, T] = [con(0), con(1), con(2), con(3)];
  if (!B || !U || !D || !T) return null;
  const A = pRes(U, B);
  // The probes at 2 and 3 must lie on the line B + k·A. A squared root gives 0, 1, 4, 9 and fails
  // at 2, where the line says 2.
  const lineal = [D, T].every((p, i) => pIgual(p, pSuma(B, pEsc(A, rac(i + 2)))));
  // A has to be a plain number, because isolating the root divides by it and its sign decides the
  // direction. (x − 1)√(x + 2) gives A = x − 1, two coefficients, and is turned down.
  return lineal && A.length === 1 ? { A: A[0]!, B } : null;
}

/** {x : √g rel m}, squared only where both sides are not negative. */
function conRaiz(g: Pol, m: Pol, rel: Rel, D: Intervalo[]): Intervalo[] {
  // g rel m² is the same as g − m² rel 0, which S can solve as a polynomial.
  const dif = pRes(g, pMul(m, m));
  // The cut with m ≥ 0 removes the false solutions of squaring. In √(x + 2) < x, x + 2 − x² < 0
  // also holds for x < −1; with m = x ≥ 0 only (2, +∞) is left.
  const iguala = (r: Rel): Intervalo[] => corta(corta(D, S(m, '>=')), S(dif, r));
  // Where m is negative the root is greater without squaring, so that part of the domain joins
  // whole.
  if (rel === '>' || rel === '>=') return union(corta(D, S(m, '<')), iguala(rel));
  // For != the equality is solved and taken out of the domain, which keeps the points with m < 0.
  // The relations <, <= and = cannot hold with m < 0, so the squared case is enough.
  return rel === '!=' ? resta(D, iguala('=')) : iguala(rel);
}

/**
 * Shared ending of the notes for <, <= and =; it begins in lower case because it follows a comma.
 */
const CUADRADO = 'hay que estar en el dominio, y solo entonces se puede elevar al cuadrado.';
const DOS_CASOS: Paso = {
  txt: 'Dos casos',
  nota: 'Si el otro lado es NEGATIVO, la desigualdad se cumple sola (una raíz nunca es negativa): basta con estar en el dominio. Si el otro lado es ≥ 0, entonces sí se puede elevar al cuadrado, porque los dos lados son no negativos.',
};
/** What has to hold before both sides may be squared. */
const CONDICIONES: Record<Rel, Paso> = {
  '>': DOS_CASOS,
  '>=': DOS_CASOS,
  '<': {
    txt: 'Tres condiciones a la vez',
    nota: `Para que √(…) sea menor que algo, ese algo tiene que ser positivo (si no, imposible), ${CUADRADO}`,
  },
  '<=': {
    txt: 'Tres condiciones a la vez',
    nota: `Para que √(…) sea menor o igual que algo, ese algo no puede ser negativo (una raíz nunca lo es), ${CUADRADO}`,
  },
  '=': {
    txt: 'Tres condiciones a la vez',
    nota: `Para que √(…) sea igual a algo, ese algo no puede ser negativo (una raíz nunca lo es), ${CUADRADO}`,
  },
  '!=': {
    txt: 'Dos casos',
    nota: 'Donde el otro lado es negativo son distintos siempre (una raíz nunca es negativa). Donde es ≥ 0 se puede elevar al cuadrado.',
  },
};

/** A root beside a negative number: nothing is squared, which would find what is false. */
const juntoANegativo = (rel: Rel): Paso => ({
  txt: 'El otro lado es negativo',
  nota: ['>', '>=', '!='].includes(rel)
    ? 'Una raíz nunca es negativa: se cumple siempre que la raíz existe, en todo el dominio. No hace falta elevar al cuadrado.'
    : 'Una raíz nunca es negativa: no se cumple para ningún número. Elevar al cuadrado daría soluciones falsas.',
});

/**
 * Expects the relation as it stands after dividing by A, not the typed one; A is passed just to
 * explain the change of direction.
 */
function pasosDe(g: Pol, m: Pol, A: Rac, rel: Rel, D: Intervalo[], v: string): Paso[] {
  const [gTex, mTex, r] = [polEscrito(g, v).tex, polEscrito(m, v).tex, relTxt(rel, true)];
  // True for a negative constant m, as in √(x² + 1) > −1. The length test comes first, so the zero
  // polynomial never reaches m[0].
  const negativo = m.length === 1 && rSig(m[0]!) < 0;
  return [
    {
      tex: `\\sqrt{${gTex}} \\ge 0 \\;\\Rightarrow\\; ${gTex} \\ge 0`,
      nota: `EL DOMINIO PRIMERO: una raíz cuadrada solo existe si lo de dentro es mayor o igual que cero. Dominio: ${txtIntervalos(D)}.`,
      clase: 'clave',
    },
    {
      tex: `\\sqrt{${gTex}} ${r} ${mTex}`,
      nota: `Se deja la raíz sola.${rSig(A) < 0 ? ` Al dividir entre ${rTxt(A)} (NEGATIVO) la desigualdad cambia de sentido.` : ''}`,
    },
    ...(negativo
      ? [juntoANegativo(rel)]
      : [
          CONDICIONES[rel],
          {
            tex: `${gTex} ${r} \\left(${mTex}\\right)^{2}`,
            nota: 'Elevar al cuadrado SOLO vale cuando los dos lados son ≥ 0; por eso hacía falta la condición de antes. Sin ella salen soluciones falsas.',
          },
        ]),
  ];
}

/** Where the root is 0 or meets the other side; squaring also finds places where it does not. */
function criticosDe(g: Pol, m: Pol, D: Intervalo[], solucion: Intervalo[]): Marca[] {
  const ceros = resuelveFraccion(g, null, '=').criticos.map((c) => c.punto);
  // Solving with '=' through conRaiz keeps the real meetings: for √(x + 2) < x it gives 2, not the
  // −1 that also solves x + 2 = x². A single point comes as an interval with equal ends, hence the
  // later removal of repeats.
  const iguales = conRaiz(g, m, '=', D).flatMap((i) => [i.a, i.b]);
  return sinRepetir([...ceros, ...iguales].filter(finito), (p) => p).map((p) => marca(p, 'cero', !dentro(solucion, p)));
}

/** An inequality with square roots: one that can be left alone as on the board, any others by squaring them away. */
export function resuelveRadical(nodo: Nodo, rel: Rel, v: string, estima: Estima): Base {
  // A second root is looked for just to rule it out, since separaRadical can replace one node
  // only.
  const [raiz, otra] = nodosFn(nodo, 'sqrt');
  const g = raiz && !otra ? aPol(raiz.a, v, estima) : null;
  const forma = raiz && g ? separaRadical(nodo, raiz, v, estima) : null;
  if (!g || !forma) return resuelveCuadrados(nodo, rel, v, estima);
  const { A, B } = forma;
  // Dividing by a negative A turns the relation: x − √(x + 1) − 1 > 0 becomes √(x + 1) < x − 1.
  // The solution and the steps must both use relf.
  const relf = rSig(A) < 0 ? voltea(rel) : rel;
  const m = pMul(pConst(rDiv(rac(-1), A)), B);
  const { solucion: D, aprox } = resuelveFraccion(g, null, '>=');
  const solucion = conRaiz(g, m, relf, D);
  // The steps receive relf, whereas normalizada shows the undivided tree and so keeps rel.
  return {
    tipo: 'radical',
    variable: v,
    solucion,
    dominio: D,
    criticos: criticosDe(g, m, D, solucion),
    tablaSignos: null,
    pasos: pasosDe(g, m, A, relf, D, v),
    normalizada: conCero(escrito(nodo), rel),
    aprox: aprox || estima.aprox,
    nota: `Toda solución sale comprobada contra el dominio: ninguna x fuera de ${txtIntervalos(D)} puede estar en la respuesta.`,
  };
}
