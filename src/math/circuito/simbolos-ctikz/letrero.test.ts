/*
 * Checks what letreroDe writes beside a part, from the typed text alone, from the value the sheet
 * computed, and when the two disagree. The tables compare name and value as printed, with decimal
 * commas and fitting prefixes. The last tests cover the warnings and labels written by hand.
 */
import { expect, test } from 'vitest';
import type { PapelPieza, TipoPieza } from '../../../datos/piezas-circuito';
import { letreroDe, letreroLibre, type OpcionesLetrero } from './letrero';

/**
 * With papel null, the unit comes from the catalogue entry of the part's type.
 */
const v = (re: number, im = 0, papel: PapelPieza | null = null) => ({ re, im, papel });

// An imaginary value turns into a reactance only if its sign suits the part and the name is L or
// C: 10000i on L gives X_L = 10 kΩ, while -10i keeps its sign and its j.
test.each<[tipo: TipoPieza, rotulo: string, valor: string, letrero: string]>([
  ['R', 'R_1', '10000 Ω', 'R_1 = 10 kΩ'],
  ['R', 'R_1', '1234567 Ω', 'R_1 = 1,234567 MΩ'],
  ['I', 'I', '12345 µA', 'I = 12,345 mA'],
  ['R', 'R_1', '0,5 kΩ', 'R_1 = 0,5 kΩ'],
  ['R', 'R_1', '12000 MΩ', 'R_1 = 12 GΩ'],
  ['R', 'R_1', '5000 GΩ', 'R_1 = 5000 GΩ'],
  ['R', 'R_1', '10000', 'R_1 = 10000'],
  ['R', 'R_1', '2 kohm', 'R_1 = 2 kΩ'],
  ['R', 'R_1', '4k7', 'R_1 = 4,7 kΩ'],
  ['C', 'C_1', '1 uF', 'C_1 = 1 µF'],
  ['V', 'E', '–5 V', 'E = −5 V'],
  ['L', 'L', '10000i Ω', 'X_L = 10 kΩ'],
  ['L', 'L_1', '10i Ω', 'X_{L1} = 10 Ω'],
  ['L', 'L', '-10i Ω', 'L = −10j Ω'],
  ['C', 'C', '−5000j Ω', 'X_C = 5 kΩ'],
  ['L', 'Z_2', '10000i Ω', 'Z_2 = 10j kΩ'],
  ['L', '', '6j Ω', ' = 6j Ω'],
  ['Z', 'Z', '(2+2j) Ω', 'Z = 2+2j Ω'],
  ['Z', 'Z', '(2.5 - i) kΩ', 'Z = 2,5−1j kΩ'],
  ['sV', 'E', '40∠30° V', 'E = 40 V∠30°'],
  ['Z', 'Z_1', '2.5*R_1', 'Z_1 = 2,5*R_1'],
  ['SW', 'S1', 'abierto', 'S1 = '],
  ['CCVS', '0.5 V_x', '0.5 Ω', '0,5 V_x = '],
])('a %s called «%s» with «%s»', (tipo, rotulo, valor, letrero) => {
  const l = letreroDe({ tipo, rotulo, valor });
  expect(`${l.rot} = ${l.val}`).toBe(letrero);
  // No computed value is passed, so there is nothing for the text to contradict.
  expect(l.desfasado).toBe(false);
});

// Both parts of a complex value share the prefix of its modulus: 2000 − 1500j has modulus 2500,
// hence 2−1,5j kΩ. A voltage or current becomes a phasor in ca mode, or when it has an imaginary
// part.
test.each<[tipo: TipoPieza, leido: ReturnType<typeof v>, val: string, opc?: OpcionesLetrero]>([
  ['Z', v(2200), '2,2 kΩ'],
  ['Z', v(8, 6), '8+6j Ω'],
  ['Z', v(2000, -1500), '2−1,5j kΩ'],
  ['V', v(10), '10 V'],
  ['V', v(10), '10 V∠0°', { ca: true }],
  ['sV', v(5.0219, -4.5255), '6,76 V∠−42,02°', { ca: true }],
  ['sV', v(0, 5), '5∠90° V', { unidadFinal: true }],
  ['I', v(0), '0 A∠0°', { ca: true }],
])('a %s whose value the sheet computed', (tipo, leido, val, opc) => {
  const p = { tipo, rotulo: 'Z_1', valor: 'R_1', letrero: { modo: 'evaluado' } } as const;
  expect(letreroDe(p, leido, opc)).toMatchObject({ rot: 'Z_1', val, negrita: !!opc?.ca });
  // Without a reading, even the evaluated mode falls back to the text as written.
  expect(letreroDe(p).val).toBe('R_1');
});

test('a label that would lie shows what was written, and the truth in its warning', () => {
  const fuente = { tipo: 'V', rotulo: 'E_1', valor: '10 V' } as const;
  const mal = letreroDe(fuente, v(120));
  expect(mal).toMatchObject({ val: '10 V', desfasado: true });
  expect(mal.aviso).toContain('la pieza vale 120 V');
  // A replacement text that differs from the part's value is not compared with the reading, so 120
  // against 3 raises no warning.
  expect(letreroDe(fuente, v(120), { valorTexto: '3 V' })).toMatchObject({ val: '3 V', desfasado: false });
  const mandada = { tipo: 'CCCS', rotulo: '4 i_o', valor: 'k' } as const;
  // The name is the whole equation here, so its leading 4 is checked against the gain and the
  // value stays empty.
  expect(letreroDe(mandada, v(4))).toMatchObject({ rot: '4 i_o', val: '', desfasado: false });
  expect(letreroDe(mandada, v(5)).aviso).toContain('la ganancia de la fuente vale 5.');
});

test('a label written by hand is right as long as the value is the one it was written for', () => {
  const letrero = letreroLibre({ valor: '2 kΩ' }, ' carga ')!;
  // Both values are trimmed before they are compared, so the extra space does not make the label
  // stale.
  expect(letreroDe({ tipo: 'R', valor: ' 2 kΩ', letrero })).toMatchObject({ rot: 'carga', val: '', desfasado: false });
  // A stale label keeps its text and is only flagged.
  expect(letreroDe({ tipo: 'R', valor: '3 kΩ', letrero })).toMatchObject({ rot: 'carga', desfasado: true });
  expect(letreroLibre({ valor: '' }, ' ')).toBeNull();
});
