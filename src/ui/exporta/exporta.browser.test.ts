import { expect, test, vi } from 'vitest';
import { provoca } from '../../../tools/fallos';
import { Document } from '../../core/documento';
import { BaseRegion } from '../../regions/base';
import '../../regions/hojacalc';
import '../../regions/math';
import '../../regions/text';
import { cambiaColoresCss } from '../../math/dibujo/color-css';
import { TORV } from '../../torv';
import { Export } from '.';
import { bloqueHTML } from './html/bloques';

const texto = (html: string, mas: object = {}): Document => {
  const doc = new Document();
  doc.title = 'Hoja <1> & 100 %';
  doc.load({ title: doc.title, regions: [{ id: 'r1', type: 'text', x: 40, y: 40, w: 500, html, ...mas }] } as never);
  return doc;
};
const FORMULA = '<span class="torv-tex" data-latex="x|y"></span>';

test.each([
  ['<p><br></p><p>a<br>b<br></p>', 'a\\\\{}\nb'],
  ['<p><b>a<br>b</b></p>', '\\textbf{a\\\\{}\nb}'],
  [
    '<ul><li>[a]</li><li><h2>b</h2></li></ul><ul></ul>',
    '\\begin{itemize}\n  \\item {}[a]\n  \\item \\textbf{b}\n\\end{itemize}',
  ],
  ['<p><a href="https://a.es/%C3#b">a</a></p>', '\\href{https://a.es/\\%C3\\#b}{a}'],
  ['<p><span class="torv-vivo" data-expr="n"></span></p>', '---'],
  [
    '<table><tbody><tr><td colspan="2">a</td></tr><tr><td>[1]</td><td>*</td></tr></tbody></table>',
    '\\begin{tabular}{|l|l|}\\hline\n\\multicolumn{2}{|l|}{a} \\\\ \\hline\n{}[1] & * \\\\ \\hline\n\\end{tabular}',
  ],
  [
    '<p style="white-space:pre-wrap;"><code>if x:\n    y = 2</code></p>',
    '\\begin{verbatim}\nif x:\n    y = 2\n\\end{verbatim}',
  ],
])('%s in LaTeX', (html, tex) => expect(Export.htmlATex(html)).toBe(tex));

test.each([
  ['<p><b>hola </b><b>a</b> mundo</p>', '**hola a** mundo'],
  ['<p>1986. Fue $5 y $8</p>', '1986\\. Fue \\$5 y \\$8'],
  ['<h1>a</h1><ul><li>b<ul><li>c</li></ul></li></ul>', '## a\n\n- b\n  - c'],
  ['<blockquote><p>a<br>b</p><p>10<sup>8</sup></p></blockquote>', '> a  \n> b\n>\n> 10<sup>8</sup>'],
  [`<table><tbody><tr><th>a</th></tr><tr><td>${FORMULA}</td></tr></tbody></table>`, '| a |\n| --- |\n| $x\\vert y$ |'],
  ['<p><a href="https://a.es/b_(c)">a</a></p>', '[a](https://a.es/b_%28c%29)'],
  // what stands in a text like a sign of the format, wherever a line begins
  ['<ul><li>1. a</li><li>- b</li></ul><div><ol><li>c</li></ol></div>', '- 1\\. a\n- \\- b\n\n1. c'],
  ['<p>a!<a href="https://a.es">b</a></p>', 'a\\![b](https://a.es)'],
  // marks that readers would not know
  ['<p>a<b>(b)</b> <i>c <i>d</i></i> <b>e</b>f</p>', 'a<b>(b)</b> *c d* **e**f'],
  ['<p style="white-space:pre-wrap;">if x:\n    y = 2</p>', '```\nif x:\n    y = 2\n```'],
])('%s in Markdown', (html, md) =>
  expect(Export.toMarkdown(texto(html)).split('\n\n').slice(1).join('\n\n').trim()).toBe(md),
);

test.each([
  [{ enc: { izq: 'Colegio' } }, '\\maketitle\n\\thispagestyle{fancy}\n'],
  [{ primera: true }, '\\maketitle\n\\thispagestyle{empty}\n'],
])('the first page in LaTeX has the header that the sheet gives it: %j', (hf, tex) => {
  const doc = texto('<p>a</p>');
  doc.meta.pagina = { hf };
  expect(Export.toLatex(doc)).toContain(tex);
});

