import { Evaluator } from '../../../core/evaluador';
import { isQuantity } from '../../../core/evaluador/valores';
import { conLocales } from '../../../core/grafo/ambito';
import { freeNames } from '../../../core/lenguaje/nombres';
import type { Sentencia } from '../../../core/lenguaje/tipos';
import { scalar } from '../../../core/unidades/magnitud';
import { comaEnTexto } from '../../../math/formulas/texfmt/coma';
import { textoLlano } from '../a-texto';
import { ecuacion, type Igualdad, valorAqui } from '../definiciones/sitio';
import type { EstadoFormula } from '../vista';
import { aLaVista, BASE, CIFRAS, type OtraLectura, sinLlaves } from './cociente';
import type { Lee } from './lecturas';
import { corta } from './otra-lectura';
import { sinSobrantes } from './parentesis';

/** A term that ends with a power: «p^k·(1−p)^n». */
const POTENCIA = new RegExp(String.raw`^([\s\S]*?)(${BASE})\^(?:(\w)|\{([^{}]+)\})\s*$`);
/** The next one, which begins with a number or a name alone: «−k·b^k», «+1». */
const SIGUE = new RegExp(
  String.raw`^([+-])(${CIFRAS}|\\?[a-zA-Z]+(?:_(?:\w|\{\w+\}))?)\s*((?:\\cdot(?![a-zA-Z])[\s\S]*)?)$`,
);

/** «(1−p)^n−k»: the sign ended the exponent. */
interface Corte {
  antes: string;
  base: string;
  exponente: string;
  signo: string;
  /** What may belong to the exponent, and what multiplies it as it is drawn. */
  sigue: string;
  resto: string;
  latex: string;
}

const esLetra = (t: string): boolean => /^(?:[a-z]|\\[a-z]+)$/i.test(t);
const BASE_1 = /(?:^|[^a-zA-Z_])[abtug]_(?:1|\{1\})\s*\\cdot[^+=-]*$/;
const RAZON = new RegExp(String.raw`^(?:[rq]|${CIFRAS}|\\left[\s\S]*)$`);

/** What in a formula tells that the exponent went on behind the sign. */
const SEÑALES: readonly ((c: Corte) => boolean)[] = [
  // p^k·(1−p)^n−k, aⁿ⁻ᵏ·bᵏ, a^m·a^n = a^m+n
  ({ exponente: n, sigue: k, latex }) =>
    esLetra(k) &&
    k !== n &&
    new RegExp(`\\^(?:\\{${k.replace('\\', '\\\\')}\\}|${k.replace('\\', '\\\\')})`).test(latex),
  // C(10, 4)·0,3⁴·0,7^10−4
  ({ exponente: n, sigue: k, latex }) =>
    /^\w+ \w+$/.test(`${n} ${k}`) &&
    new RegExp(`C\\\\left\\(${n}[,;]\\s*${k}\\\\right|\\\\binom\\{?${n}\\}?\\s*\\{?${k}\\}?`).test(latex),
  // a₁·rⁿ−1
  ({ antes, base, exponente, signo, sigue, resto }) =>
    signo + sigue === '-1' && !resto && BASE_1.test(antes) && (esLetra(exponente) || RAZON.test(base)),
  // the term 3·2ⁿ−1 of a progression, and its a₅ = 3·2⁵−1; 2ⁿ−1 alone may be one too
  ({ antes, base, exponente: n, signo, sigue, resto, latex }) =>
    signo + sigue === '-1' &&
    !resto &&
    /^(?:[a-z]|\d+)$/i.test(n) &&
    /\\cdot\s*$/.test(antes) &&
    RAZON.test(base) &&
    new RegExp(`^\\s*[abtu](?:_${n}|_\\{${n}\\}|\\\\left\\(${n}\\\\right\\))\\s*(?:=|\\\\coloneq)`).test(latex),
  // and so are 3·2ⁿ−1 = and a·2ⁿ−1 = with an n that has a value
  ({ antes, base, exponente: n, signo, sigue, resto, latex }) =>
    signo + sigue === '-1' &&
    !resto &&
    n === 'n' &&
    new RegExp(String.raw`^\s*(?:${CIFRAS}|a)\\cdot\s*$`).test(antes) &&
    RAZON.test(base) &&
    /^[^=]*=\s*$/.test(latex),
  // the term a·rⁿ−1
  ({ antes, base, exponente: n, signo, sigue, resto }) =>
    signo + sigue === '-1' && !resto && n === 'n' && /^[rq]$/.test(base) && /(?:^|[^a-zA-Z\\])a\\cdot\s*$/.test(antes),
  // (1−p)^k−1·p: nobody multiplies by 1
  ({ exponente, sigue, resto }) => esLetra(exponente) && sigue === '1' && resto !== '',
  // p·(1−p)^k−1, p·q^k−1
  ({ antes, base, exponente, signo, sigue }) => {
    const [, p] = /(?:^|[^a-zA-Z\\])([a-z])\\cdot\s*$/.exec(antes) ?? [];
    const esFracaso = base === `\\left(1-${p}\\right)` || (p === 'p' && base === 'q');
    return esFracaso && esLetra(exponente) && signo + sigue === '-1';
  },
  // (−1)^i+j
  ({ base, sigue }) => base === '\\left(-1\\right)' && esLetra(sigue),
  // 10^pH−14
  ({ base, exponente, sigue }) => base === '10' && [exponente, sigue].some((t) => /^p[HKO]/.test(t)),
  // the gases of T·V^γ−1
  ({ exponente, signo, sigue }) => /^\\gamma\s*$/.test(exponente) && signo + sigue === '-1',
  // the derivative n·xⁿ−1
  ({ antes, base, exponente: n, signo, sigue, resto }) =>
    signo + sigue === '-1' &&
    !resto &&
    esLetra(n) &&
    esLetra(base) &&
    new RegExp(`(?:^|[^a-zA-Z\\\\])${n}(?:\\\\cdot\\s*)?$`).test(antes),
];

