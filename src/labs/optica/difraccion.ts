/*
 * Turns the slit settings of the lab into a complete result: chips, steps, warnings, table,
 * intensity curves and a band of light for the screen. The inputs are first checked and put into
 * metres, then half of the visible screen is derived from them, and that one half-width sets the
 * range of the curves, the band and the view. Figures in chips and steps belong to the source's
 * reference wavelength, while the curves and the band are built from its several lights. Lengths
 * stay in metres through the calculation and become millimetres where they are printed or plotted.
 */
import type { P2, Pts } from '../../kits/plano/tipos';
import { Difraccion2D } from '../../math/fisica/difraccion2d';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { linea } from '../comun';
import type { OpticaLab } from '.';
import type { ColoresOptica } from './comun/colores';
import { GRADOS } from './comun/vectores';
import { avisoInvisible, colorDe, type Fuente, fresnel, fuenteDe, representantes } from './luz/fuentes';
import {
  ausente,
  intensidad,
  lugar,
  ordenMaximo,
  picos,
  type Rendijas,
  secundariosRendija,
  seno,
} from './luz/intensidad';
import { bandaDe, ilumina } from './luz/tiras';

const { cif, cifTex } = LabRegion;
/**
 * Rounds to n significant digits before formatting, so small values keep their digits: 0.0123456
 * with n = 4 becomes 0.01235.
 */
const redondo = (x: number, n: number): string => cif(Number(x.toPrecision(n)), n);
/**
 * Takes metres and gives millimetres. A place that is not finite, which here means that no such
 * angle exists, prints as a dash.
 */
const mm = (m: number, n = 5): string => (Number.isFinite(m) ? redondo(1000 * m, n) : '—');
const tex = (x: number, n = 5): string => cifTex(Number(x.toPrecision(n)), n);

/** So many orders in sight can still be told apart, and so many are listed. */
const [MUCHOS, FILAS] = [60, 30];
/** From this sine on a place on the screen is no longer L·sen θ. */
const OBLICUO = 0.1;
/** The steepest light that is drawn, as a sine. */
const TOPE = 0.9;

/**
 * Reads the slits and throws, with a message for the user, when they make no sense. Widths come in
 * micrometres and leave in metres. A single slit has d = 0, so nothing may divide by d before the
 * simple mode has been ruled out.
 */
function rendijasDe(lab: OpticaLab): Rendijas {
  const modo = lab.val('dmod');
  const red = modo === 'red';
  const [a, d] = red
    ? [lab.numeroEn('ga', 'um'), lab.numeroEn('gd', 'um')]
    : [lab.numeroEn('ra', 'um'), modo === 'doble' ? lab.numeroEn('rd', 'um') : 0];
  const N = red ? lab.entero('gN') : modo === 'doble' ? 2 : 1;
  const L = lab.numeroEn('dL', 'm');
  // The conditions are written as negations so that NaN, which fails every comparison, is refused
  // as well.
  if (!(a > 0)) throw new Error('El ancho de las rendijas tiene que ser positivo.');
  if (modo !== 'simple' && !(d >= a)) {
    throw new Error('La separación d se mide de centro a centro: no puede ser menor que el ancho a de una rendija.');
  }
  if (!(N >= 1 && N <= 1e6)) throw new Error('El número de rendijas tiene que estar entre 1 y un millón.');
  if (!(L > 0)) throw new Error('La distancia a la pantalla tiene que ser positiva.');
  // one slit of a grating is a slit
  return { modo: N === 1 ? 'simple' : modo, a: a * 1e-6, d: d * 1e-6, N, L };
}

