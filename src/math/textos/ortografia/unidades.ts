/** Symbols as people write them by mistake, what the message says, and the right ones. */
const MAL: readonly (readonly [escritos: string, que: string, ...bien: string[]])[] = [
  ['Km KM Kms kms KMS kmts Kmts', 'del kilómetro es «km»', 'km'],
  ['mts Mts MTS mtrs mt Mt', 'del metro es «m»', 'm'],
  ['cms Cms CMS cmts Cm CM', 'del centímetro es «cm»', 'cm'],
  ['mms Mm MM', 'del milímetro es «mm»', 'mm'],
  ['Kg KG Kgs kgs KGS kgr kgrs Kgr', 'del kilogramo es «kg»', 'kg'],
  ['gr grs Gr Grs GR GRS gms', 'del gramo es «g»', 'g'],
  ['mgr mgrs mgs', 'del miligramo es «mg»', 'mg'],
  ['seg segs Seg Segs sg', 'del segundo es «s»', 's'],
  ['mins Min', 'del minuto es «min»', 'min'],
  ['hr hrs Hr Hrs HRS hs', 'de la hora es «h»', 'h'],
  ['lt lts Lt Lts LTS ltr ltrs', 'del litro es «L»', 'L', 'l'],
  ['mls Ml ML', 'del mililitro es «mL»', 'mL', 'ml'],
  ['cc CC', 'del centímetro cúbico es «cm³»', 'cm³', 'mL'],
  ['Nw nw Nwt nwt', 'del newton es «N»', 'N'],
  ['Jul jul Joul', 'del julio es «J»', 'J'],
  ['Kj KJ kj', 'del kilojulio es «kJ»', 'kJ'],
  ['Kcal KCal KCAL kCal', 'de la kilocaloría es «kcal»', 'kcal'],
  ['Kw KW kw', 'del kilovatio es «kW»', 'kW'],
  ['Kwh KWh KWH kwh kwH', 'del kilovatio hora es «kWh»', 'kWh'],
  ['hz HZ', 'del hercio es «Hz»', 'Hz'],
  ['Khz KHz KHZ khz', 'del kilohercio es «kHz»', 'kHz'],
  ['Mhz MHZ mhz', 'del megahercio es «MHz»', 'MHz'],
  ['Ghz GHZ ghz', 'del gigahercio es «GHz»', 'GHz'],
  ['pa PA', 'del pascal es «Pa»', 'Pa'],
  ['Kpa KPa KPA kpa', 'del kilopascal es «kPa»', 'kPa'],
  ['Hpa HPa hpa', 'del hectopascal es «hPa»', 'hPa'],
  ['Mpa MPA mpa', 'del megapascal es «MPa»', 'MPa'],
  ['Kv KV kv', 'del kilovoltio es «kV»', 'kV'],
  ['volt Vol', 'del voltio es «V»', 'V'],
  ['amp amps Amp Amps', 'del amperio es «A»', 'A'],
  ['ohm ohms Ohm Ohms', 'del ohmio es «Ω»', 'Ω'],
  ['KN Kn', 'del kilonewton es «kN»', 'kN'],
  ['mols Mol', 'del mol es «mol»', 'mol'],
  ['°c', 'del grado Celsius es «°C»', '°C'],
  ['°f', 'del grado Fahrenheit es «°F»', '°F'],
];

/** By the wrong symbol. */
export const SIMB = new Map(
  MAL.flatMap(([escritos, que, ...bien]) => escritos.split(' ').map((x) => [x, { que, bien }] as const)),
);

/** Unit names with the capital of the person after whom they were named, or with none that they ever had. */
export const NOMBRES =
  `Newton Newtons Joule Joules Julios Watt Watts Vatio Vatios Pascal Pascales Kelvin Kelvins Hertz Hercio
  Hercios Volt Volts Voltio Voltios Ampere Amperes Amperio Amperios Ohmio Ohmios Coulomb Coulombs Culombio Culombios Farad
  Faradio Faradios Tesla Teslas Weber Webers Henry Henrys Henrio Henrios Siemens Becquerel Becquereles Gray Grays Sievert
  Sieverts Lumen Lux Candela Candelas Metro Metros Kilómetro Kilómetros Centímetro Centímetros Milímetro Milímetros Gramo
  Gramos Kilogramo Kilogramos Kilo Kilos Miligramo Miligramos Segundo Segundos Minuto Minutos Hora Horas Litro Litros
  Mililitro Mililitros Mol Moles Radián Radianes Grado Grados Caloría Calorías Kilocaloría Kilocalorías Atmósfera
  Atmósferas`.split(/\s+/);

const SI = `km hm dam dm cm mm µm μm nm m kg hg dg cg mg µg μg g t ms ns µs μs s min h hL dL cL mL ml L l kN MN mN N kJ MJ mJ J
  kW MW GW mW W kPa hPa MPa Pa kV mV MV V mA µA μA A kΩ MΩ Ω kHz MHz GHz Hz K mmol mol cd T Wb F µF μF H C rad lm lx`;

/** Symbols that a point may follow by mistake. */
export const SIMBOLOS_SI = SI.split(/\s+/);

/** Letters of one symbol that are as often the name of a variable, or a mark: 2A, 3K, 5C, 4T. */
const CONFUNDE = new Set(['A', 'K', 'C', 'T', 'F', 'H', 'l', 't']);

/** Symbols that are found glued to their number. */
export const PEGABLES = SIMBOLOS_SI.filter((s) => !CONFUNDE.has(s));

/** One of these words in a pattern, the longest first. */
export const alguna = (palabras: Iterable<string>): string =>
  [...palabras]
    .toSorted((a, b) => b.length - a.length)
    .map((p) => p.replaceAll('.', '\\.'))
    .join('|');
