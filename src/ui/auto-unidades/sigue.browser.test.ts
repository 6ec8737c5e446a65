/*
 * Drives the unit suggestions of sigue with key presses in a math field, on a clock that the tests
 * move by hand. sigue starts once with a stub app, and each test gets a fresh field in its own
 * region. abre types and waits for the list; the tests then check the field's value, the list's
 * state and the keys that reached the field.
 */
import 'katex/dist/katex.min.css';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { ajustaCampo, type Campo, cargaCampo, enfocaCampo } from '../../kits/campo';
import { el } from '../../kits/dom';
import { abierta, sigue } from './sigue';

let mf: Campo;
const onInput = vi.fn();
const toast = vi.fn();
/** The keys that reach the field itself. */
const llegan: string[] = [];

beforeAll(async () => {
  await cargaCampo();
  // the list looks at the formula at its own pace, and rests for a while after each choice
  vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] });
  // sigue has to start after the fake timers are in, or its 160 ms poll would run on the real
  // clock.
  sigue({
    activeMathField: () => mf,
    doc: { regions: new Map([['r1', { _onInput: onInput }]]), graph: { esVariable: (n: string) => n === 't' } },
    toast,
  });
});
afterAll(() => void vi.useRealTimers());

beforeEach(() => {
  mf = document.createElement('math-field') as Campo;
  ajustaCampo(mf);
  for (const viejo of document.querySelectorAll('.torv-region')) viejo.remove();
  document.body.append(el('div', { class: 'torv-region', 'data-id': 'r1' }, mf));
  // sigue listens on window in the capture phase and stops the keys it takes, so those never get
  // here.
  mf.addEventListener('keydown', (ev) => llegan.push(ev.key));
  llegan.length = 0;
  onInput.mockClear();
  enfocaCampo(mf);
  // Outlasts the longest rest, the 1500 ms after Escape, that the test before may have left.
  vi.advanceTimersByTime(1500);
});

const abre = async (texto: string): Promise<void> => {
  await userEvent.keyboard(texto);
  // With fake timers, waitFor moves the clock itself at each try, which makes the poll run.
  await vi.waitFor(() => expect(abierta()).toBe(true), 2000);
};

test('Tab writes the marked unit, and what follows stands outside it', async () => {
  await abre('5c');
  await userEvent.keyboard('{Tab}');
  expect([mf.value, abierta(), onInput.mock.calls.length]).toEqual([String.raw`5\,\mathrm{cm}`, false, 1]);
  await userEvent.keyboard('+x');
  expect(mf.value).toBe(String.raw`5\,\mathrm{cm}+x`);
});

test('Tab right behind the last letter takes all that was typed', async () => {
  await abre('3k');
  // The clock stands still between m and Tab, so the list is still that of 3k; Tab itself makes
  // sigue look again.
  await userEvent.keyboard('m{Tab}');
  expect(mf.value).toBe(String.raw`3\,\mathrm{km}`);
});

test('Enter belongs to the formula until the user has moved the mark', async () => {
  await abre('6c');
  await userEvent.keyboard('{Enter}');
  expect([mf.value, abierta(), llegan.includes('Enter')]).toEqual(['6c', false, true]);
  vi.advanceTimersByTime(600);
  llegan.length = 0;
  await abre('+3k');
  // Down and up bring the mark back to the first unit, yet it counts as moved, so Enter is the
  // list's.
  await userEvent.keyboard('{ArrowDown}{ArrowUp}{Enter}');
  expect([mf.value, llegan.includes('Enter')]).toEqual([String.raw`6c+3\,\mathrm{kg}`, false]);
});

test('Escape leaves the text as it is; variables and units that are written out open nothing', async () => {
  await abre('2k');
  await userEvent.keyboard('{Escape}');
  expect([mf.value, abierta()]).toEqual(['2k', false]);
  vi.advanceTimersByTime(1500);
  await userEvent.keyboard('+ab+5m');
  vi.advanceTimersByTime(500);
  expect(abierta()).toBe(false);
});

test('Tab sets a unit apart that is written out, and leaves everything else to the field', async () => {
  await userEvent.keyboard('3 s{Tab}v');
  expect(mf.value).toBe(String.raw`3\,\mathrm{s}v`);
  llegan.length = 0;
  await userEvent.keyboard('+2x{Tab}');
  expect(llegan).toContain('Tab');
});

test('Tab goes through finished formulas and changes none', async () => {
  for (const formula of ['5c', '3t', '3m']) {
    // Losing the focus makes sigue forget that the field was typed in, and a value set from code
    // does not count as typing.
    mf.blur();
    mf.value = formula;
    enfocaCampo(mf);
    mf.position = mf.lastOffset;
    vi.advanceTimersByTime(500);
    expect(abierta(), formula).toBe(false);
    llegan.length = 0;
    await userEvent.keyboard('{Tab}');
    expect([mf.value, llegan]).toEqual([formula, ['Tab']]);
  }
});

test('a letter of the sheet becomes a unit only from the open list, and that is said', async () => {
  await userEvent.keyboard('5t{Tab}');
  expect([mf.value, llegan.at(-1)]).toEqual(['5t', 'Tab']);
  enfocaCampo(mf);
  await abre('+2t');
  await userEvent.keyboard('{Tab}');
  expect(mf.value).toBe(String.raw`5t+2\,\mathrm{t}`);
  // toast is not cleared between tests, so this also says that no earlier test caused a notice.
  expect(toast.mock.calls).toEqual([[expect.stringContaining('«t» de la hoja')]]);
});
