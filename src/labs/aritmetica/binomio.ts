/*
 * Expands (a + b)ⁿ and returns it as results, worked steps and, for small n, a table. The two
 * typed terms are read as monomials where possible, and row n of Pascal's triangle is computed
 * once as bigints and shared by what follows. From that row come the unmultiplied terms, the
 * multiplied expansion and the central term. A term that is no simple monomial still gets the
 * binomial form, and only the multiplied expansion gives way to a hint.
 */
import { nCr } from '../../math/estadistica/combinatoria/cuentas';
import { TexFmt } from '../../math/formulas/texfmt';
import type { ChipLab, PasoLab, ResultadoLab, TablaLab } from '../../regions/lab';
import type { AritmeticaLab } from '.';
import { big } from './enteros';
import { alza, factor, type Monomio, monomio, monoTex } from './monomio';

/**
 * Exact bigint when both monomials have whole coefficients, a double otherwise. One list never
 * mixes the two kinds, because adding a bigint to a number throws.
 */
type Coef = number | bigint;

/**
 * Largest n accepted, and largest n for which the triangle is tabulated; above the second the
 * table and its note are left undefined.
 */
const [MAX_N, TRIANGULO] = [40, 14];

/** The terms multiplied out; those of one degree together when there is one letter. */
function desarrolla(a: Monomio, b: Monomio, n: number, C: readonly bigint[]): [c: Coef, tex: string][] {
  const exacto = a.entero !== null && b.entero !== null;
  // For (2x - 3)² the values are 1·4·1 = 4, 2·2·(-3) = -12 and 1·1·9 = 9. The exponents n - k and
  // k stay at 0 or above, which bigint powers require.
  const coef = (k: number): Coef =>
    exacto ? C[k]! * a.entero! ** BigInt(n - k) * b.entero! ** BigInt(k) : Number(C[k]!) * a.c ** (n - k) * b.c ** k;
  // With two different letters no two terms are alike, so there is one entry per k, in the order
  // of k.
  if (a.v && b.v && a.v !== b.v) {
    return C.map((_, k) => [coef(k), alza(a.v, a.p * (n - k)) + alza(b.v, b.p * k)]);
  }
  const porGrado = new Map<number, Coef>();
  for (const k of C.keys()) {
    const g = a.p * (n - k) + b.p * k;
    const c = coef(k);
    // The starting zero has to be of the same kind as the coefficients. With (x + x)² all three
    // terms have degree 2 and add up to 1 + 2 + 1 = 4.
    const antes = porGrado.get(g) ?? (exacto ? 0n : 0);
    porGrado.set(g, typeof c === 'bigint' ? (antes as bigint) + c : (antes as number) + c);
  }
  // Highest degree first, whatever order k produced: with a constant as a and a letter in b, the
  // degrees arrive ascending.
  return [...porGrado].sort(([g], [h]) => h - g).map(([g, c]) => [c, alza(a.v || b.v || 'x', g)]);
}

/**
 * Keeps the sign of the coefficient it picks, and the first one on a tie: 1, -3, 3, -1 gives -3.
 * The absolute value is taken by hand because Math.abs throws on a bigint. The list must not be
 * empty.
 */
const mayorDe = (lista: readonly [c: Coef, tex: string][]): Coef => {
  const talla = (c: Coef): Coef => (c < 0 ? -c : c);
  return lista.reduce((m, [c]) => (talla(c) > talla(m) ? c : m), lista[0]![0]);
};

function expansion(a: Monomio | null, b: Monomio | null, n: number, C: readonly bigint[], binomio: string) {
  const chips: ChipLab[] = [];
  // Returning no chips leaves the caller's own results as they are, and the step explains why the
  // expansion is absent.
  if (!a || !b) {
    const txt =
      'Escribe a y b como monomios sencillos (2x, -3, y^2) para ver la expansión con los números multiplicados; con expresiones más largas se muestra la forma con combinatorios.';
    return { chips, paso: { txt } };
  }
  const lista = desarrolla(a, b, n, C);
  // Only doubles can overflow here. The typeof test comes first because Number.isFinite is false
  // for every bigint and would reject exact results.
  if (lista.some(([c]) => typeof c === 'number' && !Number.isFinite(c))) {
    return { chips, paso: { txt: 'Los coeficientes desarrollados pasan de 10³⁰⁸: usa números menores.' } };
  }
  // of several terms none is a sum, so that what is tiny is no rounding, whatever its digits: it belongs to the expansion
  const esMinimo = (c: Coef): boolean => lista.length > 1 && c !== 0 && Math.abs(Number(c)) < 1e-9;
  const escrita = lista.map(([c, v]) => [esMinimo(c) ? TexFmt.num(c, 8) : c, v] as const);
  const tex = TexFmt.terminos(escrita, 8);
  // The first coefficient speaks for the whole list, since all of them are of one kind.
  const exacto = typeof lista[0]![0] === 'bigint';
  chips.push(
    { rot: 'expansión', tex, clase: 'ancho' },
    { rot: 'coeficiente de mayor valor absoluto', txt: TexFmt.txt(mayorDe(lista), 8) },
  );
  const nota = `Desarrollado: cada término C(n, k)·aⁿ⁻ᵏ·bᵏ con los números multiplicados${exacto ? ' (coeficientes exactos)' : ''}.`;
  return { chips, paso: { tex: `${binomio} = ${tex}`, nota } };
}

