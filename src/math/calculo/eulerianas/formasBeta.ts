/*
 * Solves three families of integrals by reducing them to the complete beta function: powers of
 * sine and cosine, x^m·(A − x)^e and x^m·(A² − x²)^e. Each form takes an integrand already
 * flattened into a coefficient, a power m and lists of factors, derives p and q from the
 * exponents, and first asks its refusal table, whose answer is returned as it is. Past that point
 * the integral converges and its limits fit, and the later steps rely on it. The same coefficient,
 * A, p and q then feed the LaTeX steps, the decimal `valor` and the exact fraction with its power
 * of √π, so a change to one has to reach the other two.
 */
import { numEs } from '../../../core/comun/texto';
import { div, mul, type RacN, racional } from '../../../core/numerico/racional';
import type { Aplanado } from './aplana';
import { aFraccion, betaExacta, frPow } from './exactos';
import { beta } from './funciones';
import {
  BETA,
  coefTex,
  delante,
  frac,
  integralTex,
  L,
  Lp,
  mas,
  mismo,
  otraLetra,
  pot,
  senCos,
  variableTex,
} from './tex';
import { cierra, type Euleriana, type Forma, type Paso, type Pedido, primera } from './tipos';

const deCeroAUno = '\\int_0^1 ';
/**
 * What a form can fill in by itself; the two exact fields are added by `cierra`.
 */
type SinExacto = Omit<Euleriana, 'exacto' | 'exactoTex'>;

/** c·A^e·B(p, q) as an exact fraction times a power of √π, when every piece is one. */
function exactoBeta(c: RacN, A: number, e: number, p: number, q: number): { r: RacN; e: number } | null {
  // Null unless p, q and p + q are whole or half-whole numbers small enough for exact factorials.
  // For x·(0.5 − x) up to 0.5: A = 1/2, e = 3 and B(2, 2) = 1/6, so r = 1/8·1/6 = 1/48 with no
  // root of π.
  const B = betaExacta(p, q);
  return B && { r: mul(mul(c, frPow(aFraccion(A), e)), B.r), e: B.e };
}

/**
 * Pass names of lists only. The type also admits numeric fields such as `m`, and since a number
 * has no length the cast would quietly turn those into false.
 */
const hay = (p: Aplanado, ...listas: (keyof Aplanado)[]): boolean =>
  listas.some((l) => (p[l] as readonly unknown[]).length > 0);

/** T^(p−1)·(1−T)^(q−1) dT */
const nucleo = (T: string, p: number, q: number): string => {
  // With p = q = 1 both powers are empty, and the thin space is then dropped so that a bare dT
  // remains.
  const dentro = `${pot(T, p - 1)}${pot(`(1-${T})`, q - 1)}`;
  return `${dentro}${dentro && '\\,'}d${T}`;
};

/**
 * p and q stay as letters here: this is the general definition, and the numbers go in the note
 * beside it.
 */
const definicion = (T: string): string => `\\mathrm{B}(p,q) = ${deCeroAUno}${T}^{p-1}(1-${T})^{q-1}\\,d${T}`;
const POR_GAMMAS = '\\frac{\\Gamma(p)\\,\\Gamma(q)}{\\Gamma(p+q)}';

/** A power that is written even with the exponent 0. */
const elevado = (base: string, e: number): string => (e === 1 ? base : `${base}^{${L(e)}}`);

/** What a power of the variable becomes; nothing where there is no such power. */
const igualdad = (antes: string, despues: string): string => (antes ? `${antes} = ${despues}, \\quad ` : '');

// Powers of sine and cosine

interface Trig {
  /**
   * Total exponents of the sine and of the cosine. They may be fractional, and 0 when the function
   * is absent; an accepted integral has both above −1.
   */
  M: number;
  N: number;
  /**
   * The variable as LaTeX, for the steps. The plain messages use `ent.v` instead.
   */
  v: string;
  /** From 0 to π, and not to π/2. */
  aPi: boolean;
}

