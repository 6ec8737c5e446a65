/*
 * Checks the QR kit from outside: texts are encoded, painted into pixels and decoded by an
 * independent reader, so the result doesn't rest on the kit's own idea of the format. Size choice,
 * the finder penalty and the measures of the SVG are checked directly by their numbers.
 */
import jsQR from 'jsqr';
import { expect, test } from 'vitest';
import { aSVG, codifica, matriz } from '.';
import { penaliza } from './mascaras';
import { type NivelQR, reparto } from './tablas';

/** What somebody else's reader makes of a code, two pixels a module. */
function leido(m: ReturnType<typeof matriz>): string | undefined {
  // Four light modules on each side, which are 8 pixels at two a module.
  const lado = 2 * (m.length + 8);
  const pixeles = new Uint8ClampedArray(4 * lado * lado).fill(255);
  for (let y = 8; y < lado - 8; y++) {
    for (let x = 8; x < lado - 8; x++) {
      // Fills red, green and blue only; alpha stays 255.
      if (m[(y - 8) >> 1]![(x - 8) >> 1]) pixeles.fill(0, 4 * (y * lado + x), 4 * (y * lado + x) + 3);
    }
  }
  return jsQR(pixeles, lado, lado, { inversionAttempts: 'dontInvert' })?.data;
}

const texto = (n: number): string =>
  Array.from({ length: n }, (_, i) => 'https://torvaly/#h=zA-_'[(i * i + 7 * i) % 23]).join('');

test.each<NivelQR>(['L', 'M', 'Q', 'H'])('full codes of each size are read back, level %s', (nivel) => {
  const malas: number[] = [];
  for (let v = 1; v <= 40; v++) {
    // there the reader looks for one of the patterns four modules away from where the standard has it
    if (v === 23) continue;
    // Mode and count take 12 bits up to version 9 and 20 bits from 10 on, rounded up to 2 or 3
    // bytes; the text is ASCII, so this length fills the version to its last codeword.
    const lleno = texto(reparto(v, nivel).datos - (v < 10 ? 2 : 3));
    const codigo = codifica(lleno, nivel);
    if (codigo.version !== v || codigo.lado !== 4 * v + 17 || leido(codigo.matriz) !== lleno) malas.push(v);
  }
  expect(malas).toEqual([]);
});

test('the smallest size is chosen, unless a larger one is asked for', () => {
  const version = (n: number, nivel?: string, min?: number) => codifica(texto(n), nivel, min).version;
  expect([version(0), version(14), version(15), version(17, 'L'), version(3, 'M', 5)]).toEqual([1, 1, 2, 1, 5]);
  expect([version(2953, 'L'), codifica('a', 'X').nivel]).toEqual([40, 'M']);
  expect(() => codifica(texto(2954), 'L')).toThrow(
    'El texto es demasiado largo para un código QR (2954 bytes; el máximo con corrección L ronda los 2956).',
  );
  expect(() => codifica(texto(2332))).toThrow('ronda los 2334');
  expect(leido(matriz('¿Año 2026?'))).toBe('¿Año 2026?');
});

test('what looks like a finder counts once, and only with light modules inside the symbol', () => {
  const n = 16;
  // the row under test; the other rows and all columns have the same score in each case
  const puntos = (fila: string): number => {
    // A chequerboard has no runs and no 2×2 squares of one colour, and the rows tried have no run
    // of five, so the difference is 40 for each finder lookalike.
    const celdas = Uint8Array.from({ length: n * n }, (_, k) => (Math.floor(k / n) % 2 === 0 ? k % 2 : (k + 1) % 2));
    const nada = penaliza({ n, celdas });
    celdas.set([...fila].map(Number), 0);
    return Math.floor((penaliza({ n, celdas }) - nada) / 40);
  };
  expect(puntos('1011101010101010')).toBe(0);
  expect(puntos('1011101000010101')).toBe(1);
  expect(puntos('0000101110101010')).toBe(1);
  expect(puntos('0000101110100001')).toBe(1);
});

test('the drawing has its size and begins as an element', () => {
  expect(aSVG(matriz('a'), { escala: 3, margen: 2 })).toMatch(
    /^<svg .*width="75" height="75" viewBox="0 0 75 75"><rect/,
  );
  // 2.6 rounds to 3 and the margin is raised to 0: 21 modules times 3 are 63.
  expect(aSVG(matriz('a'), { escala: 2.6, margen: -1 })).toContain('width="63"');
});
