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
    [['P=9{,}8m', r`m=70\,kg`, 'P='], 686],
    // what is measured in that unit
    [['m=2t', 't=2s', 'm='], 2000],
    [['L=3m', r`m=2\,kg`, 'L='], 3],
    [['d=5m', 't=2s', 'm=4', 'd='], 5],
    [['P=100W', 't=60s', r`W=P\cdot t`, 'P='], 100],
    [['f_r=5N', 'N=20N', 'f_r='], 5],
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

  test('waits for a definition further down', async () => {
    const hoja = await hojaCon(r`v\coloneq3t`, r`t\coloneq2`);
    expect(hoja.lee(0).error).toMatch(/^«t» está definido más abajo/);
  });
});