/** Half of the screen that is shown: some dark places of a slit, or some orders of a grating. */
function mitad({ modo, a, d, L }: Rendijas, { luces, ref }: Fuente): number {
  // A grating is sized by its longest wavelength, so that the reddest light of a mixed source
  // still has its orders in sight. The other modes go by the reference wavelength.
  const lam = 1e-9 * (modo === 'red' ? Math.max(...luces.map((l) => l.nm)) : ref);
  // Dark places of a slit lie at whole multiples of λ/a and orders at whole multiples of λ/d. So
  // 3.6 shows three dark places to each side, 1.25 ends just past the first zero of the envelope,
  // and 3.4 shows three orders. With a = 100 µm and λ = 500 nm a single slit gives a sine of
  // 0.018; with a = 1 µm it would be 1.8, and TOPE cuts it to 0.9.
  const s = modo === 'simple' ? (3.6 * lam) / a : modo === 'doble' ? (1.25 * lam) / a : (3.4 * lam) / d;
  return lugar(Math.min(TOPE, s), L);
}

const [MUESTRAS, MAS_MUESTRAS] = [800, 2600];

/**
 * Samples the intensity evenly from -ymax to ymax, both ends included, and returns points in
 * millimetres. With too many orders to tell apart it takes a denser even grid and skips the
 * refinement around peaks.
 */
function curva(r: Rendijas, nm: number, ymax: number, muchos: boolean): Pts {
  const lam = nm * 1e-9;
  const M = muchos ? MAS_MUESTRAS : MUESTRAS;
  const ys = Array.from({ length: M + 1 }, (_, k) => -ymax + (2 * ymax * k) / M);
  if (!muchos) {
    // An even grid can step over the top of a narrow peak, so each one gets 41 more samples within
    // 1.8 times its w to either side. Those beyond the edge of the screen are dropped.
    for (const { y, w } of picos(r, lam, ymax) ?? []) {
      for (let j = -20; j <= 20; j++) {
        const en = y + (j * 1.8 * w) / 20;
        if (Math.abs(en) <= ymax) ys.push(en);
      }
    }
    // The extra samples were appended at the end; unsorted, the line would run back and forth
    // across the plot.
    ys.sort((a, b) => a - b);
  }
  return ys.map((y): P2 => [1000 * y, intensidad(r, seno(y, r.L), lam)]);
}

