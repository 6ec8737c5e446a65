/*
 * Feeds lee the texts people write and compares values, unit and form with what is expected, then
 * checks the sentence of each text it must refuse. Names of the sheet, warnings, number writing
 * and angles in radians have tests of their own. Values are those in the unit as written, not in
 * SI, so «3 cm, 4 m» expects 3 and 400.
 */
import { expect, test } from 'vitest';
import '../../../core/evaluador';
import { Matrix, vec } from '../../../core/evaluador/valores';
import { quantity, scalar } from '../../../core/unidades/magnitud';
import { valor } from '../../formulas/lectura-llana';
import { num, tex } from './escribe';
import { lee } from './lee';
import type { OpLectura } from './tipos';

/**
 * A sheet with three names; it throws for others, and lee has to turn that error into a sentence.
 */
const hoja: OpLectura = {
  evalua: (t) => {
    const v = {
      F_2: vec([quantity(3, 'N'), quantity(4, 'N')]),
      x_1: quantity(3, 'N'),
      d_a: quantity(2, 'km'),
    }[t];
    if (!v) throw new Error(`«${t}» no está definido`);
    return v;
  },
};

// What a teacher writes, and what it is in the unit as written.
test.each<[texto: string, valores: number[], unidad: string, forma?: string]>([
  ['3,4', [3, 4], ''],
  ['1,5,2', [1, 5, 2], ''],
  ['1,5; 2', [1.5, 2], ''],
  ['1.5,2', [1.5, 2], ''],
  ['3 4', [3, 4], ''],
  ['[2,5 4] N', [2.5, 4], 'N'],
  ['[3, 4] N', [3, 4], 'N'],
  ['3 N, 4 N', [3, 4], 'N'],
  ['⟨3; 4⟩ N', [3, 4], 'N'],
  ['3î + 4ĵ N', [3, 4], 'N'],
  ['3i + 4j', [3, 4], ''],
  ['−i + 2j', [-1, 2], ''],
  ['3i-j', [3, -1], ''],
  ['(2î - 3ĵ) m/s', [2, -3], 'm/s'],
  ['3î + 4ĵ − 2k̂', [3, 4, -2], ''],
  [String.raw`3\hat{i} - 2\hat{\jmath}`, [3, -2], ''],
  ['2,0î − 4,0ĵ m', [2, -4], 'm'],
  ['1e-3î + 2ĵ', [0.001, 2], ''],
  ['(3 - 1)î + 2ĵ', [2, 2], ''],
  ['î', [1, 0], ''],
  ['(1 + 2) N, 4 N', [3, 4], 'N'],
  ['3 cm, 4 m', [3, 400], 'cm'],
  ['0, 4 m', [0, 4], 'm'],
  ['72 km/h; 10 m/s', [72, 36], 'km/h'],
  ['[3, 4] m s', [3, 4], 'm·s'],
  ['2 T m, 0', [2, 0], 'T·m'],
  ['max(1, 2), 3', [2, 3], ''],
  ['2pi, 0', [2 * Math.PI, 0], ''],
  ['(0; 0) → (3; 4) m', [3, 4], 'm', 'puntos'],
  ['(1; 2) → (4; 6) km', [3, 4], 'km', 'puntos'],
  ['5 N∠90°', [0, 5], 'N', 'polar'],
  ['5∠(π/6) rad N', [4.33012701892219, 2.5], 'N', 'polar'],
  ['5∠30', [4.33012701892219, 2.5], '', 'polar'],
  ['−5∠0°', [-5, 0], '', 'polar'],
  ['N 30° E 12 km', [6, 10.3923048454133], 'km', 'rumbo'],
  ['12 km a N 30° E', [6, 10.3923048454133], 'km', 'rumbo'],
  ['12 km al N 30° E', [6, 10.3923048454133], 'km', 'rumbo'],
  ['10 N∠π/6', [8.66025403784439, 5], 'N', 'polar'],
  ['[3; 4]·2 N', [6, 8], 'N', 'componentes'],
  ['N 30° E 5 N', [2.5, 4.33012701892219], 'N', 'rumbo'],
  ['10 km a 45° al S del E', [7.07106781186548, -7.07106781186548], 'km', 'rumbo'],
  ['230 km, azimut 180°', [0, -230], 'km', 'azimut'],
  ['az180° 230 km', [0, -230], 'km', 'azimut'],
  ['5 km al O', [-5, 0], 'km', 'rumbo'],
  ['10 km al noreste', [7.07106781187, 7.07106781187], 'km', 'rumbo'],
  ['10 km al NNE', [3.82683432365, 9.23879532511], 'km', 'rumbo'],
  ['10 km OSO', [-9.23879532511, -3.82683432365], 'km', 'rumbo'],
  ['5 N hacia la izquierda', [-5, 0], 'N', 'rumbo'],
  ['40 N abajo', [0, -40], 'N', 'rumbo'],
  ['10 km E 30° N', [8.66025403784, 5], 'km', 'rumbo'],
  ['N 59° 30\' 36" E 10 m', [8.61717729473, 5.07387972574], 'm', 'rumbo'],
  ['10 N a 30°', [8.66025403784, 5], 'N', 'polar'],
  ['2,5 N a 36,86989764584402°', [2, 1.5], 'N', 'polar'],
  ['(2,5 N, 36,86989764584402°)', [2, 1.5], 'N', 'polar'],
  ['10 N a 30', [8.66025403784, 5], 'N', 'polar'],
  ['F_1 = 3i + 4j N', [3, 4], 'N'],
  ['F = 10 N, θ = 30°', [8.66025403784, 5], 'N', 'polar'],
  ['10 N con un ángulo de 30°', [8.66025403784, 5], 'N', 'polar'],
  ['10 N a 30° bajo la horizontal', [8.66025403784, -5], 'N', 'polar'],
  ['2,5 N a 90°', [0, 2.5], 'N', 'polar'],
  ['2,5 N, 180°', [-2.5, 0], 'N', 'polar'],
  ['5∠90°N', [0, 5], 'N', 'polar'],
  ['(10 N; 30°)', [8.66025403784, 5], 'N', 'polar'],
  ["10 N∠30°0'", [8.66025403784, 5], 'N', 'polar'],
  ['3 x̂ - 4 ŷ', [3, -4], ''],
  [String.raw`\left\langle 3,\,4 \right\rangle`, [3, 4], ''],
  [String.raw`3\mathbf{i} + 4\mathbf{j}`, [3, 4], ''],
])('«%s»', (texto, valores, unidad, forma = 'componentes') => {
  // A row without a fourth entry expects the form «componentes». A bare 30 counts as degrees and
  // π/6 as radians: 5∠30 gives 5·cos 30° = 4.33 and 2.5, and 10 N∠π/6 gives 8.66 and 5.
  const r = lee(texto);
  expect(r).toMatchObject({ ok: true, unidad, forma });
  if (r.ok) for (const [i, v] of r.valores.entries()) expect(v).toBeCloseTo(valores[i]!, 9);
  // The loop above runs over what was read, so a missing component would pass it unseen; the
  // length catches that.
  expect(r.ok && r.valores.length).toBe(valores.length);
});

