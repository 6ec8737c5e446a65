/*
 * Solves the compound interest relation M = C(1 + i)^n for whichever of capital, rate, time or
 * final amount is blank, or checks all four when none is. lee turns the rate into one per period
 * and the years into periods, lets Financiera.compuesto complete the set and converts back. The
 * resulting Caso is complete, and pasos chooses its derivation from the label in busca. Time may
 * be negative, and the limits, the axis and the dots each allow for it.
 */
import { Financiera } from '../../math/estadistica/financiera';
import { TexFmt } from '../../math/formulas/texfmt';
import type { PasoLab, ResultadoLab } from '../../regions/lab';
import { type Colores, linea, PLANO, puntos, texto } from '../comun';
import type { FinancieraLab } from '.';
import { capital } from './capital';
import { base, duracion, mtex, nnum, ntex, ptex, tiempos, unoSolo } from './escribe';
import { avisoDeAntes, deClase, NOMBRE_CLASE, porPeriodo, tasa } from './lee';

const { avisoDePorciento, hay, moneda, montanteCompuesto, nombrePeriodo, porc } = Financiera;

const TOPE_ANOS = 5000;
const TOPE_DINERO = 1e300;
const MUESTRAS = 160;
/** More periods than these are no points any more. */
const MAX_PUNTOS = 40;

/**
 * i and n belong together, as do the annual figures and t: n = m·t holds throughout, and a formula
 * must not mix a rate per period with a time in years.
 */
interface Caso {
  C: number;
  M: number;
  /** Of a period, and how many there are. */
  i: number;
  n: number;
  m: number;
  t: number;
  /** The rate as it was asked for. */
  p: number;
  /**
   * How the rate is expressed: 'periodica' and 'efectiva' are told apart in laTasa, and any other
   * value is shown there as nominal.
   */
  clase: string;
  busca: string | undefined;
}

function lee(lab: FinancieraLab): Caso {
  const [C, p, t, M] = [
    lab.numero('cC', true),
    tasa(lab, 'ci', true),
    lab.numeroEn('ct', 'yr', true),
    lab.numero('cM', true),
  ];
  const [m, clase] = [Number(lab.val('cm') || 1), lab.val('ctt') || 'nominal'];
  // These labels reappear in the switch of pasos and in the calls to suya, so they must be spelled
  // alike in all of them.
  const busca = unoSolo([
    [C, 'el capital C'],
    [p, 'la tasa'],
    [t, 'el tiempo t'],
    [M, 'el montante M'],
  ]);
  // A blank rate stays null, which marks it as the unknown in the call below.
  const i = p === null ? null : porPeriodo(p, clase, m);
  const r = Financiera.compuesto({ C, i, n: t === null ? null : t * m, M });
  if (!hay(r.C) || !hay(r.i) || !hay(r.n) || !hay(r.M)) {
    throw new Error(
      'Con esos datos no sale: el capital y el montante tienen que tener el mismo signo, y para despejar no puede haber una tasa, un tiempo ni un capital de cero.',
    );
  }
  // The absolute value matters because n may be negative. Checking here, after solving, also
  // catches a time that was computed and not typed.
  if (Math.abs(r.n / m) > TOPE_ANOS) {
    throw new Error(
      `Salen ${nnum(r.n / m, 2)} años: revisa los datos (casi siempre es una tasa escrita en tanto por uno).`,
    );
  }
  // Either amount may be the computed one, so both are tested.
  if (!(Math.abs(r.M) < TOPE_DINERO && Math.abs(r.C) < TOPE_DINERO)) {
    throw new Error('El montante es demasiado grande para escribirlo: baja la tasa o los años.');
  }
  // t and p are derived again from the completed n and i, so they are filled in even when they
  // were the unknown. A nominal rate with i = 0.01 and m = 12 comes back as p = 12.
  return { C: r.C, M: r.M, i: r.i, n: r.n, m, t: r.n / m, p: 100 * deClase(r.i, clase, m), clase, busca };
}

