/*
 * Checks the op-amp lab from the outside: fields go in, and the chips, steps, warnings, graph and
 * schematic that come out are compared. Fields that a test does not name keep their defaults, so
 * many expected numbers rest on R₁ = 1 kΩ, R₂ = 10 kΩ and rails of ±12 V. The last test works out
 * its own answer by stepping through time and compares the written steps with it.
 */
import { expect, test } from 'vitest';
import '.';
import { Document } from '../../core/documento';
import { LabRegion, type ObjetoPlano, type ResultadoLab } from '../../regions/lab';
import { resultado } from '../comun/revisa.prueba';
import type { ElectronicaLab } from '.';

const calcula = (campos: Record<string, string | number>): ResultadoLab =>
  resultado('lab-electronica', 'opamp', campos);
/**
 * Finds a drawn object by the id that the schematic builds from a prefix and a key.
 */
const hay = (r: ResultadoLab, id: string): ObjetoPlano | undefined => r.objetos!.find((o) => o.id === id);

test('each circuit comes with an input that shows what it does', () => {
  const doc = new Document();
  // The offset starts at 2 so that its return to 0 can be seen.
  const r = { type: 'lab-electronica', id: 'r', x: 0, y: 0, pestana: 'opamp', campos: { off: '2' } };
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [r] });
  const lab = doc.regions.get('r') as unknown as ElectronicaLab;
  for (const [cfg, forma, A] of [
    ['schmitt', 'seno', '3'],
    ['integrador', 'cuadrada', '1'],
  ] as const) {
    lab.pon('cfg', cfg);
    // Runs the handler of the field by hand, after the new circuit is in place, since the handler
    // reads it from there.
    lab.alCambiarCampo('cfg', 'inversor');
    expect([lab.val('forma'), lab.val('A'), lab.val('off')]).toEqual([forma, A, '0']);
  }
});

test('a negative voltage stands in parentheses where it is multiplied', () => {
  const { pasos } = calcula({ cfg: 'sumador', V2: -2 });
  expect(pasos?.at(-1)?.tex).toContain('\\cdot (\\text{−}2\\ \\mathrm{V})');
});

test('parts that are not there are not drawn', () => {
  // No R_f is given, so the resistor across the capacitor must be missing. Further down, a
  // reference of 0 is plain text (`tvr`), while one of 1 V is a battery with its label (`tpvr`).
  expect(hay(calcula({ cfg: 'integrador' }), 'pRfb0')).toBeUndefined();
  expect(hay(calcula({ cfg: 'integrador', Rfi: '100 kΩ' }), 'tpRf')).toMatchObject({ txt: 'R_f = 100 kΩ' });
  expect(hay(calcula({ cfg: 'comparador' }), 'tvr')).toMatchObject({ txt: 'V_ref = 0' });
  expect(hay(calcula({ cfg: 'comparador', Vref: 1 }), 'tpvr')).toMatchObject({ txt: 'V_ref = 1 V' });
});

// By the numbers: 10 · 2 V is beyond 12 V; 5 V at 50 kHz needs 2π · 50000 · 5 = 1.57 V/µs; and the
// thresholds stand at 12 · 1/11 = 1.09 V, out of reach of 1 V.
test.each([
  [{ cfg: 'inversor', A: 2 }, 'se recorta en ±12 V'],
  [{ cfg: 'seguidor', modo: 'real', A: 5, f: 50000 }, 'no puede cambiar más deprisa que 0,5 V/µs'],
  [{ cfg: 'schmitt', A: 1 }, 'no llega a los dos umbrales'],
])('%o is warned of', (campos, dice) => {
  expect(calcula(campos).aviso).toContain(dice);
});

// The last case is the edge: 10 · 1.2 V touches the rail at 12 V without being cut.
test.each([
  [{ cfg: 'inversor', modo: 'real', A: 0.1, off: 0.5 }],
  [{ cfg: 'noinversor', modo: 'real', forma: 'continua', off: 1 }],
  [{ cfg: 'derivador', forma: 'continua', off: 5 }],
  [{ cfg: 'inversor', A: 1.2 }],
])('%o: neither the way up from rest nor a peak at the rail is a distortion', (campos) => {
  expect(calcula(campos).aviso).toBeUndefined();
});

test.each(['seguidor', 'inversor', 'integrador', 'derivador', 'comparador', 'schmitt'])(
  'a constant input of a real %s is shown as long as it takes',
  (cfg) => {
    const { grafica, error } = calcula({ cfg, modo: 'real', forma: 'continua', off: 1 });
    expect(error).toBeUndefined();
    // A constant has no period to set the length of the graph, so the trace must still have finite
    // points and end after 0.
    const sale = (grafica!.objetos!.find((o) => o.id === 'vo') as { pts: [number, number][] }).pts;
    expect(sale.every(([x, y]) => Number.isFinite(x) && Number.isFinite(y))).toBe(true);
    expect(sale.at(-1)![0]).toBeGreaterThan(0);
  },
);