test('names of the sheet: a vector, a component with its unit, a modulus that ends in a', () => {
  expect(lee('F_2', hoja)).toMatchObject({ valores: [3, 4], unidad: 'N', forma: 'hoja', legible: '(3; 4) N' });
  expect(lee('[x_1, 4] N', hoja)).toMatchObject({ valores: [3, 4], unidad: 'N' });
  // az1 starts like an azimuth («az180°») but is a name of the sheet here.
  expect(lee('[az1; az2]', { evalua: (t) => scalar(t === 'az1' ? 3 : 4) })).toMatchObject({ valores: [3, 4] });
  // The final a of d_a must not be taken for the «a» of «12 km a N 30° E», or the modulus would be
  // cut to «d_».
  expect(lee('d_a N 90° E', hoja)).toMatchObject({ valores: [2, 0], unidad: 'km' });
  // This sheet answers 7 to whatever it is asked, so the test fails if N is taken from it instead
  // of being the newton.
  expect(lee('3 N, 4 N', { evalua: () => scalar(7) })).toMatchObject({ valores: [3, 4], unidad: 'N' });
  const matriz = new Matrix([
    [scalar(1), scalar(2)],
    [scalar(3), scalar(4)],
  ]);
  expect(lee('M', { evalua: () => matriz })).toMatchObject({ error: '«M» es una matriz de 2×2, no un vector.' });
});

