/*
 * Solves two integrals that reduce to Γ: a power of the variable times a decaying exponential from
 * 0 to ∞, and a power times a logarithm from 0 to 1. Both exported forms take the flattened
 * integrand, run an ordered list of refusals, and then derive s and a. The second becomes the
 * first with k = 1, so they share the numeric quotient and the exact fraction. Each gathers the
 * worked steps, the general formula and the value, and hands them to cierra with the exact result,
 * or null when there is none.
 */
import { numEs } from '../../../core/comun/texto';
import { gamma, lnGamma } from '../../../core/numerico/gamma';
import { div, mul, type RacN } from '../../../core/numerico/racional';
import type { Aplanado, Reescrita } from './aplana';
import { aFraccion, frPow, gammaExacta } from './exactos';
import { coefTex, delante, frac, GAM, integralTex, L, Lp, mismo, otraLetra, pot, producto, variableTex } from './tex';
import { cierra, type Euleriana, type Forma, type Paso, primera } from './tipos';

const INF = Number.POSITIVE_INFINITY;
const deCeroAInfinito = '\\int_0^{\\infty} ';

/** Γ(s)/a^s, also where either of the two alone leaves the range of doubles. */
function cocienteGamma(s: number, a: number): number {
  // With s = 200 and a = 100 both pieces exceed the range of doubles, yet the logarithms give
  // exp(857.9 − 921.0), about 4e-28. An infinite, NaN or zero quotient takes that second path.
  // Math.log needs a > 0, which both forms ensure before calling.
  const directo = gamma(s) / a ** s;
  return Number.isFinite(directo) && directo !== 0 ? directo : Math.exp(lnGamma(s) - s * Math.log(a));
}

/** coef·Γ(s)/(k·a^s) as an exact fraction times a power of √π, when every piece is one. */
function exactoGamma(coef: number, s: number, k: number, a: number): { r: RacN; e: number } | null {
  // A null G makes the whole result null. Otherwise the power of √π comes from Γ(s) alone and the
  // rest stays rational: coef = 1, s = 3, k = 1, a = 2 gives 2/(1·2³) = 1/4.
  const G = gammaExacta(s);
  const abajo = mul(aFraccion(k), frPow(aFraccion(a), s));
  return G && { r: div(mul(aFraccion(coef), G.r), abajo), e: G.e };
}

/**
 * Tells whether a list outside the permitted ones holds a factor. The coefficient and the power m
 * are not lists, so they never cause a refusal here.
 */
const otroFactor = (p: Aplanado, ...permitidas: (keyof Aplanado)[]): boolean =>
  (['exps', 'lineales', 'cuadraticas', 'trigs', 'logs'] as const).some(
    (l) => !permitidas.includes(l) && p[l].length > 0,
  );

/**
 * Filled after the refusals, so a, k and s are positive and s = (m + 1)/k. The steps print these
 * fields side by side, so changing one without the others would make the derivation contradict
 * itself.
 */
interface Parametros {
  m: number;
  k: number;
  a: number;
  s: number;
  coef: number;
}

/** The change of each base to e, and the one exponential that they make. */
function pasosDeBase(reescritas: readonly Reescrita[], escritas: number, a: number, k: number, v: string): Paso[] {
  // The rate is −c·ln(base), so 2^(−3x) has c = −3 and becomes e^(−2.079x). Its sign is turned
  // back when written, because a is kept positive for an exponential that decays.
  const pasos = reescritas.map(({ base, c, k: kb }): Paso => {
    const ritmo = -c * Math.log(base);
    const exponente = `${c === -1 ? '-' : c === 1 ? '' : L(c)}${pot(v, kb)}`;
    return {
      tex: `${L(base)}^{${exponente}} = e^{${exponente}\\,\\ln ${L(base)}} = e^{${L(-ritmo)}${pot(v, kb)}}`,
      nota: `La base no es e, así que lo primero es cambiarla: como c = e^(ln c), se tiene c^u = e^(u·ln c). Con c = ${numEs(base)} sale a = ${numEs(-c)}·ln ${numEs(base)} = ${numEs(ritmo)}, y ya es la exponencial de siempre. Sin este renglón, el ln ${numEs(base)} del resultado aparecería de la nada.`,
    };
  });
  // The a passed in is already the joint rate. This step only shows the merge, and with a single
  // exponential there is nothing to merge.
  if (escritas > 1) {
    pasos.push({
      tex: `e^{${a === 1 ? '-' : L(-a)}${pot(v, k)}}`,
      nota: `Las exponenciales se juntan en una sola sumando sus exponentes: a = ${numEs(a)}.`,
    });
  }
  return pasos;
}

