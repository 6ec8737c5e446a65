/*
 * Runs the spacing rules on plain text and on HTML, with no-break spaces shown as ~ to make them
 * visible.
 */
import { expect, test } from 'vitest';
import { uneMedidas, uneMedidasHtml } from './medidas';

// "3 metros" and "5 más" stay as written because a letter follows the m, and á counts as one.
test.each([
  ['a 8 % y 12,4 km/h, 27 000 N/m o 5 m²', 'a 8~% y 12,4~km/h, 27~000~N/m o 5~m²'],
  ['los 3 metros de 20 casas, 2 a 2, y en 2027 hubo 5 más', 'los 3 metros de 20 casas, 2 a 2, y en 2027 hubo 5 más'],
  ['a 20 °C con 1 kΩ y 4 µF', 'a 20~°C con 1~kΩ y 4~µF'],
])('%s', (texto, unido) => {
  expect(uneMedidas(texto).replaceAll('\u00a0', '~')).toBe(unido);
});

test('what is there to be typed keeps its spaces, and tags what they hold', () => {
  const html = '<p title="3 m">Son <b>5 m</b>: <code>5 m =</code>, 6 s</p>';
  expect(uneMedidasHtml(html).replaceAll('\u00a0', '~')).toBe(
    '<p title="3 m">Son <b>5~m</b>: <code>5 m =</code>, 6~s</p>',
  );
});
