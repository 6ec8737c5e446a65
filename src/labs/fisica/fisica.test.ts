/*
 * Checks the physics tabs without a page, through the result that each computes from its fields:
 * chips, graph, animated objects, steps and notes. The helpers run a tab and pick one piece out of
 * that result, and the tests compare it with values worked out by hand or by another method. A few
 * tests call the drawing helpers for angles and springs directly.
 */
import { expect, test } from 'vitest';
import type { ObjetoPlano, P2, Pts } from '../../kits/plano/tipos';
import { objetosEn } from '../../regions/lab/anim';
import type { ResultadoLab } from '../../regions/lab/tipos';
import { resultado } from '../comun/revisa.prueba';
import '.';
import { deVuelta, plegado, resorte } from './dibujo';

/**
 * Fields not given keep the defaults of the tab. A refused input fails here, not later as a
 * puzzling missing piece.
 */
const fisica = (pestana: string, campos: Record<string, string | number> = {}): ResultadoLab => {
  const res = resultado('lab-fisica', pestana, campos);
  expect(res.error).toBeUndefined();
  return res;
};

/**
 * The first chip whose label begins with rot; null if there is none, which no expected text
 * equals.
 */
const ficha = (res: ResultadoLab, rot: string): unknown =>
  res.resultados?.find((c) => c.rot?.startsWith(rot))?.txt ?? null;

/**
 * A missing curve and an object of another kind both give an empty list, so a test that loops over
 * it should also check its length.
 */
const curva = (res: ResultadoLab, id = 'g0'): Pts => {
  const o = res.grafica?.objetos?.find((objeto) => objeto.id === id);
  return o?.tipo === 'linea' ? o.pts : [];
};

const alturas = (pts: Pts): number[] => pts.flatMap((p) => (p ? [p[1]] : []));

/**
 * parte is a share of the duration, from 0 to 1. Objects are keyed by id, so of two with the same
 * id the later one stays.
 */
const en = (res: ResultadoLab, parte: number): Map<string | undefined, ObjetoPlano> =>
  new Map(objetosEn(res.anim!, parte * res.anim!.tf).map((o) => [o.id, o]));

// The numbers can be redone by hand. With v = 8 and a = −2 the body stops at 4 s after 16 m, and
// comes back 4 m by 6 s: 20 m covered. In the mcuv row, ω = 3 and α = −1 give 4.5 rad up to 3 s
// and as many back: 9 rad.
test.each([
  ['rectilineo', { rV: 8, rA: -2 }, 'distancia recorrida', '20 m'],
  ['rectilineo', { rV: 8, rA: -2, rParo: 'queda' }, 'trabajo neto', '−64 J = ΔEc'],
  ['rectilineo', { rV: 8, rA: -2, rTf: 3 }, 'se detiene en', 't = 4 s · x = 16 m'],
  ['rectilineo', { rCaso: 'mru', rV: '36 km/h' }, 'posición final', '60 m'],
  ['vertical', { vY0: 4.9, vV0: 0 }, 'llega al suelo en', '1 s'],
  ['parabolico', {}, 'alcance', '40,816 m'],
  ['parabolico', { pbTh: 90 }, 'alcance', '0 m'],
  // y(t) = 0 with b/m = 0.1 s⁻¹, by a plain bisection
  ['parabolico', { pbAire: 'si' }, 'alcance', '34,103 m'],
  ['circular', { cW: '60 rpm' }, 'periodo', '1 s'],
  ['circular', { cCaso: 'mcuv', cW: 3, cAl: -1, cTf: 6 }, 'ángulo recorrido', '9 rad = 1,4324 vueltas'],
  ['oscilador', {}, 'periodo T', '0,99346 s'],
  ['oscilador', { oCuadro: 'colg', oB: 0 }, 'el peso lo estira', '0,245 m'],
  // T/T₀ is 2.4394 at 170°, by the elliptic integral
  ['pendulos', { peTh: 170 }, 'los libros se quedan cortos', '59 %'],
  ['pendulos', { peCaso: 'acoplados', paK: 0 }, 'acoplamiento', 'ninguno (k = 0): cada péndulo va a lo suyo'],
  ['ondas', { onCaso: 'estacionaria' }, 'frecuencia del armónico', '0,75 Hz'],
  ['ondas', { onCaso: 'longitudinal' }, 'exceso de densidad', '62,83 %'],
  ['doppler', {}, 'delante', '8 Hz · 42,5 m'],
  ['doppler', { dVs: 0, dXo: 0, dYo: 0 }, 'detrás', '4 Hz · 85 m'],
  ['cicloide', { ciD: 0.8 }, 'el punto más bajo', 'va HACIA ATRÁS a 0,6 m/s'],
  // integrated along the curves with scipy.quad
  ['cicloide', { ciCaso: 'braquistocrona' }, 'arco de circunferencia', '1,05809 s (un 3,85 % más)'],
  ['cicloide', { ciCaso: 'tautocrona' }, 'desde 1 m', '0,70961 s · 0,76154 s'],
  ['inclinado', {}, 'llega al pie del plano en', '2,0611 s'],
  ['inclinado', { piTh: 35, piMus: 0.3, piMuk: 0.2, piV0: 6, piS0: 0 }, 'el bloque', 'sube y baja'],
  ['inclinado', { piPol: 'si', piS0: 0 }, 'tensión de la cuerda', '20,695 N'],
  ['masaresorte', { mrMont: 'colgado' }, 'el peso lo estira', '0,245 m'],
  ['masaresorte', { mrMus: 0.06, mrMuk: 0.05 }, 'se queda quieta en', 't = 1,987 s · x = 0,002 m'],
])('%s with %o: %s %s', (pestana, campos, rot, txt) => {
  // Compared as exact text, so decimal comma, minus sign, units and rounding are tested along with
  // the value.
  expect(ficha(fisica(pestana, campos), rot)).toBe(txt);
});

