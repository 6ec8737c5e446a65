/*
 * Checks the optics lab at two levels. Some tests call the formulas directly and compare them with
 * an independent calculation or a known number; others fill in the fields of a tab and read the
 * texts it would show. The helpers at the top serve the second kind: one gets a finished result,
 * one finds a figure by its label, and one builds a live region for tests that drag, press or
 * edit.
 */
import { expect, test } from 'vitest';
import '.';
import { Document } from '../../core/documento';
import { Optica } from '../../math/fisica/optica';
import type { ResultadoLab } from '../../regions/lab';
import { resultado } from '../comun/revisa.prueba';
import type { OpticaLab } from '.';
import type { BANCO } from './banco/plantillas';
import { imagenDe } from './comun/imagen';
import { colocaRotulo } from './comun/rotulos';
import { ausente, intensidad, ordenMaximo, secundariosRendija } from './luz/intensidad';
import { deposita } from './luz/tiras';
import { imagenesDe } from './planos';
import { prismaDe, sigueColor } from './prisma';
import { AMARILLO, indiceDe, VIDRIOS } from './vidrios';

/**
 * Fails at once when the tab reports an error, so a test that expects an error has to call
 * resultado itself.
 */
const optica = (pestana: string, campos: Record<string, string | number> = {}): ResultadoLab => {
  const r = resultado('lab-optica', pestana, campos);
  expect(r.error).toBeUndefined();
  return r;
};
/**
 * Gives undefined for a label that is not there, so a renamed figure fails the comparison instead
 * of passing unseen.
 */
const ficha = (r: ResultadoLab, rot: string): unknown => r.resultados?.find((c) => c.rot === rot)?.txt;

/**
 * Loads a one-region document and recalculates it, so the handlers called afterwards work on a lab
 * that already has a result.
 */
function region(campos: Record<string, string>, pestana = 'espejo'): OpticaLab {
  const doc = new Document();
  doc.load({
    formato: 'torv-1',
    title: '',
    meta: {},
    regions: [{ type: 'lab-optica', id: 'r', x: 0, y: 0, pestana, campos }],
  });
  const lab = doc.regions.get('r') as unknown as OpticaLab;
  lab.recalcula();
  return lab;
}

test('mirrors and lenses make the images of the optical bench', () => {
  for (const f of [10, -10, 0.3, -4000]) {
    // The factor 1 is left out on purpose of the comparison: at p = f the image is at infinity and
    // closeTo has no number to compare. Factor 2 is the object at 2F.
    for (const p of [0.4, 0.5, 1.5, 2, 7].map((k) => k * Math.abs(f))) {
      const e = Optica.etapa({ tipo: 'lente', i: 0, x: 0, f }, 1, { x: -p, h: 3 });
      const I = imagenDe(p, 3, f);
      expect([I.q, I.m, I.h], `${f} ${p}`).toEqual([e.q, e.m, e.hImg].map((v) => expect.closeTo(v, 8)));
    }
  }
});

// Expected texts are exact, with decimal commas and a true minus sign. For the convex mirror, R =
// −20 gives f = −10; with p = 10, q = −5 and m = 0.5. An object within a rounding error of F must
// count as being at F.
test.each<[string, Record<string, string | number>, string, string]>([
  ['espejo', { p: 30 }, 'caso', 'objeto más allá de C: imagen real, invertida y menor, entre F y C'],
  ['espejo', { p: 10 }, 'distancia q', '∞'],
  ['espejo', { p: 5 }, 'altura h′', '8 cm'],
  ['espejo', { R: -20, p: 10 }, 'aumento m', '0,5'],
  ['lente', { lp: '10.0000000001' }, 'caso', 'objeto en F: rayos paralelos, imagen en el infinito'],
  ['lente', { lr1: 10, lr2: -10 }, 'distancia focal f', '10 cm'],
  ['lente', { lr1: 10 }, 'distancia focal f', '20 cm'],
  // a fish seen from above, and a glass ball
  ['dioptrio', { dn1: 1.333, dn2: 1, dR: '', dp: 40 }, 'distancia q', '−30,008 cm'],
  ['dioptrio', { dR: 10, dp: 60 }, 'distancia q', '45 cm'],
  ['difraccion', { rd: 0.5, ra: 0.1 }, 'separación de las franjas λL/d', 'no hay franjas (λ ≥ d)'],
])('%s %o', (pestana, campos, rot, txt) => {
  expect(ficha(optica(pestana, campos), rot)).toBe(txt);
});

