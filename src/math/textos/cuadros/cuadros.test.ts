/*
 * Drives the public Cuadros object with small records and checks the exact value or text that
 * comes back. The cases follow a box on its way: cleaning a raw record, settling colours that can
 * be read, numbering a sheet, then writing LaTeX, HTML, Markdown and screen classes. Mostly raw
 * records are passed, because resuelve and the writers clean their own input. The LaTeX test keeps
 * one context through its calls, so the order of its expectations matters.
 */
import { expect, test } from 'vitest';
import { Cuadros } from '.';

const {
  compat,
  contexto,
  css,
  ESTILOS,
  FORMAS,
  html,
  latex,
  legible,
  markdown,
  numeros,
  PALETA,
  resuelve,
  sanea,
  trozos,
} = Cuadros;

// Each row is a raw value and the record it must become. In the row with a bad shape, radio 99 is
// cut to 40, grosor 1.3 goes to the nearest half, 1.5, and sombra true becomes 2. A numerar of 1
// is not true, so it gives false, and a verTitulo of 0 is not false, so it is dropped.
test.each([
  [[], null],
  ['x', null],
  [null, null],
  [{}, { tipo: 'libre', aspecto: 'banda', titulo: '', numerar: false }],
  [
    { estilo: 'nada', tipo: 'teorema' },
    { tipo: 'teorema', aspecto: 'banda', titulo: '', numerar: true },
  ],
  [
    { titulo: ' a\n b ', estilo: 'ejemplo', numerar: 1, verTitulo: 0 },
    { estilo: 'ejemplo', tipo: 'ejemplo', aspecto: 'etiqueta', color: 'verde', titulo: 'a b', numerar: false },
  ],
  [
    { colores: { marco: 'x' }, forma: { sombra: true, pestaña: 'der', linea: 'wavy', radio: 99, grosor: 1.3 } },
    {
      tipo: 'libre',
      aspecto: 'banda',
      forma: { radio: 40, grosor: 1.5, sombra: 2, pestana: 'der' },
      titulo: '',
      numerar: false,
    },
  ],
  [
    Object.create({ tipo: 'teorema' }, { colores: { value: { marco: '#ABC', x: 1 }, enumerable: true } }),
    { tipo: 'libre', aspecto: 'banda', colores: { marco: '#aabbcc' }, titulo: '', numerar: false },
  ],
  [
    { tipo: '"><b>', aspecto: 'toString' },
    { tipo: 'libre', aspecto: 'banda', titulo: '', numerar: false },
  ],
])('a clean box of %j', (dado, limpio) => {
  // Compared as text because the order of the keys is part of the promise; toEqual would let it
  // change.
  expect(JSON.stringify(sanea(dado))).toBe(JSON.stringify(limpio));
  // Cleaning a second time must change nothing, since resuelve cleans whatever it is given, even a
  // record that has been through sanea.
  expect(sanea(sanea(dado))).toEqual(sanea(dado));
});

test('no title keeps half an emoji', () => {
  // The emoji takes two string units, so the title is 161 long. A plain cut at 160 would keep its
  // first half; the whole emoji goes instead.
  expect(sanea({ titulo: `${'a'.repeat(159)}😀` })!.titulo).toHaveLength(159);
});

test('every letter of every style in every colour can be read', () => {
  const mal = ESTILOS.flatMap(({ id, aspecto }) =>
    PALETA.flatMap(({ id: color }) => {
      const { contrastes, c } = resuelve({ estilo: id, aspecto, color });
      // Failing pairs are collected rather than asserted one by one, so a bad palette entry shows
      // every style it spoils among the 456 pairs.
      return Math.min(contrastes.cuerpo, contrastes.banda, contrastes.titulo) < 4.5 ? [`${id} ${c.color}`] : [];
    }),
  );
  expect(mal).toEqual([]);
  // 20 styles come from types and 18 from shapes.
  expect([ESTILOS.length, FORMAS.length]).toEqual([38, 18]);
});

test('what the user chose is changed only as far as it must, and told', () => {
  expect(legible('#111111', ['#222222']).ajustado).toBe(true);
  // The contrast told is that of the worst ground: black has 21 on white but 1 on black.
  expect(legible('#000000', ['#000000', '#ffffff'])).toEqual({ color: '#000000', ajustado: true, contraste: 1 });
  // With no ground to read against, the colour stays and the highest possible contrast is given.
  expect(legible('#123456', [])).toEqual({ color: '#123456', ajustado: false, contraste: 21 });
  const amarillo = resuelve({ colores: { marco: '#ffd800' } });
  expect(amarillo.ajustes.banda).toBe(true);
  // The default shape has its title in a band, and frame and band began as the same colour, so the
  // frame follows the darkened band.
  expect(amarillo.marco).toBe(amarillo.banda);
  const conLetra = resuelve({ colores: { marco: '#ffd800', letraTitulo: '#000000' } });
  // Once the user picks the title letters, the band is left as chosen; the letters are what would
  // be adjusted.
  expect([conLetra.banda, conLetra.ajustes.banda]).toEqual(['#ffd800', false]);
  const imposible = resuelve({ aspecto: 'degradado', colores: { fondo: '#ffffff', fondo2: '#000000' } });
  // Letters that fall short of MINIMO on white and black together make the second ground go.
  expect([imposible.fondo2, imposible.ajustes.degradado]).toEqual([null, true]);
});

