import { expect, test } from 'vitest';
import { conMotor } from '../../../../workers/sympy/motor.prueba';
import { hojaCon } from '../../notaciones/hoja-viva.prueba';

const r = String.raw;

conMotor('a letter that a formula above was to give another value', () => {
  test.each([
    [[r`A\coloneq54`, r`b\coloneq12`, r`h\coloneq10`, r`A=\frac{b\cdot h}{2}`, 'A='], 60],
    // its data come after it, also where the law has looked for one of them until then, or was read as units
    [[r`A\coloneq54`, r`A=\frac{b\cdot h}{2}`, r`b\coloneq12`, r`h\coloneq10`, 'A='], 60],
    [[r`T\coloneq25`, r`T=20+\frac t3`, r`t\coloneq30`, 'T='], 30],
    [[r`v_{1}\coloneq5\,m/s`, r`v_{1}=\frac dt`, r`d\coloneq100\,m`, r`t\coloneq10\,s`, 'v_{1}=km/h'], 10],
    // the older value was found
    [[r`x+y=3;x-y=-1\to`, 'y=3x+1', r`x\coloneq4`, 'y='], 13],
    // so with what is calculated with it
    [[r`A\coloneq54`, r`b\coloneq12`, r`h\coloneq10`, r`A=\frac{b\cdot h}{2}`, r`V\coloneq5A`, 'W=2V='], 600],
  ])('%j says that it counts with the older value, and one press leads to %d', async (lineas, valor) => {
    const hoja = await hojaCon(...lineas);
    expect(hoja.lee().dicho).toMatch(/^Calculado con el valor de antes, .* Usar /);
    hoja.pulsaNota();
    await hoja.calma();
    expect(hoja.lee().si).toBeCloseTo(valor, 6);
    expect(hoja.lee().dicho).not.toContain('de antes');
  });

  test.each([
    // the law holds
    [r`A\coloneq60`, r`b\coloneq12`, r`h\coloneq10`, r`A=\frac{b\cdot h}{2}`, 'A='],
    // it asked for the a, which came of that force
    [r`F\coloneq20\,N`, r`m\coloneq4\,kg`, r`F=m\cdot a`, r`m\coloneq10\,kg`, 'F='],
    // the value is newer, or the law is solved for another letter
    [r`b\coloneq12`, r`h\coloneq10`, r`A=\frac{b\cdot h}{2}`, r`A\coloneq54`, 'A='],
    [r`A\coloneq54`, r`b\coloneq12`, r`h\coloneq10`, r`A=\frac{b\cdot h}{2}\to h`, 'A='],
  ])('%s, %s, %s, %s, %s: nothing to say', async (...lineas) => {
    expect((await hojaCon(...lineas)).lee().dicho).toBe('');
  });
});
