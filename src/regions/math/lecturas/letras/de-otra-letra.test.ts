import { expect, test } from 'vitest';
import { conMotor } from '../../../../workers/sympy/motor.prueba';
import { hojaCon } from '../../notaciones/hoja-viva.prueba';

const r = String.raw;

conMotor('a function whose letter goes with its variable', () => {
  test.each([
    [['2x+y=120', r`A\left(x\right)\coloneq xy`], ['Con y = 120-2x'], r`A^{\prime}\left(x\right)=0`, 'x = 30'],
    [
      [r`\pi r^2h=330`, r`S\left(r\right)\coloneq2\pi r^2+2\pi rh`],
      ['Resolver para h', 'Con h = 330/(π·r²)'],
      r`S\left(1\right)=`,
      '666,283',
    ],
    // with units too
    [
      [r`V\coloneq12\,V`, r`r\coloneq2\,\Omega`, r`I=\frac{V}{R+r}`, r`P\left(R\right)\coloneq I^2R`],
      ['Con I = V/(R+r)'],
      r`P\left(2\Omega\right)=`,
      '18 W',
    ],
  ])('%j says that it stands still, and %j lead to what it is', async (lineas, botones, pregunta, vale) => {
    const hoja = await hojaCon(...lineas);
    for (const boton of botones) {
      expect(hoja.lee().dicho).toContain('cuenta aquí como un número fijo');
      hoja.pulsaBoton(-1, boton);
      await hoja.calma();
    }
    expect(hoja.lee().dicho).toBe('');
    hoja.escribe({ latex: pregunta });
    await hoja.calma();
    expect(hoja.lee().visto).toContain(vale);
  });

  test.each([
    // the speed of another exercise, the line y = mx + n, a number that was calculated
    [['v=5+2t', r`x\left(t\right)\coloneq v\cdot t`]],
    [['y=mx+n', r`f\left(x\right)\coloneq mx+n`]],
    [[r`x\coloneq3`, r`a\coloneq2x`, 'b=4', r`f\left(x\right)\coloneq ax`]],
  ])('%j: its letters stay as they are', async (lineas) => {
    expect((await hojaCon(...lineas)).lee().dicho).toBe('');
  });

  test('nor is the I of I(x) = 50x one, whose rule waits for its «:=»', async () => {
    const I = r`I\left(x\right)`;
    const hoja = await hojaCon(`${I}=50x`, r`C\left(x\right)=500+20x`, r`B\left(x\right)=${I}-C\left(x\right)`);
    expect(hoja.lee().dicho).toContain('se escribe «:=»');
  });
});
