/*
 * Checks the way from a written text to a unit and back. Symbols, names and aliases go through
 * resolveSym, whole expressions through parseUnit, and the later tests read the registry's own
 * texts again and name dimensions. The tables also pin the Spanish error messages and the words
 * that must stay free for other uses.
 */
import { expect, test } from 'vitest';
import { dimEq, dimName, dimVec, siTexto } from './dimension';
import { familias } from './familias';
import { isUnit, lecturaDudosa, parseUnit, REG, resolveSym } from './registro';

test('everyday symbols are units of their own, prefixed ones are made', () => {
  const nombres: Record<string, string> = {
    min: 'minuto',
    cd: 'candela',
    Pa: 'pascal',
    ha: 'hectárea',
    ft: 'pie',
    pt: 'pinta',
    at: 'atmósfera técnica',
    ct: 'quilate',
    t: 'tonelada métrica',
    km: 'kilómetro',
    hPa: 'hectopascal',
    KiB: 'kibibyte',
    Mbar: 'megabar',
  };
  for (const [sym, nombre] of Object.entries(nombres)) expect(resolveSym(sym)?.nombre, sym).toBe(nombre);
  // Sizes are counted in bits: kB is 1000 × 8 = 8000, KiB is 1024 × 8 = 8192.
  expect([REG.get('kB')?.factor, REG.get('KiB')?.factor, REG.get('Kibit')?.factor]).toEqual([8000, 8192, 1024]);
});

test('other written forms lead to the same unit', () => {
  const formas: [string, string][] = [
    ['kΩ k\u2126 kOmega kiloohmios kilohmio', 'kohm'],
    ['Newton newtons', 'N'],
    ['metros Metro MT', 'm'],
    ['Ml mililitros', 'mL'],
    ['kilómetros kilometro Km', 'km'],
    ['degK °K kelvins', 'K'],
    ['°C ºC', 'degC'],
    ['kunidad_g kilos', 'kg'],
    ['km/h kilómetrosporhora kmh', 'km/h'],
    ['kgunidad_m', 'kg·m'],
    ['cc', 'cm^3'],
    ['a años', 'yr'],
    ['PS', 'CV'],
    ['al', 'ly'],
  ];
  for (const [escritas, sym] of formas) {
    // Spaces separate the forms in a row, so a form that contains a space can't be listed in this
    // table.
    for (const forma of escritas.split(' ')) {
      const u = parseUnit(forma);
      // The form stands on both sides just to name the culprit in a failure.
      expect([forma, u.texto, u.factor]).toEqual([forma, sym, parseUnit(sym).factor]);
    }
  }
  // Milli before the tonne: 0.001 × 1000 kg = 1.
  expect(resolveSym('mt')).toMatchObject({ prefijado: true, factor: 1 });
  // Must follow the lookup above: it shows that resolving a made-up prefixed symbol doesn't add it
  // to the registry.
  expect(REG.has('mt')).toBe(false);
  expect(lecturaDudosa('Ml')).toContain('mililitros');
  expect(lecturaDudosa('mL')).toBeNull();
});

test('these names are never units', () => {
  for (const nombre of [
    'hbar',
    'mu',
    'nu',
    'xu',
    'constructor',
    'toString',
    '__proto__',
    '',
    'x',
    'sen',
    'M',
    'texto',
  ]) {
    // "constructor" and its kin would be found by a lookup in a plain object. The empty text is no
    // unit here, although parseUnit reads it as dimensionless.
    expect(isUnit(nombre), nombre).toBe(false);
  }
});

