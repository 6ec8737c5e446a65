/*
 * Checks the drawing side of SimbolosCtikz through its public object: parts, labels, voltage
 * marks, arrows, loops, whole circuits, text and the palette search. The cases share one default
 * part, a horizontal resistor four units long, and override only the fields they are about.
 * Geometry is compared in grid units and finished drawings as SVG text. Since y grows downwards,
 * side 1 of that resistor is above it.
 */
import { describe, expect, test } from 'vitest';
import { PIEZAS_CIRCUITO } from '../../../datos/piezas-circuito';
import type { P2, Pieza } from '../comun/tipos';
import { SimbolosCtikz as S } from '.';
import { RLEN, SEP } from './medidas';

/**
 * Later keys win in the spread, so a case can replace a terminal, the type or the side and keep
 * the rest.
 */
const pieza = (más: Partial<Pieza> = {}): Pieza => ({
  id: 'p1',
  tipo: 'R',
  a: [0, 0],
  b: [4, 0],
  valor: '2,2 kΩ',
  rotulo: 'R_1',
  lado: 1,
  ...más,
});

describe('a part', () => {
  // Takes its types from the catalogue, so a part added there without a symbol, a thumbnail or a
  // LaTeX name fails here.
  test.each(PIEZAS_CIRCUITO.map((f) => f.tipo))('%s has a symbol, a picture and a name in LaTeX', (tipo) => {
    expect(S.pieza(pieza({ tipo })).svg).toContain(`data-tipo="${tipo}"`);
    expect(S.miniatura(tipo)).toContain('<svg');
    expect(S.ctikzDe({ tipo })).not.toBe('');
  });

  test('without two terminals, or of a type that nobody knows, says so', () => {
    // Both terminals at the origin give a length of zero, for which geometria returns null.
    expect(S.pieza(pieza({ b: [0, 0] }))).toMatchObject({
      svg: '',
      rotulo: null,
      error: expect.stringContaining('dos bornes'),
    });
    // Names such as toString and constructor exist on every plain object, so a lookup that accepts
    // inherited keys would take them for known types.
    expect(S.pieza(pieza({ tipo: 'toString' as never }))).toMatchObject({
      error: 'No conozco el tipo de pieza «toString».',
    });
    expect(S.miniatura('constructor')).toBe('');
  });

  test('texts of a file stay texts', () => {
    // The id lands in an attribute and the other two in text, so quotes and angle brackets both
    // have to be escaped.
    const { svg } = S.pieza(pieza({ id: '"><script>', rotulo: '<b>', valor: '&"' }));
    expect(svg).not.toMatch(/<script|<b>/);
    expect(svg).toContain('&lt;');
  });

  test.each<[Partial<Pieza>, texto: string]>([
    [{}, 'R_1 = 2,2 kΩ'],
    [{ ver: 'rotulo' }, 'R_1'],
    [{ ver: 'valor' }, '2,2 kΩ'],
    [{ ver: 'nada' }, ''],
    [{ ver: 'valor', letrero: { modo: 'libre', texto: 'carga' } }, 'carga'],
  ])('shows what it is told to: %j', (más, texto) => {
    // The label is still returned when the drawing is told to leave it out, so a caller can place
    // it itself.
    const { rotulo } = S.pieza(pieza(más), { sinRotulo: true });
    expect(rotulo).toMatchObject({ texto });
    // An empty label has no box, and a label with text must have one.
    expect(rotulo!.caja === null).toBe(texto === '');
  });
});

describe('a label stands outside its part', () => {
  // Going right, side 1 is up, so the text rests on its bottom edge; going down, side 1 is to the
  // right, so the text starts at the part.
  test.each<[a: P2, b: P2, lado: 1 | -1, ancla: string, vbase: string]>([
    [[0, 0], [4, 0], 1, 'middle', 'abajo'],
    [[0, 0], [4, 0], -1, 'middle', 'arriba'],
    [[0, 0], [0, 4], 1, 'start', 'medio'],
    [[0, 0], [0, 4], -1, 'end', 'medio'],
  ])('from %j to %j on the side %i', (a, b, lado, ancla, vbase) => {
    expect(S.posRotulo(pieza({ a, b, lado }))).toMatchObject({ ancla, vbase, natural: true });
  });

  test('LaTeX cannot place one that was moved, or that signs push away', () => {
    // The middle of the part is at x = 2, and the shift of 1 takes the label to 3.
    expect(S.posRotulo(pieza({ etq: { dx: 1, dy: 0 } }))).toMatchObject({ x: 3, natural: false });
    expect(S.posRotulo(pieza({ tipo: 'sV' }))!.natural).toBe(true);
    expect(S.posRotulo(pieza({ tipo: 'sV', espejo: true }))!.natural).toBe(false);
  });
});