function laTasa({ i, m, p, clase }: Caso): PasoLab {
  // Worked back from i instead of read from the field, so it holds whichever way the rate was
  // given. For i = 0.01 and m = 12 it is about 0.1268.
  const E = Financiera.tasas.efectivaDePeriodica(i, m);
  const nota = 'La tasa que se usa en la fórmula es la de UN periodo, y el tiempo se cuenta en periodos.';
  if (clase === 'periodica') return { tex: `i = ${ptex(i, 8)}`, nota };
  return clase === 'efectiva'
    ? { tex: `i = (1 + E)^{1/m} - 1 = ${base(1 + E)}^{1/${ntex(m)}} - 1 = ${ptex(i, 8)}`, nota }
    : { tex: `i = \\frac{j}{m} = \\frac{${ptex(p / 100)}}{${ntex(m)}} = ${ptex(i, 8)}`, nota };
}

const periodos = ({ m, t, n }: Caso): PasoLab => ({
  tex: `n = m \\cdot t = ${ntex(m)} \\cdot ${TexFmt.par(t)} = ${ntex(n)}\\ \\text{periodos}`,
});

function pasos(c: Caso): PasoLab[] {
  const { C, M, i, n, m, t, p, clase, busca } = c;
  const crece = base(1 + i);
  const razon = `\\frac{${mtex(M)}}{${mtex(C)}}`;
  switch (busca) {
    case 'el capital C':
      return [
        laTasa(c),
        periodos(c),
        {
          tex: `C = \\frac{M}{(1 + i)^n} = \\frac{${mtex(M)}}{${crece}^{${ntex(n)}}} = ${mtex(C)}`,
          nota: 'Traer dinero del futuro a hoy se llama descontar: C es el valor presente de M.',
        },
      ];
    // laTasa is left out because i is what this case finds. With C = 1000, M = 1210 and n = 2 the
    // square root of 1.21 less 1 gives 0.1.
    case 'la tasa':
      return [
        periodos(c),
        {
          tex: `i = \\left(\\frac{M}{C}\\right)^{1/n} - 1 = \\left(${razon}\\right)^{1/${ntex(n)}} - 1 = ${ptex(i, 8)}`,
          nota: 'La incógnita está elevada a n: se despeja con una raíz de índice n.',
        },
        ...(clase === 'periodica' ? [] : [{ txt: `Como tasa ${NOMBRE_CLASE[clase]}: ${porc(p / 100)}.` }]),
      ];
    // Here the rate step comes first, since i is needed, and periodos is left out because n is the
    // unknown. M / C = 1.21 at i = 0.1 gives n = 2.
    case 'el tiempo t':
      return [
        laTasa(c),
        {
          tex: `n = \\frac{\\ln(M/C)}{\\ln(1 + i)} = \\frac{\\ln(${ntex(M / C, 8)})}{\\ln(${crece})} = ${ntex(n)}`,
          nota: 'La incógnita está en el exponente: se despeja con logaritmos.',
        },
        { tex: `t = \\frac{n}{m} = \\frac{${ntex(n)}}{${ntex(m)}} = ${ntex(t)}\\ \\text{años}` },
      ];
    // Serves both a blank final amount and no blank at all. The amount is recomputed, so with four
    // typed values that disagree the step still shows what the formula gives.
    default:
      return [
        laTasa(c),
        periodos(c),
        {
          tex: `M = C\\,(1 + i)^n = ${mtex(C)} \\cdot ${crece}^{${ntex(n)}} = ${mtex(montanteCompuesto(C, i, n))}`,
          nota:
            i === 0
              ? 'Sin interés el dinero se queda como estaba.'
              : 'Cada periodo el dinero se multiplica por 1 + i: por eso cambia como una potencia y no como una recta.',
        },
      ];
  }
}

