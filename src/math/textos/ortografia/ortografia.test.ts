/*
 * Checks the spelling rules from outside, through the public object, with tables of Spanish and
 * scientific phrases. One table pairs a wrong text with its correction, the other lists texts that
 * must give no finding at all. The remaining tests cover the options, the preview of a suggestion,
 * the limits of a change, the search for a number, the words for a dictionary and the running time
 * on long texts.
 */
import { expect, test } from 'vitest';
import { segundos } from '../../../../tools/calma.mjs';
import { Ortografia } from '.';
import { numeroAntes } from './letras';

const { cambioSeguro, palabras, revisa } = Ortografia;

/** The text after the first suggestion of each finding. */
function corregido(t: string): string {
  // Takes the first suggestion, the best one; a finding without suggestions would break the next
  // line.
  const cambios = revisa(t).map((h) => h.sugerencias[0]!);
  // Applies the changes from the last to the first, so that the offsets of those still to come
  // stay valid. This relies on `revisa` giving them in order and without overlap. No-break spaces
  // become «_» to be visible in the table.
  return cambios.reduceRight((s, { a, b, por }) => s.slice(0, a) + por + s.slice(b), t).replaceAll('\u00a0', '_');
}

// Each row holds the wrong text and the right one, where «_» stands for a no-break space.
test.each([
  // Spanish
  ['el valor de de la masa', 'el valor de la masa'],
  ['de  de', 'de'],
  ['hola , mundo', 'hola, mundo'],
  ['¿Qué es ? Nada', '¿Qué es? Nada'],
  ['En casa.Luego vino', 'En casa. Luego vino'],
  ['masa,fuerza y peso', 'masa, fuerza y peso'],
  ['dos  palabras', 'dos palabras'],
  ['Si llueve, qué hacemos?', 'Si llueve, ¿qué hacemos?'],
  ['Es 3.5 m. Cuánto pesa?', 'Es 3.5 m. ¿Cuánto pesa?'],
  ['(Cuidado!)', '(¡Cuidado!)'],
  ['Podéis resolverlo?', '¿Podéis resolverlo?'],
  ['¿ Qué pasa?', '¿Qué pasa?'],
  ['¿Como estás?', '¿Cómo estás?'],
  ['¿porque cae?', '¿por qué cae?'],
  ['¡Cuanta gente!', '¡Cuánta gente!'],
  ['el 5 de Marzo', 'el 5 de marzo'],
  ['en Marzo de 2024', 'en marzo de 2024'],
  ['nos vemos el Lunes', 'nos vemos el lunes'],
  // science
  ['corre 5 Kms al día', 'corre 5 km al día'],
  ['a 300 °K o 300 ºK', 'a 300 K o 300 K'],
  ['a 20 grados Kelvin', 'a 20 kelvins'],
  ['pesa 5 Newtons', 'pesa 5 newtons'],
  ['3 m2 y 4 cm^3 a 9,8 m/s2', '3 m² y 4 cm³ a 9,8 m/s²'],
  ['mide 2 m. de largo', 'mide 2 m de largo'],
  ['mide 25m o 2,5m', 'mide 25_m o 2,5_m'],
  ['a 20°C, 20° C, 20 ° C y 20ºC', 'a 20_°C, 20_°C, 20_°C y 20_°C'],
  ['el 25%', 'el 25_%'],
  ['son 3 x 4', 'son 3 × 4'],
  ['vale 10^-3', 'vale 10⁻³'],
])('«%s» becomes «%s»', (mal, bien) => {
  expect(corregido(mal)).toBe(bien);
  // The corrected text must give no findings, so a suggestion never leads to another complaint.
  // The «_» has to be a no-break space again first.
  expect(revisa(bien.replaceAll('_', '\u00a0'))).toEqual([]);
});

