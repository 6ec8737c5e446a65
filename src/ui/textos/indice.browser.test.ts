import { expect, test } from 'vitest';
import { segundos } from '../../../tools/calma.mjs';
import { indice, rangoDe } from '.';

test('the plain text of a body of thousands of blocks is read at once, each letter with its place', () => {
  const cuerpo = document.createElement('div');
  cuerpo.innerHTML = `<ol>${'<li>Un <b>elemento</b><br>de la lista</li>'.repeat(20_000)}</ol>`;
  const desde = performance.now();
  const i = indice(cuerpo);
  // copying the text for each block took a minute
  expect(performance.now() - desde).toBeLessThan(segundos(5));
  expect(i.texto).toBe('Un elemento\nde la lista\n'.repeat(20_000));
  expect(rangoDe(i, i.texto.length - 6, i.texto.length - 1)?.toString()).toBe('lista');
});
