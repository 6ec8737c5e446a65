/*
 * Checks ValorCircuito.interpreta from typed text to result, with the real parser and evaluator of
 * the core behind it. The tables cover values that are read without notices, values that are
 * refused with advice, and values that are accepted with one notice. Their expected strings are
 * the Spanish texts that users see, so a change of wording in those messages breaks rows here.
 */
import { describe, expect, test } from 'vitest';
import { Evaluator } from '../../../core/evaluador';
import { AST } from '../../../core/lenguaje';
import { isUnit } from '../../../core/unidades/registro';
import { type LectorValor, ValorCircuito } from '.';

/**
 * Stands for the caller's reader. What it throws is caught by interpreta and becomes the error of
 * the record, and ctx must be handed on for the notices of the core to reach it.
 */
const lee: LectorValor = (texto, ctx) => {
  const st = AST.parse(texto, { isUnit });
  if (st.type !== 'eval') throw new Error('no es un valor');
  return Evaluator.evaluaSeguro(st.expr, null, ctx);
};
/**
 * Without a convenio the analysis is in peak values, so only rows that pass 'eficaz' test the
 * other one.
 */
const interpreta = (texto: string, tipo = 'R', convenio?: 'eficaz') =>
  ValorCircuito.interpreta(texto, tipo, lee, { convenio });

// Each row gives the text, the type, the normalised text and the book form. The last column is
// false where the core already reads the text as typed. «0,500 kΩ» is not taken for doubtful
// thousands because its whole part is 0, and in «max(1,500) Ω» the comma parts arguments, so the
// result is 500 Ω.
test.each<[texto: string, tipo: string, normal: string, legible: string, repara?: boolean]>([
  ['4700 Ω', 'R', '4700 Ω', '4,7 kΩ', false],
  ['4k7', 'R', '4.7 kΩ', '4,7 kΩ'],
  ['0R5', 'R', '0.5 Ω', '500 mΩ'],
  ['2M2 Ω', 'R', '2.2 MΩ', '2,2 MΩ'],
  ['100n', 'C', '100 nF', '100 nF'],
  ['2 k Ω', 'R', '2 kΩ', '2 kΩ'],
  ['1/2 Ω', 'R', '(1/2) Ω', '500 mΩ'],
  ['2,2 kΩ', 'R', '2.2 kΩ', '2,2 kΩ'],
  ['0,500 kΩ', 'R', '0.500 kΩ', '500 Ω'],
  ['12 500 Ω', 'R', '12500 Ω', '12,5 kΩ'],
  ['1.250,5 Ω', 'R', '1250.5 Ω', '1,25 kΩ'],
  ['1.2500 Ω', 'R', '1.2500 Ω', '1,25 Ω', false],
  ['1 μF', 'C', '1 µF', '1 µF'],
  ['1 uF', 'C', '1 uF', '1 µF', false],
  ['j10 kΩ', 'L', '(10i) kΩ', 'j10 kΩ'],
  ['-j5 kΩ', 'C', '(-5i) kΩ', '−j5 kΩ'],
  ['(1 + j0,5) kΩ', 'Z', '(1 + 0.5i) kΩ', '(1 + j0,5) kΩ'],
  ['(8 + 6i) Ω', 'Z', '(8 + 6i) Ω', '(8 + j6) Ω', false],
  ['10∠30° V', 'sV', '(10∠30°) V', '10 V ∠ 30°'],
  ['10 V∠-90°', 'sV', '10 V∠-90°', '10 V ∠ −90°', false],
  ['10 Ω∠90°', 'L', '10 Ω∠90°', 'j10 Ω', false],
  ['3 mS', 'VCCS', '3 mS', '3 mS', false],
  ['0,00025', 'CCCS', '0.00025', '0,00025'],
  ['10 V p', 'V', '10 V', '10 V'],
  ['max(1,500) Ω', 'R', 'max(1,500) Ω', '500 Ω', false],
])('«%s» on a %s is read as «%s»', (texto, tipo, normal, legible, repara = true) => {
  // The empty avisos matter as much as the value: an ordinary value must raise no notice.
  expect(interpreta(texto, tipo)).toMatchObject({ ok: true, texto: normal, legible, avisos: [], error: '' });
  // Ties the list of changes to the table, so a rule that rewrites silently, or reports a change
  // it did not make, fails.
  expect(interpreta(texto, tipo).cambios.length > 0).toBe(repara);
});

