import { expect, test } from 'vitest';
import { tocadas } from './tocadas.mjs';

const FICHEROS = new Map([
  ['src/a/index.ts', "import './estilo.css';\nexport { b } from '../b';\nimport type { C } from '../c';"],
  ['src/a/a.test.ts', "import { test } from 'vitest';\nimport {\n  a,\n} from '.';"],
  ['src/a/estilo.css', "@import '../letras.css';"],
  ['src/b/index.ts', 'export const b = 1;'],
  ['src/b/b.browser.test.ts', "const { b } = await import('./index');"],
  ['src/c.ts', 'export interface C {}'],
  ['src/letras.css', ''],
  ['src/todos.test.ts', "const todos = import.meta.glob<string>(['./*/index.ts', './py/**/*.py']);"],
  ['src/py/uno/dos.py', ''],
]);

test.each([
  ['src/b/index.ts', ['src/a/a.test.ts', 'src/b/b.browser.test.ts', 'src/todos.test.ts']],
  ['src/letras.css', ['src/a/a.test.ts', 'src/todos.test.ts']],
  ['src/py/uno/dos.py', ['src/todos.test.ts']],
  // types are the compiler's, and what is gone was still somebody's
  ['src/c.ts', []],
  ['src/d/index.ts', ['src/todos.test.ts']],
  ['src/a/a.test.ts', ['src/a/a.test.ts']],
])('%s touches the tests that lead to it', (cambiado, pruebas) => {
  expect(tocadas(FICHEROS, [cambiado])).toEqual(pruebas);
});
