import { expect, test } from 'vitest';
import { enPalabras, fraseDe } from './frase';

/** As the region does: a blank opens a word, every other key changes the last one. */
function teclea(texto: string): { latex: string; palabras: string[] } {
  let latex = '';
  let palabras: string[] = [];
  for (const tecla of texto) {
    if (tecla === ' ') palabras = [...enPalabras(latex, palabras), ''];
    else {
      latex = tecla === '⌫' ? latex.slice(0, -1) : latex + tecla;
      palabras = enPalabras(latex, palabras);
    }
  }
  return { latex, palabras };
}

test.each([
  ['Tarea para el lunes', 'Tarea para el lunes'],
  ['Tarea a  ana', 'Tarea a ana'],
  ['Tarea para el⌫⌫⌫ar ti', 'Tarea parar ti'],
  ['¿Cuánto pesa?', '¿Cuánto pesa?'],
  ['Ejercicio 1', 'Ejercicio 1'],
  ['masa total=5', null],
  ['5 min', null],
  ['a b', null],
  ['Tarea', null],
  ['Datos:', 'Datos:'],
  ['2. Resuelve', '2. Resuelve'],
  ['a) Calcula la velocidad', 'a) Calcula la velocidad'],
  ['1.2 Caída libre', '1.2 Caída libre'],
  ['1.5 mol', null],
  ['a) masa', null],
  ['3. x', null],
])('%s is kept as %s', (texto, frase) => {
  const { latex, palabras } = teclea(texto);
  expect(fraseDe(latex, palabras)).toBe(frase);
});

test('a blank that the field writes between two words parts no others', () => {
  const palabras = enPalabras('20\\,g\\,de\\,agua', ['20', '\\,g', '\\,de', 'agua', '']);
  expect(enPalabras('20\\,g\\,de\\,aguacon', palabras).at(-1)).toBe('con');
});

test('words that a stroke takes into its upper part stay apart; those of a quantity are one', () => {
  expect(enPalabras('\\frac{Glucosaeng}{L}', ['Glucosa', 'en', 'g'])).toEqual(['\\frac{Glucosa', 'en', 'g}{L}']);
  expect(enPalabras('\\frac{9\\,m}{s}', ['9', '\\,m'])).toEqual(['\\frac{9\\,m}{s}']);
});

test('a word that the field took for a function stays the word', () => {
  const palabras = enPalabras('\\tan2', ['tangente', '']);
  expect(fraseDe('\\tan2', palabras)).toBe(null);
  expect(fraseDe('\\tan2ytangente\\,3', [...palabras, 'y', 'tangente', '\\,3'])).toBe('tangente 2 y tangente 3');
});

test('a word corrected in the middle leaves the others apart', () => {
  const palabras = enPalabras('Tareaparaellunes', ['Tarea', 'pra', 'el', 'lunes']);
  expect(fraseDe('Tareaparaellunes', palabras)).toBe('Tarea para el lunes');
});

