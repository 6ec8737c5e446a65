import { afterEach, expect, test } from 'vitest';
import '../../../regions/dibujo';
import '../../../regions/table';
import '../../../regions/text';
import { svg } from '../../../kits/dom';
import { banco } from '../../sheet/banco.prueba';
import { cortaPaginas } from '.';

const MARGEN = 96;
const { doc, hoja, els, pon } = banco();

afterEach(() => doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [] }));

const fila = (i: number): string => `<tr><td>${i}</td><td>dato ${i}</td></tr>`;
const tablaDe = (n: number): string =>
  `<table class="torv-tt" data-repite="1"><thead><tr><th>n</th><th>dato</th></tr></thead><tbody>${Array.from({ length: n }, (_, i) => fila(i + 1)).join('')}</tbody></table>`;
const PALABRAS = 'Una frase que se repite hasta llenar el papel y pasar de una hoja a la otra. '.repeat(12);

/** Where each of some elements stands: on which page, and how far from its top and end. */
function sitios(cuales: string): { k: number; arriba: number; abajo: number; texto: string }[] {
  const papel = els.paper.getBoundingClientRect();
  const z = papel.width / els.paper.offsetWidth;
  const alto = hoja.pageSize().h;
  return [...els.layer.querySelectorAll(cuales)].flatMap((n) => {
    const { top, height } = n.getBoundingClientRect();
    if (height === 0) return [];
    const y = (top - papel.top) / z;
    const k = Math.floor(y / alto);
    return [{ k, arriba: y - k * alto, abajo: (k + 1) * alto - y - height / z, texto: n.textContent! }];
  });
}
const enMargen = (cuales: string) =>
  sitios(cuales).filter(({ k, arriba, abajo }) => (k > 0 && arriba < MARGEN - 3) || abajo < MARGEN - 3);

test.each([0.5, 1, 2])('at a zoom of %s rows and lines go on over the pages, and all goes back', async (zoom) => {
  const { h } = hoja.pageSize();
  pon({ type: 'text', x: 96, y: 96, w: 600, html: `<h2>Datos</h2>${tablaDe(50)}<p>${PALABRAS.repeat(4)}</p>` });
  const debajo = pon({
    type: 'text',
    x: 96,
    y: 96 + els.layer.querySelector<HTMLElement>('.torv-tx')!.offsetHeight + 10,
  });
  pon({
    type: 'table',
    x: 96,
    y: debajo.y + 60,
    variable: 't',
    from: 0,
    to: 39,
    step: 1,
    columns: [{ head: 't', expr: 't' }],
  });
  const cruza = pon({ x: 96, y: debajo.y + 700, h: 300 });
  doc.recompute();
  await expect.poll(() => els.layer.querySelectorAll('.torv-tb tbody tr').length).toBe(40);
  hoja.setZoom(zoom);
  const [antes, html] = [JSON.stringify(doc.serialize().regions), els.layer.innerHTML];

  const { fin, vuelve } = cortaPaginas(hoja);
  expect(enMargen('tr, .torv-corte + *')).toEqual([]);
  const datos = sitios('.torv-tt tbody tr');
  expect(datos.map((f) => f.texto)).toEqual(Array.from({ length: 50 }, (_, i) => `${i + 1}dato ${i + 1}`));
  expect(sitios('.torv-tt thead tr')).toHaveLength(new Set(datos.map((f) => f.k)).size);
  expect(sitios('.torv-tb tbody tr')).toHaveLength(40);
  const caja = cruza.el!.offsetTop;
  expect(Math.floor(caja / h)).toBe(Math.floor((caja + 300) / h));
  expect(fin).toBeGreaterThanOrEqual(caja + 300);
  expect(JSON.stringify(doc.serialize().regions)).toBe(antes);

  vuelve();
  expect(els.layer.innerHTML.replaceAll(' style=""', '')).toBe(html.replaceAll(' style=""', ''));
  expect(document.body.className).toBe('');
});

