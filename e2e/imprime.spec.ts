import type { Modulos } from '../src/torv';
import { abre, conModulo, expect, segundos, test } from './programa';

declare const TORV: Modulos;

type Registro = { type: string; [clave: string]: unknown };

const FRASE = 'Una pelota se lanza hacia arriba desde el balcón. Se desprecia la resistencia del aire. ';
const texto = (html: string, mas: object = {}): Registro => ({ type: 'text', html, ...mas });
const cuadro = (tipo: string): Registro =>
  texto(`<p>${FRASE.repeat(4)}</p><ul><li>Datos</li><li>Fórmula</li></ul>`, { cuadro: { tipo, titulo: 'Léase' } });
const grafica = (expr: string): Registro => ({
  type: 'plot',
  h: 260,
  traces: [{ tipo: 'fx', expr, variable: 'x' }],
  view: { x0: 0, x1: 10, y0: 0, y1: 100, auto: false },
});
const circuito = (): Registro => ({
  type: 'circuito',
  h: 300,
  piezas: [
    { id: 'e', tipo: 'V', a: [0, 8], b: [0, 0], valor: '12 V', rotulo: 'E_1' },
    { id: 'r', tipo: 'R', a: [0, 0], b: [10, 0], valor: '1 kΩ', rotulo: 'R_1' },
    { id: 's', tipo: 'R', a: [10, 0], b: [10, 8], valor: '2 kΩ', rotulo: 'R_2' },
  ],
  cables: [
    {
      id: 'c',
      pts: [
        [0, 8],
        [10, 8],
      ],
    },
  ],
});
const fuerzas = (): Registro => ({
  type: 'vectores',
  h: 380,
  vectores: [
    { id: 'v1', nombre: 'F_1', valor: '30 N∠20°', desde: [0, 0] },
    { id: 'v2', nombre: 'F_2', valor: '25 N∠110°', desde: [0, 0] },
  ],
});
const pregunta = (n: number): Registro =>
  texto(`<h3>Pregunta ${n}</h3><p>${FRASE.repeat(3)}</p><ol><li>Datos</li><li>Fórmula</li><li>Resultado</li></ol>`);
const fila = (_: unknown, i: number): string => `<tr><td>${i + 1}</td><td>Estudiante</td></tr>`;

interface Hoja {
  /** What stands side by side is one row. */
  filas: Registro[][];
  /** So many of these are on paper. */
  hay: [cuales: string, cuantos: number];
}

const HOJAS: Record<string, Hoja> = {
  'un examen de dos hojas': {
    filas: [
      [texto('<h1>Evaluación</h1>')],
      ...[1, 2, 3, 4, 5, 6, 7].map((n) => [pregunta(n)]),
      [{ type: 'math', latex: 'v\\coloneq \\sqrt{2\\cdot 9.8\\cdot 10}=' }],
    ],
    hay: ['h3', 7],
  },
  'una guía con diez recuadros': {
    filas: [
      [texto('<h1>Guía</h1>')],
      ...'definicion teorema ejemplo ejercicio ley formula experimento atencion recuerda solucion'
        .split(' ')
        .map((tipo) => [cuadro(tipo)]),
    ],
    hay: ['.torv-cq-caja', 10],
  },
  'un informe con 40 valores y tres gráficas': {
    filas: [
      [texto(`<h1>Informe</h1><p>${FRASE.repeat(4)}</p><h2>Datos</h2>`)],
      [{ type: 'table', variable: 't', from: 0, to: 39, step: 1, columns: [{ head: 'x', expr: 't^2' }] }],
      [texto('<h2>Gráficas</h2>')],
      ...['x^2', '9*x', '10+x'].map((expr) => [grafica(expr)]),
      [texto(`<h2>Conclusiones</h2><p>${FRASE.repeat(6)}</p>`)],
    ],
    hay: ['.torv-tb tbody tr', 40],
  },
  'un texto con una tabla de 50 filas': {
    filas: [
      [
        texto(
          `<h2>Notas</h2><table class="torv-tt" data-repite="1"><thead><tr><th>n</th><th>nombre</th></tr></thead><tbody>${Array.from({ length: 50 }, fila).join('')}</tbody></table><p>Fin.</p>`,
        ),
      ],
      [texto(`<h2>Lectura</h2><p>${FRASE.repeat(8)}</p>`)],
    ],
    hay: ['.torv-tt tbody tr', 50],
  },
  'un laboratorio con una tabla de 118 filas': {
    filas: [[texto('<h1>Los elementos</h1>')], [{ type: 'lab-periodica', pestana: 'buscar' }]],
    hay: ['.torv-lab-tabla tbody tr', 118],
  },
  'una gráfica casi tan alta como su hoja': {
    filas: [[texto('<h1>La parábola</h1><p>Obsérvese.</p>')], [{ ...grafica('x^2'), h: 800 }]],
    hay: ['.torv-plot', 1],
  },
  'circuitos y vectores, uno al lado del otro': {
    filas: [
      [texto('<h1>Circuitos y fuerzas</h1>')],
      [circuito(), circuito()],
      [texto('<h2>Fuerzas</h2><p>Compare.</p>')],
      [fuerzas(), fuerzas()],
      [circuito(), fuerzas()],
    ],
    hay: ['.torv-cir-svg, .torv-vec-lienzo', 6],
  },
};