test('what a set-up does not show has no part in it', () => {
  // a damping typed on the table would part the circle from its oscillator
  const res = fisica('oscilador', { oB: 3, oF0: 2, oV0: 0.4 });
  for (const parte of [0.1, 0.37, 0.9]) {
    const { pts } = en(res, parte).get('proy') as { pts: P2[] };
    // The point on the circle and its projection must share their x, whatever was typed for the
    // damping and the driving force.
    expect(pts[0]![0]).toBeCloseTo(pts[1]![0], 12);
  }
});

test('a motion that turns fast is drawn with all its turns, or says why it is not', () => {
  // 600 rpm during 40 s are 400 turns, and at 4000 s they are 40 000, too many to draw. The curve
  // is then empty and a message takes its place, but the window still frames the circle.
  const giros = { cR: 1, cW: '600 rpm', cTf: 40, cGraf: 'xy' };
  const ys = alturas(curva(fisica('circular', giros), 'g1'));
  expect([Math.min(...ys), Math.max(...ys)]).toEqual([expect.closeTo(-1, 1), expect.closeTo(1, 1)]);
  const demasiados = fisica('circular', { ...giros, cTf: 4000 });
  expect(curva(demasiados, 'g1')).toEqual([]);
  expect(demasiados.grafica!.objetos!.map((o) => o.id)).toContain('glleno');
  expect(demasiados.grafica!.vista).toMatchObject({ y0: expect.closeTo(-1.24, 1), y1: expect.closeTo(1.24, 1) });
});

test.each([200, 20, 0.4])('the resonance curve reaches its peak with Q = %d', (Q) => {
  // With m = 0.5 and k = 20, Q = √(mk)/b. For Q = 20 that is b = 0.158.
  const b = Math.sqrt(0.5 * 20) / Q;
  const res = fisica('oscilador', { oCuadro: 'amor', oB: b, oF0: 1, oWf: 250, oGraf: 'res' });
  // b/(2m), which equals b because m is 0.5.
  const gam = b;
  // The highest amplitude for a force of 1, with ω₀² = 40. With Q = 0.4 there is no resonance
  // peak: the curve is highest at zero frequency, where it is F₀/k = 1/20.
  const pico = Q > 1 ? 1 / (b * Math.sqrt(40 - gam * gam)) : 1 / 20;
  expect(Math.max(...alturas(curva(res))) / pico).toBeCloseTo(1, 6);
});

