import { expect, test } from 'vitest';
import '../../core/evaluador';
import { Document } from '../../core/documento';
import './ejemplos/recta.prueba';
import { LabRegion, type ResultadoLab } from '.';
import type { LabRecta } from './ejemplos/recta.prueba';

function pon(type: string, campos: Record<string, string> = {}): LabRegion {
  const doc = new Document();
  doc.load({ formato: 'torv-1', title: '', meta: {}, regions: [{ type, id: 'r', campos }] });
  const lab = doc.regions.get('r') as LabRegion;
  lab.recalcula();
  return lab;
}

test('a laboratory says what it holds as its user reads it', () => {
  const lab = pon('lab-recta', { ax: '', forma: 'general', corte: '0' }) as LabRecta;
  expect(lab.contenido()).toEqual([
    { es: 'texto', como: 'titulo', trozos: ['Laboratorio «Recta por dos puntos» · Dos puntos'] },
    {
      es: 'datos',
      pares: [
        ['y de A', '-1'],
        ['Ecuación', 'general'],
        ['x de B', '3'],
        ['y de B', '2'],
      ],
    },
    { es: 'texto', como: 'error', trozos: ['Falta «x de A».'] },
    { es: 'figura', que: 'laboratorio' },
  ]);
  const [, datos] = pon('lab-recta', { corte: '1' }).contenido();
  expect(datos).toMatchObject({ pares: expect.arrayContaining([['Corte con los ejes', '']]) });
});

test('lists below their headings, tables, vectors and matrices; no field that is hidden', () => {
  class LabLleno extends LabRegion {
    static override readonly META = {
      id: 'lleno',
      titulo: 'Lleno',
      desc: '',
      icono: '',
      pestanas: [
        {
          id: 'a',
          nombre: '',
          campos: [
            { k: 'v', rot: 'vectores', tipo: 'vectores', def: '[{"n":"u","c":["1","2.5",""]}]' },
            { k: 'm', rot: 'matrices', tipo: 'matrices', def: '[{"n":"A","t":"1, 2\\n3, 4"}]' },
            { k: 'hist', rot: 'historia', def: '[1,2,3]', si: () => false },
            { k: 'filas', rot: 'con x =', tipo: 'area', def: 'x + y = 2\n- x = 1' },
            { k: 'largo', rot: 'largo', tipo: 'txt', def: 'a'.repeat(300) },
          ],
        },
      ],
    } as const;

    calcula(): ResultadoLab {
      return {
        resultados: [{ txt: 1.5 }, { rot: 'Otros', clase: 'titulo' }, { rot: 'x', tex: 'x^2', txt: 'x²' }],
        tabla: { cab: ['n', 2], filas: [[{ txt: 7, hallada: true }, { tex: 'y' }, { txt: 'z' }]] },
      };
    }
  }
  LabRegion.registra(LabLleno);
  expect(pon('lab-lleno').contenido({ taller: true })[1]).toMatchObject({
    pares: expect.arrayContaining([['largo', 'a'.repeat(300)]]),
  });
  expect(pon('lab-lleno').contenido().slice(1)).toEqual([
    {
      es: 'datos',
      pares: [
        ['vectores', 'u = (1; 2,5)'],
        ['matrices', 'A = [1, 2; 3, 4]'],
        ['con x', 'x + y = 2; - x = 1'],
        ['largo', `${'a'.repeat(199)}…`],
      ],
    },
    { es: 'lista', filas: [{ valor: '1,5' }] },
    { es: 'texto', como: 'rotulo', trozos: ['Otros'] },
    { es: 'lista', filas: [{ rot: 'x', valor: { tex: 'x^2' } }] },
    { es: 'tabla', cab: ['n', '2'], filas: [['7', { tex: 'y' }, 'z']] },
  ]);
  // a total is no datum, though its column is
  expect(pon('lab-lleno').contenido({ taller: true }).at(-1)).toMatchObject({
    dadas: [0],
    filas: [['', { tex: 'y' }, 'z']],
  });
});

test('a handout asks for what is 0 where something else was given as 0, and for no name that stands there', () => {
  class LabPunto extends LabRegion {
    static override readonly META = {
      id: 'punto',
      titulo: 'Punto',
      desc: '',
      icono: '',
      pestanas: [
        {
          id: 'a',
          nombre: '',
          campos: [
            { k: 'q', rot: 'carga q en P (µC; 0 = sin carga)', def: 0 },
            { k: 'c', tipo: 'txt', rot: 'campo', def: 'un Campo uniforme' },
            { k: 'm', tipo: 'txt', rot: 'medios', def: 'agua, aire' },
          ],
        },
      ],
    } as const;

    calcula(): ResultadoLab {
      return {
        resultados: [
          { rot: 'V en P', txt: '0 V' },
          { rot: 'q', txt: '0 µC' },
          { rot: 'clase', txt: 'campo uniforme' },
          { rot: 'va más deprisa en', txt: 'aire' },
        ],
      };
    }
  }
  LabRegion.registra(LabPunto);
  expect(pon('lab-punto').contenido({ taller: true }).at(-1)).toMatchObject({
    filas: [{ rot: 'V en P' }, { rot: 'va más deprisa en' }],
  });
});