/**
 * Factors of the same function add their exponents, and a function that does not appear counts as
 * the power 0.
 */
const suma = (plano: Aplanado, f: 'sin' | 'cos'): number => plano.trigs.reduce((s, t) => (t.f === f ? s + t.p : s), 0);

function refusaTrig({ plano, ent, arriba }: Pedido, { M, N, aPi }: Trig) {
  const v = ent.v;
  // The conditions are evaluated while the table is built, whereas each sentence is a function.
  // The exponent m is compared with 1e-15 and not with 0 because decimal exponents that cancel can
  // leave a residue: 0.1 + 0.2 − 0.3 is about 5.6e-17.
  return primera('trig', [
    [
      hay(plano, 'exps', 'lineales', 'cuadraticas', 'logs'),
      () =>
        'Hay un seno o un coseno y además otro factor que no es potencia del ángulo: esa mezcla no es ninguna de las formas de Euler.',
    ],
    [
      Math.abs(plano.m) > 1e-15,
      () =>
        `El integrando mezcla ${v}^${numEs(plano.m)} con un seno o un coseno: la quinta forma de Euler solo lleva potencias de sen y cos.`,
    ],
    [
      !aPi && !mismo(arriba, Math.PI / 2),
      () =>
        `Reconozco sen^${numEs(M)}·cos^${numEs(N)}, pero esta forma se integra de 0 a π/2 (o de 0 a π) y aquí el límite de arriba es ${numEs(arriba)}.`,
    ],
    [M <= -1, () => `La integral DIVERGE en 0 porque el exponente del seno es ${numEs(M)} ≤ −1.`],
    [N <= -1, () => `La integral DIVERGE en π/2 porque el exponente del coseno es ${numEs(N)} ≤ −1.`],
    [
      aPi && !Number.isInteger(N),
      () =>
        `Entre π/2 y π el coseno es negativo, así que cos^${numEs(N)} no es un número real: de 0 a π el exponente del coseno tiene que ser entero.`,
    ],
  ]);
}

/**
 * Needs a whole N, which the refusal table has ensured for integrals up to π. The second half
 * equals (−1)^N times the first, so N = 1 gives 1 − 1 = 0 and N = 2 gives twice the first half.
 */
function simetria({ M, N, v }: Trig): Paso[] {
  const f = `${senCos(M, N, v)}\\,d${v}`;
  const impar = N % 2 !== 0;
  return [
    {
      tex: `${v} \\to \\pi - ${v}: \\quad \\operatorname{sen} ${v} \\to \\operatorname{sen} ${v}, \\quad \\cos ${v} \\to -\\cos ${v}`,
      nota: 'De 0 a π se mira la simetría respecto de π/2: el seno no cambia y el coseno cambia de signo.',
    },
    impar
      ? {
          tex: `\\int_0^{\\pi} ${f} = \\int_0^{\\pi/2} ${f} + \\int_{\\pi/2}^{\\pi} ${f} = \\left(1 + (-1)^{${L(N)}}\\right)(\\cdots) = 0`,
          nota: 'Con el coseno a una potencia IMPAR las dos mitades se cancelan: la integral vale 0 exactamente, sin más cuentas.',
        }
      : {
          tex: `\\int_0^{\\pi} ${f} = 2\\int_0^{\\pi/2} ${f}`,
          nota: 'Con el coseno a una potencia PAR las dos mitades son iguales: basta con doblar la de 0 a π/2.',
        },
  ];
}

/**
 * These steps treat the stretch from 0 to π/2 and leave the coefficient out; for an integral up to
 * π the doubling has already been shown by `simetria`.
 */