test('where the rule of the books and the law of reflection part', () => {
  const { aviso } = optica('espejo', { R: 20, p: 25, h: 11, ev4: 1 });
  expect(aviso).toContain('«paralelo al eje» 13°, «por el foco» 4,8°.');
  // At h = 15 on a radius of 20 the normal is tilted by 48.6°, over 45°, so the reflected ray
  // still moves towards the mirror and strikes it again.
  expect(optica('espejo', { R: 20, p: 25, h: 15, emodo: 'real' }).aviso).toContain('«paralelo al eje» (2 reflexiones)');
  // The ray to the vertex comes in at a slope of 20/15, whose sine is 0.8; 1.5 · 0.8 = 1.2 is
  // above 1, so nothing is refracted.
  expect(optica('dioptrio', { dn1: 1.5, dn2: 1, dR: '', dp: 15, dh: 20, dmodo: 'real' }).aviso).toBe(
    'El rayo «al vértice» sufre reflexión total en la superficie.',
  );
});

test('an object is dragged to F and to C, and not held there', () => {
  const lab = region({ R: '10', p: '20' });
  // With R = 10, F is at 5 cm: a drop at 5.12 snaps to it, and the height is rounded to 3.22.
  lab.alArrastrar('obj', 0, -5.12, 3.21987);
  expect([lab.val('p'), lab.val('h')]).toEqual(['5', '3.22']);
  // by keys
  lab.alArrastrar('objp', 0, -5.1, 0);
  // The handle objp changes the distance alone: 5.1 is kept although F is near, and the height
  // survives a y of 0.
  expect([lab.val('p'), lab.val('h')]).toEqual(['5.1', '3.22']);
  lab.alArrastrar('obj', 0, -0.2, 1);
  // The object cannot be pushed into the mirror: 0.2 is raised to 0.5.
  expect(lab.val('p')).toBe('0.5');
  lab.pon('R', '-20');
  lab.alArrastrar('obj', 0, -10.13, 1);
  // For a convex mirror, 10.13 is not pulled to 10.
  expect(lab.val('p')).toBe('10.13');
  expect(lab.alPulsarBoton('ecaso', '2')).toBeTruthy();
  expect([lab.val('p'), lab.casoDe('ecaso')]).toEqual(['20', '2']);
});

test('a label goes where it covers least', () => {
  const en = (x: number) => ({ x, y: 0, dx: 0, dy: 0, align: 'center' as const });
  const caja = { x0: -5, x1: 5, y0: -5, y1: 5 };
  const rayo = { a: [90, -50] as [number, number], b: [110, 50] as [number, number], coste: 60 };
  // The ray crosses only the second place, so the first, which is free, wins.
  expect(colocaRotulo('F', [en(0), en(100)], { cajas: [], segmentos: [rayo] }, 1).x).toBe(0);
  // A box over the first place weighs more than three rays over the second.
  expect(colocaRotulo('F', [en(0), en(100)], { cajas: [caja], segmentos: [rayo, rayo, rayo] }, 1).x).toBe(100);
  const estorbos = { cajas: [], segmentos: [] };
  // Both calls share one estorbos. The first label is recorded there as an obstacle, which drives
  // the second to the other place.
  expect([1, 2].map(() => colocaRotulo('F', [en(0), en(100)], estorbos, 1).x)).toEqual([0, 100]);
});