/**
 * The exponents of T add up as m/k + (1 − k)/k = s − 1, and those of a as m/k + 1/k = s. With m =
 * 2, k = 2, a = 3, T gets 1 − 1/2 = 1/2 and the factor outside is 1/(2·3^(3/2)).
 */
function pasosGamma({ m, k, a, s, coef }: Parametros, v: string, T: string): Paso[] {
  const deT = (e: number): string =>
    a === 1 ? pot(T, e) : e === 1 ? frac(T, L(a)) : pot(`\\left(${frac(T, L(a))}\\right)`, e);
  const aElevada = (e: number): string => (a === 1 ? '1' : pot(Lp(a), e));
  const pasos: (Paso | false)[] = [
    {
      tex: `${T} = ${a === 1 ? '' : `${L(a)}\\,`}${pot(v, k)}`,
      nota: `Se elige ${T} para que el exponente quede exactamente −${T}. De aquí salen las tres piezas del cambio.`,
    },
    { tex: `${v} = ${deT(1 / k)}`, nota: `Se despeja ${v}.` },
    {
      tex: `d${v} = ${delante(frac(pot(T, (1 - k) / k), producto(L(k), aElevada(1 / k))))}d${T}`,
      nota: 'Se deriva: aquí es donde aparece el 1/k que mucha gente pierde.',
    },
    Math.abs(m) > 1e-15 && {
      tex: `${pot(v, m)} = ${deT(m / k)}`,
      nota: `La potencia de ${v}, en función de ${T}.`,
    },
    {
      tex: `= ${coefTex(coef)}${delante(frac('1', producto(L(k), aElevada(s))))}${deCeroAInfinito}${pot(T, s - 1)}e^{-${T}}\\,d${T}`,
      nota: `Juntando las dos: el exponente de ${T} queda (m+1)/k − 1 = ${numEs(s - 1)}.`,
    },
    {
      tex: `\\Gamma(s) = ${deCeroAInfinito}${T}^{s-1}e^{-${T}}\\,d${T}`,
      nota: `Esa integral ES la definición de Γ, con s = (m+1)/k = (${numEs(m)} + 1)/${numEs(k)} = ${numEs(s)}.`,
    },
  ];
  return pasos.filter((p) => p !== false);
}

/**
 * Reached only with a > 0, k ≤ 0 and an infinite upper limit. For k = −1 and m = −3, the change u
 * = 1/x turns x^(−3)·e^(−a/x) dx into u·e^(−a·u) du, which this form accepts.
 */
const porqueNoDecae = (k: number, m: number, v: string): string =>
  k < 0 && m < -1
    ? `Con k < 0 y m = ${numEs(m)} < −1 la integral SÍ converge, pero no por esta fórmula: hazle el cambio u = 1/${v} y vuelve a mirarla, que entonces sí es la primera forma.`
    : `Con k ≤ 0 el exponente no decae —e^{−a·${v}^k} se queda acotado cuando ${v} crece— y la integral DIVERGE en el infinito.`;

const divergeEnCero = (m: number, v: string): string =>
  `La integral DIVERGE en 0 porque m = ${numEs(m)} ≤ −1: ∫₀ ${v}^m d${v} solo converge con m > −1.`;

