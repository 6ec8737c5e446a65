import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import '../../core/evaluador';
import { Document, type RegionRecord } from '../../core/documento';
import { el } from '../../kits/dom';
import '../../math/formulas/latex';
import '../math';
import type { TextRegion } from '.';
import '.';
import { otroTurno } from '../../../tools/fotogramas';
import { paraElReloj, pasan } from '../../../tools/reloj';
import { tecladoDeTelefono } from '../../../tools/telefono';
import { registra } from '../../torv';
import { aFormula } from './a-formula';

const telefono = tecladoDeTelefono(cdp);

let doc: Document;

beforeEach(() => {
  const capa = el('div', { style: { position: 'relative', width: '800px', height: '600px' } });
  // without a size of its own a box has no place behind it
  document.body.append(capa, el('style', null, '.torv-chk { display: inline-block; width: 1em; height: 1em }'));
  doc = new Document({ layer: capa });
});
afterEach(() => document.body.replaceChildren());

const pon = (registro: Partial<RegionRecord> = {}): TextRegion =>
  doc.add({ type: 'text', x: 10, y: 100, ...registro }) as unknown as TextRegion;
const etiquetas = (): string[] => doc.history.pila.map((c) => c.label);

/** Puts the caret after a piece of text, or chooses it. */
function cursor(r: TextRegion, texto: string, elige = false): void {
  const textos = document.createTreeWalker(r.cuerpo, NodeFilter.SHOW_TEXT);
  while (textos.nextNode()) {
    const t = textos.currentNode as Text;
    const i = t.data.indexOf(texto);
    if (i < 0) continue;
    r.cuerpo.focus();
    getSelection()?.setBaseAndExtent(t, elige ? i : i + texto.length, t, i + texto.length);
    return;
  }
  throw new Error(`no está «${texto}»`);
}
/** The text as it is saved, formulas in braces. */
const dice = (r: TextRegion): string =>
  r
    .htmlLimpio()
    .replace(/<span class="torv-tex"[^>]*>(.*?)<\/span>/g, '{$1}')
    .replaceAll('\u200B', '')
    .replaceAll('&nbsp;', ' ');

test('what is typed is one step, saved before it is made, and undone with the caret in its place', async () => {
  paraElReloj();
  const r = pon({ html: '<p>Una fuerza</p><p>fin</p>' });
  cursor(r, 'Una');
  await userEvent.keyboard('da');
  expect(doc.serialize().regions[0]!.html).toBe('<p>Unada fuerza</p><p>fin</p>');
  expect(r.data.html).toBe('<p>Una fuerza</p><p>fin</p>');
  await userEvent.keyboard('{Control>}z{/Control}');
  expect(dice(r)).toBe('<p>Una fuerza</p><p>fin</p>');
  await userEvent.keyboard('X');
  expect(dice(r)).toBe('<p>UnaX fuerza</p><p>fin</p>');
  r.commitNow();
  expect(etiquetas()).toEqual(['Insertar texto', 'Editar texto']);
});

test.each([
  ['Halla la veloz|{Backspace}{Backspace}|', '<p>Halla la velozX</p>'],
  ['uno{Enter}|dos|', '<p>uno</p><p>X</p>'],
  ['uno{Enter}|1. ', '<p>uno</p><p>1. X</p>'],
  ['1. uno{Enter}{Tab}|dos|', '<ol><li>uno<ol><li>X</li></ol></li></ol>'],
  ['uno{Shift>}{Enter}{/Shift}|dos|', '<p>uno<br>X</p>'],
  ['uno{Enter}dos|{Home}{Backspace}|', '<p>uno</p><p>Xdos</p>'],
  ['uno|{Home}{Delete}|', '<p>Xuno</p>'],
  ['uno|{Home}{Delete}|{Delete}|{Control>}z{/Control}|', '<p>Xuno</p>'],
  ['1. uno{Enter}{Tab}dos{ArrowUp}{End}|{Enter}|', '<ol><li>unoX<ol><li>dos</li></ol></li></ol>'],
])('after «%s» was undone one goes on where the change was', async (teclas, html) => {
  paraElReloj();
  const r = pon();
  r.focus();
  for (const seguidas of teclas.split('|')) {
    if (seguidas) await userEvent.keyboard(seguidas);
    r.commitNow();
  }
  await userEvent.keyboard('{Control>}z{/Control}X');
  expect(dice(r).replaceAll(' style="list-style-type:decimal;"', '')).toBe(html);
});

