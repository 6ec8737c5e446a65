/*
 * Works out a savings plan: an opening balance plus a fixed amount each period, growing at a fixed
 * rate, with the amount, the years or the final balance solved when it is left blank. lee reads
 * the fields, refuses what has no answer and returns a completed Plan. The exported function hands
 * that Plan to the steps, the table and the drawing, which share saldo and so agree with each
 * other. lee has to run first, because it alone fills in the unknown. Time is typed and shown in
 * years but counted in periods in between.
 */
import { Financiera } from '../../math/estadistica/financiera';
import type { PasoLab, ResultadoLab } from '../../regions/lab';
import { area, type Colores, linea, puntos, rgba, texto } from '../comun';
import type { FinancieraLab } from '.';
import { duracion, mpar, mtex, nnum, ntex, ptex, tiempos, unoSolo } from './escribe';
import { porPeriodo, tasa } from './lee';

const { avisoDePorciento, moneda, porc, tasas } = Financiera;

const MUESTRAS = 120;
const TOPE_ANOS = 500;
/**
 * Well under the largest double, about 1.8e308, which leaves headroom for the sums and margins
 * worked out from an accepted amount.
 */
const TOPE_DINERO = 1e300;

interface Plan {
  /** What is put aside each period, what was there already, and what there is at the end. */
  R: number;
  S0: number;
  S: number;
  /**
   * Rate of one period as a fraction, not a percentage. Zero and negative rates are both handled,
   * zero by formulas of its own.
   */
  i: number;
  m: number;
  /**
   * Periods, not years, and possibly fractional: 2.5 years at m = 12 gives 30.
   */
  n: number;
  /** 1 + i where each amount is put aside at the beginning of its period. */
  antes: number;
  /**
   * Label of the value that was solved for, or undefined when all three were given.
   */
  busca: string | undefined;
}

/** What amounts of 1 become after n periods. */
const final = (i: number, n: number): number => (i === 0 ? n : tasas.efectivaDePeriodica(i, n) / i);
const crece = (i: number, n: number): number => 1 + tasas.efectivaDePeriodica(i, n);

/**
 * With S0 = 1000, R = 100, i = 0.01, antes = 1 and n = 12, the opening balance grows to 1126.83
 * and the twelve amounts to 1268.25, so 2395.08 in all. A rate of zero works too, since final then
 * returns n instead of dividing by i.
 */
const saldo = ({ R, S0, i, antes }: Plan, n: number): number => S0 * crece(i, n) + R * antes * final(i, n);

/**
 * Inverts saldo for n. With A = R·antes / i the balance obeys S + A = (S0 + A)(1 + i)^n, so a
 * logarithm frees n. For S0 = 0, R = 100, i = 0.01 and S = 1000, A is 10000 and n = ln(1.1) /
 * ln(1.01), about 9.58. The result may be NaN, infinite or negative, so the caller has to test it.
 */
function cuantas({ R, S0, S, i, antes }: Omit<Plan, 'n' | 'm' | 'busca'>): number {
  if (i === 0) return (S - S0) / R;
  const A = (R * antes) / i;
  return Math.log((S + A) / (S0 + A)) / Math.log1p(i);
}

function lee(lab: FinancieraLab): Plan & { p: number } {
  const [R, t, S] = [lab.numero('aR', true), lab.numeroEn('at', 'yr', true), lab.numero('aS', true)];
  const [p, S0, m] = [tasa(lab, 'ai'), lab.numero('a0', true) ?? 0, Number(lab.val('am') || 12)];
  const i = porPeriodo(p, lab.val('att'), m);
  const antes = lab.val('acu') === 'ini' ? 1 + i : 1;
  // These labels double as keys: the comparisons below, in pasos and in ahorro use the same
  // strings, so a change to one must be made in all of them.
  const busca = unoSolo([
    [R, 'la cuota'],
    [t, 'los años'],
    [S, 'lo que hay al final'],
  ]);
  if (t !== null && !(t > 0 && t <= TOPE_ANOS)) throw new Error(`Los años van de más de 0 a ${TOPE_ANOS}.`);
  // A blank field enters as 0 only to complete the object; the branches below overwrite it before
  // the plan is returned.
  const plan: Plan = { R: R ?? 0, S0, S: S ?? 0, i, m, n: (t ?? 0) * m, antes, busca };
  if (busca === 'los años') {
    // Refused only when neither the amount nor the rate is negative. With withdrawals or a
    // negative rate the balance can fall, so a target below S0 may still be reached.
    if (plan.S <= S0 && plan.R >= 0 && i >= 0) throw new Error('Eso ya está ahorrado: pon una cantidad mayor.');
    plan.n = cuantas(plan);
    // Written as a negation so that NaN, which a logarithm of a negative number gives, is refused
    // along with zero, negative and overlong times.
    if (!(plan.n > 0 && plan.n / m <= TOPE_ANOS)) {
      throw new Error('Con esa cuota y esa tasa no se llega a esa cantidad: sube la cuota, la tasa o baja la meta.');
    }
  }
  if (busca === 'la cuota') plan.R = (plan.S - S0 * crece(i, plan.n)) / (antes * final(i, plan.n));
  if (busca === 'lo que hay al final') plan.S = saldo(plan, plan.n);
  // Tested after solving, so it covers typed and computed values alike, and NaN fails it too.
  if (!(Math.abs(plan.S) < TOPE_DINERO && Number.isFinite(plan.R))) {
    throw new Error('La cantidad es demasiado grande para escribirla: baja la tasa o los años.');
  }
  return { ...plan, p };
}

