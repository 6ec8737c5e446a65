/*
 * Checks the colour tokens of the style sheets for contrast and for agreement between the two
 * themes. The sheets are read as text and joined, one theme's properties are picked out, aliases
 * are followed down to numbers, and the ratios are worked out from those. The contrast checks
 * collect the names that fall short and expect an empty list, so a failure shows which they are.
 */
import { readFileSync } from 'node:fs';
import { describe, expect, test } from 'vitest';

type Color = [r: number, g: number, b: number, a: number];
type Tokens = Record<string, string>;

const css = ['tokens', 'claro', 'oscuro']
  .map((nombre) => readFileSync(new URL(`./${nombre}.css`, import.meta.url), 'utf8'))
  .join('\n');

/** The custom properties declared in the blocks whose selector names the theme. */
function tema(nombre: 'light' | 'dark'): Tokens {
  // Neither part may hold a brace, so of nested rules only the innermost block is found, with its
  // own selector.
  const bloques = [...css.matchAll(/([^{}]*)\{([^{}]*)\}/g)];
  const suyos = bloques.filter(
    ([, selector]) => selector!.includes(`"${nombre}"`) || selector!.includes('[data-theme]'),
  );
  // When a name is declared twice the later one wins, so the order in which the files are joined
  // matters.
  return Object.fromEntries(
    suyos.flatMap(([, , cuerpo]) => [...cuerpo!.matchAll(/(--[\w-]+):\s*([^;]+);/g)].map((m) => [m[1]!, m[2]!])),
  );
}

/**
 * Follows var() until a colour is reached, so aliases must not form a circle; "#ff8000" gives
 * [255, 128, 0, 1]. A missing name reads as empty text, fits no form and throws.
 */
function lee(tokens: Tokens, nombre: string): Color {
  const valor = tokens[nombre] ?? '';
  const alias = /^var\((--[\w-]+)\)$/.exec(valor);
  if (alias) return lee(tokens, alias[1]!);
  const hex = /^#(..)(..)(..)$/.exec(valor);
  if (hex) return [...hex.slice(1).map((c) => Number.parseInt(c, 16)), 1] as Color;
  const partes = /^rgba\((.+)\)$/.exec(valor)?.[1]?.split(',').map(Number);
  if (partes?.length !== 4) throw new Error(`${nombre} is no colour: ${valor}`);
  return partes as Color;
}

/**
 * The ground must be opaque, as its alpha is not read: black at 0.1 over white gives 229.5 in each
 * channel.
 */
const sobre = ([r, g, b, a]: Color, [R, G, B]: Color): Color => [
  r * a + R * (1 - a),
  g * a + G * (1 - a),
  b * a + B * (1 - a),
  1,
];

/**
 * Relative luminance as WCAG defines it, from 0 for black to 1 for white. The channels are made
 * linear first; 3294.6 is 255 × 12.92.
 */
function luz([r, g, b]: Color): number {
  const [R, G, B] = [r, g, b].map((c) => (c <= 10.31 ? c / 3294.6 : ((c / 255 + 0.055) / 1.055) ** 2.4));
  return 0.2126 * R! + 0.7152 * G! + 0.0722 * B!;
}

/**
 * Sorting makes the order of the arguments irrelevant. The ratio runs from 1 for equal colours to
 * 1.05 / 0.05 = 21 for black and white.
 */
function contraste(a: Color, b: Color): number {
  const [alto, bajo] = [luz(a), luz(b)].sort((x, y) => y - x);
  return (alto! + 0.05) / (bajo! + 0.05);
}

const TINTAS = ['--ink', '--ink-2', '--ink-3', '--ink-4'];
const FONDOS = ['--paper', '--surface', '--torv-barra', '--chassis-2', '--sunk'];
const ESTADOS = ['--accent', '--result', '--copper', '--ok', '--warn', '--bad'];

/** Text, ground, and the soft ground laid over it; the contrast that it must reach. */
const PAREJAS: [texto: string, fondo: string, suave?: string][] = [
  ...TINTAS.flatMap((t) => FONDOS.map((f): [string, string] => [t, f])),
  ...ESTADOS.flatMap((t) => ['--paper', '--surface', '--torv-barra'].map((f): [string, string] => [t, f])),
  ['--accent', '--surface', '--accent-soft'],
  ['--ok', '--surface', '--ok-soft'],
  ['--warn', '--surface', '--warn-soft'],
  ['--bad', '--surface', '--bad-soft'],
  ['--vivo-tinta', '--paper', '--vivo-fondo'],
  ['--vivo-mal', '--paper', '--vivo-mal-fondo'],
  ['--on-accent', '--accent'],
  ['--on-accent', '--torv-accent-2'],
  ['--surface', '--bad'],
  ['--torv-rotulo-tinta', '--torv-rotulo'],
];

describe.each(['light', 'dark'] as const)('in the %s theme', (nombre) => {
  const tokens = tema(nombre);
  const color = (n: string): Color => lee(tokens, n);

  test('every text can be read on the grounds where it stands', () => {
    const flojas = PAREJAS.map(([texto, fondo, suave]) => {
      const base = suave ? sobre(color(suave), color(fondo)) : color(fondo);
      return { texto, fondo: suave ?? fondo, c: Number(contraste(color(texto), base).toFixed(2)) };
    }).filter(({ c }) => c < 4.5);
    expect(flojas).toEqual([]);
  });

  test('curves stand out from the paper, and the edges of fields from every ground', () => {
    const series = Array.from({ length: 8 }, (_, i) => `--torv-serie-${i + 1}`);
    expect(series.filter((n) => contraste(color(n), color('--paper')) < 3)).toEqual([]);
    expect(FONDOS.filter((n) => contraste(color('--line-strong'), color(n)) < 3)).toEqual([]);
    // Joined into text because a Set compares arrays by identity and would count equal colours as
    // different.
    expect(new Set(series.map((n) => color(n).join())).size).toBe(8);
  });
});

test('both themes define the same names', () => {
  expect(Object.keys(tema('dark')).sort()).toEqual(Object.keys(tema('light')).sort());
});
