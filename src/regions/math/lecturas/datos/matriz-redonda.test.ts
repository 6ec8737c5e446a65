import { expect, test } from 'vitest';
import { conMatrizRedonda } from './matriz-redonda';

const r = String.raw;

/** As the field writes it: the comma of 2,7 is {,} where it was typed without a blank. */
test.each<[latex: string, matriz: string | null, segura?: boolean]>([
  [r`B\coloneq\left(5,-1;2,7\right)`, r`B\coloneq\left\lbrack 5,-1;2,7\right\rbrack`],
  [r`B\coloneq\left(5,-1;2{,}7\right)`, r`B\coloneq\left\lbrack 5,-1;2,7\right\rbrack`],
  [r`B=\left(a,b;c,d\right)`, r`B\coloneq\left\lbrack a,b;c,d\right\rbrack`],
  [r`B\coloneq\left(1\,0\,2;0\,1\,1\right)`, r`B\coloneq\left\lbrack 1,0,2;0,1,1\right\rbrack`],
  [r`B\coloneq\left(5-1;2\,7\right)`, r`B\coloneq\left\lbrack 5,-1;2,7\right\rbrack`],
  [r`B\coloneq\left(1{,}5,2;3,4{,}5\right)`, r`B\coloneq\left\lbrack 1{,}5,2;3,4{,}5\right\rbrack`],
  [r`\left|\left(1,2;3,4\right)\right|=`, r`\left|\left\lbrack 1,2;3,4\right\rbrack \right|=`],
  // a point as well
  [r`P\coloneq\left(2{,}7;3{,}5\right)`, r`P\coloneq\left\lbrack 2,7;3,5\right\rbrack`, false],
  [r`P\coloneq\left(1{,}5;2\right)`, null],
  [r`u\coloneq\left(1;2;3\right)`, null],
  [r`v\coloneq\left(\frac{2\,m}{s};\frac{5\,m}{s}\right)`, null],
  [r`F\coloneq\left(3\,N;4\,N\right)`, null],
  [r`max\left(1,2;3,4\right)=`, null],
])('the matrix in %s', (latex, matriz, segura = true) =>
  expect(conMatrizRedonda(latex)).toEqual(matriz === null ? null : { latex: matriz, segura }),
);
