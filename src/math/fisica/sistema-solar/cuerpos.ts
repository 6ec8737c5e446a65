/**
 * Turns compact rows of figures into a catalogue of the Sun, its planets, the dwarf planets and
 * their moons. A row is a tuple whose meaning rests on position alone; `cuerpo` takes the kind and
 * the parent first and then maps rows to records, deriving metres from kilometres so that the two
 * cannot disagree. The groups are built once, when the module loads, and the last list joins them,
 * sharing the same objects. Bodies are linked by name, so the parent given to a moon must match
 * the `nombre` of its planet letter for letter, accents included.
 */
export interface CuerpoSolar {
  nombre: string;
  /**
   * One of `estrella`, `planeta`, `planeta enano` or `luna`. The type is a plain string, so the
   * compiler will not notice a misspelt one.
   */
  tipo: string;
  /** The body that it orbits. */
  padre: string | null;
  /** In kg. */
  masa: number;
  /** Mean radius, in m and in km. */
  radio: number;
  /**
   * The figure that the row states; `radio` is 1000 times this, so the Earth's 6371 becomes
   * 6,371,000 m.
   */
  radioKm: number;
  /** Semi-major axis, in m and in km. */
  semieje: number;
  /**
   * Measured from the parent: the Moon has 384,400, its distance from the Earth and not from the
   * Sun. It is 0 for the Sun, which orbits nothing here.
   */
  semiejeKm: number;
  /**
   * 0 is a circle, and the closest approach is semieje · (1 − excentricidad). Mercury comes as
   * near as 0.3871 · (1 − 0.2056) ≈ 0.3075 astronomical units.
   */
  excentricidad: number;
  /** Sidereal, in days; negative for a moon that goes the other way round. */
  periodo: number;
  /** Sidereal, in hours; negative for a body that turns the other way round. */
  rotacion: number | null;
  /** Of its axis, in degrees. */
  inclinacion: number | null;
  /** Mean temperature, in K. */
  temperatura: number | null;
  /**
   * How many are known, not how many are listed: Saturn has 274 here and seven rows in `LUNAS`. It
   * is 0 when the row leaves it out, as for Venus or Ceres.
   */
  lunas: number;
  /** With its date, since the count changes. */
  lunasTxt?: string;
  /**
   * The year of its discovery; null for those known since antiquity, such as Saturn or the Moon.
   */
  anio: number | null;
  /**
   * A whole sentence in Spanish about the body, not a short nickname.
   */
  apodo: string;
}

/**
 * The astronomical unit in metres, exact by definition.
 */
export const UA = 149_597_870_700;
/**
 * The rows state kilometres, so distances given in astronomical units are multiplied by this one:
 * 0.38709927 gives Mercury about 57.9 million km. Using `UA` there would make `semieje` 1000 times
 * too large.
 */
const UA_KM = UA / 1000;

/**
 * The order is the contract. Many neighbours are plain numbers, so two that are swapped still
 * compile and only the figures come out wrong. A null means that no value is given, and it must
 * still hold its place. The last two may be left out, but a row with `lunasTxt` has to state
 * `lunas` before it.
 */
type Fila = readonly [
  nombre: string,
  masa: number,
  radioKm: number,
  semiejeKm: number,
  excentricidad: number,
  periodo: number,
  rotacion: number | null,
  inclinacion: number | null,
  temperatura: number | null,
  anio: number | null,
  apodo: string,
  lunas?: number,
  lunasTxt?: string,
];

/**
 * Taking the kind and the parent first leaves a function of one row, which can go straight into
 * `map`; the index that `map` also passes is ignored.
 */
const cuerpo =
  (tipo: string, padre: string | null) =>
  ([nombre, masa, radioKm, semiejeKm, ...resto]: Fila): CuerpoSolar => {
    // The default applies to a missing count only, while a null in the other places stays null and
    // reaches the record as it is.
    const [excentricidad, periodo, rotacion, inclinacion, temperatura, anio, apodo, lunas = 0, lunasTxt] = resto;
    // Spreading an undefined `lunasTxt` adds nothing, so the key is absent from the record rather
    // than present and undefined.
    return {
      nombre,
      tipo,
      padre,
      masa,
      radio: 1000 * radioKm,
      radioKm,
      semieje: 1000 * semiejeKm,
      semiejeKm,
      excentricidad,
      periodo,
      rotacion,
      inclinacion,
      temperatura,
      lunas,
      ...(lunasTxt && { lunasTxt }),
      anio,
      apodo,
    };
  };

/**
 * The zeros for distance, eccentricity and period say that it has no orbit in this catalogue, so
 * code that divides by `semieje` or `periodo` must leave it out. Its rotation of 609.12 hours is
 * 25.38 days.
 */
export const SOL = cuerpo(
  'estrella',
  null,
)(['Sol', 1.98841e30, 695_700, 0, 0, 0, 609.12, 7.25, 5772, null, 'Tiene el 99,86 % de toda la masa del sistema.']);

