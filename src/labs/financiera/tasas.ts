import { Financiera } from '../../math/estadistica/financiera';
import type { PasoLab, ResultadoLab } from '../../regions/lab';
import { type Colores, linea, PLANO, puntos, texto } from '../comun';
import type { FinancieraLab } from '.';
import { base, duracion, nnum, ntex, ptex } from './escribe';
import { tasa } from './lee';

const { PERIODOS, avisoDePorciento, moneda, nombrePeriodo, porc, tasas: entre } = Financiera;

interface Equivalentes {
  /** Of a period, nominal a year, effective a year, and the force of interest. */
  i: number;
  j: number;
  E: number;
  delta: number;
  m: number;
}

type Convierte = (x: number, m: number) => Pick<Equivalentes, 'i' | 'j' | 'E'> & { delta?: number };

const dePeriodo = (i: number, m: number) => ({ i, j: i * m, E: entre.efectivaDePeriodica(i, m) });
const deEfectiva = (E: number, m: number) => {
  const i = entre.periodicaDeEfectiva(E, m);
  return { i, j: i * m, E };
};

const CLASES: Readonly<Record<string, Convierte>> = {
  nominal: (x, m) => dePeriodo(x / m, m),
  periodica: dePeriodo,
  efectiva: deEfectiva,
  anticipada: (x, m) => {
    const ia = x / m;
    if (ia >= 1) {
      throw new Error(
        `Una tasa anticipada del ${porc(ia, 4)} por periodo no tiene sentido: se cobraría por adelantado todo el dinero o más.`,
      );
    }
    return dePeriodo(entre.vencidaDeAnticipada(ia), m);
  },
  continua: (x, m) => ({ ...deEfectiva(entre.efectivaDeContinua(x), m), delta: x }),
};

function equivalentes(x: number, clase: string, m: number): Equivalentes {
  const r = (CLASES[clase] ?? CLASES.continua!)(x, m);
  if (!Number.isFinite(r.E) || r.E <= -1) {
    throw new Error(
      `Con esa tasa el dinero desaparecería del todo: revisa el dato (la efectiva anual sale ${porc(r.E, 4)}).`,
    );
  }
  return { delta: entre.continuaDeEfectiva(r.E), ...r, m };
}

function primero(x: number, clase: string, { i, E, m }: Equivalentes): PasoLab[] {
  switch (clase) {
    case 'nominal':
      return [
        {
          tex: `i = \\frac{j}{m} = \\frac{${ptex(x)}}{${ntex(m)}} = ${ptex(i, 8)}`,
          nota: 'La nominal NO se cobra: es un rótulo. Lo que se cobra cada periodo es j/m. Por eso «24 % nominal mensual» no es un 24 % al año.',
        },
      ];
    case 'periodica':
      return [];
    case 'efectiva':
      return [
        {
          tex: `i = (1 + E)^{1/m} - 1 = ${base(1 + E)}^{1/${ntex(m)}} - 1 = ${ptex(i, 8)}`,
          nota: 'Del año al periodo se va con una raíz, no dividiendo: los intereses también ganan intereses.',
        },
      ];
    case 'anticipada':
      return [
        {
          tex: `i_v = \\frac{i_a}{1 - i_a} = \\frac{${ptex(x / m, 8)}}{1 - ${ptex(x / m, 8)}} = ${ptex(i, 8)}`,
          nota: 'Anticipada quiere decir que el interés se cobra AL PRINCIPIO: se presta menos de lo que se firma, así que la tasa vencida equivalente es mayor.',
        },
      ];
    default:
      return [
        {
          tex: `E = e^{\\delta} - 1 = e^{${ntex(x, 8)}} - 1 = ${ptex(E, 8)}`,
          nota: 'La capitalización continua es el límite de (1 + j/m)^m cuando m tiende a infinito: por muchos trozos que se parta el año, no se pasa de ahí.',
        },
      ];
  }
}

/** The year is cut into up to 5000 pieces in the drawing, which counts them in powers of ten. */
const FIN = Math.log10(5000);
const MUESTRAS = 160;

