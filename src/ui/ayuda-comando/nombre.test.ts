/*
 * Gives nombreEn the LaTeX before a caret and checks which command it finds: that of an open call,
 * of a finished call, a bare name, or null.
 */
import { expect, test } from 'vitest';
import { nombreEn } from './nombre';

const r = String.raw;

test('the command somebody asks about', () => {
  const casos: [string, string | null][] = [
    ['factor(x^2', 'factor'],
    [r`\operatorname{factor}\left(x^2`, 'factor'],
    [r`menor\left(\left[1,2;3,4\right],`, 'menor'],
    ["dsolve(y''+4y=0)", 'dsolve'],
    [r`2\cdot\left(x+1\right)+\det\left(A\right)=`, 'det'],
    ['solve', 'solve'],
    [r`2\cdot\left(x+1\right)`, null],
    ['x^2+', null],
  ];
  for (const [antes, nombre] of casos) expect(nombreEn(antes), antes).toBe(nombre);
});
