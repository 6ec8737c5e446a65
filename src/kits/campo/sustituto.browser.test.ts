import 'katex/dist/katex.min.css';
import './estilo.css';
import { beforeAll, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { type CampoPerezoso, campoPerezoso, cargaCampo, redondeaTex } from '.';

const r = String.raw;
const fotograma = (): Promise<unknown> => new Promise((listo) => requestAnimationFrame(() => setTimeout(listo)));

/** A formula on a line of its own, with a line below. */
function escribe(latex: string): { campo: CampoPerezoso; caja(): DOMRect; debajo(): number } {
  const campo = campoPerezoso(latex);
  const linea = document.createElement('div');
  const siguiente = document.createElement('div');
  linea.className = 'torv-math';
  linea.style.font = '18px serif';
  linea.append(campo.el);
  document.body.replaceChildren(linea, siguiente);
  const caja = (): DOMRect => campo.el.querySelector(':scope > :not([hidden])')!.getBoundingClientRect();
  return { campo, caja, debajo: () => siguiente.getBoundingClientRect().top };
}

beforeAll(async () => {
  await cargaCampo();
  await document.fonts.ready;
});

test.each([
  r`v_0\coloneq\frac{3m}{s}`,
  r`\frac{-b+\sqrt{b^2-4ac}}{2a}=`,
  r`A\operatorname{sen}\left(\omega t+\phi\right)`,
  r`\cos^2\left(x\right)+y^{\doubleprime}`,
  r`\sum_{k=1}^{10}k^2`,
  r`\begin{pmatrix}1 & 2\\ 3 & 4\end{pmatrix}`,
  r`e^{-\frac{t}{\tau}}`,
  r`2\sqrt{2}x+\frac{\sqrt{3}}{2}`,
  r`x\left(t\right)+2\left(a+b\right)^2c\cdot\left(1+\left|y\right|\right)`,
  r`\sqrt{\left(2gh\right)}+\frac{\left(a+b\right)}{\left(2a\right)}+e^{\left(-\frac{t}{\tau}\right)}`,
  r`f^{\left(4\right)}+x^{\left(\frac12\right)}+x^{\left(n+1\right)}\left(a\right)+\sqrt{\left(1{,}5\right)}`,
  'presión',
])('%s keeps its place when it becomes a field', async (latex) => {
  const { campo, caja, debajo } = escribe(latex);
  const antes = [caja().left, caja().top, caja().width, debajo()];
  campo.enfoca();
  await fotograma();
  const despues = [caja().left, caja().top, caja().width, debajo()];
  despues.forEach((valor, i) => {
    expect(Math.abs(valor - antes[i]!)).toBeLessThan(2.5);
  });
});

test('units are drawn upright in both, with air behind the number; a name that looks like one is not', async () => {
  const { campo, caja } = escribe(r`m\coloneq\sqrt{\frac{12m}{s^2}}+4k\Omega`);
  campo.redondea(new Set(['m', 's', 'kΩ']));
  const antes = [caja().left, caja().top, caja().width];
  const redondas = campo.el.querySelectorAll('.torv-unidad');
  expect([...redondas].map((l) => l.textContent)).toEqual(['s', 'm', 'k']);
  campo.enfoca();
  await fotograma();
  await fotograma();
  const enCampo = campo.mf.shadowRoot!.querySelectorAll('.ML__cmr');
  expect([...enCampo].map((l) => l.textContent.replace(/[^a-z]/g, '')).join('')).toBe('smk');
  const despues = [caja().left, caja().top, caja().width];
  despues.forEach((valor, i) => {
    expect(Math.abs(valor - antes[i]!)).toBeLessThan(2.5);
  });
  expect(campo.mf.value).toBe(r`m\coloneq\sqrt{\frac{12m}{s^2}}+4k\Omega`);
});

test('off the page and back, units are upright as before, and a root that nobody writes in is black', async () => {
  const { campo } = escribe(r`\sqrt{20m}`);
  campo.redondea(new Set(['m']));
  campo.enfoca();
  await fotograma();
  await userEvent.keyboard('{ArrowLeft}');
  const dentro = campo.mf.shadowRoot!;
  const color = (de: string): string => getComputedStyle(dentro.querySelector(de)!).color;
  await vi.waitFor(() => expect(color('.ML__sqrt-line')).not.toBe(color('.ML__cmr')));
  campo.mf.blur();
  await vi.waitFor(() => expect(color('.ML__sqrt-line')).toBe(color('.ML__cmr')));
  const linea = campo.el.parentElement!;
  campo.el.remove();
  await fotograma();
  linea.append(campo.el);
  await vi.waitFor(() => {
    const rectas = [...campo.mf.shadowRoot!.querySelectorAll('.ML__cmr')].map((l) => l.textContent);
    expect(rectas.join('')).toContain('m');
  });
});

test.each([
  [
    r`m\coloneq\sqrt{\frac{12m}{s^2}}+4k\Omega`,
    'm s kΩ',
    r`m\coloneq\sqrt{\frac{12\,\mathrm{m}}{\mathrm{s}^2}}+4\,\mathrm{k}\Omega`,
  ],
  [r`v_m=20km/h\cdot\text{km de }x`, 'km h m', r`v_m=20\,\mathrm{km}/\mathrm{h}\cdot\text{km de }x`],
  [
    r`\textcolor{red}{3kg}+5\mu F+2\,\mathrm{kg}m`,
    'kg μF m',
    r`\textcolor{red}{3\,\mathrm{kg}}+5\,\mathrm{\mu F}+2\,\mathrm{kg}\mathrm{m}`,
  ],
  ['2H_2O', 'H_ O', r`2\mathrm{H}_2\mathrm{O}`],
  [r`\begin{cases}mx&x<3m\end{cases}`, 'm', r`\begin{cases}mx&x<3\,\mathrm{m}\end{cases}`],
  ['a+b=', 'm', 'a+b='],
])('%s leaves with the units upright that the page shows so', (latex, unidades, sale) => {
  expect(redondeaTex(latex, new Set(unidades.split(' ')))).toBe(sale);
});

test('substances are drawn upright with their subscripts; the name V₁ is not the volt', async () => {
  const { campo } = escribe('V_1+H_2O+PbI_2');
  campo.redondea(new Set(['V', 'H_', 'O', 'PbI_', 'Pb', 'I_']));
  expect([...campo.el.querySelectorAll('.torv-unidad')].map((l) => l.textContent).join('')).toBe('HOPbI');
  campo.enfoca();
  await fotograma();
  await fotograma();
  const enCampo = [...campo.mf.shadowRoot!.querySelectorAll('.ML__cmr')];
  expect(enCampo.map((l) => l.textContent.replace(/[^a-z]/gi, '')).join('')).toBe('HOPbI');
});

test('what is typed before the new field is painted stands where the press was', async () => {
  const { campo } = escribe('abcd');
  const esperan: FrameRequestCallback[] = [];
  const reloj = vi.spyOn(window, 'requestAnimationFrame').mockImplementation((f) => esperan.push(f));
  await userEvent.click(campo.el.firstElementChild!, { position: { x: 2, y: 8 } });
  await userEvent.keyboard('12');
  reloj.mockRestore();
  for (const f of esperan) f(performance.now());
  await userEvent.keyboard('3');
  expect(campo.mf.value).toBe('123abcd');
});

test('nor does the press wait for it: an arrow starts from its place, and who went on elsewhere is not called back', async () => {
  const { campo } = escribe('abcd');
  const siguiente = document.createElement('input');
  document.body.append(siguiente);
  campo.el.addEventListener('keydown', ({ key }) => key === 'Enter' && siguiente.focus());
  const esperan: FrameRequestCallback[] = [];
  const reloj = vi.spyOn(window, 'requestAnimationFrame').mockImplementation((f) => esperan.push(f));
  await userEvent.click(campo.el.firstElementChild!, { position: { x: 12, y: 8 } });
  await userEvent.keyboard('{ArrowRight}1{Enter}2');
  reloj.mockRestore();
  for (const f of esperan) f(performance.now());
  await userEvent.keyboard('3');
  expect([campo.mf.value, siguiente.value]).toEqual(['ab1cd', '23']);
});

test('a double press that is over before the new field is painted chooses the whole number', async () => {
  const { campo, caja } = escribe('12{,}5');
  const esperan: FrameRequestCallback[] = [];
  const reloj = vi.spyOn(window, 'requestAnimationFrame').mockImplementation((f) => esperan.push(f));
  await userEvent.dblClick(campo.el.firstElementChild!, { position: { x: caja().width - 4, y: 8 } });
  reloj.mockRestore();
  for (const f of esperan) f(performance.now());
  await expect.poll(() => campo.mf.getValue(campo.mf.selection)).toBe('12{,}5');
});

test('a field that is left with its first key does not take the focus back', async () => {
  const { campo } = escribe('abcd');
  campo.el.addEventListener('keydown', () => campo.mf.blur());
  campo.enfoca();
  const tecla = new KeyboardEvent('keydown', { key: 'Escape', bubbles: true, composed: true });
  campo.mf.shadowRoot!.activeElement!.dispatchEvent(tecla);
  await fotograma();
  expect(document.activeElement).toBe(document.body);
});

test('a press makes the field, with the caret where the press was', async () => {
  const { campo, caja } = escribe('abcd');
  expect(campo.vivo).toBe(false);
  await userEvent.click(campo.el.firstElementChild!, { position: { x: caja().width / 2, y: caja().height / 2 } });
  await fotograma();
  await userEvent.keyboard('1');
  expect(campo.mf.value).toBe('ab1cd');
  campo.pon('x');
  expect(campo.mf.value).toBe('x');
});

test('a formula changed while somebody writes it leaves the caret where it was', async () => {
  const { campo } = escribe('');
  campo.enfoca('t=(2h');
  campo.pon(r`t\coloneq\left(2h\right)`);
  await userEvent.keyboard('3');
  expect(campo.mf.value).toBe(r`t\coloneq\left(2h3\right)`);
  // what stood behind the caret goes too, as with Ctrl+Z
  campo.pon(r`t\coloneq`);
  await userEvent.keyboard('3');
  expect(campo.mf.value).toBe(r`t\coloneq3`);
  // in the name, before the sign that changes
  campo.mf.value = 't=2h';
  campo.mf.position = 1;
  campo.pon(r`t\coloneq2h`);
  await userEvent.keyboard('3');
  expect(campo.mf.value).toBe(r`t3\coloneq2h`);
});

test('right below a fraction a press is not for its field', async () => {
  const { campo, caja } = escribe(r`\frac34`);
  campo.enfoca();
  await fotograma();
  const { left, width, bottom } = caja();
  const enCampo = (dy: number): boolean =>
    document.elementFromPoint(left + width / 2, bottom + dy)?.localName === 'math-field';
  expect([-2, 4].map(enCampo)).toEqual([true, false]);
});

test('a formula longer than its line is seen whole when it is left, and edited where it was', async () => {
  const { campo, caja } = escribe('a+b+c');
  campo.el.parentElement!.style.width = '140px';
  campo.enfoca('+d+e+f+g+h+i');
  await fotograma();
  const unRenglon = caja().height;
  campo.mf.blur();
  await fotograma();
  const compuesta = campo.el.querySelector('.torv-mf-fallback:not([hidden])')!;
  expect(compuesta.scrollWidth).toBeLessThanOrEqual(140);
  expect(caja().height).toBeGreaterThan(1.5 * unRenglon);
  await userEvent.click(compuesta, { position: { x: 3, y: 8 } });
  await fotograma();
  await userEvent.keyboard('1');
  expect(campo.mf.value).toBe('1a+b+c+d+e+f+g+h+i');
});

test('after a press shorter than a frame the mouse chooses nothing as it goes over the formula', async () => {
  const { campo } = escribe(r`12345678+23456789`);
  const ancho = campo.el.querySelector('.torv-mf-fallback')!.getBoundingClientRect().width;
  await userEvent.click(campo.el.querySelector('.torv-mf-fallback')!, { position: { x: ancho / 2, y: 8 } });
  await fotograma();
  for (const x of [ancho * 0.7, ancho * 0.9]) await userEvent.hover(campo.mf, { position: { x, y: 8 } });
  expect([campo.mf.selectionIsCollapsed, campo.mf.position]).toEqual([
    true,
    expect.toSatisfy((p: number) => p > 4 && p < 13),
  ]);
});
