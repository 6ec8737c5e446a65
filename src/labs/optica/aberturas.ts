/*
 * Works out what light makes on a screen after passing a small round or rectangular hole.
 * `aberturas` reads the hole and the source, builds the pattern of the reference wavelength, and
 * lets that pattern set how much of the screen is shown. The picture adds up the colours of the
 * source, while the profile, the marks and the worked steps come from the same patterns and so
 * agree with it. Lengths are metres in the calculation and millimetres in what is drawn or
 * written; the change is made by factors of 1000 along the way.
 */
import type { P2 } from '../../kits/plano/tipos';
import { ColorOnda } from '../../math/fisica/color-onda';
import { Difraccion2D, type ImagenPantalla, type Patron } from '../../math/fisica/difraccion2d';
import {
  type ChipLab,
  type GraficaLab,
  LabRegion,
  type ObjetoPlano,
  type PasoLab,
  type ResultadoLab,
} from '../../regions/lab';
import { claveDe, linea, texto } from '../comun';
import type { OpticaLab } from '.';
import type { ColoresOptica } from './comun/colores';
import { MUDO } from './comun/elementos';
import { tamanoDe } from './comun/escena';
import { GRADOS } from './comun/vectores';
import { avisoInvisible, colorDe, type Fuente, fresnel, fuenteDe, representantes } from './luz/fuentes';

const { cif, cifTex } = LabRegion;
/**
 * Takes metres and writes millimetres with n significant digits: 0.0123456 is rounded to 12.346
 * before it is formatted. An infinite length stands for a dark line that never meets the screen,
 * so it gets words instead of a number.
 */
const mm = (m: number, n = 5): string =>
  Number.isFinite(m) ? `${cif(Number((1000 * m).toPrecision(n)), n)} mm` : 'fuera de la pantalla';
const tex = (x: number, n = 5): string => cifTex(Number(x.toPrecision(n)), n);

/** The picture is as fine as what shows it, up to so many pixels of height. */
const MAX_PIXELES = 800;

interface Abertura {
  forma: 'rect' | 'circ';
  /**
   * Sides in metres. A round hole has its diameter in both, so code that wants the larger side
   * needs no case of its own.
   */
  a: number;
  b: number;
  L: number;
}

function aberturaDe(lab: OpticaLab): Abertura {
  const forma = lab.val('afor');
  const L = lab.numeroEn('aL', 'm');
  if (forma === 'circ') {
    const D = lab.numeroEn('aD', 'mm') / 1000;
    return { forma, a: D, b: D, L };
  }
  return { forma, a: lab.numeroEn('aa', 'mm') / 1000, b: lab.numeroEn('ab', 'mm') / 1000, L };
}

/**
 * Wavelengths travel as nanometres and become metres here, the unit of the hole and of the
 * distance L.
 */
const patronDe = ({ forma, a, b, L }: Abertura, nm: number): Patron =>
  forma === 'circ'
    ? Difraccion2D.patronCirc({ D: a, lam: nm * 1e-9, L })
    : Difraccion2D.patronRect({ a, b, lam: nm * 1e-9, L });

/** The last picture of each card: a change of theme or of a name makes no new one. */
const ultimas = new WeakMap<OpticaLab, { clave: string; imagen: ImagenPantalla }>();

function imagenDe(
  lab: OpticaLab,
  A: Abertura,
  f: Fuente,
  X: number,
  [ancho, alto]: readonly [number, number],
): ImagenPantalla {
  const forma = ancho / alto;
  // Rows of the picture: a place 900 pixels high gets 800, a place 500 high gets 500.
  const n = Math.min(MAX_PIXELES, alto);
  // An exposure that is empty, zero or no number counts as 1.
  const [log, halo, expo] = [lab.val('alog') === '1', lab.val('ahalo') === '1', Number(lab.val('aexp')) || 1];
  // The key must hold whatever changes the picture; an input left out of it would leave an old
  // picture on the screen.
  const clave = JSON.stringify([A, f.luces, X, forma, n, log, halo, expo]);
  const antes = ultimas.get(lab);
  if (antes?.clave === clave) return antes.imagen;
  const imagen = Difraccion2D.imagenPantalla({
    X,
    Y: X / forma,
    pats: f.luces.map(({ nm }) => patronDe(A, nm)),
    colores: f.luces.map(({ nm }) => ColorOnda.rgbLineal(nm)),
    pesos: f.luces.map(({ peso }) => peso),
    n,
    expo,
    log,
    halo,
  });
  // One picture is kept for each card and replaced by the next; the weak map lets it go together
  // with the card.
  ultimas.set(lab, { clave, imagen });
  return imagen;
}