test('a handout has lines where the page has answers, and tells them nowhere', () => {
  const doc = texto(
    '<p>vale <span class="torv-vivo" data-expr="F"></span></p><table><tbody><tr><td data-f="=2*4">8</td></tr></tbody></table>',
  );
  (doc.regions.get('r1') as unknown as { _vivos: object })._vivos = { F: { texto: '77 N', latex: '77\\,\\mathrm{N}' } };
  expect(Export.toHTML(doc)).toContain('77');
  const taller = Export.toHTML(doc, { taller: true });
  const cuerpo = taller.slice(taller.indexOf('<body>'));
  expect(cuerpo).toContain('Hoja &lt;1&gt; &amp; 100 % <span class="taller">· taller</span>');
  expect(cuerpo).not.toMatch(/77|=2\*4|>8</);
  expect(taller.split('</style>')).toHaveLength(2);
});

test('a drawing that is handed out has no description that tells its results', () => {
  const svg = '<svg aria-label="I = 77 A"><title>77 A</title><g><desc>77</desc><text>R</text></g></svg>';
  const figura = { es: 'figura', svg: () => svg } as const;
  expect(bloqueHTML(figura, false)).toContain(svg);
  expect(bloqueHTML(figura, true)).toBe('<div class="reg plot"><svg><g><text>R</text></g></svg></div>');
});

test('a solution that is handed out is room to write, as high as what stood there', () => {
  const doc = texto('<p>Sale 9876 m.</p>', { cuadro: { tipo: 'solucion', titulo: 'Del tiro' } });
  const r = doc.regions.get('r1')!;
  const cuerpo = document.createElement('div');
  cuerpo.className = 'torv-tx-body';
  cuerpo.style.height = '321px';
  r.el = document.body.appendChild(document.createElement('div'));
  r.el.append(cuerpo);
  expect(Export.toHTML(doc)).toContain('9876');
  const taller = Export.toHTML(doc, { taller: true });
  r.el.remove();
  expect(taller).toContain('Del tiro');
  expect(taller).toContain('height:321px');
  expect(taller).not.toContain('9876');
});

type Puesta = [que: string, x: number, y: number, w?: number];

/** «S» is a solution's box, «T …» a text; all else is a formula, and one with a «~» in front belongs to the solution. */
const CON_SOLUCION: Record<string, Puesta[]> = {
  'up to the next text, and without what the next one solves': [
    ['a:=2', 96, 100],
    ['S', 96, 150, 624],
    ['~b:=3a', 96, 210],
    ['~b+1=', 96, 256],
    ['5x-2=8', 96, 302],
    ['S', 96, 348, 624],
    ['~x=10/5', 96, 408],
    ['T Otro', 96, 454],
    ['c+1=', 96, 500],
    ['T Solución:', 96, 546],
    ['~d:=4', 96, 592],
  ],
  'not what stands beside it': [
    ['a:=1', 96, 100],
    ['T Ejercicio 2', 420, 100],
    ['S', 96, 150, 260],
    ['p:=3', 420, 150],
    ['~b=2+2=', 96, 210],
    ['q=p+1=', 420, 210],
    ['T Ejercicio 3', 420, 256],
    ['~c=b+2=', 96, 256],
    ['r=p+2=', 420, 302],
  ],
  'nor a column that a wide one only interrupts': [
    ['T Ejercicio 1', 96, 100],
    ['T Ejercicio 2', 420, 100],
    ['a:=1', 96, 146],
    ['p:=3', 420, 146],
    ['S', 96, 192, 624],
    ['~b=2+2=', 96, 252],
    ['q=p+1=', 420, 252],
  ],
  'two side by side, further in, after a blank line': [
    ['S', 96, 100, 624],
    ['~x_1=2+1=', 96, 160],
    ['~x_2=2-1=', 384, 160],
    ['~b=x_1+2=', 192, 206],
    ['~c=b+2=', 96, 300],
  ],
  'not what stands far below': [
    ['S', 96, 100, 624],
    ['~b=2+2=', 96, 160],
    ['p:=3', 96, 440],
    ['q=p+1=', 96, 486],
  ],
  'over the end of a page': [
    ['S', 96, 850, 624],
    ['~b=2+2=', 96, 910],
    ['~c=b+2=', 96, 1152],
    ['p:=3', 96, 1400],
  ],
  'not the data of another exercise, on the next page or after a blank line': [
    ['S', 96, 870, 624],
    ['~b:=3', 96, 930],
    ['p:=3', 96, 1152],
    ['q=p+1=', 96, 1198],
    ['S', 96, 1244, 624],
    ['~c=2+2=', 96, 1290],
    ['r:=3', 96, 1382],
    ['s=r+1=', 96, 1428],
  ],
  'one in each column': [
    ['a:=1', 96, 100],
    ['p:=3', 420, 100],
    ['S', 96, 150, 260],
    ['S', 420, 160, 260],
    ['~b=2+2=', 96, 210],
    ['~q=p+1=', 420, 220],
    ['T Otro', 96, 256],
    ['c=1+2=', 96, 302],
    ['~r=p+2=', 420, 266],
  ],
};

