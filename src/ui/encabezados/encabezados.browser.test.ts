import { beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import type { Hf, Zona } from '../../core/ajenos';
import '../../math/textos/encabezado-adornos';
import '../../regions/text/kit';
import { registra } from '../../torv';
import { nuevo } from '../app/ciclo';
import { Pagina } from '../pagina';
import { banco } from '../sheet/banco.prueba';
import { Encabezados } from '.';
import { abierta } from './editor/estado';
import { aSymbol, formato } from './editor/formato';
import { invaden } from './encaja';
import { formatoPropio, offsets, pintaTrozos, ponOffsets, trozosCrudos } from './letras';
import { reduceLogo } from './logo';
import { Motor } from './motor';

const { doc, hoja, els, app, dicho, menus, pon, pasos } = banco();
registra('App', Object.assign(app, { sheet: hoja }));
// the whole module, as once it has come
Encabezados.editar('enc', 0, 'izq');
await vi.waitFor(() => expect(abierta.ed).not.toBeNull(), { timeout: 20_000 });

const hf = (): Hf | undefined => Pagina.get().hf;
const bandas = (): string[] =>
  [...els.cuts.querySelectorAll<HTMLElement>('.torv-hf')].map(
    (n) => `${n.dataset.lugar}${n.dataset.k} ${n.textContent}`,
  );
const zona = (z: Zona): HTMLElement => abierta.ed!.zonas[z];
const abre = (lugar: 'enc' | 'pie' = 'enc', k = 0, z: Zona = 'izq'): boolean => Encabezados.editar(lugar, k, z);

beforeEach(() => {
  Encabezados.cierra({ descartar: true });
  doc.load({ formato: 'torv-1', title: 'Taller 3', meta: { page: 'carta' }, regions: [] });
  hoja.refreshView();
  dicho.length = 0;
  menus.length = 0;
});

test('a sheet without a record has its plain numbers; with one, the bands of each page', () => {
  pon({ y: 1200 });
  hoja.fitPages();
  expect([bandas(), els.cuts.querySelectorAll('.torv-pagenum').length]).toEqual([[], 2]);
  Pagina.set({ hf: { diseno: 'hojas', enc: { izq: '{título}' }, primera: true } as Hf });
  expect(bandas()).toEqual(['enc1 Taller 3', 'pie1 2 de 2']);
  expect(els.cuts.querySelectorAll('.torv-pagenum, .torv-hf-adorno svg')).toHaveLength(2);
  const igual = els.cuts.querySelector('[data-lugar="enc"]');
  pon({ y: 300 });
  hoja.fitPages();
  expect(els.cuts.querySelector('[data-lugar="enc"]')).toBe(igual);
  Pagina.set({ hf: { diseno: 'sencillo', num: { activo: false } } as Hf });
  expect([bandas(), els.cuts.querySelectorAll('.torv-pagenum').length]).toEqual([[], 0]);
});

test('a long text leaves the number of its page in sight, and its letters when somebody writes them', async () => {
  const largo =
    'Movimiento rectilíneo uniformemente acelerado y caída libre de los cuerpos en el aire y en el vacío, con gráficas';
  Pagina.set({ hf: { enc: { der: largo }, num: { donde: 'enc', alinea: 'der' } } as Hf });
  const caja = els.cuts.querySelector('.is-der')!;
  const [texto, numero] = caja.children as unknown as [HTMLElement, HTMLElement];
  expect([texto.textContent, numero.textContent]).toEqual([largo, '   1 de 1']);
  expect(texto.scrollWidth).toBeGreaterThan(texto.clientWidth);
  const derecha = (n: Element): number => n.getBoundingClientRect().right;
  expect(derecha(numero)).toBeLessThanOrEqual(derecha(caja) + 1);
  abre('enc', 0, 'der');
  expect(zona('der').parentElement!.textContent).toBe(`${largo}1 de 1`);
  await userEvent.keyboard('{End} y más');
  expect(zona('der').scrollLeft).toBeGreaterThan(0);
});

test.each([
  ['Institución Educativa San José de Calasanz', 'Física 10.º', 'Prof. Marta Ñáñez'],
  ['Institución Educativa Distrital San José de Calasanz, sede B', '', 'Taller 3'],
  ['Física', 'Institución Educativa Distrital Técnica San José de Calasanz', 'Taller 3'],
])('no text is cut while there is room beside another: %s, %s, %s', (izq, centro, der) => {
  Pagina.set({ hf: { enc: { izq, centro, der } } as Hf });
  const cortados = (): string[] =>
    [...els.cuts.querySelectorAll('.is-enc .torv-hf-t')]
      .filter((t) => t.scrollWidth > t.clientWidth)
      .map((t) => t.textContent!);
  expect(cortados()).toEqual([]);
  abre();
  expect(cortados()).toEqual([]);
});

test('what is typed becomes one step; leaving without typing leaves no trace', async () => {
  abre();
  await userEvent.keyboard('{Escape}');
  expect([hf(), pasos()]).toEqual([undefined, []]);
  abre();
  await userEvent.keyboard('Colegio{Tab}{Tab}10.° B{Enter}');
  expect([hf()?.enc, pasos()]).toEqual([{ izq: 'Colegio', centro: '', der: '10.° B' }, ['Escribir en el encabezado']]);
  doc.history.undo();
  expect(hf()).toBeUndefined();
  doc.history.redo();
  abre('enc', 0, 'der');
  await userEvent.keyboard('{Escape}');
  expect(pasos()).toHaveLength(1);
});

test('saving takes in what is being written, and a sheet opened meanwhile gets nothing of it', async () => {
  abre();
  await userEvent.keyboard('a medias');
  Encabezados.asienta();
  expect([hf()?.enc.izq, pasos(), abierta.ed !== null]).toEqual(['a medias', [], true]);
  await userEvent.keyboard(' más{Escape}');
  expect([hf()?.enc.izq, pasos().length]).toEqual(['a medias más', 1]);
  doc.history.undo();
  expect(hf()).toBeUndefined();
  abre();
  await userEvent.keyboard('de la otra');
  doc.load({ formato: 'torv-1', title: 'x', meta: { page: 'carta' }, regions: [] });
  expect([abierta.ed, hf()]).toEqual([null, undefined]);
});

test('no letter is lost: a word takes a format, more runs than are stored, and texts that are too long', async () => {
  abre();
  await userEvent.keyboard('Taller uno');
  ponOffsets(zona('izq'), 2, 2);
  formato('b');
  expect(trozosCrudos(zona('izq'))).toEqual([{ t: 'Taller', b: 1 }, { t: ' uno' }]);
  pintaTrozos(
    zona('izq'),
    Array.from({ length: 60 }, (_, k) => ({ t: 'ab', ...(k % 2 && { i: 1 as const }) })),
  );
  ponOffsets(zona('izq'), 0, 2);
  formato('u');
  expect(zona('izq').textContent).toBe('ab'.repeat(60));
  pintaTrozos(zona('izq'), [{ t: 'x'.repeat(199) }]);
  ponOffsets(zona('izq'), 199, 199);
  await userEvent.keyboard('yz');
  expect([zona('izq').textContent!.length, dicho.length]).toEqual([200, 1]);
});

test('a format waits at the caret, and letters typed over others take theirs', async () => {
  abre();
  await userEvent.keyboard('uno ');
  formato({ c: '#ff0000' });
  await userEvent.keyboard('dos');
  expect(trozosCrudos(zona('izq'))).toEqual([{ t: 'uno ' }, { t: 'dos', c: '#ff0000' }]);
  ponOffsets(zona('izq'), 4, 7);
  await userEvent.keyboard('tres');
  expect(trozosCrudos(zona('izq'))).toEqual([{ t: 'uno ' }, { t: 'tres', c: '#ff0000' }]);
  ponOffsets(zona('izq'), 4, 8);
  await userEvent.keyboard('{Delete}x');
  expect(trozosCrudos(zona('izq'))).toEqual([{ t: 'uno ' }, { t: 'x', c: '#ff0000' }]);
});

test('of lowered and raised letters, those asked for last are typed', async () => {
  abre();
  await userEvent.keyboard('x');
  for (const [orden, letra] of [
    ['sub', '1'],
    ['sup', '2'],
    ['sub', '3'],
  ] as const) {
    formato(orden);
    await userEvent.keyboard(letra);
  }
  expect(trozosCrudos(zona('izq'))).toEqual([{ t: 'x' }, { t: '1', sub: 1 }, { t: '2', sup: 1 }, { t: '3', sub: 1 }]);
});

test.each([
  ['=', 'Equal', false, 'sub'],
  ['+', 'Equal', true, 'sup'],
  ['=', 'Digit0', true, 'sub'],
  ['*', 'BracketRight', true, 'sup'],
  ['*', 'NumpadMultiply', true, undefined],
])('Ctrl with %s of %s, on a Spanish keyboard too', (key, code, shiftKey, marca) => {
  abre();
  pintaTrozos(zona('izq'), [{ t: 'x2' }]);
  ponOffsets(zona('izq'), 1, 2);
  zona('izq').dispatchEvent(new KeyboardEvent('keydown', { key, code, shiftKey, ctrlKey: true, bubbles: true }));
  expect(trozosCrudos(zona('izq')).at(-1)).toEqual(marca ? { t: '2', [marca]: 1 } : { t: 'x2' });
});

test('the Symbol font is real Greek letters, and leaves fields alone', () => {
  abre();
  pintaTrozos(zona('izq'), [{ t: 'a b', b: 1 }, { t: ' {fecha} c' }]);
  aSymbol({ t: zona('izq'), a: 0, b: 13 });
  expect(trozosCrudos(zona('izq'))).toEqual([{ t: 'α β', b: 1 }, { t: ' {fecha} χ' }]);
});

test('on even pages the zones are those of the other side', async () => {
  pon({ y: 1300 });
  Pagina.set({ hf: { espejo: true, enc: { izq: 'A', der: 'B' } } as Hf });
  abre('enc', 1, 'izq');
  expect(zona('izq').textContent).toBe('B');
  await userEvent.keyboard('!{Enter}');
  expect(hf()?.enc).toEqual({ izq: 'A', centro: '', der: 'B!' });
});

test.each([
  ['<span style="font-weight:500">x</span>', { b: 0 }],
  ['<span style="font-weight:600">x</span>', { b: 1 }],
  ['<font color="#ABC">x</font>', { c: '#aabbcc' }],
  ['<span style="background:rgba(0,0,0,0.02)">x</span>', {}],
  ['<sup data-z="20" style="font-size:14.4px">x</sup>', { sup: 1, z: 20 }],
  ['<span style="font-family:Arial">x</span>', {}],
])('reads %s', (html, f) => {
  const n = document.createElement('p');
  n.innerHTML = html;
  expect(formatoPropio(n.firstElementChild as HTMLElement, {})).toEqual(f);
});

test('letters are counted across runs', () => {
  abre();
  pintaTrozos(zona('izq'), [{ t: 'ab' }, { t: 'cd', b: 1 }, { t: 'ef' }]);
  for (const [a, b] of [
    [0, 6],
    [2, 4],
    [3, 3],
  ] as const) {
    ponOffsets(zona('izq'), a, b);
    expect(offsets(zona('izq'))).toEqual({ a, b });
  }
});

const dibujo = async (w: number, h: number, tipo = 'image/png'): Promise<File> => {
  const lienzo = Object.assign(document.createElement('canvas'), { width: w, height: h });
  lienzo.getContext('2d')!.fillRect(0, 0, w / 2, h);
  const datos = await new Promise<Blob | null>((listo) => lienzo.toBlob(listo, tipo));
  return new File([datos!], 'logo', { type: tipo });
};
const svg = (marco: string): File =>
  new File([`<svg xmlns="http://www.w3.org/2000/svg" ${marco}><path d="M0 0h9v9z"/></svg>`], 'escudo.SVG');

test.each([
  ['a photo', () => dibujo(2000, 1000), [480, 240]],
  ['a wide one', () => dibujo(3000, 500), [720, 120]],
  ['a small one', () => dibujo(100, 50), [100, 50]],
  ['a drawing', async () => svg('width="100" height="50"'), [480, 240]],
])('%s becomes a logo', async (_, archivo, medidas) => {
  const img = new Image();
  img.src = await reduceLogo(await archivo());
  await img.decode();
  expect([img.naturalWidth, img.naturalHeight]).toEqual(medidas);
});

test('what is no picture is refused in words', async () => {
  await expect(reduceLogo(new File(['x'], 'a.bmp', { type: 'image/bmp' }))).rejects.toThrow('PNG, JPEG');
  await expect(reduceLogo(new File(['x'], 'a.png', { type: 'image/png' }))).rejects.toThrow('no se pudo abrir');
});

test('the number goes where the menu says, and away again', () => {
  Encabezados.menuNumero(0, 0);
  const elige = (rotulo: string): void => {
    const opcion = menus.at(-1)!.find((o) => !o.sep && o.label.startsWith(rotulo));
    if (opcion && !opcion.sep) opcion.run?.();
  };
  elige('Abajo, por fuera');
  expect(hf()).toMatchObject({ diseno: 'sencillo', num: { donde: 'pie', alinea: 'exterior', activo: true } });
  Encabezados.menuNumero(0, 0);
  elige('Quitar');
  expect([hf()?.num.activo, Pagina.get().numeracion, pasos()]).toEqual([
    false,
    false,
    ['Número de página', 'Quitar los números'],
  ]);
});

test('a new sheet waits for its first line below where a header would be', async () => {
  hoja.setCrosshair(300, 20);
  await nuevo(Object.assign(app, { _confirmDiscard: () => true, cambiaHoja: doc.load.bind(doc) }) as never);
  const { x } = pon({ ...hoja.insertPoint() });
  Pagina.set({ hf: { enc: { izq: 'Física' } } as Hf });
  expect([x, invaden(hoja)]).toEqual([Pagina.margenesPx().izq, 0]);
});

test('regions leave the bands in one step, with what lies on them', () => {
  Pagina.set({ hf: {} as Hf });
  const cajas = [pon({ y: 20 }), pon({ y: 1000, x: 300 })];
  expect(Motor.encajar(hoja)).toMatchObject({ movidas: 2, altas: 0 });
  expect([cajas.map((r) => r.y), pasos().at(-1)]).toEqual([[110, 1166], 'Encajar en las páginas']);
  expect(Motor.encajar(hoja).movidas).toBe(0);
  expect(dicho).toEqual([expect.stringContaining('2 regiones movidas'), expect.stringContaining('Ya estaba')]);
  Pagina.set({ margenes: { arriba: 100, abajo: 100 }, tamano: 'a5', orientacion: 'apaisada' });
  expect(Motor.encajar(hoja).movidas).toBe(0);
  expect(dicho.at(-1)).toContain('márgenes');
});