test('the graph takes another window with other data, and none with the instant', () => {
  const { grafica: a } = fisica('parabolico');
  // The key tells whether the graph still shows the same thing. Mass leaves the path as it was;
  // speed or another kind of graph does not.
  expect(fisica('parabolico', { pbM: 3 }).grafica!.clave).toBe(a!.clave);
  expect(fisica('parabolico', { pbV0: 30 }).grafica!.clave).not.toBe(a!.clave);
  expect(fisica('parabolico', { pbGraf: 'E' }).grafica!.clave).not.toBe(a!.clave);
});

test('arrows without length are not drawn, nor their letters', () => {
  const parado = en(fisica('rectilineo', { rCaso: 'mru', rV: 0 }), 0.5);
  expect(['vec_v', 'vec_vT', 'vec_a'].filter((id) => parado.has(id))).toEqual([]);
  // Without this an empty scene would pass the check above.
  expect(parado.has('movil')).toBe(true);
});

test('angles are rounded before they are reduced', () => {
  // A hair under nine turns reads 0 and not 360, and 3.7 · 20π is 37 whole turns.
  expect([18 * Math.PI - 1e-9, -1e-9, Math.PI / 2, 3.7 * 20 * Math.PI].map(deVuelta)).toEqual([0, 0, 90, 0]);
  // The range is closed at −180 and open at 180, so half a turn comes out negative on both sides.
  expect([Math.PI - 1e-9, -Math.PI, 2.5 * Math.PI].map(plegado)).toEqual([-180, -180, 90]);
});

test('a spring goes from end to end, with its coils on both sides', () => {
  const pts = resorte([0, 0], [10, 0], 3, 1);
  expect([pts.length, pts[0], pts.at(-1)]).toEqual([9, [0, 0], [10, 0]]);
  expect(pts.slice(2, 7).map(([, y]) => Math.round(y))).toEqual([1, -1, 1, -1, 1]);
  // Ends at one point have no direction to coil along: just the two ends remain.
  expect(resorte([1, 1], [1, 1], 3, 1)).toHaveLength(2);
});

test('the separation of the twins is plotted also where the second is not drawn', () => {
  const res = fisica('pendulos', { peCaso: 'doble', pdGem: 'no', peGraf: 'sep' });
  expect(ficha(res, 'gemelo')).toContain('(salió con 0,001°)');
  expect(en(res, 0.3).has('gemelo')).toBe(false);
  const [inicio] = alturas(curva(res));
  // The height is the decimal logarithm of the separation in degrees: 0.001° gives −3.
  expect(inicio).toBeCloseTo(-3, 6);
});

test('the fronts of a siren run out without jumping, and a sound that ends is not joined to the other', () => {
  const res = fisica('doppler', { dF: 440 });
  const centros = (parte: number): number[] => {
    const frentes = en(res, parte).get('frentes') as { pts: Pts };
    // half of a circle of 90 steps lies opposite its first point
    return frentes.pts.flatMap((p, i) => (i % 92 === 0 ? [(p![0] + frentes.pts[i + 45]![0]) / 2] : []));
  };
  const [antes, luego] = [centros(0.5), centros(0.6)];
  // Fronts keep both their centre and their place in the list as later ones are added at the end.
  expect(antes.every((x, i) => Math.abs(x - luego[i]!) < 1e-9)).toBe(true);
  const rapida = curva(fisica('doppler', { dVs: 500, dXs: -600, dXo: 0 }));
  // slice(1) shifts the list, so rapida[i] is the point before p. Gaps count as 0, and a join
  // between the two sounds would show as a big jump.
  const saltos = rapida.slice(1).map((p, i) => (p && rapida[i] ? Math.abs(p[1] - rapida[i]![1]) : 0));
  expect(Math.max(...saltos)).toBeLessThan(3);
});

// With ω = 3 and α = −0.5 the turn comes at 6 s. A motion of 7 s goes back and is warned about;
// one of 6 s just stops.
test.each<[string, Record<string, string | number>, RegExp | undefined]>([
  ['circular', { cCaso: 'mcuv', cW: 3, cAl: -0.5, cTf: 7 }, /gira.* al revés/],
  ['circular', { cCaso: 'mcuv', cW: 3, cAl: -0.5, cTf: 6 }, undefined],
  // 0.3/0.1 is a little less than 3
  ['circular', { cCaso: 'mcuv', cW: 0.3, cAl: -0.1, cTf: 3 }, undefined],
  ['rectilineo', { rCaso: 'mrua', rV: 0.3, rA: -0.1, rTf: 3 }, undefined],
])('%s %o: turning back at the end is no turning back', (pestana, campos, dice) => {
  const { aviso, resultados } = fisica(pestana, campos);
  if (dice) expect(aviso).toMatch(dice);
  else expect(aviso).toBeUndefined();
  // No rounding residue, such as 10⁻¹⁷, may reach a chip.
  expect(JSON.stringify(resultados)).not.toMatch(/10⁻[1-3]\d/);
});