test('what a value is: numbers in SI units, with their role', () => {
  expect(interpreta('4k7')).toMatchObject({ papel: 'R', valor: { re: 4700, im: 0 } });
  // The zero is exact: the tiny real part that rounding leaves at 90° has to be cleaned away.
  expect(interpreta('10 Ω∠90°', 'L')).toMatchObject({ papel: 'Z', valor: { re: 0, im: 10 } });
  // The marker agrees with the analysis, so it is dropped and 10 stays 10, with no √2 applied.
  expect(interpreta('10 V rms', 'V', 'eficaz')).toMatchObject({ papel: 'V', valor: { re: 10, im: 0 } });
});

describe('a value that cannot be taken says what to write', () => {
  // The third column is a fragment of the message. «20 Vpp» appears twice because the effective
  // analysis adds a second figure.
  test.each<[texto: string, tipo: string, error: string, convenio?: 'eficaz']>([
    [' ', 'R', 'no tiene valor: escríbalo (doble clic sobre la pieza).'],
    ['1,500 Ω', 'R', '«1,500» tiene dos lecturas: ¿1,5 (con la coma decimal) o 1500'],
    ['10 V rms', 'V', 'la amplitud es 10·√2 = 14,14 V. Escriba «14.14 V»'],
    ['10 mA pk', 'I', 'el eficaz es 10/√2 = 7,071 mA. Escriba «7.071 mA»', 'eficaz'],
    ['20 Vpp', 'V', 'la amplitud (pico) es la mitad, 10 V. Escriba ese valor sin «pp».'],
    ['20 Vpp', 'V', 'la mitad, 10 V, y el eficaz, 7,071 V.', 'eficaz'],
    ['8 + 6i Ω', 'Z', 'enciérrelo entre paréntesis: «(8 + 6i) Ω».'],
    ['100', 'R', 'Revise la unidad que escribió. Escriba la unidad: «100 Ω».'],
    ['5.4', 'R', 'Escriba la unidad: «5,4 Ω».'],
    ['1.500', 'R', 'Escriba la unidad: «1.500 Ω».'],
    ['10,5 V rms', 'V', '«10,5 V rms» es un valor EFICAZ'],
    ['10 k', 'R', 'Si es un prefijo, escríbalo con su unidad: «kΩ».'],
    ['R_9', 'R', '«R_9» todavía no tiene un valor definido. Déselo más arriba'],
    ['10 V', 'R', 'Una resistencia se mide en ohmios (Ω), y este valor está en voltios.'],
    ['1 Ω/0', 'R', 'cero'],
  ])('«%s» on a %s', (texto, tipo, error, convenio) => {
    const r = interpreta(texto, tipo, convenio);
    // A refused text must carry no number, so that a caller cannot use a doubtful one.
    expect(r).toMatchObject({ ok: false, valor: null });
    expect(r.error).toContain(error);
  });
});

// These values are still accepted. 2 MF is above the 10 F limit and contains an M, so the notice
// asks about mili; 1 GV is also too large, but has no such letter to confuse and gets the general
// advice.
test.each([
  ['2 MF', 'C', '«2 MF» son 2 000 000 faradios, un valor enorme para un circuito de clase. ¿Quería m (mili)?'],
  ['0.001 mΩ', 'R', '«0,001 mΩ» son 0,000001 ohmios, un valor diminuto para un circuito de clase. ¿Quería M (mega)?'],
  ['1 GV', 'V', 'Revise el prefijo.'],
  ['1.000 Ω', 'R', '«1.000» se leyó como 1, no como 1000.'],
  ['4.750 Ω', 'R', '«4.750» se leyó como 4,75, no como 4750.'],
  ['5.4 Ω', 'C', '«5,4 Ω» no tiene parte imaginaria'],
  ['2 kΩ', 'C', 'cuenta como una resistencia. La impedancia de un condensador sería −j2 kΩ.'],
])('«%s» on a %s is out of the common', (texto, tipo, aviso) => {
  const r = interpreta(texto, tipo);
  expect(r.ok).toBe(true);
  // The array has one element, so a second notice on the same value would fail the row.
  expect(r.avisos).toEqual([expect.stringContaining(aviso)]);
});
