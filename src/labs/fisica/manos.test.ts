/*
 * Exercises what a hand does in the inclined plane and mass-spring tabs: pressing case buttons,
 * changing fields and dragging. Most of those tests load a one-region document through pon, act on
 * the lab, and read back its fields or its result chips. The rest call the drawing geometry
 * directly, to check label placement, the crossing of boxes and the damper.
 */
import { expect, test } from 'vitest';
import '../../core/evaluador';
import { Document } from '../../core/documento';
import type { P2, Recuadro } from '../../kits/plano/tipos';
import type { FisicaLab } from '.';
import '.';
import { CASOS_PLANO, casoPlanoActivo } from './campos/inclinado';
import { CASOS_MR, casoMRActivo, kDeMR } from './campos/masaresorte';
import { colocaRotulos, cortaCaja, solapa } from './inclinado/rotulos';
import { amortiguador } from './masaresorte/geometria';

/**
 * Loads a lab and solves it once. The animation is then set by hand, since drags read the geometry
 * of the drawing from _anim and would find nothing there otherwise.
 */
function pon(pestana: string, campos: Record<string, string> = {}): FisicaLab {
  const doc = new Document();
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'lab-fisica', id: 'r', pestana, campos }] });
  const lab = doc.regions.get('r') as FisicaLab;
  lab.recalcula();
  lab._anim = lab._res!.anim ?? null;
  return lab;
}

/**
 * Finds the first chip whose label begins with the given words, and gives undefined when there is
 * none.
 */
const ficha = (lab: FisicaLab, rot: string): unknown => lab._res!.resultados?.find((c) => c.rot?.startsWith(rot))?.txt;

// One lab goes through the whole list of cases, so each button meets the fields that the last one
// left. A case that forgot to write a field it depends on could then be taken for another.
test('each button writes a case that can be told from the others, whatever stood there before', () => {
  const plano = pon('inclinado', { piF: 'si', piPol: 'si', piL: '4' });
  for (const [valor] of CASOS_PLANO) {
    plano.alPulsarBoton('piCaso', valor);
    expect(casoPlanoActivo(plano)).toBe(valor);
  }
  const resorte = pon('masaresorte', { mrB: '7' });
  for (const [valor] of CASOS_MR) {
    resorte.alPulsarBoton('mrCaso', valor);
    expect(casoMRActivo(resorte)).toBe(valor);
  }
  // An unknown case is refused with null.
  expect([plano.alPulsarBoton('piCaso', 'otro'), resorte.alPulsarBoton('mrCaso', 'otro')]).toEqual([null, null]);
});

// Rounding is what is at stake: a critical damping written with too few digits would fall just
// short of the limit and swing.
test('what stands exactly at a limit is taken for it: the block rests, the mass does not swing', () => {
  const lab = pon('inclinado');
  lab.alPulsarBoton('piCaso', 'critico');
  lab.recalcula();
  expect(ficha(lab, 'el bloque')).toBe('se queda quieto');
  const resorte = pon('masaresorte');
  resorte.alPulsarBoton('mrCaso', 'critica');
  resorte.recalcula();
  expect(ficha(resorte, 'régimen')).toMatch(/^crítico/);
});

// 0.4712 rad is 26.998°, near enough to the arc tangent of one half, 26.565°, to be drawn to it;
// 0.48 rad is 27.502° and becomes 27.5. Directions outside the first quadrant end at 0 or 90, and
// a block dragged past an end of the plane stays at 0 or 5.
test.each([
  ['cima', [Math.cos(0.4712), Math.sin(0.4712)], 'piTh', '26.565051177078'],
  ['cima', [Math.cos(0.48), Math.sin(0.48)], 'piTh', '27.5'],
  ['cima', [3, -1], 'piTh', '0'],
  ['cima', [-3, 1], 'piTh', '90'],
  ['bloque', [2, 1], 'piS0', '1.78'],
  ['bloque', [99, 99], 'piS0', '5'],
  ['bloque', [-9, 0], 'piS0', '0'],
])('dragging «%s» to %o makes %s %s', (id, [x, y], campo, valor) => {
  // Only as many characters as the expected text has are compared, so the limit angle may be
  // written with further digits.
  const lab = pon('inclinado');
  lab.alArrastrar(id, 0, x!, y);
  expect(lab.val(campo as 'piTh').slice(0, valor.length)).toBe(valor);
});

// Turning on the force or the pulley must also move the start to 0, or a block that begins at the
// top would have no room to rise.
test('what is pulled up has a way to go', () => {
  for (const k of ['piF', 'piPol'] as const) {
    const lab = pon('inclinado');
    lab.pon(k, 'si');
    lab.alCambiarCampo(k, 'no');
    lab.recalcula();
    expect([lab.val('piS0'), ficha(lab, 'el bloque'), lab._res!.aviso]).toEqual(['0', 'sube', undefined]);
  }
});

// The plane shrinks to 2.5 m, given in centimetres, so the start has to be fitted to a length that
// carries its own unit.
test('a block begins at the top of a plane that gets too short for it', () => {
  const lab = pon('inclinado');
  lab.pon('piL', '250 cm');
  lab.alCambiarCampo('piL', '5');
  lab.recalcula();
  expect([lab._res!.error, ficha(lab, 'el bloque')]).toEqual([undefined, 'baja']);
});

