import { expect, test } from 'vitest';
import { sitioDeBarra } from './sitio';

test('on a phone the bar stands over the buttons of the table, not on them', () => {
  const tabla = { left: 24, right: 342, top: 598, bottom: 690 };
  const botones = { left: 24, right: 336, top: 531, bottom: 579 };
  const hueco = { tabla, texto: tabla, otras: [botones], regiones: [], libre: [0, 390] as const, cima: 200, alto: 750 };
  expect(sitioDeBarra(hueco, 236, 50)).toEqual([106, 473]);
  const arriba = { ...tabla, top: 210, bottom: 302 };
  const debajo = { ...botones, top: 334, bottom: 382 };
  expect(sitioDeBarra({ ...hueco, tabla: arriba, texto: arriba, otras: [debajo] }, 236, 50)).toEqual([106, 390]);
});

test('it stands where no other line is, so that a press on one reaches it', () => {
  const caja = (left: number, top: number, w: number, h: number) => ({ left, top, right: left + w, bottom: top + h });
  const tabla = caja(170, 400, 700, 80);
  const hueco = { tabla, texto: tabla, otras: [], libre: [0, 1100] as const, cima: 180, alto: 900 };
  const [arriba, abajo] = [caja(170, 310, 100, 40), caja(170, 540, 100, 40)];
  const y = (...regiones: ReturnType<typeof caja>[]) => sitioDeBarra({ ...hueco, regiones }, 800, 40)[1];
  expect([y(), y(abajo), y(arriba, abajo)]).toEqual([542, 308, 188]);
});
