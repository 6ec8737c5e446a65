import { expect, test, vi } from 'vitest';
import { alFinal } from './hoja.prueba';
import { notasDe, vistaDe } from './vista';

const r = String.raw;
const ARRIBA = [r`m:=5\,kg`, 'T:=300', r`f(x):=a\cdot x`, 'a:=2', r`A:=10\,cm^2`, 'e:=2'];
const ANTES = ['', '5', 'm', 'a+3', '2m', 'f(x)', r`\sqrt{x}`, r`\frac{m}{V}`, "f'(x)", r`2\,A`, '[1,2]', '|M|'];
const DETRAS = ['', '2m3', 'm^x', 'km/h', r`\frac{1}{2}mv^2`, '5e', r`2\,m`, 'x!', r`\int x dx`, 'a_n', '%', 'N'];
const ENTERAS = [
  r`\begin{cases}x+y=5\\ x-y=1\end{cases}`,
  r`\left\{\begin{matrix}x+y=5\\ x-y=1\end{matrix}\right.`,
  r`\sum_{i=1}^{3}\sum_{j=1}^{2}i\cdot j`,
  r`\left(x=1,y=2\right)`,
  r`\begin{pmatrix}x=1&y=2\end{pmatrix}`,
  r`\lim_{x=2}x=`,
  r`\left[x=1,y=2,z=3\right]`,
  r`\frac{a=2}{b=3}`,
  // many commands in one term
  r`K=\frac{\left[C\right]\cdot\left[D\right]\cdot\left[E\right]}{\left(\left[A\right]\cdot\left[B\right]\cdot\left[G\right]\right)}`,
];
const FIN = ['', '=', '=J', r`\to`];

/** While somebody types, half a formula is no rare thing: it may be refused, but it never stops the sheet. */
test('whatever stands on both sides of «=», the line is painted with its notices', () => {
  const errores = vi.spyOn(console, 'error').mockImplementation(() => {});
  const pinta = (linea: string) => {
    const e = alFinal([...ARRIBA, linea], true);
    vistaDe(e, { eligiendoUnidad: false, hayMotor: true });
    notasDe(e);
    return /call stack|undefined|is not/.test(e.lastResult?.error ?? '') || errores.mock.calls.length > 0;
  };
  const lineas = ANTES.flatMap((a) => DETRAS.flatMap((d) => FIN.map((f) => `${a}=${d}${f}`)));
  expect([...ENTERAS, ...lineas].find(pinta)).toBeUndefined();
  errores.mockRestore();
});
