import '../../css/tokens.css';
import '../../css/base.css';
import './estilo.css';
import { beforeEach, expect, test, vi } from 'vitest';
import { Document } from '../../core/documento';
import { el } from '../../kits/dom';
import { importa } from '../../math/documentos/imagen';
import { TORV } from '../../torv';
import type { ImageRegion } from '.';
import '.';

let doc: Document;
let avisos: string[];

beforeEach(() => {
  const papel = el('div', { style: { position: 'relative', width: '816px', height: '1056px' } });
  document.body.replaceChildren(papel);
  doc = new Document({ layer: papel });
  avisos = [];
  TORV.App = { toast: (texto: string) => avisos.push(texto) } as unknown as typeof TORV.App;
});

/** A drawing of a size, with a blue box in the middle of a white ground. */
async function archivo(w: number, h: number, tipo: string, margen = 0): Promise<File> {
  const canvas = el('canvas', { width: w, height: h });
  const ctx = canvas.getContext('2d')!;
  ctx.fillStyle = '#fff';
  ctx.fillRect(0, 0, w, h);
  ctx.fillStyle = '#15c';
  ctx.fillRect(margen, margen, w - 2 * margen, h - 2 * margen);
  const blob = await new Promise<Blob | null>((listo) => canvas.toBlob(listo, tipo));
  return new File([blob!], 'a', { type: tipo });
}

test('files come in smaller, without margins, as what they are', async () => {
  expect(await importa(await archivo(400, 300, 'image/png', 50))).toMatchObject({
    src: expect.stringMatching(/^data:image\/png/),
    w: 300,
    h: 200,
    recortada: true,
    reducida: false,
  });
  expect(await importa(await archivo(3200, 2400, 'image/jpeg'))).toMatchObject({
    src: expect.stringMatching(/^data:image\/jpeg/),
    w: 1600,
    h: 1200,
    recortada: false,
    reducida: true,
  });
  const dibujo = '<svg xmlns="http://www.w3.org/2000/svg" width="40" height="20"/>';
  const vector = await importa(new File([dibujo], 'a.svg', { type: 'image/svg+xml' }));
  expect([atob(vector.src.split(',')[1]!), vector.w, vector.h]).toEqual([dibujo, 40, 20]);
  expect(avisos).toEqual([
    'Imagen: se quitaron los márgenes vacíos.',
    'Imagen: se redujo a 1600 px de lado para no inflar el archivo.',
  ]);
});

test('what cannot come in is refused in words', async () => {
  const casos: [File, string][] = [
    [new File(['x'], 'a.txt', { type: 'text/plain' }), 'El archivo no es una imagen.'],
    [new File(['x'], 'a.png', { type: 'image/png' }), 'El navegador no pudo abrir esa imagen.'],
    [
      new File([new Uint8Array(40 * 1_048_576 + 1)], 'a.png', { type: 'image/png' }),
      'La imagen pesa 40 MB y el tope es 40 MB. Redúcela antes (por ejemplo, en Paint: Cambiar tamaño).',
    ],
    [await archivo(10_000, 5001, 'image/png'), 'La imagen tiene 50 megapíxeles y el tope es 50. Redúcela antes.'],
    [await archivo(8000, 1, 'image/png'), 'La imagen es una tira demasiado delgada para verse. Recórtala antes.'],
  ];
  for (const [file, mensaje] of casos) await expect(importa(file), mensaje).rejects.toThrow(mensaje);
});

const SRC = 'data:image/svg+xml,%3Csvg xmlns="http://www.w3.org/2000/svg" width="40" height="20"/%3E';
const pon = (datos: object): ImageRegion => doc.add({ type: 'image', x: 100, y: 0, src: SRC, ...datos }) as ImageRegion;

test('a new box has the proportion of its picture', () => {
  const casos: [number | string, number | string, number, number][] = [
    [1600, 1200, 368, 278],
    [16, 16, 48, 48],
    [0, 0, 368, 278],
    [10, 1600, 48, 1608],
    ['ancho', 5, 368, 278],
  ];
  for (const [nw, nh, w, h] of casos) expect([pon({ nw, nh }).w, pon({ nw, nh }).h], `${nw}`).toEqual([w, h]);
  expect(pon({ src: 'https://ejemplo.org/a.png', alt: null }).data).toMatchObject({ src: '', alt: '' });
});

test('it fills its box, and never goes past the margin of the page', async () => {
  const r = pon({ nw: 1600, nh: 800 });
  await vi.waitFor(() => expect(r.el!.querySelector('img')!.style.width).toBe('360px'));
  TORV.Pagina = { margenesPx: () => ({ der: 94 }) } as unknown as typeof TORV.Pagina;
  const natural = r.contextActions().at(-1);
  if (natural && 'run' in natural) natural.run?.();
  expect([r.w, r.h]).toEqual([622, 315]);
  expect(r.el!.querySelector('img')!.style.width).toBe('614px');
});

test('another picture keeps the width, in one step', async () => {
  const r = pon({ nw: 400, nh: 200 });
  await r.llena(await archivo(100, 200, 'image/png'));
  expect([r.w, r.h, r.data.nw, r.data.nh]).toEqual([368, 728, 100, 200]);
  doc.history.undo();
  expect([r.h, r.data.src]).toEqual([188, SRC]);
});