// A failure here shows the rule and the stretch it took, which tells at once which exception was
// lost.
test.each([
  'la fórmula de De Moivre, de A a a, en y y en z',
  'x = ? y vale .5',
  'el archivo.txt de http://a.es/B.Casa, con tocada:true y p.ej.Tal',
  'uno   dos',
  'pulsa el botón ? de cada ficha',
  'What is this?',
  '¿Cuando llegues, me avisas? ¡Que aproveche!',
  'Marzo empieza hoy. El Domingo de Ramos, en la calle 5 de Mayo',
  'vive en la c/ 5 de Mayo',
  'EL 5 DE MARZO PESA 5 KG',
  'los alumnos de 2º C y 3ºF',
  'la tensión es 2mg y la altura 2 sec x',
  // rows of tables
  't\n1\n2\nx\n3\n4\nMin\n1',
  'la marca Kms, el H2O y el CO2',
  'x/m2 y 2 m. d/a = 3',
  'son 5m, 25m + 3, 1s, 2s, los 1990s, (25m) y h = 25m',
  'x25m, 20 °C, 10^3.5, 25 %',
  'él escribió «5 Kms» y «25%»',
  'la masa de \uFFFC , y \uFFFC  otra',
])('«%s» is right', (t) => expect(revisa(t).map((h) => [h.regla, t.slice(h.a, h.b)])).toEqual([]));

test('what is only recommended can be left out, and findings never overlap', () => {
  const t = 'mide 25m de  de 5 Kms ,y 3 x 4';
  expect(revisa(t, { normas: false }).filter((h) => h.nivel === 'norma')).toEqual([]);
  expect(revisa(t, { reglas: ['por'] }).map((h) => h.regla)).toEqual(['por']);
  const todos = revisa(t);
  // Each finding may begin exactly where the one before ends, but no earlier.
  expect(todos.every((h, i) => i === 0 || h.a >= todos[i - 1]!.b)).toBe(true);
  expect(revisa(null)).toEqual([]);
});

test('what a suggestion shows reads as the words will', () => {
  const ver = (t: string): (string | undefined)[] => revisa(t).flatMap((h) => h.sugerencias.map((s) => s.ver));
  expect(ver('hola , mundo')).toEqual(['hola,']);
  expect(ver('de de')).toEqual(['de']);
  expect(ver('mide 25m')).toEqual(['25 m']);
  // Both symbols of the litre are offered, and their order matters: `corregido` would take the
  // first.
  expect(ver('son 5 lts')).toEqual(['L', 'l']);
});

test('a change stays in its line and out of formulas', () => {
  expect(cambioSeguro('a \uFFFC b', { a: 1, b: 3, por: '' })).toBe(false);
  expect(cambioSeguro('a\nb', { a: 0, b: 2, por: '' })).toBe(false);
  // The text has length 2, so an end at 3 is out of range.
  expect(cambioSeguro('ab', { a: 1, b: 3, por: '' })).toBe(false);
  // An empty stretch at the very end is allowed: it is how text is appended.
  expect(cambioSeguro('ab', { a: 2, b: 2, por: 'c' })).toBe(true);
});

test('the number before a place', () => {
  // Place 2 is just after the figure; the H before it makes it part of a name.
  expect(numeroAntes('H2O', 2)).toBe(-1);
  // Place 4 is after the blank: one blank is skipped, then the walk goes over the 5, the comma and
  // the 3 down to 0.
  expect(numeroAntes('3,5 m', 4)).toBe(0);
  expect(numeroAntes('3,5 m', 4, false)).toBe(-1);
});

test('words for the dictionary: no symbols, names, commands or addresses', () => {
  const t = 'Hola, el pH de 3 kg de Na y NaCl es v0 o sen(x); \\alpha, p.ej. en a@b.es. Adiós MRU';
  // Capitals mark the words that begin a sentence. «en» is among them because the point of «p.ej.»
  // has a blank after it and so counts as an end.
  expect(palabras(t).map(({ p, inicio }) => (inicio ? p.toUpperCase() : p))).toEqual([
    'HOLA',
    'el',
    'de',
    'de',
    'es',
    'EN',
    'ADIÓS',
  ]);
});

test('a long text without a blank is no trap', () => {
  const antes = performance.now();
  // Each text is a single line, so a scan with no bound from every match would cost the square of
  // its length. The limit below covers the whole loop, not one text.
  for (const c of ['a,', '?', 'a', '1.', '  ', '«', 'aa,', 'aa.Bb', '1m', ' de']) revisa(c.repeat(100_000));
  expect(performance.now() - antes).toBeLessThan(segundos(40));
});