test.each<[texto: string, porque: RegExp, op?: OpLectura]>([
  ['', /^Escriba el vector/],
  ['1,5, 2', /«1,5, 2» es ambigua.*\[1,5; 2\]/],
  ['[1,5, 2] N', /ambigua/],
  ['3, 4 N', /«3» es un número sin unidad.*«3 N»/],
  ['3 N, 4 m', /en N \(fuerza\).*en m \(longitud\)/],
  ['[3 N, 4 N] N', /la unidad dos veces: «3 N» dentro y «N» fuera/],
  ['[d_a, 4] N', /«d_a» está en km/, hoja],
  ['3 °C, 4 °C', /Escríbala en K/],
  ['[3, 4] °C', /escríbala en K/],
  ['[3, 4] xyz', /no es una unidad/],
  ['[3, 4', /Falta cerrar/],
  ['1, , 2', /componente vacía/],
  ['3î + 2î', /repite el unitario î/],
  ['5 N∠53,13° N', /la unidad dos veces/],
  ['∠30°', /Falta el módulo/],
  ['5∠', /Falta el ángulo/],
  ['5∠(30 N)', /tiene que ser un ángulo/],
  ['N 95° E 3 km', /pasa de 90°/],
  ['3 km a 30° al N del S', /no pueden ser del mismo eje/],
  ['3 km azimut 360°', /de 0° a 360°/],
  ['N 30° E', /falta el módulo/],
  ['20 km E', /se escribe «20 km al E»/],
  ['5 N 40° al S', /sobra un ángulo/],
  ['30 m/s NO', /se escribe «30 m.s al NO»/],
  ['20 km N', /se escribe «20 km al N»/],
  ['5 N', /tiene 1\. Escriba las componentes/],
  ['1, 2, 3', /^Aquí van 2 componentes y «1, 2, 3» tiene 3\.$/, { n: 2 }],
  ['1,5,2,3', /tiene 4\. Si alguna coma era decimal/],
  ['2 + 3i, 1', /número complejo/],
])('«%s» is refused', (texto, porque, op) => {
  const r = lee(texto, op);
  // A text accepted by mistake puts its reading in the failure message, which shows how it was
  // understood.
  expect(r.ok ? r.legible : r.error).toMatch(porque);
});

test('a decimal comma that looks like thousands is told', () => {
  expect(lee('1,500; 2').avisos).toEqual([
    '«1,500» se leyó 1,5 (coma decimal). Si era un millar, escríbalo sin separador: 1500.',
  ]);
  // Four components are refused, but the warning found while reading them has to survive the
  // refusal.
  expect(lee('1,500; 2; 3; 4')).toMatchObject({ ok: false, avisos: [expect.stringMatching(/^«1,500» se leyó 1,5/)] });
  // No warning where the comma is not taken for a thousands mark: no comma at all, a leading 0, or
  // an exponent or power of ten behind the three digits.
  for (const texto of ['1500; 2', '0,500; 2', '-1,602e-19; 0', '1,602·10^3; 0']) expect(lee(texto).avisos).toEqual([]);
});

test('numbers for people', () => {
  // The minus is the sign −, not a hyphen, the decimal mark is a comma and thousands are not
  // grouped. Small and large numbers go over to powers of ten: 0.00025 stays plain, 1e-5 does not.
  const casos: [number | null, string][] = [
    [0, '0'],
    [-0.5, '−0,5'],
    [0.00025, '0,00025'],
    [1e-5, '1×10^−5'],
    [1e15, '1×10^15'],
    [1234567, '1234567'],
    [1000, '1000'],
    [null, '—'],
  ];
  for (const [x, texto] of casos) expect(num(x)).toBe(texto);
  // In TeX the comma is wrapped in braces, since a bare one in math mode gets a space after it.
  expect([tex(-1.5), tex(2e-7)]).toEqual(['-1{,}5', '2\\times 10^{-7}']);
});

test('an angle of the sheet that is a part of π is one in radians', () => {
  // The scope knows only the spelled-out beta, while the text has β, so the name must be
  // translated on the way. Read as radians, π/6 gives 10·sin 30° = 5; taken as degrees it would
  // give about 0.09.
  const ambito = { get: (n: string) => (n === 'beta' ? scalar(Math.PI / 6) : undefined) };
  const r = lee('10 N∠β', { evalua: (t, unidad) => valor(t, { ambito, unidad }) });
  expect(r.ok && r.valores[1]).toBeCloseTo(5, 12);
});
