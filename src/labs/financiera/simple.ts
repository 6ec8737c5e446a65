import { Financiera } from '../../math/estadistica/financiera';
import { TexFmt } from '../../math/formulas/texfmt';
import type { PasoLab, ResultadoLab } from '../../regions/lab';
import { type Colores, linea, PLANO, puntos, texto } from '../comun';
import type { FinancieraLab } from '.';
import { capital } from './capital';
import { duracion, mtex, nnum, nombreUnidad, ntex, ptex, tiempos, unoSolo } from './escribe';
import { avisoDeAntes, tasa, tiempoEn } from './lee';

const { UNIDADES, avisoDePorciento, hay, moneda, montanteSimple, porc, tasaDePorciento } = Financiera;

const TOPE_ANOS = 5000;
const MUESTRAS = 60;
/** Half a cent. */
const CUADRA = 0.005;

interface Caso {
  C: number;
  i: number;
  /** In years, and in the unit that was chosen. */
  t: number;
  tiempo: number;
  M: number;
  I: number;
  k: number;
  unidad: string;
  busca: string | undefined;
}

function lee(lab: FinancieraLab): Caso & { avisos: (string | null)[] } {
  const unidad = lab.val('sund') || 'anos';
  const k = UNIDADES[unidad] ?? 1;
  const [C, p, tiempo, M] = [
    lab.numero('sC', true),
    tasa(lab, 'si', true),
    tiempoEn(lab, 'st', unidad, k),
    lab.numero('sM', true),
  ];
  const busca = unoSolo([
    [C, 'el capital C'],
    [p, 'la tasa i'],
    [tiempo, 'el tiempo t'],
    [M, 'el montante M'],
  ]);
  const r = Financiera.simple({ C, i: tasaDePorciento(p), t: tiempo === null ? null : tiempo / k, M });
  if (!hay(r.C) || !hay(r.i) || !hay(r.t) || !hay(r.M)) {
    throw new Error(
      'Con esos datos no sale: revisa que no haya un cero donde no puede haberlo (tasa o tiempo cero al despejar, o un capital nulo).',
    );
  }
  if (Math.abs(r.t) > TOPE_ANOS) {
    throw new Error(
      `Salen ${nnum(r.t, 2)} años: revisa los datos (casi siempre es una tasa escrita en tanto por uno o un montante menor que el capital).`,
    );
  }
  const avisos = [avisoDePorciento(100 * r.i, 'tasa anual i'), avisoDeAntes(r.t, busca)];
  if (!busca) avisos.push(comprueba(r.C, r.i, r.t, r.M));
  return {
    ...{ C: r.C, i: r.i, t: r.t, M: r.M, I: r.M - r.C },
    tiempo: r.t * k,
    ...{ k, unidad, busca, avisos },
  };
}

function comprueba(C: number, i: number, t: number, M: number): string {
  const sale = montanteSimple(C, i, t);
  return Math.abs(sale - M) > CUADRA
    ? `Los cuatro datos están puestos y NO cuadran: con C, i y t el montante sería ${moneda(sale)}, no ${moneda(M)}. Deja en blanco el que quieras despejar.`
    : 'Los cuatro datos están puestos: no se ha despejado nada, solo se ha comprobado que cuadran.';
}

function despeja(c: Caso): PasoLab[] {
  const { C, i, t, M, tiempo, unidad, busca } = c;
  const [it, razon] = [i * t, ntex(M / C, 8)];
  switch (busca) {
    case 'el capital C':
      return [
        {
          tex: `C = \\frac{M}{1 + i\\,t} = \\frac{${mtex(M)}}{${ntex(1 + it, 8)}} = ${mtex(C)}`,
          nota: 'Se despeja C dividiendo: es el «valor presente» a interés simple, lo que hay que poner hoy para tener M.',
        },
      ];
    case 'la tasa i':
      return [
        {
          tex: `i = \\frac{M/C - 1}{t} = \\frac{${razon} - 1}{${ntex(t)}} = ${ptex(i)}`,
          nota: 'Primero se ve cuánto ha crecido el dinero (M/C) y luego se reparte ese crecimiento entre los años.',
        },
      ];
    case 'el tiempo t':
      return [
        {
          tex: `t = \\frac{M/C - 1}{i} = \\frac{${razon} - 1}{${ptex(i)}} = ${ntex(t)}\\ \\text{años}`,
          ...(c.k !== 1 && { nota: `Y en la unidad elegida: ${duracion(tiempo, unidad)}.` }),
        },
      ];
    default:
      return [
        { tex: `I = C\\,i\\,t = ${mtex(C)} \\cdot ${TexFmt.par(it)} = ${mtex(C * it)}` },
        {
          tex: `M = C\\,(1 + i\\,t) = ${mtex(C)} \\cdot ${ntex(1 + it, 8)} = ${mtex(montanteSimple(C, i, t))}`,
          nota: 'En el interés simple los intereses se calculan SIEMPRE sobre el capital inicial: no se acumulan.',
        },
      ];
  }
}

