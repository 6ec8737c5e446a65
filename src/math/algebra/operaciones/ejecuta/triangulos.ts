/*
 * Solves general and right triangles, converts angles between units and gives the six
 * trigonometric ratios of an angle. Both triangle operations read their data through
 * datosDeTriangulo, whose en formats lengths and areas, and both rely on resuelveTriangulo; the
 * right triangle first finds its two legs. Angles are held in degrees and multiplied by RAD just
 * before a sine or cosine is taken. The ratios snap to exact values when the angle is a multiple
 * of 30° or 45°, and the decision that a ratio is undefined depends on that snapping.
 */
import { triangulo as dibuja } from '../figuras/triangulo';
import { enFilas, num, palabras, rejilla, tex } from './escribe';
import { datosDeTriangulo, type Escala } from './lados';
import { numero } from './lee';
import { type Ejecuta, paso } from './respuesta';
import { type Angulo, type Datos, type Lado, resuelveTriangulo, type Triangulo } from './resuelve-triangulo';

const RAD = Math.PI / 180;
/**
 * LADOS and ANGULOS are parallel: the same index gives a side and its opposite angle. medidas and
 * cosenos pair them this way, so their order has to change together.
 */
const LADOS: readonly Lado[] = ['a', 'b', 'c'];
const ANGULOS: readonly Angulo[] = ['A', 'B', 'C'];

const g = (x: number, cifras = 6): string => `${tex(x, cifras)}^{\\circ}`;

const medidas = (t: Triangulo, en: Escala): string =>
  rejilla('ll', [
    ...LADOS.map((l, i) => [`${l} = ${en.largo(t[l])}`, `${ANGULOS[i]} = ${g(t[ANGULOS[i]!])}`]),
    [`\\text{perímetro} = ${en.largo(t.perimetro)}`, `\\text{área} = ${en.area(t.area)}`],
  ]);

/** The law of cosines where it serves: for the side opposite a known angle, else for an angle. */
function cosenos(t: Triangulo, d: Datos, en: Escala): string {
  // Looks for an unknown side whose opposite angle was given. With a, b and C that is index 2, so
  // c is derived from C. With three sides findIndex returns -1, which max turns into 0, and the
  // angle A is derived instead.
  const i = Math.max(
    0,
    LADOS.findIndex((x, k) => d[x] === undefined && d[ANGULOS[k]!] !== undefined),
  );
  const [l, A] = [LADOS[i]!, ANGULOS[i]!];
  const [m, n] = LADOS.filter((x) => x !== l) as [Lado, Lado];
  const [L, M, N] = [l, m, n].map((x) => tex(t[x])) as [string, string, string];
  // Tested again because index 0 may be just the fallback. The data decide which formula is shown;
  // the numbers come from the solved triangle.
  if (d[l] === undefined && d[A] !== undefined) {
    return enFilas([
      `${l}^{2} = ${m}^{2} + ${n}^{2} - 2${m}${n}\\cos ${A}`,
      `${l}^{2} = ${M}^{2} + ${N}^{2} - 2 \\cdot ${M} \\cdot ${N} \\cdot \\cos ${g(t[A])} \\;\\Rightarrow\\; ${l} = ${en.largo(t[l])}`,
    ]);
  }
  return enFilas(
    [
      `\\cos ${A} = \\frac{${m}^{2} + ${n}^{2} - ${l}^{2}}{2${m}${n}}`,
      `\\cos ${A} = \\frac{${M}^{2} + ${N}^{2} - ${L}^{2}}{2 \\cdot ${M} \\cdot ${N}} \\;\\Rightarrow\\; ${A} = ${g(t[A])}`,
    ],
    '[4pt]',
  );
}

const senos = (t: Triangulo, en: Escala): string =>
  `\\frac{a}{\\operatorname{sen}A} = \\frac{b}{\\operatorname{sen}B} = \\frac{c}{\\operatorname{sen}C} = ${en.largo(t.a / Math.sin(t.A * RAD))}`;