test('a word on its way from the keyboard of a phone is saved, and no hint lies under it', async () => {
  paraElReloj();
  const r = pon();
  const avisa = vi.fn();
  doc.on('change', avisa);
  r.cuerpo.focus();
  await telefono.compone('vel');
  await pasan(1000);
  expect([doc.serialize().regions[0]!.html, r.cuerpo.classList.contains('is-vacio')]).toEqual(['<p>vel</p>', false]);
  expect(avisa).toHaveBeenCalled();
  await telefono.escribe('velocidad media');
  r.commitNow();
  expect(dice(r)).toBe('<p>velocidad media</p>');
});

test.each([
  ['se', null, 'x'],
  ['s', null, 'xy'],
  ['se', 60, 'xy'],
] as const)('the handle «%s» of a text %s px high stretches %s', (asa, h, ejes) => {
  const r = pon({ html: 'hola', w: 200, h, altoFijo: true });
  r.onResizeStart(asa);
  expect(r.resizeAxes()).toBe(ejes);
  r.onResizeEnd();
  expect(r.resizeAxes()).toBe('xy');
});

test('the bar over chosen words goes when these are written over, and with the caret, also when the region is chosen as a whole', async () => {
  const r = pon({ html: 'hola' });
  const seVe = () => document.querySelector<HTMLElement>('.torv-tx-bar2')?.hidden === false;
  const elige = (texto: string): void => {
    cursor(r, texto, true);
    r.colocaBarra();
    expect(seVe()).toBe(true);
  };
  elige('hola');
  await userEvent.keyboard('ay');
  expect(seVe()).toBe(false);
  elige('ay');
  r.el!.focus();
  await vi.waitFor(() => expect([document.activeElement, seVe()]).toEqual([r.el, false]));
  expect(getSelection()!.toString()).toBe('');
});

test('words stay marked for the ribbon, and no longer once something else is chosen', async () => {
  paraElReloj();
  const [r, otra] = [pon({ html: 'hola' }), pon({ html: 'adiós', y: 200 })];
  cursor(r, 'hola', true);
  r.doc.select([r.id]);
  r.cuerpo.blur();
  await pasan(1000);
  expect(getSelection()!.toString()).toBe('hola');
  r.cuerpo.focus();
  cursor(r, 'hola', true);
  // as a finger does
  r.cuerpo.blur();
  r.doc.select([otra.id]);
  await vi.waitFor(() => expect(getSelection()!.toString()).toBe(''));
});

test('chosen as a whole, a text is read out as it stands, paragraph by paragraph', () => {
  const r = pon({ html: '<h1>Caída</h1><p>Desde 45 m</p>' });
  doc.select([r.id]);
  expect(r.el!.ariaLabel).toBe('Texto: Caída Desde 45 m');
});

test('entering and leaving a text is no writing: the steps to be made again stay', async () => {
  paraElReloj();
  const r = pon({ html: 'hola' });
  r.commit({ columnas: 2 });
  doc.history.undo();
  cursor(r, 'hola');
  r.cuerpo.blur();
  await pasan(1000);
  expect(doc.history.rehacer).toHaveLength(1);
  expect(doc.regions.size).toBe(1);
});

