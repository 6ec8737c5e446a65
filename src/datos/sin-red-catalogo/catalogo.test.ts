import { expect, test } from 'vitest';
import { catalogoDe, SIN_RED_CATALOGO } from '.';

const ARMADO = {
  carpeta: 'python/abc/',
  paquetes: 'https://paquetes.example/v1/',
  archivos: ['memoria.bin', 'pyodide.js'].map((nombre) => ({ nombre, bytes: 3, sri: 'sha384-x' })),
};

test('las direcciones son las de la página, esté donde esté', () => {
  expect(catalogoDe(ARMADO, 'https://escuela.example/mate/index.html?clase=3#h')).toEqual({
    base: 'https://escuela.example/mate/python/abc/',
    paquetes: ARMADO.paquetes,
    grupos: [
      {
        id: 'nucleo',
        obligatorio: true,
        archivos: [{ url: 'https://escuela.example/mate/python/abc/pyodide.js', bytes: 3, sri: 'sha384-x' }],
      },
      {
        id: 'memoria',
        obligatorio: false,
        archivos: [{ url: 'https://escuela.example/mate/python/abc/memoria.bin', bytes: 3, sri: 'sha384-x' }],
      },
    ],
  });
  expect(catalogoDe(null, 'https://escuela.example/')).toBeNull();
});

test.skipIf(!SIN_RED_CATALOGO)('el motor armado trae todos sus archivos', () => {
  const nombres = SIN_RED_CATALOGO?.grupos[0]?.archivos.map(({ url }) => url.split('/').at(-1));
  expect(nombres).toEqual(expect.arrayContaining(['pyodide.asm.wasm', 'python_stdlib.zip', 'libs.zip']));
});