/** ∫₀^∞ x^m·e^(−a·x^k) dx = Γ(s)/(k·a^s), s = (m + 1)/k */
export const formaGamma: Forma = ({ plano, ent, arriba, nodo }) => {
  const { coef, m } = plano;
  // The assertion holds because reconoce picks this form only when exps has an entry.
  const { c, k } = plano.exps[0]!;
  const a = -c;
  const v = ent.v;
  const esGauss = k === 2 && Math.abs(m) < 1e-15;
  const tipo = esGauss ? 'gauss' : 'gamma';
  // The order matters. A finite upper limit goes first because the later messages speak of the
  // integral up to ∞, where a growing exponential diverges. The sign of a comes before k, since
  // the text for k ≤ 0 assumes a > 0, and m comes last because a negative k can make m < −1
  // converge. Writing !(a > 0) also catches NaN.
  const no = primera(tipo, [
    [
      otroFactor(plano, 'exps'),
      () =>
        `Hay una exponencial y además otro factor (potencia de A − ${v}, seno o logaritmo): esa mezcla no es ninguna de las formas de Euler.`,
    ],
    [
      arriba !== INF,
      () => {
        // With k > 0 the exponential tends to 1 at 0, so x^m alone decides there, whatever the
        // sign of a and the upper limit.
        if (k > 0 && m <= -1) return divergeEnCero(m, v);
        if (!(a > 0 && k > 0)) {
          return `Hay una potencia de ${v} por una exponencial, pero no es de las que decaen: las formas de Euler piden una así. Esta integral se hace por otro camino.`;
        }
        // The advice to write «oo» is given only once a > 0, k > 0 and m > −1, so following it
        // leads to a result instead of another refusal.
        return `Reconozco la primera forma de Euler (${v}^m por una exponencial), pero esa va de 0 a ∞ y aquí el límite de arriba es ${numEs(arriba)}. Escribe «oo» como límite superior.`;
      },
    ],
    [
      !(a > 0),
      () =>
        `La integral DIVERGE: para que ∫₀^∞ ${v}^m e^{−a·${v}^k} converja el exponente tiene que decaer, y aquí a = ${numEs(a)} ≤ 0.`,
    ],
    [
      !(k > 0),
      () => `La primera forma de Euler pide e^{−a·${v}^k} con k > 0, y aquí k = ${numEs(k)}. ${porqueNoDecae(k, m, v)}`,
    ],
    [m <= -1, () => divergeEnCero(m, v)],
  ]);
  if (no) return no;
  // Positive by now, since m > −1 and k > 0. For x³·e^(−2x²), s = 4/2 = 2 and the value is
  // Γ(2)/(2·2²) = 1/8.
  const s = (m + 1) / k;
  const parametros = { m, k, a, s, coef };
  const T = otraLetra(v);
  const vt = variableTex(v);
  const gaussiana: Paso = {
    tex: `${deCeroAInfinito}e^{-a ${vt}^2}\\,d${vt} = \\frac{1}{2}\\sqrt{\\frac{\\pi}{a}}`,
    nota: `Con m = 0 y k = 2 sale la gaussiana: Γ(½) = √π, y el resultado es ½√(π/a) con a = ${numEs(a)}.`,
  };
  // The formula leaves coef out, while valor and the exact fraction include it.
  const datos: Omit<Euleriana, 'exacto' | 'exactoTex'> = {
    tipo,
    titulo: esGauss ? 'primera forma de Euler, caso gaussiano' : 'primera forma de Euler: potencia por exponencial',
    sustitucion: {
      de: `${T} = ${a === 1 ? '' : `${numEs(a)}·`}${v}${k === 1 ? '' : `^${numEs(k)}`}`,
      razon: `para dejar el exponente como e^{−${T}} y poder usar la definición de Γ`,
    },
    pasos: [
      {
        tex: integralTex(nodo, v, 0, INF),
        nota: `Primera forma de Euler: una potencia de ${v} por una exponencial que decae.`,
      },
      ...pasosDeBase(plano.reescritas, plano.escritas, a, k, vt),
      ...pasosGamma(parametros, vt, T),
      ...(esGauss ? [gaussiana] : []),
    ],
    formula: {
      tex: frac(GAM(s), producto(L(k), a === 1 ? '' : pot(Lp(a), s))),
      nombre: 'Γ(s) / (k·a^s), con s = (m+1)/k',
    },
    parametros,
    valor: (coef * cocienteGamma(s, a)) / k,
  };
  return cierra(datos, coef, exactoGamma(coef, s, k, a), 'El valor, ya con los números puestos.');
};

