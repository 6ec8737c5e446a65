import { expect, test, vi } from 'vitest';
import { trasMedir } from '../../../tools/fotogramas';
import { paraElReloj, pasan } from '../../../tools/reloj';
import { Document } from '../../core/documento';
import { enSuTurno } from '../../regions/base/turno';
import { banco } from './banco.prueba';

const { doc, pon } = banco();

test('a sheet is opened as it stood: what waits for its turn to be shown gives back no room', async () => {
  paraElReloj(['setTimeout', 'clearTimeout', 'performance']);
  // time begins anew for whoever asks when a hand has rested
  document.dispatchEvent(new PointerEvent('pointerup'));
  const [a, b] = [pon({ x: 60, y: 60 }), pon({ x: 60, y: 200 })];
  doc.resize(a.id, 120, 300);
  doc.apartaDebajo(a);
  const abajo = b.y;
  const guardada = doc.serialize();
  guardada.regions.find(({ id }) => id === a.id)!.h = 48;
  doc.load(guardada);
  const sitio = (): number => doc.regions.get(b.id)!.y;
  await trasMedir();
  enSuTurno(Object.assign(doc.regions.get(a.id)!, { _paint: () => {} }));
  vi.advanceTimersByTime(1000);
  expect([abajo > 200, sitio()]).toEqual([true, abajo]);
  await trasMedir();
  await pasan(1000);
  expect(sitio()).toBe(200);
});

test('a region whose code came after the sheet gives back its room too', async () => {
  paraElReloj(['setTimeout', 'clearTimeout', 'performance']);
  document.dispatchEvent(new PointerEvent('pointerup'));
  Document.registraPendiente('lenta', () => new Promise<void>(() => {}), 'Lenta');
  const [a, b] = [pon({ x: 360, y: 60 }), pon({ x: 360, y: 200 })];
  doc.resize(a.id, 120, 300);
  doc.apartaDebajo(a);
  const guardada = doc.serialize();
  guardada.regions.find(({ id }) => id === a.id)!.type = 'lenta';
  doc.load(guardada);
  await trasMedir();
  Document.register('lenta', a.constructor as never);
  doc.reemplazaPendientes('lenta');
  await trasMedir();
  doc.resize(a.id, 120, 48, true);
  await trasMedir();
  await pasan(1000);
  expect(doc.regions.get(b.id)!.y).toBe(200);
});