const triangulo: Ejecuta = (d, ctx) => {
  const { datos, en } = datosDeTriangulo(d, ctx);
  const t = resuelveTriangulo(datos);
  // ambiguo holds the second triangle that fits the same data, if there is one. It adds a last
  // step and a note, while the main result and the drawing stay with the first.
  const { s, ambiguo: otra } = t;
  return {
    latex: medidas(t, en),
    texto: `${LADOS.map((l) => `${l}=${en.texto(t[l], 4)}`).join(' ')} ${ANGULOS.map((A) => `${A}=${num(t[A], 4)}°`).join(' ')}`,
    numero: t.area,
    svg: dibuja(t, en.unidad),
    pasos: [
      paso('Caso', palabras(t.caso)),
      paso('Tipo de triángulo', palabras(t.tipo)),
      paso('Ley de los cosenos', cosenos(t, datos, en)),
      paso('Ley de los senos', senos(t, en)),
      paso(
        'Área (fórmula de Herón)',
        enFilas([
          `s = \\frac{a + b + c}{2} = ${en.largo(s)}`,
          `\\text{área} = \\sqrt{s(s-a)(s-b)(s-c)} = ${en.area(t.area)}`,
        ]),
      ),
      paso('Alturas', `h_a = ${en.largo(t.ha)},\\quad h_b = ${en.largo(t.hb)},\\quad h_c = ${en.largo(t.hc)}`),
      paso(
        'Radio circunscrito e inscrito',
        `R = \\frac{abc}{4 \\cdot \\text{área}} = ${en.largo(t.R)},\\quad r = \\frac{\\text{área}}{s} = ${en.largo(t.r)}`,
      ),
      ...(otra
        ? [
            paso(
              '¡Segunda solución! (caso ambiguo LLA)',
              `${otra.nombre} = ${g(otra.angulo)},\\quad ${otra.tercero} = ${g(otra.anguloTercero)},\\quad ${otra.lado} = ${en.largo(otra.largo)}`,
            ),
          ]
        : []),
    ],
    nota: otra
      ? 'Ojo: con dos lados y un ángulo NO comprendido puede haber dos triángulos. Aquí se muestra el de ángulo agudo; la otra solución está en los pasos.'
      : null,
  };
};

const NO_CABE = 'El cateto no puede ser mayor ni igual que la hipotenusa.';

/** The legs and the hypotenuse from the first two data that are enough. */
function catetos({ a, b, c, A }: Datos): [number, number, number] {
  // The 0 only keeps the types happy when A is missing; sen and cos are used solely in the
  // branches that have tested A.
  const sen = Math.sin((A ?? 0) * RAD);
  const cos = Math.cos((A ?? 0) * RAD);
  // The missing leg by Pythagoras, callable only where c is known. The factored form loses less
  // precision than c² - a² when the two are close: c = 5 and a leg of 4 give √(1 · 9) = 3.
  const falta = (cateto: number): number => {
    if (cateto >= c!) throw new Error(NO_CABE);
    return Math.sqrt((c! - cateto) * (c! + cateto));
  };
  // The order decides which data count when more than two are given: pairs of sides come before A
  // with a side. These truth tests would take 0 as absent, but rectangulo has already rejected it.
  if (a && b) return [a, b, Math.hypot(a, b)];
  if (a && c) return [a, falta(a), c];
  if (b && c) return [falta(b), b, c];
  // With A = 30° and a = 1, b = 0.866 / 0.5 ≈ 1.732 and c = 1 / 0.5 = 2.
  if (A && a) return [a, (a * cos) / sen, a / sen];
  if (A && b) return [(b * sen) / cos, b, b / cos];
  if (A && c) return [c * sen, c * cos, c];
  throw new Error('Con esos datos no se puede: da al menos un lado.');
}