const CM = 96 / 2.54;
const MARGEN = 2 * CM;
const TAMANOS = { carta: [21.59, 27.94], a4: [21, 29.7] } as const;

test('what is printed can be handed out: nothing cut, nothing in the margins, nothing of the screen', async ({
  page,
  casas,
}) => {
  test.setTimeout(segundos(240));
  await abre(page, casas.servidor);
  // the printer's window is where the page waits as it goes on paper
  await page.evaluate(() => {
    window.print = () => void dispatchEvent(new Event('beforeprint'));
  });
  for (const [tamano, zoom] of [
    ['carta', 0.5],
    ['a4', 2],
  ] as const) {
    const [anchoCm, altoCm] = TAMANOS[tamano];
    const ancho = anchoCm * CM - 2 * MARGEN;
    for (const [nombre, { filas, hay }] of Object.entries(HOJAS)) {
      const regions = filas.flatMap((f, i) =>
        f.map((r, j) => {
          const w = Math.floor((ancho - 16 * (f.length - 1)) / f.length);
          const suya = r.type === 'math' || r.type === 'table' ? {} : { w };
          return { ...r, ...suya, id: `r${i}_${j}`, x: Math.round(MARGEN + j * (w + 16)), y: 76 + 700 * i };
        }),
      );
      const margenes = { arriba: 20, abajo: 20, izq: 20, der: 20 };
      const pagina = { tamano, anchoCm, altoCm, orientacion: 'vertical', margenes, numeracion: true, saltos: true };
      await page.evaluate(
        async ([hoja, z]) => {
          const { App, Archivo } = TORV;
          await App.cambiaHoja(hoja as never);
          await Archivo.preparaExporta(App.doc);
          App.sheet.setZoom(z);
        },
        [{ formato: 'torv-1', title: nombre, meta: { page: tamano, pagina }, regions }, zoom] as const,
      );
      // as who writes them one below the other
      await page.evaluate(async (n) => {
        const { doc } = TORV.App;
        const de = (i: number) => [...doc.regions.values()].filter((r) => r.id.startsWith(`r${i}_`));
        let y = 76;
        for (let i = 0; i < n; i++) {
          for (const r of de(i)) doc.move(r.id, r.x, y);
          y += Math.max(...de(i).map((r) => r.el!.offsetHeight)) + 16;
        }
        await TORV.Archivo.imprimir();
      }, filas.length);
      await expect(page.locator('body.torv-calco')).toBeAttached();
      const faltas = await page.evaluate(revisa, { alto: altoCm * CM, margen: MARGEN, hay });
      expect({ nombre, tamano, faltas }).toEqual({ nombre, tamano, faltas: [] });
      await page.evaluate(() => void dispatchEvent(new Event('afterprint')));
    }
  }
});