const pasosTrig = ({ M, N, v }: Trig, T: string, p: number, q: number): Paso[] => [
  {
    tex: `${T} = \\operatorname{sen}^2 ${v}, \\quad d${T} = 2\\operatorname{sen} ${v} \\cos ${v}\\,d${v}`,
    nota: 'El cambio que lleva el intervalo (0, π/2) al (0, 1) de la Beta.',
  },
  {
    tex: `${delante(senCos(M, N, v))}d${v} = \\frac{1}{2}\\,${nucleo(T, p, q)}`,
    nota: `sen^M = ${T}^(M/2), cos^N = (1−${T})^(N/2), y d${v} aporta ½${T}^(−1/2)(1−${T})^(−1/2): por eso los exponentes salen (M+1)/2 y (N+1)/2, con el ½ delante.`,
  },
  {
    tex: definicion(T),
    nota: `Segunda forma de Euler, con p = (M+1)/2 = ${numEs(p)} y q = (N+1)/2 = ${numEs(q)}.`,
  },
];

/** ∫₀^(π/2) sen^M·cos^N = ½·B((M + 1)/2, (N + 1)/2), and the same from 0 to π. */
export const formaTrig: Forma = (pedido) => {
  const { plano, ent, arriba, nodo } = pedido;
  const v = variableTex(ent.v);
  const t: Trig = { M: suma(plano, 'sin'), N: suma(plano, 'cos'), v, aPi: mismo(arriba, Math.PI) };
  const no = refusaTrig(pedido, t);
  // Divergence is ruled out before symmetry is used: two halves that are infinite do not cancel to
  // 0.
  if (no) return no;
  const { M, N, aPi } = t;
  const { coef } = plano;
  const inicio: Paso[] = [
    { tex: integralTex(nodo, ent.v, 0, arriba), nota: 'Quinta forma de Euler: potencias de seno y coseno.' },
    ...(aPi ? simetria(t) : []),
  ];
  // An odd cosine ends here, with the symmetry steps as the whole solution; no beta value is
  // computed.
  if (aPi && N % 2 !== 0) return deSimetria(t, coef, inicio);
  const T = otraLetra(ent.v);
  // For sen³·cos² up to π/2: p = 2 and q = 3/2, B = Γ(2)Γ(3/2)/Γ(7/2) = 4/15, and half of it is
  // 2/15.
  const [p, q] = [(M + 1) / 2, (N + 1) / 2];
  // Up to π the two equal halves cancel the ½ of the formula. For sen² that leaves B(3/2, 1/2) =
  // π/2 as it stands.
  const mitad = aPi ? 1 : 0.5;
  // `formula` describes the bare form without the coefficient, which travels in `parametros`;
  // `valor` has it multiplied in.
  const datos: SinExacto = {
    tipo: 'trig',
    titulo: 'quinta forma de Euler: potencias de seno y coseno',
    sustitucion: {
      de: `${T} = sen²(${ent.v})`,
      razon: 'porque lleva (0, π/2) a (0, 1), que es donde vive B(p, q)',
    },
    pasos: [...inicio, ...pasosTrig(t, T, p, q)],
    formula: {
      tex: `${aPi ? '' : '\\frac{1}{2}\\,'}${BETA(p, q)}`,
      nombre: aPi ? 'B((M+1)/2, (N+1)/2) = 2·½B(…)' : '½·B((M+1)/2, (N+1)/2)',
    },
    parametros: { M, N, p, q, coef },
    valor: coef * mitad * beta(p, q),
  };
  // The ½ goes into the fraction together with the coefficient, and A = 1 to the power 0
  // contributes nothing, since this form has no A.
  return cierra(datos, coef, exactoBeta(aFraccion(coef * mitad), 1, 0, p, q));
};

/**
 * Whatever the coefficient, the result is a literal 0 with its exact form written directly, so no
 * rounding noise can enter and `cierra` is not needed. `parametros` has no p or q because none
 * were used.
 */
