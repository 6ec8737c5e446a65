/*
 * Builds the results, table, steps and drawing for one family of orthogonal polynomials at one
 * degree. The entry function reads the tab's fields through their prefix, checks the degree, and
 * then passes the same family, degree and zeros to the helpers for the checks and the drawing. The
 * zeros have to come first, because they set the drawn interval, the height range and the point
 * where the equation is tested. The formula texts come from the sibling module, and nothing is
 * kept between calls.
 */
import type { P2 } from '../../../kits/plano/tipos';
import { type Familia, PolinomiosOrtogonales } from '../../../math/calculo/polinomios-ortogonales';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import { type Colores, coteja, linea, llano, PLANO, puntos, rangoY } from '../../comun';
import type { EspecialesLab } from '..';
import {
  ecuacionGeneralTex,
  ecuacionTex,
  normaTex,
  pesoTex,
  poliTex,
  recurrenciaCaso,
  recurrenciaTex,
  rodriguesTex,
  simTex,
} from './formulas';

const { cif, cifTex } = LabRegion;
const { familia, gauss, ortogonalidad, residuoEcuacion } = PolinomiosOrtogonales;

/** Written out, higher ones say nothing to anybody. */
const GRADO_MAX = 40;
/** So many of the first members are listed, worked out and drawn. */
const [LISTA, PASOS, DIBUJOS] = [10, 5, 6];

/** Beyond this degree the steps name the polynomials instead of writing them out. */
const ESCRITOS = 6;

/** The keys of a tab's fields begin with a letter or two of its own. */
export type Prefijo = 'h' | 'la' | 'le' | 'ch';

/**
 * Hermite and Chebyshev have variants, so there the value of a field names the family that is
 * built. Laguerre takes a numeric parameter instead, and Legendre needs neither.
 */
function familiaDe(lab: EspecialesLab, nombre: 'hermite' | 'laguerre' | 'legendre' | 'chebyshev'): Familia {
  if (nombre === 'hermite') return familia(lab.val('ht'));
  if (nombre === 'chebyshev') return familia(lab.val('cht'));
  return nombre === 'laguerre' ? familia('laguerre', lab.numero('laa')) : familia('legendre');
}

/** Where the curve is worth seeing: about its zeros. */
function tramo({ tipo }: Familia, ceros: readonly number[], conPeso: boolean): [x0: number, x1: number] {
  if (tipo === 'legendre' || tipo.startsWith('chebyshev')) return [-1, 1];
  // Taking the last zero as the outermost one relies on ascending order. Degree 0 has no zeros, so
  // 1.5 stands in and plain Hermite is drawn on [-2.5, 2.5].
  const ultimo = ceros.at(-1) ?? 1.5;
  // The left end stays at 0, where the Laguerre interval begins. With parameter 0 and degree 1 the
  // zero is 1, which gives [0, 2.65] plain and [0, 9.15] weighted; the longer tail leaves room for
  // the root of the weight to die away.
  if (tipo === 'laguerre') return [0, 1.15 * ultimo + (conPeso ? 8 : 1.5)];
  const aire = conPeso ? 2.2 : 1;
  return [-ultimo - aire, ultimo + aire];
}

type F = (x: number) => number;

/**
 * The member of degree n is the main curve, and the lower ones are thin companions that take no
 * part in the framing. All are sampled over the same interval, which the zeros of degree n decide.
 */
