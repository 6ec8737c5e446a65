import { expect, test, vi } from 'vitest';
import { motivoDe } from './comun';

test.each<[unknown, string]>([
  [new TypeError("Cannot read properties of undefined (reading 'x')"), 'algo falló dentro del programa'],
  [new Error('File is password-protected'), 'tiene contraseña'],
  [new RangeError('Maximum call stack size exceeded'), 'es demasiado complicado'],
  [new Error('«error» no está definida'), '«error» no está definida'],
  [new Error('Sobra texto al final'), 'Sobra texto al final'],
  ['x + y', 'x + y'],
])('%s is told as «%s»', (error, dicho) => {
  const consola = vi.spyOn(console, 'error').mockReturnValue(undefined);
  expect(motivoDe(error)).toBe(dicho);
  consola.mockRestore();
});