test('reads combinations', () => {
  for (const texto of ['kg*m/s^2', 'kg·m/s²', 'kg × m / s ^ 2', 'kg·m/s^(2)']) {
    expect(parseUnit(texto).texto).toBe('kg·m/s^2');
  }
  const casos: [string, string, number][] = [
    ['cm^(3)', 'cm^3', 1e-6],
    ['m^1', 'm', 1],
    ['1/s', '1/s', 1],
    ['J/kg/K', 'J/kg/K', 1],
    ['s⁻¹', 's^-1', 1],
    ['m^(1/2)', 'm^(1/2)', 1],
    ['', '', 1],
  ];
  for (const [escrito, texto, factor] of casos) {
    const u = parseUnit(escrito);
    expect(u.texto).toBe(texto);
    // Compared loosely because 0.01 ** 3 needn't be exactly 1e-6 in floating point.
    expect(u.factor).toBeCloseTo(factor, 12);
  }
  expect(parseUnit('degC').offset).toBe(273.15);
  // A lone degC keeps its shift; inside a compound it counts as a difference, so the offset is
  // dropped.
  expect(parseUnit('J/(kg·degC)').offset).toBe(0);
});

test('tells what is wrong with a text that is no unit', () => {
  const fallos: [string, string][] = [
    ['(m/s', 'paréntesis sin cerrar en la unidad «(m/s»'],
    ['m^', 'exponente no válido en la unidad «m^»'],
    ['m^(2', 'falta cerrar el paréntesis del exponente en «m^(2»'],
    ['m)', 'No entiendo la unidad «m)»'],
    ['xyz', 'No conozco la unidad «xyz»'],
    ['m**s', 'No conozco la unidad «»'],
    ['0*m', 'No entiendo la unidad «0*m»'],
    ['km^200', 'No entiendo la unidad «km^200»'],
  ];
  // toThrow looks for a part of the message. «0*m» fails because a factor must be positive, and
  // «km^200» because 1000 ** 200 overflows to Infinity.
  for (const [texto, mensaje] of fallos) expect(() => parseUnit(texto), texto).toThrow(mensaje);
  // The reader gives up beyond 40 levels, long before the call stack would run out.
  expect(() => parseUnit('('.repeat(60000))).toThrow('No entiendo');
  expect(isUnit('kunidad_'.repeat(8000))).toBe(false);
});

test('every unit is read back from the text that the registry writes', () => {
  const todas = [...REG.keys(), ...familias().flatMap((f) => f.unidades)];
  for (const texto of todas) {
    const u = parseUnit(texto);
    const otra = parseUnit(u.texto);
    // Factors must match exactly, so the written text can't lose digits or a power.
    expect([texto, otra.factor, dimEq(otra.dim, u.dim)]).toEqual([texto, u.factor, true]);
  }
});

test('names a dimension and writes it in base units', () => {
  const casos: [string, string, string][] = [
    ['m/s^2', 'longitud · tiempo⁻²', 'm/s²'],
    ['ohm', 'longitud² · masa · tiempo⁻³ · corriente⁻²', 'm²·kg/(s³·A²)'],
    ['Pa', 'longitud⁻¹ · masa · tiempo⁻²', 'kg/(m·s²)'],
    ['rad/s', 'tiempo⁻¹', 'rad/s'],
    ['deg', 'ángulo', 'rad'],
    ['percent', 'sin dimensión', ''],
  ];
  for (const [texto, nombre, si] of casos) {
    const { dim } = parseUnit(texto);
    expect([dimName(dim), siTexto(dim)]).toEqual([nombre, si]);
    // The empty text of percent must read back as no dimension.
    expect(dimEq(parseUnit(si).dim, dim)).toBe(true);
  }
  expect(siTexto(dimVec([0.5]))).toBe('m¹ᐟ²');
});

test('a whole prefix may stand before a symbol, but words stay words', () => {
  const casos = { microC: 'uC', kiloPa: 'kPa', megaohm: 'Mohm', microT: 'uT', picos: undefined, centil: undefined };
  // «picos» and «centil» would otherwise be pico + s and centi + l; a missing entry gives
  // undefined through the optional chaining.
  for (const [escrito, sym] of Object.entries(casos)) expect(resolveSym(escrito)?.sym, escrito).toBe(sym);
});
