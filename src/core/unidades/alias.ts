/** Written forms → a registered symbol, or a unit expression. Spanish names are read by `nombres.ts`. */
const GRUPOS: Record<string, string> = {
  m: 'MT mts Mts',
  km: 'Km KM kms Kms',
  cm: 'cms',
  um: 'micra micras micron',
  in: 'pulg plg',
  au: 'UA ua AU',
  ly: 'al',
  angstrom: 'Å \u212b',
  ha: 'Ha',
  'cm^2': 'cm2',
  'mm^2': 'mm2',
  'km^2': 'km2',
  'cm^3': 'cm3 cc',
  'mm^3': 'mm3',
  'dm^3': 'dm3',
  L: 'lt lts Lt Lts',
  mL: 'Ml',
  kg: 'Kg KG kgs Kgs kgr Kgr',
  g: 'gr grs gms',
  t: 'ton Ton tn Tn',
  lb: 'lbs Lb',
  u: 'uma amu',
  s: 'seg segs Seg sg',
  h: 'hr hrs hs Hr',
  min: 'mins Min',
  yr: 'a',
  'km/h': 'kmh kph kmph Kmh',
  knot: 'kts',
  kgf: 'kp Kgf kilopondio kilopondios',
  N: 'Nw',
  kN: 'KN',
  Pa: 'PA pa',
  kPa: 'KPa Kpa kpa',
  hPa: 'hpa HPa',
  MPa: 'Mpa',
  GPa: 'Gpa',
  mbar: 'mb',
  atm: 'ATM Atm',
  mH2O: 'mca',
  mmHg: 'mmhg mmHG MMHG',
  kJ: 'KJ Kj kj',
  kcal: 'Kcal KCal KCAL',
  kWh: 'KWh Kwh kwh KWH',
  eV: 'ev',
  keV: 'KeV Kev',
  MeV: 'Mev',
  kW: 'KW Kw kw',
  CV: 'PS cv',
  hp: 'HP Hp',
  degC: '°C ºC ℃',
  degF: '°F ºF ℉',
  degR: '°R ºR',
  K: 'degK °K ºK ΔK deltaK',
  deltaC: 'deltadegC Δ°C ΔºC',
  deltaF: 'deltadegF Δ°F ΔºF',
  deg: '° º',
  arcmin: '′',
  arcsec: '″',
  grad: 'gon',
  rpm: 'RPM Rpm',
  Hz: 'hz HZ',
  kHz: 'KHz Khz khz',
  MHz: 'Mhz MHZ mhz',
  GHz: 'Ghz GHZ ghz',
  A: 'Amp amp amps',
  kV: 'KV Kv kv',
  ohm: 'Ω \u2126 Omega',
  kohm: 'Kohm KΩ KOmega',
  dpt: 'dioptria',
  dB: 'DB db Db',
  kbit: 'kb Kb',
  Mbit: 'Mb',
  Gbit: 'Gb',
  Tbit: 'Tb',
  'mol/L': 'molar',
  percent: '%',
  permil: '‰',
};

/** Two symbols written as one, as on a torque wrench. A power behind them belongs to the second: Nm² is N·m². */
export const PEGADAS: ReadonlyMap<string, readonly [string, string]> = new Map([
  ['Nm', ['N', 'm']],
  ['kNm', ['kN', 'm']],
  ['Ncm', ['N', 'cm']],
  ['Ns', ['N', 's']],
  ['Js', ['J', 's']],
  ['kgm', ['kg', 'm']],
  ['kgK', ['kg', 'K']],
  ['gK', ['g', 'K']],
  ['molK', ['mol', 'K']],
]);

/** The same, but only right behind a number: elsewhere V_s and A_s are names, as in a transformer. */
export const TRAS_NUMERO: ReadonlyMap<string, readonly [string, string]> = new Map([
  ['As', ['A', 's']],
  ['mAs', ['mA', 's']],
  ['Vs', ['V', 's']],
  ['mVs', ['mV', 's']],
  ['Ws', ['W', 's']],
]);

export const ALIAS: ReadonlyMap<string, string> = new Map([
  ...Object.entries(GRUPOS).flatMap(([destino, formas]) => formas.split(' ').map((forma) => [forma, destino] as const)),
  ...[...PEGADAS].map(([forma, [a, b]]) => [forma, `${a}*${b}`] as const),
]);

/** True for a unit text that is more than one symbol. */
export const esExpresion = (texto: string): boolean => /[*/^·()]/.test(texto);

const DUDAS: ReadonlyMap<string, string> = new Map([
  ['Ml', '«Ml» se leyó como mililitros (mL). Si querías megalitros (10⁶ L), escribe ML.'],
  [
    'MT',
    '«MT» se leyó como metros (así lo abrevian algunos letreros). El símbolo del metro es m; si querías megatoneladas, es Mt.',
  ],
  ['mb', '«mb» se leyó como milibar (mbar), como en meteorología. Si querías megabits, escribe Mbit.'],
  ['Ha', '«Ha» se leyó como hectárea (ha). Si querías el hartree, la unidad de energía atómica, escribe Eh.'],
]);

/** The notice of a symbol that has two readings in common use, or null. */
export const lecturaDudosa = (sym: string): string | null => DUDAS.get(sym) ?? null;
