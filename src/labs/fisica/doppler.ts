/*
 * Turns eight fields of the lab into a moving source, a moving observer and the sound between
 * them. The exported function reads the fields, builds one model, and hands that same model to the
 * scene, the chosen graph, the readout, the chips, the steps and the note. What moves is left as
 * functions of t that question the model when called, while scales and curves are worked out
 * beforehand for the whole duration. The ratio M to the speed of sound decides which curves,
 * formulas and words appear.
 */
import type { Pts } from '../../kits/plano/tipos';
import { Mecanica, type ModeloDoppler, type Oida } from '../../math/fisica/mecanica';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, type GraficaLab, LabRegion, type ObjetoPlano, type PasoLab } from '../../regions/lab';
import { linea, ptsCirculo, puntos, texto } from '../comun';
import { aGrados, empaqueta, grafica, nivel, sueltos, uds, udsTex } from './dibujo';
import type { Pestana, Tinta } from './tipos';

const { cif, cifTex } = LabRegion;

/** As many fronts as can be told apart. */
const FRENTES = 40;
/** Points of the heard signal: for each of its periods, and at most. */
const [POR_PERIODO, TOPE] = [24, 20_000];
/** With fewer a period no curve shows it. */
const MINIMO = 8;
const PASOS = 800;

/**
 * The source goes along the x axis from xs0, and the observer parallel to it at height yo from
 * xo0. The sign of a speed is its direction.
 */
interface Datos {
  c: number;
  f: number;
  vs: number;
  vo: number;
  xs0: number;
  xo0: number;
  yo: number;
  tf: number;
}

/**
 * Several sounds can arrive at once, and are then joined with 'y'. A negative f means a sound
 * heard backwards, so its sign is dropped for the reading.
 */
const oido = (mod: ModeloDoppler, t: number): string => {
  const sonidos = mod.oidas(t).map(({ f }) => uds(Math.abs(f), 'Hz', 4));
  return sonidos.length ? sonidos.join(' y ') : '— (aún no le llega el sonido)';
};

function escena(mod: ModeloDoppler, T: Tinta, { vs, vo, xs0, xo0, yo, tf }: Datos) {
  const { cono, lambda } = mod.datos;
  // Both keep a constant speed along x, so their places at 0 and at tf bound the whole run.
  const xs = [xs0, xs0 + vs * tf, xo0, xo0 + vo * tf];
  const [xmin, xmax] = [Math.min(...xs), Math.max(...xs)];
  // two that stand at one place still send fronts out
  const S = Math.max(xmax - xmin, Math.abs(yo)) || 6 * lambda;
  const H = Math.max(1.6 * Math.abs(yo), 0.3 * S);
  // Taken once, at tf, and given back to the model at each instant. Chosen afresh for each t it
  // could grow as more fronts are emitted, and circles already drawn would vanish.
  const { paso } = mod.frentes(tf, FRENTES);
  const estaticos = [
    nivel('camino', [xmin - 0.12 * S, xmax + 0.12 * S], 0, T.s, { grosor: 1, nombre: 'camino de la fuente' }),
  ];
  const moviles = (t: number): (ObjetoPlano | null)[] => {
    const { x, xo } = mod.estado(t);
    // The circles make up one line, with null as the gap after each. A front with r = 0 has no
    // circle to draw yet.
    const circulos = mod.frentes(t, FRENTES, paso).frentes.flatMap(({ x: cx, r }): Pts => {
      return r > 0 ? [...ptsCirculo([cx, 0], r, 90), null] : [];
    });
    const atras = vs > 0 ? -1 : 1;
    // The end of the upper side, at 3S from the source; the lower side mirrors it in y. The pair
    // of zeros is a filler that is not drawn, as without a cone there is no line.
    const lado = cono === null ? [0, 0] : [x + atras * 3 * S * Math.cos(cono), 3 * S * Math.sin(cono)];
    return sueltos(
      circulos.length > 0 && linea('frentes', circulos, T.a, { grosor: 1.1, nombre: 'frentes de onda' }),
      cono !== null &&
        linea(
          'cono',
          [
            [lado[0]!, lado[1]!],
            [x, 0],
            [lado[0]!, -lado[1]!],
          ],
          T.f,
          { grosor: 1.6, estilo: 'dash', nombre: 'cono de Mach' },
        ),
      puntos('movil', [[x, 0]], T.f, { radio: 7, nombre: 'fuente' }),
      puntos('observador', [[xo!, yo]], T.ac, { radio: 7, simbolo: 'square', nombre: 'observador' }),
      texto('oyeT', [xo!, yo], `oye ${oido(mod, t)}`, T.ac, { dx: 0, dy: 14, align: 'center', seleccionable: false }),
      paso > 1 &&
        texto('pasoT', [xmin - 0.1 * S, -0.9 * H], `se dibuja 1 de cada ${paso} frentes`, T.s, {
          dx: 0,
          dy: 0,
          seleccionable: false,
        }),
    );
  };
  return { estaticos, moviles, vista: { x0: xmin - 0.15 * S, x1: xmax + 0.15 * S, y0: -H, y1: H } };
}

