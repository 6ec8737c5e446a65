import '../../../math/formulas/latex';
import { expect, test } from 'vitest';
import { enColumnas } from './celdas';
import { conPaquete, empaqueta, paqueteDe } from './paquete';
import { esFormula, esFrase } from './texto';

test.each([
  ['v=d/t', true],
  ['E = 3*k + 2 km/h', true],
  ['\\frac{a}{b}=\\text{si no es cero}', false],
  ['x^2-4=0', true],
  ['F := 5 N m', true],
  ['Calcula la velocidad en m/s de un coche', false],
  ['La masa es m = 5 kg', false],
  ['sen(x)/x', true],
  ['a = (b', false],
  ['1/2 kg de patatas', false],
  ['Calcula 2^(n+1)', false],
  ['Nota: 10^-3', false],
  ['log 10^-3', true],
  ['Resuelve 2x + 3 = 7', false],
  ['a) Resuelve: 2x + 3 = 7', false],
  ['2.- Halla v si m = 5 kg', false],
  ['1º: 3 + 4 =', false],
  ['a) 3/4 : 2/3 =', true],
  ['b) E = mgh', true],
  ['b) Área = 3·4 =', true],
  ['b) Nota media = (7 + 8)/2 =', true],
  ['b) Total a pagar = 3·12,50 =', true],
  ['b) Lado 1 = 3·4 =', true],
  ['b) masa = 5 kg', true],
  ['b) W = Fd cos α', true],
  ['b) seno 30º =', true],
  ['b) El seno de 30º', false],
  ['b) Fuerza = 5 kg·2 m/s² =', true],
  ['b) P(no A) = 1 - 5/12 =', true],
  ['b) Q = mcΔT', true],
  ['a) 2x + 3 = 7 (2 puntos)', false],
  ['ab (a + b) = 6', true],
  ['c) 3/4 de 120 =', true],
  ['d) 72 km/h en m/s', false],
  ['$2{,}5+1$ ', true],
  ['$5 o $6', false],
  ['cuesta $5 y luego $7', false],
  ['4,5*2=', true],
  ['saluda("Ana María")=', true],
  ['Dijo: "hola" =', false],
  ['Se saluda así ("Ana") =', false],
  ['x = input("Nombre")', false],
])('«%s» pasted is a formula: %s', (texto, es) => expect(esFormula(texto)).toBe(es));

test.each([
  ['C\tA\n0,10\t0,215\n0,20\t0,418\n', true],
  ['uno\tdos\ntres\tcuatro', false],
  ['\tsangrado 1\nsin sangrar', false],
  ['0,10\t0,215', false],
])('%j goes to a spreadsheet: %s', (txt, va) =>
  expect(enColumnas({ txt, html: '', img: null, origen: null })).toBe(va),
);

test('regions travel beside their text', () => {
  const regiones = [{ type: 'math', x: 1, y: 2, latex: 'a<b & "c"' }];
  const html = conPaquete('a < b', empaqueta(regiones as never));
  expect(new DOMParser().parseFromString(html, 'text/html').body.textContent).toBe('a < b');
  expect(paqueteDe(html)).toEqual(regiones);
  expect(paqueteDe('<p>otra cosa</p>')).toBeNull();
});

test.each([
  ['Hola, esto es un párrafo que copié.', true],
  ['la velocidad del tren = 20 m/s', false],
  ['3 m 20 cm', false],
  ['sin x cos y', false],
  ['x + 2y − 3z', false],
])('«%s» pasted in a formula is a sentence for the sheet: %s', (texto, es) => expect(esFrase(texto)).toBe(es));