test.each(Object.entries(CON_SOLUCION))('what belongs to a solution that is handed out: %s', (_, puestas) => {
  const regions = puestas.map(([que, x, y, w = 150]) => ({
    x,
    y,
    w,
    ...(que === 'S'
      ? { type: 'text', html: '<p>9876</p>', cuadro: { tipo: 'solucion', titulo: '' } }
      : que.startsWith('T ')
        ? { type: 'text', html: `<p>${que.slice(2)}</p>` }
        : { type: 'math', latex: que.replace('~', '') }),
  }));
  const doc = new Document();
  doc.load({ title: '', regions } as never);
  for (const r of doc.regions.values()) r.bounds = () => ({ x: r.x, y: r.y, w: r.w!, h: 34 });
  const formulas = (taller: boolean): string[] =>
    Array.from(Export.toHTML(doc, { taller }).matchAll(/\\displaystyle ([^<]*)<\/annotation>/g), ([, tex]) =>
      tex!.replaceAll(' ', ''),
    ).sort();
  const todas = puestas.map(([que]) => que).filter((que) => !/^[ST]( |$)/.test(que));
  expect(formulas(false)).toHaveLength(todas.length);
  expect(formulas(true)).toEqual(todas.filter((que) => !que.startsWith('~')).sort());
});

test.each([
  ['3\\cdot 4=', '3\\cdot 4 ='],
  ['F=3\\cdot 4=', 'F=3\\cdot 4 ='],
  ['\\sum_{k=1}^{9}k=', '\\sum_{k=1}^{9}k ='],
  ['x^2-5x+6\\to', 'x^2-5x+6 \\to'],
  ['\\begin{cases}1 & x\\geq 0\\\\ 2 & x<0\\end{cases}', '\\begin{cases}1 & x\\geq 0\\\\ 2 & x<0\\end{cases} ='],
  // these have their sign already
  ['\\begin{cases}x+y=5\\\\ x-y=1\\end{cases}', '\\begin{cases}x+y=5\\\\ x-y=1\\end{cases}'],
  ['x^2-4>0', 'x^2-4>0'],
  ['x^2-4>0=', 'x^2-4>0'],
  ['x^2-5x+6=0\\to', 'x^2-5x+6=0'],
])('%s is asked as %s', (tex, pide) => {
  const html = bloqueHTML({ es: 'formula', tex, da: '7' }, true);
  expect(html).toContain(
    `>\\displaystyle ${pide.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('>', '&gt;')}</annotation>`,
  );
  expect(html).toContain('class="raya"');
});

test.each([
  [3, 6],
  [8, 12],
])('of %s rows that are all to be found, a handout does not tell the number', (n, renglones) => {
  const html = bloqueHTML({ es: 'tabla', cab: ['punto'], filas: Array.from({ length: n }, () => ['7']) }, true);
  expect(html.match(/class="hueco"/g)).toHaveLength(renglones);
});

test('labels have their subscripts, and texts keep their underscores', () => {
  const html = bloqueHTML({ es: 'tabla', cab: ['E_x (N/C)'], filas: [['n_1']] }, false);
  expect(html).toContain('<th>E<sub>x</sub> (N/C)</th>');
  expect(html).toContain('n_1');
});

test('the unit in which an answer is wanted stands behind its line', () => {
  const html = bloqueHTML({ es: 'formula', tex: 'a=', unidad: '\\mathrm{km}', da: '8128\\,\\mathrm{km}' }, true);
  expect(html).toMatch(/class="raya".*km/s);
  expect(html).not.toContain('8128');
});

