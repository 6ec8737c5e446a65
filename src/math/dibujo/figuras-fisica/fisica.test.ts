/*
 * Checks the physics pieces from their stroke builders up to the finished groups. Builders are
 * called directly where clamping shows in point counts or heights, while `crea` and `iconoHTML`
 * run over the whole of `PIEZAS`. Those loops also cover a piece added to the table, and pass its
 * id as the message so that a failure names it.
 */
import { expect, test } from 'vitest';
import { cajaDe, conocido, sueltaGrupo } from '../trazos';
import { FigurasFisica } from '.';
import { bloque, planoInclinado, resorte, vector } from './mecanica';
import { espejoCurvo } from './optica';

const { PIEZAS, crea, iconoHTML, BORNES } = FigurasFisica;
const puntos = (t: object | undefined): number => (t as { pts: unknown[] }).pts.length;

test('options out of range', () => {
  // 1.5 is cut to 1 and raised to 2; 0.5 is cut to 0 and takes the usual 8; 40 comes down to 30.
  // Two peaks per turn and four end points give 8, 20 and 64.
  expect([1.5, 0.5, 40].map((espiras) => puntos(resorte({ espiras })[0]))).toEqual([8, 20, 64]);
  expect([bloque({ etiqueta: '' }).length, bloque()[1]!.txt, vector({ nombre: '' }).length]).toEqual([1, 'm', 2]);
  const alto = (angulo: number): number => {
    const [, b, c] = planoInclinado({ angulo })[0]!.pts as [number, number][];
    return Math.round(b![1] - c![1]);
  };
  // 260·tan of 75°, 5° and 30°
  expect([alto(90), alto(2), alto(0)]).toEqual([970, 23, 150]);
  // The height is capped at 1.8 · 50 = 90, so the half angle is asin(90 / 100).
  expect(espejoCurvo(true)({ radio: 50, alto: 140 })[0]!.a1).toBeCloseTo(Math.asin(0.9));
});

test('every piece is one group round its point, in the colour of the pencil, and comes apart in its strokes', () => {
  for (const p of PIEZAS) {
    const g = crea(p.id, 500, 300, { c: 'malo' })!;
    expect([g.t, g.nom, g.hijos.length], p.id).toEqual(['grupo', p.nombre, p.hace().length]);
    const [x0, y0, x1, y1] = cajaDe([g])!;
    expect([Math.abs((x0 + x1) / 2 - 500) < 30, Math.abs((y0 + y1) / 2 - 300) < 30], p.id).toEqual([true, true]);
    expect(
      sueltaGrupo(g).every((t) => conocido(t) && 'c' in t && t.c === 'malo'),
      p.id,
    ).toBe(true);
    expect(iconoHTML(p), p.id).toMatch(/^<svg xmlns/);
  }
  expect(crea('nada', 0, 0)).toBeNull();
});

test('circuit pieces line up when they are joined', () => {
  for (const p of PIEZAS.filter((x) => x.grupo === 'Circuitos eléctricos' && x.id !== 'tierra')) {
    const xs = p
      .hace()
      .flatMap((t) =>
        t.t === 'seg'
          ? [(t.p as number[])[0]!, (t.p as number[])[2]!]
          : t.t === 'poli'
            ? (t.pts as number[][]).map((q) => q[0]!)
            : [],
      );
    expect([Math.min(...xs), Math.max(...xs)], p.id).toEqual([-BORNES / 2, BORNES / 2]);
  }
});
