import { numeroEscrito } from '../../core/comun/bloque';
import { mayorDe, menorDe } from '../../core/comun/mayor';
import { sinRuido } from '../../core/numerico/ruido';
import { filasConComas, juntaMilesDePares } from '../../math/formulas/lectura-llana';
import { TexFmt } from '../../math/formulas/texfmt';
import { LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { acorta, type Colores, linea, puntos, sinCorchetes, texto } from '../comun';
import type { EstadisticaLab } from '.';

const { cif, cifTex } = LabRegion;
const { par } = TexFmt;

const MAX_SUELTOS = 150;
/** Equal is what rounding alone makes differ. */
const IGUALES = 1e-20;

interface Recta {
  x: number[];
  y: number[];
  mx: number;
  my: number;
  sxy: number;
  sxx: number;
  syy: number;
  a: number;
  b: number;
  /** Null where all y are equal: 0/0. */
  r: number | null;
  /** A row had more than two numbers. */
  sobran: string[];
}

function pares(lab: EstadisticaLab): Pick<Recta, 'x' | 'y' | 'sobran'> {
  // points may have their parentheses: (1, 2)
  const escrito = lab.val('pares').trim().split(/\r?\n/).map(sinCorchetes).join('\n');
  if (!escrito) throw new Error('Escribe los pares x, y.');
  const [x, y, sobran]: [number[], number[], string[]] = [[], [], []];
  const filas = filasConComas(juntaMilesDePares(escrito)).split(/[;\r\n]+/);
  for (const fila of filas.map((f) => f.trim())) {
    const trozos = fila.split(/[,\t]+|\s+/).filter(Boolean);
    if (trozos.length < 2) continue;
    if (trozos.length > 2) sobran.push(fila);
    const [a, b] = trozos.slice(0, 2).map((t) => {
      const llano = numeroEscrito(t);
      return Number.isNaN(llano) ? LabRegion.aNumero(lab.evalua(t)) : llano;
    }) as [number, number];
    if (!Number.isFinite(a) || !Number.isFinite(b)) throw new Error(`«${fila}» no es un par de números.`);
    x.push(a);
    y.push(b);
  }
  if (x.length < 3) throw new Error('Hacen falta al menos tres pares.');
  // «1, 12,500» was taken for three numbers
  if (!sobran.length) lab.enColumnas('pares');
  return { x, y, sobran };
}

function ajusta(lab: EstadisticaLab): Recta {
  const { x, y, sobran } = pares(lab);
  const n = x.length;
  const suma = (f: (i: number) => number): number => x.reduce((s, _, i) => s + f(i), 0);
  const [mx, my] = [suma((i) => x[i]!) / n, suma((i) => y[i]!) / n];
  const [sxx, syy] = [suma((i) => (x[i]! - mx) ** 2), suma((i) => (y[i]! - my) ** 2)];
  const sxy = sinRuido(
    suma((i) => (x[i]! - mx) * (y[i]! - my)),
    Math.sqrt(sxx * syy),
  );
  if (!(sxx > IGUALES * suma((i) => x[i]! ** 2))) {
    throw new Error('Todas las x son iguales: no se puede ajustar una recta.');
  }
  const planas = !(syy > IGUALES * suma((i) => y[i]! ** 2));
  const b = planas ? 0 : sxy / sxx;
  // a line through the origin leaves only rounding there
  const bruto = my - b * mx;
  const a = Math.abs(bruto) <= 1e-14 * (Math.abs(my) + Math.abs(b * mx)) ? 0 : bruto;
  return { x, y, mx, my, sxy, sxx, syy, a, b, r: planas ? null : sxy / Math.sqrt(sxx * syy), sobran };
}

function fuerza({ r, my }: Recta): string {
  if (r === null) {
    return `no se define: todas las y valen lo mismo (la recta horizontal y = ${cif(my, 5)} pasa por todos los puntos)`;
  }
  const t = Math.abs(r);
  const cuanto = t > 0.9 ? 'muy fuerte' : t > 0.7 ? 'fuerte' : t > 0.4 ? 'moderada' : t > 0.2 ? 'débil' : 'casi nula';
  return cuanto + (r > 0 ? ', directa' : r < 0 ? ', inversa' : '');
}

const n = (x: number, c = 6): string => cifTex(x, c);
/** ± |b| x; a slope of 1 is not written. */
const masBx = (b: number): string =>
  ` ${b < 0 ? '-' : '+'} ${Math.abs(Math.abs(b) - 1) <= 1e-12 ? '' : `${n(Math.abs(b))}\\,`}x`;

function pasos(R: Recta, sce: number, xp: number | null): PasoLab[] {
  const { x, mx, my, sxy, sxx, syy, a, b, r } = R;
  const lista: PasoLab[] = [
    {
      tex: `\\bar{x} = ${n(mx)},\\quad \\bar{y} = ${n(my)},\\quad S_{xy} = \\sum(x_i - \\bar{x})(y_i - \\bar{y}) = ${n(sxy)},\\quad S_{xx} = ${n(sxx)},\\quad S_{yy} = ${n(syy)}`,
    },
    {
      tex: `b = \\frac{S_{xy}}{S_{xx}} = \\frac{${n(sxy)}}{${n(sxx)}} = ${n(b)},\\qquad a = \\bar{y} - b\\,\\bar{x} = ${n(my)} - ${par(b)} \\cdot ${par(mx)} = ${n(a)}`,
      nota: 'Mínimos cuadrados: la recta que hace mínima la suma de los residuos al cuadrado. Pasa por (x̄, ȳ).',
    },
  ];
  if (r === null) {
    lista.push({
      txt: 'Todas las y son iguales: S_yy = 0 y r = S_xy / √(S_xx·S_yy) es 0/0, que no está definido. La recta de regresión es la horizontal y = ȳ, que pasa exactamente por todos los puntos.',
    });
  } else {
    lista.push(
      {
        tex: `r = \\frac{S_{xy}}{\\sqrt{S_{xx}\\,S_{yy}}} = \\frac{${n(sxy)}}{\\sqrt{${n(sxx)} \\cdot ${n(syy)}}} = ${n(r)}`,
        nota: 'Coeficiente de correlación de Pearson: entre −1 y 1; el signo dice si la relación es directa o inversa.',
      },
      {
        tex: `r^2 = 1 - \\frac{SCE}{SCT} = 1 - \\frac{${n(sce)}}{${n(syy)}} = ${n(r * r)}`,
        nota: `Coeficiente de determinación: la recta explica el ${cif(100 * r * r, 3)} % de la variación de y. SCE es la suma de los residuos al cuadrado (columna e²) y SCT la variación total (columna (yᵢ − ȳ)²).`,
      },
    );
  }
  if (xp !== null) {
    const fuera = xp < menorDe(x) || xp > mayorDe(x);
    lista.push({
      tex: `\\hat{y}(${n(xp)}) = ${n(a)} ${b < 0 ? '-' : '+'} ${n(Math.abs(b))} \\cdot ${par(xp)} = ${n(a + b * xp)}`,
      nota: fuera
        ? 'Cuidado: x está fuera del rango de los datos (extrapolación).'
        : 'Interpolación dentro del rango de los datos.',
    });
  }
  return lista;
}

/** Each residual can be pointed at; of a large cloud they are one object, or drawing them would take its time. */
function residuos({ x, y, a, b }: Recta, T: Colores): ObjetoPlano[] {
  const estilo = { leyenda: false, grosor: 1.2, estilo: 'dot', nombre: 'residuos', grupo: 'residuos' } as const;
  const trozos = x.map((v, i): [number, number][] => [
    [v, y[i]!],
    [v, a + b * v],
  ]);
  return trozos.length > MAX_SUELTOS
    ? [
        linea(
          'res',
          trozos.flatMap((t) => [...t, null]),
          T.s,
          estilo,
        ),
      ]
    : trozos.map((t, i) => linea(`res${i}`, t, T.s, estilo));
}

function dibujo(R: Recta, xp: number | null, T: Colores): Partial<ResultadoLab> {
  const { x, y, a, b, mx, my } = R;
  const en = (v: number): number => a + b * v;
  const extremos = [...x, ...(xp === null ? [] : [xp])];
  const mg = 0.15 * (mayorDe(x) - menorDe(x)) || 1;
  const [x0, x1] = [menorDe(extremos) - mg, mayorDe(extremos) + mg];
  const ys = [...y, en(x0), en(x1)];
  const [y0, y1] = [menorDe(ys), mayorDe(ys)];
  const aire = 0.15 * (y1 - y0) || 1;
  const sin = { leyenda: false } as const;
  return {
    objetos: [
      linea(
        'rec',
        [x0, x1].map((v) => [v, en(v)]),
        T.a,
        { ...sin, grosor: 2.4, nombre: 'recta de regresión' },
      ),
      ...residuos(R, T),
      puntos(
        'pts',
        x.map((v, i) => [v, y[i]!]),
        T.b,
        { ...sin, radio: 4.5, nombre: 'datos' },
      ),
      puntos('cen', [[mx, my]], T.d, { ...sin, radio: 5, simbolo: 'diamond', nombre: 'centroide (x̄, ȳ)' }),
      texto('tc', [mx, my], '(x̄, ȳ)', T.d),
      ...(xp === null
        ? []
        : [
            puntos('pp', [[xp, en(xp)]], T.c, { ...sin, radio: 5, simbolo: 'square', nombre: 'predicción ŷ' }),
            texto('tp', [xp, en(xp)], `ŷ = ${cif(en(xp), 4)}`, T.c),
          ]),
    ],
    vista: { x0, x1, y0: y0 - aire, y1: y1 + aire },
    opcionesPlano: { ejes: true, rejilla: true, menor: true, reglas: false },
  };
}

/** The line of least squares, with the table from which it is worked out by hand. */
export function regresion(lab: EstadisticaLab, T: Colores): ResultadoLab {
  const R = ajusta(lab);
  const { x, y, a, b, my, r, syy, sobran } = R;
  const xp = lab.numero('xp', true);
  if (xp !== null && !Number.isFinite(a + b * xp))
    throw new Error('Con esa x la predicción no cabe: usa un valor menor.');
  const filas = x.map((v, i) => {
    const recta = a + b * v;
    const resta = y[i]! - recta;
    // on the line, but for rounding
    const e = Math.abs(resta) <= 4 * Number.EPSILON * (Math.abs(a) + Math.abs(b * v)) ? 0 : resta;
    return { v, y: y[i]!, recta, e, e2: e * e, t: (y[i]! - my) ** 2 };
  });
  const sce = filas.reduce((s, { e2 }) => s + e2, 0);
  return {
    resultados: [
      { rot: 'recta', tex: `\\hat{y} = ${n(a)}${masBx(b)}` },
      { rot: 'pendiente b', tex: n(b) },
      { rot: 'intercepto a', tex: n(a) },
      r === null ? { rot: 'r', txt: '— (no definido)' } : { rot: 'r', tex: n(r) },
      r === null ? { rot: 'r²', txt: '—' } : { rot: 'r²', tex: n(r * r) },
      { rot: 'correlación', txt: fuerza(R), clase: r === null ? 'warn ancho' : 'ok' },
      ...(xp === null ? [] : [{ rot: `ŷ(${cif(xp, 5)})`, tex: n(a + b * xp) }]),
    ],
    pasos: pasos(R, sce, xp),
    tabla: {
      dadas: [0, 1],
      cab: ['x', 'y', 'ŷ', 'residuo e', 'e²', '(yᵢ − ȳ)²'],
      filas: [
        ...acorta(
          filas.map((f) => [cif(f.v, 5), cif(f.y, 5), cif(f.recta, 5), cif(f.e, 4), cif(f.e2, 4), cif(f.t, 4)]),
        ),
        ['Σ', '', '', '0', cif(sce, 5), cif(syy, 5)],
      ],
    },
    ...dibujo(R, xp, T),
    ...(sobran.length && {
      aviso: `En «${sobran[0]}» hay más de dos números: se han tomado los dos primeros. Si la coma era decimal, escribe un punto: 1.5, 3.`,
    }),
  };
}
