/*
 * Checks how letters after a number or inside a unit fraction are read from LaTeX, which units and
 * constants they suggest and in what order, and how the typed value is previewed in SI. The steps
 * are tested apart, with strings and numbers only.
 */
import { expect, test } from 'vitest';
import { candidatos, empiezaUnidad, vistaPrevia } from './candidatos';
import { loQueEscribe } from './escrito';

const r = String.raw;

test('letters where a unit may stand', () => {
  const casos: [string, string, number | null, object?][] = [
    ['5c', 'c', 5],
    [r`2{,}5\,k`, 'k', 2.5],
    [r`v\coloneq3\cdot10^{8}m`, 'm', 3e8],
    [r`5\,\mathrm{k`, 'k', 5, { enRedonda: true }],
    [r`\frac{3m`, 'm', 3],
    [r`\frac{3m}{s`, 's', null, { enFraccion: true }],
    [r`5\frac{\mathrm{km}}{h`, 'h', null, { enFraccion: true }],
    [r`\frac{\mathrm{km}}{h`, 'h', null, { enFraccion: true }],
    [r`5\frac{m}{s`, 's', null, { enFraccion: true }],
    [r`5\frac{k`, 'k', 5, { enFraccion: true }],
    [r`5\,\mathrm{km}/h`, 'h', null, { enFraccion: true }],
  ];
  for (const [tex, txt, num, mas] of casos) {
    // The last spread overrides the defaults, so a row names only the flags that differ.
    expect(loQueEscribe(tex), tex).toEqual({ txt, n: txt.length, enRedonda: false, num, ...mas });
  }
  // A letter after a digit is not enough: in `\frac{2a}{b` the `a` is no everyday unit, while the
  // `m` of `\frac{3m}{s` above is one. A closed group, as in `\mathrm{km}`, has nothing left to
  // complete.
  const nada = [
    'a',
    'x2c',
    r`v_0t`,
    r`x^2y`,
    r`e^{2t`,
    r`\frac12a`,
    r`\sqrt2a`,
    r`\frac{a}{b`,
    r`\frac{2a}{b`,
    r`5\cdot m`,
    r`5\,\mathrm{km}`,
    r`a/b`,
    '5',
    '',
  ];
  for (const tex of nada) expect(loQueEscribe(tex), tex).toBeNull();
});

test('candidates: everyday units, then the others, then constants', () => {
  const syms = (t: string): string[] => candidatos(t).map((c) => c.sym);
  const c = syms('c');
  const orden = ['cm', 'cal', 'cd', 'CV', 'ct', 'cA', 'c_0'].map((s) => c.indexOf(s));
  expect(orden).toEqual([...orden].sort((a, b) => a - b));
  // A missing symbol gives -1, which could pass the order check if it came first.
  expect(orden).not.toContain(-1);
  // An exact symbol wins, and `pa` finds `Pa`, but a lone `c` is not taken for `C`: `cm` leads as
  // the more used.
  expect(['c', 'm', 'C', 'pa', 'h', 'at'].map((t) => syms(t)[0])).toEqual(['cm', 'm', 'C', 'Pa', 'h', 'at']);
  expect(syms('pulgada')[0]).toBe('in');
  expect(candidatos('h').find((x) => x.clase === 'constante')).toMatchObject({ sym: 'h', magnitud: 'constante' });
  expect(syms('x')).toEqual([]);
  expect([empiezaUnidad('km'), empiezaUnidad('seno')]).toEqual([true, false]);
});

test('the preview says the value in SI', () => {
  const previa = (n: number | null, sym: string): string => vistaPrevia(n, candidatos(sym).find((c) => c.sym === sym)!);
  expect(previa(3, 'cm')).toBe('3 cm = 0,03 m');
  expect(previa(2, 'hp')).toBe('2 hp = 1491,4 W');
  expect(previa(25, 'degC')).toBe('25 °C = 298,15 K');
  // The SI form would read the same, so there is no second half.
  expect(previa(25, 'm')).toBe('25 m');
  expect(previa(null, 'm')).toBe('');
});