const deSimetria = ({ M, N }: Trig, coef: number, pasos: Paso[]): Euleriana => ({
  tipo: 'trig',
  titulo: 'quinta forma de Euler, pero la simetría la resuelve sin Beta',
  sustitucion: { de: 'θ → π − θ', razon: 'porque con cos a una potencia impar las dos mitades se cancelan' },
  pasos,
  formula: { tex: '0', nombre: 'simetría θ → π − θ con el coseno a una potencia impar' },
  parametros: { M, N, coef },
  valor: 0,
  exacto: racional(0),
  exactoTex: '0',
});

// x^(p−1)·(A − x)^(q−1)

const creceElFactor = (c0: number, c1: number, e: number, v: string): string => {
  // Turning the parenthesis round changes nothing only under a whole even power, as in (x − 1)² =
  // (1 − x)². An odd power would change the sign of the integral, so the advice is left out.
  const alReves =
    Number.isInteger(e) && e % 2 === 0
      ? ` Como el exponente es par, (${v} − A)^${numEs(e)} = (A − ${v})^${numEs(e)}: escríbelo al revés y ya encaja.`
      : '';
  return `El factor (${numEs(c0)}${mas(c1)}·${v}) CRECE con ${v}: la segunda forma de Euler necesita (A − ${v}), que se anula justo en el límite de arriba.${alReves}`;
};

/**
 * The sign of c1 needs its own row: for x − 1 up to 1 the root is 1, equal to the upper limit, and
 * the comparison of A alone would let it through. A c1 of 0 makes A infinite or NaN without
 * throwing, and the same row covers it. As p = m + 1 and q = e + 1, p ≤ 0 and q ≤ 0 are the
 * divergences at 0 and at A.
 */
function refusaLineal({ plano, ent, arriba }: Pedido, A: number, p: number, q: number) {
  const v = ent.v;
  const { c0, c1, p: e } = plano.lineales[0]!;
  return primera('beta', [
    [
      plano.lineales.length > 1,
      () => `Hay más de un factor del tipo (A − ${v}): la segunda forma de Euler lleva uno solo.`,
    ],
    [
      hay(plano, 'exps', 'cuadraticas', 'trigs', 'logs'),
      () =>
        `Hay un factor (A − ${v}) y además otro que no es potencia de ${v}: esa mezcla no es ninguna de las formas de Euler.`,
    ],
    [
      !Number.isFinite(arriba),
      () =>
        'Reconozco la segunda forma de Euler, pero esa va de 0 a un número (el que anula el paréntesis), no a infinito.',
    ],
    [c1 >= 0, () => creceElFactor(c0, c1, e, v)],
    [
      !mismo(A, arriba),
      () =>
        `El factor se anula en ${v} = ${numEs(A)}, pero la integral llega hasta ${numEs(arriba)}. En la forma B(p, q) los dos números tienen que ser el MISMO; si no, no es euleriana.`,
    ],
    [
      p <= 0,
      () => `La integral DIVERGE en 0 porque el exponente de ${v} es ${numEs(plano.m)} ≤ −1 (p = ${numEs(p)} ≤ 0).`,
    ],
    [
      q <= 0,
      () =>
        `La integral DIVERGE en ${v} = ${numEs(A)} porque el exponente de (A − ${v}) es ${numEs(e)} ≤ −1 (q = ${numEs(q)} ≤ 0).`,
    ],
  ]);
}

/**
 * Used when A is not 1. The power of A gathers p − 1 from the variable, q − 1 from the parenthesis
 * and 1 from the differential: 3x(2 − x) up to 2 has p = q = 2, hence 3·2³ in front. The '1'
 * stands in when no power is left on the right-hand side.
 */