test.each<[string, lineas: number[], marcas: [x: number, y: number, h: number][]]>([
  [
    'on one page',
    [100, 150, 200, 250, 300],
    [
      [90, 145, 58],
      [90, 245, 58],
    ],
  ],
  [
    'at a page’s end',
    [800, 850, 900, 950, 1000, 1050, 1300],
    [
      [90, 795, 58],
      [90, 945, 58],
      [90, 1295, 58],
    ],
  ],
  [
    'beside the lines of two pages',
    [850, 900, 950, 1300],
    [
      [400, 855, 30],
      [400, 1305, 30],
    ],
  ],
  ['a long one beside many lines', [800, 850, 900, 950, 1000, 1300], [[90, 795, 250]]],
])('pencil marks stand on paper where they stand on the screen: %s', (_, ys, marcas) => {
  const lineas = ys.map((y) => pon({ x: 96, y, w: 160 }).el!);
  const [x, y] = [marcas[0]![0], marcas[0]![1]];
  const trazos = marcas.map(([, arriba, h]) => ({
    t: 'seg',
    p: [5, arriba - y + 1, 50, arriba - y + h - 1],
    c: 'tinta',
    g: 1,
  }));
  pon({ type: 'dibujo', x, y, w: 60, h: marcas.at(-1)![1] + marcas.at(-1)![2] - y, trazos });
  const rayas = [...els.layer.querySelectorAll('.torv-dib-linea')];
  const arriba = (n: Element): number => n.getBoundingClientRect().top;
  /** How far each mark begins below the last line that begins above its middle. */
  const lugares = () => {
    const tops = lineas.map(arriba);
    return rayas.map((raya, i) => Math.round(arriba(raya) - tops[ys.findLastIndex((l) => l <= marcas[i]![1] + 10)]!));
  };
  const [antes, sitio] = [lugares(), lineas.map(arriba)];
  const { vuelve } = cortaPaginas(hoja);
  expect(lugares()).toEqual(antes);
  // only what a page's end would cut moves, and what follows it
  if (ys[0]! < 800) expect(lineas.map(arriba)).toEqual(sitio);
  else if (marcas.length > 1) expect(arriba(lineas[0]!)).toBe(sitio[0]);
  vuelve();
  expect([lugares(), lineas.map(arriba)]).toEqual([antes, sitio]);
});

test.each<[string, lineas: number[], partes: number[]]>([
  ['below its lines', [100], [900, 970, 1090]],
  ['beside them', [860, 910, 960, 1010], [900, 970, 1060]],
  ['far from another one', [100], [400, 1100]],
])('a picture whose parts lie apart goes whole to the next page: %s', (_, ys, partes) => {
  for (const y of ys) pon({ x: 96, y, w: 160 });
  const y = partes[0]!;
  const trazos = partes.map((p) => ({ t: 'seg', p: [5, p - y, 50, p - y + 40], c: 'tinta', g: 1 }));
  pon({ type: 'dibujo', x: 400, y, w: 60, h: partes.at(-1)! + 40 - y, trazos });
  const { vuelve } = cortaPaginas(hoja);
  const arriba = sitios('.torv-dib-linea').map((s) => s.k * hoja.pageSize().h + s.arriba);
  expect(arriba.map((a) => Math.round(a - arriba[0]!))).toEqual(partes.map((p) => p - y));
  expect(enMargen('.torv-dib-linea')).toEqual([]);
  vuelve();
});

test('no title is left at the end of a page without the first of its list', () => {
  const html = Array.from({ length: 20 }, (_, i) => `<h2>T${i}</h2><ul><li>uno</li><li>dos</li></ul>`).join('');
  const { id } = pon({ type: 'text', x: 96, y: 96, w: 600, html });
  // wherever the page ends among them
  for (let y = 96; y < 216; y += 10) {
    doc.move(id, 96, y);
    const { vuelve } = cortaPaginas(hoja);
    const titulos = sitios('h2').map(({ k }) => k);
    expect(titulos.at(-1)).toBeGreaterThan(0);
    expect(sitios('li:first-child').map(({ k }) => k)).toEqual(titulos);
    vuelve();
  }
});

