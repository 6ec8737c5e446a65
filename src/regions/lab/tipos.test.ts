import { expect, test } from 'vitest';
import '../../core/evaluador';
import { Document } from '../../core/documento';
import './ejemplos/recta.prueba';
import type { LabRecta } from './ejemplos/recta.prueba';

test('the compiler knows the fields of a laboratory, and a file cannot make it wrong', () => {
  const lab = new Document().create({ type: 'lab-recta', campos: { forma: 'de otra versión' } }) as LabRecta;
  expect(lab.val('forma')).toBe('explicita');
  // @ts-expect-error there is no such option
  expect(lab.val('forma') === 'genral').toBe(false);
  // @ts-expect-error there is no such field
  expect(lab.val('az')).toBe('');
  // @ts-expect-error there is no such tab
  expect(lab.pestana === 'puntas').toBe(false);
});