/** The highest pitch that a curve has to show. */
const masAguda = ({ datos: d }: ModeloDoppler, f: number): number =>
  Math.max(f, Math.abs(d.fDetras), d.M < 1 ? d.fDelante : 0);

function senal(mod: ModeloDoppler, T: Tinta, f: number): GraficaLab {
  const { tf } = mod;
  // Three times the cycles at the highest pitch. For 8 Hz during 10 s it is 240, hence N = 240 ·
  // 24 = 5760, which is 72 points for a cycle.
  const periodos = 3 * tf * masAguda(mod, f);
  const N = Math.min(TOPE, Math.max(1000, Math.ceil(periodos * POR_PERIODO)));
  const xs = Array.from({ length: N + 1 }, (_, i) => (tf * i) / N);
  // What is heard at t is what the source sounded on emission, so the sine is taken at each te and
  // not at t. Silence is NaN, since 0 is also a value of the sine.
  const suena = (t: number): number => {
    const salidas = mod.retardados(t);
    return salidas.length ? salidas.reduce((suma, te) => suma + Math.sin(2 * Math.PI * f * te), 0) : Number.NaN;
  };
  // Points in one real cycle, as periodos carries a factor of 3. They fall below 8 only with N
  // held at TOPE: 60 000 / periodos < 8 means more than 2500 cycles in tf. The message doubles as
  // the flag that empties the curve.
  const lleno = (3 * N) / periodos < MINIMO && 'Demasiadas ondas para dibujarlas: baja la frecuencia o la duración.';
  return grafica({
    T,
    xs,
    series: [{ ys: lleno ? [] : xs.map(suena), color: T.a, grosor: 1.2, nombre: 'señal' }],
    ylab: 'lo que oye',
    clave: 'senal',
    extraY: [-1.1, 1.1],
    lleno,
  });
}