/** ∫₀¹ x^m·(−ln x)^(s−1) dx = Γ(s)/(m + 1)^s */
export const formaLog: Forma = ({ plano, ent, arriba, nodo }) => {
  const { coef, m } = plano;
  // The exponent of the logarithm is s − 1: √(−ln x) has p = 1/2, so s = 3/2.
  const s = plano.logs[0]!.p + 1;
  // With x = e^(−T), x^m gives e^(−mT) and dx gives one more e^(−T), hence m + 1. For x·ln²x, s =
  // 3 and a = 2, so the value is 2/2³ = 1/4.
  const a = m + 1;
  const v = ent.v;
  // Near x = 1, −ln x behaves like 1 − x, so s ≤ 0 diverges at that end; m ≤ −1 diverges at 0.
  // Past these checks both s and a are positive, as cocienteGamma needs.
  const no = primera('log', [
    [
      plano.logs.length > 1 || otroFactor(plano, 'logs'),
      () => 'Hay un logaritmo y además otro factor: esa mezcla no es ninguna de las formas de Euler.',
    ],
    [
      !mismo(arriba, 1),
      () =>
        `Reconozco la forma ∫₀¹ ${v}^m(−ln ${v})^{s−1}d${v}, que es Γ(s) disfrazada, pero va de 0 a 1 y aquí el límite de arriba es ${numEs(arriba)}.`,
    ],
    [
      s <= 0,
      () =>
        `La integral DIVERGE porque el exponente del logaritmo es ${numEs(s - 1)} ≤ −1 (s = ${numEs(s)} ≤ 0): Γ(s) no existe ahí.`,
    ],
    [m <= -1, () => `La integral DIVERGE en 0 porque m = ${numEs(m)} ≤ −1.`],
  ]);
  if (no) return no;
  const T = otraLetra(v);
  const vt = variableTex(v);
  const pasos: (Paso | false)[] = [
    { tex: integralTex(nodo, v, 0, 1), nota: 'Un logaritmo entre 0 y 1: es Γ disfrazada.' },
    {
      tex: `${T} = -\\ln ${vt}`,
      nota: `Cuando ${v} va de 0 a 1, ${T} va de ∞ a 0: el cambio da la vuelta a los límites, y ese menos se come el de d${v}.`,
    },
    { tex: `${vt} = e^{-${T}}, \\quad d${vt} = -e^{-${T}}\\,d${T}`, nota: 'Se despeja y se deriva.' },
    Math.abs(m) > 1e-15 && {
      tex: `${pot(vt, m)} = e^{${m === 1 ? '-' : m === -1 ? '' : L(-m)}${T}}`,
      nota: `La potencia de ${v} se vuelve otra exponencial: por eso aparece (m+1).`,
    },
    {
      tex: `= ${coefTex(coef)}${deCeroAInfinito}${pot(T, s - 1)}e^{-${a === 1 ? '' : L(a)}${T}}\\,d${T}`,
      nota: `Ya es la primera forma de Euler con a = m + 1 = ${numEs(a)} y k = 1.`,
    },
  ];
  const datos: Omit<Euleriana, 'exacto' | 'exactoTex'> = {
    tipo: 'log',
    titulo: 'Γ escondida en un logaritmo',
    sustitucion: {
      de: `${T} = −ln ${v}`,
      razon: `porque −ln ${v} recorre (0, ∞) cuando ${v} recorre (0, 1)`,
    },
    pasos: pasos.filter((p) => p !== false),
    formula: { tex: frac(GAM(s), a === 1 ? '' : pot(Lp(a), s)), nombre: 'Γ(s) / (m+1)^s' },
    parametros: { m, s, coef },
    valor: coef * cocienteGamma(s, a),
  };
  // The 1 is k: after the change of variable the exponent is linear in T.
  return cierra(datos, coef, exactoGamma(coef, s, 1, a));
};
