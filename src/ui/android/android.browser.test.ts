import { afterEach, expect, test, vi } from 'vitest';

const llamadas: [string, Record<string, unknown>][] = [];
/** A small shell that keeps what it is asked. */
const cascara = {
  nativo: async (op: string, datos: Record<string, unknown>) => {
    llamadas.push([op, datos]);
    return op === 'empezar' ? { id: 7 } : { ok: true, nombre: 'notas (1).torv' };
  },
};
(globalThis as { TORV_ANDROID?: object }).TORV_ANDROID = cascara;
const { Android, atras } = await import('.');

afterEach(() => llamadas.splice(0));

test('a file travels in pieces that make up the whole', async () => {
  const texto = 'á'.repeat(500_000);
  expect(await Android.guardaTexto('notas.torv', texto, 'application/json')).toEqual({
    ok: true,
    nombre: 'notas (1).torv',
  });
  const trozos = llamadas.filter(([op]) => op === 'trozo').map(([, d]) => d.datos as string);
  expect(trozos.length).toBeGreaterThan(1);
  const bytes = Uint8Array.from(atob(trozos.join('')), (c) => c.charCodeAt(0));
  expect(new TextDecoder().decode(bytes)).toBe(texto);
  expect(llamadas.at(-1)).toEqual(['guardar', { id: 7, nombre: 'notas.torv', mime: 'application/json' }]);
});

test('an empty file has no pieces', async () => {
  await Android.guarda('', new Blob([]));
  expect(llamadas.map(([op]) => op)).toEqual(['empezar', 'guardar']);
});

test('links that lead outside open outside; others are left alone', () => {
  document.body.innerHTML =
    '<a id="fuera" href="mailto:a@b.example">m</a><a id="dentro" href="#x">d</a><p contenteditable="true"><a id="texto" href="https://otro.example/">t</a></p>';
  const clic = (id: string) =>
    document.getElementById(id)!.dispatchEvent(new MouseEvent('click', { bubbles: true, cancelable: true }));
  document.addEventListener('click', (ev) => ev.preventDefault(), { once: false });
  expect([clic('fuera'), clic('dentro')]).toBeDefined();
  expect(llamadas).toEqual([['abrir', { url: 'mailto:a@b.example' }]]);
  clic('texto');
  expect(llamadas).toHaveLength(1);
});

test('the back button leaves full screen before it leaves the program', async () => {
  const oido = vi.fn();
  document.addEventListener('torv-android-pantalla', oido);
  await Android.pantalla();
  expect(Android.inmersiva).toBe(true);
  expect(atras()).toBe(true);
  await Promise.resolve();
  await Promise.resolve();
  expect(Android.inmersiva).toBe(false);
  expect(oido).toHaveBeenCalledTimes(2);
  expect(atras()).toBe(false);
});

test('the back button closes a menu, then the dialog, one at a time', async () => {
  const { menu, modal, modalOpen } = await import('../app/avisos');
  document.body.innerHTML = '<div id="torv-modal-root" hidden></div>';
  const respuesta = modal({ title: 'Abrir' });
  menu([{ label: 'Copiar' }], 0, 0);
  expect([atras(), document.querySelector('.torv-menu'), modalOpen()]).toEqual([true, null, true]);
  expect([atras(), modalOpen(), await respuesta]).toEqual([true, false, null]);
});

test('a document written into the window that is lent is handed over once, when it is closed', () => {
  const impresos: string[] = [];
  const ventana = Android.ventanaFalsa((html) => impresos.push(html));
  ventana.document.write('de antes');
  ventana.document.open();
  ventana.document.write('<p>', 'a');
  ventana.document.writeln('</p>');
  ventana.document.close();
  ventana.document.close();
  expect(impresos).toEqual(['<p>a</p>\n']);
  const cerrada = Android.ventanaFalsa((html) => impresos.push(html));
  cerrada.close();
  cerrada.document.close();
  expect(impresos).toHaveLength(1);
});

test.each([
  ['tel:123', true],
  [' HTTPS://otro.example/a', true],
  [`${location.origin}/otra.html`, false],
  ['http://[mal', false],
  ['#x', false],
])('the address %s leads out of the program: %s', (direccion, fuera) => expect(Android.esFuera(direccion)).toBe(fuera));
