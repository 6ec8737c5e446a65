/*
 * Checks the regression lab by what a user would see: cards, steps, warnings, errors and the text
 * left in the fields. Most tests hand fields to a tab and read the finished result; those about
 * gestures and field changes load a document and keep the live lab, as they must act on it and
 * look again. The expected texts are the lab's own Spanish phrases and TeX, so rewording those
 * breaks tests here. Several tests name no data and so depend on the lab's defaults.
 */
import { expect, test } from 'vitest';
import '.';
import { Document } from '../../core/documento';
import { CONJUNTOS } from '../../datos/conjuntos-regresion';
import { Regresion } from '../../math/estadistica/regresion';
import type { ChipLab, ResultadoLab } from '../../regions/lab';
import { resultado, resultadoBajo } from '../comun/revisa.prueba';
import type { RegresionLab } from '.';

const de = (pestana: string, campos: Record<string, string | number> = {}): ResultadoLab =>
  resultado('lab-regresion', pestana, campos);
const valor = (c?: ChipLab): unknown => c?.txt ?? c?.tex;
/**
 * Looks a card up by its exact label. A missing card gives undefined, so a renamed label fails the
 * comparison instead of throwing.
 */
const ficha = (r: ResultadoLab, rot: string): unknown => valor(r.resultados?.find((c) => c.rot === rot));

function lab(pestana: string, campos: Record<string, string> = {}): RegresionLab {
  const doc = new Document();
  const regions = [{ type: 'lab-regresion', id: 'r', x: 0, y: 0, pestana, campos }];
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions });
  const r = doc.regions.get('r') as unknown as RegresionLab;
  // Computed once before it is handed over, so that the gestures find a lab with its points in
  // place.
  r.recalcula();
  return r;
}

test('thirteen sets for each model, each of which it fits, with their source', () => {
  // Collects the names of the sets that fail, so the message of a broken run says which ones they
  // are.
  const malos = CONJUNTOS.flatMap(({ m, n, d, g, t }) => {
    const pares = d.split('\n').map((linea) => linea.split(',').map(Number));
    const aj = Regresion.ajustar(
      m,
      pares.map((p) => p[0]!),
      pares.map((p) => p[1]!),
      { grado: g ?? 2, real: true },
    );
    const bien = !('error' in aj) && aj.est.r2 > 0.2 && pares.every((p) => p.length === 2 && p.every(Number.isFinite));
    // The description must end with its source, followed by something in brackets and a full stop.
    return bien && / Fuente: .+ \(.+\)\.$/.test(t) ? [] : [n];
  });
  expect(malos).toEqual([]);
  // Eight models with thirteen sets make the 104 different names asked for next. A repeated name
  // would make the set smaller.
  expect(Regresion.ORDEN.map((id) => CONJUNTOS.filter(({ m }) => m === id).length)).toEqual(Array(8).fill(13));
  expect(new Set(CONJUNTOS.map(({ n }) => n)).size).toBe(104);
});

// Each text holds the same three points of y = 2x, so every way of writing them must lead to the
// same equation.
test.each([
  ['a header, a comment and blank lines', 'Tiempo (s)\tAltura (m)\n# nada\n\n1\t2\n2\t4\n3\t6'],
  ['decimal commas', '1,0; 2,0\n2,0; 4,0\n3; 6'],
  ['blanks', '1 2\n2 4\n3 6'],
])('data with %s', (_, pares) => expect(ficha(de('ajuste', { pares }), 'ajuste lineal')).toContain('= 0 + 2\\,x'));

test('names of the sheet are data and no header', () => {
  const r = resultadoBajo(['a := 1', 'b := 2'], 'lab-regresion', 'ajuste', { pares: 'a, b\n2, 4\n3, 6\n4, 8' });
  // As a header the first line would be skipped and 3 data would be left. Since a and b have
  // values on the sheet, it is the point (1, 2), and there are 4.
  expect(ficha(r, 'datos')).toBe(4);
});

test('a line that is no pair is told by its number', () => {
  expect(de('ajuste', { pares: 'x, y\n1, 2\n3' }).error).toContain('Renglón 3: «3» no es un par x, y');
  expect(de('ajuste', { pares: '1, 2\n3, nada' }).error).toContain('Renglón 2: «3, nada» no es un par de números');
  expect(de('ajuste', { modelo: 'polinomica', grado: 9 }).error).toBe('El grado del polinomio va de 1 a 8.');
});