// The same drag as in the table above, which gave 26.565 there, now gives plain 27.
test('the limit angle draws nothing to it while a force acts', () => {
  const lab = pon('inclinado', { piF: 'si' });
  lab.alArrastrar('cima', 0, Math.cos(0.4712), Math.sin(0.4712));
  expect(lab.val('piTh')).toBe('27');
});

// The scale U is 1 here, so places are rounded to 0.01 and 0.3123 becomes 0.31. The drawn natural
// length is 2.6, which sets the ends at −2.21 and 5.2. The starting velocity of 2 is wiped, as a
// mass let go by hand leaves from rest.
test('a spring is neither pressed flat nor pulled out of shape by hand', () => {
  const lab = pon('masaresorte', { mrX0: '0.5', mrV0: '2' });
  lab.alArrastrar('masa', 0, 0.3123, 0);
  expect([lab.val('mrX0'), lab.val('mrV0')]).toEqual(['0.31', '0']);
  lab.alArrastrar('masa', 0, -50, 0);
  expect(Number(lab.val('mrX0'))).toBeCloseTo(-0.85 * 2.6, 2);
  lab.alArrastrar('masa', 0, 50, 0);
  expect(Number(lab.val('mrX0'))).toBeCloseTo(2 * 2.6, 2);
});

// In series 100·100/200 = 50, in parallel 100 + 100 = 200. A blank constant gives null, which the
// tab turns into an error message.
test.each([
  ['serie', '100', 50],
  ['paralelo', '100', 200],
  ['serie', '', null],
])('two springs in %s, the second of «%s»: %s', (mrRes, mrK2, k) => {
  expect(kDeMR(pon('masaresorte', { mrRes, mrK1: '100', mrK2 }))).toBe(k);
});

// Eight arrows 36° apart are turned by 7° at a time. Each pair of boxes is compared once, the
// fixed one included, and the count of eight keeps a label from passing by being dropped.
test('labels cover neither one another nor what must stay readable, however the arrows crowd', () => {
  const fijas: Recuadro[] = [{ x0: 20, y0: -30, x1: 90, y1: -16 }];
  for (let g = 0; g < 90; g += 7) {
    const items = Array.from({ length: 8 }, (_, i) => {
      const a = (g * Math.PI) / 180 + (i * Math.PI) / 5;
      return {
        id: `f${i}`,
        de: [0, 0] as P2,
        a: [Math.cos(a), Math.sin(a)] as P2,
        txt: `F = ${i},25 N`,
        color: '#000',
      };
    });
    const { textos, cajas } = colocaRotulos(items, 60, { obstaculos: [], fijas });
    const todas = [...fijas, ...cajas];
    const choques = todas.flatMap((c, i) => todas.slice(i + 1).filter((otra) => solapa(c, otra) > 0));
    expect([textos.length, choques]).toEqual([8, []]);
  }
});

// The first result, left of zero without a frame, shows that this arrow does need the frame for
// its label to stay in sight.
test('a label stays in sight where the window ends beside its arrow', () => {
  const item = { id: 'F', de: [1, 0] as P2, a: [0.2, 0] as P2, txt: 'F = 12,25 N', color: '#000' };
  const marco: Recuadro = { x0: 0, y0: -60, x1: 120, y1: 60 };
  const libre = colocaRotulos([item], 60, { obstaculos: [], fijas: [] }).cajas[0]!;
  const dentro = colocaRotulos([item], 60, { obstaculos: [], fijas: [], marco }).cajas[0]!;
  expect([libre.x0 < 0, dentro.x0 >= 0]).toEqual([true, true]);
});

// Touching counts, so a segment along the edge y = 10 meets the box and one at y = 11 does not.
// The last one is at y = 10.5 when it reaches x = 0, and so passes the corner although its
// bounding box overlaps.
test('a segment meets a box when it crosses it, lies in it or touches it', () => {
  const c = { x0: 0, y0: 0, x1: 10, y1: 10 };
  const corta = (...[x0, y0, x1, y1]: number[]): boolean => cortaCaja([x0!, y0!], [x1!, y1!], c);
  expect([
    corta(-5, 5, 15, 5),
    corta(2, 2, 3, 3),
    corta(-5, 10, 15, 10),
    corta(-5, 11, 15, 11),
    corta(-5, 5, 5, 16),
  ]).toEqual([true, true, true, false, false]);
});

// With both lengths 1 the piston stands at the distance less 0.73, held between 0.1 and 0.43: a
// distance of 1 gives 0.27, while 0.2 and 9 give the two ends. At no distance there is no
// direction to follow, and a vertical damper then points down from its ceiling.
test('a piston stays in its cylinder, and a damper without length points away from its wall', () => {
  const largo = (x: number): number => amortiguador([0, 0], [x, 0], 1, 1, 0.2, false).piston[0]![0];
  expect([largo(1), largo(0.2), largo(9)]).toEqual([expect.closeTo(0.27), expect.closeTo(0.1), expect.closeTo(0.43)]);
  expect(amortiguador([0, 0], [0, 0], 1, 1, 0.2, true).fondo[1]).toEqual([0, -0.08]);
});
