/*
 * Turns an inequality with zero on one side into a full answer: its solution, its sign table and
 * the steps a teacher would write, with notes in Spanish. resuelveRacionalNodo is the entry: aRac
 * reduces the tree to P over Q, resuelveFraccion solves it, and the result is packed into one
 * Planteada that the writers below share. That record then goes to sinIncognita, lineal or
 * conTabla, whose partial result is laid over common defaults. The writers only explain: the
 * solution itself comes from resuelveFraccion, so the steps must agree with it.
 */
import { aRac } from './fraccion';
import { conCero, cumpleSigno, relTxt, voltea } from './notacion';
import { anteLetra, type Pol, pNeg, polEscrito } from './poli';
import { escribe, type Rac, rac, rDiv, rEs1, rMul, rNeg, rRes, rSig, rTex, rTxt } from './rac';
import { type FraccionResuelta, resuelveFraccion } from './racional';
import type { Raices } from './raices';
import { binomio, potencia } from './signos';
import type { Base, Escrito, Estima, Nodo, Paso, Rel, Tipo } from './tipos';

/** The factorisation as it is written on the board: "2(x − 1)^2(x + √3)(x^2 + 1)". */
function factorizaTxt(r: Raices | null, v: string): Escrito {
  // There is no factorisation when the numerator is the zero polynomial.
  if (!r) return { txt: '', tex: '' };
  const sueltas: { e: Escrito; mult: number }[] = [];
  for (const { pt, mult, junta } of r.raices) {
    if (junta) continue;
    // x stands before the parentheses
    sueltas[pt.x === 0 ? 'unshift' : 'push']({ e: binomio(v, pt), mult });
  }
  for (const { pol, mult } of r.enteros) sueltas.push({ e: polEscrito(pol, v), mult });
  if (r.irreducible) sueltas.push({ e: polEscrito(r.irreducible, v), mult: 1 });
  // True when the whole product is one unrepeated factor with no coefficient before it; potencia
  // receives this for every factor.
  const solo = sueltas.length === 1 && sueltas[0]!.mult === 1 && rEs1(r.lead);
  const partes = sueltas.map(({ e, mult }) => potencia(e, mult, solo));
  const lead = escribe(r.lead);
  // A coefficient of 1 is left out, and −1 shrinks to its sign only if a factor follows: −(x −
  // 1)(x − 2), but a bare constant is still written −1.
  const delante = rEs1(r.lead)
    ? { txt: '', tex: '' }
    : partes.length && rEs1(rNeg(r.lead))
      ? { txt: '−', tex: '-' }
      : lead;
  // The sum binds tighter than ||, so '1' appears only when both coefficient and factors are
  // empty, as for the constant 1.
  const une = (cara: keyof Escrito): string => delante[cara] + partes.map((p) => p[cara]).join('') || '1';
  return { txt: une('txt'), tex: une('tex') };
}

/**
 * The plain text needs its own parentheses to keep numerator and denominator apart; the braces of
 * \dfrac already do so in LaTeX.
 */
const sobre = (p: Escrito, q: Escrito): Escrito => ({
  txt: `(${p.txt})/(${q.txt})`,
  tex: `\\dfrac{${p.tex}}{${q.tex}}`,
});

/** What was done to have no denominators: the tree becomes P over a positive number, and only P is written on. */
const sinDenominador = ({ Q }: Pick<Planteada, 'Q'>): string =>
  Q.length === 1 && !rEs1(Q[0]!)
    ? ` Se ha multiplicado todo por ${rTxt(Q[0]!)}, que es positivo, para quitar los denominadores: el sentido se mantiene.`
    : '';

/** a·x + b compared with 0, as it is solved by hand. */
function pasoLineal(a: Rac, b: Rac, rel: Rel, v: string, antes = ''): { pasos: Paso[]; x0: Rac; relf: Rel } {
  // Needs a ≠ 0, or rDiv throws. For −2x + 6 > 0, a = −2 and b = 6 give x0 = −6/−2 = 3; a is
  // negative, so > turns into < and the last step reads x < 3.
  const x0 = rDiv(rNeg(b), a);
  const negativo = rSig(a) < 0;
  const relf = negativo ? voltea(rel) : rel;
  const r = relTxt(rel, true);
  // Only this closing step uses the turned relation; the two before it keep the given one, because
  // nothing has been divided yet. When a is 1 the step is also marked with hace 'nada', as the
  // division changes nothing; spreading false adds no key.
  const cierre: Paso = negativo
    ? {
        tex: `${v} ${relTxt(relf, true)} ${rTex(x0)}`,
        nota: `¡AQUÍ! Se divide entre ${rTxt(a)}, que es NEGATIVO: la desigualdad CAMBIA DE SENTIDO (${relTxt(rel)} pasa a ${relTxt(relf)}). Es el paso que más se olvida.`,
        clase: 'clave',
      }
    : {
        tex: `${v} ${r} ${rTex(x0)}`,
        nota: `Se divide entre ${rTxt(a)}, que es positivo: el sentido se mantiene.`,
        ...(rTxt(a) === '1' && { hace: 'nada' }),
      };
  return {
    pasos: [
      {
        tex: conCero(polEscrito([b, a], v), rel).tex,
        nota: `Todo a un lado del signo: así se compara con cero.${antes}`,
      },
      {
        tex: `${anteLetra(rTex(a), v)} ${r} ${rTex(rNeg(b))}`,
        nota: 'Se pasa el término independiente al otro lado (sumar o restar NO cambia el sentido).',
      },
      cierre,
    ],
    x0,
    relf,
  };
}

