/*
 * Shows the visible lines that an element gives, as a picture above a continuous strip for
 * comparison, with chips, a table and, for hydrogen, Balmer's calculation. `espectros` fetches the
 * lines once and takes the strongest intensity as the common scale of picture, table and labels.
 * `luzDe` turns the lines into a function from wavelength to light, and `banda` samples such a
 * function into an image one pixel high. The x axis is the wavelength in nm, so picture, labels
 * and ticks fall into line without conversion.
 */
import { ColorOnda } from '../../math/fisica/color-onda';
import { Espectros, type Raya } from '../../math/fisica/espectros';
import { type ChipLab, LabRegion, type ObjetoPlano, type PasoLab, type ResultadoLab } from '../../regions/lab';
import { linea, SIN_EJES, texto } from '../comun';
import type { OpticaLab } from '.';
import type { ColoresOptica } from './comun/colores';
import { MUDO } from './comun/elementos';
import { tamanoDe } from './comun/escena';
import { letraDe } from './luz/fuentes';

const { cif, cifTex } = LabRegion;
const { VIS0, VIS1 } = ColorOnda;

/** The picture of a spectrum: so many columns, and a line so wide in nm. */
const [COLUMNAS, ANCHO] = [1000, 1.1];
/** Weak lines are seen too: a film answers so. */
const PELICULA = 0.55;

const banda = (id: string, y0: number, y1: number, luz: (nm: number) => readonly number[]): ObjetoPlano => {
  const rgba = new Uint8ClampedArray(4 * COLUMNAS);
  for (let i = 0; i < COLUMNAS; i++) {
    // The half step samples the middle of a column, so that the colours are not shifted by half a
    // column against the axis.
    const nm = VIS0 + ((VIS1 - VIS0) * (i + 0.5)) / COLUMNAS;
    rgba.set(ColorOnda.aBytes(luz(nm)), 4 * i);
    rgba[4 * i + 3] = 255;
  }
  const comunes = { seleccionable: false, leyenda: false };
  return { id, tipo: 'imagen', x0: VIS0, x1: VIS1, y0, y1, rgba, ancho: COLUMNAS, alto: 1, ...comunes };
};

/** The light of the lines at a wavelength, each as a narrow bell. */
function luzDe(rayas: readonly Raya[], mayor: number): (nm: number) => number[] {
  return (nm) => {
    const suma = [0, 0, 0];
    for (const r of rayas) {
      const lejos = (nm - r.nm) / ANCHO;
      // Three widths are 3.3 nm, where the bell has fallen to exp(-18), about 1.5e-8: leaving the
      // line out there cannot be seen.
      if (Math.abs(lejos) > 3) continue;
      // The exponent lifts weak lines: one with 1 % of the strongest gets 0.01 ** 0.55 = 0.079,
      // times 1.6 = 0.127 at its centre. The bell falls to half about 0.65 nm from there.
      const I = 1.6 * (r.I / mayor) ** PELICULA * Math.exp(-0.5 * (2 * lejos) ** 2);
      // The colour is that of the line, not of the column, so a line has one hue across its width;
      // where lines overlap their light adds up.
      for (const [k, c] of ColorOnda.rgbLineal(r.nm).entries()) suma[k]! += c * I;
    }
    return suma;
  };
}

/** The colour that all lines together have for the eye. */
function juntas(rayas: readonly Raya[]): string {
  // The plain intensities count here, without the exponent of `luzDe`: a line of 1 % adds 1 %, or
  // weak lines would tint the sum too much.
  const suma = [0, 0, 0];
  for (const r of rayas) for (const [k, c] of ColorOnda.rgbLineal(r.nm).entries()) suma[k]! += c * r.I;
  return ColorOnda.cssGamma(suma, Math.max(...suma));
}

/** Rydberg's constant for hydrogen, in 1/m; lines of the table stand in air. */
const [RYDBERG, AIRE] = [1.0967758e7, 1.00028];

/** The visible lines of hydrogen, by the formula that Balmer found. */
function balmer(rayas: readonly Raya[]): PasoLab[] {
  return [3, 4, 5, 6].map((n) => {
    // For n = 3 the bracket is 5/36 and the wavelength in vacuum 656.47 nm; divided by the index
    // of air it becomes 656.29 nm, which can be compared with the table.
    const nm = 1e9 / (RYDBERG * (1 / 4 - 1 / n ** 2)) / AIRE;
    // The note names the table's line nearest to the computed one. The list must not be empty, as
    // `reduce` has no start value here.
    const r = rayas.reduce((a, b) => (Math.abs(b.nm - nm) < Math.abs(a.nm - nm) ? b : a));
    return {
      tex: `\\frac{1}{\\lambda} = R\\left(\\frac{1}{2^2} - \\frac{1}{${n}^2}\\right) \\;\\Rightarrow\\; \\lambda = ${cifTex(nm, 5)}\\ \\text{nm}`,
      nota: `El electrón baja del nivel ${n} al 2: la raya de ${cif(r.nm, 5)} nm (${ColorOnda.nombre(r.nm)}).`,
    };
  });
}

