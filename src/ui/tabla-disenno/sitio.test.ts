import { expect, test } from 'vitest';
import { sitioDeBarra } from './sitio';

test('on a phone the bar stands over the buttons of the table, not on them', () => {
  const tabla = { left: 24, right: 342, top: 598, bottom: 690 };
  const botones = { left: 24, right: 336, top: 531, bottom: 579 };
  const hueco = { tabla, texto: tabla, otras: [botones], libre: [0, 390] as const, alto: 750 };
  expect(sitioDeBarra(hueco, 236, 50)).toEqual([106, 473]);
});
