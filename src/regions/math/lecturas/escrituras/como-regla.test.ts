import { expect, test } from 'vitest';
import { alFinal } from '../../hoja.prueba';
import { comoRegla } from './como-regla';

const r = String.raw;
const X_ARRIBA = r`x\coloneq650`;
const RECTA = r`y\coloneq0{,}75x+12`;

test.each([
  [[X_ARRIBA, RECTA, r`y\left(40\right)=`], r`y\left(x\right)\coloneq 0{,}75x+12`],
  [[RECTA, r`y\left(10\right)=`, r`y\left(40\right)-y\left(20\right)=`], r`y\left(x\right)\coloneq 0{,}75x+12`],
])('%j wants a function', (hoja, latex) => expect(comoRegla(alFinal(hoja, true))?.otra.latex).toBe(latex));

test.each([
  // another formula counts with the number
  [[X_ARRIBA, RECTA, '2y+1=', r`y\left(40\right)=`]],
  [[r`y\coloneq5`, r`y\left(40\right)=`]],
  [[r`y\left(x\right)\coloneq2x`, r`y\left(40\right)=`]],
  [[X_ARRIBA, RECTA, r`y\cdot\left(40\right)=`]],
])('%j stays as it is', (hoja) => expect(comoRegla(alFinal(hoja, true))).toBeNull());
