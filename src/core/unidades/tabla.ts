/*
 * Holds the plain data a unit registry can be built from: units with their dimension and SI
 * factor, prefixes, symbols to leave out and the multiples of byte and bit. A value v in a row's
 * unit is v × factor in SI, plus the offset where the scale has a shifted zero, so 20 degC is 20 ×
 * 1 + 273.15 = 293.15 K. The constants at the top are shared by many rows, which keeps derived
 * units in step with each other, and they must be declared before the tables, which are worked out
 * once when the module loads.
 */
import type { ClaveDim } from './dimension';

/** Symbol, dimension, SI value of one unit, Spanish name, whether it takes prefixes, SI value of its zero. */
export type FilaUnidad = readonly [
  sym: string,
  dim: ClaveDim,
  factor: number,
  nombre: string,
  prefijable?: boolean,
  offset?: number,
];

/**
 * Stands in the fifth place of a row whose symbol takes prefixes; rows without it leave the place
 * empty, and those with an offset write false there to reach the sixth. Giving it to another row
 * creates new symbols that can meet existing ones: "in" with prefixes would also yield "min",
 * which is the minute.
 */
const CONSI = true;
/**
 * Angles are held in radians, so a turn is 2π and rpm is 2π/60 = π/30, about 0.10472 rad/s. The
 * parsec uses it too: 648000/π is the number of arcseconds in a radian, about 206265 astronomical
 * units.
 */
const PI = Math.PI;

/**
 * In m/s². It turns a mass into its weight: kgf is 9.80665 N and lbf is 0.45359237 × 9.80665,
 * about 4.44822 N. The water columns rest on it as well, since 1000 kg/m³ over one millimetre
 * gives 9.80665 Pa.
 */
const G0 = 9.80665;
/**
 * In kilograms. Besides the masses (oz is a sixteenth, about 0.02835 kg) it enters lbf, psi, ftlbf
 * and hp, so a change here moves forces, pressures, energies and powers too.
 */
const LIBRA = 0.45359237;
/**
 * In metres. It has to stay equal to twelve times PULGADA, because the two are written separately
 * and psi or gal use one while mi or hp use the other. A mile is 5280 × 0.3048 = 1609.344 m, which
 * makes mph 0.44704 m/s.
 */
const PIE = 0.3048;
/**
 * In metres. The US volumes are counted in cubic inches from the gallon of 231: qt is a quarter
 * (57.75), pt an eighth (28.875), floz 1/128 (1.8046875) and bbl 42 gallons (9702). Changing one
 * of them alone breaks these ratios.
 */
const PULGADA = 0.0254;
/**
 * In seconds, without leap seconds. A quincena is fifteen of these days, not fourteen, and a month
 * is a twelfth of the year below: 31557600 / 12 = 2629800 s, or 30.4375 days.
 */
const DIA = 86400;
/** The Julian year, which also defines the light year. */
const ANIO = 365.25 * DIA;
/**
 * In metres. Both au and pc follow from it, and the parsec comes to about 3.0857e16 m; the light
 * year does not, as it is the speed of light times ANIO.
 */
const UA = 149597870700;
/**
 * In joules; the same digits as the elementary charge in coulombs. The row takes prefixes, so MeV
 * is 1e6 times this, about 1.602e-13 J.
 */
const ELECTRONVOLTIO = 1.602176634e-19;
/**
 * In pascals for one millimetre; the centimetre is ten times this and the inch 25.4 times, about
 * 3386.39 Pa. The torr is defined apart as 101325/760 = 133.322368…, so it agrees with mmHg to six
 * digits but is not equal to it.
 */
const MERCURIO = 133.322387415;
/** International table BTU; the calorie is the thermochemical one. */
const BTU = 1055.05585262;
/**
 * In joules. "cal" takes prefixes and "Cal" is a thousand of them, 4184 J, so the two symbols
 * differ only in case and a lookup must not fold it. The factor of tep is written out in its own
 * row and does not follow a change here.
 */
const CALORIA = 4.184;
/**
 * In kilograms, shared by "u" and "Da" so that both stay the same unit. Only "Da" takes prefixes;
 * "u" is also the micro prefix in PREFIJOS.
 */
const DALTON = 1.66053906892e-27;

