import { expect, test } from 'vitest';
import { conMotor } from '../../../workers/sympy/motor.prueba';
import { alFinal } from '../hoja.prueba';
import { HojaViva } from '../notaciones/hoja-viva.prueba';
import { vistaDe } from '../vista';
import { porSuLey } from './por-su-ley';

const r = String.raw;

conMotor('as long as a line asks which value is meant, no press stores one', () => {
  const RESISTENCIAS = [r`R_1\coloneq4\,\Omega`, r`R_2\coloneq6\,\Omega`];
  const LEY = r`R_p=\frac{R_1\cdot R_2}{R_1}+R_2`;
  test.each([
    [[...RESISTENCIAS, `${LEY}=`], ['Son 2,4 Ω'], 2.4],
    // with «=» alone the question is asked before, and its answer gives the value
    [[...RESISTENCIAS, LEY], ['Son 2,4 Ω'], 2.4],
    [[...RESISTENCIAS, r`R_p=\frac{R_1\cdot R_2}{R_1+R_2}`], ['Cambiar'], 2.4],
  ])('%j: %j', async (lineas, botones, vale) => {
    const hoja = new HojaViva();
    for (const latex of lineas) hoja.escribe({ latex });
    await hoja.calma();
    expect(hoja.botones(-1)).toEqual(botones);
    hoja.pulsaBoton(-1, botones[0]!);
    await hoja.calma();
    expect(hoja.lee().si).toBeCloseTo(vale, 10);
  });
});

test.each([
  // the wavelength of a light, below the frequency or the lens of another exercise
  [[r`f\coloneq5\,Hz`, 'x=', r`\lambda\coloneq500\,nm`], ['f']],
  [[r`f\coloneq20\,cm`, 'x=', r`\lambda\coloneq500\,nm`], ['f']],
  // a wave on a string
  [[r`\lambda\coloneq2\,m`, r`f\coloneq5\,Hz`], []],
])('below %j, c = λ·f may ask for %j', (arriba, letras) => {
  const vista = vistaDe(alFinal([...arriba, r`c=\lambda\cdot f`]), { eligiendoUnidad: false, hayMotor: true })!;
  expect((vista.letras ?? []).map((l) => l.boton)).toEqual(letras.map((l) => `Resolver para ${l}`));
});

test('«F =» right below its law is answered where it stands', () => {
  const e = alFinal([r`m\coloneq2\,kg`, r`F=m\cdot9`, 'F='], true);
  expect(porSuLey('F', e)).toEqual({ boton: 'Usar F = m·9', latex: r`F\coloneq m\cdot9=` });
});
