import { expect, test } from 'vitest';
import { figura } from './figura';

const limpia = (dentro: string): string | undefined =>
  figura(`<svg xmlns="http://www.w3.org/2000/svg" xmlns:xlink="http://www.w3.org/1999/xlink">${dentro}</svg>`)
    ?.innerHTML;

test.each([
  '<g transform="rotate(3)"><path d="M0 0L1 1" stroke="currentColor"></path></g>',
  '<text x="1" text-anchor="middle">a &lt; b</text>',
])('a drawing keeps %s', (dentro) => {
  expect(limpia(dentro)).toBe(dentro);
});

test.each([
  '<script>alert(1)</script>',
  '<style>*{display:none}</style>',
  '<foreignObject><p xmlns="http://www.w3.org/1999/xhtml">hola</p></foreignObject>',
  '<image href="https://example.org/a.png"/>',
  '<use xlink:href="#otra"/>',
  '<a href="javascript:alert(1)"><path d="M0 0"/></a>',
])('and loses %s', (dentro) => {
  expect(limpia(dentro)).toBe('');
});

test('attributes that run or lead elsewhere are left out, and what is no drawing gives none', () => {
  expect(limpia('<path d="M0 0" onclick="x()" style="fill:red" id="a" fill="url(#b)"/>')).toBe(
    '<path d="M0 0"></path>',
  );
  expect(figura('<svg><g></svg>')).toBeNull();
});