function frecuencias(mod: ModeloDoppler, T: Tinta, f: number): GraficaLab {
  const { tf } = mod;
  const { M, fDelante, fDetras } = mod.datos;
  // Near the boom the heard pitch shoots up, and a few such points would flatten the rest. If the
  // highest pitch is 8 Hz, points above 32 Hz are left out.
  const tope = 4 * masAguda(mod, f);
  const xs = Array.from({ length: PASOS + 1 }, (_, i) => (tf * i) / PASOS);
  const oidas = xs.map((t) => mod.oidas(t));
  const serie = (esEste: (o: Oida) => boolean, color: string, nombre: string) => {
    // NaN where that sound is not heard. NaN also fails the comparison with tope, so a missing
    // sound and one too high leave the same gap.
    const altura = (lista: Oida[]): number => Math.abs(lista.find(esEste)?.f ?? Number.NaN);
    return {
      ys: oidas.map((lista) => (altura(lista) <= tope ? altura(lista) : Number.NaN)),
      f: (t: number) => altura(mod.oidas(t)),
      color,
      nombre,
    };
  };
  // of the two sounds of a source that is faster than them, the one that left while it came near arrives backwards
  const series =
    M > 1
      ? [
          serie((o) => o.f < 0, T.a, 'el que salió antes, al revés'),
          serie((o) => o.f > 0, T.f, 'el que salió después'),
        ].filter((s) => s.ys.some(Number.isFinite))
      : [serie(() => true, T.a, 'f oída')];
  const guia = (id: string, y: number, color: string, nombre: string) =>
    nivel(id, [0, tf], y, color, { grosor: 1.1, nombre, leyenda: true });
  const lentas = M < 1 ? [guia('gfd', fDelante, T.w, 'delante'), guia('gft', fDetras, T.ac, 'detrás')] : [];
  return grafica({
    T,
    xs,
    xRango: [0, tf],
    series,
    extra: [guia('gfs', f, T.s, 'f de la fuente'), ...lentas],
    extraY: [f, Math.abs(fDetras), ...(M < 1 ? [fDelante] : [])],
    ylab: 'f oída (Hz)',
    clave: 'f',
    leyenda: true,
  });
}

function fichas({ datos: d, tf }: ModeloDoppler): ChipLab[] {
  const junto = (f: number, lambda: number): string => `${uds(f, 'Hz', 5)} · ${uds(lambda, 'm', 5)}`;
  const delante: ChipLab =
    d.M < 1
      ? {
          rot: 'delante: f′ · λ′',
          txt: junto(d.fDelante, d.lambdaDelante),
          title: 'Sobre el camino, por delante de la fuente',
        }
      : {
          rot: 'delante',
          txt: 'no llega sonido hasta que pasa el cono',
          title: 'La fuente va más rápido que su propio sonido',
        };
  return [
    { rot: 'número de Mach M = v_s/c', txt: `${cif(d.M, 4)}${d.M > 1 ? ' (supersónica)' : ''}`, clase: 'ok' },
    { rot: 'longitud de onda en reposo c/f', txt: uds(d.lambda, 'm') },
    delante,
    { rot: 'detrás: f′ · λ′', txt: junto(d.fDetras, d.lambdaDetras) },
    ...(d.cono === null ? [] : [{ rot: 'semiángulo del cono sin α = 1/M', txt: `${cif(aGrados(d.cono), 4)}°` }]),
    {
      rot: `frentes que le llegan en ${uds(tf, 's', 3)}`,
      txt: `${cif(d.llegadas.length)} de ${cif(d.nFrentes)} emitidos`,
    },
  ];
}

/** The textbook formulas with their numbers. An observer that goes with the source flees from its sound, or meets it. */
function deLibro({ datos: d }: ModeloDoppler, { c, f, vs, vo }: Datos): PasoLab[] {
  // With v_s = 30 and v_o = 10 both go the same way: ahead the observer flees, (c − 10)/(c − 30),
  // and behind it meets the sound, (c + 10)/(c + 30). A still source counts as going right.
  const [delante, detras] = vo * (vs >= 0 ? 1 : -1) > 0 ? (['-', '+'] as const) : (['+', '-'] as const);
  // Speeds go in without sign, as the chosen symbols already carry it. Equal speeds may leave a
  // rounding residue, hence the tolerance relative to f.
  const una = (cual: string, signo: string, bajo: string, valor: number): PasoLab => ({
    tex: `f'_{\\text{${cual}}} = f\\,\\frac{c ${signo} |v_o|}{c ${bajo} |v_s|} = ${cifTex(f)} \\cdot \\frac{${cifTex(c)} ${signo} ${cifTex(Math.abs(vo))}}{${cifTex(c)} ${bajo} ${cifTex(Math.abs(vs))}} = ${udsTex(valor, 'Hz', 5)}`,
    nota:
      Math.abs(valor - f) <= 1e-12 * f
        ? 'Le llegan tantos frentes por segundo como salen: oye el mismo tono.'
        : valor > f
          ? 'Le llegan más frentes por segundo de los que salen: oye un tono más agudo.'
          : 'Le llegan menos frentes por segundo de los que salen: oye un tono más grave.',
  });
  return [una('delante', delante, '-', d.fDelante), una('detrás', detras, '+', d.fDetras)];
}

