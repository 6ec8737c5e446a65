import { BaseSequencer, type TestSpecification } from 'vitest/node';

/** Vitest starts with the longest files of its last run; a fresh clone had none, and these would end it alone. */
const LARGOS = [
  'regions/math/notaciones/a-medias',
  'regions/math/notaciones/lecciones',
  'kits/campo/campo.browser',
  'kits/campo/escrito.browser',
  'labs/catalogo/todos',
  'labs/catalogo/todos-dos',
  'labs/catalogo/todos-tres',
  'video/escenas.browser',
  'workers/sympy/py/calculo',
  'workers/sympy/celda',
  'math/algebra/sympy/formula/respuestas',
  'math/algebra/operaciones/ejemplos',
  'regions/vectores/tabla/tabla.browser',
  'ui/storage/storage.browser',
  'regions/programa/region.browser',
];

export class LargosPrimero extends BaseSequencer {
  override async sort(ficheros: TestSpecification[]): Promise<TestSpecification[]> {
    const puesto = ({ moduleId }: TestSpecification): number => {
      const i = LARGOS.findIndex((largo) => moduleId.endsWith(`/src/${largo}.test.ts`));
      return i < 0 ? LARGOS.length : i;
    };
    return (await super.sort(ficheros)).sort((a, b) => puesto(a) - puesto(b));
  }
}
