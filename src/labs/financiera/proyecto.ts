import { Financiera } from '../../math/estadistica/financiera';
import type { PasoLab, ResultadoLab } from '../../regions/lab';
import { type Colores, curva, linea, puntos, texto } from '../comun';
import type { FinancieraLab } from '.';
import { base, mtex, nnum, ptex } from './escribe';
import { tasa } from './lee';

const { avisoDePorciento, moneda, porc, proyecto: motor } = Financiera;

/** Longer sums are written with their first and last terms. */
const MAX_SUMANDOS = 6;
const MAX_FLUJOS = 600;

/** When what was put in has come back, in periods; null when it never does. */
function recupera(acumulado: readonly number[]): number | null {
  const k = acumulado.findLastIndex((a) => a < 0) + 1;
  if (k === 0 || k >= acumulado.length) return null;
  const [antes, ahora] = [acumulado[k - 1]!, acumulado[k]!];
  return k - 1 - antes / (ahora - antes);
}

/** Whether the money goes out first, as in an investment; a loan brings it first. */
const invierte = (flujos: readonly number[]): boolean => flujos.find((F) => F !== 0)! < 0;

/** What the value says. Of a rate that the project yields one can only speak where there is one, and money was put in. */
function juicio(flujos: readonly number[], van: number, tir: number | null): string {
  if (van === 0) return 'Es cero: el proyecto da justo la tasa exigida.';
  const [signo, fin] = van > 0 ? ['positivo', 'Conviene.'] : ['negativo', 'No conviene.'];
  const mas = van > 0 ? 'más' : 'menos';
  return tir !== null && invierte(flujos)
    ? `Es ${signo}: el proyecto da ${mas} que la tasa exigida. ${fin}`
    : `Es ${signo}: traído a hoy, lo que se recibe vale ${mas} que lo que se paga. ${fin}`;
}

function pasos(flujos: readonly number[], i: number, van: number, tir: number | null): PasoLab[] {
  const divisor = base(1 + i, 6);
  const sumando = (F: number, k: number): string =>
    k === 0 ? mtex(F) : `${F < 0 ? ' - ' : ' + '}\\frac{${mtex(Math.abs(F))}}{${divisor}${k > 1 ? `^{${k}}` : ''}}`;
  const todos = flujos.map(sumando);
  const suma =
    todos.length <= MAX_SUMANDOS ? todos.join('') : `${todos.slice(0, 4).join('')} + \\ldots ${todos.at(-1)}`;
  return [
    {
      tex: `VAN = \\sum_{k=0}^{${flujos.length - 1}} \\frac{F_k}{(1 + i)^k} = ${suma}`,
      nota: 'Cada flujo se trae a hoy: 100 que llegan dentro de un año valen menos que 100 ahora, porque los de ahora podrían estar rindiendo.',
    },
    {
      tex: `VAN = ${mtex(van)}`,
      nota: juicio(flujos, van, tir),
    },
    ...(tir === null
      ? []
      : [
          {
            tex: `\\sum \\frac{F_k}{(1 + TIR)^k} = 0\\ \\Rightarrow\\ TIR = ${ptex(tir)}`,
            nota: 'La TIR es la tasa que deja el VAN en cero: donde la curva corta el eje. No se despeja con una fórmula: se busca probando.',
          },
        ]),
  ];
}

/** The rates that the drawing shows, in per cent. */
function tramo(p: number, raices: readonly number[]): [number, number] {
  const interes = [0, p, ...raices.map((r) => 100 * r)];
  const [lo, hi] = [Math.min(...interes), Math.max(...interes)];
  const ancho = Math.max(hi - lo, 5);
  return [Math.max(lo - 0.15 * ancho, -99), hi + 0.45 * ancho];
}

