/*
 * Checks the sets lab from two sides. The set reader, the expression parser and the shading are
 * called directly, and the tabs are run whole with some fields filled in, after which their chips,
 * tables, steps and messages are read back. Chips are looked up by their label, so a changed label
 * fails here just as a changed value does.
 */
import { expect, test } from 'vitest';
import { Conjuntos } from '../../math/algebra/conjuntos';
import type { ObjetoPlano, ResultadoLab } from '../../regions/lab';
import { resultado } from '../comun/revisa.prueba';
import '.';
import { logTex } from './escribe';
import { escribeSets, evaluaSets, leeSets, perteneceA } from './expresion';
import { leeConjunto } from './lee';
import { type Circulo, sombrea } from './sombrea';

type Campos = Record<string, string>;

/**
 * Runs one tab. Fields that are left out keep the lab's own example, which several tests count on.
 */
const da = (pestana: string, campos: Campos = {}): ResultadoLab => resultado('lab-conjuntos', pestana, campos);
/**
 * Text wins over LaTeX. Non-breaking spaces become plain ones and the line-break hints go, so that
 * expectations can be typed simply. A chip that is not there gives undefined, which is how the
 * argument tests tell that no known form was found.
 */
const ficha = (res: ResultadoLab, rot: string): unknown => {
  const c = res.resultados?.find((otra) => otra.rot === rot);
  return c?.txt ? String(c.txt).replaceAll('\u00a0', ' ') : c?.tex?.replaceAll('\\allowbreak', '');
};
/** What throws, as its message. */
const oFalla = (fn: () => unknown): unknown => {
  // Lets one table hold good and bad input alike: the expected value is either the result or the
  // message.
  try {
    return fn();
  } catch (error) {
    return (error as Error).message;
  }
};

// The first two numbers set the step and the last is a limit, not always a member: 2, 4, ..., 9
// stops at 8. A range may also run downwards.
test.each([
  ['{1, …, 4}', ['1', '2', '3', '4']],
  ['U = {2, 4, ..., 9}', ['2', '4', '6', '8']],
  ['3 … 1', ['3', '2', '1']],
  ['∅', []],
  ['A = {}', []],
  ['rojo, verde', ['rojo', 'verde']],
  ['0,5; 1.5', ['0.5', '1.5']],
  ['a, …, e', '«a, …, e»: los puntos suspensivos solo completan números enteros. Escribe todos los elementos.'],
  ['1, …, 1000', '«1, …, 1000» son más de 500 elementos.'],
])('the set «%s»', (texto, elementos) => {
  expect(oFalla(() => leeConjunto(texto))).toEqual(elementos);
});

// Writing the tree back shows how it was grouped: ∩ binds tighter than −, while − and △ group from
// the left. The letter U is the union between two sets and the universal set where a set is
// expected.
test.each([
  ['(A ∪ B)ᶜ ∩ C', '(A ∪ B)ᶜ ∩ C'],
  ['A − B ∩ C', 'A − (B ∩ C)'],
  ['A - B △ C', '(A − B) △ C'],
  ['A + B union c', 'A ∪ B ∪ C'],
  ['a U b', 'A ∪ B'],
  ['U − A', 'U − A'],
  ['~A n no B', 'Aᶜ ∩ Bᶜ'],
  ["A''", 'Aᶜᶜ'],
  ['{} ∪ A', '∅ ∪ A'],
  ['AuB', "No entiendo «AuB». Los conjuntos son A, B, C y U; el complemento se escribe Aᶜ, A' o A^c."],
  ['  ', 'La expresión está vacía.'],
  ['A ∪', 'La expresión se corta antes de tiempo.'],
  ['(A ∪ B', 'Falta cerrar un paréntesis.'],
  ['A B', 'Sobra algo al final de la expresión (cerca de «B»).'],
  ['A ∪ ∩ B', 'Esperaba un conjunto (A, B, C, U) y encontré «∩».'],
  ['A $ B', 'No entiendo el símbolo «$» en la expresión.'],
])('the expression «%s»', (texto, escrita) => {
  expect(oFalla(() => escribeSets(leeSets(texto), 'txt'))).toBe(escrita);
});

const EXPRESIONES = ['Aᶜ', 'A ∩ B ∩ C', '(A ∪ B)ᶜ ∩ C', 'A △ B △ C', 'A − (B ∩ C)', '∅', 'U'];

