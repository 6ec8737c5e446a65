/*
 * Checks the laboratory of circuits without a browser, by its results, its objects and the fields
 * it writes. Two ways lead in: calcula asks for the result of a tab from its fields alone, and pon
 * loads a region into a document for what needs a state, such as drags, buttons or names of the
 * sheet. Expected values come from formulas, from the solver in Circuitos or from a sum in small
 * steps. A region from pon has to be recalculated before its _res is read.
 */
import { describe, expect, test } from 'vitest';
import '.';
import '../../regions/math';
import { Document } from '../../core/documento';
import type { P2 } from '../../kits/plano/tipos';
import { Circuitos } from '../../math/circuito/regimen';
import { BRVLATEX } from '../../math/formulas/latex';
import { numero } from '../../math/formulas/lectura-llana';
import type { ObjetoPlano, ResultadoLab, Ventana } from '../../regions/lab';
import { objetosEn } from '../../regions/lab/anim';
import { estimaPx } from '../comun';
import { resultado } from '../comun/revisa.prueba';
import type { CircuitosLab } from '.';
import { DURACION, PAUSA_FIN } from './animacion';

type Campos = Record<string, string | number>;
const calcula = (pestana: string, campos: Campos = {}): ResultadoLab => resultado('lab-circuitos', pestana, campos);

/**
 * A sheet, where given, goes before the laboratory and above it, so that its definitions are there
 * for the fields to use.
 */
function pon(pestana: string, campos: Campos = {}, hoja?: string): CircuitosLab {
  const doc = new Document();
  const r = { type: 'lab-circuitos', id: 'r', x: 0, y: 200, pestana, campos };
  const antes = hoja ? [{ type: 'math', id: 'm', x: 0, y: 0, latex: hoja }] : [];
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [...antes, r] });
  return doc.regions.get('r') as unknown as CircuitosLab;
}

/**
 * Finds a result by the beginning of its label. A missing one gives an empty text, so the
 * comparison fails with a readable message.
 */
const ficha = (r: ResultadoLab, rot: string): string => {
  const c = r.resultados?.find((c) => c.rot?.startsWith(rot));
  return String(c?.txt ?? c?.tex ?? '');
};
/**
 * For circuits drawn with anima, the same objects are rewritten at each instant, so what is needed
 * has to be taken out before another instant is asked for.
 */
const objeto = (r: ResultadoLab, a: number, id: string): ObjetoPlano | undefined =>
  objetosEn(r.anim!, a).find((o) => o.id === id);

test.each<[string, Campos, string]>([
  ['rcrl', { R1: 0 }, 'Con R = 0 la corriente no tendría límite al conectar'],
  ['rcrl', { circ: 'rl', L1: 0 }, 'La inductancia L tiene que ser mayor que 0.'],
  ['rlcac', { f3: 0 }, 'usa la pestaña «RLC en continua»'],
  ['serpar', { con7: 'paralelo', lista7: '1; 2; 3; 4; 5; 6; 7; 8; 9' }, 'Son 9: en serie o en paralelo'],
  ['serpar', { expr7: Array(17).fill('R1').join(' ∥ ') }, 'La red tiene 17 resistencias'],
  ['deltaY', { Rab8: '' }, 'Falta R_ab.'],
  ['deltaY', { Rab8: '-3 + 1' }, 'R_ab: una resistencia tiene que ser mayor que 0.'],
  // whatever the sheet would make of it
  ['deltaY', { Rab8: '4.700' }, 'es ambiguo'],
])('%s with %o says what is wrong', (pestana, campos, dice) => {
  expect(calcula(pestana, campos).error).toContain(dice);
});

test('values are read as they are written on parts, and with a prefix of their own', () => {
  // A bare number in C1 counts in µF: 0,47 mF is 470, and 100n is 0,1.
  const tau = (R1: string, C1: string): string => ficha(calcula('rcrl', { R1, C1 }), 'constante');
  expect(['4k7', '4,7 k', '4,7 kΩ'].map((R) => tau(R, '0,47 mF'))).toEqual(Array(3).fill(tau('4700', '470')));
  expect(tau('1000', '100n')).toBe(tau('1000', '0,1'));
});