/** How wide the name of a mark is, in pixels. */
const NOMBRE = 58;

/** Where the light goes out, or shines again, along the axis: on both sides of the middle. */
type Marca = [en: number, rot: string];

const marcasDe = (p: Patron): Marca[] =>
  p.forma === 'circ'
    ? [
        [p.r1, '1.º'],
        [p.r2, '2.º'],
        [p.r3, '3.º'],
      ]
    : [
        [p.x1, '1.º'],
        [2 * p.x1, '2.º'],
        [3 * p.x1, '3.º'],
      ];

function marcas(p: Patron, X: number, ancho: number, T: ColoresOptica): ObjetoPlano[] {
  const todas = marcasDe(p);
  // The gap between the first two marks in pixels, with the window 2X mm wide. With zeros every 5
  // mm, X = 17.5 and a width of 700, it is 5 · 700 / 35 = 100, which leaves room for the long
  // name. Infinite zeros give NaN here, and so the short names.
  const largo = ((todas[1]![0] - todas[0]![0]) * 1000 * ancho) / (2 * X) > NOMBRE;
  return todas.flatMap(([en, corto], k) => {
    const rot = largo && !k ? '1.er cero' : corto;
    const x = 1000 * en;
    // Written as a negation so that infinite and NaN places are dropped along with those beyond
    // the edge.
    if (!(x < X)) return [];
    const raya = (signo: 1 | -1): ObjetoPlano =>
      linea(
        `mk${k}${signo}`,
        [
          [signo * x, 0],
          [signo * x, 1.04],
        ],
        T.w,
        { ...MUDO, grosor: 1, estilo: 'dot' },
      );
    // The line is drawn on both sides of the middle, the name on the right one alone.
    return [raya(1), raya(-1), texto(`mt${k}`, [x, 0.3], rot, T.w, { ...MUDO, size: 10.5, dx: 4, dy: 0 })];
  });
}

function perfil(A: Abertura, f: Fuente, ref: Patron, X: number, ancho: number, T: ColoresOptica): GraficaLab {
  const M = 600;
  const curvas = representantes(f).map(({ nm }, k) => {
    const p = patronDe(A, nm);
    // The profile runs along the x axis, so a rectangle needs just its factor in x and side b has
    // no say in the curve.
    const I = (x: number): number => (p.forma === 'circ' ? p.I(x) : p.fx(x));
    const pts = Array.from({ length: M + 1 }, (_, i): P2 => {
      const x = -X + (2 * X * i) / M;
      // x is in millimetres for the plot, but the pattern wants metres.
      return [x, I(x / 1000)];
    });
    return linea(`p${k}`, pts, colorDe(nm, T), { grosor: 2, nombre: `λ = ${cif(nm, 6)} nm` });
  });
  return {
    vista: { x0: -X, x1: X, y0: -0.12, y1: 1.15 },
    xlab: 'x en la pantalla (mm)',
    ylab: 'I/I₀',
    objetos: [...curvas, ...marcas(ref, X, ancho, T)],
  };
}

