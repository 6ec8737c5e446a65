/*
 * Estimates the limit of f at a point c from a table of values at shrinking distances on each
 * side, and turns it into chips, table, explanation and drawing. limite sends an infinite target
 * to limiteInfinito; otherwise estudia reads both sides with one common size, and the tendencies
 * become a Veredicto through deUnLado or deAmbos. That verdict feeds the chips and the plot. The
 * result returns at once, with a pendiente promise from exacto that may later replace parts of it
 * with the engine's exact limit. exacto relies on the wording and order built here, so some texts
 * can't be changed alone.
 */
import type { FuncionReal } from '../../../core/evaluador/real';
import { infinitoDe } from '../../../math/calculo/eulerianas/limite';
import {
  alLado,
  type Camino,
  coinciden,
  estudia,
  type Tendencia,
  tallaDe,
} from '../../../math/curvas/funciones/tendencia';
import { TexFmt } from '../../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import {
  type Colores,
  curva,
  funcionTex,
  linea,
  numeroTex,
  PLANO,
  paraMotor,
  puntos,
  rangoY,
  texto,
} from '../../comun';
import type { CalculoLab } from '..';
import { exacto } from './exacto';
import { limiteInfinito } from './infinito';
import { avisoDe, esInfinita, extra, infTxt, signoDe, type Veredicto } from './veredicto';

const { cif, cifTex } = LabRegion;

type Lado = 'izquierda' | 'derecha';
type Elegido = Lado | 'ambos';

/** How far from c each row is. Where c itself is tiny or huge they are shares of its size. */
const DISTANCIAS = [0.5, 0.1, 0.01, 1e-3, 1e-4, 1e-5, 1e-6];
const escalaDe = (c: number): number => {
  // From 0.001 to 10000, and at 0, the distances are used as they are. Outside that the unit is
  // the power of ten at or below |c|: c = 300000 gives 100000, so h runs from 50000 to 0.1; c =
  // 0.0002 gives 0.0001, so h starts at 0.00005. Without it c + h could round back to a huge c, or
  // step far past a tiny one.
  const a = Math.abs(c);
  return a === 0 || (a >= 1e-3 && a <= 1e4) ? 1 : 10 ** Math.floor(Math.log10(a));
};

/** What a table says that cannot decide. */
function dice(t: Tendencia, lado: Lado): string {
  switch (t.tipo) {
    case 'valor':
      return `por la ${lado} tiende a ${cif(t.L, 6)}${extra(t)}`;
    case 'inf':
    case '-inf':
      return `por la ${lado} crece sin cota: tiende a ${infTxt(t)}`;
    case 'nodef':
      return `f no está definida a la ${lado} de c`;
    case 'lento':
      // The words 'no basta' are a signal as well as text: chips looks for them to write a
      // question mark as the value, and exacto to let the engine's answer replace the verdict.
      // Rewording them breaks both.
      return `por la ${lado} se acerca muy despacio a ≈ ${cif(t.L, 4)}: la tabla no basta para decidir`;
    case 'oscila':
      return `por la ${lado} oscila sin estabilizarse`;
  }
}

/** A table is good for so many digits. */
const corto = (L: number): number => Number(L.toPrecision(9));

function deUnLado(t: Tendencia, lado: Lado): Veredicto {
  if (t.tipo === 'valor') {
    // exacto looks for L written with six digits in this text to swap in the exact value, so the
    // format here has to match.
    return { txt: `límite por la ${lado} = ${cif(t.L, 6)}${extra(t)}`, clase: 'ok', L: corto(t.L!) };
  }
  if (esInfinita(t)) {
    const txt = `límite por la ${lado}: ${infTxt(t)} (no existe como número: la función crece sin cota)`;
    return { txt, clase: 'warn', infinito: signoDe(t) };
  }
  if (t.tipo === 'nodef') return { txt: `${dice(t, lado)}: el límite lateral no existe`, clase: 'bad', sinF: true };
  if (t.tipo === 'lento') return { txt: dice(t, lado), clase: 'warn' };
  return { txt: `${dice(t, lado)}: el límite lateral no existe`, clase: 'bad' };
}

/**
 * The order of the cases matters, since later ones rely on earlier ones having returned: two
 * numbers, infinities on both sides, one side without f, no f at all, and last the slow or
 * oscillating sides.
 */