/** Units with a definition of their own. Prefixed forms are made from the rows that take prefixes. */
export const BASE: readonly FilaUnidad[] = [
  ['m', 'longitud', 1, 'metro', CONSI],
  ['in', 'longitud', PULGADA, 'pulgada'],
  ['ft', 'longitud', PIE, 'pie'],
  ['yd', 'longitud', 3 * PIE, 'yarda'],
  ['mi', 'longitud', 5280 * PIE, 'milla'],
  ['nmi', 'longitud', 1852, 'milla náutica'],
  ['thou', 'longitud', PULGADA / 1000, 'milésima de pulgada'],
  ['braza', 'longitud', 6 * PIE, 'braza'],
  ['vara', 'longitud', 0.835905, 'vara'],
  ['legua', 'longitud', 5572.7, 'legua'],
  ['au', 'longitud', UA, 'unidad astronómica'],
  ['ly', 'longitud', 299792458 * ANIO, 'año luz'],
  ['pc', 'longitud', (648000 / PI) * UA, 'pársec', CONSI],
  ['angstrom', 'longitud', 1e-10, 'ángstrom'],

  ['dpt', 'vergencia', 1, 'dioptría'],

  ['ha', 'area', 1e4, 'hectárea'],
  ['acre', 'area', 4046.8564224, 'acre'],
  // only in plural: an area is what a formula looks for
  ['áreas', 'area', 100, 'áreas'],
  ['barn', 'area', 1e-28, 'barn'],

  ['L', 'volumen', 1e-3, 'litro', CONSI],
  ['l', 'volumen', 1e-3, 'litro', CONSI],
  ['gal', 'volumen', 231 * PULGADA ** 3, 'galón'],
  ['galUK', 'volumen', 4.54609e-3, 'galón imperial'],
  ['qt', 'volumen', 57.75 * PULGADA ** 3, 'cuarto de galón'],
  ['pt', 'volumen', 28.875 * PULGADA ** 3, 'pinta'],
  ['floz', 'volumen', 1.8046875 * PULGADA ** 3, 'onza líquida'],
  ['bbl', 'volumen', 9702 * PULGADA ** 3, 'barril de petróleo'],

  ['kg', 'masa', 1, 'kilogramo'],
  ['g', 'masa', 1e-3, 'gramo', CONSI],
  ['t', 'masa', 1000, 'tonelada métrica', CONSI],
  ['quintal', 'masa', 100, 'quintal métrico'],
  ['arroba', 'masa', 11.502325, 'arroba'],
  ['lb', 'masa', LIBRA, 'libra'],
  ['oz', 'masa', LIBRA / 16, 'onza'],
  ['ozt', 'masa', 31.1034768e-3, 'onza troy'],
  ['ct', 'masa', 2e-4, 'quilate'],
  ['shton', 'masa', 2000 * LIBRA, 'tonelada corta'],
  ['lgton', 'masa', 2240 * LIBRA, 'tonelada larga'],
  ['slug', 'masa', (LIBRA * G0) / PIE, 'slug'],
  ['u', 'masa', DALTON, 'unidad de masa atómica'],
  ['Da', 'masa', DALTON, 'dalton', CONSI],

  ['s', 'tiempo', 1, 'segundo', CONSI],
  ['min', 'tiempo', 60, 'minuto'],
  ['h', 'tiempo', 3600, 'hora'],
  ['d', 'tiempo', DIA, 'día'],
  ['semana', 'tiempo', 7 * DIA, 'semana'],
  ['quincena', 'tiempo', 15 * DIA, 'quincena'],
  ['mes', 'tiempo', ANIO / 12, 'mes'],
  ['yr', 'tiempo', ANIO, 'año'],
  ['lustro', 'tiempo', 5 * ANIO, 'lustro'],
  ['decada', 'tiempo', 10 * ANIO, 'década'],
  ['siglo', 'tiempo', 100 * ANIO, 'siglo'],
  ['milenio', 'tiempo', 1000 * ANIO, 'milenio'],
  ['Myr', 'tiempo', 1e6 * ANIO, 'millón de años'],
  ['Gyr', 'tiempo', 1e9 * ANIO, 'mil millones de años'],

  ['mph', 'vel', (5280 * PIE) / 3600, 'milla por hora'],
  ['fps', 'vel', PIE, 'pie por segundo'],
  ['knot', 'vel', 1852 / 3600, 'nudo'],
  ['Mach', 'vel', 340.294, 'número de Mach (a 15 °C)'],
  ['Gal', 'acel', 0.01, 'galileo'],

  ['N', 'fuerza', 1, 'newton', CONSI],
  ['dyn', 'fuerza', 1e-5, 'dina'],
  ['kgf', 'fuerza', G0, 'kilogramo fuerza'],
  ['gf', 'fuerza', G0 / 1000, 'gramo fuerza'],
  ['lbf', 'fuerza', LIBRA * G0, 'libra fuerza'],
  ['kip', 'fuerza', 1000 * LIBRA * G0, 'kilolibra fuerza'],
  ['pdl', 'fuerza', LIBRA * PIE, 'poundal'],
  ['tonf', 'fuerza', 1000 * G0, 'tonelada fuerza'],

  ['Pa', 'presion', 1, 'pascal', CONSI],
  ['bar', 'presion', 1e5, 'bar', CONSI],
  ['atm', 'presion', 101325, 'atmósfera'],
  ['at', 'presion', 1e4 * G0, 'atmósfera técnica'],
  ['psi', 'presion', (LIBRA * G0) / PULGADA ** 2, 'libra por pulgada cuadrada'],
  ['ksi', 'presion', (1000 * LIBRA * G0) / PULGADA ** 2, 'kilolibra por pulgada cuadrada'],
  ['torr', 'presion', 101325 / 760, 'torr'],
  ['mmHg', 'presion', MERCURIO, 'milímetro de mercurio'],
  ['cmHg', 'presion', 10 * MERCURIO, 'centímetro de mercurio'],
  ['inHg', 'presion', 25.4 * MERCURIO, 'pulgada de mercurio'],
  ['mH2O', 'presion', 1000 * G0, 'metro de columna de agua'],
  ['cmH2O', 'presion', 10 * G0, 'centímetro de columna de agua'],
  ['mmH2O', 'presion', G0, 'milímetro de columna de agua'],
  ['Ba', 'presion', 0.1, 'baria'],

  ['J', 'energia', 1, 'julio', CONSI],
  ['cal', 'energia', CALORIA, 'caloría', CONSI],
  ['Cal', 'energia', 1000 * CALORIA, 'caloría grande'],
  ['Wh', 'energia', 3600, 'vatio hora', CONSI],
  ['kWh', 'energia', 3.6e6, 'kilovatio hora'],
  ['MWh', 'energia', 3.6e9, 'megavatio hora'],
  ['eV', 'energia', ELECTRONVOLTIO, 'electronvoltio', CONSI],
  ['erg', 'energia', 1e-7, 'ergio'],
  ['BTU', 'energia', BTU, 'unidad térmica británica'],
  ['therm', 'energia', 1e5 * BTU, 'termia británica'],
  ['tep', 'energia', 4.1868e10, 'tonelada equivalente de petróleo'],
  ['ftlbf', 'energia', PIE * LIBRA * G0, 'pie libra fuerza'],
  ['Eh', 'energia', 4.359744722206e-18, 'hartree'],

  ['W', 'potencia', 1, 'vatio', CONSI],
  ['VA', 'potencia', 1, 'voltiamperio', CONSI],
  ['var', 'potencia', 1, 'voltiamperio reactivo', CONSI],
  ['hp', 'potencia', 550 * PIE * LIBRA * G0, 'caballo de fuerza'],
  ['CV', 'potencia', 75 * G0, 'caballo de vapor'],
  ['BTUh', 'potencia', BTU / 3600, 'BTU por hora'],
  ['TR', 'potencia', (12000 * BTU) / 3600, 'tonelada de refrigeración'],

  ['K', 'temperatura', 1, 'kelvin'],
  ['degC', 'temperatura', 1, 'grado Celsius', false, 273.15],
  ['degF', 'temperatura', 5 / 9, 'grado Fahrenheit', false, (459.67 * 5) / 9],
  ['degR', 'temperatura', 5 / 9, 'grado Rankine'],
  ['deltaC', 'temperatura', 1, 'grado Celsius de diferencia'],
  ['deltaF', 'temperatura', 5 / 9, 'grado Fahrenheit de diferencia'],

  ['rad', 'angulo', 1, 'radián', CONSI],
  ['deg', 'angulo', PI / 180, 'grado'],
  ['arcmin', 'angulo', PI / 10800, 'minuto de arco'],
  ['arcsec', 'angulo', PI / 648000, 'segundo de arco'],
  ['grad', 'angulo', PI / 200, 'grado centesimal'],
  ['rev', 'angulo', 2 * PI, 'revolución'],
  ['milang', 'angulo', PI / 3200, 'milésima angular'],
  ['sr', 'anguloSolido', 1, 'estereorradián'],
  ['rpm', 'velAng', PI / 30, 'revolución por minuto'],
  ['rps', 'velAng', 2 * PI, 'revolución por segundo'],
  ['Hz', 'frec', 1, 'hercio', CONSI],

  ['A', 'corriente', 1, 'amperio', CONSI],
  ['C', 'carga', 1, 'culombio', CONSI],
  ['Ah', 'carga', 3600, 'amperio hora', CONSI],
  ['V', 'volt', 1, 'voltio', CONSI],
  ['ohm', 'ohm', 1, 'ohmio', CONSI],
  ['S', 'siemens', 1, 'siemens', CONSI],
  ['F', 'farad', 1, 'faradio', CONSI],
  ['H', 'henry', 1, 'henrio', CONSI],
  ['T', 'tesla', 1, 'tesla', CONSI],
  ['G', 'tesla', 1e-4, 'gauss'],
  ['Wb', 'weber', 1, 'weber', CONSI],
  ['Mx', 'weber', 1e-8, 'maxwell'],
  ['Oe', 'campoH', 1000 / (4 * PI), 'oersted'],
  ['debye', 'dipolo', 1e-21 / 299792458, 'debye'],

  ['cd', 'luz', 1, 'candela', CONSI],
  ['lm', 'luz', 1, 'lumen', CONSI],
  ['lx', 'iluminancia', 1, 'lux', CONSI],
  ['fc', 'iluminancia', 1 / PIE ** 2, 'bujía pie'],
  ['ph', 'iluminancia', 1e4, 'fot'],

  ['mol', 'cantidad', 1, 'mol', CONSI],
  ['kat', 'catalitica', 1, 'katal', CONSI],

  ['Gy', 'dosis', 1, 'gray', CONSI],
  ['Sv', 'dosis', 1, 'sievert', CONSI],
  ['rd', 'dosis', 0.01, 'rad (dosis absorbida)'],
  ['rem', 'dosis', 0.01, 'rem'],
  ['Bq', 'frec', 1, 'becquerel', CONSI],
  ['Ci', 'frec', 3.7e10, 'curie', CONSI],

  ['bit', 'info', 1, 'bit', CONSI],
  ['byte', 'info', 8, 'byte'],
  ['bps', 'flujoInfo', 1, 'bit por segundo', CONSI],

  ['P', 'viscosidad', 0.1, 'poise', CONSI],
  ['St', 'viscCin', 1e-4, 'stokes', CONSI],

  ['percent', 'numero', 0.01, 'por ciento'],
  ['permil', 'numero', 0.001, 'por mil'],
  ['ppm', 'numero', 1e-6, 'parte por millón'],
  ['ppb', 'numero', 1e-9, 'parte por mil millones'],
  // what a number counts: 2 mol·N_A are so many molecules
  ['moléculas', 'numero', 1, 'molécula'],
  ['átomos', 'numero', 1, 'átomo'],
  ['partículas', 'numero', 1, 'partícula'],
  // one decibel counts as 1: L = 10·log(I/I₀) and I₀·10^(L/10) are written in decibels everywhere
  ['B', 'numero', 10, 'bel', CONSI],
];

