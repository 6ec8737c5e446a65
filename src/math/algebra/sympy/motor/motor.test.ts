/*
 * Checks the life of the engine, and the answers cached above it, against scripted workers and a
 * clock that the tests move by hand. The function given to arma decides how a worker answers a
 * request, and null leaves the request open; a test can then answer, report progress or break the
 * worker down through lineas, which holds one entry for each worker created. Time stands still
 * unless it is advanced, so what depends on a timer goes through pasa or follows an explicit
 * advance. The last tests need no engine and check how answers are filtered and errors worded.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { normaliza } from './calculo';
import { errorEnEspanol, mensajeSinMotor } from './errores';
import { arma, CON_ETERNA, type Contesta, ECO, tarea } from './linea.prueba';
import { TIEMPO_ARRANQUE, TIEMPO_CALCULO } from './motor';

beforeEach(() => {
  vi.useFakeTimers();
});
afterEach(() => {
  vi.useRealTimers();
});

/**
 * Typed never, so that it fits wherever a value is expected, also as a Falla that should return
 * null.
 */
const lanza = (): never => {
  throw new Error('no se pudo');
};

/** Lets a promise end while the clock runs. */
async function pasa<T>(promesa: Promise<T>, ms = 0): Promise<T> {
  // The 5 ms on top carry the clock past a timer set for exactly ms. With a promise that is
  // already resolved, pasa serves just to let pending work go on.
  await vi.advanceTimersByTimeAsync(ms + 5);
  return promesa;
}

test('callers share one start; a task is calculated once', async () => {
  const { motor, calculo, lineas } = arma(ECO);
  const [a, b] = await pasa(Promise.all([calculo.calcula(tarea('x')), calculo.calcula(tarea('x'))]));
  expect(a).toBe(b);
  // One worker, one init and one calcular: the second caller got the very object of the first,
  // which toBe checks above.
  expect([lineas.length, lineas[0]!.pedidos.map((p) => p.accion)]).toEqual([1, ['init', 'calcular']]);
  expect([motor.estado, await motor.arranca()]).toEqual(['listo', true]);
});

test('an answer that may lack something is asked for again, and one that lacks nothing holds however long it took', async () => {
  const { calculo, lineas } = arma((p) =>
    p.accion === 'calcular' ? { res: { ok: true, aMedias: !p.tarea.paciencia } } : {},
  );
  // The scripted answer is incomplete (aMedias) unless the task brings paciencia. The first two
  // tasks are therefore both sent; the one with 4 is complete and is kept, and it then serves the
  // plain task and the one with 16, so three requests go out for five calls.
  for (const paciencia of [undefined, undefined, 4, undefined, 16])
    await pasa(calculo.calcula({ ...tarea('x'), ...(paciencia && { paciencia }) }));
  // Leaves the init request out and narrows the type, since only a calcular request has a tarea.
  const pedidas = lineas[0]!.pedidos.flatMap((p) => (p.accion === 'calcular' ? [p.tarea.paciencia] : []));
  expect(pedidas).toEqual([undefined, undefined, 4]);
});

test('an answer holds whatever becomes of its engine', async () => {
  const { motor, calculo, lineas } = arma(ECO);
  await pasa(calculo.calcula(tarea('x')));
  motor.reinicia();
  expect(await pasa(calculo.calcula(tarea('x')))).toMatchObject({ ok: true });
  // Still one worker: the answer came from the cache, and the restarted engine was not even
  // started for it.
  expect(lineas).toHaveLength(1);
});

