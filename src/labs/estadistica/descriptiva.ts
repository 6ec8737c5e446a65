import { mayorDe } from '../../core/comun/mayor';
import { sinRuido } from '../../core/numerico/ruido';
import { bonito, unitLatex } from '../../core/unidades/rotulo';
import { Estadistica } from '../../math/estadistica/distribuciones';
import { LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab, type TablaLab } from '../../regions/lab';
import { area, type Colores, linea, puntos, rangoDe, rgba, texto } from '../comun';
import { barra } from '../comun/histograma';
import type { EstadisticaLab } from '.';
import { claseTxt, cuantil, datosDe } from './lee';

const { cif, cifTex } = LabRegion;

/** More different values than these are told in classes. */
const MAX_FILAS = 20;
/** More data than these are no points that a hand could take. */
const MAX_ARRASTRA = 150;

interface Resumen {
  n: number;
  /** In order. */
  s: number[];
  suma: number;
  media: number;
  /** Sum of squares about the mean. */
  sc: number;
  modas: number[];
  asimetria: number;
  curtosis: number;
}

/** Data that lie alike on both sides leave only rounding. */
const sinPolvo = (x: number): number => (Math.abs(x) < 1e-9 ? 0 : x);

function resume(d: readonly number[]): Resumen {
  const n = d.length;
  const s = d.toSorted((a, b) => a - b);
  const suma = d.reduce((t, x) => t + x, 0);
  // counted from the first one, equal data have no spread at all
  const media = d[0]! + d.reduce((t, x) => t + (x - d[0]!), 0) / n;
  const potencia = (k: number): number => d.reduce((t, x) => t + (x - media) ** k, 0) / n;
  const m2 = potencia(2);
  const veces = cuenta(s);
  const mas = mayorDe(veces.map(([, f]) => f));
  return {
    n,
    s,
    suma,
    media,
    sc: n * m2,
    modas:
      veces.length === 1 || (mas > 1 && veces.some(([, f]) => f < mas))
        ? veces.filter(([, f]) => f === mas).map(([x]) => x)
        : [],
    asimetria: m2 > 0 ? sinPolvo(potencia(3) / m2 ** 1.5) : Number.NaN,
    curtosis: m2 > 0 ? potencia(4) / m2 ** 2 - 3 : Number.NaN,
  };
}

/** Each different value and how often it comes. */
function cuenta(s: readonly number[]): [x: number, f: number][] {
  const veces = new Map<number, number>();
  for (const x of s) veces.set(x, (veces.get(x) ?? 0) + 1);
  return [...veces];
}

const CAB = ['fᵢ (veces)', 'Fᵢ (acumulada)', 'hᵢ', 'Hᵢ'] as const;

function tabla({ s, n }: Resumen, barras: number | undefined): TablaLab {
  const valores = cuenta(s);
  const c = valores.length > MAX_FILAS ? Estadistica.clases(s, barras) : null;
  const filas = c
    ? c.frec.map((f, i) => [claseTxt(c.min + i * c.w, c.min + (i + 1) * c.w, i === c.n - 1, 5), f] as const)
    : valores.map(([x, f]) => [cif(x, 7), f] as const);
  let F = 0;
  const parte = (f: number): string => `${cif((100 * f) / n, 4)} %`;
  return {
    cab: [c ? 'clase' : 'xᵢ', ...CAB],
    filas: filas.map(([x, f]) => {
      F += f;
      return [x, f, F, parte(f), parte(F)];
    }),
  };
}

interface Caja {
  q1: number;
  q2: number;
  q3: number;
  /** The last data that are not far off. */
  bajo: number;
  alto: number;
  raros: number[];
}

function caja(s: readonly number[], met: string): Caja {
  const [q1, q2, q3] = [0.25, 0.5, 0.75].map((p) => cuantil(s, p, met).q) as [number, number, number];
  const [lo, hi] = [q1 - 1.5 * (q3 - q1), q3 + 1.5 * (q3 - q1)];
  const dentro = s.filter((x) => x >= lo && x <= hi);
  return { q1, q2, q3, bajo: dentro[0] ?? q1, alto: dentro.at(-1) ?? q3, raros: s.filter((x) => x < lo || x > hi) };
}

