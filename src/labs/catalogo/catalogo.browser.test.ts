import { expect, test } from 'vitest';
import '../../core/evaluador';
import { Document } from '../../core/documento';
import '.';
import { TARJETAS } from './tarjetas';

test('each laboratory arrives under the name and with the card that the page knows', async () => {
  expect(Document.laboratorios().map((l) => l.type)).toEqual(TARJETAS.map(([id]) => `lab-${id}`));
  for (const [id, tarjeta] of TARJETAS) {
    const tipo = `lab-${id}`;
    await Document.asegura(tipo);
    expect(Document.tarjetaDe(tipo), tipo).toEqual(tarjeta);
    const region = new Document().create({ type: tipo });
    expect(region.type).toBe(tipo);
  }
});