describe('an engine that takes the worker of another', () => {
  const dos = (contesta: Contesta) => {
    const algebra = arma(contesta);
    // The fourth argument is the toma of the second Motor: before it creates a worker, it asks the
    // first one to cede its own.
    return { algebra, celdas: arma(contesta, undefined, undefined, () => algebra.motor.cede()) };
  };

  test('gets the one that runs, and the other starts anew with its next question', async () => {
    const { algebra, celdas } = dos(ECO);
    await pasa(algebra.calculo.calcula(tarea('x')));
    // No worker was created for celdas, so its true stands for the one taken over.
    expect([await pasa(celdas.motor.arranca()), celdas.lineas.length]).toEqual([true, 0]);
    expect([algebra.motor.estado, celdas.motor.estado]).toEqual(['apagado', 'listo']);
    await pasa(celdas.motor.pide({ accion: 'paquete', pkg: 'numpy' }));
    expect(await pasa(algebra.calculo.calcula(tarea('y')))).toMatchObject({ ok: true, texto: 'y' });
    // The package request shows up in the first worker of algebra, because that worker now serves
    // celdas. The question about y comes after the handover and needs a second worker with an init
    // of its own.
    const pedidos = algebra.lineas.map((l) => l.pedidos.map((p) => p.accion));
    expect(pedidos).toEqual([
      ['init', 'calcular', 'paquete'],
      ['init', 'calcular'],
    ]);
    // what breaks down now is its new owner's
    algebra.lineas[0]!.cae('sin memoria');
    // The handover gave the channel new listeners through pasaA, so the breakdown reaches celdas
    // alone and algebra stays ready with its second worker.
    expect([algebra.motor.estado, celdas.motor.estado]).toEqual(['listo', 'fallo']);
  });

  test('starts its own where somebody waits for an answer of that one', async () => {
    const { algebra, celdas } = dos(CON_ETERNA);
    // Not awaited, as it never ends. It keeps a job pending in algebra, for which cede returns
    // null, and celdas goes on to create a worker.
    void algebra.calculo.calcula(tarea('eterna'));
    expect([await pasa(celdas.motor.arranca()), celdas.lineas.length]).toEqual([true, 1]);
    expect(algebra.lineas[0]!.vivo).toBe(true);
  });
});