test.each([
  [['\\mu y', 'bien'], 'muy bien'],
  [['\\operatorname{sen}', 'x'], null],
  [['derivada', 'de', '\\operatorname{sen}', 'x'], null],
  [['Derivada', 'de', 'una', 'curva'], 'Derivada de una curva'],
  [['Lección', '\\,2'], 'Lección 2'],
  [['Un', 'coche', 'recorre', '\\,100', '\\,km\\,en\\,2', '\\,h'], 'Un coche recorre 100 km en 2 h'],
  [['3.', '\\;Extremos', 'relativos'], '3. Extremos relativos'],
  [['2)', '\\;\\operatorname{sen}\\;', 'x'], null],
  [['Un', 'tren', 'va', 'a', '\\,\\frac{90\\,km}{h}'], 'Un tren va a 90 km/h'],
  [['Cae', 'con', 'una', 'aceleración', 'de', '\\,\\frac{9{,}8\\,m}{s^2}'], 'Cae con una aceleración de 9,8 m/s²'],
  [['Examen', 'del', '\\,\\frac{\\frac{12}{05}}{2026}'], 'Examen del 12/05/2026'],
  [['mitad', 'de', '\\,\\frac34'], null],
  [['p\\coloneq30', 'PSI'], null],
  [
    ['Un', 'carro', 'de', '\\,m', '=', '1200', '\\,kg', '\\,frena', 'en', '\\,5', '\\,s'],
    'Un carro de m = 1200 kg frena en 5 s',
  ],
  [
    ['Calcula', 'la', 'fuerza', 'si', '\\,m', '=', '2', '\\,kg', '\\,y', '\\,a', '=', '\\frac{3\\,m}{s^2}'],
    'Calcula la fuerza si m = 2 kg y a = 3 m/s²',
  ],
  [['Halla', 'la', 'raíz', 'de', 'f\\left(x\\right)', '=', '\\frac{x+1}{2}'], 'Halla la raíz de f(x) = (x+1)/2'],
  [['Posición', 'en', 't', '=', '2', '\\,s'], 'Posición en t = 2 s'],
  [['b)', '\\;Recta', 'tangente', 'en', 'x=2'], 'b) Recta tangente en x=2'],
  [['Potencial', 'en', 'A', '=', '5', '\\,V'], null],
  [['Velocidad', 'en', 'x', '=', '\\frac{20\\,m}{s}'], null],
  [['Ejercicio', '\\,\\frac{7.', 'Glucosa', 'en', 'g}{L}'], 'Ejercicio 7. Glucosa en g/L'],
  [['\\frac{Masa', 'total}{V}'], null],
  [['masa', 'en', 'a', '=', '5', '\\,kg'], null],
  [['Velocidad', 'de', 'la', 'luz', 'c', '=', '3\\cdot\\frac{10^8\\,m}{s}'], null],
  [['masa', 'molar', '=', '\\frac{18\\,g}{mol}'], null],
  [['perímetro', '=', '2\\cdot largo', '+', '2\\cdot ancho'], null],
  [['f\\left(x\\right)', '=', 'x', 'si', 'x', '>', '0'], null],
  [['Equilibrio', 'N2O4', '<\\to', '2', '\\,NO2'], 'Equilibrio N2O4 ⇌ 2 NO2'],
  [
    ['7.', '\\;Combustión', 'del', 'metano', 'CH4', '+', '2', 'O2', '\\to', ' CO2', '+', '2', '\\,H2O'],
    '7. Combustión del metano CH4 + 2 O2 → CO2 + 2 H2O',
  ],
  [['Combustión:', 'CH4', '+', '2O2', '\\to', ' CO2', '+', '2H2O'], 'Combustión: CH4 + 2O2 → CO2 + 2H2O'],
  [['NaCl', '+', 'AgNO3', '\\to', ' AgCl', '+', 'NaNO3'], null],
  [['\\frac{Equilibrio', 'ácido}{base}'], 'Equilibrio ácido/base'],
  [['2)', '\\;\\frac{Bernoulli', '}{continuidad}'], '2) Bernoulli / continuidad'],
  [['2)', '\\;\\frac{Bernoulli}{continuidad}'], '2) Bernoulli/continuidad'],
  [['\\frac{Reacciones', 'ácido}{base}', 'en', 'disolución'], 'Reacciones ácido/base en disolución'],
  [['Tema', '\\,3:', '\\frac{campo', 'eléctrico}{magnético}'], 'Tema 3: campo eléctrico/magnético'],
  [['velocidad', 'media', '=', '\\frac{espacio}{tiempo}'], null],
  [['Velocidad', 'media', '=', '\\frac{Espacio', 'total}{tiempo}'], null],
  [['\\frac{Masa', 'total}{volumen}='], null],
  [['\\frac{espacio', 'recorrido}{tiempo}'], null],
  [['\\frac{Fuerza}{masa}'], null],
  [['Taller', '10.\\degree ', 'a', '30\\degree ', 'y', '20\\%'], 'Taller 10.º a 30° y 20%'],
])('signs that the field made of letters: %s', (palabras, frase) => {
  expect(fraseDe(palabras.join(''), palabras)).toBe(frase);
});

test.each([
  [['En', 'la', 'Luna:', 'g', '=', '\\frac{1{,}6\\,m}{s^2}'], 'En la Luna: g = 1,6 m/s²'],
  [['Datos:', 'm', '=', '2', '\\,kg', '\\,y'], null],
  [['r:', '2x', '+', 'y', '=', '5'], null],
])('a heading before a formula that cannot be read: %s', (palabras, frase) => {
  expect(fraseDe(palabras.join(''), palabras, true)).toBe(frase);
  expect(fraseDe(palabras.join(''), palabras)).toBeNull();
});
