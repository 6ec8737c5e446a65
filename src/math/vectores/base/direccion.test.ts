/*
 * Pins down how plane directions are computed and worded, and how bearings are read from words.
 * The angle runs counterclockwise from +x and the azimuth clockwise from north, so each is 90°
 * minus the other, brought into [0, 360). Bad input is expected back as a result with a message,
 * not as an exception.
 */
import { expect, test } from 'vitest';
import { direccion, rumbo, rumboDeAzimut } from './direccion';

// Quadrant 0 stands for an axis. In the last row x is below 1e-12 of the length, so it counts as
// zero.
test.each<[comps: number[], angulo: number, cuadrante: number, legible: string]>([
  [[3, 4], 53.13010235, 1, '53,13° (en el primer cuadrante: θ = α, con α = 53,13°)'],
  [[-3, 4], 126.86989765, 2, '126,87° (en el segundo cuadrante: θ = 180° − α, con α = 53,13°)'],
  [[-3, -4], 233.13010235, 3, '233,13° (en el tercer cuadrante: θ = 180° + α, con α = 53,13°)'],
  [[3, -4], 306.86989765, 4, '306,87° (en el cuarto cuadrante: θ = 360° − α, con α = 53,13°)'],
  [[-2, 0], 180, 0, '180° (sobre el semieje −x)'],
  [[0, -5], 270, 0, '270° (sobre el semieje −y)'],
  [[1e-20, 1], 90, 0, '90° (sobre el semieje +y)'],
])('%j points to %f°', (comps, angulo, cuadrante, legible) => {
  const d = direccion(comps);
  expect(d).toMatchObject({ ok: true, cuadrante, legible });
  expect(d.angulo).toBeCloseTo(angulo, 7);
});

test('what has no direction says why', () => {
  expect(direccion([0, 0])).toMatchObject({ ok: false, error: expect.stringMatching(/vector nulo/) });
  expect(direccion([Number.NaN, 1])).toMatchObject({ ok: false, error: 'Las componentes no son números.' });
});

// 359.996 is 360.00 at two decimals, hence plain north. At 45 both axes are equally near, and the
// tie is measured from E.
test.each([
  [359.996, 'N', 'hacia el norte'],
  [30, 'N 30° E', '30° al E del N'],
  [45, 'N 45° E', '45° al N del E'],
  [141.12, 'S 38,88° E', '38,88° al E del S'],
  [233.13, 'S 53,13° O', '36,87° al S del O'],
  [300, 'N 60° O', '30° al N del O'],
])('azimuth %f', (azimut, texto, respecto) => expect(rumboDeAzimut(azimut)).toEqual({ rumbo: texto, respecto }));

test('a bearing from an angle and from words', () => {
  expect(rumbo(60)).toMatchObject({ angulo: 60, azimut: 30, legible: 'N 30° E (azimut 30°; 60° desde +x)' });
  // For 22° from O towards N the azimuth is 270 + 22 = 292, and 90 - 292 = -202 comes round to
  // 158.
  const casos: [string, number][] = [
    ['N 30° E', 60],
    ['45° al S del E', 315],
    ['22° al N del O', 158],
    ['al oeste', 180],
    ['azimut 120°', 330],
  ];
  for (const [texto, angulo] of casos) expect(rumbo(texto), texto).toMatchObject({ ok: true, angulo });
  expect(rumbo('N 30° E 12 km')).toMatchObject({ error: 'Sobra «12 km» en el rumbo «N 30° E 12 km».' });
  expect(rumbo('arriba')).toMatchObject({ error: expect.stringMatching(/no es un rumbo/) });
});
