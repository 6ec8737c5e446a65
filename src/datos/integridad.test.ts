/*
 * Checks that digests are put only on listed addresses, and that the module loader's mark is
 * hidden and given back at the right moment. Plain objects and events replace a real page, so
 * nothing is loaded.
 */
import { afterEach, expect, test } from 'vitest';
import { conIntegridad, SRI, sinAMD } from './integridad';

/**
 * The same global that the tested code looks up at each call.
 */
const pagina = globalThis as { define?: unknown };
/**
 * A bare event target is enough, since the tested functions only set properties and listen for
 * events.
 */
const guion = (): HTMLScriptElement => new EventTarget() as HTMLScriptElement;
/**
 * A new function each time, because the tested code compares loaders by identity.
 */
const cargador = () => Object.assign(() => {}, { amd: { jQuery: true } as object | undefined });

afterEach(() => {
  // The global is shared by the tests, so a loader left behind would leak into the next one.
  pagina.define = undefined;
});

test('only an address of the table is checked', () => {
  SRI['https://ejemplo.test/a.js'] = 'sha384-AAAA';
  expect(conIntegridad(guion(), 'https://ejemplo.test/a.js')).toMatchObject({
    integrity: 'sha384-AAAA',
    crossOrigin: 'anonymous',
  });
  // 'constructor' exists on ordinary objects; the table has no prototype, so looking it up finds
  // nothing.
  for (const otra of ['https://ejemplo.test/b.js', 'constructor'])
    expect(conIntegridad(guion(), otra)).not.toHaveProperty('integrity');
});

test('the module loader hides while a library loads, and only the same one comes back', () => {
  // A failed load must give the mark back too.
  for (const fin of ['load', 'error']) {
    const define = cargador();
    const marca = define.amd;
    pagina.define = define;
    const elemento = sinAMD(guion());
    expect(define.amd).toBeUndefined();
    elemento.dispatchEvent(new Event(fin));
    // Identity, not equality: the very same object has to return.
    expect(define.amd).toBe(marca);
  }
  // The page swaps its loader during the load, so the old one no longer gets its mark back.
  const [viejo, nuevo] = [cargador(), cargador()];
  pagina.define = viejo;
  const elemento = sinAMD(guion());
  pagina.define = nuevo;
  elemento.dispatchEvent(new Event('load'));
  expect(viejo.amd).toBeUndefined();
});