const pasos = (c: Caso): PasoLab[] => [
  {
    tex: `i\\,t = ${ptex(c.i)} \\cdot ${TexFmt.par(c.t)}\\ \\text{años} = ${ntex(c.i * c.t)}`,
    nota: `Lo primero es poner la tasa y el tiempo en la MISMA unidad. La tasa es anual, ${c.k === 1 ? 'y el tiempo ya está en años.' : `así que el tiempo se pasa a años: ${duracion(c.tiempo, c.unidad)} = ${duracion(c.t, 'anos', 6)}.`}`,
  },
  ...despeja(c),
];

/** The stretch of time that the drawing shows: from today to a little beyond the end. */
const rango = (t: number): [number, number] => (t === 0 ? [0, 1] : t > 0 ? [0, 1.15 * t] : [1.15 * t, 0]);

function dibujo({ C, i, k, M, tiempo, unidad }: Caso, T: Colores): Partial<ResultadoLab> {
  const [x0, x1] = rango(tiempo);
  const xs = Array.from({ length: MUESTRAS + 1 }, (_, j) => x0 + ((x1 - x0) * j) / MUESTRAS);
  const en = (x: number): number => montanteSimple(C, i, x / k);
  const alto = 1.12 * Math.max(0, M, C) || 1;
  const bajo = Math.min(0, M, C);
  const aire = 0.04 * (x1 - x0);
  return {
    objetos: [
      capital(C, x0, x1, T),
      linea(
        'm',
        xs.map((x) => [x, en(x)]),
        T.a,
        { grosor: 2.2, nombre: 'M(t) = C(1 + i·t)' },
      ),
      linea(
        'int',
        xs.map((x) => [x, en(x) - C]),
        T.b,
        { grosor: 1.6, estilo: 'dash', nombre: 'intereses I(t)' },
      ),
      puntos('p', [[tiempo, M]], T.d, { radio: 6, nombre: `t = ${nnum(tiempo, 4)}` }),
      texto('rp', [tiempo, M], moneda(M), T.d),
    ],
    vista: { x0: x0 - aire, x1: x1 + aire, y0: bajo - 0.06 * (alto - bajo), y1: alto },
    opcionesPlano: { ...PLANO, leyenda: true, xlab: nombreUnidad(unidad), ylab: 'dinero' },
  };
}

export function simple(lab: FinancieraLab, T: Colores): ResultadoLab {
  const { avisos, ...c } = lee(lab);
  const { C, I, M, i, t, tiempo, k, unidad, busca } = c;
  const clase = (rot: string) => (busca === rot ? { clase: 'ok' } : {});
  const enAnos = k === 1 ? '' : ` (= ${duracion(t, 'anos', 6)})`;
  const aviso = avisos.filter(Boolean).join(' ');
  return {
    resultados: [
      { rot: 'capital C', txt: moneda(C), ...clase('el capital C') },
      { rot: 'interés I', txt: moneda(I) },
      { rot: 'montante M', txt: moneda(M), ...clase('el montante M') },
      { rot: 'tasa anual i', txt: porc(i), ...clase('la tasa i') },
      { rot: 'tiempo t', txt: `${duracion(tiempo, unidad)}${enAnos}`, ...clase('el tiempo t') },
    ],
    pasos: pasos(c),
    tabla: {
      cab: [nombreUnidad(unidad), 'intereses acumulados', 'montante'],
      filas: tiempos(tiempo, 10).map((q) => {
        const m = montanteSimple(C, i, q / k);
        return [nnum(q, 4), moneda(m - C), moneda(m)];
      }),
    },
    nota: 'La gráfica del interés simple es una RECTA: cada año se suman los mismos intereses, C·i, porque siempre se calculan sobre el capital inicial.',
    ...dibujo(c, T),
    ...(aviso && { aviso }),
  };
}
