/*
 * Solves an equation in one unknown over an interval, numerically at once and symbolically later.
 * The text is parsed into two sides, each kept as text and as a function; their difference is
 * searched for roots, and those roots feed the chips, the checking steps and the drawing.
 * Identities are detected beforehand and take a separate path, because there every sample would
 * count as a root. SymPy's answer arrives through pendiente and replaces a placeholder chip. If
 * that search stops halfway, a button stores a larger patience for the same equation and
 * recalculates.
 */
import type { FuncionReal } from '../../core/evaluador/real';
import { cerosJuntoACero } from '../../core/numerico/ceros';
import { GaussJordan } from '../../math/algebra/gauss-jordan';
import { MAS_PACIENCIA, SIGUE_BUSCANDO } from '../../math/algebra/sympy/paciencia';
import { aPython } from '../../math/algebra/sympy/texto/aPython';
import { TexFmt } from '../../math/formulas/texfmt';
import {
  type ChipLab,
  LabRegion,
  type ObjetoPlano,
  type PasoLab,
  type ResultadoLab,
  type Ventana,
} from '../../regions/lab';
import {
  type Colores,
  conDecimal,
  curva,
  exacto,
  linea,
  llano,
  PLANO,
  paraMotor,
  pasosDelMotor,
  puntos,
  type RaicesEscritas,
  raicesEscritas,
  simbolico,
  texto,
} from '../comun';
import type { AritmeticaLab } from '.';

const { cif } = LabRegion;
const { sub } = GaussJordan;

/**
 * Samples across the interval. The root search, the step used around 0 and the explanation shown
 * to the reader all take it from here.
 */
const PUNTOS = 4000;
/** More solutions are not listed, and fewer have room for their names in the drawing. */
const [SE_LISTAN, SE_NOMBRAN] = [40, 12];

/**
 * One side of the equation: its text for TeX, labels and SymPy, and the same text as a function
 * for the numbers.
 */
interface Lado {
  txt: string;
  f: FuncionReal;
}

/**
 * The parsed equation. lee guarantees x0 < x1 and a non-empty text on both sides.
 */
interface Ecuacion {
  izq: Lado;
  der: Lado;
  v: string;
  x0: number;
  x1: number;
}

function lee(lab: AritmeticaLab): Ecuacion {
  const escrita = lab.val('gec').trim();
  if (!escrita) throw new Error('Escribe la ecuación, por ejemplo 2^x = 3x + 1 o sin(x) = 0.5.');
  // Tested before splitting at «=», because x <= 3 contains one and would be cut into «x <» and
  // «3».
  if (/[<>≤≥]/.test(escrita)) {
    throw new Error(
      'Es una inecuación: se resuelve en el laboratorio «Inecuaciones». Aquí van ecuaciones, con el signo «=».',
    );
  }
  const v = lab.val('gvar').trim() || 'x';
  if (!/^[\p{L}_][\p{L}\d_]*$/u.test(v)) throw new Error('La incógnita debe ser un nombre: x, t, θ…');
  const [izq = '', der = '', ...mas] = escrita.split('=').map((t) => t.trim());
  if (mas.length) throw new Error('Solo un signo «=».');
  if (!izq) throw new Error('Falta el lado izquierdo.');
  const lado = (txt: string): Lado => ({ txt, f: lab.funcionTexto(txt, 'ecuación', [v]) });
  // A missing right side counts as 0, so «x^2 - 4» and «x^2 - 4 =» both mean x² − 4 = 0.
  const lados = { izq: lado(izq), der: lado(der || '0') };
  const [x0, x1] = [lab.numero('gx0'), lab.numero('gx1')];
  // Written as a negation so that a NaN limit is refused too.
  if (!(x1 > x0)) throw new Error('El intervalo de búsqueda debe tener «desde» < «hasta».');
  return { ...lados, v, x0, x1 };
}

/** So many places between the samples, none of them a round number, where a periodic equation might seem to hold. */
const [TESTIGOS, CORRIDO] = [41, 0.3819660112501051];