/** How wide the name of a line is, in pixels. */
const ROTULO = 32;
/**
 * At most nine names are written, and none for lines below 1 % of the strongest.
 */
const [MAX_ROTULOS, DEBIL] = [9, 0.01];

/** The names of the strongest lines that stand apart. */
function rotulos(rayas: readonly Raya[], mayor: number, aparte: number, T: ColoresOptica): ObjetoPlano[] {
  const puestas: number[] = [];
  // From the strongest down, so that of two names that would collide the stronger keeps its place.
  // `toSorted` works on a copy, and the table keeps its order.
  for (const { nm, I } of rayas.toSorted((a, b) => b.I - a.I)) {
    // The lines that follow are no stronger, so the search can end here.
    if (I < DEBIL * mayor) break;
    if (puestas.length < MAX_ROTULOS && puestas.every((p) => Math.abs(p - nm) > aparte)) puestas.push(nm);
  }
  return puestas.map((nm, k) =>
    texto(`r${k}`, [nm, 1], cif(nm, 4), letraDe(nm, T), { ...MUDO, align: 'center', dx: 0, dy: 9, size: 11 }),
  );
}

/** The light that an element gives when it is hot or in a lamp. */
export function espectros(lab: OpticaLab, T: ColoresOptica): ResultadoLab {
  const elegido = lab.val('elem');
  // `Object.hasOwn` keeps inherited names such as `toString` from passing for an element; whatever
  // is not in the table falls back to hydrogen.
  const simbolo = Object.hasOwn(Espectros.ELEMENTOS, elegido) ? elegido : 'H';
  const { nombre } = Espectros.ELEMENTOS[simbolo]!;
  const rayas = Espectros.rayas(simbolo, { iones: lab.val('iones') === '1' });
  const mayor = Math.max(...rayas.map((r) => r.I));
  // The maximum comes from this same list, so exact equality finds its line; of several equal ones
  // the first is taken.
  const fuerte = rayas.find((r) => r.I === mayor)!;
  const color = juntas(rayas);
  const chips: ChipLab[] = [
    { rot: 'elemento', txt: `${nombre} (${simbolo})`, clase: 'ok' },
    { rot: 'rayas visibles', txt: String(rayas.length) },
    { rot: 'la más intensa', txt: `${cif(fuerte.nm, 6)} nm, ${ColorOnda.nombre(fuerte.nm)}` },
  ];
  const x = (nm: number, y0: number, y1: number): [number, number][] => [
    [nm, y0],
    [nm, y1],
  ];
  // The label spacing turns 32 pixels into nm by the width of the drawing: 400 nm over 800 pixels
  // would give 16 nm.
  return {
    resultados: chips,
    pasos: simbolo === 'H' ? balmer(rayas) : [],
    nota: 'Cada elemento tiene sus rayas, y ningún otro las mismas: por ellas se sabe de qué están hechas las estrellas. Las intensidades son orientativas: dependen de la lámpara.',
    tabla: {
      dadas: [],
      cab: ['λ (nm)', 'color', 'intensidad (% de la mayor)', 'átomo'],
      filas: rayas.map((r) => [
        cif(r.nm, 6),
        ColorOnda.nombre(r.nm),
        cif(Number(((100 * r.I) / mayor).toPrecision(3)), 3),
        r.esp === 'I' ? 'neutro' : 'ion',
      ]),
    },
    objetos: [
      banda('rayas', 0.42, 1, luzDe(rayas, mayor)),
      banda('arco', 0.1, 0.3, (nm) => ColorOnda.rgbLineal(nm)),
      ...rotulos(rayas, mayor, (ROTULO * (VIS1 - VIS0)) / tamanoDe(lab)[0], T),
      texto('t1', [VIS0, 1.26], `la luz del ${nombre}`, T.tinta, { ...MUDO, dx: 0, dy: 0, size: 13 }),
      linea(
        'muestra',
        [
          [VIS1 - 46, 1.26],
          [VIS1, 1.26],
        ],
        color,
        { grosor: 14, nombre: 'su color a simple vista', encuadrar: false },
      ),
      texto('t3', [VIS1 - 58, 1.26], 'su color, todo junto:', T.s, { ...MUDO, align: 'right', dx: 0, dy: 0, size: 11 }),
      texto('t2', [VIS0, 0.36], 'la luz blanca, para comparar (λ en nm)', T.s, { ...MUDO, dx: 0, dy: 0, size: 11 }),
      ...[400, 450, 500, 550, 600, 650, 700, 750].flatMap((nm) => [
        linea(`g${nm}`, x(nm, 0.07, 0.1), T.s, { ...MUDO, grosor: 1 }),
        texto(`gt${nm}`, [nm, 0.02], `${nm}`, T.s, { ...MUDO, align: 'center', dx: 0, dy: 0, size: 11 }),
      ]),
    ],
    vista: { x0: VIS0 - 8, x1: VIS1 + 8, y0: -0.06, y1: 1.38 },
    opcionesPlano: SIN_EJES,
  };
}
