import { expect, test } from 'vitest';
import '../../../../math/formulas/latex';
import { sola } from '../../hoja.prueba';
import { datosEnLinea } from './datos-en-linea';

const r = String.raw;

test.each([
  // one value in two units
  [r`t=0{,}5\,h=30\,min`, [r`t\coloneq 0{,}5\,h`]],
  [r`m=2\,g=0{,}002\,kg`, [r`m\coloneq 2\,g`]],
  [r`m=2\,kg,t=2\,h=120\,min`, [r`m\coloneq 2\,kg`, r`t\coloneq 2\,h`]],
  // two data
  [r`t=2\,h=3\,m`, [r`t\coloneq 2`, r`h\coloneq 3\,m`]],
  [r`x=2\,y=3`, [r`x\coloneq 2`, r`y\coloneq 3`]],
  // a single one has its own message
  [r`m=5{,}2\,g`, null],
])('%s gives %j', (latex, datos) => {
  expect(datosEnLinea(latex, sola())).toEqual(datos);
});
