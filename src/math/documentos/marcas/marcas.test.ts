/*
 * Runs the reader with a listener that writes down what it is told, and compares the resulting
 * string; a second group feeds it long broken input against a time limit.
 */
import { expect, test } from 'vitest';
import { segundos } from '../../../../tools/calma.mjs';
import { atributos, recorreMarcas } from '.';

function lee(fuente: string): string {
  const visto: string[] = [];
  recorreMarcas(fuente, {
    abre: (nombre, desde, hasta, vacia) =>
      void visto.push(`<${nombre}${vacia ? '/' : ''} ${[...atributos(fuente.slice(desde, hasta))].join(' ')}>`),
    cierra: (nombre) => void visto.push(`</${nombre}>`),
    texto: (desde, hasta) => void visto.push(fuente.slice(desde, hasta)),
  });
  return visto.join('');
}

// An attribute shows as name and value with a comma, and `d`, having no value, is left out. A
// comment without end loses only its «<», and the rest is read on as text and tags.
test.each([
  [`<a b="1>2" c='x &amp; "y"' d>t</a>`, '<a b,1>2 c,x & "y">t</a>'],
  ['<?xml version="1.0"?><w:p w:x="&#x41;"/>', '<w:p/ w:x,A>'],
  ['a<!-- <b> -->c<![if !vml]>d<![CDATA[<e>]]>', 'acd<e>'],
  ['1 < 2 <3>', '1  2 3>'],
  ['<a href=x.html class=y>', '<a href,x.html class,y>'],
  ['a<!-- sin fin <b>', 'a!-- sin fin <b >'],
])('%s', (fuente, leido) => expect(lee(fuente)).toBe(leido));

test.each(['<!--', '<![if gte vml 1]', '<a ">" ', "<a '", '<a', '<a>', '<?'])(
  'half a million characters of «%s» are read in one go',
  (trozo) => {
    const antes = performance.now();
    lee(trozo.repeat(500_000 / trozo.length));
    // an end that is searched again from each beginning takes minutes
    expect(performance.now() - antes).toBeLessThan(segundos(10));
  },
);
