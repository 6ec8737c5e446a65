/*
 * Builds small metafiles in memory and checks the letters, strokes, SVG text and problems that
 * their conversion gives. The byte table asks the letter lookup directly, and the last test covers
 * drawings that break off or are refused.
 */
import { expect, test } from 'vitest';
import { WmfSvg } from '.';
import { fuente, metarchivo, orden, texto } from './dibujo.prueba';

const elige = (k: number): number[] => orden(0x012d, [k]);

// Deleting the first font frees place 0, which Symbol takes although the pen still holds place 1,
// so selecting 0 gives αβ. Points come with y before x: [350, 900] ends at (900, 350).
test('letters and strokes, with the font that has the lowest free place', () => {
  const dibujo = WmfSvg.convierte(
    metarchivo(
      fuente('Times New Roman', 200),
      orden(0x02fa, [0, 4, 0, 0, 0]),
      orden(0x01f0, [0]),
      fuente('Symbol', 120),
      elige(0),
      texto('ab<', 10, 300),
      orden(0x0214, [350, 0]),
      orden(0x0213, [350, 900]),
    ),
  );
  expect(dibujo).toMatchObject({ ancho: 200, alto: 100, problemas: [] });
  expect(dibujo.glifos).toEqual([
    { c: 'αβ<', x: 10, y: 300, alto: 120, fuente: 'Symbol', cursiva: false, negrita: false },
  ]);
  expect(dibujo.rayas).toEqual([
    [
      [0, 350],
      [900, 350],
    ],
  ]);
  expect(dibujo.svg).toContain('<text x="10 110 210" y="300"');
  expect(dibujo.svg).toContain('αβ&lt;');
});

// The fourth value counts the problems noted: a sign missing from MT Extra adds one, while Symbol
// falls back to the byte's own character.
test.each<[string | undefined, number, string, number, number?]>([
  ['Symbol', 0x61, 'α', 0],
  ['SYMBOL', 0x41, 'Α', 0],
  ['Symbol', 0xd2, 'Ò', 0],
  ['Symbol MT', 0x61, 'a', 0],
  ['MT Extra', 0x6c, 'ℓ', 0],
  ['MT Extra', 0x41, '?', 1],
  ['Times New Roman', 0x80, '€', 0],
  ['Times New Roman', 0x81, '\u0081', 0],
  [undefined, 0xe9, 'é', 0],
  ['Times New Roman', 0xe1, 'α', 0, 161],
])('font %s, byte %i', (nombre, byte, c, dudas, juego = 0) => {
  const problemas: string[] = [];
  expect([WmfSvg.letra(nombre, byte, problemas, juego), problemas.length]).toEqual([c, dudas]);
});

test('what is not drawn is told; what never ends does', () => {
  expect(WmfSvg.convierte(metarchivo(orden(0x0418, [1, 1, 0, 0]))).problemas).toEqual(['óvalos']);
  // This record declares one word, less than the three of its own header, so reading stops there.
  const corto = metarchivo([1, 0, 0, 0, 5, 0]);
  expect(WmfSvg.convierte(corto).problemas).toEqual(['un dibujo que no acaba']);
  expect(() => WmfSvg.convierte(new Uint8Array(100))).toThrow('No es un dibujo');
});