test.each<[string, Record<string, string | number>, RegExp]>([
  ['inclinado', { piTh: 15 }, /Crece al inclinar/],
  ['inclinado', { piTh: 15, piS0: 0, piF: 'si', piFm: 11 }, /mengua al inclinarlo/],
  ['masaresorte', { mrMus: 0.2, mrMuk: 0.1 }, /pierde lo mismo en cada vaivén/],
  ['masaresorte', { mrMus: 0.2, mrMuk: 0.1, mrB: 0.4 }, /Frenan los dos/],
  ['masaresorte', { mrMus: 0.2, mrMuk: 0 }, /no se pierde energía/],
  ['masaresorte', { mrMus: 5, mrMuk: 0.1 }, /no llega a arrancar/],
])('%s %o: what friction does is told as it is here', (pestana, campos, dice) =>
  expect(fisica(pestana, campos).nota).toMatch(dice),
);

// The tension is m₂(g − a): below the weight when m₂ gains speed downwards, equal to it without
// acceleration, and above it when the acceleration points up.
test.each([
  [{ piM2: 3, piS0: 1 }, 'con menos de m₂g'],
  [{ piM2: 1, piS0: 3 }, 'justo con m₂g'],
  [{ piM2: 0.5, piS0: 3, piMus: 0.2, piMuk: 0.1 }, 'con más de m₂g'],
])('the rope of a hanging mass pulls as it moves: %o', (campos, dice) => {
  expect(fisica('inclinado', { piPol: 'si', ...campos }).pasos?.at(-1)?.nota).toContain(dice);
});

test.each([
  ['masaresorte', { mrB: 10 }, true],
  ['masaresorte', {}, false],
  ['oscilador', { oCuadro: 'amor', oB: 20 }, true],
  ['oscilador', { oCuadro: 'mesa' }, false],
] as const)('%s with %o has a frequency of its own where it may not swing at all', (pestana, campos, propia) => {
  const rotulos = fisica(pestana, campos).resultados?.map((c) => c.rot);
  // Exactly one of the two labels has to be there.
  expect([rotulos?.includes('frecuencia propia f₀'), rotulos?.includes('frecuencia')]).toEqual([propia, !propia]);
});

test('of a source faster than sound, what left first is heard backwards', () => {
  const res = fisica('doppler', { dVs: 500, dXs: -600, dXo: 0, dYo: 60, dF: 4 });
  /** When a sound arrives that left at te. */
  const llega = (te: number): number => te + Math.hypot(-600 + 500 * te, 60) / 340;
  const nombres = ['el que salió antes, al revés', 'el que salió después'];
  for (const [i, nombre] of nombres.entries()) {
    expect(res.grafica!.objetos![i]).toMatchObject({ nombre });
    const oidos = curva(res, `g${i}`).filter((p) => p !== null);
    // Keeps the loop below from passing with nothing to check.
    expect(oidos.length).toBeGreaterThan(20);
    for (const [t, f] of oidos.filter((_, k) => k % 9 === 0)) {
      // the front nearest in time on this side of the boom, by trying all of them
      const salidas = Array.from({ length: 40_000 }, (_, k) => k / 1e4).filter(
        (te) => llega(te + 1e-4) < llega(te) === (i === 0),
      );
      const te = salidas.reduce((a, b) => (Math.abs(llega(b) - t) < Math.abs(llega(a) - t) ? b : a));
      // How much arrival time passes for each second of emission, by central difference. The heard
      // pitch is 4 Hz divided by this, so their product has to return 4.
      const ritmo = Math.abs(llega(te + 1e-6) - llega(te - 1e-6)) / 2e-6;
      expect(Math.abs(f * ritmo - 4)).toBeLessThan(0.05);
    }
  }
});
