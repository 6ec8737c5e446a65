/*
 * Declares the form of the lab: its tabs, the fields of each one and the help beside them. Small
 * builders make the fields that recur, and the tabs spread or list their results. The keys are the
 * contract with the readers in `lee.ts`, which look values up by the same strings, so a key
 * renamed here must be renamed there. Labels that depend on the chosen axis are functions of the
 * lab's current fields, evaluated through `variableDe`. The `as const satisfies` form checks the
 * shape and still keeps the literal keys in the type.
 */
import type { CampoLab, MetaLab } from '../../regions/lab/tipos';
import { type Campos, escritaEn, variableDe } from './variable';

/** A curve whose label follows the variable that the axis asks for. */
const curva = <K extends string>(k: K, letra: 'f' | 'g', def: string, ayuda: string, ph = def) =>
  ({
    k,
    rot: escritaEn('x', letra),
    // `rot` is fixed in x, while this one is worked out from the current fields, so the label
    // changes when another axis calls for a function of y.
    rotDin: (lab: Campos) => escritaEn(variableDe(lab), letra),
    tipo: 'txt',
    def,
    ph,
    ancho: 'medio',
    ayuda,
  }) as const satisfies CampoLab;

/**
 * The same kind of field without a dynamic label, for tabs whose curve stays in x whatever the
 * axis. `pappus`, for one, asks `comun` for the variable x outright.
 */
const enX = <K extends string>(k: K, letra: 'f' | 'g', def: string) =>
  ({ k, rot: escritaEn('x', letra), tipo: 'txt', def, ph: def, ancho: 'medio' }) as const satisfies CampoLab;

/**
 * The limits are text like the other fields, so an expression can be typed. `comun` reads them
 * both as numbers and as written, the latter to print them at the integral sign.
 */
const desde = { k: 'a', rot: 'desde', def: '0', ancho: 'corto' } as const satisfies CampoLab;
const hasta = { k: 'b', rot: 'hasta', def: '4', ancho: 'corto' } as const satisfies CampoLab;

/**
 * Blank by default, which `angulo` reads as 360. A value of 0 or less is drawn as 1° and one over
 * 360 as the full turn, each with a notice.
 */
const th = {
  k: 'th',
  rot: 'θ (°)',
  def: '',
  ph: '360',
  ancho: 'corto',
  ayuda: 'Cuánto se abre el sólido en el dibujo. El volumen es siempre el de la vuelta entera.',
} as const satisfies CampoLab;

/**
 * Blank means the middle, (a + b) / 2, which is 2 for the default limits 0 and 4. A cut outside
 * the interval falls back to the same place, and `vista` says so.
 */
const tc = {
  k: 'tc',
  rot: 'corte en x =',
  rotDin: (lab: Campos) => `corte en ${variableDe(lab)} =`,
  def: '',
  ph: 'medio',
  ancho: 'corto',
  ayuda: 'Dónde se dibuja la rebanada verde. En blanco, a mitad del intervalo.',
} as const satisfies CampoLab;

/**
 * The first item of each pair is the value that `leeEje` switches on. There the vertical line is
 * the default branch, so a new value added here without its own case would silently be read as x =
 * c.
 */
const EJES = [
  ['x', 'el eje X'],
  ['y', 'el eje Y'],
  ['h', 'una horizontal y = c'],
  ['v', 'una vertical x = c'],
] as const;
/**
 * The slanted line is offered only where `eje` is called with `oblicua`, which is the Pappus tab.
 * Its cross-check by discs or shells is skipped for such an axis.
 */
const CON_OBLICUA = [...EJES, ['o', 'una recta y = m·x + q']] as const;

/** The four fields of an axis, under keys that begin with `P`. */
const eje = <P extends string>(P: P, def: string, oblicua = false) => {
  // Builds a visibility test for the given axis kinds. A selector with no stored value counts as
  // its default: with `ec` unset and the default 'y', `es('h', 'v')` is false and the field for c
  // stays hidden.
  const es =
    (...tipos: string[]) =>
    ({ campos }: Campos): boolean =>
      tipos.includes(campos[P] ?? def);
  // The suffixes c, m and q are the ones `leeEje` appends to the prefix. Each tab passes its own
  // prefix, so the axes are chosen apart and can start differently: shells begin with Y, the
  // others here with X. The slope and intercept fields exist in every tab that uses this builder,
  // but they show only for 'o'.
  return [
    {
      k: P,
      rot: 'girar alrededor de',
      tipo: 'sel',
      def,
      ancho: 'medio',
      opciones: oblicua ? CON_OBLICUA : EJES,
      ayuda:
        'El eje de giro no tiene por qué ser un eje de coordenadas: y = c y x = c son el mismo cálculo con la recta movida, y ahí es donde se pierde medio curso.',
    },
    {
      k: `${P}c`,
      rot: 'c',
      // The field is visible just for 'h' and 'v', so whatever is not vertical here is the
      // horizontal y = c.
      rotDin: (lab: Campos) => (es('v')(lab) ? 'x =' : 'y ='),
      def: '1',
      ancho: 'corto',
      si: es('h', 'v'),
      ayuda: 'La recta alrededor de la cual gira la región.',
    },
    {
      k: `${P}m`,
      rot: 'm',
      def: '1',
      ancho: 'corto',
      si: es('o'),
      ayuda: 'Pendiente de la recta oblicua y = m·x + q.',
    },
    {
      k: `${P}q`,
      rot: 'q',
      def: '0',
      ancho: 'corto',
      si: es('o'),
      ayuda: 'Corte con el eje Y de la recta oblicua.',
    },
  ] as const satisfies readonly CampoLab[];
};

