import { expect, test } from 'vitest';
import type { ServiciosApp } from '../../core/servicios';
import { conOtrosNombres } from '../../datos/otros-nombres';
import { pela } from '../../kits/dom';
import { CatalogoComandos } from '../../math/formulas/catalogo-comandos';
import { registra } from '../../torv';
import { indiceDeCatalogos } from './catalogos';
import { plantillas } from './extra';
import { indiceDeComandos } from './fuentes';
import { ordenaBusqueda } from './ordena';
import { indiceDeAcciones } from './ordenes';

/** Panels, buttons, laboratories and operations, whose names stand elsewhere. */
const OTROS = new Set(
  (
    'simbolos; cuadro; tabla periodica; sistema de ecuaciones; distribuciones de probabilidad; semejanza; porcentajes; ' +
    'grafica; descriptiva; probabilidad; compartir; encabezado; pie de pagina; dibujo; modo clase; listas; deslizador; ' +
    'grafico columnas; grafico barras; grafico circular; circuito; hoja de calculo'
  ).split('; '),
);

const INDICE = [
  ...indiceDeComandos(CatalogoComandos.escribibles()),
  ...indiceDeAcciones(),
  ...indiceDeCatalogos({} as ServiciosApp),
];

test('whatever has other names is in the index', () => {
  const hay = new Set([...INDICE.map((e) => pela(e.rot)), ...OTROS]);
  expect(conOtrosNombres().filter((n) => !hay.has(n))).toEqual([]);
});

test.each([
  ['MRUA', 'velocidad con aceleración constante'],
  ['ley de senos', 'teorema del seno'],
  ['binomio al cuadrado', 'cuadrado de una suma'],
  ['grados centígrados', 'grado celsius'],
  ['calcular la media', 'media'],
  ['newtons', 'newton'],
  ['titulación', 'dilución'],
  ['entregar', 'exportar'],
  ['guardar como PDF', 'imprimir'],
])('as a class says it: %s', (consulta, rot) => {
  expect(ordenaBusqueda(INDICE, consulta)[0]?.rot).toBe(rot);
});

test('what makes something on this sheet comes before the example that replaces it', () => {
  registra('Manual', { EJEMPLOS: [{ id: 'tabla', nombre: 'Tabla de valores', resumen: '' }] } as never);
  const tabla = {
    q: 'tabla tabla de valores datos',
    rot: 'tabla',
    ali: 'tabla de valores datos',
    rotulo: 'Tabla',
    area: '',
  };
  const halladas = ordenaBusqueda([...plantillas(), tabla], 'tabla de valores').map((e) => e.rotulo);
  expect(halladas).toEqual(['Tabla', 'Plantilla: Tabla de valores']);
});