// semi-major axes and eccentricities are the mean elements of J2000: with mean distances the third law would fail
export const PLANETAS: readonly CuerpoSolar[] = (
  [
    [
      'Mercurio',
      3.301e23,
      2439.7,
      0.38709927 * UA_KM,
      0.20563593,
      87.969,
      1407.6,
      0.034,
      440,
      null,
      'El más pequeño y el más rápido: su año dura 88 días.',
    ],
    [
      'Venus',
      4.8673e24,
      6051.8,
      0.72333566 * UA_KM,
      0.00677672,
      224.701,
      -5832.6,
      177.36,
      737,
      null,
      'El más caliente, por el efecto invernadero de su atmósfera, y gira al revés que casi todos.',
    ],
    [
      'Tierra',
      5.9722e24,
      6371,
      1.00000261 * UA_KM,
      0.01671123,
      365.256,
      23.9345,
      23.44,
      288,
      null,
      'El único sitio conocido con agua líquida en la superficie y con vida.',
      1,
    ],
    [
      'Marte',
      6.4169e23,
      3389.5,
      1.52371034 * UA_KM,
      0.0933941,
      686.98,
      24.6229,
      25.19,
      208,
      null,
      'El planeta rojo: su suelo está lleno de óxido de hierro.',
      2,
    ],
    [
      'Júpiter',
      1.89813e27,
      69_911,
      5.202887 * UA_KM,
      0.04838624,
      4332.589,
      9.925,
      3.13,
      163,
      null,
      'Pesa más del doble que todos los demás planetas juntos.',
      97,
      '97 (2025, Unión Astronómica Internacional)',
    ],
    [
      'Saturno',
      5.6832e26,
      58_232,
      9.53667594 * UA_KM,
      0.05386179,
      10_759.22,
      10.656,
      26.73,
      133,
      null,
      'El de los anillos. Es menos denso que el agua.',
      274,
      '274 (marzo de 2025, Unión Astronómica Internacional)',
    ],
    [
      'Urano',
      8.6811e25,
      25_362,
      19.18916464 * UA_KM,
      0.04725744,
      30_685.4,
      -17.24,
      97.77,
      78,
      1781,
      'Gira tumbado: su eje está casi en el plano de la órbita.',
      29,
      '29 (agosto de 2025, NASA)',
    ],
    [
      'Neptuno',
      1.02409e26,
      24_622,
      30.06992276 * UA_KM,
      0.00859048,
      60_189,
      16.11,
      28.32,
      73,
      1846,
      'El que se encontró con papel y lápiz, antes de verlo: faltaba algo que tirara de Urano.',
      16,
    ],
  ] as const satisfies readonly Fila[]
).map(cuerpo('planeta', 'Sol'));

/**
 * Ordered outwards from the Sun. Distance and period have to agree by the third law when a row is
 * edited: for Ceres 2.766^1.5 ≈ 4.60 years, which is about 1680 days. `satisfies` checks each row
 * against `Fila`, so one that is too short does not compile.
 */
export const ENANOS: readonly CuerpoSolar[] = (
  [
    [
      'Ceres',
      9.3839e20,
      469.7,
      2.766 * UA_KM,
      0.0785,
      1680.2,
      9.074,
      4,
      168,
      1801,
      'El mayor del cinturón de asteroides: un tercio de toda su masa.',
    ],
    [
      'Plutón',
      1.3024e22,
      1188.3,
      39.482 * UA_KM,
      0.2488,
      90_560,
      -153.293,
      119.5,
      44,
      1930,
      'Fue el noveno planeta hasta 2006. Su luna Caronte es la mitad de grande que él.',
      5,
    ],
    [
      'Haumea',
      4.006e21,
      798,
      43.116 * UA_KM,
      0.1964,
      103_410,
      3.9153,
      null,
      null,
      2004,
      'Gira tan deprisa que tiene forma de huevo, y lleva un anillo.',
      2,
    ],
    [
      'Makemake',
      3.1e21,
      715,
      45.43 * UA_KM,
      0.1613,
      111_845,
      22.8266,
      null,
      40,
      2005,
      'Uno de los más brillantes más allá de Neptuno: lo cubre hielo de metano.',
      1,
    ],
    [
      'Eris',
      1.6466e22,
      1163,
      67.864 * UA_KM,
      0.4361,
      204_199,
      378.9,
      null,
      42,
      2005,
      'Pesa más que Plutón: por su culpa hubo que decidir qué es un planeta.',
      1,
    ],
  ] as const satisfies readonly Fila[]
).map(cuerpo('planeta enano', 'Sol'));

/**
 * The parent is given once for a whole group, so a moon's row does not repeat it.
 */
const lunas = (padre: string, filas: readonly Fila[]): CuerpoSolar[] => filas.map(cuerpo('luna', padre));

/**
 * Grouped by parent, and within each group from the nearest to the farthest. These moons turn once
 * per orbit, so the rotation in hours is the period in days times 24: for Ío 1.769138 · 24 ≈
 * 42.459. A change to one figure needs the same change in the other, sign included: Tritón has
 * both negative because it goes round backwards.
 */