/** The powers whose exponent a sign has ended, each with the formula in which it goes on. */
function cortes(latex: string): (Corte & { otro: string })[] {
  const lados = latex.split(/(\\coloneq|=|\\to(?![a-z]))/);
  return lados.flatMap((lado, i) => {
    const terminos = corta(lado, /^[+-]$/);
    return terminos.flatMap((termino, j) => {
      const [, antes = '', base, corto, largo] = POTENCIA.exec(termino) ?? [];
      const [siguiente, signo, sigue, resto] = (base && SIGUE.exec(terminos[j + 1] ?? '')) || [];
      if (!siguiente) return [];
      const exponente = (corto ?? largo!).trim();
      const junto = `${antes}${base}^{${exponente}${signo}${sigue}}${resto}`;
      const otroLado = terminos
        .with(j, junto)
        .toSpliced(j + 1, 1)
        .join('');
      const otro = lados.with(i, otroLado).join('');
      return [{ antes, base: base!, exponente, signo: signo!, sigue: sigue!, resto: resto!, latex, otro }];
    });
  });
}

type Dicho = Pick<Corte, 'base' | 'exponente' | 'signo' | 'sigue'> & { otro: string };

function dice({ base, exponente, signo, sigue, otro }: Dicho): OtraLectura {
  const [b, n, k] = [base, exponente, sigue].map(aLaVista) as [string, string, string];
  return {
    unidad: `${b}^(${n}${signo}${k})`,
    latex: otro,
    aviso: `En «${b}^${n}${signo}${k}» el exponente es solo ${n}, como está dibujado.`,
    ayuda: `Pone ${n}${signo}${k} en el exponente`,
  };
}

const enLinea = (latex: string): string =>
  comaEnTexto(sinSobrantes(textoLlano(latex))).replace(/[a-z]+/g, (l) => aLaVista(`\\${l}`));

interface Suelto {
  busca: RegExp;
  /** The base, its exponent as it is drawn, and the power that may have been meant. */
  lee(m: string[]): { base: string; exponente: string; otra: string } | null;
}

const POTENCIA_SOLA = String.raw`(${BASE})\^(\w|\{(?:[a-zA-Z\d]+|\\[a-z]+\s*)\})`;

/** «lim(x→» or the drawn one, and its letter. */
const LIMITE = String.raw`l[ií]m(?:_\{|\\left\()([a-z])\\to\s*`;