/** Whether both sides are the same but for rounding. */
function identica({ izq, der, x0, x1 }: Ecuacion): boolean {
  // Samples where the difference isn't finite, such as two infinities, are dropped: they say
  // nothing for or against equality.
  const pares = Array.from({ length: TESTIGOS }, (_, i) => {
    const x = x0 + ((x1 - x0) * (i + CORRIDO)) / TESTIGOS;
    const [l, r] = [izq.f(x), der.f(x)];
    return { dif: Math.abs(l - r), talla: Math.abs(l) + Math.abs(r) };
  }).filter(({ dif }) => Number.isFinite(dif));
  // Fewer than three usable samples prove too little, so the equation then goes through the
  // ordinary root search.
  return (
    pares.length > 2 &&
    pares.every(({ dif }, i) => {
      // The tolerance is measured against the largest size among the sample and its neighbours.
      // Where both sides pass close to 0, their own size would be too small to excuse the rounding
      // of larger terms that cancel.
      const cerca = pares.slice(Math.max(0, i - 1), i + 2);
      return dif <= 1e-13 * Math.max(...cerca.map((p) => p.talla));
    })
  );
}

/** One side less the other, without what rounding leaves where they are the same. */
const restaDe =
  ({ izq, der }: Ecuacion): FuncionReal =>
  (x) => {
    const [l, r] = [izq.f(x), der.f(x)];
    // For 0.1 + 0.2 against 0.3 the difference is about 5.6e−17 and the limit about 1.3e−16, so
    // the result is exactly 0 instead of a spurious sign that the search could take for a
    // crossing.
    return Math.abs(l - r) <= 2 * Number.EPSILON * Math.max(Math.abs(l), Math.abs(r)) ? 0 : l - r;
  };

/**
 * A lone solution keeps the bare name; several are numbered from 1, while k counts from 0.
 */
const nombra = (v: string, k: number, total: number): string => (total > 1 ? v + sub(k + 1) : v);

/** What may have no value for some numbers. */
const CON_HUECOS = /[/÷√^]|tan|tg|cot|sec|csc|ln|log|sqrt|ra[ií]z|a(?:rc)?(?:sin|sen|cos)/;

function soluciones(
  { izq, der, v, x0, x1 }: Ecuacion,
  siempre: boolean,
  { puntos: xs, tramos, exactas, huecos, fuera }: RaicesEscritas,
): ChipLab[] {
  if (siempre) {
    const sitios = huecos.slice(0, SE_NOMBRAN).map((x) => `${v} = ${llano(x)}`);
    // Known gaps are named. If the search wasn't exact and the text holds something that may be
    // undefined, the claim is limited to where both sides exist; otherwise it stands without
    // reserve.
    const salvo = sitios.length
      ? `, salvo en ${sitios.join(' y ')}, donde no existe`
      : !exactas && CON_HUECOS.test(izq.txt + der.txt)
        ? ' donde los dos lados existen'
        : '';
    return [{ rot: 'soluciones', txt: `se cumple siempre${salvo}: es una identidad`, clase: 'ok' }];
  }
  const enTramos = tramos.map(([a, b]) => ({
    rot: 'se cumple en todo el tramo',
    txt: `${v} entre ${cif(a)} y ${cif(b)}`,
    clase: 'ok',
  }));
  // The list is cut at SE_LISTAN, but the numbering looks at the full count.
  const sueltas = xs
    .slice(0, SE_LISTAN)
    .map((x, k) => ({ rot: nombra(v, k, xs.length), tex: conDecimal(x, 8), clase: 'ok' }));
  const lejos = {
    rot: `fuera de [${cif(x0)}; ${cif(x1)}]`,
    tex: fuera.map((x) => conDecimal(x, 8)).join(',\\; '),
    clase: 'ok',
  };
  // The chip for solutions outside the interval is added when there are some, so it can't appear
  // empty. It also keeps the «ninguna encontrada» chip away when the interval itself has none.
  const todas = [...enTramos, ...sueltas, ...(fuera.length ? [lejos] : [])];
  if (todas.length) return todas;
  return [{ rot: `soluciones reales en [${cif(x0)}; ${cif(x1)}]`, txt: 'ninguna encontrada', clase: 'bad' }];
}

