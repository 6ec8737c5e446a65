import { expect, test } from 'vitest';
import { bloqueDeNumeros } from './bloque';

test('cells of a spreadsheet are numbers of the sheet, whatever their decimal sign', () => {
  const casos: [string, string | undefined][] = [
    ['1,42\r\n1,79\r\n2,1\r\n', '1.42;1.79;2.1'],
    ['0,5\t1,42\n0,8\t1,79', '0.5,1.42;0.8,1.79'],
    ['1.5\t2', '1.5,2'],
    ['1.234,5\n0,25\n1.500', '1234.5;0.25;1500'],
    ['1,234.5\n2,000', '1234.5;2000'],
    ['1,250\n1,312', '1.250;1.312'],
    ['−3\n+2,5e-3\n1 250,5', '-3;2.5e-3;1250.5'],
    ['L (m)\tT (s)\n0,5\t1,42\n0,8\t1,79', '0.5,1.42;0.8,1.79'],
    ['1,42', undefined],
    ['1,42\nhola\n2', undefined],
    ['1,5\n\n2,5', undefined],
    ['1\t2\n3', undefined],
    ['1,2,3\n4', undefined],
    ['x + 1\n= 3', undefined],
  ];
  for (const [texto, esperado] of casos) {
    const filas = bloqueDeNumeros(texto);
    expect(filas?.map((f) => f.join(',')).join(';'), texto).toBe(esperado);
  }
});
