/*
 * Checks, on plain strings, the steps that lead from the LaTeX before the caret to a completion or
 * a hint. They are cutting off the letters being typed, finding the open call with its argument,
 * choosing the written form that has that argument, and ranking the candidates.
 */
import { expect, test } from 'vitest';
import { candidatos } from './candidatos';
import { casillaActual } from './casilla';
import { formaPara } from './firma';
import { trozoEscrito } from './fragmento';

const r = String.raw;

test('letters that may begin a name', () => {
  const casos: [string, string][] = [
    ['fac', 'fac'],
    ['2fac', 'fac'],
    [r`a+\frac{3}{me`, 'me'],
    ['x^2', ''],
    [r`\frac`, ''],
    [r`\operatorname{det}`, ''],
    ['4mA', ''],
    [r`4\,mA`, ''],
    [r`arctan\left(1\right)=deg`, ''],
    ['v_{ma', ''],
    [r`3\,\mathrm{kil`, ''],
  ];
  for (const [antes, letras] of casos) expect(trozoEscrito(antes), antes).toBe(letras);
});

test('the call at the caret and its argument', () => {
  const casos: [string, string | null, number?][] = [
    ['integral(f,x,a,', 'integral', 3],
    [r`\operatorname{\mathrm{menor}}\left(\left[1,2;3,4\right],`, 'menor', 1],
    [r`menor\left(\left[1,2`, 'menor', 0],
    [r`menor\left(\left\lbrack1,2;3,4\right\rbrack,`, 'menor', 1],
    [r`media\left(3{,}5,2`, 'media', 1],
    [r`factor\left(2\cdot\left(x+1`, 'factor', 0],
    [r`\log\left(8,`, 'log', 1],
    [r`f\left(x\right)+`, null],
    ['2+3', null],
  ];
  for (const [antes, nombre, casilla] of casos) {
    // A null name makes the whole expectation null. The argument counts from 0, and commas inside
    // a bracketed matrix do not count, so `menor` after its matrix and one comma is at 1.
    expect(casillaActual(antes), antes).toEqual(nombre && { nombre, casilla });
  }
});

test('the written form that has the argument', () => {
  const integral = ['integral(f, x)', 'integral(f, x, a, b)'];
  // The lengths tell the forms apart: 14 characters is the short one, for arguments 0 and 1; 20 is
  // the long one.
  expect([0, 1, 2, 3].map((k) => formaPara(integral, k).forma.length)).toEqual([14, 14, 20, 20]);
  expect(formaPara(['mcd(a, b, …)'], 6)).toEqual({ forma: 'mcd(a, b, …)', casilla: 2 });
});

test('completions without a sheet: symbols by their Spanish names, then the catalogue', () => {
  const nombres = (letras: string): string[] => candidatos(letras).map((c) => c.n);
  expect(nombres('fac').slice(0, 2)).toEqual(['factor', 'factorial']);
  expect(nombres('impl')).toContain('⇒');
  expect(['me', 'uni', 'simpl', 'sol'].map((t) => nombres(t)[0])).toEqual(['media', '∪', 'simplify', 'solve']);
  // Only `pert` is replaced: the `x` stays in the formula.
  expect(candidatos('xpert')[0]).toMatchObject({ n: '∈', borra: 4 });
  expect(candidatos('')).toEqual([]);
});
