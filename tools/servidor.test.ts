/*
 * Runs the static server inside this process over real folders and asks it through HTTP. One test
 * checks when a server that is already running is handed back instead of a new one; the other
 * breaks off reads and looks at what stays open. The helper closes each server when its test
 * finishes.
 */
import { mkdtempSync, readdirSync, readlinkSync, writeFileSync } from 'node:fs';
import { get } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { sirve } from './servidor.mjs';

const carpeta = (): string => mkdtempSync(join(tmpdir(), 'torv-'));

async function abre(...[de, opciones]: Parameters<typeof sirve>) {
  const servido = await sirve(de, opciones);
  onTestFinished(() => void servido.cierra());
  return servido;
}

test('a folder that is served already is not served again, unless a server of its own is wanted', async () => {
  const [una, otra] = [carpeta(), carpeta()];
  writeFileSync(join(una, 'index.html'), 'hola');
  const primero = await abre(una, { unico: true });
  const puerto = Number(new URL(primero.url).port);
  expect(await abre(una, { puerto, unico: true })).toMatchObject({ url: primero.url, ya: true });
  // Both find the port taken and go on to another: the first never asks who holds it, the second
  // asks and gets another folder's digest.
  for (const servido of [await abre(una, { puerto }), await abre(otra, { puerto, unico: true })]) {
    expect([servido.url === primero.url, servido.ya]).toEqual([false, undefined]);
  }
});

test.runIf(process.platform === 'linux')(
  'a file that cannot be read to its end ends neither server nor memory',
  async () => {
    // what stands there is a file, and reading it fails
    const roto = await abre('/proc/self');
    await expect(fetch(`${roto.url}mem`).then((r) => r.text())).rejects.toThrow();
    expect((await fetch(`${roto.url}nada`)).status).toBe(404);

    const de = carpeta();
    writeFileSync(join(de, 'grande.bin'), Buffer.alloc(30_000_000));
    const { url } = await abre(de);
    // The client leaves at the first chunk, so the server's read of the file is cut short.
    await new Promise<void>((listo) => get(`${url}grande.bin`, (r) => r.once('data', () => listo(void r.destroy()))));
    const abiertos = () =>
      readdirSync('/proc/self/fd').filter((fd) => {
        try {
          return readlinkSync(`/proc/self/fd/${fd}`).endsWith('grande.bin');
        } catch {
          // A listed descriptor can be closed before its link is read.
          return false;
        }
      });
    await vi.waitFor(() => expect(abiertos()).toEqual([]));
  },
);
