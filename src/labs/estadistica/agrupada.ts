import { numeroEscrito } from '../../core/comun/bloque';
import { LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { type Colores, linea, puntos, texto } from '../comun';
import { barra } from '../comun/histograma';
import type { EstadisticaLab } from '.';
import { claseTxt } from './lee';

const { cif, cifTex, partirLista } = LabRegion;

interface Clase {
  a: number;
  b: number;
  f: number;
  /** Up to its end. */
  F: number;
}

const numero = (lab: EstadisticaLab, t: string): number => {
  const llano = numeroEscrito(t);
  return Number.isNaN(llano) ? LabRegion.aNumero(lab.evalua(t)) : llano;
};

/** «[150, 155): 4» and «150-155 4» say the same as «150 155 4». */
const limpia = (linea: string): string =>
  linea
    .replace(/[[\]():]/g, ' ')
    // a dash that touches only the number behind it is its sign
    .replace(/(\d)(?:\s+[-–—]\s+|[-–—]\s*)(?=\d)/g, '$1 ')
    .trim();

function lee(lab: EstadisticaLab): Clase[] {
  let F = 0;
  lab.enColumnas('clases');
  const clases = lab
    .val('clases')
    .split(/\r\n?|\n/)
    .filter((linea) => linea.trim() && !linea.trim().startsWith('#'))
    .map((linea): Clase => {
      const trozos = partirLista(limpia(linea));
      const [a, b, f] = trozos.length === 3 ? trozos.map((t) => numero(lab, t)) : [];
      if (![a, b, f].every(Number.isFinite)) {
        throw new Error(`«${linea.trim()}» no es una clase. Escribe desde, hasta y cuántos hay: 150 155 4`);
      }
      if (!(b! > a!)) throw new Error(`«${linea.trim()}»: la clase tiene que acabar después de donde empieza.`);
      if (!(f! >= 0)) throw new Error(`«${linea.trim()}»: la frecuencia no puede ser negativa.`);
      return { a: a!, b: b!, f: f!, F: (F += f!) };
    });
  if (!clases.length) throw new Error('Escribe al menos una clase: desde, hasta y cuántos hay.');
  if (!(F > 0)) throw new Error('Todas las frecuencias son cero.');
  const suelta = clases.find(({ a }, i) => i > 0 && Math.abs(a - clases[i - 1]!.b) > 1e-9 * Math.max(1, Math.abs(a)));
  if (suelta) {
    throw new Error(
      `La clase que empieza en ${cif(suelta.a)} no sigue a la anterior: cada una empieza donde acaba la de antes.`,
    );
  }
  return clases;
}

interface Interpolado {
  q: number;
  i: number;
}

/** Where so much of the total has passed, as if each class were spread evenly. */
function cuantil(clases: readonly Clase[], p: number): Interpolado {
  const meta = p * clases.at(-1)!.F;
  const i = Math.max(
    0,
    clases.findIndex(({ F, f }) => f > 0 && F >= meta - 1e-12),
  );
  const { a, b, f, F } = clases[i]!;
  return { q: a + ((meta - (F - f)) / f) * (b - a), i };
}

/** How high each class stands: its count, or its count for each unit where their widths differ. */
function alturas(clases: readonly Clase[]): { altos: number[]; iguales: boolean } {
  const ancho = clases[0]!.b - clases[0]!.a;
  const iguales = clases.every(({ a, b }) => Math.abs(b - a - ancho) <= 1e-9 * ancho);
  return { iguales, altos: clases.map(({ a, b, f }) => (iguales ? f : f / (b - a))) };
}

interface Moda extends Interpolado {
  d1: number;
  d2: number;
}

/**
 * The highest classes, and the place in each that its neighbours point to; none where all are as high. Of two that touch
 * it is one place, between them.
 */
function modas(clases: readonly Clase[]): Moda[] {
  const { altos: alto } = alturas(clases);
  const mayor = Math.max(...alto);
  const casi = (h: number): boolean => h >= mayor * (1 - 1e-12);
  if (clases.length > 1 && alto.every(casi)) return [];
  const todas = clases.flatMap(({ a, b }, i): Moda[] => {
    if (!casi(alto[i]!)) return [];
    const [d1, d2] = [alto[i]! - (alto[i - 1] ?? 0), alto[i]! - (alto[i + 1] ?? 0)];
    return [{ q: a + (d1 + d2 === 0 ? 0.5 : d1 / (d1 + d2)) * (b - a), i, d1, d2 }];
  });
  return todas.filter(({ q }, k) => k === 0 || Math.abs(q - todas[k - 1]!.q) > 1e-9 * Math.abs(q));
}

const MODA =
  'd₁ y d₂ son lo que la barra más alta sobresale de la de antes y de la de después: la moda se acerca a la vecina más alta. (Con clases de anchos distintos se comparan las frecuencias por unidad.)';
const SIN_MODA = 'Todas las clases son igual de altas: ninguna destaca, y no hay moda.';

function pasosDeModa(clases: readonly Clase[], lista: readonly Moda[]): PasoLab[] {
  const n = cifTex;
  if (!lista.length) return [{ txt: SIN_MODA }];
  return lista.map(({ i, q, d1, d2 }, k) => {
    const { a, b } = clases[i]!;
    return {
      tex: `Mo${lista.length > 1 ? `_{${k + 1}}` : ''} = L + \\frac{d_1}{d_1 + d_2}\\,a = ${n(a)} + \\frac{${n(d1)}}{${n(d1)} + ${n(d2)}} \\cdot ${n(b - a)} = ${n(q)}`,
      ...(k === 0 && { nota: MODA }),
    };
  });
}

function paso(clases: readonly Clase[], p: number, nombre: string, nota: string): PasoLab {
  const { q, i } = cuantil(clases, p);
  const { a, b, f, F } = clases[i]!;
  const N = clases.at(-1)!.F;
  return {
    tex: `${nombre} = L + \\frac{${cifTex(p)}\\,N - F_{i-1}}{f_i}\\,a = ${cifTex(a)} + \\frac{${cifTex(p * N)} - ${cifTex(F - f)}}{${cifTex(f)}} \\cdot ${cifTex(b - a)} = ${cifTex(q)}`,
    nota,
  };
}

function dibujo(clases: readonly Clase[], modo: string, T: Colores): Partial<ResultadoLab> {
  const [x0, x1] = [clases[0]!.a, clases.at(-1)!.b];
  const N = clases.at(-1)!.F;
  const aire = 0.08 * (x1 - x0);
  const base = { ejes: true, rejilla: true, leyenda: true, xlab: 'x', ejeY: 'borde' };
  if (modo === 'ojiva') {
    const { q } = cuantil(clases, 0.5);
    return {
      objetos: [
        linea('ojiva', [[x0, 0], ...clases.map(({ b, F }): [number, number] => [b, F])], T.a, {
          grosor: 2.4,
          nombre: 'frecuencia acumulada',
        }),
        puntos(
          'po',
          clases.map(({ b, F }) => [b, F]),
          T.a,
          { radio: 4, leyenda: false },
        ),
        linea(
          'me',
          [
            [x0 - aire, N / 2],
            [q, N / 2],
            [q, 0],
          ],
          T.d,
          { grosor: 1.6, estilo: 'dash', nombre: 'la mitad: la mediana' },
        ),
        texto('tme', [q, N / 2], `Me = ${cif(q, 5)}`, T.d, { dx: 10, dy: -12, align: 'left' }),
      ],
      vista: { x0: x0 - aire, x1: x1 + aire, y0: -0.06 * N, y1: 1.1 * N },
      opcionesPlano: { ...base, ylab: 'cuántos hasta ahí' },
    };
  }
  const ancho = clases[0]!.b - clases[0]!.a;
  const { altos, iguales } = alturas(clases);
  const mayor = Math.max(...altos);
  const marcas = clases.map((c, i): [number, number] => [(c.a + c.b) / 2, altos[i]!]);
  return {
    objetos: [
      ...clases.map((c, i) =>
        barra(`c${i}`, [c.a, c.b], altos[i]!, T.a, 0.28, { nombre: 'clases', grupo: 'clases', leyenda: i === 0 }),
      ),
      linea('pol', [[x0 - ancho / 2, 0], ...marcas, [x1 + (clases.at(-1)!.b - clases.at(-1)!.a) / 2, 0]], T.b, {
        grosor: 2,
        nombre: 'polígono de frecuencias',
      }),
    ],
    vista: { x0: x0 - ancho, x1: x1 + ancho, y0: -0.06 * mayor, y1: 1.14 * mayor },
    opcionesPlano: { ...base, ylab: iguales ? 'frecuencia' : 'frecuencia por unidad' },
  };
}

export function agrupada(lab: EstadisticaLab, T: Colores): ResultadoLab {
  const clases = lee(lab);
  const per = lab.numeroEn('gper', '%', true);
  if (per !== null && !(per >= 0 && per <= 100)) throw new Error('El percentil va de 0 a 100.');
  const N = clases.at(-1)!.F;
  const marca = ({ a, b }: Clase): number => (a + b) / 2;
  const suma = (g: (x: number) => number): number => clases.reduce((s, c) => s + c.f * g(marca(c)), 0);
  const media = suma((x) => x) / N;
  const sc = suma((x) => (x - media) ** 2);
  const [sx, me, mo] = [suma((x) => x), cuantil(clases, 0.5), modas(clases)];
  const n = cifTex;
  return {
    resultados: [
      { rot: 'media x̄', tex: n(media), clase: 'ok' },
      { rot: 'mediana', tex: n(me.q), clase: 'ok' },
      mo.length
        ? { rot: mo.length > 1 ? 'modas' : 'moda', tex: mo.map(({ q }) => n(q)).join('\\text{ y }'), clase: 'ok' }
        : { rot: 'moda', txt: 'no hay: todas las clases son igual de altas' },
      { rot: 'N', txt: cif(N) },
      { rot: 'σ (población)', tex: n(Math.sqrt(sc / N)) },
      ...(N > 1 ? [{ rot: 's (muestra)', tex: n(Math.sqrt(sc / (N - 1))) }] : []),
      { rot: 'cuartiles Q₁ y Q₃', txt: `${cif(cuantil(clases, 0.25).q)} y ${cif(cuantil(clases, 0.75).q)}` },
      ...(per === null ? [] : [{ rot: `percentil ${cif(per, 4)}`, tex: n(cuantil(clases, per / 100).q), clase: 'ok' }]),
    ],
    pasos: [
      {
        tex: `\\bar{x} = \\frac{\\sum f_i\\,x_i}{N} = \\frac{${n(sx, 8)}}{${n(N)}} = ${n(media)}`,
        nota: 'De cada clase se toma su marca, el punto medio: se hace como si todos sus datos estuvieran ahí.',
      },
      {
        tex: `\\sigma = \\sqrt{\\frac{\\sum f_i\\,(x_i - \\bar{x})^2}{N}} = \\sqrt{\\frac{${n(sc)}}{${n(N)}}} = ${n(Math.sqrt(sc / N))}`,
      },
      paso(
        clases,
        0.5,
        'Me',
        `La mitad de los datos, ${cif(N / 2)}, se alcanza dentro de la clase de ${cif(clases[me.i]!.a)} a ${cif(clases[me.i]!.b)}: se reparte esa clase en partes iguales.`,
      ),
      ...pasosDeModa(clases, mo),
      ...(per === null
        ? []
        : [paso(clases, per / 100, `P_{${n(per, 4)}}`, 'La misma cuenta que la mediana, con otra parte de N.')]),
    ],
    tabla: {
      cab: ['clase', 'marca xᵢ', 'fᵢ', 'Fᵢ', 'hᵢ', 'fᵢ·xᵢ', 'fᵢ·(xᵢ − x̄)²'],
      filas: [
        ...clases.map((c, i) => [
          claseTxt(c.a, c.b, i === clases.length - 1),
          cif(marca(c)),
          cif(c.f),
          cif(c.F),
          `${cif((100 * c.f) / N, 4)} %`,
          cif(c.f * marca(c)),
          cif(c.f * (marca(c) - media) ** 2, 5),
        ]),
        ['Σ', '', cif(N), '', '100 %', cif(sx, 8), cif(sc)],
      ],
    },
    nota: 'Agrupar pierde los datos sueltos: estos valores son los que darían si cada clase estuviera repartida por igual.',
    ...dibujo(clases, lab.val('ggraf'), T),
  };
}