test('a text in columns fills those of each page in turn, and its list counts on', () => {
  const linea = (i: number): string => `<li><b>n${i}</b> ${PALABRAS.slice(0, 300)}</li>`;
  const html = `<ol>${Array.from({ length: 50 }, (_, i) => linea(i + 1)).join('')}</ol>`;
  const { y, el } = pon({ type: 'text', x: 96, y: 96, w: 600, html, columnas: 2 });
  const debajo = pon({ type: 'text', x: 96, y: y + el!.offsetHeight + 20, html: '<p>Fin</p>' });
  const { vuelve } = cortaPaginas(hoja);
  expect(enMargen('li b')).toEqual([]);
  const lugares = [...els.layer.querySelectorAll('li b')].flatMap((b) => {
    const { left, height } = b.getBoundingClientRect();
    return height > 0
      ? [
          {
            n: b.textContent,
            columna: Math.round(left / 100),
            ...sitios('li b').find((s) => s.texto === b.textContent)!,
          },
        ]
      : [];
  });
  expect(lugares.map(({ n }) => n)).toEqual(Array.from({ length: 50 }, (_, i) => `n${i + 1}`));
  // down a column, to the next one, to the next page
  for (const [i, b] of lugares.slice(1).entries()) {
    const a = lugares[i]!;
    expect(b.k > a.k || b.columna > a.columna || b.arriba > a.arriba).toBe(true);
    expect(b.k).toBeGreaterThanOrEqual(a.k);
  }
  for (const lista of [...els.layer.querySelectorAll('ol')].filter((l) => l.offsetHeight > 0)) {
    const primera = [...lista.children].find((li) => li.querySelector('b')?.textContent)!;
    const numero = lista.start + [...lista.children].indexOf(primera);
    expect(primera.querySelector('b')!.textContent).toBe(`n${numero}`);
  }
  const fin = sitios('.torv-tx-body > p').at(-1)!;
  expect(fin.k).toBeGreaterThanOrEqual(lugares.at(-1)!.k);
  vuelve();
  expect(els.layer.querySelectorAll('li b')).toHaveLength(50);
  expect(debajo.el!.style.marginTop).toBe('');
});

test('a chart longer than a page goes on over several, and no figure of it is lost or cut', () => {
  const r = pon({ x: 96, y: 96, w: 400, h: 2400 });
  const cajas = Array.from({ length: 30 }, (_, i) => svg('g', null, svg('rect', { y: i * 80, width: 90, height: 60 })));
  const original = svg('svg', { viewBox: '0 0 300 2400', width: 300, height: 2400 }, cajas);
  original.style.display = 'block';
  r.el!.append(original);
  const { vuelve } = cortaPaginas(hoja);
  const { h } = hoja.pageSize();
  const papel = els.paper.getBoundingClientRect();
  const vistas = [...r.el!.querySelectorAll('svg')].flatMap((parte) => {
    const { top, bottom } = parte.getBoundingClientRect();
    const suyas = Array.from(parte.querySelectorAll('rect'), (c) => c.getBoundingClientRect());
    return suyas
      .filter((c) => c.bottom > top && c.top < bottom)
      .map((c) => ({ y: c.top - papel.top, alto: c.height, entera: c.top >= top - 1 && c.bottom <= bottom + 1 }));
  });
  expect(vistas).toHaveLength(30);
  for (const { y, alto, entera } of vistas) {
    const arriba = y % h;
    expect(entera && arriba >= MARGEN - 2 && arriba + alto <= h - MARGEN + 2).toBe(true);
  }
  vuelve();
  expect([...r.el!.querySelectorAll('svg')]).toEqual([original]);
});

