import { expect, test } from 'vitest';

const textos = import.meta.glob<string>('./**/*.py', { query: '?raw', import: 'default', eager: true });

/** What a text defines for all the others, since they run as one. */
const definidos = (texto: string): string[] =>
  [...texto.matchAll(/^(?:def|class) (\w+)|^(\w+) = /gm)].map((m) => m[1] ?? m[2]!);

test('no operation overwrites what another file defines', () => {
  const duenos = new Map<string, string>();
  const pisados: string[] = [];
  for (const [archivo, texto] of Object.entries(textos)) {
    for (const nombre of new Set(definidos(texto))) {
      const otro = duenos.get(nombre);
      if (otro) pisados.push(`${nombre}: ${otro}, ${archivo}`);
      duenos.set(nombre, archivo);
    }
  }
  expect(pisados).toEqual([]);
});
