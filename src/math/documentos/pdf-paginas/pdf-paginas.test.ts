import { expect, test } from 'vitest';
import { PdfPaginas } from '.';

const { escala, escribeRango, guardadoComoTexto, leeRango, renglones } = PdfPaginas;

test.each([
  ['5, 1-3, 2', 12, [5, 1, 2, 3]],
  ['4-', 6, [4, 5, 6]],
  ['3–5', 6, [3, 4, 5]],
  ['1 0', 12, [10]],
  ['Todas', 3, [1, 2, 3]],
])('«%s» of %i pages', (texto, total, paginas) => expect(leeRango(texto, total)).toEqual({ paginas, error: '' }));

test.each([
  ['*', 40, 'El PDF tiene 40 páginas: se traen como mucho 30 a la vez (por ejemplo «1-30»).'],
  ['0', 3, 'Las páginas empiezan en 1.'],
  ['7', 1, 'El PDF tiene 1 página: no hay página 7.'],
  ['5-2', 9, '«5-2» va al revés: se escribe de la menor a la mayor.'],
  ['-3', 9, '«-3» no es una página ni un intervalo (se escribe «3» o «2-5»).'],
  ['1-31', 40, 'Son 31 páginas: se traen como mucho 30 a la vez.'],
  [',', 40, 'Escribe qué páginas: por ejemplo «1-3, 5».'],
  ['1', 0, 'El PDF no tiene páginas.'],
])('«%s» of %i pages is told', (texto, total, error) => expect(leeRango(texto, total)).toEqual({ paginas: [], error }));

test('pages as one types them', () => expect(escribeRango([1, 2, 3, 5])).toBe('1-3, 5'));

test('a page fills the picture, a small piece grows four times at most', () => {
  expect([escala(612, 792), escala(100, 50), escala(0, 0), escala(Number.NaN, 800)]).toEqual([1600 / 792, 4, 1, 2]);
});

test('pieces of text as lines, from the top, with letters that can be searched', () => {
  const trozo = (str: string, x: number, y: number, width = 5) => ({ str, width, transform: [12, 0, 0, 12, x, y] });
  const pagina = [
    trozo('c', 10, 500),
    trozo('b', 20, 699),
    trozo('a', 10, 700),
    trozo('𝑥', 25, 700),
    trozo('m/s²', 10, 690),
  ];
  expect(renglones([...pagina, { str: 'sin sitio' }])).toEqual(['a bx', 'm/s²', 'c']);
});

test('two columns are read one after the other, a table in its rows', () => {
  const trozo = (str: string, x: number, y: number, width: number) => ({ str, width, transform: [10, 0, 0, 10, x, y] });
  const cinco = [0, 1, 2, 3, 4];
  const pagina = [
    trozo('Un título que cruza la página', 50, 740, 480),
    ...cinco.flatMap((i) => [trozo(`a${i}`, 50, 700 - 12 * i, 230), trozo(`b${i}`, 300, 697 - 12 * i, 230)]),
    trozo('Pie', 50, 40, 400),
  ];
  const leidas = ['Un título que cruza la página', 'a0', 'a1', 'a2', 'a3', 'a4', 'b0', 'b1', 'b2', 'b3', 'b4', 'Pie'];
  expect(renglones(pagina)).toEqual(leidas);
  const tabla = cinco.flatMap((i) => [trozo(`${i}`, 50, 700 - 12 * i, 10), trozo(`${i * i}`, 300, 700 - 12 * i, 10)]);
  expect(renglones(tabla)).toEqual(['0 0', '1 1', '2 4', '3 9', '4 16']);
  // three columns, a blank that reaches into the margin, and a table right below them
  const tres = cinco.flatMap((i) => ['a', 'b', 'c'].map((c, k) => trozo(`${c}${i}`, 50 + 180 * k, 700 - 12 * i, 160)));
  const debajo = [0, 1, 2].flatMap((i) => [50, 250, 450].map((x, k) => trozo(`${i}${k}`, x, 640 - 12 * i, 20)));
  expect(renglones([...tres, trozo(' ', 570, 652, 200), ...debajo])).toEqual([
    ...['a', 'b', 'c'].flatMap((c) => cinco.map((i) => `${c}${i}`)),
    ...['00 01 02', '10 11 12', '20 21 22'],
  ]);
  expect(renglones([trozo('gr\u00e1\u001cca', 50, 700, 40)])).toEqual(['gráfica']);
});

test('a PDF that was saved as text', () => {
  const bytes = (reemplazos: number, otros: number) =>
    Uint8Array.from([...Array(reemplazos).fill([0xef, 0xbf, 0xbd]).flat(), ...Array(otros).fill(0xe9)]);
  expect([bytes(150, 0), bytes(1000, 2999), bytes(1000, 3001)].map((b) => guardadoComoTexto(b).danado)).toEqual([
    false,
    true,
    false,
  ]);
});