/**
 * The small subtraction absorbs rounding noise: 12.0000000001 counts as 12 amounts, not 13, while
 * 9.58 still goes up to 10.
 */
const enteras = (n: number): number => Math.ceil(n - 1e-9);

/** The formula takes part of an amount where the time holds no whole number of them, which no account does. */
function avisoDePartes({ n, m, busca }: Plan): string {
  if (busca === 'los años') return enteras(n) === 1 ? 'Con la primera cuota ya se llega a esa cantidad.' : '';
  if (Math.abs(n - Math.round(n)) < 1e-6) return '';
  // Offers the whole counts on either side as fractions of a year: n = 30.48 with m = 12 gives
  // 30/12 and 31/12. A count of zero is dropped, so n = 0.5 offers only 1/12.
  const cerca = [Math.floor(n), Math.ceil(n)].filter((k) => k > 0).map((k) => (m === 1 ? `${k}` : `${k}/${m}`));
  return `En ese tiempo no cabe un número entero de cuotas, sino ${nnum(n, 4)}: se cuenta solo una parte de la última. Para cuotas enteras, los años pueden ser ${cerca.join(' o ')}.`;
}

/** What the drawing shows of the interest. */
function nota({ R, S0, S, i, n }: Plan): string | undefined {
  const puesto = S0 + R * n;
  if (i === 0) return 'Sin intereses, al final hay justo lo que se ha puesto.';
  if (i < 0) return 'Con una tasa negativa lo ahorrado mengua: al final hay menos de lo que se ha puesto.';
  if (R < 0) return undefined;
  // Compares the interest with the money put in: 12000 put in and 25000 at the end means 13000 of
  // interest, which is more.
  const luego = S - puesto > puesto ? 'al final más que tú' : 'cada año más';
  // what was there already earns its interest from the first day
  const comienzo = S0 * i > 0.1 * R ? '' : 'al principio casi nada, y ';
  return `La franja verde es lo que ponen los intereses: ${comienzo}${luego}. Por eso importa tanto empezar pronto.`;
}

function pasos(plan: Plan): PasoLab[] {
  const { R, S0, S, i, m, n, antes, busca } = plan;
  const factor = `\\frac{(1 + i)^n - 1}{i}${antes === 1 ? '' : '\\,(1 + i)'}`;
  const valor = ntex(antes * final(i, n), 8);
  const ya = S0 * crece(i, n);
  const formula = `S = ${S0 ? 'S_0\\,(1 + i)^n + ' : ''}R\\,${i === 0 ? 'n' : factor}`;
  const lista: PasoLab[] = [
    {
      tex: `i = ${ptex(i, 8)}${busca === 'los años' ? '' : `,\\qquad n = ${ntex(m)} \\cdot ${ntex(n / m)} = ${ntex(n)}`}`,
      nota: 'La tasa de un periodo y cuántos periodos hay.',
    },
    {
      tex: formula,
      nota:
        i === 0
          ? 'Sin intereses, lo que se junta es la suma de lo que se pone.'
          : 'Cada cuota gana intereses desde que se pone hasta el final: sumarlas todas es sumar una progresión geométrica de razón 1 + i.',
    },
  ];
  if (busca === 'los años') {
    const A = (R * antes) / i;
    lista.push(
      i === 0
        ? { tex: `n = \\frac{S - S_0}{R} = ${ntex(n)}` }
        : {
            tex: `n = \\frac{\\ln\\frac{S + A}{S_0 + A}}{\\ln(1 + i)} = ${ntex(n)},\\qquad A = \\frac{R${antes === 1 ? '' : '\\,(1 + i)'}}{i} = ${mtex(A)}`,
            nota:
              enteras(n) === 1
                ? 'Basta una cuota.'
                : `Hacen falta ${nnum(enteras(n))} cuotas; la última puede ser menor.`,
          },
      { tex: `t = \\frac{n}{m} = ${ntex(n / m)}\\ \\text{años}` },
    );
  } else if (busca === 'la cuota') {
    lista.push({
      tex: `R = \\frac{${mtex(S)}${S0 ? ` - ${mpar(ya)}` : ''}}{${valor}} = ${mtex(R)}`,
      ...(S0 && { nota: `Lo que ya había llega él solo a ${moneda(ya)}: las cuotas solo tienen que poner el resto.` }),
    });
  } else {
    // Recomputed instead of printing S, because with all three values typed S may disagree with
    // the formula.
    lista.push({ tex: `S = ${S0 ? `${mtex(ya)} + ` : ''}${mpar(R)} \\cdot ${valor} = ${mtex(saldo(plan, n))}` });
  }
  return lista;
}