describe('an endless calculation', () => {
  test('ends at its limit with its worker, and what waited behind it is answered by a new one', async () => {
    const { calculo, lineas } = arma(CON_ETERNA);
    const eterna = calculo.calcula(tarea('eterna'));
    const detras = calculo.calcula(tarea('corta'));
    // There is no shared byte here, so interrumpe returns false and para restarts the engine at
    // once. The sentence about the restart is the text with which suelta closes the channel.
    expect(await pasa(eterna, TIEMPO_CALCULO)).toMatchObject({
      error: 'Se canceló: el cálculo tardó más de 45 s. El motor se reinicia solo en el próximo cálculo.',
    });
    // The restart leaves the state at 'apagado' and not at 'fallo', which lets the waiting task
    // start another engine instead of failing with the first.
    expect(await pasa(detras)).toMatchObject({ ok: true, texto: 'corta' });
    expect(lineas.map((l) => l.vivo)).toEqual([false, true]);
  });

  test('is interrupted where the page can, and the engine lives on', async () => {
    const senal = new SharedArrayBuffer(1);
    const { calculo, lineas } = arma(CON_ETERNA, senal);
    const eterna = calculo.calcula(tarea('eterna'));
    await vi.advanceTimersByTimeAsync(TIEMPO_CALCULO + 10);
    // At 45 s para writes 2 into the shared byte and leaves the worker running for the moment.
    expect(new Uint8Array(senal)[0]).toBe(2);
    const { id } = lineas[0]!.pedidos.at(-1)!;
    // Plays Python giving in to the interruption. pide replaces this message with the reason for
    // the stop, and without the sentence about a restart, since the engine is kept.
    lineas[0]!.envia({ id, ok: false, msg: 'KeyboardInterrupt' });
    expect(await pasa(eterna)).toMatchObject({ error: 'Se canceló: el cálculo tardó más de 45 s.' });
    // The 5 s go beyond the check that para set for 3 s after the interruption. It must find that
    // a newer request has been made and leave the engine alone. That newer request has also put
    // the byte back to 0.
    expect(await pasa(calculo.calcula(tarea('corta')), 5000)).toMatchObject({ ok: true });
    expect([lineas.length, lineas[0]!.vivo, new Uint8Array(senal)[0]]).toEqual([1, true, 0]);
  });

  test('that nobody waits for any more is let go at once', async () => {
    const { calculo, lineas } = arma(CON_ETERNA, new SharedArrayBuffer(1));
    let sigue = true;
    // The second argument tells whether the caller still wants the answer; sueltaViejas lets go of
    // a calculation once it says no.
    void calculo.calcula(tarea('eterna'), () => sigue);
    await pasa(Promise.resolve());
    sigue = false;
    calculo.sueltaViejas();
    // Number 2 because init was request 1 on this worker.
    lineas[0]!.envia({ id: 2, ok: false, msg: 'KeyboardInterrupt' });
    expect(await pasa(calculo.calcula(tarea('corta')))).toMatchObject({ ok: true });
    expect(lineas[0]!.vivo).toBe(true);
  });

  test('that nobody waits for is let go with its engine where Python cannot be interrupted', async () => {
    const { calculo, lineas } = arma(CON_ETERNA);
    let sigue = true;
    void calculo.calcula(tarea('eterna'), () => sigue);
    await pasa(Promise.resolve());
    sigue = false;
    calculo.sueltaViejas();
    expect(await pasa(calculo.calcula(tarea('corta')), 4000)).toMatchObject({ ok: true });
    // Nothing can reach Python without the shared byte, so stopping the calculation costs the
    // worker, and the short task runs on a second one.
    expect(lineas.map((l) => l.vivo)).toEqual([false, true]);
  });

  test('that does not listen loses its worker, however many want it stopped', async () => {
    const { calculo, lineas } = arma(CON_ETERNA, new SharedArrayBuffer(1));
    let sigue = true;
    const eterna = calculo.calcula(tarea('eterna'), () => sigue);
    // Ends at about 46 s: the limit has passed at 45 s and written the byte, and the check on it
    // is due at 48 s.
    await pasa(Promise.resolve(), TIEMPO_CALCULO + 1000);
    sigue = false;
    calculo.sueltaViejas();
    // Two more seconds reach the check of the first stop at 48 s, but not one counted from 46 s. A
    // second wish to stop must not put off the end. The byte still holds 2, so Python has not
    // heard and the worker is ended.
    expect(await pasa(eterna, 2000)).toMatchObject({ ok: false });
    expect(lineas[0]!.vivo).toBe(false);
  });

  test('that has heard, and lets go late, keeps its engine', async () => {
    const senal = new SharedArrayBuffer(1);
    const { calculo, lineas } = arma(CON_ETERNA, senal);
    const eterna = calculo.calcula(tarea('eterna'));
    await vi.advanceTimersByTimeAsync(TIEMPO_CALCULO + 10);
    // Plays Python having read the byte and emptied it without having let go yet.
    new Uint8Array(senal)[0] = 0;
    await vi.advanceTimersByTimeAsync(4000);
    // The check at 48 s found the byte at 0, so it wrote 2 once more and granted another 3 s
    // instead of ending the worker.
    expect([lineas[0]!.vivo, new Uint8Array(senal)[0]]).toEqual([true, 2]);
    lineas[0]!.envia({ id: lineas[0]!.pedidos.at(-1)!.id, ok: false, msg: 'KeyboardInterrupt' });
    // Carries the clock past the second check at about 51 s, which finds the channel no longer
    // busy and does nothing.
    expect(await pasa(eterna, 4000)).toMatchObject({ error: 'Se canceló: el cálculo tardó más de 45 s.' });
    expect(lineas[0]!.vivo).toBe(true);
  });

  test('whose answer was there already takes no engine with it when nobody waits any more', async () => {
    const { calculo, lineas } = arma(ECO);
    let sigue = true;
    await pasa(Promise.all([calculo.calcula(tarea('x')), calculo.calcula(tarea('x'), () => sigue)]));
    sigue = false;
    calculo.sueltaViejas();
    // Longer than the 3 s that para allows, so that a stop sent by mistake would have ended the
    // worker by now.
    await pasa(Promise.resolve(), 4000);
    expect(lineas[0]!.vivo).toBe(true);
  });
});

test('three failed starts in a row are enough, until somebody restarts the engine', async () => {
  const { motor, calculo, lineas, anuncios } = arma(() => ({ ok: false, msg: 'falta memoria' }));
  // The fourth round creates no worker: after three failures arranca returns false without trying.
  // The third announcement lacks the promise of another try, because conReintento counts the
  // failure that is about to be added.
  for (let vez = 0; vez < 4; vez++) await pasa(calculo.calcula(tarea('x')));
  expect([lineas.length, motor.estado]).toEqual([3, 'fallo']);
  expect(anuncios.filter((a) => a.startsWith('fallo'))).toEqual([
    'fallo: sin motor: falta memoria · se reintentará',
    'fallo: sin motor: falta memoria · se reintentará',
    'fallo: sin motor: falta memoria',
  ]);
  expect(await pasa(calculo.calcula(tarea('x')))).toMatchObject({ error: expect.stringContaining('tras 3 intentos') });
  // Sets the count of failures back to 0, which is what allows a fourth worker.
  motor.reinicia();
  await pasa(calculo.calcula(tarea('x')));
  expect(lineas.length).toBe(4);
});