test('a hand moves, adds and removes points, and leaves the other lines alone', () => {
  const r = lab('ajuste', { pares: 'x, y\n1, 2\n# nota\n2, 4\n3, 7', ejemplo: '3' });
  const clave = r.claveDatos;
  // Point 1 is the second pair, which stands in the fourth line because the header and the note
  // hold no point. The new place is rounded to the steps of the plot, 2.512 to 2.51 and 4.498 to
  // 4.5.
  r.alArrastrar('pts', 1, 2.512, 4.498);
  expect([r.val('pares'), r.val('ejemplo')]).toEqual(['x, y\n1, 2\n# nota\n2.51, 4.5\n3, 7', '']);
  expect(r.alTocar(5, 9.04, null)).toBe('Añadir un dato');
  // The added point is in the text only; computing again brings points and lines together before
  // the next touch.
  r.recalcula();
  expect(r.alTocarPunto('pts', 0)).toBe('Quitar un dato');
  expect(r.val('pares')).toBe('x, y\n# nota\n2.51, 4.5\n3, 7\n5, 9.04');
  // The key outlives edits made by hand, whereas choosing another set, in the next test, must
  // change it.
  expect(r.claveDatos).toBe(clave);
  expect(lab('comparar').alTocar(1, 1, null)).toBeNull();
  const juego = lab('juego');
  // The handles snap to multiples of 0.05: 2.537 / 0.05 is 50.74, rounded to 51, hence 2.55, and
  // 4.012 falls back to 4.
  juego.alArrastrar('jA', 0, 2.537, 4.012);
  expect(juego.val('jA')).toBe('2.55, 4');
});

test('choosing a set brings its model, and what is typed is no set any more', () => {
  const r = lab('linealizar', { tpapel: 'lin' });
  const i = CONJUNTOS.findIndex(({ g }) => g === 4);
  const antes = r.claveDatos;
  r.pon('ejemplo', i);
  // Writing the field is not enough here: the lab is told of the change, with the old value, and
  // that call brings in the model, the degree and the automatic paper.
  r.alCambiarCampo('ejemplo', '');
  expect([r.val('modelo'), r.val('grado'), r.val('tpapel')]).toEqual(['polinomica', '4', 'auto']);
  expect(r.claveDatos).not.toBe(antes);
  const suyos = r.val('pares');
  r.pon('pares', `${suyos}\n1, 2`);
  r.alCambiarCampo('pares', suyos);
  expect(r.val('ejemplo')).toBe('');
  r.pon('pares', suyos);
  r.alCambiarCampo('pares', '');
  // With its text back as it was, the set is recognised again by its data.
  expect(r.val('ejemplo')).toBe(String(i));
});

test('paper straightens a power law, and rounding decides no tie', () => {
  const pares = (f: (x: number) => number): string => [1, 2, 3, 4, 5].map((x) => `${x}, ${f(x)}`).join('\n');
  const cubo = de('linealizar', { pares: pares((x) => 2 * x ** 3) });
  expect(ficha(cubo, 'papel')).toBe('Doble logarítmico');
  expect(cubo.pasos?.[1]?.nota).toContain('b = 3 ≈ 3 (¡un número sencillo');
  // A line through the origin is straight on log-log paper too, with r = 1 on both. Rounding must
  // not tip that tie away from the normal axes.
  for (const f of [(x: number) => x, (x: number) => 3 * x]) {
    expect(ficha(de('linealizar', { pares: pares(f) }), 'papel')).toBe('Ejes normales');
  }
  // One cloud on four papers. The first two leave y untouched, so their line is a least squares
  // line in y as well; the other two change y, and the note has to warn of the difference.
  const notaDe = (tpapel: string) => de('linealizar', { pares: pares((x) => 2 + x ** 2), tpapel }).pasos?.[2]?.nota;
  expect([notaDe('lin'), notaDe('logx'), notaDe('semilog'), notaDe('dobleinv')]).toEqual([
    expect.stringContaining('la misma recta de «Ajuste»'),
    expect.stringContaining('también es la de mínimos cuadrados'),
    expect.stringContaining('en «Ajuste», con «mínimos cuadrados reales», sale un poco distinta'),
    expect.stringContaining('con los residuos de y saldría un poco distinta'),
  ]);
  // The zero has no logarithm, so semilog paper gives an error, yet the table must still be there.
  const malo = de('linealizar', { pares: '1, 0\n2, 3\n3, 5\n4, 8', tpapel: 'semilog' });
  expect([malo.error !== undefined, malo.tabla?.filas.length]).toEqual([true, 8]);
});

