import { expect, test } from 'vitest';
import { el } from '../dom';
import { tokenDe } from '.';

test('a token is read where it stands, also one that is mixed from others', () => {
  const dentro = el('i', { style: { '--b': 'color-mix(in srgb, var(--a) 50%, #ffffff)', '--c': 'rebeccapurple' } });
  const fuera = el('div', { style: { '--a': '#000000', '--d': 'rgba(1, 2, 3, 0.5)', '--no': '12px' } }, dentro);
  document.body.append(fuera);
  expect(['--a', '--b', '--c', '--d', '--no', '--falta'].map((t) => tokenDe(dentro, t))).toEqual([
    '#000000',
    '#808080',
    '#663399',
    '#01020380',
    '',
    '',
  ]);
  fuera.remove();
});
