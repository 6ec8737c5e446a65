import { expect, test } from 'vitest';
import '../estadistica';
import '../financiera';
import '../regresion';
import { resultado } from '../comun/revisa.prueba';

type Datos = [tipo: string, pestana: string, campos: Record<string, string>];

test.each<Datos>([
  ['lab-estadistica', 'descriptiva', { datos: '12,500 8,750 10,250 950' }],
  ['lab-estadistica', 'descriptiva', { datos: '12,000, 9,000, 15,000' }],
  ['lab-estadistica', 'agrupada', { clases: '2,000 4,000 12\n4,000-6,000 20\n6,000 8,000 9' }],
  // beside the error that the class ends before it begins
  ['lab-estadistica', 'agrupada', { clases: '500 1,000 12\n1,000 1,500 20' }],
  ['lab-estadistica', 'regresion', { pares: '1 12,500\n2 9,750\n3 950' }],
  ['lab-regresion', 'ajuste', { pares: '5\t12,500\n10\t9,750\n15\t950' }],
  ['lab-regresion', 'ajuste', { pares: '1.5, 1,250\n2.5, 1,750' }],
  ['lab-financiera', 'proyecto', { vf: '-12,000; 4,500; 5,200; 6,100' }],
])('%s, %s, %o: data tell that a comma may have parted their thousands', (...que) => {
  const { aviso, remedio } = resultado(...que);
  expect(aviso).toMatch(/«\d+,\d{3}» se leyó como/);
  expect(remedio?.texto).toBe('Escribir todos sin coma');
});

test.each<Datos>([
  ['lab-estadistica', 'descriptiva', { datos: '1,500 1,250 1,750 2,000' }],
  ['lab-estadistica', 'descriptiva', { datos: '1,000 2,000 5,000' }],
  ['lab-estadistica', 'descriptiva', { datos: '1,459; 1,523; 1,389; 0,999' }],
  // newborn children, in kilograms
  ['lab-estadistica', 'agrupada', { clases: '2,500 3,000 120\n3,000 3,500 200\n3,500 4,000 90' }],
  // the length of a spring under some grams; and whole numbers, parted by a comma
  ['lab-estadistica', 'regresion', { pares: '100 1,250\n200 1,500\n300 1,750' }],
  ['lab-estadistica', 'regresion', { pares: '1,200\n2,350\n3,980' }],
  ['lab-regresion', 'ajuste', { pares: '100; 1,250\n200; 1,500\n300; 1,750' }],
  // the second point was dragged
  ['lab-regresion', 'ajuste', { pares: '1; 1,250\n2.03, 1.52\n3; 1,750' }],
  ['lab-financiera', 'proyecto', { vf: '-100,200' }],
  // no thousands have four digits before their comma
  ['lab-estadistica', 'descriptiva', { datos: '998,125; 1000; 1001,250' }],
  ['lab-regresion', 'ajuste', { pares: '500,000; 21\n750,000; 33\n900,000; 38\n1000,000; 41' }],
  // a press could not write it otherwise
  ['lab-estadistica', 'descriptiva', { datos: '12.500,950,8.750' }],
])('%s, %s, %o: decimals are in no doubt', (...que) => {
  expect(resultado(...que).remedio).toBeUndefined();
});
