import { type AmortizacionRedondeada, Financiera, type Sistema } from '../../math/estadistica/financiera';
import type { PasoLab, ResultadoLab, TablaLab } from '../../regions/lab';
import { area, type Colores, linea, rgba } from '../comun';
import type { FinancieraLab } from '.';
import { base, duracion, mtex, ntex, ptex } from './escribe';
import { porPeriodo, tasa } from './lee';

const { amortiza, avisoDePorciento, moneda, porc, tablaRedondeada, tasas } = Financiera;

const MAX_CUOTAS = 1200;
/** A longer table is told year by year, unless each instalment is asked for; and beyond the second number always. */
const [CABEN, MAX_FILAS] = [48, 240];

const SISTEMAS: readonly string[] = ['frances', 'aleman', 'americano'] satisfies Sistema[];
const esSistema = (s: string): s is Sistema => SISTEMAS.includes(s);

function pasos({ sistema, C, i, n, filas }: AmortizacionRedondeada): PasoLab[] {
  const [una, dos] = filas;
  const interes: PasoLab = {
    tex: `I_1 = C\\,i = ${mtex(C)} \\cdot ${ptex(i, 8)} = ${mtex(una!.interes)}`,
    nota: 'Los intereses de cada cuota son siempre la tasa del periodo por lo que AÚN se debe.',
  };
  const sigue: PasoLab[] = dos
    ? [
        {
          tex: `I_2 = (${mtex(C)} - ${mtex(una!.amortizado)}) \\cdot ${ptex(i, 8)} = ${mtex(dos.interes)}`,
          nota:
            sistema === 'americano'
              ? 'No se devuelve capital: se pagan los mismos intereses cada vez, y al final todo lo prestado de golpe.'
              : i === 0
                ? 'Sin intereses, cada cuota devuelve solo una parte del préstamo.'
                : 'Se debe menos, así que los intereses bajan de una cuota a la siguiente.',
        },
      ]
    : [];
  if (sistema === 'frances') {
    const cuota =
      i === 0
        ? `R = \\frac{C}{n} = \\frac{${mtex(C)}}{${n}}`
        : `R = \\frac{C\\,i}{1 - (1 + i)^{-n}} = \\frac{${mtex(C)} \\cdot ${ntex(i, 8)}}{1 - ${base(1 + i)}^{-${n}}}`;
    return [
      {
        tex: `${cuota} = ${mtex(una!.cuota)}`,
        nota: 'La cuota que, repetida n veces, vale hoy lo mismo que el préstamo.',
      },
      interes,
      { tex: `A_1 = R - I_1 = ${mtex(una!.cuota)} - ${mtex(una!.interes)} = ${mtex(una!.amortizado)}` },
      ...sigue,
    ];
  }
  if (sistema === 'aleman') {
    return [
      {
        tex: `A = \\frac{C}{n} = \\frac{${mtex(C)}}{${n}} = ${mtex(una!.amortizado)}`,
        nota: 'En cada cuota se devuelve la misma parte del préstamo.',
      },
      interes,
      { tex: `R_1 = A + I_1 = ${mtex(una!.amortizado)} + ${mtex(una!.interes)} = ${mtex(una!.cuota)}` },
      ...sigue,
    ];
  }
  return [interes, ...sigue, { tex: `R_n = C + I_n = ${mtex(filas.at(-1)!.cuota)}` }];
}

const CAB = ['cuota', 'intereses', 'amortización', 'saldo'] as const;

function tabla({ filas, totales }: AmortizacionRedondeada, m: number, modo: string): TablaLab {
  const total = ['Σ', moneda(totales.cuotas), moneda(totales.intereses), moneda(totales.amortizado), ''];
  if (modo !== 'anos' && filas.length <= (modo === 'cuotas' ? MAX_FILAS : CABEN)) {
    return {
      cab: ['n.º', ...CAB],
      filas: [...filas.map((f) => [f.k, ...[f.cuota, f.interes, f.amortizado, f.saldo].map(moneda)]), total],
    };
  }
  const anos = Array.from({ length: Math.ceil(filas.length / m) }, (_, a) => filas.slice(a * m, (a + 1) * m));
  const suma = (fs: typeof filas, k: 'cuota' | 'interes' | 'amortizado'): string =>
    moneda(fs.reduce((s, f) => s + f[k], 0));
  return {
    cab: ['año', 'pagado', ...CAB.slice(1)],
    filas: [
      ...anos.map((fs, a) => [
        a + 1,
        suma(fs, 'cuota'),
        suma(fs, 'interes'),
        suma(fs, 'amortizado'),
        moneda(fs.at(-1)!.saldo),
      ]),
      total,
    ],
  };
}