/** In the order in which they are tried. "u" is the form the rest of the system writes for micro. */
export const PREFIJOS: readonly (readonly [sym: string, factor: number, nombre: string])[] = [
  ['Y', 1e24, 'yotta'],
  ['Z', 1e21, 'zetta'],
  ['E', 1e18, 'exa'],
  ['P', 1e15, 'peta'],
  ['T', 1e12, 'tera'],
  ['G', 1e9, 'giga'],
  ['M', 1e6, 'mega'],
  ['k', 1e3, 'kilo'],
  ['h', 1e2, 'hecto'],
  ['da', 1e1, 'deca'],
  ['d', 1e-1, 'deci'],
  ['c', 1e-2, 'centi'],
  ['m', 1e-3, 'mili'],
  ['u', 1e-6, 'micro'],
  ['\u03bc', 1e-6, 'micro'],
  ['\u00b5', 1e-6, 'micro'],
  ['n', 1e-9, 'nano'],
  ['p', 1e-12, 'pico'],
  ['f', 1e-15, 'femto'],
  ['a', 1e-18, 'atto'],
];

/** Generated symbols that everybody reads otherwise: they leave the registry and, where there is one, an alias acts. */
export const PROHIBIDOS: readonly string[] = ['mt', 'ht', 'dat', 'hs', 'dPa', 'daPa', 'Ml', 'PS', 'MT', 'PA', 'al'];