test('nothing reaches beyond the last line, which would be an empty page, nor beyond the width of the paper', async () => {
  const marco = document.body.appendChild(document.createElement('iframe'));
  marco.style.cssText = 'width: 640px; height: 50px';
  const mide = async (bloque: Parameters<typeof bloqueHTML>[0]): Promise<{ sobra: number; ancho: number }> => {
    const pagina = Export.toHTML(texto('<p>a</p>')).replace('</body>', `${bloqueHTML(bloque, true)}</body>`);
    marco.srcdoc = pagina.replace('</style>', 'body,.reg{margin:0!important;padding:0!important}</style>');
    await new Promise((listo) => marco.addEventListener('load', listo, { once: true }));
    const { documentElement: raiz, body } = marco.contentDocument!;
    return {
      sobra: raiz.scrollHeight - body.lastElementChild!.getBoundingClientRect().bottom,
      ancho: raiz.scrollWidth,
    };
  };
  const formula = await mide({
    es: 'formula',
    tex: '\\frac{\\partial}{\\partial y}\\left(x^2\\cdot y+y^3\\right)=',
    da: '7',
  });
  expect(formula.sobra).toBeLessThan(1);
  const fila = Array.from({ length: 19 }, (_, i) => String(i));
  const tabla = await mide({ es: 'tabla', cab: fila, filas: [fila] });
  expect(tabla.ancho).toBeLessThanOrEqual(640);
  marco.remove();
});

test('what an export left out is told once by its name', () => {
  const informe = { formato: 'latex' as const, omitidas: ['A', 'A', 'B', 'C', 'D'], sinDibujo: [] };
  expect(Export.avisoOmitidas(informe)).toMatch(/^5 regiones no salieron en el LaTeX \(A, B, C…\): /);
  expect(Export.avisoOmitidas({ ...informe, omitidas: [], sinDibujo: ['L'] }, 'x')).toMatch(
    /^1 salió sin su dibujo en x \(L\)/,
  );
  expect(Export.avisoOmitidas({ ...informe, omitidas: [] })).toBe('');
});

test('rows and columns for which a format has no room are told on exporting', () => {
  const doc = texto('<p>a</p>');
  const celdas = Array.from({ length: 40 }, (_, i) => Array.from({ length: 9 }, () => ['n', i + 1] as const));
  const libro = { hojas: [{ nombre: 'Notas', nfil: 60, ncol: 20, celdas }] };
  doc.add({ type: 'hojacalc', x: 0, y: 300, libro }, { select: false });
  Export.toLatex(doc);
  expect(Export.avisoOmitidas()).toBe(
    'No va todo en el LaTeX: Hoja de cálculo (30 de 40 filas y 8 de 9 columnas). Para llevarlo tal como se ve, usa «PDF fiel».',
  );
  // the empty rows and columns around them are no loss
  Export.toHTML(doc);
  expect(Export.avisoOmitidas()).toBe('');
});

test('a handout has room for what a spreadsheet calculates', () => {
  const doc = texto('<p>a</p>');
  const celdas = [[['n', 4]], [['n', 8, '8', 'A1*2']]];
  doc.add({ type: 'hojacalc', x: 0, y: 300, libro: { hojas: [{ nombre: 'A', celdas }] } }, { select: false });
  const marco = document.body.appendChild(document.createElement('div'));
  marco.innerHTML = Export.toHTML(doc, { taller: true });
  const [dada, pedida] = [...marco.querySelectorAll<HTMLElement>('td')];
  expect([dada!.textContent, pedida!.textContent!.trim()]).toEqual(['4', '']);
  expect(pedida!.clientHeight).toBeGreaterThanOrEqual(dada!.clientHeight);
  marco.remove();
});

test('a copy of the page loses what fields hide, and colours that nobody knows are told by their place', () => {
  const copia = document.implementation.createHTMLDocument('');
  copia.body.innerHTML = '<math-field>x^2<i>x</i></math-field><p>x^2</p>';
  expect(Export.preparaCopia(copia, { textos: new Set(['x^2']) })).toMatchObject({ textosQuitados: 1, avisos: [] });
  expect(copia.body.textContent).toBe('xx^2');
  const marco = document.createElement('iframe');
  document.body.append(marco);
  const viva = marco.contentDocument!;
  viva.body.innerHTML = '<p style="color:color(srgb 1 0 0)">a</p>';
  expect(Export.preparaCopia(viva).avisos).toEqual([]);
  expect(viva.querySelector('p')!.style.color).toBe('rgb(255, 0, 0)');
  marco.remove();
  expect(cambiaColoresCss('rgb(1, 2, 3)').cambios).toBe(0);
});

