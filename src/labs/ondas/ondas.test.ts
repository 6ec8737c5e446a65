/*
 * Checks the waves lab without a browser, at two levels. `Agua` is driven by hand with data and
 * time steps, to compare the exposed film with its theory. The rest goes through a Document: `pon`
 * loads one card and recalculates it, and the tests then drag handles, press buttons or read
 * `_res`. The expected numbers are written out or worked out here a second way, so that the
 * physics isn't checked against itself.
 */
import { expect, test } from 'vitest';
import '../../core/evaluador';
import { Document } from '../../core/documento';
import { leeNumero } from '../../math/formulas/lectura-llana';
import { objetosEn } from '../../regions/lab/anim';
import type { OndasLab } from '.';
import '.';
import { Agua, type Estado } from './cubeta/agua';

/**
 * Recalculates at once, because callers read `_res` straight from the card that comes back.
 */
function pon(pestana: string, campos: Record<string, string> = {}): OndasLab {
  const doc = new Document();
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type: 'lab-ondas', id: 'r', pestana, campos }] });
  const lab = doc.regions.get('r') as OndasLab;
  lab.recalcula();
  return lab;
}

/**
 * Looks through the fields of both tabs; a key that none of them has gives undefined, and the two
 * helpers below then throw.
 */
const campo = (lab: OndasLab, k: string): unknown =>
  lab.meta.pestanas.flatMap((p) => [...p.campos]).find((c) => c.k === k);
const encendido = (lab: OndasLab, k: string): unknown =>
  (campo(lab, k) as { activo(l: OndasLab): unknown }).activo(lab);
const pulsa = (lab: OndasLab, k: string, valor: string): unknown =>
  (campo(lab, k) as { alPulsar(l: OndasLab, v: string): unknown }).alPulsar(lab, valor);

const BASE: Estado = { lam: 2.4, a: 7, xf: 5, df: 0.5, coh: true, vista: 'inst', pant: true };

/** How far the film is from theory, as a share of its most. */
function desvio(agua: Agua): number {
  // The worst sample counts, not the average, so one wrong fringe is enough to fail.
  const M = agua.media();
  return M.reduce((peor, v, j) => Math.max(peor, Math.abs(v - agua.teoria[j]!)), 0) / agua.tope;
}

test('the film tends to what theory says, whatever the frames; other data expose it anew, the probe does not', () => {
  const agua = new Agua();
  agua.toma(BASE);
  // Uneven frames, 74 of 0.03 and 146 of 0.016, add up to about 4.56 s.
  for (let i = 0; i < 220; i++) agua.avanza(i % 3 ? 0.016 : 0.03);
  expect(agua.expo.ciclos()).toBeGreaterThan(2);
  expect(desvio(agua)).toBeLessThan(0.03);
  // A new object with equal values must keep the exposure: data are compared by what they hold,
  // not by identity.
  agua.toma({ ...BASE });
  expect(agua.expo.ciclos()).toBeGreaterThan(2);
  agua.toma({ ...BASE, df: 1 });
  expect(agua.expo.ciclos()).toBe(0);
});

test('the phases of incoherent sources jump now and then, and their fringes go', () => {
  const agua = new Agua();
  agua.toma({ ...BASE, coh: false });
  // 400 steps of 0.7 make 280 s, long enough for many phase jumps to average out.
  for (let i = 0; i < 400; i++) agua.avanza(0.7);
  // Takes the middle of the screen. Lasting fringes would have minima near zero there, so a least
  // value above half of the most means that they have washed out.
  const M = agua.media().slice(100, 220);
  expect(Math.min(...M) / Math.max(...M)).toBeGreaterThan(0.5);
});

test('the mean stands still', () => {
  const agua = new Agua();
  agua.toma({ ...BASE, vista: 'int' });
  agua.avanza(5);
  expect([agua.expo.ciclos(), agua.media()]).toEqual([0, agua.teoria]);
});

// Expected values show the limits and the rounding. The sources lie mirrored about the axis, so y
// = −4 gives a = 8, while y = 15 would give 30 and stops at 22. The phase handle turns about
// (−7.5, −7.5): 0.75 rad is 42.97° and snaps to 45, 0.698 rad is 39.99° and gives 40. At the
// centre itself there is no direction, and 90 is expected.
test.each([
  ['cubeta', 'f1', [40, -4], { xf: '31', a: '8' }],
  ['cubeta', 'f2', [-3, 15], { xf: '0.5', a: '22' }],
  ['cubeta', 'sonda', [99, 3.2345678], { sx: '35.5', sy: '3,235' }],
  ['lissajous', 'hAx', [-3.04, 0], { lAx: '3' }],
  ['lissajous', 'hAx', [9, 0], { lAx: '7' }],
  ['lissajous', 'hAy', [0, 9], { lAy: '6.25' }],
  ['lissajous', 'hdel', [-7.5 + Math.cos(0.75), -7.5 + Math.sin(0.75)], { ldel: '45' }],
  ['lissajous', 'hdel', [-7.5 + Math.cos(0.698), -7.5 + Math.sin(0.698)], { ldel: '40' }],
  ['lissajous', 'hdel', [-7.5, -9], { ldel: '270' }],
  ['lissajous', 'hdel', [-6.5, -7.55], { ldel: '0' }],
  ['lissajous', 'hdel', [-7.5, -7.5], { ldel: '90' }],
])('%s: «%s» dragged to %o writes %o', (pestana, id, [x, y], campos) => {
  const lab = pon(pestana);
  lab.alArrastrar(id, 0, x!, y);
  expect(lab.campos).toMatchObject(campos);
});

