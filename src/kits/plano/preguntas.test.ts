/*
 * Checks what soloPreguntas leaves of a drawing handed out unsolved: numbers matching DADOS stay,
 * a text is cut from its first number that nobody gave, and objects marked as answers vanish.
 */
import { expect, test } from 'vitest';
import { type Dato, soloPreguntas } from './preguntas';
import type { ObjetoPlano } from './tipos';

const DADOS: Dato[] = [
  ['lado a', '7'],
  ['lado b', '5'],
  ['R (Ω)', '1000'],
  ['n', '6'],
];
const texto = (txt: string, mas: Partial<ObjetoPlano> = {}): ObjetoPlano =>
  ({ id: txt, tipo: 'texto', x: 0, y: 0, txt, ...mas }) as ObjetoPlano;

// 1 kΩ passes for 1000 because the digits agree three powers of ten apart; 50 against 5 is one
// power, so it fails. In «(−1; 2)» the 2 fails, the open bracket goes too, and an empty text is
// dropped.
test.each([
  ['a = 7', 'a = 7'],
  ['R = 1 kΩ', 'R = 1 kΩ'],
  ['c = 6,245', 'c'],
  // its digits are those of the given 5, but it is no 5 in another unit
  ['corriente 50 mA', 'corriente'],
  // the same number, but nobody gave it for c
  ['c = 7', 'c'],
  ['altura máxima 10,2 m', 'altura máxima'],
  ['ΣF = m·a = 4,71 N', 'ΣF'],
  ['(−1; 2)', undefined],
  ['F_1', 'F_1'],
  ['caja 2', 'caja 2'],
])('«%s» is handed out as «%s»', (txt, queda) => {
  const [o] = soloPreguntas([texto(txt)], DADOS);
  expect(o && 'txt' in o ? o.txt : undefined).toBe(queda);
});

test('objects that say that they tell an answer stay behind, and a scale keeps its numbers', () => {
  const raiz: ObjetoPlano = { id: 'r', tipo: 'puntos', pts: [[2, 0]], respuesta: true };
  const escala = [10, 20, 30].map((n) => texto(String(n), { id: `e${n}` }));
  const dada = texto('V = 3 V', { respuesta: false });
  expect(soloPreguntas([raiz, ...escala, dada], DADOS)).toEqual([...escala, dada]);
});

// `planteado` is merged over the object before anything else, and stays on the result, hence the
// partial match.
test('what marks a result in an object looks there as before it was found', () => {
  const primo = texto('7', { color: 'azul', planteado: { color: 'negro' } });
  expect(soloPreguntas([primo], DADOS)).toMatchObject([{ txt: '7', color: 'negro' }]);
});
