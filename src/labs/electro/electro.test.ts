/*
 * Runs the lab from its text formats up to whole regions: charge lists are read and written back,
 * numbers are formatted, and results, drags and template choices are checked on the fields they
 * leave behind. The bare import of the lab's index is there for its side effect, since loading
 * that module registers the region type that the documents here name. Expected fields and forces
 * are worked out by hand from Coulomb's law, and then formatted with the same sci as the results,
 * so that only the physics is compared.
 */
import { expect, test } from 'vitest';
import '.';
import { Document } from '../../core/documento';
import { resultado } from '../comun/revisa.prueba';
import type { ElectroLab } from '.';
import { escribeCargas, leeCargas } from './lista';
import { sci, sciTex } from './numeros';

test.each<[string, string]>([
  ['2,5 -1 0', '2.5 -1 0'],
  ['2,-1,0', '2 -1 0'],
  ['−2 1 0\n\n# nada\n 3  4,5 −1e-3 ', '-2 1 0\n3 4.5 -0.001'],
  ['1000 0 0; 1 1e-6 0', '1000 0 0\n1 0.000001 0'],
  ['2,5; 0; 0\n-4; 0,3; 0', '2.5 0 0\n-4 0.3 0'],
  ['1 000 0 0\n3 µC 0.5, 1', '1000 0 0\n3 0.5 1'],
])('the charges «%s»', (txt, escritas) => {
  // A line of three single numbers parted by semicolons is one charge, as in «2,5; 0; 0», while
  // «1000 0 0; 1 1e-6 0» has spaces inside its parts and is split into two.
  expect(escribeCargas(leeCargas(txt, 1))).toBe(escritas);
  // What was written must read back to the same text, and in centimetres too: the factor changes
  // only the metres, not the numbers as typed.
  expect(escribeCargas(leeCargas(escritas, 0.01))).toBe(escritas);
});

test.each<[string, RegExp]>([
  ['2;-1', /^Renglón 1 \(«2»\): hacen falta tres números/],
  ['1 0 0\n1 x 0', /^Renglón 2 /],
  ['# nada', /^Escribe al menos una carga/],
  ['0 1 1', /^Renglón 1: una carga de 0 µC/],
  ['1000,5 0 0', /entre −1000 y 1000 µC/],
  ['1 0 0\n-1 0 0', /^Las cargas 1 y 2 están en el mismo punto/],
  [Array.from({ length: 13 }, (_, i) => `1 ${i} 0`).join('\n'), /^Como mucho 12 cargas \(hay 13\)/],
])('«%s» is refused in words', (txt, dice) => {
  // The order of the checks decides the message: lines are counted before they are parsed, and
  // coinciding charges are looked for once every line has been read.
  expect(() => leeCargas(txt, 1)).toThrow(dice);
});

// Rounding comes before the choice of notation: 99999.9 to four digits is 100000, which has
// reached the upper limit and so turns into 1×10⁵, while 0.01 lies on the lower limit and is still
// written out.
test('numbers round up into the next power of ten', () => {
  expect([2.5e-6, 999999.9, 0.01, 99999.9, 0, Number.NaN, -123456].map((v) => sci(v))).toEqual([
    '2,5×10⁻⁶',
    '1×10⁶',
    '0,01',
    '1×10⁵',
    '0',
    '—',
    '−1,235×10⁵',
  ]);
  expect(sciTex(2.5e-6)).toBe('2{,}5\\times 10^{\\text{−}6}');
});

const ficha = (r: ReturnType<typeof resultado>, rot: string) => r.resultados?.find((c) => c.rot === rot)?.txt;