export const LUNAS: readonly CuerpoSolar[] = [
  ...lunas('Tierra', [
    [
      'Luna',
      7.346e22,
      1737.4,
      384_400,
      0.0549,
      27.3217,
      655.72,
      6.68,
      253,
      null,
      'Siempre enseña la misma cara: gira sobre sí misma en lo que tarda en dar la vuelta.',
    ],
  ]),
  ...lunas('Júpiter', [
    [
      'Ío',
      8.9319e22,
      1821.6,
      421_800,
      0.0041,
      1.769138,
      42.459,
      null,
      130,
      1610,
      'El sitio con más volcanes del sistema solar: la marea de Júpiter lo amasa por dentro.',
    ],
    [
      'Europa',
      4.7998e22,
      1560.8,
      671_100,
      0.0094,
      3.551181,
      85.228,
      null,
      102,
      1610,
      'Bajo su corteza de hielo hay un océano con más agua que los de la Tierra.',
    ],
    [
      'Ganimedes',
      1.4819e23,
      2631.2,
      1_070_400,
      0.0013,
      7.154553,
      171.709,
      null,
      110,
      1610,
      'La luna más grande de todas: mayor que Mercurio, aunque con menos de la mitad de su masa.',
    ],
    [
      'Calisto',
      1.0759e23,
      2410.3,
      1_882_700,
      0.0074,
      16.689017,
      400.536,
      null,
      134,
      1610,
      'La más llena de cráteres: su suelo apenas ha cambiado en 4000 millones de años.',
    ],
  ]),
  ...lunas('Saturno', [
    [
      'Mimas',
      3.7493e19,
      198.2,
      185_540,
      0.0196,
      0.942422,
      22.618,
      null,
      64,
      1789,
      'Un solo cráter ocupa un tercio de su ancho.',
    ],
    [
      'Encélado',
      1.0802e20,
      252.1,
      238_040,
      0.0047,
      1.370218,
      32.885,
      null,
      75,
      1789,
      'Por las grietas de su polo sur salen chorros de agua de un mar que hay debajo.',
    ],
    ['Tetis', 6.1745e20, 531.1, 294_670, 0.0001, 1.887802, 45.307, null, 86, 1684, 'Casi toda de hielo de agua.'],
    ['Dione', 1.0955e21, 561.4, 377_420, 0.0022, 2.736915, 65.686, null, 87, 1684, 'La cruzan acantilados de hielo.'],
    ['Rea', 2.3065e21, 763.8, 527_070, 0.001, 4.518212, 108.437, null, 76, 1672, 'La segunda luna de Saturno.'],
    [
      'Titán',
      1.3452e23,
      2574.7,
      1_221_870,
      0.0288,
      15.945421,
      382.69,
      null,
      94,
      1655,
      'La única luna con una atmósfera densa. Tiene ríos y lagos, pero de metano.',
    ],
    [
      'Jápeto',
      1.8056e21,
      734.5,
      3_560_840,
      0.0283,
      79.3215,
      1903.716,
      null,
      110,
      1671,
      'Media cara es negra como el carbón y la otra blanca como la nieve.',
    ],
  ]),
  ...lunas('Urano', [
    [
      'Miranda',
      6.4e19,
      235.8,
      129_900,
      0.0013,
      1.413479,
      33.923,
      null,
      60,
      1948,
      'Tiene un acantilado de 20 km, el más alto que se conoce.',
    ],
    ['Ariel', 1.251e21, 578.9, 190_900, 0.0012, 2.520379, 60.489, null, 60, 1851, 'La más clara de las de Urano.'],
    ['Umbriel', 1.275e21, 584.7, 266_000, 0.0039, 4.144176, 99.46, null, 75, 1851, 'La más oscura de las de Urano.'],
    ['Titania', 3.4e21, 788.9, 436_300, 0.0011, 8.705867, 208.941, null, 70, 1787, 'La mayor de las de Urano.'],
    [
      'Oberón',
      3.076e21,
      761.4,
      583_500,
      0.0014,
      13.463234,
      323.118,
      null,
      75,
      1787,
      'La más alejada de las grandes de Urano.',
    ],
  ]),
  ...lunas('Neptuno', [
    [
      'Tritón',
      2.139e22,
      1352.6,
      354_759,
      0.000016,
      -5.876854,
      -141.045,
      null,
      38,
      1846,
      'Da vueltas al revés que Neptuno: seguramente lo capturó al pasar.',
    ],
  ]),
  ...lunas('Plutón', [
    [
      'Caronte',
      1.5897e21,
      606,
      19_596,
      0.0002,
      6.3872,
      153.293,
      null,
      53,
      1978,
      'Plutón y ella se miran siempre de frente: giran los dos alrededor de un punto que está entre ambos.',
    ],
  ]),
];

/** In the order in which they are offered. */
export const CUERPOS: readonly CuerpoSolar[] = [SOL, ...PLANETAS, ...ENANOS, ...LUNAS];