test('what a hand wrote is no doubtful number when the sheet is opened again', () => {
  const lab = pon('cubeta');
  // The height is written as 3,235: a comma and three digits, which could also be taken for
  // thousands. Reading it back must raise no notice.
  lab.alArrastrar('sonda', 0, 12.3456, 3.2345678);
  expect(pon('cubeta', { ...lab.campos })._res!.aviso).toBeUndefined();
});

test('buttons tell what the fields hold, however it came there', () => {
  const lab = pon('lissajous');
  expect(pulsa(lab, 'lrel', 'casi')).toBe('Frecuencias casi iguales');
  expect(encendido(lab, 'lrel')).toBe('casi');
  expect(pulsa(lab, 'lrel', '2a1')).toBe('Relación fᵧ : fₓ = 2 : 1');
  // The ratio decides, not the button pressed last: 5 / 2.5 is 2 : 1 whatever the frequencies are.
  lab.pon('lfx', '2.5');
  lab.pon('lfy', '5');
  expect(encendido(lab, 'lrel')).toBe('2a1');
  // Whole turns don't count: 405 − 360 = 45.
  lab.pon('ldel', '405');
  expect([encendido(lab, 'ldelb'), pulsa(lab, 'ldelb', '180'), pulsa(lab, 'ldelb', '7')]).toEqual([
    '45',
    'Desfase δ = 180°',
    null,
  ]);
  lab.pon('lfy', '0');
  lab.pon('ldel', '-90');
  expect([encendido(lab, 'lrel'), encendido(lab, 'ldelb')]).toEqual([null, null]);
});

test('a typed number beyond what a hand reaches is held there, and that is told', () => {
  const { aviso, error } = pon('cubeta', { a: '1e9' })._res!;
  expect([error, aviso]).toEqual([undefined, '«separación a (cm)» va aquí de 0 a 22: se toma 22.']);
});

test('the trail ends at the point, and the signals beside it begin at its height', () => {
  const { anim } = pon('lissajous')._res!;
  // An odd, late time, so that nothing agrees just because the motion is at its start.
  const en = new Map(objetosEn(anim!, 12345.678).map((o) => [o.id, o]));
  const pts = (id: string) => (en.get(id) as { pts: [number, number][] }).pts;
  const [P] = pts('pto');
  expect(pts('e13').at(-1)).toEqual([expect.closeTo(P![0]), expect.closeTo(P![1])]);
  expect([pts('tx')[0]![0], pts('ty')[0]![1]]).toEqual([expect.closeTo(P![0]), expect.closeTo(P![1])]);
});

// Worked cases: 4 and 6 reduce to 2 : 3, hence touches 3 · 2; 1 and 1.01 differ by 0.01, so they
// fall back into step every 1 / 0.01 = 100 s. A zero frequency or a zero amplitude leaves one
// oscillation, and so a segment.
test.each([
  [{ lfx: '1', lfy: '1', ldel: '60' }, 'la figura es', 'una elipse, en sentido horario'],
  [{ lfx: '4', lfy: '6' }, 'toques', '3 · 2'],
  [{ lfx: '1', lfy: 'sqrt(2)' }, 'se cierra', 'nunca: la relación no es una fracción'],
  [{ lfx: '1', lfy: '1.01' }, 'parece 1 : 1', 'vuelve a ser igual cada 100 s'],
  [{ lfy: '0' }, 'la figura es', 'un segmento: solo oscila una de las dos'],
  [{ lAx: '0' }, 'la figura es', 'un segmento: solo oscila una de las dos'],
])('%o: %s %s', (campos, rot, txt) => {
  expect(pon('lissajous', campos)._res!.resultados!.find((c) => c.rot?.startsWith(rot))?.txt).toBe(txt);
});

test('a source that is ahead is met by the other one nearer to that one', () => {
  // each source swings as cos(ωt + its lead), and what arrives left r/λ periods ago
  const [lam, a, xf, sx] = [3, 6, 4, 22];
  for (const [dfase, sy] of [90, -90, 145, 360 * 2 + 60].flatMap((g) => [-9, 0.4, 6].map((y) => [g, y] as const))) {
    const [r1, r2] = [a / 2, -a / 2].map((y) => Math.hypot(sx - xf, sy - y)) as [number, number];
    // Turns by which the second source is ahead at the probe. For 90° and sy = 0.4, r1 = 18.187
    // and r2 = 18.318, so 0.25 − 0.131 / 3 = 0.206 turns; its cosine is 0.27, which is neither
    // constructive nor destructive.
    const vueltas = dfase / 360 - r2 / lam + r1 / lam;
    const res = pon('cubeta', { lam: '3', a: '6', xf: '4', sx: '22', sy: `${sy}`, dfase: `${dfase}` })._res!;
    const dice = (rot: string) => res.resultados!.find((c) => c.rot?.includes(rot))?.txt ?? '';
    expect(leeNumero(String(dice('desfase')))).toMatchObject({ n: expect.closeTo(vueltas, 2) });
    const cos = Math.cos(2 * Math.PI * vueltas);
    expect(dice('sonda')).toContain(cos > 0.88 ? 'constructiva' : cos < -0.88 ? 'destructiva' : 'intermedia');
  }
});
