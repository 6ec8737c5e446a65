/*
 * Works out the nth term and the sum of the first n terms of an arithmetic or geometric
 * progression, then explains, tabulates and draws them. The term and the sum come from closed
 * formulas and travel in one object to the explainer of the chosen kind, which turns them into
 * text without computing them again. The table and the points call the same term function instead.
 * The second number is a difference in one kind and a ratio in the other.
 */
import { GaussJordan } from '../../math/algebra/gauss-jordan';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab, type TablaLab } from '../../regions/lab';
import { type Colores, conDecimal, exacto, linea, PLANO, par, puntos, rangoDe, suma } from '../comun';
import type { AritmeticaLab } from '.';

const { cif } = LabRegion;
const { sub } = GaussJordan;

/**
 * Limits on the rows of the table and the points of the drawing; the term and the sum still use
 * the full n.
 */
const [FILAS, PUNTOS] = [20, 40];

interface Progresion {
  a1: number;
  /** The difference, or the ratio. */
  d: number;
  n: number;
  an: number;
  Sn: number;
}

/** (rⁿ − 1)/(r − 1), also for ratios near 1. */
function serie(r: number, n: number): number {
  // At ratio 1 the quotient would be 0/0, while the sum of n equal ones is just n.
  if (Math.abs(r - 1) < 1e-12) return n;
  // Near 1, rⁿ - 1 would lose its digits by cancelling, and expm1 with log1p keeps them. The
  // logarithm needs r > 0, so other ratios take the plain power. For r = 2 and n = 3 both forms
  // give 7.
  return r > 0 ? Math.expm1(n * Math.log1p(r - 1)) / (r - 1) : (r ** n - 1) / (r - 1);
}

const ocho = (x: number): string => exacto(x, 8);

/** A ratio beside 1 with the digits that tell it from 1. */
const razonTex = (r: number): string => exacto(r, Math.abs(r - 1) < 1e-4 ? 15 : 6);

function sumaGeometrica({ a1, d: r, n, Sn }: Progresion): PasoLab {
  const S = `S_{${n}}`;
  // The same tolerance as in serie, so the formula written matches the way the sum was computed.
  if (Math.abs(r - 1) < 1e-12) {
    return {
      tex: `r = 1:\\quad ${S} = n \\cdot a_1 = ${n} \\cdot ${par(a1)} = ${ocho(Sn)}`,
      nota: 'Con razón 1 todos los términos son iguales.',
    };
  }
  const alta = `${TexFmt.base(razonTex(r))}^{${n}}`;
  // Both forms have the same value; this one keeps the numerator and the denominator positive when
  // |r| < 1.
  if (Math.abs(r) < 1) {
    return {
      tex: `S_n = a_1\\frac{1 - r^n}{1 - r}\\ \\Rightarrow\\ ${S} = ${exacto(a1)} \\cdot \\frac{1 - ${alta}}{1 - ${r < 0 ? par(r) : razonTex(r)}} = ${ocho(Sn)}`,
      nota: 'Suma de los n primeros (forma cómoda cuando |r| < 1).',
    };
  }
  return {
    tex: `S_n = a_1\\frac{r^n - 1}{r - 1}\\ \\Rightarrow\\ ${S} = ${exacto(a1)} \\cdot \\frac{${alta} - 1}{${razonTex(r)} - 1} = ${ocho(Sn)}`,
    nota: 'Suma de los n primeros (con r ≠ 1).',
  };
}

function crece(a1: number, r: number): string {
  if (r === 0 || a1 === 0) return 'nula';
  if (r === 1) return 'constante';
  if (r < 0) return 'alternada';
  if (r > 1) return a1 > 0 ? 'creciente' : 'decreciente';
  // Only ratios between 0 and 1 get this far: 8, 4, 2 falls towards 0, and -8, -4, -2 rises
  // towards it.
  return a1 > 0 ? 'decreciente hacia 0' : 'creciente hacia 0';
}

function geometrica(p: Progresion): { resultados: ChipLab[]; pasos: PasoLab[] } {
  const { a1, d: r, n, an } = p;
  const pasos: PasoLab[] = [
    {
      tex: `a_n = a_1 \\cdot r^{\\,n-1}\\ \\Rightarrow\\ a_{${n}} = ${exacto(a1)} \\cdot ${TexFmt.base(razonTex(r))}^{${n - 1}} = ${ocho(an)}`,
      nota: 'Cada término es el anterior por la razón r.',
    },
    sumaGeometrica(p),
  ];
  const resultados: ChipLab[] = [];
  // Tested before the ratio, because a progression of zeros adds up to 0 even when |r| ≥ 1.
  if (a1 === 0) resultados.push({ rot: 'S∞', tex: '0', clase: 'ok' });
  else if (Math.abs(r) < 1) {
    // For a₁ = 3 and r = 0.5 the sum is 3/0.5 = 6. The test on |r| keeps the divisor away from 0.
    const S = a1 / (1 - r);
    resultados.push({ rot: 'S∞', tex: conDecimal(S, 8), clase: 'ok' });
    pasos.push({
      tex: `S_\\infty = \\frac{a_1}{1 - r} = \\frac{${exacto(a1)}}{1 - ${par(r)}} = ${ocho(S)}`,
      nota: '|r| < 1: los términos se apagan y la suma converge.',
    });
  } else resultados.push({ rot: 'S∞', txt: 'no converge (|r| ≥ 1)' });
  return { resultados: [...resultados, { rot: 'tipo', txt: crece(a1, r) }], pasos };
}