test.each([
  ['$x^2$, y', '<p>{x^2}, y</p>'],
  ['$ x$ y', '<p>$ x$ y</p>'],
  ['$9,8·x$ $(2,3)$', '<p>{9{,}8·x} {(2,3)}</p>'],
  ['$5.000$', '<p>$5.000$</p>'],
  ['de US$10 a US$20', '<p>de US$10 a US$20</p>'],
  ['# Ondas', '<h1>Ondas</h1>'],
  ['- uno{Enter}dos{Enter}{Enter}tres', '<ul><li>uno</li><li>dos</li></ul><p>tres</p>'],
  [
    '1. uno{Enter}{Tab}dos',
    '<ol style="list-style-type:decimal;"><li>uno<ol style="list-style-type:decimal;"><li>dos</li></ol></li></ol>',
  ],
  ['- $x$ y', '<ul><li>{x} y</li></ul>'],
  ['1) uno{Enter}2) dos', '<ol class="torv-li-paren"><li>uno</li><li>dos</li></ol>'],
  ['a) uno{Enter}b) c) dos', '<ol style="list-style-type:lower-alpha;"><li>uno</li><li>c) dos</li></ol>'],
  ['- uno{Enter}- dos', '<ul><li>uno</li><li>dos</li></ul>'],
  ['uno{Enter}1. {Backspace}dos', '<p>uno</p><p>dos</p>'],
  ['uno{Enter}[] a{Backspace}{Backspace}dos', '<p>uno</p><p>dos</p>'],
  [
    '[] uno{Enter}dos{Enter}{Enter}tres',
    '<ul class="torv-li-tarea"><li><span class="torv-chk" data-done="0"></span>uno</li><li><span class="torv-chk" data-done="0"></span>dos</li></ul><p>tres</p>',
  ],
])('typing «%s»', async (teclas, html) => {
  const r = pon();
  r.focus();
  await userEvent.keyboard(teclas.replaceAll('[', '[['));
  expect(dice(r).replaceAll(' style="list-style-type:disc;"', '')).toBe(html);
});

test.each([
  [
    String.raw`Fe^3++3OH^{-}\to Fe\left(OH\right)3`,
    String.raw`\mathrm{Fe}^{3+}+3\,\mathrm{OH}^{-}\to \mathrm{Fe}(\mathrm{OH})_3`,
  ],
  [String.raw`P_1V_1\to P_2V_2`, String.raw`P_1V_1\to P_2V_2`],
  [String.raw`P_2V_2\to P_3V_3`, String.raw`P_2V_2\to P_3V_3`],
])('the formula %s of the editor stands in a text as %s', async (latex, queda) => {
  registra('EditorFormula', { abre: async () => ({ latex, display: 'inline' }) } as never);
  const r = pon({ html: '<p>a</p>' });
  r.focus();
  r.pideFormula();
  await vi.waitFor(() => expect(dice(r)).toBe(`<p>a{${queda}}</p>`));
});

test('what a sign turned into goes back to the sign with one step', async () => {
  paraElReloj();
  const r = pon();
  r.focus();
  await userEvent.keyboard('a $x$');
  expect(dice(r)).toBe('<p>a {x}</p>');
  await userEvent.keyboard('{Control>}z{/Control}');
  expect(dice(r)).toBe('<p>a $x$</p>');
});

test('a formula goes with one Backspace, and the caret passes it with one arrow', async () => {
  const r = pon({ html: '<p>a <span class="torv-tex" data-latex="x">x</span>\u200B b</p>' });
  cursor(r, '\u200B');
  await userEvent.keyboard('{ArrowLeft}c');
  expect(dice(r)).toBe('<p>a c{x} b</p>');
  cursor(r, '\u200B');
  await userEvent.keyboard('{Backspace}d');
  expect(dice(r)).toBe('<p>a cd b</p>');
});

test('after a press on a formula one writes on the side that was pressed', async () => {
  const r = pon({ html: '<p>a <span class="torv-tex" data-latex="x+y+z+w">x</span>\u200B b</p>' });
  const formula = r.cuerpo.querySelector<HTMLElement>('.torv-tex')!;
  const { width, height } = formula.getBoundingClientRect();
  r.cuerpo.focus();
  await userEvent.click(formula, { position: { x: width - 4, y: height / 2 } });
  await otroTurno();
  await userEvent.keyboard('d');
  await userEvent.click(formula, { position: { x: 4, y: height / 2 } });
  await otroTurno();
  await userEvent.keyboard('c');
  expect(dice(r)).toBe('<p>a c{x+y+z+w}d b</p>');
});