function dibuja(F: Familia, n: number, ceros: readonly number[], conPeso: boolean, T: Colores): Partial<ResultadoLab> {
  const [x0, x1] = tramo(F, ceros, conPeso);
  const miembro = (k: number): F => {
    const p = F.poli(k);
    if (!conPeso) return p.f;
    // The family's norm function gives the integral of the weight times the square, hence the
    // root. Divided by it, the square of each weighted curve integrates to 1, so members of
    // different degree can share one scale.
    const norma = Math.sqrt(F.norma(k));
    return (x) => (Math.sqrt(F.peso(x)) / norma) * p.f(x);
  };
  const muestra = (f: F): P2[] =>
    Array.from({ length: 501 }, (_, i): P2 => {
      // the weights of Chebyshev have no value at the very ends
      const x = x0 + (x1 - x0) * Math.min(Math.max(i / 500, 1e-9), 1 - 1e-9);
      return [x, f(x)];
    });
  const principal = muestra(miembro(n));
  const w = x1 - x0;
  // between the outer zeros the curve swings; beyond them it only leaves
  const [a, b] = ceros.length > 1 ? [ceros[0]! - 0.03 * w, ceros.at(-1)! + 0.03 * w] : [x0, x1];
  // A plain curve is measured between its outer zeros, widened by 3% of the width, since its
  // growth beyond them would flatten the swings. With fewer than two zeros, or with the weight on,
  // the whole interval counts.
  const vistos = principal.filter(([x]) => conPeso || (x >= a && x <= b));
  // The weight of this Chebyshev kind grows without bound at -1 and 1, so 30 samples at either end
  // are left out of the height range. They are still drawn and simply run out of the frame.
  const [y0, y1] = rangoY(conPeso && F.tipo === 'chebyshevT' ? vistos.slice(30, -30) : vistos, 0);
  const aire = 0.15 * (y1 - y0);
  // high degrees are slow to follow, and a tangle to look at
  const antes = Array.from({ length: n }, (_, k) => k).slice(n > 12 ? -1 : 1 - DIBUJOS);
  const tintas = [T.c, T.b, T.s, T.d];
  const simbolo = (k: number): string =>
    `${{ hermite: 'H', hermiteProb: 'He', laguerre: 'L', legendre: 'P', chebyshevT: 'T', chebyshevU: 'U' }[F.tipo]}_{${k}}`;
  return {
    objetos: [
      ...antes.map(
        (k): ObjetoPlano =>
          linea(`p${k}`, muestra(miembro(k)), tintas[k % 4]!, {
            grosor: 1.2,
            alpha: 0.7,
            nombre: simbolo(k),
            encuadrar: false,
          }),
      ),
      linea('p', principal, T.a, { grosor: 2.6, nombre: `${simbolo(n)}(x)` }),
      ...(ceros.length
        ? [
            puntos(
              'c',
              ceros.map((x): P2 => [x, 0]),
              T.d,
              { radio: 4, nombre: 'ceros', leyenda: false },
            ),
          ]
        : []),
    ],
    vista: { x0: x0 - 0.05 * w, x1: x1 + 0.05 * w, y0: y0 - aire, y1: y1 + aire },
    opcionesPlano: PLANO,
  };
}

/** Two ways to see that the polynomial is the right one. */
function cotejos(F: Familia, n: number, ceros: readonly number[]): ChipLab[] {
  const { tipo, alfa } = F;
  // The test point must lie inside the family's interval. For Legendre and Chebyshev the largest
  // zero is below 1, so x stays below 0.5; without zeros it is exactly 0.5.
  const x = 0.4 * (ceros.at(-1) ?? 1) + 0.1;
  const { relativo } = residuoEcuacion(tipo, n, x, alfa);
  const ecuacion = coteja('cumple su ecuación', `\\text{en } x = ${cifTex(x, 3)}`, relativo, 0, 1e-8, {
    titulo: 'lo que queda al poner el polinomio en la ecuación, frente al tamaño de sus términos',
  });
  // Degree 0 has no lower member to be orthogonal to, so the equation is its one check.
  if (n === 0) return [ecuacion];
  // Dividing the integral by both norms makes it a pure number between -1 and 1, so the tolerance
  // of 1e-8 means the same at any degree.
  const [m, norma] = [n - 1, Math.sqrt(F.norma(n)) * Math.sqrt(F.norma(n - 1))];
  const integral = ortogonalidad(tipo, n, m, alfa);
  return [
    coteja(
      `ortogonal al de grado ${m}`,
      `\\int w\\,${simTex(F, n)}\\,${simTex(F, m)}\\,dx = ${cifTex(integral, 3)}`,
      integral / norma,
      0,
      1e-8,
      {
        titulo: 'por una cuadratura de Gauss, que aquí es exacta',
      },
    ),
    ecuacion,
  ];
}