/** A staircase: each value over its period. */
const escalones = (valores: readonly number[]): [number, number][] =>
  valores.flatMap((v, k): [number, number][] => [
    [k, v],
    [k + 1, v],
  ]);

function dibujo({ C, n, filas, sistema }: AmortizacionRedondeada, T: Colores): Partial<ResultadoLab> {
  const capital = escalones(filas.map((f) => f.amortizado));
  const cuota = escalones(filas.map((f) => f.cuota));
  const alto = Math.max(...filas.map((f) => f.cuota));
  const [x0, x1] = [-0.04 * n, 1.04 * n];
  const opciones = { ejes: true, rejilla: true, reglas: false, leyenda: true, ejeY: 'borde' };
  const saldos: [number, number][] = [[0, C], ...filas.map((f): [number, number] => [f.k, f.saldo])];
  return {
    objetos: [
      area('capital', [[0, 0], ...capital, [n, 0]], T.a, {
        fill: rgba(T.a, 0.28, T.a),
        borde: true,
        nombre: 'lo que devuelve del préstamo',
      }),
      area('intereses', [...capital, ...cuota.toReversed()], T.d, {
        fill: rgba(T.d, 0.28, T.d),
        borde: true,
        nombre: 'intereses',
      }),
    ],
    vista: { x0, x1, y0: -0.05 * alto, y1: 1.12 * alto },
    opcionesPlano: { ...opciones, xlab: 'cuota n.º', ylab: sistema === 'frances' ? 'cuota' : 'cada cuota' },
    grafica: {
      vista: { x0, x1, y0: -0.08 * C, y1: 1.15 * C },
      xlab: 'cuota n.º',
      ylab: 'saldo',
      opciones,
      objetos: [linea('saldo', saldos, T.b, { grosor: 2.2, nombre: 'lo que se debe' })],
    },
  };
}

export function prestamo(lab: FinancieraLab, T: Colores): ResultadoLab {
  const [C, p, n, m] = [lab.numero('pC'), tasa(lab, 'pi'), lab.entero('pn'), Number(lab.val('pm') || 12)];
  if (!(C >= 0.01)) throw new Error('El préstamo debe ser de un céntimo o más.');
  if (!(p >= 0)) throw new Error('La tasa de un préstamo no puede ser negativa.');
  if (!(n >= 1 && n <= MAX_CUOTAS)) throw new Error(`El número de cuotas va de 1 a ${MAX_CUOTAS}.`);
  const i = porPeriodo(p, lab.val('ptt'), m);
  const sistema = lab.val('psis');
  const r = tablaRedondeada(amortiza(esSistema(sistema) ? sistema : 'frances', C, i, n));
  const { totales, filas } = r;
  const [primera, ultima] = [filas[0]!, filas.at(-1)!];
  const aviso = avisoDePorciento(p, 'tasa');
  return {
    resultados: [
      ...(r.cuota === null
        ? [
            { rot: 'primera cuota', txt: moneda(primera.cuota), clase: 'ok' },
            { rot: 'última cuota', txt: moneda(ultima.cuota) },
          ]
        : [{ rot: 'cuota', txt: moneda(primera.cuota), clase: 'ok' }]),
      { rot: 'intereses en total', txt: moneda(totales.intereses) },
      { rot: 'se paga en total', txt: moneda(totales.cuotas) },
      { rot: 'por cada 100 prestados', txt: moneda((100 * totales.cuotas) / C) },
      { rot: 'i de cada periodo', txt: porc(i) },
      { rot: 'efectiva anual', txt: porc(tasas.efectivaDePeriodica(i, m)) },
      { rot: 'dura', txt: duracion(n / m, 'anos', 2) },
    ],
    pasos: pasos(r),
    tabla: tabla(r, m, lab.val('pver')),
    nota:
      r.cuota === null || ultima.cuota === primera.cuota
        ? 'Cada cantidad está redondeada al céntimo, como en la cuenta del banco.'
        : `Cada cantidad está redondeada al céntimo, como en la cuenta del banco: por eso la última cuota es de ${moneda(ultima.cuota)}, y deja el saldo en cero.`,
    ...dibujo(r, T),
    ...(aviso && { aviso }),
  };
}
