import { expect, test } from 'vitest';
import { llano } from '../../core/comun/llano';
import type { EntradaLab } from '../../core/documento';
import { CatalogoComandos } from '../../math/formulas/catalogo-comandos';
import {
  indiceDeComandos,
  indiceDeEmojis,
  indiceDeFiguras,
  indiceDeLaboratorios,
  indiceDelManual,
  indiceDeOperaciones,
} from './fuentes';
import { ordenaBusqueda } from './ordena';

const LAB: EntradaLab = {
  type: 'lab-mecanica',
  titulo: 'Mecánica',
  largo: 'Laboratorio de mecánica',
  grupo: 'Física',
  busca: 'Laboratorio de mecánica péndulo masa',
  pestanas: [{ id: 'pendulo', nombre: 'Péndulo simple', busca: 'oscilación cuerda' }],
};
const INDICE = [
  ...indiceDeOperaciones({
    AREAS: [{ id: 'edo', nombre: 'Ecuaciones diferenciales' }],
    lista: () => [{ id: 'edo', nombre: 'Resolver una ecuación diferencial', descripcion: '', alias: 'dsolve ode' }],
  }),
  ...indiceDeLaboratorios([LAB]),
  ...indiceDeComandos(CatalogoComandos.escribibles()),
  ...indiceDelManual([{ id: 'm', titulo: 'Escribir', html: () => '<p>La&nbsp;<b>oscilación</b></p>' }]),
  ...indiceDeFiguras([
    { id: 'corazon', nombre: 'Corazón', grupo: '' },
    { id: 'poligono', nombre: 'Polígono regular', grupo: '' },
  ]),
  ...indiceDeEmojis([{ ch: '❤️', n: 'corazón rojo', k: 'amor' }]),
];

test('each catalogue is found by the names people use', () => {
  const casos: [string, string][] = [
    ['péndulo', 'Péndulo simple — Laboratorio de mecánica'],
    ['oscilacion', 'Péndulo simple — Laboratorio de mecánica'],
    ['ode', 'Resolver una ecuación diferencial'],
    ['corazon', 'Corazón'],
    ['hexagono', 'Polígono regular'],
    ['amor', '❤️ corazón rojo'],
    ['maximo comun divisor', 'Máximo común divisor: mcd(a, b, …)'],
    ['promedio', 'Media: media(datos)'],
    ['raiz cuadrada', 'Raíz cuadrada: sqrt(x)'],
    ['factoirzar', 'Factorizar: factor(expresión)'],
  ];
  for (const [q, rotulo] of casos) expect(ordenaBusqueda(INDICE, q)[0]?.rotulo, q).toBe(rotulo);
});

test('formulas and texts as they are read', () => {
  const casos: [string | null, string][] = [
    ['v\\coloneq3\\,\\mathrm{m}', 'v := 3 m'],
    ['\\frac{\\alpha}{2}\\cdot\\leftarrow', 'alpha 2 · leftarrow'],
    ['<p>Ley&nbsp;de <b>Ohm</b></p>', 'Ley de Ohm'],
    [null, ''],
  ];
  for (const [entra, sale] of casos) expect(llano(entra)).toBe(sale);
});
