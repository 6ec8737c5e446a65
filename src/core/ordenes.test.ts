/*
 * Checks how a key press finds its command, using two commands put into the module's shared
 * registry, where they stay after the test.
 */
import { expect, test } from 'vitest';
import { ordenDe, ordenDeTecla, registraOrden } from './ordenes';
import type { ServiciosApp } from './servicios';

const tecla = (key: string, ...con: ('ctrlKey' | 'shiftKey' | 'metaKey')[]): KeyboardEvent =>
  ({ key, ...Object.fromEntries(con.map((c) => [c, true])) }) as unknown as KeyboardEvent;

test('a key belongs to the command that names it, is there and wants it now', () => {
  const hace = (): void => {};
  let hay = false;
  registraOrden({ id: 'buscar', tecla: 'Ctrl+F', atiende: (_, foco) => foco === null, hace });
  registraOrden({ id: 'compartir', tecla: 'Ctrl+Mayús+L', hay: () => hay, hace });
  const de = (ev: KeyboardEvent, foco: unknown = null) =>
    ordenDeTecla(ev, {} as ServiciosApp, foco as Element | null)?.id;
  // The meta key counts as Ctrl, while Shift makes the text "Ctrl+Mayús+F", which neither command
  // names.
  expect([de(tecla('f', 'ctrlKey')), de(tecla('f', 'metaKey')), de(tecla('F', 'ctrlKey', 'shiftKey'))]).toEqual([
    'buscar',
    'buscar',
    undefined,
  ]);
  // The first is refused by `atiende` because the focus is not null, the other two because `hay`
  // is false.
  expect([de(tecla('f', 'ctrlKey'), {}), de(tecla('L', 'ctrlKey', 'shiftKey')), ordenDe('compartir')]).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
  // Presence is asked at each lookup, so no new registration is needed.
  hay = true;
  expect(de(tecla('L', 'ctrlKey', 'shiftKey'))).toBe('compartir');
});