/** The chips and steps of each kind of slits, before what all share. */
function propias(r: Rendijas, ref: number): { chips: ChipLab[]; pasos: PasoLab[] } {
  const { modo, a, d, N, L } = r;
  const lam = ref * 1e-9;
  // The first dark place of one slit. It is not finite when λ ≥ a, and the chip and the step below
  // both switch their wording on that.
  const cero = lugar(lam / a, L);
  const anchoA: ChipLab = {
    rot: modo === 'simple' ? 'ancho del máximo central' : 'ancho de la envolvente (una rendija)',
    txt: Number.isFinite(cero) ? `${mm(2 * cero)} mm` : 'llena toda la pantalla (λ ≥ a)',
    clase: modo === 'simple' ? 'ok' : undefined,
  };
  const pasoA: PasoLab = {
    tex: `a\\,\\operatorname{sen}\\theta = \\lambda \\;\\Rightarrow\\; \\operatorname{sen}\\theta = \\frac{${tex(ref)}\\ \\text{nm}}{${tex(1e6 * a)}\\ \\mu\\text{m}} = ${tex(lam / a)}${Number.isFinite(cero) ? `,\\quad y = L\\,\\tan\\theta = ${tex(1000 * cero)}\\ \\text{mm}` : ' \\ge 1'}`,
    nota: Number.isFinite(cero)
      ? 'El primer mínimo de una rendija: la luz de una mitad anula la de la otra. Cuanto más estrecha la rendija, más ancha la mancha.'
      : 'La rendija no es más ancha que la onda: no hay ningún ángulo oscuro.',
  };
  // Must come before anything that uses d, which may be 0 for a single slit.
  if (modo === 'simple') return { chips: [anchoA], pasos: [pasoA] };
  const y1 = lugar(lam / d, L);
  const pasoD: PasoLab = {
    tex: `d\\,\\operatorname{sen}\\theta_m = m\\,\\lambda \\;\\Rightarrow\\; \\operatorname{sen}\\theta_1 = \\frac{${tex(ref)}\\ \\text{nm}}{${tex(1e6 * d)}\\ \\mu\\text{m}} = ${tex(lam / d)}${Number.isFinite(y1) ? `,\\quad y_1 = L\\,\\tan\\theta_1 = ${tex(1000 * y1)}\\ \\text{mm}` : ' \\ge 1'}`,
    nota: 'Los máximos: el camino de una rendija y el de la siguiente se diferencian en ondas enteras.',
  };
  const mMax = ordenMaximo(d, lam);
  // At most 200 orders are tried, which bounds the work for a coarse grating; the chip names the
  // first four that are missing.
  const faltan = Array.from({ length: Math.min(mMax, 200) }, (_, k) => k + 1).filter((m) => ausente(m, a, d));
  const sinOrden: ChipLab[] = faltan.length
    ? [
        {
          rot: 'órdenes ausentes',
          txt: `m = ${faltan.slice(0, 4).join(', ')}${faltan.length > 4 ? '…' : ''}`,
          title: 'Caen donde una sola rendija no manda luz',
        },
      ]
    : [];
  if (modo === 'doble') {
    return {
      chips: [
        {
          rot: 'separación de las franjas λL/d',
          txt: Number.isFinite(y1) ? `${mm((lam * L) / d)} mm` : 'no hay franjas (λ ≥ d)',
          clase: 'ok',
          // it is the small angle's: the steps and the table have the exact places
          ...(lam / d > OBLICUO &&
            Number.isFinite(y1) && { title: `vale para ángulos pequeños; la primera está a ${mm(y1)} mm` }),
        },
        anchoA,
        ...sinOrden,
      ],
      pasos: [pasoD, pasoA],
    };
  }
  // an order that there is not tells no colours apart
  const hayOrden = Number.isFinite(y1);
  // The resolving power λ/Δλ = m·N, solved for m = 1: with 500 nm and N = 1000 it is 0.5 nm.
  const separador = `Δλ = ${redondo(ref / N, 3)} nm`;
  return {
    chips: [
      {
        rot: 'primer orden',
        txt: Number.isFinite(y1) ? `${redondo(Math.asin(lam / d) * GRADOS, 5)}°, a ${mm(y1)} mm` : 'no hay (λ ≥ d)',
        clase: 'ok',
      },
      { rot: 'orden más alto', txt: String(mMax) },
      { rot: 'rendijas por milímetro', txt: redondo(0.001 / d, 5) },
      ...(hayOrden
        ? [{ rot: 'distingue en el orden 1', txt: separador, title: 'El poder separador es λ/Δλ = m·N' }]
        : []),
      ...sinOrden,
    ],
    pasos: [
      pasoD,
      ...(hayOrden
        ? [
            {
              tex: `\\frac{\\lambda}{\\Delta\\lambda} = m\\,N = 1 \\cdot ${tex(N, 6)} \\;\\Rightarrow\\; \\Delta\\lambda = ${tex(ref / N, 3)}\\ \\text{nm}`,
              nota: 'Con más rendijas los máximos son más finos, y se separan colores más parecidos.',
            },
          ]
        : []),
    ],
  };
}

const MAX_RAYAS = 8;

/**
 * A single slit lists its secondary maxima, a lamp with few lines the first order of each line,
 * and everything else the orders of the reference wavelength. A lamp with more than MAX_RAYAS
 * lines falls through to that last form.
 */