// The polygons are compared with plain membership at sample points, and evaluaSets with the same
// membership on eight elements, so both rest on one definition of the expression.
test('the shaded region holds exactly the places of the expression, and its set those elements', () => {
  // These circles overlap so that all eight combinations of in and out occur within the rectangle.
  const circulos: Circulo[] = [
    { c: [-1, 0.6], r: 1.7 },
    { c: [1, 0.6], r: 1.7 },
    { c: [0, -1.1], r: 1.7 },
  ];
  const rect = { x0: -3, x1: 3, y0: -3, y1: 3 };
  const dentroDe = ({ c, r }: Circulo, x: number, y: number): boolean => Math.hypot(x - c[0], y - c[1]) < r;
  /** By the crossings of a ray. */
  const enArea = (o: ObjetoPlano, x: number, y: number): boolean => {
    const pts = o.tipo === 'area' ? o.pts.filter((p) => p !== null) : [];
    // An edge counts when its ends lie on different sides of the height y and it is crossed to the
    // right of x; an odd number of crossings means inside. The first condition also keeps y2 − y1
    // from being 0 in the division.
    return pts.reduce((si, [x1, y1], i) => {
      const [x2, y2] = pts[(i + 1) % pts.length]!;
      return y1 > y !== y2 > y && x < x1 + ((y - y1) * (x2 - x1)) / (y2 - y1) ? !si : si;
    }, false);
  };
  // The bits of each number say where it belongs: 5 is binary 101, so it is in A and C but not in
  // B. Each of the eight regions thus gets one element.
  const U = Array.from({ length: 8 }, (_, i) => String(i));
  const S = {
    U,
    A: U.filter((x) => Number(x) & 1),
    B: U.filter((x) => Number(x) & 2),
    C: U.filter((x) => Number(x) & 4),
  };
  let mal = 0;
  for (const texto of EXPRESIONES) {
    const n = leeSets(texto);
    const en = ([A, B, C]: boolean[]) => perteneceA(n, { A: A!, B: B!, C: C! });
    const areas = sombrea(en, circulos, rect, '#888888');
    for (let i = 0; i < 400; i++) {
      // As 7 and 400 share no factor, the 400 steps take 400 different columns while y climbs
      // evenly, which spreads the points over the rectangle without a full grid.
      const [x, y] = [-2.99 + ((i * 7) % 400) * 0.015, -2.97 + i * 0.0149];
      const vale = en(circulos.map((c) => dentroDe(c, x, y)));
      if (areas.some((a) => enArea(a, x, y)) !== vale) mal++;
    }
    const suyos = U.filter((x) => en([1, 2, 4].map((bit) => (Number(x) & bit) > 0)));
    expect(Conjuntos.iguales(evaluaSets(n, S), suyos)).toBe(true);
  }
  // beside a border the polygon cuts a corner
  expect(mal).toBeLessThan(3);
});

test('the sets tab: operations, the region asked for, and what is missing', () => {
  expect(ficha(da('conjuntos'), 'A △ B')).toBe('\\{1, 2, 5, 6\\}');
  const res = da('conjuntos', { C: '4,6,7', U: '{1, …, 9}', E: '(A u B)^c n C' });
  expect(ficha(res, '(A ∪ B)ᶜ ∩ C')).toBe('\\{7\\}');
  // A law whose two sides differ writes these words in its step, so their absence means that the
  // laws shown came out equal.
  expect(JSON.stringify(res.pasos)).not.toContain('no coincide');
  expect(res.objetos?.filter((o) => o.tipo === 'texto' && /^\d$/.test(o.txt))).toHaveLength(9);
  expect(da('conjuntos', { E: "A'" }).error).toBe('Para el complemento (ᶜ) hace falta el universal U.');
  expect(da('conjuntos', { E: 'A n C' }).error).toContain('La expresión usa C, pero C está vacío');
  expect(da('conjuntos', { A: '{x : x < 4}' }).error).toContain('con sus elementos, uno a uno');
  expect(da('conjuntos', { U: '1, …, 5' }).aviso).toContain('«6» no está en el universal');
});