const rectangulo: Ejecuta = (d, ctx) => {
  // B and C are blanked because C is fixed at 90° and B follows from A, so neither counts as a
  // datum.
  const { datos: conocidos, en } = datosDeTriangulo({ ...d, B: '', C: '' }, ctx);
  // Written as a negated condition so that NaN is caught too; a plain v <= 0 would let it through.
  const malo = Object.entries(conocidos).find(([, v]) => !(v > 0 && Number.isFinite(v)));
  if (malo) throw new Error(`«${malo[0]}» tiene que ser un número mayor que cero.`);
  const cuantos = Object.keys(conocidos).length;
  if (cuantos < 2) throw new Error('Hacen falta dos datos (y al menos un lado).');
  // catetos divides by the cosine of A and needs both legs positive, which holds only below 90°.
  if (conocidos.A !== undefined && conocidos.A >= 90) {
    throw new Error('En un triángulo rectángulo los ángulos agudos son menores que 90°.');
  }
  const [a, b, c] = catetos(conocidos);
  // A is worked out again from the legs even if it was given, so the angles shown match the sides
  // shown: legs 3 and 4 give about 36.87°, and B is the rest up to 90°.
  const A = Math.atan2(a, b) / RAD;
  const t = resuelveTriangulo({ a, b, C: 90 });
  const [ta, tb, tc] = [a, b, c].map((x) => tex(x)) as [string, string, string];
  return {
    latex: rejilla('ll', [
      [`a = ${en.largo(a)}`, `A = ${g(A)}`],
      [`b = ${en.largo(b)}`, `B = ${g(90 - A)}`],
      [`c = ${en.largo(c)}`, 'C = 90^{\\circ}'],
      [`\\text{área} = ${en.area(t.area)}`, `\\text{perímetro} = ${en.largo(a + b + c)}`],
    ]),
    texto: `a=${en.texto(a, 4)} b=${en.texto(b, 4)} c=${en.texto(c, 4)}`,
    numero: t.area,
    svg: dibuja({ ...t, c, A, B: 90 - A, C: 90 }, en.unidad),
    pasos: [
      paso('Teorema de Pitágoras', `c^{2} = a^{2} + b^{2}:\\quad ${tc}^{2} = ${ta}^{2} + ${tb}^{2}`),
      paso(
        'Razones',
        `\\operatorname{sen}A = \\frac{a}{c} = ${tex(a / c)},\\quad \\cos A = \\frac{b}{c} = ${tex(b / c)},\\quad \\tan A = \\frac{a}{b} = ${tex(a / b)}`,
      ),
    ],
    nota: cuantos > 2 ? 'Con dos datos bastaba: los demás no se han usado.' : null,
  };
};

/**
 * Each factor converts one unit into radians by multiplication: 100 gradianes × π/200 is π/2.
 */
const RADIANES: Readonly<Record<string, [factor: number, unidad: string]>> = {
  grados: [RAD, '°'],
  radianes: [1, 'rad'],
  gradianes: [Math.PI / 200, 'gon'],
  revoluciones: [2 * Math.PI, 'rev'],
};

/** Degrees, minutes and seconds. The seconds are rounded first: 60″ make a minute. */
function sexagesimal(grados: number): [number, number, number] {
  // Works on the magnitude, and the caller writes the sign. For 29.99999999° the rounded total is
  // 108000 seconds, which gives 30° 0′ 0″ and not 29° 59′ 60″.
  const segundos = Number((Math.abs(grados) * 3600).toFixed(2));
  const minutos = Math.floor(segundos / 60);
  // The subtraction can leave binary noise in the seconds, hence the second rounding. For 10.5125°
  // the total of 37845 seconds splits into 10° 30′ 45″.
  return [Math.floor(minutos / 60), minutos % 60, Number((segundos - minutos * 60).toFixed(2))];
}

