import { afterEach, expect, test, vi } from 'vitest';
import '../../css/index.css';
import { el, oyentes } from '../../kits/dom';
import { ponEncima } from './encima';
import { creaCapa } from './incrustada';

afterEach(() => vi.restoreAllMocks());

test('in Safari a page lies over the enlarged paper, where its region is, and comes back when that one goes', async () => {
  vi.spyOn(navigator, 'vendor', 'get').mockReturnValue('Apple Computer, Inc.');
  const marco = el('iframe', { style: { border: '0' } });
  const capa = creaCapa('');
  const hueco = el('div', { style: { position: 'relative', width: '200px', height: '100px' } }, marco, capa.el);
  const region = el('div', { class: 'torv-region', style: { position: 'absolute', left: '30px', top: '40px' } }, hueco);
  const zoom = el('div', { class: 'torv-zoom', style: { transformOrigin: '0 0', transform: 'scale(1.5)' } }, region);
  document.body.append(el('div', { style: { position: 'relative' } }, zoom));
  const vida = oyentes();
  ponEncima(marco, hueco, vida);
  const juntos = (): Promise<void> =>
    vi.waitFor(() => {
      const [a, b] = [marco, hueco].map((n) => n.getBoundingClientRect());
      for (const k of ['x', 'y', 'width', 'height'] as const) expect(a![k]).toBeCloseTo(b![k], 1);
    });
  expect(zoom.contains(marco)).toBe(false);
  await juntos();
  expect(marco.style.pointerEvents).toBe('none');
  region.style.left = '90px';
  await juntos();
  zoom.style.transform = 'scale(0.8)';
  await juntos();
  hueco.style.height = '160px';
  await juntos();
  capa.muestra(false);
  await vi.waitFor(() => expect(marco.style.pointerEvents).toBe(''));
  vida.termina();
  expect(marco.parentElement).toBe(hueco);
});