function histograma(r: Resumen, barras: number | undefined, [x0, x1]: [number, number], T: Colores) {
  const c = Estadistica.clases(r.s, barras) ?? { min: r.media - 0.5, w: 1, n: 1, frec: [r.n] };
  // whole numbers with few values get a bar each, in its place
  const valores = cuenta(r.s);
  const enteros = barras === undefined && valores.length <= MAX_FILAS && r.s.every(Number.isInteger);
  const lista = enteros
    ? valores.map(([x, f]) => [x - 0.5, x + 0.5, f] as const)
    : c.frec.map((f, i) => [c.min + i * c.w, c.min + (i + 1) * c.w, f] as const);
  const alto = mayorDe(lista.map(([, , f]) => f));
  const objetos: ObjetoPlano[] = lista.flatMap(([a, b, f], i) =>
    f ? [barra(`b${i}`, [a, b], f, T.a, 0.3, { nombre: 'datos', grupo: 'barras', leyenda: false })] : [],
  );
  return { objetos, vista: { x0, x1, y0: -0.06 * alto, y1: 1.2 * alto }, alto };
}

/** The data on their line, equal ones above each other. */
function apilados(d: readonly number[]): [number, number][] {
  const veces = new Map<number, number>();
  const filas = d.map((x) => {
    const k = veces.get(x) ?? 0;
    veces.set(x, k + 1);
    return k;
  });
  const paso = Math.min(0.075, 0.32 / Math.max(1, ...veces.values()));
  return d.map((x, i) => [x, 0.06 + paso * filas[i]!]);
}

/** The box, its whiskers, and the data themselves below it. */
function dibujaCaja(d: readonly number[], { q1, q2, q3, bajo, alto, raros }: Caja, T: Colores): ObjetoPlano[] {
  const [y, h] = [0.72, 0.18];
  const raya = (id: string, a: [number, number], b: [number, number], color = T.a, grosor = 1.8): ObjetoPlano =>
    linea(id, [a, b], color, { grosor, nombre: 'caja', grupo: 'caja', leyenda: false });
  return [
    raya('bigote1', [bajo, y], [q1, y]),
    raya('bigote2', [q3, y], [alto, y]),
    raya('tope1', [bajo, y - h / 2], [bajo, y + h / 2]),
    raya('tope2', [alto, y - h / 2], [alto, y + h / 2]),
    area(
      'caja',
      [
        [q1, y - h],
        [q1, y + h],
        [q3, y + h],
        [q3, y - h],
      ],
      T.a,
      {
        fill: rgba(T.a, 0.18, T.a),
        borde: true,
        nombre: 'caja',
        grupo: 'caja',
        leyenda: false,
      },
    ),
    raya('med', [q2, y - h], [q2, y + h], T.d, 2.6),
    ...(raros.length
      ? [
          puntos(
            'raros',
            raros.map((x) => [x, y]),
            T.d,
            { radio: 4, nombre: 'datos lejanos' },
          ),
        ]
      : []),
    puntos('dato', apilados(d), T.b, { radio: 4.5, alpha: 0.8, nombre: 'datos', drag: d.length <= MAX_ARRASTRA }),
  ];
}

function pasos(r: Resumen, met: string, { q1, q3 }: Caja): PasoLab[] {
  const { n, s, suma, media, sc } = r;
  const m = cifTex;
  const lejos = (lado: 1 | -1): number =>
    sinRuido((lado > 0 ? q3 : q1) + 1.5 * lado * (q3 - q1), Math.max(Math.abs(q1), Math.abs(q3)));
  const centro = n % 2 ? `x_{(${(n + 1) / 2})}` : `\\frac{x_{(${n / 2})} + x_{(${n / 2 + 1})}}{2}`;
  const suyos = (p: number, k: number): PasoLab => {
    const { tex, texto: t } = cuantil(s, p, met);
    return {
      ...(t && { txt: `Q${k}: ${t}` }),
      tex: t ? `Q_${k} = \\operatorname{mediana}${tex} = ${m(k === 1 ? q1 : q3)}` : `Q_${k}:\\ ${tex ?? ''}`,
    };
  };
  return [
    {
      tex: `\\bar{x} = \\frac{\\sum x_i}{n} = \\frac{${m(suma, 8)}}{${n}} = ${m(media, 7)}`,
      nota: 'El punto donde los datos, puestos sobre una regla, quedarían en equilibrio.',
    },
    {
      tex: `Me = ${centro} = ${m(cuantil(s, 0.5, 'tukey').q)}`,
      nota: 'Con los datos ordenados, el del centro: deja tantos a un lado como al otro, estén donde estén.',
    },
    ...(n > 1
      ? [
          {
            tex: `s = \\sqrt{\\frac{\\sum(x_i - \\bar{x})^2}{n - 1}} = \\sqrt{\\frac{${m(sc)}}{${n - 1}}} = ${m(Math.sqrt(sc / (n - 1)))}`,
            nota: `Lo que se apartan de la media, por término medio. Si los datos fueran la población entera y no una muestra, se dividiría por n: σ = ${cif(Math.sqrt(sc / n))}.`,
          },
          suyos(0.25, 1),
          suyos(0.75, 3),
          {
            tex: `RIC = Q_3 - Q_1 = ${m(q3)} - ${q1 < 0 ? `(${m(q1)})` : m(q1)} = ${m(q3 - q1)}`,
            nota: `La mitad central de los datos cabe ahí. Los que pasan de una vez y media ese ancho más allá de la caja (menos de ${cif(lejos(-1))} o más de ${cif(lejos(1))}) se llaman atípicos.`,
          },
        ]
      : []),
  ];
}

