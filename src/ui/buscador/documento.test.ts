import { expect, test } from 'vitest';
import { Document } from '../../core/documento';
import type { ServiciosApp } from '../../core/servicios';
import { Units } from '../../core/unidades';
import { tarjeta } from '../../regions/math/tarjeta';
import { tarjeta as tarjetaPrograma } from '../../regions/programa/tarjeta';
import { tarjeta as tarjetaTexto } from '../../regions/text/tarjeta';
import { documento } from './documento';

Document.anuncia('math', tarjeta);
Document.anuncia('text', tarjetaTexto);
Document.anuncia('programa', tarjetaPrograma);

const region = (id: string, type: string, data: object) => [id, { id, type, data }] as const;

const regiones = new Map([
  region('a', 'math', { latex: 'v\\coloneq3\\,\\mathrm{m}' }),
  region('b', 'text', { html: '<p>La ley de <b>Ohm</b></p>' }),
  region('c', 'text', { html: '<p></p>' }),
  region('d', 'lab-ondas', {
    type: 'lab-ondas',
    id: 'd',
    titulo: 'Cuerda',
    foto: `data:image/png;base64,${'A'.repeat(900)}`,
  }),
  region('e', 'programa', { prog: { nombre: 'area', params: ['r'], doc: 'Del círculo' } }),
]);
const definiciones = [
  { name: 'v', id: 'a', value: Units.quantity(3, 'm') },
  { name: 'v', id: 'b', value: Units.quantity(4, 'm') },
  { name: 'w', id: 'a', error: 'Falta algo' },
  { name: 'z', id: 'a' },
  { name: 'perdida', id: 'no está' },
];
const app = { doc: { regions: regiones, graph: { definitions: () => definiciones } } } as unknown as ServiciosApp;

test('what the open sheet holds: each name once with its value, then its regions with what they say', () => {
  expect(documento(app).map((e) => e.rotulo)).toEqual([
    'v = 3 m',
    'w = da error',
    'z',
    'Fórmula: v := 3 m',
    'Texto: La ley de Ohm',
    'Laboratorio',
    'Programa: area(r)',
  ]);
  const laboratorio = documento(app).find((e) => e.rot === 'laboratorio')!;
  expect(laboratorio.q).toBe('laboratorio laboratorio cuerda');
});