/**
 * The pattern follows the order of Pol, constant first, so it takes exactly a degree 2 polynomial;
 * a missing coefficient would break the arithmetic.
 */
function pasoParabola([c, b, a]: Pol, v: string): Paso {
  // For x^2 − 5x + 6 this is 25 − 4·1·6 = 1, so there are two crossings, and the vertex below
  // falls at 5/2.
  const disc = rRes(rMul(b!, b!), rMul(rac(4), rMul(a!, c!)));
  const dosA = rMul(rac(2), a!);
  const arriba = rSig(a!) > 0;
  const signo = arriba ? 'positivo' : 'negativo';
  // Indexed by the sign of the discriminant: the number −1 becomes the key '-1', so the three keys
  // cover whatever rSig returns.
  const cortes = {
    1: 'Con Δ > 0 corta al eje en dos puntos: entre ellos tiene un signo y fuera el contrario.',
    0: 'Con Δ = 0 solo toca el eje en el vértice: no cambia de signo, únicamente se anula ahí.',
    '-1': `Con Δ < 0 no corta al eje: el signo es SIEMPRE el de a, ${signo}.`,
  }[rSig(disc)];
  const vertice = rTex(rDiv(rNeg(b!), dosA));
  // The second v in the template has no dollar sign: it is a literal subscript for the vertex,
  // whatever the variable is called.
  return {
    tex: `\\Delta = b^2-4ac = ${rTex(disc)}\\qquad ${v}_{v} = \\dfrac{${rTex(rNeg(b!))}}{${rTex(dosA)}} = ${vertice}`,
    nota: `La parábola se abre hacia ${arriba ? 'ARRIBA' : 'ABAJO'} (porque a = ${rTxt(a!)} es ${signo}). ${cortes}`,
  };
}

/**
 * The inequality once set out as P/Q rel 0. A constant Q is positive here, since
 * resuelveRacionalNodo has already moved its sign into P; sinDenominador and sinIncognita rely on
 * that. r was solved from this same P and Q.
 */
interface Planteada {
  P: Pol;
  Q: Pol;
  rel: Rel;
  v: string;
  r: FraccionResuelta;
  aprox: boolean;
}

/** What comes of multiplying by the denominator, which may change its sign or not. */
function enCruz(Q: string, { raices, lead }: Raices): string {
  // One real root of odd multiplicity is enough for Q to change sign. With only even ones, or
  // none, Q keeps the sign of its leading coefficient wherever it is not 0: (x − 1)^2 stays
  // positive and −x^2 − 1 negative.
  if (raices.some((x) => x.mult % 2)) {
    return `Ojo con el error clásico: NO se puede «multiplicar en cruz» por ${Q}, porque no sabemos si es positivo o negativo, y multiplicar por un negativo cambiaría el sentido.`;
  }
  const signo = rSig(lead) > 0 ? 'positivo: ahí no cambia el sentido' : 'negativo: ahí el sentido cambiaría';
  return `«Multiplicar en cruz» solo vale si se sabe el signo del denominador. ${Q}, donde no es 0, es siempre ${signo}.`;
}

/** The board's steps of the sign method. */
function pasosDeSignos({ P, Q, rel, v, r }: Planteada, tipo: Tipo, entera: Escrito, factorizada: Escrito): Paso[] {
  const racional = tipo === 'racional';
  // Both 'polo' and 'hueco' marks get the remark, because the denominator vanishes at either.
  const criticos = r.criticos.map((m) => `${m.txt}${m.tipo === 'cero' ? '' : ' (anula el denominador)'}`);
  // The order follows the method on the board: gather, factorise, find the critical points, read
  // the table. The parabola step is added only for 'cuadratica', the one type that ensures P has
  // three coefficients.
  return [
    {
      tex: conCero(entera, rel).tex,
      nota: racional
        ? `Primero, TODO a un lado y una sola fracción. ${enCruz(polEscrito(Q, v).txt, r.factQ)}`
        : `Todo a un lado: así el problema es «¿dónde es positivo y dónde negativo este polinomio?».${sinDenominador({ Q })}`,
    },
    {
      tex: conCero(factorizada, rel).tex,
      nota: 'Se factoriza: el signo de un producto (o de un cociente) es el producto de los signos de sus factores. Ésa es toda la idea.',
    },
    ...(tipo === 'cuadratica' ? [pasoParabola(P, v)] : []),
    {
      txt: `Puntos críticos: ${criticos.join(', ') || 'no hay'}`,
      nota: racional
        ? 'Los ceros del NUMERADOR anulan la fracción; los del DENOMINADOR la hacen no existir y quedan SIEMPRE fuera de la solución, aunque la desigualdad lleve el «igual».'
        : 'Los puntos críticos parten la recta en trozos. Dentro de cada trozo el signo no cambia: por eso basta conocerlo una vez por trozo.',
    },
    {
      txt: 'Tabla de signos',
      nota: 'Cada fila es un factor y cada columna un trozo de la recta. La última fila es el producto de los signos de la columna: ahí se lee la respuesta.',
    },
  ];
}