test('a sheet of one page comes out on one piece of paper', async ({ page, casas }) => {
  await abre(page, casas.servidor);
  await conModulo(page, 'Corta');
  const region = { id: 'a', x: 76, y: 76, ...texto(FRASE) };
  await page.evaluate((hoja) => TORV.App.cambiaHoja(hoja as never), {
    formato: 'torv-1',
    title: '',
    meta: {},
    regions: [region],
  });
  await expect(page.locator('.torv-region')).toContainText('pelota');
  const pdf = await page.pdf({ preferCSSPageSize: true });
  expect(pdf.toString('latin1').match(/\/Type\s*\/Page\b/g)).toHaveLength(1);
  // a slow page hears later that it is done
  await expect(page.locator('body.torv-calco')).not.toBeAttached();
  // some web views never tell that they are done: the next key takes the sheet off the paper
  await page.evaluate(() => void dispatchEvent(new Event('beforeprint')));
  await expect(page.locator('body.torv-calco')).toBeAttached();
  await page.keyboard.press('Shift');
  await expect(page.locator('body.torv-calco')).not.toBeAttached();
});

test('arrows are printed over their axes', async ({ hoja: page }) => {
  const vectores = [{ id: 'v', nombre: 'F', valor: '30 N∠90°', desde: [0, 0], ver: { rotulo: false } }];
  await page.evaluate((r) => void TORV.App.doc.add(r as never), { ...fuerzas(), vectores, x: 76, y: 76, w: 640 });
  await expect(page.locator('.torv-vec-capa')).toBeVisible();
  await page.emulateMedia({ media: 'print' });
  const ejeEnHoja = await page.locator('.torv-vec-capa').evaluate((capa) => {
    const [r] = [...TORV.App.doc.regions.values()] as unknown as { _mapa(): { X(x: number): number } }[];
    return capa.getBoundingClientRect().left - TORV.App.sheet.els.paper.getBoundingClientRect().left + r!._mapa().X(0);
  });
  await page.emulateMedia({ media: null });
  const pdf = await page.pdf({ preferCSSPageSize: true });
  // the program reads what it has printed
  await conModulo(page, 'ImportarPdf');
  await page.evaluate((datos) => {
    const bytes = Uint8Array.from(atob(datos), (c) => c.charCodeAt(0));
    void TORV.ImportarPdf.abre(new File([bytes], 'a.pdf'));
  }, pdf.toString('base64'));
  await page.getByRole('button', { name: 'Recortar un trozo de la página 1' }).click();
  const visto = await page.locator('.torv-pdf-recorte canvas').evaluate((hoja) => {
    const { width } = hoja as HTMLCanvasElement;
    const [x, y, w, h] = [90, 90, 610, 260].map((n) => Math.round((n * width) / 816)) as [
      number,
      number,
      number,
      number,
    ];
    const { data } = (hoja as HTMLCanvasElement).getContext('2d')!.getImageData(x, y, w, h);
    const [columnas, filas] = [new Array<number>(w).fill(0), new Array<number>(h).fill(0)];
    const flecha: [number, number][] = [];
    for (let i = 0; i < w * h; i++) {
      const [r, g, b] = data.subarray(4 * i) as unknown as [number, number, number];
      if (b - r > 90) flecha.push([i % w, Math.floor(i / w)]);
      else if (Math.max(r, g, b) < 110) {
        columnas[i % w]!++;
        filas[Math.floor(i / w)]!++;
      }
    }
    const mayor = (cuentas: number[]): number => cuentas.indexOf(Math.max(...cuentas));
    const origen = [mayor(columnas), mayor(filas)] as const;
    return { origen, eje: ((x + origen[0]) * 816) / width, punta: flecha[0]!, cola: flecha.at(-1)! };
  });
  const separa = [visto.cola[0] - visto.origen[0], visto.cola[1] - visto.origen[1], visto.punta[0] - visto.origen[0]];
  expect(Math.max(...separa.map(Math.abs))).toBeLessThan(3);
  // and that is where a pencil marks them
  expect(Math.abs(visto.eje - ejeEnHoja)).toBeLessThan(2.5);
  await page.keyboard.press('Escape');
});