/** What both sides are at a solution, without what rounding leaves between them. */
function comun({ izq, der, x0, x1 }: Ecuacion, x: number): [number, number] {
  const [l, r] = [izq.f(x), der.f(x)];
  const h = 0.01 * (x1 - x0);
  // At a solution both sides may be nearly 0, which gives no scale to judge rounding by, so the
  // size is taken 1% of the interval to each side. If nothing there is finite, the maximum is
  // −Infinity and the raw values are returned.
  const talla = Math.max(...finitos([x - h, x + h].flatMap((z) => [Math.abs(izq.f(z)), Math.abs(der.f(z))])));
  if (!(Math.abs(l - r) <= 1e-9 * talla)) return [l, r];
  // For sin(x) = 0 on [−10, 10] at x ≈ 3.14159, the left side is some 1e−16 and talla about 0.2,
  // so both sides are reported as 0 and the check reads 0 = 0.
  const corto = Math.abs(r) <= 1e-12 * talla ? 0 : r;
  return [corto, corto];
}

/** The periods of what is made of sines, cosines and tangents of x, of πx and of degrees, also of x/2, x/3, 2x … */
const PERIODOS = [120 * Math.PI, 120, 21600];

/** Both sides come again and again: with one solution there are infinitely many. */
function seRepite({ izq, der, x0, x1 }: Ecuacion): boolean {
  const resta = (x: number): number => izq.f(x) - der.f(x);
  const xs = Array.from({ length: TESTIGOS }, (_, i) => x0 + ((x1 - x0) * (i + CORRIDO)) / TESTIGOS);
  // One period has to suit all the samples. sin(x) − 0.5 passes with 120π, which is 60 full turns;
  // x + sin(x) fails there because it grows by about 377.
  return PERIODOS.some((T) =>
    xs.every((x) => {
      const [y, otra] = [resta(x), resta(x + T)];
      // The tolerance grows with y² because a tangent's slope does, 1 + tan², so a rounding error
      // in x weighs far more near a pole. Where the difference has no value, it must have none a
      // period later either.
      return Number.isFinite(y) ? Math.abs(otra - y) <= 1e-9 * (1 + y * y) : !Number.isFinite(otra);
    }),
  );
}

const CON_PERIODO =
  'Ecuación trigonométrica: hay infinitas soluciones, que se repiten en cada periodo; aquí se listan las del intervalo. Amplía «desde» y «hasta» para ver más.';

function pasosDe(e: Ecuacion, escrita: string, { puntos: xs, exactas }: RaicesEscritas): PasoLab[] {
  const { izq, der, v } = e;
  const vt = TexFmt.texto(v);
  // The cheap tests go first: the periodicity check evaluates both sides at up to 82 points for
  // each period tried.
  const infinitas = xs.length > 0 && /sin|cos|tan|sen|tg/.test(escrita) && seRepite(e);
  return [
    der.txt === '0'
      ? {
          tex: `${TexFmt.texto(izq.txt)} = 0`,
          nota: `Ya está todo a un lado: las soluciones son los ceros de g(${v}).`,
        }
      : {
          tex: `${TexFmt.texto(izq.txt)} - ${TexFmt.par(TexFmt.texto(der.txt))} = 0`,
          nota: `Se pasa todo a un lado: las soluciones son los ceros de g(${v}) = izquierda − derecha.`,
        },
    {
      txt: `Se recorre el intervalo con ${PUNTOS} puntos; donde g cambia de signo hay una solución y se afina por bisección hasta 1·10⁻¹⁵ del ancho. Donde |g| toca el eje sin cambiar de signo (raíz doble) se afina el mínimo y se acepta si queda en cero.${exactas ? ' Con polinomios y sus cocientes las soluciones se repasan con aritmética exacta: en el intervalo no falta ninguna.' : ''}`,
    },
    ...xs.slice(0, SE_LISTAN).map((x) => {
      const [l, r] = comun(e, x);
      return {
        tex: `${vt} = ${exacto(x, 8)}:\\quad ${exacto(l)} = ${exacto(r)}`,
        nota: 'Comprobación: los dos lados coinciden.',
      };
    }),
    ...(infinitas ? [{ txt: CON_PERIODO }] : []),
  ];
}