/** Nothing of the variable is left: the inequality is always true or always false. */
function sinIncognita({ P, Q, rel, r }: Planteada): Partial<Base> {
  // With P = 0 the quotient is 0 wherever it exists, so the solution is the whole domain or empty
  // and its length settles the matter. Otherwise P and Q are both constants and, Q being positive,
  // the sign of P decides: 5 < 0 is false.
  const cero = P.length === 0;
  const cierta = cero ? r.solucion.length > 0 : cumpleSigno(rSig(P[0]!), rel);
  const nota = cero
    ? `Al pasar todo a un lado no queda nada: la desigualdad es siempre ${cierta ? 'cierta' : 'falsa'}${Q.length > 1 ? ' donde el denominador no se anula' : ''}.`
    : `Ya no queda la incógnita: la desigualdad es ${cierta ? 'cierta siempre' : 'falsa siempre'}.`;
  // This aprox replaces the one already computed, since the partial result is spread last.
  return { tablaSignos: null, aprox: false, pasos: [{ tex: conCero(polEscrito(P), rel).tex, nota }] };
}

function lineal({ P, Q, rel, v }: Planteada): Partial<Base> {
  // P has exactly two coefficients here, P[0] the constant and P[1] that of the variable: shorter
  // ones went to sinIncognita and longer ones to conTabla.
  return {
    tablaSignos: null,
    pasos: pasoLineal(P[1]!, P[0]!, rel, v, sinDenominador({ Q })).pasos,
    normalizada: conCero(polEscrito(P, v), rel),
    nota: 'Regla de oro de las inecuaciones: sumar y restar no cambia el sentido; multiplicar o dividir por un número POSITIVO tampoco; por un número NEGATIVO, sí lo cambia.',
  };
}

function conTabla(caso: Planteada, tipo: Tipo): Partial<Base> {
  const { P, Q, rel, v, r } = caso;
  const racional = tipo === 'racional';
  // P and Q are written twice, expanded for the first step and factorised for the second.
  const [p, q, fp, fq] = [polEscrito(P, v), polEscrito(Q, v), factorizaTxt(r.factP, v), factorizaTxt(r.factQ, v)];
  const entera = racional ? sobre(p, q) : p;
  const factorizacion = racional ? sobre(fp, fq) : fp;
  // tablaSignos is not set, so the table from resuelveFraccion survives in the final result; the
  // other two writers put null over it.
  return {
    pasos: pasosDeSignos(caso, tipo, entera, factorizacion),
    normalizada: conCero(entera, rel),
    factorizacion,
    nota: racional
      ? 'En una inecuación racional, los valores que anulan el denominador NO pueden estar en la solución: ahí la expresión no existe.'
      : undefined,
  };
}

/**
 * Indexed by the degree of P when Q is constant; from degree 3 on the lookup gives undefined and
 * the caller falls back to 'polinomica'.
 */
const TIPOS: Tipo[] = ['lineal', 'lineal', 'cuadratica'];

/** A polynomial or a quotient of polynomials compared with 0; null when the tree is neither. */
export function resuelveRacionalNodo(nodo: Nodo, rel: Rel, v: string, estima: Estima): Base | null {
  const f = aRac(nodo, v, estima);
  if (!f) return null;
  // A negative constant denominator is made positive by negating both parts, which leaves the
  // quotient, and so rel, unchanged: (x − 1)/(−2) becomes (−x + 1)/2. A Q of higher degree is left
  // alone, as its sign may vary with x.
  const alReves = f.Q.length === 1 && rSig(f.Q[0]!) < 0;
  const [P, Q] = alReves ? [pNeg(f.P), pNeg(f.Q)] : [f.P, f.Q];
  const r = resuelveFraccion(P, Q, rel, v);
  const tipo = Q.length > 1 ? 'racional' : (TIPOS[Math.max(0, P.length - 1)] ?? 'polinomica');
  const caso: Planteada = { P, Q, rel, v, r, aprox: r.aprox || estima.aprox };
  // A constant P over a variable Q still needs the table: 1/(x − 2) > 0 depends on x. That is why
  // the second test asks for both lengths to be 1.
  const propio =
    P.length === 0 || (P.length === 1 && Q.length === 1)
      ? sinIncognita(caso)
      : tipo === 'lineal'
        ? lineal(caso)
        : conTabla(caso, tipo);
  // The spread of propio must stay last, so that its steps, notes and nulls replace these
  // defaults.
  return {
    tipo,
    variable: v,
    solucion: r.solucion,
    dominio: r.dominio,
    criticos: r.criticos,
    tablaSignos: r.tablaSignos,
    normalizada: null,
    factorizacion: null,
    aprox: caso.aprox,
    pasos: [],
    ...propio,
  };
}
