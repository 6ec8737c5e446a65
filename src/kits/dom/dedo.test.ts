import { expect, test } from 'vitest';
import { sinTeclas } from './dedo';

test.each([
  ['Rehacer (Ctrl+Y, Ctrl+R o Ctrl+Mayús+Z)', 'Rehacer'],
  ['Video tutorial (Mayús+F1)', 'Video tutorial'],
  ['Borrar la selección (Supr)', 'Borrar la selección'],
  ['Superíndice (Ctrl+Mayús++)', 'Superíndice'],
  ['Márgenes vacíos quitados (Ctrl+Z lo deshace).', 'Márgenes vacíos quitados («Deshacer» lo deshace).'],
  ['No está en ningún archivo: guárdala con Ctrl+S.', 'No está en ningún archivo: guárdala con «Guardar».'],
  ['arrastra: mover · clic + rueda: zoom · dos dedos: pinza', 'arrastra: mover · dos dedos: pinza'],
  ['Haz clic en una fila (doble clic para corregirla)', 'Toca en una fila (dos toques para corregirla)'],
  ['Haz clic fuera: la rueda del tren gira', 'Toca fuera: la rueda del tren gira'],
  ['Fuerza (N) y su tecla', 'Fuerza (N) y su tecla'],
])('%s', (frase, dicha) => {
  expect(sinTeclas(frase)).toBe(dicha);
});
