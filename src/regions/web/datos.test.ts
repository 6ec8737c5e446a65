import { expect, test } from 'vitest';
import { analiza } from '../../math/documentos/direccion-web';
import { tarjetaDe } from './datos';
import { cartelHTML, cartelLatex, cartelMarkdown } from './exporta';

test('what cannot stand in a frame is a card', () => {
  const disco = { protocol: 'file:', origin: 'null', enLinea: true };
  const red = { protocol: 'https:', origin: 'https://torvaly.org', enLinea: true };
  const tarjeta = (url: string, donde: typeof disco, abierta = false) => tarjetaDe(analiza(url)!, abierta, donde);
  expect(tarjeta('https://a.org/', red)).toBeNull();
  // such a page could read the sheet around it
  expect(tarjeta('https://torvaly.org/otra', red)).toBe('enlace');
  expect([tarjeta('http://a.org/', red), tarjeta('http://a.org/', disco)]).toEqual(['enlace', null]);
  expect([tarjeta('https://youtu.be/fNk_zzaMoSs', disco), tarjeta('https://youtu.be/fNk_zzaMoSs', red)]).toEqual([
    'archivo',
    null,
  ]);
  const sola = { ...red, enLinea: false };
  expect([tarjeta('https://a.org/', sola), tarjeta('https://a.org/', sola, true)]).toEqual(['sin-red', null]);
  expect(tarjeta('http://localhost:8080/', { ...disco, enLinea: false })).toBeNull();
});

test('an address ends where it ends in every export', () => {
  expect(cartelLatex({ nombre: 'a_{b}\\input', url: 'https://a.b/?}\\input{x}#%41' })).toBe(
    '\\noindent\\textbf{abinput}: \\url{https://a.b/?\\%7D\\%5Cinput\\%7Bx\\%7D\\#\\%41}\n',
  );
  expect(cartelMarkdown({ nombre: 'x](javascript:alert(1))', url: 'https://a.b/(c)' })).toBe(
    '[x\\](javascript:alert(1))](https://a.b/%28c%29)',
  );
  expect(cartelHTML({ nombre: '<b>&', url: 'https://a.b/?x="><script>' })).toContain(
    '<b>&lt;b&gt;&amp;</b><br><a href="https://a.b/?x=&quot;&gt;&lt;script&gt;">',
  );
});
