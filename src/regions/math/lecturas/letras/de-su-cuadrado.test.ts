import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';
import { notasDe, vistaDe } from '../../vista';

const r = String.raw;

test.each([
  // no letter yet, and one that is a constant
  [r`\sigma^2=\frac{24}{6}=`, r`\sigma=\sqrt{\sigma^2}=`, 2],
  ['c^2=3^2+4^2', r`c=\sqrt{c^2}=`, 5],
])('%s · %s: one press takes the square from above', (arriba, latex, vale) => {
  const e = alFinal([arriba, latex], true);
  const cambia = vistaDe(e, { eligiendoUnidad: false, hayMotor: true })?.cambia?.cambia ?? notasDe(e).otra;
  expect(alFinal([arriba, (cambia as { latex: string }).latex]).lastResult?.value).toMatchObject({ si: vale });
});