function dibujo(plan: Plan, T: Colores): Partial<ResultadoLab> {
  const { R, S0, S, m, n } = plan;
  const t = n / m;
  const xs = Array.from({ length: MUESTRAS + 1 }, (_, k) => (t * k) / MUESTRAS);
  const total = xs.map((x): [number, number] => [x, saldo(plan, m * x)]);
  const puesto = xs.map((x): [number, number] => [x, S0 + R * m * x]);
  const ys = [...total, ...puesto].map(([, y]) => y);
  const [bajo, alto] = [Math.min(0, ...ys), Math.max(0, ...ys)];
  // A plan of nothing but zeros has no height, and 1 keeps the view from collapsing.
  const hueco = alto - bajo || 1;
  // The interest band runs forward along what was put in and back along the balance, which is why
  // total is reversed; in the same direction the outline would cross itself.
  return {
    objetos: [
      area('puesto', [[0, 0], ...puesto, [t, 0]], T.b, { fill: rgba(T.b, 0.2, T.b), nombre: 'lo que se ha puesto' }),
      area('intereses', [...puesto, ...total.toReversed()], T.c, {
        fill: rgba(T.c, 0.35, T.c),
        nombre: 'intereses ganados',
      }),
      linea('saldo', total, T.a, { grosor: 2.4, nombre: 'saldo' }),
      puntos('p', [[t, S]], T.d, { radio: 6, leyenda: false, nombre: 'al final' }),
      texto('rp', [t, S], moneda(S), T.d),
    ],
    vista: { x0: -0.05 * t, x1: 1.1 * t, y0: bajo - 0.06 * hueco, y1: alto + 0.12 * hueco },
    opcionesPlano: { ejes: true, rejilla: true, reglas: false, leyenda: true, xlab: 'años', ylab: 'dinero' },
  };
}

export function ahorro(lab: FinancieraLab, T: Colores): ResultadoLab {
  const { p, ...plan } = lee(lab);
  const { R, S0, S, i, m, n, busca } = plan;
  const suya = (rot: string) => (busca === rot ? { clase: 'ok' } : {});
  const puesto = S0 + R * n;
  const avisos = [avisoDePorciento(p, 'tasa')];
  // Only typed values can contradict each other, so this is skipped after solving. Half a cent of
  // difference is let through as rounding.
  if (!busca && Math.abs(saldo(plan, n) - S) > 0.005) {
    avisos.push(
      `Los tres datos están puestos y NO cuadran: con esa cuota y esos años se juntan ${moneda(saldo(plan, n))}, no ${moneda(S)}. Deja en blanco el que quieras despejar.`,
    );
  }
  if (R < 0) {
    avisos.push(
      busca === 'la cuota'
        ? 'La cuota sale negativa: lo que ya hay ahorrado pasa solo de esa cantidad.'
        : 'La cuota es negativa: cada periodo se saca dinero en vez de ponerlo.',
    );
  }
  avisos.push(avisoDePartes(plan));
  const aviso = avisos.filter(Boolean).join(' ');
  return {
    resultados: [
      { rot: 'cuota', txt: moneda(R), ...suya('la cuota') },
      { rot: 'al final', txt: moneda(S), ...suya('lo que hay al final') },
      { rot: 'tiempo', txt: `${duracion(n / m)} (${nnum(n, 4)} cuotas)`, ...suya('los años') },
      { rot: 'puesto por ti', txt: moneda(puesto) },
      { rot: 'puesto por los intereses', txt: moneda(S - puesto) },
      { rot: 'i de cada periodo', txt: porc(i) },
    ],
    pasos: pasos(plan),
    tabla: {
      cab: ['años', 'puesto', 'intereses', 'saldo'],
      filas: tiempos(n / m, 20).map((q) => {
        const [hay, pone] = [saldo(plan, m * q), S0 + R * m * q];
        return [nnum(q, 4), moneda(pone), moneda(hay - pone), moneda(hay)];
      }),
    },
    nota: nota(plan),
    ...dibujo(plan, T),
    ...(aviso && { aviso }),
  };
}