test.each([
  ['lineal', '3', undefined],
  ['lineal', '50', 'x = 50 queda fuera de los datos: es extrapolar'],
  ['exponencial', '9000', 'demasiado grande'],
  ['logaritmica', '0', 'no hay: esta curva no tiene valor en x = 0'],
])('%s at x = %s: %s', (modelo, xp, dicho) => {
  const r = de('ajuste', { modelo, xp, pares: '1, 2\n2, 3.1\n3, 3.9\n4, 5.1\n5, 5.9\n6, 7.1' });
  // The message may come as the warning or inside the card of the prediction, so both are searched
  // together.
  const todo = `${r.aviso ?? ''} ${ficha(r, `ŷ(${xp})`)}`;
  if (dicho) expect(todo).toContain(dicho);
  else expect(todo).not.toMatch(/extrapolar|no hay/);
});

// The points lie exactly on 1 + 2x and on 2x³. What rounding leaves must be shown as 0 and not be
// judged as if it were scatter.
test('data on a curve leave no residuals to judge', () => {
  for (const campos of [
    { modelo: 'lineal', pares: '1 3\n2 5\n3 7\n4 9\n5 11' },
    { modelo: 'potencial', pares: '1 2\n2 16\n3 54\n4 128' },
  ]) {
    const ajuste = de('ajuste', campos);
    expect([ajuste.aviso, ficha(ajuste, 's (dispersión)')]).toEqual([undefined, '0']);
    expect(ficha(de('anova', campos), 'Durbin-Watson')).toBe('no hay residuos');
  }
});

test('the four clouds of Anscombe have one correlation', () => {
  for (const cfuente of ['A1', 'A2', 'A3', 'A4']) {
    // The braces around the comma are TeX for a decimal comma without a space after it.
    expect(String(ficha(de('correlacion', { cfuente }), 'r de Pearson'))).toMatch(/^0\{,\}816/);
  }
});

// All four spellings mean (1.5, 5). With B at (2, 6) the slope is 1/0.5 = 2 and the intercept 6 −
// 2·2 = 2.
test.each(['1,5; 5', '1.5, 5', '1,5 5', '1,5, 5'])('the point «%s» of the game', (jA) => {
  expect(ficha(de('juego', { jA, jB: '2, 6' }), 'tu recta')).toBe('y = 2 + 2\\,x');
});

test('the game deals the same cloud for a number, and its best line wins all stars', () => {
  const mejor = String(ficha(de('juego', { jver: 1 }), 'la mejor'));
  // Takes intercept, sign and slope out of the printed equation, and the player's line is then
  // laid through its heights at x = 1 and x = 9. The stars must forgive the rounding of the
  // printed figures.
  const [a, signo, b] = [
    /= ([\d{},]+)/.exec(mejor)![1]!,
    mejor.includes(' - ') ? -1 : 1,
    /([\d{},]+)\\,x/.exec(mejor)![1]!,
  ];
  const n = (t: string): number => Number(t.replaceAll('{,}', '.'));
  const y = (x: number): string => `${x}; ${n(a) + signo * n(b) * x}`;
  expect(ficha(de('juego', { jA: y(1), jB: y(9) }), 'puntuación')).toBe('★★★★★');
  expect(de('juego', { jA: '1, 2', jB: '1, 5' }).error).toContain('tu recta es vertical');
});

test('a wave of which the data show only a piece is told to be a guess', () => {
  // Twelve points, from x = 0 to 11. A period of 40 shows little more than a quarter of the wave
  // and must warn. A period of 12 passes, although the points span only 11.
  const onda = (T: number): string | undefined => {
    const pares = Array.from(
      { length: 12 },
      (_, i) => `${i} ${(9 + 5 * Math.sin((2 * Math.PI * i) / T + 1)).toFixed(4)}`,
    );
    return de('ajuste', { modelo: 'sinusoidal', pares: pares.join('\n') }).aviso;
  };
  expect(onda(40)).toContain('no cubren ni un periodo de esta onda (T = ');
  expect([onda(12), onda(5)]).toEqual([undefined, undefined]);
});

test('a logistic curve that falls is not said to grow', () => {
  // No data are given, so this leans on the default set, whose y must fall as x grows.
  const dicho = JSON.stringify(de('ajuste', { modelo: 'logistica' }).pasos);
  expect(dicho).toContain('decrece más deprisa');
  expect(dicho).not.toContain('capacidad de carga');
});
