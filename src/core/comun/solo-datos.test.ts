import { expect, test } from 'vitest';
import { soloDatos } from './solo-datos';

test('of a copied table the numbers are taken, and numbers that are left out are told', () => {
  const casos: [string, string | undefined, string?][] = [
    ['Alumno\tNota\nAna\t7,5\nLuis\t6\n', '7,5\n6'],
    ['Ana\t7,5\r\nLuis\t6\r\n', '7,5\n6'],
    ['3.º B\t\nAlumno\tNota\nAna\t7,5\nLuis\t6', '7,5\n6'],
    ['t (s)\tx (m)\n1\t2\n3\t5', '1\t2\n3\t5'],
    ['N.º\tAlumno\tT1\tT2\n1\tAna Ruiz\t7,5\t8\n2\tLuis Gil\t6\t5,5', '7,5\t8\n6\t5,5', '«N.º»'],
    ['Ana\t7,5\tbien\nLuis\t6\tmejora\n', '7,5\n6'],
    ['Ana\t7,5\nLuis\tNP\nEva\t9\nRosa\t', '7,5\n9', '«Luis» y «Rosa»'],
    ['Ana\t7,5\nLuis\t6\nMedia\t6,75', '7,5\n6', '«Media»'],
    ['Fecha\tNota\n12/3/2026\t5\n14/3/2026\t6', '5\n6', '«Fecha»'],
    ['1\t2\n3\t4', undefined],
    ['1\t2\r\n3\t\r\n5\t6\r\n', '1\t2\n5\t6', 'la fila 2'],
    ['Ana\t7,5', undefined],
    ['hola\tadiós\nsí\tno', undefined],
    ['Nota\n7,5\n6', undefined],
  ];
  for (const [texto, datos, fuera = ''] of casos) {
    const leido = soloDatos(texto);
    expect(leido?.texto, texto).toBe(datos);
    expect(leido?.fuera.replace(/^.*datos: |\.$/g, '') ?? '', texto).toBe(fuera);
  }
  expect(soloDatos('Nota\n7,5\n\n6', true)?.texto).toBe('7,5\n6');
  expect(soloDatos('7,5\r\n\r\n6\r\n', true)?.texto).toBe('7,5\n6');
  expect(soloDatos('7,5\r\n6\r\n', true)).toBeNull();
});
