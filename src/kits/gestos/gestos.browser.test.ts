/*
 * Checks what the gesture helpers tell their callers, in which order and how often. Callbacks
 * write into a list or variable local to each test, and comparing the whole of it shows a call
 * that is missing, doubled or out of place. Some tests act through userEvent; others send
 * hand-made pointer events to window, where pointer ids, places and frames can be set exactly.
 * `sigue` keeps its living gestures in state shared by the module, so a gesture left open would
 * reach into the next test.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { trasMedir } from '../../../tools/fotogramas';
import { paraElReloj } from '../../../tools/reloj';
import { el } from '../dom';
import { alSoltar, arrastra, cortaGestos, pulsacionLarga, REPOSO, sigue, sigueAlguno, siLevanta } from '.';

afterEach(() => document.body.replaceChildren());

const pieza = () => {
  const nodo = el('button', { style: { position: 'fixed', left: '20px', top: '20px', width: '60px', height: '40px' } });
  document.body.append(nodo);
  return nodo;
};

test('a drag follows the pointer outside the element and ends where it is released', async () => {
  const asa = pieza();
  const meta = el('div', { style: { position: 'fixed', left: '200px', top: '120px', width: '20px', height: '20px' } });
  document.body.append(meta);
  const dicho: string[] = [];
  let final = [0, 0];
  arrastra(asa, {
    umbral: 4,
    empieza: () => void dicho.push('empieza'),
    mueve: () => void dicho.push('mueve'),
    acaba: (m) => {
      dicho.push(m.cancelado ? 'cancela' : 'acaba');
      final = [Math.round(m.dx), Math.round(m.dy)];
    },
  });
  await userEvent.dragAndDrop(asa, meta);
  expect([dicho[0], dicho.at(-1), dicho.filter((d) => d === 'acaba').length]).toEqual(['empieza', 'acaba', 1]);
  expect(dicho).toContain('mueve');
  // From centre to centre: the handle's is at (50, 40) and the target's at (210, 130), so the drag
  // measures 160 by 90.
  expect(final).toEqual([160, 90]);
});

test('a drag that the program takes away ends once, as cancelled', async () => {
  const asa = pieza();
  const dicho: boolean[] = [];
  // The microtask lets the code that calls `empieza` finish before the drag is taken away. The
  // release of the click comes later and must not add a second entry.
  const quita = arrastra(asa, { empieza: () => queueMicrotask(() => quita()), acaba: (m) => dicho.push(m.cancelado) });
  await userEvent.click(asa);
  expect(dicho).toEqual([true]);
});

test('a long press acts and swallows its click; a short one is a click', async () => {
  paraElReloj(['setTimeout', 'clearTimeout', 'requestAnimationFrame', 'cancelAnimationFrame']);
  const boton = pieza();
  const dicho: string[] = [];
  boton.addEventListener('click', () => dicho.push('clic'));
  // This must be registered before the listener below: its own `pointerdown` starts the timer, and
  // only then is the clock moved. 400 ms and two faked frames of up to 16 ms fit into 450.
  pulsacionLarga(boton, () => dicho.push('larga'), 400);
  // the pause of the long press, and two frames
  boton.addEventListener('pointerdown', () => vi.advanceTimersByTime(450), { once: true });
  await userEvent.click(boton);
  // Runs the timeout that the release left behind, which takes the click trap away; otherwise the
  // second click would be swallowed too.
  vi.advanceTimersByTime(0);
  await userEvent.click(boton);
  expect(dicho).toEqual(['larga', 'clic']);
});

test('a finger that moved while the page was busy has not been resting', async () => {
  const dicho: string[] = [];
  const dedo = { pointerType: 'touch', clientY: 40, bubbles: true };
  const espera = (mueve: boolean): Promise<unknown> => {
    siLevanta(new PointerEvent('pointerdown', { ...dedo, pointerId: 1 }), { espera: () => dicho.push(`${mueve}`) });
    // its moves are told with the next frame
    if (mueve) {
      requestAnimationFrame(() =>
        window.dispatchEvent(new PointerEvent('pointermove', { ...dedo, pointerId: 1, clientX: 90 })),
      );
    }
    const fin = performance.now() + REPOSO + 50;
    // Blocks the page for 500 ms, so the rest timer of 450 is overdue before any frame can tell of
    // the move.
    while (performance.now() < fin);
    return trasMedir(150);
  };
  await espera(true);
  // The finger that stays still shows that the wait does fire, so the missing 'true' comes from
  // the move of 90 px, beyond the tolerance of 8.
  await espera(false);
  expect(dicho).toEqual(['false']);
});

const puntero = (tipo: string, x: number, resto: PointerEventInit = {}): PointerEvent => {
  const ev = new PointerEvent(tipo, { pointerId: 1, clientX: x, clientY: 40, bubbles: true, ...resto });
  window.dispatchEvent(ev);
  return ev;
};
const fotograma = () => new Promise((listo) => requestAnimationFrame(listo));

test('who follows a pointer gets every place of a frame at once, and the last ones before the end', async () => {
  const dicho: number[][] = [];
  let fin = '';
  sigue(puntero('pointerdown', 0), null, {
    mueve: (ev, todos) => void dicho.push([ev.clientX, ...todos.map((t) => t.clientX)]),
    acaba: (ev, anula) => {
      fin = `${ev.clientX} ${anula}`;
    },
  });
  for (const x of [1, 2, 3]) puntero('pointermove', x);
  puntero('pointermove', 99, { pointerId: 2 });
  // This frame is requested after the one of `sigue`, so its callback has already run when the
  // promise resolves.
  await fotograma();
  puntero('pointermove', 4);
  // The move to 4 still waits for its frame: the release cancels that frame and hands the move
  // over before `acaba`.
  puntero('pointerup', 4);
  puntero('pointermove', 5);
  await fotograma();
  expect([dicho, fin, sigueAlguno()]).toEqual([
    [
      [3, 1, 2, 3],
      [4, 4],
    ],
    '4 false',
    false,
  ]);
});

test.each([
  ['Escape', () => window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', cancelable: true }))],
  ['a second finger', () => puntero('pointerdown', 9, { pointerId: 2, pointerType: 'touch' })],
  ['a change from elsewhere', cortaGestos],
])('%s ends a gesture once, as annulled', (_, corta) => {
  const dicho: boolean[] = [];
  sigue(puntero('pointerdown', 0, { pointerType: 'touch' }), null, {
    mueve: () => dicho.push(false),
    acaba: (_ev, anula) => void dicho.push(anula),
  });
  puntero('pointermove', 7);
  corta();
  puntero('pointerup', 7);
  // No false may appear: an annulled gesture drops the move that was waiting for its frame, and
  // the later release finds no listener.
  expect(dicho).toEqual([true]);
});

test('a slider tells once that it was let go, however long a key was held', async () => {
  const pista = el('input', { type: 'range', min: 0, max: 100, value: 50 });
  document.body.append(pista);
  const dicho: string[] = [];
  alSoltar(pista, () => void dicho.push(pista.value));
  pista.focus();
  await userEvent.keyboard('{ArrowRight>5/}');
  await userEvent.keyboard('{ArrowRight}');
  // The key stays down, so 54 is held back until the blur below.
  await userEvent.keyboard('{ArrowLeft>2}');
  expect(dicho).toEqual(['55', '56']);
  pista.blur();
  pista.value = '9';
  pista.dispatchEvent(new Event('change'));
  expect(dicho).toEqual(['55', '56', '54', '9']);
});
