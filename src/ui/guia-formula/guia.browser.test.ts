import 'katex/dist/katex.min.css';
import '../../css/tokens.css';
import './estilo.css';
import { beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { ajustaCampo, type Campo, cargaCampo, enfocaCampo, ponValor } from '../../kits/campo';
import { el } from '../../kits/dom';
import { GuiaFormula } from '.';

let mf: Campo;
const escapes = vi.fn();

beforeAll(async () => {
  await cargaCampo();
  mf = el('math-field') as Campo;
  ajustaCampo(mf);
  mf.addEventListener('keydown', (ev) => ev.key === 'Escape' && escapes(), { capture: true });
  const region = el('div', { class: 'torv-region', style: { position: 'absolute', left: '40px', top: '60px' } }, mf);
  document.body.replaceChildren(region, el('button', { id: 'otro' }, 'otro'));
  GuiaFormula.sigue({ activeMathField: () => mf });
});

const guia = (): HTMLElement => document.querySelector('.torv-guia')!;
const dice = (): string => (guia().hidden ? '' : guia().textContent);
const espera = (texto: string) => vi.waitFor(() => expect(dice()).toBe(texto));

test('the guide comes at a pause, beside the formula, and leaves with an Escape of its own', async () => {
  enfocaCampo(mf);
  // how long a busy machine takes for three keys is no pause
  vi.useFakeTimers({ toFake: ['Date'] });
  onTestFinished(() => void vi.useRealTimers());
  await userEvent.keyboard('1/x');
  expect(dice()).toBe('');
  vi.useRealTimers();
  await espera('fórmula›fracción denominador');
  const [g, campo] = [guia().getBoundingClientRect(), mf.getBoundingClientRect()];
  expect(g.top >= campo.bottom || g.left >= campo.right).toBe(true);
  await userEvent.keyboard('{Escape}');
  expect([dice(), escapes.mock.calls.length]).toEqual(['', 0]);
  await userEvent.keyboard('{Escape}');
  expect(escapes).toHaveBeenCalledTimes(1);
  await userEvent.click(document.querySelector('#otro')!);
  enfocaCampo(mf);
  await espera('fórmula›fracción denominador');
});

test('among lines on all sides it stands where it covers none', async () => {
  await page.viewport(1000, 700);
  const lineas = [
    [40, 0],
    [40, 130],
    [200, 60],
  ].map(([left, top]) =>
    el('div', {
      class: 'torv-region',
      style: { position: 'absolute', left: `${left}px`, top: `${top}px`, width: '700px', height: '50px' },
    }),
  );
  const capa = el('div', { class: 'torv-layer' }, ...lineas);
  document.body.append(capa);
  onTestFinished(() => capa.remove());
  // somewhere else, so that the guide looks for a place again
  mf.closest<HTMLElement>('.torv-region')!.style.left = '44px';
  const tapadas = (): number => {
    const g = guia().getBoundingClientRect();
    return lineas.map((n) => n.getBoundingClientRect()).filter((c) => g.top < c.bottom && c.top < g.bottom).length;
  };
  await vi.waitFor(() => expect([guia().hidden, tapadas()]).toEqual([false, 0]));
});

test('its buttons go to the holes, and the focus stays in the formula', async () => {
  ponValor(mf, String.raw`\int_{\placeholder{}}^{\placeholder{}}\placeholder{}\,dx`);
  mf.position = 0;
  await espera('fórmula· el cursor está en el nivel principalfaltan 3 huecos:123');
  await userEvent.click(document.querySelector('[title^="Ir al hueco 3"]')!);
  await userEvent.keyboard('t');
  expect(mf.value).toBe(String.raw`\int_{\placeholder{}}^{\placeholder{}}t\,dx`);
  await espera('fórmula›integral integrandofaltan 2 huecos:12');
});

test('once switched off it stays away until it is asked for again', async () => {
  await userEvent.click(document.querySelector('[aria-label="Ocultar la guía"]')!);
  expect([dice(), GuiaFormula.apagada, localStorage.getItem('torv-guia-apagada')]).toEqual(['', true, '1']);
  GuiaFormula.apagada = false;
  await espera('fórmula›integral integrandofaltan 2 huecos:12');
});