test.each([
  ['left', 'c', '<p>a c{x} b</p>', ''],
  ['right', 'd', '<p>a {x}d b</p>', ''],
  ['right', 'd', '<p>a {x}d b</p>', ', also where the sheet rolls under it'],
] as const)('a finger on a formula writes to its %s%4$s', async (lado, letra, queda, rueda) => {
  const r = pon({ html: '<p>a <span class="torv-tex" data-latex="x">x</span>\u200B b</p>' });
  r.cuerpo.focus();
  getSelection()!.collapse(r.el!.parentNode, 0);
  const formula = r.cuerpo.querySelector('.torv-tex')!;
  const clientX = formula.getBoundingClientRect()[lado];
  formula.dispatchEvent(new PointerEvent('pointerdown', { bubbles: true, clientX }));
  (rueda ? formula.parentNode! : formula).dispatchEvent(new PointerEvent('click', { bubbles: true, clientX }));
  await telefono.escribe(letra);
  expect(dice(r)).toBe(queda);
});

test('left of a formula behind the box of a task a word stands between both', async () => {
  const r = pon({
    html: '<ul><li><span class="torv-chk" data-done="0"></span><span class="torv-tex" data-latex="x">x</span> b</li></ul>',
  });
  const formula = r.cuerpo.querySelector('.torv-tex')!;
  await userEvent.click(formula, { position: { x: 1, y: 4 } });
  await otroTurno();
  await userEvent.keyboard('a');
  r.commitNow();
  expect(r.data.html).toMatch(/<\/span>\u200B?a<span class="torv-tex"/);
});

test('a format is undone without the words that were typed just before it', async () => {
  const r = pon({ html: '<p>uno</p>' });
  cursor(r, 'uno');
  await userEvent.keyboard(' dos');
  cursor(r, 'dos', true);
  await userEvent.keyboard('{Control>}b{/Control}');
  expect(dice(r)).toBe('<p>uno <b>dos</b></p>');
  await userEvent.keyboard('{Control>}z{/Control}');
  expect(dice(r)).toBe('<p>uno dos</p>');
});

test('an empty text goes when it is left, without a step if nothing was ever in it; one with a rule stays', async () => {
  paraElReloj();
  const r = pon();
  r.focus();
  r.cuerpo.blur();
  await pasan(1000);
  expect([doc.regions.size, doc.history.pila.length]).toEqual([0, 0]);
  const regla = pon({ html: '<hr>' });
  regla.focus();
  regla.cuerpo.blur();
  await pasan(1000);
  expect(doc.regions.size).toBe(1);
});

test('an empty text that is chosen as a whole stays until something else is', async () => {
  paraElReloj();
  const [otro, r] = [pon({ html: 'hola' }), pon({ y: 200 })];
  r.focus();
  r.el!.focus();
  await pasan(1000);
  expect(doc.regions.size).toBe(2);
  doc.select([otro.id]);
  await pasan(1000);
  expect([...doc.regions.keys()]).toEqual([otro.id]);
});

test('what is begun while an empty text is chosen stays one step, and the text goes and comes with it', async () => {
  paraElReloj();
  const r = pon({ html: 'hola' });
  r.focus();
  r.cuerpo.innerHTML = '';
  r.onInput();
  r.el!.focus();
  await pasan(1000);
  const otro = doc.add({ type: 'text', y: 200, html: 'x' });
  const paso = doc.history.pila.at(-1);
  await pasan(1000);
  expect([[...doc.regions.keys()], doc.history.pila.at(-1)]).toEqual([[otro.id], paso]);
  doc.history.undo();
  expect([...doc.regions.keys()]).toEqual([r.id]);
  doc.history.redo();
  expect([...doc.regions.keys()]).toEqual([otro.id]);
});

test.each([
  ['a code that is typed', 'Código del color', '#3b6ea5{Enter}'],
  ['a colour that is chosen with the keys', 'Sin relleno', '{Tab}{Enter}'],
])('%s is for the words that were chosen, or for a text chosen as a whole', async (_, control, teclas) => {
  const r = pon({ html: '<p>uno dos</p>' });
  const rellenas = async (): Promise<string[]> => {
    r.abrePaleta('fondo', r.el!);
    document.querySelector<HTMLElement>(`.torv-tx-paleta [aria-label="${control}"]`)!.focus();
    await userEvent.keyboard(teclas);
    return Array.from(r.cuerpo.querySelectorAll('span'), (s) => s.textContent);
  };
  cursor(r, 'dos', true);
  expect(await rellenas()).toEqual(['dos']);
  r.el!.focus();
  await vi.waitFor(() => expect(getSelection()!.toString()).toBe(''));
  expect((await rellenas()).join('')).toBe('uno dos');
});