/** Rates stand in per cent on its axis. */
function dibujo({ j, E, m }: Equivalentes, T: Colores): Partial<ResultadoLab> {
  const limite = 100 * Math.expm1(j);
  const curva = Array.from({ length: MUESTRAS + 1 }, (_, k) => (FIN * k) / MUESTRAS)
    .filter((x) => j / 10 ** x > -1)
    .map((x): [number, number] => [x, 100 * entre.efectivaDeNominal(j, 10 ** x)]);
  const punto: [number, number] = [Math.log10(m), 100 * E];
  const [abajo, arriba] = [Math.min(100 * j, 100 * E, limite), Math.max(100 * j, 100 * E, limite)];
  const aire = Math.max(0.18 * (arriba - abajo), 0.02 * Math.abs(arriba) + 0.01);
  return {
    objetos: [
      linea('e', curva, T.a, { grosor: 2.2, nombre: `efectiva de la nominal ${porc(j, 4)}` }),
      linea(
        'lim',
        [
          [0, limite],
          [FIN, limite],
        ],
        T.b,
        { grosor: 1.5, estilo: 'dash', nombre: `continua: e^j − 1 = ${porc(limite / 100, 4)}` },
      ),
      puntos('p', [punto], T.d, { radio: 6, nombre: `m = ${nnum(m)}` }),
      texto('rp', punto, porc(E, 4), T.d),
    ],
    vista: { x0: -0.15, x1: FIN + 0.15, y0: abajo - aire, y1: arriba + aire },
    opcionesPlano: { ...PLANO, leyenda: true, xlab: 'log₁₀ m (capitalizaciones al año)', ylab: 'efectiva anual (%)' },
  };
}

export function tasas(lab: FinancieraLab, T: Colores): ResultadoLab {
  const p = tasa(lab, 'tv');
  const clase = lab.val('tt') || 'nominal';
  const m = Number(lab.val('tm') || 12);
  const [C, anos] = [lab.numero('tC', true), lab.numeroEn('tanos', 'yr', true)];
  if (!(m > 0)) throw new Error('Los periodos por año deben ser un número mayor que cero.');
  const r = equivalentes(p / 100, clase, m);
  const { i, j, E, delta } = r;
  const anticipada = entre.anticipadaDeVencida(i);
  const aviso = avisoDePorciento(p, 'tasa');
  const conMontantes =
    C === null || anos === null
      ? []
      : [
          {
            rot: `M discreto (${duracion(anos)})`,
            txt: moneda(Financiera.montanteCompuesto(C, E, anos)),
          },
          { rot: 'M continuo C·e^{δt}', txt: moneda(Financiera.montanteContinuo(C, delta, anos)) },
        ];
  return {
    resultados: [
      { rot: 'efectiva anual (TAE)', txt: porc(E), clase: 'ok' },
      { rot: `periódica (${nombrePeriodo(m)})`, txt: porc(i) },
      { rot: `nominal anual j (m = ${nnum(m)})`, txt: porc(j) },
      { rot: 'continua δ', txt: porc(delta) },
      { rot: 'anticipada del periodo', txt: porc(anticipada) },
      { rot: 'nominal anticipada anual', txt: porc(m * anticipada) },
      ...conMontantes,
    ],
    pasos: [
      ...primero(p / 100, clase, r),
      {
        tex: `E = (1 + i)^m - 1 = ${base(1 + i)}^{${ntex(m)}} - 1 = ${ptex(E)}`,
        nota: 'La EFECTIVA ANUAL es el patrón: dos tasas son equivalentes cuando tienen la misma. Es lo único que se puede comparar entre dos bancos.',
      },
      {
        tex: `\\delta = \\ln(1 + E) = \\ln(${ntex(1 + E, 8)}) = ${ptex(delta)}`,
        nota: 'Y al revés: la fuerza de interés que daría esa misma efectiva anual capitalizando a cada instante.',
      },
    ],
    tabla: {
      cab: ['capitalización', 'periódica i', 'nominal j equivalente', 'efectiva anual'],
      filas: PERIODOS.map(([mm, nombre]) => {
        const im = entre.periodicaDeEfectiva(E, mm);
        return [nombre, porc(im), porc(mm * im), { txt: porc(entre.efectivaDePeriodica(im, mm)), clase: 'v' }];
      }),
    },
    nota: `Fíjate en la última columna de la tabla: TODAS las filas dan la misma efectiva anual. Eso es ser equivalentes.${i === 0 ? '' : ' Y en la gráfica, cuanto más se trocea el año más sube la efectiva, pero nunca pasa de la continua e^j − 1.'}`,
    ...dibujo(r, T),
    ...(aviso && { aviso }),
  };
}
