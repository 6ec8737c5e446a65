/*
 * Adds, subtracts, multiplies or divides two typed fractions and writes out the working in TeX.
 * Both operands are reduced first, the chosen operation returns an unreduced P/Q with its steps,
 * and that is reduced again for the chips, the mixed number and the decimal. Everything is bigint,
 * so no digit is rounded. Denominators stay positive throughout: the sign lives in the numerator,
 * and the TeX helpers rely on it.
 */
import type { ChipLab, PasoLab, ResultadoLab } from '../../regions/lab';
import type { AritmeticaLab } from '.';
import { big, bigTex } from './enteros';
import { abs, decimales, type Fraccion, fracTex, leeFraccion, simplifica } from './fraccion';

/**
 * What an operation hands back: P/Q with Q > 0 but not necessarily in lowest terms, since the
 * caller reduces it and shows that as a step of its own.
 */
interface Operada {
  P: bigint;
  Q: bigint;
  pasos: PasoLab[];
}

const SIGNO = { '+': '+', '-': '−', '*': '×', '/': '÷' } as const;
type Op = keyof typeof SIGNO;

/**
 * Parentheses for a negative number that follows an operator, so that 3 − (−2) doesn't come out
 * with two signs in a row. trasSigno does the same for a whole fraction.
 */
const par = (x: bigint): string => (x < 0n ? `(${bigTex(x)})` : bigTex(x));
const trasSigno = (p: bigint, q: bigint): string => (p < 0n ? `\\left(${fracTex(p, q)}\\right)` : fracTex(p, q));
const entreG = (p: bigint, q: bigint, g: bigint): string =>
  `${p < 0n ? '-' : ''}\\frac{${bigTex(abs(p))} \\div ${bigTex(g)}}{${bigTex(q)} \\div ${bigTex(g)}}`;

/** As it stands alone. */
const grande = (p: bigint, q: bigint): string => fracTex(p, q).replace('\\frac', '\\dfrac');

const COMO = {
  mixto: 'Mixto a fracción: entero por denominador más numerador, sobre el denominador.',
  decimal: 'Decimal a fracción: tantas cifras decimales, tantos ceros en el denominador.',
};

/** How a typed number becomes a fraction in lowest terms. */
function prepara(nombre: string, { p, q, de }: Fraccion): PasoLab[] {
  // Takes the fraction as typed, not the reduced one. For 0.75 it gets 75/100 marked as decimal,
  // giving one step for the conversion and one for dividing by 25 to reach 3/4. A plain 7/3 gives
  // no steps.
  const s = simplifica(p, q);
  return [
    ...(de
      ? [
          {
            tex: `${nombre} = \\frac{${bigTex(p)}}{${bigTex(q)}}`.replace('\\frac{\\text{−}', '-\\frac{'),
            nota: COMO[de],
          },
        ]
      : []),
    ...(s.g > 1n
      ? [
          {
            tex: `${nombre} = ${fracTex(p, q)} = ${entreG(p, q, s.g)} = ${fracTex(s.p, s.q)}`,
            nota: `Se simplifica dividiendo numerador y denominador entre su MCD = ${big(s.g)}.`,
          },
        ]
      : []),
  ];
}

function sumaOResta(pa: bigint, qa: bigint, pb: bigint, qb: bigint, op: '+' | '-'): Operada {
  // The product of the denominators over their GCD is the LCM, so the bigint divisions below are
  // exact. For 1/4 + 1/6: m = 24/2 = 12, the factors are 3 and 2, the numerators 3 and 2, and P/m
  // = 5/12.
  const m = (qa * qb) / simplifica(qa, qb).g;
  const [ka, kb] = [m / qa, m / qb];
  const [na, nb] = [pa * ka, pb * kb];
  const P = op === '+' ? na + nb : na - nb;
  const amplia = (p: bigint, q: bigint, k: bigint): string => `(${big(p)}·${big(k)})/(${big(q)}·${big(k)})`;
  // Unlike fracTex, this keeps the bar even when m is 1, so that the common denominator stays
  // visible in the sum.
  const conM = (n: bigint): string => `${n < 0n ? '-' : ''}\\frac{${bigTex(abs(n))}}{${bigTex(m)}}`;
  const segunda = nb < 0n ? `\\left(${conM(nb)}\\right)` : conM(nb);
  // With equal denominators ka and kb are both 1, so the amplified fractions would merely repeat
  // the operands and are left out.
  const yaIguales = qa === qb;
  const ampliadas = yaIguales ? '' : `${conM(na)} ${op} ${segunda} = `;
  const hecho = `${op === '+' ? 'suman' : 'restan'} los numeradores`;
  return {
    P,
    Q: m,
    pasos: [
      {
        tex: `\\operatorname{MCM}(${bigTex(qa)}, ${bigTex(qb)}) = ${bigTex(m)}`,
        nota: yaIguales
          ? 'Mismo denominador: se opera directamente con los numeradores.'
          : 'El común denominador es el MCM de los denominadores (el producto también sirve, pero deja más que simplificar).',
      },
      {
        tex: `${fracTex(pa, qa)} ${op} ${trasSigno(pb, qb)} = ${ampliadas}\\frac{${bigTex(na)} ${op} ${par(nb)}}{${bigTex(m)}} = ${conM(P)}`,
        nota: yaIguales
          ? `Se ${hecho}; el denominador no cambia.`
          : `Cada fracción se amplifica (${amplia(pa, qa, ka)} y ${amplia(pb, qb, kb)}) y se ${hecho}.`,
      },
    ],
  };
}

