import { nombreLibreMatriz } from '../../controles/nombre-matriz';
import { type CintaPropia, type OpcionesBoton, registraGrupo } from '../../tipos';
import { coloca, hayTipo } from '../comun';

const vacias = (filas: number, columnas: number): string[][] =>
  Array.from({ length: filas }, () => Array.from({ length: columnas }, () => ''));

/** With its cells given: without them a matrix starts as the identity, which would have to be erased first. */
const matriz = (cinta: CintaPropia, base: string, rows: number, cols: number, mas = {}): void =>
  void cinta.app.insertRegion('matrix', {
    name: nombreLibreMatriz(cinta.doc, base),
    rows,
    cols,
    cells: vacias(rows, cols),
    ...mas,
  });

const bloques = (cinta: CintaPropia): (OpcionesBoton & { tipo: string })[] => [
  {
    tipo: 'solve',
    svg: 'resolver',
    label: 'Resolver',
    title: 'Ecuaciones, derivadas, integrales y más, con sus pasos',
    alias: 'solve ecuación despejar operación',
    cls: 'is-big',
    run: () => void cinta.app.insertRegion('solve'),
  },
  {
    tipo: 'trozos',
    svg: 'trozos',
    label: 'A trozos',
    title: 'Una función que cambia de fórmula según el tramo',
    alias: 'definida por partes casos',
    cls: 'is-big',
    run: () => void cinta.app.insertRegion('trozos'),
  },
  {
    tipo: 'matrix',
    svg: 'matriz',
    label: 'Matriz editable',
    title: 'Una matriz con nombre que las demás fórmulas pueden usar',
    alias: 'tabla determinante',
    cls: 'is-row',
    run: () => matriz(cinta, 'A', 3, 3),
  },
  {
    tipo: 'matrix',
    svg: 'sistema',
    label: 'Sistema de ecuaciones',
    title: 'La matriz de un sistema de tres ecuaciones, con los términos independientes aparte',
    alias: 'gauss ampliada incógnitas',
    cls: 'is-row',
    run: () => matriz(cinta, 'S', 3, 4, { aug: 1 }),
  },
];

const hayBloques = (): boolean => ['solve', 'matrix', 'trozos'].some(hayTipo);

registraGrupo({
  tab: 'mates',
  titulo: 'Bloques',
  orden: 10,
  hay: hayBloques,
  monta: (cinta: CintaPropia, grupo) =>
    coloca(
      cinta,
      grupo,
      bloques(cinta).filter((b) => hayTipo(b.tipo)),
    ),
});