function textos(A: Abertura, p: Patron, ref: number): { chips: ChipLab[]; pasos: PasoLab[] } {
  const lam = ref * 1e-9;
  if (p.forma === 'circ') {
    // Held at 1 so that the arcsine is a number even when there is no dark ring. For D = 500 nm
    // and λ = 550 nm the sine would be 1.34: `hay` is then false, and both the angle and the step
    // for r₁ are left out.
    const th = Math.asin(Math.min(1, p.senRayleigh));
    const hay = p.senRayleigh < 1;
    return {
      chips: [
        { rot: 'radio del disco central', txt: mm(p.r1), clase: 'ok' },
        {
          rot: 'ángulo de Rayleigh',
          txt: hay ? `${cif(Number((th * GRADOS).toPrecision(4)), 4)}°` : 'no hay: el agujero es menor que la onda',
        },
        { rot: 'luz dentro del disco', txt: `${cif(100 * p.energiaCentral, 3)} %` },
        { rot: 'primer anillo claro', txt: `${mm(p.rAnillo, 4)}, ${cif(100 * p.IAnillo, 3)} % del centro` },
      ],
      pasos: [
        {
          tex: `\\operatorname{sen}\\theta_1 = 1{,}22\\,\\frac{\\lambda}{D} = 1{,}21967 \\cdot \\frac{${tex(ref)}\\ \\text{nm}}{${tex(1000 * A.a)}\\ \\text{mm}} = ${tex(p.senRayleigh)}`,
          nota: 'El primer anillo oscuro. Dos estrellas más juntas que este ángulo se ven como una: es el límite de un telescopio de diámetro D.',
        },
        ...(hay
          ? [
              {
                tex: `r_1 = L\\,\\tan\\theta_1 = ${tex(A.L)}\\ \\text{m} \\cdot ${tex(Math.tan(th))} = ${tex(1000 * p.r1)}\\ \\text{mm}`,
              },
            ]
          : []),
      ],
    };
  }
  // One step for one side: the sine of the first zero is λ over the side, 500 nm over 0.1 mm being
  // 0.005. When the zero has no finite place, the step ends by saying that the sine reaches 1 or
  // more.
  const paso = (eje: 'x' | 'y', letra: 'a' | 'b', lado: number, en: number): PasoLab => ({
    tex: `${letra}\\,\\operatorname{sen}\\theta_${eje} = \\lambda \\;\\Rightarrow\\; \\operatorname{sen}\\theta_${eje} = \\frac{${tex(ref)}\\ \\text{nm}}{${tex(1000 * lado)}\\ \\text{mm}} = ${tex(lam / lado)}${Number.isFinite(en) ? `,\\quad ${eje}_1 = ${tex(1000 * en)}\\ \\text{mm}` : ' \\ge 1'}`,
  });
  return {
    chips: [
      { rot: 'mancha central: ancho', txt: mm(2 * p.x1), clase: 'ok' },
      { rot: 'mancha central: alto', txt: mm(2 * p.y1), clase: 'ok' },
      { rot: 'primer máximo de al lado', txt: `${cif(100 * p.secundario, 3)} % del centro` },
    ],
    pasos: [
      paso('x', 'a', A.a, p.x1),
      {
        ...paso('y', 'b', A.b, p.y1),
        nota: 'El lado más largo de la abertura da el lado más corto de la mancha.',
      },
    ],
  };
}

/** Half of the screen: a few rings, or the larger side of the patch. */
function mitad(A: Abertura, p: Patron, forma: number): number {
  // Half the width in metres; half the height is this over `forma`. A round pattern gets 3.6 r₁
  // along the longer side of the window. For a rectangle the larger of the two needs wins, so at
  // least 3.5 zeros fit both across and upwards.
  const lado = p.forma === 'circ' ? 3.6 * p.r1 * Math.min(1, forma) : Math.max(3.5 * p.x1, 3.5 * forma * p.y1);
  // Patterns without a finite zero, and very wide ones, stop at three times the distance to the
  // screen.
  return Math.min(Number.isFinite(lado) ? lado : Infinity, 3 * A.L);
}

/** Light through a small hole, round or with corners: the screen and its profile. */
export function aberturas(lab: OpticaLab, T: ColoresOptica): ResultadoLab {
  const A = aberturaDe(lab);
  const f = fuenteDe(lab, 'afu', 'alam');
  const ref = patronDe(A, f.ref);
  const [ancho, alto] = tamanoDe(lab);
  const forma = ancho / alto;
  const imagen = imagenDe(lab, A, f, mitad(A, ref, forma), [ancho, alto]);
  // The size comes from the picture itself, so that the view and the image cover the same
  // millimetres.
  const [X, Y] = [1000 * imagen.X, 1000 * imagen.Y];
  const vista = { x0: -X, x1: X, y0: -Y, y1: Y };
  const F = fresnel(Math.max(A.a, A.b), A.forma === 'circ' ? 'el diámetro D' : 'el lado mayor', f.ref, A.L);
  const { chips, pasos } = textos(A, ref, f.ref);
  // Empty notices are dropped before joining, and when nothing is left `aviso` is undefined rather
  // than an empty text.
  return {
    resultados: [...chips, F.chip, { rot: 'fuente', pide: false, txt: f.nombre }],
    pasos,
    aviso: [F.aviso, avisoInvisible(f)].filter(Boolean).join(' ') || undefined,
    nota:
      f.clase === 'blanca'
        ? `Con luz blanca cada color hace su propia mancha, mayor la roja que la azul: el centro sale blanco y los bordes, de colores. Las cifras son para λ = ${cif(f.ref, 5)} nm.`
        : undefined,
    objetos: [
      {
        id: 'pantalla',
        tipo: 'imagen',
        x0: -X,
        x1: X,
        y0: -Y,
        y1: Y,
        rgba: imagen.rgba,
        ancho: imagen.ancho,
        alto: imagen.alto,
        seleccionable: false,
        leyenda: false,
        nombre: 'pantalla',
      },
    ],
    vista,
    // nothing is dragged here: the picture always fills its place
    claveVista: claveDe(vista),
    opcionesPlano: { ejes: false, rejilla: false, menor: false, reglas: true },
    grafica: perfil(A, f, ref, X, ancho, T),
  };
}