const pasosHastaA = (coef: number, A: number, p: number, q: number, v: string, T: string): Paso[] => [
  {
    tex: `${v} = ${L(A)}\\,${T}, \\quad d${v} = ${L(A)}\\,d${T}`,
    nota: `El cambio que lleva (0, ${numEs(A)}) al (0, 1) de la Beta: ${v} = A·${T} con A = ${numEs(A)}.`,
  },
  {
    tex: `${igualdad(pot(v, p - 1), pot(Lp(A), p - 1) + pot(T, p - 1))}${elevado(`\\left(${L(A)} - ${v}\\right)`, q - 1)} = ${pot(Lp(A), q - 1) + pot(`(1-${T})`, q - 1) || '1'}`,
    nota: `Cada pieza saca su potencia de A; con el d${v} son ${numEs(p - 1)}${mas(q - 1)} + 1 = ${numEs(p + q - 1)} en total.`,
  },
  {
    tex: `= ${coefTex(coef)}${delante(pot(Lp(A), p + q - 1))}${deCeroAUno}${nucleo(T, p, q)}`,
    nota: 'Ya es la Beta, con A^(p+q−1) delante.',
  },
];

/** ∫₀^A x^(p−1)·(A − x)^(q−1) dx = A^(p+q−1)·B(p, q) */
export const formaLineal: Forma = (pedido) => {
  const { plano, ent, arriba, nodo } = pedido;
  // The caller must have found at least one linear factor; with an empty list this destructuring
  // throws.
  const { c0, c1, p: e } = plano.lineales[0]!;
  const [p, q] = [plano.m + 1, e + 1];
  // The root of c0 + c1·x. It is computed before anything is validated, because the refusal table
  // compares it with the upper limit.
  const corte = -c0 / c1;
  const no = refusaLineal(pedido, corte, p, q);
  if (no) return no;
  const esUno = mismo(corte, 1);
  // A root that counts as 1 is made exactly 1, so that its powers stay 1 in `valor` and `frPow`
  // can return 1 even for a fractional exponent.
  const A = esUno ? 1 : corte;
  const v = variableTex(ent.v);
  const T = otraLetra(ent.v);
  // From (c0 + c1·x)^e = (−c1)^e·(A − x)^e. The refusal table has ensured c1 < 0, so the base is
  // positive and a fractional e stays real. For (6 − 2x)²·x up to 3: 2² = 4, A = 3, and 4·3⁴·B(2,
  // 3) = 324/12 = 27.
  const sacado = (-c1) ** e;
  const coef = plano.coef * sacado;
  // Built in all cases but listed among the steps only if the factor taken out differs from 1.
  const factor: Paso = {
    tex: `${elevado(`\\left(${L(c0)} - ${delante(L(-c1))}${v}\\right)`, e)} = ${pot(Lp(-c1), e)}${elevado(`\\left(${L(A)} - ${v}\\right)`, e)}`,
    nota: `Antes hay que sacar el ${numEs(-c1)} del paréntesis para que quede (A − ${ent.v}).`,
  };
  const datos: SinExacto = {
    tipo: 'beta',
    titulo: esUno ? 'segunda forma de Euler: la Beta tal cual' : 'segunda forma de Euler en (0, A)',
    sustitucion: esUno
      ? { de: '—', razon: 'ya está en la forma B(p, q): no hace falta cambiar nada' }
      : { de: `${ent.v} = ${numEs(A)}·${T}`, razon: `para llevar el intervalo (0, ${numEs(A)}) al (0, 1) de la Beta` },
    pasos: [
      {
        tex: integralTex(nodo, ent.v, 0, arriba),
        nota: esUno
          ? 'Segunda forma de Euler: ya está escrita como B(p, q).'
          : 'Segunda forma de Euler, pero en (0, A) en vez de (0, 1).',
      },
      ...(esUno ? [] : pasosHastaA(coef, A, p, q, v, T)),
      ...(Math.abs(sacado - 1) > 1e-15 ? [factor] : []),
      { tex: `${definicion(T)} = ${POR_GAMMAS}`, nota: `Con p = m + 1 = ${numEs(p)} y q = ${numEs(q)}.` },
    ],
    formula: {
      tex: `${esUno ? '' : delante(pot(Lp(A), p + q - 1))}${BETA(p, q)}`,
      nombre: esUno ? 'B(p, q)' : 'A^{p+q−1}·B(p, q)',
    },
    parametros: { p, q, A, coef },
    valor: coef * A ** (p + q - 1) * beta(p, q),
  };
  // `coef` already includes the factor taken out of the parenthesis; passing `plano.coef` instead
  // would make the exact value disagree with `valor`.
  return cierra(datos, coef, exactoBeta(aFraccion(coef), A, p + q - 1, p, q));
};