test('a start that nobody asked for fails unheard; asked for, it counts like any other', async () => {
  const { motor, anuncios, lineas } = arma(() => ({ ok: false, msg: 'sin memoria' }));
  motor.adelanta();
  await pasa(Promise.resolve());
  // While callado holds, fracasa goes back to 'apagado' and counts nothing.
  expect([motor.estado, motor.intentos, anuncios.some((a) => a.startsWith('fallo'))]).toEqual(['apagado', 0, false]);
  motor.adelanta();
  // Joins the start that adelanta has just begun and clears callado, so the same start now counts
  // as a failure. The two workers are those of the two adelanta calls.
  expect(await pasa(motor.arranca())).toBe(false);
  expect([motor.estado, motor.intentos, lineas.length]).toEqual(['fallo', 1, 2]);
});

test('a restart during a start leaves the engine off, without a failure; the old start touches the new one no more', async () => {
  const { motor, lineas } = arma((p) => (p.accion === 'init' ? null : {}));
  const viejo = motor.arranca();
  await pasa(Promise.resolve());
  motor.reinicia();
  // reinicia resolves the old start with false through corta, although its init is never answered.
  expect([await viejo, motor.estado, motor.intentos]).toEqual([false, 'apagado', 0]);
  const nuevo = motor.arranca();
  // Stops just short of the limit of both starts. The next second passes it, and no timer of the
  // old start may end the new engine.
  await pasa(Promise.resolve(), TIEMPO_ARRANQUE - 100);
  lineas[1]!.envia({ id: 1, ok: true });
  expect([await pasa(nuevo, 1000), motor.estado]).toEqual([true, 'listo']);
});

type Paso = 'trae' | 'init' | 'calcular';
/**
 * The line is optional because a failure while the files are gathered happens before there is a
 * worker.
 */
type Falla = (linea?: { cae(msg: string): void }) => null;
const muere: Falla = (linea) => {
  linea!.cae('');
  return null;
};
// Each row names the step that goes wrong and how: null hangs, lanza throws, muere breaks the
// worker down.
test.each<[cuando: string, paso: Paso, falla: Falla]>([
  ['its files never come', 'trae', () => null],
  ['its files cannot be read', 'trae', () => lanza()],
  ['its worker never starts', 'init', () => null],
  ['its worker dies while it starts', 'init', muere],
  ['its worker cannot be told to start', 'init', () => lanza()],
  ['its worker hangs', 'calcular', () => null],
  ['its worker dies', 'calcular', muere],
  ['its worker cannot be told a task', 'calcular', () => lanza()],
])('when %s, all who wait are answered, and one press brings an engine that works', async (_, paso, falla) => {
  let roto = true;
  // The last function stands for gathering the files. lanza makes it reject; a failure that
  // returns null leads to a promise that never settles; in the other rows, or once mended, it
  // resolves at once.
  const { motor, calculo } = arma(
    (p, l) => (roto && p.accion === paso ? falla(l) : ECO(p, l)),
    new SharedArrayBuffer(1),
    async () => void (roto && paso === 'trae' && (falla() ?? (await new Promise(() => {})))),
  );
  const esperan = Promise.all(['x', 'y'].map((t) => calculo.calcula(tarea(t))));
  // Long enough for the slowest rows: a start that hangs is given up after 120 s, and two hanging
  // calculations take 45 s plus 3 s each, 96 s together.
  expect(await pasa(esperan, 2 * TIEMPO_ARRANQUE)).toMatchObject([{ ok: false }, { ok: false }]);
  roto = false;
  motor.reintenta();
  expect(await pasa(calculo.calcula(tarea('x')))).toMatchObject({ ok: true });
});

