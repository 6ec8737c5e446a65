import type { EspecGrafica } from '../../../../core/ajenos';
import { partirLista } from '../../../formulas/lectura-llana';
import { num, palabras, rejilla, tex } from './escribe';
import { lista, llano, numero, renglonesDe, vacio } from './lee';
import { pregunta } from './motor';
import { curva, ventana } from './plano';
import { type Ejecuta, paso } from './respuesta';

interface Resumen {
  n: number;
  suma: number;
  media: number;
  mediana: number;
  /** Every mode, ascending; none when no value stands out. */
  modas: number[];
  frecModa: number;
  min: number;
  max: number;
  /** NaN for a single datum. */
  varianza: number;
  desviacion: number;
  /** Null when the mean is 0. */
  cv: number | null;
  q1: number;
  q3: number;
}

function descriptiva(datos: readonly number[]): Resumen {
  const n = datos.length;
  if (n === 0) throw new Error('No hay datos.');
  const o = [...datos].sort((a, b) => a - b);
  const suma = datos.reduce((a, b) => a + b, 0);
  const media = suma / n;
  // what the mean lost by rounding comes back through the sum of the deviations
  const resto = datos.reduce((s, x) => s + (x - media), 0);
  const cuadrados = datos.reduce((s, x) => s + (x - media) ** 2, 0) - (resto * resto) / n;
  const varianza = n > 1 ? Math.max(0, cuadrados) / (n - 1) : Number.NaN;
  const desviacion = Math.sqrt(varianza);
  const cuantil = (p: number): number => {
    const k = (n - 1) * p;
    const i = Math.floor(k);
    return i + 1 < n ? o[i]! + (k - i) * (o[i + 1]! - o[i]!) : o[i]!;
  };
  const veces = new Map<number, number>();
  for (const x of o) veces.set(x, (veces.get(x) ?? 0) + 1);
  const f = Math.max(...veces.values());
  const modas = [...veces].flatMap(([x, k]) => (k === f ? [x] : []));
  const hayModa = f > 1 && (modas.length < veces.size || veces.size === 1);
  return {
    n,
    suma,
    media,
    mediana: cuantil(0.5),
    modas: hayModa ? modas : [],
    frecModa: hayModa ? f : 0,
    min: o[0]!,
    max: o[n - 1]!,
    varianza,
    desviacion,
    cv: media === 0 ? (n > 1 ? null : Number.NaN) : desviacion / Math.abs(media),
    q1: cuantil(0.25),
    q3: cuantil(0.75),
  };
}

/** More than a class counts by hand; the list would hold the page. */
const DATOS_MAX = 20_000;

const valor = (x: number | null, unidad = ''): string =>
  x === null ? '\\text{no hay}' : Number.isNaN(x) ? '\\text{—}' : tex(x) + unidad;

function modaTex({ modas, frecModa }: Resumen): string {
  if (modas.length === 0) return '\\text{no hay}';
  const escritas = modas.map((m) => tex(m)).join(',\\ ');
  if (modas.length === 1) return escritas;
  const nombre = ['bimodal', 'trimodal'][modas.length - 2] ?? 'multimodal';
  return `${escritas}\\ ${palabras(`(${nombre}, ${frecModa} veces cada una)`)}`;
}

const resumen: Ejecuta = (d, ctx) => {
  const datos = lista(d.datos, ctx);
  if (datos.length > DATOS_MAX) throw new Error(`Hasta ${DATOS_MAX} datos; hay ${datos.length}.`);
  const r = descriptiva(datos);
  const riq = r.q3 - r.q1;
  const [bajo, alto] = [r.q1 - 1.5 * riq, r.q3 + 1.5 * riq];
  const atipicos = datos.filter((x) => x < bajo || x > alto);
  const formula = 's^{2} = \\frac{\\sum (x_i - \\bar{x})^{2}}{n - 1}';
  return {
    latex: rejilla('rl', [
      ['n =', `${r.n}`],
      ['\\text{suma} =', tex(r.suma)],
      ['\\bar{x} =', tex(r.media)],
      ['\\text{mediana} =', tex(r.mediana)],
      ['\\text{moda} =', modaTex(r)],
      ['\\text{mínimo} =', tex(r.min)],
      ['\\text{máximo} =', tex(r.max)],
      ['\\text{rango} =', tex(r.max - r.min)],
      ['Q_1 =', tex(r.q1)],
      ['Q_3 =', tex(r.q3)],
      ['\\text{RIQ} =', tex(riq)],
      ['s^{2} =', valor(r.varianza)],
      ['s =', valor(r.desviacion)],
      ['\\text{CV} =', valor(r.cv === null ? null : r.cv * 100, r.cv === null || Number.isNaN(r.cv) ? '' : '\\,\\%')],
    ]),
    texto: `n=${r.n} media=${num(r.media)} s=${r.n < 2 ? '—' : num(r.desviacion)}${r.modas.length ? ` moda=${r.modas.map((m) => num(m)).join(', ')}` : ''}`,
    numero: r.media,
    pasos: [
      paso('Media', `\\bar{x} = \\frac{\\sum x_i}{n} = \\frac{${tex(r.suma)}}{${r.n}} = ${tex(r.media)}`),
      paso(
        'Varianza muestral',
        r.n > 1
          ? `${formula} = ${tex(r.varianza, 8)}`
          : `${formula}\\quad ${palabras('con n = 1 se divide por 0: no existe')}`,
      ),
      paso(
        'Valores atípicos (regla de Tukey)',
        `\\text{fuera de } [Q_1 - 1.5\\,\\text{RIQ},\\ Q_3 + 1.5\\,\\text{RIQ}] = [${tex(bajo, 5)},\\ ${tex(alto, 5)}]:\\quad ${
          atipicos.length
            ? atipicos
                .slice(0, 20)
                .map((x) => tex(x))
                .join(',\\ ')
            : '\\text{ninguno}'
        }`,
      ),
    ],
    nota:
      r.n === 1
        ? 'Con un solo dato no hay varianza ni desviación muestral: la fórmula divide entre n − 1 = 0. Por eso salen con raya, no con cero.'
        : null,
  };
};