function tabla(r: Rendijas, f: Fuente): ResultadoLab['tabla'] {
  const { modo, a, d, N, L } = r;
  const lam = f.ref * 1e-9;
  if (modo === 'simple') {
    const filas = secundariosRendija(5).flatMap((b, k) => {
      // Here b is the phase π·a·sen θ/λ, so the sine is b·λ/(π·a); b = 1.5π would give 1.5·λ/a.
      // Maxima whose sine reaches 1 have no angle and get no row.
      const s = (b * lam) / (Math.PI * a);
      if (s >= 1) return [];
      return [[k + 1, `${redondo(Math.asin(s) * GRADOS, 4)}°`, mm(lugar(s, L)), redondo(Difraccion2D.sinc(b) ** 2, 4)]];
    });
    if (filas.length === 0) return undefined;
    return { cab: ['máximo secundario', 'θ', 'y (mm)', 'I/I₀'], filas };
  }
  if (f.clase === 'lampara' && f.luces.length <= MAX_RAYAS) {
    const filas = f.luces.map(({ nm }) => {
      const s = (nm * 1e-9) / d;
      return [`λ = ${cif(nm, 6)}`, cif(nm, 6), s < 1 ? `${redondo(Math.asin(s) * GRADOS, 4)}°` : '—', mm(lugar(s, L))];
    });
    return { cab: ['raya', 'λ (nm)', 'θ del orden 1', 'y del orden 1 (mm)'], filas };
  }
  const mMax = ordenMaximo(d, lam);
  const red = modo === 'red';
  // One row more than the orders, because m = 0 is listed too. The arcsine below needs m·λ/d to
  // stay within 1, and mMax is what keeps it there.
  const filas = Array.from({ length: Math.min(mMax, FILAS) + 1 }, (_, m) => {
    const th = Math.asin((m * lam) / d);
    const falta = ausente(m, a, d);
    return [
      m,
      `${redondo(th * GRADOS, 5)}°`,
      m ? mm(L * Math.tan(th)) : '0',
      falta ? '0' : redondo(Difraccion2D.sinc((Math.PI * m * a) / d) ** 2, 4),
      falta ? 'sí' : 'no',
      ...(red ? [redondo(lam / (N * d * Math.cos(th)), 3)] : []),
    ];
  });
  // This row needs as many cells as the others, so a grating adds an empty one for its extra
  // column.
  if (mMax > FILAS) filas.push(['…', '', '', '', `hasta m_max = ${mMax}`, ...(red ? [''] : [])]);
  return {
    cab: ['m', 'θ_m', 'y_m exacta (mm)', 'I/I₀', '¿ausente?', ...(red ? ['Δθ pico → 1.er cero (rad)'] : [])],
    filas,
  };
}

/**
 * Each text continues a sentence begun in `comunes`, hence the lower case at the start.
 */
const BLANCA = {
  rendija:
    'más ancho cuanto mayor es λ (a·senθ = λ). En el centro coinciden todas y se suman: máximo central BLANCO, con los bordes rojizos.',
  ordenes:
    'con los máximos tanto más lejos del centro cuanto mayor es λ (d·senθ = mλ). En el centro coinciden todas y se suman: máximo central BLANCO. A partir de ahí cada orden se abre en un abanico con el violeta por dentro y el rojo por fuera, y los órdenes altos se solapan (el rojo del segundo pisa el violeta del tercero).',
};

/**
 * What does not depend on the kind of slits. Warnings that do not apply are null here, and the
 * caller filters them out.
 */
function comunes(f: Fuente, modo: string): { chips: ChipLab[]; pasos: PasoLab[]; avisos: (string | null)[] } {
  const lampara = f.clase === 'lampara';
  return {
    chips: [
      { rot: 'fuente', pide: false, txt: f.nombre },
      // a lamp's is nowhere else
      {
        rot: 'λ',
        dado: true,
        tex: `${cifTex(f.ref, 6)}\\ \\text{nm}${lampara ? '\\ \\text{(raya de referencia)}' : ''}`,
      },
    ],
    pasos:
      f.clase === 'blanca'
        ? [
            {
              txt: `Luz blanca: cada λ tiene su propio patrón, ${BLANCA[modo === 'simple' ? 'rendija' : 'ordenes']} Las cifras de arriba son para λ = ${cif(f.ref, 5)} nm.`,
            },
          ]
        : [],
    avisos: [
      lampara
        ? `Las cifras se dan para la raya más intensa de la lámpara, λ = ${cif(f.ref, 6)} nm. El dibujo sí lleva todas las rayas.`
        : null,
      avisoInvisible(f),
    ],
  };
}

