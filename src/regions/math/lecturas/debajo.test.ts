import { expect, test } from 'vitest';
import { deLecciones, dibujadas } from '../../../../tools/notaciones.mjs';
import { conMotor } from '../../../workers/sympy/motor.prueba';
import { HojaViva } from '../notaciones/hoja-viva.prueba';

const r = String.raw;

const MASA = r`m\coloneq2\,kg`;
const RAPIDEZ = r`vf\coloneq\frac{3\,m}{s}`;
const PENDULO = [r`g\coloneq9{,}8\,m/s^2`, r`L\coloneq1\,m`, r`T=2\pi\sqrt{\frac Lg}=`];

conMotor('a press that a formula further down would lose by is not offered', () => {
  test.each([
    // the speed would be one in kilograms
    [[MASA, RAPIDEZ], 'Son 6 kg/s', [r`\frac12m\cdot vf^2=`]],
    // the number a of f would be a function
    [[r`a\coloneq3`, r`a\left(n\right)=2n+1`], 'Cambiar', [r`f\left(x\right)\coloneq x^2+a`, r`f\left(2\right)=`]],
    // the equation asks for the T
    [PENDULO, 'Definir «T»', [r`T^2=\frac{4\pi^2L}{g}\to`]],
  ])('%j: [%s], but not above %j', async (lineas, boton, debajo) => {
    const hoja = new HojaViva();
    for (const latex of lineas) hoja.escribe({ latex });
    await hoja.calma();
    const cual = lineas.length - 1;
    expect(hoja.botones(cual)).toContain(boton);
    for (const latex of debajo) hoja.escribe({ latex });
    await hoja.calma();
    expect(hoja.botones(cual)).not.toContain(boton);
  });

  test('the press for all data leaves out the one that an equation below looks for', async () => {
    const hoja = new HojaViva();
    for (const latex of [...PENDULO, r`f=\frac{10}{5\,s}=`, r`T^2=\frac{4\pi^2L}{g}\to`]) hoja.escribe({ latex });
    await hoja.calma();
    hoja.pulsaBoton(3, 'Definir «f»');
    await hoja.calma();
    expect(hoja.lee().visto).toMatch(/T = /);
  });

  // the lessons of the tables in which equations look for what is also shown above them
  const dibujada = dibujadas();
  for (const { titulo, filas } of deLecciones())
    if (/^(?:Mol y disoluciones|Notación dinámica|Física varios)$/.test(titulo))
      test(`nothing that can be pressed in «${titulo}» spoils a formula below it`, async () => {
        const hoja = new HojaViva();
        for (const { teclas } of filas) hoja.escribe(dibujada(teclas, `# ${titulo}`));
        await hoja.calma();
        expect(await hoja.pulsacionesQueEstropean()).toEqual([]);
      });
});