test('who waited for a start that was cut off is answered by the next one, and an engine that was ended starts with one press', async () => {
  let lento = true;
  const { motor, calculo, lineas } = arma((p, l) => (lento && p.accion === 'init' ? null : ECO(p, l)));
  const espera = calculo.calcula(tarea('x'));
  await pasa(Promise.resolve());
  // Must come before the restart, or the next init would go unanswered as well.
  lento = false;
  motor.reinicia();
  expect(await pasa(espera)).toMatchObject({ ok: true });
  motor.reinicia();
  motor.reintenta();
  await pasa(Promise.resolve());
  // Three workers: the one cut off, the one that answered, and the one that reintenta started
  // without any question being asked.
  expect([motor.estado, lineas.length]).toEqual(['listo', 3]);
});

test('a slow start goes on as long as it is heard of', async () => {
  const { motor, lineas } = arma((p) => (p.accion === 'init' ? null : {}));
  const inicio = motor.arranca();
  // Four rounds of almost 120 s, about 480 s in all. Each progress message sets the limit anew, so
  // it is silence that ends a start and not its total length.
  for (let pct = 10; pct < 50; pct += 10) {
    await pasa(Promise.resolve(), TIEMPO_ARRANQUE - 100);
    lineas[0]!.envia({ evento: 'progreso', msg: 'Descargando Python…', pct });
  }
  lineas[0]!.envia({ id: 1, ok: true });
  expect(await pasa(inicio)).toBe(true);
});

test('a worker that breaks down answers who waits and counts as a failure', async () => {
  const { motor, calculo, lineas } = arma(CON_ETERNA);
  const eterna = calculo.calcula(tarea('eterna'));
  // Lets the worker start and take the task first, so that it breaks down while busy.
  await pasa(Promise.resolve());
  lineas[0]!.cae('sin memoria');
  expect(await pasa(eterna)).toMatchObject({ error: expect.stringContaining('el motor se cayó (sin memoria)') });
  expect([motor.estado, motor.intentos]).toEqual(['fallo', 1]);
});

test('the oldest answer leaves the cache first', async () => {
  const { calculo } = arma(ECO);
  // Stores 301 answers. The first is gone and the second still there, so the cache holds 300.
  for (let k = 0; k <= 300; k++) await pasa(calculo.calcula(tarea(`t${k}`)));
  expect([calculo.guardada(tarea('t0')), calculo.guardada(tarea('t1'))?.ok]).toEqual([undefined, true]);
});

test('only the listed fields of an answer go on, each of its kind', () => {
  // Each field breaks a rule in its own way: a number that is NaN and an svg that is no drawing
  // become null, a warning that is no text becomes text, and an unknown field is dropped.
  const crudo = { ok: true, latex: 'x', numero: Number.NaN, svg: '<script>', avisos: [1], secreto: 1 };
  expect(normaliza(crudo, { operacion: 'op', variable: 'x' })).toMatchObject({
    texto: '',
    pasos: [],
    numero: null,
    svg: null,
    avisos: ['1'],
    variable: 'x',
  });
  expect(normaliza(crudo, tarea('op'))).not.toHaveProperty('secreto');
  expect(normaliza(null, tarea('op'))).toMatchObject({ ok: false, error: 'el motor no devolvió nada' });
});

// A known Python error becomes a Spanish sentence with the Python text in brackets, cut before its
// traceback. A bare exception name gets the general sentence, and a text that names no exception
// passes unchanged.
test.each([
  [
    'ZeroDivisionError: division by zero',
    /^Hay una división por cero.*\(Python: ZeroDivisionError: division by zero\)$/,
  ],
  ["TypeError: unsupported 'list' object\nTraceback (most…", /^El cálculo dio una LISTA.*'list' object\)$/],
  ['ValueError', /^El motor simbólico no pudo.*\(Python: ValueError\)$/],
  ['Traceback (most recent call last)', /^Traceback \(most recent call last\)$/],
  ['La ecuación no tiene solución.', /^La ecuación no tiene solución\.$/],
])('%s', (msg, esperado) => expect(errorEnEspanol(msg)).toMatch(esperado));

test('without an engine the text says what to do', () => {
  // A failed download brings the advice on working offline, three failures bring their number and
  // the last message, and an empty message leaves the plain sentence.
  expect(mensajeSinMotor('sin motor: Failed to fetch', 1)).toContain('Preparar para clase sin conexión');
  expect(mensajeSinMotor('sin motor: x', 3)).toContain('tras 3 intentos (sin motor: x)');
  expect(mensajeSinMotor('', 1)).toBe('El motor simbólico no está disponible. Se reintentará en el próximo cálculo.');
});
