import { expect, test } from 'vitest';
import '../../regions/lab/ejemplos/muelle.prueba';
import '../../regions/lab/ejemplos/recta.prueba';
import '../../regions/lab/ejemplos/tiro.prueba';
import { faltas } from '../comun/revisa.prueba';

const TODOS = import.meta.glob(['../*/index.ts', '!./index.ts', '!../comun/index.ts']);
const IDS = ['recta', 'muelle', 'tiro', ...Object.keys(TODOS).map((ruta) => ruta.split('/')[1]!)];

/** In how many test files they are looked through: one alone keeps a processor busy for half a minute. */
const PARTES = 3;

/** Looks through one part of all laboratories. */
export function revisaParte(parte: number): void {
  test.each(IDS.filter((_, i) => i % PARTES === parte))(
    '%s starts with a result in each tab, and every choice gives one that can be read',
    async (id) => {
      await TODOS[`../${id}/index.ts`]?.();
      expect(faltas(`lab-${id}`)).toEqual([]);
    },
  );
}