/**
 * The fields are listed in each tab by reference or by spread, so a change to `desde`, `hasta`,
 * `th` or `tc` reaches all the tabs that use it. The curve `gc` of the shells has a key apart from
 * `g` because its default is blank, which `comun` turns into no second curve, whereas `g` starts
 * as x/2.
 */
export const meta = {
  id: 'revolucion',
  titulo: 'Sólidos de revolución',
  corto: 'Revolución',
  desc: 'Discos, arandelas, capas cilíndricas, Pappus y el área de la superficie, con el sólido en 3D abriéndose de 0 a 360° y la rebanada representativa moviéndose por el intervalo',
  icono: 'fa-solid fa-compact-disc',
  grupo: 'Cálculo',
  orden: 13,
  w: 660,
  pestanas: [
    {
      id: 'discos',
      nombre: 'Discos',
      ayuda:
        'Se corta PERPENDICULAR al eje: cada rebanada es un disco macizo de radio |f − k| y grosor du, así que V = π ∫ (f − k)² du. Mueve θ para abrir el sólido y ver los discos por dentro.',
      busca: 'volumen sólido de revolución integral definida',
      dibujo: '3d',
      campos: [
        curva(
          'f',
          'f',
          'sqrt(x)',
          'La curva que genera el sólido. Se escribe como en la hoja: sin asteriscos, 6x^2 vale.',
        ),
        desde,
        hasta,
        ...eje('ed', 'x'),
        th,
        tc,
      ],
    },
    {
      id: 'arandelas',
      nombre: 'Arandelas',
      ayuda:
        'Dos curvas, y la rebanada tiene agujero: V = π ∫ (R² − r²) du. OJO: el radio exterior es el que está MÁS LEJOS del eje, no el de la función mayor.',
      busca: 'volumen entre dos curvas anillos',
      dibujo: '3d',
      campos: [
        curva('f', 'f', 'sqrt(x)', 'La curva de fuera (la que está más lejos del eje, normalmente).'),
        curva('g', 'g', 'x/2', 'La otra curva. La región es lo que queda entre las dos.'),
        desde,
        hasta,
        ...eje('ea', 'x'),
        th,
        tc,
      ],
    },
    {
      id: 'capas',
      nombre: 'Capas',
      ayuda:
        'Se corta PARALELO al eje: cada franja, al girar, barre un TUBO de radio |u − k|, altura |f − g| y grosor du. V = 2π ∫ |u − k|·|f − g| du. Es el método que salva los ejercicios donde despejar la inversa es un castigo.',
      busca: 'cascarones cilíndricos volumen tubos',
      dibujo: '3d',
      campos: [
        curva('f', 'f', 'sqrt(x)', 'La curva de arriba.'),
        {
          ...curva('gc', 'g', '', 'La curva de abajo. En blanco significa g = 0, es decir, el eje X.'),
          // A blank curve is the zero function, whose graph is the X axis for a function of x and
          // the Y axis for a function of y. The hint therefore follows the variable, as the label
          // does.
          phDin: (lab) => `0 (el eje ${variableDe(lab).toUpperCase()})`,
          ayudaDin: (lab) =>
            `La curva de abajo. En blanco significa g = 0, es decir, el eje ${variableDe(lab).toUpperCase()}.`,
        },
        desde,
        hasta,
        ...eje('ec', 'y'),
        th,
        tc,
      ],
    },
    {
      id: 'comparar',
      nombre: 'Discos ⇄ capas',
      ayuda:
        'El mismo sólido (la región bajo y = f(x) entre a y b, girando alrededor de la vertical x = k) por dos caminos. Por capas sale en dos líneas; por discos hay que despejar antes x en función de y. Los dos números tienen que coincidir, y si la inversa no se puede despejar, aquí se dice.',
      busca: 'comparar métodos función inversa',
      dibujo: '3d',
      campos: [
        enX('f', 'f', 'sqrt(x)'),
        desde,
        hasta,
        {
          k: 'kv',
          rot: 'eje vertical x =',
          def: '0',
          ancho: 'corto',
          ayuda:
            'Tiene que quedar fuera del intervalo [a, b]: si el eje lo parte, las dos mitades barren el mismo sitio.',
        },
        th,
        tc,
      ],
    },
    {
      id: 'pappus',
      nombre: 'Pappus',
      ayuda:
        'V = 2π·d̄·A, con A el área de la región y d̄ la distancia de su CENTROIDE al eje. Es un testigo que no comparte nada con los otros métodos. Y es el único que vale con un eje oblicuo, donde una franja no barre ni un disco ni un tubo.',
      busca: 'teorema de Pappus Guldin centroide centro de masa',
      dibujo: '3d',
      campos: [enX('f', 'f', 'sqrt(x)'), enX('g', 'g', 'x/2'), desde, hasta, ...eje('ep', 'x', true), th],
    },
    {
      id: 'superficie',
      nombre: 'Superficie',
      ayuda:
        'El ÁREA de la piel del sólido, no su volumen: S = 2π ∫ ρ·√(1 + f′²) du. Es Pappus otra vez, pero de una curva: cada trocito de arco barre una tira de anchura 2π·ρ.',
      busca: 'área de una superficie de revolución',
      dibujo: '3d',
      campos: [enX('f', 'f', 'sqrt(x)'), desde, hasta, ...eje('es', 'x'), th, tc],
    },
  ],
} as const satisfies MetaLab;
