import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';
import { notasDe } from '../../vista';

const r = String.raw;

test.each([
  // plain numbers, and no law that lacks its units
  [[r`a\coloneq3`, r`b\coloneq4`, 'ax=b']],
  // the i of the sum is its own
  [[r`i\coloneq3\%`, r`\sum_{i=1}^5i^2=`]],
])('nobody doubts a letter of %j', (hoja) => expect(notasDe(alFinal(hoja)).avisos).toEqual([]));