const convierteAngulo: Ejecuta = (d, ctx) => {
  // A missing or unknown unit falls back to degrees. hasOwn matters because a plain lookup would
  // also find inherited names such as toString.
  const desde = d.desde && Object.hasOwn(RADIANES, d.desde) ? d.desde : 'grados';
  const [factor, unidad] = RADIANES[desde]!;
  const v = numero(d.valor, ctx, { unidad });
  const rad = v * factor;
  // Degrees stay as typed, without a round trip through π. From other units the result is cut to
  // 14 significant digits, which removes the noise of the division.
  const en = desde === 'grados' ? v : Number((rad / RAD).toPrecision(14));
  const [G, M, S] = sexagesimal(en);
  return {
    latex: enFilas([
      g(en, 8),
      `${tex(rad, 8)}\\ \\mathrm{rad} = ${tex(en / 180)}\\,\\pi\\ \\mathrm{rad}`,
      `${tex(en / 0.9, 8)}\\ \\mathrm{gon}`,
      `${tex(en / 360, 8)}\\ \\text{vueltas}`,
      `${en < 0 ? '-' : ''}${G}^{\\circ}\\,${M}'\\,${S}''`,
    ]),
    texto: `${num(en)}° = ${num(rad)} rad`,
    numero: rad,
    pasos: [
      paso(
        'A radianes',
        `\\pi\\ \\mathrm{rad} = 180^{\\circ}:\\quad ${g(en, 8)} \\cdot \\frac{\\pi}{180^{\\circ}} = ${tex(rad, 8)}\\ \\mathrm{rad}`,
      ),
    ],
  };
};

const { SQRT2 } = Math;
const R3 = Math.sqrt(3);
/**
 * Magnitudes only, since conNombre adds the sign. The list covers the values that the six ratios
 * take at multiples of 30° and 45°.
 */
const NOTABLES: readonly [number, string][] = [
  [0, '0'],
  [0.5, '\\frac{1}{2}'],
  [SQRT2 / 2, '\\frac{\\sqrt{2}}{2}'],
  [R3 / 2, '\\frac{\\sqrt{3}}{2}'],
  [1, '1'],
  [R3 / 3, '\\frac{\\sqrt{3}}{3}'],
  [R3, '\\sqrt{3}'],
  [(2 * R3) / 3, '\\frac{2\\sqrt{3}}{3}'],
  [2, '2'],
  [SQRT2, '\\sqrt{2}'],
];

interface Razon {
  v: number;
  /** The exact value, where it is known. */
  tex?: string;
}

interface Razones {
  /** sen, cos, tan, csc, sec, cot; null where there is none. */
  razones: (Razon | null)[];
  /**
   * True when the angle lies on an axis, where no quadrant applies.
   */
  eje: boolean;
  donde: string;
}

/**
 * Indexed by the angle divided by 90: 270° gives 3, the negative y axis. CUADRANTES uses the same
 * division rounded down, so 210° gives 2, which is III.
 */
const SEMIEJES = ['positivo de x', 'positivo de y', 'negativo de x', 'negativo de y'];
const CUADRANTES = ['I', 'II', 'III', 'IV'];

/** Within what writing π with fifteen digits loses: 1.5708 rad is no right angle. */
function notable(grados: number): number | null {
  for (const k of [30, 45]) {
    const cerca = Math.round(grados / k) * k;
    // The remainder brings an angle just under a full turn, snapped to 360, back to 0, so the
    // result stays below 360 and the axis index within its list.
    if (Math.abs(grados - cerca) <= 1e-8) return cerca % 360;
  }
  return null;
}