function deAmbos(i: Tendencia, d: Tendencia, talla: number): Veredicto {
  if (i.tipo === 'valor' && d.tipo === 'valor') {
    if (coinciden(i.L!, d.L!, talla)) {
      const txt = `las dos columnas convergen al mismo número: el límite existe${extra(i, d)}`;
      return { txt, clase: 'ok', L: corto((i.L! + d.L!) / 2) };
    }
    // No L is set here. The two values go in laterales, so that exacto can drop an engine answer
    // that matches one of them.
    const [a, b] = [cif(i.L, 5), cif(d.L, 5)];
    return {
      txt: `los límites laterales son distintos (${a} y ${b}): el límite NO existe`,
      clase: 'bad',
      laterales: [i.L!, d.L!],
    };
  }
  if (esInfinita(i) && i.tipo === d.tipo) {
    const txt = `la función crece sin cota por los dos lados: tiende a ${infTxt(i)} (no existe como número)`;
    return { txt, clase: 'warn', infinito: signoDe(i) };
  }
  // Equal signs have returned above, so these are opposite. infinito stays unset, and exacto then
  // takes an engine answer of 'no existe' as agreement.
  if (esInfinita(i) && esInfinita(d)) {
    const txt = `${infTxt(i)} por la izquierda y ${infTxt(d)} por la derecha: asíntota vertical, el límite no existe`;
    return { txt, clase: 'bad' };
  }
  for (const [falta, otro, lado, opuesto] of [
    [i, d, 'izquierda', 'derecha'],
    [d, i, 'derecha', 'izquierda'],
  ] as const) {
    // Two cases go past this loop: the other side has no f either, which the next test takes, or
    // it oscillates, which ends in the last return.
    if (falta.tipo !== 'nodef') continue;
    const solo = `f no está definida a la ${lado} de c: solo tiene sentido el límite por la ${opuesto}`;
    if (otro.tipo === 'valor') {
      return { txt: `${solo}, que vale ${cif(otro.L, 6)}`, clase: 'warn', L: corto(otro.L!) };
    }
    if (esInfinita(otro)) {
      const txt = `${solo}, y ahí crece sin cota: tiende a ${infTxt(otro)} (no existe como número)`;
      return { txt, clase: 'warn', infinito: signoDe(otro) };
    }
    if (otro.tipo === 'lento') return { txt: `${solo}; ${dice(otro, opuesto)}`, clase: 'warn' };
  }
  if (i.tipo === 'nodef' && d.tipo === 'nodef') {
    return { txt: 'f no está definida cerca de c por ningún lado', clase: 'bad', sinF: true };
  }
  const lados = `${dice(i, 'izquierda')}; ${dice(d, 'derecha')}`;
  // slow on one side and no worse on the other: nothing is decided yet
  if ([i, d].some((t) => t.tipo === 'lento') && [i, d].every((t) => t.tipo === 'lento' || t.tipo === 'valor')) {
    return { txt: lados, clase: 'warn' };
  }
  // What is left has an infinite or an oscillating side, such as a number on the left and +∞ on
  // the right.
  const oscila = [i, d].some((t) => t.tipo === 'oscila') ? ' (oscila)' : '';
  return { txt: `${lados}: el límite no existe${oscila}`, clase: 'bad' };
}

type Par = readonly [izquierda: Tendencia, derecha: Tendencia];

interface Punto {
  f: FuncionReal;
  fTex: string;
  c: number;
  cTex: string;
  escala: number;
  lado: Elegido;
}

/** What kind of gap f has at c, where the side that was asked about has a limit. The other side may go elsewhere. */
function hueco(i: Tendencia, d: Tendencia, talla: number): string {
  const valores = [i, d].filter((t) => t.tipo === 'valor');
  const [uno, otro] = valores;
  // chips asks for this only when v.L is set, so a jump shows up only with a one-sided question:
  // |x|/x at 0 from the right has limit 1, while the left tends to −1.
  if (uno && otro && !coinciden(uno.L!, otro.L!, talla)) {
    return ` (por la izquierda tiende a ${cif(i.L, 5)} y por la derecha a ${cif(d.L, 5)}: discontinuidad de salto)`;
  }
  for (const [t, lado] of [
    [i, 'izquierda'],
    [d, 'derecha'],
  ] as const) {
    if (esInfinita(t)) return ` (por la ${lado} crece sin cota: discontinuidad que no se puede evitar)`;
  }
  // A side without f does no harm: x ln x at 0 has no left side and tends to 0 on the right, so
  // the gap still counts as avoidable. A slow or oscillating side gets no label.
  const evitable = [i, d].every((t) => t.tipo === 'valor' || t.tipo === 'nodef');
  return evitable ? ' (el límite existe igual: discontinuidad evitable)' : '';
}

