import { expect, test } from 'vitest';
import { el, oyentes } from '../../kits/dom';
import { conDedos } from './dedos';

test('one finger turns the scene, two zoom it, and the package never hears of them', () => {
  const host = el('div', { style: { width: '200px', height: '200px' } });
  const dentro = el('div');
  host.append(dentro);
  document.body.replaceChildren(host);
  const hechos: string[] = [];
  const vida = oyentes();
  conDedos(host, vida, {
    orbita: (lado, arriba) => hechos.push(`${Math.sign(lado)} ${Math.sign(arriba)}`),
    acerca: (f) => hechos.push(`x${f}`),
  });
  dentro.addEventListener('touchstart', () => hechos.push('paquete'));
  const dedo = (tipo: string, pointerId: number, clientX: number, clientY = 50): boolean =>
    dentro.dispatchEvent(
      new PointerEvent(tipo, { pointerId, clientX, clientY, pointerType: 'touch', bubbles: true, cancelable: true }),
    );
  dentro.dispatchEvent(new Event('touchstart', { bubbles: true, cancelable: true }));
  dedo('pointerdown', 1, 50);
  dedo('pointermove', 1, 80, 70);
  dedo('pointerdown', 2, 100, 70);
  dedo('pointermove', 2, 120, 70);
  dedo('pointerup', 2, 120, 70);
  dedo('pointerup', 1, 80, 70);
  dedo('pointermove', 1, 90);
  expect(hechos).toEqual(['-1 1', 'x2']);
  vida.termina();
});
