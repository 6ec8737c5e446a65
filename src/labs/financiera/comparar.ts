/*
 * Compares one capital under simple, compound and continuous interest at the same annual rate. lee
 * checks the fields and returns the numbers together with three functions of time in years, each
 * closed over the capital and its rate. The steps, the drawing, the table and the results call
 * those functions instead of repeating the formulas, so a change to one reaches every place it is
 * shown. Nothing is solved for here: capital, rate and time must all be given.
 */
import { Financiera } from '../../math/estadistica/financiera';
import { TexFmt } from '../../math/formulas/texfmt';
import type { PasoLab, ResultadoLab } from '../../regions/lab';
import { type Colores, linea, PLANO, puntos, texto } from '../comun';
import type { FinancieraLab } from '.';
import { capital } from './capital';
import { base, duracion, mtex, nnum, ntex, tiempos } from './escribe';
import { tasa } from './lee';

const { avisoDePorciento, moneda, montanteCompuesto, montanteContinuo, montanteSimple, nombrePeriodo, porc } =
  Financiera;

const MUESTRAS = 200;
const TOPE_ANOS = 500;
/** Beyond it nothing can be drawn nor compared. */
const TOPE_DINERO = 1e300;

/**
 * j is the annual rate and i that of one of the m periods in a year, both as fractions; E is the
 * annual rate that compounding really yields. At 12 % with m = 12, j is 0.12, i is 0.01 and E
 * about 0.1268.
 */
interface Caso {
  C: number;
  j: number;
  i: number;
  m: number;
  t: number;
  E: number;
  simple(x: number): number;
  compuesto(x: number): number;
  continuo(x: number): number;
}

function lee(lab: FinancieraLab): Caso & { p: number } {
  const [C, p, t] = [lab.numero('mC'), tasa(lab, 'mi'), lab.numeroEn('mt', 'yr')];
  const m = Number(lab.val('mm') || 1);
  // The negated tests here and below also turn away NaN, which a plain C <= 0 would let through.
  if (!(C > 0)) throw new Error('El capital debe ser positivo.');
  if (!(t > 0)) throw new Error('El tiempo debe ser positivo.');
  if (t > TOPE_ANOS) throw new Error(`Hasta ${TOPE_ANOS} años.`);
  if (!(m > 0)) throw new Error('La capitalización debe ser mayor que cero.');
  const j = p / 100;
  const i = j / m;
  // At i = -1 the growth factor is zero and below that negative, where fractional powers and
  // logarithms have no real value. With m = 12 the limit is an annual rate of -1200 %.
  if (i <= -1) throw new Error('Con esa tasa no se puede capitalizar (1 + i debe ser positivo).');
  // One test covers all three curves: 1 + x does not exceed e^x, so neither the simple nor the
  // compound amount can pass the continuous one.
  if (!(montanteContinuo(C, j, t) < TOPE_DINERO)) {
    throw new Error(
      'El montante es demasiado grande para escribirlo: con esa tasa y ese tiempo pasa de 10³⁰⁰. Baja la tasa o los años.',
    );
  }
  return {
    ...{ C, p, j, i, m, t },
    E: Financiera.tasas.efectivaDePeriodica(i, m),
    simple: (x) => montanteSimple(C, j, x),
    // The only one of the three that counts in periods, hence m * x. The other two take the annual
    // rate and the years as they come.
    compuesto: (x) => montanteCompuesto(C, i, m * x),
    continuo: (x) => montanteContinuo(C, j, x),
  };
}

/**
 * The rest element M gathers the three functions, so M.simple(t) is a call on the case that lee
 * built.
 */
function pasos({ C, j, i, m, t, E, ...M }: Caso): PasoLab[] {
  // Used only under E > 0 below; at E = 0 the division gives infinity, and a negative rate gives a
  // negative time. For E = 0.08 it is about 9.01 years, against 9 by the rule of 72.
  const dobla = Math.LN2 / Math.log1p(E);
  return [
    {
      tex: `M_{\\text{simple}} = C\\,(1 + j\\,t) = ${mtex(C)} \\cdot (1 + ${TexFmt.par(j)} \\cdot ${ntex(t, 4)}) = ${mtex(M.simple(t))}`,
      nota: `Los intereses de cada año son siempre los mismos: C·j = ${moneda(C * j)}. Es una recta.`,
    },
    {
      tex: `M_{\\text{compuesto}} = C\\,(1 + i)^n = ${mtex(C)} \\cdot ${base(1 + i)}^{${ntex(m * t, 4)}} = ${mtex(M.compuesto(t))}`,
      nota:
        j === 0
          ? 'Sin interés no hay nada que se acumule.'
          : 'Aquí los intereses del año pasado también ganan intereses este año. Es una exponencial: al principio se parece a la recta y luego la deja atrás sin remedio.',
    },
    {
      tex: `M_{\\text{continuo}} = C\\,e^{j\\,t} = ${mtex(C)} \\cdot e^{${ntex(j)} \\cdot ${ntex(t, 4)}} = ${mtex(M.continuo(t))}`,
      nota: 'El límite de trocear el año en infinitos periodos: por muchas capitalizaciones que se pongan, no se pasa de aquí.',
    },
    ...(E > 0
      ? [
          {
            tex: `t_{\\times 2} = \\frac{\\ln 2}{\\ln(1 + E)} = \\frac{0{,}6931}{\\ln(${ntex(1 + E)})} = ${ntex(dobla, 4)}\\ \\text{años},\\qquad \\frac{72}{${ntex(100 * E, 4)}} = ${ntex(0.72 / E, 4)}\\ \\text{años}`,
            nota: 'La «regla del 72» es esa cuenta de cabeza: los años que tarda el dinero en duplicarse son más o menos 72 dividido entre la tasa en tanto por ciento. Se parece mucho a la cuenta exacta con logaritmos para tasas normales.',
          },
        ]
      : []),
  ];
}