test('a double line has room for its gap, here and in the frame of old versions', () => {
  const doble = { forma: { linea: 'double', grosor: 1 } };
  // sanea keeps the 1; it is marcoDe that widens it to two lines and a gap.
  expect(resuelve(doble).grosor).toBe(3);
  expect(compat(doble)).toMatchObject({ bordeEstilo: 'double', bordeAncho: 3 });
  expect(compat({ forma: { ...doble.forma, lado: 'izq' } })).toMatchObject({ bordeEstilo: 'solid', bordeAncho: 2 });
});

test('numbers in reading order, each type for itself', () => {
  // Boxes go through sanea first, so numeros gets records in their settled form.
  const caja = (id: string, x: number, y: number, tipo: string, numerar = true) => {
    return { id, x, y, type: 'text', cuadro: sanea({ tipo, numerar }) };
  };
  // Box b stands 10 lower than a but further left and still comes first, so small differences in
  // height count as one row. The last three get no number: one has numerar false, one is a free
  // box although numerar is true, one has no box at all.
  const hoja = [
    caja('c', 0, 200, 'teorema'),
    caja('a', 300, 100, 'teorema'),
    caja('b', 20, 110, 'teorema'),
    caja('e', 0, 150, 'ejemplo'),
    caja('n', 0, 0, 'teorema', false),
    caja('l', 0, 0, 'libre'),
    { id: 'm', type: 'math', x: 0, y: 0 },
  ];
  expect(numeros(hoja)).toEqual({ b: 1, a: 2, c: 3, e: 1 });
  // The order of the list must not matter, just the place on the sheet.
  expect(numeros(hoja.toReversed())).toEqual({ b: 1, a: 2, c: 3, e: 1 });
});

// A dollar sign without a partner, an escaped one and an empty pair all stay as text.
test.each([
  ['La ley $F=ma$ y $', [{ t: 'La ley ' }, { tex: 'F=ma' }, { t: ' y $' }]],
  ['5 \\$', [{ t: '5 $' }]],
  ['$$', [{ t: '$$' }]],
])('pieces of «%s»', (titulo, piezas) => expect(trozos(titulo)).toEqual(piezas));

const TEOREMA = { tipo: 'teorema', aspecto: 'barra', titulo: 'De 5 %' };

test('a box in LaTeX: those that look alike share their environment', () => {
  // Shared by the calls below: names and definitions pile up in it.
  const ctx = contexto();
  expect([ctx.usado(), ctx.preambulo()]).toEqual([false, '']);
  expect(latex(TEOREMA, '\\\\ \\\\[2mm] Sea x.', undefined, 3, ctx)).toBe(
    '\\begin{cuadroA}{Teorema 3. De 5 \\%}\nSea x.\n\\end{cuadroA}',
  );
  // The empty title does not change the look, so this box reuses cuadroA; a number of 0 leaves the
  // bare word.
  expect(latex({ ...TEOREMA, titulo: '' }, '', undefined, 0, ctx)).toContain('{Teorema}\n\\mbox{}');
  expect(latex({ ...TEOREMA, color: 'rojo' }, 'a', '$x$', 0, ctx)).toContain('{cuadroB}{Teorema. $x$}');
  // Two packages and two environments: three boxes, but the first two look alike.
  expect(ctx.preambulo().match(/\\newtcolorbox|\\usepackage/g)).toHaveLength(4);
});

test.each([
  [
    { forma: { linea: 'solid', lado: 'izq', grosor: 4 } },
    'boxrule=0pt, toprule=0pt, rightrule=0pt, bottomrule=0pt, leftrule=3pt',
  ],
  [
    { forma: { linea: 'dashed', lado: 'izq', grosor: 4 } },
    'frame hidden, boxrule=0pt, borderline west={3pt}{0pt}{nmarco,dashed}',
  ],
  [{ forma: { linea: 'double', grosor: 4 } }, 'borderline={1pt}{0pt}{nmarco}, borderline={1pt}{2pt}{nmarco}'],
  [{ tipo: 'demostracion' }, '\\blacksquare'],
  [{ aspecto: 'postit' }, 'sharp corners'],
])('LaTeX options of %j', (c, opciones) => {
  expect(Cuadros.opcionesTex(resuelve(c), 'n').join(', ')).toContain(opciones);
});

test('a box in HTML and in Markdown', () => {
  const hecho = html(TEOREMA, '<p>Sea x.</p>', undefined, 3);
  expect(hecho).toContain('<b>Teorema 3.</b> De 5 %');
  expect(html({ titulo: '<i>' }, '')).toContain('&lt;i&gt;');
  // HTML leaves the heading out when verTitulo is false, while Markdown, just below, still writes
  // it.
  expect(html({ ...TEOREMA, verTitulo: false }, 'a')).not.toContain('Teorema');
  expect(markdown({ ...TEOREMA, verTitulo: false }, 'Sea x.\n\nFin', undefined, 3)).toBe(
    '> **Teorema 3.** De 5 %\n>\n> Sea x.\n>\n> Fin',
  );
  expect(markdown({ titulo: 'a_b' }, 'x')).toBe('> **a\\_b**\n>\n> x');
  expect(markdown({ tipo: 'demostracion' }, 'x')).toBe('> **Demostración.**\n>\n> x\n>\n> ∎');
});

test('on the screen: dark boxes have light accents', () => {
  const [claro, oscuro] = [css({}), css({ aspecto: 'neon' })];
  expect([claro.tema, '--accent' in claro.tinta]).toEqual(['light', false]);
  expect([oscuro.tema, '--accent' in oscuro.tinta]).toEqual(['dark', true]);
  // Joined into one string, so the order of the classes is checked too.
  expect(css({ tipo: 'demostracion', verTitulo: false }).clases.join(' ')).toBe(
    'torv-cq cq-a-barra cq-t-linea cq-p-izq cq-sin-titulo cq-con-fin',
  );
});