test.each<Campos>([{ R2: 0 }, { R2: 20 }, { R2: '141.421356237' }, { R2: 500 }, { R2: 500, acc2: 'descargar' }])(
  'the solution that is written is that of the circuit: %o',
  (campos) => {
    // The last step holds the solution, and what follows its last equals sign is the expression in
    // t.
    const escrita = calcula('rlcdc', campos).pasos!.at(-1)!.tex!.split(' = ').at(-1)!;
    // Turns the formula into one that can be calculated at t = 0,01 s. The time goes first: were
    // every thin space made a product before it, the t would stay behind as an unknown name.
    const llana = escrita
      .replace('\\ \\mathrm{V}', '')
      .replaceAll('\\operatorname{sen}', '\\sin')
      .replaceAll('\\,t', ' \\cdot 0.01')
      .replaceAll('\\,', ' \\cdot ')
      .replaceAll('{,}', '.');
    // A discharge has no source and starts with the charge C·V = 100 µF · 12 V = 12e-4 C.
    const [fuente, q0] = campos.acc2 ? [0, 12e-4] : [12, 0];
    const { VC } = Circuitos.rlcDC(Number(campos.R2), 0.5, 1e-4, fuente, q0, 0, 0.01);
    // One decimal leaves room for the rounded coefficients of the written formula.
    expect(numero(BRVLATEX.aPlano(llana))).toBeCloseTo(VC, 1);
  },
);

// In parallel, f = √(1/(LC) − (RL/L)²)/(2π): with 50 Ω that is √(10⁶ − 250000)/(2π) ≈ 137,8 Hz,
// and with 400 Ω the root is negative, so there is no resonance to go to. The 565,685 has a comma
// because, with a point before three digits, it would look like the ambiguous 4.700.
test.each<[string, Campos, string, string, string, string | null]>([
  ['rlcdc', { L2: 0.5, C2: 100 }, 'reg2', 'critico', 'R2', '141.421356237'],
  ['rlcdc', { L2: 0.5, C2: 100 }, 'reg2', 'sub', 'R2', '21.2132'],
  ['rlcdc', { L2: 0.5, C2: 100 }, 'reg2', 'sobre', 'R2', '565,685'],
  ['rlcac', { L3: 0.1, C3: 10 }, 'res3', 'f', 'f3', '159.154943092'],
  ['rlcac', { L3: 0.1, C3: 10, con3: 'paralelo', RL3: 50 }, 'res3', 'f', 'f3', '137.832223855'],
  ['rlcac', { L3: 0.1, C3: 10, con3: 'paralelo', RL3: 400 }, 'res3', 'f', 'f3', null],
])('in %s with %o the button %s «%s» writes %s', (pestana, campos, boton, valor, k, escribe) => {
  const lab = pon(pestana, campos);
  const antes = lab.campos[k];
  // A press that answers null must also leave the field as it was, which the next line checks.
  expect(lab.alPulsarBoton(boton, valor) === null).toBe(escribe === null);
  expect(lab.campos[k]).toBe(escribe ?? antes);
});

