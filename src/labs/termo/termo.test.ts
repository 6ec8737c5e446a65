import { expect, test } from 'vitest';
import '.';
import { Document } from '../../core/documento';
import { sinResultados } from '../../regions/lab/contenido';
import { resultado } from '../comun/revisa.prueba';
import type { TermoLab } from '.';

/** A laboratory below a definition, and what it answers. */
function conHoja(latex: string, pestana: string, campos: Record<string, string>): TermoLab {
  const doc = new Document();
  const regions = [
    { type: 'math', id: 'm', x: 0, y: 0, latex },
    { type: 'lab-termo', id: 'r', x: 0, y: 200, pestana, campos },
  ];
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions });
  const lab = doc.regions.get('r') as unknown as TermoLab;
  lab.recalcula();
  return lab;
}

const chips = (res: ReturnType<typeof resultado>): Record<string, unknown> =>
  Object.fromEntries((res.resultados ?? []).map((c) => [c.rot, c.txt]));

test.each([
  [{ val: '98,6 °F', esc: 'C' }, '37 °C', '310,15 K'],
  [{ val: '-40', esc: 'F' }, '−40 °C', '233,15 K'],
  [{ val: '0', esc: 'K' }, '−273,15 °C', '0 K'],
])('%o is %s', (campos, C, K) => {
  expect(chips(resultado('lab-termo', 'escalas', campos))).toMatchObject({ Celsius: C, Kelvin: K });
});

test('what is drawn and written of absolute zero is exact on every scale', () => {
  const res = resultado('lab-termo', 'escalas', { val: '-273,15', esc: 'C' });
  expect(chips(res)).toMatchObject({ Kelvin: '0 K', Rankine: '0 °R', Fahrenheit: '−459,67 °F' });
  expect(JSON.stringify([res.pasos, res.objetos])).not.toContain('10⁻');
});

test('nothing is colder than absolute zero', () => {
  expect(resultado('lab-termo', 'escalas', { val: '-1', esc: 'K' }).error).toContain('cero absoluto');
});

const DOS = { P1: '1', V1: '10', T1: '25' };

test.each([
  ['boyle', { ...DOS, V2: '5' }, { 'P₂': '2 atm', n: '0,4087 mol' }],
  ['charles', { ...DOS, T1: '20', T2: '40' }, { 'V₂': '10,682 L' }],
  ['gay', { ...DOS, T1: '0', T2: '273,15' }, { 'P₂': '2 atm' }],
  ['general', { ...DOS, V2: '5', T2: '100' }, { 'P₂': '2,5031 atm' }],
  ['ideal', { inc: 'V', P1: '1', T1: '0', n: '1' }, { V: '22,414 L' }],
])('%s', (ley, campos, esperado) => {
  const res = resultado('lab-termo', 'gases', { ley, ...campos });
  expect(res.error).toBeUndefined();
  expect(chips(res)).toMatchObject(esperado);
});

test.each([
  ['charles', {}, false],
  ['ideal', { inc: 'V' }, false],
  ['boyle', {}, true],
])('where the volume is asked for, a handout has no molecules that fill it: %s %o', (ley, campos, quedan) => {
  const lab = conHoja('g:=1', 'gases', { ley, ...campos });
  expect(sinResultados(lab)(lab._res!.anim!.moviles(0).filter((o) => o !== null)).length > 0).toBe(quedan);
});

test('who forgets the kelvin is told what would come out', () => {
  const notas = (campos: Record<string, string>): string =>
    (resultado('lab-termo', 'gases', { ley: 'charles', ...DOS, ...campos }).pasos ?? []).map((p) => p.nota).join(' ');
  expect(notas({ T1: '20', T2: '40' })).toContain('Con °C tal cual saldría 20 L: ¡falso!');
  expect(notas({ T1: '20', T2: '20' })).not.toContain('¡falso!');
  expect(notas({ uT: 'K', T1: '300', T2: '400' })).not.toContain('¡falso!');
});

test.each([
  ['boyle', { V2: '20' }, 'la presión baja'],
  ['boyle', { V2: '10' }, 'la presión tampoco'],
  ['charles', { T2: '0' }, 'Al enfriar'],
  ['gay', { T2: '0' }, 'la presión baja'],
  ['gay', { T2: '25' }, 'la presión tampoco'],
  ['gay', { T2: '80' }, 'la presión sube'],
])('%s with %o says what the gas does', (ley, campos, dice) => {
  const { pasos = [] } = resultado('lab-termo', 'gases', { ley, ...DOS, ...campos });
  expect(pasos.map((p) => p.nota).join(' ')).toContain(dice);
});

test('data along a line lead to absolute zero', () => {
  const datos = [200, 300, 400].map((T) => `100 ${T / 20} ${T}`).join('\n');
  const res = resultado('lab-termo', 'gases', { ley: 'charles', ...DOS, T2: '100', datos });
  expect(chips(res)['tus datos, prolongados']).toBe('V = 0 a t = −273,15 °C, r² = 1');
  const malo = resultado('lab-termo', 'gases', { ley: 'charles', ...DOS, T2: '100', datos: `# P V T\n\n100 0 300` });
  expect(malo.error).toContain('renglón 3');
});

test('further columns of a table are no part of a measurement', () => {
  const { error, tabla } = resultado('lab-termo', 'gases', { ley: 'boyle', ...DOS, V2: '5', datos: '100 2 300 1 -9' });
  expect([error, tabla?.filas.at(-1)?.[4]]).toEqual([undefined, '300']);
});

test('a hand reaches absolute zero and not beyond, also where the scale falls', () => {
  const lab = conHoja('', 'inventada', { p1: 'agua', x1: '0', p2: 'hielo', x2: '150', val2: '0', esc2: 'X' });
  const { _mapa2 } = lab;
  lab._mapa2 = { ..._mapa2!, lo: -273.15 };
  lab.alArrastrar('liqX', 0, 0, -99);
  lab.recalcula();
  expect([lab.val('val2'), lab._res?.error]).toEqual(['559,725', undefined]);
});