/** How the points of the drawing lie. */
function enElDibujo(a1: number, r: number): string | undefined {
  if (r === 0 || a1 === 0) return undefined;
  if (r === 1) return 'Con razón 1 los puntos están a la misma altura.';
  return r > 0
    ? 'En la geométrica los puntos siguen una exponencial.'
    : 'Con razón negativa los puntos saltan de un lado al otro del eje; sus distancias a él siguen una exponencial.';
}

function aritmetica({ a1, d, n, an, Sn }: Progresion): { resultados: ChipLab[]; pasos: PasoLab[] } {
  const ambos = suma([
    [a1, ''],
    [an, ''],
  ]);
  return {
    resultados: [
      { rot: 'tipo', txt: d > 0 ? 'creciente' : d < 0 ? 'decreciente' : 'constante' },
      { rot: 'media de los términos', tex: conDecimal(Sn / n) },
    ],
    pasos: [
      {
        tex: `a_n = a_1 + (n - 1)d\\ \\Rightarrow\\ a_{${n}} = ${exacto(a1)} + ${n - 1} \\cdot ${par(d)} = ${ocho(an)}`,
        nota: 'Cada término es el anterior más la diferencia d.',
      },
      {
        tex: `S_n = \\frac{n(a_1 + a_n)}{2}\\ \\Rightarrow\\ S_{${n}} = \\frac{${n}(${ambos})}{2} = ${ocho(Sn)}`,
        nota: 'La suma de Gauss: se emparejan el primero con el último, el segundo con el penúltimo…',
      },
      { tex: 'S_n = \\frac{n\\,[2a_1 + (n-1)d]}{2}', nota: 'La misma suma sin conocer aₙ.' },
    ],
  };
}

function tablaDe(n: number, termino: (k: number) => number): TablaLab {
  const filas: string[][] = [];
  let parcial = 0;
  for (let k = 1; k <= n; k++) {
    // Adds each term, shown or not, before its row is written, so Sₖ includes aₖ and the last row
    // holds the whole sum.
    parcial += termino(k);
    // The first 20 rows and the last: n = 50 gives 21 rows, while n = 20 gives 20, with none
    // repeated.
    if (k <= FILAS || k === n) filas.push([String(k), cif(termino(k), 8), cif(parcial, 8)]);
  }
  return { cab: ['k', 'aₖ', 'Sₖ'], filas };
}

/** Arithmetic and geometric progressions: a term, the sum, and how they grow. */
export function progresiones(lab: AritmeticaLab, T: Colores): ResultadoLab {
  const esGeo = lab.val('ptipo') === 'geometrica';
  const [a1, d, n] = [lab.numero('pa1'), lab.numero('pd'), lab.entero('pn')];
  // This also bounds the loop that fills the table, which runs through all n terms.
  if (n < 1 || n > 5000) throw new Error('n entre 1 y 5000.');
  // Counts from k = 1, where the exponent or the multiple is 0 and the term is a₁ itself, even for
  // ratio 0.
  const termino = (k: number): number => (esGeo ? a1 * d ** (k - 1) : a1 + (k - 1) * d);
  const an = termino(n);
  // For 3, 4 and 10 the arithmetic case has a₁₀ = 39 and S₁₀ = 10·(3 + 39)/2 = 210.
  const Sn = esGeo ? a1 * serie(d, n) : (n * (a1 + an)) / 2;
  const p = { a1, d, n, an, Sn };
  const suyo = esGeo ? geometrica(p) : aritmetica(p);
  const pts = Array.from({ length: Math.min(n, PUNTOS) }, (_, i): [number, number] => [i + 1, termino(i + 1)]);
  // The vertical range comes from the points drawn, at most 40, so later terms of a fast-growing
  // progression do not flatten them.
  const [y0, y1] = rangoDe(
    pts.map(([, y]) => y),
    0,
  );
  return {
    resultados: [
      { rot: `a${sub(n)}`, tex: conDecimal(an, 8) },
      { rot: `S${sub(n)}`, tex: conDecimal(Sn, 8) },
      ...suyo.resultados,
    ],
    pasos: suyo.pasos,
    tabla: tablaDe(n, termino),
    objetos: [
      linea('l', pts, T.a, {
        grosor: 1.2,
        estilo: 'dot',
        encuadrar: false,
        leyenda: false,
        nombre: 'la línea que une los términos',
      }),
      puntos('p', pts, T.a, { radio: 4.5, nombre: 'aₖ' }),
    ],
    vista: { x0: 0, x1: pts.length + 1, y0, y1 },
    opcionesPlano: { ...PLANO, xlab: 'k', ylab: 'aₖ' },
    nota: esGeo ? enElDibujo(a1, d) : 'En la aritmética los puntos están alineados: la pendiente es d.',
  };
}