const forma = (g: number): string =>
  Math.abs(g) < 0.1 ? 'simétrica' : g > 0 ? 'cola a la derecha' : 'cola a la izquierda';

export function descriptiva(lab: EstadisticaLab, T: Colores): ResultadoLab {
  const d = datosDe(lab, 'datos');
  const r = resume(d);
  const { n, s, media, sc, modas, asimetria, curtosis } = r;
  const met = lab.val('cmet') || 'inc';
  const barras = lab.entero('nclas', true) ?? undefined;
  if (barras !== undefined && !(barras >= 1 && barras <= 25)) throw new Error('Las barras van de 1 a 25.');
  const c = caja(s, met);
  const me = cuantil(s, 0.5, 'tukey').q;
  const [x0, x1] = rangoDe(s);
  const { objetos, vista, alto } = histograma(r, barras, [x0, x1], T);
  const ds = Math.sqrt(sc / (n - 1));
  const unidad = lab.unidadDeLista('datos');
  const [u, con] = unidad ? [unitLatex(unidad), ` ${bonito(unidad)}`] : ['', ''];
  return {
    resultados: [
      { rot: 'media x̄', tex: cifTex(media) + u, clase: 'ok' },
      { rot: 'mediana', tex: cifTex(me) + u, clase: 'ok' },
      {
        rot: 'moda',
        txt: modas.length
          ? modas
              .slice(0, 4)
              .map((x) => cif(x))
              .join(', ') +
            (modas.length > 4 ? '…' : '') +
            con
          : 'no hay',
      },
      { rot: 'n', txt: n },
      {
        rot: 'de … a …',
        txt: `${cif(s[0])} a ${cif(s.at(-1))}${con}`,
        title: `Rango: ${cif(s.at(-1)! - s[0]!)}${con}`,
      },
      ...(n > 1
        ? [
            { rot: 's (muestra)', tex: cifTex(ds) + u },
            { rot: 'σ (población)', tex: cifTex(Math.sqrt(sc / n)) + u },
            { rot: 'varianza s²', tex: cifTex(sc / (n - 1)) + (u && `${u}^2`) },
            {
              rot: 'coef. de variación',
              txt:
                Math.abs(media) > 1e-12 * mayorDe(s.map(Math.abs)) ? `${cif((100 * ds) / Math.abs(media), 3)} %` : '—',
            },
            { rot: 'cuartiles Q₁ y Q₃', txt: `${cif(c.q1)} y ${cif(c.q3)}${con}` },
            { rot: 'asimetría', txt: Number.isFinite(asimetria) ? `${cif(asimetria, 3)}: ${forma(asimetria)}` : '—' },
            {
              rot: 'curtosis',
              tex: cifTex(Number.isFinite(curtosis) ? curtosis : null, 3),
              title: 'Sobre la de una normal, que es 0',
            },
          ]
        : []),
    ],
    pasos: pasos(r, met, c),
    tabla: tabla(r, barras),
    objetos: [
      ...objetos,
      linea(
        'lmed',
        [
          [media, 0],
          [media, 1.1 * alto],
        ],
        T.b,
        { grosor: 2.2, nombre: 'media' },
      ),
      linea(
        'lme',
        [
          [me, 0],
          [me, 1.1 * alto],
        ],
        T.d,
        { grosor: 2.2, estilo: 'dash', nombre: 'mediana' },
      ),
      ...(n > 1
        ? [texto('ts', [media, 1.1 * alto], `x̄ = ${cif(media, 4)}`, T.b, { dx: 6, dy: 4, align: 'left' })]
        : []),
    ],
    vista,
    opcionesPlano: { ejes: true, rejilla: true, leyenda: true, ylab: 'veces', xlab: 'x' },
    grafica: {
      vista: { x0, x1, y0: 0, y1: 1 },
      xlab: 'x',
      ylab: '',
      opciones: { ejes: false, rejilla: true, menor: false },
      objetos: dibujaCaja(d, c, T),
    },
    nota: c.raros.length
      ? `Datos atípicos: ${c.raros.map((x) => cif(x)).join(', ')}. Empujan la media y casi no mueven la mediana.`
      : 'La media siente todos los datos; la mediana, solo su orden. Cuando se separan mucho, la distribución está estirada hacia un lado.',
  };
}