test('a voltage mark keeps clear of the symbol and of the label on its side', () => {
  const en = (u: object, p: Pieza) => S.geoTension(u, p)!;
  const libre = en({ lado: -1, texto: 'V_R' }, pieza());
  expect(libre.mas[0]).toBeLessThan(libre.menos[0]);
  expect(libre.mas[1]).toBeCloseTo(libre.v0, 9);
  // The label is on side 1 too, so the mark must move more than half a unit further out; with the
  // label hidden, the next case returns to the plain distance.
  expect(en({ lado: 1 }, pieza()).mas[1]).toBeLessThan(-libre.v0 - 0.5);
  expect(en({ lado: 1 }, pieza({ ver: 'nada' })).mas[1]).toBeCloseTo(-libre.v0, 9);
  // Inverting may change where the plus lies along the part but not its distance from the axis, so
  // x is left open and y must match.
  expect(en({ lado: -1, invertida: true }, pieza()).mas).toEqual(
    libre.menos.map((x, i) => (i ? x : expect.any(Number))),
  );
  expect(en({ lado: -1 }, pieza({ tipo: 'sV' })).mas[1]).toBeGreaterThan(1);
});

test('arrows and loops', () => {
  const corta = S.geoFlecha(pieza({ b: [1, 0] }))!;
  // On a part only one unit long the arrow shrinks to 0.8, so it stays between the terminals.
  expect(corta.fin[0] - corta.ini[0]).toBeCloseTo(0.8, 9);
  const vuelta = S.geoFlecha(pieza(), { sentido: -1 })!;
  expect([vuelta.ini[0] > vuelta.fin[0], vuelta.ini[1] > 0]).toEqual([true, true]);
  // A radius of 50 is cut to 20.
  expect(S.geoLazo({ c: [0, 0], r: 50 })).toMatchObject({ r: 20, sentido: 'horario' });
  expect(S.corriente({ a: [0, 0], b: [0, 0] })).toBe('');
  // The gap SEP is about 0.234 units, so at ten pixels a unit the text is put at 7.66 instead of
  // 10.
  expect(S.etiquetaNodo([1, 1], 'V_1', { paso: 10, dir: 'izquierda' })).toContain(`x="${(10 * (1 - SEP)).toFixed(2)}"`);
});

test('a whole circuit is in sight, its longest label too', () => {
  // With nothing to draw the box is the origin and a margin of 3 on each side: 6 units, or 60
  // pixels.
  expect(S.esquema({}, { paso: 10 })).toContain('width="60" height="60" viewBox="-30 -30 60 60"');
  // This part is vertical at x = 0, so without its label the drawing would be just 60 pixels wide.
  const larga = S.esquema({ piezas: [pieza({ a: [0, 0], b: [0, 4], valor: 'R_uno + R_dos + R_tres' })] }, { paso: 10 });
  expect(Number(/width="(\d+)/.exec(larga)![1])).toBeGreaterThan(100);
});

test.each([
  ['R_1 = 2,2 kΩ', 5.13],
  ['R_{12}', 1.4],
  ['V_1', 1.05],
])('«%s» is %d ems wide', (texto, ancho) => expect(S.anchoTexto(texto)).toBe(ancho));

test.each([
  ['R_1', '<i>R</i><s>1</s>'],
  ['X_L', '<i>X</i><s><i>L</i></s>'],
  ['10j kΩ', '10<i>j</i> kΩ'],
  ['cos(10^3t) V', 'cos(10<s>3</s><i>t</i>) V'],
])('«%s» is written as LaTeX would', (texto, esperado) => {
  // Reduces the SVG to short tags: the empty spans that bring the baseline back are dropped,
  // italics become i, and shifted spans become s.
  const leido = S.textoSvg(texto, 10)
    .replace(/<tspan[^>]*dy="[^"]*">\u200b<\/tspan>/g, '')
    .replace(/<tspan([^>]*)>([^<]*)<\/tspan>/g, (_, atributos: string, t: string) => {
      const cursiva = atributos.includes('italic') ? `<i>${t}</i>` : t;
      return atributos.includes('dy=') ? `<s>${cursiva}</s>` : cursiva;
    });
  expect(leido).toBe(esperado);
});

test('the search of the palette', () => {
  const tipos = (q: string) => S.busca(q).map((i) => i.tipo);
  expect(tipos('sv')[0]).toBe('sV');
  expect(tipos('PILA')).toEqual(['V']);
  expect(tipos('dependiente tensión')).toEqual(['VCVS', 'VCCS', 'CCVS']);
  expect(tipos('xyz')).toEqual([]);
  // An empty search lists the whole catalogue and seven further entries.
  expect(tipos('')).toHaveLength(PIEZAS_CIRCUITO.length + 7);
  expect(S.geometria(pieza({ b: [0, 3] }))).toMatchObject({ L: 3, d: [0, 1], n: [1, 0], c: [0, 1.5], rlen: RLEN });
});