/** Never a unit, not even by prefix: ħ would be a hectobar, and the acidity of a solution a picohenry. */
export const NUNCA: ReadonlySet<string> = new Set(['hbar', 'pH']);

/**
 * The power k counts steps of 1024: binario(1) is 1024, binario(2) is 1048576, and binario(5) is
 * 2^50, still exact in a double. With the byte worth 8 bits, a kibibyte is 8192 bits and a
 * kilobyte 8000. The decimal multiples below are marked false for the bit, whose own row already
 * takes prefixes, while the row of the byte does not.
 */
const binario = (k: number): number => 1024 ** k;

/** Multiples of the byte and the bit: prefix, name, factor, whether it also goes before the bit. */
export const MULTIPLOS_INFO: readonly (readonly [sym: string, nombre: string, factor: number, bit: boolean])[] = [
  ['k', 'kilo', 1e3, false],
  ['K', 'kilo', 1e3, false],
  ['M', 'mega', 1e6, false],
  ['G', 'giga', 1e9, false],
  ['T', 'tera', 1e12, false],
  ['P', 'peta', 1e15, false],
  ['Ki', 'kibi', binario(1), true],
  ['Mi', 'mebi', binario(2), true],
  ['Gi', 'gibi', binario(3), true],
  ['Ti', 'tebi', binario(4), true],
  ['Pi', 'pebi', binario(5), true],
];