test.each(['seno', 'triangular', 'cuadrada'])(
  'the top of a wave (%s) is told whole, though no sample meets it',
  (forma) => {
    // 0.05 V times 10 is 500 mV exactly; a peak read off the samples would fall short.
    const { resultados = [] } = calcula({ cfg: 'inversor', forma, A: 0.05, f: 1000 });
    expect(resultados.find((c) => c.rot === 'la salida llega a')?.tex).toBe('500\\ \\mathrm{mV}');
  },
);

const ficha = (campos: Record<string, string | number>, rot: string) =>
  calcula(campos).resultados!.find((c) => c.rot === rot);

// The value farthest from 0 is told with its sign. The subtractor gives 10 · (0.5 - 0.2) = 3 V;
// the last inverter swings round -3 V by 1 V, so it reaches -4 V; the square wave jumps 0.4 V, and
// R/R_s = 10 makes 4 V of it.
test.each([
  [{ cfg: 'inversor', forma: 'continua', off: 0.4 }, '\\text{−}4\\ \\mathrm{V}'],
  [{ cfg: 'restador', forma: 'continua', off: 0.2 }, '3\\ \\mathrm{V}'],
  [{ cfg: 'comparador', forma: 'continua', off: -1 }, '\\text{−}12\\ \\mathrm{V}'],
  // only the start jumps: what is constant has no slope
  [{ cfg: 'derivador', forma: 'continua', off: 0.4 }, '0\\ \\mathrm{V}'],
  // what the capacitor lacks at a jump stands over R_s: R/R_s times it
  [{ cfg: 'derivador', forma: 'cuadrada', A: 0.2, f: 50 }, '4\\ \\mathrm{V}'],
  [{ cfg: 'inversor', A: 0.1, off: 0.3 }, '\\text{−}4\\ \\mathrm{V}'],
])('%o: the output goes to its own side', (campos, tex) => expect(ficha(campos, 'la salida llega a')?.tex).toBe(tex));

test('how fast a sine may be does not hang on how fast it is', () => {
  // 0.7 V comes out as 7 V, and 0.5 V/µs over 2π · 7 V is 11.37 kHz whatever `f` is. At 2 V the
  // output is clipped and the chip is absent.
  const hasta = (campos: object) => ficha({ modo: 'real', A: 0.7, ...campos }, 'sin deformarse, hasta');
  const dichos = [500, 2e4, 3e5].map((f) => hasta({ f })?.tex);
  expect(new Set(dichos)).toEqual(new Set(['11{,}37\\ \\mathrm{kHz}']));
  expect([hasta({ A: 0.01 })?.txt, hasta({ A: 2 })]).toEqual(['cualquier frecuencia', undefined]);
});

test('the resistor beside the capacitor of an integrator, and before that of a derivator, counts in the steps', () => {
  const [R, C, Rf, Rs, A, f] = [1e4, 1e-7, 2e4, 2e3, 0.8, 400];
  // A period is cut into 20000 steps, here of 0.125 µs, far shorter than R_f·C = 2 ms and R_s·C =
  // 0.2 ms.
  const h = 1 / f / 2e4;
  // what stays after twenty periods, in plain steps of time
  let [vo, menor, mayor, q, tope] = [0, 0, 0, 0, 0];
  for (let k = 0; k < 20 * 2e4; k++) {
    const fase = (k % 2e4) / 2e4;
    // The integrator under a square wave: the input current through R and the leak through R_f
    // both charge C, with the sign turned.
    vo -= h * ((fase < 0.5 ? A : -A) / R + vo / Rf) * (1 / C);
    // A triangle that starts at 0, peaks at a quarter of the period and is lowest at three
    // quarters.
    const tri = A * (fase < 0.25 ? 4 * fase : fase < 0.75 ? 2 - 4 * fase : 4 * fase - 4);
    // The derivator: what the capacitor does not hold of the input falls on R_s and sets the
    // current; that current through R is the output.
    const i = (tri - q / C) / Rs;
    q += h * i;
    // Only the twentieth period counts. By then 47.5 ms have gone by, over twenty times R_f·C, and
    // the start has died away.
    if (k < 19 * 2e4) continue;
    [menor, mayor, tope] = [Math.min(menor, vo), Math.max(mayor, vo), Math.max(tope, i * R)];
  }
  // The decimal comma of TeX is made a plain one, to match how `cif` writes the number.
  const dice = (campos: object): string =>
    JSON.stringify(calcula({ A, f, ...campos }).pasos!.at(-1)).replace('{,}', ',');
  expect(dice({ cfg: 'integrador', forma: 'cuadrada', Rfi: Rf })).toContain(LabRegion.cif(1000 * (mayor - menor), 4));
  expect(dice({ cfg: 'derivador', forma: 'triangular', Rs })).toContain(`llega a ${LabRegion.cif(tope, 4)}`);
});
