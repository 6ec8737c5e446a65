/**
 * What shows itself at the start, in the order in which the page loads it: the name that the fault log gives a missing
 * module, and its loader. A module that fails is noted and the program starts without it. To add one, add its line.
 * What the program cannot start without stands in `necesarios.ts`; engines that wait until they are asked for, in
 * `motores.ts`; region types need no line: their folder is found by its card.
 */
export const OPCIONALES: [nombre: string, carga: () => Promise<unknown>][] = [
  ['integridad', () => import('../datos/integridad')],
  ['android', () => import('../ui/android')],
  ['paleta-color', () => import('../math/paleta-color')],
  ['texto-limpio', () => import('../regions/text/limpia')],
  ['simbolos', () => import('../datos/simbolos')],
  ['catalogo-comandos', () => import('../math/catalogo-comandos')],
  ['sympy', () => import('../math/sympy')],
  ['operaciones', () => import('../math/operaciones')],
  ['sympy-trabajador', () => import('../workers/sympy')],
  ['sin-red-catalogo', () => import('../datos/sin-red-catalogo')],
  ['sin-red', () => import('../math/sin-red')],
  ['texto-kit', () => import('../regions/text/kit')],
  ['regiones', () => import('../regions/tarjetas')],
  ['regiones-ausentes', () => import('../regions/ausentes')],
  ['pagina', () => import('../ui/pagina')],
  ['regla', () => import('../ui/regla')],
  ['cursores', () => import('../ui/cursores')],
  ['paneles', () => import('../ui/palettes')],
  ['teclado', () => import('../ui/teclado')],
  ['paneles-incluidos', () => import('../ui/paneles')],
  ['alinear', () => import('../ui/alinear-capas')],
  ['iconos', () => import('../kits/iconos')],
  ['ayuda-comando', () => import('../ui/ayuda-comando')],
  ['auto-formula', () => import('../ui/auto-formula')],
  ['materiales', () => import('../ui/materiales')],
  ['auto-unidades', () => import('../ui/auto-unidades')],
  ['selector-unidades', () => import('../ui/selector-unidades')],
  ['guia', () => import('../ui/guia-formula')],
  ['editor-formula', () => import('../ui/editor-formula')],
  ['recetario', () => import('../ui/recetario')],
  ['sin-red-ventana', () => import('../ui/sin-red')],
  ['buscar-texto-barra', () => import('../ui/buscar-texto')],
  ['ortografia', () => import('../ui/ortografia')],
  ['buscador', () => import('../ui/buscador')],
  ['cinta', () => import('../ui/ribbon')],
  ['cinta-simple', () => import('../ui/cinta-simple')],
];
