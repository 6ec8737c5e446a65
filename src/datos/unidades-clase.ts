export interface Familia {
  id: string;
  nombre: string;
  /** Under the button, where the whole name does not fit. */
  corto?: string;
  /** What the button itself inserts. */
  principal: string;
  unidades: string[];
  grupo: string;
}

const MECANICA = 'Mecánica';
const FUNDAMENTALES = 'Fundamentales';
const OTRAS = 'Electricidad, ondas y más';

type Fila = [id: string, nombre: string, principal: string, unidades: string, grupo: string, corto?: string];

/** Each unit stands in one family only. Those with "^" or "/" are written in the sheet as a compound. */
const FILAS: Fila[] = [
  ['longitud', 'Longitud', 'm', 'm km cm mm um nm pm angstrom in ft yd mi nmi au ly pc', FUNDAMENTALES],
  ['masa', 'Masa', 'kg', 'kg g mg ug t lb oz u slug', FUNDAMENTALES],
  ['tiempo', 'Tiempo', 's', 's ms us ns min h d yr', FUNDAMENTALES],
  ['temperatura', 'Temperatura', 'degC', 'K degC degF deltaC deltaF', FUNDAMENTALES],
  ['angulo', 'Ángulo y giro', 'deg', 'rad deg rev grad arcmin arcsec rad/s rpm', FUNDAMENTALES, 'Ángulo'],
  ['area', 'Área', 'm^2', 'm^2 cm^2 mm^2 km^2 ha acre in^2 ft^2', MECANICA],
  ['volumen', 'Volumen', 'm^3', 'm^3 cm^3 mm^3 L mL gal ft^3 in^3', MECANICA],
  [
    'velocidad',
    'Velocidad y aceleración',
    'm/s',
    'm/s km/h mph knot cm/s ft/s m/s^2 km/h/s ft/s^2',
    MECANICA,
    'Velocidad',
  ],
  ['fuerza', 'Fuerza', 'N', 'N kN mN dyn lbf kgf', MECANICA],
  ['presion', 'Presión', 'Pa', 'Pa kPa MPa hPa bar mbar atm mmHg torr psi', MECANICA],
  ['energia', 'Energía', 'J', 'J kJ MJ cal kcal eV keV MeV kWh erg BTU', MECANICA],
  ['potencia', 'Potencia', 'W', 'W kW MW mW hp CV', MECANICA],
  [
    'electricidad',
    'Electricidad y magnetismo',
    'V',
    'A mA uA V mV kV ohm kohm Mohm F uF nF pF H mH C T mT Wb S',
    OTRAS,
    'Electricidad',
  ],
  ['frecuencia', 'Frecuencia y nivel de sonido', 'Hz', 'Hz kHz MHz GHz dB', OTRAS, 'Frecuencia'],
  [
    'otras',
    'Cantidad, luz, radiación y datos',
    'mol',
    'mol mmol cd lm lx percent ppm Bq Gy Sv byte kB MB GB',
    OTRAS,
    'Cantidad y luz',
  ],
];

export const FAMILIAS: Familia[] = FILAS.map(([id, nombre, principal, unidades, grupo, corto]) => ({
  id,
  nombre,
  corto,
  principal,
  unidades: unidades.split(' '),
  grupo,
}));

/** Faces of units that are not written as their symbol. */
export const CARAS: Record<string, string> = {
  um: '\\mu\\mathrm{m}',
  ug: '\\mu\\mathrm{g}',
  us: '\\mu\\mathrm{s}',
  uA: '\\mu\\mathrm{A}',
  uF: '\\mu\\mathrm{F}',
  angstrom: '\\text{Å}',
  yr: '\\text{año}',
  degC: '^{\\circ}\\mathrm{C}',
  degF: '^{\\circ}\\mathrm{F}',
  deltaC: '\\Delta^{\\circ}\\mathrm{C}',
  deltaF: '\\Delta^{\\circ}\\mathrm{F}',
  deg: '^{\\circ}',
  arcmin: '\\prime',
  arcsec: '\\prime\\prime',
  ohm: '\\Omega',
  kohm: '\\mathrm{k}\\Omega',
  Mohm: '\\mathrm{M}\\Omega',
  percent: '\\%',
  byte: '\\mathrm{B}',
};

/** Names that the registry does not give. */
export const NOMBRES: Record<string, string> = {
  angstrom: 'ángstrom',
  yr: 'año',
  'm^2': 'metro cuadrado',
  'cm^2': 'centímetro cuadrado',
  'mm^2': 'milímetro cuadrado',
  'km^2': 'kilómetro cuadrado',
  'in^2': 'pulgada cuadrada',
  'ft^2': 'pie cuadrado',
  'm^3': 'metro cúbico',
  'cm^3': 'centímetro cúbico',
  'mm^3': 'milímetro cúbico',
  'ft^3': 'pie cúbico',
  'in^3': 'pulgada cúbica',
  'm/s': 'metro por segundo',
  'km/h': 'kilómetro por hora',
  'cm/s': 'centímetro por segundo',
  'ft/s': 'pie por segundo',
  'm/s^2': 'metro por segundo al cuadrado',
  'km/h/s': 'km/h por segundo',
  'ft/s^2': 'pie por segundo al cuadrado',
  'rad/s': 'radián por segundo',
};

export const PREFIJOS: [sym: string, nombre: string, potencia: string][] = [
  ['G', 'giga', '10⁹'],
  ['M', 'mega', '10⁶'],
  ['k', 'kilo', '10³'],
  ['h', 'hecto', '10²'],
  ['d', 'deci', '10⁻¹'],
  ['c', 'centi', '10⁻²'],
  ['m', 'mili', '10⁻³'],
  ['u', 'micro', '10⁻⁶'],
  ['n', 'nano', '10⁻⁹'],
  ['p', 'pico', '10⁻¹²'],
];