function dibujo(flujos: readonly number[], p: number, raices: readonly number[], T: Colores): Partial<ResultadoLab> {
  const van = (x: number): number => motor.van(flujos, x / 100);
  const [x0, x1] = tramo(p, raices);
  const pts = curva(van, x0, x1, 300);
  // near −100 % the curve leaves every window: what counts is between the rates that matter
  const desde = Math.max(x0, Math.min(0, p, ...raices.map((r) => 100 * r)));
  const vistos = pts.flatMap((punto) => (punto && punto[0] >= desde ? [punto[1]] : []));
  const ys = [0, van(p), van(desde), ...vistos].filter(Number.isFinite);
  const [bajo, alto] = [Math.min(...ys), Math.max(...ys)];
  const aire = 0.14 * (alto - bajo || 1);
  return {
    objetos: [
      linea('van', pts, T.a, { grosor: 2.4, nombre: 'VAN según la tasa', encuadrar: false }),
      ...(raices.length
        ? [
            puntos(
              'tir',
              raices.map((r) => [100 * r, 0]),
              T.c,
              { radio: 5.5, simbolo: 'diamond', nombre: 'TIR' },
            ),
            ...raices.map((r, k) => texto(`rt${k}`, [100 * r, 0], porc(r, 4), T.c)),
          ]
        : []),
      puntos('p', [[p, van(p)]], T.d, { radio: 6.5, nombre: 'con la tasa exigida', drag: true, sobreCurva: true }),
      texto('rp', [p, van(p)], moneda(van(p)), T.d),
    ],
    vista: { x0, x1, y0: bajo - aire, y1: alto + aire },
    opcionesPlano: { ejes: true, rejilla: true, reglas: false, leyenda: true, xlab: 'tasa (%)', ylab: 'VAN' },
  };
}

/** Where the value is positive. With high rates only the first flow counts, and with one rate of return it changes its sign there. */
function positivo(flujos: readonly number[], cuantas: number): string {
  if (cuantas !== 1) return '';
  const lado = invierte(flujos) ? 'izquierda' : 'derecha';
  return `: mientras esté a la ${lado} de la TIR, el VAN es positivo`;
}

export function proyecto(lab: FinancieraLab, T: Colores): ResultadoLab {
  const flujos = lab.lista('vf');
  if (flujos.length < 2)
    throw new Error('Escribe al menos dos flujos: lo que se pone hoy, con signo menos, y lo que se recibe después.');
  if (flujos.length > MAX_FLUJOS) throw new Error(`Hasta ${MAX_FLUJOS} flujos: júntalos por periodos más largos.`);
  const p = tasa(lab, 'vi');
  const i = p / 100;
  if (i <= -1) throw new Error('La tasa exigida tiene que ser mayor que −100 %.');
  const van = Financiera.redondea(motor.van(flujos, i));
  const { tir, raices, aviso: deLaTir } = motor.tir(flujos);
  const actuales = flujos.map((F, k) => F / (1 + i) ** k);
  let suma = 0;
  const acumulado = actuales.map((v) => (suma += v));
  // to the cent, as the value itself: rounding leaves less than nothing of flows that are worth just what was put in
  const vuelve = recupera(acumulado.map((v) => Financiera.redondea(v)));
  const aviso = [avisoDePorciento(p, 'tasa exigida'), deLaTir].filter(Boolean).join(' ');
  return {
    resultados: [
      { rot: 'VAN', txt: moneda(van), clase: van >= 0 ? 'ok' : 'bad' },
      {
        rot: 'TIR',
        txt: raices.length ? raices.map((r) => porc(r, 5)).join(' y ') : '—',
        ...(tir !== null && { clase: van >= 0 ? 'ok' : 'bad' }),
      },
      {
        rot: 'se recupera en',
        txt:
          vuelve === null
            ? van < 0 && invierte(flujos)
              ? 'no se recupera'
              : 'no hay nada que recuperar'
            : `${nnum(vuelve, 2)} ${vuelve === 1 ? 'periodo' : 'periodos'}`,
      },
      { rot: 'suma sin descontar', txt: moneda(flujos.reduce((s, F) => s + F, 0)) },
    ],
    pasos: pasos(flujos, i, van, tir),
    tabla: {
      dadas: [0, 1],
      cab: ['periodo', 'flujo', `÷ (1 + i)ᵏ`, 'valor hoy', 'acumulado'],
      filas: flujos.map((F, k) => [k, moneda(F), nnum((1 + i) ** k, 6), moneda(actuales[k]!), moneda(acumulado[k]!)]),
    },
    nota: `Arrastra el punto por la curva para cambiar la tasa exigida${positivo(flujos, raices.length)}.`,
    ...dibujo(flujos, p, raices, T),
    ...(aviso && { aviso }),
  };
}