function pasosDe(F: Familia, n: number, x: number | null): PasoLab[] {
  const [a, b] = F.intervalo.map((y) => (Number.isFinite(y) ? cifTex(y) : y > 0 ? '\\infty' : '-\\infty'));
  // The recurrence is shown for at most the last five degrees: n = 7 begins at 3, and n = 2 begins
  // at 0.
  const desde = Math.max(0, n - PASOS + 1);
  const p = `${simTex(F, n)}`;
  const pasos: PasoLab[] = [
    {
      tex: ecuacionGeneralTex(F),
      nota: 'La ecuación diferencial de la familia; con cada entero n tiene una solución que es un polinomio.',
    },
    { tex: ecuacionTex(F, n), nota: `Con n = ${n}.` },
    { tex: rodriguesTex(F), nota: 'Una fórmula que da todos los polinomios de golpe.' },
    ...Array.from({ length: n - desde + 1 }, (_, i): PasoLab => {
      // The note hangs on the first of these steps, and its wording depends on where they start. A
      // start of 0 means the two known members are in the list.
      const k = desde + i;
      return {
        tex: k > ESCRITOS ? recurrenciaTex(F, k) : recurrenciaCaso(F, k),
        ...(i === 0 && {
          nota: desde
            ? 'La recurrencia: cada uno sale de los dos anteriores.'
            : 'La recurrencia: los dos primeros se saben y cada uno de los demás sale de los dos anteriores.',
        }),
      };
    }),
    {
      tex: `\\int_{${a}}^{${b}} ${pesoTex(F) === '1' ? '' : `${pesoTex(F)}\\,`}${simTex(F, 'n')}(x)^2\\,dx = ${normaTex(F)}`,
      nota: `El cuadrado de su norma; con n = ${n} vale ${cif(F.norma(n), 8)}. Con dos grados distintos la integral da 0: son ortogonales.`,
    },
  ];
  // Compared with null and not by truthiness, because x = 0 is a point like any other.
  if (x !== null) pasos.push({ tex: `${p}(${cifTex(x)}) = ${cifTex(F.poli(n).f(x), 10)}` });
  return pasos;
}

/** A family of orthogonal polynomials, up to the degree of the fields. */
export function polinomios(
  lab: EspecialesLab,
  T: Colores,
  nombre: 'hermite' | 'laguerre' | 'legendre' | 'chebyshev',
  prefijo: Prefijo,
): ResultadoLab {
  const F = familiaDe(lab, nombre);
  const n = lab.entero(`${prefijo}n`);
  // Checked before anything is built, since the polynomial, the zeros and the steps all grow with
  // the degree.
  if (n < 0 || n > GRADO_MAX) throw new Error(`El grado va de 0 a ${GRADO_MAX}.`);
  const x = lab.numero(`${prefijo}x`, true);
  const p = F.poli(n);
  // The nodes of the Gauss rule with n points are the zeros of the polynomial of degree n. A rule
  // needs at least one node, so degree 0 gets an empty list.
  const ceros = n === 0 ? [] : gauss(F.tipo, n, F.alfa).nodos;
  const resultados: ChipLab[] = [
    { rot: `grado ${n}`, tex: `${simTex(F, n)}(x) = ${poliTex(p)}`, clase: 'ancho ok' },
    { rot: 'su ecuación', tex: ecuacionTex(F, n), clase: 'ancho' },
    ...(x === null ? [] : [{ rot: `en x = ${llano(x)}`, tex: cifTex(p.f(x), 10), clase: 'ok' }]),
    { rot: 'norma²', tex: cifTex(F.norma(n), 8), title: 'la integral del peso por el cuadrado del polinomio' },
    ...(ceros.length
      ? [
          {
            rot: `ceros (${n})`,
            txt:
              ceros.length > 8
                ? `de ${cif(ceros[0], 6)} a ${cif(ceros.at(-1), 6)}`
                : ceros.map((c) => cif(c, 6)).join('; '),
          },
        ]
      : []),
    ...cotejos(F, n, ceros),
  ];
  const conPeso = lab.val(`${prefijo}v`) === 'peso';
  // The table lists at most ten members from degree 0 up: n = 3 gives four rows, n = 40 gives ten.
  // The choice of weighted curves changes the drawing and the closing note, but not the results or
  // the steps.
  return {
    resultados,
    tabla: {
      cab: ['grado', 'polinomio'],
      filas: Array.from({ length: Math.min(n, LISTA - 1) + 1 }, (_, k) => [
        k,
        { tex: `${simTex(F, k)}(x) = ${poliTex(F.poli(k))}` },
      ]),
    },
    pasos: pasosDe(F, n, x),
    ...dibuja(F, n, ceros, conPeso, T),
    aviso: p.aviso,
    nota: conPeso
      ? 'Cada polinomio va multiplicado por la raíz de su peso y dividido entre su norma: así todos tienen el mismo tamaño.'
      : 'Entre dos ceros de cada polinomio hay siempre uno del anterior.',
  };
}
