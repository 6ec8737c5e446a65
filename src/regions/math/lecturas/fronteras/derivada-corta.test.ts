import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';
import { notasDe } from '../../vista';

const r = String.raw;

test.each([
  [r`\frac{d}{dx}x^2+5=`, 'd/dx', r`\frac{d}{dx}\left(x^2+5\right)=`],
  [r`v\coloneq\frac{d}{dt}5t^2+3t=\frac ms`, 'd/dt', r`v\coloneq\frac{d}{dt}\left(5t^2+3t\right)=\frac ms`],
  [r`2\frac{d^2}{dx^2}x^3-x^2\to`, 'd²/dx²', r`2\frac{d^2}{dx^2}\left(x^3-x^2\right)\to`],
  [r`y=\frac{d}{dx}x^2+5x`, 'd/dx', r`y=\frac{d}{dx}\left(x^2+5x\right)`],
  [r`-\frac{\partial}{\partial x}\frac{x^2}{2}+x`, 'd/dx', r`-\frac{\partial}{\partial x}\left(\frac{x^2}{2}+x\right)`],
  [r`\frac{d}{d\theta}\cos\theta+\theta=`, 'd/dθ', r`\frac{d}{d\theta}\left(\cos\theta+\theta\right)=`],
])('%s: «%s» is of the first term alone, and a press derives %s', (latex, operador, todo) => {
  const { avisos, otra } = notasDe(alFinal([latex]));
  expect(avisos[0]).toContain(`«${operador}» es solo de `);
  expect(otra?.latex).toBe(todo);
});

test.each([
  r`\frac{d}{dx}\left(x^2+5x\right)=`,
  r`\frac{d}{dx}\left(x^2\right)+5x=`,
  r`\frac{d}{dx}x^2+\frac{d}{dx}5x=`,
  r`\frac{d}{dx}x^2+5x=0`,
  r`\frac{d}{dx}y+x=`,
  r`3+\frac{d}{dx}x^2=`,
])('%s is in no doubt', (latex) => expect(notasDe(alFinal([latex])).avisos).toEqual([]));
