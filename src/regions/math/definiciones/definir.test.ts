import { expect, test } from 'vitest';
import { conMotor } from '../../../workers/sympy/motor.prueba';
import { alFinal } from '../hoja.prueba';
import { HojaViva } from '../notaciones/hoja-viva.prueba';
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

test('«F =» right below its law is answered where it stands', () => {
  const e = alFinal([r`m\coloneq2\,kg`, r`F=m\cdot9`, 'F='], true);
  expect(porSuLey('F', e)).toEqual({ boton: 'Usar F = m·9', latex: r`F\coloneq m\cdot9=` });
});