describe('what moves', () => {
  test('a transient is played, held and begun again, and its dots never leap', () => {
    const r = calcula('rlcdc');
    const vuelta = DURACION + PAUSA_FIN;
    const enGrafica = (a: number): number => (r.grafica!.cursor!(a)[0] as { pts: P2[] }).pts[0]![0];
    // The graph counts in ms: it ends at 350 after 6 s, stays there through the pause, and is back
    // at 0 when the round of 7,5 s is over.
    expect([0, DURACION, vuelta - 0.01, vuelta].map(enGrafica)).toEqual(
      [0, 350, 350, 0].map((x) => expect.closeTo(x, 6)),
    );
    let antes: P2 | null = null;
    // Two and a half rounds take in two new starts, where a dot would leap if the charge of the
    // rounds before were not added.
    for (let a = 0; a < 2.5 * vuelta; a += 0.02) {
      const [x, y] = (objeto(r, a, 'ipts') as { pts: P2[] }).pts[0]!;
      if (antes) expect(Math.hypot(x - antes[0], y - antes[1]), `en ${a}`).toBeLessThan(0.35);
      antes = [x, y];
    }
  });

  test('other values begin anew; another graph of the same goes on, and so does the instant that was chosen', () => {
    const lab = pon('rcrl');
    const rotulo = (): string => {
      lab.recalcula();
      return lab._res!.resultados!.at(-1)!.rot!;
    };
    // Called for its recalculation, so that the drag meets a result.
    rotulo();
    lab.alArrastrar('curP', 0, 1);
    expect(rotulo()).toBe('en t = 1 s');
    lab.pon('g1', 'energia');
    expect(rotulo()).toBe('en t = 1 s');
    // The window ends at 7 τ = 7 · 0,47 s = 3,29 s, and an instant beyond it is brought back to
    // that end.
    lab.alArrastrar('curP', 0, 99);
    expect(rotulo()).toBe('en t = 3,29 s');
    lab.pon('R1', 2000);
    expect(rotulo()).toBe('en t = 0 s');
  });

  // The arrows are chained by default, each starting where the one before ends, so the tip of the
  // last, fC, has to be the tip of the total: the voltage in series, the current in parallel.
  test.each<Campos>([
    { con3: 'serie' },
    { con3: 'serie', f3: 20 },
    { con3: 'paralelo' },
    { con3: 'paralelo', RL3: 40, f3: 400 },
  ])('the arrows of R, L and C add up to the whole, at any instant: %o', (campos) => {
    const r = calcula('rlcac', campos);
    const total = campos.con3 === 'serie' ? 'fV' : 'fI';
    for (const a of [0, 1.3, 7.7]) {
      const punta = (id: string): P2 => (objeto(r, a, id) as { a: P2 }).a;
      const [[x, y], [u, v]] = [punta(total), punta('fC')];
      expect([x, y]).toEqual([expect.closeTo(u, 9), expect.closeTo(v, 9)]);
    }
  });
});

test('what has no limit is told and does not move', () => {
  // At the resonance of 0,1 H and 10 µF the two reactances cancel, and with R = 0 nothing is left
  // to limit the current.
  const corto = calcula('rlcac', { R3: 0, L3: 0.1, C3: 10, f3: '159.154943092' });
  expect([corto.anim, ficha(corto, 'impedancia')]).toEqual([undefined, '0 Ω']);
  expect(calcula('rlcac', { con3: 'paralelo', R3: 0 }).aviso).toContain('cortocircuito');
  // With equal resistors and capacitors, the damping of this network goes with 3 − K, which is 0
  // here.
  expect(calcula('filtros', { red5: 'sallen', K5: 3 }).aviso).toContain('oscila solo');
  // This is the f₀ of 0,01 H and 1 µF, with no resistance given to the source or the load.
  expect(calcula('filtros', { red5: 'lcLP', L5: 0.01, C5: 1, fs5: '1591.54943092' }).aviso).toContain(
    'crece sin límite',
  );
});

test('a thin resonance is drawn as high as it is', () => {
  // The peak is V/R = 10/0,1 = 100 A, but just R/(2πL) ≈ 0,16 Hz wide near 159 Hz: points spread
  // evenly over the axis could step over it.
  const r = calcula('resonancia', { R4: 0.1, mas4: '0' });
  const curva = r.objetos!.find((o) => o.id === 'r2') as { pts: P2[] };
  expect(Math.max(...curva.pts.map(([, y]) => y))).toBeCloseTo(100, 0);
});

test('axes count in the unit that suits them, also for the hand', () => {
  expect(calcula('rcrl', { g1: 'corriente' }).grafica).toMatchObject({ ylab: 'i (mA)', xlab: 't (s)' });
  // With 0,47 µF, τ is 0,47 ms and the energy ½ · 0,47 µF · 12² ≈ 34 µJ, hence both small units.
  expect(calcula('rcrl', { C1: 0.47, g1: 'energia' }).grafica).toMatchObject({ ylab: 'energía (µJ)', xlab: 't (ms)' });
  const radio = pon('resonancia', { L4: '1e-4', C4: '1e-4', f4: '1e6' });
  radio.recalcula();
  expect(radio._res!.opcionesPlano).toMatchObject({ xlab: 'f (MHz)' });
  // The hand moves in the MHz of the axis, while the field keeps Hz.
  radio.alArrastrar('pf', 0, 1.59);
  expect(radio.campos.f4).toBe('1590000');
});