test('the button of the colours closes them too', () => {
  const r = pon({ html: '<p>uno dos</p>' });
  const boton = document.body.appendChild(el('button'));
  cursor(r, 'dos', true);
  const abiertas = [1, 2, 3].map(() => {
    r.abrePaleta('color', boton);
    return document.querySelectorAll('.torv-tx-paleta').length;
  });
  expect(abiertas).toEqual([1, 0, 1]);
});

test('a text just put on the paper goes where one presses, in one step; one with words stays', async () => {
  paraElReloj();
  const r = doc.add({ type: 'text', x: 10, y: 10 }) as TextRegion;
  r.focus();
  await vi.waitFor(() => expect(r.el!.classList).toContain('is-editing'));
  expect([r.vaDonde(40, 80), r.vaDonde(60, 90), r.x, r.y, doc.history.pila.length]).toEqual([true, true, 60, 90, 1]);
  await userEvent.keyboard('Hola');
  expect([r.vaDonde(0, 0), r.x]).toEqual([false, 60]);
  doc.history.undo();
  expect(doc.regions.size).toBe(0);
  doc.history.redo();
  expect(doc.regions.get(r.id)).toMatchObject({ x: 60, y: 90, html: '<p>Hola</p>' });
});

test('the words typed last come back when a removed text does', async () => {
  const r = pon({ html: '<p>a</p>' });
  cursor(r, 'a');
  await userEvent.keyboard('bc');
  doc.remove(r.id);
  doc.history.undo();
  expect(doc.serialize().regions[0]!.html).toBe('<p>abc</p>');
});

test('live values follow the sheet, and only they make a text part of it', async () => {
  const m = doc.add({ type: 'math', x: 0, y: 0, latex: 'm\\coloneq5\\,\\mathrm{kg}' });
  const r = pon({
    html: '<p>vale <span class="torv-vivo" data-expr="2*m"></span> y <span class="torv-vivo" data-expr="q"></span></p>',
  });
  doc.recompute();
  const dichos = (): string[] =>
    Array.from(r.cuerpo.querySelectorAll<HTMLElement>('.torv-vivo'), (v) => v.dataset.txt!);
  expect(dichos()).toEqual(['10 kg', '?']);
  doc.update(m.id, { latex: 'm\\coloneq6\\,\\mathrm{kg}' });
  doc.recompute();
  expect(dichos()[0]).toBe('12 kg');
  expect(r.applyPatch({ html: r.data.html.replace('vale', 'pesa') })).toBe(false);
  expect(r.applyPatch({ html: '<p>nada</p>' })).not.toBe(false);
  expect(r.graphSpec()).toBeNull();
});

test('a percentage among words has its sign', async () => {
  doc.add({ type: 'math', x: 0, y: 0, latex: 'p\\coloneq12{,}5\\%' });
  const r = pon({ html: '<p>es <span class="torv-vivo" data-expr="p"></span></p>' });
  doc.recompute();
  await vi.waitFor(() => expect(r.cuerpo.querySelector('.torv-vivo .katex')).not.toBeNull());
  expect(r.cuerpo.textContent).toMatch(/12,5.?%/);
});

test('a formula is copied without its LaTeX, which other programs would write behind it, and comes back whole', () => {
  const html = '<p>es <span class="torv-tex" data-latex="x^2">x^2</span></p>';
  const r = pon({ html });
  r.cuerpo.focus();
  getSelection()!.selectAllChildren(r.cuerpo);
  const clipboardData = new DataTransfer();
  r.cuerpo.dispatchEvent(new ClipboardEvent('copy', { clipboardData }));
  const copiado = clipboardData.getData('text/html');
  expect(new DOMParser().parseFromString(copiado, 'text/html').body.textContent).toBe('es x2');
  const otro = pon({ html: '<p></p>', y: 200 });
  otro.cuerpo.focus();
  otro.pegaDatos(copiado, 'es x²');
  expect(dice(otro)).toBe('<p>es {x^2}</p>');
});