/**
 * For n = 4, m is 2 and the single central term is T_3 with coefficient 6. For n = 5, m is again
 * 2, and T_3 and T_4 share the coefficient 10, so C[m] serves both.
 */
function central(n: number, C: readonly bigint[]): PasoLab {
  const m = Math.floor(n / 2);
  // Terms are numbered from 1 while k starts at 0, hence the k + 1. The '1' is written when
  // neither letter leaves any text.
  const T = (k: number): string => `T_{${k + 1}} = \\binom{${n}}{${k}} ${alza('a', n - k) + alza('b', k) || '1'}`;
  const general = 'T_{k+1} = \\binom{n}{k} a^{n-k} b^{k}\\qquad';
  const sirve = 'Término general: sirve para hallar un término sin desarrollar todo.';
  // The parenthesis opened here is closed by whichever branch below uses it.
  const coef = `\\ (\\text{coeficiente } ${TexFmt.num(C[m])}`;
  return n % 2 === 0
    ? {
        tex: `${general}\\text{el término central: } ${T(m)} ${coef})`,
        nota: `${sirve} Con n par hay un solo término central.`,
      }
    : {
        tex: `${general}\\text{los dos términos centrales: } ${T(m)},\\quad ${T(m + 1)} ${coef}\\text{ los dos})`,
        nota: `${sirve} Con n impar hay dos términos centrales, con el mismo número combinatorio (simetría de Pascal).`,
      };
}

/** Pascal's triangle down to row n, which is marked. */
const pascal = (n: number): TablaLab => ({
  cab: ['fila', ...Array.from({ length: n + 1 }, (_, k) => `k=${k}`)],
  filas: Array.from({ length: n + 1 }, (_, i) => [
    String(i),
    ...Array.from({ length: n + 1 }, (_, k) => {
      // Blank cells keep each row as long as the heading.
      if (k > i) return '';
      return i === n ? { txt: big(nCr(i, k)), clase: 'v' } : big(nCr(i, k));
    }),
  ]),
});

/** (a + b)ⁿ by Newton's formula. */
export function binomio(lab: AritmeticaLab): ResultadoLab {
  const n = lab.entero('bn');
  if (n < 0 || n > MAX_N) throw new Error(`n entre 0 y ${MAX_N}.`);
  const [a, b] = [lab.val('ba').trim(), lab.val('bb').trim()];
  if (!a || !b) throw new Error('Escribe a y b.');
  const [ma, mb] = [monomio(a), monomio(b)];
  const [ta, tb] = [
    ma ? monoTex(ma) : TexFmt.texto(lab.comoFormula(a)),
    mb ? monoTex(mb) : TexFmt.texto(lab.comoFormula(b)),
  ];
  // A leading minus in b becomes the joining sign, so 2x and -3 read as (2x - 3) and not as (2x +
  // -3).
  const junta = tb.startsWith('-') ? ` - ${tb.slice(1)}` : ` + ${tb}`;
  const alN = `(${ta}${junta})^{${n}}`;
  const C = Array.from({ length: n + 1 }, (_, k) => nCr(n, k));
  const terminos = C.map((_, k) => `\\binom{${n}}{${k}}${factor(ma, ta, n - k)}${factor(mb, tb, k)}`);
  const { chips, paso } = expansion(ma, mb, n, C, alN);
  return {
    resultados: [{ rot: '(a + b)ⁿ', tex: alN }, { rot: 'términos', txt: String(n + 1) }, ...chips],
    pasos: [
      {
        tex: '(a + b)^n = \\sum_{k=0}^{n} \\binom{n}{k} a^{n-k} b^{k}',
        nota: 'Binomio de Newton: el término k tiene el número combinatorio C(n, k), que cuenta de cuántas formas se eligen k factores b entre los n paréntesis.',
      },
      {
        // each term is one piece: the next line begins with a whole one
        tex: `${alN} = ${terminos.map((t) => `{${t}}`).join(' + ')}`,
        nota:
          n === 0
            ? 'Un solo término, con su número combinatorio.'
            : `Los ${n + 1} términos, con sus números combinatorios.`,
      },
      {
        tex: `\\binom{${n}}{k}: ${C.map((c) => TexFmt.num(c)).join(',\\ ')}`,
        nota: `Fila ${n} del triángulo de Pascal. Suman 2ⁿ = ${big(2n ** BigInt(n))}.`,
      },
      paso,
      central(n, C),
    ],
    tabla: n <= TRIANGULO ? pascal(n) : undefined,
    nota:
      n <= TRIANGULO
        ? 'Triángulo de Pascal: cada número es la suma de los dos de encima (identidad de Stifel); la fila resaltada da los coeficientes.'
        : undefined,
  };
}