test('truth tables and their comparison', () => {
  const res = da('logica');
  expect([res.tabla?.filas.length, ficha(res, 'veredicto')]).toEqual([8, 'tautología (8 de 8 filas verdaderas)']);
  expect(da('logica', { pasos: '0' }).tabla?.cab).toHaveLength(4);
  expect(ficha(da('logica', { prop: 'p -> q', prop2: 'q -> p' }), 'comparación')).toBe(
    'NO equivalente a «q -> p» (difieren cuando p = V, q = F)',
  );
  expect(logTex('p_1 ∧ ¬llueve')).toBe('p_{1} \\wedge  \\neg \\text{llueve}');
});

test.each([
  ['p -> q\np', 'q', true, 'modus ponens'],
  ['p -> q; ~q', '~p', true, 'modus tollens'],
  ['p -> q; q', 'p', false, 'falacia de afirmar el consecuente'],
  ['p -> q; ~p', '~q', false, 'falacia de negar el antecedente'],
  // the fallacy's shape alone makes none
  ['p -> q; q -> p; q', 'p', true, 'modus ponens'],
  ['p -> q; q; p', 'p', true, undefined],
  ['p -> q; q -> r', 'p -> r', true, 'silogismo hipotético'],
  ['p v q; ~p', 'q', true, 'silogismo disyuntivo'],
  ['p ^ q', 'q', true, 'simplificación'],
  ['p', 'p v q', true, 'adición'],
  ['p; q', 'p ^ q', true, 'conjunción'],
])('%j ∴ %s', (prem, conc, valido, forma) => {
  const res = da('argumento', { prem, conc });
  // «INVÁLIDO» contains the other word, so only the beginning of the text tells them apart.
  expect(String(ficha(res, 'veredicto')).startsWith('VÁLIDO')).toBe(valido);
  expect((ficha(res, 'forma') as string | undefined)?.split(' — ')[0]).toBe(forma);
});

// The counts can be checked by hand: a | b has 4 + 2 + 1 + 1 = 8 pairs for a = 1 to 4. The last
// row repeats (1, 2), which counts once.
test.each([
  ['a < b', 6],
  ['b = 2a', 2],
  ['b mod a = 0', 8],
  ['a | b', 8],
  ['a ≡ b (mod 2)', 8],
  ['(a − b) mod 3 = 0', 6],
  ['a <= b < a + 2', 7],
  ['a != b', 12],
  ['R = {(1,2), (2,1)}', 2],
  ['1,2; 2,1; 1,2', 2],
])('the relation «%s» on {1, 2, 3, 4} has %i pairs', (R, n) => {
  // If the tab fails, its message is what gets compared, so the failed test shows the reason.
  const res = da('relaciones', { R });
  // who gets it as a handout counts them
  expect(res.error ?? res.resultados?.[0]).toMatchObject({ rot: `R: ${n} pares`, pide: 'R' });
});

test('relations tell what they are, and why not', () => {
  const mod = da('relaciones', { R: 'a ≡ b (mod 3)', RA: '1, …, 7' });
  expect(ficha(mod, '3 clases')).toBe('\\{1, 4, 7\\},\\ \\{2, 5\\},\\ \\{3, 6\\}');
  expect(ficha(da('relaciones'), 'simétrica')).toBe('no: está (1, 2) y falta (2, 1)');
  const f = da('relaciones', { R: 'b = a^2', RB: '{1, 4, 9, 16}' });
  expect([ficha(f, 'biyectiva'), f.iguales]).toEqual(['sí', false]);
  expect(da('relaciones', { R: 'a < b', RA: 'rojo, verde' }).error).toContain('«rojo» no es un número');
  expect(da('relaciones', { RA: '1, …, 31' }).aviso).toContain('Con más de 30 elementos');
});

// 1/2 equals 0,5 and 2/6 equals 1/3, so nothing is left of B − A. In the other case 4/2 and 2
// merge but a/b stays a name, which leaves three rows: 2, a/b and c.
test('a number is one element, however it is written', () => {
  const chip = (campos: Record<string, string>, rot: string) =>
    resultado('lab-conjuntos', 'conjuntos', campos).resultados?.find((c) => c.rot === rot)?.tex;
  expect(chip({ A: '1/2; 2/6; 3', B: '0,5; 1/3' }, 'B − A')).toBe('\\varnothing');
  expect(chip({ A: '4/2; 2; a/b', B: 'c' }, 'A ∩ B')).toBe('\\varnothing');
  expect(resultado('lab-conjuntos', 'conjuntos', { A: '4/2; 2; a/b', B: 'c' }).tabla?.filas).toHaveLength(3);
});
