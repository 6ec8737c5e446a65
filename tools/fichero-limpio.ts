// Test files share a thread, since starting one costs more than most of them. Each still begins as the first did:
// real clock, modules of its own, and nothing that ours left on the global object. Libraries stay loaded, with theirs.
import { vi } from 'vitest';

const DE_PARTIDA = Symbol.for('torv-de-partida');
const hilo = process as { [DE_PARTIDA]?: Set<string> };
/** The program's constants, which are there before the first file. */
const dePartida = (hilo[DE_PARTIDA] ??= new Set(Object.keys(globalThis)));

vi.useRealTimers();
vi.unstubAllGlobals();
vi.resetModules();
for (const nombre of Object.keys(globalThis)) {
  if (/^(TORV|BRV)/.test(nombre) && !dePartida.has(nombre)) Reflect.deleteProperty(globalThis, nombre);
}