test.each([
  ['\\uparrow', '↑'],
  ['\\sim', '∼'],
  ['\\Rightarrow', '⇒'],
  ['\\cup', '∪'],
])('the key %s writes %s in a sentence', async (latex, signo) => {
  const r = pon({ html: '<p>CO</p>' });
  cursor(r, 'CO');
  r.insert(latex);
  await expect.poll(() => dice(r)).toBe(`<p>CO${signo}</p>`);
});

test.each([
  ['copied', (clipboardData: DataTransfer) => new ClipboardEvent('copy', { clipboardData })],
  ['dragged', (dataTransfer: DataTransfer) => new DragEvent('dragstart', { dataTransfer })],
])(
  'a live value is %s with what it shows, for other programs, and follows its name where it comes back',
  (_, evento) => {
    doc.add({ type: 'math', x: 0, y: 0, latex: 'm\\coloneq5\\,\\mathrm{kg}' });
    const html = '<p>vale <span class="torv-vivo" data-expr="m"></span>.</p>';
    const [r, otro] = [pon({ html }), pon({ html: '<p>.</p>', y: 200 })];
    doc.recompute();
    r.cuerpo.focus();
    getSelection()!.selectAllChildren(r.cuerpo);
    const datos = new DataTransfer();
    r.cuerpo.dispatchEvent(evento(datos));
    const copiado = datos.getData('text/html');
    expect(new DOMParser().parseFromString(copiado, 'text/html').body.textContent).toBe('vale 5 kg.');
    otro.cuerpo.focus();
    getSelection()!.selectAllChildren(otro.cuerpo);
    otro.pegaDatos(copiado, 'vale 5 kg.');
    expect(dice(otro)).toBe(html);
  },
);

test.each([
  ['d/dx (x^2+5x)=', '\\frac{d}{dx} \\left(x^2+5x\\right)='],
  ['d^2/dt^2 t^3=', '\\frac{d^2}{dt^2}\\,t^3='],
  ['v:=d/t', 'v\\coloneq d/t'],
  ['3·10<sup>8</sup>·x<sub>1</sub>=', '3·10^{8}·x_{1}='],
  ['1,05^12=', '1{,}05^{12}='],
])('the text %s becomes the formula %s', (texto, latex) => {
  aFormula(pon({ html: `<p>${texto}</p>` }));
  expect(doc.serialize().regions[0]).toMatchObject({ type: 'math', latex });
});

test('what is raised in a text stays raised in its plain copy', () => {
  const r = pon({ html: '<p>3·10<sup>8</sup> m·s<sup>−1</sup>, 4<sup>0,5</sup> y 1.<sup>er</sup> curso</p>' });
  expect(r.enClaro()).toBe('3·10⁸ m·s⁻¹, 4^(0,5) y 1.er curso');
});

test('words that are dragged within their text with a formula among them stay one line', () => {
  const r = pon({ html: '<p>uno <span class="torv-tex" data-latex="x^2">x</span> dos</p><p>tres</p>' });
  cursor(r, 'tres', true);
  const { right, top, height } = getSelection()!.getRangeAt(0).getBoundingClientRect();
  getSelection()!.selectAllChildren(r.cuerpo.firstElementChild!);
  const dataTransfer = new DataTransfer();
  r.cuerpo.dispatchEvent(new DragEvent('dragstart', { dataTransfer }));
  r.cuerpo.dispatchEvent(new DragEvent('drop', { dataTransfer, clientX: right, clientY: top + height / 2 }));
  expect(dice(r)).toBe('<p><br></p><p>tresuno {x^2} dos</p>');
});

