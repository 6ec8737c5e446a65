/*
 * Drives a real math-field with key presses to check the completion list and the call hint
 * together: when each opens, which keys they take and what text is left. The module under test
 * keeps one list and one hint for all fields, so each test begins with a new field. `llegan` holds
 * the keys that got as far as the field, and a key missing from it was taken by the list or the
 * hint.
 */
import 'katex/dist/katex.min.css';
import { beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../css/tokens.css';
import './estilo.css';
import { ajustaCampo, type Campo, cargaCampo, enfocaCampo } from '../../kits/campo';
import { abierta, conecta } from './sigue';

let mf: Campo;
/** The keys that reach the field itself. */
const llegan: string[] = [];

const nuevo = (): Campo => {
  const campo = document.createElement('math-field') as Campo;
  ajustaCampo(campo);
  conecta(campo);
  document.body.append(campo);
  return campo;
};

beforeAll(cargaCampo);
beforeEach(() => {
  for (const viejo of document.querySelectorAll('math-field')) viejo.remove();
  mf = nuevo();
  // The module listens on the window in the capture phase, which comes before this listener, and
  // stops the keys it uses. Those are never recorded here.
  mf.addEventListener('keydown', (ev) => llegan.push(ev.key), { capture: true });
  llegan.length = 0;
  enfocaCampo(mf);
});

const pulsa = (texto: string): Promise<void> => userEvent.keyboard(texto);
/** These keys arrive faster than the field tells of its changes. */
const abre = async (texto: string): Promise<void> => {
  await pulsa(texto);
  await vi.waitFor(() => expect(abierta()).toBe(true));
};
/**
 * The written form and its marked argument, joined by a dot; null when the hint is absent or
 * hidden.
 */
const firma = (): string | null => {
  const linea = document.querySelector<HTMLElement>('.torv-firma');
  return linea && !linea.hidden
    ? `${linea.querySelector('code')?.textContent} · ${linea.querySelector('mark')?.textContent}`
    : null;
};
const r = String.raw;

test('Tab writes the marked command, its first hole ready, and the hint tells its arguments', async () => {
  await abre('x+deriv');
  await pulsa('{Tab}');
  expect(abierta()).toBe(false);
  // The list is closed by now, so this Tab is left to the field, which goes from the first hole to
  // the second.
  await pulsa('t^2{Tab}t');
  expect(mf.value).toContain(r`x+\operatorname{deriv}\left(t^2,t,`);
  await vi.waitFor(() => expect(firma()).toBe('deriv(f, x, punto) · x'));
});

test('Tab right behind a letter writes nothing that the letters before it had offered', async () => {
  await abre('par');
  // a letter that the field has not told of yet
  mf.insert('q', { silenceNotifications: true });
  // On Tab the letters at the caret are compared with those the list was made for. `parq` is not
  // `par`, so the list is worked out again before anything is accepted, and nothing is written.
  await pulsa('{Tab}');
  expect(mf.getValue()).toBe('parq');
});

test('Enter belongs to the formula until the user has moved the mark', async () => {
  await abre('fac');
  await pulsa('{Enter}');
  expect([mf.value, abierta(), llegan.includes('Enter')]).toEqual(['fac', false, true]);
  llegan.length = 0;
  await abre('+fac');
  // The arrow moves the mark from the first candidate to the second, the factorial, and from then
  // on Enter accepts instead of reaching the field.
  await pulsa('{ArrowDown}{Enter}');
  expect([mf.value, llegan.includes('Enter')]).toEqual([r`fac+\placeholder{}!`, false]);
});

test('Escape closes one thing at a time and leaves the text as it was typed', async () => {
  await abre('factor(me');
  await pulsa('{Escape}');
  expect([abierta(), llegan.includes('Escape')]).toEqual([false, false]);
  // Still the same word: what stands before it has not changed, so its list stays away and the
  // hint may show.
  await pulsa('d');
  expect(abierta()).toBe(false);
  await vi.waitFor(() => expect(firma()).toBe('factor(expresión) · expresión'));
  await pulsa('{Escape}');
  expect([firma(), llegan.includes('Escape')]).toEqual([null, false]);
  // Neither list nor hint is open any more, so the third Escape reaches the field.
  await pulsa('{Escape}');
  expect([mf.value, llegan.includes('Escape')]).toEqual([r`factor\left(med\right)`, true]);
});

test('a list sent away in one formula is there again in the next, however fast it is typed', async () => {
  await abre('raiz');
  await pulsa('{Escape}');
  // The new field's first input already forgets the dismissal; it need not wait for the timer that
  // follows the loss of focus.
  enfocaCampo(nuevo(), 'raiz');
  await vi.waitFor(() => expect(abierta()).toBe(true));
});

test('where a unit may stand its own list goes first; a symbol replaces its letters only', async () => {
  // heard after the list, which was there first
  const oidas: string[] = [];
  mf.addEventListener('input', () => oidas.push(mf.value));
  await pulsa('2me');
  await vi.waitFor(() => expect(oidas).toContain('2me'));
  // Since the list's own listener ran first, a closed list here is its decision and not a delay.
  expect(abierta()).toBe(false);
  await abre('+xpert');
  await pulsa('{Tab}');
  expect(mf.value).toBe(r`2me+x\in`);
});

test('the list never covers the formula', async () => {
  // At the top only the space below is free, and 40px from the bottom only the space above; the
  // middle leaves both.
  for (const top of [0, innerHeight / 2, innerHeight - 40]) {
    mf.value = '';
    mf.style.cssText = `position: fixed; left: 20px; top: ${top}px; height: 36px; width: 200px`;
    await abre('me');
    const [campo, lista] = [mf, document.querySelector('.torv-autof')!].map((n) => n.getBoundingClientRect());
    expect(lista!.top >= campo!.bottom || lista!.bottom <= campo!.top, String(top)).toBe(true);
    expect(lista!.top >= 0 && lista!.bottom <= innerHeight, String(top)).toBe(true);
  }
});
