import { getDocument } from 'pdfjs-dist/legacy/build/pdf.mjs';
import { expect, test } from 'vitest';
import { pdfDeFotos } from './pdf-fotos';

// one grey pixel
const JPEG = Uint8Array.from(
  atob(
    '/9j/4AAQSkZJRgABAQEASABIAAD/2wBDAP//////////////////////////////////////////////////////////////////////////////////////wAALCAABAAEBAREA/8QAFAABAAAAAAAAAAAAAAAAAAAACf/EABQQAQAAAAAAAAAAAAAAAAAAAAD/2gAIAQEAAD8AfwD/2Q==',
  ),
  (c) => c.charCodeAt(0),
);

test('another reader finds every page, its size and the title', async () => {
  const foto = { jpeg: JPEG, w: 1, h: 1, parte: 1 };
  const blob = pdfDeFotos([foto, { ...foto, parte: 0.5 }], { titulo: 'Óptica «1» Ω', ancho: 210, alto: 297 });
  const pdf = await getDocument({ data: new Uint8Array(await blob.arrayBuffer()), verbosity: 0 }).promise;
  const { info } = await pdf.getMetadata();
  const { view } = await pdf.getPage(2);
  expect([pdf.numPages, (info as { Title: string }).Title, view.map(Math.round)]).toEqual([
    2,
    'Óptica «1» Ω',
    [0, 0, 595, 842],
  ]);
});
