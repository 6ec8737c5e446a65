import { expect, test } from 'vitest';
import { conMotor } from '../../../../workers/sympy/motor.prueba';
import { hojaCon } from '../../notaciones/hoja-viva.prueba';

const r = String.raw;

conMotor('a letter right behind a number, above the line that speaks of it', () => {
  test.each([...'tmLPNACVshgdJWTuFKHSl'])('is the %s of the sheet', async (letra) => {
    const hoja = await hojaCon(`Q=50+3${letra}`, `i=100-2${letra}`, `${letra}=10`, 'Q=', 'i=');
    await hoja.daValores();
    expect([hoja.lee(-2).si, hoja.lee().si]).toEqual([80, 80]);
  });

  test.each([
    [['v=3t', 't=2', 'v='], 6],
    [['t=2', 'v=3t', 'v='], 6],
    [['v=3t', 'v=6', 't='], 't = 2'],
    [['P=4l', 'l=5', 'P='], 20],
    [['F=2m', 'm=5', 'F='], 10],
    // what is measured in that unit
    [['m=2t', 't=2s', 'm='], 2000],
    [['L=3m', r`m=2\,kg`, 'L='], 3],
    [['d=5m', 't=2s', 'm=4', 'd='], 5],
    [['P=100W', 't=60s', r`W=P\cdot t`, 'P='], 100],
    [['f_r=5N', 'N=20N', 'f_r='], 5],
    [['P=20m', r`m=5\,kg`, 'P='], 20],
    // a capacity, a way and the answer of a rule of three
    [['C=20L', r`L=5\,m`, 'C='], 0.02],
    [['S=20m', r`m=5\,kg`, 'S='], 20],
    [['x=5h', 'h=3m', 'x='], 18000],
  ])('%j comes to %s once the data count', async (lineas, vale) => {
    const hoja = await hojaCon(...lineas);
    await hoja.daValores();
    const { si, visto } = hoja.lee();
    expect(si ?? visto).toBe(vale);
  });

  test('of two that meet is what both laws look for', async () => {
    const hoja = await hojaCon('x_A=20t', 'x_B=100-5t', 'x_A=x_B');
    hoja.pulsaBoton(-1, 'Resolverlas juntas');
    await hoja.calma();
    expect(hoja.lee().visto).toContain('t = 4');
  });

  test('takes no value away that «:=» has given', async () => {
    const hoja = await hojaCon(r`Q\coloneq20t`, r`x\coloneq100-5t`, r`t\coloneq2`);
    expect(hoja.lee(0).si).toBe(20000);
    expect(hoja.lee(1).error).toMatch(/^«t» está definido más abajo/);
  });
});
