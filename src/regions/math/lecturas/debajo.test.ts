import { expect, test } from 'vitest';
import { deLecciones, dibujadas } from '../../../../tools/notaciones.mjs';
import type { Graph } from '../../../core/grafo';
import { conMotor } from '../../../workers/sympy/motor.prueba';
import { alFinal } from '../hoja.prueba';
import { HojaViva, hojaCon } from '../notaciones/hoja-viva.prueba';
import { estropeaDebajo } from './debajo';

const r = String.raw;

test.each([
  // a plot of y = a·x would have a function for its a, and one of f no curve
  [[r`a\coloneq3`, r`a\left(n\right)=2n+1`], r`a\left(n\right)\coloneq2n+1`, { a: true, n: false }],
  [[r`f\left(x\right)\coloneq x^2`, 'f=3'], r`f\coloneq3`, { f: true }],
  [[r`m\coloneq2\,kg`, r`F\coloneq m\cdot3\,m/s^2`], r`F\coloneq m\cdot3\,m/s`, { F: true, m: false }],
  [[r`k\coloneq2`, 'k=5'], r`k\coloneq5`, { k: false }],
])('%j: %s spoils a plot or a table that reads %j', (hoja, latex, lee) => {
  for (const [nombre, pierde] of Object.entries(lee)) {
    const e = alFinal(hoja);
    (e.doc.graph as Graph).set('dibujo', { reads: [nombre], evalFn: () => ({}), order: [900, 0] });
    expect(estropeaDebajo({ latex }, e), nombre).toBe(pierde);
  }
});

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

  test.each([
    // without their values the two matrices are an ampere and a bel, and V(5) is five volts
    [r`A=\left\lbrack1,2;3,4\right\rbrack`, 'Cambiar', [r`B=\left\lbrack0,1;-1,2\right\rbrack`, r`A\cdot B=`]],
    [r`V\left(t\right)=500\cdot0{,}88^t`, 'Cambiar', [r`V\left(5\right)=`]],
    // the k is looked for again
    [r`k=\ln\frac{2}{5730}`, 'Es k = ln(2)/5730', ['k=']],
  ])('%s keeps its [%s] above %j', async (linea, boton, debajo) => {
    expect((await hojaCon(linea, ...debajo)).botones(0)).toContain(boton);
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