function dibujo({ C, M, i, n, m, t }: Caso, T: Colores): Partial<ResultadoLab> {
  // Zero time gets an axis of one year so that it has some width. Otherwise the axis goes 12 %
  // past t on its own side of zero: t = -5 runs from -5.6 to 0.
  const [x0, x1] = t === 0 ? [0, 1] : t > 0 ? [0, 1.12 * t] : [1.12 * t, 0];
  const en = (x: number): number => montanteCompuesto(C, i, m * x);
  const curva = Array.from({ length: MUESTRAS + 1 }, (_, k): [number, number] => {
    const x = x0 + ((x1 - x0) * k) / MUESTRAS;
    return [x, en(x)];
  });
  // One dot at the end of each whole period, in years: n = 12.5 with m = 12 gives twelve dots,
  // from 1/12 to 1. A negative or zero time has none.
  const abonos = n > 0 && n <= MAX_PUNTOS ? Array.from({ length: Math.floor(n) }, (_, k) => (k + 1) / m) : [];
  // Zero is kept in view, and a negative capital extends the range downwards: C = -100 and M =
  // -121 give -121 to 0.
  const [bajo, alto] = [Math.min(0, M, C), Math.max(0, M, C)];
  const aire = 0.04 * (x1 - x0);
  return {
    objetos: [
      capital(C, x0, x1, T),
      linea('m', curva, T.a, { grosor: 2.4, nombre: 'M(t) = C(1 + i)ⁿ' }),
      ...(abonos.length
        ? [
            puntos(
              'abonos',
              abonos.map((x) => [x, en(x)]),
              T.a,
              { radio: 3, nombre: 'abono de intereses', respuesta: true },
            ),
          ]
        : []),
      puntos('p', [[t, M]], T.d, { radio: 6, nombre: `t = ${nnum(t, 4)}` }),
      texto('rp', [t, M], moneda(M), T.d),
    ],
    vista: {
      x0: x0 - aire,
      x1: x1 + aire,
      y0: bajo - 0.06 * (alto - bajo || 1),
      y1: alto + 0.14 * (alto - bajo || 1),
    },
    opcionesPlano: { ...PLANO, leyenda: true, xlab: 'años', ylab: 'dinero' },
  };
}

export function compuesto(lab: FinancieraLab, T: Colores): ResultadoLab {
  const c = lee(lab);
  const { C, M, i, n, m, t, p, clase, busca } = c;
  const suya = (rot: string) => (busca === rot ? { clase: 'ok' } : {});
  // What the formula gives for C, i and n. It matters when nothing was solved, as then M is a
  // typed value that may differ.
  const sale = montanteCompuesto(C, i, n);
  const avisos = [avisoDePorciento(p, 'tasa'), avisoDeAntes(t, busca)];
  if (!busca) {
    avisos.push(
      Math.abs(sale - M) > 0.005
        ? `Los cuatro datos están puestos y NO cuadran: con los otros tres el montante sería ${moneda(sale)}, no ${moneda(M)}. Deja en blanco el que quieras despejar.`
        : 'Los cuatro datos están puestos: no se ha despejado nada, solo se ha comprobado que cuadran.',
    );
  }
  const aviso = avisos.filter(Boolean).join(' ');
  return {
    resultados: [
      { rot: 'capital C', txt: moneda(C), ...suya('el capital C') },
      { rot: 'intereses', txt: moneda(M - C) },
      { rot: 'montante M', txt: moneda(M), ...suya('el montante M') },
      { rot: `tasa ${NOMBRE_CLASE[clase]}`, txt: porc(p / 100), ...suya('la tasa') },
      { rot: `i (${nombrePeriodo(m)})`, txt: porc(i) },
      { rot: 'efectiva anual', txt: porc(Financiera.tasas.efectivaDePeriodica(i, m)) },
      {
        rot: 'tiempo t',
        txt: `${duracion(t)} (${nnum(n, 4)} ${n === 1 ? 'periodo' : 'periodos'})`,
        ...suya('el tiempo t'),
      },
    ],
    pasos: pasos(c),
    tabla: {
      cab: ['años', 'intereses acumulados', 'montante'],
      filas: tiempos(t, 12).map((q) => {
        // q is in years, so it is multiplied by m before it meets the rate per period.
        const monto = montanteCompuesto(C, i, m * q);
        return [nnum(q, 4), moneda(monto - C), moneda(monto)];
      }),
    },
    nota: 'Los intereses de cada periodo se suman al capital, y en el siguiente también ganan intereses.',
    ...dibujo(c, T),
    ...(aviso && { aviso }),
  };
}
