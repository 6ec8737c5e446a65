import { expect, test } from 'vitest';
import { contexto } from './contexto';
import { nombraTramo } from './nombres';

const r = String.raw;
const camino = (tex: string): string =>
  contexto(tex, (n) => n === 'f')
    .map((t) => nombraTramo(t))
    .map(({ titulo, parte }) => `${titulo}: ${parte}`)
    .join(' › ');

test.each([
  ['', ''],
  [r`a+b`, ''],
  [r`\frac{a`, 'fracción: numerador'],
  [r`\frac{a}{b+`, 'fracción: denominador'],
  [r`\frac12a+\frac{\pi}{2}`, ''],
  [r`\frac1{x^{2`, 'fracción: denominador › potencia: exponente'],
  [r`x^2+y_1\sqrt2+z_{`, 'nombre: subíndice'],
  [r`\sqrt{x`, 'raíz: radicando'],
  [r`\sqrt[3`, 'raíz: índice'],
  [r`\sqrt[3]{x+1`, 'raíz: radicando'],
  [r`\sqrt[3]{x}`, ''],
  // big operators: limits, body, and where the body ends
  [r`\sum_{k=`, 'suma: desde'],
  [r`\sum_{k=1}^{`, 'suma: hasta'],
  [r`\sum_{k=1}^{n}k^2+`, 'suma: término'],
  [r`\sum_{k=1}^nk^{`, 'suma: término › potencia: exponente'],
  [r`\int_0^1x`, 'integral: integrando'],
  [r`\int x_{`, 'integral: integrando › nombre: subíndice'],
  [r`\int_0^1x\,dx=`, ''],
  [r`\left(\sum_{k=1}^nk\right)+`, ''],
  [r`\frac{\sum_{k=1}^nk}{`, 'fracción: denominador'],
  [r`\lim_{x\to0}\frac{`, 'límite: expresión › fracción: numerador'],
  // functions and their arguments
  [r`\log\left(8,`, 'log: base'],
  [r`\operatorname{mcd}\left(\frac{a`, 'mcd: argumento 1 › fracción: numerador'],
  [r`\log_{2}\left(x`, 'log: argumento 1'],
  [r`\sin^2\left(x\right)+`, ''],
  [r`f\left(1{,}5,x`, 'f: argumento 2'],
  [r`\operatorname{media}\left(\sum_{k=1}^nk,`, 'media: argumento 2'],
  [r`a\left(b`, 'paréntesis: dentro'],
  [r`\pi\left(b`, 'paréntesis: dentro'],
  [r`2\cdot\left(b`, 'paréntesis: dentro'],
  [r`\sqrt{\left(2g`, 'raíz: radicando'],
  [r`\frac{1}{\left(a\right)+\left(b`, 'fracción: denominador › paréntesis: dentro'],
  [r`(a+(b)`, 'paréntesis: dentro'],
  [r`\left|x`, 'valor absoluto: dentro'],
  [r`\left|x\right|+\left\lbrack1`, 'paréntesis: dentro'],
  // cells
  [r`\begin{pmatrix}1&2\\3&4&`, 'matriz: fila 2, columna 3'],
  [r`\begin{pmatrix}1&\frac{a}{b`, 'matriz: fila 1, columna 2 › fracción: denominador'],
  [r`\begin{pmatrix}1&2\end{pmatrix}+`, ''],
  [r`5\,\mathrm{km}+\vec{`, ''],
])('%s', (tex, esperado) => {
  expect(camino(tex)).toBe(esperado);
});
