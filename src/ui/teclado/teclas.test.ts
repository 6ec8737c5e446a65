import '../../math/formulas/latex';
import { expect, test } from 'vitest';
import { isUnit } from '../../core/unidades/lee';
import type { Tecla } from '../../datos/teclado';
import { acotaAlto } from './alto';
import { columnasPara, escalaPara } from './caras';
import { textoDe } from './globos';
import { enFilas } from './pestana';
import { KBD } from './pestanas';

const teclas = (id: string): Tecla[] =>
  enFilas(KBD[id]!.rows).flatMap((fila) => (typeof fila === 'string' ? [] : [...fila.k]));
const textoEn = (id: string, cara: string): string => textoDe(teclas(id).find((k) => k.l === cara)!).texto;

test('every key has its name, and every unit and constant exists', () => {
  const todas = Object.keys(KBD).flatMap(teclas);
  expect(todas.filter((k) => !k.o.op4 && !textoDe(k).nombre).map((k) => k.l)).toEqual([]);
  expect(todas.filter((k) => k.o.unidad && !/[*/^]/.test(k.o.unidad) && !isUnit(k.o.unidad))).toEqual([]);
});

test.each([
  ['basico', 'c', /^Letra c\nUna constante; en física, la rapidez de la luz/],
  ['constantes', 'c', /^Velocidad de la luz en el vacío\nc = 299792458 m\/s$/],
  ['constantes', 'h', /\nh = 6,6260701×10⁻³⁴ J·s$/],
  ['basico', '7', /^Cifra 7\nLos decimales van con punto: 3\.14$/],
  ['unidades', 'km', /^kilómetro\nMagnitud: longitud\n1 km = 1000 m$/],
  ['unidades', 'N·m', /\nMagnitud: torque/],
  ['unidades', 'T', /\nMagnitud: campo magnético B/],
  ['unidades', '°C', /^grado Celsius\nUnidad de temperatura$/],
  ['unidades', 'km/h', /^Unidad km\/h\nMagnitud: .+\n1 km\/h = 0,27777778 m\/s$/],
  // the template is known by other marks
  ['basico', '\\sqrt{#?}', /^Raíz cuadrada\n.+\nDeja 1 hueco/],
])('on the tab %s the key %s says %s', (id, cara, texto) => expect(textoEn(id, cara)).toMatch(texto));

test('a plain list makes rows of seven', () => {
  const lista = teclas('basico').slice(0, 16);
  expect(enFilas(['Título', lista]).map((f) => (typeof f === 'string' ? f : f.k.length))).toEqual(['Título', 7, 7, 2]);
});

test('a face that does not fit widens its key, or is made smaller down to what can be read', () => {
  expect([columnasPara({ natural: 60, celda: 36 }, 7, 3), columnasPara({ natural: 900, celda: 36 }, 7, 3)]).toEqual([
    2, 6,
  ]);
  expect([escalaPara(30, 40), escalaPara(40, 30), escalaPara(400, 30)]).toEqual([1, 0.75, 0.6]);
});

test('the keyboard leaves room for the panels', () => {
  expect([acotaAlto(1000, 700), acotaAlto(20, 700), acotaAlto(300, 0), acotaAlto(300, 200)]).toEqual([
    520, 48, 300, 80,
  ]);
});