/** Light through one slit, two or many, on a far screen. */
export function difraccion(lab: OpticaLab, T: ColoresOptica): ResultadoLab {
  const r = rendijasDe(lab);
  const f = fuenteDe(lab, 'dfu', 'dlam');
  const { modo, a, d, N, L } = r;
  const ymax = mitad(r, f);
  const X = 1000 * ymax;
  // Orders in sight on both sides together, from m = d·sen θ/λ. Two slits show a sine of 1.25·λ/a
  // unless it is capped, which makes 2.5·d/a orders: the limit of 60 is passed once d is more than
  // 24 times a.
  const cuantos = modo === 'simple' ? 0 : (2 * d * seno(ymax, L)) / (f.ref * 1e-9);
  const muchos = cuantos > MUCHOS;
  const suyas = propias(r, f.ref);
  const todos = comunes(f, modo);
  // The whole lit width, and its name for the warning: one slit, the distance between two, or all
  // N periods of a grating.
  const [W, cual] =
    modo === 'simple'
      ? [a, 'el ancho a']
      : modo === 'doble'
        ? [d, 'la separación d']
        : [N * d, 'el ancho de la red, N·d'];
  const F = fresnel(W, cual, f.ref, L);
  // The first test asks the lab and not `modo`, because a grating with one slit has already been
  // turned into 'simple' by then.
  const avisos = [
    lab.val('dmod') === 'red' && N === 1
      ? 'Con una sola rendija iluminada no hay red: los órdenes aparecen a partir de dos.'
      : null,
    F.aviso,
    ...todos.avisos,
    muchos
      ? 'Caben tantos órdenes dentro del encuadre que no se distinguen uno a uno: cada tira de la pantalla enseña el promedio de la luz que le llega, que es lo que vería un sensor.'
      : null,
  ];
  const curvas = representantes(f).map(
    ({ nm }, k): ObjetoPlano =>
      linea(`c${k}`, curva(r, nm, ymax, muchos), colorDe(nm, T), {
        grosor: muchos ? 1 : 2,
        nombre: f.luces.length > 1 ? `λ = ${cif(nm, 6)} nm` : 'I/I₀',
      }),
  );
  // The same slits computed as a single one, at the reference wavelength. It never takes the
  // coarse path, since its own peaks are few even when the orders are many.
  const envolvente: ObjetoPlano[] =
    modo === 'simple'
      ? []
      : [
          linea('env', curva({ ...r, modo: 'simple' }, f.ref, ymax, false), T.s, {
            grosor: 1.4,
            estilo: 'dash',
            nombre: 'una sola rendija',
          }),
        ];
  // The view leaves 3% to each side, while the band below spans exactly -X to X. In `claveVista` X
  // is rounded to half powers of two, so small changes keep the key: from about 13.5 to 19 mm it
  // is 8, and at 20 mm it becomes 9.
  return {
    resultados: [...suyas.chips, F.chip, ...todos.chips],
    pasos: [...suyas.pasos, ...todos.pasos],
    aviso: avisos.filter(Boolean).join(' ') || undefined,
    tabla: tabla(r, f),
    objetos: [...envolvente, ...curvas],
    vista: { x0: -1.03 * X, x1: 1.03 * X, y0: -0.1, y1: 1.14 },
    claveVista: `${modo}|${Math.round(2 * Math.log2(X))}`,
    opcionesPlano: {
      ejes: true,
      rejilla: true,
      menor: true,
      reglas: false,
      xlab: 'y en la pantalla (mm)',
      ylab: 'I/I₀',
    },
    // in the plane itself the numbers of its axis would lie on it
    grafica: {
      vista: { x0: -X, x1: X, y0: 0, y1: 1 },
      objetos: [bandaDe(ilumina(r, f.luces, ymax), X)],
      opciones: { ejes: false, rejilla: false, menor: false },
    },
  };
}