test('a region that cannot be written has a label in its place, and the others are written', () => {
  provoca(/TORV export/);
  class Rota extends BaseRegion {
    static validateData = () => ({});
    override contenido = () => [{ es: 'tabla' } as never];
  }
  Document.register('rota', Rota as never);
  const doc = texto('<p>sigue</p>');
  doc.add({ type: 'rota', x: 0, y: 0 }, { select: false });
  expect(Export.toMarkdown(doc)).toMatch(/rota.*sigue/s);
  expect(Export.avisoOmitidas()).toMatch(/^1 región no salió/);
});

test('the Android shell, which opens no windows, gets whole pages to print: of text, or as the sheet looks', async () => {
  const impresas: string[] = [];
  TORV.Android = { activo: true, imprimeHtml: async (html: string) => void impresas.push(html) } as never;
  const doc = texto('<p>hola</p>');
  expect(await Export.toPDF(doc, { modo: 'texto' })).toEqual({ modo: 'texto' });
  const hoja = document.body.appendChild(document.createElement('div'));
  Object.assign(hoja.style, { width: '100px', height: '200px' });
  await Export.imprimeHojas(doc, { hoja, escala: 1 });
  hoja.remove();
  delete TORV.Android;
  expect(impresas).toEqual([
    expect.stringMatching(/<p>hola<\/p>/),
    expect.stringMatching(/<body>(<img alt="" src="data:image\/jpeg;base64,[^"]+">){2}<\/body>/),
  ]);
});

test('two pictures asked for at once leave the sheet as it was', async () => {
  const zoom = document.createElement('div');
  zoom.style.transform = 'scale(2)';
  const hoja = zoom.appendChild(document.createElement('div'));
  hoja.append('a');
  document.body.append(zoom);
  await Promise.all([Export.calca(null, { hoja }), Export.calca(null, { hoja })]);
  expect(zoom.style.transform).toBe('scale(2)');
  zoom.remove();
});

test('regions that cannot be drawn are found and told, and the others are drawn', async () => {
  provoca(/cannot be decoded/);
  const hoja = document.createElement('div');
  hoja.style.width = '100px';
  for (const como of ['', '1a="no name for an attribute"', '', '', '1a']) {
    hoja.innerHTML += `<div class="torv-region" data-type="text" style="position: static; width: 100px; height: 20px; background: red"><i ${como}></i></div>`;
  }
  document.body.append(hoja);
  const lienzo = await Export.calca(null, { hoja, escala: 1 });
  hoja.remove();
  expect(lienzo.torvAvisos).toEqual([
    expect.stringMatching(
      /^No salieron una región \(Texto\) y una región \(Texto\): .* usa «PDF de texto» o «Imprimir»\.$/,
    ),
  ]);
  expect([...lienzo.getContext('2d')!.getImageData(50, 10, 1, 1).data]).toEqual([255, 0, 0, 255]);
});

test.each([
  [undefined, [215.9, 279.4]],
  [{ tamano: 'a4', orientacion: 'apaisada' }, [297, 210]],
  [{ anchoCm: 20, altoCm: 30 }, [200, 300]],
])('the page of %j', (pagina, medida) => {
  const { w, h } = Export.medidasPagina({ meta: { pagina } } as never);
  expect([w, h]).toEqual(medida);
});

test('in Safari a picture is taken without shadows, which are back afterwards', async () => {
  const hoja = document.createElement('div');
  hoja.style.cssText = 'width: 60px; height: 60px; padding: 20px; background: white';
  hoja.innerHTML = '<div style="width: 20px; height: 20px; box-shadow: 10px 0 0 0 black"></div>';
  document.body.append(hoja);
  const negro = async (): Promise<boolean> => {
    const lienzo = await Export.calca(null, { hoja, escala: 1 });
    return lienzo.getContext('2d')!.getImageData(45, 30, 1, 1).data[0]! < 128;
  };
  const vendor = vi.spyOn(navigator, 'vendor', 'get');
  try {
    vendor.mockReturnValue('Apple Computer, Inc.');
    expect(await negro()).toBe(false);
    vendor.mockReturnValue('');
    expect(await negro()).toBe(true);
  } finally {
    vendor.mockRestore();
    hoja.remove();
  }
});