test('light through a prism, by the law of refraction alone', () => {
  const sen = (g: number): number => Math.sin((g * Math.PI) / 180);
  const asen = (x: number): number => (Math.asin(x) * 180) / Math.PI;
  for (const A of [0.5, 20, 30, 45, 60]) {
    for (const th1 of [0, 10, 35, 60, 85]) {
      for (const n of [1.2, 1.5, 1.9]) {
        // The angle inside at the second face is A less the first refraction, and may be negative.
        // It is worked out here without the prism module, so the two can disagree.
        const th3 = A - asen(sen(th1) / n);
        const th4 = asen(n * sen(th3));
        const c = sigueColor(prismaDe(A, th1), n)!;
        if (c.deLibro) {
          const angulos = [th3, th4, th1 + th4 - A].map((a) => expect.closeTo(a, 6));
          expect([c.th3, c.th4, c.delta], `${A} ${th1} ${n}`).toEqual(angulos);
        } else if (c.caraSalida === 'la cara derecha') expect(th4, `${A} ${th1} ${n}`).toBeNaN();
      }
    }
  }
  // With an index of 1.5 the angles run 35.26°, −5.26° and −7.91°, and 60 − 7.91 − 30 = 22.09.
  expect(ficha(optica('prisma', { A: 30, pth: 60, pvid: 'otro', pdisp: 0 }), 'desviación δ')).toBe('22,09°');
});

// When 360/α is even there is one image fewer than that: 90° gives 3 and 1° gives 359. When it is
// odd the place matters: at 120° an object off the bisector has 3 images, and one on it, at 60°,
// has 2.
test.each<[number, [number, number], number]>([
  [90, [3, 4], 3],
  [60, [5, 2], 5],
  [72, [4, 1], 5],
  [120, [4, 2], 3],
  [120, [2, 2 * Math.sqrt(3)], 2],
  [180, [1, 1], 1],
  [1, [5, 0.02], 359],
])('two mirrors at %s° and an object at %o', (alfa, O, cuantas) => {
  expect(imagenesDe(O, alfa).imagenes.length).toBe(cuantas);
});

// Water to air at 50° gives 1.333 · 0.766 = 1.02, above 1, hence total reflection. The limit for
// 1.5 is asin(1/1.5) = 41.81°. An object outside the angle yields a text in place of a count, not
// an error.
test.each<[string, Record<string, string | number>, string, string]>([
  ['refraccion', { m1: 'agua', m2: 'aire', th: 30 }, 'ángulo de refracción θ₂', '41,78°'],
  ['refraccion', { m1: 'agua', m2: 'aire', th: 50 }, 'θ₂', 'no hay: reflexión total'],
  ['refraccion', { m1: 'otro', n1: '1,5', m2: 'otro', n2: 1 }, 'ángulo límite', '41,81°'],
  // e·sen(θ₁ − θ₂)/cos θ₂ of any textbook
  ['lamina', { lm1: 'otro', ln1: 1, lm2: 'otro', ln2: 1.5, esp: 2, lth: 60 }, 'desplazamiento lateral d', '1,0249 cm'],
  ['planos', { alfa: 72, ox: 4, oy: 1 }, 'imágenes', '5'],
  [
    'planos',
    { alfa: 90, ox: -3, oy: 1 },
    'imágenes',
    'el objeto está a 161,6° del espejo 1 y α = 90°: arrástralo dentro del ángulo (entre 0° y 90°)',
  ],
])('%s %o', (pestana, campos, rot, txt) => {
  expect(ficha(optica(pestana, campos), rot)).toBe(txt);
});

