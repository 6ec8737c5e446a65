import type { EntradaIndice } from '../../core/cinta';
import { Document } from '../../core/documento';
import type { Region } from '../../core/documento/tipos';
import type { ServiciosApp } from '../../core/servicios';
import { ES } from '../../math/hojacalc/formulas/nombres';
import { TIPOS } from '../../math/hojacalc/grafico/tipos';
import type { EjemploPrograma } from '../../math/programa/ejemplos';
import { ESTILOS } from '../../math/textos/cuadros/tablas';
import { pide, TORV } from '../../torv';
import { junta } from './fuentes';

const GEOGEBRA: readonly (readonly [app: string, nombre: string, desc: string])[] = [
  ['classic', 'GeoGebra Clásico', 'álgebra, geometría y hoja de cálculo: el de siempre'],
  ['graphing', 'GeoGebra Calculadora gráfica', 'funciones y deslizadores'],
  ['geometry', 'GeoGebra Geometría', 'construcciones con regla y compás'],
  ['3d', 'GeoGebra 3D', 'superficies y sólidos en el espacio'],
  ['cas', 'GeoGebra CAS', 'cálculo simbólico: Resuelve, Factoriza, Derivada, Integral'],
  ['probability', 'GeoGebra Probabilidad', 'distribuciones y estadística'],
];

type HojaCalc = Region & { insertaGrafico?(tipo: string): unknown };

/** The first chosen spreadsheet that holds a workbook. */
const hojaElegida = (app: ServiciosApp): HojaCalc | undefined =>
  app.doc.selected().find((r) => r.type === 'hojacalc' && r.data.libro);

/** Example sheets, which take the place of the one on the screen: what is called alike and goes onto it comes first. */
export const plantillas = (): EntradaIndice[] =>
  (TORV.Manual?.EJEMPLOS ?? []).map(({ id, nombre, resumen }) => ({
    q: junta('plantilla ejemplo hoja', nombre, resumen),
    rot: '',
    ali: 'plantilla',
    bus: junta(nombre),
    rotulo: `Plantilla: ${nombre}`,
    desc: resumen,
    area: 'Plantillas de inicio',
    abrir: () => TORV.Manual?.carga?.(id),
  }));

async function insertaPrograma(app: ServiciosApp, { prog, prueba = {} }: EjemploPrograma): Promise<void> {
  const { renueva } = await pide('Programa');
  await app.nuevaRegion('programa', { prog: renueva(structuredClone(prog)), prueba: { ...prueba }, verTraza: true });
}

/** The examples of block programs, once they are there. */
export const programas = (app: ServiciosApp): EntradaIndice[] =>
  (TORV.ProgramaEjemplos ?? []).map((e) => ({
    q: junta('programa ejemplo', e.titulo, e.d, e.area),
    rot: junta(e.titulo),
    ali: 'programa',
    rotulo: `Programa: ${e.titulo}`,
    desc: e.d,
    area: `Ejemplos de Programa · ${e.area}`,
    abrir: () => void insertaPrograma(app, e),
  }));

const NOMBRE_EXCEL = /^[A-ZÁÉÍÓÚÑ0-9.]+$/;
const LIBRO = { hojas: [{ nombre: 'Hoja1', celdas: [] }] };

async function escribeFuncion(app: ServiciosApp, nombre: string): Promise<void> {
  const hoja = hojaElegida(app) ?? (await app.nuevaRegion('hojacalc', { libro: LIBRO, activa: 0 }));
  hoja?.editaCelda?.(`=${nombre}(`, true);
}

const funciones = (app: ServiciosApp): EntradaIndice[] =>
  Object.entries(ES)
    .filter(([nombre]) => NOMBRE_EXCEL.test(nombre))
    .map(([nombre, ingles]) => ({
      q: junta('hoja de calculo excel funcion formula', nombre, ingles),
      rot: junta(nombre),
      ali: junta(ingles, 'excel'),
      rotulo: `=${nombre}(…) · función de hoja de cálculo`,
      desc: `Como en Excel (en inglés, ${ingles}). Se escribe en una celda: =${nombre}(A1:A5)`,
      area: 'Hoja de cálculo',
      abrir: () => void escribeFuncion(app, nombre),
    }));

const simbolos = (app: ServiciosApp): EntradaIndice[] =>
  (TORV.SimbolosEs ?? []).map(({ n, rot, claves, tex, desc }) => ({
    q: junta('simbolo', rot, ...claves, n),
    rot: junta(rot),
    ali: junta(...claves),
    rotulo: `${n}  ${rot}`,
    desc,
    area: 'Símbolos: conjuntos y lógica',
    abrir: () => void app.insertLatex(tex, { source: 'buscador' }),
  }));

const geogebra = (app: ServiciosApp): EntradaIndice[] =>
  (Document.hay('geogebra') ? GEOGEBRA : []).map(([id, nombre, desc]) => ({
    q: junta('geogebra', nombre, desc),
    rot: junta(nombre),
    ali: 'geogebra',
    rotulo: nombre,
    desc: `${desc} (necesita internet)`,
    area: 'GeoGebra',
    abrir: () => void app.insertRegion('geogebra', { fuente: 'app', app: id, w: 760, h: 520 }),
  }));

function insertaGrafico(app: ServiciosApp, tipo: string): void {
  const hoja = hojaElegida(app);
  if (hoja) hoja.insertaGrafico?.(tipo);
  else {
    app.toast(
      'Elige primero los datos en una hoja de cálculo (clic en la hoja de cálculo y arrastra sobre las celdas) y vuelve a pedir el gráfico.',
      { tipo: 'warn', ms: 4500 },
    );
  }
}

const graficos = (app: ServiciosApp): EntradaIndice[] =>
  TIPOS.map(({ id, nombre }) => ({
    q: junta('grafico grafica chart excel', nombre, id),
    rot: junta('gráfico', nombre),
    ali: junta(nombre),
    rotulo: `Gráfico: ${nombre}`,
    desc: 'Con los datos elegidos en una hoja de cálculo; queda enlazado y se actualiza solo',
    area: 'Gráficos',
    abrir: () => insertaGrafico(app, id),
  }));

const cuadros = (app: ServiciosApp): EntradaIndice[] =>
  ESTILOS.filter((e) => e.grupo === 'didactico').map(({ id: estilo, nombre, tipo, aspecto, color }) => ({
    q: junta('cuadro caja recuadro texto', nombre),
    rot: junta(nombre),
    ali: junta('cuadro', nombre),
    rotulo: `Cuadro: ${nombre}`,
    desc: 'Un texto en un cuadro de color, con su título y su número',
    area: 'Cuadros de texto',
    abrir: () => void app.nuevaRegion('text', { caja: 'pagina', cuadro: { estilo, tipo, aspecto, color } }),
  }));

/** Boxes, functions of the spreadsheet, symbols, apps and charts: what goes onto this sheet. */
export const paraEstaHoja = (app: ServiciosApp): EntradaIndice[] =>
  [cuadros, funciones, simbolos, geogebra, graficos].flatMap((fuente) => fuente(app));

/** What is no command. */
export const indice = (app: ServiciosApp): EntradaIndice[] => [...plantillas(), ...paraEstaHoja(app)];
