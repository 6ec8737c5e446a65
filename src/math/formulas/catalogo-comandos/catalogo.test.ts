import { expect, test } from 'vitest';
import type { CatalogoOperaciones } from '../../../core/ajenos';
import { hoja, leido } from '../../../core/evaluador/hoja.prueba';
import { ALIAS, BUILTIN_FUNCTIONS } from '../../../core/lenguaje/funciones';
import { TORV } from '../../../torv';
import { milesDudosos } from '../lectura-llana';
import { CatalogoComandos, leeForma } from '.';

const { empiezanPor, escribibles, porNombre, busca } = CatalogoComandos;
const nombres = (fichas: readonly { n: string }[]): string[] => fichas.map((f) => f.n);

test('every name that the language reads as a function has its card', () => {
  expect([...BUILTIN_FUNCTIONS, ...ALIAS.keys()].filter((n) => !porNombre(n))).toEqual([]);
});

test('every example runs as it stands, at once or by the algebra engine as its card says', () => {
  for (const { ej, tipo } of escribibles()) {
    const r = hoja()(ej);
    const lee = leido(r);
    if (tipo === 'comando') expect(lee, ej).toBe('→');
    else expect(lee, ej).toMatch(/^[^✗→]/);
    expect([...(r.avisos ?? []), ...milesDudosos(ej)], ej).toEqual([]);
  }
});

test('a card is found by its name, its other names and without regard to case', () => {
  const casos = { FACTOR: 'factor', promedio: 'media', sin: 'sen', solve: 'solve', resolver: 'resolver', Sum: 'Sum' };
  for (const [escrito, n] of Object.entries(casos)) expect(porNombre(escrito)?.n, escrito).toBe(n);
  expect(porNombre('nada')).toBeNull();
});

test('completion: own names first, the shortest first, then other names', () => {
  expect(nombres(empiezanPor('fac'))).toEqual(['factor', 'factorial', 'factorial2']);
  expect(nombres(empiezanPor('Autov'))).toEqual(['autovalores', 'eigenvectores']);
  expect(empiezanPor('')).toEqual([]);
});

test('the search wants every word, in any order and without accents', () => {
  expect(nombres(busca('común divisor'))).toEqual(['mcd']);
  expect(busca('')).toEqual(CatalogoComandos.LISTA);
  expect(CatalogoComandos.AREAS).toHaveLength(16);
});

test('plots and panel operations are offered once their modules are there', () => {
  expect(nombres(CatalogoComandos.porArea('graficas'))).toEqual([]);
  const hopital = { id: 'lhopital', nombre: 'Regla de L’Hôpital', descripcion: '' };
  TORV.Operaciones = {
    AREAS: [],
    lista: (area) => (area === 'calculo' ? [hopital] : []),
    get: () => null,
  } as Partial<CatalogoOperaciones> as CatalogoOperaciones;
  expect(porNombre('lhopital')).toMatchObject({ tipo: 'panel', area: 'calculo' });
  expect(empiezanPor('lho')).toEqual([]);
  delete TORV.Operaciones;
  expect(porNombre('lhopital')).toBeNull();
});

test('the slots of a written form', () => {
  const casos: [string, string[]][] = [
    ['integral(f, x, a, b)', ['f', 'x', 'a', 'b']],
    ['menor([1,2; 3,4], 1, 2) =', ['[1,2; 3,4]', '1', '2']],
    ['dsolve(ecuación, y(0) = 1, x): con condición', ['ecuación', 'y(0) = 1', 'x']],
    ['f()', []],
    ['sin(x', ['x']],
    ['pi', []],
  ];
  for (const [forma, casillas] of casos) expect(leeForma(forma).casillas, forma).toEqual(casillas);
});
