import { expect, test } from 'vitest';
import '../aritmetica';
import '../calculo';
import '../conicas';
import '../edo';
import '../incertidumbre';
import '../inecuaciones';
import { resultado, resultadoBajo } from '../comun/revisa.prueba';

const escrito = (r: ReturnType<typeof resultado>): string =>
  [...(r.resultados ?? []), ...(r.pasos ?? [])].map((c) => c.tex ?? '').join('\n');

test.each<[tipo: string, pestana: string, campos: Record<string, string>, leida: string, tex: string]>([
  ['lab-aritmetica', 'ecuaciones', { gec: '3/4x = 2' }, '3/(4x)', '\\frac{3}{4x} = 2'],
  ['lab-inecuaciones', 'resolver', { ine: '3/4x > 2' }, '3/(4x)', '\\dfrac{3}{4x} > 2'],
  ['lab-inecuaciones', 'region', { reg: 'x + y <= 4', obj: '2/3x + y' }, '2/(3x)', ''],
  ['lab-edo', 'segundo', { g: '-1/5y' }, '1/(5y)', '\\frac{-1}{5y}'],
  ['lab-conicas', 'general', { ec: 'x^2 + 1/4y^2 = 1' }, '1/(4y^2)', ''],
  ['lab-incertidumbre', 'propaga', { f: '1/2m*v^2', vars: 'm = 2 ± 0,1\nv = 3 ± 0,1' }, '1/(2m)', '\\frac{1}{2\\,m}'],
])('%s, %s, %o: what took a letter into its denominator is told, and shown', (tipo, pestana, campos, leida, tex) => {
  const r = resultado(tipo, pestana, campos);
  expect(`${r.aviso} ${r.error}`).toContain(`se leyó como ${leida}`);
  expect(escrito(r)).toContain(tex);
});

test('a blank ends the fraction in each of them', () => {
  const r = [
    resultado('lab-aritmetica', 'ecuaciones', { gec: '3/4 x = 6' }),
    resultado('lab-inecuaciones', 'resolver', { ine: '3/4 x = 6' }),
  ];
  for (const { aviso, resultados } of r) {
    expect(aviso).toBeUndefined();
    expect(JSON.stringify(resultados)).toMatch(/(?<![\d,}])8(?![\d,{])/);
  }
});

test('a number with a name of the sheet in it says so too, and one with a unit does not', () => {
  const avisoDe = (gx1: string): string | undefined =>
    resultadoBajo(['k := 3'], 'lab-aritmetica', 'ecuaciones', { gx1 }).aviso;
  expect(avisoDe('100/2k')).toContain('«100/2k» se leyó como 100/(2k)');
  expect(avisoDe('100/2')).toBeUndefined();
});

test('the comma of a logarithm is told where it parted a base', () => {
  const de = (af: string) => resultado('lab-calculo', 'analisis', { af }).aviso;
  expect(de('log(x+2,5)')).toContain('El 5 de «2,5» se leyó como la base del logaritmo');
  expect(['log(1,5x+2,5)', 'log(x, 5)', 'log_5(x)'].map(de)).toEqual([undefined, undefined, undefined]);
});