function nota({ datos: { M } }: ModeloDoppler): string {
  if (M > 1) {
    return 'La fuente adelanta a su propio sonido: los frentes se amontonan en el cono de Mach, que es el estampido sónico. Dentro del cono se oyen dos sonidos a la vez: el que salió antes, mientras se acercaba, suena al revés, lo último que emitió se oye primero; el que salió después suena al derecho.';
  }
  return M > 0
    ? 'Por delante de la fuente los frentes van más juntos (λ más corta, tono más agudo) y por detrás más separados (tono más grave): por eso el tono de una ambulancia baja al pasar. La frecuencia que emite no cambia nunca.'
    : 'Con la fuente quieta los frentes van igual de separados por todas partes. Si es el observador quien se mueve, al ir hacia ella se los encuentra antes y oye más agudo; al alejarse, más grave.';
}

/**
 * The textbook steps are added only below M = 1, which keeps their divisor c − |v_s| above zero.
 */
function pasos(mod: ModeloDoppler, datos: Datos): PasoLab[] {
  const { M, cono } = mod.datos;
  return [
    {
      tex: "f' = f\\,\\frac{c - v_o\\cos\\theta}{c - v_s\\cos\\theta}",
      nota: 'θ es la dirección en la que viaja el sonido que se oye, desde donde la fuente ESTABA al emitirlo. Con cos θ = 1 (delante) y cos θ = −1 (detrás) salen las fórmulas de los libros.',
    },
    ...(M < 1 ? deLibro(mod, datos) : []),
    {
      tex: 'c\\,(t - t_e) = |\\vec r_o(t) - \\vec r_s(t_e)|',
      nota: 'Lo que se oye en el instante t salió antes, en t_e: es una ecuación de segundo grado. Los frentes se emiten justo en t_n = n/f.',
    },
    ...(cono === null
      ? []
      : [
          {
            tex: `\\operatorname{sen}\\alpha = \\frac{c}{v_s} = \\frac{1}{M} \\;\\Rightarrow\\; \\alpha = ${TexFmt.grados(aGrados(cono), 4)}`,
          },
        ]),
  ];
}

export const doppler: Pestana = (lab, T) => {
  const datos: Datos = {
    c: lab.numeroEn('dC', 'm/s'),
    f: lab.numeroEn('dF', 'Hz'),
    vs: lab.numeroEn('dVs', 'm/s'),
    vo: lab.numeroEn('dVo', 'm/s'),
    xs0: lab.numeroEn('dXs', 'm'),
    xo0: lab.numeroEn('dXo', 'm'),
    yo: lab.numeroEn('dYo', 'm'),
    tf: lab.numeroEn('dTf', 's'),
  };
  const mod = Mecanica.doppler(datos);
  // Only the graph asked for is computed, as each questions the model at hundreds of instants.
  return empaqueta({
    mod,
    ...escena(mod, T, datos),
    graf: lab.val('dGraf') === 'senal' ? senal(mod, T, datos.f) : frecuencias(mod, T, datos.f),
    lectura: (t) => `t = ${cif(t, 4)} s · fuente en x = ${cif(mod.estado(t).x, 4)} m · oye ${oido(mod, t)}`,
    resultados: fichas(mod),
    pasos: pasos(mod, datos),
    nota: nota(mod),
  });
};
