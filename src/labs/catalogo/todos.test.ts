/*
 * Looks through the first share of the laboratories, and then checks the search itself: a
 * laboratory with known faults goes through the same faltas as the real ones, and the exact list
 * of messages is compared, order included. Its tab a has a formula that cannot be composed, a
 * repeated id and a number that is none; its tab b has what depends on fields, on time and on the
 * window.
 */
import { expect, test } from 'vitest';
import { LabRegion, type ObjetoPlano, type PestanaLab, type ResultadoLab } from '../../regions/lab';
import { faltas } from '../comun/revisa.prueba';
import { revisaParte } from './todos.prueba';

revisaParte(0);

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
        {
          id: 'b',
          nombre: '',
          dibujo: 'plano',
          campos: [
            { k: 'r', def: 2 },
            { k: 'forma', tipo: 'sel', def: 'recta', opciones: [['curva', 'curva']] },
          ],
        },
      ],
    } as const;

    calcula({ id }: PestanaLab): ResultadoLab {
      if (id === 'b') {
        const r = this.numero('r');
        // The cast lets through a key that the tab does not declare.
        this.val('ninguno' as 'r');
        const moviles = (t: number): ObjetoPlano[] => {
          // The animation lasts 3, so this throws within its own time.
          if (t > 2) throw new Error('Se acabó.');
          return [{ id: 'm', tipo: 'puntos', pts: [[r, t]], drag: true }];
        };
        return { anim: { tf: 3, moviles } };
      }
      // Number('a') is NaN, so ticking the box replaces the other two faults with an unreadable
      // note.
      if (this.val('otro') === '1') return { nota: `Sale ${Number('a')}.` };
      return { pasos: [{ tex: '\\frac{1' }], objetos: [1, 2].map(() => ({ id: 'p', tipo: 'puntos', pts: [[0, 0]] })) };
    }
  }
  LabRegion.registra(LabMal);
  expect(faltas('lab-nadie')).toEqual(['no hay «lab-nadie»: la carpeta se llama como el id']);
  expect(faltas('lab-mal')).toEqual([
    'a: no se puede componer \\frac{1',
    'a: dos objetos «p»',
    'a, otro 0: no se puede componer \\frac{1',
    'a, otro 0: dos objetos «p»',
    'a, otro 1: Sale NaN.',
    'b: falta el campo «ninguno»',
    'b: Se acabó.',
    'b, r = 40: el dibujo queda fuera de su ventana',
    'b, r = 40: «m» se arrastra y queda fuera de la ventana',
    'b, forma: «recta» no es ninguna de sus opciones',
    'b, forma curva: Se acabó.',
  ]);
});
