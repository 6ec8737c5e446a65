import { expect, test } from 'vitest';
import { LabRegion, type ResultadoLab } from '../../regions/lab';
import '../../regions/lab/ejemplos/muelle.prueba';
import '../../regions/lab/ejemplos/recta.prueba';
import '../../regions/lab/ejemplos/tiro.prueba';
import { faltas } from '../comun/revisa.prueba';

const TODOS = import.meta.glob(['../*/index.ts', '!./index.ts', '!../comun/index.ts']);

test.each(['recta', 'muelle', 'tiro', ...Object.keys(TODOS).map((ruta) => ruta.split('/')[1]!)])(
  '%s starts with a result in each tab, and every choice gives one that can be read',
  async (id) => {
    await TODOS[`../${id}/index.ts`]?.();
    expect(faltas(`lab-${id}`)).toEqual([]);
  },
);

test('what would be seen is found', () => {
  class LabMal extends LabRegion {
    static override readonly META = {
      id: 'mal',
      titulo: '',
      desc: '',
      icono: '',
      pestanas: [
        {
          id: 'a',
          nombre: '',
          campos: [
            { k: 'x', def: 1 },
            { k: 'otro', tipo: 'chk' },
          ],
        },
      ],
    } as const;

    calcula(): ResultadoLab {
      if (this.val('otro') === '1') return { nota: `Sale ${Number('a')}.` };
      return { pasos: [{ tex: '\\frac{1' }], objetos: [1, 2].map(() => ({ id: 'p', tipo: 'puntos', pts: [[0, 0]] })) };
    }
  }
  LabRegion.registra(LabMal);
  expect(faltas('lab-mal')).toEqual([
    'a: no se puede componer \\frac{1',
    'a: dos objetos «p»',
    'a, otro 0: no se puede componer \\frac{1',
    'a, otro 0: dos objetos «p»',
    'a, otro 1: Sale NaN.',
  ]);
});