test('the field at P, the force there, and the work from A to B', () => {
  // by hand: k·4 µC/(4 cm)² to the right, and k·3 µC/(3 cm)² upwards
  const k = 8.9875517923e9;
  const [ex, ey] = [(k * 4e-6) / 0.04 ** 2, (k * 3e-6) / 0.03 ** 2];
  // P is 4 cm to the right of the first charge and 3 cm below the second, which is negative and
  // pulls upwards. The components are as 4/16 to 3/9, that is 3 to 4, hence 53.13°; the negative
  // test charge turns the force round, to 53.13 − 180 = −126.87°.
  const campos = { cargas: '4 0 0\n-3 4 3', unid: 'cm', px: 4, py: 0, q0: -2 };
  const r = resultado('lab-electro', 'cargas', campos);
  expect(ficha(r, 'E en P')).toBe(`${sci(Math.hypot(ex, ey))} N/C`);
  expect(ficha(r, 'F = q₀E')).toBe(`${sci(2e-6 * Math.hypot(ex, ey))} N`);
  expect(ficha(r, 'dirección')).toBe('53,13°');
  expect(ficha(r, 'hacia')).toBe('−126,9°');
  // A is 4 cm from the positive charge and 3 cm from the negative one, and at B these distances
  // are swapped.
  const V = (ra: number, rb: number): number => k * (4e-6 / ra - 3e-6 / rb);
  const trabajo = resultado('lab-electro', 'potencial', { ...campos, ax: 4, ay: 0, bx: 0, by: 3, qm: 2 });
  expect(ficha(trabajo, 'W del campo, de A a B')).toBe(`${sci(2e-6 * (V(0.04, 0.03) - V(0.03, 0.04)))} J`);
  expect(ficha(resultado('lab-electro', 'cargas', { px: -1, py: 0 }), 'E en P')).toMatch(/^— /);
});

function electro(campos: Record<string, string>): ElectroLab {
  const doc = new Document();
  const r = { type: 'lab-electro', id: 'r', x: 0, y: 0, campos };
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [r] });
  const lab = doc.regions.get('r') as unknown as ElectroLab;
  lab.recalcula();
  return lab;
}

test('a charge is dragged in round steps, anywhere but onto another', () => {
  // Far from the origin, 2 % of the largest coordinate would be 2.02, and the first drag, which
  // ends 0.688 from the other charge, would be refused. It passes because the width of the window
  // sets a smaller limit.
  const lab = electro({ plant: 'dipolo', cargas: '1 100 0\n1 101 0', px: '100', py: '1' });
  lab.alArrastrar('c0', 0, 100.31234, -0.00001);
  expect([lab.val('cargas'), lab.val('plant')]).toEqual(['1 100.312 0\n1 101 0', 'libre']);
  // Only 0.01 from its neighbour, so the list keeps the last accepted position.
  lab.alArrastrar('c0', 0, 100.99, 0);
  expect(lab.val('cargas')).toBe('1 100.312 0\n1 101 0');
  lab.alArrastrar('p', 0, 99.123, 2.5);
  expect([lab.val('px'), lab.val('py')]).toEqual(['99,123', '2.5']);
});

test('a template writes its charges and points, and can be chosen again after typing others', () => {
  const lab = electro({ px: '7' });
  lab.pon('cargas', '1 0 0');
  lab.alCambiarCampo('cargas');
  expect(lab.val('plant')).toBe('libre');
  lab.pon('plant', 'problema');
  lab.alCambiarCampo('plant');
  expect(['unid', 'px', 'py', 'q0'].map((k) => lab.val(k as 'px'))).toEqual(['cm', '4', '0', '2']);
  // Plain objects inherit this name, so a lookup without the own-key check would find something
  // that is no template. The unit staying in centimetres shows that nothing was written.
  lab.pon('plant', 'constructor');
  lab.alCambiarCampo('plant');
  expect(lab.val('unid')).toBe('cm');
});

test('on a charge there is no potential, and no unit without a number', () => {
  const { resultados = [] } = resultado('lab-electro', 'potencial', { ax: -1, ay: 0 });
  expect(resultados.find((c) => c.rot === 'V_A − V_B')?.txt).toBe('sin valor: sobre una carga no hay potencial');
});

test('a template whose charges come back is that template again', () => {
  const doc = new Document();
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'lab-electro', id: 'r' }] });
  const lab = doc.regions.get('r') as ElectroLab;
  const suyas = lab.val('cargas');
  const escribe = (texto: string): string => {
    lab.pon('cargas', texto);
    lab.alCambiarCampo('cargas');
    return lab.val('plant');
  };
  expect([escribe('1 0 0'), escribe(suyas)]).toEqual(['libre', 'dipolo']);
});