describe('the colour code', () => {
  const bandas = (lab: CircuitosLab): string[] => ['b61', 'b62', 'b63', 'b64', 'b65', 'b66'].map((k) => lab.campos[k]!);
  const valor = (lab: CircuitosLab): string => {
    lab.recalcula();
    return ficha(lab._res!, 'valor');
  };

  test('a press on a band, or on what is written below it, takes the next colour that can stand there', () => {
    const lab = pon('colores');
    lab.recalcula();
    expect(lab.alTocar(-4.3, 0)).toBe('Banda 1: verde');
    // The second press goes on from the green that the first one left, so the order of the two
    // matters.
    expect(lab.alTocar(-7.6, -4)).toBe('Banda 1: azul');
    expect(lab.alTocar(0, 4)).toBeNull();
    // Blue, violet and red read 67 · 100 Ω, and without a fourth band the tolerance is 20 %.
    lab.campos.b64 = 'ninguna';
    expect(valor(lab)).toBe('6,7 kΩ ± 20 %');
  });

  test('the value survives another number of bands, as far as their digits reach', () => {
    const lab = pon('colores', { b64: 'ninguna' });
    // The new number is written first, and the old one is then passed to the handler, which needs
    // both to translate the bands.
    lab.campos.nb6 = '5';
    lab.alCambiarCampo('nb6', '4');
    // 47 · 100 becomes 470 · 10, the same 4,7 kΩ with one more digit. A fifth band cannot be left
    // out here, so the tolerance turns into 5 %.
    expect(bandas(lab).slice(0, 5)).toEqual(['amarillo', 'violeta', 'negro', 'marron', 'dorado']);
    expect(valor(lab)).toBe('4,7 kΩ ± 5 %');
  });

  test('a value that does not fit is rounded, and says so', () => {
    // Three digits hold 4,75 exactly; two do not, so that row alone is rounded, to 4,8.
    const r = calcula('colores', { modo6: 'valor', valor6: '4,75k' });
    expect(ficha(r, '4 bandas')).toBe('amarillo-gris-rojo-oro → 4,8 kΩ (redondeado)');
    expect(r.aviso).toContain('4 bandas: Con 2 cifras');
    expect(ficha(r, '5 bandas')).toBe('amarillo-violeta-verde-marrón-oro → 4,75 kΩ');
  });
});

test('an example of a network leaves the list that is long enough', () => {
  const pulsa = (lista7: string): string => {
    const lab = pon('serpar', { lista7 });
    const boton = lab.pestanaActual().campos.find((c) => c.k === 'ej7')!;
    expect(boton.alPulsar!(lab, 'c')).toBe('Ejemplo de red: R1 ∥ R2 + R3 ∥ R4');
    return lab.campos.lista7!;
  };
  // Example c names four resistors: five values are enough and stay, two are not and give way to
  // its own list.
  expect(pulsa('100; 220; 330; 470; 560')).toBe('100; 220; 330; 470; 560');
  expect(pulsa('100; 220')).toBe('1k; 1k; 2,2k; 3,3k');
});

// R takes the place of the decimal comma, as in 4R7, so a bare R2 is 0,2 Ω even where the sheet
// defines that name. Brackets make it a calculation: with 20 Ω, R_a = 20 · 50 / (20 + 30 + 50) =
// 10 Ω.
test('R2 is a value of 0,2 Ω; the one of the sheet stands in brackets', () => {
  expect(calcula('serpar', { lista7: 'R2; 100; 220' }).aviso).toContain('«R2» se ha leído como 0,2 Ω');
  const deHoja = (Rab8: string): ResultadoLab => {
    const lab = pon('deltaY', { Rab8, Rbc8: '30', Rca8: '50' }, 'R2:=20');
    lab.recalcula();
    return lab._res!;
  };
  expect(deHoja('R2').aviso).toContain('Para usar la R2 de la hoja, escribe «(R2)».');
  expect(ficha(deHoja('(R2)'), 'la estrella')).toContain('R_{a} = 10');
});