function dibujo({ C, t, ...M }: Caso, T: Colores): Partial<ResultadoLab> {
  const curva = (f: (x: number) => number): [number, number][] =>
    Array.from({ length: MUESTRAS + 1 }, (_, k) => [(t * k) / MUESTRAS, f((t * k) / MUESTRAS)]);
  const [ms, mc, mk] = [M.simple(t), M.compuesto(t), M.continuo(t)];
  // C takes part because with a negative rate all the curves fall below their starting level.
  const alto = 1.08 * Math.max(C, mc, mk, ms);
  // Only the simple amount can go below zero: 100 at -50 % for 3 years gives -50, while the other
  // two shrink but stay positive.
  const bajo = Math.min(0, ms);
  return {
    objetos: [
      capital(C, 0, t, T),
      linea('s', curva(M.simple), T.b, { grosor: 2, nombre: 'simple' }),
      linea('c', curva(M.compuesto), T.a, { grosor: 2.6, nombre: 'compuesto' }),
      linea('k', curva(M.continuo), T.c, { grosor: 1.6, estilo: 'dash', nombre: 'continuo' }),
      puntos(
        'f',
        [
          [t, ms],
          [t, mc],
        ],
        T.d,
        { radio: 5.5, nombre: 'montos finales', leyenda: false },
      ),
      texto('r1', [t, ms], moneda(ms), T.b),
      texto('r2', [t, mc], moneda(mc), T.a),
    ],
    vista: { x0: -0.04 * t, x1: 1.06 * t, y0: bajo - 0.04 * (alto - bajo), y1: alto },
    opcionesPlano: { ...PLANO, leyenda: true, xlab: 'años', ylab: 'dinero' },
  };
}

export function comparar(lab: FinancieraLab, T: Colores): ResultadoLab {
  // p is kept apart because only the percentage warning needs the rate as typed; the rest works
  // with fractions.
  const { p, ...c } = lee(lab);
  const { t, m, E } = c;
  const [ms, mc, mk] = [c.simple(t), c.compuesto(t), c.continuo(t)];
  const aviso = avisoDePorciento(p, 'tasa anual');
  // The ratio shows a dash when the simple amount is exactly zero, as at -50 % for 2 years. The
  // doubling rows appear under the same E > 0 condition as their step in pasos.
  return {
    resultados: [
      { rot: `simple a ${duracion(t)}`, txt: moneda(ms) },
      { rot: `compuesto (${nombrePeriodo(m)})`, txt: moneda(mc), clase: 'ok' },
      { rot: 'continuo C·e^{j·t}', txt: moneda(mk) },
      { rot: 'lo que gana el compuesto de más', txt: moneda(mc - ms) },
      { rot: 'veces más', txt: ms === 0 ? '—' : nnum(mc / ms, 4) },
      { rot: 'efectiva anual del compuesto', txt: porc(E) },
      ...(E > 0
        ? [
            { rot: 'años en duplicarse (exacto)', txt: nnum(Math.LN2 / Math.log1p(E), 4) },
            { rot: 'regla del 72', txt: nnum(0.72 / E, 4) },
          ]
        : []),
    ],
    pasos: pasos(c),
    tabla: {
      cab: ['año', 'simple', 'compuesto', 'diferencia'],
      filas: tiempos(t, 25).map((q) => {
        // The difference can be negative inside the first year: 1000 at 10 % with m = 1 gives 1050
        // simple and 1048.81 compound after half a year.
        const [s, k] = [c.simple(q), c.compuesto(q)];
        return [nnum(q, 4), moneda(s), moneda(k), moneda(k - s)];
      }),
    },
    nota:
      c.j === 0
        ? 'Con una tasa del 0 % las tres son la misma recta: el capital no cambia.'
        : 'Con m = 1 las dos curvas se tocan en t = 0 y en t = 1: al cumplirse el primer año valen lo mismo, y antes la compuesta va algo por debajo. A partir de ahí la diferencia crece sin parar, y es la razón por la que un préstamo pequeño mal pagado se convierte en un problema grande.',
    ...dibujo(c, T),
    ...(aviso && { aviso }),
  };
}