test('the box that is selected while one prints does not ask for its title on paper', async ({ hoja: page }) => {
  await page.evaluate(
    (r) => {
      const { doc } = TORV.App;
      doc.select([doc.add(r as never).id]);
    },
    { ...cuadro('ejercicio'), x: 76, y: 76, cuadro: { tipo: 'ejercicio' } },
  );
  const pide = () =>
    page.locator('.torv-cq-txt').evaluate((titulo) => getComputedStyle(titulo, '::before').content !== 'none');
  expect(await pide()).toBe(true);
  await page.emulateMedia({ media: 'print' });
  const enPapel = await pide();
  await page.emulateMedia({ media: null });
  expect(enPapel).toBe(false);
});

/** Runs in the page: what a teacher would not hand out, in words. */
function revisa({
  alto,
  margen,
  hay: [cuales, cuantos],
}: {
  alto: number;
  margen: number;
  hay: Hoja['hay'];
}): string[] {
  const { paper, layer } = TORV.App.sheet.els;
  const papel = paper.getBoundingClientRect();
  const z = papel.width / paper.offsetWidth;
  const faltas: string[] = [];
  const seVe = (n: Element): boolean =>
    n.checkVisibility({ visibilityProperty: true, opacityProperty: true }) && n.getBoundingClientRect().height > 0;

  const cosas: { que: string; k: number; y: number; fin: number; titulo: boolean }[] = [];
  const mira = (que: string, cajas: Iterable<DOMRect>, titulo = false): void => {
    for (const c of cajas) {
      if (c.width < 2 || c.height < 2) continue;
      const [y, fin] = [(c.top - papel.top) / z, (c.bottom - papel.top) / z];
      const k = Math.floor((y + 1) / alto);
      const arriba = k > 0 ? margen : 0;
      if (y - k * alto < arriba - 4 || fin - k * alto > alto - margen + 4) faltas.push(`en el margen: ${que}`);
      if (c.left < papel.left || c.right > papel.right) faltas.push(`fuera del papel: ${que}`);
      cosas.push({ que, k, y, fin, titulo });
    }
  };
  const rango = document.createRange();
  const textos = document.createTreeWalker(layer, NodeFilter.SHOW_TEXT);
  for (let n = textos.nextNode(); n; n = textos.nextNode()) {
    const dueno = n.parentElement!;
    if (!n.textContent!.trim() || !seVe(dueno) || dueno.closest('svg, math, .katex-mathml')) continue;
    rango.selectNodeContents(n);
    mira(n.textContent!.slice(0, 30), rango.getClientRects(), !!dueno.closest('h1, h2, h3'));
  }
  for (const n of layer.querySelectorAll('svg, canvas, img')) {
    if (seVe(n) && !n.closest('.katex'))
      mira(n.getAttribute('class') ?? n.tagName, [(n.closest('.torv-cir-lienzo') ?? n).getBoundingClientRect()]);
  }

  for (const t of cosas.filter((c) => c.titulo)) {
    const sigue = cosas.filter((c) => c.y > t.fin - 4).sort((a, b) => a.y - b.y)[0];
    if (sigue && sigue.k !== t.k) faltas.push(`título solo: ${t.que}`);
  }
  const hay = [...layer.querySelectorAll(cuales)].filter(seVe).length;
  if (hay !== cuantos) faltas.push(`${hay} de ${cuantos} ${cuales}`);
  // a laboratory's results can be pressed, and say something all the same
  for (const b of layer.querySelectorAll('button:not(.torv-lab-chip, [role="tab"])')) {
    if (seVe(b) && b.textContent!.trim()) faltas.push(`botón: ${b.textContent}`);
  }
  const cajas = [...layer.querySelectorAll(':scope > .torv-region')].filter(seVe).map((r) => r.getBoundingClientRect());
  for (const [i, a] of cajas.entries()) {
    for (const b of cajas.slice(i + 1)) {
      const [w, h] = [
        Math.min(a.right, b.right) - Math.max(a.left, b.left),
        Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top),
      ];
      if (w > 4 * z && h > 4 * z) faltas.push(`una sobre otra, ${Math.round(h / z)} px`);
    }
  }
  return faltas;
}