/**
 * Drops NaN and infinities before a minimum or maximum, since a single NaN would turn the whole
 * result into NaN.
 */
const finitos = (ys: readonly number[]): number[] => ys.filter(Number.isFinite);

/** The part of the drawing where the two sides meet; without it, all of both. */
function vistaDe({ izq, der, x0, x1 }: Ecuacion, xs: readonly number[], tope: number): Ventana {
  const muestras = Array.from({ length: 401 }, (_, i) => x0 + ((x1 - x0) * i) / 400);
  // Values at or beyond tope are left out, so that a pole doesn't flatten the rest of the drawing.
  const ys = finitos(muestras.flatMap((x) => [izq.f(x), der.f(x)])).filter((y) => Math.abs(y) < tope);
  const [lo, hi] = [Math.min(...ys), Math.max(...ys)];
  const cruces = finitos(xs.map((x) => izq.f(x)));
  if (cruces.length) {
    const [mn, mx] = [Math.min(...cruces), Math.max(...cruces)];
    // The margin is the largest of three: a small fixed one, twice the spread of the meeting
    // heights, and half the highest. For x² = 4 on [−10, 10] both meet at 4, the margin is 2 and y
    // runs from 2 to 6.
    const aire = Math.max(Math.min(2, (hi - lo) / 2 || 2), 2 * (mx - mn), 0.5 * Math.abs(mx));
    return { x0, x1, y0: mn - aire, y1: mx + aire };
  }
  // The negated comparison also catches the case without samples, where lo is Infinity and hi
  // −Infinity. A flat drawing at 3 gets y from −2 to 8; with no samples it is −5 to 5.
  const plano = !(hi - lo > 1e-9 * Math.max(Math.abs(lo), Math.abs(hi)));
  if (plano) return Number.isFinite(lo) ? { x0, x1, y0: lo - 5, y1: lo + 5 } : { x0, x1, y0: -5, y1: 5 };
  return { x0, x1, y0: lo, y1: hi };
}

function dibuja(e: Ecuacion, { puntos: xs, tramos }: RaicesEscritas, T: Colores): Partial<ResultadoLab> {
  const { izq, der, v, x0, x1 } = e;
  const todas = [...xs, ...tramos.flat()];
  // Curves are cut at a million, or at 100 times the highest meeting point if that is more, so
  // that no solution is cut away with the poles.
  const tope = Math.max(1e6, ...finitos(todas.map((x) => 100 * Math.abs(izq.f(x)))));
  const lado = (id: string, l: Lado, color: string): ObjetoPlano =>
    linea(id, curva(l.f, x0, x1, 400, tope), color, { grosor: 2.2, nombre: l.txt });
  const cruces = xs.map((x): [number, number] => [x, izq.f(x)]);
  return {
    objetos: [
      lado('izq', izq, T.a),
      lado('der', der, T.b),
      ...tramos.map(([a, b], k) =>
        linea(`st${k}`, curva(izq.f, a, b, 200, tope), T.d, { grosor: 5, nombre: 'soluciones' }),
      ),
      ...(xs.length ? [puntos('s', cruces, T.d, { radio: 5.5, nombre: 'soluciones' })] : []),
      ...(xs.length <= SE_NOMBRAN ? cruces.map((p, k) => texto(`ts${k}`, p, `${v} = ${cif(p[0], 5)}`, T.d)) : []),
    ],
    vista: vistaDe(e, todas, tope),
  };
}

/** For which question a press asked for more patience, and for how much. */
const insistidas = new WeakMap<AritmeticaLab, { expresion: string; paciencia: number }>();

/** What is said, and offered, when the exact search came to no end. */
function siQuedaAMedias(lab: AritmeticaLab, expresion: string, antes: number): Partial<ResultadoLab> {
  const aplica = (): void => {
    // Stored before recalcula, so the next run of general finds it. It multiplies the patience
    // that has just fallen short, so repeated presses build on one another.
    insistidas.set(lab, { expresion, paciencia: antes * MAS_PACIENCIA });
    lab.recalcula();
  };
  return {
    aviso: 'La búsqueda de soluciones exactas no llegó a mirarlo todo.',
    remedio: { texto: SIGUE_BUSCANDO.texto, aplica },
  };
}