/** Exponents that ended before a fraction, below one, or before a factor. */
const SUELTOS: readonly Suelto[] = [
  {
    // «(1+i)^2t», «(3/2)^2x»; but in (m+1)²x a parameter multiplies the letter
    busca:
      /(\\left\((?:1[+-][a-z]|[a-z]\+1(?=\\right\)\^(?:\d|\{\d+\})t)|(?:\d|\{,\}|[+-]|\\frac|[{}])+)\\right\))\^(\d|\{\d+\})([xnt])(?![a-zA-Z_^])/,
    lee: ([, base, n, x]) => ({ base: base!, exponente: sinLlaves(n!), otra: `${base}^{${sinLlaves(n!)}${x}}` }),
  },
  {
    // «lim(x→∞) ((x+1)/x)^2x»
    busca: new RegExp(
      String.raw`(?<=${LIMITE}[+-]?\\infty\s*(?:\}|\\right\))\s*)(?=\\left\((?:(?!\\right)[\s\S])*\\frac)(${BASE})\^(\d|\{\d+\})\1(?![a-zA-Z_^])`,
    ),
    lee: ([, x, base, n]) => ({ base: base!, exponente: sinLlaves(n!), otra: `${base}^{${sinLlaves(n!)}${x}}` }),
  },
  {
    // «lim(x→0) (1+3x)^2/x», «lim(x→0) (cos x)^1/x²»
    busca: new RegExp(
      String.raw`(?<=${LIMITE}0(?:\}|\\right\))\s*)\\frac\{(?=\\left\(1[+-]|[\s\S]*?\\right\)\^1\})(${BASE})\^(\d|\{\d+\})\}(\1|\{[^{}]*\1(?:\^\d)?\})`,
    ),
    lee: ([, , base, n, abajo]) => ({
      base: base!,
      exponente: sinLlaves(n!),
      otra: `${base}^{\\frac{${sinLlaves(n!)}}{${sinLlaves(abajo!)}}}`,
    }),
  },
  {
    // «1−1/r^γ−1», of an engine
    busca: new RegExp(String.raw`\\frac\{1\}\{(${BASE})\^\{\\gamma\s*\}\}-1(?![\d{.])`),
    lee: ([, base]) => ({ base: base!, exponente: '\\gamma', otra: `\\frac{1}{${base}^{\\gamma-1}}` }),
  },
  {
    // «(P_2/P_1)^(γ−1)/γ»
    busca: new RegExp(String.raw`\\frac\{(${BASE})\^\{\\left\(\\gamma-1\\right\)\}\}\{\\gamma\s*\}`),
    lee: ([, base]) => ({ base: base!, exponente: '\\gamma-1', otra: `${base}^{\\frac{\\gamma-1}{\\gamma}}` }),
  },
  {
    // «(P_2/P_1)^γ−1/γ», «(−1)^n+1/n», «x^n+1/(n+1)»
    busca: new RegExp(String.raw`${POTENCIA_SOLA}([+-])\\frac(?:1|\{1\})(\w|\{(?:[^{}]|\{[^{}]*\})*\})(?!\s*[\w\\])`),
    lee([, base, n, signo, debajo]) {
      const [exponente, abajo] = [n!, debajo!].map(sinLlaves) as [string, string];
      const suma = `${exponente}${signo}1`;
      if (exponente === '\\gamma' && abajo === exponente)
        return { base: base!, exponente, otra: `${base}^{\\frac{${suma}}{${abajo}}}` };
      const esSuya = base === '\\left(-1\\right)' || abajo.replace(/\\(?:left\(|right\))/g, '') === suma;
      return esSuya && esLetra(exponente)
        ? { base: base!, exponente, otra: `\\frac{${base}^{${suma}}}{${abajo}}` }
        : null;
    },
  },
  {
    // «(1+r/12)^12·t», «(1+0,04/4)^4·3»: interest that is paid several times a year
    busca:
      /(\\left\(1\+\\frac(?:\w|\{(?:[^{}]|\{,\})*\})(\w|\{\w+\})\\right\))\^(\w|\{\w+\})((?:\\cdot\s*)?[a-z](?![a-zA-Z_])|\\cdot\s*\d+(?![\d{^]))/,
    lee([, base, debajo, n, factor]) {
      const exponente = sinLlaves(n!);
      return sinLlaves(debajo!) === exponente
        ? { base: base!, exponente, otra: `${base}^{${exponente}${factor}}` }
        : null;
    },
  },
  {
    // «1000·e^0,05·2», at 5 % for two years, and «5·(1−e^-0,2·3)»; but e^-2,5·2,5 is a probability of Poisson
    busca: /(e)\^\{(-?(\d+\{,\}\d+))\}(\\cdot\s*(?!\3(?![\d{]))(?:\d|\{,\})+)(?=\s*(?:$|[=+-]|\\right))/,
    lee: ([, base, n, , factor]) => ({ base: base!, exponente: n!, otra: `e^{${n}${factor}}` }),
  },
  {
    // «10^3x», but «2·10^3x» counts thousands, and «cos(10^3t)» has so many radians per second
    busca: /(?<=(?:^|[=+-])\s*)10\^(\d)([xnt])(?![a-zA-Z_^])/,
    lee: ([, n, x]) => ({ base: '10', exponente: n!, otra: `10^{${n}${x}}` }),
  },
  {
    // «e^-E_a/R·T»
    busca: /e\^\{(-\\frac\{(?:[^{}]|\{[^{}]*\})*\})\{(R|k|k_\{?B\}?)\}\}\\cdot\s*T(?![a-zA-Z_])/,
    lee: ([, hasta, R]) => ({ base: 'e', exponente: `${hasta}{${R}}`, otra: `e^{${hasta}{${R}\\cdot T}}` }),
  },
];

function suelto(latex: string): OtraLectura | null {
  for (const { busca, lee } of SUELTOS) {
    const m = busca.exec(latex);
    const leido = m && lee(m);
    if (!leido) continue;
    const [b, n, otra] = [leido.base, leido.exponente, leido.otra].map(enLinea) as [string, string, string];
    return {
      unidad: otra,
      latex: latex.replace(m[0], () => leido.otra),
      aviso: `El exponente de «${b}» es solo ${n}, como está dibujado.`,
      ayuda: 'Cambia dónde acaba el exponente',
    };
  }
  return null;
}

/** «C(n,k)·p^k·(1−p)^n−k», «a₁·rⁿ−1»: the formula itself tells that more belongs to the exponent. Null where nothing does. */
export function exponenteCorto(latex: string): OtraLectura | null {
  const corte = latex.includes('^') ? cortes(latex).find((c) => SEÑALES.some((señal) => señal(c))) : undefined;
  return corte ? dice(corte) : suelto(latex);
}

const POSIBLES = Array.from({ length: 41 }, (_, i) => i / 2 - 10);

/** With «→» behind it too. */
const igualdadDe = (s: Sentencia | null | undefined): ReturnType<typeof ecuacion> =>
  s?.type === 'equation' ? s : ecuacion(s);

/** Whether an equation with one letter holds at a whole or a half. */
function tieneRaizEntera(s: Sentencia | null, letra: string, e: EstadoFormula): boolean {
  const { left, right } = igualdadDe(s) ?? {};
  if (!left || !right) return false;
  const ambito = e.doc!.graph.scopeFor(e.id!);
  const expr = { type: 'bin', op: '-', left, right } as const;
  return POSIBLES.some((x) => {
    const { value } = Evaluator.runStatement(
      { type: 'eval', expr } as Sentencia,
      conLocales(ambito, { [letra]: scalar(x) }),
    );
    return isQuantity(value) && Math.abs(value.si) < 1e-9;
  });
}

/** The only letter of an equation that has no value, or the only one at all: x := 4 may be of another exercise. */
function letraPedida({ left, right }: Igualdad, e: EstadoFormula): string | null {
  const letras = [...new Set([left, right].flatMap((n) => [...freeNames(n).vars]))].filter(
    (n) => !/^(?:e|pi|i)$/.test(n),
  );
  const abiertas = letras.filter((n) => valorAqui(n, e) === undefined);
  const [letra, ...mas] = abiertas.length > 0 ? abiertas : letras;
  return letra && mas.length === 0 ? letra : null;
}

/** Each power with what follows it in its exponent, and then all of them: 2^x−1 + 2^x+1 = 10. */
function conTodos(latex: string): (Corte & { otro: string })[] {
  const sueltos = cortes(latex);
  const [primero] = sueltos;
  if (!primero || sueltos.length === 1) return sueltos;
  let otro = latex;
  for (const _ of sueltos) otro = cortes(otro)[0]?.otro ?? otro;
  return [...sueltos, { ...primero, otro }];
}

/** «2^x+1 = 16» has a plain answer only with all of x + 1 in the exponent. */
export function exponenteDeEcuacion(e: EstadoFormula, leeAqui: Lee): OtraLectura | null {
  const { latex, _st, lastResult, id, doc } = e;
  const igualdad = lastResult?.needsSymbolic && id !== undefined && doc ? igualdadDe(_st) : undefined;
  if (!igualdad || !/\^(?:[a-z]|\{)/.test(latex)) return null;
  const letra = letraPedida(igualdad, e);
  if (letra === null) return null;
  const suyo = conTodos(latex).find(
    ({ exponente, sigue, resto, otro }) =>
      exponente.includes(letra) && /^\d+$/.test(sigue) && !resto && tieneRaizEntera(leeAqui(otro), letra, e),
  );
  return suyo && !tieneRaizEntera(_st!, letra, e) ? dice(suyo) : null;
}
