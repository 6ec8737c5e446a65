/*
 * Checks how the narrator decides that a voice is still sounding, with a stubbed browser speech
 * and a clock moved by hand. habla installs both and must run before narrador, which picks up
 * speechSynthesis once, when it is created.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { narrador } from './voz';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

/** A browser's speech, as far as the narrator asks for it. */
function habla(): { speaking: boolean; pending: boolean; dichas: { onstart?: () => void }[] } {
  vi.useFakeTimers({ toFake: ['performance'] });
  const sintesis = {
    speaking: false,
    pending: true,
    dichas: [] as { onstart?: () => void }[],
    getVoices: () => [],
    cancel() {},
    speak(dicha: { onstart?: () => void }) {
      this.dichas.push(dicha);
    },
  };
  vi.stubGlobal('speechSynthesis', sintesis);
  vi.stubGlobal('SpeechSynthesisUtterance', class {});
  return sintesis;
}

test('a voice that takes its sentences and never begins is told once, and no longer waited for', () => {
  habla();
  const muda = vi.fn();
  const voz = narrador(() => undefined, muda);
  voz.narra({ t: 'Una' }, 1);
  expect(voz.suena()).toBe(true);
  // Ten seconds exceed the 6000 ms a silent voice is given.
  vi.advanceTimersByTime(10_000);
  expect(voz.suena()).toBe(false);
  // The wait counts from the first sentence asked for, so a second one gets no new six seconds.
  voz.narra({ t: 'Otra' }, 1);
  expect(voz.suena()).toBe(false);
  expect(muda).toHaveBeenCalledOnce();
});

test('a sentence has ended when nothing is spoken, though its end was never told', () => {
  const sintesis = habla();
  const muda = vi.fn();
  const voz = narrador(() => undefined, muda);
  voz.narra({ t: 'Una' }, 1);
  Object.assign(sintesis, { speaking: true, pending: false });
  // Once a start was heard, the time limit no longer applies and only speaking and pending decide,
  // even after a minute.
  sintesis.dichas[0]!.onstart!();
  vi.advanceTimersByTime(60_000);
  expect(voz.suena()).toBe(true);
  sintesis.speaking = false;
  expect(voz.suena()).toBe(false);
  expect(muda).not.toHaveBeenCalled();
});