/** Any equation in one unknown: its real solutions in an interval, and later the exact ones. */
export function general(lab: AritmeticaLab, T: Colores): ResultadoLab {
  const e = lee(lab);
  const { izq, der, v, x0, x1 } = e;
  // The parentheses make the minus reach the whole right side: x = 3x + 1 becomes (x) - (3x + 1).
  const g = `(${izq.txt}) - (${der.txt})`;
  const igual = identica(e);
  // everywhere the same, it would be a root at each sample
  const resta: FuncionReal = igual ? () => Number.NaN : restaDe(e);
  const raices = raicesEscritas(lab, g, resta, [x0, x1], { variable: v, n: PUNTOS });
  // The distance is relative to x, so a candidate very close to 0 isn't discarded for lying near
  // another tiny root; an exact repeat of 0 is, since 0 > 0 fails.
  const lejosDe = (x: number): boolean => raices.puntos.every((r) => Math.abs(r - x) > 1e-6 * Math.abs(x));
  // Roots closer together than one sample step can slip through, hence a second look around 0 at
  // that scale: on [−10, 10] the step is 0.005. Exact results don't need it.
  if (!raices.exactas && x0 <= 0 && x1 >= 0) {
    const nuevas = cerosJuntoACero(resta, (x1 - x0) / PUNTOS).filter((x) => x >= x0 && x <= x1 && lejosDe(x));
    // Sorted again because the chips number the solutions in this order and the cut at SE_LISTAN
    // keeps the first ones.
    raices.puntos = [...raices.puntos, ...nuevas].sort((a, b) => a - b);
  }
  // An exact verdict outranks the one from samples. For an identity the points and stretches are
  // then emptied, which must happen before the chips, steps and drawing read them.
  const siempre = raices.exactas ? raices.siempre : igual;
  if (siempre) [raices.puntos, raices.tramos] = [[], []];
  const xs = raices.puntos;
  const resultados: ChipLab[] = [
    { rot: 'ecuación', dado: true, tex: `${TexFmt.texto(izq.txt)} = ${TexFmt.texto(der.txt)}` },
    ...soluciones(e, siempre, raices),
  ];
  const pasos = pasosDe(e, lab.val('gec'), raices);
  const expresion = `${paraMotor(lab, izq.txt, v)} = ${paraMotor(lab, der.txt, v)}`;
  const insistida = insistidas.get(lab);
  // The extra patience holds for the very equation it was asked for; with any other text for the
  // engine it is back to 1.
  const paciencia = insistida?.expresion === expresion ? insistida.paciencia : 1;
  const pregunta = { expresion, variable: aPython(v), ...(paciencia > 1 && { paciencia }) };
  // Builds a new list each time, so resultados stays without the SymPy chip and can be returned as
  // it is when the engine fails.
  const exactas = (resto: Partial<ChipLab>): ChipLab[] => [
    ...resultados,
    { rot: 'exactas (SymPy)', pide: false, ...resto },
  ];
  return {
    resultados: exactas({ txt: 'calculando…' }),
    aviso:
      xs.length > SE_LISTAN
        ? `Hay ${xs.length} soluciones en el intervalo; se escriben las ${SE_LISTAN} primeras.`
        : undefined,
    pasos,
    ...dibuja(e, raices, T),
    opcionesPlano: { ...PLANO, xlab: v },
    pendiente: simbolico(lab, 'resolver', pregunta).then(
      (r) => ({
        resultados: exactas({ tex: r.latex, clase: 'ancho' }),
        pasos: [...pasos, ...pasosDelMotor(r)],
        ...(r.aMedias && siQuedaAMedias(lab, expresion, paciencia)),
      }),
      () => ({ resultados }),
    ),
    nota: 'Las dos curvas son los dos miembros de la ecuación; las soluciones son las abscisas donde se encuentran.',
  };
}