/** How the engine calls the parameters of each distribution, in the order in which they are typed. */
const REPARTO: Readonly<Record<string, readonly string[]>> = {
  normal: ['mu', 'sigma'],
  binomial: ['n', 'p'],
  poisson: ['lam'],
  t: ['gl'],
  chi2: ['gl'],
  f: ['gl', 'gl2'],
  exponencial: ['lam'],
  uniforme: ['ua', 'ub'],
  geometrica: ['p'],
  hipergeometrica: ['N_h', 'K_h', 'n'],
};

const NOMBRES: Readonly<Record<string, string>> = {
  mu: 'la media',
  sigma: 'la desviación',
  n: 'n',
  p: 'p',
  lam: 'λ',
  gl: 'los grados de libertad',
  gl2: 'los grados de libertad del denominador',
  ua: 'a',
  ub: 'b',
  N_h: 'N',
  K_h: 'K',
};

const distribucion: Ejecuta = async (d, ctx) => {
  const dist = (d.tipo || 'normal').toLowerCase();
  const claves = REPARTO[dist] ?? [];
  if (dist === 'normal' && vacio(d.parametros)) {
    const r = await distribucion({ ...d, parametros: '0, 1' }, ctx);
    return {
      ...r,
      nota: ['Sin parámetros es la normal estándar: media 0 y desviación 1.', r.nota].filter(Boolean).join(' '),
    };
  }
  // a lone «2,5» is one number
  const escritos = claves.length === 1 && !vacio(d.parametros) ? [d.parametros!] : partirLista(d.parametros ?? '');
  if (escritos.length !== claves.length) {
    const pide = claves.map((c) => NOMBRES[c]).join(', ');
    throw new Error(
      `Esta distribución lleva ${claves.length === 1 ? 'un parámetro' : `${claves.length} parámetros`}: ${pide}. Sepáralos con comas o punto y coma.`,
    );
  }
  const valores = claves.map((c, i) => [c, String(numero(escritos[i], ctx))]);
  if (d.cola === 'entre' && vacio(d.x2)) throw new Error('Para «entre» hace falta también el segundo valor.');
  return pregunta(
    {
      operacion: 'distribucion',
      dist,
      x: String(numero(d.x, ctx)),
      cola: d.cola || 'acumulada',
      x2: vacio(d.x2) ? '' : String(numero(d.x2, ctx)),
      ...Object.fromEntries(valores),
    },
    ctx,
  );
};

/** The data with the curve that was fitted to them. */
function graficaAjuste(filas: readonly number[][], modelo: string): EspecGrafica {
  const [xs, ys] =
    filas.length === 2 && filas[0]!.length > 2 ? filas : [filas.map((f) => f[0]!), filas.map((f) => f[1]!)];
  return {
    traces: [
      curva(modelo, 'x', { label: 'ajuste' }),
      { tipo: 'puntos', datos: xs!.map((x, i) => `${x}, ${ys![i]}`).join('; '), label: 'datos' },
    ],
    view: ventana(Math.min(...xs!), Math.max(...xs!), 0.15),
    titulo: 'Ajuste por mínimos cuadrados',
    pie: 'los datos y la curva que mejor pasa entre ellos',
  };
}

/** One point in each line, or several by semicolons. */
const regresion: Ejecuta = async (d, ctx) => {
  // «(1,5; 2,1) (2; 3,9)»: each pair is a line
  const texto = llano(d.datos)
    .replace(/\)[\s,;]*\(/g, '\n')
    .replace(/[()]/g, ' ');
  const numeros = (filas: readonly string[]): number[][] => filas.map((f) => lista(f, ctx));
  const lineas = numeros(texto.split('\n').filter((r) => !vacio(r)));
  const filas = lineas.every((f) => f.length === 2) ? lineas : numeros(renglonesDe(texto));
  const datos = filas.map((f) => f.join(', ')).join('\n');
  const r = await pregunta({ operacion: 'regresion', datos, tipo: d.tipo ?? '' }, ctx);
  return { ...r, grafica: graficaAjuste(filas, r.texto) };
};

export const estadistica: Readonly<Record<string, Ejecuta>> = {
  estadistica_descriptiva: resumen,
  distribucion,
  regresion,
};
