/*
 * Checks the reading of single colour functions and the rewriting of whole property values. Small
 * callbacks play the browser's part, so each fallback can be tested without one.
 */
import { expect, test } from 'vitest';
import { cambiaColoresCss, colorCssARgb, rgbTexto, tieneColorRaro } from '.';

test.each([
  ['color(srgb 1 0 0)', 'rgb(255, 0, 0)'],
  ['color(srgb 0.2 0.4 0.6 / 0.33333)', 'rgba(51, 102, 153, 0.3333)'],
  ['color(srgb-linear 0.5 0.5 0.5 / 50%)', 'rgba(188, 188, 188, 0.5)'],
  ['lch(54.29% 106.84 40.85)', 'rgb(255, 0, 0)'],
  ['lab(100 0 0)', 'rgb(255, 255, 255)'],
  ['oklab(0.627955 0.224863 0.125846)', 'rgb(255, 0, 0)'],
  ['oklch(51.975% 0.17686 142.495)', 'rgb(0, 128, 0)'],
  ['color(display-p3 0.91749 0.20029 0.13856)', 'rgb(255, 0, 0)'],
  ['color(a98-rgb 0.85859 0 0)', 'rgb(255, 0, 0)'],
  ['color(prophoto-rgb 0.70225 0.27572 0.10355)', 'rgb(255, 0, 0)'],
  ['color(rec2020 0.79198 0.23098 0.07376)', 'rgb(255, 0, 0)'],
  ['color(xyz 0.41239 0.21264 0.01933)', 'rgb(255, 0, 0)'],
  ['hwb(120 60% 60%)', 'rgb(128, 128, 128)'],
  ['hwb(120 20 30)', 'rgb(102, 102, 102)'],
  ['hwb(0.5turn 20% 40%)', 'rgb(51, 153, 153)'],
])('%s is %s', (texto, rgb) => {
  // The flag is compared too: rounded inputs may overshoot 0 to 1 slightly, and up to half an
  // 8-bit step must not count as outside sRGB.
  const c = colorCssARgb(texto)!;
  expect([rgbTexto(c), c.fuera]).toEqual([rgb, false]);
});

// In order: a second slash, an unknown space, a missing component, relative syntax with too many
// parts, and a function that needs no conversion.
test.each(['color(srgb 1 0 0 / 1 / 1)', 'color(raro 1 0 0)', 'color(srgb 1 0)', 'lab(from red l a b)', 'rgb(1, 2, 3)'])(
  '%s cannot be read',
  (texto) => expect(colorCssARgb(texto)).toBeNull(),
);

test('a value gets all its colours rewritten, and what nobody can read is told', () => {
  const sombra = 'color(srgb 0 0 0 / 0.5) 0px 1px 2px, color(srgb 1 1 1) 0px 0px 0px 1px inset';
  expect(cambiaColoresCss(sombra)).toEqual({
    valor: 'rgba(0, 0, 0, 0.5) 0px 1px 2px, rgb(255, 255, 255) 0px 0px 0px 1px inset',
    cambios: 2,
    fallos: [],
  });
  // The outer function is taken whole, so the readable colour inside it is neither rewritten nor
  // counted.
  const mezcla = 'color-mix(in srgb, color(srgb 1 0 0), blue)';
  expect(cambiaColoresCss(mezcla)).toEqual({ valor: mezcla, cambios: 0, fallos: [mezcla] });
  expect(cambiaColoresCss(mezcla, () => 'rgb(1, 2, 3)').valor).toBe('rgb(1, 2, 3)');
  // Without a closing bracket the search stops there: the tail is kept as it was and reported,
  // while the earlier change stands.
  const abierta = 'linear-gradient(lab(100 0 0), lab(0 0 0';
  expect(cambiaColoresCss(abierta)).toEqual({
    valor: 'linear-gradient(rgb(255, 255, 255), lab(0 0 0',
    cambios: 1,
    fallos: ['lab(0 0 0'],
  });
});

test('a colour outside sRGB is the browser’s to show, and clipped without one', () => {
  const p3 = 'color(display-p3 1 0 0)';
  expect(cambiaColoresCss(p3, () => 'rgb(250, 1, 2)').valor).toBe('rgb(250, 1, 2)');
  // A probe that throws counts as one that gave no answer, so the clipped reading is used.
  const falla = (): never => {
    throw new Error('sin lienzo');
  };
  expect(cambiaColoresCss(p3, falla)).toEqual({ valor: 'rgb(255, 0, 0)', cambios: 1, fallos: [] });
});

// A letter, digit, underscore or hyphen before the name rules out a match.
test('names that only end like a colour function are left alone', () => {
  expect(['var(--mi-color(x))', 'un_lab(1)', 'rgb(0, 0, 0)'].some(tieneColorRaro)).toBe(false);
});