/** The six ratios of an angle in degrees, exact where they have a name. */
function razonesDe(grados: number): Razones {
  // The remainder keeps the sign of the dividend in JavaScript, so a turn is added and reduced
  // again: -30 becomes 330.
  const reducido = ((grados % 360) + 360) % 360;
  const exacto = notable(reducido);
  const conNombre = (v: number): Razon | null => {
    if (!Number.isFinite(v)) return null;
    // Exact names are looked up only for a snapped angle. Otherwise a ratio that happens to fall
    // near 0.5 would be presented as exactly one half.
    const fila = exacto === null ? undefined : NOTABLES.find(([x]) => Math.abs(x - Math.abs(v)) <= 1e-9);
    if (!fila) return { v };
    // A zero never carries a sign. The cosine of 270° comes out as a tiny number that may be
    // negative; it is replaced by plain 0, while the sine of 210° becomes -0.5 with the text
    // «-\frac{1}{2}».
    const signo = v < 0 && fila[0] !== 0 ? -1 : 1;
    return { v: signo * fila[0], tex: (signo < 0 ? '-' : '') + fila[1] };
  };
  const rad = (exacto ?? reducido) * RAD;
  const sen = conNombre(Math.sin(rad))!;
  const cos = conNombre(Math.cos(rad))!;
  // The comparison with exactly 0 works because sen and cos have been through conNombre. At 90°
  // the raw cosine is about 6e-17, and without the replacement the tangent would be a huge number
  // instead of undefined.
  const entre = (a: number, b: number): Razon | null => (b === 0 ? null : conNombre(a / b));
  const eje = exacto !== null && exacto % 90 === 0;
  // The order of this list has to match NOMBRES, which labels the ratios by position, and razones
  // takes the first three as sine, cosine and tangent.
  return {
    razones: [sen, cos, entre(sen.v, cos.v), entre(1, sen.v), entre(1, cos.v), entre(cos.v, sen.v)],
    eje,
    donde: eje
      ? `sobre el semieje ${SEMIEJES[exacto / 90]} (en ningún cuadrante)`
      : `cuadrante ${CUADRANTES[Math.floor((exacto ?? reducido) / 90)]}`,
  };
}

const NOMBRES = ['\\operatorname{sen}', '\\cos', '\\tan', '\\csc', '\\sec', '\\cot'];

const escribeRazon = (r: Razon | null): string => {
  if (!r) return '\\text{no definida}';
  if (!r.tex) return tex(r.v, 8);
  // A backslash marks a fraction or a root, which gets its decimal value beside it. Exact integers
  // such as 0, -1 or 2 stand alone, as an approximation would only repeat them.
  return r.tex.includes('\\') ? `${r.tex} \\approx ${tex(r.v, 8)}` : r.tex;
};

const razones: Ejecuta = (d, ctx) => {
  const radianes = d.unidad === 'radianes';
  const v = numero(d.angulo, ctx, { unidad: radianes ? 'rad' : '°' });
  const grados = radianes ? v / RAD : v;
  const r = razonesDe(grados);
  const [sen, cos, tan] = r.razones;
  const enTexto = (x: Razon | null | undefined): string => (x ? num(x.v) : 'no definida');
  // Used to show the equivalent angle within one turn: -30° is followed by ≡ 330°, while an angle
  // already between 0 and 360 is written once.
  const reducido = ((grados % 360) + 360) % 360;
  return {
    latex: enFilas(
      [...r.razones.map((x, i) => `${NOMBRES[i]}\\theta = ${escribeRazon(x)}`), palabras(r.donde)],
      '[2pt]',
    ),
    texto: `sen=${enTexto(sen)} cos=${enTexto(cos)} tan=${enTexto(tan)}`,
    numero: sen!.v,
    pasos: [
      paso(
        'Dónde está el ángulo',
        `${g(grados, 8)}${Math.abs(reducido - grados) > 1e-9 ? ` \\equiv ${g(reducido, 8)}` : ''}:\\quad ${palabras(r.donde)}`,
      ),
      paso(
        'Las demás salen del seno y el coseno',
        '\\tan\\theta = \\frac{\\operatorname{sen}\\theta}{\\cos\\theta},\\quad \\csc\\theta = \\frac{1}{\\operatorname{sen}\\theta},\\quad \\sec\\theta = \\frac{1}{\\cos\\theta},\\quad \\cot\\theta = \\frac{\\cos\\theta}{\\operatorname{sen}\\theta}',
      ),
    ],
    nota: r.eje
      ? 'Un ángulo sobre un eje no está en ningún cuadrante: los cuadrantes son las regiones ABIERTAS entre los ejes.'
      : null,
  };
};

export const triangulos: Readonly<Record<string, Ejecuta>> = {
  triangulo,
  triangulo_rectangulo: rectangulo,
  angulos_convertir: convierteAngulo,
  razones_trigonometricas: razones,
};
