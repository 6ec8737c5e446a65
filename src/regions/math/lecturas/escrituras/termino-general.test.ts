import { expect, test } from 'vitest';
import { hojaCon } from '../../notaciones/hoja-viva.prueba';

const r = String.raw;
const ARITMETICA = r`a\left(n\right)\coloneq3n-1`;
const SUMA = r`S_n=\frac{\left(a_1+a_n\right)\cdot n}2`;

test.each<[pedido: string, hoja: string[], vale: number]>([
  ['S_{15}=', [ARITMETICA, SUMA], 345],
  ['S_{10}=', [r`a_1\coloneq3`, r`q\coloneq2`, r`S_n=a_1\cdot\frac{q^n-1}{q-1}`], 3069],
  ['b_5=', [ARITMETICA, 'b_n=a_n+1'], 15],
  ['a_5=', [r`n\coloneq5`, 'a_n=2n+1'], 11],
])('«%s» below %j is one press away', async (pedido, hoja, vale) => {
  const [usar, ...otros] = await (await hojaCon(...hoja, pedido)).pulsaTodos();
  expect([usar?.boton, usar?.si, otros]).toEqual([expect.stringMatching(/^Usar /), vale, []]);
});

test('S₂ is no term of an area S(r)', async () => {
  const hoja = await hojaCon(r`S\left(r\right)\coloneq\pi r^2`, 'S_2=');
  expect(hoja.botones(-1)).toEqual(['Definir «S_2»']);
});
