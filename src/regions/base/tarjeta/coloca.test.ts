import { expect, test } from 'vitest';
import { lugarTarjeta } from './coloca';

const ventana = { w: 1000, h: 800 };
const caja = (left: number, top: number, w: number, h: number) => ({ left, top, right: left + w, bottom: top + h });

test.each([
  ['beside it, on the right', caja(100, 300, 100, 40), { left: 216, top: 220 }],
  ['on the left when the right is full', caja(700, 300, 100, 40), { left: 384, top: 220 }],
  ['below what is wide', caja(50, 100, 900, 40), { left: 350, top: 156 }],
  ['above what is wide and low', caja(50, 700, 900, 40), { left: 350, top: 484 }],
  ['inside the window when nothing is free', caja(50, 100, 900, 600), { left: 690, top: 80 }],
  ['at the right edge without anything to stand beside', null, { left: 676, top: 80 }],
])('a card goes %s', (_, ancla, lugar) => expect(lugarTarjeta(ancla, { w: 300, h: 200 }, ventana)).toEqual(lugar));

test.each([
  ['below the ribbon', 200, 210],
  ['higher when it would be cut', 650, 590],
])('over a region that fills the window a card stays %s', (_, cielo, top) =>
  expect(lugarTarjeta(caja(10, 0, 980, 800), { w: 300, h: 200 }, ventana, cielo).top).toBe(top),
);
