import { expect, test } from 'vitest';
import { conSubindices } from './texto';

const nuevos = new Map([
  ['m', '2'],
  ['a', '2'],
  ['F_1', '3'],
  ['omega', '2'],
  ['v_max', 'max2'],
  ['DeltaT', '2'],
  ['Delta', '2'],
]);
const palabras = new Set(['sen', 'kg', 'max', 'amp']);

test.each([
  ['F=ma', 'F=ma', 'F=m_2 a_2'],
  ['in LaTeX', String.raw`\frac{1}{2}m\omega ^{2}+F_{1}`, String.raw`\frac{1}{2}m_{2}\omega_{2} ^{2}+F_{3}`],
  ['a difference', String.raw`\Delta Tc+\Delta m\cdot m`, String.raw`\Delta T_{2}c+\Delta m\cdot m_{2}`],
  [
    'a discriminant',
    String.raw`\Delta\coloneq a+\Delta\cdot 2\Delta`,
    String.raw`\Delta_{2}\coloneq a_{2}+\Delta_{2}\cdot 2\Delta_{2}`,
  ],
  ['one sign below', String.raw`\sqrt{F_12}`, String.raw`\sqrt{F_{3}2}`],
  ['a letter behind it', String.raw`v_0a+\omega`, String.raw`v_0a_{2}+\omega_{2}`],
  ['texts', String.raw`f\left(\text{“a”},a\right)`, String.raw`f\left(\text{“a”},a_{2}\right)`],
  ['words below', String.raw`v_{\text{max}}+v_{m}`, 'v_{max2}+v_{m}'],
  [
    'a system',
    String.raw`\begin{cases}a+x=1\\a-x=2\end{cases}`,
    String.raw`\begin{cases}a_{2}+x=1\\a_{2}-x=2\end{cases}`,
  ],
  ['ω as a letter', '2ω + F_1', '2ω_2 + F_3'],
  ['words', 'sen(a) + max(3 kg, amp)', 'sen(a_2) + max(3 kg, amp)'],
  ['units behind their number', 'm*9,8 m/s^2 - 3 m + 2*m', 'm_2*9,8 m/s^2 - 3 m + 2*m_2'],
  ['names with more to them', 'F_11 + m_1 + F', 'F_11 + m_1 + F'],
])('%s', (_caso, texto, sale) => {
  expect(conSubindices(texto, nuevos, (t) => palabras.has(t))).toBe(sale);
});
