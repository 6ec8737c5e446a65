import '../css/index.css';
import { beforeAll, describe, expect, test } from 'vitest';
import { LETRAS } from '../datos/letras';
import { GUION } from './guion';
import { icono } from './kit/iconos';
import { construye } from './linea';
import { cruce, type TextoVisto, testigo } from './testigo.prueba';
import type { EscenaLinea, EscenaVideo } from './tipos';
import { toma } from './toma';

const partes = import.meta.glob<{ escenas: readonly EscenaVideo[] }>('./escenas-*/index.ts', { eager: true });
const escenas = Object.values(partes)
  .flatMap((parte) => parte.escenas)
  .sort((a, b) => a.n! - b.n!);

// what is asked of it is where things stand: nobody looks at its points, and one is painted at once
const real = document.createElement('canvas').getContext('2d')!;
real.canvas.width = 1;
real.canvas.height = 1;

/** A chapter of the film, with sentences that last so many times as long. */
function capitulo(escena: EscenaVideo, veces: number): { e: EscenaLinea; pedidas: Set<number> } {
  const { escenas } = construye({ partes: {}, escenas: [escena], pendiente: () => {}, borrador: () => {} });
  const duraciones = [escenas[0]!.beats.map(({ d }) => d * veces)];
  const e = construye({ partes: {}, escenas: [escena], duraciones, pendiente: () => {}, borrador: () => {} })
    .escenas[0]!;
  const pedidas = new Set<number>();
  const { b } = e.k;
  return {
    pedidas,
    e: { ...e, k: { ...e.k, b: (i, f) => b(pedidas.add(i) && i, f) } },
  };
}

function cuadro(e: EscenaLinea, lt: number): TextoVisto[] {
  real.reset();
  const { c, textos, abiertos } = testigo(real);
  e.draw(c, lt / e.dur, e.k, lt);
  expect(abiertos()).toBe(0);
  return textos;
}

const llano = (textos: readonly TextoVisto[]): string =>
  textos.map(({ s, caja, a }) => `${s} ${[...caja, a].map((x) => x.toFixed(2)).join(' ')}`).join('\n');

/** Pairs of texts that lie on each other, both in full strength. */
function encima(textos: readonly TextoVisto[]): string[] {
  // a limit stands in the hollow of its integral
  const firmes = textos.filter(({ a, s }) => a > 0.85 && s !== '∫');
  return firmes.flatMap((uno, i) =>
    firmes.slice(i + 1).flatMap((otro) => {
      const [, , w, h] = cruce(uno.caja, otro.caja);
      // an index stands under the arm of its letter
      const cabe = Math.max(3, 0.35 * Math.min(uno.tam, otro.tam));
      return w > cabe && h > 3 ? [`«${uno.s}» y «${otro.s}»`] : [];
    }),
  );
}

beforeAll(async () => {
  // a letter that arrives between two frames would be taken for a difference
  await Promise.all(LETRAS.map(([, , , familia]) => document.fonts.load(`20px "${familia}"`)));
  await document.fonts.load('900 20px "Font Awesome 7 Free"', '\uf005').catch(() => {});
  icono(real, 'fa-solid fa-star', 0, 0);
});

describe.each(escenas.map((escena) => [escena.n!, escena] as const))('capítulo %i', (_, escena) => {
  test.each([0.6, 1, 1.7])('todo se lee, con frases de %f veces su tiempo', (veces) => {
    const { e, pedidas } = capitulo(escena, veces);
    for (const lt of [0, 0.05]) cuadro(e, lt);
    const primero = llano(cuadro(e, e.beats[0]!.s + 1));
    for (const [i, { s, d }] of e.beats.entries()) {
      for (const f of [0.05, 0.35, 0.6, 0.9]) {
        const textos = cuadro(e, s + f * d);
        const donde = `frase ${i}, ${f}`;
        expect(
          textos.filter(({ s: t }) => /NaN|undefined|null/.test(t)),
          donde,
        ).toEqual([]);
        const fuera = textos.filter(
          ({ a, caja: [x, y, w, h] }) => a > 0.3 && (x < -1 || y < -1 || x + w > 1281 || y + h > 596),
        );
        expect(
          fuera.map((t) => t.s),
          `${donde}, fuera del cuadro`,
        ).toEqual([]);
        expect(encima(textos), `${donde}, uno sobre otro`).toEqual([]);
      }
    }
    expect(llano(cuadro(e, e.beats[0]!.s + 1)), 'el mismo cuadro, otra vez').toBe(primero);
    expect(
      [...pedidas].filter((i) => i >= e.beats.length),
      'frases que no hay',
    ).toEqual([]);
  });

  test('cada frase trae algo nuevo que se lee', () => {
    const { e } = capitulo(escena, 1);
    let antes = new Set<string>();
    for (const [i, { s, d }] of e.beats.entries()) {
      const grandes = new Set(
        [0.3, 0.6, 0.9]
          .flatMap((f) => cuadro(e, s + f * d))
          .flatMap((t) => (t.tam >= 16 && t.a > 0.5 ? [t.s + t.caja.map(Math.round)] : [])),
      );
      expect(
        [...grandes].some((t) => !antes.has(t)),
        `frase ${i}: ${e.beats[i]!.t}`,
      ).toBe(true);
      antes = grandes;
    }
  });
});

test('lo que llega con la última palabra se alcanza a leer antes de la frase siguiente', () => {
  let visto = 0;
  const draw = toma('', {
    encima: (_, m) => {
      visto = m.ve([0, 'mínimo'], [1]);
      return undefined;
    },
  });
  const beats = [{ t: 'La curva baja, y al final se ve su mínimo.' }, { t: 'Después sube.' }];
  const { e } = capitulo({ ch: 'Uno', icono: '', beats, draw }, 1);
  for (const antes of [1.75, 0.35]) {
    cuadro(e, e.beats[1]!.s - antes);
    expect(visto, `${antes} s antes`).toBe(1);
  }
});

test('lo que se dice son palabras, y cabe en dos renglones', () => {
  for (const { ch, beats } of GUION) {
    for (const { t, v } of beats) {
      expect(t.length, `${ch}: ${t}`).toBeLessThanOrEqual(160);
      expect(v ?? t, ch).toMatch(/^[\p{L}\p{Nd} .,;:¿?¡!«»()…-]+$/u);
    }
  }
});