function multiplica(pa: bigint, qa: bigint, pb: bigint, qb: bigint): Operada {
  // Nothing is cancelled crosswise: 2/3 · 3/4 gives 6/12, and the caller reduces it by 6 to 1/2.
  const [P, Q] = [pa * pb, qa * qb];
  const tex = `${fracTex(pa, qa)} \\cdot ${trasSigno(pb, qb)} = \\frac{${bigTex(pa)} \\cdot ${par(pb)}}{${bigTex(qa)} \\cdot ${bigTex(qb)}} = ${fracTex(P, Q)}`;
  return { P, Q, pasos: [{ tex, nota: 'Numerador por numerador y denominador por denominador.' }] };
}

function divide(pa: bigint, qa: bigint, pb: bigint, qb: bigint): Operada {
  // Has to come first: a zero pb would end up as the denominator Q.
  if (pb === 0n) throw new Error('No se puede dividir entre 0: la fracción b es 0.');
  // Inverting a negative b would put the sign in the denominator, so it is moved to the numerator.
  // For 1/2 ÷ (−3/4): P = 1·4·(−1) = −4 and Q = 2·3 = 6, later reduced to −2/3.
  const signo = pb < 0n ? -1n : 1n;
  const [P, Q] = [pa * qb * signo, qa * abs(pb)];
  const inversa = trasSigno(signo * qb, abs(pb));
  const cruz = `${P < 0n ? '-' : ''}\\frac{${bigTex(abs(pa))} \\cdot ${bigTex(qb)}}{${bigTex(qa)} \\cdot ${bigTex(abs(pb))}}`;
  const negativo = P < 0n ? ' Signos distintos: el cociente es negativo.' : '';
  return {
    P,
    Q,
    pasos: [
      {
        tex: `${fracTex(pa, qa)} \\div ${trasSigno(pb, qb)} = ${fracTex(pa, qa)} \\cdot ${inversa} = ${cruz} = ${fracTex(P, Q)}`,
        nota: `Dividir es multiplicar por la fracción invertida (el recíproco).${negativo}`,
      },
    ],
  };
}

/** An improper fraction as a whole number and the rest. */
function mixto(p: bigint, q: bigint): { chip: ChipLab; paso: PasoLab } | null {
  // Whole numbers and proper fractions have no mixed form. The test on q needs lowest terms: 6/3
  // would pass it and leave a remainder of 0.
  if (q === 1n || abs(p) < q) return null;
  // Worked on the absolute value because a bigint remainder takes the sign of the dividend. For
  // −7/3, e = 2 and r = 1, and the minus then goes before the whole sum: −(2 + 1/3).
  const [e, r] = [abs(p) / q, abs(p) % q];
  const [suma, junto] = [
    `${bigTex(e)} + \\frac{${bigTex(r)}}{${bigTex(q)}}`,
    `${bigTex(e)}\\tfrac{${bigTex(r)}}{${bigTex(q)}}`,
  ];
  const [conSigno, tex] = p < 0n ? [`-\\left(${suma}\\right)`, `-${junto}`] : [suma, junto];
  return {
    chip: { rot: 'número mixto', tex },
    paso: {
      tex: `${fracTex(p, q)} = ${conSigno} = ${tex}`,
      nota: `Fracción impropia a mixto: ${big(abs(p))} ÷ ${big(q)} da ${big(e)} y ${r === 1n ? 'sobra' : 'sobran'} ${big(r)}.`,
    },
  };
}

/** Two fractions and an operation, as on paper. */
export function fracciones(lab: AritmeticaLab): ResultadoLab {
  // leeFraccion throws on empty or unreadable text and on a zero denominator, so everything after
  // this line can count on q > 0.
  const [fa, fb] = [leeFraccion(lab.val('fa'), lab.rotDe('fa')), leeFraccion(lab.val('fb'), lab.rotDe('fb'))];
  const op: Op = lab.val('fop') || '+';
  const [a, b] = [simplifica(fa.p, fa.q), simplifica(fb.p, fb.q)];
  const datos = [a.p, a.q, b.p, b.q] as const;
  // The last branch takes both + and −. An operator added to SIGNO needs its own branch here,
  // before that one.
  const { P, Q, pasos } = op === '*' ? multiplica(...datos) : op === '/' ? divide(...datos) : sumaOResta(...datos, op);
  const s = simplifica(P, Q);
  const m = mixto(s.p, s.q);
  return {
    resultados: [
      { rot: 'a simplificada', tex: grande(a.p, a.q) },
      { rot: 'b simplificada', tex: grande(b.p, b.q) },
      { rot: `a ${SIGNO[op]} b`, tex: grande(s.p, s.q), clase: 'ok' },
      ...(m ? [m.chip] : []),
      { rot: 'decimal', txt: decimales(s.p, s.q) },
    ],
    pasos: [
      ...prepara('a', fa),
      ...prepara('b', fb),
      ...pasos,
      ...(s.g > 1n
        ? [
            {
              tex: `${P < 0n ? '-' : ''}\\frac{${bigTex(abs(P))}}{${bigTex(Q)}} = ${entreG(P, Q, s.g)} = ${fracTex(s.p, s.q)}`,
              nota: `El resultado se simplifica con el MCD = ${big(s.g)}.`,
            },
          ]
        : []),
      ...(m ? [m.paso] : []),
    ],
    nota: 'Una fracción es irreducible cuando numerador y denominador son coprimos.',
  };
}