// x^m·(A² − x²)^(q−1)

function refusaCuadratica({ plano, ent, arriba }: Pedido, A: number, p: number, q: number) {
  const v = ent.v;
  const { c0, c2, p: e } = plano.cuadraticas[0]!;
  // The signs are tested apart from A because −c0/c2 hides them: x² − 4 gives the same A = 2 as 4
  // − x². With equal signs A is NaN, which the sign row also covers.
  return primera('beta', [
    [plano.cuadraticas.length > 1, () => `Hay más de un factor del tipo (A² − ${v}²): esta forma lleva uno solo.`],
    [
      hay(plano, 'exps', 'lineales', 'trigs', 'logs'),
      () =>
        `Hay un factor (A² − ${v}²) y además otro que no es potencia de ${v}: esa mezcla no es ninguna de las formas de Euler.`,
    ],
    [
      !Number.isFinite(arriba),
      () => `Reconozco la forma ∫₀^A ${v}^m(A² − ${v}²)^{q−1}d${v}, pero esa va de 0 a A, no a infinito.`,
    ],
    [
      c2 >= 0 || c0 <= 0,
      () =>
        `El factor de grado 2 tiene que ser A² − ${v}² (positivo dentro del intervalo y nulo en el extremo); aquí es ${numEs(c0)}${mas(c2)}·${v}².`,
    ],
    [
      !mismo(A, arriba),
      () =>
        `El factor se anula en ${v} = ${numEs(A)}, pero la integral llega hasta ${numEs(arriba)}: para que sea euleriana tienen que ser el MISMO número.`,
    ],
    [p <= 0, () => `La integral DIVERGE en 0 porque m = ${numEs(plano.m)} ≤ −1.`],
    [
      q <= 0,
      () => `La integral DIVERGE en ${v} = ${numEs(A)} porque el exponente de (A² − ${v}²) es ${numEs(e)} ≤ −1.`,
    ],
  ]);
}

/**
 * The same object is passed to the steps and published as `parametros`, so a field added here also
 * appears in the result.
 */
interface Cuadratica {
  m: number;
  p: number;
  q: number;
  A: number;
  /**
   * The coefficient of the integrand times (−c2)^e, what is left once the parenthesis reads A² −
   * x².
   */
  coef: number;
}

/** A^e as a factor; a 1 is not written. */
const deA = (A: number, e: number): string => (A === 1 ? '' : pot(Lp(A), e));

/**
 * The power of A adds up m from the variable, 2q − 2 from the parenthesis and 1 from the
 * differential, m + 2q − 1 in all, with the ½ of the differential below it. When A is 1 its powers
 * are not written and the ½ stands alone.
 */