function chips({ f, fTex, c, cTex, lado }: Punto, v: Veredicto, [i, d]: Par, talla: number): ChipLab[] {
  const { signo } = LADOS[lado];
  const vale =
    v.L !== undefined
      ? ` = ${cifTex(v.L, 6)}`
      : v.infinito
        ? ` = ${v.infinito > 0 ? '+' : '-'}\\infty`
        : /no basta/.test(v.txt)
          ? ' = \\text{?}'
          : '\\ \\text{no existe}';
  const fc = f(c);
  // The limit and the verdict must stay first and second: exacto puts its own chips in their place
  // by dropping two with slice(2).
  return [
    { rot: 'límite', tex: `\\displaystyle\\lim_{x \\to ${cTex}${signo}} ${TexFmt.par(fTex)}${vale}`, clase: v.clase },
    { rot: 'veredicto', txt: v.txt, clase: v.clase },
    {
      rot: 'f(c)',
      ...(Number.isFinite(fc)
        ? { tex: cifTex(fc, 6) }
        : { txt: `no definida en c${v.L === undefined ? '' : hueco(i, d, talla)}` }),
    },
    ...(lado === 'ambos' && v.clase !== 'ok' && [i, d].some((t) => t.tipo === 'valor')
      ? [{ rot: 'laterales', txt: `${dice(i, 'izquierda')}; ${dice(d, 'derecha')}` }]
      : []),
  ];
}

/** How far x is from c, on the sides that count, and how the limit marks them. */
const LADOS = {
  ambos: { signo: '', hueco: (c: string) => `|x - ${c}|`, donde: 'por los dos lados' },
  izquierda: { signo: '^-', hueco: (c: string) => `${c} - x`, donde: 'por la izquierda' },
  derecha: { signo: '^+', hueco: (c: string) => `x - ${c}`, donde: 'por la derecha' },
};

const pasosDe = ({ c, cTex }: Punto, { signo, hueco, donde }: (typeof LADOS)[Elegido]): PasoLab[] => [
  {
    tex: `\\lim_{x \\to ${cTex}${signo}} f(x) = L \\iff \\forall\\varepsilon > 0\\ \\exists\\delta > 0:\\ 0 < ${hueco(c < 0 && signo !== '^-' ? `(${cTex})` : cTex)} < \\delta \\Rightarrow |f(x) - L| < \\varepsilon`,
    nota: `La tabla es la versión numérica: cuanto más cerca x de c, más cerca f(x) de L, ${donde}.`,
  },
  {
    txt: 'Cómo se decide con la tabla: si las diferencias entre filas se apagan, la columna converge, y el valor se lee donde las filas más se parecen, porque con h minúsculo el error de coma flotante estropea cocientes como (1 − cos x)/x². Si |f| sube en cada fila sin frenar, se va a infinito. Si una columna entera no tiene valores, por ese lado no hay límite. Si sube y baja, oscila.',
  },
];

/** The heights to show. Other poles in sight would make a flat line of what happens at c. */
function alturas(pts: ReturnType<typeof curva>, L: number | undefined): [number, number] {
  const ys = pts.flatMap((p) => (p && Number.isFinite(p[1]) ? [p[1]] : []));
  const centro = L ?? ys.toSorted((a, b) => a - b)[ys.length >> 1] ?? 0;
  const lejos = ys.map((y) => Math.abs(y - centro)).sort((a, b) => a - b);
  const casiTodos = lejos[Math.floor(0.8 * lejos.length)] ?? 0;
  // If four fifths of the heights lie within 1.5 of the centre and the furthest is 40 away, then
  // 40 > 9 and the view is cut at 3. A curve that is mostly flat gives casiTodos = 0 and isn't
  // cut.
  const tope = lejos.at(-1)! > 6 * casiTodos && casiTodos > 0 ? 2 * casiTodos : Infinity;
  const vistos = ys.filter((y) => Math.abs(y - centro) <= tope);
  return rangoY([], ...vistos, ...(L === undefined ? [] : [L]));
}

