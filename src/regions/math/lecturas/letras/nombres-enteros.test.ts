import { expect, test } from 'vitest';
import { conMotor } from '../../../../workers/sympy/motor.prueba';
import { hojaCon } from '../../notaciones/hoja-viva.prueba';

const pares = ['I C', 'I_T C_T', 'IT CT', 'Qd Qo', 'CMg IMg', 'Ec Ep', 'CV IV'].map((p) => p.split(' '));
const casos = ['=', '\\coloneq '].flatMap((igual) =>
  pares.map(([a, b], i) => {
    const leyes = [`${a}${igual}50p`, `${b}${igual}500+20p`];
    const arriba = igual === '=' && i % 2 ? ['p\\coloneq7'] : [];
    return [[...arriba, ...(i % 3 ? leyes : leyes.toReversed()), `${a}=${b}`], `${a}=`] as const;
  }),
);

conMotor('two laws that meet, whatever their names', () => {
  test.each(casos)('%j tell where they do, and %s what both are worth there', async (lineas, pide) => {
    const hoja = await hojaCon(...lineas);
    hoja.pulsaBoton(-1, 'Resolverlas juntas');
    await hoja.calma();
    for (const latex of ['p=', pide]) hoja.escribe({ latex });
    await hoja.calma();
    expect([hoja.lee(-2).si, hoja.lee().si]).toEqual([expect.closeTo(50 / 3), expect.closeTo(2500 / 3)]);
  });

  test('a question below laws with «:=» leads to where they meet', async () => {
    const hoja = await hojaCon('IT\\coloneq50Q', 'CT\\coloneq500+20Q', 'IT=CT', 'Q=');
    expect((await hoja.pulsaTodos()).map((p) => p.visto)).toEqual(['16,6667']);
  });

  test.each([
    ['CF\\coloneq500', 'CT\\coloneq800', 'CT=CF+CV', 'CV = 300'],
    ['V\\coloneq12', 'VR\\coloneq5', 'V=VR+VL', 'VL = 7'],
  ])('%s · %s · %s finds the name that is left: %s', async (...hoja) => {
    const vale = hoja.pop();
    expect((await hojaCon(...hoja)).lee().visto).toBe(vale);
  });

  test('typed line by line they are read as in a sheet that is opened', async () => {
    const lineas = ['Q\\coloneq10', 'IT=50Q', 'CT=500+20Q', 'IT=CT', 'I\\coloneq3'];
    const hoja = await hojaCon();
    for (const [i, latex] of lineas.entries()) {
      hoja.escribe({ latex });
      await hoja.calma();
      const abierta = await hojaCon(...lineas.slice(0, i + 1));
      const dicen = [hoja, abierta].map((h) => lineas.slice(0, i + 1).map((_, j) => h.lee(j).visto));
      expect(dicen[0]).toEqual(dicen[1]);
    }
  });

  test('a cost that counts with an older Q is no letter to look for beside that Q', async () => {
    const hoja = await hojaCon('Q\\coloneq10', 'CF\\coloneq500', 'CV\\coloneq20Q', 'CT=CF+CV', 'IT=50Q', 'IT=CT');
    expect(hoja.botones(-1)).not.toContain('Resolverlas juntas');
  });

  test('below a P and a V, PV is their product', async () => {
    const hoja = await hojaCon('P\\coloneq2', 'V\\coloneq3', 'PV=3n', 'PV=n+4');
    expect([hoja.lee(-2).visto, hoja.lee().visto]).toEqual(['n = 2', 'n = 2']);
  });
});