test.each([
  ['## ', '<h2>dos</h2>'],
  ['- ', '<ul style="list-style-type:disc;"><li>dos</li></ul>'],
  ['[[] ', '<ul class="torv-li-tarea"><li><span class="torv-chk" data-done="0"></span>dos</li></ul>'],
])('«%s» begins a heading or a list below other words too, and what follows is written in it', async (signo, html) => {
  const r = pon({ html: '<p>uno</p>' });
  cursor(r, 'uno');
  await userEvent.keyboard(`{Enter}${signo}dos`);
  expect(dice(r)).toBe(`<p>uno</p>${html}`);
});

test('words on a fill of a fixed colour are shown in an ink that can be read, which is not saved', () => {
  const html =
    '<p><span style="background-color:#fff3a3;">a</span><span style="color:#cc0000;background-color:#fff3a3;">b</span></p>';
  const r = pon({ html });
  const temas = (): (string | undefined)[] => Array.from(r.cuerpo.querySelectorAll('span'), (s) => s.dataset.theme);
  expect(temas()).toEqual(['light', undefined]);
  const guardado = r.htmlLimpio();
  expect(guardado).not.toContain('theme');
  expect(guardado.match(/background-color/g)).toHaveLength(2);
});

test('a long text far from view rests, and still has its size when it changes', async () => {
  document.body.append(
    el('style', null, '.es-largo { content-visibility: auto } .torv-tx-body { display: flow-root }'),
  );
  const parrafos = (n: number): string =>
    '<p>Un párrafo de un texto que nadie ve todavía, largo como una clase.</p>'.repeat(n);
  const lejos = doc.add({ type: 'text', x: 10, y: 20_000, w: 300, html: parrafos(60) }) as TextRegion;
  const descansa = (): boolean => getComputedStyle(lejos.cuerpo).contentVisibility === 'auto';
  /** As it is measured, and as it would be if somebody saw it. */
  const altos = (): number[] => {
    const resta = lejos.el!.offsetHeight;
    lejos.cuerpo.style.contentVisibility = 'visible';
    const [a, b] = [resta, lejos.el!.offsetHeight];
    lejos.cuerpo.style.contentVisibility = '';
    return [a, b];
  };
  await vi.waitFor(() => expect(descansa()).toBe(true));
  const [antes, visto] = altos();
  expect(antes).toBe(visto);
  doc.update(lejos.id, { html: parrafos(120) });
  await vi.waitFor(() => expect(descansa()).toBe(true));
  const [ahora, seria] = altos();
  expect(ahora).toBe(seria);
  expect(ahora).toBeGreaterThan(1.9 * antes!);
});

test('three presses choose a heading alone: what is typed leaves the paragraph below', async () => {
  const r = pon({ html: '<h1>Caída libre</h1><p>Se suelta una piedra.</p>' });
  await userEvent.tripleClick(r.cuerpo.querySelector('h1')!);
  await otroTurno();
  await userEvent.keyboard('Tiro');
  expect(dice(r)).toBe('<h1>Tiro</h1><p>Se suelta una piedra.</p>');
});

test.each([
  ['Supr', '{Delete}', ''],
  ['Enter', '{Enter}', ''],
  ['bold', '{Control>}b{/Control}', 'uno'],
])('a task chosen from before its box keeps it: %s', async (_, tecla, texto) => {
  const tarea = (t: string): string => `<li><span class="torv-chk" data-done="0"></span>${t}</li>`;
  const r = pon({ html: `<ul class="torv-li-tarea">${tarea('uno')}${tarea('dos')}</ul>` });
  r.cuerpo.focus();
  const [item] = r.cuerpo.querySelectorAll('li');
  getSelection()?.setBaseAndExtent(item!, 0, item!.lastChild!, 3);
  await userEvent.keyboard(`{Shift}${tecla}`);
  const primera = r.cuerpo.querySelector('li')!;
  expect([primera.querySelectorAll('.torv-chk').length, primera.textContent!.trim()]).toEqual([1, texto]);
  expect(r.cuerpo.textContent).toContain('dos');
});

test('a text chosen as a whole takes the keys of its formats', async () => {
  const r = pon({ html: '<p>Dos tres</p>' });
  doc.select([r.id]);
  r.el!.focus();
  await userEvent.keyboard('{Control>}b{/Control}');
  expect(dice(r)).toBe('<p><b>Dos tres</b></p>');
});