test.each([30, 130])('a table of %s rows in columns has its header rows in each of them', (n) => {
  pon({ type: 'text', x: 96, y: 96, w: 600, html: tablaDe(n), columnas: 2 });
  const { vuelve } = cortaPaginas(hoja);
  const columnas = new Map<string, number[]>();
  const derecha = els.layer.querySelector('.torv-tx')!.getBoundingClientRect().right;
  for (const fila of els.layer.querySelectorAll('tbody tr')) {
    const { left, right, top, height } = fila.getBoundingClientRect();
    if (height === 0) continue;
    expect(right).toBeLessThan(derecha + 2);
    const clave = `${Math.floor((top - els.paper.getBoundingClientRect().top) / hoja.pageSize().h)} ${Math.round(left)}`;
    columnas.set(clave, [...(columnas.get(clave) ?? []), Number(fila.firstElementChild!.textContent)]);
  }
  expect([...columnas.values()].flat()).toEqual(Array.from({ length: n }, (_, i) => i + 1));
  const cabezas = [...els.layer.querySelectorAll('thead')].flatMap((t) =>
    [...t.getClientRects()].filter((c) => c.height),
  );
  expect(cabezas).toHaveLength(columnas.size);
  vuelve();
});

test('a coloured box longer than a page loses none of its lines', () => {
  const html = Array.from({ length: 40 }, (_, i) => `<p><b>${i}</b> ${PALABRAS.slice(0, 150)}</p>`).join('');
  pon({ type: 'text', x: 96, y: 96, w: 600, html, cuadro: { tipo: 'ejemplo', titulo: 'Largo' } });
  const { vuelve } = cortaPaginas(hoja);
  expect(sitios('b')).toHaveLength(40);
  expect(enMargen('.torv-tx-body > p')).toEqual([]);
  vuelve();
});

test('a drawing in a wrapper without a box of its own goes down whole', () => {
  const { h } = hoja.pageSize();
  const r = pon({ x: 96, y: 96, h: 2 * h });
  r.el!.style.height = 'auto';
  r.el!.innerHTML = `<div><p style="height:${h - 400}px">Datos</p><div style="display:contents"><canvas style="display:block;height:300px"></canvas></div><p style="height:${h}px"></p></div>`;
  const { vuelve } = cortaPaginas(hoja);
  expect(sitios('canvas')).toMatchObject([{ k: 1 }]);
  expect(enMargen('canvas')).toEqual([]);
  vuelve();
});

test('a drawing that stands above results, and comes after them, pushes none into a margin and tears none in two', () => {
  const { h } = hoja.pageSize();
  const r = pon({ x: 96, y: 96, h: 2 * h });
  r.el!.style.height = 'auto';
  const fichas = '<button class="torv-lab-chip"><p>nombre</p><p style="height:80px">valor</p></button>'.repeat(24);
  r.el!.innerHTML = `<div style="display:grid">
    <div style="order:2;display:grid;grid-template-columns:1fr 1fr 1fr">${fichas}</div>
    <div style="order:1"><canvas style="display:block;height:300px"></canvas></div>
  </div><p style="height:${h}px"></p>`;
  for (let y = 96; y < h - 96; y += 40) {
    doc.move(r.id, 96, y);
    const { vuelve } = cortaPaginas(hoja);
    expect(enMargen('canvas, .torv-lab-chip'), `${y}`).toEqual([]);
    vuelve();
  }
});

test.each([200, 1200])(
  'a card, %s px below its drawing, stands with its title, its head and the drawing on one page',
  (resto) => {
    const { h } = hoja.pageSize();
    const titulo = pon({ type: 'text', x: 96, y: 96, w: 600, html: '<h2>Laboratorios</h2>' });
    const r = Object.defineProperty(pon({ x: 96, y: 96, h: 580 + resto }), 'type', { value: 'lab-caja' });
    r.el!.innerHTML = `<h3 style="margin:0;height:80px">Cuerdas</h3><div class="torv-lab-stage"><canvas style="display:block;height:500px"></canvas></div><p style="margin:0;height:${resto}px">Pasos</p>`;
    for (let y = 96; y < h - 96; y += 80) {
      doc.move(titulo.id, 96, y);
      doc.move(r.id, 96, y + titulo.el!.offsetHeight + 10);
      const { vuelve } = cortaPaginas(hoja);
      expect(new Set(sitios('h2, h3, canvas').map(({ k }) => k)).size, `${y}`).toBe(1);
      expect(enMargen('h2, h3, canvas'), `${y}`).toEqual([]);
      vuelve();
    }
  },
);