test.each<[keyof typeof BANCO, Record<string, string>]>([
  ['proyector', { 'está en': 'x = 60 cm', 'aumento m': '−5', 'en la pantalla': 'enfocada' }],
  ['dos', { 'imagen final': 'virtual, invertida y mayor', 'está en': 'x = 10 cm', altura: '−6 cm' }],
  ['virtual', { 'está en': 'x = 11 cm', 'aumento total': '−0,4' }],
  ['espejo', { 'está en': 'x = −15 cm', 'aumento total': '−1' }],
  ['concavo', { 'imagen final': 'real, invertida y menor', 'está en': 'x = −15 cm', altura: '−1,5 cm' }],
  ['micro', { 'imagen final': 'en el infinito: los rayos salen paralelos' }],
  ['kepler', { 'sistema afocal: aumento angular': '−20' }],
  ['galileo', { 'sistema afocal: aumento angular': '10' }],
  ['miope', { 'en la pantalla': 'enfocada' }],
  ['gruesa', { 'está en': 'x = 23,31 cm', 'lente equivalente': 'f = 20,69 cm' }],
  ['gota', { 'lente equivalente': 'f = 2,0015 cm', 'planos principales H, H′': 'x = 0 y 0 cm' }],
])('the bench «%s»', (plantilla, valores) => {
  const lab = region({}, 'banco');
  lab.pon('bplant', plantilla);
  // Setting the field does not build the bench: the change handler has to run before the
  // recalculation.
  lab.alCambiarCampo('bplant');
  lab.recalcula();
  // Passes only when there is neither an error nor a warning.
  expect(lab._res?.error ?? lab._res?.aviso).toBeUndefined();
  for (const [rot, txt] of Object.entries(valores)) expect(ficha(lab._res!, rot), rot).toBe(txt);
});

test('a bench typed by hand is no template any more, which can then be chosen again', () => {
  const lab = region({ bmont: 'lente f=10 x=0' }, 'banco');
  lab.alCambiarCampo('bmont');
  // Editing the text moves the selector to libre and leaves the typed bench as it was.
  expect([lab.val('bplant'), lab.val('bmont')]).toEqual(['libre', 'lente f=10 x=0']);
});

test('slits and gratings send light where the books say', () => {
  const lam = 600e-9;
  const una = { modo: 'simple', a: 30e-6, d: 0, N: 1, L: 2 } as const;
  const dos = { ...una, modo: 'doble', d: 150e-6, N: 2 } as const;
  const red = { ...dos, modo: 'red', N: 7 } as const;
  // The first dark place of a slit is at sin θ = λ/a, here 0.02.
  expect([0, lam / una.a].map((s) => intensidad(una, s, lam))).toEqual([1, expect.closeTo(0, 12)]);
  // the waves of all slits, added one by one
  for (const s of [0.0001, 0.0013, 0.004, 0.0071]) {
    // Each slit adds a wave of size 1/N, so that the middle has intensity 1; the single-slit
    // factor is applied afterwards. At s = 0.004 the path difference d·s is exactly one
    // wavelength, where intensidad must replace a quotient of two vanishing sines by N.
    const suma = (N: number): number => {
      let [re, im] = [0, 0];
      for (let k = 0; k < N; k++) {
        const fase = (2 * Math.PI * k * dos.d * s) / lam;
        re += Math.cos(fase) / N;
        im += Math.sin(fase) / N;
      }
      return (re * re + im * im) * intensidad(una, s, lam);
    };
    expect(intensidad(dos, s, lam)).toBeCloseTo(suma(2), 10);
    expect(intensidad(red, s, lam)).toBeCloseTo(suma(7), 10);
  }
  // Here d/a = 5, so orders 5 and 10 fall on zeros of the single slit, while 3 does not.
  expect([3, 5, 10].map((m) => ausente(m, dos.a, dos.d))).toEqual([false, true, true]);
  // d = 3λ: the third order would leave along the grating
  expect([ordenMaximo(3 * lam, lam), ordenMaximo(3.1 * lam, lam), ordenMaximo(0.5 * lam, lam)]).toEqual([2, 3, 0]);
  // Each root lies a little below (k + ½)π: 4.4934 against 4.7124 for the first.
  expect(secundariosRendija(3)).toEqual([4.4934, 7.7253, 10.9041].map((b) => expect.closeTo(b, 4)));
});

