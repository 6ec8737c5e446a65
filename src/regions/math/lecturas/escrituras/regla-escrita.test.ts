import { expect, test } from 'vitest';
import { conMotor } from '../../../../workers/sympy/motor.prueba';
import { hojaCon } from '../../notaciones/hoja-viva.prueba';

const r = String.raw;

const DICE = 'está escrita con «=», y no como una función';

conMotor('a function that was written with «=»', () => {
  test.each([
    [['y=2x+3', r`y\left(4\right)=`], 'y(x) := 2x+3', 11],
    [['2y+1=7', 'y=2x+3', r`y\left(4\right)=`], 'y(x) := 2x+3', 11],
    [['x+y=10;x-y=4', 'y=x^2-4x+3', r`y\left(2\right)=`], 'y(x) := x²-4x+3', -1],
    [[r`C\coloneq50`, 'C=3x+20', r`C\left(10\right)=`, r`C\left(12\right)-C\left(10\right)=`], 'C(x) := 3x+20', 6],
    [[r`y\coloneq3`, 'y=2x+1', r`y\left(4\right)^2=`], 'y(x) := 2x+1', 81],
    [
      [r`v_0\coloneq2\,m/s`, r`a\coloneq2\,m/s^2`, r`v\coloneq3\,m/s`, r`v=v_0+a\cdot t`, r`v\left(4\,s\right)=`],
      'v(t) := v_0+a·t',
      10,
    ],
  ])('%j is asked about, whatever the name was before', async (lineas, boton, da) => {
    const hoja = await hojaCon(...lineas);
    expect(hoja.lee().dicho).toContain(DICE);
    hoja.pulsaBoton(-1, boton);
    await hoja.calma();
    expect(hoja.lee()).toMatchObject({ si: da, dicho: '' });
  });

  test('where other lines count with the older value, it is told and not offered', async () => {
    const hoja = await hojaCon(r`y\coloneq3`, 'y=2x+1', '2y=', r`y\left(4\right)=`);
    expect([hoja.lee().dicho, hoja.botones(-1)]).toEqual([expect.stringContaining(DICE), []]);
  });

  test.each([
    // a work, and interest
    [[r`F\coloneq20\,N`, r`m\coloneq2\,kg`, r`F=m\cdot a`, r`W=F\left(3\,m\right)=`], 60],
    [[r`C\coloneq1000`, r`I=C\cdot r\cdot t`, r`C\left(1{,}05\right)=`], 1050],
  ])('%j is the product that it says', async (lineas, da) => {
    const { si, dicho } = (await hojaCon(...lineas)).lee();
    expect([si, dicho]).toEqual([da, expect.not.stringContaining(DICE)]);
  });
});