function pasosCuadratica({ coef, A, m, p, q }: Cuadratica, v: string, T: string): Paso[] {
  const a = L(A);
  const cuadrado = A === 1 ? '1' : `${Lp(A)}^2`;
  return [
    {
      tex: `${T} = ${frac(`${v}^2`, cuadrado)}, \\quad ${v} = ${delante(a)}\\sqrt{${T}}, \\quad d${v} = \\frac{${a}}{2\\sqrt{${T}}}\\,d${T}`,
      nota: `Cuando ${v} va de 0 a ${numEs(A)}, ${T} va de 0 a 1. El ½ que aparece en d${v} es el que deja el ½ delante de la Beta.`,
    },
    {
      tex: `${igualdad(pot(v, m), deA(A, m) + pot(T, m / 2))}${elevado(`\\left(${cuadrado} - ${v}^2\\right)`, q - 1)} = ${deA(A, 2 * q - 2) + pot(`(1-${T})`, q - 1) || '1'}`,
      nota: `Cada pieza en función de ${T}.`,
    },
    {
      tex: `= ${coefTex(coef)}${frac(deA(A, m + 2 * q - 1), '2')}${deCeroAUno}${nucleo(T, p, q)}`,
      nota: `El exponente de ${T} es m/2 − ½ = (m+1)/2 − 1, así que p = (m+1)/2 = ${numEs(p)}.`,
    },
    {
      tex: `\\mathrm{B}(p,q) = ${POR_GAMMAS}`,
      nota: `Con p = ${numEs(p)} y q = ${numEs(q)}. (El mismo resultado sale con ${v} = A·sen θ: los dos caminos llevan a la misma Beta.)`,
    },
  ];
}

/** ∫₀^A x^m·(A² − x²)^(q−1) dx = A^(m+2q−1)/2·B((m + 1)/2, q) */
export const formaCuadratica: Forma = (pedido) => {
  const { plano, ent, arriba, nodo } = pedido;
  // As in the linear form, the list must not be empty or this throws.
  const { c0, c2, p: e } = plano.cuadraticas[0]!;
  const { m } = plano;
  // The substitution halves the exponent of the variable: x^m·dx gives T^(m/2 − 1/2), so p = (m +
  // 1)/2, while q comes straight from the parenthesis.
  const [p, q] = [(m + 1) / 2, e + 1];
  const corte = Math.sqrt(-c0 / c2);
  const no = refusaCuadratica(pedido, corte, p, q);
  if (no) return no;
  // Snapped to exactly 1 for the same reason as in the linear form: here `deA` also relies on it
  // to leave the factor out.
  const A = mismo(corte, 1) ? 1 : corte;
  const v = variableTex(ent.v);
  const T = otraLetra(ent.v);
  // For √(4 − x²) up to 2: m = 0 and q = 3/2, so the exponent is 2 and the value 2²/2·B(1/2, 3/2)
  // = 2·π/2 = π.
  const eA = m + 2 * q - 1;
  // −c2 is positive once the refusal table has passed, so the root of a fractional e is real. √(1
  // − 4x²) gives up 4^(1/2) = 2 and keeps A = 1/2.
  const coef = plano.coef * (-c2) ** e;
  const parametros = { m, p, q, A, coef };
  const datos: SinExacto = {
    tipo: 'beta',
    titulo: `Beta con el cambio ${T} = ${ent.v}²/A²`,
    sustitucion: {
      de: `${T} = ${ent.v}²/${numEs(A)}²`,
      razon: 'porque eleva al cuadrado lo que hay dentro del paréntesis y lleva (0, A) a (0, 1)',
    },
    pasos: [
      {
        tex: integralTex(nodo, ent.v, 0, arriba),
        nota: `Una potencia de ${ent.v} por una potencia de A² − ${ent.v}²: se vuelve Beta con ${T} = ${ent.v}²/A².`,
      },
      ...pasosCuadratica(parametros, v, T),
    ],
    formula: {
      tex: `${frac(deA(A, eA), '2')}\\,${BETA(p, q)}`,
      nombre: '(A^{m+2q−1}/2)·B((m+1)/2, q)',
    },
    parametros,
    valor: ((coef * A ** eA) / 2) * beta(p, q),
  };
  // The ½ of the formula is divided into the fraction, matching the division by 2 in `valor`. For
  // 7√(1 − x²) that is 7/2 times B(1/2, 3/2) = π/2, which makes 7π/4.
  return cierra(datos, coef, exactoBeta(div(aFraccion(coef), racional(2)), A, eA, p, q));
};