test('equal maxima are equally bright, wherever they fall between two strips', () => {
  // Ten strips of width 1, so the sum over them is the whole light of the maximum, height times
  // 2h: 0.2 for h = 0.1 and 2.8 for h = 1.4.
  const total = (yc: number, h: number): number => {
    const t = { n: 10, ymax: 5, luz: new Float64Array(30), finas: false };
    deposita(t, yc, h, 1, [1, 0, 0]);
    return t.luz.reduce((a, b) => a + b);
  };
  for (const yc of [0, 0.3, 0.999999, 1, -2.5]) {
    expect(total(yc, 0.1)).toBeCloseTo(0.2, 12);
    expect(total(yc, 1.4)).toBeCloseTo(2.8, 12);
  }
  const t = { n: 10, ymax: 5, luz: new Float64Array(30), finas: false };
  deposita(t, 1, 0.1, 1, [1, 1, 1]);
  // The centre lies exactly on the edge between two strips, yet only one may be lit: three values,
  // one for each colour channel.
  expect(t.luz.filter((v) => v > 0)).toHaveLength(3);
});

test('what the tables of slits and lamps tell', () => {
  const filas = (campos: Record<string, string | number>) =>
    optica('difraccion', campos).tabla!.filas.map((f) => f.join(' '));
  const sodio = filas({ dmod: 'red', dfu: 'Na', gd: 2, ga: 1 });
  // One row for each sodium line: 0.588995/2 = 0.2945, the sine of 17.13°.
  expect(sodio).toEqual(['λ = 588,995 588,995 17,13° 616,33', 'λ = 589,592 589,592 17,15° 617,01']);
  expect(filas({ dmod: 'red', gd: 0.5, ga: 0.2 })).toHaveLength(1);
  expect(filas({ rd: 30, ra: 5 }).at(-1)).toBe('…    hasta m_max = 47');
  // The wavelength exceeds d, so no order exists; the row stays, with dashes for the angle and the
  // place.
  expect(filas({ dmod: 'red', gd: 0.5, ga: 0.2, dfu: 'Na' })[0]).toBe('λ = 588,995 588,995 — —');
  expect(filas({ dmod: 'simple', ra: 1.3, dlam: 600 })).toHaveLength(1);
  // The first secondary maximum needs sin θ = 1.43 λ/a. For a = 1.3 µm that is 0.66 and gives one
  // row; for 0.5 µm it is above 1, and the table is dropped.
  expect(optica('difraccion', { dmod: 'simple', ra: 0.5, dlam: 600 }).tabla).toBeUndefined();
  const { aviso } = optica('difraccion', { dmod: 'simple', ra: 7000, dlam: 510, dL: 1.4 });
  // F = W²/(λL) = (7 mm)²/(510 nm · 1.4 m) = 68.6.
  expect(aviso).toMatch(/^Número de Fresnel F = 68,6 > 0,3 \(W = el ancho a = 7 mm\)/);
  expect(optica('difraccion', { dlam: 900 }).aviso).toContain('cae fuera del visible');
});

test.each([
  ['crown', 1.5167],
  ['flint', 1.728],
  ['bario', 1.6699],
  ['cuarzo', 1.4584],
  ['agua', 1.333],
] as const)('the index of %s for yellow light is that of the catalogues', (vidrio, n) => {
  expect(indiceDe(VIDRIOS[vidrio], AMARILLO)).toBeCloseTo(n, 3);
});

test('no screen catches a virtual image', () => {
  const en = (f: number): unknown =>
    ficha(optica('banco', { bmont: `lente f=${f} x=0\npantalla x=15`, bx: -30 }), 'en la pantalla');
  // With the object at −30, f = 10 puts a real image at 15, just on the screen; f = −10 gives q =
  // −7.5, on the object's side.
  expect([en(10), en(-10)]).toEqual(['enfocada', expect.stringContaining('no hay imagen')]);
});

test('a refractive index is measured in nothing', () => {
  // Calls resultado directly, because an error is what is expected here.
  expect(resultado('lab-optica', 'dioptrio', { dn1: '1,5 kg' }).error).toContain('es un número sin unidad');
});
