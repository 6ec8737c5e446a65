/*
 * Declares the forms of three tabs on the wave nature and colour of light: apertures, slits and
 * gratings, and emission spectra. The first two offer the same light sources, a single wavelength,
 * white light or a lamp, while the third lists the elements themselves. Fields that make sense
 * only for some choices carry a condition built by es, which asks the lab for the current value.
 * The lists of lamps and elements are built once, when the module loads.
 */
import { Espectros } from '../../../math/fisica/espectros';
import type { LabRegion } from '../../../regions/lab';
import type { CampoLab, PestanaLab } from '../../../regions/lab/tipos';
import { LAMPARAS } from '../luz/fuentes';

type Lab = Pick<LabRegion, 'val'>;
/**
 * Gives back a condition and not an answer: the field is read each time the form asks, so it
 * follows the user's choice. Several values mean "any of these", and with none the condition is
 * never met.
 */
const es =
  (k: string, ...valores: string[]) =>
  (lab: Lab): boolean =>
    valores.includes(lab.val(k));

const { ELEMENTOS, ORDEN } = Espectros;
/**
 * Each lamp symbol must have an entry in ELEMENTOS. The "!" only silences the compiler; a symbol
 * without one would throw while the module loads.
 */
const DE_LAMPARA = LAMPARAS.map((s) => [s, `lámpara de ${ELEMENTOS[s]!.nombre}`] as const);
/**
 * The value 'una' is what the conditions on alam and dlam look for: white light and the lamps
 * bring their own wavelengths, so the field is hidden for them.
 */
const LUZ = [
  ['una', 'un color: escribe su λ'],
  ['blanca', 'luz blanca'],
] as const;

/**
 * With D = 0.1 mm, L = 2 m and λ = 632.8 nm, the first dark ring has a radius of 1.22 · λL/D ≈
 * 15.4 mm, far larger than the hole itself. The circle and the rectangle keep their sizes under
 * separate keys, so going from one shape to the other loses neither.
 */
export const aberturas = {
  id: 'aberturas',
  nombre: 'Aberturas',
  busca: 'difracción abertura circular rectangular Airy disco anillo Rayleigh resolución telescopio agujero',
  ayuda:
    'La luz pasa por un agujero muy pequeño y se abre: en la pantalla no se ve el agujero, sino su patrón de difracción. Cuanto menor el agujero, mayor la mancha.',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  alto: true,
  iguales: true,
  campos: [
    {
      k: 'afor',
      rot: 'abertura',
      tipo: 'sel',
      def: 'circ',
      opciones: [
        ['circ', 'circular'],
        ['rect', 'rectangular'],
      ],
    },
    { k: 'aD', rot: 'diámetro D (mm)', def: '0.1', si: es('afor', 'circ') },
    { k: 'aa', rot: 'ancho a (mm)', def: '0.1', si: es('afor', 'rect') },
    { k: 'ab', rot: 'alto b (mm)', def: '0.2', si: es('afor', 'rect') },
    { k: 'aL', rot: 'distancia a la pantalla L (m)', def: '2' },
    { k: 'afu', rot: 'luz', tipo: 'sel', def: 'una', opciones: [...LUZ, ...DE_LAMPARA] },
    { k: 'alam', rot: 'longitud de onda λ (nm)', def: '632.8', si: es('afu', 'una') },
    {
      k: 'aexp',
      rot: 'exposición',
      tipo: 'sel',
      def: '8',
      ayuda: 'Los anillos son mucho más débiles que el centro: con más exposición se ven, y el centro se quema.',
      opciones: [
        ['1', 'justa para el centro'],
        ['3', '3 veces más'],
        ['8', '8 veces más'],
        ['30', '30 veces más'],
      ],
      // The logarithmic scale already brings out the weak rings, so the exposure applies only
      // while it is off.
      si: (lab: Lab) => lab.val('alog') !== '1',
    },
    { k: 'alog', rot: 'escala logarítmica', tipo: 'chk', def: '0' },
    { k: 'ahalo', rot: 'resplandor del centro', tipo: 'chk', def: '1', si: (lab: Lab) => lab.val('alog') !== '1' },
  ],
} as const satisfies PestanaLab;

/**
 * This and sinRed divide the three modes of dmod between them. A new mode has to be added to one
 * of the two, or no field for the slit width would show.
 */
const enRed = es('dmod', 'red');
const sinRed = es('dmod', 'simple', 'doble');
/**
 * The type parameter keeps the key as a literal, which a plain string parameter would lose.
 */
const numero = <K extends string>(k: K, rot: string, def: string, si: (lab: Lab) => boolean) =>
  ({ k, rot, def, si }) as const satisfies CampoLab;

/**
 * Young's slits open with fringes λL/d = 632.8 nm · 2 m / 200 µm ≈ 6.3 mm apart. As d/a = 200/40 =
 * 5, the fifth maximum falls on a zero of the envelope and is missing. The grating has its own
 * width and spacing keys because its useful sizes are much smaller.
 */
export const difraccion = {
  id: 'difraccion',
  nombre: 'Rendijas y redes',
  busca: 'difracción interferencia Young doble rendija red franjas máximos órdenes envolvente experimento',
  ayuda:
    'La luz que pasa por una rendija, por dos o por muchas, vista en una pantalla lejana. Arriba la intensidad, abajo lo que se ve.',
  dibujo: 'plano',
  dibujoAntes: true,
  grafica: true,
  iguales: false,
  campos: [
    {
      k: 'dmod',
      rot: 'la luz pasa por',
      tipo: 'sel',
      def: 'doble',
      opciones: [
        ['simple', 'una rendija'],
        ['doble', 'dos rendijas (Young)'],
        ['red', 'una red de rendijas'],
      ],
    },
    numero('ra', 'ancho de cada rendija a (µm)', '40', sinRed),
    numero('rd', 'separación d, entre centros (µm)', '200', es('dmod', 'doble')),
    numero('ga', 'ancho de cada rendija a (µm)', '3', enRed),
    numero('gd', 'periodo de la red d (µm)', '10', enRed),
    numero('gN', 'rendijas iluminadas N', '50', enRed),
    { k: 'dL', rot: 'distancia a la pantalla L (m)', def: '2' },
    { k: 'dfu', rot: 'luz', tipo: 'sel', def: 'una', opciones: [...LUZ, ...DE_LAMPARA] },
    { k: 'dlam', rot: 'longitud de onda λ (nm)', def: '632.8', si: es('dfu', 'una') },
  ],
} as const satisfies PestanaLab;

/**
 * ORDEN fixes both which elements are offered and their sequence. Each symbol in it needs an entry
 * in ELEMENTOS, and 'H' must stay among them because it is the default.
 */
export const espectros = {
  id: 'espectros',
  nombre: 'Espectros',
  busca: 'espectro de emisión rayas elemento lámpara Balmer hidrógeno sodio neón análisis espectral estrellas',
  ayuda:
    'La luz de un gas encendido, separada en sus colores: no es un arcoíris, sino unas pocas rayas, y cada elemento tiene las suyas.',
  dibujo: 'plano',
  dibujoAntes: true,
  iguales: false,
  campos: [
    {
      k: 'elem',
      rot: 'elemento',
      tipo: 'sel',
      def: 'H',
      opciones: ORDEN.map((s) => [s, `${ELEMENTOS[s]!.nombre} (${s})`] as const),
    },
    { k: 'iones', deVista: false, rot: 'también las rayas de sus iones', tipo: 'chk', def: '0' },
  ],
} as const satisfies PestanaLab;
