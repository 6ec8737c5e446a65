import '../../math/formulas/latex';
import { expect, test } from 'vitest';
import { teclaEnTarjeta, textoDeTecla } from './tecla';

test('keys and cards write the text that a column reads, with the caret in their first slot', () => {
  const casos: [latex: string, texto: string][] = [
    ['\\pi', 'pi|'],
    ['\\sqrt{#0}', 'sqrt(|)'],
    ['#@^{2}', '^2|'],
    ['#@^{#?}', '^|'],
    ['#@_{#?}', '_|'],
    ['_{0}', '_0|'],
    ['_{\\text{máx}}', '_máx|'],
    ['\\frac{#@}{#?}', '/|'],
    ['\\operatorname{sen}\\left(#0\\right)', 'sen(|)'],
    ['\\operatorname{arcsen}\\left(#0\\right)', 'arcsen(|)'],
    ['\\,\\mathrm{m}/\\mathrm{s}^{2}', ' m/s^2|'],
    ['\\%', '%|'],
    ['\\alpha', 'α|'],
    ['\\mathbb{R}', 'ℝ|'],
    ['\\overline{\\vee}', '⊽|'],
    ['\\leftrightarrow', '↔|'],
    ['\\Rightarrow', '⇒|'],
    ['\\circ', '∘|'],
    ['\\varrho', 'ρ|'],
    ['\\left|#0\\right|', 'abs(|)'],
    ['\\hbar', 'hbar|'],
    [',', ',|'],
    [';', ';|'],
  ];
  for (const [latex, esperado] of casos) {
    const { texto, cursor } = textoDeTecla(latex)!;
    expect(`${texto.slice(0, cursor)}|${texto.slice(cursor)}`, latex).toBe(esperado);
  }
});

test.each([
  '\\oint',
  '\\int',
  '\\lim',
  '\\partial',
  '\\leftarrow',
  '\\mid',
  'a_{n+1}',
  '\\int#?\\,d#?',
  '\\frac{d}{d#?}\\left(#0\\right)',
  '\\sum_{#?=#?}^{#?}#?',
])('%s has no place in a line of text', (latex) => expect(textoDeTecla(latex)).toBeNull());

test('in a card names stay text, and every other box takes expressions', () => {
  const caja = (clave: string): Element => ({ dataset: { clave } }) as unknown as Element;
  const escribe = (clave: string): string | undefined => teclaEnTarjeta(caja(clave), '#@^{2}')?.texto;
  expect(['linea', 'expr0', 'titulo', 'label1'].map(escribe)).toEqual(['^2', '^2', undefined, undefined]);
});