/** Texts that lie on each other where the drawing is shown as large as on a card. */
function encimados(objs: readonly ObjetoPlano[], v: Ventana): string[] {
  // Pixels for each unit of the drawing: sizes of letters are in pixels and positions in units, so
  // widths and heights are divided by it.
  const px = estimaPx(v);
  const cajas = objs.flatMap((o) => {
    if (o.tipo !== 'texto' || !o.txt.trim()) return [];
    // A text with encoge shrinks once the scale falls below that number. Without it the division
    // by 0 gives Infinity, and the size stays whole.
    const size = (o.size ?? 12) * Math.min(1, px / (o.encoge ?? 0));
    // An estimate of 0,55 of the size for each character; the signs that mark a subscript take no
    // room.
    const w = (0.55 * size * o.txt.replace(/[_{}]/g, '').length) / px;
    const x0 = o.x - (o.align === 'left' ? 0 : o.align === 'right' ? w : w / 2);
    return [{ txt: o.txt, x0, x1: x0 + w, y: o.y, h: (0.84 * size) / px }];
  });
  // Each pair is looked at once. Boxes overlap when they do so across and, measured between
  // centres, also in height; those that merely touch do not count.
  return cajas.flatMap((a, i) =>
    cajas
      .slice(i + 1)
      .filter((b) => a.x0 < b.x1 && b.x0 < a.x1 && Math.abs(a.y - b.y) < (a.h + b.h) / 2)
      .map((b) => `${a.txt} / ${b.txt}`),
  );
}

const LISTA = '1234; 22,5k; 330; 4,72M';
// Reaches the largest networks that are accepted, 8 in a plain connection and 16 in a mixed one: 9
// and 17 are refused above. Networks that repeat a resistor are there because its label and its id
// could then appear twice.
test.each<Campos>([
  ...[1, 3, 5, 8].flatMap((n) =>
    ['serie', 'paralelo'].map((con7) => ({ con7, lista7: Array.from({ length: n }, (_, i) => 1234 + i).join('; ') })),
  ),
  { lista7: LISTA, expr7: 'R1 ∥ R2 + R3 ∥ R4' },
  { lista7: LISTA, expr7: '(R1+R2+R3) ∥ (R4+R1+R2) ∥ (R1+R2+100)' },
  { lista7: LISTA, expr7: Array(16).fill('R2').join(' ∥ ') },
  { lista7: LISTA, expr7: Array(16).fill('R2').join(' + ') },
])('the labels of a network leave each other room: %o', (campos) => {
  const { objetos, vista, error } = calcula('serpar', campos);
  expect(error).toBeUndefined();
  expect(encimados(objetos!, vista!)).toEqual([]);
  const ids = objetos!.map((o) => o.id);
  expect(new Set(ids).size).toBe(ids.length);
});

test('a coil that stays connected has no end, and its heat says until when it counts', () => {
  // i²R summed over 60 time constants in small steps
  const [V, R, L] = [9, 300, 0.6];
  let [i, Q] = [0, 0];
  // τ = L/R = 2 ms, so 60 τ are 120 ms, cut into 600000 steps of 0,2 µs.
  const h = (60 * L) / R / 6e5;
  for (let k = 0; k < 6e5; k++) {
    // The current half a step ahead stands for the whole step, which keeps the error of the sum
    // far below the four digits compared.
    const medio = i + (h / 2) * ((V - R * i) / L);
    Q += h * R * medio * medio;
    i += h * ((V - R * medio) / L);
  }
  const con = (acc1: string) => calcula('rcrl', { circ: 'rl', V1: V, R1: R, L1: '600 mH', acc1 });
  const calor = con('cargar').resultados!.find((c) => c.rot === 'energía al terminar')!.tex!;
  // The result is written in mJ, hence the 1000. It comes near V²/R · (120 − 3) ms ≈ 31,59 mJ,
  // where the 3 ms, 1,5 τ, are what the slow start saves.
  expect(calor.replace('{,}', '.')).toContain(`${Number((1000 * Q).toPrecision(4))}`);
  // A discharge does come to an end, so it needs no note on the time that is counted.
  expect([con('cargar').nota, con('descargar').nota]).toEqual([expect.stringContaining('(120 ms)'), undefined]);
});
