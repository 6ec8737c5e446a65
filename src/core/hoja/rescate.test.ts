/*
 * Builds one small sheet, serialises it compactly and indented, and notes the offsets of each
 * region. The tests then cut, corrupt, join or replace that text and check what `rescata` returns,
 * using the offsets to tell which regions must survive.
 */
import { expect, test } from 'vitest';
import { segundos } from '../../../tools/calma.mjs';
import { rescata } from './rescate';

const comunes = { w: null, h: null, z: 0, locked: false };
/**
 * Strings here hold quotes, braces and even a region lookalike, so counting braces without
 * following quotes would fail.
 */
const REGIONES = [
  { id: 'a', type: 'math', x: 48, y: 40, ...comunes, latex: 'v\\coloneq 3\\left\\{"\\right\\}' },
  {
    id: 'b',
    type: 'dibujo',
    x: 48,
    y: 90,
    ...comunes,
    trazos: [{ type: 'linea', pts: [1, -2.5e-7, [{}]] }, null, true],
  },
  { id: 'c', type: 'text', x: 48, y: 140, ...comunes, html: '<p>«ñ» {"type":"math","y":1,"locked":0} \\</p>' },
];
const HOJA = {
  formato: 'torv-1',
  title: 'Mañana "1"',
  meta: { grid: 'puntos', pagina: { hf: {} } },
  regions: REGIONES,
};

/** Both ways in which files are written, with the place where each region begins and ends. */
const TEXTOS = [0, 1].map((sangria) => {
  const texto = JSON.stringify({ ...HOJA, version: '1.0.0' }, null, sangria);
  const sitios = REGIONES.map((r) => {
    // Two wrapping arrays give the region the depth it has in the sheet, so the indentation
    // matches; the slice removes them: 2 characters each side compact, 7 and 5 indented.
    const suyo = JSON.stringify([[r]], null, sangria).slice(...(sangria ? [7, -5] : [2, -2]));
    const desde = texto.indexOf(suyo);
    return [desde, desde + suyo.length] as const;
  });
  return { texto, sitios };
});

test.each(TEXTOS)('cut off anywhere, a file gives back every region that is whole', ({ texto, sitios }) => {
  // A region not found would give −1 and make the offsets meaningless.
  expect(sitios.every(([desde]) => desde > 0)).toBe(true);
  for (let fin = 0; fin < texto.length; fin++) {
    // Ends are exclusive, so a cut exactly at the end keeps the region.
    const enteras = REGIONES.filter((_, i) => sitios[i]![1] <= fin);
    const hoja = rescata(texto.slice(0, fin));
    if (enteras.length === 0) expect(hoja, texto.slice(0, fin)).toBeNull();
    else expect(hoja).toMatchObject({ ...HOJA, regions: enteras });
  }
});

test.each(TEXTOS)('one byte wrong anywhere costs the region where it stands, at most', ({ texto, sitios }) => {
  for (let i = 1; i < texto.length; i++) {
    for (const malo of ['\uFFFD', '"', '}', '\0']) {
      const roto = texto.slice(0, i) + malo + texto.slice(i + 1);
      const sanas = REGIONES.filter((_, k) => i < sitios[k]![0] || i >= sitios[k]![1]);
      // Extra regions are allowed, since a changed byte may still leave valid JSON.
      expect(rescata(roto)?.regions, `${malo} in ${i}`).toEqual(expect.arrayContaining(sanas));
    }
  }
});

test('of two files in one, or a short one written over a long one, the first is taken', () => {
  const { texto } = TEXTOS[0]!;
  expect(rescata(texto + texto.slice(300))).toMatchObject(HOJA);
});

test.each(['{"a":', '[{"type":"math","y":1,"locked":0,', '{"a":"'])(
  'what is made to hold the page is given up: %s',
  (pieza) => {
    const antes = performance.now();
    // No object here ever closes, so every brace could start another long walk; the depth limit
    // and work budget bound it.
    expect(rescata(pieza.repeat(200_000))).toBeNull();
    expect(performance.now() - antes).toBeLessThan(segundos(5));
  },
);