function dibuja({ f, c, escala }: Punto, L: number | undefined, hayInfinito: boolean, T: Colores) {
  const [x0, x1] = [c - 3 * escala, c + 3 * escala];
  const pts = curva(f, x0, x1, 400);
  const fc = f(c);
  const fuera = { encuadrar: false, leyenda: false } as const;
  const objetos: ObjetoPlano[] = [
    linea('f', pts, T.a, { grosor: 2.4, nombre: 'f(x)' }),
    linea(
      'vc',
      [
        [c, -1e5],
        [c, 1e5],
      ],
      T.s,
      { estilo: 'dot', nombre: 'la vertical x = c', ...fuera },
    ),
  ];
  if (L !== undefined) {
    // L comes from a table, so f(c) counts as equal within about a millionth: with L = 2, 2.000001
    // fills the circle and 2.1 leaves it open. The tiny floor keeps the tolerance above zero when
    // both are 0.
    const llena = Number.isFinite(fc) && Math.abs(fc - L) < 1e-6 * Math.max(Math.abs(L), Math.abs(fc), 1e-300);
    const altura = { estilo: 'dash', grosor: 1, nombre: 'la altura y = L', ...fuera } as const;
    objetos.push(
      linea(
        'hl',
        [
          [x0, L],
          [x1, L],
        ],
        T.d,
        altura,
      ),
      puntos('pl', [[c, L]], T.d, {
        radio: 5.5,
        simbolo: llena || fc === L ? 'circle' : 'circle-open',
        nombre: 'el límite L',
        leyenda: false,
      }),
      texto('tl', [c, L], `L ≈ ${cif(L, 6)}`, T.d),
    );
  }
  // beside a pole the curve is as high as one likes: what is left of it tells the scale
  const vistos = hayInfinito ? pts.filter((p) => p && Math.abs(p[0] - c) >= 0.3 * escala) : pts;
  const [y0, y1] = alturas(vistos, L);
  return { objetos, vista: { x0, x1, y0, y1 }, opcionesPlano: PLANO };
}

/** A limit at a point, from a table of ever nearer places. */
export function limite(lab: CalculoLab, T: Colores): ResultadoLab {
  const f = lab.funcion('lf', 'x');
  const fTex = funcionTex(lab.val('lf'));
  const infinito = infinitoDe(lab.val('lc'));
  if (infinito !== null) return limiteInfinito(lab, T, f, infinito > 0 ? 1 : -1, fTex);
  const c = lab.numero('lc');
  const lado = (lab.val('lado') || 'ambos') as Elegido;
  const p: Punto = { f, fTex, c, cTex: numeroTex(lab, lab.val('lc'), c), escala: escalaDe(c), lado };
  const filas = DISTANCIAS.map((h) => h * p.escala);
  // Left first, then right: columnas, the pair [i, d] and the columns of the table all count on
  // this order.
  const caminos: Camino[] = [(h) => f(c - h), (h) => f(c + h)];
  const columnas = caminos.map((g) => filas.map(g));
  const talla = tallaDe(...columnas, ...caminos.map((g) => alLado(g, filas)));
  const [i, d] = caminos.map((g) => estudia(g, filas, talla)) as [Tendencia, Tendencia];
  const v = lado === 'izquierda' ? deUnLado(i, lado) : lado === 'derecha' ? deUnLado(d, lado) : deAmbos(i, d, talla);
  const celda = (y: number, suyo: Elegido): string => (lado === 'ambos' || lado === suyo ? cif(y, 8) : '—');
  // where f has values on one side only, that is the side to ask about
  const pedido = lado !== 'ambos' ? lado : i.tipo === 'nodef' ? 'derecha' : d.tipo === 'nodef' ? 'izquierda' : lado;
  // Only the sides asked about can raise the overflow notice or make dibuja ignore the
  // surroundings of a pole when it sets the heights.
  const mirados = lado === 'izquierda' ? [i] : lado === 'derecha' ? [d] : [i, d];
  const res: ResultadoLab = {
    resultados: chips(p, v, [i, d], talla),
    aviso: avisoDe(...mirados),
    tabla: {
      cab: ['h', 'f(c − h)', 'f(c + h)'],
      filas: filas.map((h, k) => [cif(h, 6), celda(columnas[0]![k]!, 'izquierda'), celda(columnas[1]![k]!, 'derecha')]),
    },
    pasos: pasosDe(p, LADOS[pedido]),
    ...dibuja(p, v.L, mirados.some(esInfinita), T),
  };
  // It is a function so that paraMotor runs inside exacto's promise: if it throws, the table's
  // result stands instead of the whole lab failing.
  const punto = (): string => paraMotor(lab, lab.val('lc'));
  // For x ln x at 0 with both sides asked, pedido is 'derecha', so the engine looks where the
  // table had values.
  return { ...res, pendiente: exacto(lab, { punto, lado: pedido }, v, talla, res) };
}
